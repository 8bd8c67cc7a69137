#pragma once

#include "model/heroes/Hero.h"

/// Whether any hero's next star can be paid with soul fragments.
bool canRaiseStar();
/// The hero whose page opens first: where he shall train for the first time, the youngest; where a star is asked for,
/// the strongest for whom there are enough soul fragments; where a skill is, who leads the strongest troop. Null
/// without any.
Ref<Hero> getFirstHero();
