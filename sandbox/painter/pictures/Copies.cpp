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

/// Around the face of whoever holds a gate. The screen gives it its colour.
void faceRing(Brush& brush, const Subject&) {
    const float half = brush.width() / 2;
    brush.circle({half, half}, 0.83f * half).line(0x1a1208, 0.34f * half).line(0xffffff, 0.24f * half);
    brush.arc({half, half}, 0.83f * half, 0, 120).line(0xb4b4b4, 0.24f * half);
}

/// For bad news, with room above it for those who bring them.
void lostWindow(Brush& brush, const Subject&) {
    const float high = brush.height();
    surface::window(brush, high * 0.185f, high * 0.137f);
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
        {"gate/*", chapterStop, 440, 440},
    };
}

}  // namespace table
