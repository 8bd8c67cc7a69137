/*
 * Turns a battle report into the Outcome that the player is shown, and picks its music.
 * getOutcome() counts his own men, then fills in what a victory brings, such as loot, taken places
 * and captives, or what a defeat teaches: its cause, lines and a hint. Helpers such as findYield()
 * and describeGuard() return nothing or an empty text where there is nothing to tell, and that
 * part is left out. Own men and foes both go through countMen(), so that their numbers can be
 * compared. The order within getOutcome() matters, since later steps replace or fill in the place,
 * the name and the feat.
 */
#include "reports/BattleOutcome.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NodeId.h"
#include "base/NumberText.h"
#include "engine/text/Marks.h"
#include "localdb/NodeMgr.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseTech.h"
#include "model/DataModel.h"
#include "model/battle/BattleType.h"
#include "model/battle/GateRaid.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/city/Research.h"
#include "model/city/ResearchCost.h"
#include "model/city/Supply.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/troops/Infirmary.h"
#include "model/world/Neighbours.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/WildHelper.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "protocol/VLProtocol.pb.h"
#include "reports/Loot.h"
#include "reports/ReportTroops.h"
#include "uikit/AudioMgr.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/maps/WildLook.h"
#include "uikit/outcomes/Booty.h"
#include "uikit/outcomes/ReportResult.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/prizes/ResourceIcons.h"

namespace {

// Both are 0 where the foes can't be counted, so no words about foes may be built on a 0.
struct Foes {
    int all = 0;
    int left = 0;
};

struct Men {
    int all;
    int lost;
};

/// Of what the server says as far as it can be.
Men countMen(const ReportTroops& troops, const TroopX& troop, const TeamX& team) {
    // Keeps the sums over many teams within an int: 200 teams of this size make 2'000'000'000,
    // which still fits.
    constexpr int kMost = 10'000'000;
    const int all = std::clamp(team.getOriginCount(), 0, kMost);
    // The lost never exceed the whole, so that those left can't fall below zero: 700 lost of 500
    // become 500, and 0 are left.
    return {all, std::clamp(troops.getLost(troop, team), 0, all)};
}

/// None also where he can't count them.
Foes countFoes(const ReportResult& result, const ReportTroops& troops) {
    Foes foes;
    for (const Ref<TroopX>& troop : troops.getTroops(other(result.getOwnSide()))) {
        // One hidden troop discards the whole count, as a part of it would tell too few foes.
        if (troops.isHidden(*troop)) return {};
        for (const TeamX& team : troop->getTeamArray()) {
            const Men men = countMen(troops, *troop, team);
            foes.all += men.all;
            foes.left += men.all - men.lost;
        }
    }
    return foes;
}

/// The cheapest of his army's technologies.
std::optional<MeritGoal> findMeritGoal(int64_t won) {
    const Building* seminary = CityHelper::getBuildingByType(iTYPE_TOWN_SEMINARY);
    if (won <= 0 || seminary == nullptr) return std::nullopt;
    constexpr int kOfArmy = 2;
    std::optional<MeritGoal> goal;
    for (const int tech : getRoleTechIDArray(kOfArmy)) {
        const std::optional<ResearchCost> cost = getResearchCost(tech);
        const int next = getTechLevel(tech) + 1;
        // Skips what isn't paid in exploit and levels beyond the seminary's: a technology at level
        // 4 goes to 5 and needs a seminary of at least 5.
        if (!cost || cost->type != RsType::Exploit || cost->amount <= 0 || next > seminary->getLevel()) continue;
        if (goal && goal->price <= cost->amount) continue;
        const std::string name = rowsOf<BaseTech>().find(tech)->getTechName() + " " + std::to_string(next);
        goal = MeritGoal{name, cost->amount, getMyRole()->getExploit(), won};
    }
    return goal;
}

bool isWonder(const battleEnd& report) {
    const auto place = static_cast<NodeType>(report.dstnodetype());
    return place == NodeType::SmallWonder || place == NodeType::MiddleWonder;
}

bool isVillage(const battleEnd& report) {
    const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(report.dstnodeid());
    // A lord's city may stand there.
    return place != nullptr && place->nodeType == NodeType::Village && !isAroundCity(getLandId(report.dstnodeid())) &&
           report.walldefendinfo().empty();
}

/// Whoever holds the place from now on for which they fought; 0 for nobody.
int64_t findNewHolder(const battleEnd& report) {
    // One troop that ended as OccupyWon is enough; the first such role counts.
    const auto hasTaken = [](const auto& role) {
        return std::ranges::any_of(role.troopinfo(), [](const auto& troop) {
            return static_cast<BattleType>(troop.battletype()) == BattleType::OccupyWon;
        });
    };
    const auto holder = std::ranges::find_if(report.roleinfo(), hasTaken);
    return holder != report.roleinfo().end() ? holder->roleid() : 0;
}

/// Of a farm or a mine that the player has taken. Where he holds as many as he may, nothing is left of it.
std::optional<TakenLand> findYield(const battleEnd& report) {
    // Asks for the lands he holds now, not only what the report says, so a land given up since
    // yields nothing.
    const auto isIt = [&report](const Ref<WildNode>& wild) { return wild->getNodeId() == report.dstnodeid(); };
    if (std::ranges::none_of(WildHelper::getOccupyWild(*getMyCity()), isIt)) return std::nullopt;
    // The last six digits are split in two: 1'203'005 gives 203 here, and % 1000 gives 5 for the
    // second argument. The digits before them are dropped.
    const int wildId = report.basewildid() % 1'000'000 / 1000;
    const WildProduction yield = calcWildProduction(wildId, report.basewildid() % 1000);
    const int amount = yield.grain + yield.iron;
    if (amount == 0) return std::nullopt;
    return TakenLand{getBattlePlace(wildId, getFieldLook(report)),
                     "+" + std::to_string(amount) + TranslateUI(Text::PerHour),
                     getResourceIcon(yield.grain > 0 ? RsType::Grain : RsType::Iron)};
}

/// A castle that the player has taken, with what its people pay him.
TakenLand describeCastle(const battleEnd& report) {
    const getMapInfo_NodeInfo* seen = findSeenPlace(report.dstnodeid());
    const int coins = seen != nullptr ? getTribute(seen->halllevel()) : 0;
    return {.picture = getFrontOfCity(report, Colours::Foe),
            .gain = coins > 0 ? "+" + num2str(coins) + TranslateUI(Text::PerDay) : "",
            .sign = getResourceIcon(RsType::Coin),
            .nodeId = report.dstnodeid(),
            .isCastle = true};
}

TakenWonder describeWonder(const battleEnd& report, const TroopList& guards) {
    TakenWonder wonder{.nodeId = report.dstnodeid(), .name = report.dstcityname()};
    if (guards.empty()) return wonder;
    wonder.holder = guards.front()->getRoleName();
    wonder.house = guards.front()->getRaceType();
    return wonder;
}

/// The captain had few riders where he slept, and all of them where the player let him come back.
std::string describeSurprise(const battleEnd& report, const TroopX& captain) {
    // getOutcome() asks sleepsCaptain() with the same digits for wasAsleep, so these words and
    // that flag must change together.
    const Text text = sleepsCaptain(report.basewildid() % 1000) ? Text::CaughtAsleep : Text::AmbushBeaten;
    int riders = 0;
    for (const TeamX& team : captain.getTeamArray()) riders += team.getOriginCount();
    return formatStr(TranslateUI(text), riders);
}

/// Who held the gate was promised horses, or that few are injured.
std::string describeGuard(const battleEnd& raid, const Casualties& men) {
    if (!raid.propinfo().empty()) return formatStr(TranslateUI(Text::CatchHorses), raid.propinfo(0).count());
    // Few means less than half: 49 lost of 100 are few, 50 are not, and where nobody fought there
    // are no words either.
    return 2 * men.getLost() < men.getAll() ? TranslateUI(Text::FewInjured) : std::string();
}

/// Of those who serve nobody; 0 for none.
int findLeader(const std::vector<Ref<TroopX>>& troops) {
    const auto isLed = [](const Ref<TroopX>& troop) {
        return troop->getHero() != nullptr && troop->getRoleName().empty();
    };
    const auto found = std::ranges::find_if(troops, isLed);
    return found != troops.end() ? (*found)->getHero()->getBaseHeroId() : 0;
}

}  // namespace

Outcome getOutcome(const battleEnd& report, const ReportResult& result, const ReportTroops& troops) {
    Outcome outcome{.battle = report.battleid(), .hasWon = result.hasWon};
    outcome.land = getFieldLook(report);
    // Needs the land from the line before. A victory at VarnsCamp or over a lord's city replaces
    // this picture later.
    if (report.has_basewildid()) outcome.place = getBattlePlace(report.basewildid() % 1'000'000 / 1000, outcome.land);
    for (const Ref<TroopX>& troop : troops.getTroops(result.getOwnSide())) {
        // Others may fight on the same side, but only his own men and hero are told.
        if (troop->getRoleId() != getMyRoleId()) continue;
        const HeroX* hero = troop->getHero().get();
        // The first hero found is the one told; it stays 0 if none of his troops has one, and the
        // cause of a defeat depends on that.
        if (hero != nullptr && outcome.hero == 0) {
            outcome.hero = hero->getBaseHeroId();
            const BaseHero* kind = findHeroKind(hero->getBaseHeroId());
            if (kind != nullptr) outcome.name = kind->getName();
        }
        for (const TeamX& team : troop->getTeamArray()) {
            const Men men = countMen(troops, *troop, team);
            outcome.men.home += men.all - men.lost;
            // Whoever is lost but not injured has fallen, so home, wounded and fallen together
            // make up all: if 30 of 100 lost count as injured, 70 have fallen.
            outcome.men.wounded += countInjured(men.lost);
            outcome.men.fallen += men.lost - countInjured(men.lost);
            if (SoldierKind{team.getSoldierType()}.grade() < 3)
                outcome.soldiers.push_back(getLooks(troop->getRoleName(), team.getSoldierType(), Colours::Own));
        }
    }
    outcome.isAtOwnGate = isRaidOnGate(report);
    // Must follow the loop, so that his own name replaces the hero's.
    if (outcome.isAtOwnGate) outcome.name = asWritten(getMyRole()->getName());
    if (result.hasWon) {
        // His gate was smashed.
        if (outcome.land == FieldLook::VarnsCamp) outcome.place = "battle/varns_gate_broken.png";
        outcome.loot = getLoot(report, result);
        // A place that somebody else on his side has taken doesn't count as his.
        const bool hasTaken = findNewHolder(report) == getMyRoleId();
        // They stay where they fought; AftermathLayer has no welcome for guards.
        outcome.men.areGuards = hasTaken || outcome.isAtOwnGate;
        if (outcome.isAtOwnGate) outcome.feat = describeGuard(report, outcome.men);
        if (hasTaken && isWonder(report))
            outcome.wonder = describeWonder(report, troops.getTroops(other(result.getOwnSide())));
        if (hasTaken && isVillage(report))
            outcome.conquest = TakenLand{.picture = getBattlePlace(NodeType::Village, report.dstnodeid()),
                                         .gain = WildHelper::getFeatureDesc(report.dstnodeid()),
                                         .nodeId = report.dstnodeid()};
        // isVillage() demands an empty walldefendinfo and this demands a filled one, so the two
        // never compete for the conquest.
        if (hasTaken && NodeType{report.dstnodetype()} == NodeType::City && !report.walldefendinfo().empty())
            outcome.conquest = describeCastle(report);
        if (result.isAttacker && !outcome.conquest) outcome.conquest = findYield(report);
        // Where it is all that they have won.
        const bool isConquest = outcome.conquest || outcome.wonder;
        // Without exploit findMeritGoal() returns nothing, so a single reward of another kind sets
        // no goal.
        if (outcome.loot.size() == 1 && !isConquest) outcome.merit = findMeritGoal(result.exploit);
        // Whoever begins doesn't know yet what they are for.
        if (isConquest && getMyRole()->getLevel() > kLastGuidedLevel) outcome.medals = result.exploit;
        for (const Ref<TroopX>& troop : troops.getTroops(other(result.getOwnSide()))) {
            // Lords go home; whoever serves one stays.
            if (troop->getHero() == nullptr || !troop->getRoleName().empty()) continue;
            outcome.captive = troop->getHero()->getBaseHeroId();
            if (outcome.captive != kVarnsCaptain) continue;
            outcome.feat = describeSurprise(report, *troop);
            outcome.wasAsleep = sleepsCaptain(report.basewildid() % 1000);
        }
    }
    // Set for a lost attack only; after a lost defence it keeps its default.
    if (!result.hasWon && result.isAttacker) outcome.victor = findLeader(troops.getTroops(other(result.getOwnSide())));
    // Counted for both results: a defeat uses it to choose the cause, and tells of few foes left
    // at half or fewer, such as 50 of 100 but not 51.
    const Foes foes = countFoes(result, troops);
    if (result.hasWon && result.isAttacker && NodeType{report.dstnodetype()} == NodeType::City &&
        !report.walldefendinfo().empty()) {
        constexpr int kGuard = 120'150;
        const auto& wall = report.walldefendinfo(0);
        outcome.lord = wall.rolename();
        // The soldier type is made from the race: race 2 gives 120'150 + 2000 = 122'150.
        outcome.defender = getLooks(outcome.lord, kGuard + 1000 * wall.racetype(), Colours::Foe);
        outcome.place = getFrontOfCity(report, Colours::Foe);
        outcome.burns = fightsByForce().contains(report.battleid());
        // Without the test for all > 0 a hidden garrison would pass for beaten to the last man,
        // since it counts as 0 of 0.
        if (foes.all > 0 && foes.left == 0) outcome.feat = formatStr(TranslateUI(Text::FoesBeaten), foes.all);
        if (outcome.conquest) {
            // It is seen with his flag.
            outcome.place.clear();
            outcome.feat = formatStr(TranslateUI(Text::CastleIsYours), asWritten(report.dstcityname()));
        }
    }
    outcome.hasFreed = result.hasWon && result.isAttacker && NodeType{report.dstnodetype()} == NodeType::RebelCamp;
    if (outcome.hasFreed) outcome.feat = TranslateUI(Text::VillageThanks);
    // Only fills a gap: the feats above go first, then goods, and the foes who ran away are told
    // only if describe() gave an empty text.
    if (result.hasWon && result.isAttacker && outcome.feat.empty())
        outcome.feat = Booty{result.grain, result.iron}.describe();
    if (result.hasWon && result.isAttacker && foes.left > 0 && outcome.feat.empty())
        outcome.feat = formatStr(TranslateUI(Text::FoesRanAway), foes.left);
    // From here on it is a defeat: a victory leaves with its cause, lines and hint untouched.
    if (result.hasWon) return outcome;
    if (outcome.isAtOwnGate) {
        int grain = 0;
        int iron = 0;
        for (const auto& raiders : report.roleinfo(0).troopinfo()) {
            grain += raiders.robgrain();
            iron += raiders.robiron();
        }
        outcome.cause = DefeatCause::FewSoldiers;
        outcome.lines.push_back(formatStr(TranslateUI(Text::RaidersTook), grain, iron));
        // No hero helps against twice as many.
    } else if (!outcome.soldiers.empty() && outcome.hero == 0 && foes.all <= 2 * outcome.men.getAll()) {
        // With 100 men and no hero, 200 foes end up here and 201 in the next branch. Foes that
        // couldn't be counted are 0 and end up here too.
        outcome.cause = DefeatCause::NoHero;
        outcome.lines.push_back(TranslateUI(Text::NobodyLedThem));
    } else if (foes.all > outcome.men.getAll()) {
        // If men with a hero weren't outnumbered, the cause keeps its default and no line about it
        // is added.
        outcome.cause = DefeatCause::FewSoldiers;
        outcome.lines.push_back(formatStr(TranslateUI(Text::FoesWereMore), foes.all, outcome.men.getAll()));
    }
    // So near to a victory he tries again. Those who have fallen don't come back.
    if (foes.left > 0 && 2 * foes.left <= foes.all)
        outcome.lines.push_back(formatStr(TranslateUI(Text::FewFoesLeft), foes.left));
    // A defender is told of a loss only if somebody has taken the place; a mere defeat doesn't
    // cost him its bonus.
    if (!result.isAttacker && (isVillage(report) || isWonder(report)) && findNewHolder(report) != 0) {
        const std::string bonus = WildHelper::getFeatureDesc(report.dstnodeid());
        outcome.lines.push_back(formatStr(TranslateUI(Text::LostOf), isWonder(report) ? report.dstcityname() : bonus));
    }
    // Goes before the other hints: where it has something to say, they are left out.
    outcome.hint = tellWhereTheyWait(outcome.men.wounded);
    if (!outcome.hint.empty()) return outcome;
    // At his gate there was nowhere to go. These riders come again.
    if (outcome.isAtOwnGate && isMissionOpen(kStopRiders))
        outcome.hint = formatStr(TranslateUI(Text::WhoHoldsTheGate), kSpearmenNeeded, kArchersNeeded);
    if (!outcome.isAtOwnGate && DataModel::sharedInstance()->getTroopInjured() != nullptr)
        outcome.hint = TranslateUI(Text::AfterDefeat);
    return outcome;
}

void hearOutcome(const Outcome& outcome) {
    AudioMgr& audio = AudioMgr::sharedInstance();
    if (!outcome.hasWon) return audio.musicBattleFailed();
    // A taken wonder has its own music; other conquests sound like any victory.
    outcome.wonder ? audio.musicWonderWon() : audio.musicBattleWin();
}
