#pragma once

#include "engine/core/Callback.h"
#include "localdb/rows/BaseWonderLoc.h"

class BaseWonderDat;

/// The wonder that the story is about.
inline constexpr int kDawnTower = 6;

/// The easternmost ones of the map first.
std::vector<Ref<BaseWonderLoc>> getBaseWonderLocArray();
/// Null where no wonder stands, like the next one.
BaseWonderLoc* getBaseWonderLocByNodeId(int nodeId);
BaseWonderDat* getBaseWonderDatByNodeId(int nodeId);
int getNodeId(const BaseWonderLoc& wonder);
enum class WonderTie : uint8_t { First, Last };
/// Of those on the city's land; the first or the last one of several that are equally near. Null when there is none.
Ref<BaseWonderLoc> findNearestWonder(int cityNodeId, WonderTie tie = WonderTie::First);

/// The coins that a lord gets for a prayer; his VIP level may double them.
int getWorshipCoins(int level, bool isDoubled);

// The player's prayers: one a day, at the wonder next to his city.

bool isWorshipDoubled();
bool canWorship(int nodeId);
struct WorshipGain {
    int coins = 0;
    int diamonds = 0;
};
/// The function hears what came in, too.
void worshipWonder(const Callback<int, WorshipGain>& answered);
