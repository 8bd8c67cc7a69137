#include "activities/ActivityMorvekRuQin.h"

#include "base/Format.h"

bool ActivityMorvekRuQin::init() {
    if (!ActivityCSUILayer::init("cstudioui/activity_mvrq.json", 7)) return false;
    setMarkup(getRootLayout(), "act_desc", getActivityText(1071));
    setMarkup(getRootLayout(), "act_desc2", formatStr(getActivityText(1072), 100, 200, 300));
    setMarkup(getRootLayout(), "act_desc3", getActivityText(1073), {.centered = true});
    auto* row = findWidget<ScrollWidget>(getRootLayout(), "wupin_sv");
    const Widget* pattern = findWidget(getRootLayout(), "item_wp");
    if (row == nullptr || pattern == nullptr) return true;
    for (const int prop : {15012, 15013, 15014}) showReward(*addCopy(*row, *pattern), {prop, 0});
    return true;
}
