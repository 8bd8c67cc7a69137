#pragma once

#include "guide/Since.h"

/// Whether the player can listen: nobody else tells him anything, and no fight is near.
class Lull {
public:
    explicit Lull(const double& now) : m_oQuiet(now, kLongAgo) {}

    /// Whatever else he is told now comes first.
    void look();
    /// The adviser has told him something herself.
    void interrupt() { m_oQuiet.restart(); }

    /// Nobody disturbs a battle, nor whoever watches his men on their way to one.
    static bool isWatching();
    /// Then she breaks off.
    static bool isFightAtHand();
    bool isToldAll() const;
    /// Nothing begins just when he taps something else.
    bool isStill() const;
    /// Whether the hand has to wait, too.
    bool isInterrupted() const;

private:
    static constexpr double kLongAgo = 1;

    /// Since when nobody has told anything.
    Since m_oQuiet;
};
