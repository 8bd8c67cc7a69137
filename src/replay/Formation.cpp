#include "replay/Formation.h"

#include <array>

#include "model/ModelTypes.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

namespace {

constexpr int kRiders = 3;

/// From the middle of the free strip to either side.
constexpr std::array<float, Formation::kRanks> kWait{250, 130};
/// How far away each rank is: the nearer one hides nobody's blow.
constexpr std::array<float, Formation::kRanks> kUp{0, 235};
/// How far the strip lies to the right before each of them.
constexpr std::array<std::array<float, Formation::kRanks>, 3> kBends{{{20, -20}, {-20, 0}, {0, 20}}};
/// Between two ranks, where he is in nobody's way.
constexpr Point kThrown{-45, 60};

}  // namespace

bool isOnHorse(int soldierType) {
    const SoldierKind kind{soldierType};
    return isManned(soldierType) && kind.soldierClass() == kRiders && kind.grade() != 2;
}

bool fightsHandToHand(int soldierType) {
    return isManned(soldierType) && getArms(soldierType).shot == nullptr;
}

float getBreast(int soldierType) {
    constexpr float kMan = 55;
    constexpr float kHorse = 95;
    constexpr float kEngine = 120;
    return !isManned(soldierType) ? kEngine : isOnHorse(soldierType) ? kHorse : kMan;
}

float Formation::getMiddle(size_t rank) const {
    return kBends[static_cast<size_t>(m_iWay) % kBends.size()][rank] + m_fWon;
}

Point Formation::getHome(BattleSide side, size_t rank) const {
    return {forward(side, getMiddle(rank)) - kWait[rank], kUp[rank]};
}

Point Formation::getPlaceOfBlow(BattleSide side, size_t rank, float apart, bool isMet) const {
    const float middle = forward(side, getMiddle(rank));
    return {isMet ? middle - apart / 2 : middle + kWait[rank] - apart, kUp[rank]};
}

Point Formation::getSeat(BattleSide side, size_t rank) const {
    return getHome(side, rank) + kThrown;
}

Point getPlaceOfTriumph(size_t rank, bool isLed) {
    constexpr std::array<Point, Formation::kRanks> kLed{{{-272, 34}, {0, 150}}};
    constexpr std::array<Point, Formation::kRanks> kUnled{{{60, 24}, {110, 165}}};
    return (isLed ? kLed : kUnled)[rank];
}

Point getPlaceInRing(size_t rank) {
    constexpr std::array<Point, Formation::kRanks> kPlaces{{{-318, 120}, {-170, 252}}};
    return kPlaces[rank];
}
