/*
 * Plays on the region map as Maren: moving about, changing lands, tapping places, following
 * marches, and the arrows, calls and flags that lead to a place. SetUp shows the map as the root
 * screen, and the tests then steer it through events, taps and the answers of a demo server. A
 * node id holds land, x and y, as 2121136 is land 2, cell 121, 136. The map asks the server for
 * what is in view, so most tests wait for answers after a move. ShownLand and the data model are
 * shared, and the map must follow them when events are posted.
 */
#include "localdb/Texts.h"
#include "map/BattleMapLayer.h"
#include "map/NodeRecord.h"

#include <set>

#include "base/Format.h"
#include "base/NodeId.h"
#include "base/Search.h"
#include "chat/ChatScreens.h"
#include "city/BottomBarLayer.h"
#include "city/CityMenuLayer.h"
#include "city/CityScreens.h"
#include "engine/controls/MenuItem.h"
#include "engine/render/Snapshot.h"
#include "engine/visuals/TileMap.h"
#include "localdb/NodeMgr.h"
#include "map/MapScreens.h"
#include "map/NodeCache.h"
#include "map/NodeLook.h"
#include "map/Tales.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/world/Coord.h"
#include "model/world/MarchInfo.h"
#include "model/world/Marching.h"
#include "model/world/Neighbours.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "model/world/WorldBoss.h"
#include "net/Notices.h"
#include "session/results/NextFight.h"
#include "session/results/Occupiers.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/NamesApart.h"
#include "tests/city/ScreenThere.h"
#include "uikit/Roots.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/MapView.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/TroopSprite.h"
#include "uikit/maps/WonderGate.h"

namespace {

using NodeInfo = NodeCache::NodeInfo;

/// Maren looks at the land around her castle.
class BattleMapTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        registerChatScreens();
        registerCityScreens();
        registerMapScreens();
        enter();
    }
    void TearDown() override {
        VarMgr::cache();
        DemoPlayer::TearDown();
    }

    void enter() {
        // The land is chosen first, as the map is built for the land that is set when it opens.
        ShownLand::sm_eLandType = 2;
        ASSERT_TRUE(showRoot("BattleMapLayer"));
        m_oRobot.wait(1.5f);
    }
    /// A grown lord's next wonder calls him on this map.
    void enterAsYoung() {
        // Set before entering, so that the new map is built for this level.
        getMyRole()->setLevel(kLastGuidedLevel);
        enter();
    }
    /// Of the player's first troop, as "121136,121146".
    static Ref<Marching> sendTroop(const std::string& path) {
        const auto march = Marching::create();
        march->setTroopId(getMyCity()->getTroopArray().front()->getId());
        march->setLandId(2);
        march->setActionPath(path);
        march->setActionSpeed(100);
        march->setMillisBegin(getMillisServer());
        DataModel::sharedInstance()->add(march);
        return march;
    }
    BattleMapLayer& map() { return dynamic_cast<BattleMapLayer&>(*stage().getRootLayer()); }
    MapView& view() { return *m_oRobot.find<MapView>(); }
    Point getShownCell() {
        // The bars cover parts of the window, so the cell is taken from the middle of what they
        // leave free.
        const Rect free = getFreeArea();
        const Point middle{free.x + free.width / 2, free.y + free.height / 2};
        // A cell is 100 wide once the factor is applied, and the map counts y from below while
        // cells count from above. A point at 12100, 10400 gives 121, 104 and so the cell 121, 136.
        const Point cell = view().getMap()->toNode(middle) * BMLayout::factor().value / 100;
        return {std::round(cell.x), std::round(240 - cell.y)};
    }
    /// What stands on a node, however far away.
    Node* findNode(int nodeId) { return m_oRobot.find(tagged({nodeId})); }
    void tapNode(int nodeId) {
        const NodePlace place = resolve(nodeId);
        // A place far from the view may have no node yet, so the map goes there first and gets
        // time to fill.
        map().locate({static_cast<float>(place.x), static_cast<float>(place.y)});
        m_oRobot.wait(0.5f);
        const Node* node = findNode(nodeId);
        ASSERT_NE(node, nullptr);
        m_oRobot.tap(node->toWorld(node->at(0.5f, 0.5f)));
    }
    /// The server tells of this node alone.
    void serve(const NodeInfo& node) {
        // The record is captured by value, because the answer is used long after this call has
        // returned.
        m_oServer.replace("getMapInfo", [node](args reply) {
            reply.mutable_getmapinfo()->set_operatestatus(iSUCCESS);
            *reply.mutable_getmapinfo()->add_nodeinfo() = node;
            return reply;
        });
        post("event_refresh_by_force");
        m_oRobot.wait(0.5f);
    }
    /// The first one that the tables know.
    static int findPlace(NodeType type, int additionRate = 0) {
        // Searches column by column from 10, 10 and gives the id on land 2, or 0 when nothing
        // fits. An additionRate of 0 accepts any.
        for (int x = 10; x < 240; ++x) {
            for (int y = 10; y < 240; ++y) {
                const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(x, y);
                const bool fits = place != nullptr && place->nodeType == type &&
                                  (additionRate == 0 || place->additionRate == additionRate);
                if (fits) return combine(2, x, y);
            }
        }
        return 0;
    }
    static size_t countParts(const Node& node) {
        // The node counts itself, then its children with all that they hold.
        size_t count = 1;
        for (const Ref<Node>& child : node.getChildren()) count += countParts(*child);
        return count;
    }
    static std::string pictureAt(Node* node) {
        const auto* sprite = dynamic_cast<const Sprite*>(node);
        return sprite != nullptr ? pictures().nameOf(*sprite->getFrame()) : "nothing";
    }
};

/// The record that a pop-up got; empty when none opened.
NodeInfo getOpened(const Robot& robot) {
    const auto* screen = robot.find<OpenedScreen>();
    const auto* node = screen != nullptr ? unbox<NodeInfo>(screen->getUserData()) : nullptr;
    // Without a pop-up the record is empty, so its id is 0 and a comparison with a real node fails
    // instead of crashing.
    return node != nullptr ? *node : NodeInfo();
}

}  // namespace

TEST_F(BattleMapTest, LooksLikeALandWherePeopleLive) {
    const auto look = [this]() -> Node* {
        // One of the player's troops is on its way to a village.
        constexpr int kSlow = 5;
        const auto& marches = DataModel::sharedInstance()->getMarchingArray();
        // This runs once for each reader, so the march of the first run is used again and not
        // added twice.
        const Ref<Marching> march = marches.empty() ? sendTroop("121136,119141") : marches.front();
        march->setActionSpeed(kSlow);
        // A ride takes distance * ratio * 1000 / speed milliseconds. 2100 therefore puts the troop
        // 2.1 cells along a way of about 5.4.
        march->setMillisBegin(getMillisServer() - static_cast<int64_t>(2100 * VarMgr::sm_fMarchingRatio / kSlow));
        // He has beaten his neighbours.
        const args land = ask("getMapInfo", {getMyRoleId(), 0, kHome});
        for (const auto& node : land.getmapinfo().nodeinfo()) beatenCities().insert(node.nodeid());
        enter();
        // Names can collide in one view and not in another, so they are checked at four places.
        for (const Point way : {Point{0, 0}, {2, 1}, {3, 3}, {-5, 1}}) {
            map().locate(getCell(kHome) + way);
            m_oRobot.wait(0.7f);
            expectNamesApart(m_oRobot);
        }
        map().locate(getCell(kHome));
        return nullptr;
    };
    everywhere(m_oRobot, "region", look, {.except = {a<MapView>(), a<CityMenuLayer>(), a<BottomBarLayer>()}});
}

/// In two lines its letters would be tiny.
TEST_F(BattleMapTest, WhatPeopleTellOfAThingIsReadInOneLine) {
    constexpr float kEdges = 32;
    for (const Reader& reader : getReaders()) {
        speak(reader.language);
        useDevice(reader.device);
        const float room = getRoomForNews().width - BMLayout::toUnits(kEdges);
        for (const auto& [kind, count] :
             {std::pair{"find", 6}, {"marvel", 9}, {"pasture", 3}, {"sight", 3}, {"mountains", 8}}) {
            for (int i = 0; i < 3 * count; ++i) {
                // Three tales for each number: i = 7 asks for number 2 with the second argument 2.
                const std::string words = TranslateUI(findTale(formatStr("%s_%d", kind, i / 3), 1 + i % 3));
                // The label has no width limit, so its width is that of the whole text in one
                // line.
                EXPECT_LE(Label::create(words, {.font = "Title", .size = 25})->getWidth(), room)
                    << reader.name << ": " << words;
            }
        }
    }
}

TEST_F(BattleMapTest, ANewcomerSeesHisCastleFirstAndLarge) {
    const float scale = view().getMap()->getScale();
    // The answer takes 3 seconds and the castle is looked for after about 2, so it must be there
    // without the server's help.
    m_oServer.delay("getMapInfo", 3000);
    Mission::setMissionPrimary({.id = kFindCastle});
    enter();
    m_oRobot.wait(0.5f);
    ASSERT_NE(findNode(kHome), nullptr) << "whatever the server still has to tell";
    EXPECT_GT(view().getMap()->getScale(), scale);
    EXPECT_EQ(findThing(Thing::MyCastle), nullptr) << "a tap would do nothing yet";
    // By now the answer has come, and the castle can be tapped.
    m_oRobot.wait(4);
    EXPECT_EQ(findThing(Thing::MyCastle), findNode(kHome));
}

TEST_F(BattleMapTest, EachLandHasItsOwnGroundAndVillages) {
    const int village = findPlace(NodeType::Village);
    const auto getGreen = [] {
        // How much greener than blue all is, on average.
        const Bitmap picture = takePicture();
        int64_t green = 0;
        // Four bytes make a pixel, the second being green and the third blue.
        for (size_t i = 0; i < picture.pixels.size(); i += 4) green += picture.pixels[i + 1] - picture.pixels[i + 2];
        // The sum is divided by the number of pixels, which is a quarter of the bytes. std::ssize
        // is signed, so an average below zero stays below zero.
        return green * 4 / std::ssize(picture.pixels);
    };
    std::vector<int64_t> greens;
    for (const auto& [land, picture] : {std::pair{1, "battle_village_15.png"}, {2, "battle_village_21.png"}}) {
        showLand(land);
        const NodePlace place = resolve(village);
        map().locate({static_cast<float>(place.x), static_cast<float>(place.y)});
        m_oRobot.wait(1.5f);
        // The same cell on two lands: the static tables give a village on both, but each land has
        // its own picture.
        EXPECT_STREQ(getNodeLook(combine(land, place.x, place.y), nullptr).picture, picture);
        greens.push_back(getGreen());
    }
    EXPECT_GT(greens[1], greens[0] + 30) << "snow is white";
}

TEST_F(BattleMapTest, NoTwoLandsLieAlike) {
    std::set<std::string> lies;
    for (const int land : {1, 2, 3}) {
        showLand(land);
        m_oRobot.wait(0.5f);
        const auto& ground = dynamic_cast<const TileMap&>(*view().getMap());
        std::string lie;
        for (float x = 0; x < 20; ++x) {
            // Half a cell is added to hit the middle of each, and 240 cells make the whole map.
            // The types of 400 cells are joined to one text per land.
            for (float y = 0; y < 20; ++y)
                lie += std::string(ground.getTypeAt(ground.at((100.5f + x) / 240, (100.5f + y) / 240))) + ",";
        }
        lies.insert(lie);
    }
    // Equal texts would fall together in the set.
    EXPECT_EQ(lies.size(), 3U);
}

TEST_F(BattleMapTest, ATakenVillageLeadsToItsWonderWhenItsLandIsSeen) {
    int village = 0;
    // One counter runs over all cells: 2410 is x = 10, y = 10. The loop ends with the first
    // village that is a gate to a wonder.
    for (int cell = 10 * 240; village == 0 && cell < 230 * 240; ++cell) {
        const int node = combine(2, cell / 240, cell % 240);
        const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(node);
        if (place != nullptr && place->nodeType == NodeType::Village && isGateToWonder(node)) village = node;
    }
    const Ref<BaseWonderLoc> wonder = findNearestWonder(village);
    ASSERT_NE(wonder, nullptr);
    NodeInfo seen;
    seen.set_nodeid(getNodeId(*wonder));
    seen.set_nodetype(wonder->getNodeType());
    // The map is told of the wonder beforehand, so that pointing at it doesn't depend on an answer
    // of the server.
    rememberPlace(seen);
    showLand(1);
    const auto isPointed = [] { return findThing(Thing::SoughtPlace) != nullptr; };
    // The arrow of the arrival must be gone, or it would be taken for the one that points at the
    // wonder.
    ASSERT_TRUE(m_oRobot.until([&] { return !isPointed(); }, 10)) << "at first he sees where he is";
    post("event_node_occupied", NodeOccupier{village, getMyRole()->getName()});
    m_oRobot.wait(2);
    EXPECT_FALSE(isPointed());
    showLand(2);
    // The event came while another land was shown. The goal must have been remembered until its
    // own land is seen.
    EXPECT_TRUE(m_oRobot.until(isPointed, 3));
    showLand(1);
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(isPointed()) << "it stands on the other land";
}

TEST_F(BattleMapTest, ATapTellsWhatStandsThere) {
    // Lets the pop-up of this name open as an OpenedScreen, from which getOpened() reads the
    // record that the map handed over.
    const ScreenThere nodes("NodeInfoLayer");
    const ScreenThere wonders("WonderInfoLayer");
    struct Place {
        int node;
        std::string name;
    };
    // The rate of 3 makes the ore a "Precious" one.
    const int ore = findPlace(NodeType::Diamond, 3);
    for (const auto& [node, name] : {Place{kOsric, "Osric's Hold"},
                                     {findPlace(NodeType::Village), "Village"},
                                     {ore, "Precious Diamond Ore"},
                                     {2050049, "River Throne"}}) {
        SCOPED_TRACE(name);
        tapNode(node);
        EXPECT_EQ(getOpened(m_oRobot).nodeid(), node);
        EXPECT_EQ(getOpened(m_oRobot).cityname(), name);
        closeScreen(m_oRobot.find<OpenedScreen>());
    }
    // The map must not take this drag for another tap on the last place.
    m_oRobot.drag({400, 500}, {300, 500});
    EXPECT_EQ(m_oRobot.find<OpenedScreen>(), nullptr) << "the last tap is over";
}

TEST_F(BattleMapTest, TheBossIsThereInTheEvening) {
    const ScreenThere pop("NodeInfoLayer");
    NodeInfo boss;
    boss.set_nodeid(kOsric);
    boss.set_nodetype(static_cast<int>(NodeType::WorldBoss));
    // The boss now stands where Osric's castle was, so both parts of this test tap the same node.
    serve(boss);
    WorldBoss::sm_bIsBossTime = false;
    const int64_t clicks = MenuItem::getActviteCount();
    tapNode(kOsric);
    EXPECT_EQ(pictureAt(findNode(kOsric)), "battle_boss_mammoth.png");
    m_oRobot.await(containing("The mammoth sleeps"), 1);
    boss.set_nodetype(8);
    serve(boss);
    tapNode(kOsric);
    m_oRobot.await(TranslateUI(Text::NothingToDoHere), 1);
    // Neither tap opens anything, but both must be counted.
    EXPECT_EQ(MenuItem::getActviteCount(), clicks + 2) << "the guide hears of both taps";
}

TEST_F(BattleMapTest, ANewViewIsFilledAndTheOldOneForgotten) {
    ASSERT_EQ(pictureAt(findNode(kTilda)), "battle_city_corvane_3013.png") << "a friend's, and grown";
    const auto countNodes = [this] { return m_oRobot.all(a<BuildSprite>()).size(); };
    EXPECT_GE(countNodes(), 4U);
    const size_t parts = countParts(*view().getMap());
    // The answers are slower than the drags, so requests for several views are under way at once.
    m_oServer.delay("getMapInfo", 2000);
    for (int i = 0; i < 12; ++i) m_oRobot.drag({600, 300}, {100, 300}, 0.15f);
    m_oRobot.wait(6);
    EXPECT_GT(getShownCell().x, 180);
    EXPECT_EQ(findNode(kTilda), nullptr);
    EXPECT_GE(countNodes(), 4U);
    // Twelve drags pass many places. If none were forgotten, the map would hold far more parts
    // than at first.
    EXPECT_LT(countParts(*view().getMap()), 2 * parts) << "what lies behind is forgotten";
    std::set<std::string> places;
    for (const args& request : m_oServer.getRequests()) {
        // insert tells whether the place is new to the set. Requests of other kinds are let
        // through.
        const bool isNew = !request.has_getmapinfo() || places.insert(request.getmapinfo().inputmeta(2)).second;
        EXPECT_TRUE(isNew) << request.getmapinfo().inputmeta(2) << " was asked for twice";
    }
    // The count is taken when the lambda is made, so a request that comes during the wait is
    // noticed.
    const auto expectQuiet = [this, asked = m_oServer.getRequests().size()] {
        m_oRobot.wait(5);
        EXPECT_EQ(m_oServer.getRequests().size(), asked) << "a map at rest asks nothing";
    };
    expectQuiet();
    // The friend's castle was forgotten on the way, so the map has to bring it back.
    post("event_locate_city_major");
    m_oRobot.wait(4);
    EXPECT_THAT(pictureAt(findNode(kTilda)), testing::StartsWith("battle_city_corvane"));
}

TEST_F(BattleMapTest, OthersLeadThePlayerToAPlace) {
    enterAsYoung();
    EXPECT_EQ(getShownCell(), (Point{121, 136}));
    const Node* castle = findNode(kHome);
    EXPECT_EQ(findThing(Thing::MyCastle), castle);

    post("event_locate_coord", int64_t{2060070});
    EXPECT_EQ(getShownCell(), (Point{60, 70}));
    EXPECT_EQ(findThing(Thing::MyCastle), nullptr);
    post("event_locate_coord", int64_t{2000239});
    // The view can't be centred on the edge: 0, 239 becomes 4, 235.
    EXPECT_EQ(getShownCell(), (Point{4, 235})) << "the land ends there";

    const Ref<Troop> troop = getMyCity()->getTroopArray().front();
    post("event_lcoate_troop", troop);
    // A troop at home is found in its city. Once it marches, the same event leads to the beginning
    // of its route.
    EXPECT_EQ(getShownCell(), (Point{121, 136}));
    const Ref<Marching> march = sendTroop("100100,100110");
    troop->setStatus(TroopStatus::Marching);
    post("event_refresh_marching_troop");
    post("event_lcoate_troop", troop);
    EXPECT_EQ(getShownCell(), (Point{100, 100}));
    EXPECT_TRUE(m_oRobot.sees(a<TroopSprite>()));
    EXPECT_NE(m_oRobot.find(picture("BattleMap/cross.png")), nullptr) << "with the route";
    tapNode(kOsric);
    EXPECT_EQ(m_oRobot.find(picture("BattleMap/cross.png")), nullptr) << "the player looks at something else";

    // Here no event of the march itself is posted; the refresh alone has to notice that it is
    // gone.
    DataModel::sharedInstance()->remove(march.get());
    post("event_refresh_by_force");
    EXPECT_EQ(m_oRobot.find<TroopSprite>(), nullptr) << "it came home while the connection was lost";
}

TEST_F(BattleMapTest, WhoeverIsLedToAPlaceSeesWhichOneItIs) {
    enterAsYoung();
    const Sight arrow = picture("march/goal.png");
    const auto isPointedAt = [&](int nodeId) {
        const Node* place = findNode(nodeId);
        const Node* pointer = m_oRobot.find(arrow);
        if (place == nullptr || pointer == nullptr) return false;
        // Only the horizontal middles are compared, because the arrow floats above its place.
        return std::abs(getAreaInWindow(*place).x + getAreaInWindow(*place).width / 2 - getAreaInWindow(*pointer).x -
                        getAreaInWindow(*pointer).width / 2) < 40;
    };
    m_oRobot.wait(6);
    EXPECT_EQ(m_oRobot.find(arrow), nullptr) << "it goes by itself";
    NodeInfo camp;
    camp.set_nodeid(combine(2, 118, 130));
    camp.set_nodetype(static_cast<int>(NodeType::RebelCamp));
    NodeInfo home;
    home.set_nodeid(kHome);
    home.set_nodetype(static_cast<int>(NodeType::Village));
    // The server tells only of what is near.
    m_oServer.replace("getMapInfo", [=](args reply) {
        // Goes by the x of the place asked for, so a view around x = 30 gets an empty answer. The
        // camp at 118 is near the home at 121.
        const bool isNear = std::abs(resolve(std::stoi(reply.getmapinfo().inputmeta(2))).x - resolve(kHome).x) < 20;
        reply.mutable_getmapinfo()->set_operatestatus(iSUCCESS);
        for (const NodeInfo& node : {home, camp})
            if (isNear) *reply.mutable_getmapinfo()->add_nodeinfo() = node;
        return reply;
    });
    // Far from home the camp isn't known, so the map must find it by asking before it can lead
    // there.
    map().locate({30, 30});
    m_oRobot.wait(1);
    post("event_locate_rebels");
    m_oRobot.wait(1);
    EXPECT_EQ(getShownCell(), (Point{118, 130}));
    EXPECT_TRUE(isPointedAt(camp.nodeid()));
    post("event_locate_city_major");
    EXPECT_TRUE(isPointedAt(kHome));
    const Ref<Troop> troop = getMyCity()->getTroopArray().front();
    troop->setNodeId(camp.nodeid());
    post("event_lcoate_troop", troop);
    EXPECT_TRUE(isPointedAt(camp.nodeid()));
    // The arrow moved from place to place; no second one was added.
    EXPECT_EQ(m_oRobot.all(arrow).size(), 1U);
}

TEST_F(BattleMapTest, TheCallOfAPlaceIsReadEverywhere) {
    const auto look = [this]() -> Node* {
        enter();
        m_oRobot.wait(3);
        expectNamesApart(m_oRobot);
        return nullptr;
    };
    everywhere(m_oRobot, "goal", look, {.except = {a<MapView>(), a<CityMenuLayer>(), a<BottomBarLayer>()}});
}

TEST_F(BattleMapTest, OnePlaceCallsThePlayerWhileHisTroopIsAtHome) {
    enterAsYoung();
    // A call shows one of three words, depending on how hard the fight would be, so all three are
    // counted.
    const auto countCalls = [this] {
        size_t calls = 0;
        for (const Text word : {Text::EasyWin, Text::Win, Text::CostlyWin})
            calls += m_oRobot.all(TranslateUI(word)).size();
        return calls;
    };
    m_oRobot.wait(3);
    ASSERT_EQ(countCalls(), 1U);
    expectNamesApart(m_oRobot);
    EXPECT_TRUE(m_oRobot.sees("Maren's Rest")) << "he still sees where he is";
    const ScreenThere card("NodeInfoLayer");
    m_oRobot.tap(containing("+10%"));
    const NodeInfo village = getOpened(m_oRobot);
    EXPECT_EQ(NodeType{village.nodetype()}, NodeType::Village);
    closeScreen(m_oRobot.find<OpenedScreen>());
    NodeInfo camp = village;
    // One cell from the city, and so nearer than the village that calls.
    camp.set_nodeid(combine(2, 121, 137));
    camp.set_nodetype(static_cast<int>(NodeType::RebelCamp));
    camp.set_halllevel(1);
    NodeInfo home = getHomeRecord();
    home.set_citystatus(0);
    m_oServer.replace("getMapInfo", [=](args reply) {
        reply.mutable_getmapinfo()->set_operatestatus(iSUCCESS);
        for (const NodeInfo& node : {village, camp, home}) *reply.mutable_getmapinfo()->add_nodeinfo() = node;
        return reply;
    });
    post("event_refresh_by_force");
    m_oRobot.wait(3);
    EXPECT_EQ(countCalls(), 1U) << "a camp is nearer, but calls nobody";
    EXPECT_TRUE(showEasyGoal());
    m_oRobot.wait(1);
    EXPECT_EQ(getShownCell(), getCell(camp.nodeid())) << "who asks for an easier goal is led there";
    sendTroop("121136,121146");
    m_oRobot.wait(3);
    // Once the first troop is out, no place calls any more.
    EXPECT_EQ(countCalls(), 0U) << "he waits for those who are out";
}

TEST_F(BattleMapTest, TheFlagOverAWonPlaceRisesBeforeHisEyes) {
    constexpr int kVillage = 2'127'140;
    map().locate(getCell(kVillage));
    m_oRobot.wait(1);
    const auto isRaised = [this] {
        // Places have small flags of the same picture. The one that is being raised is more than
        // twice its normal size.
        return std::ranges::any_of(m_oRobot.all(picture("map/flag_1.png")),
                                   [](const Node* flag) { return flag->getScale() > 2; });
    };
    const ScreenThere covers("LocateLayer");
    // While this page covers the map, the flag has to wait and must not rise unseen.
    const Weak<Node> page = openScreen("LocateLayer");
    changeOccupier({kVillage, getMyRole()->getName(), ""});
    m_oRobot.wait(1);
    EXPECT_FALSE(isRaised()) << "he looks at something else";
    closeScreen(page.get());
    m_oRobot.wait(1);
    EXPECT_TRUE(isRaised());
    // The show ends by itself.
    m_oRobot.wait(6);
    EXPECT_FALSE(isRaised());
}

TEST_F(BattleMapTest, TheFlagComesDownOnceFromWhatThePlayerLoses) {
    constexpr int kVillage = 2'127'140;
    constexpr int kOre = 2'118'117;
    m_oServer.replace("getMapInfo", [=](args reply) {
        reply.mutable_getmapinfo()->set_operatestatus(iSUCCESS);
        for (const auto& [id, type] : {std::pair(kVillage, NodeType::Village), {kOre, NodeType::Diamond}}) {
            NodeInfo& node = *reply.mutable_getmapinfo()->add_nodeinfo();
            node.set_nodeid(id);
            node.set_nodetype(static_cast<int>(type));
            node.set_occupyname("Maren");
        }
        return reply;
    });
    post("event_refresh_by_force");
    // Gives the number of flags and of "Lost:" messages just after the event. Two events for one
    // place must still give one flag.
    const auto countFalling = [this](int nodeId) {
        // Who gives a place up hears of it again when his troop leaves.
        post("event_rm_occupy_info", nodeId);
        post("event_rm_occupy_info", nodeId);
        m_oRobot.wait(0.1f);
        const auto flags = m_oRobot.all(picture(formatStr("map/flag_%d.png", static_cast<int>(getMyHouse())))).size();
        const auto losses = m_oRobot.all(containing("Lost:")).size();
        // Flag and message go before the next place is counted.
        m_oRobot.wait(4);
        return std::pair(flags, losses);
    };
    for (const int place : {kVillage, kOre}) {
        map().locate(getCell(place));
        m_oRobot.wait(1);
        EXPECT_EQ(countFalling(place), std::pair(1UL, 0UL)) << "he gave it up himself";
        // The server still names Maren as the occupier, so the place is hers again before Osric
        // takes it.
        post("event_refresh_by_force");
        m_oRobot.wait(1);
        changeOccupier({place, "Osric", ""});
        m_oRobot.wait(0.1f);
        // A village taken by another is reported as lost; the ore isn't.
        EXPECT_EQ(m_oRobot.all(containing("Lost:")).size(), place == kVillage ? 1U : 0U);
        m_oRobot.wait(4);
    }
    // The same cell as the ore, but on land 3. Nothing may fall on the land that is shown.
    EXPECT_EQ(countFalling(combine(3, 118, 117)), std::pair(0UL, 0UL)) << "that lies in another land";
}

TEST_F(BattleMapTest, ATroopThatIsntSeenCannotBeCalledBack) {
    const ScreenThere cap("TroopCapLayer");
    const Ref<Troop> troop = getMyCity()->getTroopArray().front();
    const Ref<Marching> march = sendTroop("121136,121146");
    // The ride of 10 cells at speed 100, in milliseconds.
    const auto whole = static_cast<int64_t>(10 * VarMgr::sm_fMarchingRatio * 1000 / 100);
    for (const bool arrives : {true, false}) {
        // Begins the ride so long ago that 2 seconds are left. After the first second the troop
        // still rides; then it either arrives or is hidden by the change of land, and its buttons
        // must close both times.
        march->setMillisBegin(getMillisServer() - whole + 2000);
        post("event_refresh_marching_troop");
        post("event_show_route_ex", troop->getId());
        ASSERT_NE(m_oRobot.find<OpenedScreen>(), nullptr);
        const Point before = m_oRobot.find<OpenedScreen>()->getPosition();
        m_oRobot.wait(1);
        EXPECT_NE(m_oRobot.find<OpenedScreen>()->getPosition(), before) << "they ride along with him";
        arrives ? m_oRobot.wait(3) : (void)showLand(1);
        EXPECT_EQ(m_oRobot.find(picture("BattleMap/cross.png")), nullptr);
        EXPECT_EQ(m_oRobot.find<OpenedScreen>(), nullptr);
    }
}

TEST_F(BattleMapTest, WhoeverRidesGoesAroundACastleThatTheMapTellsOfLater) {
    const Ref<Marching> march = sendTroop("100100,100110");
    march->setActionSpeed(1);
    // At speed 1 this is 5 of the 10 cells, so the rider is near 100, 105 and has enough way left.
    march->setMillisBegin(getMillisServer() - static_cast<int64_t>(5000 * VarMgr::sm_fMarchingRatio));
    post("event_refresh_marching_troop");
    const auto findRider = [&] {
        const Rect rider = m_oRobot.find<TroopSprite>()->getBoundingBox();
        // The same reckoning as in getShownCell(), but with the fraction kept, as the distance
        // matters here.
        const Point place =
            Point{rider.x + rider.width / 2, rider.y + rider.height / 2} * BMLayout::factor().value / 100;
        return Point{place.x, 240 - place.y};
    };
    m_oRobot.wait(0.1f);
    // The castle is put on the cell nearest to the rider, in the middle of a route that was
    // planned without it.
    const Point castle{std::round(findRider().x), std::round(findRider().y)};
    ASSERT_LT((findRider() - castle).length(), 0.8f);
    NodeInfo place;
    place.set_nodeid(combine(2, static_cast<int>(castle.x), static_cast<int>(castle.y)));
    place.set_nodetype(static_cast<int>(NodeType::City));
    rememberPlace(place);
    m_oRobot.wait(1.1f);
    EXPECT_GT((findRider() - castle).length(), 1);
}

TEST_F(BattleMapTest, NobodyIsLedToATroopThatIsGone) {
    const auto march = Marching::create();
    march->setTroopId(1);
    march->setLandId(2);
    // The attack is due in a minute, so it counts as the next fight, but it has no path on which
    // its troop could be shown.
    march->setActionType(ActionType::Attack);
    march->setMillisEnd(getMillisServer() + 60'000);
    DataModel::sharedInstance()->add(march);
    ASSERT_NE(findNextFight(), nullptr);
    const Point before = getShownCell();
    showNextFight();
    m_oRobot.wait(0.5f);
    // The map stays where it was and doesn't jump to a meaningless place.
    EXPECT_EQ(getShownCell(), before);
}

TEST_F(BattleMapTest, LandsAreExchangedInPlace) {
    ASSERT_NE(findNode(kOsric), nullptr);
    const Ref<Marching> march = sendTroop("121136,121146");
    post("event_refresh_marching_troop");
    post("event_show_route", march->getTroopId());
    EXPECT_TRUE(isThingThere(Thing::SettingOut));
    ASSERT_TRUE(showLand(1));
    EXPECT_FALSE(isThingThere(Thing::SettingOut)) << "they leave a gate of another land";
    m_oRobot.wait(1);
    EXPECT_EQ(findNode(kOsric), nullptr);
    // One million less is the same cell on land 1.
    EXPECT_NE(findNode(kOsric - 1'000'000), nullptr);
    const Point middle = getCoordFromPosiEx(view().getShownPoint(), BMLayout::factor().value);
    // The map must have asked for the middle of the view on the new land, not for the old one.
    const int asked = combine(1, static_cast<int>(middle.x), static_cast<int>(middle.y));
    EXPECT_EQ(m_oServer.getRequests().back().getmapinfo().inputmeta(2), std::to_string(asked));
    // The city now stands on land 2 while land 1 is shown, so the map has to change the land as
    // well as the place.
    getMyCity()->setNodeId(2131136);
    post("event_refresh_move_my_city", 2131136);
    EXPECT_EQ(getShownCell(), (Point{131, 136}));
    EXPECT_EQ(ShownLand::sm_eLandType, 2) << "the city stands there";
}

TEST_F(BattleMapTest, ThoseWhoSetOutAreStillFollowedAfterAPage) {
    const Ref<Marching> march = sendTroop("121136,121146");
    post("event_refresh_marching_troop");
    post("event_show_route", march->getTroopId());
    ASSERT_TRUE(view().isFollowing());
    // Held by a reference until it is closed, while it covers the map.
    const Ref<Node> page(openScreen(make<Layer>(), {.covers = true}));
    m_oRobot.wait(1);
    closeScreen(page.get());
    m_oRobot.wait(1);
    EXPECT_TRUE(view().isFollowing());
}

TEST_F(BattleMapTest, WhoeverSetsOutAgainstHisCityIsFollowedUntilHeLooksElsewhere) {
    const Point home = getCell(kHome);
    const auto march = MarchInfo::create();
    march->setRoleId(8);
    march->setLandId(2);
    // Written as 1000 * x + y: with the city at 121, 136 the path is "121148,121136", 12 cells
    // straight towards it.
    march->setActionPath(formatStr("%.0f,%.0f", 1000 * home.x + home.y + 12, 1000 * home.x + home.y));
    march->setActionSpeed(100);
    march->setMillisBegin(getMillisServer());
    DataModel::sharedInstance()->getMarchInfoArray().push_back(march);
    post("event_reload_march_info");
    m_oRobot.wait(1);
    EXPECT_FALSE(view().isFollowing()) << "it begins out of his sight";
    // Now the beginning of the march is in view, one cell from the middle, and the map starts to
    // follow.
    map().locate(home + Point{0, 11});
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(view().isFollowing());
    // A small drag by the player is enough to end the following, and it must not start again by
    // itself.
    m_oRobot.drag({300, 500}, {340, 500}, 0.2f);
    m_oRobot.wait(1);
    EXPECT_FALSE(view().isFollowing()) << "he has seen it";
}

TEST_F(BattleMapTest, LeavesNothingBehindWhileTheServerThinks) {
    // Weak, so the test itself doesn't keep the map alive.
    const Weak<Node> left = &map();
    m_oServer.delay("getMapInfo", 2000);
    post("event_refresh_by_force");
    m_oRobot.wait(1);
    // The map is replaced one second before the answer comes. Neither the open request nor its
    // late answer may hold the old map, so it must be gone afterwards.
    ASSERT_TRUE(showRoot("QuickLoginLayer"));
    m_oRobot.wait(3);
    EXPECT_FALSE(left);
}
