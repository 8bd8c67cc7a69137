#pragma once

#include <cstdint>
#include <optional>

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"

class Building;
class NeedResource;
class args;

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

/// Raises the main city's buildings, level by level.
class UpgradeMgr : public Object, public SessionSingleton<UpgradeMgr> {
public:
    struct Choice {
        /// Diamonds pay, in place of grain and iron.
        bool byDiamonds = false;
        /// Events that halve building times count.
        bool heedsEvents = false;
    };
    /// The player is told of a refusal. The function hears whether the building has its new level; false also when no
    /// answer came.
    void reqUpgrade(const Ref<Building>& building, const Choice& choice, const Callback<bool>& answered);
};
