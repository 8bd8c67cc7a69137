/*
 * Plays a chest's opening on one timeline that starts when the layer is made. The chest shakes and
 * changes its picture at kUntilOpen, the rewards leave it one after another, and from kUntilHome
 * they all shrink towards the bag together. Each step waits for its own moment by a delay counted
 * from the start, so the constants have to agree with each other.
 */
#include "uikit/outcomes/ChestLayer.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/EffectsLayer.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Reading.h"

namespace {

// In the pixels of pictures.
constexpr float kChestHeight = 280;
constexpr float kRewardY = -205;
constexpr float kRewardStep = 184;
constexpr float kRewardSize = 120;
constexpr float kRewardBurst = 300;
constexpr float kAmountY = -92;
constexpr size_t kMostRewards = 4;

constexpr float kUntilOpen = 0.5f;
// From one thing that comes out of it to the next, and how long each flies.
constexpr float kBetweenThings = 0.12f;
constexpr float kThingFlies = 0.28f;
constexpr float kShake = 0.07f;
// Must come after the last reward has settled: the fourth starts at 0.5 + 3 * 0.12 = 0.86 and is
// at rest 0.38 seconds later, at 1.24.
constexpr float kUntilHome = 1.9f;
constexpr float kTripHome = 0.45f;

}  // namespace

bool ChestLayer::init(const std::string& chest, const Rewards& contents) {
    if (!PassingLayer::init({0.5f, 0.6f}, kUntilHome + kTripHome)) return false;
    // What is gained flies to the bars.
    followReading(this);
    addChest(chest);
    const size_t count = std::min(contents.size(), kMostRewards);
    for (size_t i = 0; i < count; ++i) {
        // Centres the row on the chest: three rewards get -1, 0 and 1, two get -0.5 and 0.5.
        const float x = static_cast<float>(i) - static_cast<float>(count - 1) / 2;
        sendHome(addReward(contents[i], BMLayout::toUnits(kRewardStep * x),
                           kUntilOpen + kBetweenThings * static_cast<float>(i)));
    }
    return true;
}

void ChestLayer::addChest(const std::string& picture) {
    getGroup()->add(makeLightBurst(2.2f * kChestHeight, kUntilOpen));
    Sprite* chest = getGroup()->add(Sprite::create(picture + "_shut.png"), {.height = BMLayout::toUnits(kChestHeight)});
    if (chest == nullptr) return;
    // The name is captured by value, as the call runs long after this method has returned.
    const auto open = [picture](Node* opened) { static_cast<Sprite*>(opened)->setPicture(picture + "_open.png"); };
    // The shake takes four times kShake, so it starts at 0.22 to end just at kUntilOpen. Its turns
    // add up to zero and leave the chest upright.
    chest->run(sequence(delay(kUntilOpen - 4 * kShake), rotateBy(kShake, -6), rotateBy(2 * kShake, 12),
                        rotateBy(kShake, -6), call({chest, open})));
}

Node* ChestLayer::addReward(const Reward& reward, float x, float wait) {
    Node* flying = getGroup()->add(Node::create(), {.scale = 0.2f});
    flying->setPassesOpacity(true);
    flying->setVisible(false);
    flying->add(makeLightBurst(kRewardBurst, wait + kThingFlies));
    const float side = BMLayout::toUnits(kRewardSize);
    // A reward without a picture still flies, with its amount alone.
    if (const Ref<Sprite> picture = createRewardPicture(reward)) flying->add(picture, {.width = side, .height = side});
    flying->add(NamePlate::create("+" + std::to_string(reward.amount), {.size = 40, .color = kOnBoard.good}),
                {.at = {0, BMLayout::toUnits(kAmountY)}});
    // In a high arc, out of the middle.
    const Point end{x, BMLayout::toUnits(kRewardY)};
    const Curve way{{x / 2, BMLayout::toUnits(150)}, {x, BMLayout::toUnits(60)}, end};
    // It grows a little too large on the way and then settles to its real size.
    flying->run(sequence(delay(wait), ::show(), together(curveTo(kThingFlies, way), scaleTo(kThingFlies, 1.15f)),
                         scaleTo(0.1f, 1)));
    return flying;
}

void ChestLayer::sendHome(Node* reward) const {
    // The reward is a child of the group, so the target is taken relative to the group's position.
    const Point home = Point{EffectsLayer::sm_fBackPackX, 0} - getGroup()->getPosition();
    reward->run(
        sequence(delay(kUntilHome), together(sineIn(moveTo(kTripHome, home)), sineIn(scaleTo(kTripHome, 0.15f)))));
}
