/*
 * Turns a decided battle's result into changes of the model and events for the maps. The
 * constructor only gathers: it walks through the troops of each role and adds up loot and siege
 * survivors, and notes a new holder or a defeat. Only apply changes anything, first who holds the
 * place and then, where a city is found there, its stocks and walls. The result is kept by
 * reference and the occupier points into it, so the result must outlive this object.
 */
#include "session/results/BattleOutcome.h"

#include "base/BMLog.h"
#include "base/NodeType.h"
#include "localdb/Texts.h"
#include "model/battle/BattleType.h"
#include "model/battle/ReportCounts.h"
#include "model/city/City.h"
#include "model/city/ResourceChange.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "net/Notices.h"
#include "session/results/Occupiers.h"

namespace {

std::string getAlliance(const BattleOutcome::RoleInfo* role) {
    if (role != nullptr && !role->rolealiace().empty()) return role->rolealiace();
    return TranslateUI(Text::NoAlliance);
}

bool areRebels(int nodeType) {
    return nodeType == static_cast<int>(NodeType::RebelCamp) || nodeType == static_cast<int>(NodeType::WorldBoss);
}

}  // namespace

// Survivors are summed over all roles whose troops came to occupy, won or not. The first role with
// a won occupation is the holder, and later ones don't replace it.
BattleOutcome::BattleOutcome(const battleEnd& result) : m_oResult(result) {
    for (const RoleInfo& role : result.roleinfo()) {
        for (const TroopInfo& troop : role.troopinfo()) {
            const auto type = static_cast<BattleType>(troop.battletype());
            if (getPurpose(type) == BattleType::Occupy) m_lSiegeSurvivors += countSurvivors(troop);
            if (type == BattleType::OccupyWon && m_pOccupier == nullptr) m_pOccupier = &role;
            if (type == BattleType::AttackWon) m_bDefeated = true;
            m_lGrain += troop.robgrain();
            m_lIron += troop.robiron();
        }
    }
}

int64_t BattleOutcome::countSurvivors(const TroopInfo& troop) {
    int64_t survivors = 0;
    // The lost are taken from those who came: 100 with 30 lost leave 70. The first operand is
    // widened, so the subtraction is done in 64 bits.
    for (const auto& team : troop.teaminfo()) survivors += int64_t{team.count()} - team.countex();
    return survivors;
}

void BattleOutcome::apply() const {
    // The holder comes before the city is looked up, because a place without a city here can
    // change hands too.
    changeHolder();
    City* city = findCityAt(m_oResult.dstnodeid());
    if (city == nullptr) return;
    changeResoure(RsType::Grain, -m_lGrain);
    changeResoure(RsType::Iron, -m_lIron);
    if (!m_oResult.walldefendinfo().empty()) damageWalls(*city);
}

void BattleOutcome::changeHolder() const {
    const int node = m_oResult.dstnodeid();
    if (m_pOccupier != nullptr) {
        endBurning(node);
        changeOccupier({node, m_pOccupier->rolename(), getAlliance(m_pOccupier)});
        turnRebelsOut();
    } else if (m_lSiegeSurvivors != 0) {
        // Besiegers are left but none has won the occupation, so the place gets an empty holder
        // name and the text for no alliance.
        changeOccupier({node, "", getAlliance(nullptr)});
        turnRebelsOut();
    }
    // What follows is for defeated places only, and a village is left out of it.
    if (!m_bDefeated || m_oResult.dstnodetype() == static_cast<int>(NodeType::Village)) return;
    if (areRebels(m_oResult.dstnodetype())) return turnRebelsOut();
    post("event_change_status_chaos", node);
}

void BattleOutcome::turnRebelsOut() const {
    // The kind of place is tested here, so callers may ask for any place.
    if (areRebels(m_oResult.dstnodetype())) post("event_turn_rebel_to_village", int{m_oResult.dstnodeid()});
}

void BattleOutcome::damageWalls(City& city) const {
    // The first entry is read unasked: apply calls this only when there is one.
    const auto& walls = m_oResult.walldefendinfo(0);
    if (Troop* troop = TroopHelper::getTroopUngrouped(&city)) {
        for (const Ref<Team>& team : troop->getTeamArray()) {
            const SoldierKind kind{team->getSoldierType()};
            // A count is set only where the result carries the losses of that kind; otherwise the
            // team keeps its quantity.
            if (kind.isTrap() && walls.has_trapcountex()) {
                team->setQuantity(getTrapsLeft(walls));
            } else if (kind.isTower() && walls.has_arrowtowercountex()) {
                team->setQuantity(walls.arrowtowercount() - walls.arrowtowercountex());
            } else if (kind.isCrossBow() && walls.has_crossbowcountex()) {
                team->setQuantity(walls.crossbowcount() - walls.crossbowcountex());
            }
        }
        // Removed after the loop, since erasing inside it would upset the iteration. Ordinary
        // soldiers stay in the list even with a quantity of 0.
        std::erase_if(troop->getTeamArray(), [](const Ref<Team>& team) {
            return SoldierKind{team->getSoldierType()}.isWallDefend() && team->getQuantity() <= 0;
        });
    } else {
        LOG_ERROR("Have not found Ungrouped-Troop at %s", city.getName());
    }
    if (!walls.has_walllevel()) return;
    for (const Ref<Building>& building : city.getBuildingArray()) {
        if (building->getType() == iTYPE_MILITARY_WALL) building->setServerLevel(walls.walllevelex());
    }
    post("event_refresh_building_level");
}
