/*
 * Works out who defends a place from what the player can know: his newest mail report of it, the
 * map's own entry, or fixed rules for militia and Lord Varn's men. findGuards asks these in turn
 * and gives its answer in the shape of a scout report, so callers can treat them alike. The index
 * of reports is built from the mail at the first question and stays as it is until
 * forgetScoutReports, so newer mail shows only after that call. Places seen on the map are kept
 * beside it, with a number that tells when the chart has changed.
 */
#include "model/world/Scouted.h"

#include <algorithm>
#include <map>
#include <optional>

#include "base/BMClock.h"
#include "base/Lifetime.h"
#include "base/NodeType.h"
#include "model/DataModel.h"
#include "model/battle/BattleType.h"
#include "model/battle/ReportCounts.h"
#include "model/city/CityHelper.h"
#include "model/social/MailStore.h"
#include "model/troops/TroopHelper.h"
#include "model/world/Wonders.h"
#include "model/world/WorldBoss.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int64_t kFreshMillis = 3'600'000;

/// The newest report of each place, once somebody has asked for it.
std::optional<std::map<int, Ref<Email>>>& reports() {
    static auto& known = ofSession<std::optional<std::map<int, Ref<Email>>>>();
    return known;
}

std::map<int, getMapInfo_NodeInfo>& seenPlaces() {
    static auto& seen = ofSession<std::map<int, getMapInfo_NodeInfo>>();
    return seen;
}

int& chartNumber() {
    static int& number = ofSession<int>();
    return number;
}

/// Of an hour at most; null without one.
Ref<Email> findNewestReport(int nodeId) {
    // The first report of a place stays, so the mails have to come newest first. Scout and battle
    // reports share one entry, and a newer battle therefore hides an older scouting.
    if (!reports()) {
        reports().emplace();
        for (const Ref<Email>& mail : getBattleEmailArr()) {
            const args& report = mail->getArgs();
            reports()->try_emplace(
                report.has_scoutend() ? report.scoutend().dstnodeid() : report.battleend().dstnodeid(), mail);
        }
    }
    const auto found = reports()->find(nodeId);
    // Age is checked at each question, since the index may outlive the hour: a mail dated
    // 1,000,000 counts until just before 4,600,000.
    const bool isFresh = found != reports()->end() && found->second->getDate() + kFreshMillis > getMillisServer();
    return isFresh ? found->second : nullptr;
}

/// The beast is there for all to see, and the map tells how many of each kind defend it.
scoutEnd describeBoss(const getMapInfo_NodeInfo& place) {
    scoutEnd seen;
    seen.set_dstnodeid(place.nodeid());
    seen.set_dstnodetype(place.nodetype());
    auto& army = *seen.add_troopinfo();
    army.set_troopstatus(0);
    army.set_baseheroinfoid(WorldBoss::kHero);
    army.set_level(WorldBoss::getHeroLevel(getServiceOpenDays()));
    for (const int type : WorldBoss::kSoldiers) {
        auto& team = *army.add_teaminfo();
        team.set_soldiertype(type);
        // The map's hall level is the number of each kind: 50 gives 50 of every type listed.
        team.set_count(place.halllevel());
    }
    return seen;
}

/// Whoever drives Lord Varn from wonder to wonder meets others each time.
bool hasOnlyRiders(int wonderNode) {
    const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(wonderNode);
    return wonder != nullptr && wonder->getWonderId() % 2 == 0;
}

/// Whom a battle has left of those who defended a place.
scoutEnd describeLeft(const battleEnd& battle) {
    scoutEnd seen;
    seen.set_dstnodeid(battle.dstnodeid());
    seen.set_dstnodetype(battle.dstnodetype());
    for (const auto& role : battle.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            const auto type = static_cast<BattleType>(troop.battletype());
            if (isAttacker(type)) continue;
            auto& guards = *seen.add_troopinfo();
            guards.set_rolename(role.rolename());
            guards.set_troopstatus(type == BattleType::Inside ? 0 : 1);
            if (!troop.heroinfo().empty()) {
                guards.set_baseheroinfoid(troop.heroinfo(0).baseheroinfoid());
                guards.set_level(troop.heroinfo(0).level());
            }
            for (const auto& team : troop.teaminfo()) {
                // countex is taken for the fallen: 50 with 20 gives 30 left. A team with none left
                // is dropped, though its troop stays with its leader.
                if (team.count() <= team.countex()) continue;
                auto& left = *guards.add_teaminfo();
                left.set_soldiertype(team.soldiertype());
                left.set_count(team.count() - team.countex());
            }
        }
    }
    for (const auto& walls : battle.walldefendinfo()) {
        auto& left = *seen.add_walldefendinfo();
        left.set_walllevel(walls.walllevelex());
        left.set_trapcount(getTrapsLeft(walls));
        left.set_arrowtowercount(std::max(walls.arrowtowercount() - walls.arrowtowercountex(), 0));
        left.set_crossbowcount(std::max(walls.crossbowcount() - walls.crossbowcountex(), 0));
    }
    return seen;
}

/// Whether he was attacked in it, and not somebody from whom he took the place.
bool hasDefended(const std::string& lord, const battleEnd& battle) {
    const auto isAttack = [](const auto& troop) { return isAttacker(static_cast<BattleType>(troop.battletype())); };
    return std::ranges::any_of(battle.roleinfo(), [&](const auto& role) {
        return role.rolename() == lord && std::ranges::none_of(role.troopinfo(), isAttack);
    });
}

/// Lords don't replace their guards so soon; a militia comes anew.
std::optional<scoutEnd> findLeftGuards(const getMapInfo_NodeInfo& place) {
    const NodeType type{place.nodetype()};
    const Ref<Email> report = findNewestReport(place.nodeid());
    if ((type != NodeType::City && type != NodeType::Village) || report == nullptr) return std::nullopt;
    // If the newest report is a scouting, this battle is empty, nobody has defended in it, and the
    // result is nothing.
    const battleEnd& battle = report->getArgs().battleend();
    const std::string& holder = place.occupyname().empty() ? place.rolename() : place.occupyname();
    return hasDefended(holder, battle) ? std::optional(describeLeft(battle)) : std::nullopt;
}

}  // namespace

Ref<Email> findScoutReport(int nodeId) {
    const Ref<Email> report = findNewestReport(nodeId);
    return report != nullptr && report->getArgs().has_scoutend() ? report : nullptr;
}

Ref<Email> findBattleReport(int nodeId) {
    const Ref<Email> report = findNewestReport(nodeId);
    return report != nullptr && report->getArgs().has_battleend() ? report : nullptr;
}

void forgetScoutReports() {
    reports().reset();
}

const getMapInfo_NodeInfo* findSeenPlace(int nodeId) {
    const auto found = seenPlaces().find(nodeId);
    // The pointer leads into the map: it stays valid while other places are added, but
    // rememberPlace overwrites what it shows for the same place.
    return found != seenPlaces().end() ? &found->second : nullptr;
}

void rememberPlace(const getMapInfo_NodeInfo& place) {
    const getMapInfo_NodeInfo* before = findSeenPlace(place.nodeid());
    // The old entry is compared before it is overwritten below. A new place or another type raises
    // the number; a new holder or level doesn't.
    if (before == nullptr || before->nodetype() != place.nodetype()) ++chartNumber();
    seenPlaces().insert_or_assign(place.nodeid(), place);
}

int getChartNumber() {
    return chartNumber();
}

bool canScout() {
    return TroopHelper::hasScouts() || CityHelper::getBuildingByType(iTYPE_MILITARY_CAMP) != nullptr;
}

std::vector<WildGuard> getMilitia(int nodeId, int level) {
    constexpr int kSpearmen = 120150;
    constexpr int kCatapults = 120340;
    constexpr int kArchers = 120140;
    constexpr int kRiders = 120130;
    // The order of the tests matters: a wonder whose id divides by 3 gets riders like any other
    // place. At level 3 id 9 has 33 riders; where no wonder stands, id 10 has 24 spearmen and 6
    // catapults, and id 11 has 30 archers.
    if (nodeId % 3 == 0) return {{kRiders, 11 * level}};
    if (getBaseWonderLocByNodeId(nodeId) != nullptr) return {{kArchers, 9 * level}, {kCatapults, 4 * level}};
    if (nodeId % 3 == 1) return {{kSpearmen, 8 * level}, {kCatapults, 2 * level}};
    return {{kArchers, 10 * level}};
}

std::vector<WildGuard> getVarnsArmy(int nodeId, int level) {
    constexpr int kMages = 127120;
    // Whoever brings more men meets the same foes with them, and so more of them come home.
    if (hasOnlyRiders(nodeId)) return {{kVarnsRider, 5 * level}};
    // At level 4 these are 16 mages and 4 riders, against 20 riders where only riders come.
    return {{kMages, 4 * level}, {kVarnsRider, level}};
}

std::optional<scoutEnd> findGuards(const getMapInfo_NodeInfo& place) {
    if (NodeType{place.nodetype()} == NodeType::WorldBoss && place.halllevel() > 0) return describeBoss(place);
    if (const Ref<Email> report = findScoutReport(place.nodeid())) return report->getArgs().scoutend();
    // A city is never free, even without an occupier, so its guards are told only by reports.
    const bool isFree = NodeType{place.nodetype()} != NodeType::City && place.occupyname().empty();
    if (!isFree) return findLeftGuards(place);
    if (place.halllevel() <= 0) return std::nullopt;
    scoutEnd seen;
    seen.set_dstnodeid(place.nodeid());
    seen.set_dstnodetype(place.nodetype());
    const bool isVarns = place.alliancename() == kVarnsRiders;
    const std::vector<WildGuard> guards =
        isVarns ? getVarnsArmy(place.nodeid(), place.halllevel()) : getMilitia(place.nodeid(), place.halllevel());
    const NodeType type{place.nodetype()};
    for (size_t i = 0; i < guards.size(); ++i) {
        // A band outside is a troop of its own, while those inside that follow each other share
        // one. With only the first of three outside, the second opens a new troop and the third
        // joins it. The test for 0 comes first, as i - 1 would wrap around.
        if (i == 0 || standsOutside(type, i - 1, guards.size()))
            seen.add_troopinfo()->set_troopstatus(standsOutside(type, i, guards.size()) ? 1 : 0);
        auto& team = *seen.mutable_troopinfo()->rbegin()->add_teaminfo();
        team.set_soldiertype(guards[i].soldierType);
        team.set_count(guards[i].count);
    }
    if (!isVarns) return seen;
    // Both armies of getVarnsArmy have a band, so there is a last troop for him to lead.
    auto& army = *seen.mutable_troopinfo()->rbegin();
    army.set_baseheroinfoid(kVarn);
    army.set_level(kVarnsLevel);
    return seen;
}

int countGuards(const scoutEnd& seen) {
    // Men inside and outside count alike; what stands on the wall doesn't.
    int guards = 0;
    for (const auto& troop : seen.troopinfo()) {
        for (const auto& team : troop.teaminfo()) guards += team.count();
    }
    return guards;
}
