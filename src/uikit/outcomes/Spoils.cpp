#include "uikit/outcomes/Spoils.h"

#include <algorithm>
#include <utility>

#include "engine/actions/Actions.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/outcomes/Prize.h"
#include "uikit/outcomes/Windfall.h"

namespace {

// In the pixels of pictures.
constexpr float kFirstPrize = 330;
constexpr float kOtherPrize = 104;
constexpr float kBetweenPrizes = 46;
/// Of the first one's width, as its picture doesn't reach its sides.
constexpr float kFirstSlot = 0.62f;
/// Of the room's height.
constexpr float kHighest = 1.04f;
constexpr size_t kMostPrizes = 5;

constexpr float kUntilFirst = 0.35f;
constexpr float kUntilOthers = 0.8f;
constexpr float kUntilMoney = 0.45f;
constexpr float kBetweenLandings = 0.12f;
constexpr float kUntilAllIsThere = 2;

enum SpoilsOrder : int { kMoneyZ, kFirstZ, kOthersZ };

}  // namespace

bool Spoils::init(const Rewards& loot, Size room) {
    if (loot.empty()) return false;
    setPassesOpacity(true);
    const auto heaped = std::ranges::find_if(loot, Windfall::canBe);
    if (heaped != loot.end()) m_pWindfall = add(Windfall::create(*heaped, room, kUntilMoney), {.z = kMoneyZ});
    addPrizes(loot, room);
    land();
    run(sequence(delay(kUntilAllIsThere), call({this, [this] { m_bIsLanding = false; }})));
    return true;
}

void Spoils::addPrizes(const Rewards& loot, Size room) {
    const size_t count = std::min(loot.size(), kMostPrizes);
    const float whole = kFirstSlot * kFirstPrize + static_cast<float>(count - 1) * (kOtherPrize + kBetweenPrizes);
    const float unit = std::min(BMLayout::toUnits(1), room.width / whole);
    float x = -whole * unit / 2;
    const auto addNext = [&](size_t i) {
        const bool isFirst = i == 0;
        const float slot = (isFirst ? kFirstSlot * kFirstPrize : kOtherPrize + kBetweenPrizes) * unit;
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

void Spoils::land() {
    const Point start = m_pFirst->getPosition();
    m_pFirst->land(kUntilFirst, {this, &Spoils::shake});
    float wait = kUntilOthers;
    for (Prize* prize : m_vecPrizes) {
        if (prize == m_pFirst) continue;
        prize->flyFrom(start, wait);
        wait += kBetweenLandings;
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
