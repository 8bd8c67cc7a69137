/*
 * Builds the backdrops behind a figure as small models and paints them on a Brush. A room starts
 * with floored(), sets walls, furniture and small goods into that Diorama, and gathers its lights
 * in a Fires made for kStage. Fires::paint comes once both are complete, for it brings the model
 * and its lights to the brush together. The two libraries share study(), and the three halls share
 * hall(), told apart by the colours in a Hall. Places are written as across, towards us and up,
 * with 0 across in the middle.
 */
#include "sandbox/painter/figures/Chambers.h"

#include "sandbox/painter/Glow.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/places/Halls.h"

using namespace ink;
using diorama::Diorama;
using diorama::Kind;
using diorama::Matter;
using diorama::Place;
using room::Fires;
using room::Stage;

namespace chamber {

namespace {

constexpr Stage kStage{{50, 84}, 1.3f};
constexpr float kHigh = 110;
/// Where the back wall's face is.
constexpr float kWall = -6;

/// The floor goes on below the picture.
Diorama floored() {
    Diorama art;
    // It reaches from -2 up to 0.1, so whatever stands at 0 is sunk a little into the floor and
    // shows no gap.
    art.block({0, 40, -2}, {110, 92, 2.1f}, architecture::kOak);
    return art;
}

/// So many things side by side, each with a number of its own.
template <class Put>
void row(float from, float to, float step, const Put& put) {
    int number = 0;
    // Half a step is left free at the start. From -11.5 to 11.5 by 5.8 gives -8.6, -2.8, 3 and
    // 8.8, numbered 0 to 3, as 14.6 is past the end. A stretch of half a step or less stays empty,
    // and step must be above 0 or this doesn't end.
    for (float x = from + step / 2; x < to; x += step) put(x, number++);
}

void beams(Diorama& art) {
    for (const float x : {-38.0f, -19.0f, 0.0f, 19.0f, 38.0f}) art.block({x, 6, 70}, {4, 30, 5}, architecture::kBeam);
    // It ends at 64 + 6 = 70, just where the beams above begin, so they rest on it.
    art.block({0, 8, 64}, {110, 6, 6}, architecture::kBeam);
}

/// Staves between iron hoops.
void barrel(Diorama& art, Place foot, float size) {
    const auto up = [&](float high) { return foot + Place{0, 0, high * size}; };
    // Two blunt cones meet at the belly. With size 7 the radius grows from 5.6 at the floor to 7
    // at a height of 8.4, and shrinks to 5.6 again at 16.8.
    art.round(up(0), 0.8f * size, up(1.2f), size, architecture::kOak);
    art.round(up(1.2f), size, up(2.4f), 0.8f * size, architecture::kOak);
    // At these heights the staves are between 0.87 and 0.9 of size, so the hoops stand out from
    // them.
    for (const float high : {0.4f, 1.8f}) art.round(up(high), 0.98f * size, up(high + 0.2f), 0.99f * size, room::kBars);
}

void tankard(Diorama& art, Place foot) {
    art.round(foot, 2.1f, foot + Place{0, 0, 5}, 1.8f, diorama::kBrass);
    // The froth is a little broader than the rim, 1.9 against 1.8, and so swells over it.
    art.ball(foot + Place{0, 0, 5}, {1.9f, 1.9f, 1}, diorama::kPlaster);
    art.board(foot + Place{2, 0, 1}, foot + Place{2, 0, 4}, {1.4f, 0, 0}, 0.6f, diorama::kBrass);
}

void flask(Diorama& art, Place foot, const Ink& juice) {
    const Matter glass{juice, Kind::Ice, 0.35f};
    art.ball(foot + Place{0, 0, 2.2f}, {2.3f, 2.3f, 2.3f}, glass);
    // Neck and cork each begin inside what is below them (the cork at 6.2, while the neck ends at
    // 6.4), so that no gap opens between the pieces.
    art.round(foot + Place{0, 0, 3.6f}, 0.9f, foot + Place{0, 0, 6.4f}, 0.7f, glass);
    art.round(foot + Place{0, 0, 6.2f}, 0.8f, foot + Place{0, 0, 7.2f}, 0.9f, architecture::kBeam);
}

/// Boards between two posts, and what stands on each of them.
template <class Fill>
void shelves(Diorama& art, float middle, float broad, const Fill& fill) {
    constexpr float kDeep = 7;
    const float near = kWall + kDeep / 2;
    for (const float side : {-1.0f, 1.0f})
        art.block({middle + side * broad / 2, near, 0}, {1.8f, kDeep, 76}, architecture::kBeam);
    // Boards lie at 8, 21, 34, 47, 60 and 73. The last one closes the top and gets no fill,
    // because it isn't below 70.
    for (float up = 8; up < 74; up += 13) {
        art.block({middle, near, up}, {broad, kDeep, 1.2f}, architecture::kOak);
        // Things stand on the board's upper face, 1.2 above its lower one. Half the breadth less 1
        // keeps them clear of the posts: 25 broad gives 11.5 to either side.
        if (up < 70) fill(Place{middle, near + 1, up + 1.2f}, 0.5f * broad - 1);
    }
}

void study(Diorama& art) {
    // Its middle is 2 behind kWall and it is 4 deep, so its face is at kWall, where the shelves
    // begin.
    art.block({0, kWall - 2, 0}, {110, 4, kHigh}, architecture::kOak);
    for (const float side : {-1.0f, 1.0f})
        shelves(art, side * 27, 25, [&](Place middle, float half) { room::books(art, middle, half); });
    beams(art);
}

/// What hangs below the ceiling to dry.
void bundle(Diorama& art, Place top, const Matter& leaves) {
    art.round(top, 0.3f, top - Place{0, 0, 5}, 0.5f, diorama::kTimber);
    art.crown(top - Place{0, 0, 9}, {2.6f, 2.2f, 5}, leaves);
}

/// A hall whose light falls in by its windows.
struct Hall {
    // The sky colours fill the picture behind the room, dusk goes to Fires::paint, and light
    // serves both the shine at the windows and the rays.
    uint32_t sky;
    uint32_t horizon;
    Matter stones;
    Matter columns;
    Ink cloth;
    uint32_t dusk;
    uint32_t light;
};

void hall(Brush& brush, const Hall& own) {
    // The sky has to be there before the room is painted, or it would cover the walls instead of
    // showing through their windows.
    brush.box({-5, -20, 110, 110}).fillDown(own.sky, own.horizon);
    Diorama art = floored();
    Fires fires(kStage);
    for (const float side : {-1.0f, 1.0f}) {
        const float x = side * 24;
        room::wallAround(art, {{x, kWall - 2, 16}, 7.4f, 34}, {24, 4, kHigh}, own.stones, own.columns);
        for (const float up : {26.0f, 36.0f, 46.0f}) art.block({x, kWall - 1, up}, {15, 0.8f, 0.7f}, room::kBars);
        art.block({x, kWall - 1, 16}, {0.8f, 0.8f, 42}, room::kBars);
        diorama::column(art, {side * 37, 4, 0}, 3.4f, 100, {own.columns.ink});
        fires.shine({x, 0, 40}, 40, own.light);
    }
    // It reaches from -12.5 to 12.5 and the window walls begin at 12, so they overlap by half a
    // unit and no sky shows between them.
    art.block({0, kWall - 2, 0}, {25, 4, kHigh}, own.stones);
    for (const float x : {-11.5f, 11.5f}) room::hanging(art, {x, kWall + 1, 74}, {8, 22}, own.cloth);
    fires.paint(brush, art, own.dusk);
    // Rays go straight onto the brush and not into the model, so they must follow paint to lie
    // over the room.
    light::rays(brush, {22, 6}, own.light, 0.3f);
}

}  // namespace

void forge(Brush& brush) {
    Diorama art = floored();
    Fires fires(kStage);
    hall::hearthInWall(art, fires, {-26, kWall, 16}, 52);
    art.block({26, kWall - 2, 0}, {54, 6, kHigh}, room::kNightStones);
    art.block({27, kWall + 3, 56}, {24, 1.4f, 2}, architecture::kOak);
    // The first pair is written out because the list takes its type from it; the others follow.
    for (const auto& [x, high] : {std::pair{19.0f, 20.0f}, {26.0f, 26.0f}, {33.0f, 17.0f}}) {
        const Place top{x, kWall + 4, 56};
        art.round(top, 0.7f, top - Place{0, 0, high}, 0.8f, architecture::kOak);
        // The head reaches 2 above and 2 below the end of its handle. For the tool at 26, the
        // handle ends at 30 and the head lies between 28 and 32.
        art.block(top - Place{0, 0, high + 2}, {6, 3, 4}, room::kBars);
    }
    fires.paint(brush, art, 0x74688c);
}

void tavern(Brush& brush) {
    Diorama art = floored();
    Fires fires(kStage);
    hall::hearthInWall(art, fires, {-26, kWall, 12}, 52);
    art.block({26, kWall - 2, 0}, {54, 4, kHigh}, architecture::kOak);
    // A post ends the panels beside the chimney.
    art.block({0, kWall + 6, 0}, {5, 5, kHigh}, architecture::kOak);
    shelves(art, 28, 24, [&](Place middle, float half) {
        row(middle.x - half, middle.x + half, 5.6f, [&](float x, int number) {
            // Four places fit on a board, and number 1 stays empty, so the row looks used.
            if (number % 3 != 1) tankard(art, {x, middle.near, middle.up});
        });
    });
    for (const float x : {22.0f, 35.0f}) barrel(art, {x, 8, 0}, 7);
    beams(art);
    // This light has no flame in the model. It must be noted before paint, which is the last step.
    fires.shine({29, 8, 54}, 34, 0xd08840);
    fires.paint(brush, art, 0x84709c);
}

void library(Brush& brush) {
    Diorama art = floored();
    Fires fires(kStage);
    study(art);
    for (const auto& [x, high] : {std::pair{-34.0f, 9.0f}, {-29.0f, 6.0f}, {33.0f, 7.0f}})
        fires.candle(art, {x, 8, 32}, high);
    art.block({0, 8, 30}, {110, 9, 2}, architecture::kOak);
    fires.shine({-24, 8, 44}, 58, 0xe09040);
    fires.paint(brush, art, 0x706484);
}

void burningLibrary(Brush& brush) {
    Diorama art = floored();
    Fires fires(kStage);
    study(art);
    // Pairs of place and width: the fires stand in two groups, left and right, and leave the
    // middle free.
    for (const auto& [x, width] : {std::pair{-37.0f, 17.0f}, {-25.0f, 12.0f}, {26.0f, 12.0f}, {38.0f, 18.0f}})
        fires.add({x, 8, 12}, width, 50);
    fires.paint(brush, art, 0x7c4850);
}

void stillRoom(Brush& brush) {
    Diorama art = floored();
    Fires fires(kStage);
    art.block({0, kWall - 2, 0}, {110, 4, kHigh}, diorama::kPlaster);
    constexpr std::array kJuices{kEmerald, kTurquoise, kAmber, kRuby, kLeaf};
    for (const float side : {-1.0f, 1.0f})
        shelves(art, side * 27, 25, [&](Place middle, float half) {
            row(middle.x - half, middle.x + half, 5.8f, [&](float x, int number) {
                // Mixes place, board and side into a number that is the same at every painting.
                // The lowest board on the left has 9.2 - 1, cut to 8, so its flasks get 8, 11, 14
                // and 17: 11 leaves a gap, the others take colours 3, 4 and 2. As 3 and 4 share no
                // factor, four places in a row have exactly one gap. The sum is never negative
                // here, which the cast needs.
                const auto any = static_cast<size_t>(3 * number + static_cast<int>(middle.up + side));
                if (any % 4 != 3) flask(art, {x, middle.near, middle.up}, kJuices[any % kJuices.size()]);
            });
        });
    beams(art);
    // Ten bundles, from -34.2 to 34.2, in two greens by turns.
    row(-38, 38, 7.6f, [&](float x, int number) {
        bundle(art, {x, 12, 66}, number % 2 == 0 ? diorama::kGreens : architecture::kHedge);
    });
    fires.shine({-24, 8, 50}, 64, 0xd8c070);
    fires.paint(brush, art, 0x7c8c7c);
}

void goldenCourt(Brush& brush) {
    // Named fields must keep the order in which Hall declares them.
    hall(brush, {.sky = 0xb8e0b0,
                 .horizon = 0xfff4b8,
                 .stones = {{0x9cc4a4, 0x5c8c74, 0x1c3c34}, Kind::Stones},
                 .columns = {{0xfff0b8, 0xd0b468, 0x5c5028}, Kind::Stones},
                 .cloth = kSidrath,
                 .dusk = 0x88a08c,
                 .light = 0xc8c070});
}

void moonlitHall(Brush& brush) {
    // Stones and columns are those of throneHall; sky, cloth, dusk and light make the difference.
    hall(brush, {.sky = 0x2c4c9c,
                 .horizon = 0xb0ccf8,
                 .stones = room::kNightStones,
                 .columns = architecture::kFoundation,
                 .cloth = kNavy,
                 .dusk = 0x5c6ca8,
                 .light = 0x6c90d8});
}

void throneHall(Brush& brush) {
    hall(brush, {.sky = 0xb05c68,
                 .horizon = 0xffd890,
                 .stones = room::kNightStones,
                 .columns = architecture::kFoundation,
                 .cloth = kRuby,
                 .dusk = 0x84687c,
                 .light = 0xe09850});
}

}  // namespace chamber
