/*
 * Builds what a box says about a cost: the sentence with icon and amount, the caption of the
 * paying button, and a purse with what is held and what would remain. All of them read the same
 * PriceText, and what the player holds comes from getHeld. The caption and the purse ask first
 * whether there is a player.
 */
#include "uikit/boxes/PriceText.h"

#include <cstring>

#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/HeldTag.h"
#include "uikit/prizes/ResourceIcons.h"

namespace {

constexpr float kPriceSize = 30;
constexpr float kAmountSize = 44;
constexpr float kIconScale = 1.35f;
constexpr float kPurseSize = 26;
/// Between its parts, in pixels.
constexpr float kPurseGap = 10;

/// Texts of tables don't say that a word follows a number.
std::string behindNumber(const std::string& text) {
    // "coins" becomes " coins", while "?" or a text that has its space already stays as it is.
    const bool beginsWord = !text.empty() && std::strchr(" ?!.,:;)", text.front()) == nullptr;
    return beginsWord ? " " + text : text;
}

}  // namespace

Ref<RichText> createPriceText(const PriceText& text, float width) {
    const auto piece = [](const std::string& words, Color color) {
        return RichPiece{.text = words, .font = "Arial", .size = kPriceSize, .color = color};
    };
    // A least of 0 means no range. With 10 and 50 both numbers are shown, with 50 and 50 just one.
    const bool isRange = text.least > 0 && text.least < text.amount;
    const RichPiece amount{.text = (isRange ? " " + res2str(text.least) + " – " : " ") + res2str(text.amount),
                           .font = "Title",
                           .size = kAmountSize,
                           .color = kOnBoard.bad};
    std::vector<RichElement> elements;
    if (!text.first.empty()) elements = {piece(text.first, kOnBoard.value), RichBreak{}};
    elements.insert(elements.end(),
                    {piece(text.before, kOnBoard.value),
                     RichPicture{.name = getResourceIcon(text.type), .scaleX = kIconScale, .scaleY = kIconScale},
                     amount, piece(behindNumber(text.after), kOnBoard.value)});
    return RichText::create(std::move(elements), {.box = {width, 0}, .align = Align::Center, .keepsWords = true});
}

std::string getPayCaption(const PriceText& text, Text caption) {
    // Only a lack of diamonds changes the caption: 20 held for a price of 25 leads to Recharge, 25
    // held keeps the given words.
    const bool isShort = text.type == RsType::Diamond && getMyRole() != nullptr && getHeld(text.type) < text.amount;
    return TranslateUI(isShort ? Text::Recharge : caption);
}

bool emptiesPurse(const PriceText& text) {
    constexpr int kHardlyAnything = 10;
    const int64_t held = getHeld(text.type);
    // True when less than a tenth is left, without dividing. Of 100, paying 90 leaves 10 and 100 <
    // 100 is false; paying 91 leaves 9 and 90 < 100 is true. A price above what is held is true as
    // well.
    return kHardlyAnything * (held - text.amount) < held;
}

Ref<Node> createPurse(const PriceText& text) {
    if (getMyRole() == nullptr) return nullptr;
    const int64_t left = getHeld(text.type) - text.amount;
    const Ref<HeldTag> held = HeldTag::create(kPurseSize, kOnBoard);
    held->show(text.type, text.amount);
    std::vector<Ref<Node>> parts{held};
    // What can't be paid shows no remainder, so no negative number appears.
    if (left >= 0) {
        if (const Ref<Sprite> arrow = Sprite::create("vista/arrow.png")) {
            arrow->setScale(0.6f);
            parts.push_back(arrow);
        }
        const Color color = emptiesPurse(text) ? kOnBoard.bad : kOnBoard.value;
        parts.push_back(Label::create(res2str(left), {.font = "Helvetica-Bold", .size = kPurseSize, .color = color}));
    }
    const float gap = BMLayout::toUnits(kPurseGap);
    const Ref<Node> purse = Node::create();
    const float height = held->getHeight();
    float x = 0;
    // Each part starts where the last one ended, plus a gap; the bounding box counts the arrow at
    // its reduced scale. The gap after the last part is taken off again below: widths 50, 20 and
    // 40 with gaps of 10 give 140 - 10 = 130.
    for (const Ref<Node>& part : parts) {
        purse->add(part, {.at = {x, height / 2}, .anchor = {0, 0.5f}});
        x += part->getBoundingBox().width + gap;
    }
    purse->setContentSize({x - gap, height});
    return purse;
}
