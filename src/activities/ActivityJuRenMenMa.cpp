#include "activities/ActivityJuRenMenMa.h"

#include "engine/render/Pictures.h"
#include "localdb/Texts.h"

namespace {

constexpr int kBossRanks = 5;
constexpr int kCellsOfRank = 5;
/// The best win this one, the next ones those that follow it.
constexpr int kFirstBossPrize = 15012;

}  // namespace

bool ActivityJuRenMenMa::init() {
    pictures().loadSheet("BattleMap/battle_nodes.plist", "BattleMap/battle_nodes.pvr.ccz");
    if (!ActivityCSUILayer::init("cstudioui/activity_jrmm.json", Text::MammothHunt)) return false;
    setMarkup(getRootLayout(), "desc_lb", TranslateUI(Text::AboutMammothHunt));
    setText(getRootLayout(), "guizi1_lb", TranslateUI(Text::BestFightCounts));
    setText(getRootLayout(), "guizi2_lb", TranslateUI(Text::RewardComesByMail));
    for (int rank = 0; rank < kBossRanks; ++rank) addRank(rank);
    return true;
}

void ActivityJuRenMenMa::addRank(int rank) {
    const std::string number = std::to_string(rank + 1);
    setText(getRootLayout(), "paiming" + number + "_lb", TranslateUI(Text::FirstMammothRank + rank));
    setText(getRootLayout(), "btn" + number, TranslateUI(Text::ClaimReward));
    Widget* grid = findWidget(getRootLayout(), "Panel_wupin");
    const Widget* pattern = findWidget(getRootLayout(), "item_wp");
    if (grid == nullptr || pattern == nullptr) return;
    for (int i = 0; i < kCellsOfRank; ++i) {
        const Ref<Widget> cell = pattern->clone();
        cell->setVisible(true);
        showReward(*cell, {kFirstBossPrize + rank, 0});
        // The first rank stands on top.
        grid->add(cell, {.at = grid->at(static_cast<float>(i) / kCellsOfRank,
                                        1 - static_cast<float>(rank + 1) / kBossRanks)});
    }
}
