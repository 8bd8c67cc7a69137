/*
 * Lets players who lack something, or who have strayed from their mission, find their way by what
 * the screens show them. Lords are built in the sandbox's world first, and logIn then brings their
 * state to the client, whose own model (getMyCity, getMyRole, DataModel) tells whether the goal is
 * reached. Where a Newcomer plays, follow lets him act until such a condition holds. The last
 * tests tap a fixed path instead and check where it ends.
 */
#include "guide/VarnsLetter.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHeroEx.h"
#include "login/SysNoticeBoardLayer.h"
#include "model/city/Building.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "robot/Newcomer.h"
#include "sandbox/world/Neighbours.h"
#include "sandbox/world/subjects.h"
#include "shell/AppLauncher.h"
#include "soldiers/MilitaryCampLayer.h"
#include "tests/DemoPlayer.h"
#include "tests/Guided.h"
#include "uikit/Openings.h"
#include "uikit/Things.h"
#include "uikit/boxes/RewardFlight.h"

namespace {

// The first two are ids of things for addProps, the third is a kind of soldier for addSoldiers.
constexpr int kGrain = 15000;
constexpr int kFreeRiders = 15025;
constexpr int kSpears = 121050;

/// A player who has done other things than he was told.
class ClosedDoorsTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        AppLauncher::registerScreens();
    }
    /// Of a good hero, whom others cost less than.
    void addLeader(Lord& lord, int soldiers) {
        constexpr int kHero = 1100511;
        const int64_t id = addHero(m_oWorld, lord, *rowsOf<BaseHeroEx>().find(kHero), 1);
        if (soldiers == 0) return;
        TroopInfo& troop = addTroop(m_oWorld, lord, "First");
        addSoldiers(troop, kSpears, soldiers, m_oWorld.makeId());
        troop.set_heroid(id);
        for (auto& hero : *lord.state.mutable_getheroesinfo()->mutable_heroinfo()) hero.set_isgroup(true);
    }
    /// With all that comes with it.
    void raiseHall(Lord& lord, int level) {
        lord.getRole().set_level(level + 1);
        // A copy is walked, because the upgrades asked for below work on the very list it is taken
        // from.
        for (const auto& building :
             std::vector(lord.getLogin().buildinginfo().begin(), lord.getLogin().buildinginfo().end())) {
            if (building.type() != iTYPE_TOWN_HALL) continue;
            // The level comes from the copy and is counted on by hand: from 1 to 3 takes two
            // upgrades. A hall that is high enough already is left alone.
            for (int i = building.level(); i < level; ++i) {
                // Filled up and emptied before each upgrade, so that none of them fails for what
                // the one before has used up or left in the queue.
                lord.getCity().set_totalgrain(9000);
                lord.getCity().set_totaliron(9000);
                lord.getLogin().clear_upgradequeueinfo();
                ask(lord, "upgrade", {lord.getId(), building.id(), false});
            }
        }
    }
    /// As many as have a bed.
    void fillHouses(Lord& lord) {
        int beds = 0;
        for (const auto& building : lord.getLogin().buildinginfo()) {
            if (building.type() != iTYPE_TOWN_HOUSE) continue;
            beds +=
                dynamic_cast<const TownHouse*>(getBuildings(iTYPE_TOWN_HOUSE, building.level()))->getPopulationMax();
        }
        addSoldiers(lord.getGarrison(), kSpears, beds, m_oWorld.makeId());
    }
    // Sums up the levels of all buildings of that type, so a new house and a raised one both make
    // it grow: houses of level 1 and 2 give 3.
    static int countLevels(int type) {
        int levels = 0;
        for (const Ref<Building>& building : getMyCity()->getBuildingArray())
            levels += building->getType() == type ? building->getLevel() : 0;
        return levels;
    }
    /// Does only what he is shown.
    void follow(const std::function<bool()>& isSo) {
        const auto wait = [this](const std::function<bool()>& isOver) {
            // Each round moves the clock on by a whole second but waits only a tenth of one, so
            // 300 rounds let at least five minutes of building or marching pass in about 30
            // seconds. The condition is asked once more at the end, so that the last round counts
            // too.
            for (int second = 0; second < 300 && !isOver(); ++second) {
                m_oRobot.setMillis(m_oRobot.getMillis() + 1000);
                m_oRobot.wait(0.1f);
            }
            return isOver();
        };
        Newcomer(m_oRobot, {.wait = wait}).playUntil(isSo);
    }
};

bool isMarching() {
    return !DataModel::sharedInstance()->getMarchingArray().empty();
}

}  // namespace

TEST_F(ClosedDoorsTest, WhoeverLacksSomethingIsLedToWhereHeGetsIt) {
    struct Case {
        // Serves as the name of the lord and of his login as well, so each case has its own.
        const char* lack;
        int mission;
        // Runs when the mission is set and the hall is raised, but before the login.
        std::function<void(Lord&)> make;
        // Has to be false right after the login, and ends the play once it is true.
        std::function<bool()> isThere;
    };
    // Town hall 3 comes with the second house.
    const auto hasRaisedHouse = [] { return countLevels(iTYPE_TOWN_HOUSE) > 2; };
    // Two houses of level 1 make a sum of 2, so raising either of them is enough for
    // hasRaisedHouse.
    const Case cases[] = {
        {"souls", kRaiseFirstStar, [this](Lord& lord) { addLeader(lord, 40); }, isMarching},
        {"beds for riders", kHireRiders,
         [this](Lord& lord) {
             fillHouses(lord);
             lord.addProps(kFreeRiders, 10);
         },
         hasRaisedHouse},
        {"beds for recruits", kTrainFirstSoldiers, [this](Lord& lord) { fillHouses(lord); }, hasRaisedHouse},
        {"coins for a hero", kSecondHero,
         [](Lord& lord) {
             lord.getRole().set_coin(0);
             lord.getRole().set_money(0);
         },
         [] { return getMyRole()->getCoin() > 0; }},
        {"grain", kRaiseHallAgain,
         [](Lord& lord) {
             // The store is empty but one pack lies in the bag. He has found it when the client
             // counts none any more.
             lord.getCity().set_totalgrain(0);
             lord.addProps(kGrain, 1);
         },
         [] { return Backpack::sharedInstance()->getPropertyCount(kGrain) == 0; }},
        {"a hall above the houses", kTrainFirstSoldiers,
         [this](Lord& lord) {
             // Houses and hall are now equally high, and the beds are filled only afterwards,
             // since their number depends on the level.
             for (auto& building : *lord.getLogin().mutable_buildinginfo()) building.set_level(3);
             lord.getRole().set_level(4);
             fillHouses(lord);
         },
         [] { return countLevels(iTYPE_TOWN_HALL) > 3; }},
        {"soldiers", kWinNextBattle, [this](Lord& lord) { addLeader(lord, 0); },
         [] { return !getMyCity()->getTrainingArray().empty(); }},
        {"levies", kRaiseHallForHealers,
         [](Lord& lord) {
             constexpr int kLevies = 3;
             lord.getCounter(kLevies).set_remaincount(0);
             lord.getLogin().mutable_maintaskinfo(0)->set_taskstatus(1);
         },
         [] { return Mission::getMissionPrimary()->getId() > kFirstLevy; }},
        {"an alliance", kGreetOthers, [](Lord&) {}, [] { return getMyRole()->getAllianceId() != 0; }},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.lack);
        Lord& lord = addLord(one.lack);
        lord.getLogin().mutable_maintaskinfo(0)->set_taskid(one.mission);
        raiseHall(lord, one.mission == kRaiseHallAgain ? 2 : 3);
        // Must follow raiseHall, which fills grain and iron up to 9000 on its way. The other way
        // round, the player who should lack grain would have some.
        one.make(lord);
        logIn(one.lack);
        m_oRobot.wait(1);
        if (m_oRobot.sees(a<SysNoticeBoardLayer>())) tap("Confirm", 0.5f);
        // If the goal were reached already, follow would have nothing to show.
        EXPECT_FALSE(one.isThere());
        try {
            follow(one.isThere);
        } catch (const NotSeen& lost) {
            ADD_FAILURE() << lost.what();
        }
    }
}

TEST_F(ClosedDoorsTest, WhoeverMakesHisCityStrongIsLedThroughIt) {
    Lord& lord = addLord("Masons");
    lord.getLogin().mutable_maintaskinfo(0)->set_taskid(kGreetOthers);
    raiseHall(lord, 4);
    lord.getCity().set_totalgrain(20'000);
    lord.getCity().set_totaliron(20'000);
    logIn("Masons");
    m_oRobot.wait(1);
    if (m_oRobot.sees(a<SysNoticeBoardLayer>())) tap("Confirm", 0.5f);
    // 200'000'000 ms are 2 days and about seven and a half hours, so the minutes that follow skips
    // leave the "2 d" looked for below as it is.
    getMyCity()->setNewbieProtectTime(getMillisServer() + 200'000'000);
    showVarnsLetter(kGreetOthers);
    m_oRobot.wait(2);
    m_oRobot.tap("Tap to go on");
    m_oRobot.wait(2.5f);
    m_oRobot.tap("Upgrade Town Hall");
    m_oRobot.wait(1);
    // Read before the upgrade and captured by value, as the condition compares later levels with
    // this one.
    const int before = countLevels(iTYPE_TOWN_HALL);
    EXPECT_TRUE(m_oRobot.sees(TranslateUI(Text::UpgradeBuilding)));
    follow([before] { return countLevels(iTYPE_TOWN_HALL) > before; });
    // His countdown goes on behind the window.
    follow([this] { return m_oRobot.sees(containing("Lord Varn: 2 d")); });
}

TEST_F(ClosedDoorsTest, AmongTheDrawsHeIsShownWhereHisWishIsGranted) {
    Lord& lord = addLord("Wisher");
    lord.getLogin().mutable_maintaskinfo(0)->set_taskid(kRaiseHallAgain);
    raiseHall(lord, 2);
    // Unlike the player above who lacks grain, he has no pack in his bag either, so using one
    // can't be the way out.
    lord.getCity().set_totalgrain(0);
    lord.getLogin().clear_knapsackinfo();
    logIn("Wisher");
    m_oRobot.wait(1);
    if (m_oRobot.sees(a<SysNoticeBoardLayer>())) tap("Confirm", 0.5f);
    follow([] { return isThingThere(Thing::WishForGrain); });
    tap("Folk", 7);
    EXPECT_TRUE(isPointedAt(m_oRobot, *findOnStage(Thing::WishTab))) << m_oRobot.describeScreen();
}

TEST_F(ClosedDoorsTest, WhoHasNobodyForATroopGoesToTheCamp) {
    registerScreen("NoviceMissionMainLayer", nullptr);
    raiseHall(addLord("Lonely"), 2);
    logIn("Lonely");
    m_oRobot.wait(1);
    if (m_oRobot.sees(a<SysNoticeBoardLayer>())) tap("Confirm", 0.5f);
    openScreen("TroopGroupLayer");
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(m_oRobot.sees("Select all"));
    tap("Military Camp", 1);
    EXPECT_TRUE(m_oRobot.sees(a<MilitaryCampLayer>())) << m_oRobot.describeScreen();
}

TEST_F(ClosedDoorsTest, WhoeverFetchesSuppliesIsBackWhereHeNeedsThem) {
    // The adviser would speak first.
    registerScreen("NoviceMissionMainLayer", nullptr);
    lord().getLogin().clear_knapsackinfo();
    lord().addProps(kGrain, 50);
    logIn("demo");
    m_oRobot.wait(1);
    if (m_oRobot.sees(a<SysNoticeBoardLayer>())) tap("Confirm", 0.5f);
    // There is plenty of iron, so grain alone stands in the way of the upgrade.
    own({.grain = 10, .iron = 500'000});
    const Ref<Building> storage(CityHelper::getBuildingByType(iTYPE_TOWN_STORAGE));
    const int before = storage->getLevel();
    openScreen("BuildUpgradeLayer", storage);
    m_oRobot.wait(0.5f);
    for (const char* button : {"Upgrade", "Go there", "Use", "Use"}) tap(button, 1);
    // The reward still flies across the screen after the last "Use", and the next tap waits until
    // it has landed.
    m_oRobot.until([] { return !isInFlight(); });
    tap("Upgrade", 1);
    EXPECT_GT(storage->getLevel(), before) << "he has fetched enough";
}

TEST_F(ClosedDoorsTest, WhoeverLeviesCoinsIsBackAtTheMarket) {
    registerScreen("NoviceMissionMainLayer", nullptr);
    logIn("demo");
    m_oRobot.wait(1);
    if (m_oRobot.sees(a<SysNoticeBoardLayer>())) tap("Confirm", 0.5f);
    // A single coin doesn't pay for the goods, so "Buy" leads on to "Go there" instead of a
    // purchase.
    own({.coins = 1});
    openBuilding(CityHelper::getBuildingByType(iTYPE_TOWN_MARKET));
    m_oRobot.wait(1);
    m_oRobot.awaitReply();
    for (const char* button : {"Buy", "Go there", "Collect"}) tap(button, 1.5f);
    tap("Back", 1);
    EXPECT_TRUE(m_oRobot.sees("Black market")) << m_oRobot.describeScreen();
}
