#include "queues/EventHintLayer.h"

#include "base/BMClock.h"
#include "engine/controls/MenuItem.h"
#include "engine/text/Label.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/role/Role.h"
#include "robot/NodeText.h"
#include "tests/Everywhere.h"
#include "tests/city/ScreenThere.h"
#include "tests/queues/QueuesTest.h"

namespace {

class EventHintTest : public QueuesTest {
protected:
    void SetUp() override {
        QueuesTest::SetUp();
        Mission::setMissionPrimary({.id = 17039});
        stage().getRootLayer()->setTouchEnabled(true);
        stage().getRootLayer()->add(makeScreen("EventHintLayer"));
    }
    /// From top to bottom.
    std::string getHints() const {
        std::string hints;
        for (const Node* text : m_oRobot.all(a<Label>())) {
            if (dynamic_cast<const MenuItem*>(text->getParent()) != nullptr) hints += textOf(*text) + " ";
        }
        return hints;
    }
    /// Until the page closes again.
    void turnAway() {
        stage().getRootLayer()->setTouchEnabled(false);
        m_oRobot.wait(1.1f);
        stage().getRootLayer()->setTouchEnabled(true);
    }
    static std::string getHall() {
        return "Town Hall " + std::to_string(CityHelper::getBuildingByType(iTYPE_TOWN_HALL)->getNextLevel());
    }
};

}  // namespace

TEST_F(EventHintTest, ItTellsWhatCanBeDoneNow) {
    EXPECT_EQ(getHints(), "Worship +888K Levy " + getHall() + " Train hero Research Draw free ");
    struct Case {
        std::string gone;
        std::function<void()> end;
    };
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    Role& role = *getMyRole();
    const Case cases[] = {
        {"Worship +888K ", [&] { role.setLastWorshipTime(getMillisServer()); }},
        {"Levy ",
         [&] {
             while (cooling.levyIsFree()) cooling.reduceLevyCount();
         }},
        {"Train hero ", [&] { role.setExploit(int64_t{20} * role.getLevel()); }},
        {"Research ",
         [&] {
             role.setExploit(0);
             role.setCoin(0);
         }},
        {getHall() + " ", [] { getMyCity()->setTotalGrain(0); }},
    };
    std::string hints = getHints();
    const Point place = middleOf(m_oRobot.see("Research"));
    for (const Case& c : cases) {
        SCOPED_TRACE(c.gone);
        c.end();
        m_oRobot.wait(1.1f);
        hints.erase(hints.find(c.gone), c.gone.size());
        EXPECT_EQ(getHints(), hints);
    }
    role.setCoin(1'000'000'000);
    m_oRobot.wait(1.1f);
    EXPECT_EQ(getHints(), "Research Draw free ");
    EXPECT_EQ(middleOf(m_oRobot.see("Research")), place) << "each has its place";
    turnAway();
    EXPECT_EQ(getHints(), "Research Draw free Wild land Stages ") << "others have room now";
    EXPECT_GT(middleOf(m_oRobot.see("Research")).y, place.y);
}

TEST_F(EventHintTest, EachLeadsToItsScreen) {
    struct Case {
        std::string hint;
        const char* screen;
        int building;
    };
    const Case cases[] = {
        {"Worship +888K", "WonderInfoLayer", 0},           {"Levy", "HallMainLayer", iTYPE_TOWN_HALL},
        {"Draw free", "RewardLayer", iTYPE_TOWN_PLAZA},    {"Train hero", "HeroTrainingLayer", 0},
        {getHall(), "BuildUpgradeLayer", iTYPE_TOWN_HALL}, {"Research", "SeminaryMainLayer", iTYPE_TOWN_SEMINARY}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.hint);
        const ScreenThere there(c.screen);
        m_oRobot.tap(c.hint);
        m_oRobot.wait(0.5f);
        auto* screen = m_oRobot.find<OpenedScreen>();
        ASSERT_NE(screen, nullptr);
        const auto* building = dynamic_cast<const Building*>(screen->getUserData());
        EXPECT_EQ(building != nullptr ? building->getType() : 0, c.building);
        closeScreen(screen);
        m_oRobot.wait(0.5f);
    }
}

TEST_F(EventHintTest, TheHallIsBuiltFirstAndOthersUpToIt) {
    const auto isNext = [this](const std::string& building) {
        m_oRobot.wait(1.1f);
        return getHints().find("Levy " + building) != std::string::npos;
    };
    Building& hall = *CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    Building& seminary = *CityHelper::getBuildingByType(iTYPE_TOWN_SEMINARY);
    EXPECT_TRUE(isNext(getHall()));
    getMyRole()->setLevel(hall.getLevel());
    EXPECT_TRUE(isNext("Seminary"));
    const int before = seminary.getLevel();
    seminary.setLevel(hall.getLevel());
    EXPECT_TRUE(isNext("Farm"));
    seminary.setLevel(before);
    EXPECT_TRUE(isNext("Seminary")) << "it has burned down";
}

TEST_F(EventHintTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "hints", [this] {
        if (Node* before = m_oRobot.find<EventHintLayer>()) before->removeFromParent();
        return stage().getRootLayer()->add(makeScreen("EventHintLayer"));
    });
}
