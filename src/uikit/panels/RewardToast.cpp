#include "uikit/panels/RewardToast.h"

#include "engine/render/Pictures.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/ResTagLayer.h"

namespace {

Ref<ResTagLayer> makeTag(const Gain& gain) {
    const float size = 24;
    const auto* resource = std::get_if<RsType>(&gain.what);
    Ref<ResTagLayer> tag = resource != nullptr ? ResTagLayer::create(*resource, gain.amount, size)
                                               : ResTagLayer::create(std::get<int>(gain.what), gain.amount, size);
    tag->setColor(kGreen);
    return tag;
}

bool isThere(const Gain& gain) {
    const int* item = std::get_if<int>(&gain.what);
    return gain.amount > 0 && (item == nullptr || *item >= 0);
}

}  // namespace

void sendToToast(const Gain& first, const Gain& second, const Gain& third) {
    const auto content = Layer::create();
    const Ref<SpriteFrame> panel = pictures().find("SecondUIBG/tanchukuang04.png");
    const Size size = panel != nullptr ? panel->getSize() : Size{};
    const auto add = [&](const Gain& gain, float x) {
        content->add(makeTag(gain), {.at = {x * size.width, size.height / 2}});
    };
    const bool hasThird = isThere(third);
    add(first, hasThird ? 0.15f : isThere(second) ? 0.3f : 0.5f);
    if (isThere(second)) add(second, hasThird ? 0.85f : 0.7f);
    if (hasThird) add(third, 0.5f);
    Toast::MakeText({.content = content, .at = getToastPlace(0.4f)})->show();
}
