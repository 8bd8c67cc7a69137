#pragma once

#include <string>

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
    bool isInSight() const override { return m_bIsShown; }
    MenuItem* getButton() const { return m_pBanner; }
    /// On pages it is a button beside the title: a green one with the reward's chest, then one that leads on.
    void setShort();

private:
    void addGift();
    void addTroop();
    void refreshMissionDesc();
    /// The view moves to where the mission is done, unless he has touched something meanwhile.
    void showPlace();
    /// Coins run out, and soldiers get well, whatever he looks at.
    void followFirst();
    /// No wider than its words need: it hides less of the city.
    void fitBanner();
    void callCheckMission();
    void claim();
    /// In when it is out, and out when it is in.
    void changeMoveState();

    /// What slides in and out.
    Node* m_pAll = nullptr;
    MenuItem* m_pBanner = nullptr;
    Label* m_pHint = nullptr;
    /// The mission that it tells of.
    int m_iMission = 0;
    /// What has to be done before it.
    std::string m_sFirst;
    /// It was out of sight before, and goes again with the reward.
    bool m_bCameToCall = false;
    Sprite* m_pDone = nullptr;
    /// Where it is done, as a small picture.
    Sprite* m_pPlace = nullptr;
    /// Behind the words: it leads there.
    Sprite* m_pArrow = nullptr;
    /// A reward waits.
    Node* m_pGift = nullptr;
    /// In its place, on the button that leads on.
    Sprite* m_pScroll = nullptr;
    MenuItem* m_pTake = nullptr;
    std::string m_sTake;
    /// His troop has its men, and waits for its hero.
    Node* m_pLacksHero = nullptr;
    /// For so many seconds a tap that was meant for the reward leads nowhere else.
    float m_fTaken = 0;
    bool m_bIsShort = false;
    bool m_bIsShown = true;
    bool m_bMoves = false;
};
