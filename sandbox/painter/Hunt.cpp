/*
 * Paints a mammoth that breaks through a party of hunters on a snowy night. The helpers each add
 * one kind of thing, and hunt() calls them from back to front: the night, a shadow, the beast with
 * men flying behind and before it, stirred snow, the hunters and at last the falling snow. Since
 * each layer covers the ones below, moving a call changes who stands before whom.
 */
#include <array>

#include "sandbox/painter/Backdrop.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/EventScenes.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/sculpture/Mammoth.h"

using namespace ink;

namespace event {

namespace {

using backdrop::kMiddle;
using people::Pose;

/// Towards us, seen from below, with fire on one side and the moon on the other.
void charge(Brush& brush) {
    using sculpture::Place;
    using sculpture::Vector;
    // The warm sun and the cold rim light come from opposite sides, as their x have opposite
    // signs. Both directions are brought to length 1, while colours may go above 1 for a stronger
    // light.
    sculpture::Sculpture sculpture({.towardsSun = Vector{0.65f, 0.3f, 0.7f}.unit(),
                                    .sun = {1.35f, 1, 0.68f},
                                    .sky = {0.22f, 0.3f, 0.52f},
                                    .ground = {0.3f, 0.34f, 0.46f},
                                    .towardsRim = Vector{-0.8f, 0.5f, -0.4f}.unit(),
                                    .rim = {0.7f, 0.95f, 1.4f}});
    sculpture::mammoth(sculpture, Place().at({}, {.nod = -19}).at({}, {.aside = -26}), nullptr);
    sculpture.paint(brush, {kMiddle + 3, 97}, 0.31f);
}

/// Snow that heavy feet have stirred up.
void flurry(Brush& brush, std::initializer_list<std::pair<Point, float>> clouds) {
    brush.soft(2.4f, [&] {
        for (const auto& [at, size] : clouds) {
            brush.ellipse(at, size, size * 0.42f).fill(0xb8cce8, 0.5f);
            // A smaller white puff up and to the right makes the lit side. For size 10 it is moved
            // by 2 and 1.6.
            brush.ellipse(at + Point{0.2f, -0.16f} * size, size * 0.6f, size * 0.28f).fill(0xffffff, 0.55f);
        }
    });
}

/// Whoever stood in his way flies through the air.
void thrown(Brush& brush, Point at, float size, float turn, int who) {
    // The turn and the square share the middle at, so a man spins in place and doesn't wander off
    // with the angle.
    brush.turned(at, turn, [&] {
        brush.within({at.x - size / 2, at.y - size / 2, size, size}, [&] { people::thrown(brush, who); });
    });
}

}  // namespace

void hunt(Brush& brush) {
    snowyNight(brush);
    brush.soft(3, [&] { brush.ellipse({kMiddle + 2, 91}, 40, 6).fill(0x0c1830, 0.6f); });
    // Painted before the beast, so this man flies behind it; the next two come after it and fly in
    // front.
    thrown(brush, {106, 30}, 20, 64, backdrop::kAxeman + 1'000'000);
    charge(brush);
    thrown(brush, {36, 38}, 24, -58, backdrop::kGuard + 1'000'000);
    thrown(brush, {116, 56}, 25, 118, backdrop::kGuard);
    // Lies over the beast's feet, which stand at y = 97, and below the hunters.
    flurry(brush, {{{46, 92}, 13}, {{66, 95}, 16}, {{92, 94}, 15}, {{112, 90}, 11}, {{30, 88}, 8}});
    backdrop::company(brush, {0x101c4a, 0.1f, 0xffc27a},
                      {{{23, 94}, 28, backdrop::kArcher + 1'000'000, Pose::Strikes},
                       {{42, 97}, 31, backdrop::kGuard + 2'000'000, Pose::Strikes},
                       {{117, 97}, 32, backdrop::kAxeman, Pose::Strikes, true}});
    backdrop::drift(brush, 150, 0xffffff, 0.9f);
}

}  // namespace event
