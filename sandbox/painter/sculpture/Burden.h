#pragma once

#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

/// What people of a town carry about.
enum class Burden : uint8_t { None, Basket, Sack, Bucket, Stick, Loaves };

/// Leads his hands to it, as he stands straight before us.
void take(Bones& bones, Burden burden);
/// The thing itself, where his hands are.
void burden(Sculpture& sculpture, const Bones& bones, Burden burden);

}  // namespace sculpture
