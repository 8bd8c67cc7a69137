/*
 * Checks what the map shows of marching troops: the figure on its way, the route ahead of it, the
 * bends it seems to ride and the ground it prefers, and with them the conversions between cells
 * and points, the nodes in view and who may march where. The march tests share a clock that the
 * robot moves, so a figure's place follows from the time since its march began. The tests of
 * SeenWay and RidingGround are plain geometry and need no fixture.
 */
#include <gmock/gmock.h>

#include "base/BMClock.h"
#include "base/NodeId.h"
#include "engine/visuals/TileMapFile.h"
#include "localdb/NodeMgr.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/social/MessageCentre.h"
#include "net/Notices.h"
#include "tests/PackageTest.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/RidingGround.h"
#include "uikit/maps/SeenWay.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/TroopSprite.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

/// The server's clock is the robot's. A march of speed 1000 takes a second for each cell.
class MarchTest : public PackageTest {
protected:
    void SetUp() override {
        PackageTest::SetUp();
        VarMgr::sm_fMarchingRatio = 1000;
        // The clock now calls into this fixture, so TearDown() has to reset it before the fixture
        // is gone.
        BMClock::sharedInstance().setDeviceClock([this] { return m_oRobot.getMillis(); });
        DataModel::createInstance();
    }
    void TearDown() override {
        MessageCentre::purge();
        Toast::forgetShown();
        DataModel::purge();
        BMClock::sharedInstance().reset();
        PackageTest::TearDown();
    }

    // A march that set out millisPassed ago: with 1000 at speed 1000 it has already covered one
    // cell.
    MarchWay wayOf(std::vector<Point> path, int64_t millisPassed = 0, int speed = 1000) const {
        return {std::move(path), speed, m_oRobot.getMillis() - millisPassed};
    }
    static Point onMap(float x, float y) { return getPosiFromCoord({x, y}, BMLayout::factor().value); }
};

}  // namespace

TEST_F(MarchTest, FiguresAreWhereTheServerHasThem) {
    int arrivals = 0;
    // Four cells, none between the two equal points, then two: six seconds in all. One has passed
    // at the start, which puts the figure at (3, 2).
    const std::vector<Point> path = {{2, 2}, {6, 2}, {6, 2}, {6, 4}};
    const auto figure = createMarch(wayOf(path, 1000), kGreen, {scene(), [&arrivals] { ++arrivals; }});
    scene()->add(figure);
    m_oRobot.wait(0.02f);
    // A cell is 100 points wide, so 0.02 seconds of riding move the figure by about 2, which the
    // tolerance lets through.
    EXPECT_NEAR(figure->getPosition().x, onMap(3, 2).x, 3);
    // The program was away for a while.
    m_oRobot.setMillis(m_oRobot.getMillis() + 4000);
    m_oRobot.wait(0.02f);
    EXPECT_NEAR(figure->getPosition().x, onMap(6, 0).x, 0.01f);
    EXPECT_NEAR(figure->getPosition().y, onMap(6, 3).y, 5);
    EXPECT_EQ(arrivals, 0);
    // Past six seconds it reports its arrival once and leaves the scene by itself.
    m_oRobot.wait(1);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(figure->getParent(), nullptr);
}

TEST_F(MarchTest, NothingShowsOfMarchesWithoutAWay) {
    // In turn: a single point, two points on one spot, a way of 2000 milliseconds that ended one
    // ago, a march without speed, and no points at all.
    const MarchWay ways[] = {wayOf({{1, 1}}), wayOf({{1, 1}, {1, 1}}), wayOf({{1, 1}, {3, 1}}, 2001),
                             wayOf({{1, 1}, {3, 1}}, 0, 0), wayOf({})};
    for (const MarchWay& way : ways) {
        EXPECT_EQ(createMarch(way, kGreen), nullptr);
        EXPECT_EQ(createRoute(way), nullptr);
    }
}

TEST_F(MarchTest, FiguresLookWhereTheyGo) {
    // Down the map is a growing y. Only the signs of the way count, not its slope: (-9, 1) is "ld"
    // though it goes almost straight to the left.
    const std::tuple<Point, const char*> ways[] = {{{1, 0}, "r"},  {{1, 2}, "dr"},   {{0, 1}, "d"},  {{-9, 1}, "ld"},
                                                   {{-1, 0}, "l"}, {{-1, -1}, "ul"}, {{0, -1}, "u"}, {{1, -9}, "ru"}};
    for (const auto& [way, name] : ways) {
        const Point from{5, 5};
        EXPECT_EQ(getAnimHero(from, from + way)->getFrames(),
                  getSheetAnimation(std::string("anim_hero_") + name)->getFrames())
            << name;
    }
}

TEST_F(MarchTest, WhoeverRidesAlmostStraightDownTheMapLooksThere) {
    MarchWay way = wayOf({{5, 5}, {5, 15}}, 500);
    // Between the bends the rider drifts 0.1 to the left over nine rows. By the signs alone that
    // would be "ld"; he is expected to look down, as the march itself goes.
    way.bends = {{5.5f, 5.5f}, {5.4f, 14.5f}};
    const Sprite* rider = scene()->add(createMarch(way, kGreen));
    m_oRobot.wait(0.02f);
    EXPECT_THAT(getAnimHero({5, 5}, {5, 15})->getFrames(), testing::Contains(rider->getFrame()));
}

TEST_F(MarchTest, RoutesShowWhatLiesAhead) {
    // Three seconds in, the march is at (5, 2). Ahead lie one cell to the corner, centred on 5.5
    // and 100 long, and three cells down, centred on 3.5 and 300 long. What has been ridden is
    // left out.
    const auto route = createRoute(wayOf({{2, 2}, {6, 2}, {6, 5}}, 3000));
    std::vector<std::pair<Point, float>> segments;
    for (const Ref<Node>& part : route->getChildren()) segments.emplace_back(part->getPosition(), part->getWidth());
    ASSERT_EQ(segments.size(), 3U);
    EXPECT_EQ(segments[0], std::pair(onMap(5.5f, 2), 100.0f));
    EXPECT_EQ(segments[1], std::pair(onMap(6, 3.5f), 300.0f));
    EXPECT_EQ(route->getChildren()[1]->getRotation(), 90);
    EXPECT_EQ(segments[2].first, onMap(6, 5)) << "the cross";
}

TEST(SeenWayTest, BendsWhileTheMarchGoesStraight) {
    const SeenWay way({{0, 0}, {10, 0}}, {{0, 0}, {0, 10}, {10, 10}});
    // The share of the way counts, not the distance: 2.5 of 10 is a quarter, and a quarter of the
    // 20 along the bends ends at (0, 5). Past the end the place stays at the last point.
    EXPECT_EQ(way.find(2.5f).place, (Point{0, 5}));
    EXPECT_EQ(way.find(7.5f).place, (Point{5, 10}));
    // The index of the bend that comes next, here the last of three.
    EXPECT_EQ(way.find(7.5f).next, 2U);
    EXPECT_EQ(way.find(11).place, (Point{10, 10}));
}

namespace {

/// Open country of 30 × 30 tiles, and ways that are as the picture of a land calls them.
class Country {
public:
    Country() {
        m_oMap.columns = kSide;
        m_oMap.rows = kSide;
        m_oMap.layers.push_back({std::vector<uint32_t>(kSide * kSide), 1});
    }
    // Each call takes a fresh number from 1 up, as 0 is the untouched ground. Tiles lie row after
    // row, and x and y must be below kSide, for nothing checks them.
    void put(const char* type, int x, int y) {
        const auto number = static_cast<uint32_t>(m_oMap.types.size() + 1);
        m_oMap.types[number] = type;
        m_oMap.layers[0].tiles[static_cast<size_t>(y * kSide + x)] = number;
    }
    // Builds the ground anew for each ride, so whatever was put down before the call counts.
    std::vector<Point> ride(Point from, Point to, const RidingGround::FindObstacle& find = noObstacle) const {
        return RidingGround(m_oMap).findWay(from, to, find);
    }

    static constexpr int kSide = 30;

private:
    static Obstacle noObstacle(int, int) { return Obstacle::None; }

    TileMapFile m_oMap;
};

// Adds up the legs; a way of fewer than two points has length 0.
float getLength(const std::vector<Point>& way) {
    float length = 0;
    for (size_t i = 1; i < way.size(); ++i) length += (way[i] - way[i - 1]).length();
    return length;
}

}  // namespace

TEST(RidingGroundTest, WhoeverSetsOutRidesTowardHisGoalAtOnce) {
    const Point home{15, 15};
    for (const Point way :
         {Point{6, 0}, {6, 6}, {0, 6}, {-6, 6}, {-6, 0}, {-6, -6}, {0, -6}, {6, -6}, {0, -2}, {2, 0}, {1, 9}}) {
        SCOPED_TRACE(testing::Message() << way.x << ", " << way.y);
        const std::vector<Point> ride = Country().ride(home, home + way);
        // The ride may begin and end up to a cell off the given points, which is why it can be
        // shorter than the straight line but must not be longer.
        EXPECT_LT((ride.front() - home).length(), 1);
        EXPECT_LT((ride.back() - home - way).length(), 1);
        EXPECT_LE(getLength(ride), way.length()) << "that is a detour";
    }
}

TEST(RidingGroundTest, ABrookIsCrossedOnItsBridge) {
    Country country;
    // The brook runs through all 30 rows, so there is no way around it; row 11 alone carries the
    // bridge. Whoever is within column 15 must be near 11.5, the middle of that row.
    for (int y = 0; y < Country::kSide; ++y) country.put(y == 11 ? "way_5_10" : "way_5_0", 15, y);
    for (const Point& place : country.ride({11, 15}, {20, 15})) {
        if (place.x > 15 && place.x < 16) EXPECT_NEAR(place.y, 11.5f, 0.1f);
    }
}

TEST(RidingGroundTest, ARoadIsWorthASmallDetour) {
    Country country;
    for (int x = 0; x < Country::kSide; ++x) country.put("way_0_10", x, 13);
    const std::vector<Point> ride = country.ride({6, 15}, {24, 15});
    // The straight way is 18 cells along row 15. The ride must be on the middle of the road
    // halfway, and may pay less than two cells for it.
    EXPECT_TRUE(std::ranges::any_of(ride, [](Point place) { return place == Point{15, 13.5f}; }));
    EXPECT_LT(getLength(ride), 20);
}

TEST(RidingGroundTest, NobodyRidesThroughAnotherLordsCastle) {
    for (const Point castle : {Point{15, 15}, {15, 16}, {16, 14}}) {
        const std::vector<Point> ride = Country().ride({8, 15}, {23, 15}, [castle](int x, int y) {
            return castle == Point(static_cast<float>(x), static_cast<float>(y)) ? Obstacle::Tall : Obstacle::None;
        });
        // The ride's points alone could lie clear on both sides of the castle while the leg
        // between them cuts through, so each leg is checked at every tenth.
        for (size_t i = 1; i < ride.size(); ++i) {
            for (float share = 0; share < 1; share += 0.1f)
                EXPECT_GT((ride[i - 1] + (ride[i] - ride[i - 1]) * share - castle).length(), 0.95f);
        }
        EXPECT_LT(getLength(ride), 17) << "that is no detour to the next land";
    }
}

TEST_F(MarchTest, TroopsShowTheirRouteWhenTapped) {
    const auto troop = Troop::create();
    troop->setId(77);
    troop->setNodeId(2'005'005);
    std::vector<int64_t> routes;
    observe(scene(), "event_show_route_ex", [&routes](int64_t id) { routes.push_back(id); });
    // At a hundredth of the usual speed the figure is still by its first cell when it is tapped.
    const MarchWay way{.path = {{3, 237}, {9, 237}}, .speed = 10, .millisBegin = m_oRobot.getMillis()};
    auto* figure = scene()->add(TroopSprite::create(troop, way));
    ShownLand::sm_eLandType = 1;
    m_oRobot.tap(onMap(3, 237));
    EXPECT_EQ(routes, (std::vector<int64_t>{77}));
    // The tap also turns the shown land from 1 to 2, the land in the troop's node 2'005'005.
    EXPECT_EQ(ShownLand::sm_eLandType, 2);
    EXPECT_FALSE(figure->isTapped());
    m_oRobot.drag(onMap(3, 237), onMap(4, 237));
    EXPECT_EQ(routes.size(), 1U);
}

TEST_F(MarchTest, PositionsBecomeTheNearestCell) {
    // At factor 1 a cell is 100 points and rows count from the top: 24000 is row 0 and 0 is row
    // 240. So 360 is nearest to column 4 and 340 to column 3. The last case goes to points and
    // back at another factor.
    const std::tuple<Point, float, Point> cases[] = {{{360, 24000}, 1, {4, 0}},
                                                     {{340, 0}, 1, {3, 240}},
                                                     {{-260, 100}, 1, {-2, 239}},
                                                     {getPosiFromCoord({17, 30}, 1.2f), 1.2f, {17, 30}}};
    for (const auto& [position, factor, coord] : cases) EXPECT_EQ(getCoordFromPosiEx(position, factor), coord);
}

TEST_F(MarchTest, TheServerIsToldWhichOwnNodesAreInView) {
    ShownLand::sm_eLandType = 3;
    const auto city = City::create();
    city->setNodeId(1'010'010);
    struct Case {
        int node;
        TroopType type;
        TroopStatus status;
    };
    // Seen from (10, 10), four columns and six rows away are in view, five columns are not. The
    // last troop stands next to the city and is still left out: an ungrouped one counts while it
    // marches, not while it stands.
    const Case troops[] = {{1'006'004, TroopType::Formed, TroopStatus::Standing},
                           {1'014'016, TroopType::Ungrouped, TroopStatus::Marching},
                           {1'015'010, TroopType::Formed, TroopStatus::Standing},
                           {1'010'011, TroopType::Ungrouped, TroopStatus::Standing}};
    for (const Case& c : troops) {
        const auto troop = Troop::create();
        troop->setNodeId(c.node);
        troop->setType(c.type);
        troop->setStatus(c.status);
        city->getTroopArray().push_back(troop);
    }
    DataModel::sharedInstance()->getCityArray().push_back(city);
    // The ids carry the shown land 3 in place of their own 1, and the city's stands among the
    // troops' in ascending order.
    EXPECT_EQ(getViewIds({10, 10}), "3006004:3010010:3014016");
    EXPECT_EQ(getViewIds({100, 100}), "");
}

TEST_F(MarchTest, WondersAreHeldFromTheirOwnGround) {
    const auto onGround = [](int x) { return NodeMgr::sharedInstance().canAttackWonder(x / 240, x % 240); };
    // Looks for the first cell that counts as a wonder's ground, so that the cases hold wherever
    // it lies. Cells are numbered column by column, 240 to each.
    int cell = 0;
    while (cell < 240 * 240 && !onGround(cell)) ++cell;
    const int x = cell / 240;
    const int y = cell % 240;
    struct Case {
        int target;
        int action;
        int from;
        int to;
        bool isAllowed;
    };
    // From a wonder's ground, 3 and 4 cells off, a distance of 5, is allowed and 6 is too far.
    // From (1, 1) even the next cell is refused. Action 3 on target 3 doesn't mind the distance,
    // and target 11 may even lie in another land, which target 2 may not.
    const Case cases[] = {
        {3, 1, combine(1, x, y), combine(1, x + 3, y + 4), true}, {3, 1, combine(1, x, y), combine(1, x + 6, y), false},
        {4, 4, combine(1, x, y), combine(1, x, y + 6), false},    {3, 4, combine(1, 1, 1), combine(1, 1, 2), false},
        {3, 3, combine(1, 1, 1), combine(1, 100, 2), true},       {2, 1, combine(1, 1, 1), combine(1, 100, 2), true},
        {2, 3, combine(1, 1, 1), combine(2, 1, 2), false},        {11, 3, combine(1, 1, 1), combine(5, 1, 2), true}};
    for (const Case& c : cases) {
        EXPECT_EQ(findRouteObstacle(c.target, static_cast<ActionType>(c.action), c.from, c.to) == Text::None,
                  c.isAllowed)
            << c.target << " " << c.action << " " << c.from << " " << c.to;
    }
}
