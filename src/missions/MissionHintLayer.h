#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "uikit/panels/SlidingPanel.h"

class Label;
class Sprite;

/// The banner below the top bar that tells what the main line asks for. A tap leads there, or claims the reward.
class MissionHintLayer final : public Layer, public SlidingPanel {
public:
    static Ref<MissionHintLayer> create() { return make<MissionHintLayer>(); }
    bool init() override;
    void changeMoveState() override;
    MenuItem* getButton() const { return m_pBanner; }
    /// In place of a page's title it says only that a reward waits, which leaves room beside it.
    void setShort(bool isShort);

    /// Lords above it know their way.
    static constexpr int kLastLevel = 27;

private:
    void addGift();
    void refreshMissionDesc();
    /// No wider than its words need: it hides less of the city.
    void fitBanner();
    void callCheckMission();

    /// What slides in and out.
    Node* m_pAll = nullptr;
    MenuItem* m_pBanner = nullptr;
    Label* m_pHint = nullptr;
    /// The mission that it tells of.
    int m_iMission = 0;
    /// The last one of which he knows that its reward waits.
    int m_iCalled = 0;
    Sprite* m_pDone = nullptr;
    /// A reward waits.
    Node* m_pGift = nullptr;
    Node* m_pTake = nullptr;
    bool m_bIsShort = false;
    bool m_bIsShown = true;
    bool m_bMoves = false;
};
