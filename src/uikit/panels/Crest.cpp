/*
 * Picks an alliance's crest from the letters of its name and puts pictures on rows or beside
 * texts. A picture that can't be created is left out.
 */
#include "uikit/panels/Crest.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"

std::string getCrest(std::string_view alliance) {
    constexpr unsigned kCrests = 35;
    unsigned number = 0;
    // The remainder at each step keeps the number below 35, so nothing overflows: "ab" gives 27,
    // then (31 * 27 + 98) % 35 = 25. Without the unsigned cast, bytes above 127 would count as
    // negative where char is signed.
    for (const char letter : alliance) number = (31 * number + static_cast<unsigned char>(letter)) % kCrests;
    return formatStr("alliance/crest_%d.png", static_cast<int>(number));
}

void uiAddCrest(Node* row, std::string_view alliance, float x) {
    constexpr float kHigh = 0.8f;
    if (const Ref<Sprite> crest = Sprite::create(getCrest(alliance)))
        row->add(crest, {.at = row->at(x, 0.5f), .scale = kHigh * row->getHeight() / crest->getHeight()});
}

void uiAddSign(const Label& text, std::string_view picture) {
    constexpr float kHigh = 42;
    constexpr float kGap = 6;
    const Ref<Sprite> sign = Sprite::create(picture);
    if (sign == nullptr) return;
    const float size = BMLayout::toUnits(kHigh);
    const Rect place = text.getBoundingBox();
    // Goes into the text's parent, so the text must have been added to it before.
    text.getParent()->add(sign, {.at = {place.x - BMLayout::toUnits(kGap) - size / 2, place.y + place.height / 2},
                                 .scale = size / sign->getHeight()});
}
