/*
 * Builds the pin above a camp: its prize beating on the disc, the prize's name near the tip and a
 * sign of the most numerous guards. The prize is looked up first, as without one there is no pin
 * at all.
 */
#include "city/LootPin.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "model/troops/TroopHelper.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "uikit/BMLayout.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Of the pin, whose disc ends in a tip.
constexpr Point kDisc{0.5f, 0.57f};
constexpr float kLoot = 0.66f;
/// On the right it would touch the button of the menu.
constexpr Point kGuards{0.07f, 0.8f};
constexpr float kGuardsSize = 0.44f;
constexpr Point kName{0.5f, 0.14f};
constexpr float kLootLetters = 25;
/// Of the pin's width.
constexpr float kWidestName = 2.1f;

/// What most of them fight with.
Ref<Sprite> createGuardsSign(const WildNode& camp) {
    // An empty list has no largest element to point at, so it ends in null. Of equal counts the
    // first wins: 40, 90, 90 gives the second entry.
    const std::vector<WildGuard> guards = getWildGuards(camp.getWildId(), camp.getLevel());
    if (guards.empty()) return nullptr;
    const WildGuard& most = *std::ranges::max_element(guards, {}, &WildGuard::count);
    return Sprite::create(TroopHelper::getEffectDescBySoldierType(most.soldierType));
}

}  // namespace

Ref<Node> createLootPin(const WildNode& camp) {
    const int prize = getWildPrize(camp.getWildId(), camp.getLevel());
    const Ref<Sprite> pin = prize != 0 ? Sprite::create("map/loot_pin.png") : nullptr;
    if (pin == nullptr) return nullptr;
    pin->setAnchor({0.5f, 0});
    if (Sprite* loot = pin->add(createPrizePicture({prize}),
                                {.at = pin->at(kDisc.x, kDisc.y), .width = kLoot * pin->getWidth()})) {
        // The width has already scaled the picture, so the beat is relative to that: 0.4 swells to
        // 0.44 and returns.
        const float scale = loot->getScale();
        loot->run(forever(sequence(delay(1.6f), sineOut(scaleTo(0.15f, 1.1f * scale)), sineIn(scaleTo(0.2f, scale)))));
    }
    pin->add(createGuardsSign(camp), {.at = pin->at(kGuards.x, kGuards.y), .width = kGuardsSize * pin->getWidth()});
    // A pin 100 wide gives the name a width of 210.
    pin->add(NamePlate::create(getRewardName({prize}), {.size = kLootLetters}), {.at = pin->at(kName.x, kName.y)})
        ->fit(kWidestName * pin->getWidth());
    return pin;
}
