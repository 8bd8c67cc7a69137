#pragma once

#include "localdb/TextConfig.h"

/// How a weapon lands, and what it does to whoever it hits.
enum class Hit : int {
    /// From afar.
    Shot,
    /// A spear lifts somebody off his feet.
    Thrust,
    /// An axe whirls him round.
    Cut,
    /// Horses throw men aside.
    Ride,
    /// A great charge throws all of them up at once.
    Storm
};

/// What a kind of soldiers is known by in a replay.
struct Arms {
    const char* sign;
    /// What they shout when they are about to win.
    Text call;
    /// The same in other words.
    Text order;
    /// The picture of what they throw; null for those who fight hand to hand.
    const char* shot = nullptr;
    /// What is seen of it once it has hit the ground; null for nothing.
    const char* spent = nullptr;
    /// How much of it they throw at once, and how high.
    int volley = 0;
    float height = 0;
    /// Whether it makes something else of whom it hits.
    bool isMagic = false;
    /// Of those who fight hand to hand: from their feet, as the ground tells places.
    float reach = 0;
    Hit hit = Hit::Shot;
};

/// Traps and towers have theirs, too.
const Arms& getArms(int soldierType);

bool isOnHorse(int soldierType);
/// From the number of riders to that of the same men without their horses.
inline constexpr int kFromRidersToFoot = 20;
/// The same men without their horses; all others are as they are.
int getTypeOnFoot(int soldierType);
bool fightsHandToHand(int soldierType);
bool hasShield(int soldierType);
/// From somebody's feet to where he is hit, as the ground tells places.
float getBreast(int soldierType);
