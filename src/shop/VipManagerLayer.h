#pragma once

#include "engine/scene/Layer.h"

class BaseVip;
class ScrollView;

/// What each VIP level grants, on a page of its own. A swipe turns the pages.
class VipManagerLayer final : public Layer {
public:
    static Ref<VipManagerLayer> create() { return make<VipManagerLayer>(); }
    bool init() override;
    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;

private:
    void addPages();
    Ref<Node> makePage(const BaseVip& vip, Size size) const;
    void showPage(int level, float seconds);
    void callRecharge();

    ScrollView* m_pPages = nullptr;
    Node* m_pLeft = nullptr;
    Node* m_pRight = nullptr;
    /// The VIP level of the page that is open.
    int m_iLevel = 1;
};
