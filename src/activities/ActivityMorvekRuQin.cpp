/*
 * Fills a panel that only informs: init sets its texts and loot once from tables and fixed
 * numbers, and no request is sent here.
 */
#include "activities/ActivityMorvekRuQin.h"

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "model/activities/Invasion.h"
#include "uikit/Roots.h"

bool ActivityMorvekRuQin::init() {
    if (!ActivityCSUILayer::init("cstudioui/activity_mvrq.json", Text::MorvekInvasion)) return false;
    setMarkup(getRootLayout(), "act_desc", TranslateUI(Text::AboutMorvek));
    // His portrait is that of the lord of the mammoths.
    if (const BaseHero* morvek = rowsOf<BaseHero>().find(Invasion::kLeader))
        setText(getRootLayout(), "name_lb", morvek->getName());
    setText(getRootLayout(), "captains_lb", TranslateUI(Text::CaptainsLead));
    // The three captains get 100, 200 and 300 soldiers.
    for (int captain = 1; captain <= 3; ++captain)
        setText(getRootLayout(), "captain" + std::to_string(captain),
                formatStr(TranslateUI(Text::SoldiersOfCaptain), 100 * captain));
    setMarkup(getRootLayout(), "act_desc3", TranslateUI(Text::MorvekPrizes), {.centered = true});
    addWayToMap(showRebels);
    auto* row = findWidget<ScrollWidget>(getRootLayout(), "wupin_sv");
    const Widget* pattern = findWidget(getRootLayout(), "item_wp");
    // By now the texts and the way to the map are in place, so a layout without the loot row still
    // gives a usable panel.
    if (row == nullptr || pattern == nullptr) return true;
    // Each pair is an item and its amount, shown in its own copy of the pattern.
    for (const Reward& loot : {Reward{15012, 3000}, {15013, 5}, {15014, 1}}) showReward(*addCopy(*row, *pattern), loot);
    return true;
}
