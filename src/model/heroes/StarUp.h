#pragma once

#include "engine/core/Callback.h"
#include "model/heroes/Hero.h"

/// The status when an attempt to raise a star has failed.
inline constexpr int kStarUpFailed = 16003;
/// After so many failures for diamonds the next attempt for diamonds succeeds.
inline constexpr int kMostStarUpFailures = 30;

/// Tries to raise a hero by a star. Soul fragments or diamonds pay for each attempt, failed ones too.
void tryStarUp(const Ref<Hero>& hero, bool byDiamonds, const Callback<int>& answered);
