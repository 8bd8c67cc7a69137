#pragma once

#include <array>

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"

/// The chests for the best of a trial floor, as the server counts them.
enum class TrialChest : int { Gold, Silver, Iron };
inline constexpr int kTrialChests = 3;

/// So many of a prop.
struct TrialAward {
    int prop;
    int count;
};
/// What lies in a chest; nothing where the tables lack the floor.
std::array<TrialAward, 2> getTrialAwards(int stair, TrialChest chest);

/// Claims the awards of the trial tower. The function hears the answer's status.
class TrialMgr : public Object, public SessionSingleton<TrialMgr> {
public:
    void reqGetTryAwards(int stair, TrialChest chest, const Callback<int>& answered);
};
