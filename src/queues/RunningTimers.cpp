/*
 * Collects what the player is waiting for: troops on the move or in battle, soldiers and heroes in
 * training, tired crews, and free actions yet to come. getRunningTimers passes one vector through
 * helpers that read the models and append a timer or skip the item. Nothing is kept here between
 * calls, so each call gives a fresh snapshot. The timers stand by group and aren't sorted by their
 * end. isQueueFull answers separately for one queue.
 */
#include "queues/RunningTimers.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroTraining.h"
#include "model/troops/SoldierTraining.h"
#include "model/troops/Training.h"
#include "model/world/ActionStart.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/maps/LeaderPlate.h"
#include "uikit/people/Livery.h"

namespace {

using Kind = RunningTimer::Kind;

/// By the type of the action.
constexpr Text kActions[] = {Text::Scout,  Text::Garrison, Text::Rob,       Text::Attack,
                             Text::Occupy, Text::SendHome, Text::AttackSign};

std::string getNameByActionType(const Marching& march) {
    // Battle and the way home come before the type, which doesn't tell of them.
    if (march.getIsBattling()) return TranslateUI(Text::TimerInBattle);
    if (march.getIsGoingHome()) return TranslateUI(Text::Back);
    // The unsigned cast turns a negative type into a huge one, so that one comparison catches both
    // ends. 3 gives Text::Attack; 7 is past the seven entries and gives Text::Scout.
    const auto type = static_cast<size_t>(march.getActionType());
    return TranslateUI(type < std::size(kActions) ? kActions[type] : Text::Scout);
}

const ActionStart* findAttackOn(const Troop& troop) {
    const auto& attacks = DataModel::sharedInstance()->getActionStartArray();
    // Takes the first in the array that heads for the troop's node. The pointer is borrowed from
    // DataModel's array, so it is for use at once, not for keeping.
    const auto found = std::find_if(attacks.begin(), attacks.end(),
                                    [&](const auto& one) { return one->getEnd() == troop.getNodeId(); });
    return found != attacks.end() ? found->get() : nullptr;
}

/// Whoever leads the troop, or a bearer with its banner.
std::string getMarchPicture(const Troop& troop) {
    const Hero* leader = HeroHelper::getHeroById(troop.getHeroId());
    return leader != nullptr ? formatStr("vista/timer_hero_%d.png", getOwnLook(*leader).getNumber())
                             : formatStr("vista/timer_march_%d.png", static_cast<int>(getMyHouse()));
}

void addTroop(std::vector<RunningTimer>& timers, const Ref<Troop>& troop) {
    if (troop->getStatus() != TroopStatus::Marching && troop->getStatus() != TroopStatus::Battling) return;
    RunningTimer timer{.kind = Kind::Troop, .text = "", .end = 0, .picture = getMarchPicture(*troop), .troop = troop};
    // A troop with no march of its own may still be attacked where it stands; then the attack on
    // its node gives the times.
    if (const Marching* march = MarchHelper::getMarchingByTroopId(troop->getId())) {
        timer.text = formatStr("%s: %s", getLeaderName(*troop), getNameByActionType(*march));
        if (!march->getIsBattling()) timer.caption = Text::TroopArrival;
        timer.end = march->getMillisEnd();
        // Without a begin there is no whole duration to reckon, and the field keeps its default.
        if (march->getMillisBegin() > 0) timer.whole = timer.end - march->getMillisBegin();
    } else if (const ActionStart* attack = findAttackOn(*troop)) {
        timer.text = formatStr(TranslateUI(Text::TimerAttacked), getLeaderName(*troop));
        timer.caption = Text::TroopArrival;
        timer.end = attack->getMillisEnd();
        timer.whole = timer.end - attack->getMillisBegin();
    }
    // Catches an end that is still 0, since neither march nor attack was found: it lies far in the
    // past. Real ends less than a second away are dropped too: 900 ms fails, 1000 ms stays.
    if (timer.end - getMillisServer() < 1000) {
        return LOG_ERROR("Can not find troop[%lld] in ActionStart or Marching!", troop->getId());
    }
    timers.push_back(timer);
}

void addTraining(std::vector<RunningTimer>& timers, const std::string& who, int64_t end, int64_t whole,
                 const std::function<void()>& visit) {
    // The same bound as in addTroop, but a training in its last second is left out without a log
    // entry.
    if (end - getMillisServer() < 1000) return;
    timers.push_back({.kind = Kind::Training,
                      .text = who,
                      .end = end,
                      .picture = "vista/timer_drill.png",
                      .caption = Text::ReadyIn,
                      .whole = whole,
                      .visit = visit});
}

void addTrainings(std::vector<RunningTimer>& timers, const City& city) {
    for (const Ref<Training>& one : city.getTrainingArray()) {
        const Soldier* kind = rowsOf<Soldier>().find(one->getSoldierType());
        if (kind == nullptr) continue;
        // The function for the visit keeps the building's type and looks the building up when it
        // runs, so the timer holds no pointer to it.
        addTraining(timers, formatStr("%s: %d", kind->getName(), one->getQuantity()), one->getMillisEnd(),
                    getWholeTime(*one),
                    [type = kind->getPreBuildingID()] { openBuilding(CityHelper::getBuildingByType(type)); });
    }
    for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray()) {
        const HeroTraining* lesson = HeroHelper::getTrainingById(hero->getId());
        const BaseHero* kind = findHeroKind(hero->getNewId());
        // A hero without a lesson isn't training; one without a kind has no name to show.
        if (lesson == nullptr || kind == nullptr) continue;
        // The function holds a Ref, which keeps the hero alive as long as the timer.
        addTraining(timers, kind->getName() + ": " + TranslateUI(Text::TrainingTitle), lesson->getEndTime(),
                    lesson->getEndTime() - lesson->getBeganTime(), [hero] { openScreen("HeroTrainingLayer", hero); });
    }
}

void addFreeActions(std::vector<RunningTimer>& timers, const CoolingManager& cooling) {
    const auto add = [&timers](Text text, const char* picture, const CoolingManager::FreeActions& actions) {
        // As long as there are some he doesn't wait.
        if (actions.count > 0) return;
        const auto [hours, minutes, seconds] = actions.next;
        // 1 h 2 min 5 s is 3600 + 120 + 5 = 3725 s, so the end lies 3725000 ms ahead. The time
        // left becomes a point in time, as the other timers hold one.
        const int64_t left = int64_t{3600} * hours + 60 * minutes + seconds;
        timers.push_back(
            {Kind::FreeAction, TranslateUI(text), getMillisServer() + 1000 * left, picture, Text::TimerNextIn});
    };
    add(Text::TimerStageAttempts, "vista/timer_stages.png", cooling.getCopyCount());
    add(Text::TimerFreeLevy, "vista/timer_levy.png", cooling.getLevyCount());
    add(Text::TimerQuickTraining, "vista/timer_drill.png", cooling.getTrainingCoolingCount());
}

/// Each queue has somebody of its own, who sits by the fire.
void addCrew(std::vector<RunningTimer>& timers, Kind kind, int queue, int64_t end, int64_t limit) {
    const bool isBuild = kind == Kind::Build;
    // The rest is over once the cooling has fallen to the limit, not to 0: with 5 h left and a
    // limit of 4 h, the timer runs for 1 h. The text is found by counting on from the first one,
    // so the three texts of a kind must follow one another: queue 3 takes the first, queue 1 the
    // third.
    timers.push_back({.kind = kind,
                      .text = TranslateUI((isBuild ? Text::TimerBuildingQueue : Text::TimerResearchQueue) +
                                          (CoolingQueues::kCount - queue)),
                      .end = end - limit,
                      .picture = formatStr("vista/timer_tired_%s_%d.png", isBuild ? "builders" : "scholars", queue),
                      .caption = Text::TimerResting,
                      .queue = queue});
}

/// Nobody waits for the tired ones as long as another crew can work.
void addQueues(std::vector<RunningTimer>& timers, CoolingManager& cooling) {
    // Downwards, so that the texts come out in their order, queue 3 having the first.
    for (int queue = CoolingQueues::kCount; queue >= 1; --queue) {
        if (!cooling.buildQueueIsFree() && cooling.isBuildBusy(queue))
            addCrew(timers, Kind::Build, queue, cooling.getBuildCoolingTimeByIndex(queue),
                    1000 * cooling.getBuildCoolingMax().inSeconds());
    }
    // Judged apart from the builders: a free builder doesn't hide tired scholars.
    for (int queue = CoolingQueues::kCount; queue >= 1; --queue) {
        if (!cooling.techQueneIsFree() && cooling.isTechBusy(queue))
            addCrew(timers, Kind::Research, queue, cooling.getTechCoolingTimeByIndex(queue),
                    1000 * cooling.getTechCoolingMax().inSeconds());
    }
}

}  // namespace

std::vector<RunningTimer> getRunningTimers() {
    std::vector<RunningTimer> timers;
    const City* city = getMyCity();
    CoolingManager* cooling = CoolingManager::sharedInstance();
    // The list is then empty, which a caller can't tell from nothing running.
    if (city == nullptr || cooling == nullptr) return timers;
    for (const Ref<Troop>& troop : city->getTroopArray()) addTroop(timers, troop);
    addTrainings(timers, *city);
    addQueues(timers, *cooling);
    addFreeActions(timers, *cooling);
    return timers;
}

bool isQueueFull(RunningTimer::Kind kind, int queue) {
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    // Whatever isn't Kind::Build is asked as research, so the kinds without a queue don't belong
    // here.
    return kind == Kind::Build ? !cooling.applyUpgradeBuilding(queue) : !cooling.applyUpgradeTech(queue);
}
