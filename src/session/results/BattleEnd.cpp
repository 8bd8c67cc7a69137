/*
 * Settles a battle in the model: losses, the way home or the stay, loot, wild land, missions and
 * notices. The status is sorted out first, and troops change only on iSUCCESS. The player's own
 * marches and the battles begun by others share settleOwnTroops, which passes his troops through
 * settle and takeLosses; only the former also bring exploit, wild land and missions. For battles
 * without a march of his that ended before the login, a notice of occupation is all that is left
 * to write.
 */
#include "session/results/BattleEnd.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeType.h"
#include "base/Search.h"
#include "base/ToInt.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "model/Front.h"
#include "model/Grant.h"
#include "model/battle/BattleType.h"
#include "model/battle/GateRaid.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceChange.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/MissionManager.h"
#include "model/social/Email.h"
#include "model/troops/Infirmary.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/RebelFight.h"
#include "model/world/WildHelper.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "session/LoginTime.h"
#include "session/results/BattleOutcome.h"
#include "session/results/Statuses.h"
#include "session/results/TimedRecords.h"
#include "session/results/TrialBattle.h"
#include "session/results/TroopChanges.h"
#include "uikit/people/Comrades.h"
#include "uikit/people/NewSoldiers.h"

namespace {

using TroopInfo = BattleOutcome::TroopInfo;

/// The troop loses who fell. Whoever has nobody left is dissolved: then false.
bool takeLosses(Troop& troop, const TroopInfo& report) {
    auto& teams = troop.getTeamArray();
    for (const auto& entry : report.teaminfo()) {
        const auto isMeant = [&entry](const Ref<Team>& team) { return team->getId() == entry.teamid(); };
        const auto team = std::find_if(teams.begin(), teams.end(), isMeant);
        if (team == teams.end() || entry.countex() <= 0) continue;
        // The size is set from the report, not subtracted from the model: 100 with 30 lost gives
        // 70, whatever the team had here. If all have fallen the team goes, and its iterator with
        // it; below only the entry is read.
        if (entry.countex() < entry.count()) {
            (*team)->setQuantity(entry.count() - entry.countex());
        } else {
            teams.erase(team);
        }
        // The injured are a part of those already taken from the troop, not a further loss.
        const int injured = countInjured(entry.countex());
        if (injured <= 0) continue;
        addInjuredSoldierByTypeAndQuantity(entry.soldiertype(), injured, entry.newteamid());
        noteInjured(troop, entry.soldiertype(), injured);
    }
    // Only a formed troop is dissolved. Any other counts as left even with no teams, so settle
    // goes on with it.
    if (!teams.empty() || troop.getType() != TroopType::Formed) return true;
    TroopHelper::rmTroopById(troop.getId());
    return false;
}

void rest(Troop& troop, BattleType type) {
    troop.setStatus(type == BattleType::Outside ? TroopStatus::Standing : TroopStatus::StandingInside);
    if (troop.getType() == TroopType::Formed) troop.setInitStatus(troop.getStatus());
    refreshTroop(troop);
}

/// Those who took the place, or wanted to, stay; others go home. False when the march is over.
bool goOn(Marching& march, Troop& troop, BattleType type) {
    // Tested before isAttacker, or an attacker who came to occupy would be sent home. False makes
    // settle end the march.
    if (getPurpose(type) == BattleType::Occupy || type == BattleType::Outside) {
        troopStickThere(troop, march);
        return false;
    }
    if (isAttacker(type)) {
        troopGoBack(march);
        return true;
    }
    // It had come home before the battle began.
    rest(troop, type);
    return false;
}

/// What the player's own troops did and brought.
struct OwnShare {
    int64_t survivors = 0;
    int64_t exploit = 0;
};

void settle(const TroopInfo& report, int64_t end, const std::vector<Ref<Marching>>& marches) {
    const auto type = static_cast<BattleType>(report.battletype());
    const Ref<Troop> troop = TroopHelper::getTroopByName(report.troopname());
    if (troop == nullptr) return LOG_DEBUG("%s has fought, but is not known", report.troopname());
    Marching* march = findFirst(marches, [&troop](const Marching& one) { return one.getTroopId() == troop->getId(); });
    const bool isLeft = takeLosses(*troop, report);
    if (march == nullptr) {
        if (isLeft) rest(*troop, type);
        return;
    }
    // What follows starts at the end of the battle, even if the answer came, or the player saw it,
    // later.
    march->setMillisBegin(end);
    // The order matters: goOn isn't called for a troop that has just been dissolved.
    if (!isLeft || !goOn(*march, *troop, type)) endMarch(*march);
}

OwnShare settleOwnTroops(const battleEnd& result, const std::vector<Ref<Marching>>& marches) {
    OwnShare share;
    for (const auto& role : result.roleinfo()) {
        if (role.roleid() != getMyRoleId()) continue;
        for (const TroopInfo& troop : role.troopinfo()) {
            share.survivors += BattleOutcome::countSurvivors(troop);
            share.exploit += std::max(troop.exploitnum(), 0);
            if (static_cast<BattleType>(troop.battletype()) == BattleType::RobWon) {
                changeResoure(RsType::Grain, troop.robgrain());
                changeResoure(RsType::Iron, troop.robiron());
            }
            settle(troop, result.fightendtime(), marches);
        }
    }
    return share;
}

/// They are shown when the battle has been seen.
void takeSpoils(const battleEnd& result) {
    for (const auto& prop : result.propinfo()) grant({{prop.id(), prop.count()}}, Gain::Quiet);
    for (const auto& piece : result.equipmentinfo()) {
        grant({{EquipmentReward{piece.baseequipmentid(), piece.equipmentid()}}}, Gain::Quiet);
    }
    gatherSoldiers();
}

// Wild land around the city.

bool isWon(const battleEnd& result) {
    // A battle is lost if the first troop of a named role still has the type Rob, and not RobWon.
    // A report without such roles passes as won, so battleEndX asks for survivors too.
    return std::none_of(result.roleinfo().begin(), result.roleinfo().end(), [](const auto& role) {
        return role.has_rolename() && !role.troopinfo().empty() &&
               static_cast<BattleType>(role.troopinfo(0).battletype()) == BattleType::Rob;
    });
}

/// Land that gives grain or iron is held as long as there is room for it; other land was only robbed.
void takeWildLand(const battleEnd& result) {
    constexpr int kGivesResources = 1;
    auto& lands = getMyCity()->getWildNodeArray();
    const auto found = std::find_if(lands.begin(), lands.end(), [&result](const Ref<WildNode>& wild) {
        return wild->getNodeId() == result.dstnodeid();
    });
    if (found == lands.end()) return;
    WildNode& wild = **found;
    // Land is kept only if both hold. Without room, land of this kind is dropped from the list,
    // and isn't remembered as beaten.
    if (WildHelper::getWildKindByWildType(wild.getWildId()) == kGivesResources && WildHelper::canOccupyWild()) {
        wild.setIsOccupied(true);
        wild.setMillisBorn(result.fightendtime());
        wild.setMillisLife(VarMgr::sm_iMaxMillisOfOccupiedWild);
        ResourceMgr::sharedInstance()->addWildProducePerHour(wild.getId());
    } else {
        if (WildHelper::getWildKindByWildType(wild.getWildId()) != kGivesResources) rememberBeaten(wild);
        // Last, because wild refers to the object in this entry, which erasing may free.
        lands.erase(found);
    }
    post("event_refresh_wild");
}

void testMissions(const battleEnd& result, const std::vector<ActionType>& orders, bool hasWon) {
    // How missions call the places.
    struct Kind {
        int node;
        int mission;
    };
    static constexpr Kind kKinds[] = {{6, 8}, {7, 8}, {8, 8}, {11, 6}, {100, 6}, {101, 6}, {13, 7}, {3, 4}, {4, 4}};
    const auto* kind = std::find_if(std::begin(kKinds), std::end(kKinds),
                                    [&](const Kind& k) { return k.node == result.dstnodetype(); });
    // Node type 7 becomes mission kind 8 and 100 becomes 6; a type that isn't in the table, such
    // as 9, passes unchanged.
    const int target = kind != std::end(kKinds) ? kind->mission : result.dstnodetype();
    // Rebels who have won are still there.
    constexpr int kWildLand = 6;
    const int rebels = getRebelMission();
    // The remainder drops the leading digits and the division the last three: 12'345'678 gives
    // 345'678, then 345.
    const bool isElsewhere = rebels != 0 && !countsFor(rebels, result.basewildid() % 1'000'000 / 1000);
    // Only this target has conditions; the others are tested after a defeat as well.
    if (target == kWildLand && (!hasWon || isElsewhere)) return;
    for (const ActionType order : orders) {
        MissionManager::sharedInstance()->testFinish("battleEnd", {.value = static_cast<int>(order), .kind = target});
    }
}

void tellOfOccupation(const std::string& occupier) {
    Email::storeNotice(TranslateUI(Text::YourCityOccupiedTitle),
                       formatStr(TranslateUI(Text::YourCityOccupied), getMyCity()->getName(), occupier));
}

void offlineOccupy(const battleEnd& result) {
    if (result.operatestatus() != iSUCCESS || getNodeIdOfMyCity() != result.dstnodeid()) return;
    if (const auto* occupier = BattleOutcome(result).getOccupier()) tellOfOccupation(occupier->rolename());
}

/// Where others have begun it.
void defend(const battleEnd& result) {
    // Without marches settle finds none to end, so each of his troops takes its losses and then
    // rests if it is left.
    settleOwnTroops(result, {});
    const BattleOutcome outcome(result);
    outcome.apply();
    if (outcome.getOccupier() != nullptr && getNodeIdOfMyCity() == result.dstnodeid()) {
        tellOfOccupation(outcome.getOccupier()->rolename());
    }
    // Horses whose riders have fallen before his gate.
    if (isRaidOnGate(result)) takeSpoils(result);
    postMarches();
}

}  // namespace

void battleEndX(const battleEnd& result, const std::vector<Ref<Marching>>& marches) {
    const int status = result.operatestatus();
    // Each of these answers stops short of the troops: the records go, or their end moves, or they
    // are marked as no longer alive. Only a status that isn't named here is told to the player.
    if (status == kEnded) return forget(marches);
    if (status == kNotYet) return setEnd(marches, result.fightendtime());
    setAlive(marches, status == iSUCCESS);
    if (status == kNothingToAsk || status == kBattleIsOver) return;
    if (status != iSUCCESS) return alertRespInfo(status);
    // One march that has been handled stops it all; a second pass would book loot and exploit
    // again.
    if (findFirst(marches, [](const Marching& march) { return march.getIsHandled(); }) != nullptr) return;

    if (isTrialBattle(result) && doesTryWin(result)) {
        CoolingManager& cooling = *CoolingManager::sharedInstance();
        cooling.setTryBattleCount(std::max(cooling.getTryBattleCount() - 1, 0));
        post("event_refresh_try_battle_count");
    }
    std::vector<ActionType> orders;
    // Copied now, since settling may end the marches or send them home, and testMissions needs the
    // orders they had before.
    for (const Ref<Marching>& march : marches) orders.push_back(march->getActionType());
    const OwnShare share = settleOwnTroops(result, marches);
    changeResoure(RsType::Exploit, share.exploit);
    BattleOutcome(result).apply();
    forget(MarchHelper::getActionStartArrayByBattleId(result.battleid()));
    takeSpoils(result);
    const bool hasWon = isWon(result) && share.survivors > 0;
    if (hasWon) takeWildLand(result);
    testMissions(result, orders, hasWon);
    postMarches();
}

void battleEndO(const battleEnd& result, const std::vector<Ref<ActionStart>>& actions) {
    const int status = result.operatestatus();
    if (status == kEnded || status == kBattleIsOver) return forget(actions);
    if (status == kNotYet) return setEnd(actions, result.fightendtime());
    if (status != iSUCCESS) {
        setAlive(actions, false);
        if (status != kNothingToAsk) alertRespInfo(status);
        return;
    }
    forget(actions);
    // The list holds its own references, so its first action can be read after forget. The caller
    // must not pass an empty list.
    if (isBeforeLogin(actions.front()->getMillisEnd())) return offlineOccupy(result);
    defend(result);
}

void battleEndUnknown(const battleEnd& result) {
    // No status is checked on the way to defend: applyBattleEnd calls this only for news, which
    // implies iSUCCESS.
    isBeforeLogin(result.fightendtime()) ? offlineOccupy(result) : defend(result);
}
