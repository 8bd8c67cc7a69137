#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"

class Building;
class args;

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
