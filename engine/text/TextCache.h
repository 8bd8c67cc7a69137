#pragma once

#include <list>
#include <string>
#include <unordered_map>

#include "engine/text/Fonts.h"
#include "engine/text/TextLayout.h"

/// The texts that were shown last, so that countdowns, lists and screens that are built again cost little.
class TextCache {
public:
    /// Lays the text out, unless that was done before. Letters are no smaller than told, in units.
    Ref<TextLayout> layOut(std::string_view text, const TextStyle& style, float smallest = kPlainLetters);
    size_t getCount() const { return m_listEntries.size(); }

private:
    struct Entry {
        std::string key;
        Ref<TextLayout> layout;
    };

    void dropOldest();

    /// The last used comes first.
    std::list<Entry> m_listEntries;
    std::unordered_map<std::string_view, std::list<Entry>::iterator> m_mapEntries;
    int64_t m_lCost = 0;
};

TextCache& textCache();
