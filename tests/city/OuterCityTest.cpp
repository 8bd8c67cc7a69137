/*
 * Drives the outer city screen through a robot that scrolls, taps and looks, and checks what the
 * player would see. Places are found among the map's children, either by their picture or by the
 * model record that a node carries as user data. A typical test changes the client's model or the
 * server's copy of the player, posts the event that tells the screen of it, lets time pass and
 * then looks again. Since a refresh may replace nodes, tests look places up afresh or hold them by
 * Ref. Later tests follow marches, beaten camps and hired soldiers who move from the bag into
 * troops.
 */
#include "base/Format.h"
#include "base/NodeId.h"
#include "base/Search.h"
#include "city/BottomBarLayer.h"
#include "city/CityMenuLayer.h"
#include "city/RaidSign.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWild.h"
#include "model/city/City.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/world/Marching.h"
#include "model/world/RebelFight.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "net/Notices.h"
#include "sandbox/world/Fight.h"
#include "tests/Everywhere.h"
#include "tests/Heap.h"
#include "tests/NamesApart.h"
#include "tests/city/CityTest.h"
#include "tests/city/ScreenThere.h"
#include "uikit/GameTerms.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Novelties.h"
#include "uikit/Roots.h"
#include "uikit/Things.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/GuidedCountry.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/OwnMarches.h"
#include "uikit/maps/TroopSprite.h"
#include "uikit/maps/WildLook.h"
#include "uikit/people/NewSoldiers.h"

namespace {

// Ground that nobody has built on; how many of these are left tells whether a new building has
// taken one.
const Sight kGround = picture("outer_village_kongdi.png");
const Sight kCastle = picture("outer_city_corvane_25.png");

// Goes by the start of the frame's name, so that each frame of a running animation fits. The frame
// is tested first because it is dereferenced for its name.
const Sight kFight{"a fight", [](const Node& node) {
                       const auto* sprite = dynamic_cast<const Sprite*>(&node);
                       return sprite != nullptr && sprite->getFrame() != nullptr &&
                              pictures().nameOf(*sprite->getFrame()).starts_with("attack_");
                   }};

class OuterCityTest : public CityTest {
protected:
    OuterCityTest() : CityTest("OuterCityLayer") {}
    // The statics of VarMgr outlive a fixture, and one test below overwrites
    // sm_fDelayGetWildMapInfo.
    void TearDown() override {
        VarMgr::cache();
        CityTest::TearDown();
    }

    // Looks at the map's direct children only and keeps their order, on which the calls of front()
    // and back() below rely. The pointers own nothing: whoever needs a place after a refresh must
    // hold it in a Ref or search again.
    std::vector<Node*> findPlaces(const Sight& sight) {
        std::vector<Node*> places;
        for (const Ref<Node>& place : map().getChildren()) {
            if (sight.fits(*place)) places.push_back(place.get());
        }
        return places;
    }
    // The cast makes nodes without a record, or with one of another kind, drop out before the
    // condition is asked. The condition is a plain function pointer, so only lambdas that capture
    // nothing can be passed.
    template <class Record>
    std::vector<Node*> findPlacesOf(bool (*fits)(const Record&)) {
        return findPlaces({"a place", [fits](const Node& place) {
                               const auto* record = dynamic_cast<const Record*>(place.getUserData());
                               return record != nullptr && fits(*record);
                           }});
    }
    std::vector<Node*> findFarms() {
        return findPlacesOf<Building>([](const Building& building) { return building.getType() == iTYPE_RES_FARM; });
    }
    // The place is scrolled into view first, and its middle is turned into screen coordinates only
    // afterwards, since scrolling moves it. A null place ends this helper alone; the calling test
    // runs on with a failure noted.
    void tap(const Node* place) {
        ASSERT_NE(place, nullptr);
        m_oRobot.see<MapView>().showPoint(place->getPosition());
        m_oRobot.tap(place->toWorld(place->at(0.5f, 0.5f)));
    }
};

}  // namespace

TEST_F(OuterCityTest, LooksLikeAPlaceWherePeopleLive) {
    // The return type is written out because a lambda that returns only nullptr would otherwise
    // not have the type Node*. No page is opened here, so there is none to hand back.
    const auto look = [this]() -> Node* {
        enter();
        expectCovered(m_oRobot.see<BottomBarLayer>().getChildren().front()->getHeight());
        // There it is most crowded.
        dynamic_cast<GuidedCountry&>(*stage().getRootLayer()).moveToFarm();
        return nullptr;
    };
    const auto lookAtCamps = [this]() -> Node* {
        enter();
        // The upper edge of the map, a different stretch from the farms above.
        m_oRobot.see<MapView>().showPoint({BMLayout::toUnits(720), map().getHeight()});
        m_oRobot.wait(1);
        return nullptr;
    };
    // The bars lie over the map.
    everywhere(m_oRobot, "outer", look, {.except = {a<CityMenuLayer>(), a<BottomBarLayer>()}});
    everywhere(m_oRobot, "camps", lookAtCamps, {.except = {a<CityMenuLayer>(), a<BottomBarLayer>()}});
}

TEST_F(OuterCityTest, PlacesWithoutAScreenTellWhatTheyAre) {
    leavePicture("outer-start");
    getMyRole()->setLevel(29);
    const std::vector<Node*> grounds = findPlaces(kGround);
    ASSERT_EQ(grounds.size(), 2U) << "Maren has seven farms and seven smelters";
    // The two grounds are told apart by their order alone: the farm's comes first, then the
    // smelter's.
    tap(grounds[0]);
    EXPECT_TRUE(m_oRobot.sees(TranslateUI(Text::RoomForFarm) + ": Town Hall 26"));
    tap(grounds[1]);
    EXPECT_TRUE(m_oRobot.sees(TranslateUI(Text::RoomForSmelter) + ": Town Hall 26"));
    tap(m_oRobot.find(picture("outer_tower.png")));
    EXPECT_TRUE(m_oRobot.sees(TranslateUI(Text::TrialTowerNeedsLordLevel)));
    // A giant's sword, which belongs to the ground. A young lord sees all of it.
    getMyRole()->setLevel(kLastGuidedLevel);
    enter();
    // Fetched after enter(), which brings up the screen anew; a view taken before it could belong
    // to the old one.
    auto& view = m_oRobot.see<MapView>();
    const Node& land = *view.getMap();
    view.showPoint(land.at(0.5f, 0));
    // The spot is measured on a land 1024 high and grows with the real one: at a height of 2048 it
    // would be (1256, 260).
    m_oRobot.tap(land.toWorld(Point{628, 130} * (land.getHeight() / 1024)));
    m_oRobot.await(TranslateUI(Text::GiantsBrother), 1);
}

TEST_F(OuterCityTest, FarmsAndWildLandOpenWithWhatTheyAre) {
    // Both are named locals, so they last until the end of the test. Whatever opens under these
    // names is then found as an OpenedScreen that carries the record it was opened with.
    const ScreenThere farms("FarmInfoLayer");
    const ScreenThere wild("WildInfoLayer");
    Node* farm = findFarms().front();
    tap(farm);
    OpenedScreen* screen = m_oRobot.find<OpenedScreen>();
    ASSERT_NE(screen, nullptr);
    // The very same object, not an equal one: that is why a level set on the record while the page
    // is open reaches the place on the map too.
    ASSERT_EQ(screen->getUserData(), farm->getUserData());
    // No event is posted for this change. The new level has to be on the map once the page is
    // closed and the growth has had its time.
    dynamic_cast<Building&>(*farm->getUserData()).setLevel(41);
    m_oRobot.wait(1);
    closeScreen(screen);
    m_oRobot.wait(Growth::kSeconds);
    EXPECT_NE(m_oRobot.find("41"), nullptr) << "it was upgraded meanwhile";

    Node* rebels = findPlacesOf<WildNode>([](const WildNode& node) { return node.getWildId() == 23; }).front();
    tap(rebels);
    ASSERT_NE(m_oRobot.find<OpenedScreen>(), nullptr);
    EXPECT_EQ(m_oRobot.find<OpenedScreen>()->getUserData(), rebels->getUserData());
}

TEST_F(OuterCityTest, ATapBesideACampIsntOneOnIt) {
    const ScreenThere wild("WildInfoLayer");
    const auto camps = findPlacesOf<WildNode>([](const WildNode& node) { return isWildBand(node.getWildId()); });
    ASSERT_FALSE(camps.empty());
    // Neighbours may stand so close that a tap beside one camp hits another. Hence nothing opened
    // is fine and another camp's page is fine too; only the camp's own page is a failure.
    for (Node* place : camps) {
        const auto& camp = dynamic_cast<const BuildSprite&>(*place);
        const Rect seen = camp.getSeenPart();
        m_oRobot.see<MapView>().showPoint(camp.getMiddle());
        // Halfway along the visible picture and 12 units above its top: with x at 40 and a width
        // of 60 the tap goes to x = 70.
        m_oRobot.tap(camp.toWorld({seen.x + seen.width / 2, seen.top() + BMLayout::toUnits(12)}));
        OpenedScreen* screen = m_oRobot.find<OpenedScreen>();
        if (screen == nullptr) continue;
        EXPECT_NE(screen->getUserData(), camp.getUserData()) << "there is only the room above its picture";
        closeScreen(screen);
        // Gives the closed page time to go, so that the next round doesn't take it for its own.
        m_oRobot.wait(0.5f);
    }
}

/// The client tells what a march has reached by the name of the place.
TEST_F(OuterCityTest, WildLandIsKnownByItsNameInEveryLanguage) {
    for (const Language language : {Language::Chinese, Language::Arabic, Language::Vietnamese, Language::English}) {
        SCOPED_TRACE(static_cast<int>(language));
        // The language is switched before the row is read, so that the name and the lookup by name
        // are tried in the same one.
        speak(language);
        // Each pair is a row of BaseWild and the node type its name must lead to: rows 11 and 12
        // to type 100, rows 21 and 24 to type 101.
        for (const auto& [land, type] : {std::pair{11, 100}, {12, 100}, {21, 101}, {24, 101}}) {
            EXPECT_EQ(getNodeTypeByName(rowsOf<BaseWild>().find(land)->getName()), type);
        }
    }
}

TEST_F(OuterCityTest, ATapOnANameOpensItsPlace) {
    expectNamesToOpen({"FarmInfoLayer", "SmeltInfoLayer", "WildInfoLayer"});
}

TEST_F(OuterCityTest, MissionsLeadToTheFieldsAndTheLowestSmelter) {
    const ScreenThere smelters("SmeltInfoLayer");
    auto& country = dynamic_cast<GuidedCountry&>(*stage().getRootLayer());
    country.moveToFarm();
    // Only the left edge is checked, with one unit to spare for rounding.
    for (const Node* farm : findFarms()) EXPECT_GE(farm->toWorld({0, 0}).x, -1);
    country.moveToHall();
    EXPECT_TRUE(m_oRobot.sees(kCastle));
    // Of several smelters the call must choose the one with the lowest level, which is 7 here. For
    // the town hall, which it can't open on this map, it gives null.
    Node* screen = country.callOpenLowLevelBuildByTagID(iTYPE_RES_SMELT);
    ASSERT_NE(screen, nullptr);
    EXPECT_EQ(dynamic_cast<const Building&>(*screen->getUserData()).getLevel(), 7);
    EXPECT_EQ(country.callOpenLowLevelBuildByTagID(iTYPE_TOWN_HALL), nullptr);
}

TEST_F(OuterCityTest, WhoeverRaisesAFarmSeesItGrow) {
    const ScreenThere farms("FarmInfoLayer");
    const Node& land = map();
    // The farm's page is opened once by the call that missions use and once by the player's own
    // tap; what follows must be the same for both.
    for (const bool isLed : {true, false}) {
        SCOPED_TRACE(isLed);
        // Both rounds start from the same corner, so the second doesn't profit from where the
        // first one left the map.
        m_oRobot.see<MapView>().showPoint({0, 0});
        if (isLed) {
            dynamic_cast<GuidedCountry&>(*stage().getRootLayer()).callOpenLowLevelBuildByTagID(iTYPE_RES_FARM);
        } else {
            tap(findFarms().front());
        }
        m_oRobot.wait(0.5f);
        OpenedScreen& screen = m_oRobot.see<OpenedScreen>();
        const float scale = land.getScale();
        auto& building = dynamic_cast<Building&>(*screen.getUserData());
        // Searches by the record each time, because the refresh may put a new node in the old
        // one's place. The record must be on the map: the result of the search is dereferenced
        // unchecked, first the iterator and then the Ref.
        const auto getPlace = [&]() -> const Node& {
            return **std::ranges::find(land.getChildren(), &building, &Node::getUserData);
        };
        const float size = getPlace().getScale();
        building.setLevel(building.getLevel() + 1);
        // The page still covers the map, so the growth must be put off until it is closed: none
        // after a second here, but one half a second after closing.
        post("event_refresh_building_level");
        m_oRobot.wait(1);
        EXPECT_EQ(Growth::find(getPlace()), nullptr) << "nobody would see it";
        closeScreen(&screen);
        m_oRobot.wait(0.5f);
        EXPECT_NE(Growth::find(getPlace()), nullptr);
        leavePicture("growth-farm");
        EXPECT_GT(land.getScale(), scale) << "he sees it from near by";
        // Half a second more than the growth takes. By then the farm has its old size and the map,
        // which had come closer for the show, its old scale.
        m_oRobot.wait(Growth::kSeconds + 0.5f);
        EXPECT_FALSE(isGrowing());
        EXPECT_FLOAT_EQ(getPlace().getScale(), size) << "it stands as large as before";
        EXPECT_FLOAT_EQ(land.getScale(), scale);
    }
}

TEST_F(OuterCityTest, WhatHasGrownOnItsPageIsNotToldAgain) {
    const ScreenThere farms("FarmInfoLayer");
    tap(findFarms().front());
    m_oRobot.wait(0.5f);
    OpenedScreen& screen = m_oRobot.see<OpenedScreen>();
    auto& building = dynamic_cast<Building&>(*screen.getUserData());
    building.setLevel(building.getLevel() + 1);
    post("event_refresh_building_level");
    // This second event makes the difference from the test before: it says that the page itself
    // has shown the building's growth, so closing the page must not start it on the map again.
    post("event_building_was_raised", building.getId());
    closeScreen(&screen);
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(isGrowing());
}

TEST_F(OuterCityTest, ANewFarmTakesTheEmptyGround) {
    // The position is copied, since the node of the empty ground goes when the farm takes its
    // place.
    const Point ground = findPlaces(kGround).front()->getPosition();
    const Ref<Building> farm = Building::create();
    // The largest id there is, so it can hardly meet that of another building.
    farm->setId(INT64_MAX);
    farm->setType(iTYPE_RES_FARM);
    getMyCity()->getBuildingArray().push_back(farm);
    post("event_refresh_outer_city_layer");
    // Seven farms and the new one. It must come last and stand just where the first empty ground
    // was, which leaves one ground of two.
    EXPECT_EQ(findFarms().size(), 8U);
    EXPECT_EQ(findFarms().back()->getPosition(), ground);
    EXPECT_EQ(findPlaces(kGround).size(), 1U);
}

TEST_F(OuterCityTest, WhatTheTownHallHasBroughtIsShownToWhoeverComes) {
    const auto& farm = dynamic_cast<const Building&>(*findFarms().back()->getUserData());
    // Noted as new without any change to the building. The first visit shows the growth and the
    // words and uses the note up, so the second visit finds nothing to tell.
    addNovelty(iTYPE_RES_FARM, farm.getId());
    for (const bool isNew : {true, false}) {
        enter();
        EXPECT_EQ(isGrowing(), isNew);
        EXPECT_EQ(m_oRobot.sees(containing("New building")), isNew);
        // Lets the short growth run out before the next visit; otherwise the second round could
        // meet the first one's.
        m_oRobot.wait(Growth::kShortSeconds + 1);
    }
}

TEST_F(OuterCityTest, ShowsWhatHasChangedWhileTheConnectionWasLost) {
    // This is the server's copy of the login, which the client doesn't see until it logs in again.
    // So the changes below reach the map only by way of loseConnection().
    loginToCp& login = lord().getLogin();
    auto& farm = *login.add_buildinginfo();
    farm.set_id(999'999);
    farm.set_type(iTYPE_RES_FARM);
    farm.set_level(44);
    const auto countWilds = [this] { return findPlacesOf<WildNode>([](const WildNode&) { return true; }).size(); };
    const size_t before = countWilds();
    // Needs at least one wild place in the list. The count was taken before, as the client must
    // show one fewer afterwards.
    login.mutable_wildinfo()->RemoveLast();
    loseConnection();
    EXPECT_NE(m_oRobot.find("44"), nullptr);
    EXPECT_EQ(findPlaces(kGround).size(), 1U);
    EXPECT_EQ(countWilds(), before - 1);
}

TEST_F(OuterCityTest, ThePlayersPeopleMoveInWhereHeHasBeatenABand) {
    // Counts sprites whose picture's name starts with the given text, so that variants of one
    // picture count together.
    const auto count = [this](const char* picture) {
        return std::ranges::count_if(map().getChildren(), [picture](const Ref<Node>& place) {
            const auto* sprite = dynamic_cast<const Sprite*>(place.get());
            return sprite != nullptr && pictures().nameOf(*sprite->getFrame()).starts_with(picture);
        });
    };
    // The node and its record are both held by Ref: the refresh may drop the node, and the record
    // leaves the city's array below while the page still needs it.
    const Ref<Node> rebels(findPlacesOf<WildNode>([](const WildNode& node) { return node.getWildId() == 23; }).front());
    const Ref<WildNode> band(dynamic_cast<WildNode*>(rebels->getUserData()));
    // Having beaten the band isn't enough: as long as the city still lists a camp there, the place
    // isn't shown as freed.
    rememberBeaten(*band);
    post("event_refresh_wild");
    EXPECT_EQ(count("growth/freed"), 0) << "others have come";
    std::erase(getMyCity()->getWildNodeArray(), band);
    const ScreenThere covers("WildInfoLayer");
    // The page hides the map while the camp vanishes. The freed place may appear at once behind
    // it, but the bloom has to wait until the player can see it. The page is held weakly, so the
    // test doesn't keep it alive.
    const Weak<Node> page = openScreen("WildInfoLayer", band);
    post("event_refresh_wild");
    EXPECT_EQ(count("growth/freed"), 1);
    EXPECT_EQ(count("growth/bloom"), 0) << "he wouldn't see it";
    closeScreen(page.get());
    m_oRobot.wait(1);
    EXPECT_EQ(count("growth/bloom"), 1);
    leavePicture("freed");
    // Time for the bloom to end. The refresh after it must bring back the freed place alone.
    m_oRobot.wait(5);
    post("event_refresh_wild");
    EXPECT_EQ(count("growth/bloom"), 0) << "it comes but once";
    EXPECT_EQ(count("growth/sheep"), 0);
    EXPECT_EQ(count("growth/freed"), 1);
}

TEST_F(OuterCityTest, WhoeverLosesAFreedPlaceSeesItOnce) {
    // Searched anew on each call, since a refresh may replace the node.
    const auto findRebels = [this] {
        return findPlacesOf<WildNode>([](const WildNode& node) { return node.getWildId() == 21; }).front();
    };
    const auto isRaided = [this] { return m_oRobot.sees(picture("life/fear_0.png")); };
    // Starts without freed places from earlier, and enters again so that the map is drawn from the
    // empty list.
    getFreedPlaces().clear();
    enter();
    const Ref<WildNode> band(dynamic_cast<WildNode*>(findRebels()->getUserData()));
    rememberBeaten(*band);
    const ScreenThere covers("WildInfoLayer");
    const Weak<Node> page = openScreen("WildInfoLayer", band);
    // The first call reports the loss and notes that it has been told; the second finds that note.
    // The event then has to show the raid once, and only after the page is gone.
    EXPECT_TRUE(loseFreedPlace(band->getNodeId()));
    EXPECT_FALSE(loseFreedPlace(band->getNodeId())) << "it is told once";
    post("event_refresh_wild");
    EXPECT_FALSE(isRaided()) << "he wouldn't see it";
    closeScreen(page.get());
    // At 0.9 seconds the raid is still playing and the rebels' node exists but is hidden; a second
    // later, at 1.9, they are visible.
    m_oRobot.wait(0.9f);
    EXPECT_TRUE(isRaided());
    EXPECT_FALSE(findRebels()->isVisible()) << "they are still on their way";
    leavePicture("loss");
    m_oRobot.wait(1);
    EXPECT_TRUE(findRebels()->isVisible());
    leavePicture("loss-after");
    m_oRobot.wait(5);
    post("event_refresh_wild");
    EXPECT_TRUE(findRebels()->isVisible());
    EXPECT_FALSE(isRaided());
}

TEST_F(OuterCityTest, WhatHeHasFreedIsStillFreeWhenHeComesBack) {
    getFreedPlaces().clear();
    const Ref<WildNode> band(getMyCity()->getWildNodeArray().back());
    rememberBeaten(*band);
    const int64_t id = getMyRoleId();
    // Freed places belong to a role's id. Under id + 1 the list must be empty, and with the old id
    // it must be back as it was, as after logging out and in again.
    const auto comeBack = [id] {
        getMyRole()->setId(id + 1);
        EXPECT_TRUE(getFreedPlaces().empty()) << "somebody else has logged in";
        getMyRole()->setId(id);
    };
    comeBack();
    ASSERT_EQ(getFreedPlaces().size(), 1U);
    EXPECT_EQ(getFreedPlaces()[0].nodeId, band->getNodeId());
    EXPECT_EQ(getFreedPlaces()[0].wildId, band->getWildId());
    EXPECT_TRUE(getFreedPlaces()[0].isSeen);
    EXPECT_TRUE(loseFreedPlace(band->getNodeId()));
    // The note that the loss has been told must survive the change of roles as well, or the player
    // would hear of it at each login.
    comeBack();
    EXPECT_FALSE(loseFreedPlace(band->getNodeId())) << "he has been told already who camps there again";
}

TEST_F(OuterCityTest, ALostPlaceIsForgottenOnceNobodyCampsThere) {
    const Ref<WildNode> band(getMyCity()->getWildNodeArray().back());
    rememberBeaten(*band);
    EXPECT_TRUE(loseFreedPlace(band->getNodeId()));
    // An empty message: it lists no wild places, so the client's array becomes empty, and with
    // nobody camping there the remembered loss must go too.
    m_oWorld.tell(lord(), getWildMapInfo());
    ASSERT_TRUE(m_oRobot.until([] { return getMyCity()->getWildNodeArray().empty(); }));
    EXPECT_TRUE(getFreedPlaces().empty());
}

TEST_F(OuterCityTest, WildLandIsAskedForUntilItIsKnownForTheseHours) {
    // A short delay, so that waits of a few seconds hold several attempts.
    VarMgr::sm_fDelayGetWildMapInfo = 3;
    const auto countAsked = [this] { return countRequests(&args::has_getwildmapinfo); };
    EXPECT_EQ(countAsked(), 1);
    m_oRobot.wait(4);
    enter();
    EXPECT_EQ(countAsked(), 1) << "it was answered";

    m_oServer.lose("getWildMapInfo");
    // Four hours on, what is known of the wild land is out of date. With the answers lost, five
    // seconds hold two more requests, one at once and one after the delay of 3, which makes three
    // in all.
    m_oRobot.setMillis(m_oRobot.getMillis() + 4 * 3'600'000);
    m_oRobot.wait(5);
    EXPECT_EQ(countAsked(), 3);
    m_oServer.mend("getWildMapInfo");
    // Long enough for two further attempts, yet only one may come: it is answered, and that ends
    // the asking.
    m_oRobot.wait(8);
    EXPECT_EQ(countAsked(), 4);
    const auto shown = findPlacesOf<WildNode>([](const WildNode&) { return true; });
    EXPECT_EQ(static_cast<int>(shown.size()), lord().getLogin().wildinfo_size());
}

TEST_F(OuterCityTest, ShowsTheTroopsThatAreOutThere) {
    DataModel& model = *DataModel::sharedInstance();
    const auto& troops = getMyCity()->getTroopArray();
    // A troop with a hero is needed, because the picture of the hero's own ride is checked at the
    // end.
    const auto led = std::ranges::find_if(troops, [](const Ref<Troop>& one) { return one->getHeroId() != 0; });
    ASSERT_NE(led, troops.end());
    const int64_t troop = (*led)->getId();
    // Puts a march into the model that begins at this moment, so its figure still stands at the
    // start when it is looked for.
    const auto send = [&](int64_t troopId, int land, const char* path, bool isBattling) {
        const auto march = Marching::create();
        march->setTroopId(troopId);
        march->setLandId(land);
        march->setActionPath(path);
        march->setActionSpeed(10);
        march->setMillisBegin(getMillisServer());
        march->setIsBattling(isBattling);
        model.add(march);
    };
    const size_t before = model.getMarchingArray().size();
    // A stop on a path is 1000 * x + y: 15009 is (15, 9), where the castle stands, and 19005 is
    // (19, 5). Of these five only the first shows as a rider: the second is on land 2 instead of
    // 5, the third shows as a fight, the fourth fights at the castle and isn't drawn, and the last
    // names a troop that doesn't exist and isn't even added.
    send(troop, 5, "15009,11005", false);
    send(troop, 2, "15009,11005", false);
    send(troop, 5, "15009,19005", true);
    send(troop, 5, "11005,15009", true);
    send(-5, 5, "15009,19005", false);
    post("event_refresh_marching_troop");
    EXPECT_EQ(model.getMarchingArray().size(), before + 4) << "nobody leads the last one";

    const auto count = [this](const Sight& sight) { return m_oRobot.all(sight).size(); };
    const Node& castle = *m_oRobot.find(kCastle);
    m_oRobot.see<MapView>().showPoint(castle.getPosition());
    ASSERT_EQ(count(a<TroopSprite>()), 1U);
    EXPECT_EQ(count(kFight), 1U) << "none at the castle itself";
    const Node& figure = m_oRobot.see<TroopSprite>();
    EXPECT_LT((figure.getPosition() - castle.getPosition()).length(), 10) << "it sets out from the castle";
    EXPECT_TRUE(pictureOf(figure).starts_with("march/")) << "its hero rides himself: " << pictureOf(figure);

    m_oRobot.wait(0.02f);
    m_oRobot.tap(figure.toWorld(figure.at(0.5f, 0.5f)));
    EXPECT_EQ(count(picture("BattleMap/cross.png")), 1U);
    // A tap on the open map, away from the figure, lets go of the troop again.
    m_oRobot.tap(map().toWorld({300, 500}));
    EXPECT_EQ(count(picture("BattleMap/cross.png")), 0U);
}

TEST_F(OuterCityTest, ATroopsClockIsSeenWhereItFights) {
    const Ref<Marching> march = Marching::create();
    march->setTroopId(getMyCity()->getTroopArray().front()->getId());
    march->setLandId(5);
    march->setActionPath("15009,19005");
    march->setMillisBegin(getMillisServer());
    // A minute from now. After half a second the clock reads a little under 60 seconds, so the
    // text "00:00:5" fits whatever it shows from 59 down to 50.
    march->setMillisEnd(getMillisServer() + 60'000);
    march->setIsBattling(true);
    DataModel::sharedInstance()->add(march);
    post("event_refresh_marching_troop");
    m_oRobot.see<MapView>().showPoint(m_oRobot.see(kFight).getPosition());
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(Sight(containing("00:00:5")).in(a<OwnMarches>()))) << m_oRobot.describeScreen();
}

TEST_F(OuterCityTest, NoCampCallsUntilATroopHasFought) {
    // The short wait lets the signs catch up by themselves; no event is posted after the marches
    // change below.
    const auto countSigns = [this] {
        m_oRobot.wait(0.2f);
        return m_oRobot.all(a<RaidSign>()).size();
    };
    const auto camps = findPlacesOf<WildNode>(
        [](const WildNode& wild) { return isWildBand(wild.getWildId()) && !wild.getIsOccupied(); });
    ASSERT_GT(camps.size(), 1U);
    m_oRobot.see<MapView>().showPoint(camps.front()->getPosition());
    const size_t all = countSigns();
    ASSERT_GT(all, 1U);
    const NodePlace goal = resolve(dynamic_cast<const WildNode&>(*camps.front()->getUserData()).getNodeId());
    const Ref<Marching> march = Marching::create();
    march->setTroopId(getMyCity()->getTroopArray().front()->getId());
    march->setLandId(5);
    // The march ends at the camp in view, written as 1000 * x + y: a camp at (17, 12) gives 17012.
    march->setActionPath(formatStr("15009,%d", 1000 * goal.x + goal.y));
    march->setIsBattling(true);
    DataModel::sharedInstance()->add(march);
    EXPECT_EQ(countSigns(), 0U);
    march->setIsGoingHome(true);
    EXPECT_EQ(countSigns(), all) << "he may choose the next one";
}

TEST_F(OuterCityTest, ACampsSignReckonsWithWhoeverWouldGoAlong) {
    for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray()) hero->setIsGroup(true);
    // A reference to the teams at home, not a copy: filling them further down changes the city
    // itself.
    auto& home = TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray();
    // Each team that has soldiers is cut to one and an empty one stays empty, so 120 becomes 1 and
    // 0 stays 0. That makes the first odds poor.
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray())
        for (const Ref<Team>& team : troop->getTeamArray()) team->setQuantity(team->getQuantity() > 0 ? 1 : 0);
    const Ref<WildNode> camp(
        findFirst(getMyCity()->getWildNodeArray(), [](const WildNode& wild) { return isWildBand(wild.getWildId()); }));
    Mission::setMissionPrimary({.id = kWinFirstBattle});
    // With a single camp left, a word found on any sign must be this camp's. The Ref keeps the
    // record alive through the erasing.
    std::erase_if(getMyCity()->getWildNodeArray(), [&camp](const Ref<WildNode>& other) { return other != camp; });
    post("event_refresh_wild");
    // Reckons afresh on each call, because the goer's strength depends on the soldiers at home at
    // that moment.
    const auto judge = [&camp] { return TranslateUI(OddsBar::judge(*findGoer(*camp), *camp, {}).word); };
    const std::string alone = judge();
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees(Sight(alone).in(a<RaidSign>())));
    for (const Ref<Team>& team : home) team->setQuantity(5000);
    // If both words were the same, the last check would pass even with a sign that never changed.
    ASSERT_NE(judge(), alone);
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees(Sight(judge()).in(a<RaidSign>()))) << "they are ready since a moment ago";
}

TEST_F(OuterCityTest, NothingLiesOnANameWhileATroopRidesPast) {
    const auto look = [this]() -> Node* {
        // The function may run several times, so marches of an earlier run are cleared before a
        // new one is added.
        DataModel::sharedInstance()->getMarchingArray().clear();
        enter();
        const auto march = Marching::create();
        march->setTroopId(getMyCity()->getTroopArray().front()->getId());
        march->setLandId(5);
        march->setActionPath("15009,19013");
        march->setActionSpeed(100);
        march->setMillisBegin(getMillisServer());
        DataModel::sharedInstance()->add(march);
        post("event_refresh_marching_troop");
        // The troop moves on between the steps, and the names must be apart at each of them, not
        // just at the start and the end.
        for (int step = 0; step < 12; ++step) {
            SCOPED_TRACE(step);
            m_oRobot.wait(1);
            expectNamesApart(m_oRobot);
            if (step == 5) leavePicture("ride");
        }
        return nullptr;
    };
    Mission::setMissionPrimary({.id = kWinFirstBattle});
    everywhere(m_oRobot, "ride", look, {.except = {a<CityMenuLayer>(), a<BottomBarLayer>()}});
}

TEST_F(OuterCityTest, TheGuideFindsTheNearestBand) {
    // Gives the band that the guide points at, or null if it won't show any. The refresh comes
    // first, so that the choice rests on the model as it is now.
    const auto getGuided = []() -> WildNode* {
        post("event_refresh_wild");
        if (!showThing(Thing::Robbers)) return nullptr;
        const Node* place = findThing(Thing::Robbers);
        return place != nullptr ? dynamic_cast<WildNode*>(place->getUserData()) : nullptr;
    };
    const auto march = Marching::create();
    march->setLandId(5);
    DataModel::sharedInstance()->add(march);
    EXPECT_EQ(getGuided(), nullptr) << "somebody marches";
    DataModel::sharedInstance()->getMarchingArray().clear();
    const Ref<WildNode> nearest(getGuided());
    ASSERT_NE(nearest, nullptr);
    EXPECT_EQ(nearest->getWildId(), 21);
    // The map's lower edge must rise above 50 to clear the banner, but not above the top of the
    // bottom bar, where a bare strip would show beneath the map.
    EXPECT_GT(map().getBoundingBox().y, 50) << "it lies higher, clear of the banner";
    EXPECT_LE(map().getBoundingBox().y, m_oRobot.see<BottomBarLayer>().getChildren().front()->getHeight());
    // The same camp with a higher wild id must lose its place to another band, so the guide weighs
    // strength and not only distance.
    nearest->setWildId(30);
    ASSERT_NE(getGuided(), nullptr);
    EXPECT_NE(getGuided(), nearest.get()) << "it has become too strong";
}

TEST_F(OuterCityTest, WhoeverChoosesABandSeesNoOtherSigns) {
    Mission::setMissionPrimary({.id = kWinThirdBattle});
    post("event_local_mission_is_change");
    post("event_refresh_outer_city_layer");
    ASSERT_TRUE(showThing(Thing::Robbers));
    m_oRobot.wait(1);
    EXPECT_EQ(m_oRobot.find("Trial tower"), nullptr);
    const auto isMeant = [](const WildNode& node) { return isWanted(node.getWildId()); };
    const size_t bands = findPlacesOf<WildNode>(isMeant).size();
    // At least as many, not exactly: the picture of a prize may appear elsewhere on the screen
    // too.
    EXPECT_GE(m_oRobot.all(picture("map/prize.png")).size(), bands);
    EXPECT_EQ(findThings(Thing::Robbers).size(), bands) << "the guide offers all of them, but Lord Varn's own camp";
    // The horses stand only at those wanted camps where the level says that the captain sleeps.
    const auto isSleeping = [](const WildNode& node) {
        return isWanted(node.getWildId()) && sleepsCaptain(node.getLevel());
    };
    EXPECT_EQ(m_oRobot.all(picture("guide/horses.png")).size(), findPlacesOf<WildNode>(isSleeping).size());
    leavePicture("choice");
    // With another mission the choice is over, and the names that were hidden for it must return.
    Mission::setMissionPrimary({.id = 17013});
    post("event_local_mission_is_change");
    m_oRobot.wait(1);
    EXPECT_NE(m_oRobot.find("Trial tower"), nullptr);
}

TEST_F(OuterCityTest, AHundredVisitsLeaveNothingBehind) {
    // The weak reference must be empty: the root layer that was left has to be destroyed within
    // 0.03 seconds, not merely taken off the stage. An ASSERT in here only leaves the lambda,
    // which is why the loop below asks HasFailure().
    const auto expectArrival = [this](const Weak<Node>& left, int root) {
        m_oRobot.wait(0.03f);
        ASSERT_EQ(getTagOfRootLayer(), root);
        ASSERT_FALSE(left);
    };
    const auto visitBoth = [&] {
        const Weak<Node> outer = stage().getRootLayer();
        tap(m_oRobot.find(kCastle));
        expectArrival(outer, iTAG_LAYER_INNER_CITY);
        const Weak<Node> inner = stage().getRootLayer();
        // The way back is tapped only after the region switch has reported that it is ready.
        ASSERT_TRUE(m_oRobot.until([] { return RegionSwitch::sm_bIsReady; }));
        m_oRobot.tap("My land");
        expectArrival(inner, iTAG_LAYER_OUTER_CITY);
    };
    // One round before measuring, so that what is loaded on the first visit doesn't count as
    // growth.
    visitBoth();
    const size_t before = getBytesHeld();
    // The limit allows 4,000,000 / 100 = 40,000 bytes for each round trip.
    for (int i = 0; i < 100 && !HasFailure(); ++i) visitBoth();
    // The server remembers what it was asked, and caches fill: a few kilobytes for each visit, and a megabyte for the
    // letters of whoever speaks in the chat meanwhile.
    EXPECT_LT(getBytesHeld(), before + 4'000'000);
}

TEST_F(OuterCityTest, WhoeverHasBeenWonJoinsAHeroByHimself) {
    constexpr int kHiredAxeman = 15023;
    constexpr int kHiredArcher = 15024;
    const auto countHeld = [](int prop) { return Backpack::sharedInstance()->getPropertyCount(prop); };
    const int axemen = countHeld(kHiredAxeman);
    const int archers = countHeld(kHiredArcher);
    for (const auto& [prop, count] : {std::pair{kHiredAxeman, 9}, {kHiredArcher, 7}}) {
        // Server and client each keep their own count. Both are raised here, as no message tells
        // the one about the other.
        lord().addProps(prop, count);
        Backpack::sharedInstance()->saveProperty(prop, count);
    }
    gatherSoldiers();
    // Back to the counts from before: the 9 and the 7 have left the bag, while what lay there
    // earlier is untouched.
    EXPECT_TRUE(
        m_oRobot.until([&] { return countHeld(kHiredAxeman) == axemen && countHeld(kHiredArcher) == archers; }));
    m_oRobot.await(containing("soldiers join "), 5);
}

TEST_F(OuterCityTest, WhoeverHasBeenWonIsReadyToFightWhileTheStrongestIsAway) {
    constexpr int kHiredArcher = 15024;
    constexpr int kArcher = 123040;
    const Ref<Troop> best = getStrongestTroop();
    const int before = countSoldiers(*best);
    const auto countHeld = [] { return Backpack::sharedInstance()->getPropertyCount(kHiredArcher); };
    const int held = countHeld();
    const int guards = countGuards()[kArcher];
    // While he marches nobody can join him, so the seven archers leave the bag for the guards at
    // home.
    best->setStatus(TroopStatus::Marching);
    lord().addProps(kHiredArcher, 7);
    Backpack::sharedInstance()->saveProperty(kHiredArcher, 7);
    gatherSoldiers();
    EXPECT_TRUE(m_oRobot.until([&] { return countHeld() == held; }));
    EXPECT_EQ(countGuards()[kArcher], guards + 7);
    m_oRobot.wait(1);
    // Once he stands again, the seven go on to him without another call of gatherSoldiers().
    best->setStatus(TroopStatus::Standing);
    EXPECT_TRUE(m_oRobot.until([&] { return countSoldiers(*best) == before + 7; })) << countSoldiers(*best);
    EXPECT_TRUE(m_oRobot.sees(containing("soldiers join"))) << "they have waited for him";
}

TEST_F(OuterCityTest, WhoeverIsRefusedStaysInTheBagAndKeepsNobodyElseFromComing) {
    constexpr int kHiredAxeman = 15023;
    constexpr int kHiredArcher = 15024;
    const auto countHeld = [](int prop) { return Backpack::sharedInstance()->getPropertyCount(prop); };
    const int axemen = countHeld(kHiredAxeman);
    const int archers = countHeld(kHiredArcher);
    // Only the client's bag is filled here. The server gets the archers alone, so it refuses the
    // axemen: their 9 must stay in the bag, and the archers must come through all the same.
    for (const auto& [prop, count] : {std::pair{kHiredAxeman, 9}, {kHiredArcher, 7}})
        Backpack::sharedInstance()->saveProperty(prop, count);
    // The world knows of no axemen.
    lord().addProps(kHiredArcher, 7);
    gatherSoldiers();
    EXPECT_TRUE(m_oRobot.until([&] { return countHeld(kHiredArcher) == archers; }));
    EXPECT_EQ(countHeld(kHiredAxeman), axemen + 9);
}

TEST_F(OuterCityTest, OnlyThoseWhomAGrownLordHadInHisBagStayThere) {
    constexpr int kHiredAxeman = 15023;
    const auto countHeld = [] { return Backpack::sharedInstance()->getPropertyCount(kHiredAxeman); };
    // Changes both sides by the same amount; a negative count takes away.
    const auto own = [&](int count) {
        lord().addProps(kHiredAxeman, count);
        Backpack::sharedInstance()->saveProperty(kHiredAxeman, count);
    };
    // Brings the bag to exactly 9 whatever it held: with 2 there, 7 are added. The login that
    // follows then finds these 9 as old stock.
    own(9 - countHeld());
    logIn("demo");
    ASSERT_EQ(countHeld(), 9);
    // Now 13 are held, 9 old and 4 new. Only the 4 may join, so the count settles at 9, and the
    // wait after it makes sure that no more follow.
    own(4);
    gatherSoldiers();
    EXPECT_TRUE(m_oRobot.until([&] { return countHeld() == 9; })) << countHeld();
    m_oRobot.wait(2);
    EXPECT_EQ(countHeld(), 9);
    // The old ones are gone, and the call with an empty bag lets that be noticed. The next 4 are
    // therefore all new and join down to 0; with the 9 still reckoned as old they would stay.
    own(-9);
    gatherSoldiers();
    own(4);
    gatherSoldiers();
    EXPECT_TRUE(m_oRobot.until([&] { return countHeld() == 0; })) << "he has called the old ones himself";
}

TEST_F(OuterCityTest, WhoeverIsHiredWhileTheConnectionIsLostComesLater) {
    constexpr int kHiredAxeman = 15023;
    const auto countHeld = [] { return Backpack::sharedInstance()->getPropertyCount(kHiredAxeman); };
    const int before = countHeld();
    lord().addProps(kHiredAxeman, 9);
    Backpack::sharedInstance()->saveProperty(kHiredAxeman, 9);
    // The call is made while the player is away, so nothing may leave the bag. It isn't repeated
    // later: coming back alone has to set the soldiers going.
    setAway(true);
    gatherSoldiers();
    m_oRobot.wait(2);
    EXPECT_EQ(countHeld(), before + 9);
    setAway(false);
    EXPECT_TRUE(m_oRobot.until([&] { return countHeld() == before; })) << countHeld();
}

TEST_F(OuterCityTest, WhoStopsRidersWithArchersHasTheirHorsesOnceHeHasSeenIt) {
    constexpr int kMarksman = 120140;
    constexpr int kHiredRider = 15025;
    raidGate(m_oWorld, lord(), kMarksman);
    ASSERT_GT(lord().countProps(kHiredRider), 0);
    // Asked again and again by until(), and each time it taps whichever of the buttons is showing,
    // so it leads through the fight and its result as well as checking the end.
    const auto isOver = [this] {
        for (const char* next : {"Skip", "Tap to go on", "Go on"}) {
            if (m_oRobot.sees(next)) m_oRobot.tap(next);
        }
        return lord().countProps(kHiredRider) == 0;
    };
    EXPECT_TRUE(m_oRobot.until(isOver, 60)) << "they join a hero: " << m_oRobot.describeScreen();
    // The server's count falls before its answer has reached the client, whose own bag is checked
    // next.
    m_oRobot.awaitReply();
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kHiredRider), 0);
}
