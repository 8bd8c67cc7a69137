/*
 * Paints the people at a gate and a pigeon in flight. For a person the looks give the bones, the
 * hands are reached to their places, the whole body is moved, and paint then shapes and draws the
 * figure over its shadow. The pigeon is made of flat shapes alone, and its number tells how far
 * its wings are spread.
 */
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Parts.h"

using namespace ink;

// Who stands at the gate, and what flies there.

namespace people {

namespace {

using namespace traits;

constexpr Ink kWhiskers{0xb8763e, 0x7a4420, 0x341807};

void paint(Brush& brush, const sculpture::Bones& bones, const Looks& looks, const sculpture::Light& light = {}) {
    // Painted first, so that the figure stands on it, and 3 units right of the feet.
    brush.soft(3, [&] { brush.ellipse({53, 93}, 23, 5).fill(0, 0.45f); });
    sculpture::Sculpture sculpture(light);
    sculpture::somebody(sculpture, bones, looks, sculpture::Extent::Whole);
    sculpture.paint(brush, {50, 93}, 0.54f);
}

}  // namespace

void caller(Brush& brush, const Looks& looks) {
    using sculpture::Place;
    sculpture::Bones bones(looks);
    bones.reach(sculpture::Side::Right, Place::along({31, 146, 12}, {-0.96f, 0.1f, 0}, {0.1f, 1, 0.1f}), {1, -0.8f, 0},
                sculpture::Grasp::Open);
    bones.reach(sculpture::Side::Left, Place::along({-21, 88, 6}, {0.2f, 0.9f, 0.3f}, {0.6f, -0.2f, 0.8f}),
                {-1, 0, -0.5f}, sculpture::Grasp::Loose);
    // The sentry below turns by 24 with the opposite sign, so the two face different ways.
    bones.moveTo(Place().at({}, {.aside = -12, .nod = 7}));
    sculpture::Light light;
    light.sun = {2, 1.5f, 0.95f};
    light.rim = {0.7f, 0.75f, 1.5f};
    paint(brush, bones, looks, light);
}

void caller(Brush& brush) {
    caller(brush, {{Woman, Young, Laugh, Strong, &kFair, Unhurt, Plain, Watching},
                   {Braids, &kRed, FeatherCap, &kEmerald},
                   {&kTurquoise, &kLeather, Jerkin},
                   {.cape = &kWine}});
}

void sentry(Brush& brush, bool stops) {
    using sculpture::Place;
    Looks looks{
        {Man, Grown, Firm, Broad}, {Short, &kWhiskers, KettleHat, &kSilver, Moustache}, {&kSapphire, &kSteel, Plate}};
    looks.tool = Spear;
    looks.hand = Other;
    looks.gaze = Looks::Gaze::Right;
    // The bones are made from the looks, so tool, hand and gaze have to be set before.
    sculpture::Bones bones(looks);
    bones.reach(sculpture::Side::Left, Place::along({-34, 100, 12}, {0, 1, 0}, {0, 0, 1}), {-1, -0.8f, -0.4f});
    // To stop somebody he holds his open hand up before him; otherwise it hangs loosely at his
    // side, the mirror image of the caller's left hand.
    if (stops) {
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
    // The cosine repeats after 8 numbers, so 16 of them hold two full beats: the spread is 1.16 at
    // 0, 0.84 at 4 and 1.16 again at 8.
    constexpr float kBeats = 16;
    // Both wings are seen from above, and spread with each beat.
    const float spread = 1 + 0.16f * std::cos(static_cast<float>(number) * 4 * 3.14159f / kBeats);
    const Ink white{0xffffff, 0xeef2f8, 0x5c6a84};
    brush.within(brush.all(), [&] {
        // The side, -1 or 1, mirrors the wing at the body's axis, y = 50. At the widest spread its
        // outermost point lies at 50 + 1.16 * 42 = 98.7, still within the picture.
        const auto wing = [&](float side) {
            const auto at = [&](float x, float away) { return Point{x, 50 + side * spread * away}; };
            brush.curve({at(68, 4), at(64, 22), at(46, 40), at(24, 42), at(36, 28), at(34, 15), at(40, 4)})
                .shade(white, 3);
        };
        wing(-1);
        wing(1);
        // Tail and body come after the wings and cover their roots; beak and eye lie on top.
        brush.polygon({{34, 50}, {8, 38}, {13, 50}, {8, 62}}).shade(white, 3);
        brush.curve({{26, 50}, {46, 41}, {72, 43}, {84, 50}, {72, 57}, {46, 59}}).shade(white, 3);
        brush.polygon({{82, 46}, {95, 50}, {82, 54}}).shade(kAmber, 1);
        brush.circle({76, 47}, 2).fill(0x20120a);
    });
}

}  // namespace people
