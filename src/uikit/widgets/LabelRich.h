#pragma once

#include "engine/text/RichText.h"

/// A text in which "#c02" begins another colour, and "_" another line. It begins in black.
class LabelRich final : public RichText {
public:
    /// As high as it needs, whatever the box.
    static Ref<LabelRich> create(std::string_view text, std::string_view font, float size, Size box) {
        return make<LabelRich>(text, font, size, box);
    }
    bool init(std::string_view text, std::string_view font, float size, Size box);
};
