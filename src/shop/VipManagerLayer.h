#pragma once

#include <string>

#include "engine/scene/Layer.h"

class BaseVip;
class ScrollView;

/// What each VIP level grants, on a page of its own. Buttons and swipes turn the pages.
class VipManagerLayer final : public Layer {
public:
    static Ref<VipManagerLayer> create() { return make<VipManagerLayer>(); }
    bool init() override;
    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;

private:
    void addPages();
    /// The buttons beside the badge.
    void addTurns();
    Ref<Node> makePage(const BaseVip& vip, Size size) const;
    /// The level, and how many diamonds lead to it.
    void addHead(Node* page, const BaseVip& vip) const;
    void showPage(int level, float seconds);
    void callRecharge();

    ScrollView* m_pPages = nullptr;
    Node* m_pBack = nullptr;
    Node* m_pOn = nullptr;
    /// The VIP level of the page that is open.
    int m_iLevel = 1;
};
