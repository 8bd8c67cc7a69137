/*
 * Decides whether and how a troop can be sent to a place, and sends it. openMilitary first asks
 * missTroops what stands in the way and then opens the screen that suits the place. Screens choose
 * a troop and an action with isFree, findObstacle and canMarch. attackFromCard puts its questions
 * before the march, marchFromCard ties the card to the troop's state, and sendOut calls the
 * recruits and gives the order. In a Missing, an empty what means that nothing is missing.
 */
#include "uikit/maps/Sending.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/NodeType.h"
#include "base/Search.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/troops/Recruits.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchHelper.h"
#include "model/world/MarchPlan.h"
#include "model/world/MarchTime.h"
#include "model/world/Marching.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/SetOut.h"
#include "model/world/WildLand.h"
#include "net/Notices.h"
#include "uikit/GameTerms.h"
#include "uikit/MoreMen.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/LeaderPlate.h"
#include "uikit/maps/MapPlaces.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/Sides.h"
#include "uikit/people/NewSoldiers.h"

namespace {

bool hasTroop() {
    return std::ranges::any_of(getMyCity()->getTroopArray(),
                               [](const Ref<Troop>& troop) { return troop->getType() == TroopType::Formed; });
}

/// What the player had begun goes on when he comes back.
void openBuilder(const getMapInfo_NodeInfo& node, Node* popup) {
    const auto goOn = [node, popup] {
        // A mere caution has a what too. So if no troop is ready after the builder is closed,
        // nothing more happens, and the builder doesn't open again and again.
        if (missTroops().what.empty()) openMilitary(node, popup);
    };
    openScreen("TroopGroupLayer", {.in = popup, .covers = true, .closed = {popup, goOn}});
}

bool canGo(const Troop& troop, bool isAroundCity) {
    if (troop.getType() != TroopType::Formed || troop.getTeamArray().empty()) return false;
    // Around the city canSetOut decides, and a troop of nothing but spies is no use. Elsewhere it
    // only has to be at rest.
    return isAroundCity ? canSetOut(troop) && !TroopHelper::isTroopAllSpy(troop) : isAtRest(troop);
}

/// When it is home; 0 while nobody knows.
int64_t findEnd(const Troop& troop, const Marching& march) {
    if (march.getIsGoingHome()) {
        // Where he had stood before he set out he doesn't stay.
        getMapInfo_NodeInfo home;
        home.set_nodeid(getNodeIdOfMyCity());
        // Such a march leads back to where he had stood. If that isn't his own city, the way from
        // there to the city is added to the end of the march.
        const bool isAbroad = !march.getIsBattling() && !isAroundCity(march.getLandId()) &&
                              MarchHelper::getLastPoint(march.getActionPath()) != getCell(home.nodeid());
        return march.getMillisEnd() + (isAbroad ? getMarchMillis(troop, {.node = home}) : 0);
    }
    // Around his city nobody waits before he fights.
    const bool comesBack = march.getActionType() == ActionType::Trial && !march.getIsBattling();
    // The way back takes as long as the way there: who left at 100 and arrives at 160 is home at
    // 220. Other marches that aren't on their way home have no known end.
    return comesBack ? 2 * march.getMillisEnd() - march.getMillisBegin() : 0;
}

/// Whoever is bound to lose hears it before he marches, in the word of the card.
void askToLose(Text verdict, const Callback<>& march) {
    const BMMessageBox* box = BMMessageBox::show({.title = TranslateUI(verdict),
                                                  .emblem = "emblem/swords.png",
                                                  .text = TranslateUI(Text::AskToLose),
                                                  .color = kOnBoard.bad,
                                                  .button = TranslateUI(Text::AttackAnyway),
                                                  .rank = ButtonRank::Grave,
                                                  .ok = {march.owner(), [march] { march(); }}});
    // The button gets the same name as the usual one for setting out, so that whatever looks for
    // that thing finds it here.
    if (box != nullptr) nameThing(*box->getOk(), Thing::SetOut);
}

}  // namespace

std::string Return::describe() const {
    // From the most useful answer to the vaguest: a troop that rests elsewhere must be recalled,
    // and no time is told for it. Then comes the known end, then the earliest possible one, and at
    // last only that it is away.
    if (resting != 0) return formatStr(TranslateUI(Text::RecallFirst), troop);
    const int64_t back = millis != 0 ? millis : earliest;
    if (back == 0) return formatStr(TranslateUI(Text::TroopIsAway), troop);
    // Milliseconds become whole seconds; a time that has already passed shows as 0 rather than
    // negative.
    const int64_t left = std::max<int64_t>(back - getMillisServer(), 0) / 1000;
    return formatStr(TranslateUI(Text::TroopIsBackIn), troop, getDuration(left));
}

Return findReturn(const Troop& troop) {
    // Only a troop that rests away from home and has no march gets its id into resting. With a
    // march, earliest is the end of the march and its record added up, and describe uses it only
    // while millis is 0.
    const bool isResting = isAtRest(troop) && !TroopHelper::isTroopAtHome(troop);
    const Marching* march = MarchHelper::getMarchingByTroopId(troop.getId());
    if (march == nullptr) return {.troop = getLeaderName(troop), .resting = isResting ? troop.getId() : 0};
    return {.troop = getLeaderName(troop),
            .millis = findEnd(troop, *march),
            .earliest = march->getMillisEnd() + march->getMillisRecord()};
}

Return findLastReturn() {
    Return last;
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
        const bool isAway = !TroopHelper::isTroopAtHome(*troop) || !isAtRest(*troop);
        if (troop->getType() != TroopType::Formed || !isAway) continue;
        const Return next = findReturn(*troop);
        // One troop whose return nobody knows leaves the last return unknown, so it is the answer
        // at once. If all are at home, the result stays empty.
        if (next.millis == 0) return next;
        if (next.millis > last.millis) last = next;
    }
    return last;
}

Ref<Hero> findIdleHero() {
    std::vector<Ref<Hero>> heroes = DataModel::sharedInstance()->getHeroArray();
    // The list is a copy, so heroes who already lead a group can be struck from it.
    std::erase_if(heroes, [](const Ref<Hero>& hero) { return hero->getIsGroup(); });
    const auto best = std::ranges::min_element(heroes, strongerLess);
    // With no hero left, or no room for another troop, nobody can be made ready.
    return best != heroes.end() && TroopHelper::hasPlaceForTroop() ? *best : nullptr;
}

Missing missMenFor(const Ref<Hero>& hero, const std::string& what) {
    // Without a hero, or without a way to train more, only the plain reason is told, with no
    // button.
    const Callback<> train = hero != nullptr ? getWay(trainMore()) : Callback<>();
    if (!train) return {.what = what};
    const auto trainForHim = [hero, train] {
        // The hero is noted before the training opens.
        trainFor(*hero);
        train();
    };
    return {.what = what,
            .why = formatStr(TranslateUI(Text::HeroOnlyLacksSoldiers), getHeroName(hero->getNewId())),
            .way = {getPopupLayer(), trainForHim},
            .deed = TranslateUI(Text::TrainForHero)};
}

Missing missLevelFor(const getMapInfo_NodeInfo& place) {
    constexpr int kOreLevel = 40;
    // Only this kind of place asks for a level: a lord of level 39 is told so, one of level 40
    // gets an empty answer.
    if (NodeType{place.nodetype()} != NodeType::Diamond || getMyRole()->getLevel() >= kOreLevel) return {};
    return {.what = formatStr(TranslateUI(Text::NeedsLordLevel), kOreLevel),
            .why = TranslateUI(Text::OresNeedLordLevel)};
}

Missing missTroops(bool isAroundCity) {
    const City* city = getMyCity();
    if (city == nullptr) return {};
    const auto isReady = [isAroundCity](const Ref<Troop>& troop) { return canGo(*troop, isAroundCity); };
    // One troop that can go is enough; all that follows looks for the best advice when there is
    // none.
    if (std::ranges::any_of(city->getTroopArray(), isReady)) return {};
    // Whoever would go is the one who is waited for, unless those at home are more.
    const Ref<Troop> best = getStrongestTroop();
    // With 500 soldiers at home and a strongest troop of 400, forming a new one is the advice; at
    // 400 against 400 the troop is waited for. Without any troop a single soldier at home is
    // enough. It is only a caution, so openMilitary leads on to the builder.
    if (TroopHelper::hasPlaceForTroop() && countSoldiers(countGuards()) > (best != nullptr ? countSoldiers(*best) : 0))
        return {.what = TranslateUI(Text::FormTroopFirst), .hasAnswer = true, .isCaution = true};
    if (best == nullptr)
        return getMissing(TranslateUI(Text::NoSoldiers), {Errand::TrainSoldiers, Text::GuideTrainFirst});
    const Return first = findReturn(*best);
    // It is on a march, so there is nothing to recall. Perhaps an idle hero can be given soldiers
    // meanwhile.
    if (first.resting == 0) return missMenFor(findIdleHero(), first.describe());
    // Keeps the id and looks the troop up only when the player goes there.
    const auto showIt = [id = first.resting] {
        openScreen("TroopMainLayer", Ref<Troop>(TroopHelper::getTroopById(id)),
                   {.slide = ExitDirection::Down, .covers = true});
    };
    return {.what = first.describe(), .way = {getPopupLayer(), showIt}, .goesAtOnce = true};
}

bool endsProtection() {
    const RoleInfoMgr& role = *RoleInfoMgr::sharedInstance();
    // After a move nobody can attack anyway.
    return !role.isNewbieProtectTimeOut() && role.isMoveCityProtectTimeOut();
}

void askToEndProtection(const Callback<>& goOn) {
    // Whoever has nothing to lose isn't asked and goes on at once.
    if (!endsProtection()) return void(goOn());
    const int64_t left = (getMyCity()->getNewbieProtectEndTime() - getMillisServer()) / 1000;
    BMMessageBox::show({.title = TranslateUI(Text::ProtectedFor) + " " + getDuration(left),
                        .emblem = "emblem/shield.png",
                        .text = TranslateUI(Text::AskBeforeProtectionEnds),
                        .button = TranslateUI(Text::Military),
                        .ok = {goOn.owner(), [goOn] { goOn(); }}});
}

void openMilitary(const getMapInfo_NodeInfo& node, Node* popup) {
    const Missing missing = missTroops(NodeType{node.nodetype()} == NodeType::Wild);
    // The order matters: what really stands in the way is told first. After that only a caution
    // can be left, and it leads to the builder, at once if there is a formed troop and after a
    // question if there is none.
    if (!missing.what.empty() && !missing.isCaution) return tell(missing);
    if (!missing.what.empty() && hasTroop()) return openBuilder(node, popup);
    if (!hasTroop()) {
        BMMessageBox::show(
            {.text = TranslateUI(Text::AskBuildTroop), .ok = {popup, [node, popup] { openBuilder(node, popup); }}});
    } else if (NodeType{node.nodetype()} == NodeType::Wild) {
        openScreen("SelectTroopLayer", MarchPlan{node, ActionType::Trial, ActionMode::Force, true},
                   {.in = popup, .covers = true});
    } else if (isHeldByPlayer(node)) {
        // There he has nobody to fight.
        openScreen("SelectTroopLayer", MarchPlan{node, ActionType::Garrison}, {.in = popup, .covers = true});
    } else {
        askToEndProtection(
            {popup, [node, popup] { openScreen("MilitaryInfoLayer", node, {.in = popup, .covers = true}); }});
    }
}

ActionType getUsualAction(const getMapInfo_NodeInfo& place) {
    const auto isFriendly = [](FlagType side) { return side == FlagType::Blue || side == FlagType::Green; };
    switch (NodeType{place.nodetype()}) {
        case NodeType::City:
            if (isFriendly(getOwnersSide(place))) return ActionType::Garrison;
            // A strange city is scouted first; once there is a report on it, or without scouts, it
            // is robbed.
            return TroopHelper::hasScouts() && findScoutReport(place.nodeid()) == nullptr ? ActionType::Scout
                                                                                          : ActionType::Rob;
        case NodeType::RebelCamp:
        case NodeType::WorldBoss:
            return ActionType::Attack;
        case NodeType::SmallWonder:
        case NodeType::MiddleWonder:
            // Nobody else gets there without a village beside it.
            if (!isAnybodyBy(place.nodeid()) && TroopHelper::hasScouts()) return ActionType::Scout;
            [[fallthrough]];
        default:
            // A place held by a friend is garrisoned; one that is free or held by a stranger is to
            // be occupied.
            return !place.occupyname().empty() && isFriendly(getHoldersSide(place)) ? ActionType::Garrison
                                                                                    : ActionType::Occupy;
    }
}

bool beginsAtHome(const MarchPlan& plan) {
    return plan.isWild || plan.action == ActionType::Rob;
}

bool isFree(const Troop& troop, const MarchPlan& plan) {
    // Tells only whether the troop itself is at hand for this plan; what the rules of the place
    // forbid is left to findObstacle, and canMarch needs both.
    if (troop.getType() != TroopType::Formed || !isAtRest(troop)) return false;
    // He can't march to where he already stands, nor leave a place where a battle is going on.
    if (troop.getNodeId() == plan.node.nodeid() || MarchHelper::isNodeBattling(troop.getNodeId())) return false;
    if (plan.action == ActionType::Scout && !TroopHelper::isTroopAllSpy(troop)) return false;
    return !beginsAtHome(plan) || TroopHelper::isTroopAtHome(troop);
}

Text findObstacle(const Troop& troop, const MarchPlan& plan) {
    // The first reason found is the one that is told: the make-up of the troop, then the time
    // after a move, then the route. Text::None means that he can go.
    if (plan.action == ActionType::Occupy && TroopHelper::isTroopContainsSpy(troop)) return Text::SpiesCantOccupy;
    if (plan.action == ActionType::Rob && TroopHelper::isTroopContainsSiege(troop)) return Text::SiegeEnginesCantRob;
    // Around his city a lord can fight at any time.
    if (!plan.isWild && !RoleInfoMgr::sharedInstance()->isMoveCityProtectTimeOut()) return Text::CantAttackAfterMove;
    return findRouteObstacle(plan.node.nodetype(), plan.action, troop.getNodeId(), plan.node.nodeid());
}

std::optional<MarchPlan> planWayToVillage(const Troop& troop, const MarchPlan& plan) {
    // Helps against this one obstacle only: a troop that can't take a village by a wonder from
    // where it stands may first garrison the player's own place there. Without such a place there
    // is no detour.
    if (findObstacle(troop, plan) != Text::OccupyVillageByWonder) return std::nullopt;
    const int village = findOwnPlaceBy(plan.node.nodeid());
    if (village == 0) return std::nullopt;
    MarchPlan way{.action = ActionType::Garrison};
    // The node is put together here from its id, its kind and the player as its holder; its other
    // fields stay unset.
    way.node.set_nodeid(village);
    way.node.set_nodetype(static_cast<int>(NodeType::Village));
    way.node.set_occupyname(getMyRole()->getName());
    return way;
}

bool canMarch(const Troop& troop, const MarchPlan& plan) {
    return isFree(troop, plan) && findObstacle(troop, plan) == Text::None;
}

void sendOut(Node* screen, const Troop& troop, const MarchPlan& plan, const Callback<>& close) {
    constexpr int kTroopIsBusy = 19000;
    const City& city = *getMyCity();
    // Concerns only troops that stand in the city itself; those elsewhere can still leave while it
    // is attacked.
    if (troop.getNodeId() == city.getNodeId() && MarchHelper::isCityStatusBattling(city))
        return showWarning(TranslateUI(Text::TroopCantLeaveUnderAttack));
    rememberLeader(troop);
    const auto answered = [close](int status) {
        // A busy troop only brings a warning, and the card stays open. After success or a lost
        // answer nothing is done here, because marchFromCard closes the card once the troop is
        // seen marching. Any other refusal closes it and is then explained.
        if (status == kTroopIsBusy) return showWarning(TranslateUI(Text::TroopCantSetOut));
        if (status == iSUCCESS || status == kUnanswered) return;
        close();
        alertRespInfo(status);
    };
    // Whoever is refused stays at home.
    const auto march = [=, goer = Ref<const Troop>(&troop)](int status) {
        if (status != kUnanswered) setOut(*goer, plan, {screen, answered});
    };
    callRecruits(troop, plan.action == ActionType::Rob, {screen, march});
}

void marchFromCard(Node* card, const Ref<const Troop>& troop, const MarchPlan& plan) {
    const Callback<> close{card, [card] { closeScreen(card); }};
    // Even if the answer is lost.
    unobserve(card, "event_refresh_troops");
    observe(card, "event_refresh_troops", [troop, close] {
        if (troop->getStatus() == TroopStatus::Marching) close();
    });
    // The observer is in place before anything is sent, so it can't miss the refresh that the
    // march brings.
    useLaidOut(card, plan.node.nodeid(), {card, [=] { sendOut(card, *troop, plan, close); }});
}

void attackFromCard(Node* card, const Ref<const Troop>& troop, const MarchPlan& plan, const Opponent& foe) {
    const Callback<> march{card, [=] { marchFromCard(card, troop, plan); }};
    // Judged with what is taken along to this place, and before any question is asked, so the word
    // in askToLose is the one that belonged to the card when he pressed the button.
    const OddsBar::Verdict verdict = OddsBar::judge(*troop, foe, getTakenAlong(plan.node.nodeid()));
    const bool isLost = verdict.getRank() == ButtonRank::Grave;
    const Callback<> fight{card, [=] { isLost ? askToLose(verdict.word, march) : void(march()); }};
    // Up to two questions, one after the other: whether his protection may end, then whether he
    // marches in spite of a sure defeat. Fights around the city skip the first. Each goes on only
    // if he agrees, and the march comes last.
    plan.isWild ? void(fight()) : askToEndProtection(fight);
}
