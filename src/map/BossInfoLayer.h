#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/troops/Troop.h"
#include "protocol/VLProtocol.pb.h"

class Label;
class MammothHunt;

/// Tells of the world boss, as long as he is there, and of those who defend him.
class BossInfoLayer final : public Layer {
public:
    using NodeInfo = getMapInfo_NodeInfo;

    /// Null while he is away.
    static Ref<BossInfoLayer> create(const NodeInfo& node) { return make<BossInfoLayer>(node); }
    bool init(const NodeInfo& node);

private:
    /// A height in pixels as a fraction of the page. What stands below the scene moves apart on a high one.
    float up(float pixels) const;
    void addScene();
    void addBoss();
    /// How a fight would go, or what he is where nobody knows.
    void showOdds();
    void addDefenders();
    Node* addHero(Point place, int level);

    void refreshTime();
    void refreshBattle();
    /// Whoever would go, unless he is away.
    void refreshHunter();
    void eventTurnRebelToVillage(int nodeId);

    void callMilitary();
    void callViewBattle();

    NodeInfo m_oNode;
    /// When he leaves. The model may know of the next evening by then.
    int64_t m_lEndMillis = 0;
    Node* m_pPanel = nullptr;
    MammothHunt* m_pHunt = nullptr;
    Label* m_pTimeLeft = nullptr;
    Label* m_pAway = nullptr;
    Node* m_pOdds = nullptr;
    Ref<Troop> m_pHunter;
    bool m_bIsAway = false;
    MenuItem* m_pMilitary = nullptr;
    MenuItem* m_pViewBattle = nullptr;
};
