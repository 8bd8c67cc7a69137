#include "replay/Formation.h"

#include "model/ModelTypes.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

namespace {

constexpr int kRiders = 3;

// The first two fight hand to hand, and the others leave them room.
constexpr Point kBlock[] = {{-120, 0}, {-236, 56}, {-338, 128}, {-214, 214}};
/// The head of an arrow.
constexpr Point kArrowhead[] = {{-226, 0}, {-112, 70}, {-338, 104}, {-220, 222}};
/// They close their flanks.
constexpr Point kHorns[] = {{-110, 0}, {-330, 40}, {-222, 100}, {-122, 214}};
/// Loose groups between the trees.
constexpr Point kLoose[] = {{-250, 0}, {-120, 60}, {-336, 150}, {-214, 214}};
/// Each shoots past those before him, as far from the foe as they can.
constexpr Point kLine[] = {{-228, 0}, {-314, 92}, {-232, 190}, {-318, 276}};
/// Beside one another, where each has a column of his own.
constexpr Point kOnColumns[] = {{-170, 0}, {-248, 64}, {-326, 26}};
/// Most of them come from beyond the edge at a gallop.
constexpr Point kFile[] = {{-236, 0}, {-540, 110}, {-810, 40}, {-1080, 120}};
constexpr Point kBattery[] = {{-284, 10}, {-150, 130}, {-298, 250}};

constexpr std::span<const Point> getBlock(FieldLook ground) {
    switch (ground) {
        case FieldLook::Ruins:
        case FieldLook::Storm:
            return kArrowhead;
        case FieldLook::Tombs:
        case FieldLook::VarnsCamp:
            return kHorns;
        case FieldLook::Woods:
        case FieldLook::Rocks:
            return kLoose;
        default:
            return kBlock;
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

std::span<const Point> getFormation(int soldierType, FieldLook ground) {
    if (!isManned(soldierType)) return kBattery;
    if (isOnHorse(soldierType)) return kFile;
    if (fightsHandToHand(soldierType)) return getBlock(ground);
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
