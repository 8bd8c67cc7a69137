/*
 * Replays a reported battle and returns its steps for showing. The constructor groups the troops
 * by what they came for and puts their teams in order; run() then takes them through traps,
 * towers, siege, melee and breakthrough. The stages share the castle's counts and the teams'
 * soldiers, so each meets what the earlier ones left, and their order can't be changed. Each blow
 * of a stage adds a step with both sides and their line-ups. The team lists hold plain pointers,
 * while m_mapTroops keeps the troops.
 */
#include "model/battle/BattleReplay.h"

#include <algorithm>
#include <map>

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/rows/Soldier.h"
#include "model/battle/Castle.h"
#include "model/battle/Melee.h"
#include "model/battle/TroopX.h"
#include "model/city/Buildings.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// Ends hopeless battles against towers. Nobody watches for days.
constexpr size_t kMostPieces = 100'000;

/// Takes away the soldiers whose population was killed.
void killSoldiers(TeamX& team, int64_t population) {
    // Counts in population and rounds down to whole soldiers. With a scale of 100, a population of
    // 2 for each soldier and 31 killed, 69 are left, which makes 34 soldiers.
    const int64_t left = team.getScale() - population;
    team.setResultCount(left > 0 ? static_cast<int>(left / team.getPopulation()) : 0);
}

/// Traps or towers strike a team with so many shots. Returns those that are left when it has fallen.
int shoot(TeamX& team, const Castle::Defence& defence, int shots) {
    const int power = defence.getPower(shots);
    // Must be reckoned before killSoldiers lowers the scale.
    const int64_t spare = power - team.getScale();
    killSoldiers(team, power);
    // Turns the power left over back into shots. A power of 350 against a scale of 300 spares 50,
    // which is 5 shots at 10 kills each. A team that survives has used up all of them, and so has
    // one that falls to exactly this power.
    return spare >= 0 && power > 0 ? toInt(static_cast<float>(spare) / static_cast<float>(defence.kills)) : 0;
}

/// How hard a team strikes walls and towers.
int getSiegePower(const TeamX& team) {
    // The team's soldier type must have a row in the table.
    const Soldier& soldier = *rowsOf<Soldier>().find(team.getSoldierType());
    // Multiplied in 64 bits, since damage times soldiers can outgrow an int.
    const auto damage = static_cast<float>(int64_t{soldier.getDamage()} * team.getResultCount());
    return std::max(toInt(damage * team.getAddition(FightAddType::Attack)), 0);
}

/// A list of teams, for the step of one of them.
LineUp lineUpFor(const TeamX& fighter, const TeamList& teams, const LineUp& all) {
    // Only the first team of the list gets its entry made anew, in place of the list's first one.
    // For the others the list is shown unchanged.
    return !teams.empty() && teams.front() == &fighter ? all.with(getItem(fighter), 1) : all;
}

// Good for one replay: the teams keep their losses, and run() moves the steps out.
class BattleReplay {
public:
    BattleReplay(const battleEnd& report, std::vector<Ref<HeroX>>* heroes);
    std::vector<BattlePiece> run();

private:
    void standInOrder();

    /// Traps spring, or towers shoot, at one attacking team after the other.
    void strikeAttackers(const Castle::Defence& defence, bool isUsedUp);
    /// Siege engines strike the wall, and then the towers.
    void besiege();
    ItemPiece strikeWall(int power, int& persistence);
    ItemPiece strikeTowers(int power, int64_t& persistence) const;
    /// Whether the attackers won.
    bool fight();
    /// Occupiers silence the towers that still stand.
    void breakThrough();
    void silenceTowers(const TeamX& team, const LineUp& lineUp);
    /// Towers that still stand shoot at the last team. Whether it lost soldiers.
    bool strikeBack(TeamList& teams);

    /// The teams of those who came for this, without empty ones.
    TeamList getTeams(BattleType purpose);
    TeamList getAttackers();
    ItemPiece makeCastleSide(int soldierType, int countBefore, int countAfter) const;

    Castle m_oCastle;
    // Whether teams other than robbers may flee as well. Set once from the place of the battle,
    // for the strikes on the attackers and for the melee.
    bool m_bAnyTeamFlees = false;
    /// By what they came for.
    std::map<BattleType, TroopList> m_mapTroops;
    // The castle's crossbows as a team. m_vecOutside holds its address, so the replay must stay
    // where it was built.
    TeamX m_oCrossbows;
    /// Who runs into traps and towers.
    TeamList m_vecAttackers;
    // Kept out of m_vecAttackers, so strikeAttackers passes them by.
    TeamList m_vecEngines;
    // The front of the defenders in the melee; m_vecInside is their reserve.
    TeamList m_vecOutside;
    TeamList m_vecInside;
    std::vector<BattlePiece> m_vecPieces;
};

BattleReplay::BattleReplay(const battleEnd& report, std::vector<Ref<HeroX>>* heroes) : m_oCastle(report) {
    const auto place = static_cast<NodeType>(report.dstnodetype());
    m_bAnyTeamFlees = place == NodeType::Wild || place == NodeType::Other;
    for (const auto& role : report.roleinfo()) {
        for (const auto& info : role.troopinfo()) {
            const Ref<TroopX> troop = TroopX::parseFromTroopInfo(role, info, report.dstnodeid(), place, true);
            // Comes before the check of the type, so the caller gets the heroes of troops that
            // don't take part, too. Without a list none are collected.
            if (heroes != nullptr && troop->getHero() != nullptr) heroes->push_back(troop->getHero());
            if (isAttacker(troop->getBattleType()) || isDefender(troop->getBattleType())) {
                m_mapTroops[troop->getBattleType()].push_back(troop);
            } else {
                LOG_DEBUG("Enum 'BattleType' overflow,please examination!");
            }
        }
    }
    // Needs all troops in m_mapTroops, so it comes after the loops.
    standInOrder();
}

void BattleReplay::standInOrder() {
    SeparatedTeams attackers = separateTeams(getAttackers());
    sortTeams(attackers.normal, cmpAtk11);
    sortTeams(attackers.spies, cmpAtk12);
    sortTeams(attackers.siege, cmpAtk2);
    // Sorted apart and then joined, so the spies stand behind all normal teams, whatever the
    // orders say.
    m_vecAttackers = join(attackers.normal, attackers.spies);
    m_vecEngines = attackers.siege;

    TroopList& city = m_mapTroops[BattleType::Ungrouped];
    // Only the first ungrouped troop defends. The others must go before getTeams collects the
    // teams of this group below.
    if (city.size() > 1) city.resize(1);
    const TeamList outside = getTeams(BattleType::Outside);
    m_vecOutside = getTeamsNormal(outside);
    const Castle::Defence& crossbows = m_oCastle.crossbows;
    // Without a row for their type the crossbows are left out, as if there were none.
    if (crossbows.count != 0 && rowsOf<Soldier>().find(crossbows.soldierType) != nullptr) {
        m_oCrossbows.setSoldierType(crossbows.soldierType);
        m_oCrossbows.setResultCount(crossbows.count);
        // The melee treats the crossbows like any other team, so they need a population of their
        // own.
        m_oCrossbows.setPopulation(1);
        // Borrows the lord from the city's troop, so that makeSide can show his name and hero.
        // Without such a troop the defaults stay.
        if (!city.empty()) m_oCrossbows.setTroop(city.front());
        m_vecOutside.push_back(&m_oCrossbows);
    }
    sortTeams(m_vecOutside, cmpDfd31);
    // Special teams from outside don't stand in the front but join the reserve.
    m_vecInside = join(getTeamsSpecial(outside), join(getTeams(BattleType::Inside), getTeams(BattleType::Ungrouped)));
    sortTeams(m_vecInside, cmpDfd32);
}

std::vector<BattlePiece> BattleReplay::run() {
    // Traps are spent by what they hit; towers keep their number, which the second argument tells.
    strikeAttackers(m_oCastle.traps, true);
    strikeAttackers(m_oCastle.towers, false);
    besiege();
    // Towers are silenced only after a won melee.
    if (fight()) breakThrough();
    return std::move(m_vecPieces);
}

TeamList BattleReplay::getTeams(BattleType purpose) {
    TeamList teams = toTeamArray(m_mapTroops[purpose]);
    // Leaves out teams that have dropped out by the time of the call. The later stages therefore
    // call this anew instead of keeping an old list. A purpose that nobody came for gives an empty
    // list.
    rmTeamsUnavailable(teams);
    return teams;
}

TeamList BattleReplay::getAttackers() {
    TeamList teams =
        toTeamArray(m_mapTroops[BattleType::Occupy], m_mapTroops[BattleType::Attack], m_mapTroops[BattleType::Rob]);
    rmTeamsUnavailable(teams);
    return teams;
}

ItemPiece BattleReplay::makeCastleSide(int soldierType, int countBefore, int countAfter) const {
    ItemPiece side;
    side.soldierType = soldierType;
    side.countBefore = countBefore;
    side.countAfter = countAfter;
    // Stands for a side that only takes the blow. Callers whose castle side strikes set the power
    // afterwards.
    side.setPower(-1);
    side.roleName = m_oCastle.owner;
    side.house = m_oCastle.race;
    return side;
}

void BattleReplay::strikeAttackers(const Castle::Defence& defence, bool isUsedUp) {
    // Made once, before the first shot; each step then skips the teams that were struck already
    // and the one being struck.
    const LineUp attackers(getItemSimples(m_vecAttackers, m_vecEngines));
    // Traps lie before the towers.
    const LineUp defenders(getItemSimples(isUsedUp ? m_oCastle.towers.getItem() : std::nullopt, m_oCastle.getHighWall(),
                                          m_vecOutside, m_vecInside));
    int shots = defence.count;
    // One volley goes along the line: the shots that a fallen team leaves over strike the next
    // one. It ends when the shots or the teams run out.
    for (size_t i = 0; i < m_vecAttackers.size() && shots != 0; ++i) {
        TeamX& team = *m_vecAttackers[i];
        const int countBefore = team.getResultCount();
        const int shotsBefore = shots;
        shots = shoot(team, defence, shots);
        // Must come after the losses and before makeSide, which reads whether the team has fled.
        team.runAwayOrNot(kFlightLoss, m_bAnyTeamFlees);

        ItemPiece attacker = makeSide(team, countBefore);
        attacker.setPower(-1);
        // Whoever was struck before has fallen: else no shots would be left.
        attacker.items = attackers.with(team.isAvailable() ? std::optional(getItem(team)) : std::nullopt, i + 1);
        // If the first team uses up 12 of 30 traps, its step shows 30>18 and the next one begins
        // at 18. For 30 towers each step shows 30>30, and only the powers tell what was left of
        // the volley.
        const int standing = isUsedUp ? shotsBefore : defence.count;
        ItemPiece defender = makeCastleSide(defence.soldierType, standing, isUsedUp ? shots : defence.count);
        defender.items = defenders.with(defence.getItem(standing));
        defender.powerBefore = defence.getPower(shotsBefore);
        defender.powerAfter = defence.getPower(shots);
        m_vecPieces.push_back({BattleStage::Defence, std::move(attacker), std::move(defender)});
    }
    // Waits until the loop is over: erasing earlier would shift the positions that the index and
    // the line-ups rely on.
    rmTeamsUnavailable(m_vecAttackers);
}

void BattleReplay::besiege() {
    Castle::Defence& towers = m_oCastle.towers;
    // Needs engines, and a wall or towers to strike.
    if (m_vecEngines.empty() || (towers.count == 0 && m_oCastle.wallLevel == 0)) return LOG_DEBUG("no siege");
    const LineUp engines(getItemSimples(m_vecEngines));
    const LineUp defenders(getItemSimples(towers.getItem(), m_vecOutside, m_vecInside));
    int wallPersistence = m_oCastle.getWallPersistence();
    // The level is derived from the persistence, as strikeWall does after a blow, so the first
    // step begins on the same scale as it ends.
    if (wallPersistence >= 0) m_oCastle.wallLevel = getWallLevelFromPersistence(wallPersistence);
    // All towers endure as one sum, so weak blows of several engines add up.
    int64_t towerPersistence = int64_t{towers.count} * m_oCastle.towerPersistence;
    for (const TeamX* engine : m_vecEngines) {
        // Engines that find neither wall nor towers left get no step.
        if (wallPersistence <= 0 && towerPersistence == 0) break;
        const int power = getSiegePower(*engine);
        // Engines lose nobody here, so the count before is also the count after.
        ItemPiece attacker = makeSide(*engine, engine->getResultCount());
        attacker.setPower(power);
        attacker.addition = engine->getAddition(FightAddType::Attack);
        attacker.items = lineUpFor(*engine, m_vecEngines, engines);
        // Decided before the blow. The engine that fells the wall strikes nothing else; what its
        // power has over is lost, and the next engine turns to the towers.
        const bool isWallHit = wallPersistence > 0;
        // The wall stands before the towers.
        const LineUp behind = isWallHit ? defenders.with(m_oCastle.getHighWall()) : defenders.with(towers.getItem(), 1);
        ItemPiece defender = isWallHit ? strikeWall(power, wallPersistence) : strikeTowers(power, towerPersistence);
        defender.items = behind;
        m_vecPieces.push_back({BattleStage::Siege, std::move(attacker), std::move(defender)});
    }
    // Written back only now, so the line-ups of the siege show the number from before it. Rounded
    // down: 10 towers of 100 that took 250 endure 750, and 7 are left. Without towers nothing is
    // divided.
    if (towers.count != 0) towers.count = static_cast<int>(towerPersistence / m_oCastle.towerPersistence);
}

ItemPiece BattleReplay::strikeWall(int power, int& persistence) {
    const int levelBefore = m_oCastle.wallLevel;
    // Changes the caller's sum, so the next engine meets what this one has left. The level follows
    // from it and may stay the same after a weak blow.
    persistence = std::max(persistence - power, 0);
    m_oCastle.wallLevel = getWallLevelFromPersistence(persistence);
    return makeCastleSide(iTYPE_MILITARY_WALL, levelBefore, m_oCastle.wallLevel);
}

ItemPiece BattleReplay::strikeTowers(int power, int64_t& persistence) const {
    const int64_t before = persistence;
    persistence = std::max<int64_t>(persistence - power, 0);
    // The counts are endurance here, not towers: a blow of 50 against 1000 shows 1000>950, though
    // the number of towers is reckoned only after the siege.
    return makeCastleSide(m_oCastle.towers.soldierType, toInt(static_cast<double>(before)),
                          toInt(static_cast<double>(persistence)));
}

bool BattleReplay::fight() {
    // Collected anew, so teams that fell to traps or towers are missing, and siege engines are
    // among them again.
    const TeamList teams = getAttackers();
    TeamList soldiers = getTeamsNormal(teams);
    TeamList others = getTeamsSpecial(teams);
    sortTeams(soldiers, cmpAtk31);
    // This order holds for the first pass of the reserve. BattleLine sorts by cmpAtk32 only when a
    // pass has ended.
    sortTeams(others, cmpAtk31);
    BattleLine attackers({soldiers, cmpAtk31}, {others, cmpAtk32});
    BattleLine defenders({m_vecOutside, cmpDfd31}, {m_vecInside, cmpDfd32},
                         getItemSimples(m_oCastle.towers.getItem(), m_oCastle.getWall()));
    return Melee(attackers, defenders, m_oCastle.getWallBonus(), m_bAnyTeamFlees, m_vecPieces).run();
}

void BattleReplay::breakThrough() {
    const Castle::Defence& towers = m_oCastle.towers;
    // Only those who came to occupy go on; robbers and plain attackers stay out of it.
    TeamList teams = getTeams(BattleType::Occupy);
    bool hasChanged = true;
    // A round in which no tower fell and no soldier was lost would repeat without end, so it is
    // the last. The limit counts the steps of all stages and is looked at only between rounds.
    while (!teams.empty() && towers.count != 0 && hasChanged && m_vecPieces.size() < kMostPieces) {
        sortTeams(teams, cmpAtk4);
        const int towersBefore = towers.count;
        const LineUp lineUp(getItemSimples(teams));
        for (const TeamX* team : teams) {
            // Asks again before each team, since the one before may have silenced the last tower.
            if (towers.count != 0) silenceTowers(*team, lineUpFor(*team, teams, lineUp));
        }
        if (towers.count == 0) return;
        const bool hasLosses = strikeBack(teams);
        hasChanged = towers.count != towersBefore || hasLosses;
    }
}

void BattleReplay::silenceTowers(const TeamX& team, const LineUp& lineUp) {
    Castle::Defence& towers = m_oCastle.towers;
    const int power = getSiegePower(team);
    const int towersBefore = towers.count;
    const int64_t persistence = int64_t{towers.count} * m_oCastle.towerPersistence;
    // Damage doesn't add up from blow to blow, but rounding down favours the attacker: 3 towers of
    // 100 that take 50 endure 250, and 2 are left. So any power above 0 costs at least one tower.
    towers.count = static_cast<int>(std::max<int64_t>(persistence - power, 0) / m_oCastle.towerPersistence);

    ItemPiece attacker = makeSide(team, team.getResultCount());
    attacker.teamId = 0;
    attacker.setPower(power);
    attacker.items = lineUp;
    ItemPiece defender = makeCastleSide(towers.soldierType, towersBefore, towers.count);
    // Shows the towers as they stood before the blow, with the wall behind them.
    defender.items = LineUp(getItemSimples(m_oCastle.getWall())).with(towers.getItem(towersBefore));
    m_vecPieces.push_back({BattleStage::Breakthrough, std::move(attacker), std::move(defender)});
}

bool BattleReplay::strikeBack(TeamList& teams) {
    const Castle::Defence& towers = m_oCastle.towers;
    // The list must not be empty, which the loop in breakThrough ensures. The reference is to the
    // team itself, not to the entry in the list, so it still holds after a fallen team is removed
    // below.
    TeamX& team = *teams.back();
    const int countBefore = team.getResultCount();
    // Multiplied in 64 bits; the step takes it as an int further down.
    const int64_t power = int64_t{towers.kills} * towers.count;
    killSoldiers(team, power);
    rmTeamsUnavailable(teams);

    ItemPiece attacker = makeSide(team, countBefore);
    attacker.teamId = 0;
    attacker.setPower(-1);
    // Made after the removal, so a team that has just fallen isn't in its own line-up any more.
    attacker.items = lineUpFor(team, teams, LineUp(getItemSimples(teams)));
    ItemPiece defender = makeCastleSide(towers.soldierType, towers.count, towers.count);
    defender.setPower(toInt(static_cast<double>(power)));
    defender.items = LineUp(getItemSimples(m_oCastle.getWall())).with(towers.getItem());
    m_vecPieces.push_back({BattleStage::Breakthrough, std::move(attacker), std::move(defender)});
    // Tells breakThrough whether another round can change anything.
    return team.getResultCount() != countBefore;
}

}  // namespace

std::vector<BattlePiece> getBattlePieces(std::vector<Ref<HeroX>>* heroes, const battleEnd& report) {
    // Then the list of heroes stays untouched as well.
    if (report.roleinfo_size() == 0) {
        LOG_DEBUG("'battleEnd' object not contain any troop information,don't commit report logic");
        return {};
    }
    LOG_DEBUG("battleidbattleid %lld  %d %d", report.battleid(), report.dstnodeid(), report.dstnodetype());
    return BattleReplay(report, heroes).run();
}

// Takes a battle for real when at least one troop stands on each side; how many soldiers they have
// isn't asked. The loops run to the end even when both are found, so that each type out of range
// gets into the log.
bool isBattleHappened(const battleEnd& report) {
    bool hasAttacker = false;
    bool hasDefender = false;
    for (const auto& role : report.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            const auto type = static_cast<BattleType>(troop.battletype());
            hasAttacker = hasAttacker || isAttacker(type);
            hasDefender = hasDefender || isDefender(type);
            if (!isAttacker(type) && !isDefender(type)) LOG_DEBUG("Battle type out of range: %d", troop.battletype());
        }
    }
    return hasAttacker && hasDefender;
}
