/*
 * Checks whom the dispatcher asks about a touch, in what order, and who hears its later moves and
 * its end. Listeners write into one log held by the fixture: a bare name for a press, then ~ for a
 * move, ^ for a lift and ! for a cancel. A test sends touches and reads the log, and can hang an
 * action on a listener to change the scene in the midst of a round.
 */
#include "tests/engine/TouchTest.h"

#include <functional>

#include "engine/scene/Layer.h"

namespace {

/// Writes down what it hears.
class Listener : public Node {
public:
    static Ref<Listener> create(const std::string& name, std::string& log) {
        auto node = make<Listener>();
        node->m_oStrName = name;
        node->m_pLog = &log;
        node->setTouchEnabled(true);
        return node;
    }
    // Hands back the node itself, so calls can be chained inside add().
    Ref<Listener> prior(int priority) {
        setTouchPriority(priority);
        return this;
    }
    Ref<Listener> swallowing() {
        setSwallowsTouches(true);
        return this;
    }
    bool touchBegan(const Touch& touch) override {
        write("", touch);
        // Moved out of the member before it runs, so it runs once. m_bClaims is read afterwards,
        // so the action can still change the answer.
        if (const auto act = std::exchange(m_oOnBegan, nullptr)) act();
        return m_bClaims;
    }
    void touchMoved(const Touch& touch) override { write("~", touch); }
    void touchEnded(const Touch& touch) override {
        write("^", touch);
        if (const auto act = std::exchange(m_oOnEnded, nullptr)) act();
    }
    void touchCancelled(const Touch& touch) override { write("!", touch); }
    bool hearsTouchesWhileHidden() const override { return m_bHearsHidden; }

    bool m_bClaims = true;
    bool m_bHearsHidden = true;
    // What it does, once, when it hears.
    std::function<void()> m_oOnBegan;
    std::function<void()> m_oOnEnded;

private:
    void write(const char* what, const Touch& touch) {
        if (!m_pLog->empty()) *m_pLog += " ";
        *m_pLog += what + m_oStrName;
        // Finger 0 goes without a number: node a hears finger 2 as a2, ~a2 and ^a2.
        if (touch.finger != 0) *m_pLog += std::to_string(touch.finger);
    }

    std::string m_oStrName;
    std::string* m_pLog = nullptr;
};

class ListenerTest : public TouchTest {
protected:
    Ref<Listener> listener(const std::string& name) { return Listener::create(name, m_oStrLog); }
    std::string takeLog() { return std::exchange(m_oStrLog, {}); }

    std::string m_oStrLog;
};

}  // namespace

TEST_F(ListenerTest, AreAskedByPriorityThenFromTheFrontToTheBack) {
    auto* back = scene()->add(listener("back"));
    auto* front = scene()->add(listener("front"), {.z = 1});
    // Behind its parent's picture, but still asked before it.
    front->add(listener("frontChild"), {.z = -1});
    back->add(listener("backChild"))->add(listener("grandchild"));
    scene()->add(listener("last")->prior(3), {.z = 9});
    scene()->add(listener("first")->prior(-2), {.z = -9});
    // When a node was switched on doesn't count.
    front->setTouchEnabled(false);
    front->setTouchEnabled(true);
    down({});
    // The smallest number comes first: -2, then the zeros, then 3, whatever their z of -9 or 9.
    // Among the zeros, front with z 1 goes before back, and children go before their parent.
    EXPECT_EQ(takeLog(), "first frontChild front grandchild backChild back last");
    move({1, 1});
    EXPECT_EQ(takeLog(), "~first ~frontChild ~front ~grandchild ~backChild ~back ~last");
    up({1, 1});
    EXPECT_EQ(takeLog(), "^first ^frontChild ^front ^grandchild ^backChild ^back ^last");
    up({1, 1});
    EXPECT_EQ(takeLog(), "");
    down({});
    takeLog();
    touches().cancelled(0);
    EXPECT_EQ(takeLog(), "!first !frontChild !front !grandchild !backChild !back !last");
}

TEST_F(ListenerTest, KeepTheirOrderHoweverManyThereAre) {
    std::string expected;
    for (int i = 0; i < 100; ++i) {
        scene()->add(listener(std::to_string(i)));
        // Later ones lie in front at equal z, so each name is put before the others: after three
        // it reads 2 1 0.
        expected.insert(0, std::to_string(i) + " ");
    }
    down({});
    EXPECT_EQ(takeLog() + " ", expected);
}

TEST_F(ListenerTest, OnlyASwallowingClaimEndsTheSearch) {
    auto* shy = scene()->add(listener("shy")->prior(1)->swallowing());
    shy->m_bClaims = false;
    scene()->add(listener("open")->prior(2));
    scene()->add(listener("greedy")->prior(3)->swallowing());
    scene()->add(listener("late")->prior(4));
    down({});
    up({});
    // Shy swallows but doesn't claim, so open is asked next; greedy does both, so late isn't. The
    // lift reaches the two that claimed.
    EXPECT_EQ(takeLog(), "shy open greedy ^open ^greedy");
}

TEST_F(ListenerTest, MayChangeTheListWhileItIsGoneThrough) {
    auto* first = scene()->add(listener("first")->prior(1));
    auto* second = scene()->add(listener("second")->prior(2));
    auto* third = scene()->add(listener("third")->prior(3));
    first->m_oOnBegan = [&] {
        // Second goes before its turn comes and is left out. Third keeps its turn in this round,
        // and the new one waits for the next touch.
        second->removeFromParent();
        third->setTouchPriority(0);
        scene()->add(listener("new")->prior(5));
    };
    down({});
    EXPECT_EQ(takeLog(), "first third");
    first->m_oOnEnded = [&] { third->setTouchEnabled(false); };
    // The changed priority counts now.
    up({});
    EXPECT_EQ(takeLog(), "^third ^first");
    third->setTouchEnabled(true);
    down({});
    // With priority 0 third now comes before first, so it can switch first off before the lift
    // gets there. First then hears neither a lift nor a cancel.
    third->m_oOnEnded = [&] { first->setTouchEnabled(false); };
    up({});
    EXPECT_EQ(takeLog(), "third first new ^third ^new");
}

TEST_F(ListenerTest, FollowEachFingerUntilTheProgramGoesToTheBackground) {
    auto* node = scene()->add(listener("a"));
    down({1, 1}, 1);
    down({2, 2}, 2);
    // Fingers 1 and 2 are claimed already; the refusal counts for finger 3, whose move then goes
    // unheard.
    node->m_bClaims = false;
    down({3, 3}, 3);
    move({5, 5}, 2);
    move({5, 5}, 3);
    up({1, 1}, 1);
    EXPECT_EQ(takeLog(), "a1 a2 a3 ~a2 ^a1");
    stage().enterBackground();
    // Finger 1 is lifted and finger 3 was refused, so finger 2 is the one left to cancel.
    EXPECT_EQ(takeLog(), "!a2");
    stage().enterForeground();
    up({2, 2}, 2);
    EXPECT_EQ(takeLog(), "");
}

TEST_F(ListenerTest, AFingerThatComesDownTwiceWasLiftedUnseen) {
    scene()->add(listener("a"));
    down({});
    down({});
    EXPECT_EQ(takeLog(), "a !a a");
}

TEST_F(ListenerTest, HiddenControlsHearNothingButLayersDo) {
    auto* layer = scene()->add(listener("layer"));
    auto* control = layer->add(listener("control"));
    control->m_bHearsHidden = false;
    // The switch of a layer doesn't reach what lies in it.
    layer->setTouchEnabled(false);
    down({});
    EXPECT_EQ(takeLog(), "control");
    layer->setTouchEnabled(true);
    layer->setVisible(false);
    // A control that goes out of sight under a finger learns that its touch is over, once.
    move({1, 1});
    // The layer was switched off when this finger came down and claimed nothing, so it stays
    // silent here.
    up({1, 1});
    EXPECT_EQ(takeLog(), "!control");
    down({});
    EXPECT_EQ(takeLog(), "layer");
    up({});
    takeLog();
    layer->setVisible(true);
    layer->setPassesOpacity(true);
    layer->setOpacity(0);
    down({});
    EXPECT_EQ(takeLog(), "layer") << "it has faded out with all that lies in it";
}

TEST_F(ListenerTest, BehindAModalNodeHearNoNewTouches) {
    // Asked first by its -9, yet shut out by the modal box, while front with 9 is asked last and
    // stays in: place counts here, not priority.
    scene()->add(listener("back")->prior(-9));
    auto* box = scene()->add(listener("box"));
    box->add(listener("button"));
    scene()->add(listener("front")->prior(9));
    down({});
    EXPECT_EQ(takeLog(), "back button box front");

    box->setModal(true);
    up({});
    EXPECT_EQ(takeLog(), "^back ^button ^box ^front") << "a touch that began before goes on";
    down({});
    EXPECT_EQ(takeLog(), "button box front");
    up({});
    takeLog();

    box->setTouchEnabled(false);
    down({});
    EXPECT_EQ(takeLog(), "back button front");
}

TEST_F(ListenerTest, GetNoNewTouchesOnceTheSceneIsOnItsWayOut) {
    auto* first = scene()->add(listener("first")->prior(1));
    scene()->add(listener("second")->prior(2));
    first->m_oOnEnded = [] { stage().replaceScene(Scene::create()); };
    down({});
    up({});
    // What the second one would act on may be torn down already.
    EXPECT_EQ(takeLog(), "first second ^first !second");
    down({});
    EXPECT_EQ(takeLog(), "");
    stage().step(0);
    down({});
    EXPECT_EQ(takeLog(), "");
}

TEST_F(ListenerTest, MayRemoveTheirWholeSceneAndGoOn) {
    auto* layer = scene()->add(Layer::create());
    auto* node = layer->add(listener("a"));
    layer->add(listener("b"), {.z = -1});
    node->m_oOnBegan = [&] {
        layer->removeFromParent();
        // The node is read after its branch has left the scene, so it and its parent must live on
        // until this call returns.
        EXPECT_EQ(node->getParent(), layer);
    };
    down({});
    up({});
    EXPECT_EQ(takeLog(), "a");
}

TEST_F(TouchTest, WhatIsSqueezedToNothingIsNotHit) {
    auto* window = scene()->add(sprite(100, 100), {.at = {100, 100}});
    EXPECT_TRUE(window->containsWorldPoint({60, 60}));
    // At full size the picture reaches from 50 to 150 about its centre. At scale 0 no area is
    // left, so even the centre must miss.
    window->setScale(0);
    EXPECT_FALSE(window->containsWorldPoint({100, 100}));
    EXPECT_FALSE(window->containsWorldPoint({60, 60}));
}
