/*
 * Finds where UTF-8 characters end by their first byte and the continuation bytes behind it; cut
 * and count both build on lengthAt.
 */
#include "engine/core/Utf8.h"

#include <algorithm>
#include <cstdint>

namespace utf8 {

size_t lengthAt(std::string_view text, size_t position) {
    if (position >= text.size()) return 0;
    const auto byte = [text](size_t index) { return static_cast<uint8_t>(text[index]); };
    const uint8_t first = byte(position);
    const size_t wanted = first >= 0xF0 && first < 0xF8 ? 4 : first >= 0xE0 ? 3 : first >= 0xC2 ? 2 : 1;
    // First bytes from 0xF8 on were given 3 above and are sorted out here, as are characters that
    // the text's end cuts off.
    if (first >= 0xF8 || position + wanted > text.size()) return 1;
    for (size_t i = 1; i < wanted; ++i) {
        if ((byte(position + i) & 0xC0) != 0x80) return 1;
    }
    return wanted;
}

std::string_view cut(std::string_view text, size_t bytes) {
    if (text.size() <= bytes) return text;
    size_t end = bytes;
    // A character has at most three bytes behind its first.
    for (size_t back = 1; back <= std::min<size_t>(3, bytes); ++back) {
        const size_t start = bytes - back;
        // Cutting "aä" to 2 bytes finds "ä" at 1 reaching to 3, so the end moves back to 1.
        if (start + lengthAt(text, start) > bytes) end = start;
    }
    return text.substr(0, end);
}

size_t count(std::string_view text) {
    size_t characters = 0;
    // Inside the text lengthAt gives at least 1, so the loop ends.
    for (size_t i = 0; i < text.size(); i += lengthAt(text, i)) ++characters;
    return characters;
}

}  // namespace utf8
