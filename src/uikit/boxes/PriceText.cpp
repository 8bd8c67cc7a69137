#include "uikit/boxes/PriceText.h"

#include <cstring>

#include "base/Format.h"
#include "uikit/TextLook.h"
#include "uikit/panels/ResourceIcons.h"

namespace {

constexpr float kPriceSize = 30;
constexpr float kAmountSize = 38;

/// Texts of tables don't say that a word follows a number.
std::string behindNumber(const std::string& text) {
    const bool beginsWord = !text.empty() && std::strchr(" ?!.,:;)", text.front()) == nullptr;
    return beginsWord ? " " + text : text;
}

}  // namespace

Ref<RichText> createPriceText(const PriceText& text, float width) {
    const auto piece = [](const std::string& words, Color color) {
        return RichPiece{.text = words, .font = "Arial", .size = kPriceSize, .color = color};
    };
    const RichPiece amount{
        .text = formatStr(" %d", text.amount), .font = "Title", .size = kAmountSize, .color = kOnPanel.bad};
    std::vector<RichElement> elements;
    if (!text.first.empty()) elements = {piece(text.first, kOnPanel.value), RichBreak{}};
    elements.insert(elements.end(),
                    {piece(text.before, kOnPanel.value), RichPicture{.name = getResourceIcon(text.type)}, amount,
                     piece(behindNumber(text.after), kOnPanel.value)});
    return RichText::create(std::move(elements), {.box = {width, 0}, .align = Align::Center, .keepsWords = true});
}
