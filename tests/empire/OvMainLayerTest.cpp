/*
 * Tests the screen of a lord's realm by opening its pages, tapping as a player would and comparing
 * the texts, colours and pictures with the client's model and the simulated server's state. The
 * fixture opens a page and tab, finds a button by its row and confirms message boxes. Tests change
 * the lord's state before a page is opened when the screen should show it, and afterwards when
 * client and server should disagree. Some make the server refuse, delay or hang up, to see that
 * screen and map still end up right.
 */
#include "empire/OvMainLayer.h"

#include "base/Format.h"
#include "buildings/BuildingScreens.h"
#include "empire/EmpireScreens.h"
#include "localdb/Texts.h"
#include "map/MapScreens.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/ResourceMgr.h"
#include "model/city/Storage.h"
#include "model/role/Role.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/Troop.h"
#include "model/world/WildHelper.h"
#include "model/world/WildNode.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/Earning.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/lists/TabPages.h"
#include "uikit/maps/MapView.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"

namespace {

// A node id is the land, then three digits of x and three of y: 2127140 is land 2, x 127, y 140.
// LeadsToAPlaceOnTheMap expects just these coordinates.
constexpr int kVillage = 2127140;
constexpr int kCity = 2123125;
constexpr int kPreciousOre = 2118117;
constexpr int64_t kMinute = 60'000;

/// Maren looks at what she has.
class OvMainLayerTest : public DemoPlayer {
protected:
    // The base class comes first, since the rest works on the player it sets up. Screens must be
    // registered before a test opens them by name.
    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        registerEmpireScreens();
        registerMapScreens();
        // The first second has been reckoned.
        m_oRobot.wait(1.5f);
    }

    // Waits twice, once for what the page asks when it opens and once for what the tab asks.
    // Without a tab name the page stays on the tab it opens with. The result is weak because tests
    // close the screen while they still hold it.
    Weak<Node> open(int page, const std::string& tab = {}) {
        const Weak<Node> screen = openScreen("OvMainLayer", page);
        m_oRobot.awaitReply();
        if (!tab.empty()) m_oRobot.tap(tab);
        m_oRobot.awaitReply();
        return screen;
    }
    void enterMap() {
        // Set before the map is shown, so that it opens on land 2, where the nodes named above
        // lie.
        ShownLand::sm_eLandType = 2;
        // A failed assertion leaves this helper but not the test that called it.
        ASSERT_TRUE(showRoot("BattleMapLayer"));
        m_oRobot.wait(1.5f);
    }
    /// A button in the row that shows a picture or a text.
    void tapInRow(const std::string& button, const Sight& row) {
        const Node& shown = m_oRobot.see(row);
        // World y grows upwards, so a button that belongs to the row has a smaller y than the
        // row's picture or text. The first such button is tapped, which relies on all() listing
        // them from top to bottom: with the row at 500 and buttons at 620, 480 and 340, it is the
        // one at 480.
        const float top = shown.toWorld({0, 0}).y;
        for (const Node* one : m_oRobot.all(button)) {
            if (one->toWorld({0, 0}).y < top) return m_oRobot.tap(*one);
        }
        FAIL() << "no such button below";
    }
    void confirm() { tap(Sight("OK").in(a<BMMessageBox>())); }
    /// The ore that is dug first.
    auto& ore() { return *lord().state.mutable_getoccupydiamondore()->mutable_diamondinfo(0); }
};

}  // namespace

TEST_F(OvMainLayerTest, LooksRightEverywhere) {
    struct Page {
        const char* name;
        int page;
        Text tab;
    };
    // Pages 2 and 3 come several times because their tabs show different lists.
    for (const Page& page : {Page{"resources", 1, Text::RealmResources},
                             {"free", 2, Text::FreeUnits},
                             {"troops", 2, Text::TroopsOfRealm},
                             {"places", 3, Text::OccupiedPlaces},
                             {"wild", 3, Text::WildLand},
                             {"ores", 3, Text::Ores}}) {
        everywhere(m_oRobot, std::string("empire-") + page.name,
                   [&] { return open(page.page, TranslateUI(page.tab)).get(); });
    }
}

TEST_F(OvMainLayerTest, TellsWhatThereIsAndWhatComesIn) {
    becomeRich();
    const ResourceMgr& resources = *ResourceMgr::sharedInstance();
    const int farms = resources.getGrainProduceTotalPerHour();
    const int eaten = resources.getTroopConsumeTotalPerHour();
    const int smelters = resources.getIronProduceTotalPerHour();
    // Five more than the stores hold, so that the stock must be shown in the bad colour.
    getMyCity()->setTotalGrain(getStorageMax() + 5);
    open(1);
    const std::string stock = formatStr("Stock: %d / %d", getStorageMax() + 5, getStorageMax());
    EXPECT_EQ(m_oRobot.see(stock).getColor(), kOnPanel.bad);
    // The grain line shows the net gain, while what the troops eat also stands by itself as a
    // negative number in the bad colour.
    EXPECT_TRUE(m_oRobot.sees(formatStr("Per hour: %d", farms - eaten)));
    EXPECT_EQ(m_oRobot.see(formatStr("-%d", eaten)).getColor(), kOnPanel.bad);
    // The smelters' total leaves out the mine, so its 658 are added here and looked for separately
    // below.
    EXPECT_TRUE(m_oRobot.sees(formatStr("Per hour: %d", smelters + 658)));
    EXPECT_EQ(m_oRobot.see("+658").getColor(), kOnPanel.good) << "her mine";
    EXPECT_TRUE(m_oRobot.sees("Stock: 2400000 / 99999999"));

    getMyCity()->getTroopArray().clear();
    // Clearing the list of troops doesn't touch the totals already reckoned; they must be
    // refreshed before the screen can show that nobody eats.
    ResourceMgr::sharedInstance()->refreshAll();
    getMyRole()->setCoin(77);
    m_oRobot.wait(1.5f);
    // Leaves the page and comes back to it, so that the new numbers are read.
    m_oRobot.tap("Army");
    m_oRobot.tap("Resources");
    EXPECT_TRUE(m_oRobot.sees("Stock: 77 / 99999999"));
    EXPECT_TRUE(m_oRobot.sees(formatStr("Per hour: %d", farms))) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees(containing(formatStr("(%d", farms)))) << "nobody eats";
}

TEST_F(OvMainLayerTest, WhoeverLosesGrainReadsItInRedAndFindsHisFarm) {
    registerBuildingScreens();
    const Sight button("Upgrade farm");
    open(1);
    // The button is offered to those who lose grain, and she doesn't yet.
    EXPECT_FALSE(m_oRobot.sees(button));
    for (const Ref<Building>& one : getMyCity()->getBuildingArray()) {
        if (one->getType() == iTYPE_RES_FARM) one->setLevel(1);
    }
    ResourceMgr& resources = *ResourceMgr::sharedInstance();
    resources.refreshAll();
    // Adds the whole gain and 1000 more to what is eaten, so the balance falls below zero whatever
    // the farms yield: a gain of 400 gets 1400 more eaten.
    resources.addConsumeToUngroupTroop(resources.getGrainGainPerHour() + 1000);
    m_oRobot.wait(1.1f);
    // Guards the test's own setup: without a loss the checks below would prove nothing.
    ASSERT_LT(resources.getGrainGainPerHour(), 0);
    everywhere(m_oRobot, "empire-hungry", [&] { return open(1).get(); });
    open(1);
    EXPECT_EQ(m_oRobot.see(formatStr("Per hour: %d", resources.getGrainGainPerHour())).getColor(), kOnPanel.bad);
    m_oRobot.tap(button);
    // This text belongs to the farm's screen, so the button has led to the building itself.
    EXPECT_TRUE(m_oRobot.sees("Grain per hour: ")) << m_oRobot.describeScreen();
}

TEST_F(OvMainLayerTest, NobodyIsToldHowLongHeWaitsForIronThatNeverComes) {
    constexpr int kFreeWishes = 16;
    // The knapsack and the free wishes are emptied on the server's side, so the client learns of
    // it by logging in again below.
    lord().getLogin().clear_knapsackinfo();
    lord().getCounter(kFreeWishes).set_remaincount(0);
    lord().getCounter(kFreeWishes).set_lasttime(m_oRobot.getMillis());
    logIn("demo");
    m_oRobot.wait(1.5f);
    // The counterpart to the last check: while iron still comes in, there is a waiting time to
    // tell.
    EXPECT_GT(earnSupplies(false).seconds, 0);
    City& city = *getMyCity();
    // Iron comes from the mine on wild land and from the smelters, so both must go before the
    // income is reckoned anew. If either stayed, there would still be a time to wait.
    city.getWildNodeArray().clear();
    std::erase_if(city.getBuildingArray(), [](const auto& one) { return one->getType() == iTYPE_RES_SMELT; });
    ResourceMgr::sharedInstance()->refreshAll();
    EXPECT_EQ(describe(earnSupplies(false)), TranslateUI(Text::NotEnoughIron));
}

TEST_F(OvMainLayerTest, ShowsWhoIsFreeAndWhoIsInATroop) {
    const Sight rider = picture(getOwnLook(1100121).getLeader());
    const Sight captain = picture(getOwnLook(1100432).getLeader());
    open(2);
    // The two kinds are chosen so that one is wholly free and the other wholly in troops. Each
    // must appear on its own tab and be missing from the other.
    EXPECT_TRUE(m_oRobot.sees(captain) && !m_oRobot.sees(rider)) << m_oRobot.describeScreen();
    EXPECT_NE(m_oRobot.find("900"), nullptr);
    EXPECT_EQ(m_oRobot.find(getSoldierNameByType(121410)), nullptr) << "towers don't march";
    m_oRobot.tap("Troops");
    EXPECT_TRUE(m_oRobot.sees(rider) && !m_oRobot.sees(captain)) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("First Riders") && m_oRobot.sees("250") && m_oRobot.sees("500"));
    EXPECT_TRUE(m_oRobot.sees("Swallows") && m_oRobot.sees("30"));
}

TEST_F(OvMainLayerTest, APlaceIsGivenUpAndTheMapShowsIt) {
    // The flag's picture is numbered by the player's house, so seeing it means that the place
    // shown is marked as held by that house.
    const Sight flag = picture(formatStr("map/flag_%d.png", static_cast<int>(getMyHouse())));
    enterMap();
    post("event_locate_coord", int64_t{kVillage});
    m_oRobot.wait(1);
    ASSERT_TRUE(m_oRobot.sees(flag)) << m_oRobot.describeScreen();
    Weak<Node> screen = open(3);
    ASSERT_TRUE(m_oRobot.sees("Places held: 3 / 5")) << m_oRobot.describeScreen();

    // The first attempt is refused, and the count must stay at 3: the list may drop a place only
    // after the server has agreed.
    m_oServer.refuse("abandonOccupy", 19003);
    tapInRow("Give up", "Village");
    confirm();
    EXPECT_TRUE(m_oRobot.sees("Places held: 3 / 5"));
    m_oServer.mend("abandonOccupy");
    m_oRobot.wait(3);
    tapInRow("Give up", "Village");
    confirm();
    EXPECT_TRUE(m_oRobot.sees("You have given up the place."));
    EXPECT_TRUE(m_oRobot.sees("Places held: 2 / 5") && !m_oRobot.sees("Village"));
    closeScreen(screen.get());
    // It comes down.
    m_oRobot.wait(3);
    EXPECT_FALSE(m_oRobot.sees(flag));
    // Asks the server directly, so the test doesn't rest on the client's list alone.
    EXPECT_EQ(ask("getOccupyNode", {getMyRoleId()}).getoccupynode().occupynodeinfo_size(), 2);
}

TEST_F(OvMainLayerTest, AnOreIsGivenUpAlthoughTheScreenHasGone) {
    const Sight flag = picture(formatStr("map/flag_%d.png", static_cast<int>(getMyHouse())));
    enterMap();
    post("event_locate_coord", int64_t{kPreciousOre});
    m_oRobot.wait(1);
    ASSERT_TRUE(m_oRobot.sees(flag)) << m_oRobot.describeScreen();
    const Weak<Node> screen = open(3, "Ores");
    // Two seconds of delay leave time to close the screen before the reply comes. The flag must
    // still come down, so the map's update can't depend on the screen being alive.
    m_oServer.delay("abandonOccupy", 2000);
    tapInRow("Give up", "Precious Diamond Ore");
    m_oRobot.tap(Sight("OK").in(a<BMMessageBox>()));
    closeScreen(screen.get());
    m_oRobot.awaitReply();
    m_oRobot.wait(3);
    EXPECT_FALSE(m_oRobot.sees(flag));
}

TEST_F(OvMainLayerTest, AHeldCityIsLeviedOnceADay) {
    open(3);
    const int64_t before = getMyRole()->getCoin();
    tapInRow("Collect", containing("Lothar"));
    m_oRobot.awaitReply();
    EXPECT_GT(getMyRole()->getCoin(), before);
    // The client's purse must equal the server's, not merely have grown.
    EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin());
    m_oRobot.wait(2);
    // Counting requests shows that the second tap sends nothing, which the purse alone couldn't
    // tell.
    const size_t asked = m_oServer.getRequests().size();
    tapInRow("Collect", containing("Lothar"));
    EXPECT_EQ(m_oServer.getRequests().size(), asked) << "the button is off";

    // Forgets the levy so that the reopened list offers the button again. The levy is then entered
    // behind the client's back, after the list has loaded; entered earlier, it would have turned
    // the button off and the server's refusal could not be seen.
    lord().levies.clear();
    closeScreen(m_oRobot.find<OvMainLayer>());
    open(3);
    lord().levies[kCity] = m_oWorld.now();
    tapInRow("Collect", containing("Lothar"));
    m_oRobot.awaitReply();
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("This place has paid already. Come back later."); }))
        << "once the coins have flown home";
    EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin());
}

TEST_F(OvMainLayerTest, OresGiveDiamondsByTheFullHour) {
    struct Case {
        int64_t minutes;
        const char* time;
        const char* yield;
    };
    // Only full hours count, at 3 diamonds each: 59 minutes give 0, and 200 minutes are 3 full
    // hours and give 9. After 6 hours the ore is full, so 600 minutes show 06:00:00 and 18 instead
    // of 10 hours and 30.
    for (const Case& c : {Case{59, "00:59:00", "0 of 18, 3 per hour"},
                          {200, "03:20:00", "9 of 18, 3 per hour"},
                          {600, "06:00:00", "18 of 18, 3 per hour"}}) {
        SCOPED_TRACE(c.minutes);
        ore().set_producestarttime(m_oWorld.now() - c.minutes * kMinute);
        const Weak<Node> screen = open(3, "Ores");
        // Compares hours and minutes only, such as "03:20:", because the seconds run on while the
        // screen opens.
        EXPECT_TRUE(m_oRobot.sees(containing(std::string(c.time).substr(0, 6)))) << m_oRobot.describeScreen();
        EXPECT_TRUE(m_oRobot.sees(c.yield)) << m_oRobot.describeScreen();
        closeScreen(screen.get());
    }
}

TEST_F(OvMainLayerTest, ACollectedOreBeginsAnew) {
    const int diamonds = getMyRole()->getMoney();
    // 200 minutes hold three full hours, hence the 9 diamonds expected below on both the client's
    // and the server's side.
    ore().set_producestarttime(m_oWorld.now() - 200 * kMinute);
    open(3, "Ores");
    tapInRow("Collect", "Precious Diamond Ore");
    m_oRobot.awaitReply();
    EXPECT_EQ(getMyRole()->getMoney(), diamonds + 9);
    EXPECT_EQ(lord().getRole().money(), diamonds + 9);
    m_oRobot.wait(3);
    // The ore has just begun anew, so less than an hour has passed and the tap must bring the
    // explanation instead of diamonds.
    tapInRow("Collect", "Precious Diamond Ore");
    EXPECT_TRUE(m_oRobot.sees("You can collect the diamonds after one hour."));
    m_oRobot.wait(3);
    // Giving up the other ore makes the list build itself again. The collected ore must still show
    // 0, so its new start has to be kept in the model and not just in the old row.
    tapInRow("Give up", "Rare Diamond Ore");
    confirm();
    EXPECT_TRUE(m_oRobot.sees("Diamond ores: 1"));
    EXPECT_TRUE(m_oRobot.sees("0 of 18, 3 per hour")) << "also when the list was built anew";
}

TEST_F(OvMainLayerTest, LeadsToAPlaceOnTheMap) {
    const auto expectShown = [this](int x, int y) {
        m_oRobot.wait(1);
        EXPECT_FALSE(m_oRobot.sees(a<OvMainLayer>()));
        // Turns the map's shown point into cells: undoing the layout factor leaves 100 units to a
        // cell. The view's y runs upwards and the map's downwards from 240, so a cell.y of 100
        // means row 140. Both are rounded, as the scaled point needn't fall exactly on a whole
        // number.
        const Point cell = m_oRobot.see<MapView>().getShownPoint() * BMLayout::factor().value / 100;
        EXPECT_EQ((Point{std::round(cell.x), std::round(240 - cell.y)}),
                  (Point{static_cast<float>(x), static_cast<float>(y)}));
    };
    open(3);
    tapInRow("Go there", "Village");
    expectShown(127, 140);
    open(3, "Ores");
    tapInRow("Go there", "Precious Diamond Ore");
    expectShown(118, 117);
    open(3, "Ores");
    // Drags the list first, so the button is also tried after scrolling.
    m_oRobot.drag({384, 200}, {384, 600});
    m_oRobot.wait(1);
    m_oRobot.tap("Go there");
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(a<OvMainLayer>()));
}

TEST_F(OvMainLayerTest, AsksAgainForWhatItWasNotTold) {
    m_oServer.refuse("getOccupyNode", 0);
    m_oServer.refuse("getOccupyDiamondOre", 0);
    open(3, "Ores");
    // While the answer is lacking, the heading must be absent altogether, not show a count of
    // zero.
    EXPECT_FALSE(m_oRobot.sees(containing("Diamond ores")));
    m_oServer.mend("getOccupyNode");
    m_oServer.mend("getOccupyDiamondOre");
    // The screen stays open, so changing the tab has to be what sends the missing request again.
    tap("Occupied");
    EXPECT_TRUE(m_oRobot.sees("Places held: 3 / 5")) << m_oRobot.describeScreen();
    tap("Ores");
    EXPECT_TRUE(m_oRobot.sees("Diamond ores: 2"));
}

TEST_F(OvMainLayerTest, AfterALostConnectionTheListsShowWhatIsTrue) {
    // First sees the connection fall, then mends the server and waits until the session is ready.
    // Mending must come before that wait, or the same message could break the connection again.
    const auto reconnect = [this](const std::string& message) {
        ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); })) << message;
        m_oServer.mend(message);
        ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
        m_oRobot.awaitReply();
    };
    m_oServer.hangUpAfter("getOccupyNode");
    // Calls openScreen() directly, because open() would wait for replies before reconnect() has
    // seen the connection fall.
    openScreen("OvMainLayer", 3);
    reconnect("getOccupyNode");
    EXPECT_TRUE(m_oRobot.sees("Places held: 3 / 5")) << m_oRobot.describeScreen();
    m_oServer.hangUpAfter("abandonOccupy");
    tapInRow("Give up", "Village");
    m_oRobot.tap(Sight("OK").in(a<BMMessageBox>()));
    reconnect("abandonOccupy");
    // Nothing is tapped again after the reconnection, yet the list must show the place as gone.
    // The ore and the wild land below are held to the same rule.
    EXPECT_TRUE(m_oRobot.sees("Places held: 2 / 5")) << m_oRobot.describeScreen();

    ore().set_producestarttime(m_oWorld.now() - 200 * kMinute);
    tap("Ores");
    m_oServer.hangUpAfter("collectDiamond");
    tapInRow("Collect", "Precious Diamond Ore");
    reconnect("collectDiamond");
    EXPECT_TRUE(m_oRobot.sees("0 of 18, 3 per hour")) << m_oRobot.describeScreen();

    m_oRobot.tap("Wild land");
    m_oServer.hangUpAfter("abandonWildOccupy");
    m_oRobot.tap("Give up");
    m_oRobot.tap(Sight("OK").in(a<BMMessageBox>()));
    reconnect("abandonWildOccupy");
    EXPECT_TRUE(m_oRobot.sees("You have not occupied any wild land.")) << m_oRobot.describeScreen();
}

TEST_F(OvMainLayerTest, WildLandIsGivenUp) {
    open(3, "Wild land");
    ASSERT_TRUE(m_oRobot.sees("Mine, level 18")) << m_oRobot.describeScreen();
    // Leaves out the seconds, which run on during the test.
    EXPECT_TRUE(m_oRobot.sees(containing("05:29:")));
    // She holds a single piece of wild land, so the button needn't be sought by its row.
    m_oRobot.tap("Give up");
    confirm();
    EXPECT_TRUE(m_oRobot.sees("You have not occupied any wild land."));
    // The model must have let go of the land too, not just the list on the screen.
    EXPECT_TRUE(WildHelper::getOccupyWild(*getMyCity()).empty());
}
