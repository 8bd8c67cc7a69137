/*
 * Checks the arithmetic on hero variants, whose last digit is the star and whose digit before it
 * is the grade, and what is derived from them: soul costs, skills and shown values. The last test
 * adds up how many heroes a role may have. Each test fills in its own table rows, and several ask
 * for a row that is absent.
 */
#include "model/heroes/HeroRules.h"

#include "localdb/rows/BaseHeroLevel.h"
#include "tests/model/ModelTest.h"

class HeroRulesTest : public ModelTest {};

TEST_F(HeroRulesTest, AStarFollowsTheOtherUpToTheTop) {
    const std::pair<int64_t, int64_t> steps[] = {{1011, 1012}, {1015, 1021}, {1045, 1051}, {1055, 1061}};
    for (const auto& [from, to] : steps) EXPECT_EQ(getNextHeroId(from), to);
    addRows("base_heroLevel(grade,starLevel,SoulCost)", "(2,1,21),(5,4,54),(5,5,55)");
    // The price belongs to the next step: 1100115 goes on to grade 2, star 1 and costs 21. At the
    // top, 1100155 has no next step and uses its own row, 55.
    const std::pair<int64_t, int> prices[] = {{1100115, 21}, {1100154, 55}, {1100155, 55}};
    for (const auto& [variant, price] : prices) EXPECT_EQ(getStarUpRow(variant)->getSoulCost(), price) << variant;
    // Its own row (2,1) exists but the next one, (2,2), does not; only the top falls back to its
    // own.
    EXPECT_EQ(getStarUpRow(1100121), nullptr);
}

TEST_F(HeroRulesTest, TheThirdAndTheFifthGradeTeachASkill) {
    addRows("base_hero_ex(newId,InitSkill1,InitSkill2,InitSkill3)",
            "(100225,101,0,0),(100231,101,205,0),(100232,101,205,0),(100251,101,205,309)");
    const auto hero = Hero::create();
    hero->setNewId(100225);
    setSkill(*hero, 1, {102, 6});
    raiseHero(*hero, 100231);
    EXPECT_EQ(getSkill(*hero, 1).id, 102);
    EXPECT_EQ(getSkill(*hero, 2).id, 205);
    EXPECT_EQ(getSkill(*hero, 2).level, 1);
    setSkill(*hero, 2, {207, 4});
    // Still the third grade, so the second skill keeps the level it has reached.
    raiseHero(*hero, 100232);
    EXPECT_EQ(getSkill(*hero, 2).level, 4);
    EXPECT_EQ(getSkill(*hero, 3).id, 0);
    raiseHero(*hero, 100251);
    EXPECT_EQ(getSkill(*hero, 2).id, 207);
    EXPECT_EQ(getSkill(*hero, 3).id, 309);
}

TEST_F(HeroRulesTest, GrowthAndCommandAreShownInWholeNumbers) {
    EXPECT_EQ(toShownGrowth(1.0f), 37);
    EXPECT_EQ(toShownGrowth(1.6f), 60);
    addRows("base_hero(heroId,CmdInit,CmdIncrease)", "(1002,40,7)");
    addRows("base_hero_ex(newId)", "(100212)");
    const auto hero = Hero::create();
    hero->setNewId(100212);
    hero->setInitialGrowth(1.05f);
    EXPECT_EQ(getShownCommand(*hero), 40);
    hero->setLevel(13);
    EXPECT_EQ(getShownCommand(*hero), 143);
    hero->setNewId(100299);
    EXPECT_EQ(getShownCommand(*hero), 0);
}

TEST_F(HeroRulesTest, LevelVipAndTitleMakeRoomForHeroes) {
    addRows("base_role_cfg(Level,HeroCount)", "(1,4)");
    addRows("base_vip(VipLevel,CountHero)", "(3,5)");
    EXPECT_EQ(getMostHeroes(), 4);
    m_pRole->addTitle(6);
    EXPECT_EQ(getMostHeroes(), 6);
    m_pRole->setExpVipLevel(3);
    // The title adds 2 and VIP level 3 adds 5: 4 + 2 + 5 = 11. Role level 2 has no row, and then
    // these additions count for nothing either.
    EXPECT_EQ(getMostHeroes(), 11);
    m_pRole->setLevel(2);
    EXPECT_EQ(getMostHeroes(), 0);
}
