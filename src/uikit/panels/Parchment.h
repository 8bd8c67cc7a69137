#pragma once

#include "engine/visuals/NineSlice.h"

/// A framed sheet of parchment, to be written on. The frame is as wide on small sheets as on large ones.
Ref<NineSlice> createParchment(Size size);

struct TextStyle;

/// Rules a sheet for a text of this style, which begins at the top and may reach down to the bottom.
void uiAddRules(Node* sheet, const TextStyle& style, float top, float bottom);
