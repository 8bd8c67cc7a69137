#include "replay/Formation.h"

#include <array>

#include "model/ModelTypes.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

namespace {

constexpr int kRiders = 3;

/// From the middle of the free strip to either side.
constexpr float kWait = 150;
/// How much more a horse needs, and what somebody has to leave free behind his leader's.
constexpr float kHorses = 2;
constexpr float kBehindLeader = 70;

/// How a ground is fought for.
struct Staging {
    /// Where the free strips lie: to the right of the field's middle, and up. The leader's is the second one.
    std::array<Point, Formation::kFronts> fronts;
    /// From one man to the one behind him, as each side sees it.
    Point behind[2];
};

/// Two lines meet.
constexpr Staging kLines{{{{20, 0}, {-30, 260}, {-10, 130}}}, {{-98, 24}, {-98, 24}}};
/// Below a wall, on which the others stand.
constexpr Staging kBelowWalls{{{{-40, 0}, {-90, 130}, {-10, 265}}}, {{-98, 34}, {-112, 10}}};
/// They come out of a narrow gate, one behind the other.
constexpr Staging kBeforeGate{{{{-10, 50}, {60, 300}, {40, 170}}}, {{-104, -12}, {-84, 66}}};
/// Whoever slept there is all over the place.
constexpr Staging kAmongTents{{{{-90, 0}, {-150, 290}, {-110, 140}}}, {{-92, 24}, {-150, 46}}};
/// Their leader rides before them all.
constexpr Staging kWedge{{{{-90, 0}, {70, 110}, {-80, 260}}}, {{-98, 30}, {-98, 30}}};

const Staging& getStaging(FieldLook look) {
    switch (look) {
        case FieldLook::Ruins:
        case FieldLook::VarnsCamp:
            return kBelowWalls;
        case FieldLook::Rocks:
            return kBeforeGate;
        case FieldLook::Tombs:
            return kAmongTents;
        case FieldLook::Woods:
        case FieldLook::Corn:
        case FieldLook::Ford:
            return kWedge;
        default:
            return kLines;
    }
}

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

Point Formation::getMiddle(BattleSide side, size_t front) const {
    const Point middle = getStaging(m_eLook).fronts[front];
    return {forward(side, middle.x + m_fWon), middle.y};
}

Point Formation::getHome(BattleSide side, size_t place, bool onHorse) const {
    const size_t front = place % kFronts;
    const size_t row = place / kFronts;
    const Point behind = getStaging(m_eLook).behind[side == BattleSide::Attack ? 0 : 1];
    const float length = (onHorse ? kHorses : 1) * behind.x * static_cast<float>(row) -
                         (front == kLeadersPlace && row > 0 ? kBehindLeader : 0);
    return getMiddle(side, front) + Point{length - kWait, behind.y * static_cast<float>(row)};
}

Point Formation::getPlaceOfBlow(BattleSide side, size_t front, float apart, bool isMet) const {
    return getMiddle(side, front) + Point{isMet ? -apart / 2 : kWait - apart, 0};
}
