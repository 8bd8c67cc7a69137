#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Medallion.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// What waits at a gate, in gold.
void gate(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] {
        surface::medallion(brush, kGold, *subject.row.ink);
        brush.within({23, 21, 54, 54}, [&] { subject.row.sign(brush); });
    });
}

/// What is left of the player's.
void tornBanner(Brush& brush) {
    brush.path({{-16, 18}, {116, 18}}).line(kWood.dark, 7).line(kWood.middle, 4).line(kWood.light, 1.2f);
    for (const float x : {-18.0f, 118.0f}) brush.circle({x, 18}, 5.5f).shade(kGold, 1.6f);
    brush
        .curve({{-6, 20}, {-6, 20}, {50, 22}, {106, 20}, {106, 20}, {103, 50}, {106, 82}, {106, 82},
                {94, 66}, {86, 92}, {86, 92}, {76, 72},  {64, 100}, {64, 100}, {54, 78},  {42, 96},
                {42, 96}, {32, 70}, {20, 90}, {20, 90},  {8, 64},   {-6, 78},  {-6, 78},  {-3, 50}})
        .fillDown(kSapphire.light, kSapphire.middle)
        .line(kSapphire.dark, 3);
    brush.inside([&] {
        brush.soft(2, [&] {
            for (const float x : {8.0f, 33.0f, 66.0f, 92.0f})
                brush.sweep({{x, 16}, {x + 3, 48}, {x, 96}}, 8).fill(kSapphire.dark, 0.45f);
        });
        brush.box({-10, 20, 120, 5}).fill(kGold.middle);
    });
    brush.star({50, 47}, 5, 17, 7.5f).shade(kGold, 1.8f);
    for (const Point at : {Point{18, 46}, Point{81, 56}})
        brush.curve({at + Point{-5, -4}, at + Point{3, -7}, at + Point{6, 1}, at + Point{1, 8}, at + Point{-4, 4}})
            .fill(0x1c0c0c)
            .line(kSapphire.dark, 2);
}

/// Around the face of whoever holds a gate. The screen gives it its colour.
void faceRing(Brush& brush, const Subject&) {
    const float half = brush.width() / 2;
    brush.circle({half, half}, 0.83f * half).line(0x1a1208, 0.34f * half).line(0xffffff, 0.24f * half);
    brush.arc({half, half}, 0.83f * half, 0, 120).line(0xb4b4b4, 0.24f * half);
}

/// For bad news.
void lostWindow(Brush& brush, const Subject&) {
    const float high = brush.height();
    surface::window(brush, high * 0.185f, high * 0.137f);
    // Its tails end above the title.
    const float size = high * 0.135f;
    brush.within({(brush.width() - size) / 2, 0, size, size}, [&] { tornBanner(brush); });
}

}  // namespace

Rows copies() {
    return {
        {"fbfanhui?", roundButton, 100, 100, &kRuby, emblem::arrowLeft},
        {"loseWord", icon, 150, 150, nullptr, emblem::brokenShield},
        {"copyFace", faceRing, 96, 96},
        {"kaishi_*", nearing, 520, 180, nullptr, carving::swords},
        {"copyLost", lostWindow, 720, 820},
        {"copyFightBg", rays, 280, 280, &kGold},
        {"copyFightLose", magicCircle, 230, 230, &kStone},
        {"zhandoudianstart", gate, 86, 86, &kEmerald, built<carving::flag, kRuby>},
        {"zhandoudianfangyuxing", gate, 86, 86, &kSapphire, carving::shield},
        {"zhandoudiangongjixing", gate, 86, 86, &kRuby, carving::swords},
        {"fbmapdi", scene, 1536, 1024, nullptr, scenery::landOfChapters},
        {"fbmap0*", chapterSign, 190, 170},
        {"copyground*", chapterGround, 748, 896},
    };
}

}  // namespace table
