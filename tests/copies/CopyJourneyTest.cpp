/*
 * Plays the first zone by taps, from hiring men to the last gate, and checks on the way that the
 * player's purse and the world's agree. A run begins with openMap, enterZone and setOut, goes from
 * gate to gate with marchTo or attack, and ends at Rask's camp, won or lost. One test loses there
 * and then wins with more men, one loses the connection during the battle, and one goes on after a
 * new login or a lost answer.
 */
#include "model/shop/Wishes.h"
#include "tests/copies/CopyTest.h"
#include "uikit/people/Livery.h"

// The first zone, by taps alone.

TEST_F(CopyTest, TheFirstZoneIsConqueredInTheEnd) {
    own({.coins = 5000});
    openMap();
    enterZone(1);
    setOut();
    // 380 is the price of the men who are chosen before anybody taps; with hire(122140) it is 920,
    // as the last test reckons.
    EXPECT_EQ(getMyRole()->getCoin(), 5000 - 380);
    // They march through, where nobody leads the rebels.
    marchTo("Rask's camp");
    const Sight flag = picture(formatStr("battle/banner_%d.png", getOwnLivery()));
    EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.all(flag).size() == 2; })) << m_oRobot.describeScreen();
    // Read with the first two gates already behind him, so that the difference further down holds
    // what this one battle brings.
    const int64_t coins = getMyRole()->getCoin();
    EXPECT_TRUE(m_oRobot.sees(picture("state/next.png")) && m_oRobot.sees(picture("state/lord.png")));
    fight("Rask's camp");
    EXPECT_TRUE(m_oRobot.sees("Defeat")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees(std::to_string(getMyRole()->getCoin() - coins))) << "what lay at this gate alone";
    expectSamePurses();
    m_oRobot.tap("OK");
    m_oRobot.wait(0.5f);
    ASSERT_TRUE(m_oRobot.sees(picture(kMap))) << m_oRobot.describeScreen();

    enterZone(1);
    hire(122140);
    setOut();
    marchTo("Rask's camp");
    EXPECT_FALSE(hasDoneMission());
    const int souls = getMyRole()->getSoulCount();
    // Opens the gate without attacking, so that the announced souls can be read. The attack inside
    // fight then finds the order on the screen and doesn't tap the gate a second time.
    openNextGate();
    m_oRobot.see(std::to_string(30 + 2 * getMyWishAmount(Wish::Soul)));
    fight("Rask's camp");
    EXPECT_EQ(getMyRole()->getSoulCount(), souls + 30 + 2 * getMyWishAmount(Wish::Soul)) << "as announced";
    EXPECT_TRUE(m_oRobot.sees("Victory!")) << m_oRobot.describeScreen();
    EXPECT_TRUE(hasDoneMission());
    expectSamePurses();
    m_oRobot.tap("OK");
    m_oRobot.awaitReply();
    m_oRobot.wait(0.5f);
    // The marsh is open now.
    enterZone(2);
    EXPECT_TRUE(m_oRobot.sees("Misty Marsh")) << m_oRobot.describeScreen();
}

TEST_F(CopyTest, ABattleIsWatchedToItsEndAlsoWithoutConnection) {
    own({.coins = 5000});
    openMap();
    enterZone(1);
    hire(122140);
    setOut();
    // Returns after the answer has come, so the battle can be shown to its end with no server
    // behind it.
    attack("Rask's camp");
    listen();
    EXPECT_TRUE(m_oRobot.sees("Ann"));
    EXPECT_TRUE(m_oRobot.sees(picture("gate/103.png"))) << "they fight at the camp";
    loseConnection();
    m_oRobot.wait(1);
    m_oRobot.tap("Skip");
    // The first victory of the day is told of, too.
    m_oRobot.wait(2);
    m_oRobot.tap("OK");
    EXPECT_FALSE(run().hasBegun());
    expectSamePurses();
}

/// The program is killed, or the connection breaks with the answer on its way: at each of the gates.
TEST_F(CopyTest, ARunGoesOnWhateverBecomesOfTheAnswers) {
    enum Trouble { kKilled, kAnswerLost };
    for (const Trouble trouble : {kKilled, kAnswerLost}) {
        SCOPED_TRACE(trouble);
        own({.coins = 5000});
        openMap();
        enterZone(1);
        hire(122140);
        const auto goOn = [&] {
            if (trouble == kKilled) {
                logIn("Ann");
            } else {
                ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady(); }));
                m_oRobot.wait(1);
            }
            expectSamePurses();
            if (!m_oRobot.sees("Back")) openMap();
        };
        if (trouble == kAnswerLost) {
            // The world still carries out the request before the line breaks, so the client has to
            // learn from the next login that the run began or the gate fell.
            for (const char* message : {"readyCopy", "startCopy"}) m_oServer.hangUpAfter(message);
        }
        setOut();
        goOn();
        EXPECT_EQ(run().getCopyData().gate, 0);
        EXPECT_EQ(getMyRole()->getCoin(), 5000 - 920);
        int won = 0;
        for (const char* gate : {"Broken cart", "Old mill"}) {
            SCOPED_TRACE(gate);
            attack(gate);
            goOn();
            EXPECT_EQ(run().getCopyData().gate, ++won);
        }
        const int souls = getMyRole()->getSoulCount();
        // The same lord plays both rounds: the first one conquers the zone and takes the treasure,
        // so the second, with the lost answers, brings just the 30 souls.
        const int treasure = trouble == kKilled ? 2 * getMyWishAmount(Wish::Soul) : 0;
        attack("Rask's camp");
        goOn();
        EXPECT_EQ(getMyRole()->getSoulCount(), souls + 30 + treasure) << "the treasure is there once";
        EXPECT_FALSE(run().hasBegun());
        EXPECT_TRUE(hasDoneMission());
        EXPECT_EQ(lord().getLogin().copyinfo(0).copyzoneprogress(1), 1);
        for (const char* message : {"readyCopy", "startCopy"}) m_oServer.mend(message);
        logIn("Ann");
    }
}
