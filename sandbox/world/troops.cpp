/*
 * Forms troops from the soldiers at home and regroups those that exist. Both requests bring the
 * soldiers as text, which readMoves turns into moves after checking them against the teams they
 * leave. The handlers make their other checks before the first move, because moves change the
 * lord's data at once and are not taken back. After the moves the leader is set, and at home the
 * troop's stand is worked out from its new teams.
 */
#include <optional>

#include "base/NumberText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "model/ModelTypes.h"
#include "model/troops/Team.h"
#include "model/troops/TroopCounts.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

// Troops of this type count against the lord's limit, and no others can be regrouped.
constexpr int kFormed = 1;
/// Soldiers who leave a team.
struct Move {
    // Points into the lord's own data: a move takes the soldiers straight out of it.
    TroopInfo* from;
    int soldierType;
    int quantity;
};

/// As requests tell them: a team and how many of it, and so on. Nothing when they can't be done.
std::optional<std::vector<Move>> readMoves(const std::string& text, const std::vector<TroopInfo*>& troops) {
    // An empty text is a valid list of no moves. formAnew accepts it, say for a new name or hero,
    // while form refuses it.
    const std::vector<std::string> numbers = text.empty() ? std::vector<std::string>() : splitStr(text, ":");
    std::vector<Move> moves;
    // "7:50:9:20" means 50 from team 7 and 20 from team 9.
    for (size_t i = 0; i + 1 < numbers.size(); i += 2) {
        const int64_t id = string2int64(numbers[i]);
        const int quantity = string2int(numbers[i + 1]);
        for (TroopInfo* troop : troops) {
            const auto* team = findIn(troop->mutable_teaminfo(), [id](const auto& one) { return one.id() == id; });
            if (team == nullptr) continue;
            const int type = team->soldiertype();
            if (quantity <= 0 || quantity > team->quantity() || SoldierKind{type}.isWallDefend()) return {};
            moves.push_back({troop, type, quantity});
        }
    }
    // Finds out what the loop passed over. Of the four numbers above, an unknown team 9 leaves one
    // move, and 1 * 2 isn't 4; an odd number at the end fails in the same way.
    return moves.size() * 2 == numbers.size() ? std::optional(moves) : std::nullopt;
}

/// Those who find no team of their kind make one, which the answer names.
template <class Reply>
void move(World& world, const Move& move, TroopInfo& to, Reply& reply) {
    const int64_t newId = world.makeId();
    // The new id comes back only if addSoldiers had to make a team; otherwise the soldiers joined
    // one with an id of its own.
    if (addSoldiers(to, move.soldierType, move.quantity, newId).id() == newId) {
        auto* info = reply.add_teaminfo();
        info->set_teamid(newId);
        info->set_type(move.soldierType);
    }
    auto* teams = move.from->mutable_teaminfo();
    auto* left = findIn(teams, [&move](const auto& one) { return one.soldiertype() == move.soldierType; });
    left->set_quantity(left->quantity() - move.quantity);
    // Teams with nobody left go, so that later requests can't name them.
    eraseFrom(teams, [](const TeamInfo& team) { return team.quantity() == 0; });
}

auto* findHero(Lord& lord, int64_t id) {
    return findIn(lord.state.mutable_getheroesinfo()->mutable_heroinfo(),
                  [id](const auto& hero) { return hero.id() == id; });
}

/// A hero leads one troop at most, and a troop needs none.
bool canLead(Lord& lord, int64_t heroId, const TroopInfo& troop) {
    const auto* hero = findHero(lord, heroId);
    // 0 stands for no hero. The troop's present leader passes although he is marked as taken;
    // another one must exist and be free.
    return heroId == 0 || heroId == troop.heroid() || (hero != nullptr && !hero->isgroup());
}

void setLeader(Lord& lord, TroopInfo& troop, int64_t heroId) {
    // The former leader is freed first. If he stays the leader, the next line marks him again; the
    // other way round he would end up free.
    if (auto* former = findHero(lord, troop.heroid())) former->set_isgroup(false);
    if (auto* hero = findHero(lord, heroId)) hero->set_isgroup(true);
    troop.set_heroid(heroId);
}

bool isNameFree(const Lord& lord, const std::string& name, const TroopInfo& owner) {
    const auto& troops = lord.getLogin().troopinfo();
    return !name.empty() && std::ranges::none_of(troops, [&](const TroopInfo& troop) {
        // Compared by address, so a troop may keep its own name. The new troop in form isn't on
        // the list yet, so there every troop's name counts.
        return &troop != &owner && troop.name() == name;
    });
}

/// Defenders stand in front of the wall.
void takeStand(TroopInfo& troop) {
    std::vector<Ref<Team>> teams;
    for (const TeamInfo& info : troop.teaminfo()) {
        teams.push_back(Team::create());
        teams.back()->setSoldierType(info.soldiertype());
        teams.back()->setQuantity(info.quantity());
    }
    // Overwrites whatever status the troop had, which is why formAnew calls this only for a troop
    // at home.
    troop.set_status(getTroopCharacter(teams) == TroopCharactor{1} ? kStanding : kInside);
    troop.set_garrisonstatus(troop.status());
}

bool hasPlaceForTroop(const Lord& lord) {
    const BaseRoleCfg* level = rowsOf<BaseRoleCfg>().find(lord.getRole().level());
    const auto& troops = lord.getLogin().troopinfo();
    // The limit includes the troop to come: with a limit of 3 and two formed there is place, with
    // three there is none.
    return level != nullptr && std::ranges::count(troops, kFormed, &TroopInfo::type) < level->getMapTroopMax();
}

/// The operands: the lord, the name, the hero or 0, and the soldiers.
int form(const Ask& ask, groupTroop& reply) {
    Lord& lord = ask.lord();
    TroopInfo& garrison = lord.getGarrison();
    const auto moves = readMoves(ask.text(3), {&garrison});
    TroopInfo troop;
    if (!moves || moves->empty() || !isNameFree(lord, ask.text(1), troop)) return kRefused;
    if (!hasPlaceForTroop(lord) || !canLead(lord, ask.number(2), troop)) return kRefused;
    troop.set_id(ask.world.makeId());
    troop.set_name(ask.text(1));
    troop.set_type(kFormed);
    troop.set_cityid(lord.getCity().id());
    troop.set_supplycityid(lord.getCity().id());
    troop.set_nodeid(lord.getCity().nodeid());
    troop.set_nodename(lord.getCity().name());
    for (const Move& one : *moves) move(ask.world, one, troop, reply);
    setLeader(lord, troop, ask.number(2));
    takeStand(troop);
    reply.set_troopid(troop.id());
    *lord.getLogin().add_troopinfo() = troop;
    return kDone;
}

/// The operands: the lord, the name, the hero or 0, who leaves the troop or those at home, and the troop.
int formAnew(const Ask& ask, regroupTroop& reply) {
    Lord& lord = ask.lord();
    TroopInfo* troop = lord.findTroop(ask.number(4));
    TroopInfo& garrison = lord.getGarrison();
    if (troop == nullptr || troop->type() != kFormed) return kUnknown;
    const auto moves = readMoves(ask.text(3), {&garrison, troop});
    // From kMarching on a troop can't be regrouped, not even renamed.
    if (!moves || troop->status() >= kMarching) return kRefused;
    const bool isAtHome = troop->nodeid() == lord.getCity().nodeid();
    const bool isLeft = std::ranges::any_of(*moves, [troop](const Move& one) { return one.from == troop; });
    // Elsewhere only those come who got up again after its battle.
    if (!isAtHome && (isLeft || ask.number(2) != troop->heroid())) return kRefused;
    if (!isNameFree(lord, ask.text(1), *troop) || !canLead(lord, ask.number(2), *troop)) return kRefused;
    // The source decides the direction: those who leave the troop go home, and those from home
    // join it.
    for (const Move& one : *moves) move(ask.world, one, one.from == troop ? garrison : *troop, reply);
    troop->set_name(ask.text(1));
    setLeader(lord, *troop, ask.number(2));
    if (isAtHome) takeStand(*troop);
    reply.set_troopid(troop->id());
    return kDone;
}

}  // namespace

void addTroops(World& world) {
    world.on(form);
    world.on(formAnew);
}
