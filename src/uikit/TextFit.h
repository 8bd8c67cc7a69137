#pragma once

#include <string_view>

#include "engine/text/Label.h"

/// Words in letters as large as told, or smaller ones where they would become higher than there is room.
Ref<Label> makeFittingLabel(std::string_view text, TextStyle style, float height);

/// Gives a text as few lines as fit there, which are about as long as one another.
void breakEvenly(Label& text, float room);
