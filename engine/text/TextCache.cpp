/*
 * Keeps finished layouts and gives the same object to whoever asks again with an equal text, style
 * and size. Entries stand in a list in the order of their last use, and a map finds them through
 * views of the keys in that list. When the summed cost passes the limit, entries are dropped from
 * the end.
 */
#include "engine/text/TextCache.h"

#include <algorithm>
#include <array>

#include "engine/text/Fonts.h"

namespace {

/// In square units, a few screens full.
constexpr float kMostCost = 4'000'000;

int64_t costOf(const TextLayout& layout) {
    constexpr int64_t kEach = 2000;
    // A text of 200 by 30 costs 8,000, so 500 of them fit. The fixed share also limits how many
    // empty texts are kept.
    return kEach + static_cast<int64_t>(std::min(kMostCost, layout.getSize().width * layout.getSize().height));
}

template <class T>
void append(std::string& key, const T& value) {
    key.append(reinterpret_cast<const char*>(&value), sizeof value);
}

std::string keyOf(std::string_view text, const TextStyle& style, float size) {
    std::string key;
    key.reserve(text.size() + style.font.size() + 16);
    append(key, size);
    append(key, style.box.width);
    append(key, style.box.height);
    append(key, style.align);
    append(key, style.alignY);
    // The direction is read while a layout is built, so one built before a switch must not be
    // found after it.
    append(key, isReadingFromRight());
    // The zero keeps font and text apart: "A" with "BC" is another key than "AB" with "C".
    key.append(style.font).push_back('\0');
    key.append(text);
    return key;
}

}  // namespace

TextCache& textCache() {
    static auto* cache = new TextCache;
    return *cache;
}

Ref<TextLayout> TextCache::layOut(std::string_view text, const TextStyle& style, float smallest) {
    const float size = fontSizeInUnits(style.size, smallest);
    std::string key = keyOf(text, style, size);
    const auto found = m_mapEntries.find(key);
    if (found != m_mapEntries.end()) {
        m_listEntries.splice(m_listEntries.begin(), m_listEntries, found->second);
        return found->second->layout;
    }
    auto layout =
        Ref<TextLayout>::adopt(new TextLayout(std::array{TextPiece{.text = text, .font = style.font, .size = size}},
                                              {.box = style.box, .align = style.align, .alignY = style.alignY}));
    m_listEntries.push_front({std::move(key), layout});
    m_mapEntries.emplace(m_listEntries.front().key, m_listEntries.begin());
    // The newest entry stays even when it alone costs more than the limit.
    m_lCost += costOf(*layout);
    while (m_lCost > static_cast<int64_t>(kMostCost) && m_listEntries.size() > 1) dropOldest();
    return layout;
}

void TextCache::dropOldest() {
    const Entry& oldest = m_listEntries.back();
    m_lCost -= costOf(*oldest.layout);
    // The map's key is a view into this entry, so it has to leave the map before the entry is
    // destroyed.
    m_mapEntries.erase(oldest.key);
    m_listEntries.pop_back();
}
