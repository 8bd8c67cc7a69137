/*
 * Paints outdoor scenes from back to front and fits them into pictures of different shapes. In
 * openLand the sky, the sun and the clouds come first, then one of three distances, a layer of
 * haze and the nearer hills, so that whatever is nearer covers what was painted before it. Land
 * and woods take their outline from the same Hill, which keeps the trees on the ground. The last
 * three functions take a callback that paints a scene in units of a hundredth of its square; they
 * choose where that square lies and then add a plate or fades around it.
 */
#include <algorithm>
#include <cmath>
#include <iterator>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Surfaces.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Foliage.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/town/Settlement.h"

using namespace ink;
using namespace backdrop;

namespace scenery {

void buildingSite(Brush& brush) {
    // This box runs from -10 to 110 across and from -16 to 104 down, so the scaffold is drawn a
    // fifth larger than the scene and passes beyond its edges.
    brush.within({-10, -16, 120, 120}, [&] { building::scaffold(brush); });
    // Called outside the enlarged box, so the places of the logs, crates and people are in the
    // scene's own units, and they come to lie before the scaffold.
    builders(brush);
}

void builders(Brush& brush) {
    prop::logs(brush, {84, 92});
    prop::crates(brush, {{96, 84}});
    prop::sacks(brush, {{8, 86}, {15, 90}});
    constexpr Hour kHour{0x3a2a4a, 0.06f, 0xfff0c0, -1};
    company(brush, kHour, {{{24, 96}, 21, 6}, {{60, 98}, 22, 0, people::Pose::Stands, true}});
}

namespace {

/// The sun comes over its left shoulder, and lets its other side lie in a cool shade.
void inSunlight(Brush& brush, Point foot, float size, const Ink& hour, const std::function<void()>& paint) {
    // Reaches 0.62 sizes to either side of the foot, 1.12 above it and 0.08 below. With size 92
    // and the foot at 95 that is from about -8 to 102.4. What the callback paints beyond it is cut
    // off by the clipping below.
    const Rect around{foot.x - size * 0.62f, foot.y - size * 1.12f, size * 1.24f, size * 1.2f};
    // Out of reach, the callback isn't called at all, so it must not do anything but paint.
    if (!brush.reaches(around)) return;
    // Its shadow falls away from the sun.
    brush.ellipse(foot + Point{size * 0.12f, -size * 0.05f}, size * 0.66f, size * 0.13f)
        .fillOut(0x0c1420, 0x0c1420, 0.7f, 0);
    brush.box(around).inside([&] {
        // The first wash is a shade that grows from nothing to 0.34 towards the lower right, the
        // second a light that dies away from 0.26 at the upper left. Both are measured in sizes
        // from the foot, so they fit a village of 38 as well as a subject of 92.
        brush.lit(paint, [&] {
            brush.box(around).fillAlong({foot.x - size * 0.1f, foot.y - size * 0.8f}, 0x241c52,
                                        {foot.x + size * 0.5f, foot.y}, 0x241c52, 0, 0.34f);
            brush.box(around).fillAlong({foot.x - size * 0.45f, foot.y - size * 0.9f}, hour.light,
                                        {foot.x, foot.y - size * 0.3f}, 0xffd890, 0.26f, 0);
            brush.gleam({-size * 0.011f, -size * 0.009f}, 0xfff0c4, 0.6f);
        });
    });
}

/// A stretch of land that begins at its crest, which bends a little.
struct Hill {
    float crest;
    float wave;
    float phase;
    /// So far below its crest it is as near as it gets.
    float depth;

    // The long wave repeats after about 203 units and the short one after about 76, so the crest
    // doesn't look regular. Together they leave the crest by at most 1.4 waves. Heights count
    // downwards: a smaller result is a higher hill.
    float at(float x) const { return crest + wave * std::sin(x * 0.031f + phase) + 0.4f * wave * std::sin(x * 0.083f); }
};

void raise(Brush& brush, const Hill& hill, uint32_t far, uint32_t near) {
    // One and a half waves are a little more than the 1.4 by which the crest can rise, so the box
    // doesn't cut off a hilltop. With crest 47 and wave 2.2 the box begins at 43.7, and the land
    // can't rise above 43.92.
    const float top = hill.crest - 1.5f * hill.wave;
    outdoors::soil(brush, {kLeft - 20, top, kRight - kLeft + 40, 130 - top},
                   {far, near, [&](float x) { return hill.at(x); }, hill.depth, kMiddle});
}

/// Groves with clearings between them, so far below the crest of a hill.
void plantWoods(Brush& brush, const Hill& hill, float below, float size, unsigned seed) {
    Dice dice(seed);
    // The dice are thrown before either continue below. A tree that stands in a clearing or out of
    // the brush's reach therefore uses up its throws too, and the trees after it stay where they
    // are, whichever part is painted.
    for (float x = kLeft; x < kRight; x += size * dice.between(0.3f, 0.75f)) {
        const float foot = hill.at(x) + dice.between(0.3f, below);
        const float high = size * dice.between(0.75f, 1.25f);
        // Cutting off the fraction gives 0 to 7: the first six are broad trees, the last two
        // slender ones.
        const int kind = static_cast<int>(dice.between(0, 7.9f));
        // Groves and clearings alternate about every seven tree sizes, which is some 45 units for
        // trees of 6.5. A little more than half of the way is clearing, and the seed shifts where
        // it begins.
        if (std::sin(x * 0.9f / size + static_cast<float>(seed)) < 0.1f) continue;
        const Rect place{x - high / 2, foot - high, high, high};
        if (!brush.reaches(place)) continue;
        brush.ellipse({x + 0.25f * high, foot}, 0.5f * high, 0.12f * high).fillOut(0x14283a, 0x14283a, 0.5f, 0);
        brush.within(place, [&] { kind < 6 ? foliage::broad(brush, kind) : foliage::slender(brush, kind); });
    }
}

/// Ripe corn on the side of a hill, in furrows that run down to us.
void plantField(Brush& brush, const Hill& hill, float x, float width, uint32_t color) {
    // Goes from a place in the field, 0 to 1 across and down, to a point of the scene. The upper
    // edge follows the hill's crest, the lower lies 5 units below it and is half as wide again: a
    // field from 10 to 30 ends between 5 and 35 at its foot.
    const auto at = [&](float along, float down) {
        const float middle = x + width / 2;
        return Point{middle + (along - 0.5f) * width * (1 + 0.5f * down), hill.at(x + along * width) + 0.6f + 5 * down};
    };
    brush.polygon({at(0, 0), at(0.5f, 0), at(1, 0), at(1, 1), at(0.5f, 1), at(0, 1)})
        .fillDown(mixed(color, 0xffffff, 0.25f), color, 0.85f);
    brush
        .gather([&] {
            // Eleven furrows, at 1/12 to 11/12 of the width; the two sides of the field get none.
            for (int i = 1; i < 12; ++i)
                brush.path({at(static_cast<float>(i) / 12, 0), at(static_cast<float>(i) / 12, 1)});
        })
        .line(mixed(color, 0x2c3a1c, 0.5f), 0.35f, 0.6f);
}

constexpr float kWidth = kRight - kLeft;

/// The air of an hour. Whatever lies far away has more of its colour.
struct Haze {
    uint32_t color;

    // The share is the haze's own part: 0.62 on the farthest hill of firs, 0.06 at the near edge
    // of the middle hill.
    uint32_t over(uint32_t thing, float share) const { return mixed(thing, color, share); }
    /// Lies before all that was painted between these heights, thickest in the middle.
    void lay(Brush& brush, float top, float middle, float foot, float most) const {
        // Both boxes have the full strength where they meet, so no seam shows there. The middle
        // must lie between top and foot, or one of the heights would be negative.
        brush.box({kLeft, top, kWidth, middle - top}).fillAlong({0, top}, color, {0, middle}, color, 0, most);
        brush.box({kLeft, middle, kWidth, foot - middle}).fillAlong({0, middle}, color, {0, foot}, color, most, 0);
    }
};

/// High mountains on both sides of a valley.
void farPeaks(Brush& brush, const Haze& haze, uint32_t green, unsigned seed) {
    // Somewhere from 30 to 109, depending on the seed: with 10 it is 370 % 80 + 30 = 80.
    const float valley = 30 + static_cast<float>(seed * 37 % 80);
    // The function at the end gives 0.4 at the valley, 0.7 at 35 units from it and 1 from 70 units
    // on, which leaves the valley low between its mountains.
    outdoors::range(brush, {kLeft, 30, kWidth, 28},
                    {seed, haze.over(0xe4ebff, 0.3f), haze.over(0x5f86cc, 0.36f),
                     [=](float x) { return 0.4f + 0.6f * std::min(std::abs(x - valley) / 70, 1.0f); }});
    const Hill hill{53.5f, 1.5f, valley, 14};
    raise(brush, hill, haze.over(green, 0.42f), haze.over(green, 0.3f));
    plantWoods(brush, hill, 3, 3.4f, seed + 1);
}

/// Firs on one hill behind the other.
void farWoods(Brush& brush, const Haze& haze, uint32_t green, unsigned seed) {
    outdoors::range(brush, {kLeft, 38, kWidth, 18}, {seed, haze.over(0xb8c8e0, 0.5f), haze.over(0x7c98b8, 0.55f)});
    for (const auto& [crest, share] : {std::pair{47.0f, 0.62f}, {51.0f, 0.46f}, {55.5f, 0.32f}}) {
        // The crest is part of the phase, so the three hills don't run parallel to each other.
        const Hill hill{crest, 2.2f, crest + static_cast<float>(seed), 14};
        raise(brush, hill, haze.over(green, share + 0.1f), haze.over(green, share));
        // Nearer firs are higher and less hazy: the share 0.62 gives a height of 4.28, the share
        // 0.32 one of 6.08. The crest is added to the seed so that each row of firs has a seed of
        // its own.
        outdoors::wood(brush, {kLeft, crest, kWidth, 5},
                       {.seed = seed + static_cast<unsigned>(crest),
                        .light = haze.over(0x8cae60, 0.7f * share),
                        .dark = haze.over(0x24503c, 0.7f * share),
                        .haze = haze.color,
                        .high = 8 - 6 * share,
                        .count = 320,
                        .areFirs = true});
    }
}

/// A bay between two capes.
void farSea(Brush& brush, const Haze& haze, const outdoors::Air& air, unsigned seed) {
    const float bay = 50 + static_cast<float>(seed * 37 % 60);
    outdoors::water(brush, {kLeft, 48, kWidth, 15}, air, haze.over(0x1c5c9c, 0.2f));
    // Painted after the water, which it covers where there is land. The function is 0 within 26
    // units of the bay's middle, which leaves the sea open, and reaches 0.9 at 86 units.
    outdoors::range(brush, {kLeft, 28, kWidth, 21.5f},
                    {seed, haze.over(0xd0dcf0, 0.45f), haze.over(0x86a0c4, 0.55f),
                     [=](float x) { return 0.9f * std::clamp((std::abs(x - bay) - 26) / 60, 0.0f, 1.0f); }});
}

}  // namespace

void openLand(Brush& brush, const Ink& hour, int number) {
    const unsigned seed = hour.middle % 97 + 7 * static_cast<unsigned>(number);
    Dice dice(seed);
    // Throws in braces are evaluated from left to right. The hills further down draw on the same
    // dice, so one more throw here would change their shapes too.
    const Point sun{dice.between(18, 46), dice.between(10, 24)};
    const uint32_t above = mixed(hour.middle, 0x0c2c9a, 0.3f);
    // Goes down to 70, well behind the middle hill with its crest at 59, so that no gap opens
    // between sky and land.
    brush.box({kLeft, 0, kWidth, 70}).fillDown(above, hour.light);
    glow(brush, sun, 84, 0xfff8e4, 0.5f);
    glow(brush, sun, 26, 0xfffbe8, 0.9f);
    clouds(brush, seed, hour.light, hour.middle);
    const Haze haze{mixed(hour.light, 0xffffff, 0.2f)};
    const uint32_t green = hour.dark;
    // A negative number that isn't a multiple of 3 has a negative remainder and gets the sea: 4
    // gives the peaks, -4 the bay.
    switch (number % 3) {
        case 0:
            farWoods(brush, haze, green, seed);
            break;
        case 1:
            farPeaks(brush, haze, green, seed);
            break;
        default:
            farSea(brush, haze, {above, hour.light, sun, 0xffe9a8}, seed);
    }
    // Must come after the distance and before the middle hill, which would otherwise vanish in the
    // haze as well.
    haze.lay(brush, 40, 55, 63, 0.3f);
    const Hill middle{59, dice.between(1.4f, 2.6f), dice.between(0, 6), 20};
    raise(brush, middle, haze.over(green, 0.2f), haze.over(green, 0.06f));
    for (const float x : scattered(seed, 40, 90))
        plantField(brush, middle, x, dice.between(16, 30), haze.over(dice.share() < 0.6f ? 0xe0b450 : 0x94a83c, 0.2f));
    plantWoods(brush, middle, 7, 6.5f, seed + 2);
    haze.lay(brush, 52, 61, 68, 0.1f);
    // The nearest land gets no haze. It is as near as it gets at 68 + 34 = 102, just below the
    // scene's lower edge.
    raise(brush, {68, 1.6f, dice.between(0, 6), 34}, mixed(green, 0xd0e060, 0.3f), mixed(green, 0x14501c, 0.3f));
}

// The outline goes along the upper side of the road to its far end on the right and comes back
// along the lower side. It is 50 units wide at the foot of the scene and shrinks to a few at the
// far end.
void road(Brush& brush, uint32_t near, uint32_t far) {
    brush.soft(1.2f, [&] {
        brush
            .curve({{-24, 108},
                    {4, 96},
                    {36, 88},
                    {66, 82},
                    {96, 76},
                    {118, 70.5f},
                    {122, 71},
                    {106, 78},
                    {82, 88},
                    {50, 96},
                    {26, 108}})
            .fillDown(near, far, 0.9f);
    });
}

void atEyeLevel(Brush& brush, const std::function<void()>& paint) {
    // One unit above the crest of the middle hill in openLand, which is 59. If one moves without
    // the other, the subject no longer fits the land it stands in.
    constexpr float kHorizon = 58;
    constexpr float kFar = 170;
    brush.seenFrom({{kMiddle, kHorizon}, kFar}, paint);
}

void settle(Brush& brush, const std::function<void(Brush&)>& subject, const Ink& hour) {
    constexpr float kSize = 92;
    atEyeLevel(brush, [&] {
        // Light and subject get the same foot and size; if they differed, the shadow and the
        // clipping would miss what is painted.
        inSunlight(brush, {kMiddle, 95}, kSize, hour, [&] {
            stand(brush, {kMiddle, 95}, kSize, [&] { subject(brush); });
        });
    });
}

void country(Brush& brush, void (*subject)(Brush&), const Ink& hour, int number) {
    openLand(brush, hour, number);
    road(brush, mixed(0xe4c894, hour.light, 0.25f), mixed(0xa88450, hour.dark, 0.25f));
    // Old trees stand on both sides.
    constexpr std::tuple<float, float, float> kTrees[] = {{-16, 82, 24}, {-2, 78, 17}, {148, 80, 20}, {166, 84, 26}};
    // The trees' kinds are counted up from here, so a negative number begins with its magnitude:
    // -3 with 3.
    int kind = std::abs(number);
    for (const auto& [x, foot, high] : kTrees) stand(brush, {x, foot}, high, [&] { foliage::broad(brush, kind++); });
    // The test has to come before settle, whose parameter is a std::function: a null pointer would
    // become an empty one, and calling that throws. Without a subject a smaller village stands
    // further back.
    if (subject != nullptr) return settle(brush, subject, hour);
    atEyeLevel(brush, [&] {
        inSunlight(brush, {kMiddle, 80}, 38, hour, [&] {
            stand(brush, {kMiddle, 80}, 38, [&] { building::village(brush); });
        });
    });
}

namespace {

/// Of parchment. Its shadow falls on the scene.
void plate(Brush& brush, const settlement::Line& outline) {
    // The brush keeps the outline, and the fill and both lines below work on it. The wide dark
    // line comes first, so that the narrower one on top leaves a dark rim on either side.
    brush.polygon(outline).shadow(7, 0.35f);
    brush.fillDown(kPaper.light, mixed(kPaper.light, kPaper.middle, 0.6f));
    brush.line(kBronze.dark, 2.4f, 0.7f).line(kBronze.middle, 1.2f);
}

void plateForTexts(Brush& brush) {
    const float w = brush.width();
    const float h = brush.height();
    settlement::Line outline{{w, 0}, {w, h}};
    // Towards the scene it swings out like a sail.
    constexpr int kPieces = 16;
    // Seventeen points with both ends, from the foot up to the top. The edge begins at 0.428 of
    // the width and ends at 0.453, but half way up it swings out to 0.4185.
    for (int i = 0; i <= kPieces; ++i) {
        const float up = static_cast<float>(i) / kPieces;
        const float swing = 0.022f * std::sin(3.14159f * up);
        outline.push_back({w * (0.428f + 0.025f * up - swing), h * (1 - up)});
    }
    plate(brush, outline);
}

/// Across the foot of a tall scene, a little higher in its middle.
void plateAtFoot(Brush& brush) {
    const float w = brush.width();
    const float top = brush.height() - w * 0.206f;
    settlement::Line outline{{w, brush.height()}, {0, brush.height()}};
    constexpr int kPieces = 16;
    for (int i = 0; i <= kPieces; ++i) {
        const float along = static_cast<float>(i) / kPieces;
        outline.push_back({w * along, top - w * 0.022f * std::sin(3.14159f * along)});
    }
    plate(brush, outline);
}

/// In a window it hangs from the title and reaches from side to side.
void joined(Brush& brush, const std::function<void()>& paint) {
    const float w = brush.width();
    const float h = brush.height();
    brush.box(brush.all());
    brush.inside(paint);
    brush.box({0, 0, w, 8}).fillDown(0, 0, 0.22f);
    brush.box({0, h - 5, w, 5}).shade(kGold, 1);
}

/// Within a thin frame.
void framed(Brush& brush, const std::function<void()>& paint) {
    constexpr Size kOfWindow{690, 216};
    // Compared exactly: a picture of 690 by 217 already gets the thin frame.
    if (brush.width() == kOfWindow.width && brush.height() == kOfWindow.height) return joined(brush, paint);
    const Rect frame{3, 3, brush.width() - 6, brush.height() - 6};
    constexpr float kCorner = 10;
    brush.box(frame, kCorner);
    // The hollow is painted after the scene and within the clipping, so its shade lies on the
    // scene. The inlay follows outside of it and isn't cut off at the corners.
    brush.inside([&] {
        paint();
        brush.box(frame, kCorner).hollow(9, 0.45f);
    });
    surface::inlay(brush, frame, kCorner);
}

}  // namespace

void vista(Brush& brush, const std::function<void()>& paint) {
    const float w = brush.width();
    const float h = brush.height();
    // A tall one has its plate below.
    const bool isTall = h > w * 0.55f;
    const float middle = w * (isTall ? 0.5f : 0.225f);
    // The plate at the foot begins 0.206 widths above the lower edge, while the scene ends 0.19
    // above it. They overlap by 0.016 widths, so no bare strip shows between them.
    const float size = isTall ? h - w * 0.19f : h;
    framed(brush, [&] {
        // The land ends somewhere below the upper edge of such a plate.
        if (isTall) brush.box(brush.all()).fill(kPaper.middle);
        // Puts the scene's own middle on the chosen one. A picture of 690 by 216 is a wide one:
        // its scene is 216 pixels square around 155, left of the plate, which begins near 289.
        brush.within({middle - size * kMiddle / 100, 0, size, size}, paint);
        isTall ? plateAtFoot(brush) : plateForTexts(brush);
    });
}

void foot(Brush& brush, const std::function<void()>& paint) {
    constexpr float kLeastScene = 200;
    constexpr float kTall = 400;
    const float w = brush.width();
    const float h = brush.height();
    // Of a low one only the upper part is missing, where it would fade.
    const float size = std::max(h, kLeastScene);
    // The second value puts the scene's left end exactly on the picture's edge. Taking the smaller
    // of both keeps a wide picture from showing a bare strip at its left.
    const float left = std::min(w / 2 - size * kMiddle / 100, -size * kLeft / 100);
    // The square stands on the lower edge. At a height of 120 it is 200 high and begins at -80, so
    // the upper 40 of its 100 units are missing.
    brush.within({left, h - size, size, size}, paint);
    // Both fades run from the inside to an edge. At a height of 120 the upper one takes 26 pixels;
    // from 400 on its share is smaller, so that a tall scene doesn't lose too much.
    brush.fade(h * (h < kTall ? 0.22f : 0.15f), 0);
    brush.fade(h * 0.92f - 8, h);
}

void parade(Brush& brush, int band, const std::function<void()>& paint) {
    const float w = brush.width();
    const float h = brush.height();
    // A square as high as the picture, with the scene's middle at 0.36 of the width. The plate
    // comes afterwards and lies over its upper part.
    brush.within({w * 0.36f - h * kMiddle / 100, 0, h, h}, paint);
    const Rect plate{w * 0.02f, 13, w * 0.96f, static_cast<float>(band)};
    brush.box(plate, 8).fill(kPaper.light, 0.92f).line(kBronze.middle, 1.6f);
    surface::keepStraight(brush, plate);
}

}  // namespace scenery
