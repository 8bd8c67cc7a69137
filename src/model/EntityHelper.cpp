#include "model/EntityHelper.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "base/NumberText.h"
#include "base/ToInt.h"
#include "localdb/NodeMgr.h"
#include "localdb/TextConfig.h"
#include "model/Search.h"
#include "model/city/Buildings.h"
#include "model/city/ResourceMgr.h"
#include "model/config/CfgObjCache.h"
#include "model/config/DataServiceMgr.h"
#include "model/social/MailStore.h"
#include "model/troops/TroopCounts.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// The model's records of one kind; none outside a session.
template <class T>
const std::vector<Ref<T>>& all(std::vector<Ref<T>>& (DataModel::*records)()) {
    static const std::vector<Ref<T>> none;
    DataModel* model = DataModel::sharedInstance();
    return model != nullptr ? (model->*records)() : none;
}

const std::vector<Ref<City>>& cities() {
    return all<City>(&DataModel::getCityArray);
}

/// The first match in any city.
template <class T, class Test>
T* findInCities(const std::vector<Ref<T>>& (City::*records)() const, Test test) {
    for (const Ref<City>& city : cities()) {
        if (T* found = findFirst((city.get()->*records)(), test)) return found;
    }
    return nullptr;
}

/// What so many soldiers of a kind take; unknown kinds take nothing.
int64_t take(int soldierType, int quantity, const Column<int> Soldier::*each) {
    const Soldier* soldier = DataServiceMgr::sharedInstance().getSoldier(soldierType);
    return soldier != nullptr ? int64_t{quantity} * (soldier->*each)() : 0;
}

/// The people that healthy soldiers are; crossbows need none.
int64_t takePeople(int soldierType, int quantity) {
    return SoldierKind{soldierType}.soldierClass() == 6 ? 0 : take(soldierType, quantity, &Soldier::getPopulation);
}

Point toPoint(std::string_view code) {
    const NodePlace place = resolve(string2int(code));
    return {static_cast<float>(place.x), static_cast<float>(place.y)};
}

void printTeams(const char* title, const Troop* troop) {
    if (troop == nullptr) return;
    for (const Ref<Team>& team : troop->getTeamArray()) {
        const Soldier* soldier = DataServiceMgr::sharedInstance().getSoldier(team->getSoldierType());
        if (soldier == nullptr) return LOG_DEBUG("!t_pSoldier");
        LOG_DEBUG("%s:I[%lld] N[%s] T[%d] Q[%d]", title, team->getId(), soldier->getName(), team->getSoldierType(),
                  team->getQuantity());
    }
}

template <class Test>
bool hasTeam(const Troop& troop, Test test) {
    return findFirst(troop.getTeamArray(),
                     [&test](const Team& team) { return test(SoldierKind{team.getSoldierType()}); }) != nullptr;
}

}  // namespace

Troop* EntityHelper::getTroopById(int64_t troopId) {
    return findInCities<Troop>(&City::getTroopArray,
                               [troopId](const Troop& troop) { return troop.getId() == troopId; });
}

Troop* EntityHelper::getTroopByName(std::string_view name) {
    return findInCities<Troop>(&City::getTroopArray, [name](const Troop& troop) { return troop.getName() == name; });
}

Troop* EntityHelper::getTroopUngrouped(const City* city) {
    if (city == nullptr) {
        LOG_DEBUG("!in_pCity");
        return nullptr;
    }
    return findFirst(city->getTroopArray(), [](const Troop& troop) { return troop.getType() == TroopType::Ungrouped; });
}

Training* EntityHelper::getTrainingByProducingId(int64_t producingId) {
    return findInCities<Training>(&City::getTrainingArray,
                                  [producingId](const Training& training) { return training.getId() == producingId; });
}

Team* EntityHelper::getTeamBySoldierType(const Troop& troop, int soldierType) {
    return findFirst(troop.getTeamArray(), [=](const Team& team) { return team.getSoldierType() == soldierType; });
}

Marching* EntityHelper::getMarchingByTroopId(int64_t troopId) {
    return findFirst(all<Marching>(&DataModel::getMarchingArray),
                     [troopId](const Marching& march) { return march.getTroopId() == troopId; });
}

Marching* EntityHelper::getMarchingByActionId(int64_t actionId) {
    return findFirst(all<Marching>(&DataModel::getMarchingArray),
                     [actionId](const Marching& march) { return march.getId() == actionId; });
}

std::vector<Ref<Marching>> EntityHelper::getMarchingArrayByBattleId(int64_t battleId) {
    return collect(all<Marching>(&DataModel::getMarchingArray), [battleId](const Marching& march) {
        return march.getBattleId() == battleId && march.getIsBattling();
    });
}

ActionStart* EntityHelper::getActionStartByActionId(int64_t actionId) {
    return findFirst(all<ActionStart>(&DataModel::getActionStartArray),
                     [actionId](const ActionStart& action) { return action.getId() == actionId; });
}

std::vector<Ref<ActionStart>> EntityHelper::getActionStartArrayByBattleId(int64_t battleId) {
    return collect(all<ActionStart>(&DataModel::getActionStartArray),
                   [battleId](const ActionStart& action) { return action.getBattleId() == battleId; });
}

MarchInfo* EntityHelper::isMarchInfoContained(const getMarchInfo_MarchInfo& entry) {
    return findFirst(all<MarchInfo>(&DataModel::getMarchInfoArray),
                     [&entry](const MarchInfo& march) { return march.getTroopId() == entry.troopid(); });
}

Building* EntityHelper::getBuildingByType(int type) {
    const City* city = getMyCity();
    return city != nullptr ? getBuildingByType(*city, type) : nullptr;
}

Building* EntityHelper::getBuildingByType(const City& city, int type) {
    return findFirst(city.getBuildingArray(), [type](const Building& building) { return building.getType() == type; });
}

Building* EntityHelper::getBuildingById(const City& city, int64_t buildingId) {
    return findFirst(city.getBuildingArray(),
                     [buildingId](const Building& building) { return building.getId() == buildingId; });
}

HeroTraining* EntityHelper::getTrainingById(int64_t slotId) {
    return findFirst(all<HeroTraining>(&DataModel::getHeroTrainingArray),
                     [slotId](const HeroTraining& slot) { return slot.getId() == slotId; });
}

Hero* EntityHelper::getHeroById(int64_t heroId) {
    return findFirst(all<Hero>(&DataModel::getHeroArray),
                     [heroId](const Hero& hero) { return hero.getId() == heroId; });
}

Enemy* EntityHelper::getEnemyByRoleId(int64_t roleId) {
    return findFirst(all<Enemy>(&DataModel::getEnemyArray),
                     [roleId](const Enemy& enemy) { return enemy.getRoleId() == roleId; });
}

std::vector<Ref<WildNode>> EntityHelper::getOccupyWild(const City& city) {
    return collect(city.getWildNodeArray(), [](const WildNode& wild) { return wild.getIsOccupied(); });
}

bool EntityHelper::isTroopAtHome(const Troop& troop) {
    return findFirst(cities(), [&troop](const City& city) { return city.getNodeId() == troop.getNodeId(); }) != nullptr;
}

bool EntityHelper::isBuildingTraining(const City& city, int64_t buildingId) {
    return findFirst(city.getTrainingArray(), [buildingId](const Training& training) {
               return training.getBuildingId() == buildingId;
           }) != nullptr;
}

bool EntityHelper::isEnemy(int64_t roleId) {
    return findFirst(all<Enemy>(&DataModel::getEnemyArray), [roleId](const Enemy& enemy) {
               return enemy.getRoleId() == roleId && enemy.getIsValidated();
           }) != nullptr;
}

bool EntityHelper::isEnemy(std::string_view roleName) {
    return findFirst(all<Enemy>(&DataModel::getEnemyArray), [roleName](const Enemy& enemy) {
               return enemy.getRoleName() == roleName && enemy.getIsValidated();
           }) != nullptr;
}

bool EntityHelper::isAlly(int64_t allianceId) {
    const Role* role = getMyRole();
    return role != nullptr && allianceId != 0 && role->getAllianceId() == allianceId;
}

bool EntityHelper::isTroopContainsSpy(const Troop& troop) {
    return hasTeam(troop, [](SoldierKind kind) { return kind.isSpy(); });
}

bool EntityHelper::isTroopAllSpy(const Troop& troop) {
    return troop.getTeamArray().size() == 1 && isTroopContainsSpy(troop);
}

bool EntityHelper::isTroopContainsSiege(const Troop& troop) {
    return hasTeam(troop, [](SoldierKind kind) { return kind.isSiege(); });
}

bool EntityHelper::isCityStatusBattling(const City& city) {
    const auto endsHere = [&city](const Marching& march) {
        if (!march.getIsBattling()) return false;
        const Point end = getLastPoint(march.getActionPath());
        return combine(march.getLandId(), static_cast<int>(end.x), static_cast<int>(end.y)) == city.getNodeId();
    };
    const auto aimsHere = [&city](const ActionStart& action) {
        return action.getIsBattling() && action.getEnd() == city.getNodeId();
    };
    return findFirst(all<Marching>(&DataModel::getMarchingArray), endsHere) != nullptr ||
           findFirst(all<ActionStart>(&DataModel::getActionStartArray), aimsHere) != nullptr;
}

bool EntityHelper::canOccupyWild() {
    const Role* role = getMyRole();
    const BaseRoleCfg* allowed =
        role != nullptr ? CfgObjCache::sharedInstance().getBaseRoleCfgByLevel(role->getLevel()) : nullptr;
    if (allowed == nullptr) return false;
    size_t occupied = 0;
    for (const Ref<City>& city : cities()) occupied += getOccupyWild(*city).size();
    return static_cast<int>(occupied) < allowed->getOccupyWildCount();
}

int EntityHelper::getAllNormalTroopCount() {
    size_t count = 0;
    for (const Ref<City>& city : cities()) {
        count += collect(city->getTroopArray(), [](const Troop& t) { return t.getType() == TroopType::Formed; }).size();
    }
    return static_cast<int>(count);
}

int EntityHelper::getNotReadEmailCount() {
    return getUnreadEmailCount_();
}

int64_t EntityHelper::getPopuTotal() {
    int64_t population = 0;
    for (const Ref<City>& city : cities()) {
        for (const Ref<Building>& building : city->getBuildingArray()) {
            if (building->getType() != iTYPE_TOWN_HOUSE) continue;
            const auto* house = DataServiceMgr::sharedInstance().getBuildings<TownHouse>(building.get());
            if (house != nullptr) population += house->getPopulationMax();
        }
    }
    return population;
}

int64_t EntityHelper::getPopuUsed() {
    int64_t population = 0;
    for (const Ref<City>& city : cities()) population += getPopuWithoutInjuryByCity(*city);
    const DataModel* model = DataModel::sharedInstance();
    const Troop* injured = model != nullptr ? model->getTroopInjured() : nullptr;
    return injured != nullptr ? population + getPopulationOfTroop(*injured) : population;
}

int64_t EntityHelper::getPopuWithoutInjuryByCity(const City& city) {
    int64_t population = 0;
    for (const Ref<Troop>& troop : city.getTroopArray()) {
        for (const Ref<Team>& team : troop->getTeamArray()) {
            population += takePeople(team->getSoldierType(), team->getQuantity());
        }
    }
    for (const Ref<Training>& training : city.getTrainingArray()) {
        population += takePeople(training->getSoldierType(), training->getQuantity());
    }
    return population;
}

int64_t EntityHelper::getSpaceAvailable(const City& city) {
    const Building* building = getBuildingByType(city, iTYPE_MILITARY_WALL);
    const auto* wall = DataServiceMgr::sharedInstance().getBuildings<MilitaryWall>(building);
    int64_t space = wall != nullptr ? wall->getDefenseSpace() : 0;
    for (const Ref<Troop>& troop : city.getTroopArray()) {
        for (const Ref<Team>& team : troop->getTeamArray()) {
            space -= take(team->getSoldierType(), team->getQuantity(), &Soldier::getSpaceCosts);
        }
    }
    return space;
}

EntityHelper::Production EntityHelper::calcWildProduction(const WildNode& wild) {
    const int amount = toInt(2.0 * wild.getLevel() * wild.getLevel() + 10);
    return {wild.getWildId() == 11 ? amount : 0, wild.getWildId() == 12 ? amount : 0};
}

EntityHelper::Production EntityHelper::calcWildProduction(int wildNodeId) {
    const City* city = getMyCity();
    const WildNode* wild = city != nullptr ? findFirst(city->getWildNodeArray(),
                                                       [=](const WildNode& node) { return node.getId() == wildNodeId; })
                                           : nullptr;
    return wild != nullptr ? calcWildProduction(*wild) : Production{};
}

float EntityHelper::getAdditionByTechId(int techId) {
    const Tech* tech = findFirst(all<Tech>(&DataModel::getTechArray),
                                 [techId](const Tech& known) { return known.getTechId() == techId; });
    if (tech == nullptr) return 0;
    const BaseTech* row = CfgObjCache::sharedInstance().getBaseTechByTechId(techId);
    if (row == nullptr) {
        LOG_DEBUG("Have not found a tech-config by specified techId and techLevel");
        return 0;
    }
    return static_cast<float>(int64_t{tech->getTechLevel()} * row->getLevelEffect()) / 10000;
}

std::string EntityHelper::getEffectDescBySoldierType(int soldierType) {
    const SoldierKind kind{soldierType};
    if (kind.grade() == 3) return "AdrMain/gongchengche.png";
    static constexpr const char* kPictures[] = {"",
                                                "AdrMain/jianta.png",
                                                "AdrMain/fashi.png",
                                                "AdrMain/qibing.png",
                                                "AdrMain/gongbing.png",
                                                "AdrMain/bubing.png",
                                                "AdrMain/nupao.png"};
    const auto index = static_cast<size_t>(std::max(kind.soldierClass(), 0));
    return index < std::size(kPictures) ? kPictures[index] : "";
}

std::string EntityHelper::getFeatureDesc(int nodeId) {
    const StaticNode* node = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    if (node == nullptr) return {};
    if (node->nodeType != NodeType::Village) return formatStr(TranslateUI(163205), node->additionRate);
    static constexpr int kTexts[] = {63001, 63002, 63003, 63005, 63004};
    const bool isKnown = node->additionType >= 0 && node->additionType < static_cast<int>(std::size(kTexts));
    return TranslateUI(isKnown ? kTexts[node->additionType] : 63005) + std::to_string(node->additionRate / 100) + "%";
}

Point EntityHelper::getFirstPoint(std::string_view path) {
    return toPoint(path.substr(0, path.find(',')));
}

Point EntityHelper::getLastPoint(std::string_view path) {
    const size_t comma = path.rfind(',');
    return toPoint(comma != path.npos ? path.substr(comma + 1) : path);
}

std::vector<Point> EntityHelper::getVecPath(std::string_view path) {
    std::vector<Point> points;
    if (path.empty()) return points;
    for (const std::string& code : splitStr(path, ",")) points.push_back(toPoint(code));
    return points;
}

std::string EntityHelper::getVecPathStr(const std::vector<Point>& points) {
    std::string path;
    for (const Point point : points) {
        if (!path.empty()) path += ',';
        path += std::to_string(combine(static_cast<int>(point.x), static_cast<int>(point.y)));
    }
    return path;
}

std::string EntityHelper::getReversePath(std::string_view path) {
    std::vector<std::string> codes = splitStr(path, ",");
    std::string reversed;
    for (auto code = codes.rbegin(); code != codes.rend(); ++code) {
        if (code != codes.rbegin()) reversed += ',';
        reversed += *code;
    }
    return reversed;
}

void EntityHelper::reversePath(Marching& marching) {
    marching.setActionPath(getReversePath(marching.getActionPath()));
}

const BaseVip* EntityHelper::getMyBaseVip() {
    const Role* role = getMyRole();
    if (role == nullptr) return nullptr;
    return CfgObjCache::sharedInstance().getBaseVipByVipLevel(std::max(role->getVipLevel(), role->getExpVipLevel()));
}

std::vector<Ref<CopyDataCfg>> EntityHelper::getCopyDataCfg(int chapter, int difficulty) {
    auto stages = CopyDataCfg::createAll(chapter, difficulty);
    if (stages.empty()) LOG_DEBUG("The base_copy table have no Row");
    return stages;
}

std::vector<Ref<MessagePush>> EntityHelper::getMessagePushArray() {
    std::vector<Ref<MessagePush>> messages;
    Statement rows = database().query("SELECT id,type,name,content,time FROM message_push;");
    while (rows.next()) {
        auto message = MessagePush::create();
        message->setId(rows.getInt64(0));
        message->setType(rows.getInt(1));
        message->setName(std::string(rows.getText(2)));
        message->setContent(std::string(rows.getText(3)));
        message->setTime(rows.getInt64(4));
        messages.push_back(message);
    }
    return messages;
}

void EntityHelper::rmTroopById(int64_t troopId) {
    const auto isMeant = [troopId](const Ref<Troop>& troop) {
        return troop->getId() == troopId && troop->getType() == TroopType::Formed;
    };
    for (const Ref<City>& city : cities()) {
        auto& troops = city->getTroopArray();
        const auto found = std::find_if(troops.begin(), troops.end(), isMeant);
        if (found == troops.end()) continue;
        if (Hero* hero = getHeroById((*found)->getHeroId())) hero->setIsGroup(false);
        troops.erase(found);
        if (ResourceMgr* resources = ResourceMgr::sharedInstance()) resources->deleteTroopConsume(troopId);
        return;
    }
    LOG_DEBUG("Failed to rmTroopById(%lld)", troopId);
}

void EntityHelper::removeTrainingById(int64_t slotId) {
    DataModel* model = DataModel::sharedInstance();
    if (model == nullptr) return;
    auto& slots = model->getHeroTrainingArray();
    const auto last =
        std::find_if(slots.rbegin(), slots.rend(), [=](const auto& slot) { return slot->getId() == slotId; });
    if (last != slots.rend()) slots.erase(std::next(last).base());
}

void EntityHelper::removeObject(City& city, const Training* training) {
    auto& trainings = city.getTrainingArray();
    const auto found = std::find(trainings.begin(), trainings.end(), training);
    if (found != trainings.end()) trainings.erase(found);
}

void EntityHelper::printCurrentTroopInfo(const Troop& troop) {
    const Hero* hero = getHeroById(troop.getHeroId());
    const BaseHeroEx* variant = hero != nullptr ? hero->getBaseHeroEx() : nullptr;
    if (variant != nullptr && variant->getBaseHero() != nullptr) {
        LOG_DEBUG("Hero Info: Name[%s] NewId[%d] Level[%d]!", variant->getBaseHero()->getName(), hero->getNewId(),
                  hero->getLevel());
    } else {
        LOG_DEBUG("No have hero in this Troop!");
    }
    printTeams("Team info", &troop);
}

void EntityHelper::printCurrentUngroupTroopInfo(const City& city) {
    LOG_DEBUG("-------- Current Ungroup Troop Info:-------- ");
    printTeams("Ungroup team info", getTroopUngrouped(&city));
}

void EntityHelper::printCurrentInjuredTroopInfo() {
    LOG_DEBUG("-------- Current Injured Troop Info:-------- ");
    const DataModel* model = DataModel::sharedInstance();
    if (model != nullptr) printTeams("Injured team info", model->getTroopInjured());
}
