/*
 * Checks how battle buffs pass from waiting to a marching troop and what they save of its food. A
 * buff is added first and waits; receiveBattleBuff then hands all that waits to one troop. Two
 * troops of 500 soldiers with a population of 2 eat 1000 each, so the hourly total shows which
 * buffs are at work.
 */
#include "model/city/ResourceMgr.h"
#include "model/troops/BattleBuffMgr.h"
#include "tests/model/ModelTest.h"

class BattleBuffTest : public ModelTest {
protected:
    void SetUp() override {
        ModelTest::SetUp();
        addRows("base_soldier(Type,Population)", "(120150,2)");
        addRows("base_props(id,effect)", "(15017,5000),(15021,3000),(15022,2000)");
        for (const int64_t id : {1, 2}) addTroop(id, TroopType::Formed, {makeTeam(120150, 500)});
        ResourceMgr::createInstance();
        m_pBuffs = BattleBuffMgr::createInstance();
    }
    /// What both troops eat in an hour, 1000 each at home.
    int getConsume() {
        pass(1);
        return ResourceMgr::sharedInstance()->getTroopConsumeTotalPerHour();
    }

    BattleBuffMgr* m_pBuffs = nullptr;
};

TEST_F(BattleBuffTest, TheNextTroopTakesWhatWaits) {
    for (const int propId : {15021, 15017, 15022, 15021}) m_pBuffs->addBattleBuff(propId);
    EXPECT_TRUE(m_pBuffs->isBattleBuffExsit(15017));
    // 15021 was added twice but counts once. Troop 1 saves 30% + 20% and eats 500, which makes
    // 1500 with the other troop. 15017 is in use too, but its 5000 does not lower the food.
    m_pBuffs->receiveBattleBuff(1);
    EXPECT_FALSE(m_pBuffs->isBattleBuffExsit(15017));
    EXPECT_EQ(m_pBuffs->getBattleBuffInUse().size(), 3);
    EXPECT_EQ(getConsume(), 1500);
    m_pBuffs->receiveBattleBuff(2);
    EXPECT_EQ(getConsume(), 1500);

    m_pBuffs->addBattleBuff(15021);
    m_pBuffs->receiveBattleBuff(2);
    // Troop 1 still eats 500 and troop 2 now 700.
    EXPECT_EQ(getConsume(), 1200);
    m_pBuffs->removeBattleBuff(1);
    EXPECT_EQ(getConsume(), 1700);
    ASSERT_EQ(m_pBuffs->getBattleBuffInUse().size(), 1);
    EXPECT_EQ(m_pBuffs->getBattleBuffInUse()[0].getBuffTroopId(), 2);
}

TEST_F(BattleBuffTest, ATroopSavesOnAfterItsLosses) {
    m_pBuffs->addBattleBuff(15022);
    m_pBuffs->receiveBattleBuff(1);
    Troop* troop = m_pCity->getTroopArray()[0];
    troop->getTeamArray()[0]->setQuantity(250);
    ResourceMgr::sharedInstance()->updateTroopConsume(*troop);
    // Comes after updateTroopConsume, so that the 20% is taken from the smaller need: 250 × 2 =
    // 500 becomes 400.
    m_pBuffs->refreshConsumeWithBattleBuff(1);
    EXPECT_EQ(getConsume(), 1400);

    ResourceMgr::sharedInstance()->deleteTroopConsume(1);
    m_pCity->getTroopArray().erase(m_pCity->getTroopArray().begin());
    // The troop is already gone, and removing its buff must not bring its food back into the
    // total.
    m_pBuffs->removeBattleBuff(1);
    EXPECT_TRUE(m_pBuffs->getBattleBuffInUse().empty());
    EXPECT_EQ(getConsume(), 1000);
}

TEST_F(BattleBuffTest, EachMarchBeginsWithWhatWaitsAlone) {
    m_pBuffs->addBattleBuff(15021);
    m_pBuffs->receiveBattleBuff(1);
    EXPECT_EQ(getConsume(), 1700);
    m_pBuffs->addBattleBuff(15022);
    m_pBuffs->receiveBattleBuff(1);
    EXPECT_EQ(m_pBuffs->getBattleBuffInUse().size(), 1);
    EXPECT_EQ(getConsume(), 1800);
    // Nothing waits, yet the call still matters: it takes the buff of the march before away from
    // the troop.
    m_pBuffs->receiveBattleBuff(1);
    EXPECT_TRUE(m_pBuffs->getBattleBuffInUse().empty());
    EXPECT_EQ(getConsume(), 2000);
}

TEST_F(BattleBuffTest, ALoginReplacesOnlyWhatWaits) {
    m_pBuffs->addBattleBuff(15021);
    m_pBuffs->receiveBattleBuff(1);
    m_pBuffs->addBattleBuff(15022);
    m_pBuffs->removeAllBattleBuff();
    EXPECT_FALSE(m_pBuffs->isBattleBuffExsit(15022));
    EXPECT_EQ(m_pBuffs->getBattleBuffInUse().size(), 1);
}
