/*
 * Fits texts into limited room by making trial labels and measuring them. Long texts get smaller
 * letters step by step, names lose characters from their end, and lines become evenly long through
 * a narrower box.
 */
#include "uikit/TextFit.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/NumberText.h"
#include "engine/core/Utf8.h"

namespace {

/// Whether a line ends within a word. Chinese ones may do so anywhere.
bool breaksWords(std::string_view text, TextStyle style) {
    // UTF-8 continuation bytes end at 0xbf and accented Latin letters start lower too, so only
    // lead bytes of higher characters reach this.
    constexpr unsigned char kChinese = 0xe3;
    // The box is taken out of this copy of the style, so that each word is measured unbroken.
    const float room = std::exchange(style.box, {}).width;
    if (room <= 0) return false;
    return std::ranges::any_of(splitStr(text, " "), [&](const std::string& word) {
        const bool isChinese =
            std::ranges::any_of(word, [](char byte) { return static_cast<unsigned char>(byte) >= kChinese; });
        return !isChinese && Label::create(word, style)->getWidth() > room;
    });
}

}  // namespace

Ref<Label> makeFittingLabel(std::string_view text, TextStyle style, float height) {
    constexpr float kSmallest = 20;
    constexpr float kStep = 2;
    Ref<Label> words = Label::create(text, style);
    // The size is tested before the step: from 25 it goes to 23, 21 and 19, and stays there even
    // if the text is still too high.
    while (words != nullptr && style.size > kSmallest && (words->getHeight() > height || breaksWords(text, style))) {
        style.size -= kStep;
        words = Label::create(text, style);
    }
    return words;
}

std::string cutName(const std::string& name, TextStyle style) {
    constexpr float kSmallest = 0.85f;
    // A greatest width of 200 lets through names up to 235 wide, which 85 percent brings back to
    // 200. Without the limit in the style, the label shows its natural width.
    const float room = std::exchange(style.maxWidth, 0) / kSmallest;
    std::string shown = name;
    for (size_t end = name.size(); end > 0 && Label::create(shown, style)->getWidth() > room;) {
        // One byte less than last time, so the loop ends, at worst with the ellipsis alone.
        end = utf8::cut(name, end - 1).size();
        shown = name.substr(0, end) + "…";
    }
    return shown;
}

void breakEvenly(Label& text, float room) {
    // A line is longer than its part of the text, so that whole words fit.
    constexpr float kLoose = 1.2f;
    // Without a box the width is that of the unwrapped text. With 450 in a room of 300 that makes
    // two lines, and a box of 1.2 * 225 = 270.
    text.setBox({0, 0});
    if (const float lines = std::ceil(text.getWidth() / room); lines > 1)
        text.setBox({std::min(room, kLoose * text.getWidth() / lines), 0});
}
