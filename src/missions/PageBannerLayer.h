#pragma once

#include "engine/scene/Layer.h"

/// The mission's banner at the foot of whatever page or window is open, as soon as the mission is fulfilled there:
/// nobody goes back for his reward. Once that is paid it leads on to the next mission for a while. The page makes room
/// for it, so that it hides nothing there.
class PageBannerLayer final : public Layer {
public:
    static Ref<PageBannerLayer> create() { return make<PageBannerLayer>(); }
    bool init() override;

private:
    void look(float seconds);
    /// At once, when there is no page any more.
    void leave();
    bool isWanted(float seconds);
    void slide(bool isIn);
    /// Pages end above the banner, and above the adviser who speaks there.
    void makeRoom(bool isNeeded);

    Node* m_pBanner = nullptr;
    /// What shows below the page then.
    Node* m_pGround = nullptr;
    /// By its way back.
    Weak<Node> m_pPage;
    bool m_bIsIn = false;
    /// How much longer it leads on.
    float m_fLeads = 0;
    float m_fNeedsRoom = 0;
};
