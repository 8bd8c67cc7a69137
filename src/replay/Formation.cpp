#include "replay/Formation.h"

#include "model/ModelTypes.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

namespace {

constexpr int kMages = 2;
constexpr int kRiders = 3;
constexpr int kArchers = 4;

/// Nobody stands before another one's face.
constexpr Point kBlock[] = {{-120, 10}, {-290, 40}, {-200, 250}};
/// The head of an arrow.
constexpr Point kArrowhead[] = {{-116, 70}, {-282, 0}, {-250, 270}};
/// They close their flanks.
constexpr Point kHorns[] = {{-130, 0}, {-290, 90}, {-150, 270}};
/// Loose groups between the trees.
constexpr Point kLoose[] = {{-230, 0}, {-120, 150}, {-290, 250}};
/// Each shoots past those before him.
constexpr Point kLine[] = {{-270, 0}, {-120, 60}, {-210, 260}};
constexpr Point kWedge[] = {{-190, 0}, {-210, 250}};
constexpr Point kBattery[] = {{-190, 40}, {-310, 130}, {-170, 210}};

constexpr Point kFarther[] = {{-184, 0}, {176, 80}, {-50, 250}};
constexpr Point kNearer[] = {{184, 0}, {-176, 80}, {-40, 250}};
constexpr Fight kFights[] = {kFarther, kNearer};
constexpr Point kOnePair[] = {{100, 0}, {-50, 150}};
/// Horses need the room of both.
constexpr Point kRidersFight[] = {{70, 0}, {-60, 290}};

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
    if (isOnHorse(soldierType)) return kWedge;
    const int soldierClass = SoldierKind{soldierType}.soldierClass();
    return soldierClass == kMages || soldierClass == kArchers ? kLine : getBlock(ground);
}

Fight getFight(int number, bool areRiders, bool isOnePair) {
    if (areRiders) return kRidersFight;
    return isOnePair ? Fight(kOnePair) : kFights[static_cast<size_t>(number) % std::size(kFights)];
}

Point getPlaceOfTriumph(size_t place) {
    constexpr Point kPlaces[] = {{0, 150}, {-190, 20}, {190, 24}, {-300, 130}, {300, 134}, {-120, 220}, {120, 224}};
    return kPlaces[place % std::size(kPlaces)];
}
