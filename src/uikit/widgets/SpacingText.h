#pragma once

#include <string>

#include "engine/scene/Node.h"

struct SpacingTextOptions {
    std::string font = "Helvetica";
    float size = 20;
    Color color = kWhite;
    float characterSpacing = 0;
    float lineSpacing = 0;
    float lineWidth = 100;
};

/// A text whose characters stand apart. It begins at its place and goes down from there. Where letters are joined, as
/// in Arabic, whole words stand apart instead.
class SpacingText final : public Node {
public:
    static Ref<SpacingText> create(std::string_view text, const SpacingTextOptions& options);
    bool init(std::string_view text, const SpacingTextOptions& options);

    /// Characters are children, tagged with their number from 0, so that they can appear one after the other.
    int getMaxCount() const { return static_cast<int>(getChildren().size()); }
};
