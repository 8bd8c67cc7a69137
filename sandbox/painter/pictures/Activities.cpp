#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

Rows activities() {
    return {
        {"uiEffects/xiaoditu", ribbon, 560, 96, &kRuby},
        {"Activity/[0-9]*", activity, 104, 104},
        {"Activity/above", icon, 40, 34, nullptr, emblem::arrowUp},
        {"Activity/below", icon, 40, 34, nullptr, emblem::arrowDown},
        {"SecondUIBtn/111", chosenTab, 196, 48},
        {"gameAnim", lightFrame, 636, 126, &kAmber},
        {"rechargeEvent/*", gemNumber, 104, 48, nullptr, emblem::gem},
        {"shouchongjiangli", card, 640, 130, &kAmber, emblem::gift},
        {"yueka", card, 220, 150, &kAmethyst, emblem::card},
        {"zzhk_zi", icon, 260, 70, nullptr, emblem::crown},
        {"huodongquan", glimmer, 230, 230, &kGold},
        {"huodongselect", glowOutwards, 118, 118, &kAmber},
    };
}

}  // namespace table
