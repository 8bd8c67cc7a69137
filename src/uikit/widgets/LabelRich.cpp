/*
 * Turns text with colour codes into rich text elements in one pass. The text is cut at each "#",
 * and a colour holds across line breaks until the next known code.
 */
#include "uikit/widgets/LabelRich.h"

#include <iterator>

#include "base/NumberText.h"

namespace {

constexpr Color kCodedColors[] = {{255, 255, 255}, {0, 0, 0},    {255, 0, 0},   {2, 129, 44},  {6, 57, 249},
                                  {166, 1, 251},   {0, 255, 54}, {248, 8, 217}, {255, 174, 0}, {255, 255, 0}};
constexpr size_t kCodeSize = 4;

/// "#c00" to "#c09"; an unknown code keeps the colour.
void readCode(std::string_view code, Color& color) {
    if (!code.starts_with("#c0") || code.size() < kCodeSize) return;
    // A character below '0' gives a negative number, which becomes a huge size_t, so the one
    // comparison below rejects both sides of the range.
    const auto index = static_cast<size_t>(code[3] - '0');
    if (index < std::size(kCodedColors)) color = kCodedColors[index];
}

}  // namespace

bool LabelRich::init(std::string_view text, std::string_view font, float size, Size box) {
    std::vector<RichElement> elements;
    Color color = kBlack;
    while (!text.empty()) {
        if (text.starts_with('#')) {
            readCode(text.substr(0, kCodeSize), color);
            // Four characters go even when the code is unknown, and fewer where the text ends
            // sooner. This also makes sure that the loop moves on.
            text.remove_prefix(std::min(kCodeSize, text.size()));
        }
        const std::string_view segment = text.substr(0, text.find('#'));
        text.remove_prefix(segment.size());
        const std::vector<std::string> lines = splitStr(segment, "_");
        for (size_t i = 0; i < lines.size(); ++i) {
            // A break stands before each part but the first: "a_b" gives a piece, a break and a
            // piece.
            if (i > 0) elements.emplace_back(RichBreak{});
            if (!lines[i].empty()) elements.emplace_back(RichPiece{lines[i], std::string(font), size, color});
        }
    }
    return RichText::init(std::move(elements), {.box = {box.width, 0}, .keepsWords = true});
}
