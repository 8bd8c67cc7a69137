#pragma once

#include <string_view>

#include "engine/scene/Layer.h"

/// A screen of fields, each with a caption. Sizes are points of the widest device; other devices show all of it
/// smaller, as they do with pictures and texts.
class FieldSheet final : public Layer {
public:
    static constexpr float kWidth = 768;

    static Ref<FieldSheet> create() { return make<FieldSheet>(); }
    bool init() override;

    /// The next field, in a new row where it doesn't fit beside the last one. What is added counts from its lower left
    /// corner.
    Node* addField(std::string_view caption, Size points, Color paper = {84, 66, 52});
    Node* addRow(std::string_view caption, float height, Color paper = {84, 66, 52}) {
        return addField(caption, {kWidth, height}, paper);
    }

private:
    /// The upper left corner of the next field.
    Point m_oNext;
    float m_fRowHeight = 0;
};
