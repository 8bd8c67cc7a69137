#pragma once

#include <pango/pango-font.h>

#include <string_view>

/// An installed font that stands for the name a screen asks for. Its measures grow evenly with the size.
struct Font {
    PangoFontDescription* description = nullptr;
    /// What a line of size 1 needs above and below its baseline.
    float ascent = 0;
    float descent = 0;
};

/// An unknown name gives the default font, with a log line.
const Font& findFont(std::string_view name);

/// In units, from the size that a style names.
float fontSizeInUnits(float size);

/// A size that can be drawn, whatever was asked for.
float usableFontSize(float size);
