#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/Callback.h"
#include "model/troops/TroopCounts.h"

class Building;
class Team;

/// Of those who fell some can be healed.
int countInjured(int64_t lost);
/// Where nobody can heal them yet: that they are safe, and from when on somebody can. Empty elsewhere. Those
/// of a battle, or all that wait.
std::string tellWhereTheyWait(int injured);
std::string tellWhereTheyWait();

/// What treating injured soldiers costs: coins, or diamonds in their place.
struct TreatPrice {
    int coins = 0;
    int diamonds = 0;
};
/// Nothing for soldiers of an unknown kind.
std::optional<TreatPrice> getTreatPrice(const Building& infirmary, const Team& team, int quantity);
std::optional<TreatPrice> getTreatAllPrice(const Building& infirmary);

/// Those of these men who still lie in bed, where an infirmary can treat them for so few coins that the player doesn't
/// miss them.
struct EasyRecovery {
    const Building* infirmary;
    SoldierCounts men = {};
    int coins = 0;
};
std::optional<EasyRecovery> findEasyRecovery(const SoldierCounts& injured);

// These bring injured soldiers back to the main city.

void treatTeam(const Building& infirmary, const Ref<Team>& team, int quantity, bool byDiamonds,
               const Callback<int>& answered);
void treatAll(const Building& infirmary, bool byDiamonds, const Callback<int>& answered);
/// Nobody has to wait for it. One answer tells who of them is up, and what that has cost.
void treat(const EasyRecovery& recovery, const Callback<const EasyRecovery&>& answered);
