/*
 * Checks when timers call and what ends them, by stepping the stage through frames of chosen
 * length and reading what a Counter or a string has noted. A timer is known by its owner together
 * with a member function or a name; starting the same key again replaces it. It is started either
 * free, through timers(), or through a node, and then it runs only while that node is on stage.
 */
#include <cmath>

#include "tests/engine/StageTest.h"

namespace {

class Counter : public Object {
public:
    void tick(float seconds) { m_vecSeconds.push_back(seconds); }
    void tock(float) { ++m_iTocks; }
    int calls() const { return static_cast<int>(m_vecSeconds.size()); }

    std::vector<float> m_vecSeconds;
    int m_iTocks = 0;
};

constexpr auto kLambda = [] {};
static_assert(!std::is_constructible_v<TimerCall, Counter*, decltype(kLambda)>, "a lambda needs a name");

class TimerTest : public StageTest {
protected:
    TimerCall tick() { return {&m_oCounter, &Counter::tick}; }

    Counter m_oCounter;
};

}  // namespace

TEST_F(TimerTest, CallsAsOftenAsItsTimingSays) {
    struct Case {
        const char* name;
        Timing timing;
        float frame;
        int frames, calls;
    };
    // Eleven frames of 0.25 are 2.75 seconds, in which an interval of 1 is full twice. With a
    // delay the first call comes at its end: 0.5, 1.5 and 2.5 make three. An interval of 0.0167 is
    // met by each slightly shorter frame of 0.016667; taken strictly, 600 frames would give 598
    // calls. In the last case, counting from zero after each call would take four frames a time
    // and give 250 instead of 300.
    const Case cases[] = {
        {"every frame", {}, 0.0167f, 600, 600},
        {"the animation interval, at 60 frames a second", {.every = 0.0167f}, 0.016667f, 600, 600},
        {"the animation interval, in a long frame", {.every = 0.0167f}, 1, 3, 3},
        {"one interval later", {.every = 1}, 0.25f, 11, 2},
        {"after a delay, then at intervals", {.every = 1, .delay = 0.5f}, 0.25f, 10, 3},
        {"after a delay, then every frame", {.delay = 0.5f}, 0.25f, 5, 4},
        {"n repeats are n + 1 calls", {.every = 0.5f, .repeats = 2}, 0.25f, 100, 3},
        {"once", {.repeats = 0, .delay = 0.5f}, 0.25f, 100, 1},
        {"an interval that no frame fits", {.every = 0.1f}, 0.03f, 1000, 300},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        m_oCounter.m_vecSeconds.clear();
        // The key is the same in each round, so the timer of the case before is replaced and can't
        // add calls.
        timers().schedule(tick(), test.timing);
        for (int i = 0; i < test.frames; ++i) stage().step(test.frame);
        EXPECT_EQ(m_oCounter.calls(), test.calls);
    }
}

TEST_F(TimerTest, MakesUpMissedCallsOneAFrameWithTheTrueTime) {
    timers().schedule(tick(), {.every = 1});
    // Three calls are due at once, but they are made one a frame, at 3.5, 3.75 and 3.875. The
    // fourth is due at 4, which the last step reaches, and is told 0.125, the time since the
    // third. These lengths are exact as floats, so they can be compared for equality.
    stage().step(3.5f);
    stage().step(0.25f);
    stage().step(0.125f);
    stage().step(0.0625f);
    stage().step(0.0625f);
    EXPECT_EQ(m_oCounter.m_vecSeconds, (std::vector{3.5f, 0.25f, 0.125f, 0.125f}));
}

TEST_F(TimerTest, WhatStartsWithinAFrameCountsFromTheNextOneOn) {
    Counter starter;
    const auto screen = Node::create();
    // This puts the screen on stage in the middle of a frame, whose second must not count towards
    // the screen's own interval.
    timers().schedule({&starter, "start", [&] { scene()->add(screen); }}, {.repeats = 0});
    screen->schedule(tick(), {.every = 1});
    Counter late;
    runOnMainThread([&] { timers().schedule({&late, &Counter::tick}, {.every = 1}); });
    stage().step(1);
    EXPECT_EQ(m_oCounter.calls() + late.calls(), 0);
    stage().step(1);
    EXPECT_EQ(m_oCounter.calls(), 1);
    EXPECT_EQ(late.calls(), 1);
}

TEST_F(TimerTest, TheSameKeyReplacesTheTimerAndCountsAnew) {
    timers().schedule(tick(), {.every = 1});
    stage().step(0.9f);
    // Starting through the scene replaces the free timer too, and its 0.9 seconds are forgotten.
    // After 0.4 nothing is due; after 1.0 two calls are, and the frame of no length makes the
    // second.
    scene()->schedule(tick(), {.every = 0.5f});
    stage().step(0.4f);
    EXPECT_EQ(m_oCounter.calls(), 0);
    stage().step(0.6f);
    stage().step(0);
    EXPECT_EQ(m_oCounter.calls(), 2);

    std::string order;
    for (const char letter : {'a', 'b'}) {
        timers().schedule({&m_oCounter, "pulse", [&order, letter] { order += letter; }});
    }
    timers().schedule({&m_oCounter, "other", [&order] { order += 'c'; }});
    stage().step(0.1f);
    EXPECT_EQ(order, "bc");
}

TEST_F(TimerTest, EachMemberFunctionIsAKeyOfItsOwn) {
    timers().schedule(tick());
    timers().schedule({&m_oCounter, &Counter::tock});
    stage().step(0.1f);
    timers().unschedule(tick());
    stage().step(0.1f);
    EXPECT_EQ(m_oCounter.calls(), 1);
    EXPECT_EQ(m_oCounter.m_iTocks, 2);
}

TEST_F(TimerTest, AnyoneMayEndTimersAlsoFromWithin) {
    std::string order;
    Counter other;
    timers().schedule({&m_oCounter, "a", [&] {
                           order += 'a';
                           timers().unschedule(&m_oCounter, "a");
                           // This timer has not had its turn in the frame yet and must lose it.
                           // Ending a name that was never started does nothing.
                           timers().unschedule(&m_oCounter, "b");
                           timers().unschedule(&m_oCounter, "never started");
                       }});
    timers().schedule({&m_oCounter, "b", [&] { order += 'b'; }});
    timers().schedule({&m_oCounter, "c", [&] {
                           order += 'c';
                           // Ends both timers of the other counter, the scene's and the free one,
                           // before their first turn.
                           timers().unscheduleAll(&other);
                           // Starting itself anew, it is called again in the next frame only.
                           timers().schedule({&m_oCounter, "c", [&] { order += 'd'; }}, {.repeats = 0});
                       }});
    scene()->schedule({&other, &Counter::tick});
    timers().schedule({&other, "second", [&] { order += 'x'; }});
    for (int i = 0; i < 4; ++i) stage().step(0.1f);
    EXPECT_EQ(order, "acd");
    EXPECT_EQ(other.calls(), 0);
}

TEST_F(TimerTest, ANodesTimersLiveOnStageFreeOnesEverywhere) {
    const auto node = Ref<Node>::adopt(new Node);
    int own = 0;
    int free = 0;
    node->schedule({node.get(), "own", [&] { ++own; }});
    node->schedule(tick());
    timers().schedule({node.get(), "free", [&] { ++free; }});
    stage().step(0.1f);
    EXPECT_EQ(own, 0);
    EXPECT_EQ(free, 1);
    scene()->add(node);
    node->setVisible(false);
    stage().step(0.1f);
    EXPECT_EQ(own, 1);
    EXPECT_EQ(free, 2);
    // Leaving the stage ends what was started through the node, even for another owner, and also
    // the free timer that the node owns. Coming back revives none of them.
    node->removeFromParent();
    scene()->add(node);
    stage().step(0.1f);
    EXPECT_EQ(own, 1);
    EXPECT_EQ(free, 2);
    EXPECT_EQ(m_oCounter.calls(), 1);
    timers().schedule(tick());
    stage().replaceScene(Scene::create());
    stage().step(0.1f);
    EXPECT_EQ(m_oCounter.calls(), 2) << "through a change of scenes";
}

TEST_F(TimerTest, FreeTimersDoNotHoldTheirOwner) {
    auto counter = Ref<Counter>::adopt(new Counter);
    const Weak<Counter> watched(counter);
    timers().schedule({counter.get(), &Counter::tick});
    timers().scheduleOnce({counter.get(), &Counter::tick}, 5);
    // Timers keep no reference, so this destroys the counter. The 6 seconds below go past the 5 of
    // the single call, which must not reach the destroyed object.
    counter = nullptr;
    EXPECT_EQ(watched.get(), nullptr);
    stage().pass(6);
}

TEST_F(TimerTest, TheSceneCallsAScreenThatIsNotOnStageYet) {
    const auto screen = Node::create();
    int calls = 0;
    scene()->scheduleOnce({screen.get(), [&] { ++calls; }}, 0.5f);
    // Single calls take lambdas without a name, and two of them for one owner don't replace each
    // other.
    scene()->scheduleOnce({screen.get(), [&] { ++calls; }}, 0.5f);
    scene()->scheduleOnce({screen.get(), [&] { ADD_FAILURE() << "the scene had gone"; }}, 1);
    stage().step(0.4f);
    EXPECT_EQ(calls, 0);
    stage().step(0.2f);
    EXPECT_EQ(calls, 2);
    // The calls belong to the scene, so the one due at 1 second goes with it after 0.6.
    stage().replaceScene(Scene::create());
    stage().pass(1);
}

TEST_F(TimerTest, WhatATimerCarriedMayScheduleWhenItGoes) {
    struct Carried : Object {
        explicit Carried(Counter* counter) : m_pCounter(counter) {}
        // Runs when a timer lets go of its lambda, the last holder. It ends the counter's other
        // timers, whose lambdas hold more of these objects, and starts a new one, all while timers
        // are being removed. Since the destructors share one key, a single tick is left, and it is
        // called in the second frame.
        ~Carried() override {
            timers().unscheduleAll(m_pCounter);
            timers().schedule({m_pCounter, &Counter::tick});
        }
        Counter* m_pCounter;
    };
    for (int i = 0; i < 20; ++i) {
        const auto carried = Ref<Carried>::adopt(new Carried(&m_oCounter));
        timers().scheduleOnce({&m_oCounter, [carried] {}}, 0);
    }
    stage().step(0.1f);
    stage().step(0.1f);
    EXPECT_EQ(m_oCounter.calls(), 1);
}
