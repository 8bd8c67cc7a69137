#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/core/Callback.h"
#include "localdb/rows/BaseProperty.h"
#include "model/shop/PropKinds.h"
#include "model/shop/Reward.h"

// What props do. Whoever uses one goes through here.

struct PropUse {
    Ref<const BaseProperty> prop;
    /// Of those that the player has. 0 buys one for diamonds and uses it at once.
    int count = 1;
};

/// What the player has of it, for the screen to show. It is his already.
struct PropGain {
    Rewards rewards = {};
    /// The pack that they were in.
    int pack = 0;
    std::string text = {};
    /// Who has come, and how many.
    int soldierType = 0;
    int soldiers = 0;
};

/// Why it can't be used now; empty when it can.
std::string findObstacle(const PropUse& use);
/// How many of them can be used at once: soldiers need beds.
int getMostUsed(const BaseProperty& prop, int owned);
/// The grain and iron that it brings: the storage may not have room for them.
std::vector<std::pair<RsType, int64_t>> getStoredGain(const PropUse& use);
/// Whether it brings such, and nothing of it is lost.
bool fitsIntoStorage(const PropUse& use);
/// Whether there is something in it that nobody could want to keep there.
bool isTreasure(const BaseProperty& prop);
/// Whether the bag offers it, and nothing is in the way.
bool isUsableNow(const BaseProperty& prop);
/// Asks the server, takes the props, and lets them work.
void useProps(const PropUse& use, const Callback<int, PropGain>& answered);
