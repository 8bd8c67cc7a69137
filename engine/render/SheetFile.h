#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/render/SpriteFrame.h"

/// The list of a sheet's frames.
struct SheetFile {
    struct Frame {
        std::string name;
        SpriteFrame::Packed packed;
    };

    /// Empty, with a log line, when the text is no such list.
    static std::vector<Frame> parse(std::string_view text, std::string_view name);
};
