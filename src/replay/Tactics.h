#pragma once

#include "engine/core/Geometry.h"
#include "model/battle/BattlePiece.h"

// How a kind of soldiers fights another one. Places are told as the ground tells them.

enum class Manner : uint8_t {
    /// From where they stand.
    Shoots,
    /// Hand to hand, each with a foe of his own.
    Meets,
    /// Below their shields through what is shot at them, and then into those who shoot.
    Storms,
    /// On their knees, with all points towards the riders.
    Braces,
    /// Through all who stand in their way.
    Rides,
    /// Up to those who stop their horses.
    Balks
};
Manner getManner(const ItemPiece& team, const ItemPiece& foe);

/// Who loses the smaller part of his men.
bool isStronger(const ItemPiece& team, const ItemPiece& foe);

/// Where one of them awaits the blow, if his own place is there.
Point getReadyPlace(Manner manner, size_t man, Point home);
/// Where he strikes, if he doesn't fight in a pair.
Point getPlaceOfBlow(Manner manner, size_t man, Point home);

/// The middle of one of several pairs that fight hand to hand, as the attackers see it. Each has ground of its own.
constexpr size_t kPairs = 3;
Point getPair(size_t pair, size_t count, int fight);
/// From there to the feet of one of both.
constexpr float kArmsLength = 104;
constexpr float kLancesLength = 158;
/// Where leaders meet, behind all others.
constexpr Point kLeadersFight{-10, 240};
