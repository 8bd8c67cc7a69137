/*
 * Plays the raising of buildings from each place that offers it: a building's page, the strip on a
 * screen, the dialog and the choice between two. A tap sends an "upgrade" request, the test server
 * answers it from a simulated world, and the client's model and screens follow. Most checks
 * compare three things: what the screen promises, what the model holds, and what the world has
 * taken. The fixture makes the player rich first, and own() then sets the purse that a case needs.
 * Screens must be registered before they are opened, and a building's level has to be set on both
 * sides if a request will follow.
 */
#include <gmock/gmock.h>

#include "base/TimeText.h"
#include "base/ToInt.h"
#include "buildings/BuildUpgradeLayer.h"
#include "buildings/BuildersChoice.h"
#include "buildings/BuildingPage.h"
#include "buildings/BuildingScreens.h"
#include "buildings/QueueOffer.h"
#include "buildings/UpgradeCosts.h"
#include "city/CityScreens.h"
#include "city/Growth.h"
#include "engine/text/RichText.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/RowTable.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceChange.h"
#include "model/city/Storage.h"
#include "model/city/UpgradeCost.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "model/world/WildNode.h"
#include "net/Notices.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/Earning.h"
#include "uikit/GameTerms.h"
#include "uikit/MissionDetour.h"
#include "uikit/NextBuilding.h"
#include "uikit/Toolkit.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/StorageWarning.h"
#include "uikit/maps/MapView.h"
#include "uikit/panels/CompUpgradeLayer.h"
#include "uikit/panels/LevelEffect.h"
#include "uikit/panels/QueueHelp.h"
#include "uikit/prizes/CrewSign.h"

namespace {

// The name under which the test server delays, refuses or breaks off this request.
constexpr const char* kMessage = "upgrade";
constexpr const char* kRaised = "Upgrade successful.";
// The same caption stands in three places, and more than one can be on the screen at a time, so
// each button is looked for inside its own parent.
const Sight kPageButton = Sight("Upgrade").in(a<BuildingPage>());
const Sight kStripButton = Sight("Upgrade").in(a<CompUpgradeLayer>());
const Sight kDialogButton = Sight("Upgrade").in(a<BuildUpgradeLayer>());

class UpgradeTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        becomeRich();
        setUpToolkit();
        registerBuildingScreens();
    }
    // Looked up anew with each call, so it also finds the right object after a new login. The city
    // must have a building of this type.
    static Building& get(int type) { return *CityHelper::getBuildingByType(type); }
    Node* open(const char* screen, int type) {
        Node* opened = openScreen(screen, Ref<Object>(&get(type)), {});
        m_oRobot.wait(0.1f);
        return opened;
    }
    // Returns only after the answer, so levels and purse can be compared right away. Where the
    // answer has to come late, tests tap the button themselves.
    void raise(const Sight& button = kPageButton) {
        m_oRobot.tap(button);
        m_oRobot.awaitReply();
    }
    /// The operand that tells how the last upgrade was paid.
    std::string getPayment() const {
        // The loop runs through all requests, so the last upgrade decides. "1" stands for
        // diamonds, "0" for grain and iron.
        std::string payment = "not sent";
        for (const args& request : m_oServer.getRequests()) {
            if (request.has_upgrade()) payment = request.upgrade().inputmeta(2);
        }
        return payment;
    }
    /// The model and the world agree. Between two seconds the fields bear a little.
    void expectCity() {
        const City& city = *getMyCity();
        EXPECT_NEAR(city.getTotalGrain(), lord().getCity().totalgrain(), 120);
        EXPECT_NEAR(city.getTotalIron(), lord().getCity().totaliron(), 120);
        EXPECT_EQ(getMyRole()->getMoney(), lord().getRole().money());
        for (const auto& info : lord().getLogin().buildinginfo()) {
            // Matched by id, as a city has several buildings of one type.
            const Building* building = CityHelper::getBuildingById(city, info.id());
            ASSERT_NE(building, nullptr) << info.ShortDebugString();
            EXPECT_EQ(building->getLevel(), info.level()) << info.ShortDebugString();
        }
        for (const auto& queue : lord().getLogin().upgradequeueinfo()) {
            // Only the builders' queues are compared here.
            if (queue.type() != 0) continue;
            const int64_t end = CoolingManager::sharedInstance()->getBuildCoolingTimeByIndex(queue.index());
            // The world keeps a start and a length, the client the end; both count in
            // milliseconds, so this allows one second.
            EXPECT_NEAR(static_cast<double>(end), static_cast<double>(queue.lasttime() + queue.usedtime()), 1000);
        }
    }
};

/// What a line of costs reads, from the left.
std::vector<std::string> readTexts(const Node& line) {
    std::vector<std::string> texts;
    // Depth first, with a label's own text before those of its children, which gives the order in
    // which the line was built.
    for (const Ref<Node>& child : line.getChildren()) {
        if (const auto* label = dynamic_cast<const Label*>(child.get())) texts.push_back(label->getText());
        for (const std::string& text : readTexts(*child)) texts.push_back(text);
    }
    return texts;
}

}  // namespace

TEST_F(UpgradeTest, WhatIsShownIsWhatIsTakenAtEveryLevel) {
    // Close to the highest 32-bit number, 2'147'483'647, so that no level is too dear and the cost
    // is simply what is missing afterwards.
    constexpr int kPlenty = 2'000'000'000;
    Lord& lord = this->lord();
    // The lord's level must not stand in the way, and the title has to be known to both sides, or
    // their costs could differ.
    lord.getRole().set_level(VarMgr::sm_iMaxLevelOfBuilding);
    lord.getRole().add_titles(1);
    getMyRole()->addTitle(1);
    // Asks the world directly, past the client: the purse is filled and the queues are emptied, so
    // that each answer shows the cost of one upgrade alone.
    const auto ask = [&](int64_t building, bool byDiamonds) {
        lord.getCity().set_totalgrain(kPlenty);
        lord.getCity().set_totaliron(kPlenty);
        lord.getRole().set_money(kPlenty);
        lord.getLogin().clear_upgradequeueinfo();
        upgrade wish;
        // The flag is widened because the elements of such a list must have one type.
        for (const int64_t operand : {lord.getId(), building, int64_t{byDiamonds}}) {
            wish.add_inputmeta(std::to_string(operand));
        }
        const std::vector<args> answers = m_oWorld.answer(World::wrap(wish));
        ASSERT_EQ(answers.at(0).upgrade().operatestatus(), 1);
    };
    for (const int type :
         {iTYPE_TOWN_HALL, iTYPE_TOWN_STORAGE, iTYPE_TOWN_HOUSE, iTYPE_TOWN_MARKET, iTYPE_TOWN_SEMINARY,
          iTYPE_TOWN_INFIRMARIES, iTYPE_MILITARY_WALL, iTYPE_MILITARY_CAMP, iTYPE_RES_FARM, iTYPE_RES_SMELT}) {
        Building& building = get(type);
        // No time passes: nothing grows meanwhile.
        Node* dialog = openScreen("BuildUpgradeLayer", &building);
        // One dialog serves for each level of the building: the event below makes it write its
        // costs anew, and this reference sees the new texts.
        const Node& costs = m_oRobot.see<UpgradeCosts>();
        auto& known = *lord.findBuilding(building.getId());
        // The highest level has no next one and so no cost.
        for (int level = 1; level < VarMgr::sm_iMaxLevelOfBuilding; ++level) {
            building.setLevel(level);
            post("event_refresh_building_level");
            known.set_level(level);
            ask(building.getId(), false);
            // The queues were emptied just before, so the first entry belongs to this upgrade. The
            // world counts in milliseconds.
            const int64_t seconds = lord.getLogin().upgradequeueinfo(0).usedtime() / 1000;
            ASSERT_THAT(readTexts(costs),
                        testing::ElementsAre(std::to_string(kPlenty - lord.getCity().totalgrain()), testing::_,
                                             std::to_string(kPlenty - lord.getCity().totaliron()), testing::_,
                                             "Done at once", testing::_))
                << type << " above " << level;
            ASSERT_EQ(getUpgradeCost(building)->seconds, seconds) << type << " above " << level;
            // The request before has raised the building in the world, so it is set back before
            // the price in diamonds is asked for the same level.
            known.set_level(level);
            ask(building.getId(), true);
            ASSERT_EQ(getUpgradeCost(building)->diamonds, kPlenty - lord.getRole().money()) << type << " " << level;
        }
        closeScreen(dialog);
    }
}

TEST_F(UpgradeTest, TheTownHallGrowsByThreeLevels) {
    // The hall's screen lies below the dialog, and a login needs both to be opened again.
    const auto openDialog = [this] {
        open("HallMainLayer", iTYPE_TOWN_HALL);
        m_oRobot.tap(kStripButton);
    };
    openDialog();
    for (int level = 26; level <= 28; ++level) {
        SCOPED_TRACE(level);
        own({.grain = 900'000, .iron = 900'000});
        // A full queue brings the offer instead of the upgrade. Waking the builders must close the
        // offer, and both sides must still agree on what it cost.
        while (!CoolingManager::sharedInstance()->buildQueueIsFree()) {
            m_oRobot.tap(kDialogButton);
            EXPECT_TRUE(m_oRobot.sees(a<QueueOffer>()));
            tap("Wake them now");
            EXPECT_FALSE(m_oRobot.sees(a<QueueOffer>()));
            expectCity();
        }
        // First a refusal, which may change nothing, then the same button once more: a refused
        // request must not block the next.
        m_oServer.refuse(kMessage, 29001);
        raise(kDialogButton);
        EXPECT_EQ(get(iTYPE_TOWN_HALL).getLevel(), level - 1);
        m_oServer.mend(kMessage);
        raise(kDialogButton);
        EXPECT_FALSE(m_oRobot.sees(a<BuildUpgradeLayer>())) << "he sees the town grow with it";
        EXPECT_EQ(get(iTYPE_TOWN_HALL).getLevel(), level);
        expectCity();

        // The player leaves the game and comes back.
        logIn("demo");
        EXPECT_EQ(get(iTYPE_TOWN_HALL).getLevel(), level);
        expectCity();
        openDialog();
    }
    m_oRobot.wait(3);
    m_oRobot.tap(picture("SecondUIBtn/guanbin.png"));
    EXPECT_FALSE(m_oRobot.sees(a<BuildUpgradeLayer>()));
    // Below the dialog the hall's own screen must have followed as well.
    EXPECT_TRUE(m_oRobot.sees("Level 28"));
}

TEST_F(UpgradeTest, ATapInTheCityOpensABuilding) {
    registerCityScreens();
    struct Case {
        const char* city;
        int type;
        const char* title;
    };
    // Town buildings stand on one map, farms and smelters on the other.
    const Case cases[] = {{"InnerCityLayer", iTYPE_TOWN_HOUSE, "House"},
                          {"InnerCityLayer", iTYPE_TOWN_STORAGE, "Storage"},
                          {"OuterCityLayer", iTYPE_RES_FARM, "Farm"},
                          {"OuterCityLayer", iTYPE_RES_SMELT, "Smelter"}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.title);
        ASSERT_TRUE(showRoot(c.city));
        m_oRobot.wait(1);
        auto& view = m_oRobot.see<MapView>();
        // On the map a building's sprite carries the building's type as its tag.
        const Node& sprite = *view.getMap()->getChildByTag(c.type);
        // The map is larger than the screen, so the building is brought into view before its
        // middle is turned into a point to tap.
        view.showPoint(sprite.getPosition());
        m_oRobot.tap(sprite.toWorld(sprite.at(0.5f, 0.5f)));
        m_oRobot.wait(0.5f);
        EXPECT_TRUE(m_oRobot.sees(a<BuildingPage>()) && m_oRobot.sees(c.title)) << m_oRobot.describeScreen();
        m_oRobot.tap("Back");
        m_oRobot.wait(0.5f);
        // Back leads to the map, not out of the city.
        EXPECT_FALSE(m_oRobot.sees(a<BuildingPage>()));
        EXPECT_TRUE(m_oRobot.sees(a<MapView>()));
    }
}

TEST_F(UpgradeTest, DiamondsPayOnlyWhatThePlayerHasAgreedTo) {
    open("HouseMainLayer", iTYPE_TOWN_HOUSE);
    // Read before anything is raised, since the next level has another price.
    const int64_t price = getUpgradeCost(get(iTYPE_TOWN_HOUSE))->diamonds;
    const std::string offer = "Spend  " + std::to_string(price) + " to upgrade anyway?";
    own({.grain = 100, .iron = 100});
    m_oRobot.tap(kPageButton);
    EXPECT_EQ(m_oRobot.see<RichText>().getText(), offer);
    // Closing the offer is a no: the upgrade that follows is paid with grain and iron, although
    // diamonds were on offer a moment ago.
    m_oRobot.tap("Close");
    own({.grain = 500'000, .iron = 500'000});
    raise();
    EXPECT_EQ(getPayment(), "0");
    expectCity();

    open("HouseMainLayer", iTYPE_TOWN_HOUSE);
    own({.grain = 100, .iron = 100});
    m_oRobot.tap(kPageButton);
    // Here he agrees, so the request carries the diamond flag.
    raise("OK");
    EXPECT_EQ(getPayment(), "1");
    EXPECT_LT(getMyRole()->getMoney(), 5200);
    expectCity();

    open("HouseMainLayer", iTYPE_TOWN_HOUSE);
    own({.diamonds = 1});
    m_oRobot.tap(kPageButton);
    m_oRobot.tap("Buy diamonds");
    EXPECT_TRUE(m_oRobot.sees("You don't have enough diamonds. Buy some now?"));
    // The level after the two upgrades that were paid; the third attempt, with a single diamond,
    // ended at the question.
    EXPECT_EQ(get(iTYPE_TOWN_HOUSE).getLevel(), 23);
}

TEST_F(UpgradeTest, EachPriceTellsWhetherItIsThere) {
    // Grain and iron have one sign each, so the two counts always add up to 2.
    const auto count = [this](const char* sign) { return m_oRobot.all(picture(sign)).size(); };
    open("HouseMainLayer", iTYPE_TOWN_HOUSE);
    EXPECT_EQ(count("state/there.png"), 2);
    own({.grain = 900'000, .iron = 100});
    // The purse changes while the page is open, and its signs have to follow within about a
    // second.
    m_oRobot.wait(1.1f);
    EXPECT_EQ(count("state/there.png"), 1);
    EXPECT_EQ(count("state/lacking.png"), 1);
}

TEST_F(UpgradeTest, WhatIsTooLowIsTold) {
    Building& hall = get(iTYPE_TOWN_HALL);
    struct Case {
        int type;
        int lord;
        int hall;
        int level;
        const char* told;
    };
    const int highest = VarMgr::sm_iMaxLevelOfBuilding;
    // The hall is bound by the lord's level, other buildings by the hall alone: a storage may rise
    // from 23 to 24 under a hall of 24, even with a lord of level 1. At the top, the highest level
    // is told rather than the hall.
    const Case cases[] = {{iTYPE_TOWN_HALL, 24, 24, 24, "Missions and victories raise your lord level."},
                          {iTYPE_TOWN_HALL, 25, 24, 24, nullptr},
                          {iTYPE_TOWN_STORAGE, 1, 24, 24, "Upgrade your town hall first."},
                          {iTYPE_TOWN_STORAGE, 1, 24, 23, nullptr},
                          {iTYPE_TOWN_STORAGE, 1, highest, highest, "This is the highest level."}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.told != nullptr ? c.told : "nothing");
        getMyRole()->setLevel(c.lord);
        // For the hall's own cases the next line sets the same object again, so both numbers in a
        // case must be equal.
        hall.setLevel(c.hall);
        get(c.type).setLevel(c.level);
        // The strip works on whatever building the screen is given, which lets one screen serve
        // for both types.
        Node* page = open("HallMainLayer", c.type);
        m_oRobot.tap(kStripButton);
        EXPECT_EQ(m_oRobot.sees(a<BuildUpgradeLayer>()), c.told == nullptr);
        EXPECT_TRUE(c.told == nullptr || m_oRobot.sees(c.told));
        if (m_oRobot.sees("Go there")) m_oRobot.tap("Close");
        closeScreen(page);
        // Long enough for a message to fade, so that it can't be taken for that of the next case.
        m_oRobot.wait(3);
    }
}

TEST_F(UpgradeTest, APageTellsWhatHindersTheNextLevel) {
    const char* hindrance = "Upgrade your town hall first.";
    get(iTYPE_TOWN_HOUSE).setLevel(get(iTYPE_TOWN_HALL).getLevel());
    open("HouseMainLayer", iTYPE_TOWN_HOUSE);
    EXPECT_TRUE(m_oRobot.sees(hindrance));
    // Saves a picture only if the environment names a folder for it; nothing depends on it.
    if (const char* folder = std::getenv("PICTURES")) m_oRobot.save(std::string(folder) + "/hindered.png");
    get(iTYPE_TOWN_HOUSE).setLevel(1);
    // The open page looks at the level again when this event comes; setting the level alone
    // doesn't tell it.
    post("event_refresh_building_level");
    EXPECT_FALSE(m_oRobot.sees(hindrance));
}

TEST_F(UpgradeTest, AButtonThatCantWorkLeadsToWhatIsMissing) {
    // Static, so that the runner can write to it without capturing anything.
    static Errand last;
    setRunner([](const Detour& detour) { last = detour.errand; });
    // The bag is changed in the world, so the client has to log in again to know of it.
    lord().getLogin().clear_knapsackinfo();
    lord().addProps(15000, 1);
    logInAgain("demo");
    struct Case {
        Purse purse;
        int level;
        Errand errand;
    };
    // A hall that is too low comes before any lack of goods. Lacking grain can be helped from the
    // bag. If both are lacking, the bag would solve only half of it, so the way leads to the iron.
    const Case cases[] = {{{}, get(iTYPE_TOWN_HALL).getLevel(), Errand::RaiseHall},
                          {{.grain = 10}, 1, Errand::UseSupplies},
                          // Only grain lies in the bag.
                          {{.grain = 10, .iron = 10}, 1, Errand::WishForIron}};
    for (const Case& c : cases) {
        // Reset for each case, or a button that did nothing could pass with the errand of the case
        // before.
        last = Errand::None;
        own(c.purse);
        get(iTYPE_TOWN_HOUSE).setLevel(c.level);
        Node* page = open("HouseMainLayer", iTYPE_TOWN_HOUSE);
        m_oRobot.tap(kPageButton);
        m_oRobot.tap("Go there");
        EXPECT_EQ(last, c.errand);
        closeScreen(page);
        m_oRobot.wait(1);
    }
    // Without this the runner would go on catching the errands of later tests.
    setRunner(nullptr);
}

TEST_F(UpgradeTest, WhoeverWaitsForBuildersHearsWhenTheyTakeWork) {
    becomeRich();
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    // The first three queues all get twice what they can take, so none of them accepts work.
    for (const int queue : {1, 2, 3})
        cooling.insertCoolingToBuildQueue(queue, toInt(2 * cooling.getBuildCoolingMax().inSeconds()));
    Building& house = get(iTYPE_TOWN_HOUSE);
    house.setLevel(1);
    // Moves the robot's time without playing the seconds in between.
    const auto pass = [this](int64_t seconds) { m_oRobot.setMillis(m_oRobot.getMillis() + 1000 * seconds); };
    // One second short of the time foretold: the text must say so, and the very next second must
    // free a queue. This ties the words to the real rule of the queue.
    pass(findDetour(house).seconds - 1);
    EXPECT_EQ(describe(findDetour(house)), "We must wait 1 s. Let us use the time!");
    pass(1);
    EXPECT_TRUE(cooling.buildQueueIsFree());
    EXPECT_EQ(describe(findDetour(house)), "");
}

TEST_F(UpgradeTest, ALordOfTooLowALevelIsLedToExperience) {
    Building& hall = get(iTYPE_TOWN_HALL);
    // A hall can't rise above its lord, so with equal levels the lord himself has to grow.
    getMyRole()->setLevel(hall.getLevel());
    Mission::setMissionPrimary({.id = kRaiseHall, .isFinished = true});
    EXPECT_EQ(findDetour(hall).errand, Errand::DoMission) << "its reward waits";
    // An open mission is the nearest source of experience, whether its reward waits or it is still
    // to be done.
    Mission::setMissionPrimary({.id = kWinFirstBattle});
    EXPECT_EQ(findDetour(hall).errand, Errand::DoMission);
    const Ref<MissionPrimaryCfg> upgrade = rowsOf<MissionPrimaryCfg>().find(kRaiseHall);
    // Now the mission is the very thing that is blocked. Sending him to his mission would lead in
    // a circle, so he is sent to the rebels instead.
    Mission::setMissionPrimary({.id = kRaiseHall});
    EXPECT_EQ(findDetour(*upgrade).errand, Errand::FightRebels) << "it asks for the hall itself";
    // With no wild places left there is nobody to fight, and the daily missions remain.
    getMyCity()->getWildNodeArray().clear();
    EXPECT_EQ(findDetour(*upgrade).errand, Errand::DoDailyMissions);
}

TEST_F(UpgradeTest, WhatIsPutUpIsSeenToTheEndWhateverElseIsNew) {
    Building& storage = get(iTYPE_TOWN_STORAGE);
    storage.setLevel(3);
    open("BuildUpgradeLayer", iTYPE_TOWN_STORAGE);
    storage.setLevel(4);
    // The second event brings no new level and must neither remove the message nor start it again:
    // it is there after one second and gone two seconds later.
    for (int i = 0; i < 2; ++i) {
        post("event_refresh_building_level");
        m_oRobot.wait(0.5f);
        EXPECT_TRUE(m_oRobot.sees(kRaised));
    }
    m_oRobot.wait(2);
    EXPECT_FALSE(m_oRobot.sees(kRaised));
    // Once a message has been shown to its end, a further level leaves the button in its place at
    // once.
    storage.setLevel(5);
    post("event_refresh_building_level");
    m_oRobot.wait(0.1f);
    EXPECT_TRUE(m_oRobot.sees("Upgrade")) << "he has seen it, and the next tap raises it again";
}

TEST_F(UpgradeTest, AGrownLordGoesOnWithTheNextBuilding) {
    // Which building comes next isn't fixed here, so the sum of the levels shows that some
    // building has grown.
    const auto countLevels = [] {
        int levels = 0;
        for (const Ref<Building>& one : getMyCity()->getBuildingArray()) levels += one->getLevel();
        return levels;
    };
    // The suggestion leads to the lowest farm, whose level was noted before the first one was
    // raised.
    const Building& lowest = *CityHelper::getLowestBuilding(iTYPE_RES_FARM);
    const int level = lowest.getLevel();
    open("FarmInfoLayer", iTYPE_RES_FARM);
    raise();
    m_oRobot.tap("Next: Farm");
    EXPECT_TRUE(m_oRobot.sees("Level " + std::to_string(level)));
    raise();
    EXPECT_EQ(lowest.getLevel(), level + 1);
    closeScreen(m_oRobot.find<BuildingPage>());

    // He was called to build in the town, and doesn't see it from his land.
    registerCityScreens();
    // From the land outside, the market isn't in sight, so the dialog stays open and can offer the
    // next building.
    showRoot("OuterCityLayer");
    m_oRobot.wait(1);
    open("BuildUpgradeLayer", iTYPE_TOWN_MARKET);
    raise(kDialogButton);
    const int before = countLevels();
    m_oRobot.tap(Sight(containing("Next: ")).in(a<BuildUpgradeLayer>()));
    raise(kDialogButton);
    EXPECT_GT(countLevels(), before);
    closeScreen(m_oRobot.find<BuildUpgradeLayer>());

    // Up to this level the missions lead him, and no next building is offered.
    getMyRole()->setLevel(kLastGuidedLevel);
    open("FarmInfoLayer", iTYPE_RES_FARM);
    raise();
    EXPECT_FALSE(m_oRobot.sees(Sight("Next: Farm"))) << "a newcomer follows his missions";
}

TEST_F(UpgradeTest, ARefusalLeavesAllAsItWas) {
    m_oServer.refuse(kMessage, 29001);
    open("SmeltInfoLayer", iTYPE_RES_SMELT);
    raise();
    EXPECT_FALSE(m_oRobot.sees(kRaised));
    EXPECT_EQ(get(iTYPE_RES_SMELT).getLevel(), 19);
    expectCity();
    m_oServer.mend(kMessage);
    // The same open page must work again after a refusal, without being opened anew.
    raise();
    EXPECT_TRUE(m_oRobot.sees(kRaised));
    expectCity();
}

TEST_F(UpgradeTest, ALateAnswerCountsWithoutTheScreen) {
    m_oServer.delay(kMessage, 3'000);
    Node* farm = open("FarmInfoLayer", iTYPE_RES_FARM);
    m_oRobot.tap(kPageButton);
    // The page is gone before the answer comes. The level changes with the answer, not with the
    // tap, and nothing may depend on the page.
    closeScreen(farm);
    EXPECT_EQ(get(iTYPE_RES_FARM).getLevel(), 20);
    EXPECT_TRUE(m_oRobot.awaitReply());
    EXPECT_EQ(get(iTYPE_RES_FARM).getLevel(), 21);
    expectCity();
}

TEST_F(UpgradeTest, ALostConnectionLosesNothing) {
    // The world raises the storage, but the connection breaks right after. The page must still
    // come to show 23.
    m_oServer.hangUpAfter(kMessage);
    open("StorageMainLayer", iTYPE_TOWN_STORAGE);
    m_oRobot.tap(kPageButton);
    m_oRobot.await("Level 23");
    m_oServer.mend(kMessage);
    m_oRobot.wait(1);
    expectCity();
    open("StorageMainLayer", iTYPE_TOWN_STORAGE);
    raise();
    // Exactly one level more: the broken request was neither lost nor carried out twice.
    EXPECT_EQ(get(iTYPE_TOWN_STORAGE).getLevel(), 24);
    expectCity();
}

TEST_F(UpgradeTest, AScreenFollowsItsBuildingThroughFireAndRuin) {
    open("FarmInfoLayer", iTYPE_RES_FARM);
    // Too poor to pay in goods, so the tap brings the offer in diamonds that is to be overtaken by
    // the fire.
    own({.grain = 100, .iron = 100});
    m_oRobot.tap(kPageButton);
    const std::string before = m_oRobot.see<RichText>().getText();
    endBurnCity fire;
    fire.set_rolename("Osric");
    fire.set_cityname(getMyCity()->getName());
    fire.set_oldnodeid(getNodeIdOfMyCity());
    fire.set_downgradelevel(4);
    // The news alone changes only the client. The world's farms are lowered by the same 4 levels,
    // at least to 1, so that a later upgrade starts from the same level on both sides: 20 - 4 =
    // 16.
    for (auto& info : *lord().getLogin().mutable_buildinginfo()) {
        if (info.type() == iTYPE_RES_FARM) info.set_level(std::max(info.level() - 4, 1));
    }
    m_oWorld.tell(lord(), fire);
    ASSERT_TRUE(m_oRobot.until([] { return get(iTYPE_RES_FARM).getLevel() == 16; }));
    // He agrees to a price that no longer holds. Nothing is sent; the offer shows the new price
    // and needs a second yes.
    m_oRobot.tap("OK");
    EXPECT_EQ(getPayment(), "not sent") << "the price is another one now";
    EXPECT_NE(m_oRobot.see<RichText>().getText(), before);
    raise("OK");
    EXPECT_EQ(get(iTYPE_RES_FARM).getLevel(), 17);

    auto* buildings = lord().getLogin().mutable_buildinginfo();
    // With the farms taken out of the world, the login after the broken connection brings a city
    // without them, and the page has nothing left to show.
    eraseFrom(buildings, [](const auto& info) { return info.type() == iTYPE_RES_FARM; });
    m_oServer.drop();
    EXPECT_TRUE(m_oRobot.until([this] { return !m_oRobot.sees(a<BuildingPage>()); }));
}

TEST_F(UpgradeTest, OnlyTheDialogHeedsTheEventThatHalvesTheTime) {
    for (const bool isDialog : {true, false}) {
        SCOPED_TRACE(isDialog);
        CoolingManager& cooling = *CoolingManager::sharedInstance();
        // The first queue must be empty, so that the time found in it later is that of this
        // upgrade alone.
        cooling.finishQueue(QueueKind::Build, 1);
        // The world still does the real upgrade; only its answer is changed, to name the first
        // queue and to carry the mark of the event.
        m_oServer.replace(kMessage, [this](const args& request) {
            args reply = m_oWorld.answer(request).at(0);
            reply.mutable_upgrade()->set_index(1);
            reply.mutable_upgrade()->set_isactivity(1);
            return reply;
        });
        // Held weakly, because a screen may close by itself after an upgrade.
        const Weak<Node> screen = open(isDialog ? "BuildUpgradeLayer" : "HouseMainLayer", iTYPE_TOWN_HOUSE);
        // Read before the upgrade; afterwards it would be the time of the next level.
        const int seconds = getUpgradeCost(get(iTYPE_TOWN_HOUSE))->seconds;
        raise(isDialog ? kDialogButton : kPageButton);
        const int64_t left = (cooling.getBuildCoolingTimeByIndex(1) - getMillisServer()) / 1000;
        EXPECT_NEAR(static_cast<double>(left), isDialog ? seconds / 2 : seconds, 1);
        closeScreen(screen.get());
    }
}

TEST_F(UpgradeTest, TheQueueTurnsGreenWhenItTakesWorkAgain) {
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    const TimeLeft most = cooling.getBuildCoolingMax();
    // The limit in seconds. A queue takes work as long as what it still has to do lies below it.
    const int limit = most.hours * 3600 + most.minutes * 60 + most.seconds;
    open("HouseMainLayer", iTYPE_TOWN_HOUSE);
    for (int queue = 1; queue <= 3; ++queue) cooling.finishQueue(QueueKind::Build, queue);
    m_oRobot.wait(2);
    EXPECT_TRUE(m_oRobot.sees("Done at once"));
    const int level = get(iTYPE_TOWN_HOUSE).getLevel();
    // How long the work takes is told only on request, by a tap on the sign.
    const std::string work = getDuration(getUpgradeCost(get(iTYPE_TOWN_HOUSE))->seconds);
    m_oRobot.tap(a<CrewSign>());
    EXPECT_TRUE(m_oRobot.sees(containing(work))) << m_oRobot.describeScreen();
    // Two seconds above the limit. At the limit itself the queue is still closed, so the text says
    // 3 s, not 2.
    for (int queue = 1; queue <= 3; ++queue) cooling.insertCoolingToBuildQueue(queue, limit + 2);
    EXPECT_EQ(m_oRobot.see("Ready again in 3 s").getColor(), kOnPanel.bad);
    EXPECT_TRUE(m_oRobot.sees("Builders are asleep"));
    // Half a second longer than foretold, for the page to write its texts anew.
    m_oRobot.wait(3.5f);
    EXPECT_FALSE(m_oRobot.sees(containing("Ready again in")));
    EXPECT_FALSE(m_oRobot.sees("Builders are asleep"));
    raise();
    EXPECT_EQ(get(iTYPE_TOWN_HOUSE).getLevel(), level + 1);
}

TEST_F(UpgradeTest, AHigherTownHallLetsTheQueueTakeMoreAtOnce) {
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    const int64_t limit = cooling.getBuildCoolingMax().inSeconds();
    Building& hall = get(iTYPE_TOWN_HALL);
    // The level is lowered on both sides, as the world will carry out the upgrade from its own
    // number.
    hall.setLevel(3);
    (*findIn(lord().getLogin().mutable_buildinginfo(), [&](const auto& one) {
        return one.id() == hall.getId();
    })).set_level(3);
    // The limit isn't worked out from the hall by itself; it has to be asked for after the level
    // has changed.
    cooling.updateCoolingCfgByRoleLevel();
    const int64_t lower = cooling.getBuildCoolingMax().inSeconds();
    ASSERT_LT(lower, limit);
    cooling.syncServerCoolQueneTime({}, {});
    // These two stay closed even under the old, higher limit, so only the first queue can make the
    // difference.
    for (const int queue : {2, 3}) cooling.insertCoolingToBuildQueue(queue, toInt(2 * limit));
    // With the work of the hall itself it has more than it took so far.
    cooling.insertCoolingToBuildQueue(1, toInt(lower + 100 - getUpgradeCost(hall)->seconds));
    open("BuildUpgradeLayer", iTYPE_TOWN_HALL);
    bool takesMore = false;
    // Looked at inside the event, because the order counts: whoever redraws the city on this event
    // must already find the new limit. If the event never came, the flag would stay false and the
    // test would fail.
    observe(&hall, "event_refresh_outer_city_layer", [&] {
        takesMore = cooling.getShownQueue(QueueKind::Build).left.inSeconds() < cooling.getBuildCoolingMax().inSeconds();
    });
    raise(kDialogButton);
    EXPECT_TRUE(takesMore);
}

TEST_F(UpgradeTest, AQueueThatIsFreeAgainCostsNothing) {
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    for (int queue = 1; queue <= 3; ++queue) cooling.insertCoolingToBuildQueue(queue, 90'000);
    open("HouseMainLayer", iTYPE_TOWN_HOUSE);
    m_oRobot.tap(kPageButton);
    // One queue becomes free while the offer is still open. Accepting it must close the offer
    // without a request, for there is nothing left to pay for.
    cooling.finishQueue(QueueKind::Build, 2);
    m_oRobot.tap("Wake them now");
    m_oRobot.awaitReply();
    EXPECT_FALSE(m_oRobot.sees(a<QueueOffer>()));
    EXPECT_EQ(std::ranges::count_if(m_oServer.getRequests(), &args::has_clearcoolqueue), 0);
    const int level = get(iTYPE_TOWN_HOUSE).getLevel();
    // The offer itself raises nothing; the upgrade needs its own tap.
    raise();
    EXPECT_EQ(get(iTYPE_TOWN_HOUSE).getLevel(), level + 1);
}

TEST_F(UpgradeTest, APageWithoutItsRowInTheTablesCanBeUsed) {
    // Within a transaction, so that the rollback at the end gives later tests their table back.
    // beginEdition follows both the deletion and the rollback.
    database().execute("BEGIN;");
    database().execute("DELETE FROM base_building;");
    database().beginEdition();
    for (const char* screen : {"HallMainLayer", "BuildUpgradeLayer", "HouseMainLayer"}) {
        const int type = std::string_view(screen) == "HouseMainLayer" ? iTYPE_TOWN_HOUSE : iTYPE_TOWN_HALL;
        Node* page = open(screen, type);
        EXPECT_NE(page, nullptr) << screen;
        closeScreen(page);
    }
    database().execute("ROLLBACK;");
    database().beginEdition();
}

TEST_F(UpgradeTest, TheAllianceIsAskedOnlyWhereItCanHelp) {
    // Takes the place of the bar that knows which queues the alliance could help with. The offer
    // finds it through the two tags given below, so both have to be right.
    struct Queues final : Layer, QueueHelp {
        static Ref<Queues> create() { return make<Queues>(); }
        int getClearCount() const override { return helpable; }
        void setClearCooling() override { helpable = 0; }
        // At 0 the offer must not show the button; asking for help sets it back to 0, which proves
        // that the call arrived.
        int helpable = 0;
    };
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    for (int queue = 1; queue <= 3; ++queue) cooling.insertCoolingToBuildQueue(queue, 90'000);
    Node* bar = stage().getRootLayer()->add(Layer::create(), {.tag = iTAG_TOP_BAR});
    auto* queues = bar->add(Queues::create(), {.tag = iTAG_QUEUES});
    open("HouseMainLayer", iTYPE_TOWN_HOUSE);
    m_oRobot.tap(kPageButton);
    EXPECT_TRUE(m_oRobot.sees(a<QueueOffer>()));
    EXPECT_FALSE(m_oRobot.sees("Ask for help"));
    // Closed and opened again, since the first offer was made while no help was possible.
    m_oRobot.tap(picture("SecondUIBtn/guanbin.png"));
    queues->helpable = 2;
    m_oRobot.tap(kPageButton);
    m_oRobot.tap("Ask for help");
    EXPECT_EQ(queues->helpable, 0);
    EXPECT_FALSE(m_oRobot.sees(a<QueueOffer>()));
}

TEST_F(UpgradeTest, TheWindowTellsWhatOpensNextOrLater) {
    struct Case {
        int type;
        int level;
        const char* head;
        const char* name;
    };
    // From 14 the next level opens nothing, so the window looks ahead to 16 and names it; where
    // the very next level opens something, no number is given. A space that can't break keeps the
    // name and its +1 on one line.
    for (const auto& [type, level, head, name] : {Case{iTYPE_TOWN_HALL, 14, "Level 16 unlocks:", "House\u00a0+1"},
                                                  {iTYPE_TOWN_HALL, 3, "Unlocks:", "School"},
                                                  {iTYPE_MILITARY_CAMP, 17, "Unlocks:", "Flame Mage"}}) {
        SCOPED_TRACE(level);
        get(type).setLevel(level);
        Node* window = open("BuildUpgradeLayer", type);
        EXPECT_TRUE(m_oRobot.sees(head) && m_oRobot.sees(name)) << m_oRobot.describeScreen();
        closeScreen(window);
    }
    get(iTYPE_TOWN_HALL).setLevel(30);
    // At this level there is nothing more to announce, and the window describes the building
    // instead.
    open("BuildUpgradeLayer", iTYPE_TOWN_HALL);
    EXPECT_TRUE(m_oRobot.sees(containing("Your people pay you here"))) << "nothing more to tell";
}

TEST_F(UpgradeTest, AllTextsHaveTheirPlace) {
    struct Case {
        const char* name;
        const char* screen;
        int type;
    };
    const Case cases[] = {{"hall", "HallMainLayer", iTYPE_TOWN_HALL},
                          {"raise-hall", "BuildUpgradeLayer", iTYPE_TOWN_HALL},
                          {"raise-wall", "BuildUpgradeLayer", iTYPE_MILITARY_WALL},
                          {"house", "HouseMainLayer", iTYPE_TOWN_HOUSE},
                          {"storage", "StorageMainLayer", iTYPE_TOWN_STORAGE},
                          {"farm", "FarmInfoLayer", iTYPE_RES_FARM},
                          {"smelter", "SmeltInfoLayer", iTYPE_RES_SMELT}};
    // The hall and the other buildings are to show their ordinary texts, not the one about a lord
    // of too low a level.
    getMyRole()->setLevel(VarMgr::sm_iMaxLevelOfBuilding);
    get(iTYPE_MILITARY_WALL).setLevel(9);
    for (const Case& c : cases) {
        // The screen is opened by a function rather than once, so that it can be built afresh as
        // often as needed.
        everywhere(m_oRobot, c.name, [&] {
            Node* screen = open(c.screen, c.type);
            m_oRobot.wait(0.4f);
            return screen;
        });
    }
    // Its next level opens two buildings.
    get(iTYPE_TOWN_HALL).setLevel(5);
    everywhere(m_oRobot, "raise-first-hall", [&] { return open("BuildUpgradeLayer", iTYPE_TOWN_HALL); });
    // As many, beside a table.
    get(iTYPE_TOWN_HALL).setLevel(7);
    everywhere(m_oRobot, "raise-later-hall", [&] { return open("BuildUpgradeLayer", iTYPE_TOWN_HALL); });
    // A queue left this full is what the offer speaks of; the offer itself is opened directly,
    // with a made-up price and without actions.
    for (int queue = 1; queue <= 3; ++queue) CoolingManager::sharedInstance()->insertCoolingToBuildQueue(queue, 10'000);
    everywhere(m_oRobot, "queue-offer", [&] {
        Node* offer = QueueOffer::show({.cost = 300, .clear = {}, .help = {}});
        m_oRobot.wait(0.4f);
        return offer;
    });
    // One builder alone, who is nearly too tired.
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    get(iTYPE_TOWN_HALL).setLevel(VarMgr::sm_iMaxLevelOfBuilding);
    getMyRole()->setVipLevel(0);
    getMyRole()->setExpVipLevel(0);
    // The number of builders and their limit depend on the levels just set, so they are worked out
    // again before the queue is filled.
    cooling.updateCoolingCfgByRoleLevel();
    cooling.finishQueue(QueueKind::Build, 1);
    // The first queue was emptied before, so now it has exactly 100 seconds left below its limit.
    cooling.insertCoolingToBuildQueue(1, toInt(cooling.getBuildCoolingMax().inSeconds() - 100));
    everywhere(m_oRobot, "last-work", [&] { return open("HouseMainLayer", iTYPE_TOWN_HOUSE); });
}

TEST_F(UpgradeTest, WhoCanPayForOneOfTwoChoosesBeforeHePays) {
    // No window is opened when there is nothing to choose.
    EXPECT_EQ(openScreen("BuildersChoice"), nullptr) << "she can have both";
    // Enough for either of the two, but not for both.
    own({.grain = 250'000, .iron = 200'000});
    everywhere(m_oRobot, "builders-choice", [] { return openScreen("BuildersChoice"); });
    openScreen("BuildersChoice");
    const int level = get(iTYPE_MILITARY_WALL).getLevel();
    // A tap on the name opens the dialog and spends nothing; only the button below it pays.
    tap("City Wall", 0.5f);
    EXPECT_TRUE(m_oRobot.sees(Sight("City Wall").in(a<BuildUpgradeLayer>())));
    EXPECT_EQ(get(iTYPE_MILITARY_WALL).getLevel(), level) << "he only wants to see more of it";
    closeScreen(m_oRobot.find<BuildUpgradeLayer>());
    openScreen("BuildersChoice");
    // The wall stands on the right.
    m_oRobot.tap(*m_oRobot.all(Sight("Upgrade").in(a<BuildersChoice>())).back());
    m_oRobot.awaitReply();
    EXPECT_EQ(get(iTYPE_MILITARY_WALL).getLevel(), level + 1);
    // What is left pays for no second building, so the choice doesn't come up again.
    EXPECT_EQ(openScreen("BuildersChoice"), nullptr) << "the town hall has to wait";
}

TEST_F(UpgradeTest, WhoseMissionAsksForEitherOfTwoBuildingsFulfilsItWithOne) {
    for (const Ref<Building>& building : getMyCity()->getBuildingArray()) {
        // Only the two kinds the mission speaks of are set to level 1, in the model and in the
        // world.
        if (building->getType() != iTYPE_MILITARY_CAMP && building->getType() != iTYPE_TOWN_HOUSE) continue;
        building->setLevel(1);
        lord().findBuilding(building->getId())->set_level(1);
    }
    own({.grain = 4000, .iron = 4000});
    Mission::setMissionPrimary({.id = kRaiseCamp});
    // Setting the current mission isn't enough here: the manager has to switch to it as well.
    MissionManager::sharedInstance()->changeMission(kRaiseCamp);
    everywhere(m_oRobot, "builders-begin", [] { return openScreen("BuildersChoice"); });
    openScreen("BuildersChoice");
    EXPECT_TRUE(m_oRobot.sees("Military Camp or House?"));
    EXPECT_TRUE(m_oRobot.sees("You can pay for one of them now."));
    tap("House", 0.5f);
    EXPECT_TRUE(m_oRobot.sees(Sight("House").in(a<BuildUpgradeLayer>())));
    // Looking at the house fulfils nothing; the mission closes with the upgrade, even though it
    // was the house and not the camp.
    EXPECT_TRUE(isMissionOpen(kRaiseCamp));
    raise(kDialogButton);
    EXPECT_FALSE(isMissionOpen(kRaiseCamp));
}

TEST_F(UpgradeTest, LargeGainsAreWrittenOut) {
    Building& storage = get(iTYPE_TOWN_STORAGE);
    storage.setLevel(118);
    // In full, where the short form for amounts would cut it to 16.0M and hide the rest.
    EXPECT_EQ(describeGain(storage, 100), "Storage: +16056000");
}

TEST_F(UpgradeTest, WhoeverRaisesABuildingOfHisCitySeesItGrowThereAndWhatItBrings) {
    registerCityScreens();
    struct Case {
        int type;
        const char* city;
        /// Empty where he doesn't see it.
        const char* brings;
    };
    for (const auto& [type, city, brings] : {Case{iTYPE_TOWN_HALL, "InnerCityLayer", "Coins per hour: +463"},
                                             {iTYPE_TOWN_HALL, "OuterCityLayer", ""},
                                             {iTYPE_TOWN_HOUSE, "InnerCityLayer", "Beds for soldiers: +102"},
                                             {iTYPE_RES_FARM, "OuterCityLayer", "Grain per hour: +550"}}) {
        SCOPED_TRACE(city + std::to_string(type));
        constexpr int kLevel = 3;
        // A building of the other map can't be seen growing, so no gain is expected and the dialog
        // stays for its message.
        const bool isSeen = *brings != '\0';
        Building& raised = get(type);
        raised.setLevel(kLevel);
        // The world raises from its own number, so it needs the same level as the model.
        lord().findBuilding(raised.getId())->set_level(kLevel);
        ASSERT_TRUE(showRoot(city));
        m_oRobot.wait(1);
        // Each case adds work to a queue. Both sides are emptied, so that the next one isn't met
        // by a full queue.
        for (int queue = 1; queue <= 3; ++queue) CoolingManager::sharedInstance()->finishQueue(QueueKind::Build, queue);
        lord().getLogin().clear_upgradequeueinfo();
        open("BuildUpgradeLayer", type);
        raise(kDialogButton);
        EXPECT_EQ(raised.getLevel(), kLevel + 1);
        // Where he can see the building, the dialog makes way at once.
        EXPECT_EQ(m_oRobot.sees(a<BuildUpgradeLayer>()), !isSeen);
        // The words of the gain come some time after the building begins to grow.
        m_oRobot.wait(Growth::kWordsSeconds + 0.3f);
        if (isSeen) EXPECT_TRUE(m_oRobot.sees(brings)) << m_oRobot.describeScreen();
        // By now even the dialog that stayed has shown its message and closed.
        m_oRobot.wait(2);
        EXPECT_FALSE(m_oRobot.sees(a<BuildUpgradeLayer>())) << "he is back where he was";
    }
}

TEST_F(UpgradeTest, AFullStorageLeadsToALargerOne) {
    get(iTYPE_TOWN_STORAGE).setLevel(1);
    const int full = getStorageMax();
    // There is room for 100 more iron, so of 1700 about 1600 would be lost.
    own({.grain = full, .iron = full - 100});
    bool isTaken = false;
    const Callback<> take{stage().getRootLayer(), [&] { isTaken = true; }};
    // Returns the warning, so that the same call can open it for the pictures and for the test.
    const auto ask = [&] { return takeIntoStorage({{RsType::Iron, 1700}}, take); };
    everywhere(m_oRobot, "storage-full", ask);
    ask();
    // Only the first digits are compared, which leaves room for iron that comes in meanwhile.
    EXPECT_TRUE(m_oRobot.sees(containing("Lost: Iron 16"))) << m_oRobot.describeScreen();
    tap("Upgrade");
    EXPECT_TRUE(m_oRobot.sees(a<BuildUpgradeLayer>()));
    // Going to the larger storage is not a yes: the goods stay where they are.
    EXPECT_FALSE(isTaken);
    // Of a reward, nobody misses so little.
    EXPECT_EQ(claimIntoStorage({{RsType::Iron, 200}}, take), nullptr);
    // Of 200 iron only 100 would be lost, so the reward is taken at once and without a warning.
    EXPECT_TRUE(isTaken);
}
