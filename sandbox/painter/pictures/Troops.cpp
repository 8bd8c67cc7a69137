#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// Leaves room for a word below it.
template <void (*Paint)(Brush&)>
void raised(Brush& brush) {
    brush.within({8, -14, 84, 84}, [&] { Paint(brush); });
}

template <people::Pose kPose>
void warrior(Brush& brush, const Subject& subject) {
    people::warrior(brush, subject.number, kPose);
}

/// White, as no quality is.
void chosenCard(Brush& brush, const Subject&) {
    const Rect edge{6, 6, brush.width() - 12, brush.height() - 12};
    brush.box(edge, 8).line(kNight.dark, 12).line(0xffffff, 8).line(kGold.light, 3);
}

/// The strongest of the rebels ride it.
void mammoth(Brush& brush, const Subject&) {
    const float size = 0.94f * brush.height();
    brush.within({4, 0.05f * size, size, size}, [&] { figure::mammoth(brush, &kRuby); });
}

}  // namespace

Rows troops() {
    return {
        {"zuofenyedi", panel, 190, 640, &kVelvet},
        {"zuofenyexuanzhong", chosenTab, 172, 78},
        {"zuofenyeweixuanzhong", tab, 172, 78},
        {"mode_attack", card, 220, 130, &kRuby, raised<emblem::army>},
        {"mode_defend", card, 220, 130, &kSapphire, raised<emblem::wall>},
        {"bubing", badge, 56, 56, &kRuby, emblem::axe},
        {"gongbing", badge, 56, 56, &kEmerald, emblem::bow},
        {"qibing", badge, 56, 56, &kAmber, emblem::horse},
        {"fashi", badge, 56, 56, &kAmethyst, emblem::staff},
        {"nupao", badge, 56, 56, &kSapphire, emblem::ballista},
        {"xianjing", badge, 56, 56, &kWood, emblem::trap},
        {"jiandie", badge, 56, 56, &kCoal, emblem::cloak},
        {"jianta", badge, 56, 56, &kStone, emblem::tower},
        {"gongchengche", badge, 56, 56, &kIron, emblem::catapult},
        {"buduibingkuangs", slot, 88, 112, &kBronze},
        {"buduibingkuang", slot, 112, 142, &kBronze},
        {"bingkaxuanzhong", chosenCard, 136, 168},
        {"CardSoldier/*", soldier, 112, 142},
        {"battle/warrior_*", warrior<people::Pose::Stands>, 240, 200},
        {"battle/mammoth", mammoth, 310, 260},
        {"battle/strike_*", warrior<people::Pose::Strikes>, 240, 200},
        {"battle/cheer_*", warrior<people::Pose::Cheers>, 240, 200},
        {"battle/fallen_*", warrior<people::Pose::Sits>, 240, 200},
    };
}

}  // namespace table
