#pragma once

#include <string>
#include <vector>

#include "engine/controls/MenuItem.h"
#include "uikit/maps/BattleSides.h"

class CopyDataCfg;
class Hero;
class RoadAhead;

/// Who sets out for a zone of the copies, and whom he will meet: both sides face each other behind the road that leads
/// past all gates.
class ZoneScene final : public Node {
public:
    /// The function runs when the player taps his leader.
    static Ref<ZoneScene> create(int zone, Size size, const MenuItem::Call& tapped) {
        return make<ZoneScene>(zone, size, tapped);
    }
    bool init(int zone, Size size, const MenuItem::Call& tapped);

    /// Null for nobody. An arrow tells that others may lead, too.
    void showLeader(const Hero* hero, bool hasOthers, const std::string& whoIsAway);
    /// So many soul fragments lie behind the last one besides.
    void showGates(const std::vector<Ref<CopyDataCfg>>& gates, int treasure);
    /// How many gates fall before one holds out, and what is told of that one.
    void showForecast(size_t falling, const std::string& told);

private:
    void addGround(int zone);
    /// What all gates bring together.
    void showGains(int treasure);
    /// With his name: each side has one.
    Ref<Node> createLeader(BattleSide side, const std::string& picture, const std::string& name,
                           float stature = 1) const;
    /// He laughs as long as nobody would get as far as him.
    void showMaster(bool isSafe);

    MenuItem::Call m_oTapped;
    std::vector<Ref<CopyDataCfg>> m_vecGates;
    /// The leader from head to foot; empty for nobody.
    std::string m_oStrWalker;
    MenuItem* m_pLeader = nullptr;
    Node* m_pMaster = nullptr;
    Node* m_pGains = nullptr;
    RoadAhead* m_pRoad = nullptr;
};
