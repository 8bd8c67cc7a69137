#pragma once

#include <string>
#include <string_view>

#include "engine/text/Label.h"

/// Words in letters as large as told, or smaller ones where they would become higher than there is room, or a line
/// would end within one of them.
Ref<Label> makeFittingLabel(std::string_view text, TextStyle style, float height);

/// As much of a name as stands in one line of the style's greatest width, in letters that are hardly smaller.
std::string cutName(const std::string& name, TextStyle style);

/// Gives a text as few lines as fit there, which are about as long as one another.
void breakEvenly(Label& text, float room);
