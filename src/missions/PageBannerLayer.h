#pragma once

#include "engine/scene/Layer.h"

/// The mission's banner at the foot of whatever page or window is open, as soon as the mission is fulfilled there:
/// nobody goes back for his reward. Once that is paid it leads on to the next mission for a while. Where nothing is
/// free at the foot only the mission's chest is there, beside the page's title, if anywhere.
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
    void addChest();
    /// The banner keeps off all that can be read or pressed.
    bool hasRoom() const;
    /// Shows the chest where nothing is hidden, if anywhere. Once it is paid it leads on, too.
    void showChest(bool isWanted);
    /// Pages end above the adviser who speaks there, so that she hides nothing of them.
    void makeRoom(bool isNeeded);

    Node* m_pBanner = nullptr;
    Node* m_pChest = nullptr;
    /// What shows below the page then.
    Node* m_pGround = nullptr;
    /// By its way back.
    Weak<Node> m_pPage;
    bool m_bIsIn = false;
    /// How much longer it leads on.
    float m_fLeads = 0;
    float m_fNeedsRoom = 0;
};
