/*
 * Derives a lasting number from a name, chooses an alliance's crest by it, and sets small pictures
 * before texts.
 */
#include "uikit/people/Crest.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"

int getNumberOf(std::string_view name, int limit) {
    unsigned number = 0;
    // Taking the remainder at every letter keeps the number below the limit, which must be
    // positive. For "ab" and 35: 97 gives 27, then 31 * 27 + 98 = 935 gives 25.
    for (const char letter : name)
        number = (31 * number + static_cast<unsigned char>(letter)) % static_cast<unsigned>(limit);
    return static_cast<int>(number);
}

std::string getCrest(std::string_view alliance) {
    constexpr int kCrests = 35;
    return formatStr("alliance/crest_%d.png", getNumberOf(alliance, kCrests));
}

void uiAddSign(const Label& text, std::string_view picture) {
    constexpr float kHigh = 42;
    constexpr float kGap = 6;
    const Ref<Sprite> sign = Sprite::create(picture);
    if (sign == nullptr) return;
    const float size = BMLayout::toUnits(kHigh);
    const Rect place = text.getBoundingBox();
    // The sign becomes the text's sibling, since the box is in the parent's coordinates. The text
    // must have a parent and its final place by now.
    text.getParent()->add(
        sign, {.at = {place.x - BMLayout::toUnits(kGap) - size / 2, place.y + place.height / 2}, .height = size});
}
