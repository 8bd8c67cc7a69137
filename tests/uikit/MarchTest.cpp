#include <gmock/gmock.h>

#include "base/BMClock.h"
#include "base/NodeId.h"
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

    MarchWay wayOf(std::vector<Point> path, int64_t millisPassed = 0, int speed = 1000) const {
        return {std::move(path), speed, m_oRobot.getMillis() - millisPassed};
    }
    static Point onMap(float x, float y) { return getPosiFromCoord({x, y}, BMLayout::factor().value); }
};

}  // namespace

TEST_F(MarchTest, FiguresAreWhereTheServerHasThem) {
    int arrivals = 0;
    const std::vector<Point> path = {{2, 2}, {6, 2}, {6, 2}, {6, 4}};
    const auto figure = createMarch(wayOf(path, 1000), kGreen, {scene(), [&arrivals] { ++arrivals; }});
    scene()->add(figure);
    m_oRobot.wait(0.02f);
    EXPECT_NEAR(figure->getPosition().x, onMap(3, 2).x, 3);
    // The program was away for a while.
    m_oRobot.setMillis(m_oRobot.getMillis() + 4000);
    m_oRobot.wait(0.02f);
    EXPECT_NEAR(figure->getPosition().x, onMap(6, 0).x, 0.01f);
    EXPECT_NEAR(figure->getPosition().y, onMap(6, 3).y, 5);
    EXPECT_EQ(arrivals, 0);
    m_oRobot.wait(1);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(figure->getParent(), nullptr);
}

TEST_F(MarchTest, NothingShowsOfMarchesWithoutAWay) {
    const MarchWay ways[] = {wayOf({{1, 1}}), wayOf({{1, 1}, {1, 1}}), wayOf({{1, 1}, {3, 1}}, 2001),
                             wayOf({{1, 1}, {3, 1}}, 0, 0), wayOf({})};
    for (const MarchWay& way : ways) {
        EXPECT_EQ(createMarch(way, kGreen), nullptr);
        EXPECT_EQ(createRoute(way), nullptr);
    }
}

TEST_F(MarchTest, FiguresLookWhereTheyGo) {
    const std::tuple<Point, const char*> ways[] = {{{1, 0}, "r"},  {{1, 2}, "dr"},   {{0, 1}, "d"},  {{-9, 1}, "ld"},
                                                   {{-1, 0}, "l"}, {{-1, -1}, "ul"}, {{0, -1}, "u"}, {{1, -9}, "ru"}};
    for (const auto& [way, name] : ways) {
        const Point from{5, 5};
        EXPECT_EQ(getAnimHero(from, from + way)->getFrames(),
                  getSheetAnimation(std::string("anim_hero_") + name)->getFrames())
            << name;
    }
}

TEST_F(MarchTest, WhoeverLeavesAGateStraightDownTheMapLooksThere) {
    MarchWay way = wayOf({{5, 5}, {5, 15}}, 500);
    way.around = kAroundPlaces;
    const Sprite* rider = scene()->add(createMarch(way, kGreen));
    m_oRobot.wait(0.02f);
    EXPECT_THAT(getAnimHero({5, 5}, {5, 15})->getFrames(), testing::Contains(rider->getFrame()));
}

TEST_F(MarchTest, RoutesShowWhatLiesAhead) {
    const auto route = createRoute(wayOf({{2, 2}, {6, 2}, {6, 5}}, 3000));
    std::vector<std::pair<Point, float>> segments;
    for (const Ref<Node>& part : route->getChildren()) segments.emplace_back(part->getPosition(), part->getWidth());
    ASSERT_EQ(segments.size(), 3U);
    EXPECT_EQ(segments[0], std::pair(onMap(5.5f, 2), 100.0f));
    EXPECT_EQ(segments[1], std::pair(onMap(6, 3.5f), 300.0f));
    EXPECT_EQ(route->getChildren()[1]->getRotation(), 90);
    EXPECT_EQ(segments[2].first, onMap(6, 5)) << "the cross";
}

TEST(SeenWayTest, LeadsFromGateToGateAndThroughNoPlace) {
    constexpr float kAround = 1.5f;
    const Point home{20, 20};
    const std::vector<Point> others[] = {{{20, 14}}, {{20, 26}}, {{14, 20}},          {{26, 15}},
                                         {{17, 24}}, {{23, 19}}, {{20, 10}, {12, 10}}};
    for (std::vector<Point> path : others) {
        path.insert(path.begin(), home);
        SCOPED_TRACE(testing::Message() << path.back().x << ", " << path.back().y);
        float whole = 0;
        for (size_t i = 1; i < path.size(); ++i) whole += (path[i] - path[i - 1]).length();
        const SeenWay way(path, kAround);
        Point before = home + Point{0, kAround};
        EXPECT_EQ(way.find(0).place, before);
        EXPECT_EQ(way.find(whole + 1).place, path.back() + (Point{0, SeenWay::kDoor * kAround}));
        for (float passed = 0; passed < whole; passed += 0.05f) {
            const Point place = way.find(passed).place;
            const bool isBeforeDoor = place.x == path.back().x && place.y > path.back().y;
            for (const Point middle : {home, path.back()})
                EXPECT_GT((place - middle).length(), (isBeforeDoor ? SeenWay::kDoor : 0.98f) * kAround);
            EXPECT_LT((place - before).length(), 0.15f) << "he leaps";
            before = place;
        }
    }
}

TEST(SeenWayTest, PassesACastleThatStandsBetween) {
    constexpr float kAround = 1.3f;
    for (const Point castle : {Point{24, 20}, {24, 21}, {25, 20.5f}}) {
        const SeenWay way({{20, 20}, {29, 20}}, kAround, {castle, {24, 30}});
        float nearest = 9;
        Point before = way.find(0).place;
        for (float passed = 0; passed < 9; passed += 0.05f) {
            const Point place = way.find(passed).place;
            nearest = std::min(nearest, (place - castle).length());
            EXPECT_LT((place - before).length(), 0.15f) << "he leaps";
            before = place;
        }
        EXPECT_GT(nearest, 0.98f * kAround);
        EXPECT_LT(nearest, 1.02f * kAround) << "that is no detour to the next land";
    }
}

TEST_F(MarchTest, TroopsShowTheirRouteWhenTapped) {
    const auto troop = Troop::create();
    troop->setId(77);
    troop->setNodeId(2'005'005);
    std::vector<int64_t> routes;
    observe(scene(), "event_show_route_ex", [&routes](int64_t id) { routes.push_back(id); });
    const MarchWay way{.path = {{3, 237}, {9, 237}}, .speed = 10, .millisBegin = m_oRobot.getMillis()};
    auto* figure = scene()->add(TroopSprite::create(troop, way));
    ShownLand::sm_eLandType = 1;
    m_oRobot.tap(onMap(3, 237));
    EXPECT_EQ(routes, (std::vector<int64_t>{77}));
    EXPECT_EQ(ShownLand::sm_eLandType, 2);
    EXPECT_FALSE(figure->isTapped());
    m_oRobot.drag(onMap(3, 237), onMap(4, 237));
    EXPECT_EQ(routes.size(), 1U);
}

TEST_F(MarchTest, PositionsBecomeTheNearestCell) {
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
    EXPECT_EQ(getViewIds({10, 10}), "3006004:3010010:3014016");
    EXPECT_EQ(getViewIds({100, 100}), "");
}

TEST_F(MarchTest, WondersAreHeldFromTheirOwnGround) {
    const auto onGround = [](int x) { return NodeMgr::sharedInstance().canAttackWonder(x / 240, x % 240); };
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
