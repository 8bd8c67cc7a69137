/*
 * Paints the open country behind a battle from a table of colours, one entry for each kind of
 * ground. A caller looks up a ground by number, puts it into a view with the height of the horizon
 * and the place of the sun, and has it painted. Sky, mountains and soil are laid from back to
 * front, with light added after each, so every layer is lit by the same low sun. Nothing is kept
 * between calls, and the shapes of clouds and mountains follow from the colours of the ground.
 */
#include "sandbox/painter/battle/Battlefields.h"

#include <algorithm>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/outdoors/Outdoors.h"

using namespace ink;

namespace battlefield {

namespace {

// The position in this table is the number of the ground, so a new entry belongs at the end: one
// put in between would move all that follow. Values stand in the order of the fields, and a ground
// without the last one is by day. Changing the far or near colour also changes the shapes of
// clouds or mountains, which take their seed from it.
constexpr Ground kGrounds[] = {
    // A meadow in the evening.
    {{0x1d2448, 0x5b3f6e, 0xf09a55},
     0xffd08a,
     1,
     0xd98a6a,
     {0x8f5a6e, 0x3d3148},
     0xa89a52,
     0x2c3820,
     {0xd6c877, 0x7f8b45, 0x2f3a20}},
    // Ruins by day.
    {{0x2f6fb8, 0x6aa9de, 0xd8eefa},
     0xfff6d0,
     0.8f,
     0xb8cede,
     {0x7f9fba, 0x557f54},
     0xc2cc74,
     0x4f7a34,
     {0xe2e48a, 0x8db04a, 0x3f6428}},
    // Tombs at night.
    {{0x070c1e, 0x142348, 0x33527a},
     0xcfe4ff,
     0.5f,
     0x52719a,
     {0x2a4062, 0x142238},
     0x4a6470,
     0x101c24,
     {0x7f9c9c, 0x39555a, 0x101e24},
     true},
    // A hideout in the woods, early in the morning.
    {{0x2c70a8, 0x80bccc, 0xfff0bc},
     0xfff2b0,
     0.8f,
     0x9cc0a0,
     {0x6c9c8c, 0x33684c},
     0xb0cc5c,
     0x33682c,
     {0xccdc68, 0x68a040, 0x245020}},
    // A den among rocks, in green hills before the evening.
    {{0x2c5088, 0x86a4c0, 0xffe2b0},
     0xffe0a0,
     0.8f,
     0xd0b8a0,
     {0x7c8ca0, 0x46603c},
     0xb8c864,
     0x42702f,
     {0xd8dc7c, 0x7ca040, 0x2c5020}},
    // Ripe corn at noon.
    {{0x2a7cc8, 0x78c2ec, 0xf2f6dc},
     0xfff8d8,
     0.9f,
     0xc6dcae,
     {0x8fb6b8, 0x5c8c4c},
     0xe6cc68,
     0x7e742c,
     {0xf6e08a, 0xc4a444, 0x5c4a18}},
    // A storm comes over the hills, and the sun still shines below its clouds.
    {{0x26345e, 0x6480ac, 0xffe2ac},
     0xffe6a4,
     0.85f,
     0xdccca8,
     {0x7c8cb0, 0x3f6852},
     0xb8cc64,
     0x2b5a25,
     {0xd4e070, 0x6a9c40, 0x245030}},
    // Lord Varn's camp at night: his fires light the clouds.
    {{0x0e1638, 0x30345c, 0xb87058},
     0xffa860,
     0.6f,
     0x80707c,
     {0x4c4864, 0x1c2a2c},
     0x78804c,
     0x1c2a20,
     {0xa4a868, 0x50603a, 0x18241a},
     true},
    // At a river on a fresh morning.
    {{0x3a78c0, 0x8cc4ea, 0xffecc8},
     0xfff4cc,
     0.8f,
     0xbcd4e0,
     {0x88a8cc, 0x4a8460},
     0xa8cc68,
     0x356a34,
     {0xcce87c, 0x68a040, 0x285828}},
    // The snow land, when the sun has just risen.
    {{0x4a6ca8, 0x98b8e0, 0xffdcd0},
     0xfff0e0,
     0.9f,
     0xe4ecf8,
     {0x8ca4cc, 0xd4e0f2},
     0xf0f5fd,
     0x8ca6cc,
     {0xffffff, 0xb4c8e2, 0x6480a8}},
    // The wasteland in the heat.
    {{0x1c84b8, 0x7cccdc, 0xfff2c4},
     0xfff8d0,
     0.9f,
     0xf2d090,
     {0xcc9058, 0xd09c58},
     0xf6dc9c,
     0xb0763a,
     {0xffecb4, 0xd0a058, 0x7c5028}},
};

void sky(Brush& brush, const View& view) {
    const auto& [ground, horizon, sun] = view;
    const float w = brush.width();
    const outdoors::Air air = view.getAir();
    // Two gradients meet at 0.55 of the way down and share the middle colour. Each box is slightly
    // too tall so that no seam shows: with a horizon of 400 the first ends at 221, and the second
    // starts at 220.
    brush.box({0, 0, w, 0.55f * horizon + 1}).fillDown(ground.sky[0], ground.sky[1]);
    brush.box({0, 0.55f * horizon, w, 0.45f * horizon + 2}).fillDown(ground.sky[1], ground.sky[2]);
    if (ground.isNight) {
        // A fixed number, so that the stars stand in the same places each time the picture is
        // painted.
        Dice dice(7);
        for (int i = 0; i < 90; ++i)
            brush.circle({w * dice.share(), 0.8f * horizon * dice.share()}, dice.between(0.7f, 1.8f))
                .fill(0xe8f2ff, dice.between(0.4f, 0.9f));
    }
    // A wide glow for the air around the sun, then a small, whiter one for the sun itself. Veil
    // and clouds come later and so pass in front of it.
    light::glow(brush, air.sun, 0.6f * w, ground.light, 0.7f * ground.brightness);
    light::glow(brush, air.sun, 0.16f * w, mixed(ground.light, 0xffffff, 0.6f), ground.brightness);
    // From 0 to 88, and the same for a ground each time.
    const auto seed = ground.far % 89;
    outdoors::veil(brush, {0, 0, w, 0.95f * horizon}, air, seed);
    outdoors::clouds(brush, {0, 0.4f * horizon, w, 0.42f * horizon}, air, seed, 0.34f * w);
}

/// They leave room for the light.
void mountains(Brush& brush, const View& view) {
    const auto& [ground, horizon, sun] = view;
    const float w = brush.width();
    // Scales the height of the mountains: 0.3 at the sun, rising evenly to 1 at 0.42 of the width
    // to either side. In a picture 1000 wide with the sun at 500, x = 710 gives 0.3 + 0.7 * 0.5 =
    // 0.65.
    const auto valley = [w, middle = view.sun](float x) {
        return 0.3f + 0.7f * std::min(std::abs(x - middle) / (0.42f * w), 1.0f);
    };
    // The range ends 0.01 of the width below the horizon, where the soil covers its foot. Its
    // colours are mixed with that of the lowest sky, which makes it look far away.
    outdoors::range(brush, {0, horizon - 0.26f * w, w, 0.27f * w},
                    {ground.near % 61, mixed(ground.lightOnHills, ground.sky[2], 0.25f),
                     mixed(ground.hills[0], ground.sky[2], 0.3f), valley});
    // Painted over the range, so that the light spills across the mountains as well.
    light::glow(brush, {sun, horizon}, 0.5f * w, ground.light, 0.5f * ground.brightness);
}

}  // namespace

const Ground& groundOf(int number) {
    // Numbers past the end start again: with eleven grounds, 13 gives the same one as 2.
    return kGrounds[static_cast<size_t>(number) % std::size(kGrounds)];
}

outdoors::Air View::getAir() const {
    // The sun stands a little above the horizon: with a horizon of 300 its middle is at 258.
    return {ground.sky[0], ground.sky[2], {sun, 0.86f * horizon}, ground.light};
}

void paint(Brush& brush, const View& view) {
    const auto& [ground, horizon, sun] = view;
    const float w = brush.width();
    const float deep = brush.height() - horizon;
    sky(brush, view);
    mountains(brush, view);
    // The edge of the soil waves by 5 pixels around the horizon. The box for the soil starts 8
    // above it, so the highest wave still fits.
    const auto crest = [w, top = view.horizon](float x) { return top + 5 * std::sin(7 * x / w + 1); };
    outdoors::soil(brush, {0, horizon - 8, w, deep + 8}, {ground.far, ground.near, crest, deep, w / 2});
    // Comes last and lies 10 below the horizon: the sun's light on the ground.
    light::glow(brush, {sun, horizon + 10}, 0.42f * w, ground.light, 0.35f * ground.brightness);
}

}  // namespace battlefield
