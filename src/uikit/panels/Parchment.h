#pragma once

#include "engine/visuals/NineSlice.h"

/// A framed sheet of parchment, to be written on. The frame is as wide on small sheets as on large ones.
Ref<NineSlice> createParchment(Size size);
