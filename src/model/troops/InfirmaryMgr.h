#pragma once

#include <cstdint>
#include <optional>

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"

class Building;
class Team;

/// What treating injured soldiers costs: coins, or diamonds in their place.
struct TreatPrice {
    int coins = 0;
    int diamonds = 0;
};
/// Nothing for soldiers of an unknown kind.
std::optional<TreatPrice> getTreatPrice(const Building& infirmary, const Team& team, int quantity);
std::optional<TreatPrice> getTreatAllPrice(const Building& infirmary);

/// Brings the injured soldiers back to the main city. The player is told of a refusal; the functions hear whether the
/// soldiers are back, and false also when no answer came.
class InfirmaryMgr : public Object, public SessionSingleton<InfirmaryMgr> {
public:
    void reqTreat(const Building& infirmary, const Ref<Team>& team, int quantity, bool byDiamonds,
                  const Callback<bool>& answered);
    void reqTreatAll(const Building& infirmary, bool byDiamonds, const Callback<bool>& answered);
};
