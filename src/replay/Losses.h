#pragma once

#include "uikit/maps/BattleSides.h"

class Node;

/// A soldier who is hit, as he stands there with his foe before him.
struct Struck {
    const Node& man;
    BattleSide side;
    int looks;
};

/// Reads the pictures of all that he can lose.
void prepareLosses(int looks);
bool isHelmetAtHand(int looks);

/// It whirls up from him, and lies there for a moment. An arrow may stick in it.
void loseHelmet(const Struck& who, bool toArrow);
/// His shield splits; whoever has none loses his weapon.
void loseArms(const Struck& who);

/// So long an arrow is seen that flies towards his head.
inline constexpr float kArrowFlies = 0.12f;
void awaitArrow(const Struck& who);
