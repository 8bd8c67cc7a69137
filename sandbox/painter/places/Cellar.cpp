/*
 * Builds a row of niches full of barrels as one solid model and paints it through a stage, either
 * alone or as the ground for a treasure chest. In the model x runs aside, y towards us and z up.
 * Stones and torches are gathered first and painted together at the end. Glow, shadow and chest
 * are flat, so they must come after that, or the wall would cover them.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/places/Places.h"
#include "sandbox/painter/places/Rooms.h"

namespace place {

namespace {

using diorama::Diorama;
using Corner = diorama::Place;

constexpr diorama::Matter kVaultStones{{0xb8b4c8, 0x747894, 0x2c3048}, diorama::Kind::Stones};
constexpr float kNicheStep = 74;

/// Lies on the ground, with its bottom to us.
void barrel(Diorama& art, Corner foot) {
    constexpr float kThick = 6;
    // The axis lies one radius above the foot, so the barrel touches the ground.
    const Corner middle = foot + Corner{0, 0, kThick};
    art.round(middle - Corner{0, 8, 0}, kThick, middle, kThick, architecture::kOak);
    for (const float near : {-6.0f, -1.6f})
        art.round(middle + Corner{0, near, 0}, kThick + 0.5f, middle + Corner{0, near + 1.2f, 0}, kThick + 0.5f,
                  room::kBars);
}

/// Deep below a round arch, and full.
void niche(Diorama& art, float x) {
    // As wide as the step from niche to niche, so neighbouring walls meet without a gap.
    room::wallAround(art, {{x, -14, 0}, 22, 38}, {kNicheStep, 10, 110}, kVaultStones, architecture::kFoundation);
    for (const float aside : {-13.0f, 0.5f, 14.0f}) barrel(art, {x + aside, -24, 0});
    // These rest over the gaps of the row below: the middle between -13 and 0.5 is -6.25.
    for (const float aside : {-6.3f, 7.3f}) barrel(art, {x + aside, -24, 11});
    barrel(art, {x + 0.5f, -24, 22});
}

}  // namespace

void cellar(Brush& brush) {
    const room::Stage stage{{backdrop::kMiddle, 84}, 1};
    Diorama art;
    room::Fires fires(stage);
    art.block({70, 10, -2}, {700, 100, 2}, room::kPavement);
    art.block({70, -40, 0}, {700, 4, 110}, kVaultStones);
    for (int i = -2; i <= 3; ++i) {
        const float x = kNicheStep * static_cast<float>(i);
        niche(art, x);
        // Half a step further on is the pier between two niches.
        fires.torch(art, {x + kNicheStep / 2, -8, 38});
    }
    fires.shine({0, 10, 4}, 46, 0xc89048);
    fires.paint(brush, art, 0x706c98);
}

void hiddenTreasure(Brush& brush) {
    using namespace backdrop;
    cellar(brush);
    constexpr float kFloor = 92;
    glow(brush, {kMiddle, 70}, 50, 0xffc070, 0.5f);
    brush.ellipse({kMiddle, kFloor - 5}, 58, 12).fillOut(0xffb050, 0xffb050, 0.4f, 0);
    brush.soft(2, [&] { brush.ellipse({kMiddle + 2, kFloor - 4}, 27, 5).fill(0x08040c, 0.75f); });
    // Two torches shine on it from both sides.
    brush.lit(
        [&] {
            stand(brush, {kMiddle, kFloor}, 50, [&] { carving::treasureChest(brush); });
        },
        [&] {
            brush.box({kMiddle - 40, 30, 80, 70}).fillAlong({0, 50}, 0xff9040, {0, kFloor}, 0x1c0c20, 0.12f, 0.5f);
            for (const float side : {-1.0f, 1.0f}) brush.gleam({side, -0.4f}, 0xffb860, 0.8f);
        });
}

}  // namespace place
