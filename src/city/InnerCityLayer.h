#pragma once

#include "engine/scene/Layer.h"

class Building;
class BuildSprite;
class MapView;
class TouchSprite;

/// The city within its walls. The player walks through it, and a tap on a building opens it.
class InnerCityLayer final : public Layer {
public:
    static Ref<InnerCityLayer> create() { return make<InnerCityLayer>(); }
    bool init() override;
    void onEnter() override;
    /// Off while a screen covers the city. When it comes back, its buildings show what has become of them.
    void setTouchEnabled(bool enabled) override;

private:
    void addBuilding(Building* building);
    void refreshPlates();
    void callOpenBuild(const TouchSprite* sprite);
    /// Opens the first building of a kind; without one nothing happens.
    void openBuildingOfType(int type);
    void playMusic();

    MapView* m_pView = nullptr;
    int m_iHouses = 0;
};
