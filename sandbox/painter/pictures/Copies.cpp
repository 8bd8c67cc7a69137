#include <algorithm>
#include <cmath>
#include <iterator>
#include <vector>

#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/emblems/Medallion.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/outdoors/Scenery.h"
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

/// Around the face of whoever holds a gate. The screen gives it its colour.
void faceRing(Brush& brush, const Subject&) {
    const float half = brush.width() / 2;
    constexpr float kReach = 0.74f;
    brush.circle({half, half}, kReach * half).line(0x1a1208, 0.24f * half).line(0xffffff, 0.15f * half);
    brush.arc({half, half}, kReach * half, 0, 120).line(0xb4b4b4, 0.15f * half);
}

/// For bad news, with room above it for those who bring them.
void lostWindow(Brush& brush, const Subject&) {
    const float high = brush.height();
    surface::window(brush, high * 0.185f, high * 0.137f);
}

/// A land as maps show it.
struct Country {
    /// The number of the battlefields there.
    int field;
    uint32_t wash;
    void (*plant)(Brush&);
};
constexpr Country kCountries[] = {{0, 0x86ac50, plant::pine},
                                  {2, 0x5c8c84, plant::deadTree},
                                  {7, 0x94684c, plant::deadTree},
                                  {9, 0x9cc0dc, plant::snowyPine},
                                  {10, 0xdc9c4c, plant::cactus}};

/// A map of the way ahead: those who talk about it stand behind its upper edge. Its foot is calm: there is a text.
void wayAhead(Brush& brush, const Subject& subject) {
    constexpr Ink kSepia{0xb48c58, 0x8a6034, 0x4c2e14};
    constexpr float kEdge = 26;
    constexpr float kRoad = 0.635f;
    constexpr int kBends = 12;
    constexpr int kHills = 9;
    const auto* found = std::ranges::find(kCountries, subject.number, &Country::field);
    const Country& country = found != std::end(kCountries) ? *found : kCountries[0];
    const float w = brush.width();
    const float h = brush.height();
    std::vector<Point> sheet{{w + 9, h + 9}, {-9, h + 9}};
    std::vector<Point> road;
    for (int i = -1; i <= kBends + 1; ++i) {
        const auto bend = static_cast<float>(i);
        const float x = bend / kBends * w;
        sheet.push_back({x, kEdge + 2.4f * std::sin(2.1f * bend)});
        road.push_back({x, h * (kRoad + 0.025f * std::sin(9 * bend / kBends))});
    }
    brush.polygon(sheet).shadow(9, 0.6f).fillDown(0xf8e8c0, 0xe4c88e).lay(grain::parchment(), 0.2f).inside([&] {
        // Watercolour has run out on both sides of the road.
        brush.soft(9, [&] { brush.bend(road).line(country.wash, 0.5f * h, 0.5f); });
        for (int i = 0; i < kHills; ++i) {
            const auto number = static_cast<float>(i);
            const Point foot{w * (number + 0.5f) / kHills + 12 * std::sin(5 * number),
                             74 + 7 * std::sin(3.7f * number)};
            if (i % 2 == 0) {
                brush.within({foot.x - 14, foot.y - 28, 28, 28}, [&] { country.plant(brush); });
                continue;
            }
            brush.bend({foot - Point{24, 0}, foot - Point{3, 21}, foot + Point{24, 0}}).line(kSepia.middle, 2.4f);
            brush.bend({foot + Point{1, -17}, foot + Point{5, -9}, foot + Point{4, -2}}).line(kSepia.middle, 1.6f);
        }
        brush.soft(2, [&] { brush.bend(road).line(0xc0904c, 0.13f * h, 0.6f); });
    });
    // Its upper edge has been rolled up for too long.
    brush.bend(std::span(sheet).subspan(2)).line(kSepia.dark, 6, 0.5f).line(0xfffaea, 3);
}

/// A low bank of mist, white: the screen gives it its colour.
void lowMist(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    brush.soft(13, [&] {
        for (int i = 0; i < 13; ++i) {
            const auto number = static_cast<float>(i);
            const float way = 2 * number / 12 - 1;
            const float size = (1 - 0.55f * way * way) * h * (0.2f + 0.05f * std::sin(4.3f * number));
            brush
                .ellipse({w * (0.5f + 0.37f * way), h * (0.55f + 0.1f * std::sin(2.7f * number))}, 1.7f * size,
                         0.8f * size)
                .fill(0xffffff, 0.42f);
        }
    });
}

}  // namespace

Rows copies() {
    return {
        {"fbfanhui?", roundButton, 100, 100, &kRuby, emblem::arrowLeft},
        {"loseWord", icon, 150, 150, nullptr, emblem::brokenShield},
        {"copies/mist", lowMist, 320, 130},
        {"copies/way_*", wayAhead, 740, 206},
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
        {"gate/*", chapterStop, 440, 440},
    };
}

}  // namespace table
