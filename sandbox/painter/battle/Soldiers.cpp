#include "sandbox/painter/battle/Soldiers.h"

#include <algorithm>
#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/battle/Engines.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/people/People.h"

using namespace ink;

// All stand in 100 by 130 units, which fill a card. A count may hide its lowest fifth, so that whatever tells the kind
// stands above it.

namespace people {

namespace {

using Tool = Looks::Tool;

/// The ragged cloth of those who serve nobody.
constexpr Ink kRags{0x9a9489, 0x5b554e, 0x211d1a};
/// The same, dyed by those who fight against the player.
constexpr Ink kRedRags{0xe07a62, 0xab2d22, 0x3a0d0a};

/// What the dead were buried in.
constexpr Ink kShroud{0xdce8ee, 0x8ea4b2, 0x2e3c4a};

// Undyed wool and linen.
constexpr Ink kLinen{0xf0e6d0, 0xbcae94, 0x5a5042};
constexpr Ink kWool{0xb4b0aa, 0x7a7670, 0x302e2e};
constexpr Ink kFelt{0xa08468, 0x6e543c, 0x2c1e14};
constexpr Ink kSoot{0x6a5c58, 0x3c302e, 0x150e0e};
/// Above a lord's colours. Where none is told, they are all in these: in a fight the player's own are bright, and all
/// who come against him dark and red.
constexpr const Ink* kTunics[] = {&kLinen, &kWool, &kFelt, &kLinen, &kWool};
constexpr const Ink* kOwnTunics[] = {&kLinen, nullptr, &kLinen, nullptr, &kWool};
constexpr const Ink* kFoesTunics[] = {&kFelt, &kWine, &kSoot, &kWine, &kSoot};
constexpr int kRisen = 4;

using enum Looks::Chest;
using enum Looks::Beard;
using enum Looks::Headgear;
constexpr Soldier dressed(const Ink& cloth, const Ink& metal, const Ink& skin, const Ink& hair, Looks::Chest chest,
                          Looks::Headgear headgear, const Ink& gear) {
    Soldier soldier;
    soldier.cloth = &cloth;
    soldier.metal = &metal;
    soldier.skin = &skin;
    soldier.hairInk = &hair;
    soldier.chest = chest;
    soldier.headgear = headgear;
    soldier.gear = &gear;
    return soldier;
}
constexpr std::array kHouses{
    dressed(kAmbrel, kSteel, kFair, kBlond, Scales, Helmet, kSteel),
    dressed(kCorvane, kSteel, kFair, kWood, Plate, Helmet, kSteel),
    dressed(kSidrath, kGold, kBrown, kCoal, Scales, Turban, kCloth),
    dressed(kThatch, kIron, kTanned, kRed, Jerkin, KettleHat, kIron),
    dressed(kSlate, kBronze, kTanned, kRed, Jerkin, Horns, kBronze),
    dressed(kRuby, kIron, kTanned, kCoal, Plate, Horns, kIron),
};
/// What tells soldiers of one house apart.
struct Man {
    Looks::Cast cast;
    Looks::Beard beard;
    /// None where he has that of his land.
    const Ink* hair = nullptr;
    Looks::Age age = Looks::Age::Grown;
    Looks::Build build = Looks::Build::Strong;
};
constexpr std::array kMen{
    Man{Looks::Cast::Noble, Trimmed},
    Man{Looks::Cast::Ox, Moustache, nullptr, Looks::Age::Grown, Looks::Build::Broad},
    Man{Looks::Cast::Hawk, Shaven, &kCoal},
    Man{Looks::Cast::Bear, Full, &kRed, Looks::Age::Grown, Looks::Build::Broad},
    Man{Looks::Cast::Boyish, Shaven, &kWood, Looks::Age::Young, Looks::Build::Slight},
    Man{Looks::Cast::Gaunt, Full, &kGrey, Looks::Age::Old, Looks::Build::Slight},
    Man{Looks::Cast::Fox, Moustache, &kCoal},
};
/// Lord Varn's own men, red and black.
constexpr Soldier kGuard = dressed(kRuby, kCoal, kTanned, kCoal, Plate, Horns, kCoal);
constexpr size_t kGuardsHouse = 7;
constexpr int kMages = 2;
constexpr int kArchers = 4;
constexpr Soldier kNobody = dressed(kRags, kWood, kTanned, kCoal, Jerkin, Hood, kRags);

void houseGround(Brush& brush, const Ink& cloth) {
    const Rect all = brush.all();
    // Deeper than what he wears, with the light behind his head.
    constexpr uint32_t kDeep = 0x161a2a;
    brush.box(all).fillDown(mixed(cloth.middle, kDeep, 0.3f), mixed(cloth.dark, kDeep, 0.5f));
    brush.ellipse({all.width * 0.42f, all.height * 0.36f}, all.width * 0.7f, all.height * 0.5f)
        .fillOut(mixed(cloth.light, 0xffe8c0, 0.25f), cloth.middle, 0.8f, 0);
    brush.box(all).hollow(all.width * 0.05f, 0.35f);
}

/// From his grave: pale, and in the red of all who come against the player.
void raise(Soldier& soldier, int neighbour) {
    soldier.cloth = &kRuby;
    soldier.tunic = neighbour % 2 == 0 ? &kWine : &kShroud;
    soldier.metal = &kIron;
    soldier.gear = soldier.headgear == Hood ? &kShroud : &kIron;
    soldier.skin = &kWan;
    soldier.hairInk = &kGrey;
    soldier.beast = [](Brush& brush, const Ink& /*ink*/) { emblem::moon(brush); };
}

/// Without a ground.
void oneOf(Brush& brush, int number, const Rect& place) {
    if (paintEngine(brush, number, place)) return;
    brush.within({place.x, place.y, place.width, place.width}, [&] { onCard(brush, number); });
}

}  // namespace

bool Soldier::isNobody() const {
    return cloth == &kRags || cloth == &kRedRags;
}

Soldier soldierOf(int number) {
    constexpr const Ink* kSides[] = {nullptr, &kSapphire, &kRuby, &kEmerald};
    constexpr size_t kOwn = 1;
    constexpr size_t kFoe = 2;
    const auto side = static_cast<size_t>(number / kOnSide);
    number %= kOnSide;
    const auto digit = static_cast<size_t>(number / 1000 % 10);
    // Those of any house are as those of the first, but without an animal.
    constexpr size_t kAnyHouse = 6;
    Soldier soldier = number % kNeighbour < kWall || digit == kAnyHouse ? kHouses[0]
                      : digit == kGuardsHouse                           ? kGuard
                      : digit < kHouses.size()                          ? kHouses[digit]
                                                                        : kNobody;
    soldier.beast = emblem::beastOf(static_cast<int>(digit));
    // Rebels fight for Lord Varn.
    if (side == kFoe && soldier.isNobody()) soldier.beast = emblem::wolf;
    soldier.isArmoured = digit == kGuardsHouse;
    const int kind = number / 10 % 10;
    const bool defends = number / 100 % 10 == 1;
    // Neither those of one house look alike, nor those of one kind.
    const size_t place = static_cast<size_t>(kind * 2 + defends + number / kNeighbour * 3) + digit * 2;
    const Man& man = kMen[place % kMen.size()];
    soldier.cast = man.cast;
    soldier.age = man.age;
    soldier.beard = man.beard;
    soldier.build = man.build;
    if (man.hair != nullptr) soldier.hairInk = man.hair;
    if (defends && !soldier.isNobody() && !soldier.isArmoured) {
        soldier.headgear = soldier.headgear == Turban ? Helmet : KettleHat;
        soldier.gear = soldier.metal;
    }
    const int neighbour = number / kNeighbour;
    const auto& tunics = side == kOwn ? kOwnTunics : side == kFoe ? kFoesTunics : kTunics;
    soldier.tunic = soldier.isArmoured ? &kWine : tunics[static_cast<size_t>(neighbour) % std::size(tunics)];
    if (neighbour % 5 == 4 && soldier.headgear == Helmet) soldier.headgear = Wings;
    // Some have lost their helmets, or never had one.
    if (neighbour % 5 == 3 && !soldier.isArmoured) soldier.headgear = Bare;
    if (neighbour % 5 == 1 && !soldier.isArmoured && (soldier.isNobody() || soldier.headgear == Helmet)) {
        soldier.headgear = KettleHat;
        soldier.gear = soldier.isNobody() ? &kIron : soldier.metal;
    }
    // The player's own keep the colours of the house that he has chosen.
    const bool keepsCloth = side == kOwn && number % kNeighbour >= kWall && digit < std::size(kHouseInks);
    if (side > 0 && side < std::size(kSides) && !keepsCloth)
        soldier.cloth = soldier.isNobody() && side == 2 ? &kRedRags : kSides[side];
    // From afar one tells by their outlines who comes against the player: by fur and horns.
    if (side == kFoe && !soldier.isArmoured) {
        soldier.shoulders = Looks::Shoulders::Fur;
        if (soldier.headgear == Helmet || soldier.headgear == KettleHat) {
            soldier.headgear = Horns;
            soldier.gear = &kIron;
        }
    }
    if ((kind == kArchers || kind == kMages) && defends) {
        soldier.sex = Looks::Sex::Woman;
        soldier.beard = Shaven;
    }
    if (side == kRisen) raise(soldier, neighbour);
    soldier.pose = Looks::Pose::Front;
    soldier.mood = soldier.isNobody() ? Looks::Mood::Fierce : Looks::Mood::Firm;
    soldier.mark = soldier.isNobody() ? Looks::Mark::Scar : Looks::Mark::Unhurt;
    soldier.plume = &kCloth;
    return soldier;
}

bool paintEngine(Brush& brush, int number, const Rect& place) {
    const int grade = number / 100 % 10;
    const int kind = number / 10 % 10;
    const auto engine = number % kNeighbour < kWall ? engine::wall
                        : grade == 3                ? engine::catapult
                        : grade != 4                ? nullptr
                        : kind == 0                 ? engine::trap
                        : kind == 1                 ? engine::tower
                                                    : engine::ballista;
    if (engine == nullptr) return false;
    const float size = place.width * 0.9f;
    brush.within({place.x + place.width * 0.05f, place.y + place.width * 0.1f, size, size},
                 [&] { engine(brush, *soldierOf(number).cloth); });
    return true;
}

void soldier(Brush& brush, int number) {
    houseGround(brush, *soldierOf(number).cloth);
    oneOf(brush, number, {0, 0, brush.width(), brush.height()});
}

void hiredAxeman(Brush& brush) {
    fighter(brush, 123010, Pose::Stands);
}
void hiredArcher(Brush& brush) {
    fighter(brush, 123040, Pose::Stands);
}
void hiredRider(Brush& brush) {
    fighter(brush, 123030, Pose::Stands);
}

}  // namespace people
