#include "sandbox/painter/Places.h"

#include <array>
#include <cmath>

#include "sandbox/painter/Backdrop.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Crests.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using namespace backdrop;
using settlement::Dice;
using enum people::Pose;

namespace place {

namespace {

constexpr float kWidth = kRight - kLeft;
constexpr uint32_t kFirelight = 0xffb25a;

/// Large stones, row upon row.
void wall(Brush& brush, uint32_t top, uint32_t foot, float high = 100) {
    brush.box({kLeft, 0, kWidth, high}).fillDown(top, foot).lay(grain::stone(), 0.25f);
    constexpr float kStone = 11;
    int row = 0;
    for (const float y : steps(0, high, kStone)) {
        for (const float x : steps(kLeft - (++row % 2 == 0 ? 0 : kStone), kRight, kStone * 2)) {
            const Rect stone{x, y, kStone * 2, kStone};
            brush.box(stone).line(0x0a0608, 0.7f, 0.4f);
            brush.path({{x + 0.7f, y + 0.8f}, {x + kStone * 2 - 0.7f, y + 0.8f}}).line(0xffe6c0, 0.4f, 0.18f);
        }
    }
}

/// Boards that run towards us.
void floor(Brush& brush, float top, uint32_t far, uint32_t near) {
    brush.box({kLeft, top, kWidth, 101 - top}).fillDown(far, near).lay(grain::wood(), 0.35f);
    for (const float x : steps(-6, 7, 1))
        brush.path({{kMiddle + x * 24, top}, {kMiddle + x * 62, 101}}).line(0x0a0608, 0.6f, 0.5f);
    brush.box({kLeft, top, kWidth, 3}).fillDown(0, far, 0.4f);
}

Brush& arch(Brush& brush, float middle, float half, float top, float foot) {
    const float shoulder = top + half * 1.1f;
    return brush.curve({{middle - half, foot},
                        {middle - half, foot},
                        {middle - half, shoulder},
                        {middle - half * 0.66f, top + half * 0.36f},
                        {middle, top},
                        {middle + half * 0.66f, top + half * 0.36f},
                        {middle + half, shoulder},
                        {middle + half, foot},
                        {middle + half, foot}});
}

/// A slab of wood from one side to the other: the edge of a table, with what stands on it still to come.
void tableTop(Brush& brush, float top) {
    brush.box({kLeft, top, kWidth, 101 - top}).fillDown(0x9a5f34, 0x3a1d0d).lay(grain::wood(), 0.5f);
    brush.box({kLeft, top, kWidth, 1}).fill(0xffd9a0, 0.5f);
}

void candle(Brush& brush, Point foot, float high) {
    brush.ellipse(foot, high * 0.28f, high * 0.1f).shade(kGold, 0.7f);
    brush.box({foot.x - high * 0.1f, foot.y - high, high * 0.2f, high}, 1).shade(kCloth, 0.7f);
    glow(brush, foot - Point{0, high * 1.2f}, high * 2.2f, kFirelight, 0.6f);
    stand(brush, foot - Point{0, high * 0.96f}, high * 0.6f, [&] { emblem::flame(brush); });
}

/// Of wine; it stands on its foot.
void goblet(Brush& brush, Point foot) {
    const auto to = [&](float x, float y) { return foot + Point{x, y}; };
    brush.ellipse(to(0.6f, 0.3f), 4.4f, 1.4f).fill(0, 0.35f);
    brush
        .curve({to(-3.8f, -12), to(-3.8f, -12), to(-3.4f, -7.4f), to(-1, -5), to(-0.8f, -2), to(-3.2f, -0.4f),
                to(0, 0.6f), to(3.2f, -0.4f), to(0.8f, -2), to(1, -5), to(3.4f, -7.4f), to(3.8f, -12), to(3.8f, -12)})
        .shade(kGold, 0.7f);
    brush.ellipse(to(0, -12), 3.8f, 1.2f).fill(kRuby.dark).line(kGold.light, 0.7f);
}

void dove(Brush& brush, Point at, float size) {
    const auto to = [&](float x, float y) { return at + Point{x, y} * (size / 22); };
    brush.curve({to(-11, 1), to(-2, -3), to(7, -3), to(10, 0), to(3, 4)}).shade(kCloth, 0.7f);
    brush.curve({to(-2, 0), to(-9, -11), to(-4, -12), to(4, -2)}).shade(kCloth, 0.7f);
    brush.polygon({to(10, -1), to(13, 0), to(10, 1)}).fill(kAmber.middle);
}

/// With their windows lit.
void townAtNight(Brush& brush, float foot, uint32_t color) {
    Dice dice(6);
    const std::vector<float> corners = scattered(6, 14, 24);
    for (size_t i = 1; i < corners.size(); ++i) {
        const float x = corners[i - 1];
        const float width = corners[i] - x;
        const float top = foot - dice.between(16, 30);
        brush
            .polygon(
                {{x, foot}, {x, top}, {x + width / 2, top - dice.between(9, 15)}, {x + width, top}, {x + width, foot}})
            .fillDown(color, 0x120e1c);
        for (const float at : {0.3f, 0.66f}) {
            const Point window{x + width * at, top + 6};
            if (dice.share() < 0.3f) continue;
            glow(brush, window, 6, kFirelight, 0.5f);
            brush.box({window.x - 1.5f, window.y - 2, 3, 4}, 0.5f).fill(0xffdf8a);
        }
    }
}

/// Teeth of a wall, seen from behind.
void parapet(Brush& brush, float top, uint32_t light, uint32_t dark) {
    for (const float x : steps(kLeft + 6, kRight, 30)) {
        brush.box({x, top, 17, 16}, 1).fillDown(light, dark).lay(grain::stone(), 0.3f).line(0x0c080c, 0.8f);
        brush.box({x, top, 17, 1.6f}, 0.6f).fill(0xffc890, 0.55f);
    }
    brush.box({kLeft, top + 13, kWidth, 101 - top}).fillDown(light, dark).lay(grain::stone(), 0.3f);
    brush.box({kLeft, top + 13, kWidth, 1.2f}).fill(0xffc890, 0.4f);
}

void pinnedNote(Brush& brush, Point at, float size) {
    brush.box({at.x - size / 2, at.y - size / 2 + 1, size, size * 0.9f}).fill(0, 0.35f);
    brush.box({at.x - size / 2, at.y - size / 2, size, size * 0.9f}).fillDown(0xfff4d8, 0xe0c898);
    for (const float line : steps(-0.2f, 0.35f, 0.16f))
        brush.path({at + Point{-size * 0.36f, size * line}, at + Point{size * 0.34f, size * line}})
            .line(0x6a4a30, 0.6f, 0.8f);
    brush.circle(at - Point{0, size * 0.4f}, 1.5f).shade(kRuby, 0.4f);
}

void shelf(Brush& brush, const Rect& place) {
    constexpr std::array covers{&kRuby, &kSapphire, &kEmerald, &kAmber, &kLeather, &kAmethyst};
    Dice dice(4);
    brush.box(place).fill(0x1c0f08).line(0x5c3219, 1.6f);
    for (const float y : steps(place.y + 17, place.top() + 1, 17)) {
        for (const float x : steps(place.x + 1.5f, place.right() - 4, 3.6f)) {
            const float high = dice.between(9, 14);
            brush.box({x, y - high, 3.2f, high}, 0.4f).shade(*covers[static_cast<size_t>(dice.between(0, 5.9f))], 0.4f);
        }
        brush.box({place.x, y, place.width, 1.6f}).fill(0x7a4523);
    }
}

/// A coast with its hills, woods and roads, drawn in ink: 100 units wide, from 20 to 80 high.
void chart(Brush& brush) {
    constexpr uint32_t kInk = 0x5a3a22;
    brush.box({-10, 10, 120, 80}).fill(0x9cc4c0, 0.75f);
    for (const Point at : {Point{8, 30}, Point{14, 66}, Point{90, 72}, Point{94, 32}, Point{6, 48}})
        brush.bend({at, at + Point{2, -1.4f}, at + Point{4, 0}, at + Point{6, -1.4f}}).line(kInk, 0.6f, 0.6f);
    brush
        .curve({{16, 36},
                {26, 26},
                {40, 28},
                {52, 22},
                {68, 27},
                {82, 25},
                {88, 38},
                {80, 48},
                {86, 60},
                {74, 72},
                {58, 68},
                {46, 75},
                {30, 70},
                {20, 60},
                {24, 48}})
        .line(0xf6ecc8, 4, 0.7f)
        .fillDown(0xe8d696, 0xb8bc74)
        .line(kInk, 0.9f);
    brush.bend({{50, 32}, {46, 42}, {54, 50}, {48, 60}, {50, 73}}).line(0x5a98b4, 1.8f);
    for (const Point at : {Point{30, 42}, Point{37, 39}, Point{34, 46}, Point{43, 35}, Point{50, 32}}) {
        brush.polygon({at + Point{-5, 3}, at + Point{0, -6}, at + Point{5, 3}}).fill(0xd0b48a).line(kInk, 0.8f);
        brush.polygon({at + Point{0, -6}, at + Point{5, 3}, at + Point{1, 3}}).fill(kInk, 0.35f);
    }
    for (const Point at : {Point{64, 34}, Point{69, 32}, Point{74, 35}, Point{67, 38}, Point{73, 40}, Point{32, 61},
                           Point{37, 64}, Point{38, 58}})
        brush.circle(at, 2.5f).fill(0x6a9850).line(kInk, 0.6f);
    for (const float share : {0.0f, 0.16f, 0.32f, 0.48f, 0.64f, 0.8f, 0.96f})
        brush.circle(Point{32, 54} + Point{40 * share, 6 * std::sin(share * 6)}, 0.7f).fill(kRuby.middle);
    for (const Point at : {Point{30, 53}, Point{62, 48}, Point{74, 56}}) {
        brush.box({at.x - 2.4f, at.y - 5, 4.8f, 6}).fill(0xfff4d8).line(kInk, 0.7f);
        brush.polygon({at + Point{-3.2f, -5}, at + Point{0, -9}, at + Point{3.2f, -5}})
            .fill(kRuby.middle)
            .line(kInk, 0.7f);
    }
}

void inTheDark(Brush& brush, void (*subject)(Brush&), float depth) {
    brush.lit([&] { subject(brush); }, [&] { brush.box({-40, -40, 180, 180}).fill(0x14123a, depth); });
}

/// What stands in wild land, and the light that comes from it.
void byMoonlight(Brush& brush, void (*subject)(Brush&), uint32_t light) {
    sky(brush, 0x0d1230, 0x4a2a4a, {48, 26}, 0x9fb2e8);
    stars(brush, 110, 60);
    brush.circle({22, 20}, 8).fillOut(0xffffff, 0xdfe4f8);
    for (const Point crater : {Point{19, 18}, Point{25, 22}, Point{21, 24}})
        brush.circle(crater, 1.3f).fill(0xb9c0da, 0.7f);
    mountains(brush, 14, 74, 34, 0x2c2848, 0x1a1428);
    ground(brush, 70, 3, 0x3a3446, 0x0c080c);
    for (const float x : {4.0f, 26.0f, 122.0f, 148.0f, 190.0f, 226.0f})
        stand(brush, {x, 80}, 34, [&] { inTheDark(brush, plant::deadTree, 0.7f); });
    glow(brush, {kMiddle, 74}, 62, light, 0.5f);
    brush.ellipse({kMiddle, 91}, 50, 8).fillOut(0x06040a, 0x06040a, 0.7f, 0);
    stand(brush, {kMiddle, 95}, 78, [&] { inTheDark(brush, subject, 0.16f); });
    // Mist lies around its foot.
    brush.ellipse({kMiddle, 97}, 62, 6).fillOut(0x4a4460, 0x4a4460, 0.8f, 0);
}

}  // namespace

void desk(Brush& brush) {
    wall(brush, 0x3d4a5c, 0x2a2732, 72);
    arch(brush, 60, 30, 2, 64).inside([&] {
        sky(brush, 0x6f9fe0, 0xffd0a8, {44, 36}, 0xfff0c0);
        mountains(brush, 12, 62, 26, 0xb9b4dc, 0xe0b0a8);
        ground(brush, 56, 2, 0x9fc07a, 0x5f8a4a);
        stand(brush, {47, 61}, 21, [&] { building::castle(brush, kRuby); });
        brush.path({{60, 0}, {60, 66}}).line(0x3a2418, 1.6f);
        brush.path({{28, 34}, {92, 34}}).line(0x3a2418, 1.6f);
    });
    brush.line(0x241a1c, 5).line(0x8a7a70, 2.6f);
    brush.box({26, 63, 68, 4}, 1).shade(kStone, 0.8f);
    shelf(brush, {102, 2, 130, 66});
    beams(brush, {34, 6}, 0xfff0c0, 0.1f);
    tableTop(brush, 70);
    brush.ellipse({70, 92}, 30, 6).fill(0, 0.3f);
    stand(brush, {70, 101}, 34, [&] { emblem::openLetter(brush); });
    for (const Point at : {Point{36, 96}, Point{41, 91}}) stand(brush, at, 22, [&] { emblem::letter(brush); });
    stand(brush, {104, 94}, 30, [&] { emblem::feather(brush); });
    candle(brush, {122, 86}, 12);
}

void table(Brush& brush) {
    wall(brush, 0x4a3440, 0x4a2c20);
    float x = 14;
    for (const Ink* cloth : {&kRuby, &kSapphire, &kEmerald, &kAmethyst, &kAmber, &kRuby}) {
        banner(brush, x, -4, 36, *cloth);
        x += x > 30 && x < 60 ? 62.0f : 24.0f;
    }
    arch(brush, kMiddle, 19, 18, 72).fillDown(0x140a08, 0x3a1208).line(0x241a18, 6).line(0x9a8878, 3.4f);
    glow(brush, {kMiddle, 58}, 74, 0xff8a3a, 0.55f);
    for (const float at : {-8.0f, 0.0f, 8.0f})
        stand(brush, {kMiddle + at, 72}, at == 0 ? 32.0f : 22.0f, [&] { emblem::flame(brush); });
    struct Guest {
        float x;
        int hero;
    };
    for (const Guest& one : {Guest{29, 11016}, Guest{117, 11001}, Guest{50, 11017}, Guest{95, 11013}}) {
        constexpr float kSize = 45;
        const bool isLeft = one.x < kMiddle;
        brush.lit(
            [&] {
                brush.within({one.x - kSize / 2, 34, kSize, kSize}, [&] { people::guest(brush, one.hero, isLeft); });
            },
            [&] {
                brush.gleam({isLeft ? 0.9f : -0.9f, -0.3f}, kFirelight, 0.8f);
            });
    }
    tableTop(brush, 80);
    stand(brush, {kMiddle, 96}, 28, [&] { emblem::bread(brush); });
    for (const Point at : {Point{34, 92}, Point{52, 95}, Point{94, 94}, Point{112, 92}, Point{134, 94}})
        goblet(brush, at);
    candle(brush, {22, 92}, 11);
    candle(brush, {124, 90}, 11);
}

void gate(Brush& brush) {
    sky(brush, 0x5f9ae0, 0xd8ecff, {24, 14}, 0xfff8d8);
    wall(brush, 0xb8a68c, 0x7a6a5c);
    for (const float x : {20.0f, 102.0f}) {
        brush.box({x, -2, 24, 84}).fillDown(0xc8b69c, 0x83705f).lay(grain::stone(), 0.3f).line(0x3a2c24, 1);
        brush.box({x, -2, 5, 84}).fill(0xfff0d0, 0.25f);
        banner(brush, x + 12, 8, 34, x < 50 ? kSapphire : kRuby);
    }
    arch(brush, 73, 26, 12, 82).fillDown(0xffd890, 0xffefc8).line(0x4a3a30, 5).line(0xd8c8b0, 2.4f);
    // The town lies far behind it.
    arch(brush, 73, 26, 12, 82).inside([&] {
        sky(brush, 0x7fb4ec, 0xfff2cc, {84, 40}, 0xfffae0);
        mountains(brush, 12, 58, 18, 0xb9c4e0, 0xd8cfc8);
        ground(brush, 56, 1.5f, 0xb5cf80, 0x6f9a54);
        stand(brush, {73, 63}, 26, [&] { building::castle(brush, kRuby); });
        brush.curve({{72, 62}, {76, 62}, {84, 70}, {92, 84}, {54, 84}, {66, 70}}).fillDown(0xf6e2b0, 0xd0a870);
        for (const float x : steps(50, 100, 7)) brush.path({{x, 0}, {x, 30}}).line(0x2a2018, 1.8f);
        for (const float y : {18.0f, 26.0f}) brush.path({{46, y}, {100, y}}).line(0x2a2018, 1.4f);
    });
    brush.box({kLeft, 80, kWidth, 22}).fillDown(0x6fa0b8, 0x2c5a74);
    brush.polygon({{48, 80}, {98, 80}, {118, 102}, {28, 102}}).fillDown(0xb07a46, 0x6a4020).line(0x2a1608, 1);
    brush.inside([&] {
        brush.box({20, 80, 110, 22}).lay(grain::wood(), 0.4f);
        for (const float y : {84.0f, 89.0f, 95.0f}) brush.path({{20, y}, {130, y}}).line(0x2a1608, 0.8f);
    });
    company(brush, {0x3a2c5a, 0.08f, 0xfff4d0, 1},
            {{{52, 97}, 38, 300'126'100, Banner}, {{94, 98}, 36, 5, Stands, true}});
}

void stockade(Brush& brush) {
    byMoonlight(brush, building::rebelCamp, 0xff7a2a);
    company(brush, {0x1a1440, 0.3f, kFirelight, 1},
            {{{36, 101}, 34, kRebel}, {{112, 100}, 32, kRebel + 2'000'000, Torch, true}});
}

void ruins(Brush& brush) {
    byMoonlight(brush, building::ruin, 0xa8b8ff);
}

void tomb(Brush& brush) {
    byMoonlight(brush, building::tomb, 0x6fe8dc);
}

void den(Brush& brush) {
    byMoonlight(brush, building::hideout, 0xff9a3a);
    company(brush, {0x1a1440, 0.25f, kFirelight, 1}, {{{38, 98}, 38, kRebel + 4'000'000}});
    company(brush, {0x1a1440, 0.25f, kFirelight, -1}, {{{108, 99}, 38, kRebel + 1'000'000, Stands, true}});
}

void battlement(Brush& brush) {
    sky(brush, 0x2b2a66, 0xff9a58, {56, 56}, 0xffe09a);
    brush.circle({56, 52}, 8).fill(0xfff3c4);
    stars(brush, 40, 26);
    mountains(brush, 9, 72, 30, 0xa85a78, 0xd0705a);
    mountains(brush, 21, 76, 17, 0x5a3560, 0x6a3a50);
    masonry::tower(brush, {112, 92}, 15, 62, kStone);
    masonry::cone(brush, {112, 30}, 19, 24, kSapphire);
    brush.box({109, 44, 5, 9}, 2.4f).fill(0xffe08a);
    glow(brush, {111, 48}, 12, 0xffc25a, 0.6f);
    company(brush, {0x3a1c4a, 0.25f, 0xffe09a, 1}, {{{36, 98}, 46, kGuard}, {{82, 99}, 46, kArcher + 2'000'000}});
    parapet(brush, 74, 0x7a5a58, 0x2a1c26);
}

void camp(Brush& brush) {
    sky(brush, 0x0f1c4a, 0x3f5a86, {30, 18}, 0xd0e0ff);
    stars(brush, 120, 60);
    brush.circle({30, 18}, 5).fill(0xf4f8ff);
    mountains(brush, 17, 66, 30, 0x34487c, 0x2a3a5c);
    ground(brush, 62, 2, 0x34505a, 0x16242c);
    Dice dice(9);
    // The farthest are only outlines with a light in them.
    for (const float x : scattered(9, 13, 18)) {
        const Point top{x, 53 + dice.between(0, 2)};
        glow(brush, top + Point{0, 9}, 9, kFirelight, 0.5f);
        brush.polygon({top, top + Point{7, 14}, top + Point{-7, 14}}).fillDown(0xd8a468, 0x7a4a3a);
    }
    for (int row = 0; row < 2; ++row) {
        const float size = 24 + 9 * static_cast<float>(row);
        for (const float x : steps(kLeft + 9 * static_cast<float>(row), kRight, size * 1.7f)) {
            const Point foot{x + dice.between(-2, 2), 76 + 7.5f * static_cast<float>(row)};
            if (!brush.reaches({foot.x - size, foot.y - size * 1.5f, size * 2, size * 2})) continue;
            glow(brush, foot - Point{0, size * 0.4f}, size * 0.8f, kFirelight, 0.4f);
            building::marquee(brush, foot, size, row == 0 ? kCloth : kSapphire, kGold);
        }
    }
    ground(brush, 89, 1, 0x24343a, 0x0a1014);
    glow(brush, {kMiddle, 90}, 50, 0xff8a3a, 0.7f);
    stand(brush, {kMiddle, 99}, 22, [&] { emblem::flame(brush); });
    company(brush, {0x101c4a, 0.28f, kFirelight, 1},
            {{{34, 99}, 36, kGuard + 1'000'000, Banner}, {{52, 101}, 34, kAxeman}});
    company(brush, {0x101c4a, 0.28f, kFirelight, -1},
            {{{110, 99}, 35, kGuard + 2'000'000, Stands, true}, {{93, 101}, 34, kArcher + 3'000'000, Stands, true}});
}

void muster(Brush& brush) {
    sky(brush, 0x4f8fd8, 0xffe6bc, {20, 34}, 0xfff6d6);
    mountains(brush, 11, 62, 26, 0x9fb4dc, 0xc9c4d8);
    ground(brush, 56, 2, 0x8fb46a, 0x6f9a52);
    Dice dice(5);
    for (const float x : scattered(5, 13, 20))
        building::marquee(brush, {x, 62 + dice.between(-1, 1)}, 11, kCloth, kGold);
    for (const float x : scattered(8, 30, 44)) {
        building::marquee(brush, {x, 69 + dice.between(-1, 1)}, 20, dice.share() < 0.4f ? kCloth : kSapphire, kGold);
    }
    ground(brush, 68, 1, 0x86ad5c, 0x3f6a32);
    for (int i = 0; i < 60; ++i) {
        const Point at{dice.between(kLeft, kRight), dice.between(74, 98)};
        brush.path({at, at + Point{-1.2f, -2.6f}}).line(0x5f8a40, 0.7f);
        brush.path({at, at + Point{1.2f, -2.4f}}).line(0xa8cc78, 0.7f);
    }
}

void wallWalk(Brush& brush) {
    sky(brush, 0x4f8fd8, 0xffe6bc, {20, 34}, 0xfff6d6);
    mountains(brush, 11, 62, 26, 0x9fb4dc, 0xc9c4d8);
    ground(brush, 56, 2, 0x8fb46a, 0x6f9a52);
    parapet(brush, 56, 0xd2c4ac, 0x84745f);
    floor(brush, 76, 0xc4b396, 0x6f5f4c);
}

void glacis(Brush& brush) {
    sky(brush, 0x4f8fd8, 0xffe6bc, {20, 24}, 0xfff6d6);
    mountains(brush, 11, 50, 26, 0x9fb4dc, 0xc9c4d8);
    parapet(brush, 36, 0xd2c4ac, 0x84745f);
    for (int row = 0; row < 4; ++row) {
        const float y = 51 + 5 * static_cast<float>(row);
        for (const float x : steps(kLeft + (row % 2 == 0 ? 0 : 5), kRight, 10))
            brush.box({x, y, 10, 5}).line(0x4a3c30, 0.6f, 0.45f);
    }
    ground(brush, 70, 1.5f, 0x9ac06a, 0x4a7a38);
    brush.box({kLeft, 70, kWidth, 5}).fillDown(0x24381c, 0x24381c, 0.25f);
    brush.ellipse({kMiddle, 92}, 52, 8).fillDown(0xc9a878, 0x8a6a44);
}

void houses(Brush& brush) {
    wall(brush, 0x4a4468, 0x2c2434);
    glow(brush, {kMiddle, 40}, 90, 0xffd890, 0.55f);
    floor(brush, 84, 0x6a4a44, 0x241820);
    struct House {
        float x;
        const Ink& cloth;
        emblem::Beast beast;
        const Ink& metal;
    };
    for (const House& one : {House{26, kCorvane, emblem::eagle, kCloth}, House{118, kSidrath, emblem::lion, kGold},
                             House{kMiddle, kAmbrel, emblem::stag, kGold}}) {
        const float x = one.x;
        brush.box({x - 22, 5, 44, 3.4f}, 1.6f).shade(kGold, 0.8f);
        for (const float end : {-22.0f, 22.0f}) brush.circle({x + end, 6.7f}, 3).shade(kGold, 0.8f);
        const auto cloth = [&](float in) -> Brush& {
            return brush.polygon({{x - 19 + in, 8},
                                  {x + 19 - in, 8},
                                  {x + 19 - in, 76 - in},
                                  {x, 90 - 1.4f * in},
                                  {x - 19 + in, 76 - in}});
        };
        cloth(0)
            .shadow(2, 0.5f)
            .fillDown(one.cloth.light, one.cloth.middle)
            .fillDown(one.cloth.middle, one.cloth.dark, 0.6f);
        cloth(0).lay(grain::cloth(), 0.25f).line(one.cloth.dark, 1.2f);
        cloth(2.6f).line(kGold.middle, 1.1f);
        brush.within({x - 15, 24, 30, 30}, [&] { one.beast(brush, one.metal); });
    }
}

void lair(Brush& brush) {
    sky(brush, 0x2c1d40, 0xe07a3e, {20, 46}, 0xffc070);
    mountains(brush, 23, 64, 30, 0x5c3552, 0x8a4448);
    ground(brush, 56, 3, 0x5a4238, 0x3c2a2a);
    for (const float x : scattered(3, 30, 48)) stand(brush, {x, 68}, 24, [&] { plant::deadTree(brush); });
    for (const float x : steps(kLeft, kRight, 7))
        brush.polygon({{x, 70}, {x, 57}, {x + 2.5f, 53}, {x + 5, 57}, {x + 5, 70}}).shade(kWood, 0.7f);
    ground(brush, 68, 1, 0x6a4c38, 0x2c1d1c);
}

void siege(Brush& brush) {
    sky(brush, 0x241838, 0xd8603a, {84, 50}, 0xffb05a);
    mountains(brush, 23, 72, 26, 0x6a3448, 0x8a4040);
    ground(brush, 68, 3, 0x5a3434, 0x2a1a1c);
    // It burns behind the walls.
    glow(brush, {88, 44}, 66, 0xff8a3a, 0.8f);
    for (const Point at : {Point{78, 40}, Point{98, 34}, Point{112, 46}}) {
        for (const float up : {6.0f, 15.0f, 26.0f, 38.0f})
            brush.ellipse(at + Point{up * 0.45f, -up}, 5 + up * 0.34f, 5 + up * 0.24f)
                .fillOut(0x2a1a24, 0x2a1a24, 0.75f, 0);
    }
    light::fire(brush, {79, 60}, 11, 28);
    light::fire(brush, {102, 60}, 13, 34);
    brush.lit(
        [&] {
            stand(brush, {90, 82}, 62, [&] { building::castle(brush, kSlate); });
        },
        [&] {
            brush.box({kLeft, 0, kWidth, 100}).fillDown(0x4a1a3a, 0x2a1230, 0.3f);
            brush.gleam({0.2f, -1}, 0xffb05a, 0.8f);
        });
    light::fire(brush, {116, 62}, 5, 10);
    // Each stone on its way.
    for (const auto& [top, at] : {std::pair{Point{42, 36}, Point{60, 29}}, std::pair{Point{44, 52}, Point{63, 45}}}) {
        const Point from{32, 66};
        brush.sweep({at, {(top.x + at.x) / 2, top.y - 5}, top, (top + from) * 0.5f + Point{-1.5f, -3}, from}, 3, 1)
            .fill(0xffe0a0, 0.35f);
        brush
            .polygon({at + Point{-3, -1}, at + Point{-1, -3.4f}, at + Point{2.4f, -3}, at + Point{3.4f, 0.4f},
                      at + Point{1.4f, 3}, at + Point{-2, 2.6f}})
            .shade(kStone, 0.8f);
    }
    ground(brush, 88, 2, 0x4a2c2c, 0x140c10);
    stand(brush, {34, 97}, 40, [&] { emblem::catapult(brush); });
    company(brush, {0x2a1030, 0.22f, 0xffb05a, 1},
            {{{68, 96}, 28, kGuard + 1'000'000, Banner},
             {{54, 98}, 29, kAxeman, Strikes},
             {{84, 98}, 29, kGuard, Strikes},
             {{102, 98}, 29, kArcher + 2'000'000, Stands}});
}

void council(Brush& brush) {
    wall(brush, 0x34405c, 0x2a2434);
    constexpr Point kRose{kMiddle, 27};
    glow(brush, kRose, 74, 0xbfd8ff, 0.4f);
    brush.circle(kRose, 24).fill(0x10131c).line(0x8a90a0, 3);
    constexpr std::array panes{&kRuby, &kAmber, &kEmerald, &kSapphire, &kAmethyst, &kTurquoise};
    for (size_t i = 0; i < 12; ++i) {
        const float turn = 30 * static_cast<float>(i);
        brush.turned(kRose, turn, [&] {
            brush
                .curve({kRose + Point{0, -9}, kRose + Point{0, -9}, kRose + Point{-4.6f, -18}, kRose + Point{0, -22},
                        kRose + Point{4.6f, -18}})
                .fillOut(panes[i % panes.size()]->light, panes[i % panes.size()]->middle);
        });
    }
    brush.circle(kRose, 7.5f).fillOut(0xfff6d0, kGold.middle);
    floor(brush, 68, 0x4a3a3c, 0x1c1418);
    for (const float x : {-30.0f, 0.0f, 30.0f})
        brush
            .polygon({{kMiddle + x * 0.4f - 5, 30},
                      {kMiddle + x * 0.4f + 5, 30},
                      {kMiddle + x + 16, 100},
                      {kMiddle + x - 4, 100}})
            .fill(x < 0   ? 0xff9a8a
                  : x > 0 ? 0x9ac8ff
                          : 0xffe6a0,
                  0.12f);
    constexpr std::array seats{Point{26, 82}, Point{42, 74},  Point{61, 71},
                               Point{83, 71}, Point{102, 74}, Point{118, 82}};
    for (size_t i = 0; i < seats.size(); ++i) {
        const Point at = seats[i];
        brush.box({at.x - 7, at.y - 26, 14, 30}, 5).shade(kWood, 0.8f);
        brush.within({at.x - 6, at.y - 23, 12, 12}, [&] { emblem::houseShield(brush, *panes[i]); });
    }
    brush.ellipse({kMiddle, 92}, 58, 15).fill(0, 0.5f);
    brush.ellipse({kMiddle, 89}, 56, 14).fill(0x2c1508);
    brush.ellipse({kMiddle, 86}, 56, 14).fillDown(0xb87a48, 0x6a3a1c).lay(grain::wood(), 0.45f).line(0x2c1508, 1);
    brush.ellipse({kMiddle, 86}, 45, 10.5f).line(kGold.middle, 0.9f, 0.8f);
    stand(brush, {kMiddle, 91}, 17, [&] { emblem::crown(brush); });
    stand(brush, {44, 90}, 12, [&] { emblem::scroll(brush); });
    candle(brush, {100, 88}, 8);
}

void noticeBoard(Brush& brush) {
    sky(brush, 0x23245c, 0xd87a6a, {100, 52}, 0xffc890);
    stars(brush, 50, 34);
    townAtNight(brush, 76, 0x4a3a66);
    ground(brush, 75, 1, 0x9a7a6c, 0x4a3438);
    Dice dice(12);
    for (int i = 0; i < 150; ++i) {
        const float y = dice.between(78, 100);
        const Point at{dice.between(kLeft, kRight), y};
        brush.ellipse(at, 1 + (y - 74) * 0.13f, 0.5f + (y - 74) * 0.045f)
            .fill(0xd8b49a, 0.35f)
            .line(0x2a1a20, 0.4f, 0.5f);
    }
    for (const float x : {32.0f, 39.5f, 105.5f, 116.0f})
        brush.ellipse({x, x < 35 || x > 110 ? 95.0f : 93.0f}, x < 35 || x > 110 ? 15.0f : 6.0f, 2.4f)
            .fill(0x1c1018, 0.5f);
    for (const float x : {37.0f, 103.0f}) brush.box({x, 14, 5, 79}, 1).shade(kWood, 0.9f);
    const auto roof = [&]() -> Brush& {
        return brush.polygon({{26, 24}, {34, 7}, {111, 7}, {119, 24}, {119, 26}, {26, 26}});
    };
    roof().shade(kTiles, 1);
    brush.inside([&] {
        for (int row = 0; row < 4; ++row) {
            const float y = 7 + 4.6f * static_cast<float>(row);
            for (const float x : steps(22 + (row % 2 == 0 ? 0 : 3), 124, 6))
                brush.box({x, y, 6, 6}, 2.4f)
                    .fillDown(mixed(kTiles.light, kTiles.middle, 0.25f * static_cast<float>(row)), kTiles.middle)
                    .line(kTiles.dark, 0.5f, 0.8f);
        }
    });
    roof().line(kTiles.dark, 1.2f);
    brush.box({34, 25, 77, 48}, 1).fillDown(0x9a6438, 0x5a3218).lay(grain::wood(), 0.6f).line(0x24120a, 1.6f);
    struct Note {
        Point at;
        float size;
        float turn;
    };
    for (const Note& note : {Note{{48, 38}, 17, -5}, Note{{68, 37}, 14, 4}, Note{{90, 40}, 20, 3},
                             Note{{54, 60}, 19, 3}, Note{{76, 58}, 17, -4}, Note{{97, 63}, 13, -6}})
        brush.turned(note.at, note.turn, [&] { pinnedNote(brush, note.at, note.size); });
    // A lamp hangs from the roof.
    brush.path({{114, 25}, {114, 32}}).line(kIron.dark, 0.9f);
    glow(brush, {114, 37}, 30, kFirelight, 0.6f);
    brush.box({110.5f, 32, 7, 10}, 1.5f).fillDown(0xfff0b0, 0xffa040).line(kIron.dark, 1.2f);
    brush.polygon({{109, 33}, {114, 29}, {119, 33}}).shade(kIron, 0.7f);
    company(brush, {0x2a1c4a, 0.25f, kFirelight, 1}, {{{32, 95}, 42, 0}, {{116, 95}, 42, 1, Stands, true}});
}

void mapRoom(Brush& brush) {
    wall(brush, 0x3a3048, 0x3a2420);
    // Whoever could be joined hangs there.
    for (size_t i = 0; i < 4; ++i) {
        const float x = 16 + 27 * static_cast<float>(i);
        brush.within({x, i % 2 == 0 ? 14.0f : 24.0f, 24, 24}, [&] { crest(brush, i); });
    }
    shelf(brush, {126, 6, 130, 60});
    glow(brush, {kMiddle, 66}, 80, kFirelight, 0.35f);
    tableTop(brush, 68);
    brush.polygon({{30, 72}, {114, 72}, {128, 100}, {14, 100}}).fillDown(0xfff0cc, 0xd8b87c).line(0x7a5430, 1);
    brush.inside([&] {
        // It lies flat before us.
        const auto lying = [](Point at) {
            const float near = (at.y - 20) / 60;
            return Point{71 + (at.x - 50) * (0.92f + 0.3f * near), 71 + 29 * near};
        };
        brush.bent(lying, [&] { chart(brush); });
    });
    float x = 44;
    for (const Ink* cloth : {&kRuby, &kSapphire, &kEmerald, &kAmethyst}) {
        stand(brush, {x, x == 64 || x == 104 ? 86.0f : 93.0f}, 17, [&] { emblem::banner(brush, *cloth); });
        x += 20;
    }
    candle(brush, {20, 84}, 12);
    stand(brush, {124, 92}, 22, [&] { emblem::magnifier(brush); });
}

void herald(Brush& brush) {
    sky(brush, 0x7a8ad8, 0xffd890, {100, 46}, 0xfff4c8);
    brush.star({100, 46}, 16, 130, 22).fill(0xfff6d8, 0.16f);
    brush.circle({100, 46}, 8).fill(0xfffbe8);
    mountains(brush, 27, 66, 24, 0xc8a8c8, 0xe8b89a);
    ground(brush, 62, 4, 0xd0c07a, 0x8a9a52);
    stand(brush, {110, 68}, 28, [&] { building::castle(brush, kSapphire); });
    brush.curve({{34, 104}, {62, 86}, {104, 78}, {96, 68}, {106, 68}, {120, 78}, {94, 92}, {92, 104}})
        .fill(0xf0d8a0, 0.9f);
    ground(brush, 92, 2, 0x6a8a44, 0x2c4422);
    brush.ellipse({60, 97}, 26, 4).fill(0x1c2a10, 0.5f);
    company(brush, {0x3a2c5a, 0.04f, 0xfff4c8, 1}, {{{60, 99}, 58, kRider}});
    for (const Point at : {Point{30, 24}, Point{46, 14}}) dove(brush, at, 12);
    for (const Point at : {Point{14, 98}, Point{132, 100}, Point{170, 96}})
        stand(brush, at, 36, [&] { plant::tree(brush); });
}

void stalls(Brush& brush) {
    sky(brush, 0x4f96e6, 0xdff2ff, {20, 10}, 0xfffbe0);
    Dice dice(8);
    constexpr std::array roofs{&kTiles, &kRuby, &kSlate, &kThatch};
    float left = kLeft;
    for (int i = 0; left < kRight; ++i) {
        const float width = dice.between(24, 34);
        const float top = dice.between(26, 36);
        brush.box({left, top, width, 50}).fillDown(0xf4e6cc, 0xc0a888).line(0x7a5c44, 0.8f);
        for (const float at : {0.25f, 0.65f})
            brush.box({left + width * at, top + 8, 5, 8}, 0.5f).fill(0x5a7a94).line(0x5c3a20, 1);
        brush.polygon({{left - 2, top + 1}, {left + width / 2, top - 20}, {left + width + 2, top + 1}})
            .shade(*roofs[static_cast<size_t>(i) % roofs.size()], 0.9f);
        left += width;
    }
    ground(brush, 70, 0.6f, 0xe0c898, 0x9a7a50);
    struct Stall {
        float left;
        const Ink& cloth;
        void (*goods)(Brush&);
    };
    for (const Stall& stall : {Stall{22, kRuby, emblem::grainSack}, Stall{75, kSapphire, emblem::ingot},
                               Stall{128, kEmerald, emblem::bread}, Stall{181, kAmber, emblem::bag}}) {
        const float at = stall.left;
        for (const float x : {at + 2, at + 44}) brush.box({x, 44, 2.6f, 44}).shade(kWood, 0.6f);
        brush.box({at, 72, 49, 19}, 1).fillDown(0xb07a46, 0x5c3219).lay(grain::wood(), 0.5f).line(0x2a1608, 1);
        for (const float x : {at + 9, at + 24.5f, at + 40}) stand(brush, {x, 76}, 17, [&] { stall.goods(brush); });
        for (int i = 0; i < 7; ++i) {
            const float x = at - 3 + 7.85f * static_cast<float>(i);
            const Ink& stripe = i % 2 == 0 ? stall.cloth : kCloth;
            brush
                .curve(
                    {{x + 1.5f, 34}, {x + 1.5f, 34}, {x + 7, 34}, {x + 7, 34}, {x + 7.85f, 50}, {x + 4, 54}, {x, 50}})
                .fillDown(stripe.light, stripe.middle)
                .line(stripe.dark, 0.5f);
        }
        brush.box({at - 2, 51, 53, 6}).fillDown(0, 0x000000, 0.16f);
    }
    for (const Point at : {Point{73, 97}, Point{126, 97}}) stand(brush, at, 17, [&] { emblem::grainSack(brush); });
    beams(brush, {-20, -20}, 0xfff6d0, 0.1f);
}

void hallOfFame(Brush& brush) {
    brush.box({kLeft, 0, kWidth, 100}).fillDown(0x2a3a66, 0x8a7a94).lay(grain::stone(), 0.15f);
    for (const float x : steps(kMiddle - 122, kRight, 61))
        arch(brush, x, 17, 10, 76).fillDown(0x7a9ae0, 0xffdcb0).line(0x2c3048, 2.4f);
    for (const float x : steps(kMiddle - 91.5f, kRight, 61)) {
        brush.box({x - 7, 0, 14, 80}).shade({0xfffaf0, 0xd0ccd8, 0x5a5a78}, 0.8f);
        for (const float line : {-3.5f, 0.0f, 3.5f})
            brush.path({{x + line, 4}, {x + line, 76}}).line(0x5a5a78, 0.6f, 0.5f);
        brush.box({x - 10, 76, 20, 7}, 1).shade({0xfffaf0, 0xd0ccd8, 0x5a5a78}, 0.8f);
    }
    brush.box({kLeft, 80, kWidth, 22}).fillDown(0xc8b8c0, 0x4a4058).lay(grain::stone(), 0.2f);
    brush.polygon({{56, 80}, {88, 80}, {112, 102}, {32, 102}}).fillDown(0xd0402e, 0x7a1a12).line(kGold.middle, 1);
    glow(brush, {kMiddle, 40}, 52, 0xfff0b8, 0.9f);
    brush.polygon({{62, -2}, {82, -2}, {108, 92}, {36, 92}}).fill(0xfff6d0, 0.2f);
    struct Step {
        float x;
        float top;
        const Ink& metal;
        const char* rank;
    };
    constexpr Ink kMarble{0xf4e8d4, 0xc0ac94, 0x4a3c3c};
    brush.ellipse({kMiddle, 95}, 50, 4).fill(0x1c1020, 0.5f);
    for (const Step& step : {Step{44, 77, kSilver, "2"}, Step{100, 81, kBronze, "3"}, Step{kMiddle, 69, kGold, "1"}}) {
        const float x = step.x;
        const float top = step.top;
        brush.box({x - 13.5f, top, 27, 95 - top}).shade(kMarble, 0.9f).lay(grain::stone(), 0.25f);
        brush.box({x - 10.5f, top + 5.5f, 21, 86.5f - top}, 1).fill(0x6a5458, 0.3f).line(kMarble.dark, 0.5f, 0.7f);
        brush.box({x - 15, top - 1, 30, 4.4f}, 1).shade(step.metal, 0.8f);
        brush.text(step.rank, {x, (top + 96) / 2 + 1}, std::min(13.0f, 84 - top), 16, step.metal);
        const float size = x == kMiddle ? 40.0f : 26.0f;
        stand(brush, {x, top + 1}, size, [&] { x == kMiddle ? emblem::trophy(brush) : emblem::medal(brush); });
    }
    for (const Point at : {Point{50, 22}, Point{95, 26}, Point{86, 12}})
        stand(brush, at, 8, [&] { emblem::sparkle(brush); });
}

void smithy(Brush& brush) {
    wall(brush, 0x2a2430, 0x3c221c);
    arch(brush, 46, 24, 24, 82).fillDown(0x1c0a06, 0xd8501a).line(0x1a1214, 7).line(0x6a5850, 4);
    glow(brush, {46, 72}, 84, 0xff7a2a, 0.65f);
    for (const float at : {-11.0f, 0.0f, 11.0f})
        stand(brush, {46 + at, 84}, at == 0 ? 42.0f : 29.0f, [&] { emblem::flame(brush); });
    brush.box({82, 16, 99, 3}).shade(kWood, 0.8f);
    float x = 94;
    for (const auto& piece : {emblem::sword, emblem::axe, emblem::shield, emblem::helmet}) {
        brush.within({x - 11, 18, 22, 26}, [&] { piece(brush); });
        x += 25;
    }
    floor(brush, 82, 0x5c3a2c, 0x1c1010);
    brush.ellipse({96, 95}, 25, 5).fill(0, 0.5f);
    brush.box({84, 76, 24, 20}, 3).shade(kWood, 1);
    stand(brush, {96, 82}, 36, [&] { emblem::anvil(brush); });
    glow(brush, {94, 56}, 15, 0xffc25a, 0.9f);
    brush.polygon({{74, 55}, {114, 53}, {120, 55}, {114, 57}, {74, 58}}).fillDown(0xfff6c0, 0xff8a2a);
    stand(brush, {120, 52}, 26, [&] { emblem::hammer(brush); });
    drift(brush, 90, 0xffc25a, 0.6f);
}

void ward(Brush& brush) {
    wall(brush, 0xcfc0a4, 0x8a6f58, 70);
    for (const float x : {16.0f, 74.0f, 132.0f, 190.0f}) {
        arch(brush, x, 14, 4, 48).inside([&] {
            sky(brush, 0x7fb4ec, 0xfff2cc, {x, 40}, 0xfffae0);
            ground(brush, 40, 2, 0xa8c87a, 0x6f9a54);
            brush.path({{x, 0}, {x, 50}}).line(0x4a3020, 1.4f);
            brush.path({{x - 16, 27}, {x + 16, 27}}).line(0x4a3020, 1.4f);
        });
        brush.line(0x4a382c, 4).line(0xe8d8bc, 2.2f);
    }
    brush.box({35, 25, 21, 2.4f}).shade(kWood, 0.7f);
    for (const float x : {40.0f, 51.0f}) stand(brush, {x, 25}, 13, [&] { emblem::potion(brush); });
    floor(brush, 68, 0x9a6a42, 0x4a2a18);
    for (const float x : {14.0f, 78.0f, 146.0f, 214.0f}) {
        const auto at = [x](float right, float down) { return Point{x + right, down}; };
        brush.ellipse(at(6, 95), 34, 4).fill(0, 0.3f);
        for (const float leg : {-24.0f, 33.0f}) brush.box({x + leg, 74, 3.4f, 21}, 1).shade(kWood, 0.7f);
        brush.box({x - 27, 56, 4.4f, 38}, 2).shade(kWood, 0.8f);
        brush.box({x - 23, 79, 60, 7}, 2).shade(kWood, 0.8f);
        brush.curve({at(-22, 79), at(-22, 70), at(-14, 67), at(-4, 70), at(-3, 79)}).shade(kCloth, 0.8f);
        // Who lies there looks up, with a bandage about his head.
        brush.circle(at(-9, 67), 7.4f).shade(kSkin, 0.8f);
        brush.polygon({at(-16.4f, 65), at(-14, 61), at(-3, 62), at(-1.7f, 66)}).fill(0xfffaf0).line(0x8b7f6f, 0.6f);
        for (const float eye : {-11.5f, -6.0f})
            brush.bend({at(eye - 1.2f, 68), at(eye, 68.8f), at(eye + 1.2f, 68)}).line(0x3a2014, 0.7f);
        brush.bend({at(-10.6f, 71), at(-8.8f, 72), at(-7, 71)}).line(0x8a3a2a, 0.7f);
        const Ink& blanket = x < 50 ? kRuby : x < 100 ? kSapphire : kEmerald;
        brush
            .curve({at(-3, 82), at(-4, 73), at(6, 70), at(24, 71), at(36, 73), at(38, 84), at(38, 84), at(-3, 84),
                    at(-3, 84)})
            .shade(blanket, 0.9f);
        brush.curve({at(-4, 80), at(-4, 73), at(3, 71), at(5, 76), at(3, 83)}).shade(kCloth, 0.6f);
    }
    beams(brush, {-8, -6}, 0xfff6d0, 0.16f);
}

void outpost(Brush& brush) {
    sky(brush, 0x4a6ab0, 0xffc88a, {112, 50}, 0xfff0b8);
    brush.circle({112, 50}, 7).fill(0xfff8e0);
    mountains(brush, 31, 68, 34, 0x9a9ac8, 0xd8a890);
    mountains(brush, 33, 72, 18, 0x6a7a9a, 0x9a8a7a);
    ground(brush, 68, 4, 0x8a9a5c, 0x4a6238);
    for (const float x : {20.0f, 34.0f, 118.0f, 134.0f, 150.0f, 176.0f, 204.0f})
        stand(brush, {x, 78 + 2 * std::sin(x)}, 20, [&] { plant::pine(brush); });
    ground(brush, 84, 3, 0x5c7a3c, 0x243a1c);
    stand(brush, {66, 95}, 84, [&] { building::tower(brush); });
    company(brush, {0x3a2c5a, 0.12f, 0xffe8b0, 1}, {{{104, 98}, 32, kGuard, Banner}});
}

}  // namespace place
