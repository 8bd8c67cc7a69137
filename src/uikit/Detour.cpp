#include "uikit/Detour.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/Lifetime.h"
#include "base/SceneTable.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/PropUse.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResearchCost.h"
#include "model/city/ResourceMgr.h"
#include "model/city/TavernOffer.h"
#include "model/city/UpgradeCost.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/HeroSkills.h"
#include "model/heroes/Recruitment.h"
#include "model/heroes/Skill.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/troops/Infirmary.h"
#include "model/troops/Production.h"
#include "model/troops/SoldierKinds.h"
#include "model/troops/SoldierTraining.h"
#include "model/troops/Training.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopOrders.h"
#include "model/world/RebelFight.h"
#include "model/world/WildHelper.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "net/Routes.h"
#include "uikit/FirstHero.h"
#include "uikit/GameTerms.h"
#include "uikit/NodeVisibility.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Things.h"
#include "uikit/alerts/UpgradeAlert.h"
#include "uikit/maps/WildLook.h"

namespace {

// What is always worth doing.

/// In a troop or not, with a hero or without.
int countAllFighters() {
    int fighters = 0;
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray())
        fighters += troop->getType() != TroopType::Injured ? countFighters(*troop) : 0;
    return fighters;
}

/// Before this mission's battle he went to train more men than these.
struct Reinforcement {
    int mission = 0;
    int fighters = 0;
};
Reinforcement& reinforcement() {
    static Reinforcement& last = ofSession<Reinforcement>();
    return last;
}

/// Whoever goes back to his foes as he is has thought better of it.
bool waitsForMore(const MissionPrimaryCfg& mission) {
    return reinforcement().mission == mission.getId() && countAllFighters() <= reinforcement().fighters &&
           (getTagOfRootLayer() == iTAG_LAYER_INNER_CITY || isThingThere(Thing::FirstSoldiers));
}

bool canFightRebels() {
    const auto isBand = [](const Ref<WildNode>& wild) {
        return !wild->getIsOccupied() && isWildBand(wild->getWildId());
    };
    const Ref<Troop> troop = getStrongestTroop();
    return troop != nullptr && troop->getHeroId() != 0 && isAtRest(*troop) &&
           std::ranges::any_of(getMyCity()->getWildNodeArray(), isBand);
}

/// He can't get it now, but until then there is something else to do.
Detour miss(Text reason, int64_t seconds = 0) {
    const bool hasDraw = CityHelper::getBuildingByType(iTYPE_TOWN_PLAZA) != nullptr &&
                         CoolingManager::sharedInstance()->getFreeRewardCount() > 0;
    return {canFightRebels() ? Errand::FightRebels : hasDraw ? Errand::DrawPrizes : Errand::None, reason, seconds};
}

/// Only time helps.
Detour wait(int64_t seconds) {
    return miss(Text::GuideUseTime, std::max<int64_t>(seconds, 1));
}

/// Until builders or scholars take work: they needn't have done all of theirs.
Detour waitFor(QueueKind kind) {
    const int64_t millis = CoolingManager::sharedInstance()->foresee(kind, 0).now;
    return millis > 0 ? wait(millis / 1000 + 1) : Detour{};
}

// Where somebody gets what he lacks.

/// The fountain grants some wishes a day.
bool canWish() {
    return CityHelper::getBuildingByType(iTYPE_TOWN_PLAZA) != nullptr &&
           CoolingManager::sharedInstance()->getFreeWishCount() > 0;
}

bool hasBag(const std::vector<RsType>& kinds) {
    return std::ranges::any_of(Backpack::sharedInstance()->getMyAllProperty(), [&kinds](const Ref<Property>& held) {
        const PropUse use{rowsOf<BaseProperty>().find(held->getId()), 1};
        return use.prop != nullptr && held->getCount() > 0 && fitsIntoStorage(use) &&
               std::ranges::find(kinds, getStoredGain(use).front().first) != kinds.end();
    });
}

/// Whether there is wild land of a kind by his castle that his troop can take with ease: the last harvest is still
/// there.
bool canTake(int land) {
    const Ref<Troop> troop = getStrongestTroop();
    if (troop == nullptr || troop->getHeroId() == 0 || !canSetOut(*troop) || !WildHelper::canOccupyWild()) return false;
    return std::ranges::any_of(getMyCity()->getWildNodeArray(), [&](const Ref<WildNode>& wild) {
        return wild->getWildId() == land && !wild->getIsOccupied() && foresee(*troop, *wild).isGood();
    });
}

/// Until so much has come when each hour brings so much; 0 where nothing comes.
int64_t getSecondsTo(int64_t missing, int perHour) {
    return missing > 0 && perHour > 0 ? missing * 3600 / perHour + 1 : 0;
}

Detour fetchSupplies(int64_t grain, int64_t iron) {
    const City& city = *getMyCity();
    const ResourceMgr& fields = *ResourceMgr::sharedInstance();
    const int64_t noGrain = grain - city.getTotalGrain();
    const int64_t noIron = iron - city.getTotalIron();
    if (noGrain <= 0 && noIron <= 0) return {};
    std::vector<RsType> kinds;
    if (noGrain > 0) kinds.push_back(RsType::Grain);
    if (noIron > 0) kinds.push_back(RsType::Iron);
    if (hasBag(kinds)) return {Errand::UseSupplies, Text::GuideUseSupplies, 0, {grain, iron}};
    if (canWish())
        return noGrain > noIron ? Detour{Errand::WishForGrain, Text::GuideWishForGrain}
                                : Detour{Errand::WishForIron, Text::GuideWishForIron};
    if (noGrain > 0 && canTake(kWildFarm)) return {Errand::TakeFarm, Text::GuideTakeFarm};
    if (noIron > 0 && canTake(kWildMine)) return {Errand::TakeMine, Text::GuideTakeMine};
    const int64_t toGrain = getSecondsTo(noGrain, fields.getGrainGainPerHour());
    const int64_t toIron =
        getSecondsTo(noIron, fields.getIronProduceTotalPerHour() + fields.getIronWildProduceTotalPerHour());
    if (noGrain > 0 && toGrain == 0) return miss(Text::TroopsEatAll);
    return noIron > 0 && toIron == 0 ? miss(Text::NotEnoughIron) : wait(std::max(toGrain, toIron));
}

/// A house more, where somebody has no bed.
Detour makeRoom() {
    const Building* house = findLowest(iTYPE_TOWN_HOUSE);
    const Detour first = house != nullptr ? findDetour(*house) : Detour{};
    return first.reason != Text::None ? first : Detour{Errand::RaiseHouse, Text::GuideMakeRoom};
}

// What missions ask for.

Detour findBeforeBuilding(const MissionPrimaryCfg& mission) {
    const Building* asked = findAskedBuilding(mission);
    // New ones come with the town hall.
    const Building* next = asked != nullptr ? asked : findLowest(iTYPE_TOWN_HALL);
    const Detour detour = next != nullptr ? findDetour(*next) : Detour{};
    return asked == nullptr && detour.reason == Text::None ? Detour{Errand::RaiseHall, Text::GuideHallFirst} : detour;
}

Detour findBeforeHero(const MissionPrimaryCfg& /*mission*/) {
    const Tavern* tavern = getMyCity()->getTavern().get();
    if (tavern == nullptr) return {};
    for (int i = 0; i < kTavernOffers; ++i) {
        if (isAffordable(getOffer(*tavern, i))) return {};
    }
    return earnCoins();
}

Detour findBeforeStar(const MissionPrimaryCfg& /*mission*/) {
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    return heroes.empty() || canRaiseStar() ? Detour{} : earnSouls();
}

Detour findBeforeSkill(const MissionPrimaryCfg& /*mission*/) {
    const Ref<Hero> hero = getFirstHero();
    if (hero == nullptr) return {};
    const HeroSkill known = getSkill(*hero, 1);
    const Ref<Skill> skill = Skill::createById(known.id);
    if (skill == nullptr) return {};
    skill->setLevel(known.level);
    return getMyRole()->getCoin() >= getNextLevelPrice(*skill).coins ? Detour{} : earnCoins();
}

/// He learns as far as his lord has come.
Detour findBeforeLesson(const MissionPrimaryCfg& /*mission*/) {
    const Ref<Hero> hero = getFirstHero();
    const bool isLearned = hero != nullptr && hero->getLevel() >= getMyRole()->getLevel();
    return isLearned ? miss(Text::HeroCantOutgrowLord) : Detour{};
}

Detour findBeforeQuickLesson(const MissionPrimaryCfg& mission) {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    return cooling.trainingCountIsFree() ? findBeforeLesson(mission)
                                         : wait(cooling.getTrainingCoolingCount().next.inSeconds());
}

Detour findBeforeSoldiers(const MissionPrimaryCfg& mission) {
    const auto isWanted = [&mission](const SoldierKind& kind) {
        return mission.getJudgeId1() == 0 || kind.code / 10 % 100 == mission.getJudgeId1();
    };
    for (const Ref<Training>& training : getMyCity()->getTrainingArray()) {
        if (!isWanted(SoldierKind{training->getSoldierType()})) continue;
        // A drum makes them hurry.
        const auto savers = getTimeSavers(training->getSoldierType());
        const bool hasDrum = std::ranges::any_of(savers, [](const TimeSaver& saver) {
            return Backpack::sharedInstance()->getPropertyCount(saver.prop) > 0;
        });
        return hasDrum ? Detour{} : wait((training->getMillisEnd() - getMillisServer()) / 1000 + 1);
    }
    Detour detour;
    for (const Ref<Soldier>& soldier : getSoldierArray(static_cast<int>(getMyHouse()), iTYPE_MILITARY_CAMP)) {
        if (!isWanted(SoldierKind{soldier->getType()})) continue;
        detour = findDetour(*soldier);
        if (detour.reason != Text::None) continue;
        // For the others there are no beds: he hears it before he trains the first.
        const int64_t asked = std::max<int64_t>(countAskedSoldiers(*soldier), 1);
        const Detour room = getShortage(*soldier, asked) == Shortage::People ? makeRoom() : Detour{};
        if (room.errand == Errand::RaiseHouse) detour = room;
        break;
    }
    return detour;
}

/// All of them want to move in.
Detour findBeforeRiders(const MissionPrimaryCfg& mission) {
    constexpr int kFreeRiders = 15025;
    const PropUse use{rowsOf<BaseProperty>().find(kFreeRiders),
                      Backpack::sharedInstance()->getPropertyCount(kFreeRiders)};
    const bool isAbout = mission.getId() == kHireRiders && use.prop != nullptr && use.count > 0;
    return isAbout && !findObstacle(use).empty() ? makeRoom() : Detour{};
}

Detour findBeforeLevy(const MissionPrimaryCfg& /*mission*/) {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    return cooling.levyIsFree() ? Detour{} : wait(cooling.getLevyCount().next.inSeconds());
}

Detour findBeforeResearch(const MissionPrimaryCfg& mission) {
    const std::optional<ResearchCost> cost = getResearchCost(mission.getJudgeId1());
    if (cost && cost->type == RsType::Coin && getMyRole()->getCoin() < cost->amount) return earnCoins();
    return waitFor(QueueKind::Tech);
}

Detour findBeforeGreeting(const MissionPrimaryCfg& /*mission*/) {
    return getMyRole()->getAllianceId() == 0 ? Detour{Errand::JoinAlliance, Text::GuideJoinFirst} : Detour{};
}

/// Whether more of his men are injured than so large a part of those who can fight, and can all be up again at once.
bool canHeal(double part) {
    const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
    const Building* infirmary = CityHelper::getBuildingByType(iTYPE_TOWN_INFIRMARIES);
    if (injured == nullptr || infirmary == nullptr || countSoldiers(*injured) <= part * countAllFighters())
        return false;
    const std::optional<TreatPrice> price = getTreatAllPrice(*infirmary);
    return price && price->coins <= getMyRole()->getCoin();
}

Detour findBeforeBattle(const MissionPrimaryCfg& mission) {
    if (canHeal(1)) return {Errand::HealSoldiers, Text::GuideHealFirst};
    const bool hasSoldiers = countAllFighters() > 0;
    if (hasSoldiers && !waitsForMore(mission)) return {};
    const Detour training = trainMore();
    return hasSoldiers || training.reason != Text::None ? training : makeRoom();
}

/// By the message that fulfils the mission.
constexpr std::pair<std::string_view, Detour (*)(const MissionPrimaryCfg&)> kBefore[] = {
    {"upgrade", findBeforeBuilding},     {"conscribeHero", findBeforeHero},   {"upgradeHero", findBeforeStar},
    {"upgradeLevel", findBeforeSkill},   {"train", findBeforeLesson},         {"quicklyTrain", findBeforeQuickLesson},
    {"produceEnd", findBeforeSoldiers},  {"useProp", findBeforeRiders},       {"levy", findBeforeLevy},
    {"upgradeTech", findBeforeResearch}, {"sendMessage", findBeforeGreeting}, {"groupTroop", findBeforeBattle},
    {"battleEnd", findBeforeBattle}};

void (*theRunner)(const Detour& detour) = nullptr;

/// Whether it can be fulfilled by a lord whose level keeps his town hall low.
bool canGoOn(const Mission& current) {
    const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(current.getId());
    if (mission == nullptr || current.getStatus() == MissionStatus::Finished) return mission != nullptr;
    const Route* route = findRoute(mission->getServiceKey(), mission->getEventKey());
    if (route == nullptr || route->message != "upgrade") return true;
    const Building* asked = findAskedBuilding(*mission);
    return asked != nullptr && findHindrance(*asked) == Text::None;
}

}  // namespace

Building* findLowest(int type) {
    Building* lowest = nullptr;
    for (const Ref<Building>& building : getMyCity()->getBuildingArray()) {
        const bool isLower = lowest == nullptr || building->getLevel() < lowest->getLevel();
        if (building->getType() == type && isLower) lowest = building.get();
    }
    return lowest;
}

const Building* findAskedBuilding(const MissionPrimaryCfg& mission) {
    const Building* first = findLowest(mission.getJudgeId1());
    const bool hasFirst = first != nullptr && first->getLevel() >= mission.getJudge1_value2();
    return hasFirst && mission.getJudgeId2() != 0 ? findLowest(mission.getJudgeId2()) : first;
}

Detour gainExperience() {
    // Missions bring the most of it, and victories.
    const Errand other = canFightRebels() ? Errand::FightRebels : Errand::DoDailyMissions;
    return {canGoOn(*Mission::getMissionPrimary()) ? Errand::DoMission : other, Text::LordLevelTooLow};
}

Detour earnSouls() {
    if (canWish()) return {Errand::WishForSouls, Text::GuideWishForSouls};
    return canFightRebels() ? Detour{Errand::FightRebels, Text::GuideFightForSouls} : miss(Text::NotEnoughSouls);
}

Detour earnSupplies(bool isGrain) {
    const City& city = *getMyCity();
    return isGrain ? fetchSupplies(city.getTotalGrain() + 1, 0) : fetchSupplies(0, city.getTotalIron() + 1);
}

Detour earnCoins() {
    const CoolingManager& cooling = *CoolingManager::sharedInstance();
    if (cooling.levyIsFree()) return {Errand::Levy, Text::GuideLevyForCoins};
    return canFightRebels() ? Detour{Errand::FightRebels, Text::GuideFightForCoins}
                            : wait(cooling.getLevyCount().next.inSeconds());
}

Detour findDetour(const Soldier& soldier, int64_t count) {
    switch (getShortage(soldier, count)) {
        case Shortage::People:
            return makeRoom();
        case Shortage::Grain:
        case Shortage::Iron:
            return fetchSupplies(count * soldier.getGrainCosts(), count * soldier.getIronCosts());
        default:
            return {};
    }
}

Detour trainMore() {
    for (const Ref<Soldier>& soldier : getSoldierArray(static_cast<int>(getMyHouse()), iTYPE_MILITARY_CAMP)) {
        if (getMostProduced(*soldier) > 0) return {Errand::TrainSoldiers, Text::GuideTrainFirst};
    }
    return {};
}

Detour gatherMen() {
    constexpr double kWorthIt = 0.1;
    return canHeal(kWorthIt) ? Detour{Errand::HealSoldiers, Text::GuideHealFirst} : trainMore();
}

void awaitMoreMen() {
    reinforcement() = {Mission::getMissionPrimary()->getId(), countAllFighters()};
}

Callback<> getWay(const Detour& detour) {
    Node* popup = getPopupLayer();
    if (popup == nullptr || detour.errand == Errand::None) return {};
    return {popup, [detour] {
                if (detour.errand == Errand::TrainSoldiers) awaitMoreMen();
                if (theRunner != nullptr) theRunner(detour);
            }};
}

void setRunner(void (*runner)(const Detour& detour)) {
    theRunner = runner;
}

Detour findDetour(const Building& building) {
    const Text hindrance = findHindrance(building);
    if (hindrance == Text::LordLevelTooLow) return gainExperience();
    if (hindrance == Text::UpgradeTownHallFirst) {
        const Building* hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
        const Detour first = hall != nullptr ? findDetour(*hall) : Detour{};
        return first.reason != Text::None ? first : Detour{Errand::RaiseHall, Text::GuideHallFirst};
    }
    const std::optional<UpgradeCost> cost = getUpgradeCost(building);
    const Detour supplies = cost ? fetchSupplies(cost->grain, cost->iron) : Detour{};
    if (supplies.reason != Text::None) return supplies;
    return waitFor(QueueKind::Build);
}

Detour findDetour(const MissionPrimaryCfg& mission) {
    const Route* route = findRoute(mission.getServiceKey(), mission.getEventKey());
    const bool isKnown = route != nullptr && getMyCity() != nullptr && getMyRole() != nullptr;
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

std::string describe(const Detour& detour) {
    if (detour.reason == Text::None) return {};
    const std::string text = TranslateUI(detour.reason);
    return detour.seconds > 0 ? formatStr(text, getDuration(detour.seconds)) : text;
}
