#pragma once

#include "engine/core/Geometry.h"

class Hero;

/// A tab of the hero screen, which makes it by its name.
class HeroPage {
public:
    virtual ~HeroPage() = default;
    /// Null when the player has no hero.
    virtual void showHero(Hero* hero) = 0;
};

/// Where things stand on such a tab, by fractions of the window: the hero's card fills its left side, and a column
/// beside it tells what can be done for him.
namespace heroPage {

inline constexpr Point kCard{0.316f, 0.535f};
inline constexpr Size kCardRoom{0.555f, 0.59f};
inline constexpr float kLeft = 0.612f;
inline constexpr float kWidth = 0.352f;
inline constexpr float kMiddle = kLeft + kWidth / 2;
inline constexpr float kTop = 0.805f;

}  // namespace heroPage
