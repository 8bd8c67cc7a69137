/*
 * Collects rewards as tags into a line and shows it as a toast when it is full or the list ends;
 * six tags make toasts of four and two.
 */
#include "uikit/prizes/RewardToast.h"

#include "localdb/Texts.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/Toast.h"
#include "uikit/prizes/ResTagLayer.h"

namespace {

constexpr size_t kMostInLine = 4;

Ref<Node> makeTag(const Reward& reward) {
    const Ref<ResTagLayer> tag = ResTagLayer::create(reward, 22);
    tag->setColor(kOnBoard.good);
    return tag;
}

}  // namespace

void sendToToast(const Reward& first, const Reward& second, const Reward& third) {
    tellOfRewards({first, second, third});
}

void tellOfRewards(const Rewards& rewards) {
    ToastOptions line;
    const auto tell = [&line] {
        // The exchange leaves an empty line for the next tags. A hero's toast doesn't wait for the
        // line begun before him.
        if (!line.contents.empty()) Toast::MakeText(std::exchange(line, {}))->show();
    };
    for (const Reward& reward : rewards) {
        if (std::holds_alternative<HeroReward>(reward.what)) {
            showToast(TranslateUI(Text::NewHeroJoined));
        } else if (isThere(reward)) {
            line.contents.push_back(makeTag(reward));
            if (line.contents.size() == kMostInLine) tell();
        }
    }
    tell();
}
