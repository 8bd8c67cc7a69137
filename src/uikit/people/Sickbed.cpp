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

Ref<Sprite> createSickbed(const Team& injured) {
    constexpr Point kFoot{0.5f, 0.134f};
    constexpr float kWidth = 0.74f;
    const Ref<Sprite> bed = Sprite::create(getSickbed(getUsualLooks(injured.getSoldierType())));
    if (bed == nullptr) return nullptr;
    bed->add(Label::create(std::to_string(injured.getQuantity()),
                           {.font = "Title", .size = 71, .maxWidth = kWidth * bed->getWidth()}),
             {.at = bed->at(kFoot.x, kFoot.y)});
    return bed;
}
