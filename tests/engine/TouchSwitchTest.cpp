/*
 * Finds out who answers a finger when a node, or the screen around it, is hidden or switched off.
 * Layers and sprites get a template laid over them that counts the touches they hear, while
 * controls and views report through their callbacks to one shared counter. Those nodes then go
 * through the same run of switches, each step starting from the state the one before left, so the
 * order of the steps matters.
 */
#include "engine/controls/ControlButton.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/Menu.h"
#include "engine/controls/Slider.h"
#include "engine/scene/Layer.h"
#include "engine/views/TableView.h"
#include "engine/views/WidgetLayer.h"
#include "tests/engine/TouchTest.h"

namespace {

template <class Base>
class Hearing : public Base {
public:
    // Counts before it compares, so the answer is true for each touch and the lift comes back here
    // too: one press and one lift make 2.
    bool touchBegan(const Touch&) override { return ++m_iHeard > 0; }
    void touchEnded(const Touch&) override { ++m_iHeard; }
    int m_iHeard = 0;
};

}  // namespace

TEST_F(TouchTest, LayersAndSpritesAnswerAlsoOutOfSight) {
    auto* layer = scene()->add(make<Hearing<Layer>>());
    auto* sprite = layer->add(make<Hearing<Sprite>>());
    layer->setTouchEnabled(true);
    sprite->setTouchEnabled(true);
    layer->setVisible(false);
    down({});
    sprite->setVisible(false);
    up({});
    EXPECT_EQ(layer->m_iHeard, 2);
    EXPECT_EQ(sprite->m_iHeard, 2);
}

TEST_F(TouchTest, ControlsAndViewsAnswerOnlyWhileTheyAreInSightAndSwitchedOn) {
    int answers = 0;
    const auto answer = [&answers] { ++answers; };
    Object owner;

    const auto menu = Menu::create();
    menu->add(MenuItem::create({.normal = picture(200, 200)}, {&owner, answer}));
    const auto scroll = ScrollView::create({.size = {100, 100}, .scrolled = {&owner, answer}});
    // At 500 in a view 100 high there is room to scroll when the finger moves from 50 to 55.
    scroll->getContainer()->setContentSize({100, 500});
    const auto table = TableView::create({.size = {100, 100}, .cellSize = {100, 100}, .highlighted = {&owner, answer}});
    table->reload(1);
    const auto widgets = WidgetLayer::create();
    auto* widget = widgets->add(Widget::create());
    widget->setContentSize({100, 100});
    widget->setTouchEnabled(true);
    widget->setListener({&owner, answer});
    struct Case {
        const char* name;
        Ref<Node> node;
    };
    const Case cases[] = {
        {"menu", menu},
        {"button", ControlButton::create({.size = {200, 200}, .down = {&owner, answer}})},
        {"slider", Slider::create({.background = picture(200, 200), .changed = {&owner, answer}})},
        {"edit box", EditBox::create({.size = {200, 200}, .began = {&owner, answer}})},
        {"scroll view", scroll},
        {"table view", table},
        {"widgets", widgets},
    };
    const auto answersTouch = [&answers] {
        // Starts from zero, so that each call judges one press, move and lift by itself.
        answers = 0;
        down({50, 50});
        move({50, 55});
        up({50, 55});
        EditBox::endEditing();
        return answers > 0;
    };
    for (const auto& [name, node] : cases) {
        SCOPED_TRACE(name);
        auto* screen = scene()->add(Layer::create());
        screen->add(node);
        EXPECT_TRUE(answersTouch());
        // A screen that is switched off opens the next one as its child.
        screen->setTouchEnabled(true);
        screen->setTouchEnabled(false);
        EXPECT_TRUE(answersTouch());
        screen->setVisible(false);
        EXPECT_FALSE(answersTouch());
        screen->setVisible(true);
        node->setVisible(false);
        EXPECT_FALSE(answersTouch());
        node->setVisible(true);
        node->setTouchEnabled(false);
        node->setTouchEnabled(false);
        EXPECT_FALSE(answersTouch());
        // Switching the screen on must not switch on the node in it.
        screen->setTouchEnabled(true);
        EXPECT_FALSE(answersTouch());
        node->setTouchEnabled(true);
        node->setTouchEnabled(true);
        EXPECT_TRUE(answersTouch());
        // Takes the node away with its screen, or it could answer the next case's touches at the
        // same place.
        screen->removeFromParent();
    }
}
