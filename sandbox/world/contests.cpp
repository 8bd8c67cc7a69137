/*
 * Runs two weekly contests: the one for the lordship of the lands, and the ranking by power with
 * its rewards. Nothing here runs by the clock; what is due is worked out when a lord asks. For
 * both, the number of a week is kept in the operands of a message saved with the lord, and
 * comparing it with the present number shows whether something new is due. tellLords first brings
 * the lord's saved knowledge up to date and then answers from it. tellWeek and claimWeek share
 * findEarnedBand, so what is shown as open to claim follows the same rule as the claim.
 */
#include <algorithm>
#include <string>

#include "base/NodeType.h"
#include "base/TimeText.h"
#include "model/world/Wonders.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int64_t kWeek = 7 * kMillisOfDay;
constexpr int kLands = 3;

// Weeks begin on Monday; the first day of all was a Thursday.

int64_t getWeekOf(int64_t now) {
    // Adding 3 puts the change of number on Mondays: day 3, a Sunday, gives 6 / 7 = 0, and day 4
    // gives 7 / 7 = 1.
    return (getGameDay(now) + 3) / 7;
}
int64_t getSinceMonday(int64_t now) {
    // The time passed today, and a full day for each weekday gone by: 0 on Monday, 3 on Thursday,
    // 6 on Sunday.
    return now - getStartOfGameDay(now) + (getGameDay(now) + 3) % 7 * kMillisOfDay;
}

// The lords of the lands. They contend from Saturday to Sunday evening; then whoever holds the largest wonder of a land
// is its lord for a week.

constexpr int64_t kContestBegins = 5 * kMillisOfDay + 12 * kHour;
constexpr int64_t kContestEnds = 6 * kMillisOfDay + 20 * kHour;

enum ContestPhase { kAwaited = 0, kRunning = 1, kDecided = 2 };

struct LordsRates {
    int grain;
    int iron;
    int tax;
};
/// From week to week.
constexpr LordsRates kLordsRates[] = {{5, 5, 2}, {8, 4, 3}, {4, 8, 3}, {10, 10, 5}};

/// The alliance that holds the largest wonder of a land; null for nobody.
const League* findVictor(World& world, int land) {
    for (const auto& wonder : getBaseWonderLocArray()) {
        if (wonder->getLand() != land || wonder->getNodeType() != static_cast<int>(NodeType::MiddleWonder)) continue;
        const std::string holder = describeHolder(world, getNodeId(*wonder)).occupyalliance();
        for (const auto& league : world.getLeagues()) {
            // The holder is known by name alone, so a dissolved league must be passed over even if
            // its name fits.
            if (!league->isDissolved() && league->getName() == holder) return league.get();
        }
    }
    return nullptr;
}

// A land without a victor gets no entry, so the list may be shorter than the number of lands and
// has to be read by its map type.
void crownVictors(World& world, getZhuHouInfo& lords) {
    lords.clear_zhuhouinfo();
    for (int land = 1; land <= kLands; ++land) {
        const League* victor = findVictor(world, land);
        if (victor == nullptr) continue;
        // The first of the members is taken for the leader, so this rests on the order of
        // listMembers and on there being at least one member.
        const loginToCp::RoleInfo& leader = listMembers(world, *victor)[0]->getRole();
        auto& lord = *lords.add_zhuhouinfo();
        lord.set_maptype(land);
        lord.set_allianceid(victor->getId());
        lord.set_alliancename(victor->getName());
        lord.set_roleid(leader.id());
        lord.set_rolename(leader.name());
    }
}

/// What holds for a lord is what he was told last; with it is kept after which contest.
void bringUpToDate(World& world, Lord& lord) {
    getZhuHouInfo& known = *lord.state.mutable_getzhuhouinfo();
    // Numbers the contests so that the number changes when one ends. The sum moves the clock on by
    // four hours: Sunday at 19:00 still falls in the old week, while 20:00 becomes the start of
    // Monday and so the next number.
    const int64_t contest = getWeekOf(world.now() + kWeek - kContestEnds);
    const std::string last = known.inputmeta_size() > 0 ? known.inputmeta(0) : "";
    if (last == std::to_string(contest)) return;
    // A lord asked about for the first time has no contest behind him. Only the number is kept,
    // and victors and rates come to him after the next one.
    if (!last.empty()) {
        // Has to run before the new rates are set, so that the time up to now is not reckoned with
        // them.
        grow(lord, world.now());
        crownVictors(world, known);
        // The four sets of rates take turns: contest 10 leaves 2 and gets 4, 8 and 3.
        const LordsRates& rates = kLordsRates[static_cast<size_t>(contest) % std::size(kLordsRates)];
        known.set_grain(rates.grain);
        known.set_iron(rates.iron);
        known.set_tex(rates.tax);
    }
    known.clear_inputmeta();
    known.add_inputmeta(std::to_string(contest));
}

int tellLords(const Ask& ask, getZhuHouInfo& reply) {
    bringUpToDate(ask.world, ask.lord());
    reply = ask.lord().state.getzhuhouinfo();
    reply.clear_inputmeta();
    const int64_t passed = getSinceMonday(ask.world.now());
    if (passed < kContestBegins) {
        reply.set_isopen(kAwaited);
        // This is the time left, not a moment: on Saturday at 10:00 it is two hours.
        reply.set_endtime(kContestBegins - passed);
    } else if (passed < kContestEnds) {
        reply.set_isopen(kRunning);
        reply.set_endtime(kContestEnds - passed);
    } else {
        reply.set_isopen(kDecided);
        reply.set_endtime(0);
    }
    return kDone;
}

// The ranking of the week, by power. From Monday on its rewards can be claimed, once.

struct RankBand {
    // Used for display only; findEarnedBand goes by the last rank.
    int first;
    int last;
    int souls;
    int exploit;
    int prop;
    int count;
    /// A kind of equipment; 0 for none.
    int piece;
};
// Must stay sorted by last rank and without gaps, since the first band whose end is not passed is
// the one that is given.
constexpr RankBand kRankBands[] = {
    {1, 1, 500, 5000, 0, 0, 9},      {2, 2, 300, 3000, 15016, 2, 0}, {3, 3, 200, 2000, 15016, 1, 0},
    {4, 10, 100, 1000, 15015, 2, 0}, {11, 20, 60, 600, 15015, 1, 0}, {21, 50, 30, 300, 15014, 2, 0},
    {51, 100, 20, 200, 15014, 1, 0}, {101, 200, 10, 100, 0, 0, 0},
};

// Lords of equal power share a rank: powers of 900, 700, 700 and 500 give 1, 2, 2 and 4.
int findPowerRank(const World& world, const Lord& lord) {
    const auto isStronger = [&lord](const auto& other) {
        return other->getRole().currstrength() > lord.getRole().currstrength();
    };
    return 1 + static_cast<int>(std::ranges::count_if(world.getLords(), isStronger));
}

/// Null for whoever comes too late in the ranking, or has had it.
const RankBand* findEarnedBand(const World& world, const Lord& lord) {
    const auto& claimed = lord.state.weekrankingaward().inputmeta();
    const bool isClaimed = !claimed.empty() && claimed[0] == std::to_string(getWeekOf(world.now()));
    // Whoever was created this week has to wait until Monday.
    const bool isNew = getWeekOf(lord.getRole().createroletime()) == getWeekOf(world.now());
    if (isClaimed || isNew) return nullptr;
    const int rank = findPowerRank(world, lord);
    // Rank 57 passes over the band ending at 50 and gets the one from 51 to 100. Rank 201 finds
    // none, which becomes null below.
    const auto* band = std::ranges::find_if(kRankBands, [rank](const RankBand& one) { return rank <= one.last; });
    return band != std::end(kRankBands) ? band : nullptr;
}

int tellWeek(const Ask& ask, getWeekRanking& reply) {
    reply.set_nowrankingnum(findPowerRank(ask.world, ask.lord()));
    reply.set_countdowntime(kWeek - getSinceMonday(ask.world.now()));
    reply.set_status(canClaimWeek(ask.world, ask.lord()) ? 1 : 0);
    for (const RankBand& band : kRankBands) {
        auto& row = *reply.add_rankingawardinfo();
        row.set_ranking(std::to_string(band.first) + "-" + std::to_string(band.last));
        row.set_soulpiecenum(band.souls);
        row.set_exploit(band.exploit);
        if (band.count > 0) {
            auto& prop = *row.add_awardprop();
            prop.set_propid(band.prop);
            prop.set_propnum(band.count);
        }
        if (band.piece != 0) {
            auto& piece = *row.add_awardequipment();
            piece.set_baseequipmentid(band.piece);
            piece.set_equipmentnum(1);
        }
    }
    return kDone;
}

int claimWeek(const Ask& ask, weekRankingAward& reply) {
    Lord& lord = ask.lord();
    const RankBand* band = findEarnedBand(ask.world, lord);
    if (band == nullptr) return kUnknown;
    // The number of the week is what findEarnedBand looks for, so from here on a second claim in
    // the same week is refused.
    auto& claimed = *lord.state.mutable_weekrankingaward();
    claimed.clear_inputmeta();
    claimed.add_inputmeta(std::to_string(getWeekOf(ask.world.now())));
    reply.set_soulpiecenum(band->souls);
    reply.set_exploit(band->exploit);
    lord.earn({.exploit = band->exploit, .soul = band->souls});
    if (band->count > 0) {
        auto& prop = *reply.add_awardprop();
        prop.set_propid(band->prop);
        prop.set_propnum(band->count);
        lord.addProps(band->prop, band->count);
    }
    if (band->piece != 0) {
        auto& piece = *lord.getEquipment()->Add();
        // The piece needs an id of its own, apart from the id of its kind, and the reply names
        // both.
        piece.set_id(ask.world.makeId());
        piece.set_baseequipmentid(band->piece);
        reply.set_equipmentid(piece.id());
        reply.set_baseequipmentid(band->piece);
    }
    return kDone;
}

}  // namespace

// Only looks and marks nothing, so it can be asked as often as one likes.
bool canClaimWeek(const World& world, const Lord& lord) {
    return findEarnedBand(world, lord) != nullptr;
}

void addContests(World& world) {
    world.on(tellLords);
    world.on(tellWeek);
    world.on(claimWeek);
}
