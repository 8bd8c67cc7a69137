#pragma once

#include <vector>

#include "engine/core/Callback.h"

class BaseWildEx;
class WildNode;

// The land around the player's city, which he alone sees.

/// Whether it is there that a land of this number lies, and not on the region map.
constexpr bool isAroundCity(int land) {
    return land >= 5 && land <= 7;
}

/// Every few hours there is other wild land. The server time in seconds at which it came last, by the device's clock
/// hours.
int getWildPeriod();

inline constexpr int kWildFarm = 11;
inline constexpr int kWildMine = 12;

enum class WildGrade { Common = 0, Rare = 1, Precious = 2 };
WildGrade getWildGradeById(int wildId);
/// Robbers who have built a wall around a chest.
bool isChestCamp(int wildId);

/// What lies in land of this kind. Bands of robbers have the same on ten levels, farms and mines on all. Null, with an
/// error, when there is no such land.
const BaseWildEx* getWildVariant(int wildId, int level);

struct WildGuard {
    int soldierType;
    int count;
};
/// Who defends it as long as nobody holds it.
std::vector<WildGuard> getWildGuards(const WildNode& wild);

/// Where the player has beaten a band his own people move in, until other wild land comes.
struct FreedPlace {
    int nodeId;
    int wildId;
    /// Whether he has seen them come, or others drive them away.
    bool isSeen = false;
    bool isLost = false;
};
void rememberBeaten(const WildNode& band);
std::vector<FreedPlace>& getFreedPlaces();
/// Somebody camps there again. False where the player had freed nothing.
bool loseFreedPlace(int nodeId);
/// Once after each loss: whom he had beaten there; 0 when there is nothing for him to see.
int takeLoss(int nodeId);

/// The player holds the land no longer. False when he didn't.
bool removeWild(int wildId);
/// He gives it up.
void abandonWild(int wildId, const Callback<int>& answered);
