#include "uikit/widgets/SpacingText.h"

#include <algorithm>

#include "engine/core/Utf8.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"

namespace {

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

/// Chinese has no blanks between its words: a line may break between any two characters.
bool isWordOfItsOwn(std::string_view character) {
    return character == " " || character == "\n" || static_cast<unsigned char>(character.front()) >= 0xE3;
}

/// The letters up to the next blank or Chinese character.
std::string_view wordAt(std::string_view text) {
    size_t end = utf8::lengthAt(text, 0);
    while (end < text.size() && !isWordOfItsOwn(text.substr(end, utf8::lengthAt(text, end)))) {
        end += utf8::lengthAt(text, end);
    }
    return text.substr(0, end);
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
    // It puts its letters where they belong.
    setMirrored(*this, false);
    const bool fromRight = makeLabel(text, options)->isReadFromRight();
    const float lineHeight = makeLabel("", options)->getHeight() + options.lineSpacing;
    // How far the line is filled, and its top.
    float filled = 0;
    float top = 0;
    const auto breakLine = [&] {
        filled = 0;
        top -= lineHeight;
    };
    std::string_view piece;
    bool beginsWord = true;
    for (size_t i = 0; i < text.size(); i += piece.size()) {
        const std::string_view rest = text.substr(i);
        piece = fromRight ? firstWord(rest) : rest.substr(0, utf8::lengthAt(text, i));
        if (piece == "\n") {
            breakLine();
            beginsWord = true;
            continue;
        }
        const Ref<Label> label = makeLabel(piece, options);
        const bool endsWord = kClosingMarks.find(piece) != kClosingMarks.npos;
        const bool isWhole = fromRight || isWordOfItsOwn(piece);
        const float needed = endsWord ? 0 : beginsWord && !isWhole ? measure(wordAt(rest), options) : label->getWidth();
        beginsWord = isWhole;
        // A line takes one character at least.
        if (filled > 0 && filled + needed > options.lineWidth) breakLine();
        // But none begins with a blank.
        if (piece == " " && filled == 0) continue;
        add(label, {.at = {fromRight ? options.lineWidth - filled : filled, top},
                    .tag = getMaxCount(),
                    .anchor = {fromRight ? 1.0f : 0.0f, 1}});
        filled += label->getWidth() + options.characterSpacing;
    }
    return true;
}
