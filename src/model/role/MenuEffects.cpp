/*
 * Works out how much waits behind the top bar's buttons and keeps it in a map from button to
 * count. refresh() draws on the missions, the role, the due advice, the settings and the gifts.
 * For the welfare button it calls countGifts(), which adds newly reached pages to the gift's own
 * list. A button that refresh() skips keeps its former count.
 */
#include "model/role/MenuEffects.h"

#include <algorithm>

#include "base/NumberText.h"
#include "localdb/RowTable.h"
#include "localdb/Settings.h"
#include "localdb/rows/BaseGiftActivity.h"
#include "localdb/rows/BaseGiftInvite.h"
#include "localdb/rows/BaseGiftLevel.h"
#include "model/DataModel.h"
#include "model/activities/Achievements.h"
#include "model/activities/Gift.h"
#include "model/guide/DailyMissions.h"
#include "model/guide/MissionIds.h"
#include "model/role/DueAdvice.h"
#include "model/role/Role.h"
#include "model/shop/DailyRecharge.h"

namespace {

// The numbers are the keys under which getButtons() hands out the counts, so readers of that map
// depend on them.
enum Button {
    kMissions = 13,
    kWarTraining = 15,
    kWelfare = 16,
    kActivities = 17,
    kDailyRecharge = 19,
    kBindAccount = 20,
    kFanClub = 21,
    kRating = 22,
};

/// What the server wants the player to be asked for.
enum Advice { kAdviceBind = 1, kAdviceRate = 2, kAdviceFanClub = 3 };

/// Whether the player has reached a gift that he hasn't taken.
template <class Row>
bool isOneLeft(const Column<int> Row::*demand, int reached, const std::vector<int>& taken) {
    // With demands of 5, 10 and 15, 12 reached and 5 taken, the gift for 10 is left and the answer
    // is true.
    const auto& gifts = rowsOf<Row>().getRows();
    return std::any_of(gifts.begin(), gifts.end(), [&](const Ref<Row>& gift) {
        const int needed = (gift.get()->*demand)();
        return needed <= reached && std::find(taken.begin(), taken.end(), needed) == taken.end();
    });
}

bool isBoxFull(const Gift& gift) {
    const auto& rows = rowsOf<BaseGiftActivity>().getRows();
    const std::vector<int>& boxes = gift.getActivityProcess();
    // Boxes and rows are matched by position. The shorter list ends the loop, so neither is read
    // past its end.
    for (size_t i = 0; i < std::min(rows.size(), boxes.size()); ++i) {
        // Both must hold: enough activity for the row, and CanGet as the status of its box.
        if (rows[i]->getDemand() > gift.getActivity()) continue;
        if (static_cast<GiftStatus>(boxes[i]) == GiftStatus::CanGet) return true;
    }
    return false;
}

bool isAchievementFinished() {
    const auto& achievements = Achievements::sharedInstance()->getFruition();
    return std::any_of(achievements.begin(), achievements.end(),
                       [](const Ref<Fruition>& one) { return one->getStatus() == GiftStatus::CanGet; });
}

}  // namespace

void MenuEffects::refresh(Gift* gift) {
    const DailyMissions* missions = DailyMissions::sharedInstance();
    const Role* role = getMyRole();
    // Until both are known the counts stay as they are.
    if (missions == nullptr || role == nullptr) return;
    // While the first missions run no button glows.
    if (Mission::getMissionPrimary()->getId() <= kRaiseHall) return;
    const int level = role->getLevel();
    const int advice = DueAdvice::sm_iSysActStatus;
    const bool isMainFinished = Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished;
    const bool asksForMore = DueAdvice::sm_iVersionMode == 1;
    // Conditions count as 1 or 0. The level limits are exclusive: binding is asked for from level
    // 15, rating from 20 and the fan club from 25. No two of these three glow together, since
    // advice holds a single value.
    const std::pair<Button, int> buttons[] = {
        {kMissions, missions->countFinished() + (isMainFinished ? 1 : 0)},
        {kActivities, sm_iActivityRewards},
        {kDailyRecharge, DailyRecharge::sharedInstance()->getDailyRechargeEventExpireTime() != 0},
        {kBindAccount, advice == kAdviceBind && level > 14},
        {kRating, advice == kAdviceRate && asksForMore && level > 19},
        {kFanClub, advice == kAdviceFanClub && asksForMore && level > 24},
    };
    // Zeros are written too, so a button whose reason has gone stops glowing.
    for (const auto& [button, waiting] : buttons) m_mapButtons[button] = waiting;
    // Asked for every second: a flag would be logged each time.
    const bool wasVisited = string2int(Settings::sharedInstance().getStringForKey("NewBeginnerComes")) != 0;
    // Level 5 without the visit gives 1, and a visit gives 0 at any level. Up to level 4 without a
    // visit the entry isn't touched.
    if (wasVisited || level > 4) m_mapButtons[kWarTraining] = wasVisited ? 0 : 1;
    if (gift != nullptr) m_mapButtons[kWelfare] = countGifts(*gift, *role);
}

int MenuEffects::countGifts(Gift& gift, const Role& role) {
    // The server notes them when it is asked; what the player has reached since then counts, too.
    std::vector<int> pages = gift.getCangetAwVec();
    const std::pair<GiftKind, bool> reached[] = {
        {GiftKind::Liveness, isBoxFull(gift)},
        {GiftKind::Level, isOneLeft(&BaseGiftLevel::getLevel, role.getLevel(), gift.getLevelProcess())},
        {GiftKind::Achievements, isAchievementFinished()},
        {GiftKind::Invitations, isOneLeft(&BaseGiftInvite::getCount, gift.getInvite(), gift.getInviteProcess())}};
    for (const auto& [kind, waits] : reached) {
        const int page = static_cast<int>(kind);
        // A page that is listed already isn't added again, or it would count twice.
        if (waits && std::ranges::find(pages, page) == pages.end()) pages.push_back(page);
    }
    // A page found here stays listed in this gift object at later refreshes, too; nothing here
    // takes it off again.
    gift.setCangetAwVec(pages);
    // Zeros may stand in the list but don't count: 3, 0 and 5 make 2.
    return static_cast<int>(std::ranges::count_if(pages, [](int page) { return page != 0; }));
}
