/*
 * Opens the pop-up of a tapped place with a record of it and checks its captions, its buttons and
 * what they do. getNode() and findNode() fetch records from the demo server; a test changes its
 * copy and gives it to open(), so the pop-up can show what the server doesn't know. Her city,
 * role, troops, enemies and battles are shared client state that tests set directly, while lord()
 * is the server's side of the same player. Tests of orders that cost or pay something compare both
 * sides.
 */
#include "map/NodeInfoLayer.h"

#include <gmock/gmock.h>

#include <set>

#include "base/NodeId.h"
#include "engine/controls/EditBox.h"
#include "localdb/NodeMgr.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "map/BurnCityLayer.h"
#include "map/MapScreens.h"
#include "map/NodeLook.h"
#include "map/NodeStatus.h"
#include "model/battle/BattleType.h"
#include "model/city/City.h"
#include "model/city/CityMove.h"
#include "model/guide/Mission.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "model/role/RoleHelper.h"
#include "model/shop/Backpack.h"
#include "model/social/Email.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/Enemy.h"
#include "model/world/MarchPlan.h"
#include "model/world/MarchTime.h"
#include "model/world/Neighbours.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/city/ScreenThere.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/maps/FireForm.h"
#include "uikit/maps/Sending.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/people/LordParts.h"

namespace {

using NodeInfo = NodeInfoLayer::NodeInfo;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsSupersetOf;

constexpr int64_t kMinute = 60'000;

/// Maren taps a place on the map of her land.
class NodeInfoTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        registerMapScreens();
        ShownLand::sm_eLandType = 2;
    }

    /// As the world tells of it.
    NodeInfo getNode(int nodeId) {
        // The answer covers the neighbourhood of the node, so the node itself has to be picked out
        // of it.
        const args reply = ask("getMapInfo", {getMyRoleId(), 0, nodeId});
        for (const NodeInfo& node : reply.getmapinfo().nodeinfo()) {
            if (node.nodeid() == nodeId) return node;
        }
        throw std::runtime_error("nothing stands there");
    }
    /// The next one that fits, in the neighbourhood.
    NodeInfo findNode(const std::function<bool(const NodeInfo&)>& fits) {
        // The places are searched in this order and the first fit wins. The same condition
        // therefore finds the same place again until the world changes.
        for (const int middle : {kHome, 2060060, 2180180}) {
            const args reply = ask("getMapInfo", {getMyRoleId(), 0, middle});
            for (const NodeInfo& node : reply.getmapinfo().nodeinfo()) {
                if (fits(node)) return node;
            }
        }
        throw std::runtime_error("there is no such place");
    }
    /// One that nobody holds.
    NodeInfo findNode(NodeType type) {
        return findNode(
            [type](const NodeInfo& node) { return NodeType{node.nodetype()} == type && node.occupyname().empty(); });
    }
    /// Somebody with whom she has neither war nor peace.
    NodeInfo findStranger() {
        return findNode([](const NodeInfo& node) {
            // Alliance and protection are ruled out as well, so that they don't change the pop-up.
            // A test that needs them sets them on its copy. Once war is declared this search no
            // longer finds the same lord, so keep the record.
            return NodeType{node.nodetype()} == NodeType::City && node.alliancename().empty() &&
                   !node.has_endprotecttime() && RoleHelper::getEnemyByRoleId(node.roleid()) == nullptr;
        });
    }

    Node* open(const NodeInfo& node) {
        // Two open pop-ups would show the same captions twice. On the first call none is open, and
        // closeScreen() gets null.
        closeScreen(m_oRobot.find<NodeInfoLayer>());
        return openScreen("NodeInfoLayer", node);
    }
    void agree() { tap(Sight("OK").in(a<BMMessageBox>())); }
    /// Waits until the last toast has gone.
    void expectToast(const std::string& button, const std::string& text) {
        SCOPED_TRACE(text);
        tap(button);
        EXPECT_TRUE(m_oRobot.sees(containing(text))) << m_oRobot.describeScreen();
        m_oRobot.wait(3);
    }
    /// Captions of the buttons that can be pressed, from the top on.
    std::vector<std::string> getChoices() const {
        std::vector<std::string> captions;
        for (Node* node : m_oRobot.all(a<MenuItem>())) {
            // Disabled buttons are left out, so a missing caption can mean that the button is
            // there but can't be pressed.
            if (!dynamic_cast<MenuItem&>(*node).isEnabled()) continue;
            for (const Ref<Node>& child : node->getChildren()) {
                // Only labels directly below the button count; a button that shows just a picture
                // adds nothing.
                if (const auto* caption = dynamic_cast<const Label*>(child.get()))
                    captions.push_back(caption->getText());
            }
        }
        return captions;
    }
    static void fight(int nodeId) {
        const auto battle = std::make_shared<getBattleInfo_BattleInfo>();
        battle->set_dstnodeid(nodeId);
        battle->set_endtime(getMillisServer() + kMinute);
        // The battle is known to the client alone, under its node id, and ends after one minute.
        DataModel::sharedInstance()->getMapBattleInfo()[nodeId] = battle;
    }
    /// One of her troops stands there now, in the world.
    void occupy(int nodeId) {
        // Only the server's troop moves. The client's own Troop stays where it was, so a test that
        // needs both sets the other one itself. Call this before getNode(), or the record doesn't
        // show her as the holder yet.
        for (TroopInfo& troop : *lord().getLogin().mutable_troopinfo()) {
            if (troop.name() == "Swallows") troop.set_nodeid(nodeId);
        }
    }
};

/// A report has just come.
void hear(const args& report) {
    const Ref<Email> mail = Email::create();
    mail->setType(EmailType::Report);
    mail->setArgs(report);
    mail->setDate(getMillisServer());
    mail->persist();
    // This comes after persist(), so that the next search for guards takes in the new mail.
    forgetScoutReports();
}

}  // namespace

TEST_F(NodeInfoTest, LooksRightEverywhere) {
    NodeInfo city = getNode(kOsric);
    // One city gets everything at once: a holder, marks, protection and a battle, which leaves the
    // pop-up the least room.
    city.set_occupyname("Maren");
    city.set_isguardian(true);
    city.set_zhuhoutype(2);
    city.set_endprotecttime(getMillisServer() + 100 * kMinute);
    fight(kOsric);
    const NodeInfo ore = getNode(lord().state.getoccupydiamondore().diamondinfo(1).orenodeid());
    const NodeInfo places[] = {city, findNode(NodeType::RebelCamp), ore, findNode(NodeType::Village)};
    for (const NodeInfo& place : places) {
        // The pop-up is opened inside the callback, so that everywhere() gets a new one whenever
        // it calls.
        everywhere(m_oRobot, "node-" + std::to_string(place.nodetype()), [&] {
            Node* popup = open(place);
            m_oRobot.wait(0.3f);
            return popup;
        });
    }
}

TEST_F(NodeInfoTest, TheButtonSaysThatAnAttackEndsTheProtection) {
    const NodeInfo village = findNode(NodeType::Village);
    open(village);
    EXPECT_FALSE(m_oRobot.sees("Ends your protection"));
    // This is 71 hours and one minute, shown as 2 d 23 h. The spare minute keeps the caption from
    // falling to 22 h while the test runs.
    getMyCity()->setNewbieProtectTime(getMillisServer() + (71 * 60 + 1) * kMinute);
    for (const NodeInfo& place : {village, findStranger()}) {
        everywhere(m_oRobot, "node-protected-" + std::to_string(place.nodetype()), [&] {
            Node* popup = open(place);
            m_oRobot.wait(0.3f);
            EXPECT_TRUE(m_oRobot.sees(Sight(TranslateUI(Text::EndsProtection)).in(a<MenuItem>())));
            return popup;
        });
    }
    open(village);
    m_oRobot.tap("Other orders");
    EXPECT_TRUE(m_oRobot.sees("Protected for 2 d 23 h")) << "he is asked, too";
}

TEST_F(NodeInfoTest, EachPlaceOffersWhatCanBeDoneThere) {
    const NodeInfo home = getNode(kHome);
    const NodeInfo tilda = getNode(kTilda);
    const NodeInfo stranger = findStranger();
    const NodeInfo village = findNode(NodeType::Village);
    const NodeInfo ore = findNode(NodeType::Diamond);
    // These helpers take the node by value, so the records above stay as they are and can be used
    // again in later rows.
    const auto held = [](NodeInfo node) {
        node.set_occupyname("Maren");
        return node;
    };
    const auto burning = [](NodeInfo node) {
        node.set_citystatus(kNodeBurning);
        return node;
    };
    const auto unnamed = [](NodeInfo node) {
        node.clear_rolename();
        return node;
    };
    const auto expect = [this](const NodeInfo& node, const testing::Matcher<std::vector<std::string>>& choices) {
        SCOPED_TRACE(node.ShortDebugString());
        open(node);
        EXPECT_THAT(getChoices(), choices);
    };
    expect(home, ElementsAre("Enter city", "Send troops", "Guard", "Form troop"));
    expect(burning(home), ElementsAre("Enter city", "Send troops", "Guard", "Form troop", "Burn"));
    expect(tilda, ElementsAre("Send troops", "Mail"));
    expect(burning(tilda), ElementsAre("Send troops", "Mail", "Burn"));
    expect(stranger, ElementsAre("Send troops", "Declare war", "Mail"));
    expect(held(stranger), ElementsAre("Collect", "Mail", "Send troops", "Burn"));
    // Guard is offered in a held city only once one of her troops stands there. The strongest one
    // goes there for one row and then back home, because the later rows count on it.
    getStrongestTroop()->setNodeId(stranger.nodeid());
    expect(held(stranger), ElementsAre("Collect", "Guard", "Mail", "Send troops", "Burn"));
    getStrongestTroop()->setNodeId(home.nodeid());
    // A city whose lord has no name offers nothing at all.
    expect(unnamed(tilda), IsEmpty());
    expect(village, ElementsAre("Take", "Move city", "Other orders"));
    expect(held(village), ElementsAre("Send troops", "Guard", "Move city"));
    expect(ore, ElementsAre("Take", "Other orders"));
    expect(held(ore), ElementsAre("Guard", "Send troops"));
    expect(findNode(NodeType::RebelCamp), ElementsAre("Attack"));
    const Ref<Troop> riders = getStrongestTroop();
    riders->setStatus(TroopStatus::Marching);
    // While the strongest troop marches, forming a troop takes the place of Take as the first
    // choice.
    expect(village, ElementsAre("Form troop", "Move city", "Send troops"));
    riders->setStatus(TroopStatus::Standing);
    // A battle adds its button to the held city. At the held ore, View battle comes instead of
    // Guard.
    for (const int node : {stranger.nodeid(), ore.nodeid()}) fight(node);
    expect(held(stranger), ElementsAre("Collect", "Mail", "Send troops", "View battle", "Burn"));
    expect(held(ore), ElementsAre("View battle", "Send troops"));
    // A newcomer has nobody to send.
    getMyCity()->getTroopArray().clear();
    expect(home, ElementsAre("Enter city", "Form troop"));
}

TEST_F(NodeInfoTest, AVillageByAWonderTellsWhichTroopGoesOn) {
    // The village lies two cells from the wonder on the y axis: 111 against 109.
    constexpr int kByGoldenOak = 2110111;
    constexpr int kGoldenOak = 2110109;
    const NodeInfo village = getNode(kByGoldenOak);
    everywhere(m_oRobot, "node-gate", [&] { return open(village); });
    open(village);
    EXPECT_EQ(getChoices().at(0), "Form troop") << "those at home are stronger";
    EXPECT_TRUE(m_oRobot.sees("The wonder needs a stronger troop. Form it first!"));
    // This is a reference to the real teams at home, so clearing and filling it changes the city
    // itself.
    auto& home = TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray();
    // The copy holds on to the teams while the array is cleared, so that they can be put back
    // later.
    const std::vector<Ref<Team>> all(home.begin(), home.end());
    const Ref<Troop> riders = getStrongestTroop();
    home.clear();
    for (const Ref<Team>& team : riders->getTeamArray()) {
        const Ref<Team> alike = home.emplace_back(Team::create());
        alike->setSoldierType(team->getSoldierType());
        // Home gets a tenth of each of the riders' teams and so is clearly weaker. The division
        // drops the rest: 95 would give 9.
        alike->setQuantity(team->getQuantity() / 10);
    }
    open(village);
    EXPECT_EQ(getChoices().at(0), "Take") << "too few are at home";
    home.assign(all.begin(), all.end());
    NodeInfo oak = getNode(kGoldenOak);
    // The wonder's hall level decides whether a troop can win there: level 1 is beaten by the
    // riders, level 100,000 by nobody. rememberPlace() hands the changed record to the client,
    // since the pop-up is opened for the village and not for the wonder.
    oak.set_halllevel(1);
    rememberPlace(oak);
    open(village);
    EXPECT_EQ(getChoices().at(0), "Take") << "the riders win, however many are at home";
    oak.set_halllevel(100'000);
    rememberPlace(oak);
    open(village);
    EXPECT_EQ(getChoices().at(0), "Take");
    EXPECT_FALSE(m_oRobot.sees(containing("wonder"))) << "nobody would win there";
    oak.set_halllevel(1);
    rememberPlace(oak);
    // With every hero in a troop, nobody is free to lead a new one, so the advice to form one is
    // gone.
    for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray()) hero->setIsGroup(true);
    open(village);
    EXPECT_EQ(getChoices().at(0), "Take");
    EXPECT_FALSE(m_oRobot.sees(containing("wonder"))) << "he only has to go on";
}

TEST_F(NodeInfoTest, ANeighbourSaysWhoGuardsHim) {
    const NodeInfo city = findStranger();
    open(city);
    EXPECT_TRUE(m_oRobot.sees("Guards: unknown. Send scouts first!"));
    everywhere(m_oRobot, "node-neighbour", [&] {
        Node* popup = open(city);
        m_oRobot.wait(0.3f);
        return popup;
    });
    // The set is shared by the pop-up and the map, so one entry changes the face in both.
    beatenCities().insert(city.nodeid());
    open(city);
    EXPECT_TRUE(m_oRobot.sees(picture(getBeaten(city.rolename()).c_str()))) << "he doesn't smile any more";
    EXPECT_FALSE(m_oRobot.sees("Neutral"));
    EXPECT_EQ(getNodeLook(city.nodeid(), &city).victim, city.rolename()) << "the map shows it, too";
}

TEST_F(NodeInfoTest, BeatenNeighboursHaveWordsOfTheirOwn) {
    NodeInfo city = findStranger();
    // This replaces the whole set with three ids in a row. The record below stays the same but for
    // its id, so only the id can make the remarks differ.
    beatenCities() = {city.nodeid(), city.nodeid() + 1, city.nodeid() + 2};
    std::set<std::string> remarks;
    for (const int nodeId : beatenCities()) {
        city.set_nodeid(nodeId);
        open(city);
        // A remark is found by its opening quotation mark. The set drops equal remarks, so its
        // size shows whether all of them differ.
        remarks.insert(dynamic_cast<Label&>(m_oRobot.see(containing("\u201c"))).getText());
    }
    EXPECT_EQ(remarks.size(), beatenCities().size());
}

TEST_F(NodeInfoTest, WhomABattleHasLeftIsKnownOnEachPage) {
    const NodeInfo city = findStranger();
    args report;
    battleEnd& battle = *report.mutable_battleend();
    battle.set_dstnodeid(city.nodeid());
    battle.set_dstnodetype(city.nodetype());
    battle.add_roleinfo()->set_rolename(city.rolename());
    auto& guards = *battle.mutable_roleinfo(0)->add_troopinfo();
    guards.set_battletype(static_cast<int>(BattleType::Ungrouped));
    auto& spearmen = *guards.add_teaminfo();
    // The fields ending in ex don't all mean the same. For soldiers and traps it is what was lost:
    // 12 - 8 leaves 4 guards, and 10 - 3 leaves 7 traps, to which one is added again. For the wall
    // it is the level that remains, 7 instead of 9.
    spearmen.set_soldiertype(120150);
    spearmen.set_count(12);
    spearmen.set_countex(8);
    auto& walls = *battle.add_walldefendinfo();
    walls.set_walllevel(9);
    walls.set_walllevelex(7);
    walls.set_trapcount(10);
    walls.set_trapcountex(3);
    hear(report);
    open(city);
    EXPECT_TRUE(m_oRobot.sees("Guards: 4. Easy win")) << m_oRobot.describeScreen();
    EXPECT_EQ(countGuards(*findGuards(city)), 4) << "the forecast counts them, too";
    EXPECT_EQ(findGuards(city)->walldefendinfo(0).walllevel(), 7);
    EXPECT_EQ(findGuards(city)->walldefendinfo(0).trapcount(), 8) << "they have laid one again";
    // Nothing else is left of the battle when the player comes back.
    constexpr const char* kUnbeaten = "Back again? My gate is still standing!";
    EXPECT_TRUE(m_oRobot.sees(containing(kUnbeaten)));
    auto& attackers = *battle.add_roleinfo();
    attackers.set_rolename(getMyRole()->getName());
    // A robbery won by her is what takes the boast away; the first report named no attacker.
    attackers.add_troopinfo()->set_battletype(static_cast<int>(BattleType::RobWon));
    // The wait gives the second report a later date than the first.
    m_oRobot.wait(1);
    hear(report);
    open(city);
    EXPECT_FALSE(m_oRobot.sees(containing(kUnbeaten))) << "he was robbed";
    NodeInfo lost = city;
    lost.set_occupyname("Osric");
    // The report holds only while the city has the same holder, so a new one makes the guards
    // unknown again.
    EXPECT_FALSE(findGuards(lost)) << "somebody else has taken it since";
}

TEST_F(NodeInfoTest, ANeighboursWordsHaveRoomWhereMuchIsTold) {
    NodeInfo city = findStranger();
    city.set_alliancename("Iron Oath");
    getMyCity()->setNewbieProtectTime(0);
    fight(city.nodeid());
    open(city);
    m_oRobot.wait(0.3f);
    const Rect words = m_oRobot.see(containing("\u201c")).getBoundingBox();
    // The y axis points upwards: the bottom of the words must not be below the top of the guards'
    // line, and their top not above the bottom of the alliance's name.
    EXPECT_GE(words.y, m_oRobot.see("Guards: unknown. Send scouts first!").getBoundingBox().top());
    EXPECT_LE(words.top(), m_oRobot.see("Iron Oath").getBoundingBox().y);
}

TEST_F(NodeInfoTest, AnOreTellsWhatItGives) {
    const NodeInfo ore = findNode(NodeType::Diamond);
    open(ore);
    // The rate comes from the tables by node id and not from the record of the world.
    const int rate = NodeMgr::sharedInstance().getNodeInfo(ore.nodeid())->additionRate;
    EXPECT_TRUE(m_oRobot.sees(std::to_string(rate) + " per hour")) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees("Relation:")) << "it has no lord";
    // The limit is inclusive: level 39 is told what it needs, level 40 isn't.
    for (const int level : {39, 40}) {
        getMyRole()->setLevel(level);
        open(ore);
        EXPECT_EQ(m_oRobot.sees("Needs lord level 40"), level < 40) << m_oRobot.describeScreen();
    }
}

TEST_F(NodeInfoTest, WhoeverHoldsAPlaceHasFriends) {
    for (const NodeType type : {NodeType::Village, NodeType::Diamond}) {
        NodeInfo place = findNode(type);
        // Nobody holds the place in the world; only this copy has a holder and his alliance.
        place.set_occupyname("Osric");
        place.set_alliancename("Iron Oath");
        open(place);
        m_oRobot.wait(0.3f);
        EXPECT_TRUE(m_oRobot.sees("Iron Oath")) << m_oRobot.describeScreen();
    }
}

TEST_F(NodeInfoTest, TellsHowLongAPlaceIsProtectedOrInChaos) {
    // Both times are distances from now in milliseconds, and 0 means that the record has no such
    // time, which isn't the same as a time in the past. An empty caption means that neither of the
    // two may be seen.
    struct Case {
        int64_t protection;
        int64_t chaos;
        const char* caption;
        bool isShielded;
    };
    constexpr int64_t kPast = -kMinute;
    const NodeInfo tilda = getNode(kTilda);
    // The shield shows when no time is given, and it goes as soon as a protection time is there
    // alone, even one that is over. With a chaos time it is back. Chaos also hides the protection:
    // if both run, only chaos is told, and if chaos is over, neither is.
    for (const Case& c : {Case{0, 0, "", true},
                          {kMinute, 0, "Protected for", false},
                          {kPast, 0, "", false},
                          {kMinute, kMinute, "In chaos for", true},
                          {kMinute, kPast, "", true}}) {
        SCOPED_TRACE(std::to_string(c.protection) + " " + std::to_string(c.chaos));
        NodeInfo node = tilda;
        node.set_citystatus(kNodeShielded);
        if (c.protection != 0) node.set_endprotecttime(getMillisServer() + c.protection);
        if (c.chaos != 0) node.set_endconfusiontime(getMillisServer() + c.chaos);
        open(node);
        for (const std::string caption : {"Protected for", "In chaos for"})
            EXPECT_EQ(m_oRobot.sees(caption), caption == c.caption);
        EXPECT_EQ(m_oRobot.sees(picture("SecondUIIcon/icon_fangyu.png")), c.isShielded);
    }
    // Of her own city she knows better than the record.
    NodeInfo home = getNode(kHome);
    home.set_endprotecttime(getMillisServer() + kPast);
    // The record says that the protection ended a minute ago, while her city has two minutes left,
    // and these are shown.
    getMyCity()->setMoveProtectTime(getMillisServer() + 2 * kMinute);
    open(home);
    EXPECT_TRUE(m_oRobot.sees("00:02:00")) << m_oRobot.describeScreen();
}

TEST_F(NodeInfoTest, TroopsGoOnlyWhereTheyMay) {
    const ScreenThere military("MilitaryInfoLayer");
    NodeInfo stranger = findStranger();
    // The five seconds run out during the test: expectToast() waits three after the first refusal
    // and the next wait adds three. The second refusal therefore can't come from the protection.
    stranger.set_endprotecttime(getMillisServer() + 5000);
    open(stranger);
    expectToast("Send troops", "This place is protected. You can't attack it now.");
    m_oRobot.wait(3);
    // The place stays in land 2. Showing land 1 is enough for the order to be refused.
    ShownLand::sm_eLandType = 1;
    expectToast("Send troops", "Your troops can't cross to another land.");
    EXPECT_EQ(m_oRobot.find<OpenedScreen>(), nullptr);
    ShownLand::sm_eLandType = 2;
    // Nothing was opened anew since the protection ended, so the same button has to notice that by
    // itself.
    m_oRobot.wait(1);
    m_oRobot.tap("Send troops");
    EXPECT_NE(m_oRobot.find<OpenedScreen>(), nullptr) << "its protection is over";
}

TEST_F(NodeInfoTest, TheCardSaysHowAFightWouldEndAndWhyNobodyCanGo) {
    NodeInfo village = findNode(NodeType::Village);
    village.set_halllevel(1);
    open(village);
    EXPECT_TRUE(m_oRobot.sees("Easy win")) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees("War Horn")) << "it helps nobody here";
    EXPECT_FALSE(m_oRobot.sees("Weaker enemy"));
    // The hall level drives the forecast: 1 is an easy win, 5000 a sure defeat.
    village.set_halllevel(5000);
    open(village);
    EXPECT_TRUE(m_oRobot.sees("Sure defeat") && m_oRobot.sees("Weaker enemy")) << m_oRobot.describeScreen();

    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
        // Only formed troops march off. The soldiers without a troop stay at home, so forming one
        // is still offered.
        if (troop->getType() == TroopType::Formed) troop->setStatus(TroopStatus::Marching);
    }
    // The pop-up stays open and must follow the troops by itself within a second.
    m_oRobot.wait(1);
    EXPECT_EQ(m_oRobot.all("Form troop").size(), 1) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees("Send troops"));
    // Now nobody is left at home either, and the pop-up tells who is away.
    TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray().clear();
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Aldric: still away")) << m_oRobot.describeScreen();
}

TEST_F(NodeInfoTest, AVillageIsTakenByOneTap) {
    getMyCity()->setNewbieProtectTime(0);
    getMyRole()->setLevel(5);
    const Ref<Troop> troop = getStrongestTroop();
    NodeInfo village = findNode([](const NodeInfo& node) {
        return NodeType{node.nodetype()} == NodeType::Village && node.occupyname().empty();
    });
    village.set_halllevel(1);
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    // The name isn't kept in the troop: its hero id leads to the hero, and his kind in the tables
    // has the name.
    const std::string leader = findHeroKind(HeroHelper::getHeroById(troop->getHeroId())->getNewId())->getName();
    // The camp is the same place with the same hall level under another type, so a difference in
    // the buttons comes from the type alone.
    NodeInfo camp = village;
    camp.set_nodetype(static_cast<int>(NodeType::RebelCamp));
    for (const NodeInfo& place : {village, camp}) {
        everywhere(m_oRobot, "node-sure-" + std::to_string(place.nodetype()), [&] {
            Node* popup = open(place);
            m_oRobot.wait(0.3f);
            return popup;
        });
    }
    open(camp);
    EXPECT_THAT(getChoices(), ElementsAre("Attack"));
    open(village);
    EXPECT_THAT(getChoices(), IsSupersetOf({"Take", "Other orders"}));
    EXPECT_TRUE(m_oRobot.sees(leader));
    tap("Take");
    EXPECT_EQ(m_oRobot.find<NodeInfoLayer>(), nullptr);
    EXPECT_EQ(troop->getStatus(), TroopStatus::Marching);
    open(village);
    EXPECT_TRUE(m_oRobot.sees(containing("On the way"))) << "nobody is offered to send a second troop first";
    EXPECT_FALSE(m_oRobot.sees("Take"));
    // It comes home, and somebody else takes command.
    DataModel::sharedInstance()->getMarchingArray().clear();
    // The march is kept in two places, the list of marches and the status of the troop, and both
    // have to be reset before it counts as home.
    troop->setStatus(TroopStatus::Standing);
    // This needs a hero who is in no troop yet; the search has no answer for the case that all are
    // taken.
    troop->setHeroId((*std::ranges::find_if(heroes, [](const Ref<Hero>& one) { return !one->getIsGroup(); }))->getId());
    open(village);
    EXPECT_TRUE(m_oRobot.sees(leader + " leads no troop now")) << m_oRobot.describeScreen();
}

TEST_F(NodeInfoTest, OnlyWhoWouldLoseAVillageIsAskedBeforeHeMarches) {
    getMyCity()->setNewbieProtectTime(0);
    const Ref<Troop> riders = getStrongestTroop();
    const auto& teams = riders->getTeamArray();
    std::vector<int> counts;
    for (const Ref<Team>& team : teams) {
        counts.push_back(team->getQuantity());
        // One soldier in each team makes the attack a sure loss.
        team->setQuantity(1);
    }
    // The pop-up is held weakly, as it may be gone by the time it is closed.
    const Weak<Node> lost = open(findNode(NodeType::Village));
    tap("Take");
    // The tap has only brought up the question; the riders haven't left.
    EXPECT_NE(riders->getStatus(), TroopStatus::Marching);
    tap("Close");
    closeScreen(lost.get());
    // The counts go back by position, so the teams must keep their order in between.
    for (size_t i = 0; i < counts.size(); ++i) teams[i]->setQuantity(counts[i]);
    open(findNode(NodeType::Village));
    // A win with heavy losses isn't asked about: one tap sends the riders off. Only a defeat needs
    // a second answer.
    ASSERT_TRUE(m_oRobot.sees("Costly win")) << m_oRobot.describeScreen();
    tap("Take");
    EXPECT_EQ(riders->getStatus(), TroopStatus::Marching);
}

TEST_F(NodeInfoTest, AScoutedCityTellsWhoGuardsItAndKeepsItsButtons) {
    getMyCity()->setNewbieProtectTime(0);
    getMyRole()->setLevel(5);
    args report;
    // The report names no troops, so the city counts as unguarded and the forecast is an easy win.
    report.mutable_scoutend()->set_dstnodeid(kOsric);
    report.mutable_scoutend()->set_dstnodetype(static_cast<int>(NodeType::City));
    hear(report);
    NodeInfo city = getNode(kOsric);
    // The copy loses its holder and its protection, either of which would change the orders.
    city.clear_occupyname();
    city.clear_endprotecttime();
    everywhere(m_oRobot, "node-scouted", [&] {
        Node* popup = open(city);
        m_oRobot.wait(0.3f);
        return popup;
    });
    open(city);
    EXPECT_TRUE(m_oRobot.sees(containing("Easy win"))) << m_oRobot.describeScreen();
    for (const char* order : {"Send troops", "Truce", "Mail"}) EXPECT_TRUE(m_oRobot.sees(order)) << order;
    EXPECT_FALSE(m_oRobot.sees("Rob"));
}

TEST_F(NodeInfoTest, AWarBeginsAndEndsWithATruce) {
    const NodeInfo stranger = findStranger();
    // The enemy is looked up anew at each call, because he appears and vanishes in the course of
    // the test.
    const auto getEnemy = [id = stranger.roleid()] { return RoleHelper::getEnemyByRoleId(id); };
    // Five minutes have to pass before a declared war is in force, far longer than the test takes,
    // so the lord isn't shown as an enemy at first.
    VarMgr::sm_iMillisNeedToChangeColor = 300'000;
    open(stranger);
    m_oServer.refuse("declareWar", 0);
    tap("Declare war");
    agree();
    // A refused declaration must leave no enemy behind in the client.
    EXPECT_EQ(getEnemy(), nullptr);
    m_oServer.mend("declareWar");
    tap("Declare war");
    agree();
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("War has been declared."); }));
    ASSERT_NE(getEnemy(), nullptr);
    EXPECT_EQ(getEnemy()->getRoleName(), stranger.rolename());
    m_oRobot.wait(3);
    tap("Tap to go on");
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees("Enemy")) << "it isn't in force yet";
    expectToast("Declare war", "You have declared war on this lord already.");

    getEnemy()->setIsValidated(true);
    // The open pop-up changes its caption on this notice. Setting the flag alone tells it nothing.
    post("event_change_name_color", stranger.roleid());
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("Enemy")) << m_oRobot.describeScreen();
    m_oServer.replace("truceRequest", [](args reply) {
        reply.mutable_trucerequest()->set_operatestatus(iSUCCESS);
        return reply;
    });
    expectToast("Truce", "You have asked for a truce.");
    // The second request is turned down although the server would still accept it.
    expectToast("Truce", "You have asked this lord for a truce already.");
    // Without the enemy the button in the open pop-up is still there, but it answers that there is
    // no war.
    DataModel::sharedInstance()->remove(getEnemy());
    expectToast("Truce", "You are not at war with this lord.");
}

TEST_F(NodeInfoTest, AWarIsKnownWhenThePopUpHasGone) {
    const NodeInfo stranger = findStranger();
    open(stranger);
    // The answer comes two seconds late, after the pop-up has been closed. The war must be noted
    // all the same, so handling the reply must not depend on the pop-up.
    m_oServer.delay("declareWar", 2000);
    m_oRobot.tap("Declare war");
    m_oRobot.tap(Sight("OK").in(a<BMMessageBox>()));
    closeScreen(m_oRobot.find<NodeInfoLayer>());
    m_oRobot.awaitReply();
    EXPECT_NE(RoleHelper::getEnemyByRoleId(stranger.roleid()), nullptr);
}

TEST_F(NodeInfoTest, AHeldCityPaysOnceADay) {
    const int node = findStranger().nodeid();
    // The troop is placed before the node is fetched, so the record names her as the holder and
    // Collect is offered.
    occupy(node);
    open(getNode(node));
    const int64_t before = getMyRole()->getCoin();
    tap("Collect");
    EXPECT_GT(getMyRole()->getCoin(), before);
    // Client and server must agree on the sum after the payment, and again after the refusal
    // below.
    EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin());
    m_oRobot.wait(3);
    expectToast("Collect", "This place has paid already. Come back later.");
    EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin());
    open(getNode(node));
    // The new pop-up asks the server whether the place has paid, so the caption is there only
    // after the reply.
    m_oRobot.awaitReply();
    EXPECT_TRUE(m_oRobot.sees("Again tomorrow")) << "before he tries";
}

TEST_F(NodeInfoTest, WhoeverSetsAHeldCityOnFireSeesItBurn) {
    const int node = findStranger().nodeid();
    occupy(node);
    const Sight flames = picture("fire/flame.png");
    everywhere(m_oRobot, "node-held", [&] { return open(getNode(node)); });
    // No flames before the fire: this makes the same check further down mean something.
    EXPECT_FALSE(m_oRobot.sees(flames));
    everywhere(m_oRobot, "node-burn", [&] { return openScreen("BurnCityLayer", getNode(node)); });
    open(getNode(node));
    tap("Burn");
    m_oRobot.find<FireForm>()->getPots()->setText("3");
    tap("Confirm");
    // Confirm doesn't light the fire yet; a message box asks once more.
    m_oRobot.tap(Sight("OK").in(a<BMMessageBox>()));
    m_oRobot.awaitReply();
    m_oRobot.wait(0.5f);
    EXPECT_EQ(m_oRobot.find<BurnCityLayer>(), nullptr);
    // The burn screen has closed, and the pop-up below it shows the fire without being opened
    // again.
    EXPECT_TRUE(m_oRobot.sees(flames));
    EXPECT_TRUE(m_oRobot.sees(containing("If it burns down, I must move away!"))) << m_oRobot.describeScreen();
    // This fetches the node anew, so the fire must also be in the server's record.
    everywhere(m_oRobot, "node-burning", [&] { return open(getNode(node)); });
}

TEST_F(NodeInfoTest, ACityMovesWhenNothingHoldsIt) {
    const NodeInfo village = findNode(NodeType::Village);
    City& city = *getMyCity();
    // Her only move card is taken away, so the move further down has to be paid with diamonds.
    Backpack::sharedInstance()->saveProperty(kMoveCard, -1);
    Mission::setMissionPrimary({.id = 17163});
    open(village);
    expectToast("Move city", "You can't move your city yet. Go on with your missions first.");
    // Mission 17163 must be finished before a city can move. Each obstacle is removed before the
    // next one is set, so every toast has a single cause.
    Mission::setMissionPrimary({.id = 17163, .isFinished = true});
    city.setStatus(kCityBurning);
    expectToast("Move city", "Your city is burning. You can't move it now.");
    city.setStatus(0);
    // One second is enough for the refusal, and it runs out while expectToast() waits, so it
    // doesn't get in the way later.
    city.setMoveProtectTime(getMillisServer() + 1000);
    expectToast("Move city", "A protected city can't be moved.");

    // A troop stands in a village: only another land is too far.
    Troop& troop = *TroopHelper::getTroopByName("Swallows");
    const int outpost = findNode(NodeType::Diamond).nodeid();
    occupy(outpost);
    // The server's troop and the client's are set to the same node, as occupy() changes only the
    // server's.
    troop.setNodeId(outpost);
    NodeInfo abroad = village;
    // Taking off 1,000,000 gives the same cell in land 1.
    abroad.set_nodeid(village.nodeid() - 1'000'000);
    open(abroad);
    tap("Move city");
    EXPECT_TRUE(m_oRobot.sees(containing("All troops must be at home")) && m_oRobot.sees(containing("500 diamonds")));
    tap("Call them home");
    m_oRobot.wait(0.5f);
    EXPECT_EQ(troop.getStatus(), TroopStatus::Marching);
    // Called troops are still on the road, so the move is refused again, now with the time until
    // they are back.
    expectToast("Move city", "Swallows: back in");
    open(village);
    tap("Move city");
    // Within the same land the troops outside are only mentioned, and the move can go on.
    EXPECT_TRUE(m_oRobot.sees(containing("Troops outside the city")));
    EXPECT_TRUE(m_oRobot.sees(containing("You have no targeted move card.")));
    // Up to here nothing has moved; only the answer in the message box starts it.
    EXPECT_EQ(city.getNodeId(), kHome);
    const int64_t diamonds = getMyRole()->getMoney();
    agree();
    m_oRobot.wait(0.5f);
    EXPECT_EQ(m_oRobot.find<NodeInfoLayer>(), nullptr);
    EXPECT_EQ(city.getNodeId(), village.nodeid());
    EXPECT_EQ(getMyRole()->getMoney(), diamonds - kMovePrice);
    EXPECT_EQ(getMyRole()->getMoney(), lord().getRole().money());
}

TEST_F(NodeInfoTest, ACardMovesTheCityBeforeDiamondsDo) {
    // The next mission after 17163 allows a move even though it isn't finished.
    Mission::setMissionPrimary({.id = 17164});
    const NodeInfo village = findNode(NodeType::Village);
    const int64_t diamonds = getMyRole()->getMoney();
    open(village);
    tap("Move city");
    agree();
    m_oRobot.wait(0.5f);
    EXPECT_EQ(getNodeIdOfMyCity(), village.nodeid());
    // The card is used up and the diamonds stay untouched, so a card goes first when she has both.
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kMoveCard), 0);
    EXPECT_EQ(getMyRole()->getMoney(), diamonds);
    tap("Tap to go on");
    m_oRobot.wait(0.5f);

    // Without either there is only the way to the shop.
    getMyRole()->setMoney(kMovePrice - 1);
    // A protected city can't be moved, so protection left from the first move would hide the
    // message expected here.
    getMyCity()->setMoveProtectTime(0);
    open(findNode(NodeType::Village));
    tap("Move city");
    EXPECT_TRUE(m_oRobot.sees(containing("neither a move card nor enough diamonds")));
}
