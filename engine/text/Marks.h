#pragma once

#include <string>
#include <string_view>

// Texts are laid out with marks that nobody sees. They say what stands apart and what is read from the left.

/// What somebody else wrote, inside a text of the game: it is read in its own direction, and its digits stand as they
/// are, for they are no amount.
std::string asWritten(std::string_view text);
/// Only the latter.
std::string keepDigits(std::string_view text);

/// Large amounts can be read when groups of three digits stand a little apart.
std::string groupDigits(std::string_view text);
/// Signs and per cents stay on their side of a number that stands among Arabic letters, and numbers that belong
/// together stay in their order.
std::string keepSigns(std::string_view text);

std::string withoutMarks(std::string_view text);
/// The place in a text with marks that had this one before.
size_t findWithMarks(std::string_view text, size_t index);
