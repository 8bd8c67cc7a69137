#include "sandbox/painter/figures/Figure.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/sculpture/Parts.h"

namespace figure {

namespace {

using sculpture::Bones;
using sculpture::Extent;
using sculpture::Sculpture;
using sculpture::Side;

// A centimetre has so many units, and the ground lies far below the picture.
constexpr float kScale = 1.4f;
constexpr Point kGround{50, 268};

Point placeOf(const sculpture::Vector& at) {
    return kGround + Point{at.x, -at.y} * kScale;
}

/// Light that dances above an open hand.
void spell(Brush& brush, const Ink& light, Point at) {
    brush.circle(at, 36).fillOut(light.light, light.middle, 0.8f, 0);
    const auto flame = [&](float size, uint32_t low, uint32_t high) {
        const auto by = [&](float x, float y) { return at + Point{x, y} * size; };
        brush
            .curve({by(0, 11), by(-11, 6), by(-11, -5), by(-4, -15), by(3, -34), by(3, -34), by(5, -18), by(11, -6),
                    by(11, 6)})
            .fillDown(high, low);
    };
    brush.soft(1, [&] {
        flame(1.25f, light.middle, light.light);
        flame(0.9f, light.light, 0xffffff);
    });
    brush.circle(at, 9).fillOut(0xffffff, light.light);
    brush
        .gather([&] {
            for (const Point spark : {Point{-15, -13}, Point{14, -17}, Point{-6, -27}, Point{18, -2}, Point{-19, 3}})
                brush.star(at + spark, 4, 3, 0.8f);
        })
        .fill(0xffffff);
}

}  // namespace

void paint(Brush& brush, const Looks& looks, const sculpture::Light& light) {
    // Large pictures are painted in bands, and most show only a part of him.
    if (!brush.reaches({-60, -60, 220, 260})) return;
    Sculpture sculpture(light);
    sculpture::somebody(sculpture, sculpture::poseOf(looks), looks, Extent::Half);
    sculpture.paint(brush, kGround, kScale);
}

void bannerman(Brush& brush, const Looks& looks) {
    Sculpture sculpture;
    const Bones bones = sculpture::poseOf(looks);
    sculpture::somebody(sculpture, bones, looks, Extent::Half);
    sculpture::Body& pole =
        sculpture.add(bones.arm(Side::Right).hand,
                      {.kind = sculpture::Stuff::Kind::Leather, .colour = sculpture::colour(ink::kWood.middle)});
    sculpture::Chisel(pole).limb({0, -100, 0}, {0, 150, 0}, 1.7f, 1.7f);
    sculpture.paint(brush, kGround, kScale);
}

void head(Brush& brush, const Looks& looks) {
    Sculpture sculpture;
    Bones bones(looks);
    constexpr std::array kAside{34.0f, 20.0f, 4.0f};
    const float gaze = looks.gaze == Looks::Gaze::Left ? -1.0f : 1.0f;
    bones.head = sculpture::Place().at({}, {gaze * kAside[static_cast<size_t>(looks.pose)], looks.nod, looks.tilt});
    sculpture::head(sculpture, bones, looks);
    sculpture::hair(sculpture, bones, looks);
    sculpture::beard(sculpture, bones, looks);
    sculpture::headgear(sculpture, bones, looks);
    sculpture.paint(brush, {50, 56}, 3.7f);
}

void conjure(Brush& brush, const Looks& looks) {
    const Side side = looks.isTurnedRound() ? Side::Right : Side::Left;
    spell(brush, *looks.spell, placeOf(sculpture::poseOf(looks).arm(side).hand.origin()) - Point{0, 22});
}

}  // namespace figure
