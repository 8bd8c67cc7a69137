#pragma once

#include "sandbox/painter/figures/Looks.h"
#include "sandbox/painter/people/People.h"

namespace people {

/// The same hero in another mood, who holds his tool accordingly.
Looks inSpirit(Looks looks, Spirit spirit);
/// The same hero as he is busy with something on his left.
Looks inDeed(Looks looks, Deed deed);

}  // namespace people
