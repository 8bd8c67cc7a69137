#include <cmath>

#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/emblems/Medallion.h"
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

/// Dusk that begins softly on the left, and ends before the crest of the hill.
void outOfReach(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    brush.soft(6, [&] {
        brush.box({0, 0.19f * h, 2 * w, 2 * h}).fillAlong({0, 0}, 0x141c3c, {0.36f * w, 0}, 0x141c3c, 0, 0.45f);
    });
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
        {"loseWord", icon, 150, 150, nullptr, emblem::brokenShield},
        {"copies/mist", lowMist, 320, 130},
        {"copies/shade", outOfReach, 384, 145},
        {"copies/way_*", chapterAhead, 768, 290},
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
