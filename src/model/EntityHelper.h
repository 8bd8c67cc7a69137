#pragma once

#include "engine/core/Geometry.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/DataModel.h"
#include "model/social/MessagePush.h"

class BaseVip;
class getMarchInfo_MarchInfo;

/// Questions that screens and managers ask of the player's state. Searches give the first match in the model's order,
/// or null. Nothing changes, but for the removals named below.
class EntityHelper {
public:
    // Look-ups.
    static Troop* getTroopById(int64_t troopId);
    static Troop* getTroopByName(std::string_view name);
    /// The city's soldiers that belong to no formed troop.
    static Troop* getTroopUngrouped(const City* city);
    static Training* getTrainingByProducingId(int64_t producingId);
    static Team* getTeamBySoldierType(const Troop& troop, int soldierType);
    static Marching* getMarchingByTroopId(int64_t troopId);
    static Marching* getMarchingByActionId(int64_t actionId);
    /// Only those that fight now.
    static std::vector<Ref<Marching>> getMarchingArrayByBattleId(int64_t battleId);
    static ActionStart* getActionStartByActionId(int64_t actionId);
    static std::vector<Ref<ActionStart>> getActionStartArrayByBattleId(int64_t battleId);
    /// The march that the model holds for an entry of the server's reply.
    static MarchInfo* isMarchInfoContained(const getMarchInfo_MarchInfo& entry);
    /// In the main city.
    static Building* getBuildingByType(int type);
    static Building* getBuildingByType(const City& city, int type);
    static Building* getBuildingById(const City& city, int64_t buildingId);
    static HeroTraining* getTrainingById(int64_t slotId);
    static Hero* getHeroById(int64_t heroId);
    static Enemy* getEnemyByRoleId(int64_t roleId);
    static std::vector<Ref<WildNode>> getOccupyWild(const City& city);

    // Yes or no.
    static bool isSpy(int soldierType) { return SoldierKind{soldierType}.isSpy(); }
    static bool isSiege(int soldierType) { return SoldierKind{soldierType}.isSiege(); }
    static bool isTrap(int soldierType) { return SoldierKind{soldierType}.isTrap(); }
    static bool isTower(int soldierType) { return SoldierKind{soldierType}.isTower(); }
    static bool isCrossBow(int soldierType) { return SoldierKind{soldierType}.isCrossBow(); }
    static bool isWallDefend(int soldierType) { return SoldierKind{soldierType}.isWallDefend(); }
    static bool isMyOwnTroop(int64_t troopId) { return getTroopById(troopId) != nullptr; }
    static bool isTroopAtHome(const Troop& troop);
    static bool isBuildingTraining(const City& city, int64_t buildingId);
    /// Whether a hostility with the role is in force.
    static bool isEnemy(int64_t roleId);
    static bool isEnemy(std::string_view roleName);
    static bool isAlly(int64_t allianceId);
    static bool isTroopContainsSpy(const Troop& troop);
    static bool isTroopAllSpy(const Troop& troop);
    static bool isTroopContainsSiege(const Troop& troop);
    static bool isCityStatusBattling(const City& city);
    static bool canOccupyWild();

    // Numbers.
    static int getAllNormalTroopCount();
    static int getNotReadEmailCount();
    static int64_t getPopuTotal();
    static int64_t getPopuUsed();
    /// Negative when there are more soldiers than room.
    static int64_t getPopuAvailable() { return getPopuTotal() - getPopuUsed(); }
    static int64_t getPopuWithoutInjuryByCity(const City& city);
    static int64_t getSpaceAvailable(const City& city);
    /// 1 for wild land that gives resources, 2 for all other.
    static int getWildKindByWildType(int wildType) { return wildType == 11 || wildType == 12 ? 1 : 2; }

    struct Production {
        int grain = 0;
        int iron = 0;
    };
    /// What wild land gives in an hour.
    static Production calcWildProduction(const WildNode& wild);
    /// The same for a wild node of the main city.
    static Production calcWildProduction(int wildNodeId);
    /// A bonus as a fraction; 0 for a technology that the player lacks.
    static float getAdditionByTechId(int techId);

    // Texts and pictures.
    /// The picture of a soldier's class; "" for classes without one.
    static std::string getEffectDescBySoldierType(int soldierType);
    /// What a node of the map gives to who holds it.
    static std::string getFeatureDesc(int nodeId);

    // Routes: point codes joined by commas.
    static Point getFirstPoint(std::string_view path);
    static Point getLastPoint(std::string_view path);
    static std::vector<Point> getVecPath(std::string_view path);
    static std::string getVecPathStr(const std::vector<Point>& points);
    static std::string getReversePath(std::string_view path);
    /// Turns the march home.
    static void reversePath(Marching& marching);

    // Rows.
    /// What the higher of the player's two VIP levels grants; null below level 1.
    static const BaseVip* getMyBaseVip();
    static std::vector<Ref<CopyDataCfg>> getCopyDataCfg(int chapter, int difficulty);
    static std::vector<Ref<MessagePush>> getMessagePushArray();

    // Removals.
    /// Dissolves a formed troop: its hero is free, and it eats no more.
    static void rmTroopById(int64_t troopId);
    static void removeTrainingById(int64_t slotId);
    static void removeObject(City& city, const Training* training);

    // For the debug log: who is in a troop.
    static void printCurrentTroopInfo(const Troop& troop);
    static void printCurrentUngroupTroopInfo(const City& city);
    static void printCurrentInjuredTroopInfo();
};
