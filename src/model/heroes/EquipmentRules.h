#pragma once

#include <cstdint>
#include <vector>

#include "localdb/rows/BaseSuitWeapon.h"
#include "model/heroes/Weapon.h"

// What holds for every piece of equipment. The type of its kind is the slot that it is worn in, from 1 on: weapon,
// helmet, armour, cloak, ring and mount.

inline constexpr int kEquipmentSlots = 6;
inline constexpr int kHighestReinforcement = 120;
inline constexpr int kHighestQuality = 6;

/// The hero level that opens a slot.
constexpr int getSlotLevel(int slot) {
    return 35 + 5 * slot;
}

/// What pieces give to those who wear them. Speed is only shown.
enum class Attribute : uint8_t { Attack, Defence, Command, Speed };
struct AttributeValue {
    Attribute attribute;
    /// Whole but for the speed.
    double value;
};
/// Those that a piece of this kind has at a reinforcement level: one or two.
std::vector<AttributeValue> getAttributes(const BaseWeapon& kind, int level);

/// What is said of a suit: a row for each pair of its pieces, three of them. Those that are missing are logged once.
std::vector<Ref<BaseSuitWeapon>> getSuitRows(int suitType);

/// In coins, by the reinforcement level.
int getSellPrice(int level);

// The player's own pieces.

std::vector<Ref<Weapon>> getWorn(int64_t heroId);
/// Null when the hero wears nothing there.
Weapon* findWorn(int64_t heroId, int slot);
/// Those for a slot that nobody wears.
std::vector<Ref<Weapon>> getSpare(int slot);
