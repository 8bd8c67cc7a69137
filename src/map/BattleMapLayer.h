#pragma once

#include "engine/scene/Layer.h"
#include "map/NodeCache.h"

class MapNodes;
class MapView;
class OtherMarches;
class OwnMarches;
class TileMap;
class TouchSprite;
class Troop;
class TroopSigns;

/// The map of the current land: its villages, cities and wonders, who marches across it, and what can be done there.
class BattleMapLayer final : public Layer {
public:
    static Ref<BattleMapLayer> create() { return make<BattleMapLayer>(); }
    bool init() override;
    void onEnter() override;
    void setTouchEnabled(bool enabled) override;

    void locate(Point cell);

private:
    bool addMap();
    /// In the middle of the window.
    Point getShownCell() const;

    void refresh();
    /// The nearest free village that the player wins well, or wins at all, while his troop is at home; 0 for none.
    int findGoal() const;
    /// It calls him.
    void callToGoal();
    /// Whoever has come home sees it, too, where it lies near enough.
    void glideToGoal();
    void refreshNodes();
    /// Snow, grass or sand, as the current land has it.
    void refreshGround();
    /// So that nothing lies on a name.
    void seatNames();
    /// For the guide.
    void nameNodes();

    void callMoved();
    void callNode(const TouchSprite* node);
    void callGround(Point place);
    void displayNodeInfo(int nodeId);

    void eventLocateCityMajor();
    void eventRefreshMoveMyCity();
    void eventLocateCoord(int64_t nodeId);
    using Fits = std::function<bool(const NodeCache::NodeInfo&)>;
    /// To the nearest such place around the player's city, as soon as the server has told where it is.
    void seek(const Fits& fits);
    void findSought();
    void eventLocateTroop(const Troop* troop);
    /// The player's troop leaves its gate.
    void followOut(int64_t troopId);
    /// The view rides along with it, nearer until that moment.
    void follow(int64_t troopId, int64_t nearUntil = 0);
    /// Somebody sets out against his city before his eyes: he sees him ride there.
    void followAttack();
    void eventAlertLocateLayer();
    void eventShowRoute(int64_t troopId);
    void eventRefreshByForce();
    /// As soon as he sees the map again.
    void celebrate();

    /// The figure of a troop that marches here; null when there is none.
    Node* findFigure(int64_t troopId) const;
    void hideRoute();
    void hideTroopCap();

    int m_iGoal = 0;
    MapView* m_pView = nullptr;
    TileMap* m_pGround = nullptr;
    int m_iLand = 0;
    MapNodes* m_pNodes = nullptr;
    OwnMarches* m_pMarches = nullptr;
    TroopSigns* m_pSigns = nullptr;
    /// There as long as the player watches how his men set out.
    Node* m_pSettingOut = nullptr;
    OtherMarches* m_pOthers = nullptr;
    /// When the last attack set out that he has seen.
    int64_t m_lAttack = 0;
    Ref<NodeCache> m_pCache;
    /// The buttons above a troop that marches.
    Weak<Node> m_pTroopCap;
    Point m_oCell;
    /// Where somebody has led the player; the guide leads him to wonders.
    int m_iWonder = 0;
    /// The place that he has won last and hasn't seen yet; 0 for none.
    int m_iWon = 0;
    /// How many have been told.
    Fits m_oSought;
};
