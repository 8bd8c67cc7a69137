#pragma once

#include <array>

#include "engine/core/Callback.h"
#include "model/ModelTypes.h"
#include "model/heroes/Weapon.h"

/// Whether the player has this piece, and its kind is known.
bool isAtHand(const Weapon& weapon);

/// What an attempt takes, and how likely it succeeds, in percent.
struct AttemptPrice {
    RsType type = RsType::Coin;
    int amount = 0;
    int chance = 0;
};
/// Coins or exploit pay, or diamonds.
struct AttemptPrices {
    AttemptPrice usual;
    AttemptPrice diamonds;

    const AttemptPrice& get(bool byDiamonds) const { return byDiamonds ? diamonds : usual; }
};
/// Of the next level. A piece of the highest one gets the prices of its own.
AttemptPrices getReinforcePrices(const Weapon& weapon);
/// Of the next quality; nothing when there is none.
AttemptPrices getAdvancePrices(const Weapon& weapon);

/// How far coins or diamonds lead with usual luck, up to a limit, and what that takes of them.
struct ReinforceForecast {
    int level = 0;
    int64_t spent = 0;
    int64_t left = 0;
    /// When no attempt fails, and with such bad luck as hardly anybody has.
    int64_t least = 0;
    int64_t most = 0;
};
ReinforceForecast foreseeReinforcing(const Weapon& weapon, bool byDiamonds, int limit);

// Attempts to make a piece of the player's equipment better. One that fails costs as much as another.

/// The status of a failed attempt.
inline constexpr int kForgingFailed = 16027;

void reinforceWeapon(const Ref<Weapon>& weapon, bool byDiamonds, const Callback<int>& tried);
/// As many levels as the player can pay; the server tells what is left.
void reinforceToLimit(const Ref<Weapon>& weapon, bool byDiamonds, const Callback<int>& tried);

/// Pieces of the same kind that are used up.
using Materials = std::array<Ref<Weapon>, 3>;
void advanceWeapon(const Ref<Weapon>& weapon, const Materials& materials, bool byDiamonds, const Callback<int>& tried);
