#include "uikit/outcomes/Spoils.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/outcomes/Prize.h"
#include "uikit/outcomes/Windfall.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/HeldHint.h"

namespace {

// In the pixels of pictures.
constexpr float kOtherPrize = 106;
/// Of the room's height: what was fought for fills it, and all else stays below its middle.
constexpr float kFirstPrize = 1.06f;
constexpr float kHeap = 0.42f;
/// Where a name has two lines, all stand higher, so that it ends on the cloth.
constexpr float kUpForLongName = 16;
/// Of what they need, for a few prizes.
constexpr float kLoosest = 1.3f;
constexpr float kBeamHeight = 1.5f;
/// The chest stands behind all others.
constexpr float kChestFoot = 0.14f;
constexpr float kChestShare = 0.9f;
constexpr float kChestFalls = 0.6f;
constexpr float kChestMouth = 0.5f;
constexpr size_t kMostPrizes = 5;

/// Of the cloth's height, from its foot to where all prizes stand.
constexpr float kClothFoot = 0.435f;
/// Of its width, for all that stands on it.
constexpr float kStanding = 0.84f;

constexpr float kUntilLanded = 0.2f;
constexpr float kUntilBurst = 0.4f;
constexpr float kBetweenLeaps = 0.1f;
constexpr float kUntilAllIsThere = 2;
/// The empty chest goes when all stand before it.
constexpr float kChestStays = 0.9f;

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
    if (heaped != loot.end())
        m_pWindfall =
            add(Windfall::create(*heaped, {room.width, kHeap * room.height}, mouth, kUntilBurst), {.z = kMoneyZ});
    unpack(mouth);
    run(sequence(delay(kUntilAllIsThere), call({this, [this] { m_bIsLanding = false; }})));
    return true;
}

void Spoils::addBeam(Point foot, float height) {
    add(Sprite::create("victory/beam.png"), {.at = foot, .z = kBeamZ, .anchor = {0.5f, 0.1f}, .height = height});
}

void Spoils::spreadCloth(float width) {
    add(Sprite::create("victory/cloth.png"), {.z = kClothZ, .anchor = {0.5f, kClothFoot}, .width = width});
}

void Spoils::addPrizes(const Rewards& loot, Size room) {
    const size_t count = std::min(loot.size(), kMostPrizes);
    for (size_t i = 0; i < count; ++i) {
        const bool isFirst = i == 0;
        const float side = isFirst ? kFirstPrize * room.height : BMLayout::toUnits(kOtherPrize);
        m_vecPrizes.push_back(add(Prize::create(loot[i], side, isFirst ? Prize::Rank::First : Prize::Rank::Other),
                                  {.z = isFirst ? kFirstZ : kOthersZ}));
    }
    m_pFirst = m_vecPrizes.front();
    // It stands in the middle, or left of it.
    std::rotate(m_vecPrizes.begin(), m_vecPrizes.begin() + 1,
                m_vecPrizes.begin() + 1 + static_cast<std::ptrdiff_t>((count - 1) / 2));
    lineUp(room.width);
}

void Spoils::lineUp(float room) {
    const auto measure = [this](bool isTight) {
        return std::accumulate(m_vecPrizes.begin(), m_vecPrizes.end(), 0.0f,
                               [=](float sum, const Prize* prize) { return sum + prize->getSlot(isTight); });
    };
    // Where they stand close together, long names give way to short ones.
    const bool isTight = measure(false) > room;
    const float whole = measure(isTight);
    // All names hang on one line.
    float down = 0;
    for (const Prize* prize : m_vecPrizes) down = std::max(down, prize->getNameDown());
    // A few of them stand apart.
    const float share = std::min(room / whole, kLoosest);
    float x = -share * whole / 2;
    float up = 0;
    for (Prize* prize : m_vecPrizes) {
        const float slot = share * prize->getSlot(isTight);
        if (prize->writeName(slot, down) > 1) up = BMLayout::toUnits(kUpForLongName);
        prize->setPosition({x + slot / 2, prize->getHeight() / 2});
        x += slot;
    }
    for (Prize* prize : m_vecPrizes) prize->setPositionY(prize->getPosition().y + up);
}

void Spoils::dropChest(Point place, float room) {
    Sprite* chest = add(
        Sprite::create("SecondUIIcon/box_gold_shut.png"),
        {.at = place + Point{0, kChestFalls * room}, .z = kChestZ, .anchor = {0.5f, 0}, .height = kChestShare * room});
    if (chest == nullptr) return;
    const auto open = [chest] { chest->setPicture("SecondUIIcon/box_gold_open.png"); };
    chest->run(sequence(powerIn(moveTo(kUntilLanded, place), 2), call({this, &Spoils::shake}), rotateBy(0.05f, -5),
                        rotateBy(0.1f, 10), rotateBy(0.05f, -5), call({chest, open}), delay(kChestStays),
                        fadeOut(0.3f)));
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

bool Spoils::explain(Point touched, Node& holder) {
    // What was fought for stands behind the others.
    const auto isTouched = [touched](const Prize* prize) { return prize->containsWorldPoint(touched); };
    const auto other =
        std::ranges::find_if(m_vecPrizes, [&](const Prize* prize) { return prize != m_pFirst && isTouched(prize); });
    Prize* prize = other != m_vecPrizes.end() ? *other : isTouched(m_pFirst) ? m_pFirst : nullptr;
    m_pExplained = prize == m_pExplained ? nullptr : prize;
    hideHint(holder);
    if (m_pExplained != nullptr) showHint(holder, *m_pExplained, createRewardHint(m_pExplained->getReward()));
    return m_pExplained != nullptr;
}
