#pragma once

#include "model/heroes/Hero.h"

// A hero helps in a fight only with soldiers of his own. Whoever has just come asks a young lord for some.

/// A hero of this variant has been hired.
void askForSoldiers(int variant);
/// For whom those are who are trained now; null for nobody.
Ref<Hero> findPromisedHero();
