/*
 * Works out the rankings of lords, heroes and alliances afresh for each request, without storing
 * them. tellRanking translates the number asked for, lets makeRanking build and sort the full
 * list, finds the lord's own row and copies one page into the reply. Two helpers serve other code
 * as well: getPlace gives a lord's place by strength without building a list, and countSoldiers
 * adds up his army.
 */
#include <algorithm>
#include <map>

#include "model/heroes/Hero.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

using RankRow = getRankInfo::UserRankList;

constexpr int kPage = 20;

enum Type { kPower = 1, kExploit = 2, kHeroes = 3, kAlliances = 4, kArmy = 8, kWealth = 9, kPlunder = 10 };

/// What a client asks for who looks for his own place, and the ranking that it is of.
const std::map<int, int> kOwn{{5, kPower}, {6, kExploit}, {7, kHeroes}, {11, kArmy}, {12, kWealth}, {13, kPlunder}};

int64_t getWorth(const Lord& lord, int type) {
    switch (type) {
        case kExploit:
            return lord.getRole().totalexploit();
        case kArmy:
            return countSoldiers(lord);
        case kWealth:
            return lord.getRole().coin();
        case kPlunder:
            // Nobody counts what was carried off; who plunders has exploit to spend.
            return lord.getRole().exploit();
        default:
            // Serves kPower, and also type numbers that no case knows, which thus rank by
            // strength.
            return lord.getRole().currstrength();
    }
}

void addLordRow(const Lord& lord, int type, std::vector<RankRow>& rows) {
    RankRow& row = rows.emplace_back();
    row.set_id(lord.getId());
    row.set_rolename(lord.getRole().name());
    row.set_alliancename(lord.getRole().alliancename());
    row.set_powertotal(getWorth(lord, type));
}

void addHeroRows(const Lord& lord, std::vector<RankRow>& rows) {
    for (const auto& info : lord.state.getheroesinfo().heroinfo()) {
        // A passing Hero is filled from the saved values only because getCommand works out the
        // worth from them.
        const Ref<Hero> hero = Hero::create();
        hero->setNewId(info.newid());
        hero->setLevel(info.level());
        hero->setInitialGrowth(info.initgrowth());
        RankRow& row = rows.emplace_back();
        row.set_id(info.id());
        row.set_rolename(lord.getRole().name());
        // Hero rows carry numbers in these text fields: a newid of 12305 gives 123 here, and the
        // full 12305 in the next field.
        row.set_heroname(std::to_string(info.newid() / 100));
        row.set_usercount(std::to_string(info.newid()));
        row.set_powertotal(hero->getCommand());
    }
}

void addAllianceRows(World& world, std::vector<RankRow>& rows) {
    for (const auto& league : world.getLeagues()) {
        if (league->isDissolved()) continue;
        RankRow& row = rows.emplace_back();
        row.set_id(league->getId());
        row.set_alliancename(league->getName());
        row.set_usercount(league->getSize());
        row.set_powertotal(getPower(world, *league));
    }
}

std::vector<RankRow> makeRanking(World& world, int type) {
    std::vector<const Lord*> lords;
    for (const auto& lord : world.getLords()) {
        // Lords without a name are left out.
        if (!lord->getRole().name().empty()) lords.push_back(lord.get());
    }
    // Settles ties in advance. The sort by worth below is stable, so of two lords with 500 exploit
    // each the stronger comes first, and one lord's heroes of equal worth keep their order.
    std::ranges::stable_sort(lords, std::greater(), [](const Lord* lord) { return lord->getRole().currstrength(); });
    std::vector<RankRow> rows;
    for (const Lord* lord : lords) {
        if (type == kHeroes) {
            addHeroRows(*lord, rows);
        } else if (type != kAlliances) {
            addLordRow(*lord, type, rows);
        }
    }
    if (type == kAlliances) addAllianceRows(world, rows);
    std::ranges::stable_sort(rows, std::greater(), &RankRow::powertotal);
    // Ranks follow the position, so equal worth still gives different ranks. getPlace differs
    // here, as equals share a place there.
    for (size_t i = 0; i < rows.size(); ++i) rows[i].set_rank(static_cast<int>(i) + 1);
    return rows;
}

/// The operands: the lord, the ranking, and the rank behind which he wants to see more.
int tellRanking(const Ask& ask, getRankInfo& reply) {
    populate(ask.world);
    const int asked = static_cast<int>(ask.number(1));
    const auto own = kOwn.find(asked);
    const int type = own != kOwn.end() ? own->second : asked;
    const std::vector<RankRow> rows = makeRanking(ask.world, type);
    const loginToCp::RoleInfo& role = ask.lord().getRole();
    // Lords are matched by name because hero rows have the hero's id in the id field, while the
    // name is the lord's in both kinds of row. Alliance rows have no lord's name and are matched
    // by the alliance's id.
    const auto* mine = findIn(&rows, [&](const RankRow& row) {
        return type == kAlliances ? row.id() == role.allianceid() : row.rolename() == role.name();
    });
    const int myRank = mine != nullptr ? mine->rank() : 0;
    // For his own place the page that holds it is shown: rank 47 gives 46 / 20 * 20 = 40, so ranks
    // 41 to 60. Rank 0, for a lord who isn't listed, gives the first page. Otherwise the client
    // says how many rows to skip.
    const int first = own != kOwn.end() ? std::max(myRank - 1, 0) / kPage * kPage : static_cast<int>(ask.number(2));
    const int count = static_cast<int>(rows.size());
    // The clamp keeps the index inside the list whatever the client sends; a start behind the last
    // row gives an empty page.
    for (int i = std::clamp(first, 0, count); i < std::min(first + kPage, count); ++i) {
        *reply.add_userranklist() = rows[static_cast<size_t>(i)];
    }
    reply.set_myrank(myRank);
    // The number as it was asked, so 5 is answered with 5 although the rows are those of ranking
    // 1.
    reply.set_ranktype(asked);
    return kDone;
}

}  // namespace

int getPlace(const World& world, const Lord& lord) {
    const int strength = lord.getRole().currstrength();
    // One more than the number of stronger lords: strengths of 900, 700, 700 and 500 give the
    // places 1, 2, 2 and 4.
    return 1 + static_cast<int>(std::ranges::count_if(world.getLords(), [strength](const auto& other) {
               return other->getRole().currstrength() > strength;
           }));
}

int64_t countSoldiers(const Lord& lord) {
    int64_t soldiers = 0;
    // Troops count whatever their type or status, so soldiers on the march are included.
    for (const auto& troop : lord.getLogin().troopinfo()) {
        for (const auto& team : troop.teaminfo()) soldiers += team.quantity();
    }
    return soldiers;
}

void addRankings(World& world) {
    world.on(tellRanking);
}
