/*
 * Draws the beds of injured soldiers. The file names come from the number of a soldier's pictures,
 * and a new bed takes that number from getUsualLooks. Shadows are a separate step, for a bed that
 * already stands in its scene.
 */
#include "uikit/people/Sickbed.h"

#include "base/Format.h"
#include "engine/text/Label.h"
#include "uikit/people/SoldierLooks.h"

std::string getSickbed(int looks) {
    return formatStr("ward/bed_%d.png", looks);
}

std::string getLeftBed(int looks) {
    return formatStr("ward/left_%d.png", looks);
}

std::string getMadeBed(int looks) {
    return formatStr("ward/made_%d.png", looks);
}

Ref<Sprite> createSickbed(int soldierType, int men) {
    constexpr Point kFoot{0.5f, 0.134f};
    constexpr float kWidth = 0.74f;
    const Ref<Sprite> bed = Sprite::create(getSickbed(getUsualLooks(soldierType)));
    if (bed == nullptr) return nullptr;
    bed->add(Label::create(std::to_string(men), {.font = "Title", .size = 71, .maxWidth = kWidth * bed->getWidth()}),
             {.at = bed->at(kFoot.x, kFoot.y)});
    return bed;
}

// The bed must have its parent, place and scale before this, because the shadows are added to the
// parent and measured from the bed's box. They don't follow it later. For a bed 200 wide the first
// shadow is 272 by 68, centred 9 above its lower edge.
void putOnFloor(const Sprite* bed) {
    // Deepest where it stands.
    constexpr Size kShadows[] = {{1.36f, 0.34f}, {1.2f, 0.2f}, {1.1f, 0.12f}};
    // Else it would float.
    constexpr float kUp = 0.045f;
    if (bed == nullptr) return;
    const Rect place = bed->getBoundingBox();
    for (const Size& size : kShadows) {
        Sprite* shadow =
            bed->getParent()->add(Sprite::create("battle/shadow.png"),
                                  {.at = {place.x + place.width / 2, place.y + kUp * place.width}, .z = -1});
        if (shadow != nullptr)
            shadow->setScale(size.width * place.width / shadow->getWidth(),
                             size.height * place.width / shadow->getHeight());
    }
}
