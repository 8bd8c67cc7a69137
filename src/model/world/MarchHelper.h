#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

class ActionStart;
class City;
class MarchInfo;
class Marching;
class getMarchInfo_MarchInfo;

/// Questions about who marches where.
class MarchHelper {
public:
    static Marching* getMarchingByTroopId(int64_t troopId);
    static Marching* getMarchingByActionId(int64_t actionId);
    /// Only those that fight now.
    static std::vector<Ref<Marching>> getMarchingArrayByBattleId(int64_t battleId);
    static ActionStart* getActionStartByActionId(int64_t actionId);
    static std::vector<Ref<ActionStart>> getActionStartArrayByBattleId(int64_t battleId);
    /// The first of those who ride to the player's city to fight; null when nobody does.
    static ActionStart* findNextAttack();
    /// The march that the model holds for an entry of the server's reply.
    static MarchInfo* isMarchInfoContained(const getMarchInfo_MarchInfo& entry);
    /// When there is something to see of it: it arrives, or the battle begins for which it waits there a while.
    static int64_t getMoment(const Marching& march);
    static bool isNodeBattling(int nodeId);
    static bool isCityStatusBattling(const City& city);

    // Routes: point codes joined by commas.

    static Point getFirstPoint(std::string_view path);
    static Point getLastPoint(std::string_view path);
    static std::vector<Point> getVecPath(std::string_view path);
    static std::string getVecPathStr(const std::vector<Point>& points);
    static std::string getReversePath(std::string_view path);
    /// Turns the march home.
    static void reversePath(Marching& marching);
};

/// Tells the maps and the hints that troops have set out, arrived or turned.
void postMarches();
