#pragma once

#include <string_view>

// Checks of what players type. Lengths are weighted: an ASCII character counts 1, every other one 2.

enum class InputCheck { Valid = 0, Empty = 1, BadCharacter = 2, TooLong = 3, TooShort = 4 };

/// Names and search terms: letters, digits and other languages' characters; blanks only inside, and only in builds for
/// the English area.
InputCheck checkInputText(std::string_view text, int max, int min);
int getTextContentSize(std::string_view text);
/// Codes of letters and digits. One that is too short counts as too long.
InputCheck checkCodeText(std::string_view text, int min, int max);
bool isLettersAndDigits(std::string_view text);
