#include "uikit/widgets/SpacingText.h"

#include <algorithm>

#include "base/GameConfigs.h"
#include "base/Utf8.h"
#include "engine/text/Label.h"

namespace {

constexpr int kAreaWithLatin = 1;
constexpr std::string_view kWordEnds = " ,.\n";

}  // namespace

Ref<SpacingText> SpacingText::create(std::string_view text, const SpacingTextOptions& options) {
    return make<SpacingText>(text, options);
}

bool SpacingText::init(std::string_view text, const SpacingTextOptions& options) {
    if (!Node::init()) return false;
    const auto makeLabel = [&options](std::string_view character) {
        return Label::create(character, {.font = options.font, .size = options.size, .color = options.color});
    };
    const auto measure = [&](std::string_view word) {
        float width = 0;
        for (size_t i = 0; i < word.size(); i += utf8::lengthAt(word, i)) {
            width += makeLabel(word.substr(i, utf8::lengthAt(word, i)))->getWidth() + options.characterSpacing;
        }
        return width;
    };
    const bool keepsWords = GameConfigs::shareConfigs().getToArea() == kAreaWithLatin;
    const float lineHeight = makeLabel("")->getHeight() + options.lineSpacing;
    Point at;
    const auto breakLine = [&] { at = {0, at.y - lineHeight}; };
    for (size_t i = 0; i < text.size(); i += utf8::lengthAt(text, i)) {
        const std::string_view character = text.substr(i, utf8::lengthAt(text, i));
        if (character == "\n") {
            breakLine();
            continue;
        }
        const bool beginsWord = i > 0 && kWordEnds.find(text[i - 1]) != kWordEnds.npos;
        const std::string_view rest = text.substr(i);
        const float needed = keepsWords && beginsWord ? measure(rest.substr(0, rest.find_first_of(kWordEnds)))
                                                      : makeLabel(character)->getWidth();
        // A line takes one character at least.
        if (at.x > 0 && at.x + needed > options.lineWidth) breakLine();
        const Node* label = add(makeLabel(character), {.at = at, .tag = getMaxCount(), .anchor = {0, 1}});
        at.x += label->getWidth() + options.characterSpacing;
        m_oTextSize.width = std::max(m_oTextSize.width, at.x);
    }
    m_oTextSize.height = lineHeight - at.y - options.lineSpacing;
    return true;
}
