/*
 * Checks the card for wild land: who guards it, what it yields, how a fight would go, who marches,
 * and how land is won or given up. Most tests make a land, arrange the troops, bag or mission
 * which the card reads, and then open it. What the card says is compared with foresee, and what
 * marches is counted once the server has answered. The demo server keeps its own copy of lands,
 * troops and props, so tests that go through it have to change that copy as well.
 */
#include <cmath>
#include <map>
#include <set>

#include "base/GameConfigs.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "localdb/DBConnector.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseHeroEx.h"
#include "map/MapScreens.h"
#include "map/WildInfoLayer.h"
#include "model/DataModel.h"
#include "model/Records.h"
#include "model/battle/SoldierCard.h"
#include "model/city/CityHelper.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/shop/Backpack.h"
#include "model/troops/BattleBuffMgr.h"
#include "model/troops/Recruits.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchPlan.h"
#include "model/world/RebelFight.h"
#include "model/world/WildNode.h"
#include "net/Notices.h"
#include "sandbox/world/Fight.h"
#include "tests/city/CityTest.h"
#include "tests/city/ScreenThere.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/LeaderPlate.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/panels/Vista.h"
#include "uikit/people/Livery.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

/// Wild land is tapped around the demo player's city.
class WildInfoTest : public CityTest {
protected:
    WildInfoTest() : CityTest("OuterCityLayer") {}
    void SetUp() override {
        CityTest::SetUp();
        disbandOldGuard();
        registerMapScreens();
    }

    /// An hour old, of four.
    static Ref<WildNode> makeWild(int kind, int level, bool isOccupied = false) {
        auto wild = WildNode::create();
        // Each land made here has the same node id, so whatever is kept by node, like the props
        // taken along, can't tell two of them apart.
        wild->setNodeId(5'011'005);
        wild->setWildId(kind);
        wild->setLevel(level);
        // Three hours are left, which is just how far ClosesWhenItsTimeIsOver moves the clock.
        wild->setMillisBorn(getMillisServer() - kHour);
        wild->setMillisLife(4 * kHour);
        wild->setIsOccupied(isOccupied);
        return wild;
    }
    // The pointer is weak because a card may close by itself. Tests then see it turn empty instead
    // of touching a dead node.
    static Weak<Node> open(const Ref<WildNode>& wild) { return openScreen("WildInfoLayer", wild); }
    Node* openAndWait(const Ref<WildNode>& wild) {
        const Weak<Node> popup = open(wild);
        m_oRobot.wait(0.5f);
        return popup.get();
    }
    bool hasGuards(int count) {
        // Only a number inside a guard's frame counts, so the same number elsewhere on the card
        // can't pass for one.
        return m_oRobot.sees(Sight(std::to_string(count)).in(picture("SecondUIBG/buduibingkuangs.png")));
    }
    /// The farm, which the player has taken.
    WildNode* occupyFarm() {
        // The last three digits are the level and the three before them the kind: 11'030 gives 30
        // and 11. The remainder drops whatever stands above the thousands of the kind.
        const auto isFarm = [](const auto& one) { return one.basewildid() % 1'000'000 / 1000 == 11; };
        auto& lands = *lord().getLogin().mutable_wildinfo();
        // The demo login has to hold a farm, since the result of the search is used unchecked.
        auto& farm = *std::find_if(lands.begin(), lands.end(), isFarm);
        farm.set_isoccupied(true);
        farm.set_millisborn(m_oWorld.now());
        farm.set_lifeperiod(VarMgr::sm_iMaxMillisOfOccupiedWild);
        // The change above is made on the server's side only. Asking for the map brings it to the
        // client, whose own node is then returned.
        ask("getWildMapInfo", {getMyRoleId(), getMyCity()->getId()});
        return findFarm();
    }
    // Null when the city has no farm, which is how IsGivenUp knows that it is gone.
    static WildNode* findFarm() {
        return findFirst(getMyCity()->getWildNodeArray(), [](const WildNode& wild) { return wild.getWildId() == 11; });
    }
    // Compares only the start of the frame's name, so whatever follows it doesn't matter.
    static Sight pictureLike(const std::string& start) {
        return {"a picture " + start, [start](const Node& node) {
                    const auto* sprite = dynamic_cast<const Sprite*>(&node);
                    return sprite != nullptr && pictures().nameOf(*sprite->getFrame()).starts_with(start);
                }};
    }
    using DemoPlayer::tap;
    static void leaveIdle(int soldiers) {
        Troop* home = TroopHelper::getTroopUngrouped(getMyCity());
        // Drops those who are no fighters, then keeps a single team, so that exactly the given
        // number can join a march. At least one team of fighters has to be there, or resize would
        // add an empty Ref.
        std::erase_if(home->getTeamArray(),
                      [](const Ref<Team>& team) { return !SoldierKind{team->getSoldierType()}.isFighter(); });
        home->getTeamArray().resize(1);
        home->getTeamArray().front()->setQuantity(soldiers);
    }
    /// The card counts so many with those who set out.
    void attackWithIdle(int soldiers) {
        leaveIdle(soldiers);
        const Ref<Troop> troop = getStrongestTroop();
        // Counted before the attack, because those at home join the troop on the way out and
        // change its size.
        m_iAlone = countSoldiers(*troop);
        const Ref<WildNode> wild = makeWild(21, 1);
        EXPECT_EQ(foresee(*troop, *wild).sent, m_iAlone + soldiers);
        open(wild);
        tap("Attack");
        // The troop only counts as marching after the server's answer.
        m_oRobot.awaitReply();
        EXPECT_EQ(troop->getStatus(), TroopStatus::Marching);
    }
    // Finds the land on the map by its user data. The map is moved first and the point worked out
    // afterwards, since moving changes where the land is on the screen.
    void tap(const WildNode* wild) {
        const Node* place =
            m_oRobot.find({"the wild land", [wild](const Node& node) { return node.getUserData() == wild; }});
        ASSERT_NE(place, nullptr);
        m_oRobot.see<MapView>().showPoint(place->getPosition());
        m_oRobot.tap(place->toWorld(place->at(0.5f, 0.5f)));
    }

    // The size of the strongest troop before anybody joined it, set by attackWithIdle for the
    // tests to compare with.
    int m_iAlone = 0;
};

}  // namespace

TEST_F(WildInfoTest, LooksRightEverywhere) {
    everywhere(m_oRobot, "wild-band", [&] {
        Node* popup = open(makeWild(32, 48)).get();
        m_oRobot.wait(0.5f);
        return popup;
    });
    // A banner would decide this fight.
    Backpack::sharedInstance()->saveProperty(15018, 1);
    everywhere(m_oRobot, "wild-hard", [&] {
        Node* popup = open(makeWild(32, 30)).get();
        m_oRobot.wait(0.5f);
        return popup;
    });
    everywhere(m_oRobot, "wild-harvest", [&] { return openAndWait(makeWild(11, 30)); });
    everywhere(m_oRobot, "wild-farm", [&] {
        Node* popup = open(makeWild(11, 20, true)).get();
        m_oRobot.wait(0.5f);
        return popup;
    });
    // Their leader laughs at a new lord.
    Mission::setMissionPrimary({.id = kWinNextBattle});
    everywhere(m_oRobot, "wild-monk", [&] {
        Node* popup = open(makeWild(28, 120)).get();
        m_oRobot.wait(1.5f);
        return popup;
    });
}

TEST_F(WildInfoTest, WhoHasAHornIsNotOfferedABannerForDiamonds) {
    Mission::setMissionPrimary({.id = kMakeFriend});
    Backpack& backpack = *Backpack::sharedInstance();
    // saveProperty takes a change and not a total, so the negated count leaves none.
    for (const int prop : {15017, 15018}) backpack.saveProperty(prop, -backpack.getPropertyCount(prop));
    const auto isOffered = [this](int prop) { return m_oRobot.sees(picture(formatStr("medal/P_%d.png", prop))); };
    everywhere(m_oRobot, "wild-banner", [&] { return openAndWait(makeWild(32, 29)); });
    for (const int horns : {0, 1}) {
        SCOPED_TRACE(horns);
        // The bag starts without horns, so adding 0 and then 1 gives rounds with no horn and with
        // one.
        backpack.saveProperty(15017, horns);
        const Weak<Node> popup = open(makeWild(32, 29));
        m_oRobot.wait(0.5f);
        EXPECT_EQ(isOffered(15017), horns == 1);
        EXPECT_EQ(isOffered(15018), horns == 0);
        closeScreen(popup.get());
        m_oRobot.wait(0.5f);
    }
}

TEST_F(WildInfoTest, AHornIsOnlyBlownInTheFightForWhichItWasChosen) {
    constexpr int kHorn = 15017;
    Backpack& backpack = *Backpack::sharedInstance();
    // The server and the client's bag both get two horns, so that the one which is used can be
    // taken from each.
    lord().addProps(kHorn, 2);
    backpack.saveProperty(kHorn, 2 - backpack.getPropertyCount(kHorn));
    backpack.saveProperty(15018, -backpack.getPropertyCount(15018));
    const Ref<WildNode> wild = makeWild(32, 27);
    const Sight horn = picture("medal/P_15017.png");
    const Weak<Node> card = open(wild);
    m_oRobot.wait(0.5f);
    m_oRobot.tap(horn);
    m_oRobot.wait(0.5f);
    // The choice is kept under the node's id, not in the card, so it is still there when the land
    // is opened again.
    EXPECT_EQ(getTakenAlong(wild->getNodeId()), std::vector{kHorn});
    // The same land is now an easy fight. The horn chosen for the hard one has to stay marked, and
    // it is used up although it changes little.
    wild->setLevel(1);
    const Weak<Node> easy = open(wild);
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(Sight(horn).in(picture("SpecialUI/tile_chosen.png")))) << "it changes nothing here";
    bool hasGone = false;
    // Uses what was chosen and calls back when that is done, so the count is only read afterwards:
    // one of two horns is left.
    useLaidOut(easy.get(), wild->getNodeId(), {easy.get(), [&hasGone] { hasGone = true; }});
    ASSERT_TRUE(m_oRobot.until([&hasGone] { return hasGone; }));
    EXPECT_EQ(backpack.getPropertyCount(kHorn), 1);
    // Once the buff has arrived the choice is forgotten. Otherwise the second horn would be laid
    // out for the next fight.
    BattleBuffMgr::sharedInstance()->receiveBattleBuff(1);
    EXPECT_TRUE(getTakenAlong(wild->getNodeId()).empty()) << "the other one stays in the bag";
}

TEST_F(WildInfoTest, TellsWhoGuardsWhat) {
    struct Case {
        int kind;
        int level;
        int first;
        int second;
        const char* loot;
    };
    // Each case names a land, the sizes of two groups of its guards and something to be won there.
    for (const Case& c : {Case{21, 1, 1, 2, "Battle Banner"},
                          {26, 10, 7, 10, "Battle Banner"},
                          {29, 20, 123, 12, "Diamonds"},
                          {12, 35, 312, 79, "per hour"}}) {
        SCOPED_TRACE(c.kind);
        const Weak<Node> popup = open(makeWild(c.kind, c.level));
        EXPECT_TRUE(hasGuards(c.first) && hasGuards(c.second)) << m_oRobot.describeScreen();
        EXPECT_FALSE(m_oRobot.sees(Sight("1").in(a<RewardIcon>()))) << "nobody has counted it";
        std::set<std::string> loot;
        for (const Node* icon : m_oRobot.all(a<RewardIcon>()))
            loot.insert(getRewardName(dynamic_cast<const RewardIcon&>(*icon).getReward()));
        // Loot may be shown as a reward's icon or as plain text, like the harvest "per hour", so
        // either will do.
        EXPECT_TRUE(loot.contains(c.loot) || m_oRobot.sees(containing(c.loot))) << c.loot;
        closeScreen(popup.get());
    }
    open(makeWild(11, 20, true));
    EXPECT_FALSE(m_oRobot.sees("Defenders")) << "the player's own";
    EXPECT_TRUE(m_oRobot.sees("+810 per hour"));
    // Kind 99 isn't known, and no card opens for it.
    EXPECT_EQ(openScreen("WildInfoLayer", makeWild(99, 1)), nullptr);
}

TEST_F(WildInfoTest, TellsHowTheFightWouldGo) {
    struct Case {
        int level;
        const char* verdict;
        const char* button;
        const char* ownDo;
        const char* foesDo;
    };
    // Only the level differs. Whoever is going to win laughs and the other trembles, so the
    // pictures of both sides swap between the cases.
    for (const Case& c : {Case{1, "Easy win", "Attack", "battle/laugh_1", "battle/tremble_2"},
                          {120, "Sure defeat", "Attack anyway", "battle/tremble_1", "battle/laugh_2"}}) {
        SCOPED_TRACE(c.level);
        const Weak<Node> popup = open(makeWild(21, c.level));
        EXPECT_TRUE(m_oRobot.sees(pictureLike(c.ownDo)) && m_oRobot.sees(pictureLike(c.foesDo)));
        EXPECT_TRUE(m_oRobot.sees(c.verdict) && m_oRobot.sees(c.button)) << m_oRobot.describeScreen();
        closeScreen(popup.get());
    }
    // Without any troop there is nobody to judge, so even the weakest land gets no verdict.
    getMyCity()->getTroopArray().clear();
    open(makeWild(21, 1));
    EXPECT_FALSE(m_oRobot.sees("Easy win")) << "nobody can go";
}

TEST_F(WildInfoTest, NobodyReadsOddsForATroopThatIsAwayWhileOthersAreAtHome) {
    // Only formed troops are sent off. The ungrouped soldiers stay at home, and the card must not
    // read odds from them.
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray())
        if (troop->getType() == TroopType::Formed) troop->setStatus(TroopStatus::Marching);
    open(makeWild(21, 1));
    EXPECT_TRUE(m_oRobot.sees("Form a troop first") && m_oRobot.sees("Form troop")) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees("Easy win") || m_oRobot.sees("Attack"));
    getStrongestTroop()->setStatus(TroopStatus::StandingInside);
    // The card isn't opened again: it has to notice by itself that a troop can go.
    m_oRobot.wait(1.2f);
    EXPECT_TRUE(m_oRobot.sees("Easy win") && m_oRobot.sees("Attack")) << "somebody has come home";
}

TEST_F(WildInfoTest, WhoeverAttacksTakesAllAlongWhoAreAtHome) {
    attackWithIdle(40);
    EXPECT_EQ(countSoldiers(*getStrongestTroop()), m_iAlone + 40);
}

TEST_F(WildInfoTest, AsManyMarchAsTheCardHasCountedAlsoWhenSomeHaveJoinedOthersMeanwhile) {
    leaveIdle(40);
    const Ref<WildNode> wild = makeWild(21, 1);
    open(wild);
    const auto tellsOf = [this](int men) { return m_oRobot.sees(std::to_string(men)); };
    // Reckoned with 40 idle men, as the card does at this moment.
    const int before = foresee(*getStrongestTroop(), *wild).back;
    EXPECT_TRUE(tellsOf(before)) << m_oRobot.describeScreen();
    // They follow somebody else, who has just come home.
    leaveIdle(10);
    // The event makes the open card count again with the 10 who are left.
    post("event_refresh_troops");
    m_oRobot.wait(0.5f);
    const Forecast now = foresee(*getStrongestTroop(), *wild);
    // If both forecasts were alike, seeing the number would not prove that the card had changed.
    ASSERT_LT(now.back, before);
    EXPECT_TRUE(tellsOf(now.back));
    tap("Attack");
    m_oRobot.awaitReply();
    // Those who march are the ones counted last, not the 40 from when the card was opened.
    EXPECT_EQ(countSoldiers(*getStrongestTroop()), now.sent);
}

TEST_F(WildInfoTest, WhereOthersCantJoinTheTroopMarchesAllTheSame) {
    // Joining and marching are separate requests. Only the first is refused, so the troop sets out
    // with the men it had.
    m_oServer.refuse("regroupTroop", 11009);
    attackWithIdle(40);
    EXPECT_EQ(countSoldiers(*getStrongestTroop()), m_iAlone);
}

TEST_F(WildInfoTest, WhoWouldLoseReadsWhichTroopCouldWinAndWhenItIsBack) {
    const Ref<Troop> strong = getStrongestTroop();
    const Ref<Team> scullion = Team::create();
    scullion->setSoldierType(strong->getTeamArray().front()->getSoldierType());
    // One man can't win at level 30, so whether the fight can be won depends on the strong troop
    // alone.
    scullion->setQuantity(1);
    const Ref<Troop> weak = Troop::create();
    weak->setId(777);
    weak->setHeroId(strong->getHeroId());
    weak->setNodeId(strong->getNodeId());
    weak->setType(TroopType::Formed);
    weak->getTeamArray().push_back(scullion);
    getMyCity()->getTroopArray() = {strong, weak};
    const Sight winner = containing(getLeaderName(*strong) + ": ");
    // The strong troop is at home and would go itself, so there is nobody to wait for.
    closeScreen(open(makeWild(21, 30)).get());
    EXPECT_FALSE(m_oRobot.sees(winner)) << "he is at home";
    strong->setStatus(TroopStatus::Marching);
    open(makeWild(21, 30));
    EXPECT_TRUE(m_oRobot.sees(winner) && m_oRobot.sees("Attack anyway")) << m_oRobot.describeScreen();
    strong->setStatus(TroopStatus::Standing);
    // The same card stays open and has to drop the advice once the troop stands at home again.
    m_oRobot.wait(1.5f);
    EXPECT_FALSE(m_oRobot.sees(winner) || m_oRobot.sees("Attack anyway")) << "he is back";
    EXPECT_TRUE(m_oRobot.sees("Attack")) << m_oRobot.describeScreen();
}

TEST_F(WildInfoTest, WhoeverIsAtHomeFightsWhereTheStrongestCannotBeAwaited) {
    const Ref<Troop> strong = getStrongestTroop();
    const int home = strong->getNodeId();
    const Ref<Team> men = Team::create();
    men->setSoldierType(strong->getTeamArray().front()->getSoldierType());
    const Ref<Troop> other = Troop::create();
    other->setId(777);
    other->setNodeId(home);
    other->setType(TroopType::Formed);
    other->getTeamArray().push_back(men);
    getMyCity()->getTroopArray() = {strong, other};
    struct Case {
        const char* name;
        bool isOnItsWay;
        int men;
        bool goesOther;
    };
    // In the first case a single man goes, because the strong troop stands elsewhere and isn't
    // coming. In the second it is on its way, and waiting is better than losing with one man. In
    // the third 2000 men win without it.
    for (const auto& [name, isOnItsWay, count, goesOther] :
         {Case{"it guards another place", false, 1, true}, Case{"it is soon back", true, 1, false},
          Case{"others win meanwhile", true, 2000, true}}) {
        SCOPED_TRACE(name);
        men->setQuantity(count);
        // Marching with the home node means on the way back. Standing at the next node means
        // guarding another place.
        strong->setNodeId(isOnItsWay ? home : home + 1);
        strong->setStatus(isOnItsWay ? TroopStatus::Marching : TroopStatus::Standing);
        EXPECT_EQ(findBestGoer(*makeWild(21, 1)), goesOther ? other : strong);
        // The rest is about the case where the best troop is still away: a tap on the button must
        // send nobody and leave the card open for touches.
        if (goesOther) continue;
        const Weak<Node> card = open(makeWild(21, 1));
        tap("Attack");
        m_oRobot.wait(0.5f);
        EXPECT_TRUE(card && card->isTouchEnabled()) << "nobody is sent to lose in his place";
    }
}

TEST_F(WildInfoTest, WhoeverIsTappedGoesInPlaceOfTheOther) {
    const Ref<Troop> strong = getStrongestTroop();
    // A hero who belongs to no group is free to lead the second troop.
    const Hero* other =
        findFirst(DataModel::sharedInstance()->getHeroArray(), [](const Hero& hero) { return !hero.getIsGroup(); });
    ASSERT_NE(other, nullptr);
    const Ref<Troop> second = Troop::create();
    second->setId(777);
    second->setHeroId(other->getId());
    second->setNodeId(strong->getNodeId());
    second->setType(TroopType::Formed);
    second->setStatus(strong->getStatus());
    const Ref<Team> few = Team::create();
    few->setSoldierType(strong->getTeamArray().front()->getSoldierType());
    // One man, so that choosing him visibly turns "Attack" into "Attack anyway".
    few->setQuantity(1);
    second->getTeamArray().push_back(few);
    getMyCity()->getTroopArray() = {strong, second};
    everywhere(m_oRobot, "wild-goers", [&] { return openAndWait(makeWild(21, 30)); });
    open(makeWild(21, 30));
    EXPECT_TRUE(m_oRobot.sees("Attack"));
    // The card starts with the stronger troop. Tapping the other leader's picture puts him in its
    // place, and the odds are judged anew.
    tap(picture(getOwnLook(*other).getCard()));
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(getHeroName(other->getNewId())) && m_oRobot.sees("Attack anyway"))
        << m_oRobot.describeScreen();
    // An earlier tap must not bind the next card to a leader who can't go from here.
    second->setNodeId(strong->getNodeId() + 1);
    open(makeWild(21, 30));
    EXPECT_FALSE(m_oRobot.sees("Attack anyway")) << "he guards another place, and the strong one is at home";
}

TEST_F(WildInfoTest, RidersAreOnlyPraisedWhereNobodyDoesBetter) {
    constexpr int kRider = 121130;
    Mission::setMissionPrimary({.id = kWinWithRiders});
    const Ref<Troop> strong = getStrongestTroop();
    const Hero* other =
        findFirst(DataModel::sharedInstance()->getHeroArray(), [](const Hero& hero) { return !hero.getIsGroup(); });
    ASSERT_NE(other, nullptr);
    const Ref<Troop> riders = Troop::create();
    riders->setId(777);
    riders->setHeroId(other->getId());
    riders->setNodeId(strong->getNodeId());
    riders->setType(TroopType::Formed);
    riders->setStatus(strong->getStatus());
    const Ref<Team> few = Team::create();
    few->setSoldierType(kRider);
    few->setQuantity(30);
    riders->getTeamArray().push_back(few);
    // With the strong troop around, the riders are neither suggested nor praised, even after their
    // leader is tapped. Alone, they are shown at once and praised.
    for (const bool areAlone : {false, true}) {
        SCOPED_TRACE(areAlone);
        getMyCity()->getTroopArray() = areAlone ? std::vector{riders} : std::vector{strong, riders};
        const Weak<Node> card = open(makeWild(kVarnsOwnCamp, 30));
        EXPECT_EQ(m_oRobot.sees(getHeroName(other->getNewId())), areAlone) << m_oRobot.describeScreen();
        if (!areAlone) tap(picture(getOwnLook(*other).getCard()));
        m_oRobot.wait(0.5f);
        EXPECT_TRUE(m_oRobot.sees(getHeroName(other->getNewId())));
        EXPECT_EQ(m_oRobot.sees(TranslateUI(Text::RidersBeatArchers)), areAlone) << m_oRobot.describeScreen();
        closeScreen(card.get());
    }
}

TEST_F(WildInfoTest, WhoeverComesBackWithMoreMenSeesHowManyMoreComeHome) {
    const Ref<Troop> troop = getStrongestTroop();
    getMyCity()->getTroopArray() = {troop};
    const Ref<Team> team = troop->getTeamArray().front();
    // With only one team left, its quantity alone decides how the fight goes.
    troop->getTeamArray() = {team};
    const Ref<WildNode> wild = makeWild(21, 30);
    wild->setId(71);
    // Changes the team as well as foreseeing the fight, so the last call decides with how many men
    // the next card reckons.
    const auto foreseeWith = [&](int count) {
        team->setQuantity(count);
        return foresee(*troop, *wild);
    };
    // Grows by an eighth and one more, as in 1, 2, 3 and later 8, 10, 12, until the fight is just
    // won. The land has to be winnable, or this would not end.
    int few = 1;
    while (!foreseeWith(few).isWon()) few += few / 8 + 1;
    const Forecast before = foreseeWith(few);
    // The first card leaves the result which the second one compares with. The third finds the
    // same men as the second and shows no arrow.
    closeScreen(open(wild).get());
    // Half as many again, for example 18 after 12.
    const Forecast after = foreseeWith(few + few / 2);
    EXPECT_GT(OddsBar::getShare(after.getStrength()), OddsBar::getShare(before.getStrength()) + 3);
    const std::string gain = formatStr("%d → %d", before.back, after.back);
    const Weak<Node> again = open(wild);
    EXPECT_TRUE(m_oRobot.sees(gain)) << gain;
    closeScreen(again.get());
    open(wild);
    EXPECT_FALSE(m_oRobot.sees(containing("→"))) << "nothing has changed since";
}

TEST_F(WildInfoTest, WhoSendsDefendersReadsWhoAttacksBetter) {
    const Ref<Troop> troop = getStrongestTroop();
    getMyCity()->getTroopArray() = {troop};
    DataModel::sharedInstance()->getTroopInjured()->getTeamArray().clear();
    const Ref<Team> team = troop->getTeamArray().front();
    troop->getTeamArray() = {team};
    team->setQuantity(1);
    Building& camp = *CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP);
    struct Case {
        int soldier;
        int camp;
        const char* advice;
    };
    // The same soldier gets the same advice twice. The level of the camp is only mentioned while
    // it is too low, at 1 but not at 5. The other soldier gets advice about numbers instead.
    for (const Case& c :
         {Case{121150, 1, "Best for attacks: Axeman (Camp level 5)"}, Case{121150, 5, "Best for attacks: Axeman"},
          Case{121050, 5, "Let us train more men first!"}}) {
        team->setSoldierType(c.soldier);
        camp.setLevel(c.camp);
        const Weak<Node> card = open(makeWild(21, 30));
        EXPECT_TRUE(m_oRobot.sees(containing(c.advice))) << m_oRobot.describeScreen();
        closeScreen(card.get());
    }
}

TEST_F(WildInfoTest, HarderWordsMeanHigherPricesAndTheBattleKeepsThem) {
    const Troop* own = findFirst(getMyCity()->getTroopArray(), [](const Troop& one) { return one.getHeroId() != 0; });
    ASSERT_NE(own, nullptr);
    // The server's copy of the same troop, so that both sides reckon with the same men.
    const TroopInfo troop = *lord().findTroop(own->getId());
    // Any land of a kind above 20 will do, since its kind and level are rewritten in each round.
    auto& camp = *std::ranges::find_if(*lord().getLogin().mutable_wildinfo(),
                                       [](const auto& one) { return one.basewildid() % 1'000'000 / 1000 > 20; });
    constexpr Text kFromBest[] = {Text::EasyWin, Text::Win, Text::CostlyWin, Text::CloseDefeat, Text::SureDefeat};
    // Starts the wrong way round, with the least at 1 and the most at 0, so that the first loss
    // replaces both.
    struct Promise {
        float least = 1;
        float most = 0;
    };
    std::map<Text, Promise> promised;
    for (const int kind : {21, 24, 26, 31}) {
        // Levels 10 to 79 in steps of three are 24, which with four kinds, with and without the
        // banner, makes 192 fights.
        for (int level = 10; level < 80; level += 3) {
            for (const std::vector<int>& props : {std::vector<int>(), {15018}}) {
                SCOPED_TRACE(1000 * kind + level);
                // Kind 21 at level 10 becomes 21010. The server's camp has to match the client's
                // land made below, or the two would reckon different fights.
                camp.set_basewildid(1000 * kind + level);
                const Ref<WildNode> wild = makeWild(kind, level);
                const Forecast forecast = foresee(*own, *wild, props);
                const double loss =
                    foreseeLosses(m_oWorld, lord(), troop, findGoal(m_oWorld, lord(), camp.nodeid()), props);
                const Text word = OddsBar::judge(*own, *wild, props).word;
                // A loss of 1 means that everybody falls, so the client may only promise a win
                // where the server loses less.
                EXPECT_EQ(forecast.isWon(), loss < 1) << forecast.odds;
                Promise& all = promised[word];
                all = {std::min(all.least, forecast.getLoss()), std::max(all.most, forecast.getLoss())};
                // The survivors have to agree to the man: a loss of 0.25 among 200 sent leaves
                // 150.
                if (forecast.isWon()) EXPECT_EQ(std::lround((1 - loss) * forecast.sent), forecast.back);
            }
        }
    }
    // Each of the five words has to occur. A missing one would get a fresh Promise from the map
    // below, and its 0 and 1 would pass unnoticed.
    EXPECT_EQ(promised.size(), std::size(kFromBest));
    // Only the three kinds of victory are compared: the dearest fight under one word must cost
    // less than the cheapest under the next.
    for (const auto& [better, worse] : {std::pair(0, 1), {1, 2}})
        EXPECT_LT(promised[kFromBest[better]].most, promised[kFromBest[worse]].least) << better;
}

TEST_F(WildInfoTest, UnknownLandLooksLikeAFarm) {
    const auto change = [](const char* sql) {
        database().execute(sql);
        database().beginEdition();
    };
    change("INSERT INTO base_wild VALUES(13,1,'Fishpond','Something splashes.');");
    // What strengthens him would stand where the story does.
    for (const int prop : kStandards)
        Backpack::sharedInstance()->saveProperty(prop, -Backpack::sharedInstance()->getPropertyCount(prop));
    // English leaves no room for the picture.
    GameConfigs::shareConfigs().setToArea(0);
    // Kind 13 has a name and a story in the table but no picture of its own, so the farm's is
    // shown.
    open(makeWild(13, 5));
    EXPECT_TRUE(m_oRobot.sees("Something splashes."));
    EXPECT_TRUE(m_oRobot.sees(Sight(picture("battle/outer_wild_nongchang.png")).in(a<WildInfoLayer>())));
    GameConfigs::shareConfigs().setToArea(1);
    // Takes the row out again, so that whatever uses this database later doesn't find a kind 13.
    change("DELETE FROM base_wild WHERE Id=13;");
}

TEST_F(WildInfoTest, ClosesWhenItsTimeIsOver) {
    Object listener;
    int told = 0;
    observe(&listener, "event_get_wild_map_info_defensive", [&told] { ++told; });
    Weak<Node> popup = open(makeWild(11, 5));
    m_oRobot.wait(0.1f);
    EXPECT_TRUE(popup);
    // The land was an hour old, so three more hours bring it to the end of its four.
    m_oRobot.setMillis(m_oRobot.getMillis() + 3 * kHour);
    m_oRobot.wait(0.1f);
    EXPECT_FALSE(popup);
    EXPECT_EQ(told, 1) << "there is other land now";

    // Lets the request which followed the closing finish before the second card is tried.
    m_oRobot.awaitReply();
    const auto wild = makeWild(21, 5);
    // With no life at all its time is over before the card opens. It closes just the same and the
    // news is told once more.
    wild->setMillisLife(0);
    popup = open(wild);
    m_oRobot.wait(0.1f);
    EXPECT_FALSE(popup);
    EXPECT_EQ(told, 2);
}

TEST_F(WildInfoTest, IsGivenUp) {
    // Holds the farm after the city has dropped it, because its address and id are still compared
    // below.
    const Ref<WildNode> farm(occupyFarm());
    m_oRobot.wait(1.5f);
    ASSERT_GT(ResourceMgr::sharedInstance()->getGrainWildProduceTotalPerHour(), 0);
    m_oServer.refuse("abandonWildOccupy", 19003);
    tap(farm.get());
    tap("Give up");
    // After the refusal it has to be the very same node, neither removed nor made anew.
    EXPECT_EQ(findFarm(), farm.get());
    m_oServer.mend("abandonWildOccupy");
    m_oRobot.wait(3);

    tap(farm.get());
    tap("Give up");
    EXPECT_TRUE(m_oRobot.sees("You have given up the wild land."));
    EXPECT_EQ(findFarm(), nullptr);
    // The server's list is looked at too, since the client could have dropped the farm on its own.
    const auto& left = lord().getLogin().wildinfo();
    EXPECT_TRUE(std::none_of(left.begin(), left.end(), [&](const auto& one) { return one.id() == farm->getId(); }));
    // The hourly grain isn't reckoned at once, so it is read after a while, as before.
    m_oRobot.wait(1.5f);
    EXPECT_EQ(ResourceMgr::sharedInstance()->getGrainWildProduceTotalPerHour(), 0);
}

TEST_F(WildInfoTest, IsAttackedUntilATroopHasTakenIt) {
    const ScreenThere troops("SelectTroopLayer");
    const ScreenThere soldiers("ItemInfoLayer");
    const WildNode* farm = findFarm();
    tap(farm);
    m_oRobot.tap(picture("SecondUIBG/buduibingkuangs.png"));
    auto* opened = m_oRobot.find<OpenedScreen>();
    ASSERT_NE(opened, nullptr);
    // The tapped guard's card is handed over as user data, which tells which soldier was meant.
    EXPECT_EQ(unbox<SoldierCard>(opened->getUserData())->soldierType, 122130);
    closeScreen(opened);
    m_oRobot.wait(0.1f);

    // The march is refused, so the card stays, says so, and can still be watched when the land
    // changes hands.
    m_oServer.refuse("actionStart", 19000);
    tap("Attack");
    EXPECT_TRUE(m_oRobot.sees("This troop can't set out now. Please try again."));
    // The new map data reaches the card while it is open, and land which is the player's own can't
    // be attacked.
    occupyFarm();
    EXPECT_FALSE(m_oRobot.sees("Attack"));
}
