/*
 * Sends daily task requests for a lord named Ann and checks that a levy finishes a task that can
 * be claimed once, and that moving the robot's clock by a day changes the list. SetUp puts her
 * main mission at 17018, with which the list holds five tasks; at 17017 it is empty.
 */
#include "model/ModelTypes.h"
#include "model/role/Role.h"
#include "tests/DemoPlayer.h"

namespace {

constexpr int kLevy = 18001;
constexpr int kDay = 86'400'000;

class ChoresTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        m_pAnn = &addLord("Ann");
        m_pAnn->getLogin().mutable_maintaskinfo(0)->set_taskid(17018);
    }
    std::map<int, int> list() {
        std::map<int, int> tasks;
        const args reply = ask(*m_pAnn, "getDailyTaskList", {m_pAnn->getId()});
        for (const auto& task : reply.getdailytasklist().dailytaskinfo()) tasks[task.taskid()] = task.taskstatus();
        return tasks;
    }
    int claim() {
        return ask(*m_pAnn, "getDailyTaskAward", {m_pAnn->getId(), kLevy}).getdailytaskaward().operatestatus();
    }

    Lord* m_pAnn = nullptr;
};

}  // namespace

TEST_F(ChoresTest, WhatALordDoesFinishesATaskThatPaysOnce) {
    ASSERT_EQ(list().size(), 5U);
    const auto levy = [this] { ask(*m_pAnn, "levy", {m_pAnn->getId(), 1, 0}); };
    EXPECT_EQ(claim(), kNotYet);
    levy();
    EXPECT_EQ(list()[kLevy], 1);
    const int64_t coins = m_pAnn->getRole().coin();
    EXPECT_EQ(claim(), kDone);
    EXPECT_EQ(m_pAnn->getRole().coin(), coins + 100 * m_pAnn->getRole().level());
    // A claimed task answers kUnknown and not kNotYet, so asking again can't pay twice.
    EXPECT_EQ(claim(), kUnknown);
}

TEST_F(ChoresTest, EachDayAsksForSomethingElse) {
    m_pAnn->getLogin().add_buildinginfo()->set_type(iTYPE_TOWN_MARKET);
    // The market was appended just before, so the last entry is the one to raise.
    m_pAnn->getLogin().mutable_buildinginfo()->rbegin()->set_level(1);
    const std::map<int, int> today = list();
    m_oRobot.setMillis(m_oRobot.getMillis() + kDay);
    const std::map<int, int> tomorrow = list();
    EXPECT_EQ(tomorrow.size(), 5U);
    // Maps compare ids and statuses together, so one changed task is enough.
    EXPECT_NE(tomorrow, today);
    EXPECT_TRUE(tomorrow.contains(kLevy));

    m_oRobot.setMillis(m_oRobot.getMillis() + kDay);
    m_pAnn->getLogin().mutable_maintaskinfo(0)->set_taskid(17017);
    EXPECT_TRUE(list().empty()) << "no letter has told of them";
}
