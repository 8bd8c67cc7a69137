/*
 * Paints the pictures of a siege: the field before the town, a tower that can break in two, a
 * meadow, the field after a battle, and several scenes of armies and burning towns. A scene is
 * built from far to near, so the order of the calls is what puts one thing before another. Some
 * scenes use the measures of a picture 768 wide directly, while others lay a frame of 100 units
 * over it and paint in that. Everything strewn about comes from one function without state, so a
 * picture comes out the same each time it is painted.
 */
#include "sandbox/painter/SiegeScene.h"

#include "sandbox/painter/Backdrop.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/LandModels.h"
#include "sandbox/painter/LandPieces.h"
#include "sandbox/painter/LandView.h"
#include "sandbox/painter/Plants.h"

using namespace ink;

namespace siege {

namespace {

/// Where sky and snow meet.
constexpr float kHorizon = 560;
/// Where the tower breaks, in hundredths of its picture.
constexpr Point kBreak[] = {{38, 56}, {40, 60}, {42, 54}, {47, 61}, {52, 56}, {57, 62}, {60.4f, 55}, {62, 58}};

/// From 0 to 1, the same each time.
float scatter(int i, int what = 0) {
    // The digits behind the point of a large sine serve as chance. Taking off the floor works
    // below zero too: -2.3 less -3 gives 0.7. Another value of what gives another series for the
    // same i, so place and size do not go in step.
    const float wave = std::sin(static_cast<float>(i) * 12.9898f + static_cast<float>(what) * 78.233f) * 43758.547f;
    return wave - std::floor(wave);
}

void sky(Brush& brush) {
    // Both boxes have the same colour where they meet, and they overlap by 1 so that no line
    // shows. The lower one ends at 589, behind the upper edge of the snow.
    brush.box({0, 0, 768, 330}).fillDown(0x171c3e, 0x5c3a62);
    brush.box({0, 329, 768, kHorizon - 300}).fillDown(0x5c3a62, 0xf08a4c);
    // The sun stands low on the left. The light on the mountains and on the tower is warm on the
    // left to match it.
    light::glow(brush, {150, kHorizon - 20}, 640, 0xffa060, 0.45f);
    light::glow(brush, {150, kHorizon - 20}, 300, 0xffd890, 0.5f);
    for (int i = 0; i < 34; ++i)
        brush.circle({768 * scatter(i), 230 * scatter(i, 1)}, 0.8f + scatter(i, 2)).fill(0xfff4dc, 0.7f);
    brush.soft(9, [&] {
        for (int i = 0; i < 16; ++i) {
            // The clouds lie from 240 to 500, and those below 380 take the warm colour of the
            // horizon. They may start left of the picture, so that some are cut by its edge.
            const Point at{820 * scatter(i, 3) - 20, 240 + 260 * scatter(i, 4)};
            brush.ellipse(at, 90 + 80 * scatter(i, 5), 6 + 7 * scatter(i, 6))
                .fill(at.y > 380 ? 0xffb078 : 0x8a5476, 0.45f);
        }
    });
}

void mountains(Brush& brush) {
    // The ranges are modelled on the first call and kept for later ones, as static locals are.
    static const Grain far = land::model::mountains(land::climateOf(1), {768, 190}, 6);
    static const Grain near = land::model::mountains(land::climateOf(1), {768, 120}, 9);
    // The farther range comes first and under the thicker haze, 0.5 against 0.2, so the nearer one
    // stands out before it.
    for (const auto& [range, haze] : {std::pair{&far, 0.5f}, {&near, 0.2f}}) {
        const auto high = static_cast<float>(range->height);
        // Whatever its height, a range ends at 586. The snow is painted later, with its edge
        // around 562 to 580, and hides that straight lower end.
        const Rect area{0, kHorizon + 26 - high, brush.width(), high};
        // The last sun is on them.
        brush.lit([&, picture = range] { brush.box(area).print(*picture, area); },
                  [&, thick = haze] {
                      brush.box(area).fill(0xb47c94, thick);
                      brush.box(area).fillAlong({0, 0}, 0xffb080, {brush.width(), 0}, 0x4a3a78, 0.4f, 0.45f);
                  });
    }
}

/// Those who wait for their turn, far away before the fires of their camp.
void host(Brush& brush) {
    light::glow(brush, {640, kHorizon + 6}, 210, 0xff7a30, 0.6f);
    // The tents come before the men, who are then painted over them.
    for (const auto& [x, size] : {std::pair{560.0f, 56.0f}, {622.0f, 74.0f}, {700.0f, 62.0f}, {752.0f, 80.0f}})
        building::marquee(brush, {x, kHorizon + 22}, size, kWine, kCoal);
    for (int i = 0; i < 90; ++i) {
        // The feet stay within a strip from 580 to 600, along the upper edge of the snow, so the
        // host looks far away.
        const Point foot{500 + 280 * scatter(i, 1), kHorizon + 20 + 20 * scatter(i, 2)};
        const float high = 21 + 7 * scatter(i, 3);
        // All measures follow the man's height. At 24 his spear ends 36 above his foot, and the
        // middle of his head is at 21.6.
        brush.path({foot + Point{4, 0}, foot + Point{5, -high * 1.5f}}).line(0x1c1018, 1.6f);
        brush.ellipse(foot - Point{0, high * 0.4f}, high * 0.2f, high * 0.42f).fill(0x54161a);
        brush.circle(foot - Point{0, high * 0.9f}, high * 0.17f).fill(0x2a1a22);
        brush.path({foot + Point{-high * 0.2f, -high * 0.3f}, foot + Point{-high * 0.14f, -high * 0.9f}})
            .line(0xffa050, 1.2f, 0.8f);
    }
    // Mirrored about 50, the middle of its own 100 units, so it stays in its place and only faces
    // the other way.
    brush.within({486, kHorizon - 62, 92, 92}, [&] { brush.mirrored(50, [&] { emblem::catapult(brush); }); });
    // The fires come last, so they burn before the men and not behind them.
    for (const Point at : {Point{598, kHorizon + 30}, Point{672, kHorizon + 36}, Point{738, kHorizon + 34}})
        light::fire(brush, at, 11, 24);
}

void snow(Brush& brush) {
    // The outline runs far beyond both sides and below the picture, so only its wavy upper edge is
    // seen.
    brush
        .curve({{-60, 1100},
                {-60, 1100},
                {-60, kHorizon + 16},
                {120, kHorizon + 2},
                {384, kHorizon + 18},
                {620, kHorizon + 4},
                {830, kHorizon + 20},
                {830, 1100},
                {830, 1100}})
        .fillDown(0xfbe6e2, 0x8ea2d8);
    // The dark starts with no strength at 760, so it has no visible edge, and grows to 0.9 at the
    // bottom.
    brush.box({0, kHorizon + 200, 768, 270}).fillAlong({0, kHorizon + 200}, 0x2c3a74, {0, 1024}, 0x14183a, 0, 0.9f);
    // What the men have trodden.
    brush.soft(10, [&] {
        for (int i = 0; i < 30; ++i) {
            // One number sets both place and size, which keeps the depth right: at 0 a patch lies
            // at 600 and measures 36 by 4, at 1 it lies at 840 and measures 116 by 17.
            const float deep = scatter(i, 7);
            const Point at{768 * scatter(i, 8), kHorizon + 40 + 240 * deep};
            brush.ellipse(at, 36 + 80 * deep, 4 + 13 * deep).fill(i % 3 == 0 ? 0xffffff : 0x7c8cc4, 0.4f);
        }
    });
    for (int i = 0; i < 130; ++i) {
        // Depth works as for the patches, but down to 1024. Halfway the size is 5, so a stroke is
        // 11 wide and rises 2.5; dark and white ones take turns.
        const float deep = scatter(i, 9);
        const Point at{768 * scatter(i, 10), kHorizon + 34 + 430 * deep};
        const float size = 2 + 6 * deep;
        brush.path({at, at + Point{size, -size * 0.5f}, at + Point{size * 2.2f, 0}})
            .line(i % 2 == 0 ? 0x5a6cae : 0xffffff, 1 + deep, 0.5f);
    }
}

/// What a long fight has left.
void remains(Brush& brush) {
    // The first entry names the tuple type, and the others are converted to it. A lean below zero
    // tilts to the other side.
    for (const auto& [foot, lean, high] : {std::tuple{Point{96, 730}, 24.0f, 60.0f},
                                           {Point{168, 760}, -14.0f, 66.0f},
                                           {Point{560, 756}, 32.0f, 64.0f},
                                           {Point{640, 716}, -22.0f, 52.0f},
                                           {Point{430, 772}, 18.0f, 68.0f},
                                           {Point{300, 726}, -28.0f, 52.0f}}) {
        // Painted before the turn, so the shadow stays flat on the snow while the pole leans.
        brush.ellipse(foot, 13, 3).fill(0x14183a, 0.5f);
        // Turning about the foot keeps it where it stands, and only the top moves.
        brush.turned(foot, lean, [&] {
            const Point top = foot - Point{0, high};
            // The light line on the wider dark one leaves a rim of 1.1 on either side.
            brush.path({foot, top}).line(0x1a1420, 4).line(0xb88a60, 1.8f);
            // Two mirrored halves meet at the pole. They hang 16 down in the middle and 22 at the
            // sides, which makes the notch of a pennant.
            for (const float side : {-1.0f, 1.0f})
                brush.polygon({top, top + Point{side * 6, 5}, top + Point{side * 6, 22}, top + Point{0, 16}})
                    .shade(kWine, 1);
        });
    }
}

void dawnTower(Brush& brush) {
    // An index into the landmarks, so it must be moved along if their order changes, and the list
    // needs at least six.
    constexpr size_t kDawnTower = 5;
    brush.lit([&] { building::landmarks()[kDawnTower](brush); },
              [&] {
                  brush.box({-10, -10, 120, 120}).fillAlong({30, 0}, 0xff9a50, {70, 0}, 0x1c1c4a, 0.25f, 0.5f);
              });
}

// Cuts one of two parts out of the same tower. Both use the same break, so that the top laid over
// the foot gives the whole tower again.
void paintPart(Brush& brush, bool isTop) {
    // A copy, because the top moves its edge down by 0.8 and so overlaps the foot.
    std::vector<Point> part(std::begin(kBreak), std::end(kBreak));
    // The part is closed beyond the picture, above it for the top and below it for the foot, so
    // nothing else is cut off.
    const float end = isTop ? -20.0f : 120.0f;
    // No gap is seen while it stands.
    if (isTop) std::ranges::for_each(part, [](Point& at) { at.y += 0.8f; });
    // The roofs beside it stay where they are.
    constexpr float kRoofs = 50;
    // The break runs from left to right, so the outline has to go on at the right and come back on
    // the left, or it would cross itself. Outside x 34 to 66 the cut lies at 50, higher than the
    // break.
    part.insert(part.end(),
                {{66, 58}, {66, kRoofs}, {120, kRoofs}, {120, end}, {-20, end}, {-20, kRoofs}, {34, kRoofs}, {34, 55}});
    // It is hollow, and burns inside.
    if (!isTop) brush.polygon(std::span(kBreak)).fillDown(0x2a1218, 0x080408);
    // The whole tower is painted for either part, and the outline keeps what belongs to it. For
    // the foot this covers the dark hollow except between the teeth of the break.
    brush.polygon(part).inside([&] { dawnTower(brush); });
}

/// The tower in the middle of its picture, with room for its sun.
void paintTower(Brush& brush, bool isTop) {
    // At a height of 116 the square is 100, with 8 left above it and 8 below.
    const float size = brush.height() / 1.16f;
    brush.within({(brush.width() - size) / 2, brush.height() - size * 1.08f, size, size},
                 [&] { paintPart(brush, isTop); });
}

}  // namespace

// The order is that of distance. The snow has to follow the mountains, whose lower end it hides,
// and the host stands on the snow.
void field(Brush& brush) {
    sky(brush);
    mountains(brush);
    snow(brush);
    host(brush);
    remains(brush);
}

// Foot and top fit together only when both are painted at the same size, as the frame of the tower
// follows from the brush.
void towersFoot(Brush& brush) {
    paintTower(brush, false);
}

void towersTop(Brush& brush) {
    paintTower(brush, true);
}

void meadow(Brush& brush) {
    // In a picture 768 wide this puts unit 50 in the middle and shows about 13 to 87 across, which
    // is why things are strewn from little more than 10 to about 90.
    brush.within({-133, 0, 1034, 1034}, [&] {
        backdrop::sky(brush, 0x3a3a78, 0xffb468, {24, 42}, 0xffe0a0);
        for (int i = 0; i < 12; ++i) {
            const Point at{110 * scatter(i, 1), 8 + 30 * scatter(i, 2)};
            brush.soft(1, [&] {
                brush.ellipse(at, 7 + 8 * scatter(i, 3), 1.2f + scatter(i, 4))
                    .fill(i % 2 == 0 ? 0xffc080 : 0xb06a80, 0.5f);
            });
        }
        backdrop::mountains(brush, 11, 58, 26, 0xd89a90, 0x8a6488);
        backdrop::ground(brush, 52, 2, 0xc8b868, 0x7f8c48);
        for (int i = 0; i < 34; ++i) {
            // The trees stand at 55 to 57.5, and the nearer ground painted after them begins about
            // 57, so it hides most of their feet.
            const Point foot{14 + 76 * scatter(i, 5), 55 + 2.5f * scatter(i, 6)};
            backdrop::stand(brush, foot, 6 + 3 * scatter(i, 7),
                            [&] { i % 3 == 0 ? plant::tree(brush) : plant::pine(brush); });
        }
        backdrop::ground(brush, 57, 1, 0xb0a858, 0x2c4428);
        // What the men will tread on.
        brush.soft(1.5f, [&] {
            // As on the snow, one depth sets place and size, so the nearer patches are the larger
            // ones.
            for (int i = 0; i < 16; ++i) {
                const float deep = scatter(i, 8);
                brush.ellipse({12 + 78 * scatter(i, 9), 61 + 18 * deep}, 5 + 8 * deep, 0.7f + deep)
                    .fill(i % 3 == 0 ? 0xe0b070 : 0x4c6a34, 0.4f);
            }
        });
        for (int i = 0; i < 260; ++i) {
            const float deep = scatter(i, 10);
            const Point at{10 + 82 * scatter(i, 11), 59 + 40 * deep};
            // A blade is 0.7 high at the back and 2.9 in front. The dark one leans left and the
            // light one right, from the same root.
            const float high = 0.7f + 2.2f * deep;
            brush.path({at, at + Point{-0.4f * high, -high}}).line(0x4a7a34, 0.2f + 0.3f * deep);
            brush.path({at, at + Point{0.5f * high, -0.9f * high}}).line(0xb4d684, 0.2f + 0.3f * deep);
            // Multiples of nine are even and odd by turns, so white and yellow flowers take turns
            // as well.
            if (i % 9 == 0)
                brush.circle(at - Point{0, high}, 0.2f + 0.35f * deep).fill(i % 2 == 0 ? 0xffffff : 0xffd45a);
        }
    });
}

namespace {

// The colours and the strength of light for one picture after a battle. They are filled in by
// position, so a field put in between would shift the values of every land.
struct Weather {
    uint32_t sky;
    uint32_t horizon;
    // Used for the sun, the clouds, the glow at the horizon and the light on those who stand
    // there, so all of them agree.
    uint32_t light;
    float shine;
    uint32_t mountains[2];
    uint32_t ground[2];
    // The colour of the veils above and below, which give texts a quiet ground.
    uint32_t night;
};

/// What both have in common: those who are left stand against the light.
void afterBattle(Brush& brush, const Weather& weather, bool isWon) {
    const Point sun{50, 33};
    brush.within({-133, 0, 1034, 1034}, [&] {
        backdrop::sky(brush, weather.sky, weather.horizon, sun, weather.light);
        if (isWon) light::rays(brush, sun, 0xffe9a0, 0.5f);
        brush.soft(1.2f, [&] {
            for (int i = 0; i < 18; ++i) {
                const Point at{110 * scatter(i, 41), 4 + 30 * scatter(i, 42)};
                // Each cloud takes its own mixture of light and sky, so clouds fit any weather
                // without colours of their own.
                brush.ellipse(at, 8 + 11 * scatter(i, 43), 1 + 1.6f * scatter(i, 44))
                    .fill(mixed(weather.light, weather.sky, scatter(i, 45)), 0.5f);
            }
        });
        backdrop::mountains(brush, 17, 46, 15, weather.mountains[0], weather.mountains[1]);
        backdrop::glow(brush, {50, 44}, 44, weather.light, weather.shine);
        backdrop::ground(brush, 45, 1.4f, weather.ground[0], weather.ground[1]);
        constexpr backdrop::Tool kTools[] = {backdrop::Tool::Spear, backdrop::Tool::Banner, backdrop::Tool::Spear,
                                             backdrop::Tool::Axe, backdrop::Tool::Spear};
        for (int i = 0; i < 26; ++i) {
            // A lost field keeps every third place, 9 of the 26.
            if (!isWon && i % 3 != 0) continue;
            // Each man has a strip of his own, 75 / 26 wide, and chance only moves him within it,
            // so no great gaps or heaps arise. For 13 and a chance of 0.5 he stands at 51.9.
            const Point foot{13 + 75 * (static_cast<float>(i) + scatter(i, 46)) / 26, 46.5f + 2.2f * scatter(i, 47)};
            backdrop::shadowOf(brush, foot, 4 + scatter(i, 48), kTools[i % std::size(kTools)], weather.light,
                               kSapphire);
        }
        // Fires burn only on a lost field, at 24, 49 and 74.
        for (int i = 0; i < 3 && !isWon; ++i) light::fire(brush, {24 + 25 * static_cast<float>(i), 48}, 1.6f, 3.4f);
    });
    // Calm above, for a great word.
    brush.box({0, 0, 768, 300}).fillAlong({0, 60}, weather.night, {0, 300}, weather.night, 0.72f, 0);
    // This veil is in measures of the picture, not of the frame. The men stand at about 481 to 503
    // there, so they stay clear of it.
    brush.box({0, 540, 768, 484}).fillAlong({0, 540}, weather.night, {0, 740}, weather.night, 0, 0.97f);
}

}  // namespace

void wonField(Brush& brush, int land) {
    // In the order of the fields: a meadow in the evening, ruins by day, tombs at night, woods in the morning, rocks in
    // the last light, corn at noon, a storm that has gone, Lord Varn's camp, a ford in the morning, snow, and sand.
    constexpr Weather kLands[] = {
        {0xa8481c, 0xffe08a, 0xffd060, 0.7f, {0xf0b070, 0xc87848}, {0xd8c060, 0x4a4a1c}, 0x1e150c},
        {0x2c78c4, 0xe4f4fc, 0xfff2b0, 0.6f, {0xa8c4dc, 0x7c9cba}, {0xbcd070, 0x3a5a2a}, 0x101c26},
        {0x0c1434, 0x4a78a8, 0xd4e8ff, 0.5f, {0x3c5c88, 0x263c62}, {0x5a7c84, 0x162430}, 0x070d1c},
        {0x2c6c68, 0xf4f0b8, 0xfff0a0, 0.6f, {0x8cb49c, 0x4c7c68}, {0xa0b458, 0x20401c}, 0x0c1a12},
        {0x5c1420, 0xff8a3c, 0xffa850, 0.7f, {0xb85038, 0x702c2c}, {0xc46a3c, 0x421c14}, 0x1c0a0a},
        {0x2a84d0, 0xf4f8dc, 0xfff4b8, 0.7f, {0xa0c8a0, 0x6c9c60}, {0xecd070, 0x6a5a20}, 0x1c180a},
        {0x1c3440, 0xa8c4b8, 0xf4f0c0, 0.6f, {0x6c8c8c, 0x486464}, {0x8ca468, 0x28402c}, 0x0c161a},
        {0x180c30, 0xd0502c, 0xffa450, 0.7f, {0x7a3644, 0x401c34}, {0x9a6240, 0x201218}, 0x0e0814},
        {0x3a78c0, 0xffecc8, 0xfff4cc, 0.6f, {0x9cbcd8, 0x6ca088}, {0xa8cc68, 0x28582c}, 0x0c1c18},
        {0x4a6ca8, 0xffdcd0, 0xfff0e0, 0.7f, {0xb4c8e4, 0x8ca4cc}, {0xf0f5fd, 0x7c98c0}, 0x1a2a44},
        {0x1c84b8, 0xfff2c4, 0xfff8d0, 0.7f, {0xe8b878, 0xc08048}, {0xf6dc9c, 0x9c6430}, 0x24160a},
    };
    // The remainder keeps the index inside the table: with eleven lands, 11 gives the first one
    // again.
    afterBattle(brush, kLands[static_cast<size_t>(land) % std::size(kLands)], true);
}

void lostField(Brush& brush) {
    afterBattle(brush, {0x10152a, 0x4a4c6c, 0x6c7698, 0.3f, {0x464c6c, 0x30354e}, {0x48506a, 0x1a2032}, 0x0a0e1a},
                false);
    // The rain comes after the veils and so falls before them too. Drops start as far right as
    // 800, because they slant to the left and would otherwise leave the right edge bare.
    for (int i = 0; i < 60; ++i) {
        const Point at{800 * scatter(i, 51), 470 * scatter(i, 52)};
        brush.path({at, at + Point{-7, 26 + 22 * scatter(i, 53)}}).line(0xc8d4f0, 1.4f, 0.3f);
    }
}

namespace {

/// Scenes that are 100 units high, with their middle in that of the picture.
void inMiddle(Brush& brush, const std::function<void()>& paint) {
    const float h = brush.height();
    // The frame is as high as the picture and is moved until kMiddle falls on half the width. A
    // wide picture then simply shows more to both sides.
    brush.within({brush.width() / 2 - h * backdrop::kMiddle / 100, 0, h, h}, paint);
}

void smokeFrom(Brush& brush, Point from, float size) {
    // The puffs grow and drift to the right as they rise. At size 5 they are 6.44 wide at the
    // lowest and 17.24 at the highest, and they fade at the rim, so they run together.
    for (const float up : {4.0f, 12.0f, 22.0f, 34.0f})
        brush.ellipse(from + Point{up * 0.5f, -up}, size + up * 0.36f, size * 0.9f + up * 0.25f)
            .fillOut(0x241620, 0x241620, 0.7f, 0);
}

}  // namespace

void standoff(Brush& brush) {
    inMiddle(brush, [&] {
        using namespace backdrop;
        const Point town{kMiddle, 62};
        // The light of the sky lies 16 above the town's foot, so the castle stands before it.
        backdrop::sky(brush, 0x2a1c44, 0xf0803c, town - Point{0, 16}, 0xffc06a);
        clouds(brush, 5, 0xf0905a, 0x4a2c54);
        backdrop::mountains(brush, 23, 56, 18, 0x8a4450, 0xa85444);
        ground(brush, 52, 2, 0x7a4c34, 0x4a2c26);
        glow(brush, town - Point{0, 22}, 52, 0xffa040, 0.9f);
        // Smoke and fires are painted before the castle and so rise from behind it.
        for (const float x : {-9.0f, 6.0f, 15.0f}) smokeFrom(brush, town + Point{x, -38}, 5);
        light::fire(brush, town + Point{-12, -16}, 8, 20);
        light::fire(brush, town + Point{12, -18}, 10, 24);
        brush.lit([&] { stand(brush, town, 50, [&] { building::castle(brush, kSlate); }); },
                  [&] {
                      brush.box({kLeft, 0, kRight - kLeft, 100}).fillDown(0x4a1a3a, 0x2a1230, 0.25f);
                      brush.gleam({0.2f, -1}, 0xffb05a, 0.8f);
                  });
        // The nearer ground comes after the castle and begins below its foot at 62.
        ground(brush, 66, 2, 0x9c6a42, 0x2c1a18);
        // Their fires are all that parts them.
        light::fire(brush, {kMiddle, 84}, 3, 7);
    });
}

void approach(Brush& brush) {
    // Its foot lies below texts.
    const float h = 1.12f * brush.height();
    // The frame ends at 0.84 of the picture's height and starts 0.28 above it, so the upper 25
    // units are cut off. At a height of 500 it reaches from -140 to 420.
    brush.within({brush.width() / 2 - h * backdrop::kMiddle / 100, 0.84f * brush.height() - h, h, h}, [&] {
        using namespace backdrop;
        backdrop::sky(brush, 0x4478b8, 0xfbe0b4, {150, 30}, 0xfff2b8);
        clouds(brush, 9, 0xfff4e0, 0xa0b8d4);
        land::meadow(brush, 2);
        glow(brush, {132, 48}, 54, 0xfff0b0, 0.5f);
        // It leads there.
        brush.soft(1.6f, [&] {
            // The outline goes out along the far edge of the road and comes back along the near
            // one. It runs below 100 because the picture shows more than the frame there.
            brush
                .curve({{-60, 104},
                        {-20, 92},
                        {40, 88},
                        {92, 82},
                        {118, 74},
                        {132, 70},
                        {140, 74},
                        {112, 90},
                        {60, 100},
                        {20, 112}})
                .fillDown(0xdcc08c, 0xa4845a);
        });
        using people::Pose;
        // The smaller men behind are listed before the larger ones in front, whose feet are lower.
        company(brush, {0x2a3a5a, 0.05f, 0xfff0c0, 1},
                {{{-4, 84}, 31, kAxeman},
                 {{20, 83}, 31, kGuard + 2'000'000},
                 {{44, 83}, 31, kArcher},
                 {{-20, 97}, 42, kGuard, Pose::Banner},
                 {{10, 97}, 42, kAxeman + 1'000'000},
                 {{40, 96}, 42, kGuard + 3'000'000},
                 {{70, 96}, 42, kAxeman + 4'000'000, Pose::Strikes}});
        // The grass comes last, so it grows before the men.
        grass(brush, 0x2c4a1c);
    });
}

void duel(Brush& brush) {
    const float w = brush.width();
    const float h = brush.height();
    const float horizon = 0.5f * h;
    // Here the brush's own measures are used, so each length is a part of the width or the height.
    const Point middle{w / 2, 0.34f * h};
    brush.box(brush.all()).fillAlong({0, 0}, 0x1c4a94, {w, 0}, 0x8c1c18);
    brush.circle(middle, 0.62f * w).fillOut(0xffe8a8, 0xff9a50, 0.95f, 0);
    // Light breaks out between them.
    for (int i = 0; i < 16; ++i) {
        // The step is a sixteenth of a full turn, so the rays go once round. Each is 0.14 wide,
        // about a third of its step.
        const float turn = 0.3927f * static_cast<float>(i) + 0.12f;
        const auto tip = [&](float aside) {
            return middle + Point{std::cos(turn + aside), std::sin(turn + aside)} * w;
        };
        brush.polygon({middle, tip(-0.07f), tip(0.07f)}).fillOut(0xfff6cc, 0xfff6cc, 0.3f, 0);
    }
    // The line starts and ends in the lower corners, so the shape is filled down to the bottom.
    // With up 0.16 and a height of 1000, the peaks are 64 to 160 above the horizon.
    const auto ridge = [&](float up, int seed, uint32_t left, uint32_t right) {
        std::vector<Point> line{{0, h}};
        for (int i = 0; i <= 12; ++i)
            line.push_back({w * static_cast<float>(i) / 12, horizon - up * h * (0.4f + 0.6f * scatter(i, seed))});
        line.push_back({w, h});
        brush.polygon(line).fillAlong({0, 0}, left, {w, 0}, right);
    };
    // The higher ridge is the farther one and goes first; the lower, darker one stands before it.
    ridge(0.16f, 71, 0x2a4474, 0x742a2c);
    ridge(0.07f, 72, 0x20345c, 0x581c20);
    brush
        .curve({{0, h},
                {0, h},
                {0, horizon},
                {0, horizon},
                {w * 0.3f, horizon - 8},
                {w * 0.7f, horizon + 5},
                {w, horizon - 4},
                {w, horizon - 4},
                {w, h},
                {w, h}})
        .fillAlong({0, 0}, 0x4a6a58, {w, 0}, 0x84502e);
    brush.ellipse({w / 2, horizon + 0.1f * h}, 0.36f * w, 0.14f * h).fillOut(0xffe0a0, 0xffe0a0, 0.6f, 0);
    // It starts with no strength at the horizon, so the dark grows towards the bottom without an
    // edge.
    brush.box({0, horizon, w, h - horizon}).fillAlong({0, horizon}, 0x140c10, {0, h}, 0x140c10, 0, 0.7f);
}

void blaze(Brush& brush) {
    // Its foot lies below texts.
    const float h = 1.2f * brush.height();
    // The foot lies at 0.84 as in the approach, but the frame is larger, so the upper 30 units are
    // cut off.
    brush.within({brush.width() / 2 - h * backdrop::kMiddle / 100, 0.84f * brush.height() - h, h, h}, [&] {
        using namespace backdrop;
        const Point town{kMiddle, 86};
        backdrop::sky(brush, 0x14122c, 0xc04a28, town - Point{0, 30}, 0xff9a3a);
        ground(brush, 62, 2, 0x5a3430, 0x2a1820);
        glow(brush, town - Point{0, 34}, 80, 0xff8a2a, 0.95f);
        for (const float x : {-22.0f, 0.0f, 18.0f}) smokeFrom(brush, town + Point{x, -44}, 7);
        // These three burn behind the castle, and the three smaller ones after it burn on its
        // front.
        light::fire(brush, town + Point{-20, -12}, 12, 28);
        light::fire(brush, town + Point{2, -24}, 13, 30);
        light::fire(brush, town + Point{21, -14}, 11, 28);
        brush.lit([&] { stand(brush, town, 60, [&] { building::castle(brush, kThatch); }); },
                  [&] {
                      brush.gleam({0.1f, -1}, 0xffc060, 0.9f);
                  });
        for (const auto& [x, y, size] : {std::tuple{-14.0f, -14.0f, 8.0f}, {3.0f, -22.0f, 9.0f}, {16.0f, -9.0f, 8.0f}})
            light::fire(brush, town + Point{x, y}, size, 2.2f * size);
        // The ground begins at 82 and the castle's foot is at 86, so it hides the lowest part of
        // the walls.
        ground(brush, 82, 1, 0x6a4030, 0x180e12);
        // Pots fly in from one side, and water from the other.
        for (const auto& [from, top, to] :
             {std::tuple{Point{-2, 66}, Point{20, 34}, Point{46, 46}}, {Point{16, 70}, Point{32, 50}, Point{50, 60}}}) {
            // The trail runs back from where the pot lands to where it was thrown. The added point
            // is 4 above the middle of the way down, for the first pot at 33, 36, and bends the
            // fall into an arc.
            brush.sweep({to, {(to.x + top.x) / 2, (to.y + top.y) / 2 - 4}, top, from}, 3.4f, 1).fill(0xffb040, 0.75f);
            light::fire(brush, to + Point{0, 3}, 3.4f, 8);
            brush.circle(to + Point{0, 2}, 3).shade(kBronze, 0.8f);
        }
        for (const auto& [from, top, to] : {std::tuple{Point{146, 66}, Point{124, 30}, Point{96, 44}},
                                            {Point{128, 70}, Point{114, 46}, Point{94, 60}}}) {
            // The narrow white stream lies on the wider blue one and leaves 2 of it on either
            // side.
            brush.sweep({from, top, {(to.x + top.x) / 2, (to.y + top.y) / 2 - 4}, to}, 7).fill(0x9fdcff, 0.9f);
            brush.sweep({from, top, {(to.x + top.x) / 2, (to.y + top.y) / 2 - 4}, to}, 3).fill(0xffffff, 0.8f);
            for (const Point drop : {Point{-3, 3}, Point{2, 7}, Point{-6, 8}})
                brush.circle(to + drop, 1.2f).fill(0xd8f2ff);
        }
        using people::Pose;
        // The men nearest to the town stand lowest, and they come last, so they cover those behind
        // them. The other side is listed in the same way, from the edge inwards.
        company(brush, {0x2a1030, 0.15f, 0xffb05a, 1},
                {{{-36, 96}, 42, kRebel, Pose::Strikes},
                 {{-10, 98}, 44, kRebel + 1'000'000, Pose::Strikes},
                 {{18, 99}, 44, kRebel + 2'000'000, Pose::Strikes}});
        company(brush, {0x2a1030, 0.1f, 0xffb05a, -1},
                {{{180, 96}, 42, kGuard + 1'000'000, Pose::Strikes, true},
                 {{154, 98}, 44, 2, Pose::Strikes, true},
                 {{126, 99}, 44, 4, Pose::Strikes, true}});
    });
}

}  // namespace siege
