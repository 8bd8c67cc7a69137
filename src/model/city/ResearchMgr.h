#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"

class Building;

/// Raises the player's technologies, level by level.
class ResearchMgr : public Object, public SessionSingleton<ResearchMgr> {
public:
    /// Diamonds can pay in place of coins or exploit. The player is told of a refusal. The function hears whether the
    /// technology has its new level; false also when no answer came.
    void reqUpgradeTech(int techId, const Building& seminary, bool byDiamonds, const Callback<bool>& answered);
};
