#pragma once

#include "model/heroes/Hero.h"

// A hero helps in a fight only with soldiers of his own. Those who wait for one join whoever has just come to a young
// lord; without any he asks for some.

/// A hero of this variant has been hired.
void askForSoldiers(int variant);
/// For whom the next ones are; null for nobody.
Ref<Hero> findPromisedHero();
