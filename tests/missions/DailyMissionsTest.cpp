/*
 * Plays through the missions of a day in their window: finishing one, claiming it, paying diamonds
 * for the rest, and the change at midnight. Most steps need the client's model and the world's
 * lord to agree, so a value that both sides read, such as the VIP level or the experience, is set
 * in both, and results are compared across them. levy() is the usual way to finish one mission,
 * after which "Claim" appears in the open window. Clock changes are made with setMillis() shortly
 * before midnight, and the client then has to notice the new day by itself.
 */
#include "base/TimeText.h"
#include "city/CityScreens.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/MissionDailyCfg.h"
#include "missions/MissionLinks.h"
#include "missions/MissionScreens.h"
#include "model/guide/DailyMissions.h"
#include "model/role/Role.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/moments/LevelUpLayer.h"

namespace {

constexpr const char* kClaimChore = "getDailyTaskAward";
constexpr int kLevy = 18001;
const Sight kNotYetDone = Sight("Go there");

/// Looks at the missions of the day.
class DailyMissionsTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerCityScreens();
        registerMissionScreens();
        ASSERT_TRUE(showRoot("InnerCityLayer"));
        m_oRobot.wait(1);
    }
    void open() {
        openScreen("MissionMainLayer", {.tag = iTAG_MISSIONS});
        tap("Daily", 0.5f);
    }
    /// Twice, and the server tells that it was enough.
    void levy() {
        // The counter is set to two first, so that both levies are granted and together finish the
        // mission.
        lord().getCounter(3).set_remaincount(2);
        for (int i = 0; i < 2; ++i) ask("levy", {getMyRoleId(), 1, 0});
    }
    static size_t countLeft() { return DailyMissions::sharedInstance()->getDaliyMission().size(); }
    static std::string getText(int id) { return rowsOf<MissionDailyCfg>().find(id)->getDesc(); }
};

}  // namespace

TEST_F(DailyMissionsTest, AFinishedOnePaysOnceHoweverTheAnswerComes) {
    open();
    ASSERT_TRUE(m_oRobot.sees(getText(kLevy))) << m_oRobot.describeScreen();
    EXPECT_EQ(m_oRobot.all(kNotYetDone).size(), 5U);
    levy();
    // The window was open before the mission was finished, so the button shows that the list
    // follows what the server tells.
    ASSERT_TRUE(m_oRobot.sees("Claim"));
    EXPECT_TRUE(m_oRobot.sees("1 / 5"));
    const int64_t coins = lord().getRole().coin();

    // The refused claim must leave five missions in the list. The second one is answered only
    // after three seconds and then removes exactly one.
    m_oServer.refuse(kClaimChore, 0);
    tap("Claim", 1);
    EXPECT_EQ(countLeft(), 5U);
    m_oServer.mend(kClaimChore);
    m_oServer.delay(kClaimChore, 3000);
    m_oRobot.wait(3);
    tap("Claim", 1);
    m_oServer.mend(kClaimChore);
    EXPECT_EQ(countLeft(), 4U);
    EXPECT_FALSE(m_oRobot.sees(getText(kLevy)));
    EXPECT_GT(lord().getRole().coin(), coins);
    // The reward's experience is booked by the client as well as by the world, and the two must
    // not drift apart.
    EXPECT_EQ(getMyRole()->getExperience(), lord().getRole().experience());
}

TEST_F(DailyMissionsTest, MidnightBringsOthersWhileTheWindowIsOpen) {
    open();
    levy();
    tap("Claim", 1);
    ASSERT_FALSE(m_oRobot.sees(getText(kLevy)));
    const int64_t midnight = getStartOfGameDay(m_oRobot.getMillis()) + kMillisOfDay;
    // Three seconds are left of the old day. After one of them the claimed mission is still gone;
    // within the next ten the list must be full again, and the levy is back in it.
    m_oRobot.setMillis(midnight - 3000);
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(getText(kLevy)));
    ASSERT_TRUE(m_oRobot.until([] { return countLeft() == 5; }, 10));
    EXPECT_TRUE(m_oRobot.sees(getText(kLevy))) << m_oRobot.describeScreen();
}

TEST_F(DailyMissionsTest, DiamondsFinishTheRest) {
    open();
    tap("Finish all");
    const bool isAllowed = m_oRobot.sees("OK");
    // The button for agreeing is missing when his VIP level does not allow this. The level is then
    // raised in the model, which the window reads, and in the world, which decides on the request.
    if (!isAllowed) {
        // Only some VIP levels allow it.
        getMyRole()->setVipLevel(9);
        lord().getRole().set_viplevel(9);
        m_oRobot.wait(3);
        tap("Finish all");
    }
    const int diamonds = lord().getRole().money();
    tap("OK", 1);
    // Five open missions cost 50 diamonds; with four open the price is 40, as the test of the new
    // day shows.
    EXPECT_EQ(lord().getRole().money(), diamonds - 50);
    EXPECT_EQ(getMyRole()->getMoney(), diamonds - 50);
    // Finishing pays no reward yet: the five missions stay in the list as done until "Take all"
    // empties it.
    EXPECT_TRUE(m_oRobot.sees("5 / 5"));
    EXPECT_FALSE(m_oRobot.sees(kNotYetDone));
    const int64_t coins = lord().getRole().coin();
    tap("Take all", 3);
    EXPECT_EQ(countLeft(), 0U);
    EXPECT_GT(lord().getRole().coin(), coins);
    EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin());
    EXPECT_FALSE(m_oRobot.sees("Finish all")) << "nothing is left to finish";
    EXPECT_FALSE(m_oRobot.sees(containing("Done:")));
}

TEST_F(DailyMissionsTest, ANewLevelIsCelebratedAfterTheRewards) {
    open();
    levy();
    const int level = getMyRole()->getLevel();
    // One point short of the next level, so that the reward's experience, however small, lifts him
    // by one.
    const int almost = rowsOf<BaseRoleCfg>().find(level + 1)->getExperience() - 1;
    getMyRole()->setExperience(almost);
    lord().getRole().set_experience(almost);
    const Sight feast = a<LevelUpLayer>();
    m_oRobot.tap("Claim");
    // The flight has to be caught while it lasts, since the model must show the new level before
    // the rewards have landed.
    ASSERT_TRUE(m_oRobot.until([] { return isInFlight(); }));
    EXPECT_EQ(getMyRole()->getLevel(), level + 1);
    m_oRobot.wait(4);
    EXPECT_FALSE(m_oRobot.sees(feast)) << "he still reads his missions";
    // The celebration is held back while the window is open and comes once he has left it and the
    // flight is over.
    m_oRobot.tap("Back");
    ASSERT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(feast); })) << m_oRobot.describeScreen();
    EXPECT_FALSE(isInFlight());
}

TEST_F(DailyMissionsTest, ANewDayHasAPriceOfItsOwn) {
    getMyRole()->setVipLevel(9);
    lord().getRole().set_viplevel(9);
    open();
    levy();
    // One of five is done, so the question names 40 diamonds. It is opened about two and a half
    // seconds before midnight, and the wait of six carries it into a day with five open missions
    // and a price of 50.
    m_oRobot.setMillis(getStartOfGameDay(m_oRobot.getMillis()) + kMillisOfDay - 3000);
    m_oRobot.wait(0.5f);
    tap("Finish all");
    ASSERT_TRUE(m_oRobot.sees(containing("40"))) << m_oRobot.describeScreen();
    m_oRobot.wait(6);
    const int64_t diamonds = getMyRole()->getMoney();
    tap("OK", 1);
    // The first "OK" after midnight takes nothing but shows the new price; the 50 are paid with
    // the second.
    EXPECT_EQ(getMyRole()->getMoney(), diamonds) << "he has agreed to another price";
    ASSERT_TRUE(m_oRobot.sees(containing("50"))) << m_oRobot.describeScreen();
    tap("OK", 1);
    EXPECT_EQ(getMyRole()->getMoney(), diamonds - 50);
    EXPECT_EQ(lord().getRole().money(), diamonds - 50);
}

TEST_F(DailyMissionsTest, WhatEndedWhileHeWasAwayCanBeClaimed) {
    const auto countAsked = [this] {
        return std::ranges::count_if(m_oServer.getRequests(), &args::has_getdailytasklist);
    };
    open();
    const auto before = countAsked();
    setAway(true);
    lord().getCounter(3).set_remaincount(2);
    // Asked of the world directly, because the client is away and must learn of the finished
    // mission on its return.
    for (int i = 0; i < 2; ++i) m_oWorld.ask(lord(), "levy", {getMyRoleId(), 1, 0});
    setAway(false);
    ASSERT_TRUE(m_oRobot.until([] {
        return std::ranges::any_of(DailyMissions::sharedInstance()->getDaliyMission(), [](const Ref<Mission>& mission) {
            return mission->getStatus() == MissionStatus::Finished;
        });
    }));
    m_oRobot.wait(0.1f);
    EXPECT_TRUE(m_oRobot.sees("Claim"));
    // Exactly one new request: coming back may fetch the list once, not repeatedly.
    EXPECT_EQ(countAsked(), before + 1);
}

TEST_F(DailyMissionsTest, TheLastClaimAsksForMoreAndEndsTheDay) {
    getDailyTaskList list;
    // The answer refers to the local list, so a later change to that list changes what the server
    // replies next. The server must not be asked once the test's scope has ended.
    const auto answer = [&list](const args&) { return World::wrap(list); };
    m_oServer.replace("getDailyTaskList", answer);
    loseConnection();
    m_oRobot.wait(1);
    open();
    EXPECT_TRUE(m_oRobot.sees(containing("joined an alliance"))) << m_oRobot.describeScreen();
    auto& task = *list.add_dailytaskinfo();
    task.set_taskid(kLevy);
    // Status 1 is shown with "Claim". The connection is lost again to make the client fetch the
    // list in which the mission now stands.
    task.set_taskstatus(1);
    loseConnection();
    m_oRobot.wait(1);
    m_oServer.replace("getDailyTaskAward", [](const args&) { return World::wrap(getDailyTaskAward()); });
    // Set before the tap, so that the list fetched after the claim already has its one mission as
    // taken. That is what brings the closing words instead of an empty window.
    task.set_taskstatus(2);
    tap("Claim", 1);
    EXPECT_TRUE(m_oRobot.sees("All missions of today are done.")) << m_oRobot.describeScreen();
}

TEST_F(DailyMissionsTest, RewardsStandInTheHeadOnlyWhenAllHaveTheSame) {
    open();
    EXPECT_TRUE(m_oRobot.sees(TranslateUI(Text::DailyRewardsColumn))) << m_oRobot.describeScreen();
    const Ref<Mission>& first = DailyMissions::sharedInstance()->getDaliyMission().front();
    // One coin more makes this reward differ from the others, and a common heading would then be
    // wrong for it. The finished levy brings the window up to date.
    first->setCoin(first->getCoin() + 1);
    levy();
    ASSERT_TRUE(m_oRobot.sees("Claim"));
    EXPECT_FALSE(m_oRobot.sees(TranslateUI(Text::DailyRewardsColumn))) << m_oRobot.describeScreen();
}

TEST_F(DailyMissionsTest, EachLeadsToWhereItIsDone) {
    // Each row of the table needs a link, or its "Go there" would have nowhere to lead.
    for (const Ref<MissionDailyCfg>& task : rowsOf<MissionDailyCfg>().getRows())
        EXPECT_NE(getDailyLink(task->getId()), 0) << task->getDesc();
    open();
    ASSERT_TRUE(m_oRobot.sees(getText(kLevy)));
    tap("Go there", 1);
    EXPECT_FALSE(m_oRobot.sees(getText(kLevy))) << "the list makes room";
}

TEST_F(DailyMissionsTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "daily", [this] {
        Node* shown = openScreen("MissionMainLayer", {.tag = iTAG_MISSIONS});
        m_oRobot.tap(TranslateUI(Text::DailyMissions));
        m_oRobot.wait(0.5f);
        return shown;
    });
}
