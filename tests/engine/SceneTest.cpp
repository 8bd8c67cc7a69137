/*
 * Tests how the stage swaps scenes and how it measures frames. A scene asked for with
 * replaceScene() waits until step() brings it in, so the order of replacing, posting and stepping
 * decides what each test sees. Several tests compare one string, to which screens add a mark on
 * entering, leaving or hearing "login". The timing tests hook a timer and look at the seconds it
 * gets or count its calls.
 */
#include <thread>

#include "engine/actions/Actions.h"
#include "engine/scene/Layer.h"
#include "engine/touch/Touch.h"
#include "engine/touch/TouchDispatcher.h"
#include "tests/engine/Notify.h"
#include "tests/engine/StageTest.h"

namespace {

/// Writes down when it enters and leaves, and what is on stage then.
class Screen : public Layer {
public:
    static Ref<Screen> create(char letter, std::string* notes) {
        auto screen = make<Screen>();
        screen->m_cLetter = letter;
        screen->m_pNotes = notes;
        // Listening starts here, not on entering, so the letter and the string must be set by now.
        observe(screen.get(), "login", &Screen::login);
        return screen;
    }
    void onEnter() override {
        Layer::onEnter();
        note('+');
    }
    void onExit() override {
        note('-');
        Layer::onExit();
    }
    void login() { note('!'); }

private:
    // Adds the mark, the letter, a "?" if another layer or none is the root, and a space: "!b? "
    // means b heard "login" without being the root layer.
    void note(char what) {
        const bool isRoot = stage().getRootLayer() == this;
        (((*m_pNotes += what) += m_cLetter) += isRoot ? "" : "?") += ' ';
    }

    char m_cLetter = 0;
    // Borrowed from the test, so the string must outlive the screen.
    std::string* m_pNotes = nullptr;
};

class SceneTest : public StageTest {
protected:
    void replaceBy(char letter) {
        const auto next = Scene::create();
        // What lies on top of every screen.
        next->add(Node::create(), {.z = 1});
        // Added second, yet it must become the root layer, or its notes would carry a "?".
        next->add(Screen::create(letter, &m_oStrNotes));
        stage().replaceScene(next);
    }

    std::string m_oStrNotes;
};

}  // namespace

TEST_F(SceneTest, TheOldSceneRunsUntilTheNextFrame) {
    replaceBy('a');
    stage().step(0);
    const Ref<Node> old(stage().getRootLayer());
    stage().setDesignSize({600, 800});
    replaceBy('b');
    EXPECT_EQ(stage().getRootLayer(), old);
    // The new layer, though not on stage, hears already and is as large as the window.
    post("login");
    stage().step(0);
    EXPECT_EQ(stage().getRootLayer()->getContentSize(), (Size{600, 800}));
    post("login");
    // Screen a leaves while still the root and b enters as the root already, so neither mark has a
    // "?". The last "login" reaches only b, though old still keeps a alive.
    EXPECT_EQ(m_oStrNotes, "+a !a !b? -a +b !b ");
}

TEST_F(SceneTest, TheLastOneAskedForWinsAndTheOthersNeverEnter) {
    replaceBy('a');
    replaceBy('b');
    stage().step(0);
    post("login");
    EXPECT_EQ(m_oStrNotes, "+b !b ");
}

TEST_F(SceneTest, ASceneThatNeverEntersOutlivesTheCallThatReplacesIt) {
    Node* screen = nullptr;
    {
        const auto never = Scene::create();
        screen = never->add(Node::create());
        // Once the block ends, the stage's hold on the waiting scene keeps the screen alive, as
        // the raw pointer owns nothing.
        stage().replaceScene(never);
    }
    observe(screen, "logout", [&] {
        replaceBy('a');
        // The waiting scene has just been displaced, but must survive while a callback of its own
        // node runs.
        EXPECT_NE(screen->getParent(), nullptr);
    });
    post("logout");
    stage().step(0);
    post("logout");
    EXPECT_EQ(m_oStrNotes, "+a ");
}

TEST_F(SceneTest, NodesOnTheirWayOutGetNoMoreTimersActionsAndTouches) {
    struct Touched : Node {
        bool touchBegan(const Touch&) override {
            ADD_FAILURE() << "touched on its way out";
            return false;
        }
    };
    const auto fail = [] { ADD_FAILURE() << "called on its way out"; };
    const auto node = make<Touched>();
    scene()->add(node)->setTouchEnabled(true);
    Object manager;
    int managed = 0;
    // Scheduled first, so that the scene is already on its way out when the rest of the same step
    // comes.
    timers().schedule({&manager, "replace", [] { stage().replaceScene(Scene::create()); }});
    // Belongs to no node of the old scene, so it must still tick in that step.
    timers().schedule({&manager, "go on", [&] { ++managed; }});
    node->schedule({node.get(), "own", fail});
    timers().schedule({node.get(), "free", fail});
    scene()->scheduleOnce({&manager, fail}, 0);
    node->run(call({&manager, fail}));
    // Had this action run, the node would be invisible below.
    node->run(hide());
    stage().step(1);
    EXPECT_TRUE(node->isVisible());
    touches().began(0, {0, 0});
    EXPECT_EQ(managed, 1);
}

TEST_F(SceneTest, ThereMayBeNoScene) {
    stage().close();
    EXPECT_EQ(stage().getScene(), nullptr);
    EXPECT_EQ(stage().getRootLayer(), nullptr);
    touches().began(0, {0, 0});
    stage().step(0.1f);
    stage().replaceScene(Scene::create());
    stage().step(0.1f);
    EXPECT_EQ(stage().getRootLayer(), nullptr);
}

TEST_F(SceneTest, FramesNeverComeFasterThanSixtyASecond) {
    int64_t now = 1'000'000;
    stage().setClock([&now] { return now; });
    float passed = -1;
    Object watcher;
    timers().schedule({&watcher, "watch", [&passed](float seconds) { passed = seconds; }});
    struct Case {
        const char* name;
        int64_t microseconds;
        float seconds;
    };
    // Returns what the watcher last got, so the old value comes back if no timer ran.
    const auto frame = [&](int64_t microseconds) {
        now += microseconds;
        stage().frame();
        return passed;
    };
    EXPECT_EQ(frame(0), 0);
    EXPECT_EQ(frame(20'000), 0.02f);
    EXPECT_EQ(frame(9'000'000), 9);
    // A gap this long counts as no time, while the 9 seconds before counted in full.
    EXPECT_EQ(frame(10'000'001), 0);
    // A display of 120 frames a second: the program waits, and the clock goes on meanwhile.
    const auto start = std::chrono::steady_clock::now();
    // The test's clock stands still during the wait, yet the frame must report at least 1/60
    // second, not 0.008333.
    EXPECT_GE(frame(8'333), 1.0f / 60);
    EXPECT_GE(std::chrono::steady_clock::now() - start, std::chrono::microseconds(8'333));

    stage().enterBackground();
    // A mark no frame would report: it stays if the timers rest in the background.
    passed = -1;
    EXPECT_EQ(frame(5'000'000), -1);
    stage().enterForeground();
    // The first frame after the return starts from zero instead of passing on the time away.
    EXPECT_EQ(frame(5'000'000), 0);
    // The clock refers to a local variable, so it must go before the test returns.
    stage().setClock(nullptr);
}

TEST_F(SceneTest, QuitEndsTheLoopWithStatusZero) {
    Object player;
    int frames = 0;
    timers().schedule({&player, "play", [&frames] {
                           if (++frames == 3) stage().quit();
                       }});
    EXPECT_EQ(stage().run(), 0);
    EXPECT_EQ(frames, 3);
}

TEST_F(SceneTest, PassRunsFramesOfTheAnimationInterval) {
    std::vector<float> frames;
    Object watcher;
    timers().schedule({&watcher, "watch", [&frames](float seconds) { frames.push_back(seconds); }});
    stage().pass(0.04f);
    // Two full intervals make 0.0334, and the last frame gets the remaining 0.0066. The floats are
    // compared exactly.
    EXPECT_EQ(frames, (std::vector{0.0167f, 0.0167f, 0.0066f}));
}
