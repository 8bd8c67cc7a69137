/*
 * Drives the skill screen with a robot that taps and reads, against a test server that can delay,
 * refuse or drop its answers. Typically a test sets skill and purse, opens the screen for one slot
 * of a hero and taps. Then it compares what is shown, what the model holds through getKnown(), and
 * what the world holds through expectPurse() or expectSameAsWorld(). Those two log in again, so
 * they come after the checks of the open screen. Prices and effect texts are also tested without a
 * screen.
 */
#include <limits>
#include "engine/controls/MenuItem.h"
#include "heroes/HeroSKillLayer.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/HeroSkills.h"
#include "tests/Guided.h"
#include "tests/heroes/HeroTest.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/moments/Announcement.h"
#include "uikit/people/SkillIcon.h"

namespace {

// Replacing this one takes two confirmations: the first warns of its grade, the second of its lost
// level.
constexpr int kBestSkill = 301;

/// The first skill of Maren's best hero is her 107 at level 9, the second one 216 at level 4.
class HeroSkillTest : public HeroTest {
protected:
    // Gives nullptr when the screen declines to open, which WhatNobodyKnowsIsNotShown relies on.
    static Node* open(int slot, int64_t id = kVeteran) {
        return openScreen("HeroSKillLayer", HeroSlot{hero(id), slot});
    }
    // Reads the model afresh at each call, so it can be polled while an answer is on its way. It
    // needs no fixture object, so lambdas can call it without a capture.
    static std::pair<int, int> getKnown(int slot) {
        const HeroSkill skill = getSkill(*hero(kVeteran), slot);
        return {skill.id, skill.level};
    }
    /// He shows what he has learnt, until somebody taps.
    void goOn() {
        m_oRobot.tap(m_oRobot.await("Tap to go on"));
        m_oRobot.until([] { return !isMomentShown(); });
    }
    /// He knows it, for the player and for the world.
    void teach(int skillId, int level) {
        // Both sides must change together: the next login brings the world's skill, and
        // expectSameAsWorld() would report the difference.
        setSkill(*hero(kVeteran), 1, {skillId, level});
        heroInWorld(kVeteran).set_skillid1(skillId);
        heroInWorld(kVeteran).set_skilllv1(level);
    }
};

}  // namespace

TEST_F(HeroSkillTest, EachLevelCostsMore) {
    // The entry at level - 1 is the price of the step from that level to the next, so ten levels
    // need nine prices. The first one is the skill's own coin cost, not yet raised.
    const int prices[] = {200, 1392, 4334, 9700, 18119, 30189, 46484, 67558, 93952};
    const Ref<Skill> skill = Skill::createById(107);
    ASSERT_EQ(skill->getCoinCost(), 200);
    for (int level = 1; level <= 9; ++level) {
        skill->setLevel(level);
        EXPECT_EQ(getNextLevelPrice(*skill).coins, prices[level - 1]) << level;
    }
    // The loop has left the skill at level 9, so these diamonds stand for 93952 coins.
    EXPECT_EQ(getNextLevelPrice(*skill).diamonds, 24);
    skill->setLevel(1);
    skill->setCoinCost(100'000);
    EXPECT_EQ(getNextLevelPrice(*skill).diamonds, 26);
    // Level 0 is priced like level 1, with the bare coin cost.
    skill->setLevel(0);
    EXPECT_EQ(getNextLevelPrice(*skill).coins, 100'000);
}

TEST_F(HeroSkillTest, ASkillIsRaisedToTheTenthLevel) {
    // Exactly the price of the step from 9 to 10, so the purse must end at zero. One coin less
    // would bring up the question about diamonds.
    setPurse(93'952, 0);
    open(1);
    EXPECT_TRUE(m_oRobot.sees("Level 9"));
    for (const char* text : {"Defence against riders", "+27%"})
        EXPECT_TRUE(m_oRobot.sees(text)) << m_oRobot.describeScreen();
    tap("Upgrade");
    m_oRobot.wait(2);
    for (const char* text : {"Long Spears  Level 10", "Defence against riders", "+27% → +30%"})
        EXPECT_TRUE(m_oRobot.sees(text)) << m_oRobot.describeScreen();
    // The announcement has to be gone before the screen below it is read.
    goOn();
    EXPECT_TRUE(m_oRobot.sees("Level 10")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("Highest level"));
    EXPECT_EQ(getKnown(1), std::pair(107, 10));
    EXPECT_FALSE(m_oRobot.sees("Upgrade"));
    expectPurse(0, 0);
}

TEST_F(HeroSkillTest, EachLevelOfASlowSkillCanBeSeen) {
    const Ref<Skill> song = Skill::createById(114);
    std::string before;
    for (int level = 1; level <= kHighestSkillLevel; ++level) {
        // Comparing neighbours catches a step so small that rounding gives two levels the same
        // text.
        const std::string effect = describeEffect(*song, level);
        EXPECT_NE(effect, before) << level;
        before = effect;
    }
    EXPECT_EQ(before, "Attack and defence of all soldiers +12%");
}

TEST_F(HeroSkillTest, DiamondsPayForMissingCoins) {
    // The second skill costs 800 coins at its first level.
    setPurse(38'801, 10);
    open(2);
    // The price is above the 38801 coins at hand. Diamonds then pay for the whole step and not
    // just for the difference: the ten diamonds go, the coins stay untouched.
    tap("Upgrade");
    EXPECT_TRUE(m_oRobot.sees(containing("You don't have enough coins."))) << m_oRobot.describeScreen();
    tap("OK");
    EXPECT_EQ(getKnown(2), std::pair(216, 5));
    goOn();
    tap("Upgrade");
    tap("Buy diamonds");
    EXPECT_TRUE(m_oRobot.sees(kRecharge));
    EXPECT_EQ(getKnown(2), std::pair(216, 5));
    expectPurse(38'801, 0);
}

TEST_F(HeroSkillTest, AnotherSkillHasItsPrice) {
    struct Case {
        const char* name;
        int coins;
        int diamonds;
        int coinsLeft;
        int diamondsLeft;
    };
    const Case cases[] = {
        {"coins, to the last one", 100'000, 25, 0, 25},
        {"diamonds for want of a coin", 99'999, 25, 99'999, 0},
        {"neither", 99'999, 24, 99'999, 24},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        // A case counts as paid when its purse changes at all, so the table needs no column for
        // it. Coins come first: with 100000 of them the 25 diamonds stay, with 99999 all 25 go and
        // the coins stay.
        const bool isPaid = c.coins != c.coinsLeft || c.diamonds != c.diamondsLeft;
        // A paid round leaves a random skill at level 1, so each round starts by teaching the old
        // one again.
        teach(107, 9);
        setPurse(c.coins, c.diamonds);
        open(1);
        tap("Replace");
        // The button on the screen bears the same word, so the search is narrowed to the box.
        tap(Sight("Replace").in(a<BMMessageBox>()));
        EXPECT_EQ(m_oRobot.sees(kRecharge), !isPaid);
        EXPECT_EQ(m_oRobot.sees("New!"), isPaid) << m_oRobot.describeScreen();
        // Chance picks the new skill, so only its being another one can be tested, together with
        // its start at level 1.
        EXPECT_EQ(getKnown(1).first == 107, !isPaid);
        EXPECT_EQ(getKnown(1).second, isPaid ? 1 : 9);
        expectPurse(c.coinsLeft, c.diamondsLeft);
    }
}

TEST_F(HeroSkillTest, ASkillIsNotLostByAccident) {
    teach(kBestSkill, 3);
    open(1);
    tap("Replace");
    EXPECT_TRUE(m_oRobot.sees("This is a skill of the best grade. Do you really want to replace it?"));
    tap("OK");
    EXPECT_TRUE(m_oRobot.sees("Replace the skill Storm of Steel?\nIts level 3 is lost, and chance picks the new one."))
        << m_oRobot.describeScreen();
    // Closing the box is no consent, even after the first warning was answered with OK.
    m_oRobot.find<BMMessageBox>()->callClose();
    EXPECT_EQ(getKnown(1), std::pair(kBestSkill, 3));
    closeScreen(m_oRobot.find<HeroSKillLayer>());

    // The novice is below level 10, so a hint appears and no box asks anything.
    open(1, kNovice);
    tap("Replace");
    EXPECT_TRUE(m_oRobot.sees("The hero must be level 10 to replace a skill."));
    EXPECT_FALSE(m_oRobot.sees(a<BMMessageBox>()));
}

TEST_F(HeroSkillTest, ARefusalChangesNothing) {
    m_oServer.refuse("upgradeLevel", 29001);
    m_oServer.refuse("getRandomSkill", 29001);
    open(2);
    tap("Upgrade");
    tap("Replace");
    tap(Sight("Replace").in(a<BMMessageBox>()));
    EXPECT_EQ(getKnown(2), std::pair(216, 4));
    // Only the upgrade works again. The same open screen must accept a second try after the
    // refusal.
    m_oServer.mend("upgradeLevel");
    tap("Upgrade");
    EXPECT_EQ(getKnown(2), std::pair(216, 5));
    expectSameAsWorld();
}

TEST_F(HeroSkillTest, AnswersCountHoweverTheyCome) {
    m_oServer.delay("upgradeLevel", 3000);
    m_oServer.delay("getRandomSkill", 3000);
    Node* screen = open(1);
    m_oRobot.tap("Upgrade");
    // The screen closes while the answer is still out, so the result has to reach the model
    // without it.
    closeScreen(screen);
    m_oRobot.awaitReply();
    EXPECT_EQ(getKnown(1), std::pair(107, 10));
    screen = open(1);
    m_oRobot.tap("Replace");
    m_oRobot.tap(Sight("Replace").in(a<BMMessageBox>()));
    closeScreen(screen);
    m_oRobot.awaitReply();
    // The replacement starts at level 1, although the late upgrade had just brought the old skill
    // to 10.
    EXPECT_EQ(getKnown(1).second, 1);
    expectSameAsWorld();

    m_oServer.mend("upgradeLevel");
    // The server raises the skill, but the connection ends before its answer arrives. The model
    // must still catch up, and the open screen must show the new level.
    m_oServer.hangUpAfter("upgradeLevel");
    open(2);
    m_oRobot.tap("Upgrade");
    ASSERT_TRUE(m_oRobot.until([] { return getKnown(2).second == 5; }));
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Level 5")) << m_oRobot.describeScreen();
    expectSameAsWorld();
}

TEST_F(HeroSkillTest, WhatNobodyKnowsIsNotShown) {
    // He has no third skill, a fourth slot is beyond the three a hero has, and an empty HeroSlot
    // names no hero.
    EXPECT_EQ(open(3), nullptr);
    EXPECT_EQ(open(4), nullptr);
    EXPECT_EQ(openScreen("HeroSKillLayer", HeroSlot{}), nullptr);
    open(1);
    // An id that no skill has. The open screen notices it at the refresh event and closes itself.
    setSkill(*hero(kVeteran), 1, {999, 1});
    post("event_refresh_heroes");
    m_oRobot.wait(0.1f);
    EXPECT_EQ(m_oRobot.find<HeroSKillLayer>(), nullptr);
}

TEST_F(HeroSkillTest, ALevelThatNobodyCanReachIsShown) {
    // The two ends of int: adding one to the larger or subtracting one from the smaller would
    // overflow. The screen has to show the number as it is, and only the positive one counts as
    // the highest level.
    for (const int level : {std::numeric_limits<int>::max(), std::numeric_limits<int>::min()}) {
        setSkill(*hero(kVeteran), 1, {107, level});
        Node* screen = open(1);
        ASSERT_NE(screen, nullptr);
        EXPECT_TRUE(m_oRobot.sees(formatStr("Level %d", level))) << m_oRobot.describeScreen();
        EXPECT_EQ(m_oRobot.sees("Highest level"), level > 0);
        closeScreen(screen);
    }
}

TEST_F(HeroSkillTest, TheMissionLeadsToASkillAndBack) {
    Mission::setMissionPrimary({.id = kRaiseFirstSkill});
    MissionManager::sharedInstance()->changeMission(kRaiseFirstSkill);
    becomeYoung(kLastPointedLevel);
    callGuide();
    open(2);
    // The text is a child of its button, and the guide points at the button, hence the parent.
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_oRobot.see("Upgrade").getParent()));
    tap("Upgrade");
    goOn();
    EXPECT_TRUE(m_oRobot.until(
        [this] { return isPointedAt(m_oRobot, *m_oRobot.see(picture("SecondUIBtn/guanbin.png")).getParent()); }));
}

TEST_F(HeroSkillTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "skill", [] { return open(2); });
    everywhere(m_oRobot, "skill-raised", [this] {
        // The one before has to go.
        m_oRobot.tap(Point{5, 5});
        m_oRobot.wait(1);
        // The tap below raises the skill to 5, so it is set back to 4 for every call.
        teach(107, 4);
        Node* window = open(1);
        tap(picture("SecondUIBtn/main_llln.png"));
        m_oRobot.wait(2);
        // Hiding the window leaves the announcement to be looked at alone.
        window->setVisible(false);
        return window;
    });
    m_oRobot.tap(Point{5, 5});
    m_oRobot.wait(1);
    teach(kBestSkill, 10);
    constexpr int kForAllInfantry = 110;
    // Only the model gets this skill, which is enough here because nothing logs in or asks the
    // server afterwards.
    hero(kVeteran)->setSkillId2(kForAllInfantry);
    everywhere(m_oRobot, "skill-in-two-lines", [] { return open(2); });
    everywhere(m_oRobot, "skill-highest", [] { return open(1); });
}
