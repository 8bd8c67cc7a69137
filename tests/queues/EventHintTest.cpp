#include "queues/EventHintLayer.h"

#include "base/BMClock.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/role/Role.h"
#include "tests/Everywhere.h"
#include "tests/city/ScreenThere.h"
#include "tests/queues/QueuesTest.h"
#include "uikit/widgets/SideButtons.h"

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
        for (const Node* button : m_oRobot.all(a<SideButton>()))
            hints += dynamic_cast<const SideButton&>(*button).getText() + " ";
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
    const Sight research = picture("emblem/book.png");
    const Point place = middleOf(m_oRobot.see(research));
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
    EXPECT_EQ(middleOf(m_oRobot.see(research)), place) << "each has its place";
    turnAway();
    EXPECT_EQ(getHints(), "Research Draw free Wild land Stages ") << "others have room now";
    EXPECT_GT(middleOf(m_oRobot.see(research)).y, place.y);
}

TEST_F(EventHintTest, EachLeadsToItsScreen) {
    struct Case {
        const char* sign;
        const char* screen;
        int building;
    };
    const Case cases[] = {{"wonder", "WonderInfoLayer", 0},
                          {"coin", "HallMainLayer", iTYPE_TOWN_HALL},
                          {"gift", "RewardLayer", iTYPE_TOWN_PLAZA},
                          {"helmet", "HeroTrainingLayer", 0},
                          {"hammer", "BuildUpgradeLayer", iTYPE_TOWN_HALL},
                          {"book", "SeminaryMainLayer", iTYPE_TOWN_SEMINARY}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.sign);
        const ScreenThere there(c.screen);
        m_oRobot.tap(picture(std::string("emblem/") + c.sign + ".png"));
        m_oRobot.wait(0.5f);
        auto* screen = m_oRobot.find<OpenedScreen>();
        ASSERT_NE(screen, nullptr);
        const auto* building = dynamic_cast<const Building*>(screen->getUserData());
        EXPECT_EQ(building != nullptr ? building->getType() : 0, c.building);
        closeScreen(screen);
        m_oRobot.wait(0.5f);
    }
}

TEST_F(EventHintTest, WordsFoldInOnceTheyAreReadAndComeBackWithTheCity) {
    m_oRobot.wait(1.5f);
    const ScreenThere there("SeminaryMainLayer");
    EXPECT_TRUE(m_oRobot.sees("Levy"));
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees("Levy"));
    EXPECT_TRUE(m_oRobot.sees("Worship +888K")) << "no sign tells the sum";
    turnAway();
    m_oRobot.wait(1.1f);
    m_oRobot.tap("Research");
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>())) << "the words are a part of the button";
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
