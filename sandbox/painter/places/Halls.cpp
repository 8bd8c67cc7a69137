/*
 * Paints smaller scenes: a fireplace, a laid table, a hall of columns, a letter on a desk, and
 * niches with chests. Each fills a diorama from the ground up and paints it once through a stage
 * of its own. Lights must be added before that paint, and flat pictures such as the chests come
 * after it. Nothing is kept from one call to the next.
 */
#include "sandbox/painter/places/Halls.h"

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/places/Rooms.h"

using namespace ink;
using diorama::Diorama;
using diorama::Place;
using room::Fires;
using room::Stage;

namespace hall {

void hearth(Brush& brush) {
    const Stage stage{{50, 92}, 1.4f};
    // The day looks in from both sides.
    brush.box({0, 30, 100, 50}).fillDown(0x5c9ae0, 0xffeccc);
    Diorama art;
    Fires fires(stage);
    art.block({0, 30, -2}, {100, 80, 2.1f}, architecture::kOak);
    for (const float side : {-1.0f, 1.0f}) {
        const float x = side * 29;
        room::wallAround(art, {{x, -6, 17}, 5.4f, 20}, {20, 5, 120}, architecture::kLimestone,
                         architecture::kFoundation);
        art.block({x, -5.6f, 17}, {0.8f, 1, 26}, architecture::kFoundation);
        art.block({x, -5.6f, 32}, {11, 1, 0.8f}, architecture::kFoundation);
        // Down to the windows, wherever the wall is cut off.
        room::hanging(art, {side * 29, -3, 84}, {11, 29}, kSapphire);
    }
    art.block({0, -5, 0}, {39, 3, 120}, architecture::kLimestone);
    room::wallAround(art, {{0, 1, 0}, 14, 21}, {38, 9, 44}, architecture::kLimestone, architecture::kFoundation);
    art.block({0, 1, 44}, {42, 12, 3}, architecture::kFoundation);
    // Stands on the mantel at 47 and ends at 119, just below the 120 of the wall behind.
    art.block({0, -1, 47}, {34, 8, 72}, architecture::kLimestone, 0, 0.6f);
    // Two small flames at the sides; the large one burns between them and 3 nearer to us.
    for (const float x : {-8.0f, 8.0f}) fires.add({x, 1, 4}, 8, 20);
    fires.add({0, 4, 4}, 12, 76);
    fires.paint(brush, art, 0xc4b8b4);
}

void table(Brush& brush) {
    constexpr float kTop = 8;
    const Stage stage{{50, 12.4f}, 1.4f};
    Diorama art;
    Fires fires(stage);
    const auto on = [](float x, float near) { return Place{x, near, kTop}; };
    art.block({0, 6, 0}, {100, 13, kTop}, architecture::kOak);
    art.block({0, 6, 0}, {100, 6, kTop + 0.2f}, {kWine});
    for (const float x : {-22.0f, -7.0f, 7.0f, 22.0f}) {
        // A cup in two parts: the foot narrows up to 1.4, and from there the bowl widens up to
        // 3.8.
        art.round(on(x, 7), 1.2f, on(x, 7) + Place{0, 0, 1.4f}, 0.4f, diorama::kGilt);
        art.round(on(x, 7) + Place{0, 0, 1.4f}, 0.8f, on(x, 7) + Place{0, 0, 3.8f}, 1.6f, diorama::kGilt);
    }
    room::loaf(art, on(-29, 7), 12);
    room::letter(art, on(-14, 6), -10);
    room::scroll(art, on(14, 5), 6);
    // Three piles of coins, each with its place and height. The type named in the first entry
    // holds for the others too.
    for (const auto& [x, near, high] : {std::array{27.0f, 6.0f, 2.6f}, {30.4f, 7.0f, 1.6f}, {28.8f, 9.0f, 1.0f}})
        art.round(on(x, near), 1.6f, on(x, near) + Place{0, 0, high}, 1.6f, diorama::kGilt);
    fires.shine({0, 0, 10}, 70, 0xc07840);
    fires.paint(brush, art, 0xa4909c);
}

void honour(Brush& brush) {
    const Stage stage{{50, 47}, 1.4f};
    Diorama art;
    Fires fires(stage);
    art.block({0, 30, -2}, {100, 70, 2.1f}, diorama::kMarble);
    art.block({0, 30, 0}, {17, 70, 0.3f}, {kRuby});
    art.block({0, -12, 0}, {110, 3, 80}, room::kNightStones);
    for (const float x : {-34.0f, -11.0f, 11.0f, 34.0f}) {
        art.block({x, -6, 0}, {8, 8, 4}, diorama::kMarble);
        diorama::column(art, {x, -6, 4}, 2.9f, 70, diorama::kMarble);
    }
    // Midway between the columns at 11 and 34.
    for (const float x : {-22.5f, 22.5f}) room::hanging(art, {x, -9, 44}, {11, 26}, x < 0 ? kSapphire : kRuby);
    fires.shine({0, 0, 26}, 58, 0xd08c50);
    fires.paint(brush, art, 0x6c6490);
}

void writingDesk(Brush& brush) {
    const Stage stage{{41, 20}, 1.25f};
    Diorama art;
    art.block({10, 90, -3}, {130, 250, 3.1f}, architecture::kOak);
    // The letter, and its seal.
    constexpr diorama::Matter kSheet{{0xfff6dc, 0xf0dcb0, 0x8a6c48}};
    // A second sheet, moved by 1 and slightly turned. It ends at 0.3, below the 0.7 of the letter,
    // so only its edges peep out.
    art.block({1, 1, 0}, {40, 42, 0.3f}, kSheet, -3);
    art.block({0, 0, 0}, {40, 42, 0.7f}, kSheet);
    diorama::ring(9, [&](int i, float turn) {
        // Blobs of three sizes in turn. The round seal reaches 3.7 and covers their middles at
        // 3.2, so just their outer parts show, like wax that was pressed aside.
        const float size = 1.3f + 0.4f * static_cast<float>(i % 3);
        art.ball(Place{14, 13, 0.7f} + diorama::around(turn, 3.2f, 0), {size, size, 0.7f}, {kRuby});
    });
    art.round({14, 13, 0.7f}, 3.7f, {14, 13, 1.5f}, 3.4f, {kRuby});
    art.block({14, 13.4f, 1.5f}, {3.6f, 1, 0.5f}, diorama::kGilt);
    for (const float x : {-1.5f, 0.0f, 1.5f})
        art.round({14 + x, 13, 1.7f}, 0.6f, {14 + 1.2f * x, 11, 1.7f}, 0.3f, diorama::kGilt);
    room::book(art, {-26.6f, 3, 0}, 12, kWine);
    room::book(art, {-26.6f, 3, 2.6f}, -8, kEmerald);
    room::book(art, {-26, 19, 0}, -10, kSapphire);
    // The last coin lies at 0.6, the thickness of one coin, across the two at 25 and 28.
    for (const Place at : {Place{26, -10, 0}, Place{25, 18, 0}, Place{28, 22, 0}, Place{26, 19, 0.6f}})
        art.round(at, 1.9f, at + Place{0, 0, 0.6f}, 1.9f, diorama::kGilt);
    // There is no Fires here, so the light is handed over directly, as a point near the upper left
    // of the page.
    room::show(brush, art, stage, {0xb4a4a8, {{{8, 4}, 90, 0x906038}}});
}

void vault(Brush& brush) {
    const Stage stage{{50, 46}, 1.3f};
    Diorama art;
    Fires fires(stage);
    art.block({0, 16, -2}, {100, 90, 2.1f}, room::kNightStones);
    art.block({0, -24, 0}, {100, 3, 70}, room::kNightStones);
    for (const float side : {-1.0f, 1.0f}) {
        // The side walls begin at 11 and the pier between them ends at 11.5, so they overlap and
        // leave no slit.
        room::wallAround(art, {{side * 26, 0, 0}, 11, 15}, {30, 7, 70}, room::kNightStones, architecture::kFoundation);
        fires.torch(art, {side * 9, 3, 20});
        fires.shine({side * 26, 2, 8}, 26, 0xffb858);
    }
    art.block({0, 0, 0}, {23, 7, 70}, room::kNightStones);
    fires.paint(brush, art, 0x80749c);
    // stage.see turns a place in the model into a point of the page. So the flat chests stay in
    // their niches when the stage is moved.
    for (const float side : {-1.0f, 1.0f})
        backdrop::stand(brush, stage.see({side * 28, 12, 0}), 27, [&] { carving::treasureChest(brush); });
}

}  // namespace hall
