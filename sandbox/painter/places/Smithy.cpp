/*
 * Paints a smith at work in two pictures, a close one and a wider place. Both are stacked from
 * back to front: a wall with its fire, the smith over it, then a bench with a Fires of its own
 * over him. hearthInWall serves both; it adds stones to the diorama and flames to the Fires, and
 * they show once that Fires paints that diorama. Wall and bench share a Stage, so they lie on one
 * ground.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/places/Halls.h"
#include "sandbox/painter/places/Places.h"
#include "sandbox/painter/places/Rooms.h"

namespace {

using diorama::Diorama;
using diorama::Matter;
using diorama::Place;
using room::Fires;
using room::kNightStones;

/// The hero who makes weapons, by the number of his picture.
constexpr int kSmith = 11010;

constexpr Matter kSoot{{0x5c4844, 0x342628, 0x120c10}, diorama::Kind::Stones};
constexpr Matter kIron{{0x7c879c, 0x3c4456, 0x10141e}, diorama::Kind::Metal};

/// Of forged iron: a broad foot, a waist, and a face that ends in a horn.
void anvilOn(Diorama& art, Place foot, float size) {
    // Measures are told for size 1 and scaled about the foot: the base goes from 0 to 2, the waist
    // to 5, the face to 8. The horn starts at x = -5, inside the face that ends at -5.5, so they
    // join.
    const auto at = [&](float x, float up) { return foot + Place{x, 0, up} * size; };
    art.block(at(0, 0), Place{10, 6, 2} * size, kIron, 0, 0.8f, 0.8f);
    art.block(at(0, 2), Place{5, 3.6f, 3} * size, kIron);
    art.block(at(1, 5), Place{13, 5, 3} * size, kIron);
    art.round(at(-5, 6.4f), 1.6f * size, at(-12, 7.4f), 0.2f * size, kIron);
}

/// The cool light of the night falls in beside it.
void barredWindow(Diorama& art, Place middle) {
    for (const float x : {-3.5f, 3.5f})
        art.round(middle + Place{x, 0, 0}, 0.5f, middle + Place{x, 0, 22}, 0.5f, room::kBars);
    // The opening around it is 19 broad, so a bar of 20 sticks half a unit into the stones on both
    // sides.
    art.block(middle + Place{0, 0, 9}, {20, 0.9f, 0.9f}, room::kBars);
}

}  // namespace

namespace hall {

void hearthInWall(Diorama& art, Fires& fires, Place middle, float broad) {
    constexpr float kHalf = 15;
    room::wallAround(art, {middle, kHalf, 13}, {broad, 8, 90}, kNightStones, architecture::kFoundation);
    art.block(middle + Place{0, -12, 0}, {broad, 2, 60}, kSoot);
    art.block(middle + Place{0, -4, 0}, {2 * kHalf, 14, 4}, kSoot);
    // Sixteen lumps alternate between a ring of 10 and one of 5. Those whose number divides by
    // three are soot, which makes six dark and ten glowing.
    diorama::ring(16, [&](int i, float turn) {
        art.ball(middle + diorama::around(turn, i % 2 == 0 ? 10.0f : 5.0f, 4.4f, 0.4f), {2.4f, 2, 1.8f},
                 i % 3 == 0 ? kSoot : Matter{{0xffd070, 0xff7a20, 0x9c2810}, diorama::Kind::Plain, 0.7f});
    });
    for (const auto& [aside, width] : {std::pair{-8.0f, 11.0f}, {8.0f, 12.0f}, {0.0f, 19.0f}})
        fires.add(middle + Place{aside, 0, 4}, width, 1.3f * width);
    fires.shine(middle + Place{0, 4, 12}, 66, 0xf08040);
}

void forge(Brush& brush) {
    const room::Stage stage{{50, 66}, 1};
    // The sky comes before the wall, which leaves the window open. The window's foot, 14 up and 8
    // back, is seen at y = 66 - 0.53 * 8 - 0.848 * 14, about 50, so the sky has to reach below
    // that.
    brush.box({0, 0, 50, 62}).fillDown(0x1c2c74, 0x88a8ec);
    backdrop::stars(brush, 60, 40);
    Diorama art;
    Fires fires(stage);
    constexpr Place kWindow{-26, -8, 14};
    room::wallAround(art, {kWindow, 9.5f, 13}, {52, 8, 90}, kNightStones, architecture::kFoundation);
    barredWindow(art, kWindow);
    // The window's wall fills x from -52 to 0 and this one from 0 to 51: with another breadth they
    // would part or overlap.
    hearthInWall(art, fires, {25.5f, -8, 4}, 51);
    fires.shine({-26, 0, 24}, 26, 0x6080d0);
    fires.paint(brush, art, 0x74688c);
    // Names stand on the dark.
    brush.box({0, 0, 100, 30}).fillAlong({0, 10}, 0x1c1430, {0, 28}, 0x1c1430, 0.7f, 0);
    // With an open hand the smith shows what he has made.
    Looks smith = people::looksOfHero(kSmith);
    smith.hold = Looks::Hold::Upright;
    smith.gesture = Looks::Gesture::Invites;
    brush.lit(
        [&] {
            brush.within({4, -6, 49, 49}, [&] { figure::paint(brush, smith); });
        },
        [&] {
            brush.gleam({0.9f, -0.2f}, 0xffa050, 0.8f);
        });
    brush.box({0, 66, 100, 110}).fillDown(0x8a5030, 0x54301c).lay(grain::wood(), 0.35f);
    Diorama bench;
    bench.block({0, 8, 0}, {120, 15, 10}, architecture::kOak);
    bench.block({0, 8, 10}, {120, 16, 1}, architecture::kBeam);
    Fires embers(stage);
    embers.shine({24, 8, 10}, 40, 0x905430);
    embers.paint(brush, bench, 0x5c5070);
    backdrop::drift(brush, 60, 0xffc25a, 0.4f);
    // What is told below stands on the dark.
    brush.box({0, 57, 100, 119}).fillAlong({0, 57}, 0x2c1612, {0, 66}, 0x2c1612, 0, 0.5f);
}

}  // namespace hall

namespace place {

void smithy(Brush& brush) {
    using namespace backdrop;
    const room::Stage stage{{kMiddle, 84}, 1};
    Diorama wall;
    Fires fires(stage);
    wall.block({0, 20, -2}, {700, 60, 2.1f}, room::kPavement);
    // The plain walls end at -70 and begin again at 14, just where the hearth's wall, 84 broad
    // around -28, fits in.
    for (const float middle : {-220.0f, 164.0f}) wall.block({middle, -8, 0}, {300, 8, 90}, kNightStones);
    hall::hearthInWall(wall, fires, {-28, -8, 2}, 84);
    // Finished pieces stand on shelves before boards.
    for (const float middle : {-28.0f, 66.0f}) {
        wall.block({middle, -3, 58}, {66, 1, 28}, {architecture::kOak.ink, diorama::Kind::Planks});
        wall.block({middle, 0, 56}, {70, 7, 2.6f}, architecture::kBeam);
    }
    fires.paint(brush, wall, 0x7c7090);
    struct Piece {
        float x;
        void (*paint)(Brush&);
    };
    // The pieces are placed in units of the page, the shelves in those of the stage, so they must
    // be moved together. A shelf's top at 58.6 is seen near y = 84 - 0.848 * 58.6, about 34, and
    // the pieces end at 35.
    for (const auto& [x, piece] :
         {Piece{24, emblem::sword}, {43, emblem::shield}, {112, emblem::axe}, {132, emblem::helmet}})
        brush.within({x - 9, 17, 18, 18}, [&] { piece(brush); });
    brush.box({40, -10, 120, 96}).inside([&] {
        brush.lit(
            [&] {
                brush.within({52, -10, 66, 66}, [&] { people::hero(brush, kSmith); });
            },
            [&] {
                brush.gleam({-0.9f, -0.3f}, 0xffb060, 0.8f);
            });
    });
    // A blade glows on his bench.
    Diorama bench;
    bench.block({32, 10, 0}, {132, 14, 12}, architecture::kOak);
    bench.block({32, 10, 12}, {136, 16, 1.4f}, architecture::kBeam);
    // The heights build on each other: the bench's top is at 12 + 1.4 = 13.4, the anvil of size
    // 1.3 adds 8 * 1.3 = 10.4 and ends at 23.8, and the blade lies just above at 24.4.
    anvilOn(bench, {-4, 12, 13.4f}, 1.3f);
    bench.board({-16, 12, 24.4f}, {7, 12, 24.4f}, {0, 1.4f, 0}, 0.8f,
                {{0xfff8c8, 0xffb040, 0xe85810}, diorama::Kind::Plain, 0.9f});
    Fires embers(stage);
    embers.shine({-12, 10, 16}, 40, 0xb06838);
    embers.paint(brush, bench, 0x7c7090);
    glow(brush, stage.see({-12, 12, 25}), 11, 0xffa040, 0.5f);
    drift(brush, 90, 0xffc25a, 0.6f);
}

}  // namespace place
