#pragma once

#include <cstddef>
#include <string_view>

/// Walks texts by whole characters and never past their end. A byte that begins no valid character counts as one.
namespace utf8 {

/// The bytes of the character that begins at the position; 0 at the end.
size_t lengthAt(std::string_view text, size_t position);
/// The longest beginning of the text, at most this many bytes, that cuts no character.
std::string_view cut(std::string_view text, size_t bytes);
size_t count(std::string_view text);

}  // namespace utf8
