#include <array>

#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/chapters/ChapterThings.h"
#include "sandbox/painter/chapters/stops/Parts.h"
#include "sandbox/painter/chapters/stops/Stops.h"

using namespace ink;
using namespace diorama;

namespace stops {

namespace {

void bearCave(Diorama& art) {
    constexpr Matter kFur{{0xb07c4c, 0x6c4426, 0x28160c}};
    for (const auto& [foot, size] :
         Sizes{{{-30, -10, 0}, 42}, {{0, -24, 0}, 58}, {{30, -12, 0}, 44}, {{-46, 2, 0}, 24}, {{46, 4, 0}, 22}})
        art.block(foot, {size, 0.8f * size, 1.05f * size}, kCrag, 3 * size, 0.5f, 0.5f);
    archway(art, {0, 4, 0}, 15, 30, kCrag, kHollow);
    // Somebody is at home.
    art.ball({6, 16, 8}, {9, 7, 8}, kFur);
    art.ball({3, 21, 16}, {6, 5, 5.4f}, kFur);
    for (const float x : {-1.6f, 7.6f}) art.ball({x, 20, 21}, {2, 1.6f, 2}, kFur);
    art.ball({2.6f, 25.6f, 14.6f}, {2.8f, 2.2f, 2}, kStraw);
    firs(art, {{{-52, -14, 0}, 26}, {{52, -14, 0}, 30}});
}

/// Whoever rules here now takes something from all who pass.
void tollGate(const architecture::Plot& plot) {
    gatehouse(plot, kWall, kBlueTiles);
    for (const float x : {-12.0f, 12.0f}) plot.post({x, 24, 0}, 1.2f, 9, kTimber);
    plot.plate({0, 24, 7}, architecture::Side::Long, {27, 1.8f, 2}, {kRuby, Kind::Stripes});
    person(plot.art(), plot.at({18, 25, 0}), kSapphire);
}

void quarry(Diorama& art) {
    for (int i = 0; i < 4; ++i) {
        const auto step = static_cast<float>(i);
        art.block({-6 + 3 * step, -6 - 8 * step, 0}, {82 - 14 * step, 14, 12 + 12 * step}, kMarble, -6, 0.96f);
    }
    for (const auto& [foot, size] : Sizes{{{-30, 14, 0}, 13}, {{-14, 20, 0}, 10}, {{-30, 14, 9}, 9}, {{32, 20, 0}, 12}})
        art.block(foot, {1.3f * size, size, 0.75f * size}, kMarble, 4 * size);
    // A crane, with a stone on its rope.
    art.round({16, 14, 0}, 2, {16, 14, 52}, 1.6f, kTimber);
    art.round({16, 14, 46}, 1.6f, {-12, 16, 60}, 1.4f, kTimber);
    art.round({-12, 16, 60}, 0.5f, {-12, 16, 36}, 0.5f, kTimber);
    art.block({-12, 16, 27}, {12, 9, 9}, kMarble, 12);
}

void nest(Diorama& art) {
    constexpr Matter kFeathers{{0xa87c50, 0x5c3c24, 0x20140c}};
    constexpr Matter kWhite{{0xfffaf0, 0xd8d0c4, 0x706860}};
    art.block({0, -6, 0}, {48, 38, 50}, kCrag, 24, 0.5f, 0.5f);
    art.block({-22, 6, 0}, {26, 24, 24}, kCrag, 50, 0.5f, 0.5f);
    art.block({24, 4, 0}, {22, 22, 18}, kCrag, 12, 0.5f, 0.5f);
    art.round({0, -6, 49}, 13, {0, -6, 55}, 18, kStraw);
    art.ball({0, -5, 62}, {6, 6, 9}, kFeathers);
    art.ball({-1, -2, 73}, {4, 4, 4.4f}, kWhite);
    art.round({-4, 0, 73}, 1.6f, {-8, 1, 71}, 0.4f, kGilt);
    // It spreads its wings.
    for (const float side : {-1.0f, 1.0f}) {
        art.board({side * 4, -6, 66}, {side * 20, -8, 80}, {0, 2, 6}, 2, kFeathers);
        art.board({side * 20, -8, 80}, {side * 34, -8, 74}, {0, 2, 5}, 2, kFeathers);
    }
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

std::span<const Thing> listPass() {
    static constexpr std::array<Thing, 10> kStops{
        building::tavern, raised<goatPath>, raised<ropeBridge>, raised<bearCave>, watchFire,
        built<tollGate>,  raised<icyLedge>, raised<quarry>,     raised<nest>,     giantsTable};
    return kStops;
}

}  // namespace stops
