// Replays of reported battles, against the simplest loop that finds out the same rounds: the same exchanges between the
// same teams, with what both sides have left in the field after each.
#include <algorithm>
#include <cmath>
#include <filesystem>

#include "base/BMLog.h"
#include "bench/BattleReport.h"
#include "bench/Compare.h"
#include "localdb/DBConnector.h"
#include "localdb/RowTable.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/Soldier.h"
#include "model/battle/BattleReplay.h"
#include "model/heroes/HeroRules.h"

namespace {

void start() {
    BMLog::setLogLevel(0);
    database().open(PACKAGED_DATABASE, DATABASE_PASSPHRASE);
    VarMgr::cache();
    database().beginEdition();
}

constexpr int kTroopsPerSide = 200;

void replayOurs(benchmark::State& state) {
    start();
    const battleEnd report = makeBattleReport(kTroopsPerSide);
    for ([[maybe_unused]] auto _ : state) benchmark::DoNotOptimize(getBattlePieces(nullptr, report));
}

struct PlainTeam {
    const Soldier* soldier;
    int count;
    float attack;
    float defence;
    int64_t id;
};
// What is left holds soldier type and count for each team still in the field, the one that has
// just fought first.
struct PlainRound {
    std::string names[2];
    int before[2];
    int after[2];
    std::vector<std::pair<int, int>> left[2];
};

// Reads the first hero and the first team of a troop, so each troop must have both, as
// makeBattleReport() gives them.
std::vector<PlainTeam> readPlain(const battleEnd_RoleInfo& role) {
    std::vector<PlainTeam> teams;
    for (const auto& troop : role.troopinfo()) {
        const auto& info = troop.teaminfo(0);
        const BaseHero* hero = rowsOf<BaseHero>().find(troop.heroinfo(0).baseheroinfoid() / 100);
        const float growth = *getHeroGrowth(troop.heroinfo(0).baseheroinfoid());
        const auto grow = [&](int increase, int init) {
            // With growth 1, an increase of 2, level 20 and an init of 50, the factor is 1 + 90 ×
            // the rate.
            return 1 + (growth * static_cast<float>(increase * troop.heroinfo(0).level()) + static_cast<float>(init)) *
                           VarMgr::sm_fHeroAdditionRate;
        };
        teams.push_back({rowsOf<Soldier>().find(info.soldiertype()), info.count(),
                         grow(hero->getAtkIncrease(), hero->getAtkInit()),
                         grow(hero->getDfdIncrease(), hero->getDfdInit()), info.teamid()});
    }
    return teams;
}

// The tens digit of the opponent's type chooses the value: 120130 / 10 % 10 is 3, so the defence
// against cavalry counts. 120150 gives 5 and falls to the default.
int getPlainDefence(const Soldier& soldier, const Soldier& against) {
    switch (against.getType() / 10 % 10) {
        case 2:
            return soldier.getDefendMage();
        case 3:
            return soldier.getDefendCavalry();
        case 4:
            return soldier.getDefendArchers();
        default:
            return soldier.getDefendInfantry();
    }
}

// Does nothing until each team has had its turn. Then the fallen are removed and the rest sorted
// by count times population, largest first; the id settles ties, so that the order is fixed.
void startPass(std::vector<PlainTeam>& teams, size_t& turn) {
    if (turn < teams.size()) return;
    std::erase_if(teams, [](const PlainTeam& team) { return team.count == 0; });
    std::sort(teams.begin(), teams.end(), [](const PlainTeam& a, const PlainTeam& b) {
        const int scaleA = a.count * a.soldier->getPopulation();
        const int scaleB = b.count * b.soldier->getPopulation();
        return scaleA != scaleB ? scaleA > scaleB : a.id < b.id;
    });
    turn = 0;
}

std::vector<PlainRound> replayPlain(const battleEnd& report) {
    std::vector<PlainTeam> sides[2] = {readPlain(report.roleinfo(0)), readPlain(report.roleinfo(1))};
    // Starting at the end makes the first startPass() sort both sides.
    size_t turns[2] = {sides[0].size(), sides[1].size()};
    std::vector<PlainRound> rounds;
    while (true) {
        for (int i = 0; i < 2; ++i) startPass(sides[i], turns[i]);
        if (sides[0].empty() || sides[1].empty()) return rounds;
        // These references hold until the next startPass(), the only place that reorders or
        // shortens the vectors.
        PlainTeam& a = sides[0][turns[0]];
        PlainTeam& d = sides[1][turns[1]];
        PlainRound round{{report.roleinfo(0).rolename(), report.roleinfo(1).rolename()}, {a.count, d.count}};
        const double attack = a.soldier->getAttackDamage() * a.count * a.attack;
        const double defence = getPlainDefence(*d.soldier, *a.soldier) * d.count * d.defence;
        // Both losses come from one ratio. If attack is 4 times defence, it is 4^1.5 = 8: of 450
        // soldiers each, the attacker loses 450 / 9 = 50 and the defender 450 × 8 / 9 = 400.
        // Rounding up costs each side at least one soldier a round, so the battle comes to an end.
        const double ratio = std::pow(attack / defence, 1.5);
        a.count = std::max(0, a.count - static_cast<int>(std::ceil(a.count / (1 + ratio))));
        d.count = std::max(0, d.count - static_cast<int>(std::ceil(d.count * ratio / (1 + ratio))));
        round.after[0] = a.count;
        round.after[1] = d.count;
        for (int i = 0; i < 2; ++i) {
            // Starts at the team that has just fought, even if it has fallen, and moves the turn
            // on: at turn 3 of 5 teams it lists 3 and 4, and the turn becomes 4.
            for (size_t k = turns[i]++; k < sides[i].size(); ++k) {
                round.left[i].emplace_back(sides[i][k].soldier->getType(), sides[i][k].count);
            }
        }
        rounds.push_back(std::move(round));
    }
}

void replayPlain(benchmark::State& state) {
    start();
    const battleEnd report = makeBattleReport(kTroopsPerSide);
    for ([[maybe_unused]] auto _ : state) benchmark::DoNotOptimize(replayPlain(report));
}

const Compare kLarge("the replay of a battle of 200 troops a side", 1, replayOurs, replayPlain);

}  // namespace
