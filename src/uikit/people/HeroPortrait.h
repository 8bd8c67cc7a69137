#pragma once

#include "engine/render/Sprite.h"
#include "model/heroes/Hero.h"

/// A hero's portrait in the frame of his quality. Null when there is no picture.
Ref<Sprite> createFramedHero(int heroId);
/// The same, small: one of the player's in his house's colours and in all that he wears.
Ref<Sprite> createOwnHero(const Hero& hero);
