#include "model/world/RebelFight.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "localdb/rows/Soldier.h"
#include "model/ModelTypes.h"
#include "model/Records.h"
#include "model/battle/BattleReplay.h"
#include "model/battle/BattleType.h"
#include "model/battle/BattleValue.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionDeed.h"
#include "model/guide/MissionIds.h"
#include "model/troops/Troop.h"
#include "model/world/WildHelper.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// Both sides of a fight for wild land leave when this part has fallen.
constexpr double kShaken = 0.25;

bool isBand(int wildId) {
    return WildHelper::getWildKindByWildType(wildId) != 1;
}

/// Some of the first band stand apart from now on.
void detach(std::vector<WildGuard>& bands, int count) {
    const int soldierType = bands.front().soldierType;
    bands.front().count -= count;
    bands.push_back({soldierType, count});
}

/// Of a troop's bands. Those inside come when nobody is left outside.
battleEnd_RoleInfo_TroopInfo describe(BattleType place, const std::vector<WildGuard>& bands,
                                      const std::function<int64_t()>& makeId) {
    battleEnd_RoleInfo_TroopInfo troop;
    troop.set_battletype(static_cast<int>(place));
    for (const WildGuard& band : bands) {
        if (band.count == 0) continue;
        auto& team = *troop.add_teaminfo();
        team.set_teamid(makeId());
        team.set_soldiertype(band.soldierType);
        team.set_count(band.count);
    }
    return troop;
}

struct Side {
    double before = 0;
    double after = 0;
};

/// Whether the attackers win, who are the report's first role.
bool isWon(const battleEnd& report) {
    std::map<int64_t, int> left;
    for (const BattlePiece& piece : getBattlePieces(nullptr, report)) {
        left[piece.attacker.teamId] = piece.attacker.countAfter;
        left[piece.defender.teamId] = piece.defender.countAfter;
    }
    Side sides[2];
    for (const auto& role : report.roleinfo()) {
        Side& side = sides[&role == &report.roleinfo(0) ? 0 : 1];
        for (const auto& troop : role.troopinfo()) {
            for (const auto& team : troop.teaminfo()) {
                const Soldier* soldier = rowsOf<Soldier>().find(team.soldiertype());
                const double population = soldier != nullptr ? soldier->getPopulation() : 0;
                const auto known = left.find(team.teamid());
                side.before += population * team.count();
                side.after += population * (known != left.end() ? known->second : team.count());
            }
        }
    }
    const auto& [own, theirs] = sides;
    const bool areShaken = report.dstnodetype() == static_cast<int>(NodeType::Wild) &&
                           theirs.before - theirs.after >= kShaken * theirs.before;
    return own.after > 0 && (theirs.after == 0 || areShaken);
}

}  // namespace

bool isAgainstRebels(const MissionPrimaryCfg& mission) {
    constexpr int kTarget = 2;
    return mission.getType() == static_cast<int>(MissionJudge::Deed) && mission.getFinishType() == kTarget &&
           mission.getJudgeId1() == static_cast<int>(ActionType::Trial);
}

int getRebelMission() {
    const int id = Mission::getMissionPrimary()->getId();
    const MissionPrimaryCfg* mission = rowsOf<MissionPrimaryCfg>().find(id);
    return mission != nullptr && isMissionOpen(id) && isAgainstRebels(*mission) ? id : 0;
}

NodeType getRebelLand(int wildId, int mission) {
    constexpr auto kRobbedLand = static_cast<NodeType>(101);
    const bool isLastStand = mission != 0 && isBand(wildId) && getWildGradeById(wildId) == WildGrade::Common;
    return isLastStand ? kRobbedLand : NodeType::Wild;
}

battleEnd_RoleInfo describeRebels(int wildId, int level, int mission, const std::function<int64_t()>& makeId) {
    /// One of Lord Varn's, who has as many riders as this part of the first band.
    constexpr int kCaptain = 1106911;
    constexpr int kRiders = 3;
    battleEnd_RoleInfo rebels;
    std::vector<WildGuard> bands = getWildGuards(wildId, level);
    if (mission == 0 || !isBand(wildId) || bands.empty()) {
        *rebels.add_troopinfo() = describe(BattleType::Inside, bands, makeId);
        return rebels;
    }
    const WildGuard riders{bands.front().soldierType / 1000 * 1000 + 130, bands.front().count / kRiders};
    if (mission == kWinThirdBattle) bands.front().count -= riders.count;
    // Those who run early come in smaller bands: nobody is beaten at one blow.
    if (getRebelLand(wildId, mission) == NodeType::Wild) detach(bands, bands.front().count / 3);
    detach(bands, bands.front().count / 2);
    *rebels.add_troopinfo() = describe(BattleType::Outside, bands, makeId);
    if (mission != kWinThirdBattle) return rebels;
    auto& captain = *rebels.add_troopinfo();
    captain = describe(BattleType::Inside, {riders}, makeId);
    auto& hero = *captain.add_heroinfo();
    hero.set_baseheroinfoid(kCaptain);
    hero.set_level(1);
    return rebels;
}

float getOdds(const Troop& troop, const WildNode& wild, const std::vector<int>& props) {
    const int mission = getRebelMission();
    const std::function<int64_t()> makeId = [id = int64_t{0}]() mutable { return ++id; };
    battleEnd report;
    report.set_dstnodeid(wild.getNodeId());
    report.set_dstnodetype(static_cast<int>(getRebelLand(wild.getWildId(), mission)));
    *report.add_roleinfo() = describeTroop(troop);
    auto& own = *report.mutable_roleinfo(0)->mutable_troopinfo(0);
    own.set_battletype(static_cast<int>(BattleType::Attack));
    own.mutable_propids()->Add(props.begin(), props.end());
    for (auto& team : *own.mutable_teaminfo()) team.set_teamid(makeId());
    *report.add_roleinfo() = describeRebels(wild.getWildId(), wild.getLevel(), mission, makeId);

    // The smallest part or multiple of the troop that would do.
    const battleEnd_RoleInfo_TroopInfo whole = own;
    float enough = 16;
    float little = 1 / enough;
    for (int i = 0; i < 9; ++i) {
        const float part = std::sqrt(enough * little);
        for (int team = 0; team < whole.teaminfo_size(); ++team) {
            const float count = std::round(part * static_cast<float>(whole.teaminfo(team).count()));
            own.mutable_teaminfo(team)->set_count(toInt(count));
        }
        (isWon(report) ? enough : little) = part;
    }
    return 1 / enough;
}
