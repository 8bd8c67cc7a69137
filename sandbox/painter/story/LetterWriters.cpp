/*
 * Builds the pictures of people at a table, on their way with a ram or in flight in a nightshirt,
 * each from a pose, a Sculpture and a set of small builders that add bodies to it. The order is
 * the same throughout: finish the looks, make the bones, let the hands reach their places, then
 * add the person and the things, and paint. For the table scenes, seen() tilts whatever is built,
 * so people, furniture and dishes must each go through it once. Hands and what they hold share one
 * Place, which keeps them together.
 */
#include "sandbox/painter/story/LetterWriters.h"

#include <array>
#include <cmath>
#include <initializer_list>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Wardrobe.h"
#include "sandbox/painter/story/DawnSun.h"
#include "sandbox/painter/story/Deliveries.h"
#include "sandbox/painter/story/Ram.h"

using namespace ink;

namespace siege {

namespace {

using sculpture::Body;
using sculpture::Bones;
using sculpture::Chisel;
using sculpture::colour;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Side;
using sculpture::Stuff;
using sculpture::Vector;

// Where the board lies before somebody who sits behind it, in centimetres.
constexpr float kBoard = 97;
// The board reaches from 17 to 78 in front of the sitter, so its middle is at 47.5 and half its
// depth is 30.5.
constexpr float kNearEdge = 78;
constexpr float kFarEdge = 17;

// Takes the hero's own tool and spell away, so that the hands are free for what a picture gives
// them.
Looks withEmptyHands(int hero) {
    Looks looks = people::looksOfHero(hero);
    looks.tool = Looks::Tool::Unarmed;
    looks.spell = nullptr;
    return looks;
}
Looks varn() {
    return withEmptyHands(11107);
}

/// We look down on the table a little.
Place seen() {
    // Things that belong together must share this tilt: one that misses it, or gets it twice, no
    // longer meets the table or the hand.
    return Place().at({}, {.nod = 12});
}

void boards(Sculpture& sculpture, const Ink& wood) {
    constexpr float kPlank = 17;
    Body& board = sculpture.add(seen(), sculpture::leatherOf(wood));
    // Red falls to half but blue only to 0.8, which makes the wood both darker and cooler.
    board.stuff.colour = board.stuff.colour * Vector{0.5f, 0.62f, 0.8f};
    const Chisel chisel(board);
    // A slab is given by its middle and half its size: 3 below kBoard and 3 thick each way, its
    // upper side is just at kBoard, where onTable puts things.
    chisel.slab({0, kBoard - 3, (kFarEdge + kNearEdge) / 2}, {150, 3, (kNearEdge - kFarEdge) / 2}, 1.2f);
    // The front board reaches up to 93 and the underside of the top is at 91, so no gap shows
    // between them.
    chisel.slab({0, kBoard - 54, kNearEdge - 8}, {150, 50, 3}, 1);
    const auto veins = [](const Vector& at) {
        // Height and depth are added so that one pattern serves both boards: on the top only z
        // changes, on the front only y, and the veins run along x on either.
        const float across = at.z + at.y;
        return std::sin(1.9f * across + 1.4f * std::sin(0.045f * at.x + across)) *
               std::sin(0.7f * across + 0.02f * at.x);
    };
    const auto joint = [](const Vector& at) {
        // Joints lie where this is a whole number: at 34 it is 2 and the joint is deepest, at 42.5
        // it is 2.5 and the wood is whole.
        const float across = (at.z + at.y) / kPlank;
        return sculpture::bell(across - std::round(across), 0, 0.035f);
    };
    // Relief and dye use the same two functions, so a groove is also dark. They copy what they
    // need, since the body keeps them after this function has returned.
    board.relief = [=](const Vector& at) { return 0.05f * veins(at) - 0.6f * joint(at); };
    board.dye = [=](const Vector& at, Stuff& own) {
        own.colour = own.colour * (1 + 0.16f * veins(at)) * (1 - 0.6f * joint(at));
    };
}

/// All who sit there are as large.
void show(Brush& brush, const Sculpture& sculpture) {
    // tableFront comes through here as well, so its boards lie where they do behind the dishes.
    // Change the point or the scale, and every table picture moves.
    sculpture.paint(brush, {384, 992}, 5.5f);
}

/// On the table, at a place told by how far it is to the right and in front.
Place onTable(float x, float z, const sculpture::Turn& turn = {}) {
    // The height is that of the board, so a thing built from 0 upwards stands on the wood. The
    // turn is about its own foot.
    return seen().at({x, kBoard, z}, turn);
}

void candle(Sculpture& sculpture, float x, float z, float high) {
    const Place foot = onTable(x, z);
    Chisel(sculpture.add(foot, sculpture::metalOf(kGold)))
        .cone({0, 1, 0}, {6, 1, 6}, 0.7f, 0.4f)
        .cone({0, 3.4f, 0}, {2.8f, 2, 2.8f}, 1.2f, 0.4f);
    // The wax stands on the 4 units of the holder: with high = 20 it reaches from 4 to 24, and the
    // wick's place is at 25, just above it.
    Body& wax = sculpture.add(foot, sculpture::clothOf(kParchment));
    wax.stuff.gloss = 0.4f;
    Chisel(wax)
        .cone({0, 4 + high / 2, 0}, {2.1f, high / 2, 2.1f}, 0.94f, 0.5f)
        .add(1)
        .limb({1.6f, high, 1}, {2, high * 0.5f, 1}, 0.8f, 1);
    const Vector wick{0, high + 5, 0};
    // The colour goes far above 1, so the flame is brighter than anything that is merely lit.
    Body& flame = sculpture.add(foot.at(wick), {.kind = Stuff::Kind::Glowing, .colour = {5, 3.2f, 1.1f}});
    Chisel(flame).lock({{0, 0.6f, 0}, {0.3f, 3, 0}, {0, 7.5f, 0}}, 1.5f, 0.1f, 5);
    flame.stir = Stir::Kind::Flame;
    // The light sits 4 above the wick, in the middle of a flame that is about 7 high. It wants a
    // point of the whole sculpture, so foot.out() has to carry it along with the tilt.
    sculpture.add({.place = foot.out(wick + Vector{0, 4, 0}), .color = 0xffa850, .reach = 22});
}

void plate(Sculpture& sculpture, float x, float z, float radius) {
    Chisel(sculpture.add(onTable(x, z), sculpture::metalOf(kSilver)))
        .cone({0, 0.8f, 0}, {radius * 0.8f, 0.8f, radius * 0.8f}, 1.2f, 0.3f)
        .add(0.5f)
        .ring({0, 1.6f, 0}, {radius, 0.5f, radius}, 1);
}

// Takes a Place instead of x and z, because a goblet may stand on the table or be held in a hand.
void goblet(Sculpture& sculpture, const Place& foot) {
    const Chisel chisel(sculpture.add(foot, sculpture::metalOf(kGold)));
    chisel.cone({0, 0.7f, 0}, {4.4f, 0.7f, 4.4f}, 0.6f, 0.3f).add(1).limb({0, 1, 0}, {0, 8, 0}, 1, 1);
    chisel.add(1).ball({0, 5, 0}, 1.7f).add(1).cone({0, 12, 0}, {3.4f, 4.5f, 3.4f}, 1.45f, 0.6f);
    // The cup ends at 16.5 and the wine reaches 16.7, so it shows above the rim.
    Chisel(sculpture.add(foot, sculpture::clothOf(kWine))).cone({0, 16.3f, 0}, {4.2f, 0.4f, 4.2f}, 1, 0.1f);
}

void loaf(Sculpture& sculpture, float x, float z, float aside) {
    Body& bread = sculpture.add(onTable(x, z, {.aside = aside}), sculpture::leatherOf(kThatch));
    const auto cut = [](const Vector& at) {
        // A cut comes at each whole number, 4 apart and slanting with z: at x = 8 and z = 0 this
        // is 2, the middle of a cut, and at x = 10 it is 2.5, between two. The factor smooth()
        // keeps the cuts to the upper crust, from 3 to 5 upwards.
        const float along = at.x / 4 + 0.16f * at.z;
        return sculpture::bell(along - std::round(along), 0, 0.16f) * smooth(3, 5, at.y);
    };
    Chisel(bread).ball({0, 4, 0}, {11, 5.4f, 6.4f});
    bread.relief = [cut](const Vector& at) { return -0.7f * cut(at); };
    bread.dye = [cut](const Vector& at, Stuff& own) {
        own.colour = colour(0xa85c22).towards(colour(0xf4cf8c), cut(at));
    };
}

/// In a fist that stands on the table.
void knife(Sculpture& sculpture, const Place& fist) {
    // The fist is at 0 in the middle of the handle, which sticks out 6 on both sides. The blade
    // starts where it ends, and its point is at 27.
    Chisel(sculpture.add(fist, sculpture::leatherOf(kWood))).limb({0, -6, 0}, {0, 6, 0}, 1.2f, 1.2f);
    Chisel(sculpture.add(fist, sculpture::metalOf(kSteel)))
        .plate({0, 6, 0}, {{-1.6f, 0}, {1.6f, 0}, {1.8f, 15}, {-0.4f, 21}, {-1.6f, 16}}, 0.3f, 0.1f);
}

void fork(Sculpture& sculpture, const Place& fist) {
    Chisel(sculpture.add(fist, sculpture::leatherOf(kWood))).limb({0, -6, 0}, {0, 6, 0}, 1.2f, 1.2f);
    const Chisel chisel(sculpture.add(fist, sculpture::metalOf(kSteel)));
    chisel.limb({0, 6, 0}, {0, 13, 0}, 0.7f, 0.7f).limb({-2.6f, 14, 0}, {2.6f, 14, 0}, 0.8f, 0.8f);
    for (const float x : {-2.6f, 0.0f, 2.6f}) chisel.limb({x, 14, 0}, {x, 22, 0}, 0.6f, 0.35f);
}

/// He sits on it, and its back rises behind him.
void armchair(Sculpture& sculpture, const Ink& cloth) {
    const Chisel wood(sculpture.add(seen(), sculpture::leatherOf(kWood)));
    // The wood's front is at -23 and the padding's at -20.6, and the padding is smaller all round,
    // so a wooden frame stays in sight.
    wood.slab({0, 102, -26}, {34, 46, 3}, 2);
    for (const float side : {-1.0f, 1.0f}) {
        wood.limb({side * 34, 60, -25}, {side * 34, 150, -25}, 3.6f, 3);
        Chisel(sculpture.add(seen(), sculpture::metalOf(kGold))).ball({side * 34, 154, -25}, 4.4f);
    }
    Body& padding = sculpture.add(seen(), sculpture::clothOf(cloth));
    Chisel(padding).slab({0, 102, -23}, {28, 40, 2.4f}, 2);
    padding.relief = [](const Vector& at) {
        // The two waves run along the diagonals and vanish about every 8.7 units, which quilts the
        // cloth in diamonds.
        return 0.5f * std::sin(0.36f * (at.x + at.y)) * std::sin(0.36f * (at.x - at.y));
    };
}

/// A fist on the table, so far to our right.
Place fistAt(float x, float z) {
    // x / |x| is the side, 1 or -1, so both fists lean outwards alike; x must not be 0, which
    // would give no number. The place is not tilted yet: the bones get that in sit(), and things
    // in the fist by seen().around().
    return Place::along({x, kBoard + 5.5f, z}, {0.12f * x / std::abs(x), 1, -0.05f}, {-x * 0.02f, 0, 0.7f});
}

/// Cloth falls from the pole to all sides. It is open on one side: there his army waits for its supper, too.
void tent(Brush& brush) {
    brush.box(brush.all()).fillDown(0x16080e, 0x54201c);
    constexpr int kFolds = 32;
    constexpr Point kTop{384, -190};
    for (int i = 0; i < kFolds; ++i) {
        // The 32 folds are 99 wide each and reach from -1200 to 1968. Their middle is 384, right
        // below the top of the pole, so they spread evenly to both sides.
        const float from = -1200 + 3168 * static_cast<float>(i) / kFolds;
        const float wide = 3168.0f / kFolds;
        brush.polygon({kTop, {from, 700}, {from + wide, 700}})
            .fillAlong({from, 600}, 0x7a1c1c, {from + wide, 600}, 0x2a0a12);
    }
    brush.curve({{70, 560}, {70, 560}, {92, 330}, {176, 150}, {176, 150}, {214, 330}, {226, 560}, {226, 560}})
        .fill(0x0a0c24)
        .inside([&] {
            brush.box({60, 100, 180, 400}).fillDown(0x141c5c, 0xd07850);
            light::glow(brush, {150, 450}, 150, 0xff8a3a, 0.8f);
            building::marquee(brush, {116, 452}, 80, kRuby, kCoal);
            building::marquee(brush, {200, 460}, 90, kRuby, kCoal);
            light::fire(brush, {160, 480}, 26, 60);
        });
    // The wide dark line has to come first: the narrow bright one would vanish under it.
    brush.line(0x2a0a12, 12).line(0x9a4a30, 4);
    brush.box(brush.all()).fillOut(0x10040c, 0x10040c, 0, 0.45f);
}

// The bones are a copy, so those of the caller stay untilted. The hands must have reached their
// places before, as the tilt then takes them along. Half a body is enough, for the table hides the
// rest.
void sit(Sculpture& sculpture, Bones bones, const Looks& looks) {
    bones.moveTo(seen());
    sculpture::somebody(sculpture, bones, looks, sculpture::Extent::Half);
}

/// He has put it under his arm.
void addPillow(Sculpture& sculpture) {
    pillow(sculpture, Place({24, 104, 24}).at({}, {.aside = -12, .lean = 14}));
}

/// It hangs on two ropes, and he stands in it.
void addBucket(Sculpture& sculpture) {
    const Place foot({0, 74, 6});
    Body& wood = sculpture.add(foot, sculpture::leatherOf(kWood));
    // The hollow is as high as the bucket but 8 further up, so it opens the top and leaves a
    // bottom 8 thick. The sides keep 4.
    Chisel(wood).cone({}, {33, 32, 30}, 1.2f, 1.5f).carve().cone({0, 8, 0}, {29, 32, 26}, 1.2f, 1);
    wood.dye = [](const Vector& at, Stuff& own) {
        // Goes from -9 to 9 around the bucket, which makes 18 boards with a joint at each whole
        // number. At the back, where the angle jumps, both ends are joints, so no board is broken
        // there.
        const float board = 9 * std::atan2(at.x, at.z) / 3.14159f;
        own.colour = own.colour * (1 - 0.6f * sculpture::bell(board - std::round(board), 0, 0.06f));
    };
    const Chisel iron(sculpture.add(foot, sculpture::metalOf(kSteel)));
    iron.ring({0, 22, 0}, {37, 2, 34}, 1.4f).ring({0, -8, 0}, {33, 2, 30}, 1.4f);
    const Chisel rope(sculpture.add(foot, sculpture::clothOf(kThatch)));
    for (const float side : {-1.0f, 1.0f}) rope.limb({side * 37, 30, 0}, {side * 44, 170, -8}, 1.3f, 1.3f);
}

void addBroom(Sculpture& sculpture) {
    const Place hand({32, 112, 30});
    Chisel(sculpture.add(hand, sculpture::leatherOf(kWood))).limb({-2, -60, 0}, {2, 40, 0}, 1.5f, 1.5f);
    // The straw begins 37 above the hand and the stick ends at 40, inside it. He holds the broom
    // upside down.
    Body& straw = sculpture.add(hand.at({3, 54, 0}), sculpture::leatherOf(kThatch));
    Chisel(straw).cone({}, {8, 17, 6}, 1.9f, 1);
    straw.relief = [](const Vector& at) { return 0.5f * std::sin(2.2f * at.x) * std::sin(1.7f * at.z + 1); };
    Chisel(sculpture.add(hand.at({3, 42, 0}), sculpture::clothOf(kRuby))).cone({}, {5, 2, 4.5f}, 1.1f, 0.6f);
}

/// How he stands there, in the order of what he has saved.
struct Flight {
    Looks::Mood mood;
    Looks::Headgear headgear;
    // Null keeps the gear he has in varn().
    const Ink* gear;
    float slips;
    // Where his hands go. If a thing is added below, it has a place of its own, so the two must be
    // changed together.
    Vector left;
    Vector right;
    // Null if nothing is added to the sculpture.
    void (*addThing)(Sculpture&);
};
// Saved is the index and isn't checked, so its values must be 0 to 4, in the order of these rows.
const Flight kFlights[] = {
    {Looks::Mood::Fierce, Looks::Headgear::Crown, nullptr, 0, {-42, 142, 26}, {12, 100, 34}, addPillow},
    {Looks::Mood::Proud, Looks::Headgear::FeatherCap, &kRuby, 0, {-7, 154, 16}, {30, 106, 22}, nullptr},
    {Looks::Mood::Worried, Looks::Headgear::Bare, nullptr, 0, {-30, 110, 28}, {30, 110, 28}, addBucket},
    {Looks::Mood::Surprised, Looks::Headgear::Nightcap, &kSapphire, 0, {14, 128, 26}, {-14, 120, 30}, nullptr},
    {Looks::Mood::Beaten, Looks::Headgear::Crown, nullptr, 14, {-16, 122, 30}, {32, 112, 30}, addBroom}};

}  // namespace

void varnWaitsForSupper(Brush& brush) {
    brush.soft(3, [&] { tent(brush); });
    Looks looks = varn();
    looks.cape = nullptr;
    looks.mood = Looks::Mood::Fierce;
    looks.pose = Looks::Pose::Front;
    Bones bones = sculpture::poseOf(looks);
    const Place left = fistAt(-33, 30);
    const Place right = fistAt(33, 30);
    bones.reach(Side::Left, left, {-1, -0.5f, -0.4f});
    bones.reach(Side::Right, right, {1, -0.5f, -0.4f});

    Sculpture sculpture(figure::lightOf(Looks::Scene::Tavern));
    armchair(sculpture, kWine);
    sit(sculpture, bones, looks);
    // The hand reached for the same place and is tilted in sit(), so the fork needs the tilt here
    // to stay in it.
    fork(sculpture, seen().around(left));
    knife(sculpture, seen().around(right));
    boards(sculpture, kWood);
    // The letter will be pinned beside it.
    dawn::addSun(sculpture, onTable(-13, 40, {.nod = -62}).at({0, 4, 0}), 25, dawn::Sun::Broken);
    candle(sculpture, -48, 40, 20);
    candle(sculpture, 52, 34, 15);
    goblet(sculpture, onTable(38, 62));
    show(brush, sculpture);
}

void captainDrinks(Brush& brush) {
    Looks looks = withEmptyHands(11069);
    looks.cape = nullptr;
    looks.mood = Looks::Mood::Laugh;
    looks.pose = Looks::Pose::Watching;
    looks.scene = Looks::Scene::Tavern;
    Bones bones = sculpture::poseOf(looks);
    // His feather is long.
    bones.moveTo(Place({0, -9, 0}));
    const Place cup = Place::along({36, 122, 26}, {0.1f, 1, 0}, {-0.5f, 0, 0.7f});
    bones.reach(Side::Right, cup, {1, -0.8f, -0.3f});
    bones.reach(Side::Left, fistAt(-24, 28), {-1, -0.5f, -0.4f}, sculpture::Grasp::Loose);
    figure::scene(brush, looks, [&] {
        Sculpture sculpture(figure::lightOf(Looks::Scene::Tavern));
        sit(sculpture, bones, looks);
        // The fist holds the goblet 7 above its foot, on the stem, just below the cup that begins
        // at 7.5.
        goblet(sculpture, seen().around(cup).at({0, -7, 0}));
        boards(sculpture, kWood);
        candle(sculpture, -50, 44, 18);
        plate(sculpture, 14, 42, 16);
        loaf(sculpture, 10, 40, 20);
        loaf(sculpture, 20, 46, -30);
        goblet(sculpture, onTable(-30, 62));
        show(brush, sculpture);
    });
}

void varnBringsRam(Brush& brush) {
    Looks looks = varn();
    looks.mood = Looks::Mood::Laugh;
    looks.nod = -3;
    looks.gesture = Looks::Gesture::OnHip;
    Bones bones = sculpture::poseOf(looks);
    bones.moveTo(Place({23, 0, 0}));
    // He holds the chain in front.
    bones.reach(Side::Left, Place::along({-24, 130, 12}, {0, 1, 0}, {-0.5f, 0, 0.7f}), {-0.6f, -0.8f, -0.3f});
    // The first move comes before the hand reaches, so that the chain stays at its place; this one
    // comes after, so that the hand is tilted together with the ram.
    bones.moveTo(seen());
    // The sun is in front on the left and the rim light behind on the right, as the signs of x and
    // z tell, so a bright edge parts him from what is behind him.
    Sculpture sculpture({.towardsSun = Vector{-0.7f, 0.5f, 0.5f}.unit(),
                         .sun = {1.5f, 1.65f, 2},
                         .sky = {0.26f, 0.32f, 0.5f},
                         .ground = {0.4f, 0.2f, 0.12f},
                         .towardsRim = Vector{0.8f, 0.1f, -0.5f}.unit(),
                         .rim = {2.6f, 1.3f, 0.5f}});
    batteringRam(sculpture, seen().at({-15, 104, -10}, {.aside = -22}));
    sculpture::somebody(sculpture, bones, looks, sculpture::Extent::Whole);
    sculpture.paint(brush, {390, 1014}, 5.2f);
}

void varnInHisNightshirt(Brush& brush, Saved saved) {
    const Flight& flight = kFlights[static_cast<size_t>(saved)];
    Looks looks = varn();
    looks.chest = Looks::Chest::Nightshirt;
    looks.shoulders = Looks::Shoulders::Usual;
    looks.cloth = &kCloth;
    looks.cape = nullptr;
    looks.mood = flight.mood;
    looks.pose = Looks::Pose::Front;
    looks.headgear = flight.headgear;
    // Copied only if there is one, as three of the five rows have none.
    if (flight.gear != nullptr) looks.gear = flight.gear;
    looks.slips = flight.slips;
    Bones bones = sculpture::poseOf(looks);
    // Nothing is tilted in this picture: neither the bones nor the added things go through seen(),
    // so their numbers fit each other as they are.
    bones.reach(Side::Left, Place::along(flight.left, {0.1f, 1, 0.1f}, {-0.3f, 0, 1}), {-1, -0.8f, -0.2f});
    bones.reach(Side::Right, Place::along(flight.right, {0, 1, 0.2f}, {-1, 0, 0.4f}), {1, -0.7f, -0.2f},
                sculpture::Grasp::Loose);
    Sculpture sculpture({.towardsSun = Vector{-0.5f, 0.6f, 0.6f}.unit(),
                         .sun = {1.9f, 1.7f, 1.4f},
                         .towardsRim = Vector{0.8f, 0.2f, -0.5f}.unit(),
                         .rim = {2.8f, 1.4f, 0.5f}});
    sculpture::somebody(sculpture, bones, looks, sculpture::Extent::Whole);
    if (flight.addThing != nullptr) flight.addThing(sculpture);
    sculpture.paint(brush, {476, 950}, 4.7f);
}

void tableFront(Brush& brush) {
    Sculpture sculpture(figure::lightOf(Looks::Scene::Tavern));
    boards(sculpture, kWood);
    show(brush, sculpture);
    light::glow(brush, {brush.width() / 2, 0.62f * brush.height()}, 0.6f * brush.width(), 0xffb050, 0.35f);
    // The darkness starts at 66 percent of the height and grows to 0.8 at the bottom: of 1000
    // units, the upper 660 keep the full glow.
    brush.box(brush.all()).fillAlong({0, 0.66f * brush.height()}, 0x10060a, {0, brush.height()}, 0x10060a, 0, 0.8f);
}

}  // namespace siege
