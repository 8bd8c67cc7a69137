/*
 * Works out what has to happen before the main line's mission can be done, as an errand with a
 * reason; an empty Detour means that nothing found here stands in the way. The call without
 * arguments fetches the open mission's row and hands it to the other one. That sends the player to
 * a free building site first, then turns the mission's service and event key into a route and
 * looks up its message in kBefore. The functions listed there use the city and the role without a
 * check, so they must be reached through this lookup, which has tested both for null.
 */
#include "uikit/MissionDetour.h"

#include <algorithm>

#include "base/BMClock.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/PropUse.h"
#include "model/city/BuildingSites.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResearchCost.h"
#include "model/city/TavernOffer.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/HeroSkills.h"
#include "model/heroes/Recruitment.h"
#include "model/heroes/Skill.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/troops/Production.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/SoldierTraining.h"
#include "model/troops/Training.h"
#include "net/Routes.h"
#include "uikit/Earning.h"
#include "uikit/FirstHero.h"
#include "uikit/MoreMen.h"
#include "uikit/moments/Riders.h"

namespace {

// The asked building's own hindrance is what counts. If the mission's building isn't there yet,
// the lowest town hall stands in for it, and a hindrance of the hall is reported instead.
Detour findBeforeBuilding(const MissionPrimaryCfg& mission) {
    const Building* asked = CityHelper::getAskedBuilding(mission);
    // New ones come with the town hall.
    const Building* next = asked != nullptr ? asked : CityHelper::getLowestBuilding(iTYPE_TOWN_HALL);
    const Detour detour = next != nullptr ? findDetour(*next) : Detour{};
    // With no asked building and nothing against the hall, the errand is to raise the hall. The
    // same comes out when no hall was found, as the detour is then empty too.
    return asked == nullptr && detour.reason == Text::None ? Detour{Errand::RaiseHall, Text::GuideHallFirst} : detour;
}

Detour findBeforeHero(const MissionPrimaryCfg& /*mission*/) {
    const Tavern* tavern = getMyCity()->getTavern().get();
    if (tavern == nullptr) return {};
    // One offer that he can pay is enough; he is sent for coins when all of them are too dear.
    for (int i = 0; i < kTavernOffers; ++i) {
        if (isAffordable(getOffer(*tavern, i))) return {};
    }
    return earnCoins();
}

Detour findBeforeStar(const MissionPrimaryCfg& /*mission*/) {
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    // Without heroes more souls wouldn't help, so that case gives no detour.
    return heroes.empty() || canRaiseStar() ? Detour{} : earnSouls();
}

Detour findBeforeSkill(const MissionPrimaryCfg& /*mission*/) {
    const Ref<Hero> hero = getFirstHero();
    if (hero == nullptr) return {};
    const HeroSkill known = getSkill(*hero, 1);
    const Ref<Skill> skill = Skill::createById(known.id);
    if (skill == nullptr) return {};
    // The price depends on the level, and the skill was created from its id alone. The level must
    // be set before the price is asked for.
    skill->setLevel(known.level);
    return getMyRole()->getCoin() >= getNextLevelPrice(*skill).coins ? Detour{} : earnCoins();
}

/// He learns as far as his lord has come.
Detour findBeforeLesson(const MissionPrimaryCfg& /*mission*/) {
    const Ref<Hero> hero = getFirstHero();
    // A hero of level 12 under a lord of level 12 has to wait, one of level 11 can go on. Without
    // a hero there is no detour.
    const bool isLearned = hero != nullptr && hero->getLevel() >= getMyRole()->getLevel();
    return isLearned ? passTime(Text::HeroCantOutgrowLord) : Detour{};
}

Detour findBeforeQuickLesson(const MissionPrimaryCfg& mission) {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    // The cooling time goes first: while it runs, the hero's level doesn't matter yet.
    return cooling.trainingCountIsFree() ? findBeforeLesson(mission)
                                         : waitFor(cooling.getTrainingCoolingCount().next.inSeconds());
}

Detour findBeforeSoldiers(const MissionPrimaryCfg& mission) {
    // Whom the riders have beaten at the gate can hold it the next time.
    const Detour healing = mission.getId() == kStopRiders ? healMost() : Detour{};
    if (healing.reason != Text::None) return healing;
    const auto isWanted = [&mission](const SoldierKind& kind) {
        // A judge id of 0 takes any kind. Otherwise the two digits before the last one are
        // compared: a code of 1234 becomes 123, then 23.
        return mission.getJudgeId1() == 0 || kind.code / 10 % 100 == mission.getJudgeId1();
    };
    // The first wanted training decides alone: the loop returns at it, and the camp's kinds below
    // are looked at when none is under way.
    for (const Ref<Training>& training : getMyCity()->getTrainingArray()) {
        if (!isWanted(SoldierKind{training->getSoldierType()})) continue;
        // A drum makes them hurry.
        const auto savers = getTimeSavers(training->getSoldierType());
        const bool hasDrum = std::ranges::any_of(savers, [](const TimeSaver& saver) {
            return Backpack::sharedInstance()->getPropertyCount(saver.prop) > 0;
        });
        // The division drops the rest of a second, so one is added lest the wait end too early:
        // 4500 ms left give 4 + 1 = 5 seconds.
        return hasDrum ? Detour{} : waitFor((training->getMillisEnd() - getMillisServer()) / 1000 + 1);
    }
    // Holds the hindrance of the kind looked at last. The first kind without one empties it and
    // ends the loop, so a hindrance is returned when all wanted kinds have one. If no kind is
    // wanted, it stays empty.
    Detour detour;
    for (const Ref<Soldier>& soldier : getSoldierArray(static_cast<int>(getMyHouse()), iTYPE_MILITARY_CAMP)) {
        if (!isWanted(SoldierKind{soldier->getType()})) continue;
        detour = findDetour(*soldier);
        if (detour.reason != Text::None) continue;
        // For the others there are no beds: he hears it before he trains the first.
        const int64_t asked = std::max<int64_t>(countAskedSoldiers(*soldier), 1);
        const Detour room = getShortage(*soldier, asked) == Shortage::People ? makeRoom() : Detour{};
        // Lack of people becomes a detour when a house can be raised against it; other advice from
        // makeRoom is dropped here.
        if (room.errand == Errand::RaiseHouse) detour = room;
        break;
    }
    return detour;
}

/// All of them want to move in.
Detour findBeforeRiders(const MissionPrimaryCfg& mission) {
    const PropUse use{rowsOf<BaseProperty>().find(kFreeRiders),
                      Backpack::sharedInstance()->getPropertyCount(kFreeRiders)};
    // The row may be missing, so it is tested before findObstacle gets to see the use.
    const bool isAbout = mission.getId() == kHireRiders && use.prop != nullptr && use.count > 0;
    return isAbout && !findObstacle(use).empty() ? makeRoom() : Detour{};
}

Detour findBeforeLevy(const MissionPrimaryCfg& /*mission*/) {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    return cooling.levyIsFree() ? Detour{} : waitFor(cooling.getLevyCount().next.inSeconds());
}

Detour findBeforeResearch(const MissionPrimaryCfg& mission) {
    const std::optional<ResearchCost> cost = getResearchCost(mission.getJudgeId1());
    // Coins are the one price checked here. With enough of them, another price or no known cost,
    // what remains is the queue of technologies.
    if (cost && cost->type == RsType::Coin && getMyRole()->getCoin() < cost->amount) return earnCoins();
    return waitFor(QueueKind::Tech);
}

Detour findBeforeGreeting(const MissionPrimaryCfg& /*mission*/) {
    return getMyRole()->getAllianceId() == 0 ? Detour{Errand::JoinAlliance, Text::GuideJoinFirst} : Detour{};
}

/// By the message that fulfils the mission.
constexpr std::pair<std::string_view, Detour (*)(const MissionPrimaryCfg&)> kBefore[] = {
    {"upgrade", findBeforeBuilding},     {"conscribeHero", findBeforeHero},   {"upgradeHero", findBeforeStar},
    {"upgradeLevel", findBeforeSkill},   {"train", findBeforeLesson},         {"quicklyTrain", findBeforeQuickLesson},
    {"produceEnd", findBeforeSoldiers},  {"useProp", findBeforeRiders},       {"levy", findBeforeLevy},
    {"upgradeTech", findBeforeResearch}, {"sendMessage", findBeforeGreeting}, {"groupTroop", findBeforeBattle},
    {"battleEnd", findBeforeBattle}};

}  // namespace

Detour findDetour(const MissionPrimaryCfg& mission) {
    if (getNextSite() != nullptr) return {Errand::BuildSite};
    const Route* route = findRoute(mission.getServiceKey(), mission.getEventKey());
    const bool isKnown = route != nullptr && getMyCity() != nullptr && getMyRole() != nullptr;
    // A message that isn't in the table ends at std::end, as does a mission without a route, city
    // or role; both mean no detour.
    const auto* before =
        isKnown ? std::ranges::find(kBefore, route->message,
                                    &std::pair<std::string_view, Detour (*)(const MissionPrimaryCfg&)>::first)
                : std::end(kBefore);
    return before != std::end(kBefore) ? before->second(mission) : Detour{};
}

Detour findDetour() {
    const int id = Mission::getMissionPrimary()->getId();
    const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(id);
    return mission != nullptr && isMissionOpen(id) ? findDetour(*mission) : Detour{};
}
