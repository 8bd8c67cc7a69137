#include "sandbox/painter/battle/FieldThings.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/DioramaParts.h"

using diorama::Diorama;
using diorama::Matter;

namespace field {

namespace {

/// Its foot is in the middle of the picture's, and a unit of it so many pixels long.
void stand(Brush& brush, const Diorama& art, float unit, float foot = 0.94f) {
    const Rect seen{-0.5f * brush.width() / unit, -foot * brush.height() / unit, brush.width() / unit,
                    brush.height() / unit};
    brush.box(brush.all()).print(art.drawAlone(seen, unit * brush.pixels()), brush.all());
}

constexpr Matter kRoughStone{{0xe0d2bc, 0x968674, 0x3a322e}, diorama::Kind::Rock};

}  // namespace

void column(Brush& brush, int drums) {
    constexpr float kDrum = 15;
    Diorama art;
    art.lookDown(16);
    art.round({0, 0, 0}, 17, {0, 0, 4}, 16, diorama::kMarble);
    const float top = 4 + kDrum * static_cast<float>(drums);
    for (float up = 4; up < top; up += kDrum) {
        art.round({0, 0, up}, 13.6f, {0, 0, up + 0.9f * kDrum}, 13.2f, diorama::kPlaster);
        art.round({0, 0, up + 0.9f * kDrum}, 12.8f, {0, 0, up + kDrum}, 12.8f, diorama::kMarble);
    }
    art.round({0, 0, top}, 14.6f, {0, 0, top + 2.4f}, 14.6f, diorama::kMarble);
    // Ivy has climbed it.
    art.crown({-11, 11, 7}, {5, 3, 7}, diorama::kGreens);
    art.crown({7, 12, 14}, {3.6f, 2, 6}, diorama::kGreens);
    const Point foot{brush.width() / 2, 0.94f * brush.height()};
    brush.ellipse(foot + Point{10, 2}, 84, 16).fillOut(0x0c0a18, 0x0c0a18, 0.7f, 0);
    stand(brush, art, 3.9f);
}

void boulder(Brush& brush) {
    Diorama art;
    art.lookDown(16);
    art.ball({0, 0, 20}, {20, 20, 20}, kRoughStone);
    art.ball({-6, 6, 26}, {15, 14, 13}, kRoughStone);
    art.ball({7, 5, 14}, {13.6f, 14, 12}, kRoughStone);
    stand(brush, art, 3.9f, 0.97f);
}

void gravestone(Brush& brush) {
    Diorama art;
    art.lookDown(14);
    art.block({0, 0, 0}, {22, 7, 22}, diorama::kCrag, -8);
    art.ball({0, 0, 22}, {11, 3.4f, 10}, diorama::kCrag);
    art.ball({0, 8, 0}, {19, 9, 5}, {{0x8a7a68, 0x54483c, 0x1e1a1a}});
    stand(brush, art, 3.6f);
}

void log(Brush& brush) {
    constexpr Matter kCut{{0xf4dca8, 0xc8a468, 0x6c4c28}};
    Diorama art;
    art.lookDown(12);
    art.round({-34, 0, 9}, 9, {33, 0, 9}, 8.4f, diorama::kTimber);
    art.round({33, 0, 9}, 7.4f, {33.6f, 0, 9}, 7.4f, kCut);
    art.round({6, 4, 12}, 3, {11, 8, 24}, 2, diorama::kTimber);
    stand(brush, art, 3.6f, 0.95f);
}

void beam(Brush& brush) {
    Diorama art;
    art.lookDown(20);
    art.round({-22, 0, 6}, 4.4f, {22, 0, 8}, 4, diorama::kTimber);
    art.round({8, 0, 6.6f}, 4.8f, {11, 0, 6.8f}, 4.8f, {{0x9aa0a8, 0x50565e, 0x1c1e22}, diorama::Kind::Metal});
    stand(brush, art, 3.4f, 0.66f);
}

}  // namespace field
