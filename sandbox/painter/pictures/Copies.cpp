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

}  // namespace

Rows copies() {
    return {
        {"fubenjiemiandi01", row, 740, 90, &kWine},
        {"fbfanhui?", roundButton, 100, 100, &kRuby, emblem::arrowLeft},
        {"loseWord", icon, 150, 150, nullptr, emblem::brokenShield},
        {"kaishi_*", nearing, 520, 180, nullptr, emblem::swords},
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
