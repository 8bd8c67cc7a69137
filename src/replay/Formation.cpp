#include "replay/Formation.h"

#include "model/ModelTypes.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"

namespace {

constexpr int kMages = 2;
constexpr int kRiders = 3;
constexpr int kArchers = 4;

/// Two ranks, the second one in the gaps of the first.
constexpr Point kBlock[] = {{-150, 10}, {-292, 40}, {-196, 150}, {-330, 176}, {-110, 262}, {-240, 280}};
/// The head of an arrow.
constexpr Point kArrowhead[] = {{-126, 70}, {-236, 0}, {-226, 172}, {-346, 60}, {-316, 230}, {-150, 290}};
/// They close their flanks.
constexpr Point kHorns[] = {{-136, 0}, {-262, 64}, {-122, 208}, {-356, 10}, {-250, 214}, {-350, 160}};
/// Loose groups between the trees.
constexpr Point kLoose[] = {{-178, 0}, {-130, 126}, {-322, 50}, {-250, 200}, {-106, 286}, {-350, 250}};
/// Each shoots past those before him.
constexpr Point kLine[] = {{-226, 0}, {-176, 112}, {-336, 56}, {-136, 216}, {-286, 170}, {-230, 286}};
constexpr Point kWedge[] = {{-160, 20}, {-220, 170}, {-360, 70}, {-340, 250}};
constexpr Point kBattery[] = {{-190, 40}, {-310, 130}, {-170, 210}};

/// Whoever leads his men is seen above two fights before him, alone in front, or beside those who fight there.
constexpr Point kAboveTwo[] = {{0, 170}, {-190, 0}, {176, 30}, {-270, 270}, {180, 296}, {300, 250}};
constexpr Point kInFront[] = {{40, 10}, {-240, 190}, {226, 196}, {0, 300}, {-130, 320}, {290, 80}};
constexpr Point kBesideThem[] = {{-80, 124}, {170, 0}, {-236, 20}, {226, 236}, {70, 310}, {-290, 290}};

/// Against a wall of shields.
constexpr Point kOneLine[] = {{44, 112}, {14, 0}, {86, 210}, {112, 294}, {-150, 290}, {250, 60}};
constexpr Point kDuel[] = {{10, 40}};
constexpr Fight kFights[] = {{kAboveTwo}, {kInFront}, {kOneLine}, {kDuel, true}, {kBesideThem}};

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

const Fight& getFight(int number, bool areArchersThere) {
    const Fight& fight = kFights[static_cast<size_t>(number) % std::size(kFights)];
    return fight.isDuel && areArchersThere ? kFights[0] : fight;
}

Point getPlaceOfTriumph(size_t place) {
    constexpr Point kPlaces[] = {{0, 70}, {-190, 20}, {190, 24}, {-300, 130}, {300, 134}, {-120, 220}, {120, 224}};
    return kPlaces[place % std::size(kPlaces)];
}
