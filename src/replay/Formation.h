#pragma once

#include <span>

#include "engine/core/Geometry.h"
#include "uikit/maps/WildLook.h"

// Where people stand on a battlefield, as its ground tells places. Whoever stands nearest to us comes first.

bool isOnHorse(int soldierType);
bool fightsHandToHand(int soldierType);

/// Where a kind of soldiers waits. On other grounds those on foot stand otherwise.
std::span<const Point> getFormation(int soldierType, FieldLook ground);
/// Of a leader behind them.
constexpr Point kLeadersPlace{-216, 236};

/// Where one of the winners cheers, on both sides of their leader.
Point getPlaceOfTriumph(size_t place);
/// And where he looks on while leaders fight: his side has one half of the ring.
Point getPlaceInRing(size_t place);
