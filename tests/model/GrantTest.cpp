/*
 * Hands mixed lists of rewards to grant and then looks in the backpack, the role and the DataModel
 * to see where each one landed. Coins and diamonds change the role, equipment and heroes join
 * lists of the model, and a property either stays in the backpack or turns into coins. The tests
 * share the two property rows and the rooms made in SetUp.
 */
#include "model/Grant.h"

#include "model/Rooms.h"
#include "model/heroes/Hero.h"
#include "model/heroes/Weapon.h"
#include "model/shop/Backpack.h"
#include "tests/model/ModelTest.h"

class GrantTest : public ModelTest {
protected:
    void SetUp() override {
        ModelTest::SetUp();
        addRows("base_props(id)", "(15000),(15012)");
        createRooms();
    }
};

TEST_F(GrantTest, EachRewardGoesWhereItIsKept) {
    constexpr int kVariant = 1100132;
    addRows("base_hero_ex(newId,initSkill1)", "(1100132,301)");
    m_pRole->setCoin(5);
    const Listener heroes("event_refresh_heroes");
    const Listener equipment("event_refresh_equipment");
    grant({{15000, 3},
           {15012, 60},
           {RsType::Coin, 5'000'000'000},
           {RsType::Diamond, 7},
           {EquipmentReward{101, 900}},
           {HeroReward{kVariant, 1.2f, 800}}});
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(15000), 3);
    // The 60 pieces of property 15012 end up as coins: 5 + 60 + 5'000'000'000. The sum also needs
    // more than 32 bits.
    EXPECT_EQ(m_pRole->getCoin(), 5'000'000'065);
    EXPECT_EQ(m_pRole->getMoney(), 7);
    DataModel& model = *DataModel::sharedInstance();
    ASSERT_EQ(model.getWeaponArray().size(), 1);
    EXPECT_EQ(model.getWeaponArray().front()->getId(), 900);
    ASSERT_EQ(model.getHeroArray().size(), 1);
    const Hero& hero = *model.getHeroArray().front();
    EXPECT_EQ(hero.getId(), 800);
    EXPECT_EQ(hero.getSkillId1(), 301);
    EXPECT_EQ(hero.getInitialGrowth(), 1.2f);
    EXPECT_EQ(m_pRole->getHeroCount(), 1);
    EXPECT_EQ(heroes.m_iHeard, 1);
    EXPECT_EQ(equipment.m_iHeard, 1);
}

TEST_F(GrantTest, WhatIsNoneOrUnknownChangesNothing) {
    m_pRole->setCoin(5);
    // In turn: an empty reward, property 0, two negative amounts, equipment without an id, and a
    // hero whose variant 1 has no row.
    grant({{}, {0, 5}, {15000, -1}, {RsType::Coin, -5}, {EquipmentReward{101}}, {HeroReward{1, 1, 800}}});
    EXPECT_EQ(m_pRole->getCoin(), 5);
    EXPECT_TRUE(Backpack::sharedInstance()->getMyAllProperty().empty());
    EXPECT_TRUE(DataModel::sharedInstance()->getWeaponArray().empty());
    EXPECT_TRUE(DataModel::sharedInstance()->getHeroArray().empty());
}

TEST_F(GrantTest, APieceThatIsListedAlreadyIsHisOnce) {
    // The second 900 finds its id listed already, so two pieces remain.
    for (const int id : {900, 901, 900}) grant({{EquipmentReward{101, id}}}, Gain::Quiet);
    EXPECT_EQ(DataModel::sharedInstance()->getWeaponArray().size(), 2);
}
