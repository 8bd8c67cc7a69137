#pragma once

#include "sandbox/painter/figures/Looks.h"
#include "sandbox/painter/sculpture/Sculpture.h"

namespace feast {

/// Whoever celebrates, and with whom.
struct Feast {
    sculpture::Sculpture& sculpture;
    Looks lord;
};

// Feasts that go otherwise than planned.

/// He wants to cut his cake, and the drummer is in it.
void cutsCake(const Feast& feast);
/// No horse was ready for his parade.
void ridesRam(const Feast& feast);
/// His people have set up his golden image. A dove likes it, too.
void seesStatue(const Feast& feast);

}  // namespace feast
