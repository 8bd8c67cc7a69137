#include "model/role/MenuEffects.h"

#include <algorithm>
#include <optional>

#include "localdb/DBConnector.h"
#include "localdb/Settings.h"
#include "model/DataModel.h"
#include "model/activities/Gift.h"
#include "model/activities/WelfareMgr.h"

namespace {

/// While the first missions run no button glows.
constexpr int kLastMissionWithoutGlow = 17001;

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

std::vector<int> readNumbers(std::string_view sql) {
    std::vector<int> numbers;
    Statement rows = database().query(sql);
    while (rows.next()) numbers.push_back(rows.getInt(0));
    return numbers;
}

bool hasFinishedMission(const WelfareMgr& welfare) {
    const auto& daily = welfare.getDaliyMission();
    return welfare.getMissionPrimary().isFinished ||
           std::any_of(daily.begin(), daily.end(),
                       [](const Ref<Mission>& mission) { return mission->getStatus() == MissionStatus::Finished; });
}

/// Whether the player has reached a gift that he hasn't taken.
bool isOneLeft(const std::vector<int>& gifts, int reached, const std::vector<int>& taken) {
    return std::any_of(gifts.begin(), gifts.end(), [reached, &taken](int gift) {
        return gift <= reached && std::find(taken.begin(), taken.end(), gift) == taken.end();
    });
}

bool isBoxFull(const std::vector<int>& demands, const Gift& gift) {
    const std::vector<int>& boxes = gift.getActivityProcess();
    for (size_t i = 0; i < std::min(demands.size(), boxes.size()); ++i) {
        if (demands[i] <= gift.getActivity() && static_cast<GiftStatus>(boxes[i]) == GiftStatus::CanGet) return true;
    }
    return false;
}

bool isAchievementFinished() {
    const auto& achievements = WelfareMgr::sharedInstance()->getFruition();
    return std::any_of(achievements.begin(), achievements.end(),
                       [](const Ref<Fruition>& one) { return one->getStatus() == GiftStatus::CanGet; });
}

}  // namespace

MenuEffects::MenuEffects()
    : m_vecLivenessDemands(readNumbers("SELECT Demand FROM base_gift_activity;")),
      m_vecGiftLevels(readNumbers("SELECT Level FROM base_gift_level;")),
      m_vecInviteCounts(readNumbers("SELECT count FROM base_gift_invite;")) {}

void MenuEffects::refresh(Gift* gift) {
    const WelfareMgr* welfare = WelfareMgr::sharedInstance();
    const Role* role = getMyRole();
    if (welfare == nullptr || role == nullptr) return;
    if (Mission::getMissionPrimary()->getId() <= kLastMissionWithoutGlow) return;
    const int level = role->getLevel();
    const int advice = DataModel::sm_iSysActStatus;
    const bool asksForMore = DataModel::sm_iVersionMode == 1;
    const std::pair<Button, bool> buttons[] = {
        {kMissions, hasFinishedMission(*welfare)},
        {kActivities, DataModel::sm_bHasActivityReward},
        {kDailyRecharge, welfare->getDailyRechargeEventExpireTime() != 0},
        {kBindAccount, advice == kAdviceBind && level > 14},
        {kRating, advice == kAdviceRate && asksForMore && level > 19},
        {kFanClub, advice == kAdviceFanClub && asksForMore && level > 24},
    };
    for (const auto& [button, glows] : buttons) m_mapButtons[button] = glows;
    const bool wasVisited = Settings::sharedInstance().getBoolForKey("NewBeginnerComes");
    if (wasVisited || level > 4) m_mapButtons[kWarTraining] = !wasVisited;
    if (gift != nullptr) m_mapButtons[kWelfare] = hasGift(*gift, *role);
}

bool MenuEffects::hasGift(Gift& gift, const Role& role) const {
    std::vector<int> pages = gift.getCangetAwVec();
    if (std::any_of(pages.begin(), pages.end(), [](int page) { return page != 0; })) return true;
    std::optional<GiftKind> found;
    if (isBoxFull(m_vecLivenessDemands, gift)) {
        found = GiftKind::Liveness;
    } else if (isOneLeft(m_vecGiftLevels, role.getLevel(), gift.getLevelProcess())) {
        found = GiftKind::Level;
    } else if (isAchievementFinished()) {
        found = GiftKind::Achievements;
    } else if (isOneLeft(m_vecInviteCounts, gift.getInvite(), gift.getInviteProcess())) {
        found = GiftKind::Invitations;
    }
    if (!found) return false;
    pages.push_back(static_cast<int>(*found));
    gift.setCangetAwVec(pages);
    return true;
}
