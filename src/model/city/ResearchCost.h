#pragma once

#include <cstdint>
#include <optional>

#include "model/ModelTypes.h"

/// No technology goes beyond it.
inline constexpr int kHighestTechLevel = 120;

/// 0 for a technology that the player lacks.
int getTechLevel(int techId);

/// What the next level of a technology takes.
struct ResearchCost {
    /// Coins for the city's technologies, exploit for the army's.
    RsType type;
    int amount;
    /// In its place.
    int diamonds;
    /// Of work for a research queue.
    int seconds;
};
/// Nothing when the tables lack the level, or when nobody researches such a technology.
std::optional<ResearchCost> getResearchCost(int techId);
