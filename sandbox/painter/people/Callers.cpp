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
    sculpture::Bones bones(looks);
    bones.reach(sculpture::Side::Left, Place::along({-34, 100, 12}, {0, 1, 0}, {0, 0, 1}), {-1, -0.8f, -0.4f});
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
    constexpr float kBeats = 16;
    const float beat = std::cos(static_cast<float>(number) * 4 * 3.14159f / kBeats);
    brush.within(brush.all(), [&] {
        const auto wing = [&](float root, float shade) {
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
