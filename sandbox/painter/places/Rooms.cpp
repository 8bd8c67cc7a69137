/*
 * Turns small scenes of solid pieces into lit pictures. Helpers add walls, books, food and cloth
 * to a Diorama, which show draws as a Grain, tints dot by dot with dusk and lamps, and prints
 * through the brush. Fires gathers lamps and flames while torches and candles are being built; its
 * paint hands the lamps to show and then draws the flames on top. So pieces and fires have to be
 * added before paint is called, and a sky from daylight belongs on the brush before that.
 */
#include "sandbox/painter/places/Rooms.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Outdoors.h"

using namespace diorama;
using ink::kNavy;
using ink::kRuby;

namespace room {

namespace {

/// Red, green and blue; 1 is as bright as what they fall on is by day.
using Rays = std::array<float, 3>;

// Takes the colour as 0xRRGGBB and ignores higher bits: 0xff9c4a gives about 1, 0.61 and 0.29.
Rays raysOf(uint32_t color) {
    const auto part = [&](int shift) { return static_cast<float>(color >> shift & 0xff) / 255; };
    return {part(16), part(8), part(0)};
}

/// The brightest colours come near white, but stay apart.
float dazzled(float part, float most) {
    // Up to 72% of most a part stays as it is. Above that it bends smoothly towards most without
    // reaching it: with most = 255, a part of 255 becomes about 219.
    const float bright = 0.72f * most;
    if (part <= bright) return part;
    const float over = (part - bright) / (most - bright);
    return bright + (most - bright) * over / (1 + over);
}

// The pixel's alpha is kept and serves as the limit for its colours, which are premultiplied by
// it. No colour can end above the alpha, so none spills into its neighbour's bits either.
uint32_t litBy(uint32_t pixel, const Rays& rays) {
    const uint32_t cover = pixel >> 24;
    uint32_t color = cover << 24;
    for (size_t i = 0; i < rays.size(); ++i) {
        const int shift = 16 - 8 * static_cast<int>(i);
        const float part = static_cast<float>(pixel >> shift & 0xff) * rays[i];
        color |= static_cast<uint32_t>(dazzled(part, static_cast<float>(cover))) << shift;
    }
    return color;
}

// The area is where the picture will lie on the brush, in the same units as the lamps' places and
// reach. Dusk is the least light anywhere; lamps add to it and to each other, and dazzled tames
// sums above 1.
void light(Grain& picture, const Rect& area, const Mood& mood) {
    const Rays dusk = raysOf(mood.dusk);
    for (int row = 0; row < picture.height; ++row) {
        const float y = area.y + area.height * static_cast<float>(row) / static_cast<float>(picture.height);
        for (int column = 0; column < picture.width; ++column) {
            uint32_t& pixel = picture.pixels[static_cast<size_t>(row * picture.width + column)];
            // Empty dots stay empty, which also saves the walk through the lamps.
            if (pixel == 0) continue;
            const float x = area.x + area.width * static_cast<float>(column) / static_cast<float>(picture.width);
            Rays rays = dusk;
            for (const Lamp& lamp : mood.lamps) {
                const float far = std::hypot(x - lamp.at.x, y - lamp.at.y) / lamp.reach;
                if (far >= 1) continue;
                // The light falls to nothing at the lamp's reach, so its circle shows no edge: 1.5
                // in the middle, 0.375 halfway, 0 at the rim.
                const float strength = 1.5f * (1 - far) * (1 - far);
                const Rays own = raysOf(lamp.color);
                for (size_t i = 0; i < rays.size(); ++i) rays[i] += strength * own[i];
            }
            pixel = litBy(pixel, rays);
        }
    }
}

constexpr Matter kSheet{{0xfff6dc, 0xe8d2a4, 0x8a6c48}};

}  // namespace

void show(Brush& brush, const Diorama& art, const Stage& stage, const Mood& mood) {
    const Rect sight = brush.sight();
    if (sight.width <= 0 || sight.height <= 0) return;
    // Somewhat soft, for whoever stands before it.
    const float pixels = std::clamp(0.75f * brush.pixels() * stage.size, 0.5f, 9.0f);
    // Parts of a picture meet without a seam.
    const auto dotAt = [&](float at) { return (std::floor(at / stage.size * pixels) - 1) / pixels; };
    // Both corners lie on a grid of dots counted from the stage's foot, not from the sight. At 2
    // dots per unit, 3.3 becomes dot 6, less one for the margin, which is 2.5.
    const Point start{dotAt(sight.x - stage.foot.x), dotAt(sight.y - stage.foot.y)};
    // The 4 dots make up for the one that dotAt takes away and for its rounding down, and leave
    // more than 2 dots beyond the sight.
    const Point end{dotAt(sight.right() - stage.foot.x) + 4 / pixels, dotAt(sight.top() - stage.foot.y) + 4 / pixels};
    Grain picture = art.drawAlone({start.x, start.y, end.x - start.x, end.y - start.y}, pixels);
    // Measured by the picture's real count of dots, so that it's printed at its true scale even if
    // that count was rounded.
    const Rect area{stage.foot.x + start.x * stage.size, stage.foot.y + start.y * stage.size,
                    static_cast<float>(picture.width) / pixels * stage.size,
                    static_cast<float>(picture.height) / pixels * stage.size};
    // Only the picture is lit, before it's printed; what the brush has painted earlier keeps its
    // colours.
    light(picture, area, mood);
    brush.box(area).print(picture, area);
}

// Straight sides carry a half circle. With half 5, height 10 and the foot at 0, the top is 15 in
// the middle and 14 at 3 aside. Beyond the sides the root is held at 0, which gives the height
// where the curve begins.
float Opening::topAt(float x) const {
    const float aside = (x - foot.x) / half;
    return foot.up + height + half * std::sqrt(std::max(1 - aside * aside, 0.0f));
}

// The wall is put together around the hole, as nothing can be cut out of a block. It stands at
// height 0, while way.foot.up is the sill. The size must be wider than the opening and higher than
// its crown.
void wallAround(Diorama& art, const Opening& way, Place size, const Matter& walls, const Matter& trim) {
    const Place foot{way.foot.x, way.foot.near, 0};
    // Half the breadth of the wall on either side: a wall 40 wide with half = 8 leaves 6, so each
    // piece is 12 broad and its middle lies 14 from the opening's.
    const float aside = (size.x / 2 - way.half) / 2;
    const float crown = way.topAt(way.foot.x);
    for (const float side : {-1.0f, 1.0f})
        art.block(foot + Place{side * (way.half + aside), 0, way.foot.up}, {2 * aside, size.near, crown - way.foot.up},
                  walls);
    if (way.foot.up > 0) art.block(foot, {size.x, size.near, way.foot.up}, walls);
    art.block(foot + Place{0, 0, crown}, {size.x, size.near, size.up - crown}, walls);
    // Its round top is cut in many small steps, which the stones around it hide.
    constexpr int kSteps = 9;
    // Strips go from the side to the middle and fill the corners between curve and crown. Each
    // takes its height from the curve at its own middle; with half = 9 the outermost begins about
    // 2.96 above the straight sides. The extra 0.1 runs into the wall above and closes the joint.
    for (int i = 0; i < kSteps; ++i) {
        const float from = way.half * (1 - static_cast<float>(i) / kSteps);
        const float broad = way.half / kSteps;
        const float low = way.topAt(way.foot.x + from - broad / 2);
        for (const float side : {-1.0f, 1.0f})
            art.block({foot.x + side * (from - broad / 2), foot.near, low}, {broad, size.near, crown - low + 0.1f},
                      walls);
    }
    const float front = foot.near + size.near / 2;
    constexpr int kStones = 13;
    // A share of 0 is the right end of the arch, 0.5 its crown and 1 the left end.
    const auto around = [&](float share, float reach) {
        const float angle = std::numbers::pi_v<float> * share;
        return Place{way.foot.x + reach * std::cos(angle), front, way.foot.up + way.height + reach * std::sin(angle)};
    };
    const float thick = 0.24f * way.half;
    for (int i = 0; i < kStones; ++i) {
        const float share = (static_cast<float>(i) + 0.5f) / kStones;
        const float angle = std::numbers::pi_v<float> * share;
        // Half a stone's breadth, taken at the middle of the ring. 0.46 instead of 0.5 leaves a
        // narrow joint between neighbours.
        const float half = 0.46f * std::numbers::pi_v<float> * (way.half + thick / 2) / kStones;
        art.board(around(share, way.half - 0.4f), around(share, way.half + thick * (i % 2 == 0 ? 1.0f : 1.2f)),
                  Place{-std::sin(angle), 0, std::cos(angle)} * half, 1.8f, trim);
    }
    for (const float side : {-1.0f, 1.0f}) {
        int number = 0;
        // Courses repeat every 4.4 but are at most 4.1 high, which leaves joints. The last is cut
        // to fit, and one lower than 1 isn't begun: a height of 10 gives 4.1, 4.1 and 1.2.
        for (float up = 0; up < way.height - 1; up += 4.4f, ++number) {
            const float broad = thick * (number % 2 == 0 ? 1.3f : 0.9f);
            art.block({way.foot.x + side * (way.half + broad / 2 - 0.4f), front, way.foot.up + up},
                      {broad, 1.8f, std::min(4.1f, way.height - up)}, trim);
        }
    }
}

// The place is where the holder meets the wall; the torch stands 3 in front of it. The fire begins
// inside the upper ring, so that it seems to rise out of it.
void Fires::torch(Diorama& art, Place at) {
    art.round(at, 0.7f, at + Place{0, 3, 2}, 0.7f, kBars);
    art.round(at + Place{0, 3, 0}, 0.6f, at + Place{0, 3, 6}, 1.1f, kTimber);
    art.round(at + Place{0, 3, 5}, 1.6f, at + Place{0, 3, 6.4f}, 1.8f, kBars);
    add(at + Place{0, 3, 5.5f}, 5, 52);
}

void Fires::candle(Diorama& art, Place foot, float height) {
    art.round(foot, 1.5f, foot + Place{0, 0, 0.8f}, 1.3f, kBrass);
    art.round(foot, 0.7f, foot + Place{0, 0, height}, 0.7f, {{0xfffaec, 0xf0dcb0, 0xa08050}, Kind::Plain, 0.3f});
    add(foot + Place{0, 0, height - 0.4f}, 1.8f, 26);
}

// The width is in the scene's units and grows with the stage, but the reach is already in the
// brush's units, since light measures it there. The lamp sits one width above the flame's foot, in
// the midst of the fire.
void Fires::add(Place foot, float width, float reach) {
    const Point at = m_oStage.see(foot);
    const float broad = width * m_oStage.size;
    m_vecLamps.push_back({at - Point{0, broad}, reach, 0xff9c4a});
    m_vecFlames.push_back({at, broad});
}

// Light without a flame of its own, for a source that is drawn by other means or not at all.
void Fires::shine(Place at, float reach, uint32_t color) {
    m_vecLamps.push_back({m_oStage.see(at), reach, color});
}

// Flames are drawn after show, so dusk doesn't darken them and no piece of the scene covers them.
// Nothing is used up, so the same fires can be painted again.
void Fires::paint(Brush& brush, const Diorama& art, uint32_t dusk) const {
    show(brush, art, m_oStage, {dusk, m_vecLamps});
    for (const auto& [foot, width] : m_vecFlames) {
        light::glow(brush, foot - Point{0, width}, 2.6f * width, 0xffb25a, 0.4f);
        light::fire(brush, foot, width, 2.1f * width);
    }
}

// Goes straight onto the brush, so no lamp or dusk changes it. Paint it before the scene whose
// openings look out on it.
void daylight(Brush& brush, float wide, float horizon, Point sun) {
    const outdoors::Air air{0x5c9ae0, 0xffeccc, sun, 0xfff6d8};
    brush.box({0, 0, wide, horizon}).fillDown(air.top, air.horizon);
    outdoors::veil(brush, {0, 0, wide, horizon}, air, 3);
}

void books(Diorama& art, Place middle, float half) {
    constexpr std::array kCovers{ink::kWine, kNavy, ink::kBronze, ink::kLeaf, ink::kAmethyst, ink::kLeather, kRuby};
    constexpr float kDeep = 5;
    // Every trait of a book follows from this number, so a shelf looks the same each time it's
    // drawn, while shelves at other heights or on the other side differ. It grows by 3 per book.
    int any = static_cast<int>(middle.up) + (middle.x > 0 ? 3 : 0);
    for (float x = middle.x - half + 1; x < middle.x + half - 1; any += 3) {
        const float thick = 0.8f + 0.16f * static_cast<float>(any * 3 % 5);
        const Place foot{x + thick, middle.near, middle.up};
        // Moved on before the gap is tested, so that a missing book leaves its full breadth free.
        x += 2 * thick + 0.1f;
        // Somebody reads it.
        if (any % 11 == 4) continue;
        // Age has taken much of their colour.
        const Ink& dyed = kCovers[static_cast<size_t>(any) % kCovers.size()];
        const auto faded = [](uint32_t own, uint32_t leather) { return mixed(own, leather, 0.4f); };
        const Matter cover{{faded(dyed.light, ink::kLeather.light), faded(dyed.middle, ink::kLeather.middle),
                            faded(dyed.dark, ink::kLeather.dark)}};
        // One leans on its neighbour now and then.
        const Place way{any % 11 == 5 ? -1.8f : 0.0f, 0, 6.6f + static_cast<float>(any * 7 % 5) * 0.5f};
        art.board(foot, foot + way, {thick, 0, 0}, kDeep, cover);
        const Place back = foot + Place{0, kDeep / 2, 0};
        // A rounded spine on the front edge follows the same slant; its gilt bands are slightly
        // thicker, or they would vanish inside it.
        art.round(back, thick, back + way, thick, cover);
        for (const float band : {0.14f, 0.74f, 0.86f})
            art.round(back + way * band, 1.08f * thick, back + way * (band + 0.04f), 1.08f * thick, kGilt);
    }
}

// The two folds run from the far corners to a point near the middle, where the seal hides their
// meeting. All offsets are turned with the sheet.
void letter(Diorama& art, Place at, float turn) {
    art.block(at, {9, 6.4f, 0.5f}, kSheet, turn);
    for (const float side : {-1.0f, 1.0f})
        art.board(at + turned({side * 4.4f, -3, 0.5f}, turn), at + turned({0, 0.6f, 0.5f}, turn), {0.14f, 0, 0}, 0.2f,
                  {{0xd8b88c, 0xa88458, 0x6a4a2c}});
    art.ball(at + Place{0, 0, 0.5f} + turned({0, 0.4f, 0}, turn), {1.2f, 1.2f, 0.6f}, {kRuby});
}

void book(Diorama& art, Place at, float turn, const Ink& cloth) {
    art.block(at, {8, 10, 0.5f}, {cloth}, turn);
    // The pages are 0.6 smaller than the covers both ways, so the covers stand out by 0.3 all
    // around.
    art.block(at + Place{0, 0, 0.5f}, {7.4f, 9.4f, 1.6f}, kSheet, turn);
    art.block(at + Place{0, 0, 2.1f}, {8, 10, 0.5f}, {cloth}, turn);
    art.ball(at + Place{0, 0, 2.6f}, {1.6f, 1.6f, 0.3f}, kGilt);
}

void scroll(Diorama& art, Place at, float turn) {
    const Place way = turned({1, 0, 0}, turn);
    // Raised by the roll's own radius, so that it rests on the table. The open sheet reaches a
    // little under it, which leaves no gap.
    const Place middle = at + Place{0, 0, 1.3f};
    art.block(at + turned({0, 3, 0}, turn), {9, 7, 0.3f}, kSheet, turn);
    art.round(middle - way * 5, 1.3f, middle + way * 5, 1.3f, kSheet);
    for (const float end : {-5.0f, 5.0f}) art.ball(middle + way * end, {1.1f, 1.1f, 1.1f}, kGilt);
}

void inkpot(Diorama& art, Place at) {
    art.round(at, 2.6f, at + Place{0, 0, 2.6f}, 1.9f, {kNavy});
    art.round(at + Place{0, 0, 2.6f}, 1.5f, at + Place{0, 0, 3.4f}, 1.7f, kGilt);
    // The feather leans out of it.
    const auto quill = [&](float share) { return at + Place{6 * share * share + share, 0, 3 + 15 * share}; };
    constexpr int kParts = 60;
    for (int i = 0; i < kParts; ++i) {
        const float share = static_cast<float>(i) / kParts;
        const Place way = quill(share + 1.0f / kParts) - quill(share);
        // The bare shaft ends at a quarter. From there the vane swells to 1.6 at a share of about
        // 0.58 and narrows again towards the tip. Dividing by the step's length is needed because
        // the sideways direction below is as long as the step.
        const float broad = share < 0.25f ? 0.2f : 1.6f * std::sin(3.7f * (share - 0.16f)) / std::sqrt(way * way);
        // Each part is a fifth longer than its step, so the bend shows no cracks.
        art.board(quill(share), quill(share) + way * 1.2f, Place{way.up, 0, -way.x} * broad, 0.4f,
                  {{0xffffff, 0xe0e4f0, 0x7c84a0}});
    }
}

void loaf(Diorama& art, Place at, float turn) {
    constexpr Matter kCrust{{0xf4c078, 0xb4702c, 0x5a2c10}};
    constexpr Matter kCrumb{{0xfff0cc, 0xf0d09c, 0xa87840}};
    const Place way = turned({1, 0, 0}, turn);
    for (int i = -2; i <= 2; ++i) {
        const auto step = static_cast<float>(i);
        // Thickest in the middle: 1.2, 1.8, 2, 1.8, 1.2. At 1.3 apart the balls run into each
        // other and make one loaf.
        const float thick = 2 - 0.2f * step * step;
        art.ball(at + way * (1.3f * step) + Place{0, 0, 0.8f * thick}, {thick, thick, 0.9f * thick}, kCrust);
        // It has burst open where the baker has cut it.
        if (std::abs(i) < 2)
            art.ball(at + way * (1.3f * step + 0.6f) + Place{0, 0.3f, 1.5f * thick}, {0.4f, 1.2f, 0.4f}, kCrumb);
    }
}

void roast(Diorama& art, Place at) {
    constexpr Matter kSkin{{0xf8b468, 0xa85420, 0x4a1c0a}};
    constexpr Matter kBone{{0xfff8e8, 0xe8d8bc, 0x8c7c68}};
    art.round(at, 5, at + Place{0, 0, 1}, 7, kGilt);
    // Greens around the rim, set down before the meat, whose body dips slightly into the dish.
    ring(9, [&](int, float turn) {
        art.ball(at + around(turn, 5.6f, 1.4f), {1.3f, 1.1f, 0.7f}, {{0xc4dc70, 0x64943c, 0x244820}});
    });
    art.ball(at + Place{0, 0, 3.6f}, {4.8f, 3.4f, 3}, kSkin);
    for (const float side : {-1.0f, 1.0f}) {
        const Place knee = at + Place{side * 3.2f, 2.4f, 3.4f};
        const Place foot = at + Place{side * 6.6f, 3, 6.4f};
        art.ball(knee, {2, 1.6f, 1.8f}, kSkin);
        // The leg tapers from the thigh to the bone, whose ball closes its thin end.
        art.round(knee, 1.3f, foot, 0.5f, kSkin);
        art.ball(foot, {0.8f, 0.8f, 0.8f}, kBone);
    }
}

void fruits(Diorama& art, Place at, const Matter& fruit) {
    constexpr Matter kLeaf{{0xb8d868, 0x508430, 0x1c3c1c}};
    art.round(at, 2.4f, at + Place{0, 0, 0.8f}, 1.4f, kGilt);
    art.round(at + Place{0, 0, 0.8f}, 2, at + Place{0, 0, 3}, 6, kGilt);
    const auto lay = [&](Place where) {
        art.ball(where, {1.8f, 1.8f, 1.7f}, fruit);
        art.round(where + Place{0, 0, 1.4f}, 0.2f, where + Place{0.5f, 0, 2.6f}, 0.15f, kTimber);
    };
    // Seven fruits around the rim and three above them in the middle. Neighbours are closer than
    // their own breadth, so the heap has no holes.
    ring(7, [&](int, float turn) { lay(at + around(turn, 3.8f, 3.8f)); });
    ring(3, [&](int, float turn) { lay(at + around(turn, 1.7f, 5.8f)); });
    for (const float side : {-1.0f, 1.0f}) art.ball(at + Place{side * 4.6f, 2.6f, 3.6f}, {1.6f, 0.9f, 0.5f}, kLeaf);
}

void hanging(Diorama& art, Place top, Size size, const Ink& cloth) {
    art.round(top - Place{size.width / 2 + 1, 0, 0}, 0.6f, top + Place{size.width / 2 + 1, 0, 0}, 0.6f, kGilt);
    // It falls in folds.
    constexpr int kFolds = 8;
    const float fold = size.width / kFolds;
    for (int i = 0; i < kFolds; ++i) {
        const float x = fold * (static_cast<float>(i) + 0.5f) - size.width / 2;
        // The hem runs to a point in the middle. With a width of 16 the outermost folds hang 1
        // below size.height and the two inner ones 7. The width must not be 0.
        const float low = 0.5f * size.width * (1 - std::abs(x) / (size.width / 2));
        const Place foot = top + Place{x, 0.4f * static_cast<float>(i % 2), -size.height - low};
        art.block(foot, {fold + 0.1f, 0.7f, size.height + low}, {cloth});
        // The gilt hem is deeper than the cloth, so it stands out before it.
        art.block(foot, {fold + 0.1f, 0.9f, 1}, kGilt);
    }
    // The box reaches down by half the width more, which is as low as the point can come.
    art.stir(Stir::Kind::Cloth, top - Place{size.width / 2, 0, 0},
             top + Place{size.width / 2, 0, -size.height - size.width / 2}, top);
    // A golden crown is sewn on it.
    const auto sewn = [&](float aside, float up) {
        // Shares of the width, counted from the middle of the straight part, so the crown grows
        // with the cloth. At 1 in front it clears even the folds that stand forward.
        return top + Place{aside * size.width, 1, up * size.width - 0.5f * size.height};
    };
    const float thick = 0.05f * size.width;
    art.round(sewn(-0.25f, -0.2f), thick, sewn(0.25f, -0.2f), thick, kGilt);
    for (int i = -2; i <= 2; ++i) {
        const float aside = 0.125f * static_cast<float>(i);
        // Three high points with two low ones between them; all spread outwards by a quarter
        // towards their tips.
        const float high = i % 2 == 0 ? 0.2f : 0.08f;
        art.round(sewn(aside, -0.2f), 1.6f * thick, sewn(1.25f * aside, high), 0.3f * thick, kGilt);
        art.ball(sewn(1.25f * aside, high), {thick, thick, thick}, kGilt);
    }
}

}  // namespace room
