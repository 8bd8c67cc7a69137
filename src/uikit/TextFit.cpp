#include "uikit/TextFit.h"

Ref<Label> makeFittingLabel(std::string_view text, TextStyle style, float height) {
    constexpr float kSmallest = 20;
    constexpr float kStep = 2;
    Ref<Label> words = Label::create(text, style);
    while (words != nullptr && words->getHeight() > height && style.size > kSmallest) {
        style.size -= kStep;
        words = Label::create(text, style);
    }
    return words;
}
