#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "protocol/VLProtocol.pb.h"

/// The first entry of a message's list that fits; null for none.
template <class List, class Test>
auto* findIn(List* list, const Test& fits) {
    const auto found = std::find_if(list->begin(), list->end(), fits);
    return found != list->end() ? &*found : nullptr;
}
template <class List, class Test>
void eraseFrom(List* list, const Test& fits) {
    list->erase(std::remove_if(list->begin(), list->end(), fits), list->end());
}

inline constexpr int64_t kHour = 3'600'000;

/// What something costs, or brings.
struct Price {
    int64_t grain = 0;
    int64_t iron = 0;
    int64_t coin = 0;
    int64_t diamonds = 0;
    int64_t exploit = 0;
    int64_t soul = 0;
    /// Never a price.
    int64_t experience = 0;
};

using TroopInfo = loginToCp::TroopInfo;
using TeamInfo = loginToCp::TroopInfo::TeamInfo;

/// How a troop stands: in front of a wall or behind it, unless it is away.
enum TroopStand { kStanding = 0, kInside = 1, kMarching = 2, kFighting = 3 };
/// The technology that lets builders finish sooner.
inline constexpr int kMasonry = 14002;
/// Whether lords have a technology from their alliance.
constexpr bool isOfAlliance(int techId) {
    return techId >= 20'000 && techId <= 20'008;
}

/// A lord of the world. His state is made of the protocol's own messages, each under its name in one envelope: the
/// login with his city and his troops, his heroes, his friends, and whatever else a client can ask for.
struct Lord {
    args state;
    /// What he was told while he was away, oldest first.
    std::vector<args> missed;
    // What has grown of the next sack of grain and the next bar of iron.
    double grainToCome = 0;
    double ironToCome = 0;
    /// The land whose map he looks at; 0 for none.
    int watchedLand = 0;
    /// When he last levied the cities that he holds, by their nodes.
    std::map<int, int64_t> levies;
    /// Since when his troops dig for diamonds, by the ores that they hold.
    std::map<int, int64_t> diggings;
    /// The place where he fights and has called for help, and when somebody answers; 0 for none.
    int callsFrom = 0;
    int64_t answerTime = 0;
    /// What others are going to say of his fights.
    std::vector<systemMessage> fightTalk;
    /// The battle props that his troops have taken along, by their ids.
    std::map<int64_t, std::vector<int>> battleProps;

    loginToCp& getLogin() { return *state.mutable_logintocp(); }
    const loginToCp& getLogin() const { return state.logintocp(); }
    loginToCp::RoleInfo& getRole() { return *getLogin().mutable_roleinfo(0); }
    const loginToCp::RoleInfo& getRole() const { return getLogin().roleinfo(0); }
    loginToCp::CityInfo& getCity() { return *getLogin().mutable_cityinfo(0); }
    const loginToCp::CityInfo& getCity() const { return getLogin().cityinfo(0); }

    int64_t getId() const { return getRole().id(); }
    /// The account that plays him; nobody's when empty.
    std::string getAccount() const { return getLogin().inputmeta_size() > 0 ? getLogin().inputmeta(0) : std::string(); }

    auto* getEquipment() { return state.mutable_getequipmentsinfo()->mutable_equipinfo(); }

    // Null when he has none.
    loginToCp::BuildingInfo* findBuilding(int64_t id);
    TroopInfo* findTroop(int64_t id);
    /// The soldiers of no troop, with the wall's defences; and those who are to be healed.
    TroopInfo& getGarrison() { return getTroop(0); }
    TroopInfo& getInfirmary() { return getTroop(2); }

    /// The level of his highest building of a type; 0 without one.
    int getLevel(int buildingType) const;
    int getTechLevel(int techId) const;
    /// What a technology adds, as a fraction.
    float getTechBonus(int techId) const;
    bool hasTitle(int title) const;
    /// The land that an alliance is lord of, as far as he knows; 0 for none.
    int findRuledLand(int64_t allianceId) const;

    /// How often he has done something, as the login tells it. Most of it counts for a day.
    loginToCp::WelfareQueueInfo& getCounter(int action);
    /// When he has last driven robbers off from a place around his city, or beaten the guards of a castle; 0 for never.
    int64_t getVictory(int nodeId) const;
    void noteVictory(int nodeId, int64_t now);
    int countProps(int propId) const;
    /// Those that stand for one of his treasures go there.
    void addProps(int propId, int count);
    /// He uses one that he has, or buys it for diamonds at once. False when he can't.
    bool useProp(int propId, bool byDiamonds);
    /// False, and nothing is taken, when he doesn't have enough.
    bool pay(const Price& price);
    /// His stores take no more grain and iron than they hold.
    void earn(const Price& gain);

private:
    void learn(int64_t experience);
    TroopInfo& getTroop(int type);
    int getStorageMax() const;
};

/// The population of its soldiers.
int countPeople(const TroopInfo& troop);
/// Its soldiers, a rider as one.
int countMen(const TroopInfo& troop);
/// Soldiers join the troop's team of their kind. A new team takes the id.
TeamInfo& addSoldiers(TroopInfo& troop, int soldierType, int quantity, int64_t newId);
