#pragma once

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Diorama.h"

namespace architecture {

/// A building as far as the brush's works have come: behind a scaffold, which follows its walls. Those are turned by
/// some degrees.
void paintWorks(Brush& brush, const diorama::Diorama& art, float turn, Point foot);

}  // namespace architecture
