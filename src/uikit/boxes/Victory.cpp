#include "uikit/boxes/Victory.h"

#include <algorithm>

#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/RewardIcon.h"

namespace {

constexpr float kVictorySeconds = 2;
constexpr float kVictoryHeight = 0.6f;
/// Paler than the word.
constexpr uint8_t kRaysOpacity = 130;
/// Of the window, from edge to edge.
constexpr float kRaysWidth = 1.5f;
constexpr float kWordWidth = 0.86f;

// The loot, in the pixels of pictures.
constexpr float kLootY = -205;
constexpr float kLootStep = 184;
constexpr float kLootSize = 120;
constexpr float kLootBurst = 300;
constexpr float kAmountY = -92;
constexpr size_t kMostLoot = 4;
constexpr float kUntilLoot = 0.3f;
constexpr float kBetweenLoot = 0.12f;
constexpr float kFlight = 0.28f;

class VictoryLayer final : public PassingLayer {
public:
    static Ref<VictoryLayer> create(const Rewards& loot) { return make<VictoryLayer>(loot); }
    bool init(const Rewards& loot);

private:
    void addLoot(const Reward& reward, float x, float wait);
};

bool VictoryLayer::init(const Rewards& loot) {
    if (!PassingLayer::init({0.5f, kVictoryHeight}, kVictorySeconds - kFade)) return false;
    getGroup()->add(createVictoryWord(TranslateUI(Text::Victory)));
    const size_t count = std::min(loot.size(), kMostLoot);
    for (size_t i = 0; i < count; ++i) {
        const float x = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
        addLoot(loot[i], BMLayout::toUnits(kLootStep * x), kUntilLoot + kBetweenLoot * static_cast<float>(i));
    }
    return true;
}

void VictoryLayer::addLoot(const Reward& reward, float x, float wait) {
    Node* flying = getGroup()->add(Node::create(), {.scale = 0.2f});
    flying->setPassesOpacity(true);
    flying->setVisible(false);
    flying->add(makeLightBurst(kLootBurst, wait + kFlight));
    if (const Ref<Sprite> picture = createRewardPicture(reward)) {
        const float side = std::max(picture->getWidth(), picture->getHeight());
        flying->add(picture, {.scale = BMLayout::toUnits(kLootSize) / side});
    }
    flying->add(NamePlate::create("+" + std::to_string(reward.amount), {.size = 40, .color = kOnBoard.good}),
                {.at = {0, BMLayout::toUnits(kAmountY)}});
    // In a high arc, out of the word.
    const Point end{x, BMLayout::toUnits(kLootY)};
    const Curve way{{x / 2, BMLayout::toUnits(150)}, {x, BMLayout::toUnits(60)}, end};
    flying->run(
        sequence(delay(wait), ::show(), together(curveTo(kFlight, way), scaleTo(kFlight, 1.15f)), scaleTo(0.1f, 1)));
}

}  // namespace

Ref<Node> createVictoryWord(std::string_view word) {
    const float width = BMLayout::size().width;
    Ref<Node> moment = Node::create();
    moment->setPassesOpacity(true);
    if (Sprite* rays = moment->add(Sprite::create("moment/rays.png"))) {
        rays->setOpacity(kRaysOpacity);
        rays->setScale(kRaysWidth * width / rays->getWidth());
        rays->run(rotateBy(kVictorySeconds, 15));
    }
    moment->add(PanelTitle::create(word, {.size = 120, .maxWidth = kWordWidth * width}));
    return moment;
}

Node* showVictory(const Rewards& loot) {
    Node* popup = getPopupLayer();
    return popup != nullptr ? popup->add(VictoryLayer::create(loot)) : nullptr;
}
