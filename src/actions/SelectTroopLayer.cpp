/*
 * Finds the troop for a march, by itself where it can and through a list where the player should
 * decide. create gathers the free troops, lets findBest pick one and goes straight to
 * SelectBuffLayer; the list comes up when the pick can't go or when the men at home would do
 * better. In the list, refresh builds one vector with the ready troops first and those on their
 * way home behind them, and m_uReady marks the border. Rows, taps and buttons all rest on that
 * order and on m_pChosen. The way on leads through callNextStep, from the button as well as from a
 * troop that was just formed.
 */
#include "actions/SelectTroopLayer.h"

#include "actions/MarchGoal.h"
#include "actions/SelectBuffLayer.h"
#include "base/BMClock.h"
#include "base/Format.h"
#include "base/NodeType.h"
#include "base/NumberText.h"
#include "base/ToInt.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Records.h"
#include "model/heroes/Hero.h"
#include "model/troops/Recruits.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchHelper.h"
#include "model/world/MarchTime.h"
#include "model/world/Marching.h"
#include "model/world/WildNode.h"
#include "net/Notices.h"
#include "uikit/BuildingStage.h"
#include "uikit/GameTerms.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowList.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/NewTroop.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/Sending.h"
#include "uikit/maps/Sides.h"
#include "uikit/maps/WildLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/TroopRow.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Of a row: how the troop would do, up to its right edge.
constexpr Point kOdds{0.975f, 0.76f};
constexpr float kOddsLetters = 26;
// Shares of the row: the load stands below the odds, at the same right edge, and is fitted into a
// quarter of the width.
constexpr float kCarryY = 0.6f;
constexpr float kCarryWidth = 0.25f;
constexpr float kVillageWidth = 0.72f;
/// Of the board: beside the way on, which stays in its middle.
constexpr float kFormX = 0.19f;
constexpr float kIdleLetters = 22;
constexpr uint8_t kAwayMist = 120;
constexpr float kAwayLetters = 36;

/// Why nobody goes: one that stands elsewhere may have to be called home first.
Missing missAnybody(const MarchPlan& plan) {
    // A plan that begins at home asks missTroops first. Its answer stands if it goesAtOnce, and
    // otherwise the general words take its place.
    const Missing missing = beginsAtHome(plan) ? missTroops(true) : Missing{};
    return missing.goesAtOnce ? missing : Missing{TranslateUI(Text::NoTroopForOrder)};
}

/// It could go if it were at home, and is on its way there.
bool isAway(const Troop& troop, const MarchPlan& plan) {
    // A troop without a march, or one that isn't going home, doesn't count. For scouting it must
    // also be made up of spies alone.
    const Marching* march = MarchHelper::getMarchingByTroopId(troop.getId());
    const bool isFit = plan.action != ActionType::Scout || TroopHelper::isTroopAllSpy(troop);
    return march != nullptr && march->getIsGoingHome() && isFit;
}

/// What is waiting there; for a garrison it is the camp that they set out from.
std::string getScene(const MarchPlan& plan) {
    // The wild goal is asked for first, so that its own scene wins over whatever the order below
    // would give.
    if (const WildNode* wild = findWildGoal(plan)) return inSeason(getWildScene(wild->getWildId()));
    if (plan.isWild || plan.action == ActionType::Garrison) return "";
    switch (NodeType{plan.node.nodetype()}) {
        case NodeType::RebelCamp:
            return "rebels";
        case NodeType::Village:
            return "houses";
        default:
            return getSceneBefore(plan.action == ActionType::Scout ? "lookout" : "siege", getOwnersSide(plan.node));
    }
}

std::vector<Ref<Troop>> findReady(const MarchPlan& plan) {
    auto ready = collect(getMyCity()->getTroopArray(), [&plan](const Troop& troop) { return isFree(troop, plan); });
    // The order matters later, since findBest takes the first troop that passes a test. Both steps
    // are stable: equals keep the city's order, and the two groups made below each keep the order
    // from here.
    std::ranges::stable_sort(ready, attTroopLess);
    // Whoever guards a place stays there if somebody else can go.
    std::ranges::stable_partition(ready, [](const Ref<Troop>& troop) { return !isLastThere(*troop); });
    return ready;
}

/// Whom the player finds chosen; null when nobody can go.
Ref<Troop> findBest(const MarchPlan& plan, std::span<const Ref<Troop>> ready) {
    // Nobody shall send a few scouts into a fight because he taps on.
    const Ref<Troop> strongest = plan.action != ActionType::Scout ? getStrongestTroop() : nullptr;
    // For scouting this lets each troop through, and the obstacle test in isFit is left to sort
    // them out.
    const auto fights = [&plan](const Ref<Troop>& troop) {
        return plan.action == ActionType::Scout || !TroopHelper::isTroopAllSpy(*troop);
    };
    const auto isFit = [&](const Ref<Troop>& troop) {
        return fights(troop) && findObstacle(*troop, plan) == Text::None;
    };
    const std::optional<Opponent> foe = findOpponent(plan);
    // Without a known opponent nobody wins, so the searches for a winner below find none. Null has
    // to be let in, because goer is asked before he is looked up among the ready.
    const auto wins = [&foe](const Ref<Troop>& troop) {
        return foe && troop != nullptr && foe->foresee(*troop, getTakenAlong()).isWon();
    };
    // The place's card has named him already.
    const Ref<Troop> goer = isAttack(plan) ? findGoer(plan) : nullptr;
    // With a foe in sight the goer must win, unless he is the very one that findChosen gives for
    // this place; then he goes even into a defeat.
    const bool isNamed = !foe || wins(goer) || goer == findChosen(plan.node.nodeid());
    // The count has to come first: a null goer isn't among the ready, and isFit would dereference
    // him.
    if (std::ranges::count(ready, goer) > 0 && isFit(goer) && isNamed) return goer;
    // The strongest is passed over here while he is the last one at a place he guards. The
    // searches below may still come to him, but he stands at the end of the list.
    const bool isUsual = std::ranges::count(ready, strongest) > 0 && isFit(strongest) && !isLastThere(*strongest);
    if (isUsual && (!foe || wins(strongest))) return strongest;
    const auto winner =
        std::ranges::find_if(ready, [&](const Ref<Troop>& troop) { return isFit(troop) && wins(troop); });
    if (winner != ready.end()) return *winner;
    // Rather than lose there, a stronger one joins them in the village before.
    const auto joins = std::ranges::find_if(
        ready, [&](const Ref<Troop>& troop) { return fights(troop) && planWayToVillage(*troop, plan) && wins(troop); });
    if (joins != ready.end()) return *joins;
    // Nobody wins, neither directly nor by way of the village, so the strongest goes after all.
    if (isUsual) return strongest;
    const auto fit = std::ranges::find_if(ready, isFit);
    if (fit != ready.end()) return *fit;
    // Obstacles no longer count here, so the result may be a troop that can't go. Whoever calls
    // this has to ask findObstacle again, as create and showNext do.
    const auto fighter = std::ranges::find_if(ready, fights);
    return fighter != ready.end() ? *fighter : nullptr;
}

/// A hero who leads nobody could go with a troop of his own.
bool hasOneMoreLeader(const MarchPlan& plan) {
    // There must be room for one more troop and a hero whose getIsGroup is false. Scouting gives
    // false whatever the heroes, so a new troop isn't offered for it.
    return plan.action != ActionType::Scout && TroopHelper::hasPlaceForTroop() &&
           std::ranges::any_of(DataModel::sharedInstance()->getHeroArray(),
                               [](const Ref<Hero>& hero) { return !hero->getIsGroup(); });
}

/// Whether the men at home would fight better than this troop, as far as the player knows his foes.
bool wouldDoBetter(const Troop& next, const Troop& best, const MarchPlan& plan) {
    const std::optional<Opponent> foe = findOpponent(plan);
    // A forecast says little if more foes may be hidden, so the number of soldiers decides. Equal
    // numbers give false, and the troop in hand stays.
    if (!foe || foe->mayHideMore()) return countSoldiers(next) > countSoldiers(best);
    // Pairs compare their first member first: a narrow win (true, false) beats (false, true), and
    // the second member decides when both win or both lose. Equal ranks give false.
    const auto rank = [&foe](const Troop& troop) {
        const Forecast forecast = foe->foresee(troop, getTakenAlong());
        return std::pair(forecast.isWon(), forecast.isGood());
    };
    return rank(next) > rank(best);
}

// A mark for takeNewTroop, which takes a troop with a higher id for a new one. It is 0 while there
// are no troops, so that the very first one counts as new too.
int64_t findNewestTroop() {
    int64_t newest = 0;
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) newest = std::max(newest, troop->getId());
    return newest;
}

}  // namespace

Ref<Troop> SelectTroopLayer::findBest(const MarchPlan& plan) {
    // The leading colons are needed: without them the name would mean this method itself and not
    // the function above.
    return ::findBest(plan, findReady(plan));
}

Ref<Layer> SelectTroopLayer::create(const MarchPlan& plan) {
    const std::vector<Ref<Troop>> ready = findReady(plan);
    const Ref<Troop> best = ::findBest(plan, ready);
    // findBest may fall back on somebody with an obstacle, so null isn't the one case in which the
    // list is needed.
    if (best == nullptr || findObstacle(*best, plan) != Text::None) return createList(plan);
    const bool isThereChoice = hasOneMoreLeader(plan);
    const Ref<Troop> next = isThereChoice ? findNewTroop() : nullptr;
    if (next != nullptr && wouldDoBetter(*next, *best, plan)) return createList(plan);
    // The last step gets a way back to the list when there is somebody else to find in it: a
    // second ready troop, or a hero who could lead a new one.
    return SelectBuffLayer::create(best, plan, isThereChoice || ready.size() > 1 ? &createList : nullptr);
}

bool SelectTroopLayer::init(const MarchPlan& plan) {
    if (!Layer::init()) return false;
    setTag(iTAG_SELECT_TROOP);
    // Has to be set before the list is built and refresh runs, since both read it.
    m_oPlan = plan;
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::ChooseTroop), .help = Text::HelpOnChoosingTroop});
    // What they are chosen for is read first.
    m_pList = RowList::addTo(
        page.board,
        {.columns = {{getOrderText(plan), 0.5f}},
         .fill = {this, &SelectTroopLayer::fillRow},
         .touched = {this, &SelectTroopLayer::callTroop},
         .picture = kTroopRow,
         .below = 0.1f,
         .nothing = {.text = missAnybody(plan).what, .emblem = "emblem/swords.png", .vista = getScene(plan)}});
    m_pNext = uiAddButton(page.board, TranslateUI(Text::NextStep), 0.5f, 0.05f, {this, &SelectTroopLayer::callNextStep},
                          ButtonSize::LL, ButtonRank::Main);
    nameThing(*m_pNext, Thing::ChooseTroop);
    m_pForm = uiAddButton(page.board, TranslateUI(Text::NewTroop), kFormX, 0.05f, {this, &SelectTroopLayer::callForm},
                          ButtonSize::LL);
    m_pIdle = m_pForm->add(NamePlate::create("", {.size = kIdleLetters}), {.at = m_pForm->at(0.5f, 1.2f), .z = 1});
    // Comes after the list, both buttons and the plate are there, because it fills or changes all
    // of them.
    refresh();
    schedule({this, &SelectTroopLayer::countDown}, {.every = 1});
    observe(this, "event_refresh_troops", &SelectTroopLayer::refresh);
    observe(this, "event_refresh_event_hint", &SelectTroopLayer::refresh);
    return true;
}

void SelectTroopLayer::refresh() {
    // Until he chooses, whoever comes home may be the better one.
    const int64_t chosen = m_bHasChosen && m_pChosen != nullptr ? m_pChosen->getId() : 0;
    m_vecTroops = findReady(m_oPlan);
    // Counted before the others are added behind; getReady hands out just this many from the
    // front.
    m_uReady = m_vecTroops.size();
    const auto away = collect(getMyCity()->getTroopArray(), [this](const Troop& one) { return isAway(one, m_oPlan); });
    m_vecTroops.insert(m_vecTroops.end(), away.begin(), away.end());
    // fillAwayRow enters its plates anew when the list is reloaded, so the old entries go first.
    m_vecReturns.clear();
    // Taken after the insert, which may move the vector's memory and would leave an earlier span
    // pointing at the old one.
    const std::span ready = getReady();
    // The chosen one is sought by id, with 0 for no choice. If he can't go any more, findBest
    // picks again.
    const auto found = std::ranges::find(ready, chosen, [](const Ref<Troop>& troop) { return troop->getId(); });
    m_pChosen = found != ready.end() ? *found : ::findBest(m_oPlan, ready);
    // Whoever comes home doesn't push him out of sight.
    std::ranges::stable_partition(m_vecTroops, [this](const Ref<Troop>& troop) { return troop == m_pChosen; });
    m_pList->reload(static_cast<int>(m_vecTroops.size()));
    showNext();
}

void SelectTroopLayer::showNext() {
    const int idle = countSoldiers(countGuards());
    m_pForm->setVisible(hasOneMoreLeader(m_oPlan));
    m_pIdle->setText(formatStr(TranslateUI(Text::MenAtHome), idle));
    const Ref<Troop> next = hasOneMoreLeader(m_oPlan) ? findNewTroop() : nullptr;
    const std::optional<Opponent> foe = findOpponent(m_oPlan);
    if (next != nullptr && foe) OddsBar::judge(*next, *foe, getTakenAlong()).mark(*m_pIdle);
    // The new troop is put forward until the player taps a row; from then on his choice keeps the
    // main button.
    const bool isBetterNew =
        !m_bHasChosen && next != nullptr && m_pChosen != nullptr && wouldDoBetter(*next, *m_pChosen, m_oPlan);
    // The two ranks are swapped together, so that one of the two buttons is the main one at a
    // time.
    setRank(m_pForm, isBetterNew ? ButtonRank::Main : ButtonRank::Act, ButtonSize::LL);
    setRank(m_pNext, isBetterNew ? ButtonRank::Act : ButtonRank::Main, ButtonSize::LL);
    setUsable(m_pNext, m_pChosen != nullptr);
    const bool goesToVillage = m_pChosen != nullptr && planWayToVillage(*m_pChosen, m_oPlan);
    setCaption(m_pNext, TranslateUI(goesToVillage ? Text::SendToVillage : Text::NextStep));
    // Pale, but still usable: a tap leads to callNextStep, which says what stands in the way. If
    // the troop can go by the village first, the obstacle on the direct way doesn't matter.
    if (m_pChosen != nullptr) setPale(*m_pNext, !goesToVillage && findObstacle(*m_pChosen, m_oPlan) != Text::None);
    if (m_pChosen == nullptr) refuse(*m_pNext, missAnybody(m_oPlan));
}

void SelectTroopLayer::countDown() {
    for (const auto& [plate, millis] : m_vecReturns) {
        // Whole seconds, rounded down: 61,500 ms give 61. A march whose end has passed stays at 0
        // until refresh takes the row away.
        const int64_t left = std::max<int64_t>((millis - getMillisServer()) / 1000, 0);
        // Plates are held weakly, because the list may have dropped a row since its entry was
        // made.
        if (plate != nullptr) plate->setText(formatStr(TranslateUI(Text::HomeIn), getDuration(left)));
    }
}

void SelectTroopLayer::fillAwayRow(TableCell* row, const Troop& troop) {
    const Marching* march = MarchHelper::getMarchingByTroopId(troop.getId());
    uiAddTroop(row, troop.getName(), *withRecruits(troop));
    row->add(ColorLayer::create(paper(kAwayMist), row->getContentSize()), {.z = 3});
    NamePlate* plate = row->add(NamePlate::create("", {.size = kAwayLetters}), {.at = row->at(0.5f, 0.55f), .z = 4});
    // A row can be filled again after its march has ended, as callTroop reloads without a refresh.
    // The end is then 0, which countDown shows as no time left.
    m_vecReturns.push_back({plate, march != nullptr ? march->getMillisEnd() : 0});
    // Sets the words at once; the plate was made empty and would stay so until the next tick.
    countDown();
}

void SelectTroopLayer::fillRow(TableCell* row, int index) {
    const Ref<Troop>& troop = m_vecTroops[static_cast<size_t>(index)];
    if (static_cast<size_t>(index) >= m_uReady) return fillAwayRow(row, *troop);
    uiAddOwnTroop(row, *withRecruits(*troop), troop == m_pChosen, getDuration(getMarchMillis(*troop, m_oPlan) / 1000));
    if (m_oPlan.action == ActionType::Rob) {
        const std::string carry =
            TranslateUI(Text::TroopCarry) + " " + res2str(TroopHelper::getCarry(*withRecruits(*troop)));
        row->add(NamePlate::create(carry, {.size = kOddsLetters}),
                 {.at = row->at(kOdds.x, kCarryY), .z = 3, .anchor = {1, 0.5f}})
            ->fit(kCarryWidth * row->getWidth());
    }
    const std::optional<Opponent> foe = findOpponent(m_oPlan);
    // Gives back the plate, so that long words can be fitted and a verdict can mark it.
    const auto addOdds = [row](const std::string& words) {
        return row->add(NamePlate::create(words, {.size = kOddsLetters}),
                        {.at = row->at(kOdds.x, kOdds.y), .z = 3, .anchor = {1, 0.5f}});
    };
    // Comes before the obstacle test, which asks about the direct way and would leave the row
    // without a word.
    if (planWayToVillage(*troop, m_oPlan)) {
        addOdds(formatStr(TranslateUI(Text::FirstToVillage), troop->getName()))->fit(kVillageWidth * row->getWidth());
        return;
    }
    // Nobody wins where he can't go.
    if (findObstacle(*troop, m_oPlan) != Text::None) return;
    if (needsScouts(m_oPlan)) addOdds(TranslateUI(Text::OddsUnknown));
    if (!foe) return;
    const OddsBar::Verdict verdict = OddsBar::judge(*troop, *foe, getTakenAlong());
    verdict.mark(*addOdds(TranslateUI(verdict.word)));
}

// Rows from m_uReady on are still away and ignore the tap. The order stays as it is, so that
// nothing jumps under the finger; the next refresh brings the chosen one to the top.
void SelectTroopLayer::callTroop(int index) {
    if (static_cast<size_t>(index) >= m_uReady) return;
    m_pChosen = m_vecTroops[static_cast<size_t>(index)];
    m_bHasChosen = true;
    m_pList->reload(m_pList->getCount());
    showNext();
}

// Needs a chosen troop. A way by the village takes the place of the plan and of its obstacle, so
// the obstacle is asked for when there is no such way.
void SelectTroopLayer::callNextStep() {
    const std::optional<MarchPlan> toVillage = planWayToVillage(*m_pChosen, m_oPlan);
    const Text obstacle = toVillage ? Text::None : findObstacle(*m_pChosen, m_oPlan);
    if (obstacle != Text::None) return showWarning(TranslateUI(obstacle));
    // No list maker is handed on, since this list is the page that the next one covers.
    openScreen(SelectBuffLayer::create(m_pChosen, toVillage.value_or(m_oPlan)), {.in = this, .covers = true});
}

void SelectTroopLayer::callForm() {
    // Those whom he trains now are for whoever lacks them.
    if (countGuards().empty()) return tell(missMenFor(findIdleHero(), TranslateUI(Text::NoSoldiersAtHome)));
    // The highest id is read now, before the other screen opens, and kept until it closes. Read
    // afterwards, it would already include the new troop.
    const auto formed = [this, newest = findNewestTroop()] { takeNewTroop(newest); };
    openScreen("TroopGroupLayer", {.in = this, .covers = true, .closed = {this, formed}});
}

// Runs when the forming screen closes, whether or not a troop came of it. On equal prospects the
// new troop goes, because wouldDoBetter asks for a real advantage of the one before.
void SelectTroopLayer::takeNewTroop(int64_t newest) {
    const Ref<Troop> before = m_pChosen;
    // Brings the new troop into the vector. It may change m_pChosen as well, which is why the one
    // before was kept.
    refresh();
    const std::span ready = getReady();
    const auto found = std::ranges::find_if(ready, [newest](const Ref<Troop>& one) { return one->getId() > newest; });
    if (found == ready.end()) return;
    // Nobody is led into a defeat while another troop would win.
    if (before != nullptr && wouldDoBetter(*before, **found, m_oPlan)) return;
    // A place among the ready is also the row's index, as they stand at the front of the vector.
    callTroop(static_cast<int>(found - ready.begin()));
    callNextStep();
}
