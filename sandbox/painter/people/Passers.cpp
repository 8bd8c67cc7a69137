/*
 * Paints people who walk by, call at a door or keep watch, and a pigeon in flight. The people
 * share one path: a function poses Bones from Looks, turns them as a whole, and lets paint add
 * shadow, body and burden. Walkers and the pigeon take the number of a frame and repeat after a
 * few, as their motion comes from a sine or cosine of it.
 */
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Rows.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Burden.h"

using namespace ink;

namespace people {

namespace {

// Expects bones that are already posed and turned, because body and burden are both built from
// them as they are. The shadow comes first, so that the feet stand on it.
void paint(Brush& brush, const sculpture::Bones& bones, const Looks& looks, sculpture::Burden burden = {},
           const sculpture::Light& light = {}) {
    brush.soft(3, [&] { brush.ellipse({53, 93}, 23, 5).fill(0, 0.45f); });
    sculpture::Sculpture sculpture(light);
    sculpture::somebody(sculpture, bones, looks, sculpture::Extent::Whole);
    sculpture::burden(sculpture, bones, burden);
    sculpture.paint(brush, {50, 93}, 0.54f);
}

// Shared by the first walker and the sentry.
constexpr Ink kWhiskers{0xb8763e, 0x7a4420, 0x341807};

struct Walker {
    Looks looks;
    sculpture::Burden burden;
};
using namespace traits;

/// In the order of those who pass by.
const std::array kWalkers{
    Walker{{{Man, Grown, Smile}, {Short, &kWhiskers, FeatherCap, &kWine, Trimmed}, {&kRuby, &kThatch, Gambeson}},
           sculpture::Burden::Sack},
    Walker{{{Woman, Grown, Smile}, {Long, &kRed, Kerchief, &kCloth}, {&kAmethyst, &kCloth, Robe}},
           sculpture::Burden::Basket},
};

}  // namespace

void passer(Brush& brush, Passer who, int number) {
    using sculpture::Place;
    using sculpture::Vector;
    const Walker& one = rowFor(kWalkers, who);
    // Goes through 0, 1, 0 and -1 as the number grows, so four frames make two steps, and at 0 and
    // 2 the feet are side by side.
    const float step = std::sin(static_cast<float>(number) * 1.5708f);
    sculpture::Bones bones(one.looks);
    for (const sculpture::Side side : sculpture::kSides) {
        const float out = sign(side);
        // Only the foot behind is raised. At step 1 the side with sign 1 stands flat at 20 in
        // front, while the other is 20 behind, 9 high and tipped by 30.
        const float lift = std::max(0.0f, -out * step);
        bones.step(side, Place({9 * out, 9 * lift, 20 * out * step}).at({}, {.aside = 8 * out, .nod = 30 * lift}));
        // The arms swing against the legs.
        const Vector hand{24 * out, 74, 6 - 18 * out * step};
        bones.reach(side, Place::along(hand, {0, 0, 1}, {0, -1, 0}), {out, 0, -1});
    }
    // Follows the swing of the arms, so that hands which hold the burden are set by it and not by
    // the step.
    sculpture::take(bones, one.burden);
    // Turned last, so that feet and hands could be placed above as if he faced straight ahead.
    bones.moveTo(Place().at({}, {.aside = 200}));
    paint(brush, bones, one.looks, one.burden);
}

// Poses whoever is given, with the right hand high and open to wave and the left one loose at the
// hip. A strong sun and a rim of another tint light him, unlike the others here, who get the
// default light.
void caller(Brush& brush, const Looks& looks) {
    using sculpture::Place;
    sculpture::Bones bones(looks);
    bones.reach(sculpture::Side::Right, Place::along({31, 146, 12}, {-0.96f, 0.1f, 0}, {0.1f, 1, 0.1f}), {1, -0.8f, 0},
                sculpture::Grasp::Open);
    bones.reach(sculpture::Side::Left, Place::along({-21, 88, 6}, {0.2f, 0.9f, 0.3f}, {0.6f, -0.2f, 0.8f}),
                {-1, 0, -0.5f}, sculpture::Grasp::Loose);
    bones.moveTo(Place().at({}, {.aside = -12, .nod = 7}));
    sculpture::Light light;
    light.sun = {2, 1.5f, 0.95f};
    light.rim = {0.7f, 0.75f, 1.5f};
    paint(brush, bones, looks, sculpture::Burden::None, light);
}

// Only sets up the looks of one young woman; the overload above gives her the pose and the light.
void caller(Brush& brush) {
    Looks looks;
    looks.sex = Looks::Sex::Woman;
    looks.age = Looks::Age::Young;
    looks.mood = Looks::Mood::Laugh;
    looks.pose = Looks::Pose::Watching;
    looks.hair = Looks::Hair::Braids;
    looks.hairInk = &kRed;
    looks.headgear = Looks::Headgear::FeatherCap;
    looks.gear = &kEmerald;
    looks.cloth = &kTurquoise;
    looks.metal = &kLeather;
    looks.chest = Looks::Chest::Jerkin;
    looks.cape = &kWine;
    caller(brush, looks);
}

void sentry(Brush& brush, bool stops) {
    using sculpture::Place;
    Looks looks{
        {Man, Grown, Firm, Broad}, {Short, &kWhiskers, KettleHat, &kSilver, Moustache}, {&kSapphire, &kSteel, Plate}};
    looks.tool = Spear;
    looks.hand = Other;
    looks.gaze = Looks::Gaze::Right;
    sculpture::Bones bones(looks);
    // The left hand closes around an upright shaft whether he stops somebody or not, so only the
    // right one depends on stops.
    bones.reach(sculpture::Side::Left, Place::along({-34, 100, 12}, {0, 1, 0}, {0, 0, 1}), {-1, -0.8f, -0.4f});
    if (stops) {
        // Much like the wave in caller, but 20 lower and 20 further to the front, so that the open
        // palm bars the way.
        bones.reach(sculpture::Side::Right, Place::along({34, 126, 32}, {-0.96f, 0.1f, 0.2f}, {0.1f, 1, 0.1f}),
                    {1, -0.8f, 0}, sculpture::Grasp::Open);
    } else {
        bones.reach(sculpture::Side::Right, Place::along({21, 88, 6}, {-0.2f, 0.9f, 0.3f}, {-0.6f, -0.2f, 0.8f}),
                    {1, 0, -0.5f}, sculpture::Grasp::Loose);
    }
    bones.moveTo(Place().at({}, {.aside = 24, .nod = 7}));
    paint(brush, bones, looks);
}

void pigeon(Brush& brush, int number) {
    constexpr float kBeats = 16;
    // Comes to the cosine of number times a quarter of pi, so a beat takes 8 frames and kBeats
    // frames hold two of them.
    const float beat = std::cos(static_cast<float>(number) * 4 * 3.14159f / kBeats);
    brush.within(brush.all(), [&] {
        const auto wing = [&](float root, float shade) {
            // The tip is at 10 when the wing is up in frame 0, level at 46 in frame 2, and at 82
            // when it is down in frame 4.
            const float tip = 46 - 36 * beat;
            brush
                .curve({{root + 10, 48},
                        {root - 2, (48 + tip) / 2},
                        {root - 16, tip},
                        {root - 20, tip + 8},
                        {root - 12, 54}})
                .shade(kSilver, 2.5f)
                .fill(kSteel.dark, shade);
        };
        // The far wing, darkened, goes before the body and the near one after it, so that the body
        // lies between them.
        wing(58, 0.35f);
        brush.polygon({{24, 48}, {4, 42}, {6, 56}}).shade(kSteel, 2);
        brush.curve({{18, 50}, {40, 42}, {68, 42}, {78, 50}, {60, 60}, {36, 60}}).shade(kSilver, 2.5f);
        brush.circle({79, 44}, 9).shade(kSteel, 2.5f);
        brush.polygon({{87, 42}, {97, 45}, {87, 48}}).shade(kAmber, 1);
        brush.circle({81, 42}, 1.6f).fill(0x20120a);
        wing(50, 0);
    });
}

}  // namespace people
