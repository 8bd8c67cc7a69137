/*
 * Carries out two pushes that change the player's soldiers without his order: a refresh of the
 * injured and a desertion. refreshInjured moves or removes a share of each injured team and
 * afterwards clears out the empty ones; desert finds one team by its id, and leave shrinks it.
 * Both change the model first, then post refresh events and put a notice into the mailbox. A
 * refresh waits while a battle is still to be seen, a desertion is applied on arrival.
 */
#include <algorithm>

#include "base/Format.h"
#include "base/Search.h"
#include "base/ToInt.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/social/Email.h"
#include "model/troops/TroopHelper.h"
#include "net/Notices.h"
#include "session/LoginTime.h"
#include "session/Responser.h"
#include "session/pushes/OnSuccess.h"
#include "session/pushes/Subjects.h"
#include "session/results/BattleNews.h"
#include "session/results/TroopChanges.h"
#include "uikit/people/Comrades.h"

namespace {

// Injured soldiers whom nobody treats.

enum RefreshType { kRecovery = 1, kDeath = 2 };

/// One in so many, rounded up.
int getShare(const Team& team, int parts) {
    // A team that isn't empty yields at least one and never more than it has: 11 in 10 parts gives
    // 1 + 1 = 2, and 1 gives 0 + 1 = 1.
    return team.getQuantity() / parts + (team.getQuantity() % parts > 0 ? 1 : 0);
}

/// A new team of those who have recovered. A team that has recovered as a whole keeps its id, others get theirs from
/// the server: null when it tells none.
Ref<Team> createTeam(const Team& injured, const refreshInjuredSoldier& push) {
    const auto& ids = push.teaminfo();
    const auto id = std::find_if(ids.begin(), ids.end(), [&injured](const auto& info) {
        return info.has_teamid() && info.type() == injured.getSoldierType();
    });
    // With more than one man somebody stays behind: 2 gives a share of 1, so the old id stays with
    // the injured and the recovered need another.
    const bool isWhole = getShare(injured, 5) == injured.getQuantity();
    if (!isWhole && id == ids.end()) return nullptr;
    auto team = Team::create();
    team->setId(isWhole ? injured.getId() : id->teamid());
    team->setSoldierType(injured.getSoldierType());
    return team;
}

/// They join those of their kind in the city. Tells how many they are.
int recover(Team& injured, Troop& garrison, const refreshInjuredSoldier& push) {
    Ref<Team> team(TroopHelper::getTeamBySoldierType(garrison, injured.getSoldierType()));
    if (team == nullptr) {
        team = createTeam(injured, push);
        if (team == nullptr) {
            LOG_WARN("Nobody of the soldier type %d is injured", injured.getSoldierType());
            return 0;
        }
        team->setTroopId(garrison.getId());
        garrison.getTeamArray().push_back(team);
    }
    const int count = getShare(injured, 5);
    team->setQuantity(toInt(int64_t{team->getQuantity()} + count));
    injured.setQuantity(injured.getQuantity() - count);
    returnToTroops(injured.getSoldierType(), count);
    return count;
}

// A tenth, rounded up: of 25 injured 3 die and 22 remain. A team of one ends at zero and stays in
// the array until refreshInjured removes it.
int die(Team& injured) {
    const int count = getShare(injured, 10);
    injured.setQuantity(injured.getQuantity() - count);
    return count;
}

void refreshInjured(const refreshInjuredSoldier& push) {
    Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    Troop* garrison = TroopHelper::getTroopUngrouped(getMyCity());
    const bool isRecovery = push.refreshtype() == kRecovery;
    if (injured == nullptr || garrison == nullptr || (!isRecovery && push.refreshtype() != kDeath)) {
        return LOG_WARN("Nobody is injured, or %d is unknown", push.refreshtype());
    }
    int64_t total = 0;
    for (const Ref<Team>& team : injured->getTeamArray())
        total += isRecovery ? recover(*team, *garrison, push) : die(*team);
    if (total == 0) return;
    // Only after the loop, since erasing inside it would break the iteration over the same array.
    std::erase_if(injured->getTeamArray(), [](const Ref<Team>& team) { return team->getQuantity() <= 0; });
    if (isRecovery) {
        refreshTroop(*garrison);
        post("event_refresh_troops");
    }
    post("event_refresh_military_build_layer");
    Email::storeNotice(TranslateUI(isRecovery ? Text::SoldiersRecoveredTitle : Text::SoldiersDiedTitle),
                       formatStr(TranslateUI(isRecovery ? Text::SoldiersRecovered : Text::SoldiersDied), total),
                       push.has_refreshtime() ? push.refreshtime() : getMillisServer());
}

/// The server counts those of a battle that the player hasn't seen yet, too. A new login has counted all.
void respInjuryRefresh(const refreshInjuredSoldier& push, bool isOnline) {
    if (!isOnline) return;
    // The push is captured by value because it may run long after this call. The login time taken
    // now is compared then, so a push held across a new login is dropped instead of being counted
    // twice.
    happenAfterBattle([push, login = LoginTime::sm_lMillisLogin] {
        if (login == LoginTime::sm_lMillisLogin) refreshInjured(push);
    });
}

// Soldiers who are hungry.

Team* findTeam(const Troop& troop, int64_t teamId) {
    return findFirst(troop.getTeamArray(), [teamId](const Team& team) { return team.getId() == teamId; });
}

// Erasing may destroy the team that the reference names, so nothing reads it afterwards. Only a
// formed troop is dissolved when it has no teams left; others stay, empty.
void leave(Troop& troop, Team& team, int count) {
    LOG_DEBUG("Troop[%s(%lld)] running away [%d]Soldier!", troop.getName(), troop.getId(), count);
    team.setQuantity(team.getQuantity() - count);
    std::erase_if(troop.getTeamArray(), [](const Ref<Team>& one) { return one->getQuantity() <= 0; });
    if (troop.getTeamArray().empty() && troop.getType() == TroopType::Formed) {
        return TroopHelper::rmTroopById(troop.getId());
    }
    refreshTroop(troop);
}

/// False, and nothing changes, when there are no such soldiers.
bool desert(const City& city, const troopDesertion& push) {
    for (const Ref<Troop>& troop : city.getTroopArray()) {
        Team* team = troop->getType() != TroopType::Injured ? findTeam(*troop, push.teamid()) : nullptr;
        if (team == nullptr) continue;
        // The count must lie between 1 and the team's size. Asking 5 of a team of 3 ends the
        // search, since the id has already been found, and leads to the warning.
        if (push.count() <= 0 || push.count() > team->getQuantity()) break;
        // The loop ends here, as leave may have dissolved the troop it stands on.
        leave(*troop, *team, push.count());
        post("event_refresh_troops");
        return true;
    }
    LOG_WARN("%d soldiers of team %lld can't leave", push.count(), push.teamid());
    return false;
}

// Online the notice is stored only if desert has changed something. Offline the model is left
// alone and only the notice is written.
void respTroopDesertion(const troopDesertion& push, bool isOnline) {
    const auto isMeant = [&push](const City& city) { return city.getId() == push.cityid(); };
    const City* city = findFirst(DataModel::sharedInstance()->getCityArray(), isMeant);
    if (city == nullptr) return LOG_WARN("There is no city %lld", push.cityid());
    // The login has counted those who are left.
    if (isOnline && !desert(*city, push)) return;
    Email::storeNotice(formatStr(TranslateUI(Text::SoldiersDesertedFrom), city->getName()),
                       formatStr(TranslateUI(Text::SoldiersDeserted), city->getName(), push.count()),
                       push.desertiontime());
}

}  // namespace

void observeSoldiers(Responser* session) {
    observe(session, "event_refresh_injured_soldier", onSuccess(&respInjuryRefresh, {"refreshType"}));
    observe(session, "event_troop_desertion",
            onSuccess(&respTroopDesertion, {"cityId", "teamId", "count", "desertionTime"}));
}
