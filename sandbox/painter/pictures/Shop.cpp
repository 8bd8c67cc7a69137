#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/EventScenes.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

Rows shop() {
    return {
        {"chakantequann", button, 190, 62, &kAmethyst},
        {"icon_diam", icon, 80, 80, nullptr, emblem::gem},
        {"propsBg_s", slot, 90, 90, &kBronze},
        {"propsBg", slot, 110, 110, &kBronze},
        {"daojuxiaodi", slot, 48, 48, &kBronze},
        {"P_*", goods, 92, 92},
        {"daoju_*", goods, 230, 230},
        {"libao_daoju_*", goods, 80, 80},
        {"vip_*", namedPlate, 130, 54, &kAmethyst, nullptr, "VIP"},
        {"vip*", namedPlate, 84, 36, &kAmethyst, nullptr, "VIP"},
        {"*renyiedu", gemNumber, 150, 44, nullptr, emblem::gem, "1+"},
        {"SecondUIIcon/shouchongjiangli", ribbon, 560, 44, &kRuby},
        {"chongzhizuanshi*", event::diamonds, 212, 240},
        {"chongzhiyueka", event::glimpse, 212, 240, nullptr, event::monthCard},
        {"chongzhi_zhizunka*", event::glimpse, 212, 240, nullptr, event::supremeCard},
        {"chongzhi_jiaobiao*", badge, 46, 46, &kRuby, emblem::gift},
        {"prop_holder", nothing, 32, 32},
    };
}

}  // namespace table
