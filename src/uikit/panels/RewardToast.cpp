/*
 * Tells of rewards in toasts that hold up to three tags side by side. tellOfRewards takes a list
 * of any length and hands it on in pairs, while heroes get a message of their own.
 */
#include "uikit/panels/RewardToast.h"

#include "localdb/Texts.h"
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
    const bool hasThird = isThere(third);
    // One tag stands at 0.5, two at 0.3 and 0.7, three at 0.15, 0.5 and 0.85. The third takes the
    // middle, between the first and the second.
    ToastOptions toast{.contents = {{makeTag(first), hasThird ? 0.15f : isThere(second) ? 0.3f : 0.5f}}};
    if (isThere(second)) toast.contents.emplace_back(makeTag(second), hasThird ? 0.85f : 0.7f);
    if (hasThird) toast.contents.emplace_back(makeTag(third), 0.5f);
    Toast::MakeText(toast)->show();
}

void tellOfRewards(const Rewards& rewards) {
    Rewards told;
    for (const Reward& reward : rewards) {
        // Heroes are told of during this pass, so their messages are shown before the toasts
        // below, wherever they stand in the list.
        if (std::holds_alternative<HeroReward>(reward.what)) {
            showToast(TranslateUI(Text::NewHeroJoined));
        } else if (isThere(reward)) {
            told.push_back(reward);
        }
    }
    // Five rewards make three toasts; the last one gets an empty Reward as its second.
    for (size_t i = 0; i < told.size(); i += 2) sendToToast(told[i], i + 1 < told.size() ? told[i + 1] : Reward{});
}
