/*
 * Paints three views of a hall: a fireplace between windows, a laid table and a colonnade before
 * an open sky. Each function fills a Diorama with solid pieces and hands it over with its lights
 * in a last call, so whatever belongs to the scene has to be added before that. Places are given
 * as sideways, nearness and height, and a block stands on its place. The pieces are fitted to each
 * other by plain numbers, so moving one often means moving its neighbours.
 */
#include "sandbox/painter/Halls.h"

#include "sandbox/painter/Architecture.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Outdoors.h"
#include "sandbox/painter/Rooms.h"

using namespace ink;
using diorama::Diorama;
using diorama::Kind;
using diorama::Place;
using room::Fires;
using room::Stage;

namespace hall {

void hearth(Brush& brush) {
    const Stage stage{{50, 92}, 1.4f};
    Diorama art;
    Fires fires(stage);
    art.block({0, 30, -2}, {100, 80, 2.1f}, architecture::kOak);
    for (const float side : {-1.0f, 1.0f}) {
        const float x = side * 29;
        room::wallAround(art, {{x, -6, 17}, 5.4f, 20}, {20, 5, 120}, room::kNightStones, architecture::kFoundation);
        // The panes start at height 17 like the opening around them. The two bars that follow lie
        // 0.4 nearer, so they show before the glass.
        art.block({x, -6, 17}, {11, 0.8f, 26}, {{0xffdc94, 0xe0943c, 0x40200c}, Kind::Panes, 0.5f});
        art.block({x, -5.6f, 17}, {0.8f, 1, 26}, architecture::kFoundation);
        art.block({x, -5.6f, 32}, {11, 1, 0.8f}, architecture::kFoundation);
        room::hanging(art, {side * 29, -3, 84}, {11, 20}, kSapphire);
    }
    // Reaches from -19.5 to 19.5, while the side walls begin at 19, so they overlap by half a unit
    // and leave no gap.
    art.block({0, -5, 0}, {39, 3, 120}, room::kNightStones);
    room::wallAround(art, {{0, 1, 0}, 14, 21}, {38, 9, 44}, room::kNightStones, architecture::kFoundation);
    // The mantel lies on the surround, which is 44 high, and is 3 thick, so the chimney above it
    // starts at 47.
    art.block({0, 1, 44}, {42, 12, 3}, architecture::kFoundation);
    art.block({0, -1, 47}, {34, 8, 72}, room::kNightStones, 0, 0.6f);
    for (const float x : {-8.0f, 8.0f}) fires.add({x, 1, 4}, 8, 20);
    fires.add({0, 4, 4}, 12, 76);
    fires.paint(brush, art, 0x7c7094);
}

void table(Brush& brush) {
    constexpr float kTop = 8;
    const Stage stage{{50, 12.4f}, 1.4f};
    Diorama art;
    Fires fires(stage);
    const auto on = [](float x, float near) { return Place{x, near, kTop}; };
    art.block({0, 6, 0}, {100, 13, kTop}, architecture::kOak);
    // The runner is 0.2 higher than the oak, as level surfaces would compete for the same place.
    art.block({0, 6, 0}, {100, 6, kTop + 0.2f}, {kWine});
    for (const float x : {-22.0f, -7.0f, 7.0f, 22.0f}) {
        // A goblet is two round pieces end to end: a foot that narrows over 1.4, then a bowl that
        // widens up to 3.8.
        art.round(on(x, 7), 1.2f, on(x, 7) + Place{0, 0, 1.4f}, 0.4f, diorama::kGilt);
        art.round(on(x, 7) + Place{0, 0, 1.4f}, 0.8f, on(x, 7) + Place{0, 0, 3.8f}, 1.6f, diorama::kGilt);
    }
    for (const float x : {-29.6f, -27.0f, -28.2f})
        art.ball(on(x, x < -28 ? 6.0f : 8.0f) + Place{0, 0, 1}, {2.4f, 1.5f, 1.5f}, {{0xf8cc84, 0xc4843c, 0x5c3414}});
    room::letter(art, on(-14, 6), -10);
    room::scroll(art, on(14, 5), 6);
    // One entry must name std::array, since the loop can't find a type from bare braces alone.
    for (const auto& [x, near, high] : {std::array{27.0f, 6.0f, 2.6f}, {30.4f, 7.0f, 1.6f}, {28.8f, 9.0f, 1.0f}})
        art.round(on(x, near), 1.6f, on(x, near) + Place{0, 0, high}, 1.6f, diorama::kGilt);
    fires.shine({0, 0, 10}, 70, 0xc07840);
    fires.paint(brush, art, 0xa4909c);
}

void honour(Brush& brush) {
    const Stage stage{{50, 47}, 1.4f};
    const outdoors::Air air{0x4a78cc, 0xffe8c0, {50, 20}, 0xfff2c8};
    // Sky, clouds and mountains go straight onto the brush, and the hall is painted over them at
    // the end.
    brush.box({0, 0, 100, 48}).fillDown(air.top, air.horizon);
    outdoors::clouds(brush, {0, 6, 100, 24}, air, 5, 26);
    outdoors::range(brush, {-10, 18, 120, 26}, {13, 0xa8a8d8, 0xe0c4c8});
    Diorama art;
    art.block({0, 30, -2}, {100, 70, 2.1f}, diorama::kMarble);
    // The floor's top is at 0.1, so of the carpet's 0.3 there is 0.2 to be seen.
    art.block({0, 30, 0}, {17, 70, 0.3f}, {kRuby});
    art.block({0, -8, 0}, {100, 3, 7}, diorama::kMarble);
    for (const float x : {-34.0f, -12.0f, 12.0f, 34.0f}) {
        art.block({x, -5, 0}, {8, 8, 4}, diorama::kMarble);
        diorama::column(art, {x, -5, 4}, 2.9f, 60, diorama::kMarble);
        room::hanging(art, {x, -1, 34}, {5, 13}, x < 0 ? kSapphire : kRuby);
    }
    room::show(brush, art, stage, {0xc8c0d8, {{{50, 10}, 60, 0x806840}}});
}

}  // namespace hall
