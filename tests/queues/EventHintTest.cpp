/*
 * Watches the hints at the side of the main page, where the reason for one is taken away and the
 * next has to come forward. The layer looks at the model about once a second, which is why most
 * steps wait 1.1 seconds before they read the buttons. While the page can be touched a hint may
 * vanish but no other takes its place, so turnAway() locks the root layer for that time. The last
 * test follows an attack from its countdown to the box that announces it.
 */
#include "queues/EventHintLayer.h"

#include "base/BMClock.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/role/Role.h"
#include "model/world/ActionStart.h"
#include "session/results/NextAttack.h"
#include "tests/Everywhere.h"
#include "tests/city/ScreenThere.h"
#include "tests/queues/QueuesTest.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/widgets/SideButtons.h"

namespace {

class EventHintTest : public QueuesTest {
protected:
    // The work on the queues is set up first, then the state that hints depend on, and the layer
    // comes last, so that its first look finds everything in place. The root starts touchable, as
    // an open page is.
    void SetUp() override {
        QueuesTest::SetUp();
        forgetWorship();
        Mission::setMissionPrimary({.id = 17039});
        stage().getRootLayer()->setTouchEnabled(true);
        stage().getRootLayer()->add(makeScreen("EventHintLayer"));
    }
    /// From top to bottom.
    std::string getHints() const {
        // Each text is followed by a blank, so a single hint reads "Worship +888K " and no hint at
        // all reads "".
        std::string hints;
        for (const Node* button : m_oRobot.all(a<SideButton>()))
            hints += dynamic_cast<const SideButton&>(*button).getText() + " ";
        return hints;
    }
    /// Until the page closes again.
    void turnAway() {
        // Locking the root stands for a page that lies over it. The 1.1 seconds are enough for one
        // look of the layer, which may now put up another hint.
        stage().getRootLayer()->setTouchEnabled(false);
        m_oRobot.wait(1.1f);
        stage().getRootLayer()->setTouchEnabled(true);
    }
    static std::string getHall() {
        return "Town Hall " + std::to_string(CityHelper::getBuildingByType(iTYPE_TOWN_HALL)->getNextLevel());
    }
};

}  // namespace

TEST_F(EventHintTest, ItTellsWhatIsWorthMostNow) {
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    Role& role = *getMyRole();
    EXPECT_EQ(getHints(), "Worship +888K ");
    role.setLastWorshipTime(getMillisServer());
    m_oRobot.wait(1.1f);
    EXPECT_EQ(getHints(), "") << "nothing else comes below a thumb";
    turnAway();
    EXPECT_EQ(getHints(), "Collect +97920 ");
    struct Case {
        std::string left;
        std::function<void()> end;
    };
    // Each end() removes the reason for the hint that is shown, and left is what comes after it.
    // The changes add up, so the order matters: without grain the hall can't be built and "Train
    // hero" is next, and 20 exploits for each level leave only "Research".
    const Case cases[] = {
        {getHall() + " ",
         [&] {
             while (cooling.levyIsFree()) cooling.reduceLevyCount();
         }},
        {"Train hero ", [] { getMyCity()->setTotalGrain(0); }},
        {"Research ", [&] { role.setExploit(int64_t{20} * role.getLevel()); }},
        {"Draw free × 20 ",
         [&] {
             role.setExploit(0);
             role.setCoin(0);
         }},
        {"Wild land × 5 ",
         [&] {
             while (cooling.getFreeWishCount() > 0) cooling.reduceFreeWishCount();
             while (cooling.getFreeRewardCount() > 0) cooling.reduceFreeRewardCount();
         }},
    };
    for (const Case& c : cases) {
        c.end();
        turnAway();
        EXPECT_EQ(getHints(), c.left);
    }
}

TEST_F(EventHintTest, EachLeadsToItsScreen) {
    Role& role = *getMyRole();
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    struct Case {
        const char* words;
        const char* screen;
        int building;
        std::function<void()> end;
    };
    const Case cases[] = {{"Worship +888K", "WonderInfoLayer", 0, [&] { role.setLastWorshipTime(getMillisServer()); }},
                          {"Collect +97920", "HallMainLayer", iTYPE_TOWN_HALL,
                           [&] {
                               while (cooling.levyIsFree()) cooling.reduceLevyCount();
                           }},
                          {"Town Hall 26", "BuildUpgradeLayer", iTYPE_TOWN_HALL, [] { getMyCity()->setTotalGrain(0); }},
                          {"Train hero", "HeroTrainingLayer", 0, [&] { role.setExploit(0); }},
                          {"Research", "SeminaryMainLayer", iTYPE_TOWN_SEMINARY, [&] { role.setCoin(0); }},
                          {"Draw free × 20", "RewardLayer", iTYPE_TOWN_PLAZA, [] {}}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.words);
        const ScreenThere there(c.screen);
        m_oRobot.tap(c.words);
        m_oRobot.wait(0.5f);
        auto* screen = m_oRobot.find<OpenedScreen>();
        ASSERT_NE(screen, nullptr);
        // A screen that was opened for a building carries it as user data. The cast gives null for
        // the others, which the table writes as 0.
        const auto* building = dynamic_cast<const Building*>(screen->getUserData());
        EXPECT_EQ(building != nullptr ? building->getType() : 0, c.building);
        // The reason ends while the screen is still open, so the next hint is there once it closes
        // and can be tapped in the next round.
        c.end();
        // Behind the page the next one takes its place.
        m_oRobot.wait(1.1f);
        closeScreen(screen);
        m_oRobot.wait(0.5f);
    }
}

TEST_F(EventHintTest, TheHallIsBuiltFirstAndOthersUpToIt) {
    const auto isNext = [this](const std::string& building) {
        m_oRobot.wait(1.1f);
        return getHints().find(building) != std::string::npos;
    };
    Building& hall = *CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    Building& seminary = *CityHelper::getBuildingByType(iTYPE_TOWN_SEMINARY);
    getMyRole()->setLastWorshipTime(getMillisServer());
    while (CoolingManager::sharedInstance()->levyIsFree()) CoolingManager::sharedInstance()->reduceLevyCount();
    turnAway();
    EXPECT_TRUE(isNext(getHall()));
    // With the lord at the hall's level the hall has to wait, and the school below it is next.
    // Raised to the hall's level it gives way to the farm, and lowered again it comes back.
    getMyRole()->setLevel(hall.getLevel());
    EXPECT_TRUE(isNext("School"));
    const int before = seminary.getLevel();
    seminary.setLevel(hall.getLevel());
    EXPECT_TRUE(isNext("Farm"));
    seminary.setLevel(before);
    EXPECT_TRUE(isNext("School")) << "it has burned down";
}

TEST_F(EventHintTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "hints", [this] {
        if (Node* before = m_oRobot.find<EventHintLayer>()) before->removeFromParent();
        return stage().getRootLayer()->add(makeScreen("EventHintLayer"));
    });
}

TEST_F(EventHintTest, WhoeverComesToAttackIsAnnouncedUntilHeIsThere) {
    const auto attack = ActionStart::create();
    attack->setActionType(ActionType::Rob);
    attack->setEnd(getNodeIdOfMyCity());
    // 32.5 seconds less the 1.1 that pass before the look leave 31.4, which is shown as 31.
    attack->setMillisEnd(getMillisServer() + 32'500);
    DataModel::sharedInstance()->add(attack);
    m_oRobot.wait(1.1f);
    ASSERT_TRUE(m_oRobot.sees("00:00:31")) << m_oRobot.describeScreen();
    attack->setActionType(ActionType::Scout);
    m_oRobot.wait(1.1f);
    EXPECT_FALSE(m_oRobot.sees(containing("00:00:"))) << "scouts fight nobody";
    attack->setActionType(ActionType::Rob);
    // Removes the box of the earlier look, so that whatever is found afterwards was put up by this
    // call.
    const auto show = [this] {
        if (Node* before = m_oRobot.find<BMMessageBox>()) before->removeFromParent();
        showNextAttack();
        m_oRobot.wait(0.3f);
        return m_oRobot.find<BMMessageBox>();
    };
    everywhere(m_oRobot, "attack", show);
    constexpr int kDawnTower = 1190169;
    attack->setBegin(kDawnTower);
    everywhere(m_oRobot, "varns-ride", show);
    show();
    EXPECT_TRUE(m_oRobot.sees(containing("Lord Varn's riders: ")) && m_oRobot.sees("Easy win"))
        << m_oRobot.describeScreen();
    m_oRobot.tap("Heal 55");
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(containing("Lord Varn's riders: ")) && !m_oRobot.sees("Heal 55")) << "they are up";
    // The box is open when the attack changes to a scout, and it has to close by itself within a
    // tenth of a second.
    attack->setActionType(ActionType::Scout);
    m_oRobot.wait(0.1f);
    EXPECT_EQ(m_oRobot.find<BMMessageBox>(), nullptr) << "he is there";
    attack->setActionType(ActionType::Rob);
    m_oServer.refuse("getWonderInfo", 0);
    show();
    EXPECT_TRUE(m_oRobot.sees("Riders are coming!")) << "also where nobody has counted them";
    getMyCity()->getTroopArray().clear();
    EXPECT_NE(show(), nullptr) << "whoever has no men left hears of him, too";
}
