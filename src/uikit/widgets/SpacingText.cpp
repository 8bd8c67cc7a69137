#include "uikit/widgets/SpacingText.h"

#include <algorithm>

#include "base/GameConfigs.h"
#include "engine/core/Utf8.h"
#include "engine/text/Label.h"

namespace {

constexpr std::string_view kWordEnds = " ,.\n";
/// They stay with what stands before them, at the end of a full line too.
constexpr std::string_view kClosingMarks = ",.!?:;，。！？：；、」";

Ref<Label> makeLabel(std::string_view text, const SpacingTextOptions& options) {
    return Label::create(text, {.font = options.font, .size = options.size, .color = options.color});
}

float measure(std::string_view word, const SpacingTextOptions& options) {
    float width = 0;
    for (size_t i = 0; i < word.size(); i += utf8::lengthAt(word, i)) {
        width += makeLabel(word.substr(i, utf8::lengthAt(word, i)), options)->getWidth() + options.characterSpacing;
    }
    return width;
}

/// A blank or a line break counts as a word.
std::string_view firstWord(std::string_view text) {
    return text.substr(0, std::max<size_t>(1, text.find_first_of(" \n")));
}

}  // namespace

Ref<SpacingText> SpacingText::create(std::string_view text, const SpacingTextOptions& options) {
    return make<SpacingText>(text, options);
}

bool SpacingText::init(std::string_view text, const SpacingTextOptions& options) {
    if (!Node::init()) return false;
    const bool fromRight = makeLabel(text, options)->isReadFromRight();
    const bool keepsWords = !fromRight && GameConfigs::shareConfigs().isEnglish();
    const float lineHeight = makeLabel("", options)->getHeight() + options.lineSpacing;
    // How far the line is filled, and its top.
    float filled = 0;
    float top = 0;
    const auto breakLine = [&] {
        filled = 0;
        top -= lineHeight;
    };
    std::string_view piece;
    for (size_t i = 0; i < text.size(); i += piece.size()) {
        const std::string_view rest = text.substr(i);
        piece = fromRight ? firstWord(rest) : rest.substr(0, utf8::lengthAt(text, i));
        if (piece == "\n") {
            breakLine();
            continue;
        }
        const Ref<Label> label = makeLabel(piece, options);
        const bool beginsWord = keepsWords && i > 0 && kWordEnds.find(text[i - 1]) != kWordEnds.npos;
        const bool endsWord = kClosingMarks.find(piece) != kClosingMarks.npos;
        const float needed = endsWord     ? 0
                             : beginsWord ? measure(rest.substr(0, rest.find_first_of(kWordEnds)), options)
                                          : label->getWidth();
        // A line takes one character at least.
        if (filled > 0 && filled + needed > options.lineWidth) breakLine();
        // But none begins with a blank.
        if (piece == " " && filled == 0) continue;
        add(label, {.at = {fromRight ? options.lineWidth - filled : filled, top},
                    .tag = getMaxCount(),
                    .anchor = {fromRight ? 1.0f : 0.0f, 1}});
        filled += label->getWidth() + options.characterSpacing;
        m_oTextSize.width = std::max(m_oTextSize.width, filled);
    }
    m_oTextSize.height = lineHeight - top - options.lineSpacing;
    return true;
}
