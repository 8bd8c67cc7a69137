#include "sandbox/painter/Soldiers.h"

#include <algorithm>
#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Engines.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/figures/Parts.h"

using namespace ink;

// All stand in 100 by 130 units, which fill a card. A count may hide its lowest fifth, so that whatever tells the kind
// stands above it.

namespace people {

namespace {

using Tool = Looks::Tool;

/// The ragged cloth of those who serve nobody.
constexpr Ink kRags{0x9a9489, 0x5b554e, 0x211d1a};
/// The same, dyed by those who fight against the player.
constexpr Ink kRedRags{0xc0705c, 0x8a3b2c, 0x2f100b};

using enum Looks::Chest;
using enum Looks::Beard;
using enum Looks::Headgear;
constexpr std::array kHouses{
    House{&kAmbrel, &kSteel, &kFair, &kBlond, Scales, Full, Helmet, &kSteel},
    House{&kCorvane, &kSteel, &kFair, &kWood, Plate, Shaven, Helmet, &kSteel},
    House{&kSidrath, &kGold, &kBrown, &kCoal, Scales, Trimmed, Turban, &kCloth},
    House{&kThatch, &kIron, &kTanned, &kRed, Jerkin, Moustache, KettleHat, &kIron},
    House{&kSlate, &kBronze, &kTanned, &kRed, Jerkin, Full, Horns, &kBronze},
    House{&kRuby, &kIron, &kTanned, &kCoal, Plate, Full, Horns, &kIron},
};
/// What tells soldiers of one house apart.
struct Man {
    Looks::Cast cast;
    Looks::Beard beard;
    /// None where he has that of his land.
    const Ink* hair = nullptr;
    Looks::Age age = Looks::Age::Grown;
};
constexpr std::array kMen{
    Man{Looks::Cast::Noble, Trimmed},
    Man{Looks::Cast::Ox, Moustache},
    Man{Looks::Cast::Hawk, Shaven, &kCoal},
    Man{Looks::Cast::Bear, Full},
    Man{Looks::Cast::Boyish, Shaven, &kWood, Looks::Age::Young},
    Man{Looks::Cast::Gaunt, Full, &kGrey, Looks::Age::Old},
    Man{Looks::Cast::Fox, Moustache, &kCoal},
};
/// Lord Varn's own men, red and black.
constexpr House kGuard{&kRuby, &kCoal, &kTanned, &kCoal, Plate, Full, Horns, &kCoal};
constexpr size_t kGuardsHouse = 7;
constexpr int kMages = 2;
constexpr int kArchers = 4;
constexpr House kNobody{&kRags, &kWood, &kTanned, &kCoal, Jerkin, Trimmed, Hood, &kRags, Looks::Cast::Gaunt};

void houseGround(Brush& brush, const House& house) {
    const Rect all = brush.all();
    const Ink& cloth = *house.cloth;
    brush.box(all).fillDown(cloth.middle, cloth.dark);
    brush.ellipse({all.width * 0.45f, all.height * 0.36f}, all.width * 0.75f, all.height * 0.5f)
        .fillOut(cloth.light, cloth.middle, 0.85f, 0);
    brush.box(all).hollow(all.width * 0.05f, 0.35f);
}

Looks looksOf(const House& house) {
    Looks looks;
    looks.skin = house.skin;
    looks.pose = Looks::Pose::Front;
    looks.mood = house.isNobody() ? Looks::Mood::Fierce : Looks::Mood::Firm;
    looks.cast = house.cast;
    looks.age = house.age;
    looks.sex = house.sex;
    looks.mark = house.isNobody() ? Looks::Mark::Scar : Looks::Mark::Unhurt;
    looks.hairInk = house.hair;
    looks.beard = house.beard;
    looks.cloth = house.cloth;
    looks.metal = house.metal;
    looks.chest = house.chest;
    looks.headgear = house.headgear;
    looks.gear = house.gear;
    looks.plume = &kCloth;
    looks.beast = house.beast;
    return looks;
}

/// A branch with nails.
void club(Brush& brush, const Looks&) {
    brush.curve({{85, 134}, {83, 70}, {76, 30}, {79, 10}, {90, 4}, {101, 10}, {102, 30}, {95, 70}, {92, 134}})
        .shade(kWood, 1.7f);
    for (const Point at : {Point{81, 18}, Point{98, 14}, Point{85, 34}, Point{99, 36}, Point{90, 22}}) {
        const float out = at.x < 90 ? -7.0f : 7.0f;
        brush.polygon({{at.x, at.y - 3}, {at.x + out, at.y}, {at.x, at.y + 3}}).shade(kSteel, 1);
    }
}

/// As high as his chest, at the side that is turned to the light.
void greatShield(Brush& brush, const Looks& looks) {
    brush.within({-9, 58, 56, 56}, [&] {
        looks.cloth == &kRags || looks.cloth == &kRedRags ? boards(brush)
                                                          : emblem::houseShield(brush, *looks.cloth, looks.beast, 4);
    });
}
void rune(Brush& brush, const Looks&) {
    brush.within({-8, 60, 54, 54}, [&] { emblem::rune(brush); });
}

void drawnBow(Brush& brush, const Looks& looks) {
    brush.path({{86, 6}, {54, 96}, {86, 142}}).line(kCloth.dark, 2.6f, 0.7f).line(kCloth.light, 1.6f);
    brush.bend({{{84, 4}, {92, 12}, {104, 46}, {106, 80}, {103, 112}, {92, 134}, {84, 142}}})
        .line(kWood.dark, 8)
        .line(kThatch.middle, 5)
        .line(kThatch.light, 1.6f);
    brush.path({{48, 97}, {112, 85}}).line(kWood.dark, 3.6f).line(kParchment.light, 1.8f);
    brush.polygon({{122, 83}, {108, 79}, {111, 85}, {110, 92}}).shade(kSilver, 1.4f);
    figure::fist(brush, looks, {54, 99});
}

void burningStaff(Brush& brush, const Looks&) {
    brush.box({82.7f, 34, 4.6f, 106}, 2).shade(kWood, 1.3f);
    brush.circle({85, 20}, 26).fillOut(kAmber.light, kAmber.middle, 0.9f, 0);
    brush.within({64, -6, 42, 42}, [&] { emblem::flame(brush); });
}
void footSoldier(Brush& brush, const House& house, bool defends) {
    Looks looks = looksOf(house);
    looks.tool = defends ? Tool::Spear : Tool::Axe;
    if (!defends) looks.mood = Looks::Mood::Fierce;
    figure::Grip grip = figure::gripOf(looks.tool);
    if (house.isNobody() && !defends) grip.held = club;
    if (defends) grip.before = greatShield;
    figure::paint(brush, looks, grip);
}
void archer(Brush& brush, const House& house, bool defends) {
    Looks looks = looksOf(house);
    if (!house.isArmoured) {
        looks.chest = Jerkin;
        looks.headgear = Hood;
        if (!house.isNobody()) looks.gear = house.cloth;
    }
    looks.tool = Tool::Bow;
    // He looks where he aims.
    looks.pose = Looks::Pose::Watching;
    looks.gaze = Looks::Gaze::Right;
    figure::Grip grip = figure::gripOf(looks.tool);
    grip.held = drawnBow;
    if (defends) grip.before = greatShield;
    figure::paint(brush, looks, grip);
}
void mage(Brush& brush, const House& house, bool defends) {
    Looks looks = looksOf(house);
    if (looks.isWoman()) {
        looks.hair = Looks::Hair::Long;
    } else {
        looks.age = Looks::Age::Old;
        looks.hairInk = &kGrey;
        looks.beard = Flowing;
    }
    looks.chest = Robe;
    looks.metal = &kGold;
    looks.headgear = PointedHat;
    looks.gear = house.cloth;
    looks.tool = Tool::Staff;
    looks.pose = Looks::Pose::Watching;
    figure::Grip grip = figure::gripOf(looks.tool);
    if (!defends) grip.held = burningStaff;
    if (defends) grip.before = rune;
    figure::paint(brush, looks, grip);
}
void spy(Brush& brush, const House& house) {
    Looks looks = looksOf(house);
    looks.beard = Shaven;
    looks.mark = Looks::Mark::Mask;
    looks.chest = Robe;
    looks.metal = house.cloth;
    looks.cloth = &kDusk;
    looks.headgear = Hood;
    looks.gear = &kDusk;
    looks.tool = Tool::Falcon;
    figure::paint(brush, looks);
}

/// From the body down to the hoof, thinner at each joint.
void leg(Brush& brush, Point hip, Point knee, Point hoof, const Ink& coat) {
    const auto across = [](Point from, Point to, float half) {
        const Point way = to - from;
        return Point{-way.y, way.x} * (half / way.length());
    };
    const Point top = across(hip, knee, 7);
    const Point middle = across(hip, hoof, 3.6f);
    const Point low = across(knee, hoof, 2.6f);
    const Point ankle = hoof + (knee - hoof) * 0.22f;
    brush
        .curve({hip + top, knee + middle, ankle + low, hoof + low * 1.3f, hoof - low * 1.3f, ankle - low, knee - middle,
                hip - top})
        .shade(coat, 1.6f);
    brush
        .polygon(
            {ankle + low * 1.2f, hoof + low * 1.7f + Point{1, 4}, hoof - low * 1.7f + Point{3, 4}, ankle - low * 1.2f})
        .shade(kCoal, 1.2f);
}

void rider(Brush& brush, const House& house, bool defends) {
    Looks looks = looksOf(house);
    // He looks where he rides.
    looks.pose = Looks::Pose::Watching;
    looks.gaze = Looks::Gaze::Right;
    brush.within({0, 27, 100, 100}, [&] { horse(brush, house, Gait::Leaps); });
    // He leans into the ride.
    brush.turned({38, 78}, 8, [&] { brush.within({2, -7, 68, 68}, [&] { figure::paint(brush, looks); }); });
    brush.bend({{{38, 77}, {50, 84}, {48, 102}}}).line(looks.cloth->dark, 12).line(looks.cloth->middle, 9);
    brush.bend({{{36, 75}, {48, 81}, {46, 98}}}).line(looks.cloth->light, 2.4f, 0.5f);
    brush.curve({{43, 98}, {53, 98}, {54, 108}, {62, 112}, {60, 116}, {43, 115}}).shade(kLeather, 1.8f);
    if (defends) return brush.within({12, 0, 84, 84}, [&] { greatShield(brush, looks); });
    brush.path({{0, 96}, {86, 18}}).line(kWood.dark, 6).line(kWood.light, 3);
    brush.polygon({{76, 27}, {98, 38}, {64, 38}}).shade(kCloth, 1.8f);
    brush.polygon({{99, 5}, {93, 25}, {80, 12}}).shade(kSilver, 1.8f);
    brush.within({18, 53, 62, 62}, [&] { figure::fist(brush, looks, {22, 22}); });
}

/// Without a ground, down to the hips.
void oneOf(Brush& brush, int number, const Rect& place) {
    if (paintEngine(brush, number, place)) return;
    const int grade = number / 100 % 10;
    const int kind = number / 10 % 10;
    const House house = houseOf(number);
    // Defenders make room for their shields, the others for their weapons.
    const bool defends = grade == 1;
    const float aside = place.width * (grade == 2 || kind == 3 ? 0 : defends ? 0.05f : -0.1f);
    const float down = place.width * (kind == 2 ? 0.06f : 0);
    brush.within({place.x + aside, place.y + down, place.width, place.width}, [&] {
        if (grade == 2) return spy(brush, house);
        if (kind == kMages) return mage(brush, house, defends);
        if (kind == 3) return rider(brush, house, defends);
        if (kind == kArchers) return archer(brush, house, defends);
        footSoldier(brush, house, defends);
    });
}

}  // namespace

bool House::isNobody() const {
    return cloth == &kRags || cloth == &kRedRags;
}

House houseOf(int number) {
    constexpr const Ink* kSides[] = {nullptr, &kSapphire, &kRuby, &kEmerald};
    const auto side = static_cast<size_t>(number / kOnSide);
    number %= kOnSide;
    const auto digit = static_cast<size_t>(number / 1000 % 10);
    // Those of any house are as those of the first, but without an animal.
    constexpr size_t kAnyHouse = 6;
    House house = number % kNeighbour < kWall || digit == kAnyHouse ? kHouses[0]
                  : digit == kGuardsHouse                           ? kGuard
                  : digit < kHouses.size()                          ? kHouses[digit]
                                                                    : kNobody;
    house.beast = emblem::beastOf(static_cast<int>(digit));
    house.isArmoured = digit == kGuardsHouse;
    const int kind = number / 10 % 10;
    const bool defends = number / 100 % 10 == 1;
    // Neither those of one house look alike, nor those of one kind.
    const size_t place = static_cast<size_t>(kind * 2 + defends + number / kNeighbour * 3) + digit * 2;
    const Man& man = kMen[place % kMen.size()];
    house.cast = man.cast;
    house.age = man.age;
    house.beard = man.beard;
    if (man.hair != nullptr) house.hair = man.hair;
    if (defends && !house.isNobody() && !house.isArmoured) {
        house.headgear = house.headgear == Turban ? Helmet : KettleHat;
        house.gear = house.metal;
    }
    // Some have lost their helmets, or never had one.
    const int neighbour = number / kNeighbour;
    if (neighbour % 5 == 3 && !house.isArmoured) house.headgear = Bare;
    if (neighbour % 5 == 1 && !house.isArmoured && (house.isNobody() || house.headgear == Helmet)) {
        house.headgear = KettleHat;
        house.gear = house.isNobody() ? &kIron : house.metal;
    }
    if (side > 0 && side < std::size(kSides)) house.cloth = house.isNobody() && side == 2 ? &kRedRags : kSides[side];
    if ((kind == kArchers || kind == kMages) && defends) {
        house.sex = Looks::Sex::Woman;
        house.beard = Shaven;
    }
    return house;
}
void boards(Brush& brush) {
    // Held together by two others.
    brush.polygon({{10, 6}, {34, 0}, {60, 8}, {92, 2}, {90, 60}, {94, 92}, {60, 98}, {36, 92}, {12, 97}, {6, 50}})
        .shade(kWood, 4);
    for (const float x : {34.0f, 62.0f}) brush.path({{x, 4}, {x - 2, 94}}).line(kWood.dark, 3.5f, 0.8f);
    for (const float y : {26.0f, 72.0f}) {
        brush.path({{8, y}, {92, y - 5}}).line(kLeather.dark, 13).line(kLeather.light, 8);
        for (const float x : {20.0f, 48.0f, 78.0f}) brush.circle({x, y - 2}, 3).fill(kSteel.light);
    }
}

void horse(Brush& brush, const House& house, Gait gait) {
    constexpr Ink kCoat{0xc98a4c, 0x87521f, 0x351b08};
    constexpr Ink kFarCoat{0x6e4420, 0x4d2d12, 0x241205};
    brush.curve({{15, 49}, {4, 44}, {-4, 58}, {-3, 84}, {4, 80}, {6, 88}, {12, 72}, {18, 62}}).shade(kCoal, 1.8f);
    for (const float x : {1.0f, 5.0f}) brush.bend({{{x + 9, 52}, {x, 62}, {x + 1, 78}}}).line(kCoal.light, 1.1f, 0.7f);
    const bool stands = gait == Gait::Stands;
    leg(brush, {68, 60}, stands ? Point{73, 76} : Point{86, 64}, stands ? Point{72, 91} : Point{88, 80}, kFarCoat);
    leg(brush, {22, 60}, stands ? Point{27, 76} : Point{11, 76}, stands ? Point{29, 91} : Point{17, 91}, kFarCoat);
    leg(brush, {62, 62}, stands ? Point{62, 78} : Point{75, 77}, stands ? Point{60, 93} : Point{67, 93}, kCoat);
    leg(brush, {27, 62}, stands ? Point{17, 77} : Point{27, 79}, stands ? Point{18, 93} : Point{37, 92}, kCoat);
    brush
        .curve({{10, 56},
                {17, 44},
                {38, 45},
                {57, 42},
                {67, 27},
                {77, 13},
                {87, 15},
                {94, 27},
                {100, 35},
                {99, 41},
                {93, 43},
                {83, 36},
                {78, 49},
                {71, 64},
                {52, 71},
                {30, 70},
                {13, 68}})
        .shade(kCoat, 2);
    brush.inside([&] {
        brush.ellipse({42, 76}, 40, 11).fillOut(kCoat.dark, kCoat.dark, 0.6f, 0);
        brush.ellipse({70, 34}, 6, 16).fillOut(kCoat.light, kCoat.light, 0.7f, 0);
        brush.bend({{{80, 34}, {76, 46}, {66, 58}}}).line(kCoat.dark, 2.2f, 0.4f);
        brush.polygon({{86, 18}, {90, 19}, {98, 34}, {95, 36}}).fill(kCloth.light, 0.85f);
    });
    brush.polygon({{76, 16}, {77, 2}, {84, 14}}).shade(kCoat, 1.6f);
    brush.curve({{79, 6}, {70, 8}, {66, 16}, {60, 18}, {60, 27}, {54, 31}, {54, 43}, {63, 40}, {71, 25}, {80, 13}})
        .shade(kCoal, 1.6f);
    for (const float down : {0.0f, 9.0f, 18.0f})
        brush.bend({{{75 - down * 0.6f, 12 + down}, {69 - down * 0.6f, 15 + down}, {66 - down * 0.6f, 20 + down}}})
            .line(kCoal.light, 1.2f, 0.8f);
    brush.circle({86, 24}, 2.1f).fill(0x20120a);
    brush.circle({85.4f, 23.3f}, 0.7f).fill(0xffffff);
    brush.circle({97, 37}, 1.1f).fill(kCoat.dark);
    // The bridle, and the reins to the saddle.
    brush.bend({{{81, 15}, {84, 25}, {83, 36}}}).line(kLeather.dark, 2.6f).line(kGold.middle, 1.2f);
    brush.bend({{{91, 24}, {91, 33}, {88, 39}}}).line(kLeather.dark, 2.6f).line(kGold.middle, 1.2f);
    brush.bend({{{88, 36}, {70, 44}, {50, 40}}}).line(kLeather.dark, 1.8f);
    brush
        .curve({{13, 49},
                {20, 43},
                {40, 45},
                {58, 43},
                {66, 46},
                {66, 46},
                {65, 67},
                {65, 67},
                {56, 73},
                {47, 69},
                {38, 75},
                {29, 70},
                {20, 74},
                {11, 68},
                {11, 68}})
        .shade(*house.cloth, 1.8f);
    brush.bend({{{11, 66}, {20, 71}, {29, 67}, {38, 72}, {47, 66}, {56, 70}, {65, 64}}})
        .line(kGold.dark, 3)
        .line(kGold.middle, 1.8f);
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
                 [&] { engine(brush, *houseOf(number).cloth); });
    return true;
}

void soldier(Brush& brush, int number) {
    houseGround(brush, houseOf(number));
    oneOf(brush, number, {0, 0, brush.width(), brush.height()});
}

void hiredAxeman(Brush& brush) {
    brush.within({12, 6, 74, 74}, [&] { footSoldier(brush, kHouses[3], false); });
}
void hiredArcher(Brush& brush) {
    brush.within({12, 6, 74, 74}, [&] { archer(brush, kHouses[3], false); });
}
void hiredRider(Brush& brush) {
    brush.within({12, 6, 74, 74}, [&] { rider(brush, kHouses[3], false); });
}

}  // namespace people
