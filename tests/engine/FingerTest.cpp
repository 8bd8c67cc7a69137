
/*
 * Taps on and around small controls and checks which of them, if any, takes the tap. A control is
 * also hit a little outside its edges, and the tests pin down how far that goes and who wins: the
 * nearest one, unless something in front or the edge of a list forbids it. Callbacks add a name to
 * a log, which tapAt returns and empties, so an empty answer means that nobody reacted.
 */
#include "engine/controls/ControlButton.h"
#include "engine/controls/Menu.h"
#include "engine/controls/Slider.h"
#include "engine/scene/Layer.h"
#include "engine/views/ScrollView.h"
#include "engine/views/WidgetLayer.h"
#include "tests/engine/TouchTest.h"

namespace {

/// Small buttons, and fingers that come down beside them.
class FingerTest : public TouchTest {
protected:
    void SetUp() override {
        TouchTest::SetUp();
        m_pScreen = scene()->add(Layer::create());
        m_pMenu = m_pScreen->add(Menu::create());
    }
    // The size is that of the picture, and the callback logs the name.
    MenuItem* addItem(Node* menu, Point at, const std::string& name, Size size = {40, 20}) {
        return menu->add(
            MenuItem::create({.normal = picture(static_cast<int>(size.width), static_cast<int>(size.height))},
                             {m_pScreen, [this, name] { m_oStrLog += name; }}),
            {.at = at});
    }
    std::string tapAt(Point place) {
        tap(place);
        return std::exchange(m_oStrLog, {});
    }

    Layer* m_pScreen = nullptr;
    Menu* m_pMenu = nullptr;
    std::string m_oStrLog;
};

}  // namespace

// An item of 40 by 20 at (300, 300) reaches from 280 to 320 and from 290 to 310. A tap 25 to the
// side is 5 outside, one 25 above is 15 outside, and both must hit. At 40 above, 30 beyond the
// edge, nothing may happen.
TEST_F(FingerTest, WhateverCanBeTappedIsHitBesideItsMiddle) {
    const auto hit = [this] { m_oStrLog += "hit"; };
    using Add = std::function<void(Point)>;
    const std::pair<const char*, Add> kinds[] = {
        {"menu item", [&](Point at) { addItem(m_pMenu, at, "hit"); }},
        {"button",
         [&](Point at) {
             m_pScreen->add(ControlButton::create({.size = {40, 20}, .upInside = {m_pScreen, [hit] { hit(); }}}),
                            {.at = at});
         }},
        {"slider",
         [&](Point at) {
             m_pScreen->add(Slider::create({.background = picture(100, 10), .changed = {m_pScreen, [hit] { hit(); }}}),
                            {.at = at});
         }},
        {"widget",
         [&](Point at) {
             // A widget is placed by its corner, so half its size is taken off to bring its middle
             // to the same point as the others.
             Widget* widget = m_pScreen->add(WidgetLayer::create())->add(Widget::create(), {.at = at - Point{20, 10}});
             widget->setContentSize({40, 20});
             widget->setTouchEnabled(true);
             widget->setListener({m_pScreen, [hit](Widget*, TouchPhase phase) {
                                      // The listener hears the other phases too. Counting one of
                                      // them keeps a tap to a single "hit".
                                      if (phase == TouchPhase::Ended) hit();
                                  }});
         }},
    };
    for (const Size device : {Size{640, 960}, Size{640, 1136}, Size{768, 1024}}) {
        stage().setDesignSize(device);
        for (const auto& [kind, add] : kinds) {
            m_pScreen->removeAll();
            // The menu went with the rest of the screen, and addItem needs one that is alive.
            m_pMenu = m_pScreen->add(Menu::create());
            add({300, 300});
            for (const Point way : {Point{0, 0}, {-25, 0}, {25, 0}, {0, -25}, {0, 25}, {25, 25}}) {
                EXPECT_EQ(tapAt(Point{300, 300} + way), "hit")
                    << kind << " " << device.height << " " << way.x << "," << way.y;
            }
            EXPECT_EQ(tapAt({300, 340}), "") << kind;
        }
    }
}

// The lower item ends at 310 and the upper one starts at 330. A tap at 315 is 5 from the one and
// 15 from the other, and at 325 it is the other way round, although the two are in different
// menus.
TEST_F(FingerTest, TheNearestNeighbourIsMeant) {
    addItem(m_pMenu, {300, 300}, "low");
    addItem(m_pScreen->add(Menu::create()), {300, 340}, "high");
    EXPECT_EQ(tapAt({300, 315}), "low");
    EXPECT_EQ(tapAt({300, 325}), "high");
    // It may slide to the other one, but not beyond what a finger covers.
    MenuItem* off = addItem(m_pMenu, {360, 300}, "off");
    off->setEnabled(false);
    // The disabled item starts at 340, 5 away, while "low" ends at 320, 15 away. The nearer one
    // takes the tap and does nothing with it. Once hidden, it no longer counts.
    EXPECT_EQ(tapAt({335, 300}), "") << "it is nearer than the one that is on";
    off->setVisible(false);
    EXPECT_EQ(tapAt({328, 300}), "low");
}

// The card covers 150 to 450 and 200 to 400, so both taps fall inside it. The first is only 5 and
// 10 outside the small button and goes to that. The second is 30 away from it and is left to the
// card.
TEST_F(FingerTest, WhatAButtonStandsOnIsNoNeighbour) {
    addItem(m_pScreen->add(Menu::create(), {.z = -1}), {300, 300}, "card", {300, 200});
    addItem(m_pMenu, {300, 300}, "small");
    EXPECT_EQ(tapAt({325, 320}), "small");
    EXPECT_EQ(tapAt({350, 300}), "card");
}

TEST_F(FingerTest, NothingIsHitThroughWhatLiesInFrontOrBesideItsList) {
    Node* list = m_pScreen->add(ScrollView::create({.size = {200, 100}, .priority = 0}), {.at = {200, 200}});
    // As large as the view, so the row at (100, 90) appears at (300, 290) and touches the upper
    // edge of the list at 300.
    dynamic_cast<ScrollView*>(list)->getContainer()->setContentSize({200, 100});
    addItem(dynamic_cast<ScrollView*>(list)->getContainer()->add(Menu::create()), {100, 90}, "row");
    EXPECT_EQ(tapAt({300, 270}), "row");
    // Only 5 above the row, but outside the list, which cuts off the margin of what it holds.
    EXPECT_EQ(tapAt({300, 305}), "") << "above the list";
    addItem(m_pMenu, {300, 320}, "beside");
    EXPECT_EQ(tapAt({300, 295}), "row");
    EXPECT_EQ(tapAt({300, 305}), "beside");
    auto* box = m_pScreen->add(Layer::create(), {.z = 1});
    box->setModal(true);
    box->setTouchEnabled(true);
    // The item "beside" ends at 330 and would be hit from here, but the modal layer lies in front.
    EXPECT_EQ(tapAt({300, 340}), "");
    addItem(box->add(Menu::create()), {300, 360}, "box");
    // This is 15 below the item in the box and only 5 above "beside". Being in front counts for
    // more than being near.
    EXPECT_EQ(tapAt({300, 335}), "box");
}
