/*
 * Builds five scenes out of posed bodies and paints them in pixels on the brush it is given. A
 * scene dresses its hero with winner() and his men with manOf(), tells in a Bearing how somebody
 * stands or sits, and lets put() make Bones of that and add a body to a Sculpture; then paint()
 * brings the Sculpture onto the picture through a View. People are posed around their own ground
 * point first and moved to their place in the scene last. The chest and the fire are not sculpted,
 * and find their place through onPicture() with the same View as the people around them.
 */
#include "sandbox/painter/people/Triumphs.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Parts.h"
#include "sandbox/painter/sculpture/Stonework.h"

using namespace ink;

namespace triumph {

namespace {

using namespace traits;
using namespace sculpture;
using sculpture::Place;

/// How much of a scene is seen: its picture ends so high above the ground, and so many of its pixels make a centimetre.
struct View {
    float scale;
    float from;
};

/// Where something of the scene is on the picture.
Point onPicture(const Brush& brush, const View& view, const Vector& at) {
    // The lower edge shows the height view.from, and y grows downwards: with {2.25, 46} the ground
    // lies 46 * 2.25 = 103.5 pixels below the picture. Depth is ignored here.
    return {brush.width() / 2 + at.x * view.scale, brush.height() + (view.from - at.y) * view.scale};
}

void paint(Brush& brush, const View& view, const Sculpture& sculpture) {
    sculpture.paint(brush, onPicture(brush, view, {}), view.scale);
}

// The hero as the scenes start with him: without weapon or spell, and with a cape in any case,
// since his cloth stands in where he has none. Tool and hand are reset too, so a scene that gives
// him something to hold has to set both afterwards.
Looks winner(int hero) {
    Looks looks = people::looksOfHero(hero);
    looks.mood = Laugh;
    looks.pose = Watching;
    looks.spell = nullptr;
    if (looks.cape == nullptr) looks.cape = looks.cloth;
    looks.hand = Main;
    looks.tool = Unarmed;
    return looks;
}

/// One of his men, with empty hands.
Looks manOf(const Looks& lord, int neighbour, Looks::Mood mood = Laugh) {
    Looks looks = people::looksOfFollower(lord, neighbour);
    looks.mood = mood;
    return looks;
}

/// Where a hand goes, from the ground below him. Sideways is outwards.
struct Reach {
    // One Reach serves either hand, as pose() mirrors it. A negative x goes across his body to the
    // other side.
    Vector hand{24, 72, 5};
    Grasp grasp = Grasp::Loose;
    Vector thumb{0, 1, 0};
    Vector elbow{1, -0.4f, -0.2f};
};
constexpr Reach kHangs{{24, 72, 5}, Grasp::Loose, {0, 0, 1}, {1, 0, -1}};
constexpr Reach kOnHip{{19, 86, 8}, Grasp::Loose, {-0.4f, 0.2f, 1}, {1, 0.2f, -0.6f}};
constexpr Reach kOnKnee{{17, 58, 34}, Grasp::Loose, {-1, 0.3f, 0}, {1, -0.2f, -0.4f}};
constexpr Reach kFistUp{{34, 172, 10}, Grasp::Fist, {0.2f, 1, 0}, {1, -0.3f, 0}};
constexpr Reach kToasts{{36, 138, 26}, Grasp::Fist, {0.1f, 1, 0}, {1, -0.6f, 0}};

/// How somebody stands or sits in a scene.
struct Bearing {
    // Neither this nor whole is read by pose(); whoever calls it has to move the figure
    // afterwards, as put() does.
    Vector foot;
    Reach left = kHangs;
    Reach right = kHangs;
    Turn chest = {};
    Turn look = {};
    Turn whole = {};
    /// How high he sits; 0 for who stands.
    float seat = 0;
};

// Poses him around the origin, and the order counts: the hips are lowered before the feet are set
// on the ground, and the chest is turned before the hands are led to their places, so that the
// arms start from shoulders that are already turned.
Bones pose(const Looks& looks, const Bearing& bearing) {
    Bones bones(looks);
    // His hips come to lie 9 above the seat, however tall he is: a seat of 44 puts them at 53.
    if (bearing.seat > 0) bones.moveTo(Place({0, bearing.seat + 9 - bones.hips.origin().y, 0}));
    for (const Side side : kSides) {
        const float to = sign(side);
        // Who sits has his feet about 40 in front of him, under his knees; who stands has them 14
        // to each side, one a little before the other.
        const Vector foot = bearing.seat > 0 ? Vector{to * 17, 0, 40 + to * 5} : Vector{to * 14, 0, to * 7};
        bones.step(side, Place(foot).at({}, {.aside = to * 18}));
    }
    bones.turnChest(bearing.chest);
    for (const Side side : kSides) {
        const Reach& reach = side == Side::Left ? bearing.left : bearing.right;
        // Hand, thumb and elbow are mirrored together; with only one of them turned over, the arm
        // would twist.
        const auto outwards = [side](const Vector& at) { return Vector{sign(side) * at.x, at.y, at.z}; };
        bones.lead(side, outwards(reach.hand), outwards(reach.thumb), outwards(reach.elbow), reach.grasp);
    }
    bones.look(bearing.look);
    return bones;
}

void put(Sculpture& sculpture, const Looks& looks, const Bearing& bearing) {
    Bones bones = pose(looks, bearing);
    // The turn goes around his foot and takes the finished pose along, so the numbers of a Bearing
    // mean the same wherever he stands.
    bones.moveTo(Place(bearing.foot).at({}, bearing.whole));
    somebody(sculpture, bones, looks, Extent::Whole);
}

/// His open hands are above him, as wide apart as told, and his face is turned up to them.
void putCatcher(Sculpture& sculpture, const Looks& looks, const Vector& foot, float wide, const Turn& look) {
    Bones bones = pose(looks, {.foot = foot, .look = look});
    // This replaces the hanging arms that pose() has given him. With wide = 24, each hand is 24 +
    // 18 = 42 from his middle.
    for (const Side side : kSides) {
        const float to = sign(side);
        bones.reach(side, Place::along({to * (wide + 18), 186, 10}, {0, 0.2f, -1}, {to, 0.25f, 0.1f}), {to, 0.3f, 0.1f},
                    Grasp::Open);
    }
    // His body follows his look by half: a look of 20 aside turns him by 10.
    bones.moveTo(Place(foot).at({}, {.aside = 0.5f * look.aside}));
    somebody(sculpture, bones, looks, Extent::Whole);
}

/// What is left of a tower, around a heap of stones so high.
void putRuin(Sculpture& sculpture, float high) {
    Body& wall = stonework(sculpture, Place(), 0xb8a890, 17);
    // Only the first block follows the height asked for: its middle and its half height are both
    // high / 2, so it ends exactly at high. The others have fixed sizes; the one at 92 ends at 24
    // + 24 = 48, and the boy in onWall() stands on it.
    Chisel(wall)
        .slab({-8, high / 2, -4}, {62, high / 2, 24}, 2)
        .slab({-62, 36, -4}, {16, 39, 22}, 2)
        .slab({92, 24, -4}, {60, 24, 24}, 2)
        .slab({104, 60, -34}, {30, 62, 14}, 2)
        .slab({124, 78, -34}, {12, 78, 14}, 2)
        .slab({-136, 46, -34}, {34, 46, 14}, 2)
        .slab({-152, 66, -34}, {16, 66, 14}, 2);
}

/// With all his weight, towards our left.
void putPusher(Sculpture& sculpture, const Looks& looks, const Vector& foot) {
    // The right hand reaches across his middle, so that both palms lie on the same side of him.
    put(sculpture, looks,
        {.foot = foot,
         .left = {{40, 108, 26}, Grasp::Open, {0, 1, 0}},
         .right = {{-22, 104, 38}, Grasp::Open, {0, 1, 0}},
         .chest = {.aside = -30},
         .look = {.aside = -24, .nod = -8},
         .whole = {.aside = -10, .lean = -16}});
}

/// At a rope that is tied to something on his right.
void putPuller(Sculpture& sculpture, const Looks& looks, const Vector& foot, const Vector& load) {
    constexpr float kThick = 1.8f;
    Bones bones = pose(looks, {.left = {{2, 104, 42}, Grasp::Fist, {1, -0.6f, 0}},
                               .right = {{20, 69, 38}, Grasp::Fist, {1, -0.6f, 0}},
                               .chest = {.aside = 26},
                               .look = {.aside = 24}});
    // The hands are asked for only after this move: the load is given in the scene's coordinates,
    // and the rope would miss the hands if they were still in his own.
    bones.moveTo(Place(foot).at({}, {.aside = 10, .lean = -17}));
    somebody(sculpture, bones, looks, Extent::Whole);
    const Vector first = bones.arm(Side::Left).hand.origin();
    const Vector second = bones.arm(Side::Right).hand.origin();
    // It is taut up to his hands, and hangs down behind them.
    Chisel(sculpture.add(Place(), matter::leather(0xc89a5c)))
        .limb(load, second, kThick, kThick)
        .limb(second, first, kThick, kThick)
        .lock({first, first - Vector{9, 12, 0}, first - Vector{11, 44, 0}}, kThick, kThick, 12);
    Chisel(sculpture.add(Place(), matter::metal(matter::kGold))).ring(load, {4, 1, 4}, 1.4f, {.nod = 90});
}

/// She sits on an arm of who stands in the middle, and has hers around his neck.
void putGirlOnArm(Sculpture& sculpture, Looks girl, float ground) {
    constexpr float kSmall = 0.62f;
    const Vector foot{27, 82 + ground, 12};
    // Nobody is carried in a long skirt.
    girl.chest = Gambeson;
    // Counted before she is added, so that only her parts shrink and those of the others keep
    // their size.
    const size_t first = sculpture.count();
    put(sculpture, girl,
        {.foot = foot,
         .left = {{19, 80, -16}, Grasp::Open, {0, 1, 0}},
         .right = kFistUp,
         .look = {.aside = -6, .lean = 6},
         .seat = 38});
    // She shrinks around her foot. On a step of 16 that is 98 high; her hips are 38 + 9 = 47 above
    // it, which becomes about 29, so she sits at 127. The lord's hand below her is at 16 + 101 =
    // 117: if one of them moves, the other has to follow.
    sculpture.enlarge(first, foot, kSmall);
}

/// By the numbers of neighbours.
enum Freed { Baker = 0, Maid = 3, Grandfather = 4, Lady = 5, Girl = 8 };

}  // namespace

void catchers(Brush& brush, int hero) {
    // The lord is not put into this scene; he only tells what his men wear. Their looks aside go
    // from 20 on the left to -24 on the right, so that they all look to about the same place above
    // them.
    const Looks lord = winner(hero);
    Sculpture sculpture;
    putCatcher(sculpture, manOf(lord, 0), {-40, 0, 10}, 24, {20, -26, 6});
    putCatcher(sculpture, manOf(lord, 1), {16, 5, -16}, 22, {10, -28, 2});
    putCatcher(sculpture, manOf(lord, 2, Surprised), {72, 0, 10}, 24, {-12, -26, -2});
    putCatcher(sculpture, manOf(lord, 3), {128, 4, -10}, 22, {-24, -26, -6});
    Looks bearer = manOf(lord, 4);
    bearer.tool = Banner;
    // Other is the left hand, as in atFire(), so it has to be the left one that gets the fist
    // below.
    bearer.hand = Other;
    put(sculpture, bearer,
        {.foot = {-93, 0, -8},
         .left = {{24, 106, 22}, Grasp::Fist},
         .right = kOnHip,
         .look = {.aside = 28, .nod = -18},
         .whole = {.aside = 14}});
    paint(brush, {2.25f, 46}, sculpture);
}

void onWall(Brush& brush, int hero) {
    Looks lord = winner(hero);
    lord.tool = Banner;
    lord.hand = Other;
    Sculpture sculpture;
    // The wall and his feet share this height. Of the 48, the view hides 20, which leaves 28 *
    // 2.2, about 62 pixels, of stones below him.
    constexpr float kHigh = 48;
    put(sculpture, lord,
        {.foot = {-4, kHigh, 0},
         .left = {{42, 110, 18}, Grasp::Fist, {0.06f, 1, 0}},
         .right = {{40, 174, 8}, Grasp::Fist, {0.2f, 1, 0}},
         .chest = {.aside = -6, .lean = -3},
         .look = {.aside = 10, .nod = -6, .lean = 3}});
    putRuin(sculpture, kHigh);
    Looks boy = people::looksOfDrummer(*lord.cloth);
    boy.mood = Laugh;
    const Vector stone{72, 48, 4};
    const size_t first = sculpture.count();
    put(sculpture, boy, {.foot = stone, .left = kOnHip, .right = kFistUp, .chest = {.lean = 5}, .look = {-20, -12, 0}});
    sculpture.enlarge(first, stone, 0.72f);
    put(sculpture, manOf(lord, 1), {.foot = {-110, 0, 16}, .left = kFistUp, .right = kOnHip, .look = {22, -14, 0}});
    put(sculpture, manOf(lord, 2), {.foot = {132, 0, 30}, .left = kOnHip, .right = kFistUp, .look = {-22, -14, 0}});
    paint(brush, {2.2f, 20}, sculpture);
}

void withChest(Brush& brush, int hero) {
    // All three layers need this same view: the lord and the pusher first, then the flat chest
    // over them, then the puller, whose rope lies before the chest.
    constexpr View kView{2.4f, 4};
    const Looks lord = winner(hero);
    Sculpture behind;
    put(behind, lord,
        {.foot = {6, 28, -30},
         .left = {{46, 158, 8}, Grasp::Open},
         .right = {{48, 156, 8}, Grasp::Open},
         .look = {.aside = -8, .nod = -6}});
    putPusher(behind, manOf(lord, 1), {118, 0, 0});
    paint(brush, kView, behind);
    // The chest fills a square of 130 centimetres, 312 pixels here, around the foot's x and with a
    // tenth of it below the foot. Its left edge is at 6 - 65 = -59, and the rope's ring at -49
    // lies just inside.
    constexpr float kChest = 130;
    const Point foot = onPicture(brush, kView, {6, 12, 0});
    brush.within({foot.x - kChest * kView.scale / 2, foot.y - 0.9f * kChest * kView.scale, kChest * kView.scale,
                  kChest * kView.scale},
                 [&] { carving::treasureChest(brush); });
    Sculpture before;
    putPuller(before, manOf(lord, 2), {-92, 0, 20}, {-49, 55, 50});
    paint(brush, kView, before);
}

void atFire(Brush& brush, int hero) {
    constexpr View kView{2.9f, 44};
    Looks lord = winner(hero);
    // Takes away the cape that winner() has made sure of.
    lord.cape = nullptr;
    // It is night, and the fire lies before them.
    Sculpture sculpture({.towardsSun = {0.25f, -0.25f, 0.9f},
                         .sun = {1.7f, 1.05f, 0.55f},
                         .sky = {0.24f, 0.28f, 0.5f},
                         .ground = {0.5f, 0.26f, 0.12f},
                         .rim = {0.5f, 0.62f, 1.1f}});
    // Both the lamp that lights the people and the flames painted at the end start from here;
    // moved separately, the light would no longer come from the fire.
    const Vector fire{-2, 50, 40};
    sculpture.add(Lamp{.place = fire + Vector{0, 20, 10}, .color = 0xffa040, .reach = 52});
    // They drink to each other across it.
    const auto drinker = [&](Looks looks, Side side, Bearing bearing) {
        // Looks and bearing are copies and may be changed. The hand without the mug goes to the
        // knee of who sits and to the hip of who stands, whatever the bearing said about it.
        looks.tool = Mug;
        looks.hand = side == Side::Left ? Other : Main;
        (side == Side::Left ? bearing.right : bearing.left) = bearing.seat > 0 ? kOnKnee : kOnHip;
        put(sculpture, looks, bearing);
    };
    drinker(manOf(lord, 0), Side::Right,
            {.foot = {-108, 0, -16}, .right = {{24, 136, 26}, Grasp::Fist}, .look = {26, -4, 0}, .seat = 44});
    drinker(lord, Side::Right, {.foot = {-52, 4, 8}, .right = kToasts, .look = {.aside = 16, .nod = -4}, .seat = 44});
    drinker(manOf(lord, 1), Side::Left,
            {.foot = {50, 0, -30}, .left = {{30, 132, 30}, Grasp::Fist}, .look = {-20, 6, 0}});
    drinker(manOf(lord, 3), Side::Left,
            {.foot = {102, 0, 10}, .left = {{24, 122, 28}, Grasp::Fist}, .look = {-26, -4, 0}, .seat = 38});
    paint(brush, kView, sculpture);
    // The flames are painted onto the finished picture, so they cover whoever is behind them.
    light::fire(brush, onPicture(brush, kView, fire), 40 * kView.scale, 50 * kView.scale);
}

void amongFreed(Brush& brush, int hero) {
    // Whom they thank stands above them.
    constexpr float kStep = 16;
    // The right arm is bent before him for the girl, who is fitted to it in putGirlOnArm() and
    // needs to know the height of his step.
    const Looks lord = winner(hero);
    Sculpture sculpture;
    put(sculpture, lord,
        {.foot = {0, kStep, 0},
         .left = kOnHip,
         .right = {{19, 101, 36}, Grasp::Loose, {-1, 0.2f, 0}},
         .look = {.aside = 8, .nod = -4, .lean = -8}});
    putGirlOnArm(sculpture, people::looksOfNeighbour(Girl), kStep);
    put(sculpture, people::looksOfNeighbour(Baker),
        {.foot = {-66, 0, 12}, .left = kFistUp, .right = {{34, 122, 10}}, .look = {24, -4, 0}});
    put(sculpture, people::looksOfNeighbour(Lady),
        {.foot = {64, 0, 10}, .left = {{22, 116, 20}, Grasp::Open}, .right = kFistUp, .look = {-24, -6, 0}});
    put(sculpture, people::looksOfNeighbour(Grandfather),
        {.foot = {118, 0, -10},
         .left = {{2, 112, 26}, Grasp::Open},
         .right = {{4, 110, 26}, Grasp::Open},
         .look = {-24, -4, 0}});
    put(sculpture, people::looksOfNeighbour(Maid),
        {.foot = {-114, 0, -6}, .left = kFistUp, .right = {{8, 112, 26}}, .look = {24, -8, 0}});
    paint(brush, {2.5f, 30}, sculpture);
}

}  // namespace triumph
