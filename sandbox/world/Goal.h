#pragma once

#include <map>
#include <string>

#include "base/NodeType.h"
#include "sandbox/world/Lord.h"

class BaseTrial;
class World;

/// What can be the goal of a march.
struct Goal {
    int nodeId = 0;
    /// 0 where nothing stands.
    NodeType type{};
    std::string name;
    /// Whose city it is; null for other places.
    Lord* owner = nullptr;
    /// Null unless it is wild land around the visitor's city.
    loginToCp::WildInfo* wild = nullptr;
    /// Null unless it is the trial that the visitor has prepared.
    const BaseTrial* trial = nullptr;
    /// Of a village or a camp: the higher, the more men guard it.
    int level = 0;
    /// How many days the world boss has had to grow; 0 unless he is there.
    int bossDay = 0;
    /// Of each kind that he brings along.
    int bossSoldiers = 0;

    /// Who defends the place where no lord does.
    std::vector<TeamInfo> getGuards(World& world) const;
    /// The same, troop by troop: those outside are met first.
    struct Post {
        bool isOutside = false;
        std::vector<TeamInfo> guards = {};
    };
    std::vector<Post> getPosts(World& world) const;
};

/// How many tens of men may guard a place, so that a lord who has only just begun can win his first wars beside his
/// home; no limit elsewhere.
int getLevelNear(const Lord& newcomer, int nodeId);
/// The place as a lord finds it: each sees wild land of his own.
Goal findGoal(World& world, Lord& visitor, int nodeId);
/// Who holds places that are not his own city, with a troop or with people of his, by their nodes.
std::map<int, Lord*> listOccupiers(const World& world);
/// Who holds this one; null for nobody.
Lord* findOccupier(const World& world, int nodeId);
/// Where trials are fought, in the wild land around a city.
inline constexpr int kTrialNode = 5'015'014;
inline bool isWildLand(int nodeId) {
    return nodeId / 1'000'000 >= 5;
}
