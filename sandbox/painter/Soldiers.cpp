/*
 * Paints a soldier or an engine of war from a number whose digits tell the side, the house, the
 * grade and the kind. soldier() lays the ground and calls oneOf(), which offers the number to
 * paintEngine() first and otherwise picks a painter by grade and kind. The painters of people get
 * a House, turn it into Looks with looksOf(), change what their trade asks for and hand the result
 * to figure::paint(). houseOf() keeps nothing between calls, so it may be asked again for the same
 * number. Inks travel as pointers to constants, and which ink a cloth points to also tells whether
 * its wearer serves nobody.
 */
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
constexpr Ink kRedRags{0xe07a62, 0xab2d22, 0x3a0d0a};

using enum Looks::Chest;
using enum Looks::Beard;
using enum Looks::Headgear;
// The place in this list is the thousands digit of a number, so the order is fixed. The first
// entry also serves walls and the digit for any house, and the hired men take entry 3 directly.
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
    // houseOf() puts this in place of the beard of his house. The beards in kHouses show only
    // where an entry is painted as it stands, as with the hired men.
    Looks::Beard beard;
    /// None where he has that of his land.
    const Ink* hair = nullptr;
    Looks::Age age = Looks::Age::Grown;
};
// houseOf() moves three places on for each neighbour and wraps around at the end. With seven
// entries, seven neighbours in a row are seven different men; with nine, the same steps would
// reach only three of them.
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
// Lies beyond the end of kHouses, so houseOf() has to ask for it before it looks into that list.
constexpr size_t kGuardsHouse = 7;
// The tens digit of a number. A 3 there means a rider, and whatever is neither a mage, a rider nor
// an archer goes on foot.
constexpr int kMages = 2;
constexpr int kArchers = 4;
constexpr House kNobody{&kRags, &kWood, &kTanned, &kCoal, Jerkin, Trimmed, Hood, &kRags, Looks::Cast::Gaunt};

// Measures everything in shares of the whole area, so it fits a card of any size. The cloth is
// mixed with the deep blue more strongly at the foot (0.5) than at the top (0.3).
void houseGround(Brush& brush, const House& house) {
    const Rect all = brush.all();
    const Ink& cloth = *house.cloth;
    // Deeper than what he wears, with the light behind his head.
    constexpr uint32_t kDeep = 0x161a2a;
    brush.box(all).fillDown(mixed(cloth.middle, kDeep, 0.3f), mixed(cloth.dark, kDeep, 0.5f));
    brush.ellipse({all.width * 0.42f, all.height * 0.36f}, all.width * 0.7f, all.height * 0.5f)
        .fillOut(mixed(cloth.light, 0xffe8c0, 0.25f), cloth.middle, 0.8f, 0);
    brush.box(all).hollow(all.width * 0.05f, 0.35f);
}

/// A branch with nails.
void club(Brush& brush, const Looks&) {
    // This and the other things to hold or to stand behind take the same two parameters, even
    // where the looks go unused, because they are put into the members of a figure::Grip.
    brush.curve({{85, 134}, {83, 70}, {76, 30}, {79, 10}, {90, 4}, {101, 10}, {102, 30}, {95, 70}, {92, 134}})
        .shade(kWood, 1.7f);
    for (const Point at : {Point{81, 18}, Point{98, 14}, Point{85, 34}, Point{99, 36}, Point{90, 22}}) {
        // Nails left of the middle of the head point left, the others right: the one at 81 ends at
        // 74, and the one at exactly 90 ends at 97.
        const float out = at.x < 90 ? -7.0f : 7.0f;
        brush.polygon({{at.x, at.y - 3}, {at.x + out, at.y}, {at.x, at.y + 3}}).shade(kSteel, 1);
    }
}

/// As high as his chest, at the side that is turned to the light.
void greatShield(Brush& brush, const Looks& looks) {
    brush.within({-9, 58, 56, 56}, [&] {
        // Only the looks arrive here, not the house, so the question of House::isNobody() is asked
        // again by comparing the same two inks. Another kind of rags would have to be added in
        // both places.
        looks.cloth == &kRags || looks.cloth == &kRedRags ? boards(brush)
                                                          : emblem::houseShield(brush, *looks.cloth, looks.beast, 4);
    });
}
void rune(Brush& brush, const Looks&) {
    brush.within({-8, 60, 54, 54}, [&] { emblem::rune(brush); });
}

void drawnBow(Brush& brush, const Looks& looks) {
    // The string is drawn back to {54, 96}. The arrow's tail and the fist below are set to that
    // spot, so all three have to be moved together. The bow comes after the string and covers its
    // ends, and the fist comes last because it closes over string and arrow.
    brush.path({{86, 6}, {54, 96}, {86, 142}}).line(kCloth.dark, 2.6f, 0.7f).line(kCloth.light, 1.6f);
    brush.bend({{{84, 4}, {92, 12}, {104, 46}, {106, 80}, {103, 112}, {92, 134}, {84, 142}}})
        .line(kWood.dark, 8)
        .line(kThatch.middle, 5)
        .line(kThatch.light, 1.6f);
    brush.path({{48, 97}, {112, 85}}).line(kWood.dark, 3.6f).line(kParchment.light, 1.8f);
    brush.polygon({{122, 83}, {108, 79}, {111, 85}, {110, 92}}).shade(kSilver, 1.4f);
    figure::fist(brush, looks, {.origin = {54, 99}});
}

void burningStaff(Brush& brush, const Looks&) {
    brush.box({82.7f, 34, 4.6f, 106}, 2).shade(kWood, 1.3f);
    // The glow goes under the flame. Both are centred on the staff: the rod's middle is 82.7 + 2.3
    // = 85, and the flame's box reaches from 64 to 106.
    brush.circle({85, 20}, 26).fillOut(kAmber.light, kAmber.middle, 0.9f, 0);
    brush.within({64, -6, 42, 42}, [&] { emblem::flame(brush); });
}
void footSoldier(Brush& brush, const House& house, bool defends) {
    Looks looks = looksOf(house);
    // The tool has to be set before gripOf() is asked, since the grip is chosen by it. An attacker
    // who serves nobody keeps the grip of the axe, and only the thing held is exchanged for the
    // club.
    looks.tool = defends ? Tool::Spear : Tool::Axe;
    if (!defends) looks.mood = Looks::Mood::Fierce;
    figure::Grip grip = figure::gripOf(looks.tool);
    if (house.isNobody() && !defends) grip.held = club;
    if (defends) grip.before = greatShield;
    figure::paint(brush, looks, grip);
}
void archer(Brush& brush, const House& house, bool defends) {
    Looks looks = looksOf(house);
    // Replaces the headgear that houseOf() chose, bare heads included. Only the armoured guard
    // keeps his own chest and headgear.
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
    // houseOf() makes the defending mages women, who keep their age and the colour of their hair.
    // Men become old, grey and long-bearded here, whichever entry of kMen they were given.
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
    // An attacker gets fire on the staff he holds. A defender keeps what gripOf() gave and has the
    // rune painted in front.
    if (!defends) grip.held = burningStaff;
    if (defends) grip.before = rune;
    figure::paint(brush, looks, grip);
}
void spy(Brush& brush, const House& house) {
    Looks looks = looksOf(house);
    looks.beard = Shaven;
    looks.mark = Looks::Mark::Mask;
    looks.chest = Robe;
    // The cloth turns to dusk, so the colour of his house is left only where the looks use metal.
    looks.metal = house.cloth;
    looks.cloth = &kDusk;
    looks.headgear = Hood;
    looks.gear = &kDusk;
    looks.tool = Tool::Falcon;
    figure::paint(brush, looks);
}

/// From the body down to the hoof, thinner at each joint.
void leg(Brush& brush, Point hip, Point knee, Point hoof, const Ink& coat) {
    // Gives half the width of the leg at right angles to its direction. From hip {62, 62} to knee
    // {62, 78} the way is {0, 16}, and a half of 7 gives {-7, 0}, so the edges lie at 55 and 69.
    // The two points must differ, or the length to divide by is zero.
    const auto across = [](Point from, Point to, float half) {
        const Point way = to - from;
        return Point{-way.y, way.x} * (half / way.length());
    };
    const Point top = across(hip, knee, 7);
    // At the knee the width lies across the line from hip to hoof, not across either half of the
    // leg, so that it suits both sides of the bend.
    const Point middle = across(hip, hoof, 3.6f);
    const Point low = across(knee, hoof, 2.6f);
    // A little above the hoof: with the knee at {62, 78} and the hoof at {60, 93} it comes to
    // about {60.4, 89.7}.
    const Point ankle = hoof + (knee - hoof) * 0.22f;
    // Runs down one edge and back up the other. Swapping a plus and a minus would make the outline
    // cross itself.
    brush
        .curve({hip + top, knee + middle, ankle + low, hoof + low * 1.3f, hoof - low * 1.3f, ankle - low, knee - middle,
                hip - top})
        .shade(coat, 0.96f);
    brush.sweep({hip - top * 0.3f, knee + Point{-1, 0}, ankle + Point{-0.8f, 0}}, 2.2f, 0.6f).fill(coat.light, 0.6f);
    brush.sweep({hip + Point{3, 2}, knee + Point{2, 0}, ankle + Point{1.4f, 0}}, 1.8f, 0.6f).fill(coat.dark, 0.5f);
    brush
        .polygon(
            {ankle + low * 1.2f, hoof + low * 1.7f + Point{1, 4}, hoof - low * 1.7f + Point{3, 4}, ankle - low * 1.2f})
        .shade(kCoal, 0.72f);
}

// Painted from back to front: the horse, the rider, his near leg over the saddlecloth, and then
// his shield or lance over it all. The figure itself is painted without a grip, as what he carries
// is added here.
void rider(Brush& brush, const House& house, bool defends) {
    Looks looks = looksOf(house);
    // He looks where he rides.
    looks.pose = Looks::Pose::Watching;
    looks.gaze = Looks::Gaze::Right;
    brush.within({0, 27, 100, 100}, [&] { horse(brush, house, Gait::Leaps); });
    // He leans into the ride.
    brush.turned({38, 78}, 8, [&] { brush.within({2, -7, 68, 68}, [&] { figure::paint(brush, looks); }); });
    // The leg starts at the hip, almost at the point {38, 78} about which the body is turned, so
    // the two stay joined however far he leans.
    brush.bend({{{38, 77}, {50, 84}, {48, 102}}}).line(looks.cloth->dark, 12).line(looks.cloth->middle, 9);
    brush.bend({{{36, 75}, {48, 81}, {46, 98}}}).line(looks.cloth->light, 2.4f, 0.5f);
    brush.curve({{43, 98}, {53, 98}, {54, 108}, {62, 112}, {60, 116}, {43, 115}}).shade(kLeather, 1.8f);
    // The shield's own box lies inside this one: its left edge is at 12 - 9 * 0.84, about 4.4, and
    // its top at 58 * 0.84, about 48.7. Those who defend carry no lance, so nothing more follows.
    if (defends) return brush.within({12, 0, 84, 84}, [&] { greatShield(brush, looks); });
    brush.path({{0, 96}, {86, 18}}).line(kWood.dark, 6).line(kWood.light, 3);
    brush.polygon({{76, 27}, {98, 38}, {64, 38}}).shade(kCloth, 1.8f);
    brush.polygon({{99, 5}, {93, 25}, {80, 12}}).shade(kSilver, 1.8f);
    // The fist has to lie on the shaft. Its origin comes to about {31.6, 66.6}, and the lance
    // passes x = 31.6 at a height of about 67.3. Whoever moves one must move the other.
    brush.within({18, 53, 62, 62}, [&] { figure::fist(brush, looks, {.origin = {22, 22}}); });
}

/// Without a ground, down to the hips.
void oneOf(Brush& brush, int number, const Rect& place) {
    // Has to come first: the digits of walls and engines would otherwise be read as those of a
    // person.
    if (paintEngine(brush, number, place)) return;
    const int grade = number / 100 % 10;
    const int kind = number / 10 % 10;
    const House house = houseOf(number);
    // Defenders make room for their shields, the others for their weapons.
    const bool defends = grade == 1;
    // On a place 200 wide a defender moves 10 to the right and an attacker 20 to the left, while
    // spies and riders stay in the middle.
    const float aside = place.width * (grade == 2 || kind == 3 ? 0 : defends ? 0.05f : -0.1f);
    // Makes room above for the pointed hat.
    const float down = place.width * (kind == 2 ? 0.06f : 0);
    brush.within({place.x + aside, place.y + down, place.width, place.width}, [&] {
        // Asked before the kind, so a spy is a spy whatever his tens digit says.
        if (grade == 2) return spy(brush, house);
        if (kind == kMages) return mage(brush, house, defends);
        if (kind == 3) return rider(brush, house, defends);
        if (kind == kArchers) return archer(brush, house, defends);
        footSoldier(brush, house, defends);
    });
}

}  // namespace

// Compares addresses, not colours. Once houseOf() has replaced the rags with the colour of a side,
// the answer is no.
bool House::isNobody() const {
    return cloth == &kRags || cloth == &kRedRags;
}

// Sets what follows from the house alone. Tool and gaze are left as they are by default, and the
// painters change the rest afterwards, so their choices win.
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

// Works in layers, and later ones overrule earlier ones: the house, then the man, the headgear of
// defenders, the losses among neighbours, the colour of the side and last the women. Moving a step
// changes who is seen.
House houseOf(int number) {
    constexpr const Ink* kSides[] = {nullptr, &kSapphire, &kRuby, &kEmerald};
    const auto side = static_cast<size_t>(number / kOnSide);
    // Without the side, the count of neighbours below is the same on every side.
    number %= kOnSide;
    const auto digit = static_cast<size_t>(number / 1000 % 10);
    // Those of any house are as those of the first, but without an animal.
    constexpr size_t kAnyHouse = 6;
    // The order of the questions matters: 6 and 7 are answered before the list is asked, 0 to 5
    // are found in it, and 8 and 9 serve nobody. Walls are told by the same test as in
    // paintEngine().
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
    // Defenders wear plainer headgear of their house's metal: a turban becomes a helmet, anything
    // else a kettle hat.
    if (defends && !house.isNobody() && !house.isArmoured) {
        house.headgear = house.headgear == Turban ? Helmet : KettleHat;
        house.gear = house.metal;
    }
    // Some have lost their helmets, or never had one.
    const int neighbour = number / kNeighbour;
    // Neighbours 3, 8, 13 and so on go bareheaded; 1, 6, 11 and so on may get a kettle hat. This
    // follows the change for defenders, so a helmet that has just replaced a turban can become a
    // kettle hat as well.
    if (neighbour % 5 == 3 && !house.isArmoured) house.headgear = Bare;
    if (neighbour % 5 == 1 && !house.isArmoured && (house.isNobody() || house.headgear == Helmet)) {
        house.headgear = KettleHat;
        house.gear = house.isNobody() ? &kIron : house.metal;
    }
    // The player's own keep the colours of the house that he has chosen.
    constexpr size_t kOwn = 1;
    const bool keepsCloth = side == kOwn && number % kNeighbour >= kWall && digit < std::size(kHouseInks);
    // The first entry of kSides is null and stands for no side, so zero must be kept out here, as
    // must sides beyond the list. The questions about isNobody() above have to stay before this
    // line, because it changes the cloth they go by.
    if (side > 0 && side < std::size(kSides) && !keepsCloth)
        house.cloth = house.isNobody() && side == 2 ? &kRedRags : kSides[side];
    // Comes after the man was chosen, whose beard would otherwise return. Cast, age and hair stay
    // as they were.
    if ((kind == kArchers || kind == kMages) && defends) {
        house.sex = Looks::Sex::Woman;
        house.beard = Shaven;
    }
    return house;
}
// Fills 100 by 100 units like the shield of a house, so that greatShield() can put either into the
// same box.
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

// Of the house only the cloth is used. The gait moves knees, hooves, tail and mane, while body,
// head and saddlecloth stay where they are, so a rider fits both gaits.
void horse(Brush& brush, const House& house, Gait gait) {
    constexpr Ink kCoat{0xd99a58, 0x8f5722, 0x351b08};
    constexpr Ink kFarCoat{0x70461f, 0x4d2d12, 0x241205};
    constexpr Ink kMane{0x6a5a56, 0x2c2426, 0x0d090a};
    const bool stands = gait == Gait::Stands;
    // The tail blows behind a horse that runs.
    const float blows = stands ? 0.0f : 10.0f;
    // The root stays fast and the tip moves most. Down to y = 50 nothing moves; at 64 the share is
    // 14 / 36, which takes {-5, 64} to about {-8.9, 59.3}; from 86 on a point moves by the full 10
    // back and 12 up.
    const auto tail = [&](float x, float y) {
        const float share = std::clamp((y - 50) / 36, 0.0f, 1.0f);
        return Point{x - blows * share, y - blows * 1.2f * share};
    };
    brush
        .curve({tail(16, 48), tail(7, 43), tail(-1, 50), tail(-5, 64), tail(-5, 78), tail(-9, 90), tail(-9, 90),
                tail(0, 86), tail(1, 92), tail(1, 92), tail(8, 80), tail(9, 68), tail(17, 58)})
        .shade(kMane, 1.08f);
    brush
        .gather([&] {
            brush.sweep({tail(13, 49), tail(4, 52), tail(0, 66), tail(-3, 84)}, 1.6f);
            brush.sweep({tail(14, 52), tail(7, 60), tail(4, 72), tail(1, 86)}, 1.6f);
        })
        .fill(kMane.light, 0.9f);
    // The far legs come first and in a darker coat. All four are painted before the body, which
    // then covers their upper ends.
    leg(brush, {68, 60}, stands ? Point{73, 76} : Point{86, 64}, stands ? Point{72, 91} : Point{88, 80}, kFarCoat);
    leg(brush, {22, 60}, stands ? Point{27, 76} : Point{11, 76}, stands ? Point{29, 91} : Point{17, 91}, kFarCoat);
    leg(brush, {62, 62}, stands ? Point{62, 78} : Point{75, 77}, stands ? Point{60, 93} : Point{67, 93}, kCoat);
    leg(brush, {27, 62}, stands ? Point{17, 77} : Point{27, 79}, stands ? Point{18, 93} : Point{37, 92}, kCoat);
    brush
        .curve({{10, 57},    {16, 45}, {26, 42.6f}, {40, 45},     {56, 42},    {64, 30},    {72, 16}, {80, 10},
                {87, 13},    {92, 23}, {100, 33},   {101.6f, 38}, {98, 42.6f}, {93, 42.4f}, {87, 37}, {82.6f, 35},
                {79.6f, 46}, {77, 58}, {70, 67},    {52, 71.6f},  {30, 69},    {13, 68}})
        .fillAlong({40, 8}, kCoat.light, {58, 74}, mixed(kCoat.middle, kCoat.dark, 0.35f))
        .rim(kCoat.dark, 1.2f);
    brush.inside([&] {
        // Light lies on neck and shoulder, and between the muscles it is dark.
        brush
            .gather([&] {
                brush.sweep({{82, 34}, {77, 45}, {70, 52}, {60, 57}}, 3.4f);
                brush.sweep({{62, 50}, {59, 58}, {62, 68}}, 3.4f);
                brush.sweep({{87, 31}, {84, 35.6f}, {78, 31}, {77, 24}}, 2.6f);
                brush.sweep({{14, 64}, {30, 69.6f}, {54, 71}, {72, 65}}, 6);
                brush.sweep({{78, 36}, {74, 30}, {73, 24}}, 2);
            })
            .fill(kCoat.dark, 0.42f);
        brush
            .gather([&] {
                brush.sweep({{76, 21}, {72, 32}, {66, 42}}, 5);
                brush.sweep({{73, 51}, {71, 58}, {66, 62}}, 4.4f);
                brush.sweep({{84, 15}, {88.6f, 21}, {93, 29}}, 2.4f);
            })
            .fill(mixed(kCoat.light, 0xffffff, 0.25f), 0.6f);
        brush.polygon({{87, 17}, {90.4f, 19}, {98.6f, 32}, {96, 35}}).fill(kCloth.light, 0.9f);
        brush.ellipse({99, 40}, 5, 4.4f).fill(0x4a2c1c, 0.5f);
    });
    brush.curve({{76, 15}, {76, 15}, {75.6f, 6}, {79, -0.6f}, {79, -0.6f}, {84, 6}, {84.4f, 13}, {84.4f, 13}})
        .shade(kCoat, 0.96f);
    brush.sweep({{79.4f, 12}, {79.4f, 7}, {79.6f, 3}}, 2.2f).fill(kCoat.dark, 0.7f);
    // The mane falls over the neck in locks, and one of them over the forehead.
    const float wind = stands ? 0.0f : -4.0f;
    // The tips of the locks are points listed twice, so both of a pair have to be moved together.
    // In the wind the tips go 4 back, but the one at 65 only 2.
    brush
        .curve({{83, 7},
                {75, 5},
                {67, 11},
                {60, 22},
                {54, 33},
                {49 + wind, 42},
                {49 + wind, 42},
                {55, 38},
                {57 + wind, 44},
                {57 + wind, 44},
                {61, 34},
                {65 + wind * 0.5f, 39},
                {65 + wind * 0.5f, 39},
                {67, 27},
                {71.6f, 30},
                {71.6f, 30},
                {73, 18},
                {78, 18},
                {78, 18},
                {81, 14},
                {89, 19},
                {89, 19},
                {88, 11}})
        .shade(kMane, 0.96f);
    brush
        .gather([&] {
            // The ends of these strands move with the same wind as the locks they lie on, or they
            // would stick out when the horse runs.
            brush.sweep({{72, 9}, {64, 21}, {58, 33}, {53 + wind, 40}}, 1.7f);
            brush.sweep({{76, 10}, {68, 21}, {62, 31}, {58 + wind, 40}}, 1.6f);
            brush.sweep({{79, 10}, {73, 17}, {69, 25}, {65, 35}}, 1.4f);
        })
        .fill(kMane.light, 0.95f);
    // It looks ahead from below its lid.
    brush.ellipse({87.4f, 23.6f}, 2.5f, 2.3f).fill(0x1a0e08);
    brush.circle({86.8f, 22.8f}, 0.8f).fill(0xffffff);
    brush.sweep({{84, 23}, {86.6f, 20.6f}, {90, 22.4f}}, 1.3f).fill(kCoat.dark);
    brush.ellipse({98.4f, 36.6f}, 1.1f, 1.5f).fill(0x1a0e08);
    brush.sweep({{93, 40.4f}, {96.6f, 40}, {100, 39.4f}}, 0.9f).fill(kCoat.dark);
    // The bridle, and the reins to the saddle.
    brush.bend({{{81, 15}, {84, 25}, {84, 36}}}).line(kLeather.dark, 2.8f).line(kGold.middle, 1.3f);
    brush.bend({{{94, 26}, {94, 34}, {91, 41}}}).line(kLeather.dark, 2.8f).line(kGold.middle, 1.3f);
    brush.bend({{{92, 37}, {72, 46}, {50, 40}}}).line(kLeather.dark, 1.8f);
    const Ink& cloth = *house.cloth;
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
        .fillAlong({26, 42}, mixed(cloth.middle, cloth.light, 0.5f), {52, 74}, mixed(cloth.middle, cloth.dark, 0.5f))
        .rim(cloth.dark, 1.08f);
    brush
        .gather([&] {
            brush.sweep({{22, 46}, {20, 58}, {20, 72}}, 2.6f, 0.2f);
            brush.sweep({{39, 48}, {38, 60}, {38, 73}}, 2.8f, 0.2f);
            brush.sweep({{58, 47}, {57, 60}, {56, 71}}, 2.6f, 0.2f);
        })
        .fill(cloth.dark, 0.5f);
    brush
        .gather([&] {
            brush.sweep({{17, 48}, {15, 58}, {15, 68}}, 2, 0.2f);
            brush.sweep({{31, 47}, {29.6f, 58}, {29, 68}}, 2.4f, 0.2f);
            brush.sweep({{49, 48}, {47.6f, 58}, {47, 67}}, 2.2f, 0.2f);
        })
        .fill(cloth.light, 0.5f);
    // The braid follows the hem: its five inner points lie exactly 3 above those of the cloth, so
    // a change to the hem has to be made here too.
    brush.bend({{{11, 66}, {20, 71}, {29, 67}, {38, 72}, {47, 66}, {56, 70}, {65, 64}}})
        .line(kGold.dark, 3.2f)
        .line(kGold.middle, 2);
}

// Paints nothing and returns false if the number means a person, so that the caller goes on. Grade
// 3 is a catapult whatever its kind; in grade 4 the kind decides, and every kind from 2 up is a
// ballista.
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
    // Leaves a twentieth free on either side: on a place 200 wide the engine is 180 wide, 10 from
    // the left and 20 from the top.
    const float size = place.width * 0.9f;
    brush.within({place.x + place.width * 0.05f, place.y + place.width * 0.1f, size, size},
                 [&] { engine(brush, *houseOf(number).cloth); });
    return true;
}

void soldier(Brush& brush, int number) {
    houseGround(brush, houseOf(number));
    oneOf(brush, number, {0, 0, brush.width(), brush.height()});
}

// The hired take the entry of their house as it stands, without houseOf(): no side, no neighbour
// and no ground. They are painted as attackers, so none of them carries a shield.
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
