#include "net/Notices.h"
#include "tests/city/CityTest.h"

namespace {

class InnerCityTest : public CityTest {
protected:
    InnerCityTest() : CityTest("InnerCityLayer") {}
};

}  // namespace

TEST_F(InnerCityTest, ShowsTheTownOnAllDevices) {
    const char* folder = std::getenv("PICTURES");
    for (const Size device : {Size{640, 960}, Size{640, 1136}, Size{768, 1024}}) {
        useDevice(device);
        enter();
        expectCovered();
        if (folder != nullptr) m_oRobot.save(formatStr("%s/city-%d.png", folder, static_cast<int>(device.height)));
    }
}

TEST_F(InnerCityTest, FingersOfAllKindsNeverMoveItBeyondItsEdges) {
    for (int round = 0; round < 4; ++round) {
        m_oRobot.drag({600, 500}, {100, 300}, 0.1f);
        expectCovered();
        m_oRobot.pinch({384, 500}, 100, round % 2 == 0 ? 400 : 20);
        expectCovered();
        m_oRobot.down({300, 500}, 0);
        m_oRobot.down({400, 500}, 1);
        m_oRobot.up(0);
        m_oRobot.move({700, 600}, 1);
        m_oRobot.cancel(1);
        m_oRobot.wait(0.5f);
        expectCovered();
    }
    const Point before = map().getPosition();
    m_oRobot.drag({200, 500}, {500, 500}, 0.5f);
    EXPECT_NE(map().getPosition().x, before.x);
}

TEST_F(InnerCityTest, ABuildingWithoutAScreenLeavesTheCityUsable) {
    const Node* hall = map().getChildByTag(iTYPE_TOWN_HALL);
    ASSERT_NE(hall, nullptr);
    m_oRobot.tap(hall->toWorld(hall->at(0.5f, 0.5f)));
    EXPECT_TRUE(m_oRobot.sees("This place is still closed.")) << m_oRobot.describeScreen();
    const float before = map().getPosition().x;
    m_oRobot.drag({200, 500}, {500, 500}, 0.5f);
    EXPECT_NE(map().getPosition().x, before);
}

TEST_F(InnerCityTest, TheMarketOpensFromElsewhereAndNewBuildingsStandAtOnce) {
    post("event_go_into_market");
    EXPECT_TRUE(m_oRobot.sees("This place is still closed."));
    const auto countHouses = [this] {
        const auto& places = map().getChildren();
        return std::count_if(places.begin(), places.end(),
                             [](const auto& place) { return place->getTag() == iTYPE_TOWN_HOUSE; });
    };
    const auto before = countHouses();
    const Ref<Building> house = Building::create();
    house->setType(iTYPE_TOWN_HOUSE);
    house->setLevel(1);
    post("event_add_new_building", house.get());
    EXPECT_EQ(countHouses(), before + 1);
}

TEST_F(InnerCityTest, TheServerHearsOnceThatThePlayerLeftTheRegionMap) {
    EXPECT_EQ(countRequests(&args::has_leavethirdmap), 0);
    DataModel::sharedInstance()->setSceneType(SceneType::RegionMap);
    enter();
    enter();
    EXPECT_EQ(countRequests(&args::has_leavethirdmap), 1);
}
