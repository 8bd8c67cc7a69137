#pragma once

#include <array>

#include "actions/BattleTroopInfoScrollLayer.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/maps/BattleCalls.h"

class HeroCut;
class MenuItem;
class TabPages;

/// The battle that is about to be fought for a place on the map: when it begins, and who takes part on either side.
/// Whoever does can call others to it.
class BattleGroundInfoLayer final : public Layer {
public:
    static Ref<BattleGroundInfoLayer> create(const getMapInfo_NodeInfo& node) {
        return make<BattleGroundInfoLayer>(node);
    }
    bool init(const getMapInfo_NodeInfo& node);

private:
    enum Side { kAttackers, kDefenders, kSides };

    void addTabs();
    void fillList(Node* page, Side side);
    /// Whether the player stands with them.
    bool isBlue(Side side) const;
    /// The looks of those who stand for a side.
    int getSoldiers(Side side) const;

    void reqGetBattleGroundInfo();
    void respGetBattleGroundInfo(const getBattleGroundInfo& battle);
    static Side getSide(const getBattleGroundInfo_BattleInfo& info);
    void addTroop(const getBattleGroundInfo_BattleInfo& info);
    /// Those whom the player's scouts have seen there.
    void addScouted();
    void addFacts(const getBattleGroundInfo& battle);
    /// Who goes to see the fight doesn't come back to a countdown that has ended.
    void leaveWhenOver();
    /// Nobody stays where others have fought, or where there was no fight.
    void leaveEmptyField();
    /// What they fight for stands between them.
    void addPlace();
    /// The soldiers of both sides as a bar in two colours.
    void addBalance(int attackers, int defenders);

    void showCalls();
    /// Whoever follows the call is seen as soon as he is there.
    void lookForHelp();
    Ref<HeroCut> createArrival(const getBattleGroundInfo_BattleInfo& helper) const;

    getMapInfo_NodeInfo m_oNode;
    int64_t m_lFightTime = 0;
    std::array<BattleTroopInfoScrollLayer::Troops, kSides> m_arrTroops;
    int m_iOwnPopulation = 0;
    /// Of the player's soldiers; 0 where he has none there.
    int m_iOwnKind = 0;
    int m_iScouted = 0;
    bool m_bTakesPart = false;
    /// The player's own side.
    Side m_eSide = kAttackers;
    BattleCalls m_oCalls{this};
    Node* m_pBoard = nullptr;
    Node* m_pBattle = nullptr;
    TabPages* m_pPages = nullptr;
    MenuItem* m_pCall = nullptr;
};
