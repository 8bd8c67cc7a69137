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
#include "uikit/panels/Reading.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/widgets/EffectsLayer.h"

namespace {

constexpr float kVictorySeconds = 2;
constexpr float kVictoryHeight = 0.6f;
/// Paler than the word.
constexpr uint8_t kRaysOpacity = 130;
/// Of the window, from edge to edge.
constexpr float kRaysWidth = 1.5f;
constexpr float kWordWidth = 0.86f;
/// In place of the light, when a battle is lost.
constexpr Color kGloom{150, 32, 26};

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

// A chest shakes, opens, and what lay in it goes home.
constexpr float kChestHeight = 280;
constexpr float kShake = 0.07f;
constexpr float kUntilOpen = 0.5f;
constexpr float kUntilHome = 1.9f;
constexpr float kWayHome = 0.45f;

/// What shows in the middle, and what flies out of it.
class LootLayer final : public PassingLayer {
public:
    static Ref<LootLayer> create(const Ref<Node>& source, const Rewards& loot, bool goesHome) {
        return make<LootLayer>(source, loot, goesHome);
    }
    bool init(const Ref<Node>& source, const Rewards& loot, bool goesHome);

private:
    Node* addLoot(const Reward& reward, float x, float wait);
    void sendHome(Node* loot) const;
};

bool LootLayer::init(const Ref<Node>& source, const Rewards& loot, bool goesHome) {
    if (!PassingLayer::init({0.5f, kVictoryHeight}, goesHome ? kUntilHome + kWayHome : kVictorySeconds - kFade))
        return false;
    // What is gained flies to the bars.
    followReading(this);
    getGroup()->add(source);
    const size_t count = std::min(loot.size(), kMostLoot);
    for (size_t i = 0; i < count; ++i) {
        const float x = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
        Node* flying = addLoot(loot[i], BMLayout::toUnits(kLootStep * x),
                               (goesHome ? kUntilOpen : kUntilLoot) + kBetweenLoot * static_cast<float>(i));
        if (goesHome) sendHome(flying);
    }
    return true;
}

Node* LootLayer::addLoot(const Reward& reward, float x, float wait) {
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
    // In a high arc, out of the middle.
    const Point end{x, BMLayout::toUnits(kLootY)};
    const Curve way{{x / 2, BMLayout::toUnits(150)}, {x, BMLayout::toUnits(60)}, end};
    flying->run(
        sequence(delay(wait), ::show(), together(curveTo(kFlight, way), scaleTo(kFlight, 1.15f)), scaleTo(0.1f, 1)));
    return flying;
}

void LootLayer::sendHome(Node* loot) const {
    const Point home = Point{EffectsLayer::sm_fBackPackX, 0} - getGroup()->getPosition();
    loot->run(sequence(delay(kUntilHome), together(sineIn(moveTo(kWayHome, home)), sineIn(scaleTo(kWayHome, 0.15f)))));
}

Ref<Node> createChest(const std::string& picture) {
    Ref<Node> moment = Node::create();
    moment->setPassesOpacity(true);
    moment->add(makeLightBurst(2.2f * kChestHeight, kUntilOpen));
    if (Sprite* chest = moment->add(Sprite::create(picture + "_shut.png"))) {
        chest->setScale(BMLayout::toUnits(kChestHeight) / chest->getHeight());
        const auto open = [picture](Node* opened) { static_cast<Sprite*>(opened)->setPicture(picture + "_open.png"); };
        chest->run(sequence(delay(kUntilOpen - 4 * kShake), rotateBy(kShake, -6), rotateBy(2 * kShake, 12),
                            rotateBy(kShake, -6), call({chest, open})));
    }
    return moment;
}

Weak<Node>& shownLoot() {
    static auto* shown = new Weak<Node>;
    return *shown;
}

Node* showLoot(const Ref<Node>& source, const Rewards& loot, bool goesHome) {
    Node* popup = getPopupLayer();
    if (popup == nullptr) return nullptr;
    Node* shown = popup->add(LootLayer::create(source, loot, goesHome));
    shownLoot() = shown;
    return shown;
}

Ref<Node> createWord(std::string_view word, Color light, bool isGlad) {
    const float width = BMLayout::size().width;
    Ref<Node> moment = Node::create();
    moment->setPassesOpacity(true);
    if (Sprite* rays = moment->add(Sprite::create("moment/rays.png"))) {
        rays->setColor(light);
        rays->setOpacity(kRaysOpacity);
        rays->setScale(kRaysWidth * width / rays->getWidth());
        rays->run(rotateBy(kVictorySeconds, isGlad ? 15 : -8));
    }
    PanelTitle* letters = moment->add(PanelTitle::create(word, {.size = 120, .maxWidth = kWordWidth * width}));
    if (isGlad) return moment;
    letters->setMetal(kSteelLetters);
    // It sinks to one side, and comes to rest.
    letters->setRotation(-8);
    letters->run(sequence(powerIn(rotateTo(0.35f, 4), 2), rotateTo(0.12f, -2), rotateTo(0.12f, 0)));
    return moment;
}

}  // namespace

bool isLootShown() {
    return shownLoot() != nullptr && shownLoot()->isRunning();
}

Ref<Node> createVictoryWord(std::string_view word) {
    return createWord(word, kWhite, true);
}

Ref<Node> createDefeatWord(std::string_view word) {
    return createWord(word, kGloom, false);
}

Node* showVictory(const Rewards& loot) {
    return showLoot(createVictoryWord(TranslateUI(Text::Victory)), loot, false);
}

Node* showChest(const std::string& chest, const Rewards& contents) {
    return showLoot(createChest(chest), contents, true);
}
