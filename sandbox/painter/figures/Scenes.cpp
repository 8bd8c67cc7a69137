#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/figures/Parts.h"

using namespace ink;

namespace figure {

namespace {

// Places and sizes are hundredths of the picture's width here; a high one shows more above and below.

/// A soft light behind a face.
void glow(Brush& brush, Point at, float radius, uint32_t color, float opacity) {
    brush.soft(3, [&] { brush.circle(at, radius).fillOut(color, color, opacity, 0); });
}

/// What lies below the horizon keeps the lower colour.
void sky(Brush& brush, uint32_t top, uint32_t bottom) {
    brush.box({-5, 60, 110, 70}).fill(bottom);
    brush.box({-5, -20, 110, 85}).fillDown(top, bottom);
}

/// Lit from below, where the sun has gone down.
void clouds(Brush& brush, uint32_t color, float opacity) {
    brush.soft(1.6f, [&] {
        brush
            .gather([&] {
                for (const Point at :
                     {Point{14, 16}, Point{58, 8}, Point{92, 20}, Point{36, 30}, Point{-4, 38}, Point{70, 34}})
                    brush.curve({at + Point{-17, 1}, at + Point{-8, -2.4f}, at + Point{1, -3.2f}, at + Point{9, -1.6f},
                                 at + Point{19, 1}, at + Point{4, 2}});
            })
            .fill(color, opacity);
    });
}

void dusk(Brush& brush) {
    sky(brush, 0x4c6a9c, 0x3a2f50);
    glow(brush, {30, 50}, 66, 0xf2b27c, 0.8f);
    clouds(brush, 0xf4c49c, 0.35f);
    brush
        .gather([&] {
            for (const Point at : {Point{8, 4}, Point{30, 2}, Point{46, 17}, Point{84, 5}, Point{96, 11}, Point{68, 20},
                                   Point{22, -6}, Point{74, -8}})
                brush.circle(at, 0.45f);
        })
        .fill(0xffffff, 0.8f);
    // A castle on the hills behind him.
    brush.curve({{-10, 130}, {-10, 66}, {20, 58}, {52, 66}, {84, 54}, {110, 60}, {110, 130}}).fill(0x45395c, 0.85f);
    for (const float x : {78.0f, 88.0f, 98.0f}) {
        const float top = x == 88 ? 24.0f : 36.0f;
        brush.box({x - 4, top, 8, 34}).fill(0x3a3050);
        brush.polygon({{x - 6, top + 1}, {x, top - 12}, {x + 6, top + 1}}).fill(0x2e2642);
        brush.box({x - 1, top + 7, 2, 4}).fill(0xffd27a);
    }
    brush.box({76, 46, 24, 14}).fill(0x3a3050);
}

void gate(Brush& brush) {
    sky(brush, 0x7e93ac, 0xdbe4ec);
    glow(brush, {32, 40}, 52, 0xffffff, 0.5f);
    brush
        .polygon({{62, 130},
                  {62, 34},
                  {66, 34},
                  {66, 29},
                  {72, 29},
                  {72, 34},
                  {78, 34},
                  {78, 29},
                  {84, 29},
                  {84, 34},
                  {90, 34},
                  {90, 29},
                  {96, 29},
                  {96, 34},
                  {105, 34},
                  {105, 130}})
        .fillDown(0x9fb0c0, 0x65788e);
    brush
        .polygon({{-5, 130},
                  {-5, 50},
                  {6, 50},
                  {6, 54},
                  {14, 54},
                  {14, 50},
                  {24, 50},
                  {24, 54},
                  {32, 54},
                  {32, 50},
                  {42, 50},
                  {42, 54},
                  {50, 54},
                  {50, 50},
                  {62, 50},
                  {62, 130}})
        .fillDown(0x9fb0c0, 0x65788e);
    for (int i = 0; i < 26; ++i) {
        // These steps spread them evenly, but not in rows.
        const auto step = static_cast<float>(i);
        const Point at{std::fmod(step * 75.49f, 100.0f), std::fmod(step * 56.98f, 100.0f)};
        brush.circle(at, i % 3 == 0 ? 1.2f : 0.75f).fill(0xffffff, 0.85f);
    }
}

void forge(Brush& brush) {
    sky(brush, 0x3a2c28, 0x1a1212);
    glow(brush, {12, 58}, 74, 0xff8a3a, 0.75f);
    brush.circle({10, 64}, 27).fill(0x4a2a20).line(0x2a1610, 3);
    brush.circle({10, 64}, 21).fillOut(0xffe488, 0xe8641c);
    for (const Point spark : {Point{34, 30}, Point{22, 20}, Point{40, 16}, Point{30, 8}, Point{12, 12}})
        brush.circle(spark, 0.8f).fill(0xffc35a);
}

void sunrise(Brush& brush) {
    sky(brush, 0x5b6fa8, 0xffc27a);
    glow(brush, {22, 60}, 58, 0xfff4cc, 0.95f);
    clouds(brush, 0xffe0b0, 0.4f);
    for (const Point tower : {Point{72, 44}, Point{90, 34}}) {
        brush.box({tower.x - 4.5f, tower.y, 9, 60}).fill(0xb8704e);
        brush
            .curve({{tower.x - 6, tower.y + 1},
                    {tower.x - 6, tower.y - 6},
                    {tower.x, tower.y - 14},
                    {tower.x + 6, tower.y - 6},
                    {tower.x + 6, tower.y + 1}})
            .fill(0xc98058);
    }
    brush.curve({{-10, 130}, {-10, 68}, {24, 63}, {60, 72}, {110, 64}, {110, 130}}).fillDown(0xd9955a, 0x7a4430);
}

void cliffs(Brush& brush) {
    sky(brush, 0x6fa0c4, 0xdfe9e4);
    clouds(brush, 0xffffff, 0.7f);
    brush.box({-5, 58, 110, 70}).fillDown(0x5f9cb4, 0x2f5f7c);
    brush.curve({{66, 130}, {70, 62}, {78, 40}, {92, 36}, {110, 34}, {110, 130}}).fillDown(0x8a9a90, 0x48585a);
    brush.polygon({{84, 40}, {84, 14}, {82, 14}, {82, 9}, {98, 9}, {98, 14}, {96, 14}, {96, 40}}).fill(0x7c8c88);
    for (const Point at : {Point{12, 14}, Point{24, 9}, Point{40, 13}})
        brush.bend({{at + Point{-4, -1}, at + Point{-2, -2}, at, at + Point{2, -2}, at + Point{4, -1}}})
            .line(0x3c5468, 0.8f);
}

void camp(Brush& brush) {
    sky(brush, 0x3d3a5c, 0xd9764a);
    glow(brush, {34, 52}, 50, 0xffc890, 0.6f);
    clouds(brush, 0x2c2438, 0.45f);
    brush.curve({{-10, 130}, {-10, 62}, {30, 68}, {70, 60}, {110, 66}, {110, 130}}).fill(0x3e2c3c);
    for (const float x : {10.0f, 88.0f}) brush.polygon({{x - 15, 80}, {x, 57}, {x + 15, 80}}).fill(0x5c3c3e);
    for (const float x : {8.0f, 86.0f}) {
        brush.path({{x, 58}, {x, 24}}).line(0x2a1c26, 1.5f);
        brush.polygon({{x, 24}, {x + 13, 28}, {x + 10, 32}, {x + 13, 37}, {x, 38}}).fill(0xa83228);
    }
}

void storm(Brush& brush) {
    sky(brush, 0x2b3350, 0x6f6a8c);
    clouds(brush, 0x161a2e, 0.7f);
    glow(brush, {32, 44}, 58, 0xb9a0e8, 0.5f);
    brush.path({{18, -24}, {12, 2}, {15, 8}, {11, 14}, {20, 18}, {14, 30}, {23, 42}})
        .line(0xc9b8ff, 3.4f, 0.35f)
        .line(0xfaf6ff, 1.1f);
}

}  // namespace

void scene(Brush& brush, Looks::Scene scene) {
    constexpr void (*kScenes[])(Brush&) = {dusk, gate, forge, sunrise, cliffs, camp, storm};
    const float width = brush.width();
    brush.within({0, (brush.height() - width) / 2, width, width}, [&] { kScenes[static_cast<size_t>(scene)](brush); });
    // A little larger than the picture, whose edge stays as dark.
    const float more = width * 0.12f;
    brush.soft(width * 0.03f, [&] {
        brush.box({-more, -more, width + 2 * more, brush.height() + 2 * more}).fillOut(0, 0, 0, 0.22f);
    });
}

}  // namespace figure
