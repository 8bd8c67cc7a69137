/*
 * Models a lord in the middle of a celebration as one sculpture and paints it in a single go. The
 * number of the day picks the scene with its light and its place in the picture, and another
 * number picks what he wears. The scene's function poses his bones, then adds him and what belongs
 * around him to the sculpture that they share; painting has to wait until it returns. The lantern
 * of the night scene is a picture of its own.
 */
#include "sandbox/painter/people/Feasts.h"

#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/people/Pranks.h"
#include "sandbox/painter/sculpture/Parts.h"
#include "sandbox/painter/sculpture/Print.h"

using namespace ink;

namespace feast {

namespace {

using namespace traits;
using namespace sculpture;
using sculpture::Place;

/// What has lain in the snow is dull; each level brings him something better.
struct Dress {
    Looks::Chest chest;
    const Ink* metal;
    // Becomes his gear. Thanks to the defaults a row names just what differs: {Plate, &kSilver}
    // also means a gold crown, a cloak and the usual shoulders.
    const Ink* crown = &kGold;
    bool hasCloak = true;
    Looks::Shoulders shoulders = Usual;
};
// The position in this list is the number of the dress, so a row put in between shifts those after
// it.
constexpr std::array kDresses{Dress{Gambeson, &kIron, &kBronze, false},
                              Dress{Plate, &kSilver, &kGold, false},
                              Dress{Plate, &kSilver},
                              Dress{Plate, &kSilver, &kGold, true, Fur},
                              Dress{Robe, &kGold, &kGold, true, Fur},
                              Dress{Brigandine, &kGold, &kGold, true, Fur},
                              Dress{Plate, &kGold, &kGold, true, Fur}};

// The number of the dress starts again after the last row: 9 gives 9 % 7 = 2. The house is not
// wrapped like that and must be a valid index of kHouseInks.
Looks lordIn(bool woman, int house, int number) {
    const Dress& dress = kDresses[static_cast<size_t>(number) % kDresses.size()];
    Looks looks = people::looksOfRuler(woman, *kHouseInks[house]);
    // Takes the ink that looksOfRuler has put into cloth, so it has to come after that call. Null
    // means no cape.
    looks.cape = dress.hasCloak ? looks.cloth : nullptr;
    looks.metal = dress.metal;
    looks.chest = dress.chest;
    looks.shoulders = dress.shoulders;
    looks.gear = dress.crown;
    looks.tool = Unarmed;
    looks.hand = Main;
    return looks;
}

/// The arms of his house, on a new post.
void setUpArms(const Feast& feast) {
    const Place post({-72, 0, 8});
    Body& wood = feast.sculpture.add(post, matter::leather(matter::kWood));
    // A slab is given by its middle and half its size. This one goes from 6 to 174 in height, and
    // the gold above it starts at 173, so that no gap shows.
    Chisel(wood).slab({0, 90, 0}, {5.5f, 84, 5.5f}, 1.5f);
    Chisel(feast.sculpture.add(post, matter::metal(matter::kGold)))
        .cone({0, 176, 0}, {8, 3, 8}, 1, 1)
        .ball({0, 184, 0}, 7);
    const Place board({-72, 112, 18});
    const auto outline = [](float more) {
        std::vector<Point> corners{{-31, 38}, {31, 38}, {31, -8}, {19, -32}, {0, -44}, {-19, -32}, {-31, -8}};
        for (Point& corner : corners) corner = corner * more;
        return corners;
    };
    // Gold 8 percent larger than the coloured plate makes the rim: at the sides 31 becomes about
    // 33.5. The coloured plate lies 1.4 further forward, or the gold would hide it.
    Chisel(feast.sculpture.add(board, matter::metal(matter::kGold))).plate({}, outline(1.08f), 1.6f, 1);
    Body& arms = feast.sculpture.add(board, matter::leather(feast.lord.cloth->middle));
    Chisel(arms).plate({0, 0, 1.4f}, outline(1), 1.6f, 0.6f);
    const Print print(beastOf(feast.lord), printOn(*feast.lord.cloth));
    // The dye stays in the body and can run after this function has returned, so it holds its own
    // copy of the print.
    arms.dye = [print](const Vector& at, Stuff& own) { print.lay({at.x, at.y - 2}, 50, own); };
}

/// He drives in the last nail himself.
void hammers(const Feast& feast) {
    Looks looks = feast.lord;
    looks.tool = Hammer;
    looks.mood = Laugh;
    Bones bones(looks);
    // The body gets its place before the hands are led, as lead takes points of the scene and not
    // of the body.
    bones.moveTo(Place({12, 0, 0}).at({}, {.aside = -12, .lean = -12}));
    bones.turnChest({.aside = -10, .nod = -4, .lean = 17});
    bones.lead(Side::Right, {56, 154, 4}, {0.15f, 0.95f, -0.4f}, {1, -0.4f, -0.2f});
    bones.lead(Side::Left, {-40, 126, 22}, {0, 1, 0}, {-0.5f, -1, 0.3f});
    bones.look({.aside = -16, .nod = 2, .lean = 5});
    somebody(feast.sculpture, bones, looks, Extent::Whole);
    setUpArms(feast);
}

/// A flat hand below something heavy, its fingers pointing outwards.
void bear(Bones& bones, Side side, const Vector& load) {
    constexpr float kPalm = 3;
    // The hand's place lies kPalm below the point that it bears: a load at 166 puts it at 163. The
    // sign of the side mirrors the directions for the other hand.
    bones.reach(side, Place::along(load - Vector{0, kPalm, 0}, {0, 0, -1}, {sign(side), 0, 0}),
                {0.8f * sign(side), -0.4f, -0.5f}, Grasp::Open);
}

/// A shield so high, on the hands of three of his men.
void carryShield(const Feast& feast, float high) {
    // Its middle lies 5 below the height at which he stands, so 174 gives 169. Everything on the
    // shield is placed through this tilted place and tilts with it.
    const Place shield = Place({0, high - 5, 0}).at({}, {.nod = 14, .lean = 3});
    Chisel(feast.sculpture.add(shield, matter::metal(matter::kGold))).ring({}, {60, 2.5f, 44}, 3);
    Chisel(feast.sculpture.add(shield, matter::leather(feast.lord.cloth->middle))).cone({}, {59, 2, 43}, 1, 1);
    constexpr std::array kFeet{Vector{-46, 0, 14}, Vector{46, 0, 14}, Vector{0, 0, -14}};
    constexpr std::array kMoods{Laugh, Grin, Firm};
    for (size_t i = 0; i < kFeet.size(); ++i) {
        Looks man = people::looksOfFollower(feast.lord, static_cast<int>(i));
        man.mood = kMoods[i];
        Bones his(man);
        his.moveTo(Place(kFeet[i]));
        // Each hand is placed in the shield's own coordinates, 3 below its middle plane, and
        // shield.out turns that into a point of the scene. For the man at -46 the hands go to
        // -38.2 - 16 = -54.2 and -38.2 + 16 = -22.2, both within the half width of 60.
        for (const Side side : kSides)
            bear(his, side, shield.out({0.83f * kFeet[i].x + sign(side) * 16, -3, kFeet[i].z}));
        // Those at the sides turn their heads to the middle: -46 gives 13.8, 46 gives -13.8, and
        // the man behind looks straight ahead.
        his.look({.aside = -0.3f * kFeet[i].x, .nod = -6});
        somebody(feast.sculpture, his, man, Extent::Whole);
    }
}

/// His men carry him on a shield, and no crown is made for that.
void isCarried(const Feast& feast) {
    constexpr float kShield = 174;
    Looks looks = feast.lord;
    looks.mood = Laugh;
    looks.slips = 17;
    // Nobody dances in a robe.
    if (looks.chest == Robe) looks.chest = Brigandine;
    Bones bones(looks);
    // On one leg.
    bones.moveTo(Place({4, kShield, 0}).at({}, {.lean = -7}));
    bones.turnChest({.aside = -10, .nod = -4, .lean = 15});
    // This foot hangs 26 above the shield, while the other one stays at its height and almost
    // below the body, at 6 against 4.
    bones.step(Side::Left, Place({-34, kShield + 26, 12}).at({}, {.aside = -40, .nod = 24}));
    bones.step(Side::Right, Place({6, kShield, 0}).at({}, {.aside = 24}));
    bones.lead(Side::Left, {-52, kShield + 122, 12}, {0, 1, 0}, {-1, -0.4f, 0}, Grasp::Open);
    bones.lead(Side::Right, {50, kShield + 146, 8}, {0, 1, 0}, {1, -0.4f, 0}, Grasp::Open);
    bones.look({.aside = -8, .nod = 6, .lean = -8});
    somebody(feast.sculpture, bones, looks, Extent::Whole);
    carryShield(feast, kShield);
}

/// A hand at his brow.
void salute(Bones& bones, const Looks& looks, Side side) {
    // The brow is measured on the posed head, so his place and his look must be settled before he
    // salutes.
    const Vector brow = onHead(bones, looks, {sign(side) * 11, 0, 6.7f});
    bones.reach(side, Place::along(brow, {0, 0.5f, -0.8f}, {-sign(side), 0.5f, 0.2f}), {sign(side), -0.3f, 0.3f},
                Grasp::Open);
}

/// Along those who march for him; the first one is very young, and salutes with the wrong hand.
void reviews(const Feast& feast) {
    Looks looks = feast.lord;
    looks.mood = Smile;
    looks.gaze = Right;
    Bones bones(looks);
    bones.moveTo(Place({-30, 0, 10}).at({}, {.aside = 26, .lean = 5}));
    bones.turnChest({.lean = -9});
    bones.lead(Side::Right, {4, 104, 44}, {0.6f, 0.6f, 0}, {0.5f, -1, 0}, Grasp::Open);
    bones.look({.aside = 30, .nod = 10, .lean = 4});
    somebody(feast.sculpture, bones, looks, Extent::Whole);
    constexpr int kMen = 3;
    for (int i = 0; i < kMen; ++i) {
        const bool isBoy = i == 0;
        // Remembers where the parts of this man begin. It must be read before somebody adds them,
        // or enlarge would miss them.
        const size_t first = feast.sculpture.count();
        Looks man = isBoy ? people::looksOfDrummer(*looks.cloth) : people::looksOfFollower(looks, i);
        const float step = static_cast<float>(i);
        // The boy stands in front; the others go back in a slanting row, at {60, 0, -36} and {100,
        // 0, -62}.
        const Vector foot = isBoy ? Vector{30, 0, 40} : Vector{20 + 40 * step, 0, -10 - 26 * step};
        Bones his(man);
        his.moveTo(Place(foot).at({}, {.aside = -24}));
        his.look({.aside = -26, .nod = isBoy ? -8.0f : 0.0f});
        // Sides are those of the picture: Left is at negative x, which is the right hand of
        // somebody who faces us.
        salute(his, man, isBoy ? Side::Right : Side::Left);
        somebody(feast.sculpture, his, man, Extent::Whole);
        // Shrinks the boy about his own foot, so he stays where he stands.
        if (isBoy) feast.sculpture.enlarge(first, foot, 0.74f);
    }
}

/// At night he lets go the largest lantern.
void letsGo(const Feast& feast) {
    Looks looks = feast.lord;
    looks.mood = Smile;
    looks.gaze = Right;
    Bones bones(looks);
    bones.turnChest({.aside = 6, .nod = -8});
    const Vector lantern{6, 206, 16};
    // It has left his hands, which still reach after it.
    for (const Side side : kSides) {
        const float to = sign(side);
        bones.lead(side, {52 * to, 166, 20}, {0.25f * to, 1, 0.1f}, {to, -0.4f, 0}, Grasp::Open);
    }
    bones.look({.aside = 14, .nod = -16, .lean = -4});
    somebody(feast.sculpture, bones, looks, Extent::Whole);
    // Only the light of the lantern is put here, at {6, 172, 32}, below the lantern and in front
    // of it.
    feast.sculpture.add(Lamp{.place = lantern + Vector{0, -34, 16}, .color = 0xffa040, .reach = 46});
}

/// With a seat so high, and his house on its back.
void throne(const Feast& feast, float seat) {
    Body& wood = feast.sculpture.add(Place(), matter::leather(0x8a4a20));
    const Chisel chair(wood);
    // Middle and half size are both seat / 2, so the seat goes from the ground exactly up to the
    // given height.
    chair.slab({0, seat / 2, 4}, {34, seat / 2, 22}, 2).slab({0, 96, -34}, {38, 96, 4}, 3);
    // The chair is carved further after this second add, so the reference to the wood has to stay
    // valid through it.
    Body& gold = feast.sculpture.add(Place(), matter::metal(matter::kGold));
    const Chisel trim(gold);
    trim.slab({0, 190, -34}, {42, 3, 6}, 2);
    for (const Side side : kSides) {
        const float x = sign(side) * 38;
        chair.slab({x, seat / 2 + 10, 6}, {4, seat / 2 + 10, 26}, 2);
        // With a seat of 48 the wooden arms end at 68, and their gold lies from 67 to 71.
        trim.ball({x, 199, -34}, 7).slab({x, seat + 21, 6}, {5.5f, 2, 28}, 2).ball({x, seat + 21, 34}, 6);
    }
    Body& velvet = feast.sculpture.add(Place(), matter::cloth(feast.lord.cloth->dark));
    // Its front is at -26.5 and that of the wooden back at -30, so the velvet is not swallowed by
    // the wood.
    Chisel(velvet).slab({0, 118, -29}, {32, 66, 2.5f}, 2);
    const Print print(beastOf(feast.lord), printOn(*feast.lord.cloth));
    velvet.dye = [print](const Vector& at, Stuff& own) { print.lay({at.x, at.y - 166}, 30, own); };
}

/// He sits as if he had never sat anywhere else.
void isEnthroned(const Feast& feast) {
    constexpr float kSeat = 48;
    Looks looks = feast.lord;
    looks.mood = Laugh;
    looks.gaze = Right;
    looks.cape = nullptr;
    Bones bones(looks);
    // Reads the hips before moving them, so they end at 57 whatever the size of the body: hips at
    // 95 would sink by 38. The legs sink too, which is why both feet are set anew below.
    bones.moveTo(Place({0, kSeat + 9 - bones.hips.origin().y, 2}));
    bones.turnChest({.aside = 12, .lean = -9});
    bones.step(Side::Left, Place({-15, 2, 44}).at({}, {.aside = -14}));
    bones.step(Side::Right, Place({13, 2, 52}).at({}, {.aside = 10}));
    // This hand rests on the arm of the throne, which has the same 38 to the side and ends at 71,
    // just below 75.
    bones.lead(Side::Left, {-38, kSeat + 27, 28}, {0, 0.3f, 1}, {-1, 0, -0.6f}, Grasp::Loose);
    bones.lead(Side::Right, {50, kSeat + 92, 18}, {-0.6f, 0.8f, 0}, {1, -0.7f, 0}, Grasp::Open);
    bones.look({.aside = 14, .nod = -2, .lean = 8});
    somebody(feast.sculpture, bones, looks, Extent::Whole);
    throne(feast, kSeat);
}

/// How near he is: where the ground below him lies in the picture, and how many of its pixels a centimetre has.
struct Day {
    void (*celebrate)(const Feast&);
    Point foot;
    float scale;
    Light light = {};
};
// Has to stand before kDays, which copies it when it is initialised.
const Light kMoonlight{.sun = {0.5f, 0.58f, 0.86f}, .sky = {0.24f, 0.28f, 0.5f}, .ground = {0.2f, 0.16f, 0.18f}};
const std::array kDays{Day{hammers, {356, 760}, 3.2f},     Day{isCarried, {260, 840}, 2.25f},
                       Day{reviews, {300, 740}, 3.1f},     Day{letsGo, {240, 745}, 2.9f, kMoonlight},
                       Day{isEnthroned, {230, 745}, 3.5f}, Day{cutsCake, {335, 738}, 2.9f},
                       Day{ridesRam, {250, 812}, 2.5f},    Day{seesStatue, {300, 760}, 2.8f}};

}  // namespace

void lord(Brush& brush, bool woman, int house, int day, int dress) {
    // Starts again after the last day: 9 % 8 = 1 has him carried on the shield.
    const Day& now = kDays[static_cast<size_t>(day) % kDays.size()];
    Sculpture sculpture(now.light);
    // The feast is a temporary and ends with this call, but the sculpture is painted after it.
    // Whatever a scene leaves in a body must not refer to the feast.
    now.celebrate({sculpture, lordIn(woman, house, dress)});
    sculpture.paint(brush, now.foot, now.scale);
}

void lantern(Brush& brush) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    light::glow(brush, middle, middle.x, 0xffa040, 0.75f);
    Sculpture sculpture;
    Body& paper = sculpture.add(Place(), {.kind = Stuff::Kind::Glowing});
    Chisel(paper).cone({}, {20, 30, 20}, 1.3f, 9);
    paper.dye = [](const Vector& at, Stuff& own) {
        // Distance from a point low in the paper, at -22, with heights counted by half. So the
        // bright spot is drawn out upwards, as above a flame.
        const float out = Vector{at.x, 0.5f * (at.y + 22), 0}.length();
        // The remainder is the angle to the nearest multiple of 0.7, at most 0.35 to either side.
        // Ribs are full within 0.03 of it and gone at 0.12; the uneven gap, where the circle
        // closes, lies at the back.
        const float rib = smooth(0.12f, 0.03f, std::abs(std::remainder(std::atan2(at.x, at.z), 0.7f)));
        own.colour = Vector{2.6f, 1.9f, 0.9f}.towards({1.7f, 0.5f, 0.08f}, smooth(2, 27, out)) * (1 - 0.3f * rib);
    };
    Chisel(sculpture.add(Place({0, -30, 0}), matter::leather(matter::kWood))).ring({}, {19, 1.2f, 19}, 1);
    // The scale is fixed, while the middle and the glow follow the size of the picture.
    sculpture.paint(brush, middle, 2.9f);
}

}  // namespace feast
