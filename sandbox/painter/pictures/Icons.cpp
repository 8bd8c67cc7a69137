#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

Rows icons() {
    return {
        {"icon_zyliangshi", icon, 46, 46, nullptr, emblem::grain},
        {"icon_zytiekuang", icon, 46, 46, nullptr, emblem::ingot},
        {"icon_zyjinbi", icon, 46, 46, nullptr, emblem::coin},
        {"icon_zyzuanshi", icon, 46, 46, nullptr, emblem::gem},
        {"icon_zylinghunsuipian", icon, 46, 46, nullptr, emblem::soul},
        {"icon_zyjungong", icon, 46, 46, nullptr, emblem::medal},
        {"icon_zyrenkou", icon, 46, 46, nullptr, emblem::people},
        {"icon_zyshijian", icon, 46, 46, nullptr, emblem::hourglass},
        {"icon_zychengqiang", icon, 46, 46, nullptr, emblem::wall},
        {"icon_zyxianjing", icon, 46, 46, nullptr, emblem::trap},
        {"icon_zynupao", icon, 46, 46, nullptr, emblem::ballista},
        {"icon_zygongjian", icon, 46, 46, nullptr, emblem::bow},
        {"exp", icon, 46, 46, nullptr, emblem::experience},
        {"icon_gongji", icon, 50, 50, nullptr, emblem::swords},
        {"icon_fangyu", icon, 50, 50, nullptr, emblem::shield},
        {"jinxing", icon, 20, 20, nullptr, emblem::star},
        {"yinxing", icon, 20, 20, nullptr, emblem::silverStar},
        {"jinxingl", icon, 40, 40, nullptr, emblem::star},
        {"yinxingl", icon, 40, 40, nullptr, emblem::silverStar},
        {"uiEffects/xing", icon, 24, 24, nullptr, emblem::sparkle},
        {"dian*", badge, 20, 20, &kRuby},
        {"xianshishuzidi", badge, 36, 36, &kCoal},
        {"dengjitishengbaiguang", halo, 90, 130, &kSnow},
        {"dengjitishengdi", ribbon, 620, 130, &kAmber, nullptr, "LEVEL UP"},
        {"tuoyuan", halo, 40, 20, &kSnow},
        {"uiEffects/line", halo, 6, 40, &kSnow},
        {"*texiao_*", burst, 220, 220, &kGold},
        // What lists show that hold nothing yet.
        {"emblem/letter", icon, 160, 160, nullptr, emblem::letter},
        {"emblem/swords", icon, 160, 160, nullptr, emblem::swords},
        {"emblem/people", icon, 160, 160, nullptr, emblem::people},
        {"emblem/handshake", icon, 160, 160, nullptr, emblem::handshake},
        {"emblem/speech", icon, 160, 160, nullptr, emblem::speech},
        {"emblem/trophy", icon, 160, 160, nullptr, emblem::trophy},
        {"emblem/bag", icon, 160, 160, nullptr, emblem::bag},
        {"emblem/scroll", icon, 160, 160, nullptr, emblem::scroll},
        {"emblem/shield", icon, 160, 160, nullptr, emblem::shield},
        {"emblem/coin", icon, 160, 160, nullptr, emblem::coin},
        {"emblem/helmet", icon, 160, 160, nullptr, emblem::helmet},
        {"emblem/crown", icon, 160, 160, nullptr, emblem::crown},
        {"emblem/book", icon, 160, 160, nullptr, emblem::book},
        // Great moments. Their words are written in the player's language.
        {"moment/burst*", burst, 420, 420, &kGold},
        {"moment/rays", rays, 760, 760, &kGold},
    };
}

}  // namespace table
