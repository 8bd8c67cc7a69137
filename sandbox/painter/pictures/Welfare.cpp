#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

Rows welfare() {
    return {
        {"biaoqitishiandi", plate, 150, 40, &kAmber},
        {"uiEffects/wish", panel, 240, 240, &kAmethyst},
        {"box_gold", icon, 96, 90, nullptr, emblem::goldChest},
        {"box_silver", icon, 96, 90, nullptr, emblem::silverChest},
        {"box_iron", icon, 96, 90, nullptr, emblem::chest},
        {"box_gold_", icon, 96, 90, &kStone, emblem::goldChest},
        {"box_silver_", icon, 96, 90, &kStone, emblem::silverChest},
        {"box_iron_", icon, 96, 90, &kStone, emblem::chest},
        {"InputCorrectMark", icon, 70, 70, nullptr, emblem::check},
        {"huodonggou", icon, 50, 50, nullptr, emblem::check},
        {"kuang", frame, 104, 104, &kGold},
        {"kuangditu", slot, 112, 112, &kGold},
        {"newkuang", frame, 128, 128, &kGold},
        {"choujiangtubiaokuang01", frame, 112, 112, &kGold},
        {"choujiangtubiaokuang02", slot, 112, 112, &kAmethyst},
        {"choujiangxuantingkuang", halo, 128, 128, &kGold},
        {"dichoujiangdi", magicCircle, 420, 420, &kAmethyst},
        {"yinzhangyilingqu", stamp, 170, 110, &kRuby, nullptr, "CLAIMED"},
        {"yinzhangyiqiandao", stamp, 170, 110, &kRuby, nullptr, "SIGNED IN"},
        {"yinzhangweidacheng", stamp, 170, 110, &kStone, nullptr, "NOT YET"},
        {"uiEffects/choujiang", card, 220, 150, &kAmethyst, emblem::gift},
        {"light*", halo, 130, 130, &kGold},
        {"uiEffects/test", veil, 116, 116, &kCoal},
    };
}

}  // namespace table
