#include <array>

#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/chapters/ChapterThings.h"
#include "sandbox/painter/chapters/stops/Parts.h"
#include "sandbox/painter/chapters/stops/Stops.h"

using namespace ink;
using namespace diorama;

namespace stops {

namespace {

/// A skiff between black reeds.
void blackReeds(Diorama& art) {
    constexpr Matter kStalks{{0x7c8c5c, 0x3c4c34, 0x10180e}};
    hull(art, {25, 8, 7}, 2);
    ring(34, [&](int i, float turn) {
        const float out = 30 + 5 * static_cast<float>(i % 4);
        const Place foot = around(turn, out, 0, 0.55f);
        const float high = 26 + 9 * static_cast<float>(i % 3);
        if (foot.near > 6 && std::abs(foot.x) < 26) return;
        const Place tip = foot + Place{0.08f * foot.x, 0, high};
        art.round(foot, 0.8f, tip, 0.6f, kStalks);
        art.ball(tip, {1.7f, 1.7f, 5}, {kWood});
    });
}

void goat(Diorama& art, Place foot, float side) {
    constexpr Matter kWool{{0xfffaf0, 0xd8d0c4, 0x746c64}};
    const auto at = [&](float x, float near, float up) { return foot + Place{side * x, near, up}; };
    art.ball(at(0, 0, 12), {8, 5, 5.4f}, kWool);
    for (const float x : {-5.0f, 5.0f}) {
        for (const float near : {-2.4f, 2.4f}) art.round(at(x, near, 0), 1, at(x, near, 10), 1.3f, kWool);
    }
    art.round(at(6, 0, 13), 2.6f, at(10, 0, 20), 2.2f, kWool);
    art.ball(at(12, 0, 20.5f), {4, 2.4f, 2.6f}, kWool);
    for (const float near : {-1.4f, 1.4f}) {
        art.round(at(10.5f, near, 22), 0.9f, at(8, near, 27), 0.7f, kTimber);
        art.round(at(8, near, 27), 0.7f, at(4.5f, near, 28), 0.2f, kTimber);
    }
}

void goatPath(Diorama& art) {
    art.block({4, -8, 0}, {62, 34, 22}, kCrag, 12, 0.72f, 0.7f);
    art.block({12, -14, 16}, {36, 22, 20}, kCrag, 40, 0.66f, 0.6f);
    art.block({-34, 8, 0}, {22, 18, 12}, kCrag, 30, 0.6f, 0.6f);
    goat(art, {14, -10, 36}, -1);
    goat(art, {-15, 2, 21}, 1);
    goat(art, {34, 18, 0}, -1);
}

/// It hangs between two rocks.
void ropeBridge(Diorama& art) {
    constexpr int kBoards = 13;
    for (const float side : {-1.0f, 1.0f}) {
        art.block({side * 40, -2, 0}, {24, 28, 30}, kCrag, side * 14, 0.8f, 0.8f);
        for (const float near : {-9.0f, 9.0f})
            art.round({side * 31, near, 26}, 1.6f, {side * 32, near, 46}, 1.5f, kTimber);
    }
    const auto at = [](int board, float near, float up) {
        const float share = 2 * static_cast<float>(board) / kBoards - 1;
        return Place{31 * share, near, 18 + 12 * share * share + up};
    };
    for (int i = 0; i < kBoards; ++i) {
        art.board(at(i, 0, 0), at(i + 1, 0, 0) - Place{0.9f, 0, 0}, {0, 8, 0}, 1.2f, kPlanks);
        for (const float near : {-9.0f, 9.0f}) {
            art.round(at(i, near, 13), 0.6f, at(i + 1, near, 13), 0.6f, {kThatch});
            if (i % 2 == 0) art.round(at(i, near, 0), 0.4f, at(i, near, 13), 0.4f, {kThatch});
        }
    }
}

void watchFire(Brush& brush) {
    Diorama art;
    art.block({0, -4, 0}, {40, 30, 14}, kCrag, 20, 0.8f, 0.8f);
    bastion(art, {0, -4, 10}, 12, 34, kWall);
    art.ball({0, -4, 46}, {9, 9, 4}, kEmbers);
    for (const float x : {-34.0f, -27.0f}) art.round({x, 14, 3}, 3, {x + 2, 2, 3}, 3, kTimber);
    person(art, {26, 18, 0}, kSapphire);
    art.paint(brush, kFoot);
    burn(brush, {0, -4, 46}, 20);
}

void icyLedge(Diorama& art) {
    for (const auto& [foot, size] : Sizes{{{-22, -6, 0}, 38}, {{8, -12, 0}, 50}, {{32, -2, 0}, 28}})
        art.block(foot, {size, 0.7f * size, 0.66f * size}, kCrag, 3 * size, 0.8f, 0.7f);
    for (const auto& [x, high] :
         {std::pair{-30.0f, 34.0f}, {-18.0f, 46.0f}, {-6.0f, 30.0f}, {6.0f, 54.0f}, {20.0f, 40.0f}, {34.0f, 28.0f}})
        art.crystal({x, 12, 0}, {x + 0.12f * x, 14, high}, 5, kPaleIce);
}

/// He eats alone, and a lot: all is too large for anybody else.
void giantsTable(Brush& brush) {
    constexpr Matter kMeat{{0xe08c58, 0x94481f, 0x401808}};
    constexpr Matter kPewter{{0xe4ecf4, 0x98a4b4, 0x3c4654}, Kind::Metal};
    Diorama table;
    for (const float x : {-27.0f, 27.0f}) table.block({x, -2, 0}, {15, 26, 26}, kCrag, x, 0.9f, 0.9f);
    table.block({0, -2, 25}, {88, 40, 7}, kCrag, -3, 0.98f, 0.96f);
    table.round({-8, 4, 32}, 13, {-8, 4, 33.6f}, 15, kPewter);
    table.ball({-9, 3, 38}, {11, 8, 6}, kMeat);
    table.round({-1, 6, 39}, 2.4f, {11, 10, 44}, 1.8f, kBone);
    for (const float near : {8.4f, 11.4f}) table.ball({12, near, 45}, {2.4f, 2, 2.4f}, kBone);
    table.round({24, -4, 32}, 7, {24, -4, 50}, 7.6f, kPlanks);
    table.round({24, -4, 49}, 6.4f, {24, -4, 51}, 7, {kCloth});
    table.round({31, -4, 36}, 1.6f, {36, -4, 41}, 1.6f, kIronwork);
    table.round({36, -4, 41}, 1.6f, {31, -4, 46}, 1.6f, kIronwork);
    for (const auto& [x, up] : {std::pair{-34.0f, 32.0f}, {-30.0f, 32.0f}})
        table.ball({x, 0, up + 3}, {3.4f, 3.4f, 3.2f}, {kRuby});
    // Where he sits, and whom he has asked to dinner.
    table.block({-2, -36, 0}, {44, 12, 62}, kCrag, 2, 0.8f, 0.8f);
    person(table, {-42, 30, 0}, kSapphire);
    table.paint(brush, kFoot);
}

}  // namespace

std::span<const Thing> listForest() {
    static constexpr std::array<Thing, 4> kStops{raised<signpost>, raised<brokenCart>, building::waterMill,
                                                 building::rebelCamp};
    return kStops;
}

std::span<const Thing> listMarsh() {
    static constexpr std::array<Thing, 6> kStops{raised<signpost>,      chapters::ferryHouse,   raised<blackReeds>,
                                                 chapters::lostVillage, chapters::willowCircle, chapters::hut};
    return kStops;
}

std::span<const Thing> listPass() {
    static constexpr std::array<Thing, 10> kStops{
        chapters::inn,      raised<goatPath>, raised<ropeBridge>, chapters::bearCave, watchFire,
        chapters::tollGate, raised<icyLedge>, chapters::quarry,   chapters::nest,     giantsTable};
    return kStops;
}

}  // namespace stops
