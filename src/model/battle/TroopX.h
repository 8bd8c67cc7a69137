#pragma once

#include <map>

#include "base/NodeType.h"
#include "model/ModelTypes.h"
#include "model/battle/HeroX.h"
#include "model/battle/TeamX.h"

class battleEnd_RoleInfo;
class battleEnd_RoleInfo_TroopInfo;
class scoutEnd_TroopInfo;

/// A troop in a battle report or a scout report.
class TroopX final : public Object {
public:
    static Ref<TroopX> create() { return Ref<TroopX>::adopt(new TroopX); }
    /// Reads one troop of a role. For a replay, troops that won count as still fighting.
    static Ref<TroopX> parseFromTroopInfo(const battleEnd_RoleInfo& role, const battleEnd_RoleInfo_TroopInfo& info,
                                          int dstNodeId, NodeType dstNodeType, bool forReplay);
    static Ref<TroopX> parseFromTroopInfo(const scoutEnd_TroopInfo& info);

    FIELD(std::string, TroopName)
    FIELD(std::string, CityName)
    // The owner.
    FIELD(int64_t, RoleId)
    FIELD(std::string, RoleName)
    FIELD(RaceType, RaceType, RaceType::Sidrath)
    FIELD(BattleType, BattleType)
    /// Null for none.
    FIELD(Ref<HeroX>, Hero)
    /// Where the battle took place.
    FIELD(int, DstNodeId)
    FIELD(NodeType, DstNodeType)

    // What is added to the multipliers of every team.
    FIELD(float, AddHeroAtk)
    FIELD(float, AddHeroDfd)
    FIELD(float, AddRaceAtk)
    FIELD(float, AddNodeDfd)
    FIELD(float, AddBuffAll)

    std::vector<TeamX>& getTeamArray() { return m_vecTeamArray; }
    const std::vector<TeamX>& getTeamArray() const { return m_vecTeamArray; }
    /// The level of each technology of the owner and the owner's alliance.
    std::map<int, int>& getMapTech() { return m_mapTech; }
    const std::map<int, int>& getMapTech() const { return m_mapTech; }
    /// The items that the troop carried.
    std::vector<int>& getVecProp() { return m_vecProp; }
    const std::vector<int>& getVecProp() const { return m_vecProp; }

    /// Works out the additions from all the rest.
    void calculate();

private:
    /// Adds up what the troop, its hero and the technologies give to one of its teams.
    void strengthen(TeamX& team) const;

    std::vector<TeamX> m_vecTeamArray;
    std::map<int, int> m_mapTech;
    std::vector<int> m_vecProp;
};
