#pragma once

/// What a kind of soldiers is known by in a replay.
struct Arms {
    const char* sign;
    /// What they shout when they are about to win: a text.
    int call;
    /// The picture of what they throw; null for those who fight hand to hand.
    const char* shot = nullptr;
};

/// Traps and towers have theirs, too.
const Arms& getArms(int soldierType);
/// What those call whom traps have not held up.
inline constexpr int kThroughTraps = 24023;
