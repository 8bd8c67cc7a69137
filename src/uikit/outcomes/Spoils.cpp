#include "uikit/outcomes/Spoils.h"

#include <algorithm>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/outcomes/Prize.h"
#include "uikit/outcomes/Windfall.h"

namespace {

// In the pixels of pictures.
constexpr float kFirstPrize = 330;
constexpr float kOtherPrize = 160;
constexpr float kWidestGap = 40;
/// Of the first one's width, as its picture doesn't reach its sides.
constexpr float kFirstSlot = 0.62f;
/// Of the room's height.
constexpr float kHighest = 1.02f;
constexpr float kBeamHeight = 1.5f;
/// The chest stands behind all others.
constexpr float kChestFoot = 0.14f;
constexpr float kChestShare = 0.9f;
constexpr float kChestFalls = 0.6f;
constexpr float kChestMouth = 0.5f;
constexpr size_t kMostPrizes = 5;

/// Of the cloth's height, from its foot to where all prizes stand.
constexpr float kClothFoot = 0.49f;
/// Of its width, for all that stands on it.
constexpr float kStanding = 0.9f;

constexpr float kUntilLanded = 0.2f;
constexpr float kUntilBurst = 0.4f;
constexpr float kBetweenLeaps = 0.1f;
constexpr float kUntilAllIsThere = 2;

enum SpoilsOrder : int { kClothZ, kBeamZ, kChestZ, kMoneyZ, kFirstZ, kOthersZ };

}  // namespace

bool Spoils::init(const Rewards& loot, Size room) {
    if (loot.empty()) return false;
    setPassesOpacity(true);
    spreadCloth(room.width);
    room.width *= kStanding;
    addPrizes(loot, room);
    const float middle = m_pFirst->getPosition().x;
    addBeam({middle, 0}, kBeamHeight * room.height);
    dropChest({middle, kChestFoot * room.height}, room.height);
    const Point mouth{middle, kChestMouth * room.height};
    const auto heaped = std::ranges::find_if(loot, Windfall::canBe);
    if (heaped != loot.end()) m_pWindfall = add(Windfall::create(*heaped, room, mouth, kUntilBurst), {.z = kMoneyZ});
    unpack(mouth);
    run(sequence(delay(kUntilAllIsThere), call({this, [this] { m_bIsLanding = false; }})));
    return true;
}

void Spoils::addBeam(Point foot, float height) {
    Sprite* beam =
        add(Sprite::create("victory/beam.png"), {.at = foot, .z = kBeamZ, .anchor = {0.5f, 0.1f}, .height = height});
    if (beam != nullptr) beam->setBlend(Blend::Add);
}

void Spoils::spreadCloth(float width) {
    add(Sprite::create("victory/cloth.png"), {.z = kClothZ, .anchor = {0.5f, kClothFoot}, .width = width});
}

void Spoils::addPrizes(const Rewards& loot, Size room) {
    const size_t count = std::min(loot.size(), kMostPrizes);
    const float whole = kFirstSlot * kFirstPrize + static_cast<float>(count - 1) * kOtherPrize;
    const float unit = std::min(BMLayout::toUnits(1), room.width / whole);
    // A few of them have more room for their numbers.
    const float gap = std::min(kWidestGap * unit, (room.width - whole * unit) / static_cast<float>(count));
    float x = -(whole * unit + static_cast<float>(count) * gap) / 2;
    const auto addNext = [&](size_t i) {
        const bool isFirst = i == 0;
        const float slot = (isFirst ? kFirstSlot * kFirstPrize : kOtherPrize) * unit + gap;
        const float side = isFirst ? std::min(kFirstPrize * unit, kHighest * room.height) : kOtherPrize * unit;
        m_vecPrizes.push_back(add(Prize::create(loot[i], side, isFirst ? Prize::Rank::First : Prize::Rank::Other),
                                  {.at = {x + slot / 2, side / 2}, .z = isFirst ? kFirstZ : kOthersZ}));
        x += slot;
    };
    // The first one stands in the middle, or left of it.
    const size_t before = (count - 1) / 2;
    for (size_t i = 1; i <= before; ++i) addNext(i);
    addNext(0);
    m_pFirst = m_vecPrizes.back();
    for (size_t i = before + 1; i < count; ++i) addNext(i);
}

void Spoils::dropChest(Point place, float room) {
    Sprite* chest = add(
        Sprite::create("SecondUIIcon/box_gold_shut.png"),
        {.at = place + Point{0, kChestFalls * room}, .z = kChestZ, .anchor = {0.5f, 0}, .height = kChestShare * room});
    if (chest == nullptr) return;
    const auto open = [chest] { chest->setPicture("SecondUIIcon/box_gold_open.png"); };
    chest->run(sequence(powerIn(moveTo(kUntilLanded, place), 2), call({this, &Spoils::shake}), rotateBy(0.05f, -5),
                        rotateBy(0.1f, 10), rotateBy(0.05f, -5), call({chest, open})));
}

void Spoils::unpack(Point mouth) {
    float wait = kUntilBurst;
    m_pFirst->leapFrom(mouth, wait, {this, &Spoils::shake});
    for (Prize* prize : m_vecPrizes) {
        if (prize != m_pFirst) prize->leapFrom(mouth, wait += kBetweenLeaps);
    }
}

void Spoils::shake() {
    AudioMgr::sharedInstance().musicGetCoins();
    const Point down{0, -BMLayout::toUnits(9)};
    getParent()->run(sequence(moveBy(0.04f, down), moveBy(0.06f, down * -1.6f), moveBy(0.05f, down * 0.6f)));
}

bool Spoils::hurry() {
    if (!std::exchange(m_bIsLanding, false)) return false;
    for (Prize* prize : m_vecPrizes) prize->finish();
    if (m_pWindfall != nullptr) m_pWindfall->finish();
    return true;
}

void Spoils::flyHome(Point home, float seconds) {
    for (Prize* prize : m_vecPrizes)
        prize->run(together(sineIn(moveTo(seconds, home)), sineIn(scaleTo(seconds, 0.2f))));
}
