#pragma once

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "localdb/rows/BaseWonderLoc.h"

int getNodeId(const BaseWonderLoc& wonder);
/// Of those on the city's land; the first one of several that are equally near. Null when there is none.
Ref<BaseWonderLoc> findNearestWonder(int cityNodeId);

/// The coins that a lord gets for a prayer; his VIP level may double them.
int getWorshipCoins(int level, bool isDoubled);

/// The player's prayers: one a day, at the wonder next to his city.
class WonderMgr : public Object, public SessionSingleton<WonderMgr> {
public:
    static bool isWorshipDoubled();
    static bool canWorship(int nodeId);
    /// The function hears the status of the reply, and the coins and diamonds that came in.
    void reqWorship(const Callback<int, int, int>& answered);
};
