/*
 * Paints a healer's room in the evening, and the order of painting is its depth: the sky, the wall
 * that covers it except in the window, the hero, then her table over her. The helpers for flasks,
 * shelves and herbs just add parts to a Diorama. A Fires gathers the lamps and brings its diorama
 * onto the page. Both Fires use kWard and the same dusk, so that table and room belong together.
 */
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/places/Places.h"
#include "sandbox/painter/places/Rooms.h"

namespace place {

namespace {

using diorama::Diorama;
using diorama::Matter;
using room::Fires;
using Spot = diorama::Place;

constexpr room::Stage kWard{{backdrop::kMiddle, 84}, 1};
/// How far behind her table the wall stands.
constexpr float kWall = -26;
constexpr Matter kWarmStones{{0xf0d0a8, 0xb48c70, 0x54382c}, diorama::Kind::Stones};

/// What she has brewed: no two are the same.
void flask(Diorama& art, Spot foot, float high, const Ink& brew) {
    // For high = 10 the belly is 3.6: the ball stands on the foot and ends at 7.2, the neck goes
    // from 6.1 to 9.2 and the stopper from 8.8 to 10. The overlaps hide the joints.
    const float belly = 0.36f * high;
    art.ball(foot + Spot{0, 0, belly}, {belly, belly, belly},
             {{brew.middle, mixed(brew.middle, brew.dark, 0.5f), brew.dark}, diorama::Kind::Ice});
    art.round(foot + Spot{0, 0, 1.7f * belly}, 0.3f * belly, foot + Spot{0, 0, 0.92f * high}, 0.3f * belly,
              diorama::kPaleIce);
    art.round(foot + Spot{0, 0, 0.88f * high}, 0.42f * belly, foot + Spot{0, 0, high}, 0.36f * belly, diorama::kTimber);
}

/// Two boards on the wall, from one place to another, full of what heals.
void shelves(Diorama& art, float from, float to) {
    constexpr std::array brews{&ink::kEmerald,  &ink::kAmber,    &ink::kRuby,
                               &ink::kSapphire, &ink::kAmethyst, &ink::kTurquoise};
    size_t next = 0;
    for (const float up : {34.0f, 52.0f}) {
        art.block({(from + to) / 2, kWall + 6, up}, {to - from, 7, 1.4f}, architecture::kOak);
        // From -34 to 14 this sets seven flasks, at -30 to 9.6. As 5 and 6 share no divisor, the
        // index runs 0, 5, 4, 3, 2, 1 before it repeats, and it goes on from the lower board to
        // the upper. Heights between 6.5 and 9.5 follow from the place, so they stay the same at
        // each painting.
        for (float x = from + 4; x < to - 2; x += 6.6f)
            flask(art, {x, kWall + 7, up + 1.4f}, 6.5f + 3 * std::abs(std::sin(x + up)),
                  *brews[next++ * 5 % brews.size()]);
    }
}

/// Bundles of them dry below the ceiling.
void herbs(Diorama& art, Spot top, const Ink& leaves) {
    art.round(top, 0.3f, top - Spot{0, 0, 5}, 0.3f, diorama::kTimber);
    diorama::ring(9, [&](int i, float turn) {
        // The sprigs start 4 below the top, before the stem ends at 5, and so hang on it; they
        // spread 4 and 2 wide in turn.
        const Spot tip = diorama::around(turn, i % 2 == 0 ? 4.0f : 2.0f, 0);
        art.round(top - Spot{0, 0, 4}, 0.5f, top + tip - Spot{0, 0, 15}, 1.3f, {leaves, diorama::Kind::Leaves});
    });
}

/// The sun sinks behind two hills.
void eveningBehindWindows(Brush& brush) {
    const outdoors::Air air{0x5c74c8, 0xffc890, {112, 42}, 0xffe4a8};
    brush.box({-60, 0, 260, 60}).fillDown(air.top, air.horizon);
    backdrop::glow(brush, air.sun, 26, air.light, 0.9f);
    // The sun's lower edge at 46.5 is just above the first hill, whose slope lies at about 47
    // there.
    brush.circle(air.sun, 4.5f).fill(0xfff4cc);
    brush.ellipse({126, 60}, 24, 16).fillDown(0x8c9c70, 0x4c6450);
    brush.ellipse({100, 62}, 22, 14).fillDown(0x6c8c58, 0x34503c);
}

}  // namespace

void ward(Brush& brush) {
    eveningBehindWindows(brush);
    Diorama back;
    Fires fires(kWard);
    back.block({40, 10, -2}, {260, 90, 2}, architecture::kOak);
    back.block({-60, kWall, 0}, {156, 6, 100}, kWarmStones);
    // This wall spans 18 to 74, just between the ends of its two neighbours. The arch's crown is
    // 24 + 12 = 36 above the sill, which is the height of the upright bars.
    room::wallAround(back, {{46, kWall, 30}, 12, 24}, {56, 6, 100}, kWarmStones, architecture::kLimestone);
    for (const float aside : {-4.0f, 4.0f}) back.block({46 + aside, kWall, 30}, {0.8f, 1, 36}, architecture::kBeam);
    back.block({46, kWall, 44}, {24, 1, 0.8f}, architecture::kBeam);
    back.block({124, kWall, 0}, {100, 6, 100}, kWarmStones);
    shelves(back, -34, 14);
    shelves(back, 68, 106);
    back.block({40, kWall + 14, 88}, {260, 5, 5}, architecture::kBeam);
    for (const float x : {-24.0f, -6.0f, 14.0f, 76.0f})
        herbs(back, {x, kWall + 14, 88}, x < 0 ? ink::kLeaf : ink::kOlive);
    for (const float x : {-28.0f, 22.0f}) fires.torch(back, {x, kWall + 4, 24});
    fires.shine({46, kWall + 10, 40}, 40, 0xc89068);
    fires.paint(brush, back, 0xa08ca4);
    // She stands behind her table.
    constexpr float kSize = 44;
    brush.box({20, 0, 104, 66}).inside([&] {
        brush.lit(
            [&] {
                brush.within({72 - kSize / 2, 20, kSize, kSize}, [&] { people::hero(brush, 11008); });
            },
            [&] {
                brush.gleam({-0.8f, 0.2f}, 0xffc070, 0.7f);
            });
    });
    Diorama front;
    // The table needs a diorama and lamps of its own, because it is painted after her and has to
    // cover her.
    Fires candles(kWard);
    front.block({0, 2, 0}, {60, 12, 17}, architecture::kOak);
    // Its corners end it before the floor, which is of the same wood.
    for (const float corner : {-29.0f, 0.0f, 29.0f}) front.block({corner, 7.5f, 0}, {4.4f, 3, 17}, architecture::kBeam);
    front.block({0, 7.5f, 0}, {60, 3, 2.4f}, architecture::kBeam);
    front.block({0, 2, 17}, {65, 14, 1.6f}, architecture::kBeam);
    // What stands on the table starts at 18.6, which is 17 for its body and 1.6 for its top.
    flask(front, {-27, 3, 18.6f}, 11, ink::kRuby);
    flask(front, {-20, 6, 18.6f}, 8, ink::kTurquoise);
    candles.candle(front, {24, 3, 18.6f}, 7);
    candles.shine({-10, 8, 20}, 44, 0xa87848);
    candles.paint(brush, front, 0xa08ca4);
    backdrop::drift(brush, 40, 0xffd890, 0.4f);
}

}  // namespace place
