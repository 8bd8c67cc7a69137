/*
 * Paints a mammoth that breaks into a camp at night, as layers that can be drawn alone or
 * together. The camp, the mammoth and the hunters each have a public function, and hunt calls the
 * three in that order on one brush. A mammoth turned another way and a round cloud of snow are
 * drawn by functions of their own, which hunt does not use. The helpers share the page's
 * coordinates, so the lights, shadows and snow of one layer fit the figures of another.
 */
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/events/EventScenes.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Mammoth.h"

using namespace ink;

namespace event {

namespace {

using backdrop::kMiddle;
using people::Pose;

/// Turned so far to the left; seen from below, with fire on one side and the moon on the other.
void charge(Brush& brush, float aside) {
    // The shadow goes down first, so that the feet cover it.
    brush.soft(3, [&] { brush.ellipse({kMiddle + 4, 95}, 44, 5).fill(0x0c1830, 0.8f); });
    using sculpture::Place;
    using sculpture::Vector;
    // The warm light comes from positive x, the side where brokenCamp burns its fires at 126 and
    // 142, and the bluish rim light from the other side. Whoever moves the fires across must turn
    // these directions too.
    sculpture::Sculpture sculpture({.towardsSun = Vector{0.65f, 0.3f, 0.7f}.unit(),
                                    .sun = {1.35f, 1, 0.68f},
                                    .sky = {0.22f, 0.3f, 0.52f},
                                    .ground = {0.3f, 0.34f, 0.46f},
                                    .towardsRim = Vector{-0.8f, 0.5f, -0.4f}.unit(),
                                    .rim = {0.7f, 0.95f, 1.4f}});
    // The tilt comes before the turn aside. Turns about different axes don't commute, so swapping
    // the two calls would give another pose.
    sculpture::mammoth(sculpture, Place().at({}, {.nod = -19}).at({}, {.aside = aside}), nullptr);
    sculpture.paint(brush, {kMiddle + 9, 98}, 0.265f);
}

/// Snow that heavy feet have stirred up.
void flurry(Brush& brush, std::initializer_list<std::pair<Point, float>> clouds) {
    brush.soft(2.4f, [&] {
        // Each cloud is a bluish ellipse with a smaller white one up and to the right of its
        // middle, like a lit top. Size 9 at {118, 97} puts the white one at about {119.8, 95.6},
        // 5.4 by 2.5.
        for (const auto& [at, size] : clouds) {
            brush.ellipse(at, size, size * 0.42f).fill(0xb8cce8, 0.5f);
            brush.ellipse(at + Point{0.2f, -0.16f} * size, size * 0.6f, size * 0.28f).fill(0xffffff, 0.55f);
        }
    });
}

/// Whoever stood in his way flies through the air.
void thrown(Brush& brush, Point at, float size, float turn, int who, Pose pose) {
    // The turn goes about the middle of the square that holds the figure, so he spins in place and
    // at stays his centre whatever the angle.
    brush.turned(at, turn, [&] {
        brush.within({at.x - size / 2, at.y - size / 2, size, size},
                     [&] { people::thrown(brush, backdrop::inOwnColours(brush, who), pose); });
    });
}

/// What he has left of the hunters' tents.
void brokenCamp(Brush& brush) {
    const auto tent = [&](Point foot, float size, float lean, const Ink& cloth) {
        // Turned about its own foot, so a leaning tent still touches the ground where it was set.
        brush.turned(foot, lean, [&] { building::marquee(brush, foot, size, cloth, kGold); });
    };
    tent({12, 86}, 30, -24, backdrop::ownCloth(brush));
    tent({134, 87}, 34, 20, backdrop::ownCloth(brush));
    // The glow lies over the right tent but under the flames, which keep their full brightness.
    backdrop::glow(brush, {136, 78}, 40, 0xff9a3a, 0.6f);
    light::fire(brush, {142, 88}, 13, 26);
    light::fire(brush, {126, 90}, 8, 15);
    // Their fence lies about.
    brush.turned({2, 94}, -16, [&] { prop::stakes(brush, {-22, 94}, {6, 94}, 15); });
    brush.turned({156, 94}, 22, [&] { prop::stakes(brush, {146, 94}, {170, 94}, 15); });
}

}  // namespace

void huntersCamp(Brush& brush) {
    snowyNight(brush);
    brokenCamp(brush);
}

void mammoth(Brush& brush) {
    charge(brush, -34);
}

void angryMammoth(Brush& brush) {
    charge(brush, -4);
}

void blownSnow(Brush& brush) {
    brush.circle({50, 50}, 50).fillOut(0xffffff, 0xdce8ff, 1, 0);
    brush.soft(2, [&] {
        for (int i = 0; i < 40; ++i) {
            // Steps of 2.4 radians are close to the golden angle, so the puffs never line up in
            // spokes. The root spreads them evenly over the area: puff 10 lies 23 from the middle,
            // half of 46, with a quarter of the puffs inside it.
            const float turn = 2.4f * static_cast<float>(i);
            const float way = 46 * std::sqrt(static_cast<float>(i) / 40);
            brush.circle({50 + way * std::cos(turn), 50 + way * std::sin(turn)}, 5 + 2 * std::sin(7 * turn))
                .fill(i % 3 == 0 ? 0xc8dcf8 : 0xffffff, 0.8f);
        }
    });
}

void hunters(Brush& brush) {
    // Each kind of hunter appears twice in this scene, once or both times moved on by kNeighbour,
    // so that no two of a kind get the same number.
    thrown(brush, {134, 46}, 20, 64, backdrop::kAxeman + people::kNeighbour, Pose::Strikes);
    thrown(brush, {19, 34}, 23, -58, backdrop::kGuard + people::kNeighbour, Pose::Cheers);
    thrown(brush, {127, 25}, 19, 152, backdrop::kArcher, Pose::Sits);
    flurry(brush, {{{52, 98}, 8}, {{118, 97}, 9}});
    // Those still on the ground come after the flurry and stand in front of it; the drift then
    // passes over everyone.
    backdrop::company(brush, {0x101c4a, 0.1f, 0xffc27a},
                      {{{16, 97}, 28, backdrop::kArcher + people::kNeighbour, Pose::Strikes},
                       {{38, 104}, 31, backdrop::kGuard + 2 * people::kNeighbour, Pose::Strikes},
                       {{128, 103}, 34, backdrop::kAxeman, Pose::Strikes, true}});
    backdrop::drift(brush, 150, 0xffffff, 0.9f);
}

void hunt(Brush& brush) {
    // The order matters: the mammoth must cover the camp, and the hunters must cover him.
    huntersCamp(brush);
    mammoth(brush);
    hunters(brush);
}

}  // namespace event
