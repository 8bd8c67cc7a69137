#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "guide/Patience.h"

class RookieGuide;

/// The hand that shows the player what to press next, and a light around each thing that he can choose from.
class GuidePointer final : public Node {
public:
    static Ref<GuidePointer> create() { return make<GuidePointer>(); }
    bool init() override;

    /// Nothing where the sight is empty.
    void show(const GuideSight& sight, Help help);
    /// Calls whoever has tapped elsewhere.
    void hop();
    /// Whether he can choose what lies there.
    bool offers(Point place) const;
    /// All that he can choose, in the window.
    std::vector<Rect> getOfferedAreas() const;

private:
    void offer(const std::vector<Node*>& things);

    RookieGuide* m_pHand = nullptr;
    std::vector<RookieGuide*> m_vecOffers;
    /// What the hand has pointed at last, or what came into view for it.
    Thing m_eSeen{};
};
