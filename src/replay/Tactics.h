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

/// Where somebody strikes who waits there, if he doesn't fight in a pair.
Point getPlaceOfBlow(Manner manner, Point home);

/// The middle of a pair that fights hand to hand: one in front, and one behind it.
constexpr size_t kPairs = 2;
Point getPair(size_t pair);
/// From there to the feet of one of both.
constexpr float kArmsLength = 104;
constexpr float kLancesLength = 158;
/// Where leaders meet, behind all others.
constexpr Point kLeadersFight{-10, 240};
