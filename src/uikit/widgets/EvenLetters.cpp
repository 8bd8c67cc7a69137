#include "uikit/widgets/EvenLetters.h"

#include <algorithm>

#include "engine/text/Label.h"

namespace {

/// How much letters shrink before their text is broken into lines.
constexpr float kLeastShrunk = 0.75f;

bool isBroken(const Label& text) {
    return text.getLines().size() > 1;
}

/// The size of its letters, which shrink for long words.
float getLetterSize(const Label& text) {
    TextStyle style = text.getStyle();
    if (style.maxWidth == 0 || text.getText().empty()) return style.size;
    if (isBroken(text)) return kLeastShrunk * style.size;
    style.maxWidth = 0;
    return style.size * std::min(1.0f, text.getWidth() / Label::create(text.getText(), style)->getWidth());
}

}  // namespace

void evenLetters(std::span<Label* const> texts) {
    if (texts.size() < 2) return;
    float least = getLetterSize(*texts.front());
    for (const Label* text : texts.subspan(1)) least = std::min(least, getLetterSize(*text));
    for (Label* text : texts) {
        if (!isBroken(*text)) text->setFontSize(least);
    }
}
