#include "uikit/panels/RewardToast.h"

#include "engine/render/Pictures.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/ResTagLayer.h"

namespace {

Ref<ResTagLayer> makeTag(const Reward& reward) {
    const Ref<ResTagLayer> tag = ResTagLayer::create(reward, 24);
    tag->setColor(kOnBoard.good);
    return tag;
}

}  // namespace

void sendToToast(const Reward& first, const Reward& second, const Reward& third) {
    const auto content = Layer::create();
    const Ref<SpriteFrame> panel = pictures().find("SecondUIBG/tanchukuang04.png");
    const Size size = panel != nullptr ? panel->getSize() : Size{};
    const auto add = [&](const Reward& reward, float x) {
        content->add(makeTag(reward), {.at = {x * size.width, size.height / 2}});
    };
    const bool hasThird = isThere(third);
    add(first, hasThird ? 0.15f : isThere(second) ? 0.3f : 0.5f);
    if (isThere(second)) add(second, hasThird ? 0.85f : 0.7f);
    if (hasThird) add(third, 0.5f);
    Toast::MakeText({.content = content, .at = getToastPlace(0.4f)})->show();
}

void tellOfRewards(const Rewards& rewards) {
    Rewards told;
    for (const Reward& reward : rewards) {
        if (std::holds_alternative<HeroReward>(reward.what)) {
            showToast(TranslateUI(Text::NewHeroJoined));
        } else if (isThere(reward)) {
            told.push_back(reward);
        }
    }
    for (size_t i = 0; i < told.size(); i += 2) sendToToast(told[i], i + 1 < told.size() ? told[i + 1] : Reward{});
}
