/*
 * Opens the card of a soldier kind, from the camp or straight by its type, and checks which of its
 * costs it tells.
 */
#include "soldiers/ItemInfoLayer.h"

#include "model/troops/Production.h"
#include "tests/soldiers/SoldierTest.h"

namespace {

constexpr int kTower = 121410;
constexpr int kCrossbow = 121460;

class ItemInfoTest : public SoldierTest {
protected:
    static Node* openCard(int type, float rate) {
        return openScreen("ItemInfoLayer",
                          SoldierCard{.soldierType = type, .type = SoldierItemType::MiliCamp, .rate = rate});
    }
};

}  // namespace

TEST_F(ItemInfoTest, TheCardTellsWhatASoldierCanDoAndCosts) {
    open("MilitaryCampLayer", iTYPE_MILITARY_CAMP);
    m_oRobot.tap(Sight("In camp: 900"));
    ASSERT_TRUE(m_oRobot.sees(a<ItemInfoLayer>())) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees(Sight("Cost").in(a<ItemInfoLayer>())));
    closeScreen(m_oRobot.find<ItemInfoLayer>());

    openCard(kPikeman, 0);
    EXPECT_FALSE(m_oRobot.sees(Sight("Cost").in(a<ItemInfoLayer>())));
    closeScreen(m_oRobot.find<ItemInfoLayer>());
    // With a rate of 0 the pikeman's card leaves the costs out, but the trap's card tells them all
    // the same.
    openCard(kTrap, 0);
    EXPECT_TRUE(m_oRobot.sees(Sight("Cost").in(a<ItemInfoLayer>())));
    closeScreen(m_oRobot.find<ItemInfoLayer>());
    // An unknown kind opens no screen at all.
    EXPECT_EQ(openCard(999, 1), nullptr);
}

TEST_F(ItemInfoTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "card", [] { return openCard(kPikeman, getProductionFactor(false)); });
    for (const int type : {kTrap, kTower, kCrossbow}) {
        everywhere(m_oRobot, "card-" + std::to_string(type),
                   [type] { return openCard(type, getProductionFactor(true)); });
    }
}

TEST_F(ItemInfoTest, DefencesTakeSpaceAndNotPeople) {
    // Type/100%10 takes the third digit from the right: 121410 gives 1214 and then 4. Population
    // and space get different numbers, so that 72 on the card can only be the space.
    database().execute("UPDATE base_soldier SET Population=71,SpaceCosts=72 WHERE Type/100%10=4;");
    database().beginEdition();
    for (const auto& [type, taken] : {std::pair(kTrap, "72"), {kTower, "72"}, {kCrossbow, "72"}}) {
        openCard(type, 1);
        EXPECT_TRUE(m_oRobot.sees(Sight(taken).in(a<ItemInfoLayer>()))) << type << "\n" << m_oRobot.describeScreen();
        closeScreen(m_oRobot.find<ItemInfoLayer>());
    }
}
