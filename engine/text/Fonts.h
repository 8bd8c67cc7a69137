#pragma once

#include <cstdint>
#include <string_view>

#include "engine/text/PangoTools.h"

/// Typefaces look equally large in different sizes, which depend on what else stands in the text.
enum class Script : uint8_t { Latin, Arabic, Chinese };

/// What a line of size 1 needs above and below its baseline, whichever typefaces stand in it.
constexpr float kAscent = 0.922f;
constexpr float kDescent = 0.229f;

/// The installed typeface for the font that a screen names by its role: "Title" for titles, buttons and great words,
/// "Name" for names on maps, "Helvetica" and "Helvetica-Bold" for everything else. An unknown name gives the default
/// font, with a log line.
PangoPtr<PangoFontDescription> findFont(std::string_view name, float size, Script script);

/// How far above the others' baseline its letters stand in a line of size 1: some reach deep below theirs.
float getRise(std::string_view name, Script script);
/// What such letters need between two lines of size 1, so that their marks don't touch.
float getLeading(std::string_view name, Script script);

/// Smaller letters can't be read on a phone.
constexpr float kSmallestLetters = 17;
/// What a style gets that asks for less: only a text that has to fit a width becomes smaller.
constexpr float kPlainLetters = 20;

/// In units, from the size that a style names: one that can be read and drawn, whatever was asked for.
float fontSizeInUnits(float size, float smallest = kPlainLetters);
