#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Medallion.h"
#include "sandbox/painter/Scenery.h"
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

void tornBanner(Brush& brush) {
    brush.path({{2, 26}, {54, 14}}).line(kWood.dark, 7).line(kWood.middle, 4);
    brush.path({{60, 19}, {98, 34}}).line(kWood.dark, 7).line(kWood.middle, 4);
    brush.polygon({{52, 8}, {58, 13}, {52, 17}, {57, 20}, {50, 19}}).fill(kThatch.light);
    brush
        .polygon({{10, 23},
                  {51, 16},
                  {50, 30},
                  {58, 21},
                  {92, 33},
                  {89, 62},
                  {83, 50},
                  {80, 76},
                  {72, 58},
                  {66, 92},
                  {57, 64},
                  {50, 84},
                  {43, 62},
                  {33, 96},
                  {29, 66},
                  {20, 80},
                  {17, 54},
                  {11, 62}})
        .shade(kRuby, 3);
    brush.polygon({{62, 40}, {72, 36}, {80, 44}, {74, 50}, {77, 57}, {67, 53}, {60, 55}}).fill(kRuby.dark);
    for (const auto& [from, to] : {std::pair{Point{20, 26}, Point{23, 56}},
                                   {Point{42, 22}, Point{40, 54}},
                                   {Point{62, 28}, Point{60, 56}},
                                   {Point{82, 34}, Point{78, 60}}})
        brush.path({from, to}).line(kRuby.dark, 2, 0.5f);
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
    brush.within({brush.width() / 2 - high * 0.08f, 0, high * 0.16f, high * 0.16f}, [&] { tornBanner(brush); });
}

}  // namespace

Rows copies() {
    return {
        {"fbfanhui?", roundButton, 100, 100, &kRuby, emblem::arrowLeft},
        {"loseWord", icon, 150, 150, nullptr, emblem::brokenShield},
        {"copyFace", faceRing, 96, 96},
        {"kaishi_*", nearing, 520, 180, nullptr, emblem::swords},
        {"copyLost", lostWindow, 720, 820},
        {"copyFightBg", rays, 280, 280, &kGold},
        {"copyFightLose", magicCircle, 230, 230, &kStone},
        {"zhandoudianstart", gate, 86, 86, &kEmerald, built<emblem::banner, kRuby>},
        {"zhandoudianfangyuxing", gate, 86, 86, &kSapphire, emblem::shield},
        {"zhandoudiangongjixing", gate, 86, 86, &kRuby, emblem::swords},
        {"fbmapdi", scene, 1536, 1024, nullptr, scenery::landOfChapters},
        {"fbmap0*", chapterSign, 190, 170},
        {"copyground*", chapterGround, 748, 896},
    };
}

}  // namespace table
