#include "activities/ActivityMorvekRuQin.h"

#include "base/Format.h"
#include "localdb/Texts.h"

bool ActivityMorvekRuQin::init() {
    if (!ActivityCSUILayer::init("cstudioui/activity_mvrq.json", Text::MorvekInvasion)) return false;
    setMarkup(getRootLayout(), "act_desc", TranslateUI(Text::AboutMorvek));
    setMarkup(getRootLayout(), "act_desc2", formatStr(TranslateUI(Text::SoldiersOfMorvek), 100, 200, 300));
    setMarkup(getRootLayout(), "act_desc3", TranslateUI(Text::MorvekPrizes), {.centered = true});
    auto* row = findWidget<ScrollWidget>(getRootLayout(), "wupin_sv");
    const Widget* pattern = findWidget(getRootLayout(), "item_wp");
    if (row == nullptr || pattern == nullptr) return true;
    for (const int prop : {15012, 15013, 15014}) showReward(*addCopy(*row, *pattern), {prop, 1});
    return true;
}
