/*
 * Shows the prizes for the best ranks as rising steps, and below them either the time until the
 * hunt or the button to the map. The prizes depend on the level of the player's hall, and their
 * number sets the width and height of a step. WorldBoss knows whether the hunt is announced or on;
 * showTime() turns that into one of three states and starts a countdown if the hunt is still to
 * come.
 */
#include "activities/ActivityJuRenMenMa.h"

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/scene/Stage.h"
#include "localdb/Texts.h"
#include "model/city/CityHelper.h"
#include "model/world/WorldBoss.h"
#include "uikit/GameTerms.h"
#include "uikit/maps/BossEntry.h"

namespace {

/// As wide as a step.
constexpr float kPrizeScale = 1.2f;

}  // namespace

bool ActivityJuRenMenMa::init() {
    if (!ActivityCSUILayer::init("cstudioui/activity_jrmm.json", Text::MammothHunt)) return false;
    setMarkup(getRootLayout(), "desc_lb", TranslateUI(Text::AboutMammothHunt));
    setText(getRootLayout(), "guizi1_lb", TranslateUI(Text::BestFightCounts));
    setText(getRootLayout(), "guizi2_lb", TranslateUI(Text::BeatMoreWinMore));
    const Rewards prizes = WorldBoss::getPrizes(CityHelper::getHallLevel());
    for (size_t rank = 0; rank < prizes.size(); ++rank) {
        addRank(static_cast<int>(rank), prizes[rank], static_cast<float>(prizes.size()));
    }
    addWayToMap([] { goToBoss(stage().getRootLayer()); });
    showTime();
    return true;
}

// Three cases: a hunt that is on shows the button, an announced one the countdown, and without an
// announcement both stay hidden.
void ActivityJuRenMenMa::showTime() {
    showHunt(WorldBoss::isThere());
    if (!WorldBoss::isAnnounced() || WorldBoss::isThere()) return;
    countDownTo(WorldBoss::sm_llBossTime, {this, [this](int64_t left) {
                                               // Passes true itself instead of asking WorldBoss, as
                                               // the countdown may reach 0 a little before the
                                               // boss's time.
                                               if (left <= 0) return showHunt(true);
                                               setText(
                                                   getRootLayout(), "time_lb",
                                                   formatStr(TranslateUI(Text::ContestBeginsIn), formatTimeLeft(left)));
                                           }});
}

void ActivityJuRenMenMa::showHunt(bool isOn) {
    setShown(getRootLayout(), "time_lb", WorldBoss::isAnnounced() && !isOn);
    setShown(getRootLayout(), "ok_btn", isOn);
}

void ActivityJuRenMenMa::addRank(int rank, const Reward& reward, float ranks) {
    const std::string number = std::to_string(rank + 1);
    // Rank 0 fills "paiming1_lb". The texts of the ranks must follow one another from
    // FirstMammothRank on.
    setText(getRootLayout(), "paiming" + number + "_lb", TranslateUI(Text::FirstMammothRank + rank));
    Widget* grid = findWidget(getRootLayout(), "Panel_wupin");
    const Widget* pattern = findWidget(getRootLayout(), "item_wp");
    if (grid == nullptr || pattern == nullptr) return;
    const Ref<Widget> prize = pattern->clone();
    prize->setVisible(true);
    showReward(*prize, reward);
    // Each stands on a step, and the steps rise.
    const float step = static_cast<float>(rank) / ranks;
    // What the enlarged prize leaves free of its step: a grid 600 wide with 3 ranks has steps of
    // 200, and a prize of 100 takes 120, so 80 are free and it moves in by 40.
    const float free = grid->getWidth() / ranks - kPrizeScale * prize->getWidth();
    grid->add(prize, {.at = grid->at(step, step) + Point{free / 2, 0}, .scale = kPrizeScale});
}
