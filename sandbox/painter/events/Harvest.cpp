/*
 * Paints a harvest scene from back to front, so what comes later covers what came before. One
 * helper fills a strip of ground with wheat, the other sets sheaves with their shadows, and
 * harvest lays both between backdrop, castle, cart and people. Nothing is kept between the steps
 * but what is already on the brush, so their order alone gives the picture its depth.
 */
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventScenes.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Plants.h"

using namespace ink;
using namespace backdrop;

namespace event {

namespace {

/// Ripe ears stand close together; the nearer, the larger.
void wheat(Brush& brush, float top, float foot, float high) {
    Dice dice(static_cast<unsigned>(top));
    // Rows run from top to foot, so nearer ears cover the farther ones. high must be above zero,
    // or y would not advance.
    for (float y = top; y < foot; y += 0.14f * high) {
        // Grows from half of high to nearly all of it: from 4.5 towards 9 when high is 9. The
        // spacing of the columns follows it, so far ears also stand closer together. With foot at
        // or above top the loop never runs, which keeps the division from zero.
        const float size = high * (0.5f + 0.5f * (y - top) / (foot - top));
        for (float x = kLeft; x < kRight; x += 0.2f * size) {
            const Point root{x + dice.between(-0.1f, 0.1f) * size, y + dice.between(0, 0.1f) * size};
            const Point ear = root + Point{dice.between(0.02f, 0.16f), -dice.between(0.8f, 1)} * size;
            if (!brush.reaches({root.x - size, ear.y, 2 * size, size})) continue;
            brush.path({root, ear}).line(0xb87c28, 0.06f * size);
            brush.ellipse(ear, 0.055f * size, 0.17f * size).fill(dice.share() < 0.5f ? 0xffe08a : 0xe8b048);
        }
    }
}

/// Bound and set up to dry.
void sheaves(Brush& brush, std::initializer_list<std::pair<Point, float>> places) {
    for (const auto& [foot, size] : places) {
        brush.ellipse(foot + Point{0.1f * size, 0}, 0.42f * size, 0.08f * size).fillOut(0x4a2c10, 0x4a2c10, 0.6f, 0);
        stand(brush, foot, size, [&] { emblem::grain(brush); });
    }
}

}  // namespace

void harvest(Brush& brush) {
    sky(brush, 0x3f8ae0, 0xfff0cc, {104, 34}, 0xfffbe6);
    brush.circle({112, 32}, 8).fill(0xfffbe6);
    mountains(brush, 23, 56, 13, 0xb4bcd4, 0x90a4a8);
    ground(brush, 52, 3, 0xd8cc6a, 0x8aa046);
    stand(brush, {32, 62}, 26, [&] { building::castle(brush, ownCloth(brush)); });
    for (const float x : {10.0f, 52.0f, 128.0f, 146.0f}) stand(brush, {x, 63}, 20, [&] { plant::tree(brush); });
    // Laid after castle and trees, so that their feet at 62 and 63 sink behind this nearer field.
    ground(brush, 62, 2, 0xf4cc60, 0xd89a38);
    wheat(brush, 66, 78, 9);
    ground(brush, 79, 1, 0xf0d08a, 0xa87838);
    sheaves(brush, {{{20, 84}, 16}, {{124, 83}, 16}, {{136, 86}, 18}});
    stand(brush, {kMiddle, 107}, 300, [&] { prop::cart(brush, {50, 94}, kGold); });
    // Its load rises above its side.
    brush.box({kLeft, 0, kRight - kLeft, 73}).inside([&] {
        // The clip ends at 73 while the ears stand at 76, so their lowest part is cut off and they
        // seem to rise from within the cart. The outer two come first, and the inner two overlap
        // them.
        for (const float x : {62.0f, 82.0f, 69.0f, 76.0f}) stand(brush, {x, 76}, 17, [&] { emblem::grain(brush); });
    });
    company(brush, {0x4a2c1a, 0.04f, 0xfff0c0, -1},
            {{{36, 92}, 36, 0, people::Pose::Cheers},
             {{110, 92}, 36, 1, people::Pose::Stands, true},
             {{124, 90}, 33, 3, people::Pose::Cheers, true}});
    // Painted last, since these sheaves at 94 are nearer than the people, who stand at 90 and 92.
    sheaves(brush, {{{16, 94}, 21}, {{137, 94}, 21}});
}

}  // namespace event
