#pragma once

#include "engine/scene/Layer.h"

class FeatureMenu;
class LordStrip;
class getActivity;

/// The bar at the top of the city and of all maps: who the player is, what he owns, and the way to everything that
/// isn't a building.
class CityMenuLayer final : public Layer {
public:
    static Ref<CityMenuLayer> create() { return make<CityMenuLayer>(); }
    bool init() override;
    void onEnter() override;
    /// What no button takes doesn't reach the city behind the bar.
    bool touchBegan(const Touch& touch) override;

    FeatureMenu* getMenu() const { return m_pMenu; }

private:
    /// Panels that are part of the bar; which ones depends on the root layer.
    void addPanels();
    void addMissionHint();

    /// Asks whether a reward waits behind an activity. The first time, the daily recharge opens by itself where it
    /// runs.
    void checkActivities();
    void respActivities(const getActivity& list);
    /// Only to somebody who rests in his city, never on his way somewhere.
    void offerRecharge();

    LordStrip* m_pStrip = nullptr;
    FeatureMenu* m_pMenu = nullptr;
    Node* m_pMissionHint = nullptr;
    /// So many missions wait for their reward, as its number says.
    int m_iFinished = 0;
    /// Only in the city of a grown lord, and while no mission calls.
    Node* m_pGoal = nullptr;
};
