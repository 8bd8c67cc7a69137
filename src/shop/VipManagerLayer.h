#pragma once

#include "engine/scene/Layer.h"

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
    /// The buttons beside the throne.
    void addTurns();
    void showPage(int level, float seconds);
    void callRecharge();

    ScrollView* m_pPages = nullptr;
    Node* m_pBack = nullptr;
    Node* m_pOn = nullptr;
    /// The VIP level of the page that is open.
    int m_iLevel = 1;
};
