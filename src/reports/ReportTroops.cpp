/*
 * Turns the message about a battle or a scouting into one list of troops and answers what the
 * reader may know of them. The two constructors make the difference: a battle sums each lord's
 * strength for isHidden, while a scouting adds the scouts themselves and works out one loss for
 * them. Sides aren't stored; getSide derives them from a troop's battle type whenever they are
 * asked for. bringBack changes the counts in the troops, so losses asked for later come out
 * smaller.
 */
#include "reports/ReportTroops.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/RowTable.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/troops/Infirmary.h"
#include "model/troops/Team.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/maps/WildLook.h"

namespace {

constexpr int64_t kMuchStronger = 10;

// Whatever is neither an attacker nor a scout falls to the defence, so no troop is left without a
// side.
BattleSide getSide(const TroopX& troop) {
    const BattleType type = troop.getBattleType();
    return isAttacker(type) || type == BattleType::Scout ? BattleSide::Attack : BattleSide::Defence;
}

/// The reader's own spies; null for a kind that the tables don't know.
Ref<TroopX> makeScouts(const scoutEnd::AttackInfo& info) {
    const Soldier* soldier = rowsOf<Soldier>().find(info.soldiertype());
    if (soldier == nullptr) {
        LOG_WARN("The scouts are of the unknown kind %d", info.soldiertype());
        return nullptr;
    }
    const City* city = getMyCity();
    auto troop = TroopX::create();
    troop->setBattleType(BattleType::Scout);
    troop->setRoleName(info.rolename());
    troop->setRaceType(getMyHouse());
    troop->setCityName(city != nullptr ? city->getName() : std::string());
    troop->setTroopName(info.troopname());
    // A hero needs both his number and his level; if either is absent, the scouts go without a
    // leader.
    if (info.has_baseheroinfoid() && info.has_level()) {
        auto hero = HeroX::create();
        hero->setBaseHeroId(info.baseheroinfoid());
        hero->setLevel(info.level());
        troop->setHero(hero);
    }
    TeamX team;
    team.setSoldierType(info.soldiertype());
    team.setOriginCount(std::max(info.soldiercount(), 0));
    team.setPopulation(soldier->getPopulation());
    troop->getTeamArray().push_back(team);
    return troop;
}

}  // namespace

std::string getLordName(const TroopX& troop) {
    if (!troop.getRoleName().empty()) return troop.getRoleName();
    const auto& teams = troop.getTeamArray();
    return getNameOfGuards(troop.getDstNodeType() == NodeType::Village,
                           teams.empty() ? 0 : teams.front().getSoldierType());
}

ReportTroops::ReportTroops(const battleEnd& report, int64_t readerId) : m_lReaderId(readerId) {
    const auto place = static_cast<NodeType>(report.dstnodetype());
    for (const auto& role : report.roleinfo()) {
        for (const auto& info : role.troopinfo()) {
            const auto troop = TroopX::parseFromTroopInfo(role, info, report.dstnodeid(), place, false);
            for (const TeamX& team : troop->getTeamArray()) {
                // Widened before multiplying, so that a large army doesn't overflow an int.
                // Several troops of one lord add up in one entry.
                m_mapStrengths[role.roleid()] += int64_t{team.getPopulation()} * team.getOriginCount();
            }
            m_vecTroops.push_back(troop);
        }
    }
}

ReportTroops::ReportTroops(const scoutEnd& report) : m_bScouting(true) {
    for (const auto& info : report.troopinfo()) m_vecTroops.push_back(TroopX::parseFromTroopInfo(info));
    if (report.attackinfo().empty()) {
        LOG_WARN("The report has no attackers");
    } else if (const Ref<TroopX> scouts = makeScouts(report.attackinfo(0))) {
        m_vecTroops.push_back(scouts);
    }
    // Has to follow the adding of the scouts above, or they would be missing from the count.
    m_lScoutsSent = getScoutSoldierByTroopType(m_vecTroops, BattleSide::Attack);
    const int64_t watchers = getScoutSoldierByTroopType(m_vecTroops, BattleSide::Defence);
    if (watchers > 0) m_lScoutsLost = getScoutLost(m_lScoutsSent, watchers);
}

void ReportTroops::bringBack(int healed) {
    for (const Ref<TroopX>& troop : m_vecTroops) {
        if (troop->getRoleId() != m_lReaderId) continue;
        for (TeamX& team : troop->getTeamArray()) {
            // The healed are spent from the first team on: with 5 healed, and 3 and 4 injured, the
            // first team gets 3 back and the second 2.
            const int up = std::min(healed, countInjured(team.getResultCount()));
            team.setResultCount(team.getResultCount() - up);
            healed -= up;
        }
    }
}

TroopList ReportTroops::getTroops(BattleSide side) const {
    TroopList troops;
    std::ranges::copy_if(m_vecTroops, std::back_inserter(troops),
                         [side](const Ref<TroopX>& troop) { return getSide(*troop) == side; });
    return troops;
}

ReportTroops::Sum ReportTroops::getSum(BattleSide side, bool isReaderAttacking) const {
    Sum sum;
    int64_t lost = 0;
    for (const Ref<TroopX>& troop : getTroops(side)) {
        for (const TeamX& team : troop->getTeamArray()) {
            sum.count += team.getOriginCount();
            lost += getLost(*troop, team);
        }
    }
    // A percentage, rounded to the nearest: 2 lost of 3 gives (200 + 1) / 3 = 67. Without soldiers
    // there is nothing to divide by.
    if (sum.count > 0) sum.lost = (100 * lost + sum.count / 2) / sum.count;
    const BattleSide own = isReaderAttacking ? BattleSide::Attack : BattleSide::Defence;
    // A single defending troop with the role id 0 is enough to keep the sums of both sides open.
    const bool isAgainstNobody = std::ranges::any_of(m_vecTroops, [](const Ref<TroopX>& troop) {
        return getSide(*troop) == BattleSide::Defence && troop->getRoleId() == 0;
    });
    // How strong they are is another matter: there the large ones count more.
    sum.isHidden = !m_bScouting && side != own && !isAgainstNobody &&
                   getSoldierCountFromTroopXArr(m_vecTroops, side) >
                       kMuchStronger * getSoldierCountFromTroopXArr(m_vecTroops, own);
    return sum;
}

int ReportTroops::getLost(const TroopX& troop, const TeamX& team) const {
    if (!m_bScouting) return team.getResultCount();
    if (troop.getBattleType() != BattleType::Scout) return 0;
    // The loss is shared out by population: at a loss of 100, a kind that takes 2 each has lost
    // 50. The lower bound of 1 keeps the division valid.
    return static_cast<int>(m_lScoutsLost / std::max(team.getPopulation(), 1));
}

int64_t ReportTroops::getStrength(int64_t roleId) const {
    const auto found = m_mapStrengths.find(roleId);
    return found != m_mapStrengths.end() ? found->second : 0;
}

bool ReportTroops::isHidden(const TroopX& troop) const {
    if (m_bScouting || troop.getRoleName().empty()) return false;
    // Strictly more than ten times: against a reader's 100, a strength of 1000 stays open and 1001
    // is hidden. A reader without troops has 0, so a named lord with any strength at all is hidden
    // from him.
    return getStrength(troop.getRoleId()) > kMuchStronger * getStrength(m_lReaderId);
}

bool ReportTroops::hasHidden() const {
    return std::ranges::any_of(m_vecTroops, [this](const Ref<TroopX>& troop) { return isHidden(*troop); });
}
