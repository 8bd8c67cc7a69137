/*
 * Plays through the troop list and the details of a troop the way a player does, by tapping rows
 * and buttons, and then checks the client's model. Many tests finish with expectNobodyLost(),
 * which compares the client's troops with the lord's and both with the head count taken at set-up.
 * A test that changes the lord's data must therefore log in again, and count again if soldiers
 * were taken away. Marches and foreign castles are put straight into the DataModel where no answer
 * from the world is needed. Screens registered for a single test are unregistered at its end.
 */
#include "engine/views/TableCell.h"
#include "model/battle/SoldierCard.h"
#include "model/city/Supply.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Recruits.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "model/world/RebelFight.h"
#include "model/world/WildNode.h"
#include "session/LoginTime.h"
#include "tests/troops/TroopTest.h"
#include "troops/TroopGroupLayer.h"
#include "troops/TroopInfoLayer.h"
#include "troops/TroopMainLayer.h"
#include "uikit/maps/Sending.h"

namespace {

// The last six digits come back as the coordinates in "Village (121,140)", which a test below
// looks for, so both have to change together.
constexpr int kVillage = 2'121'140;
// The kind that is removed from home in the first test, and the kind that mans both troops of the
// foreign castle.
constexpr int kSpy = 121'230;

/// The demo player's troops: First Riders behind the wall, with a hero, and Swallows in front of it, without.
class TroopListTest : public TroopTest {
protected:
    void SetUp() override {
        TroopTest::SetUp();
        registerScreen<BareRoot>("BattleMapLayer");
    }
    void TearDown() override {
        registerScreen("BattleMapLayer", nullptr);
        TroopTest::TearDown();
    }

    // Static, so that the lambda handed to everywhere() can call it without capturing the test.
    static Node* openList() { return openScreen("TroopMainLayer"); }
    /// Until boxes have come or gone.
    void tap(const Sight& sight) { TroopTest::tap(sight, 0.3f); }
    // The tap on the row brings up a bubble, and its "Details" button leads on to the troop's own
    // screen. The list stays open beneath, so a test that calls this twice closes the list in
    // between.
    void openDetails(const char* troop) {
        openList();
        tap(troop);
        tap("Details");
    }
    // Expects the details to be open. The order is carried out only after the question that
    // follows it is confirmed.
    void dissolve() {
        tap("Dissolve");
        tap("OK");
    }
    /// Time passes for everybody, but nothing happens meanwhile.
    void sleep(int64_t seconds) {
        // The clock jumps in one go, in milliseconds. The two seconds after it give the client a
        // chance to act on what has fallen due, and the replies to that are awaited last.
        m_oRobot.setMillis(m_oRobot.getMillis() + 1000 * seconds);
        m_oRobot.wait(2);
        m_oRobot.awaitReply();
    }
    // Dereferences at once, so the troop must exist. Where a troop may be gone, the tests ask
    // TroopHelper themselves and compare with nullptr.
    Troop& troop(const char* name) { return *TroopHelper::getTroopByName(name); }
    /// The player finds it there when he comes back.
    void send(const char* name, int nodeId) {
        // This is the lord's login data, not the client's model, which learns of the move through
        // the login below. No soldier is touched, so m_mapEverybody stays valid.
        auto* troop =
            findIn(lord().getLogin().mutable_troopinfo(), [=](const auto& one) { return one.name() == name; });
        troop->set_nodeid(nodeId);
        troop->set_nodename("Village");
        troop->set_status(static_cast<int>(TroopStatus::Standing));
        logIn("demo");
    }
};

}  // namespace

TEST_F(TroopListTest, SoldiersAndHeroOfADissolvedTroopAreAtHome) {
    // Nobody at home is of their kind.
    eraseFrom(lord().getGarrison().mutable_teaminfo(), [](const TeamInfo& team) { return team.soldiertype() == kSpy; });
    // The team was erased on the lord's side only. The login brings the client in line, and the
    // new count replaces the one from SetUp(), which still included that team.
    logIn("demo");
    m_mapEverybody = countAll(getTroops(lord()));
    // Fetched while the troop still exists, because its name finds nothing once it is dissolved.
    // The hero himself outlives the troop and is checked at the end.
    const Hero& rider = *HeroHelper::getHeroById(troop("First Riders").getHeroId());
    // One troop with a hero and one without, so that both ways of dissolving are covered.
    for (const char* name : {"First Riders", "Swallows"}) {
        openDetails(name);
        dissolve();
        EXPECT_TRUE(m_oRobot.sees("The troop has been dissolved."));
        EXPECT_FALSE(m_oRobot.sees(a<TroopInfoLayer>()));
        EXPECT_FALSE(m_oRobot.sees(name)) << m_oRobot.describeScreen();
        expectNobodyLost();
        closeScreen(m_oRobot.find<TroopMainLayer>());
    }
    EXPECT_FALSE(rider.getIsGroup());
    EXPECT_EQ(TroopHelper::getAllNormalTroopCount(), 0);
}

TEST_F(TroopListTest, WhoeverIsAtHomeIsSeenWithTheTroopThatHeWillJoinButForThoseWhomThePlayerLeavesThere) {
    constexpr int kIdle = 40;
    auto& home = TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray();
    // Leaves a single team of fighters with a known number at home. At least one such team has to
    // be there, or front() would hold a null reference after resize().
    std::erase_if(home, [](const Ref<Team>& team) { return !SoldierKind{team->getSoldierType()}.isFighter(); });
    home.resize(1);
    home.front()->setQuantity(kIdle);
    const Troop& riders = troop("First Riders");
    const int alone = countSoldiers(riders);
    // Opens a new list for each look, so that the numbers are worked out afresh, and closes it
    // again so that lists don't pile up.
    const auto sees = [&](int soldiers) {
        const Weak<Node> list(openList());
        m_oRobot.wait(0.3f);
        const bool isSeen = m_oRobot.sees(std::to_string(soldiers));
        closeScreen(list.get());
        return isSeen;
    };
    // The row shows the troop's own soldiers plus the 40 at home. Once the troop is kept as
    // chosen, the same row shows its own soldiers alone.
    EXPECT_TRUE(sees(alone + kIdle)) << "whoever attacks takes all along";
    keepAsChosen(riders, true);
    EXPECT_TRUE(sees(alone));
    EXPECT_TRUE(isAnyKeptAsChosen());
    dissolveTroop(riders, {});
    // The mark isn't taken back by the test. It has to vanish by itself after the troop has been
    // dissolved.
    m_oRobot.wait(1);
    EXPECT_FALSE(isAnyKeptAsChosen()) << "there is no such troop any more";
}

TEST_F(TroopListTest, ATroopGoesOutsideAndBackInside) {
    openDetails("First Riders");
    EXPECT_FALSE(m_oRobot.sees("Recall"));
    // The riders start behind the wall, so going outside is offered first. The details are not
    // opened again in between: the same screen must swap its button after each order.
    for (const TroopStatus status : {TroopStatus::Standing, TroopStatus::StandingInside}) {
        tap(status == TroopStatus::Standing ? "Go outside" : "Go inside");
        EXPECT_EQ(troop("First Riders").getStatus(), status);
        expectNobodyLost();
    }
}

TEST_F(TroopListTest, ATroopIsRecalledFromAnotherPlace) {
    send("Swallows", kVillage);
    openDetails("Swallows");
    // These orders are for a troop at its own city and must not be offered while it stands in the
    // village.
    for (const char* order : {"Dissolve", "Regroup", "Go inside"}) EXPECT_FALSE(m_oRobot.sees(order)) << order;
    tap("Recall");
    // A recall closes the list as well as the details, unlike the orders to go outside or inside.
    EXPECT_FALSE(m_oRobot.sees(a<TroopMainLayer>())) << m_oRobot.describeScreen();
    ASSERT_NE(MarchHelper::getMarchingByTroopId(troop("Swallows").getId()), nullptr);
    EXPECT_EQ(troop("Swallows").getStatus(), TroopStatus::Marching);
    // An hour is longer than the way home takes, so the march is over by then and the troop's
    // place must be the player's city again.
    sleep(3600);
    EXPECT_EQ(troop("Swallows").getNodeId(), getNodeIdOfMyCity());
    expectNobodyLost();
}

TEST_F(TroopListTest, WhoeverLacksATroopIsLedToTheOneThatHeCanCallHome) {
    send("First Riders", kVillage);
    // With nobody ungrouped at home and the riders in the village, the answer to what is missing
    // becomes a recall instead of some other advice.
    TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray().clear();
    const Missing missing = missTroops(true);
    EXPECT_EQ(missing.what, "Recall Aldric first");
    tell(missing);
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Village (121,140)")) << m_oRobot.describeScreen();
    // The trailing space belongs to the sight: it matches a button that goes on after the word. If
    // the tap also reached the row, the bubble with "Details" would come up.
    tap(containing("Recall "));
    EXPECT_FALSE(m_oRobot.sees("Details")) << "only the button is meant, not its row";
    m_oRobot.awaitReply();
    EXPECT_EQ(troop("First Riders").getStatus(), TroopStatus::Marching);
    EXPECT_FALSE(m_oRobot.sees(containing("Recall "))) << m_oRobot.describeScreen();
}

TEST_F(TroopListTest, ATroopIsFormedAnewFromItsDetails) {
    openDetails("First Riders");
    tap("Regroup");
    // The name is looked for inside the group screen, since the list beneath could show it too.
    EXPECT_TRUE(m_oRobot.sees(Sight("First Riders").in(a<TroopGroupLayer>()))) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees(a<TroopInfoLayer>()));
    // Going back must lead to a list that still works, which the tap on another troop proves.
    tap("Back");
    tap("Swallows");
    EXPECT_TRUE(m_oRobot.sees("Details")) << m_oRobot.describeScreen();
}

// Each order is tried with a refusal and then with a connection that breaks. At the end, one reply
// comes after its screen has been closed.
TEST_F(TroopListTest, AnswersCountHoweverTheyCome) {
    struct Case {
        const char* message;
        const char* order;
    };
    // "Dissolve" has to be the last case, because the troop used in all three is gone after it.
    for (const Case& c :
         {Case{"playerGarrisonTroopManage", "Recall"}, {"troopInOutCity", "Go inside"}, {"disbandTroop", "Dissolve"}}) {
        SCOPED_TRACE(c.order);
        const bool isAway = c.order == std::string("Recall");
        // Confirms only if a question comes up, so that one helper serves all three orders.
        const auto give = [&] {
            tap(c.order);
            if (m_oRobot.sees("OK")) tap("OK");
        };
        // Puts the troop back to where the order is on offer: in the village for a recall, else in
        // front of the player's own city.
        send("Swallows", isAway ? kVillage : getNodeIdOfMyCity());
        m_oServer.refuse(c.message, 19000);
        openDetails("Swallows");
        give();
        // After a refusal the details stay open and nothing has changed on either side, so the
        // same order can be given again from there.
        EXPECT_TRUE(m_oRobot.sees(a<TroopInfoLayer>()));
        expectNobodyLost();

        m_oServer.mend(c.message);
        m_oServer.hangUpAfter(c.message);
        // Remembered before the order, since a changed login time is how the test recognises that
        // the client has logged in again.
        const int64_t login = LoginTime::sm_lMillisLogin;
        m_oRobot.wait(3);
        give();
        ASSERT_TRUE(m_oRobot.until([login] { return LoginTime::sm_lMillisLogin != login; }));
        m_oRobot.wait(0.5f);
        expectNobodyLost();
        m_oServer.mend(c.message);
        // The list may have closed by itself, as it does after a recall.
        if (Node* list = m_oRobot.find<TroopMainLayer>()) closeScreen(list);
        // Ten minutes later both sides must still agree, so that nothing put off until then moves
        // or counts the soldiers twice.
        sleep(600);
        expectNobodyLost();
    }
    EXPECT_EQ(TroopHelper::getTroopByName("Swallows"), nullptr);

    // The reply is held back until the list and the details are closed. It must still change the
    // model, although no screen is waiting for it.
    m_oServer.delay("disbandTroop", 3000);
    openDetails("First Riders");
    m_oRobot.tap("Dissolve");
    m_oRobot.wait(0.3f);
    m_oRobot.tap("OK");
    closeScreen(m_oRobot.find<TroopMainLayer>());
    m_oRobot.awaitReply();
    expectNobodyLost();
    EXPECT_EQ(TroopHelper::getTroopByName("First Riders"), nullptr);
}

TEST_F(TroopListTest, ATroopOfAnotherCastleLivesThere) {
    // Team ids are ten times the troop's id, 9000 and 9010 here, so the two teams can't be mixed
    // up. Only the formed troop gets a name to be tapped in the list.
    const auto makeTroop = [](int64_t id, TroopType type, const City& city, int quantity) {
        const auto troop = Troop::create();
        troop->setId(id);
        troop->setType(type);
        troop->setName(type == TroopType::Formed ? "Herons" : "Home");
        troop->setCityId(city.getId());
        troop->setNodeId(city.getNodeId());
        const auto team = Team::create();
        team->setId(10 * id);
        team->setSoldierType(kSpy);
        team->setQuantity(quantity);
        troop->getTeamArray().push_back(team);
        return troop;
    };
    const auto castle = City::create();
    castle->setId(77);
    castle->setNodeId(kVillage);
    castle->setName("Heron Rock");
    castle->getTroopArray() = {makeTroop(900, TroopType::Ungrouped, *castle, 5),
                               makeTroop(901, TroopType::Formed, *castle, 8)};
    DataModel::sharedInstance()->getCityArray().push_back(castle);
    // The castle exists in the client's model only. A "refusal" with iSUCCESS is a bare answer
    // that all went well, after which the client has to change its own model.
    for (const char* message : {"disbandTroop", "troopInOutCity"}) m_oServer.refuse(message, iSUCCESS);

    openDetails("Herons");
    EXPECT_TRUE(m_oRobot.sees("Heron Rock"));
    EXPECT_FALSE(m_oRobot.sees("Recall"));
    tap("Go inside");
    EXPECT_EQ(troop("Herons").getStatus(), TroopStatus::StandingInside);
    dissolve();
    ASSERT_EQ(castle->getTroopArray().size(), 1);
    // The 8 Herons join the 5 of the same kind at their own castle, in one team of 13. The check
    // after this covers the player's city, which must have received none of them.
    EXPECT_EQ(castle->getTroopArray()[0]->getTeamArray()[0]->getQuantity(), 13);
    expectNobodyLost();
}

TEST_F(TroopListTest, ATapOnATroopLeadsToIt) {
    std::string told;
    Object map;
    // Both observers append to the text, so an event that is posted twice would show up as a
    // doubled name or number.
    observe(&map, "event_lcoate_troop", [&told](Troop* troop) { told += troop->getName(); });
    observe(&map, "event_show_route_ex", [&told](int64_t troop) { told += std::to_string(troop); });
    struct Case {
        int land;
        bool isBattling;
        std::string told;
    };
    const auto march = Marching::create();
    march->setTroopId(troop("Swallows").getId());
    DataModel::sharedInstance()->add(march);
    registerScreen<BareRoot>("OuterCityLayer");
    const std::string id = std::to_string(troop("Swallows").getId());
    // Land 2 announces the troop and land 6 its route by id, unless it is battling. Land 4
    // announces nothing and leaves the list open, so it comes last and the list is closed after
    // the loop.
    for (const Case& c : {Case{2, false, "Swallows"}, {6, false, id}, {6, true, ""}, {4, false, ""}}) {
        march->setLandId(c.land);
        march->setIsBattling(c.isBattling);
        told.clear();
        openList();
        m_oRobot.tap("Swallows");
        m_oRobot.tap("Go there");
        m_oRobot.wait(0.3f);
        EXPECT_EQ(told, c.told) << c.land;
        EXPECT_EQ(m_oRobot.sees(a<TroopMainLayer>()), c.land == 4);
    }

    // Whoever is under way says for how long, and can be looked at from his row.
    closeScreen(m_oRobot.find<TroopMainLayer>());
    TroopHelper::getTroopByName("Swallows")->setStatus(TroopStatus::Marching);
    march->setLandId(2);
    // 65.5 seconds are shown as 00:01:05. The extra half second keeps the display from dropping to
    // 00:01:04 while the list opens.
    march->setMillisEnd(getMillisServer() + 65'500);
    openList();
    EXPECT_TRUE(m_oRobot.sees("00:01:05")) << m_oRobot.describeScreen();
    // Tapped without choosing the row first, as the button is now in the row itself. The text was
    // left empty by the last case, so the name can only come from this tap.
    m_oRobot.tap("Go there");
    EXPECT_EQ(told, "Swallows");
    registerScreen("OuterCityLayer", nullptr);
}

TEST_F(TroopListTest, ASoldierIsShownWithHisHero) {
    // Static, so that the lambda can fill it without a capture. It receives a copy of the card,
    // which can be read after the screen's data is gone.
    static SoldierCard card;
    registerScreen("ItemInfoLayer", [](const Ref<Object>& data) {
        card = *unbox<SoldierCard>(data.get());
        return Layer::create();
    });
    openDetails("First Riders");
    // The picture's name ends in the soldier type, 121040, which the card must carry as well.
    tap(picture("battle/leader_100121040.png"));
    EXPECT_EQ(card.soldierType, 121'040);
    EXPECT_EQ(card.type, SoldierItemType::Troop);
    // A hero has two numbers here, this one and the id 6002 by which HeroHelper finds him.
    // Checking both shows that they were not swapped.
    EXPECT_EQ(card.heroNewId, 1'100'121);
    EXPECT_EQ(card.heroLevel, HeroHelper::getHeroById(6002)->getLevel());
    EXPECT_EQ(card.heroId, 6002);
    EXPECT_EQ(card.troopId, 4002);
    registerScreen("ItemInfoLayer", nullptr);
}

TEST_F(TroopListTest, TheDetailsTellOfAMarch) {
    Troop& swallows = troop("Swallows");
    swallows.getTeamArray().clear();
    // Two teams of three people.
    for (const int type : {121'150, 121'140}) {
        const auto team = Team::create();
        team->setSoldierType(type);
        team->setQuantity(3);
        swallows.getTeamArray().push_back(team);
    }
    swallows.setHeroId(6003);
    // The march is in the model before the troop's status says so. The details go by the status,
    // so they must not show the destination yet.
    const auto march = Marching::create();
    march->setTroopId(swallows.getId());
    march->setActionType(ActionType::Rob);
    // The last point of the path, 130140, is what appears as [130, 140] behind the name of the
    // place.
    march->setActionPath("121136,130140");
    march->setDestNodeName("Mill");
    DataModel::sharedInstance()->add(march);
    // Holds the troop beyond its removal from the model at the end of the test, while the open
    // screen and the local reference still refer to it.
    const Ref<Troop> shown(&swallows);

    openScreen("TroopInfoLayer", shown);
    EXPECT_TRUE(m_oRobot.sees("6 grain per hour")) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees("Mill[130, 140]"));
    swallows.setStatus(TroopStatus::Marching);
    // The open details are not built anew; this event makes them read the troop again. The same
    // six soldiers now need 8 grain instead of 6.
    post("event_refresh_event_hint");
    EXPECT_TRUE(m_oRobot.sees("8 grain per hour"));
    EXPECT_TRUE(m_oRobot.sees("Mill[130, 140]"));
    EXPECT_TRUE(m_oRobot.sees("Rob"));
    EXPECT_FALSE(m_oRobot.sees("Dissolve"));
    march->setIsGoingHome(true);
    // Far more than the hero can lead, so the line must stop at his limit and show the same number
    // twice.
    swallows.getTeamArray()[0]->setQuantity(10'000'000);
    post("event_refresh_event_hint");
    EXPECT_FALSE(m_oRobot.sees("Rob"));
    const int64_t most = getPopulationLed(*HeroHelper::getHeroById(6003));
    EXPECT_TRUE(m_oRobot.sees(formatStr("Leads %lld of %lld", most, most))) << m_oRobot.describeScreen();
    TroopHelper::rmTroopById(swallows.getId());
    // With the troop gone from the model, the details have nothing left to show and must close by
    // themselves.
    post("event_refresh_troops");
    EXPECT_FALSE(m_oRobot.sees(a<TroopInfoLayer>()));
}

TEST_F(TroopListTest, WhoeverIsOnHisWayHomeFightsNextWithAllWhoWaitThere) {
    Troop& riders = troop("First Riders");
    const WildNode& rebels = *getMyCity()->getWildNodeArray().front();
    // So few need no hero of their own.
    for (const Ref<Team>& team : TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray()) team->setQuantity(10);
    const int all = foresee(riders, rebels).sent;
    // Makes sure that somebody at home would come along. Otherwise both numbers would be equal and
    // the checks below would prove nothing.
    ASSERT_GT(all, countSoldiers(riders));
    const auto march = Marching::create();
    march->setTroopId(riders.getId());
    DataModel::sharedInstance()->add(march);
    riders.setStatus(TroopStatus::Marching);
    EXPECT_EQ(foresee(riders, rebels).sent, countSoldiers(riders)) << "nobody follows him on his way out";
    // Only the direction changes. The status is still Marching, so it can't be the status alone
    // that decides who comes along.
    march->setIsGoingHome(true);
    EXPECT_EQ(foresee(riders, rebels).sent, all);
}

TEST_F(TroopListTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "troops", [] { return openList(); });
    // Brings up the bubble over the first row but returns the list, just as openList() does.
    const auto choose = [this] {
        Node* list = openList();
        m_oRobot.tap(*m_oRobot.all(a<TableCell>()).at(0));
        m_oRobot.wait(0.3f);
        return list;
    };
    // The bubble lies on the rows.
    everywhere(m_oRobot, "troop-chosen", choose, {.except = {a<TableCell>()}});
    everywhere(m_oRobot, "troop", [this] { return openScreen("TroopInfoLayer", Ref<Troop>(&troop("First Riders"))); });
}
