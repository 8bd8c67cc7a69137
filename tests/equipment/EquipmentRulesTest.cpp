/*
 * Checks the bonus that worn pieces give, singly and as pairs of a suit, and the price at which a
 * reinforced piece sells. Pieces are made from bare kind numbers and handed to the calculation
 * without any player or server. What pairs add is found by subtracting what each piece gives
 * alone.
 */
#include "model/heroes/EquipmentRules.h"

#include "model/heroes/EquipmentBonus.h"
#include "tests/PackageTest.h"

namespace {

class EquipmentRulesTest : public PackageTest {
protected:
    static EquipmentBonus getBonus(const std::vector<int>& kinds) {
        std::vector<Ref<Weapon>> worn;
        for (const int kind : kinds) {
            worn.push_back(Weapon::create());
            worn.back()->setBaseId(kind);
        }
        return calcEquipmentBonus(worn);
    }
    using Values = std::array<int64_t, 3>;
    /// What pieces add together beyond what each one adds alone: attack, defence and command.
    static Values getSuitBonus(const std::vector<int>& kinds) {
        // For kinds 3 and 103 the attack together is 460. Alone they give 280 and 0, so 180 is
        // left as the bonus of the pair.
        const EquipmentBonus together = getBonus(kinds);
        Values more{together.attack, together.defence, together.command};
        for (const int kind : kinds) {
            const EquipmentBonus alone = getBonus({kind});
            more[0] -= alone.attack;
            more[1] -= alone.defence;
            more[2] -= alone.command;
        }
        return more;
    }
};

}  // namespace

TEST_F(EquipmentRulesTest, PairsOfASuitAddMore) {
    struct Case {
        const char* name;
        std::vector<int> kinds;
        Values more;
    };
    // The hundreds tell the slot, counted from 0, and the rest the suit. A later pair counts only
    // when the pairs before it are complete, but it may be of another suit. The order of wearing
    // doesn't matter.
    const Case cases[] = {
        {"weapon and helmet", {3, 103}, {180, 0, 0}},
        {"of two suits", {3, 109}, {0, 0, 0}},
        {"armour and cloak alone", {203, 303}, {0, 0, 0}},
        {"a second pair of another suit", {3, 103, 209, 309}, {180, 180, 0}},
        {"a third pair without the second", {3, 103, 203, 403, 503}, {180, 0, 0}},
        {"all", {503, 403, 303, 203, 103, 3}, {180, 180, 180}},
        {"an unknown piece", {3, 103, 999'999}, {180, 0, 0}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        EXPECT_EQ(getSuitBonus(c.kinds), c.more);
    }
}

TEST_F(EquipmentRulesTest, EachSlotHasItsValues) {
    // Attack, defence and command of suit 3, which begin at 100.
    const Values expected[] = {{280, 160, 0}, {0, 220, 160}, {0, 280, 160}, {0, 0, 280}, {220, 220, 0}, {0, 0, 0}};
    for (int slot = 1; slot <= kEquipmentSlots; ++slot) {
        // Slot 1 is kind 3 and slot 6 is kind 503. The table above needs a row for every slot.
        const EquipmentBonus bonus = getBonus({100 * (slot - 1) + 3});
        EXPECT_EQ((Values{bonus.attack, bonus.defence, bonus.command}), expected[slot - 1]) << slot;
    }
}

TEST_F(EquipmentRulesTest, ReinforcementsRaiseTheSellPrice) {
    // Four fifths of the coins spent come back on top of the base price: 1000 + 352 for the first
    // level, and 768 more for the second.
    EXPECT_EQ(getSellPrice(0), 1000);
    // They have cost 440 and 960 coins.
    EXPECT_EQ(getSellPrice(1), 1352);
    EXPECT_EQ(getSellPrice(2), 2120);
}
