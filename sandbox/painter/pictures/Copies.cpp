#include <algorithm>
#include <cmath>
#include <iterator>
#include <vector>

#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/emblems/Medallion.h"
#include "sandbox/painter/outdoors/Panorama.h"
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

/// What lies on both sides of a road.
struct Country {
    /// The number of the battlefields there.
    int field;
    uint32_t far;
    uint32_t near;
    uint32_t road;
    void (*bush)(Brush&);
    void (*tree)(Brush&);
};
constexpr Country kCountries[] = {{0, 0x8cb058, 0x1e3424, 0xe0c48c, plant::bush, plant::pine},
                                  {2, 0x587068, 0x101c24, 0x8c98a0, plant::bush, plant::deadTree},
                                  {7, 0x6c5c48, 0x1c1414, 0xa88868, plant::thorns, plant::deadTree},
                                  {9, 0xf0f6ff, 0x2c4468, 0xd8c8b0, plant::snowyPine, plant::snowyPine},
                                  {10, 0xf0d49c, 0x4c3424, 0xfff0cc, plant::thorns, plant::cactus}};

/// The way ahead, before whoever stands behind the bushes. The foot is calm and dark: there is a text.
void wayAhead(Brush& brush, const Subject& subject) {
    constexpr float kBank = 42;
    constexpr float kRoad = 0.635f;
    constexpr float kHalf = 0.075f;
    constexpr int kBends = 12;
    constexpr int kBushes = 30;
    const auto* found = std::ranges::find(kCountries, subject.number, &Country::field);
    const Country& country = found != std::end(kCountries) ? *found : kCountries[0];
    const float w = brush.width();
    const float h = brush.height();
    panorama::meadow(brush, {{{0, kBank}, {0.25f * w, kBank - 5}, {0.6f * w, kBank + 3}, {w, kBank - 2}},
                             country.far,
                             country.near,
                             0.8f * h});
    // Its ends lie beyond the picture.
    std::vector<Point> road;
    for (const float side : {-kHalf, kHalf}) {
        for (int i = -1; i <= kBends + 1; ++i) {
            const float share = static_cast<float>(side < 0 ? i : kBends - i) / kBends;
            road.push_back({share * w, h * (kRoad + side + 0.025f * std::sin(9 * share))});
        }
    }
    brush.soft(3, [&] { brush.curve(road).fill(country.road, 0.9f); });
    for (int i = 0; i < kBushes; ++i) {
        const auto number = static_cast<float>(i);
        const float size = 34 + 12 * std::abs(std::sin(2.3f * number));
        const Point foot{w * (number + 0.5f) / kBushes, kBank + 8 + 4 * std::sin(3.7f * number)};
        brush.within({foot.x - size / 2, foot.y - size, size, size},
                     [&] { i % 5 == 2 ? country.tree(brush) : country.bush(brush); });
    }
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
