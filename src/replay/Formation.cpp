#include "replay/Formation.h"

#include "model/ModelTypes.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

namespace {

constexpr int kRiders = 3;

// Two in front, who leave a free strip in the middle, and one far enough behind them that all three are seen. The
// second place is the leader's, where there is one.
constexpr Point kBlock[] = {{-84, 0}, {-160, 206}, {-222, 40}};
/// As far from the foe as they can.
constexpr Point kLine[] = {{-156, 0}, {-226, 206}, {-296, 40}};
/// Beside one another, where each has a column of his own.
constexpr Point kOnColumns[] = {{-126, 0}, {-336, 90}, {-234, 34}};
/// Most of them come from beyond the edge at a gallop.
constexpr Point kFile[] = {{-226, 0}, {-640, 206}, {-1040, 0}};
constexpr Point kBattery[] = {{-284, 10}, {-150, 130}, {-298, 250}};

}  // namespace

bool isOnHorse(int soldierType) {
    const SoldierKind kind{soldierType};
    return isManned(soldierType) && kind.soldierClass() == kRiders && kind.grade() != 2;
}

bool fightsHandToHand(int soldierType) {
    return isManned(soldierType) && getArms(soldierType).shot == nullptr;
}

std::span<const Point> getFormation(int soldierType, FieldLook ground) {
    if (!isManned(soldierType)) return kBattery;
    if (isOnHorse(soldierType)) return kFile;
    if (fightsHandToHand(soldierType)) return kBlock;
    return ground == FieldLook::Ruins ? std::span<const Point>(kOnColumns) : kLine;
}

Point getPlaceOfTriumph(size_t place) {
    constexpr Point kPlaces[] = {{0, 150}, {-190, 20}, {190, 24}, {-300, 130}, {300, 134}, {-120, 220}, {120, 224}};
    return kPlaces[place % std::size(kPlaces)];
}

Point getPlaceInRing(size_t place) {
    constexpr Point kPlaces[] = {{-318, 120}, {-236, 218}, {-130, 268}, {-326, 250}};
    return kPlaces[place % std::size(kPlaces)];
}
