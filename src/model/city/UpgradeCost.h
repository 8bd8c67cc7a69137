#pragma once

#include <cstdint>
#include <optional>

#include "model/city/Building.h"
#include "model/city/NeedResource.h"

/// What the next level of a building takes.
struct UpgradeCost {
    int64_t grain;
    int64_t iron;
    /// In place of both.
    int64_t diamonds;
    /// Of work for a building queue.
    int seconds;
};
/// At the highest level it is that one's. Nothing when the tables lack the level.
std::optional<UpgradeCost> getUpgradeCost(const Building& building);
/// The same for the list of what the player could build next. Null when the tables lack the level.
Ref<NeedResource> makeNeedResource(const Building& building);
