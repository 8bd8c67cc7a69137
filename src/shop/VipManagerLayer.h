#pragma once

#include <string>

#include "engine/scene/Layer.h"

class BaseVip;
class Label;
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
    /// The level, and how many diamonds lead to it.
    void addHead(Node* page, const BaseVip& vip) const;
    /// A fraction of the window's width, and a line of the page.
    Point getPlace(const Node& page, float x, int line) const;
    Label* addText(Node* page, const std::string& text, Point at, Color color, float width) const;
    void showPage(int level, float seconds);
    void callRecharge();

    ScrollView* m_pPages = nullptr;
    Node* m_pLeft = nullptr;
    Node* m_pRight = nullptr;
    /// The VIP level of the page that is open.
    int m_iLevel = 1;
};
