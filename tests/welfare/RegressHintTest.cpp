/*
 * Opens the welcome-back screen for several lengths of absence and checks its gifts, its limits
 * and its layout.
 */
#include "tests/Everywhere.h"
#include "tests/welfare/WelfareScreenTest.h"
#include "welfare/RegressHintlayer.h"

class RegressHintTest : public WelfareScreenTest {};

TEST_F(RegressHintTest, WhatWasKeptGrowsWithTheLordAndHisAbsence) {
    getMyRole()->setLevel(10);
    // The third row: 50 grain, 8 exploit, 15 diamonds.
    openScreen("RegressHintlayer", 3);
    // At level 10 the row's 8 exploit become 80, while the 15 diamonds stay 15.
    for (const char* line : {"5000", "80", "15", "Medals"}) {
        EXPECT_TRUE(m_oRobot.sees(line)) << line << "\n" << m_oRobot.describeScreen();
    }
    EXPECT_TRUE(m_oRobot.sees(containing("Hired"))) << "soldiers";
    tap("Take all");
    EXPECT_EQ(m_oRobot.find<RegressHintlayer>(), nullptr);
}

TEST_F(RegressHintTest, NobodyIsTooLongAway) {
    // One more than the 60 that still opens in the last test.
    EXPECT_EQ(openScreen("RegressHintlayer", 61), nullptr);
    EXPECT_EQ(openScreen("RegressHintlayer", 0), nullptr);
}

TEST_F(RegressHintTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "welcome-back", [] { return openScreen("RegressHintlayer", 60); });
}
