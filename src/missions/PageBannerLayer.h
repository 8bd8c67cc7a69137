#pragma once

#include "engine/scene/Layer.h"

class MissionHintLayer;

/// The mission's banner on whatever page is open, as soon as the mission is fulfilled there: nobody goes back
/// for his reward. Its button stands in the bar between the title and the way back. Once that is paid it leads on to
/// the next mission as long as the page is open. What has no title makes room at its foot.
class PageBannerLayer final : public Layer {
public:
    static Ref<PageBannerLayer> create() { return make<PageBannerLayer>(); }
    bool init() override;

private:
    void look(float seconds);
    /// At once, when there is no page any more.
    void leave();
    bool isWanted();
    void slide(bool isIn);
    /// Between the page's buttons for help and for the way back, or at the foot where there is no title.
    void choosePlace();
    void putTitleBack();
    /// So much of their room is taken at its right side, or at the left one.
    void makeTitleStandAside(float room, float taken, bool isRight);
    /// What is in front ends above the banner, and all pages above the adviser who speaks there.
    void makeRoom(bool isNeeded);

    MissionHintLayer* m_pBanner = nullptr;
    /// Where it stands, and where it waits.
    Point m_oPlace;
    Point m_oAway;
    /// It stands aside for the banner.
    Weak<Node> m_pTitle;
    float m_fTitleSize = 1;
    Point m_oTitlePlace;
    /// What shows below the page then.
    Node* m_pGround = nullptr;
    /// By its way back.
    Weak<Node> m_pPage;
    bool m_bIsIn = false;
    /// There was a reward on this page.
    bool m_bLeads = false;
    float m_fNeedsRoom = 0;
};
