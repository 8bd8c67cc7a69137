#pragma once

#include <vector>

#include "engine/core/Weak.h"
#include "engine/scene/Layer.h"

class BaseWonderLoc;
class MapView;
class MenuItem;
class OwnMarches;
class Sprite;
class TouchSprite;
class getWorldMapInfo;

/// All lands in one picture, with their wonders and the player's own city. A tap on one of them
/// leads to its land.
class WorldMapLayer final : public Layer {
public:
    static Ref<WorldMapLayer> create() { return make<WorldMapLayer>(); }
    bool init() override;
    void onEnter() override;
    void setTouchEnabled(bool enabled) override;

private:
    void loadMapData();
    void addFlag(const BaseWonderLoc& wonder);
    void addCity();
    /// The player's troops on long ways. A tap on one flies to it.
    void addMarches();
    void showMarch(int64_t troopId);
    /// The Dawn Tower, which the player wants back from Lord Varn, and the way there.
    void addGoal();
    /// The way to Lord Varn ends at this wonder.
    void leadTo(int wonder);
    void showGoal(const getWorldMapInfo& world);
    /// The city is in the middle. The first time the tower comes into sight then, unless the player touches the map.
    void glideToGoal(Point start);
    /// Shows at the window's edge where it lies.
    void pointToGoal();

    void reqGetWorldMapInfo();
    void showHolders(const getWorldMapInfo& result);
    void endBattles();
    /// Names that the screen's edges would cut move aside. Those for which that isn't enough are not seen.
    void keepNamesInSight();

    void callPlace(const TouchSprite* place);
    /// Whoever taps Lord Varn or the way to him reads what it is.
    void callGround(Point place);
    /// Once the player has seen what he needs there.
    void goToGoal();
    void goTo(int nodeId);
    void eventGoIntoMarket();

    MapView* m_pView = nullptr;
    Node* m_pLandNames = nullptr;
    OwnMarches* m_pMarches = nullptr;
    int m_iGoal = 0;
    /// While the player's alliance doesn't hold it.
    Node* m_pWayToGoal = nullptr;
    /// Lord Varn's, at the left edge and at the right one.
    std::vector<MenuItem*> m_vecFaces;
    /// Beside the names of their wonders.
    std::vector<Weak<Sprite>> m_vecBattles;
};
