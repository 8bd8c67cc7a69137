#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/outdoors/Scenery.h"

using namespace ink;
using namespace diorama;

namespace scenery {

namespace {

constexpr Matter kBlaze{{0xffb838, 0xff7a18, 0xc04010}, Kind::Plain, 0.9f};
constexpr Matter kCloak{{0xd84038, 0x8c1c20, 0x34080c}};
constexpr Matter kMail{{0x98a0b0, 0x4c5464, 0x161a24}};
/// Where they may stand: so far to both sides of the middle, and in depth.
constexpr float kBroad = 40;

/// Rows of men, every few with a torch.
void ranks(Diorama& art, Place middle, int files, int rows) {
    for (int i = 0; i < files * rows; ++i) {
        const auto file = static_cast<float>(i % files) - 0.5f * static_cast<float>(files - 1);
        const Place foot = middle + Place{1.5f * file + 0.3f * std::sin(5.0f * static_cast<float>(i)),
                                          2.6f * static_cast<float>(i / files), 0};
        art.round(foot, 0.65f, foot + Place{0, 0, 2.2f}, 0.4f, kCloak);
        art.ball(foot + Place{0, 0, 2.7f}, {0.5f, 0.5f, 0.55f}, kMail);
        const bool hasTorch = i % 5 == 2;
        art.round(foot + Place{0.7f, 0.3f, 0}, 0.12f, foot + Place{0.7f, 0.3f, hasTorch ? 4.2f : 4.8f}, 0.1f, kTimber);
        if (hasTorch) art.round(foot + Place{0.7f, 0.3f, 4}, 0.6f, foot + Place{0.7f, 0.3f, 6}, 0.05f, kBlaze);
    }
}

/// Its log hangs below a roof on wheels.
void ram(Diorama& art, Place foot) {
    const auto at = [&](float x, float near, float up) { return foot + Place{x, near, up}; };
    for (const float x : {-3.2f, 3.2f}) {
        for (const float near : {-1.6f, 1.8f})
            art.round(at(x, near, 1.2f), 1.2f, at(x, near + 0.5f, 1.2f), 1.2f, kTimber);
    }
    art.round(at(-6, 0.6f, 2.8f), 0.8f, at(6.4f, 0.6f, 2.8f), 0.8f, architecture::kBeam);
    art.round(at(6, 0.6f, 2.8f), 1, at(7.6f, 0.6f, 2.8f), 0.5f, kMail);
    for (const float side : {-1.0f, 1.0f})
        art.board(at(0, side * 2.6f, 4), at(0, 0, 7.4f), {4.8f, 0, 0}, 0.5f, {kWine, Kind::Planks});
}

void tent(Diorama& art, Place foot, float size, const Matter& cloth) {
    const auto up = [&](float high) { return foot + Place{0, 0, high * size}; };
    art.round(foot, size, up(0.7f), 0.92f * size, cloth);
    art.round(up(0.66f), 1.15f * size, up(1.1f), 0.6f * size, cloth);
    art.round(up(1.1f), 0.6f * size, up(2.2f), 0.04f * size, cloth);
    art.block(foot + Place{0.2f * size, 0.9f * size, 0}, {0.5f * size, 0.3f * size, 0.55f * size}, kHollow);
    art.round(up(2), 0.12f, up(3), 0.12f, kTimber);
    art.board(up(2.75f), up(2.75f) + Place{1.1f * size, 0, -0.1f}, {0, 0, 0.25f * size}, 0.2f, cloth);
}

void tents(Diorama& art, int count) {
    constexpr Matter kCloths[] = {{{0xd85844, 0x8c2822, 0x2c0c10}}, {{0x6c6470, 0x383440, 0x141018}}};
    for (int i = 0; i < count; ++i) {
        const float share = (static_cast<float>(i) + 0.5f) / static_cast<float>(count);
        const Place foot{(2 * share - 1) * kBroad, -3 + 6.5f * static_cast<float>(i * 2 % 3), 0};
        tent(art, foot, 2.6f + 0.5f * std::sin(3.0f * static_cast<float>(i)), kCloths[i % 3 == 1]);
    }
}

}  // namespace

void besiegers(Brush& brush, int days) {
    const Point foot{50, 100 * brush.height() / brush.width() - 7};
    Diorama art;
    art.lookDown(22);
    tents(art, days >= 3 ? 5 : 18);
    if (days <= 1) {
        for (const float x : {-27.0f, -9.0f, 9.0f, 27.0f}) ranks(art, {x, 6, 0}, 9, 4);
        ram(art, {-1, 15, 0});
    }
    brush.within({0, 0, brush.width(), brush.width()}, [&] { art.paint(brush, foot); });
    // They are far away.
    brush.tint(0xb0987c, 0.2f);
}

}  // namespace scenery
