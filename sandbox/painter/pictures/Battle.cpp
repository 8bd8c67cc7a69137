#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

Rows battle() {
    return {
        {"zhanbaodiwen", row, 740, 216, &kNight},
        {"gongjifanghongdi", row, 374, 470, &kWine},
        {"fangyufanglandi", row, 374, 470, &kNavy},
        {"gongjihefangyufang", plate, 748, 56, &kNight, emblem::swords},
        {"jindutiaozhizhen", dotInRing, 34, 44, &kAmber},
        {"jinduditu", groove, 440, 24},
        {"zhandouanniudi", plate, 250, 60, &kNight},
        {"bfbofang?", roundButton, 60, 60, &kNight, emblem::play},
        {"bfzanting?", roundButton, 60, 60, &kNight, emblem::pause},
        {"kuaijin?", roundButton, 60, 60, &kNight, emblem::forward},
        {"icon_chenggong", stamp, 150, 92, &kEmerald, nullptr, "VICTORY"},
        {"icon_shibai", stamp, 150, 92, &kRuby, nullptr, "DEFEAT"},
        {"spark_*", sparks, 300, 300, &kAmber},
        {"smog_*", smoke, 400, 200, &kStone},
        {"siwang_*", moving, 150, 150, nullptr, emblem::skull},
        {"attack_*", moving, 120, 120, nullptr, emblem::swords},
        {"hunluan*", burst, 150, 110, &kAmethyst},
        {"chengbaoranshao*", moving, 150, 150, nullptr, emblem::flame},
    };
}

}  // namespace table
