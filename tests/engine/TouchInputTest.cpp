/*
 * Puts events into SDL's queue and checks what the stage makes of them: touches in stage units,
 * window changes, and text and keys for the box that is edited. Queued events are not heard until
 * stage().step takes them up in their order. A Tracker notes each touch as letter, finger and
 * place, such as "b0(0,200) ", and takeLog hands the notes out and empties them. The typing tests
 * mix shortcuts sent as events with direct calls on an edit box.
 */
#include <SDL.h>
#include <fmt/format.h>

#include "engine/controls/EditBox.h"
#include "engine/render/Window.h"
#include "engine/scene/Layer.h"
#include "engine/touch/Input.h"
#include "tests/engine/TouchTest.h"

namespace {

class Tracker : public Layer {
public:
    bool touchBegan(const Touch& touch) override { return note('b', touch); }
    void touchMoved(const Touch& touch) override { note('m', touch); }
    void touchEnded(const Touch& touch) override { note('e', touch); }
    void touchCancelled(const Touch& touch) override { note('c', touch); }
    std::string takeLog() { return std::exchange(m_oStrLog, {}); }

private:
    bool note(char what, const Touch& touch) {
        m_oStrLog += fmt::format("{}{}({:.0f},{:.0f}) ", what, touch.finger, touch.location.x, touch.location.y);
        return true;
    }
    std::string m_oStrLog;
};

/// A window of 400 x 200 pixels that shows 200 x 200 units: the borders are 100 pixels wide.
class TouchInputTest : public testing::Test {
protected:
    void SetUp() override {
        stage().open({.frame = {400, 200}});
        ASSERT_NE(stage().window().get(), nullptr);
        stage().setDesignSize({200, 200});
        auto scene = Scene::create();
        m_pTracker = scene->add(make<Tracker>());
        m_pTracker->setTouchEnabled(true);
        stage().replaceScene(scene);
        stage().step(0);
    }
    void TearDown() override { stage().close(); }

    static void push(SDL_Event event) { SDL_PushEvent(&event); }
    // Places are window pixels from the upper left. In the window of SetUp, x loses the border of
    // 100 and y is turned over: pixel (100,0) is unit (0,200), and (300,200) is (200,0).
    static void mouse(Uint32 type, int x, int y, Uint32 which = 0) {
        SDL_Event event{.type = type};
        if (type == SDL_MOUSEMOTION) {
            event.motion = {.type = type, .which = which, .x = x, .y = y};
        } else {
            event.button = {.type = type, .which = which, .button = SDL_BUTTON_LEFT, .x = x, .y = y};
        }
        push(event);
    }
    // SDL gives the places of fingers as fractions of the window: 0.25 of 400 is pixel 100, which
    // is unit 0, and 0.75 is unit 200.
    static void finger(Uint32 type, SDL_FingerID id, float x, float y) {
        SDL_Event event{.type = type};
        event.tfinger = {.type = type, .fingerId = id, .x = x, .y = y};
        push(event);
    }
    static void window(Uint8 what, int width = 0, int height = 0) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window = {.type = SDL_WINDOWEVENT,
                        .windowID = SDL_GetWindowID(stage().window().get()),
                        .event = what,
                        .data1 = width,
                        .data2 = height};
        push(event);
    }
    static void key(SDL_Keycode code) {
        SDL_Event event{.type = SDL_KEYDOWN};
        event.key.keysym.sym = code;
        push(event);
    }
    static void text(const char* typed) {
        SDL_Event event{.type = SDL_TEXTINPUT};
        SDL_strlcpy(event.text.text, typed, sizeof(event.text.text));
        push(event);
    }

    Tracker* m_pTracker = nullptr;
};

}  // namespace

TEST_F(TouchInputTest, TheMouseIsAFingerInUnitsThatMovesOnceAFrame) {
    mouse(SDL_MOUSEBUTTONDOWN, 100, 0);
    mouse(SDL_MOUSEMOTION, 150, 50);
    mouse(SDL_MOUSEMOTION, 200, 100);
    // What a touch screen reports as a mouse too has been heard already.
    mouse(SDL_MOUSEBUTTONDOWN, 0, 0, SDL_TOUCH_MOUSEID);
    // What other threads hand over comes before the input.
    runOnMainThread([this] { EXPECT_EQ(m_pTracker->takeLog(), ""); });
    stage().step(0);
    EXPECT_EQ(m_pTracker->takeLog(), "b0(0,200) m0(100,100) ");
    mouse(SDL_MOUSEBUTTONUP, 300, 200);
    stage().step(0);
    EXPECT_EQ(m_pTracker->takeLog(), "e0(200,0) ");
}

TEST_F(TouchInputTest, FingersKeepTheirNumbersWhileTheyAreDown) {
    finger(SDL_FINGERDOWN, 7001, 0.5f, 0.5f);
    finger(SDL_FINGERDOWN, 7002, 0.25f, 0);
    finger(SDL_FINGERUP, 7001, 0.5f, 0.5f);
    finger(SDL_FINGERMOTION, 7002, 0.75f, 1);
    finger(SDL_FINGERUP, 7002, 0.75f, 1);
    stage().step(0);
    // The second finger stays number 2 after the first has gone. Its motion is passed on before
    // its end, though both come in one frame.
    EXPECT_EQ(m_pTracker->takeLog(), "b1(100,100) b2(0,200) e1(100,100) m2(200,0) e2(200,0) ");
}

TEST_F(TouchInputTest, TheWindowTellsTheStageOfItsChanges) {
    window(SDL_WINDOWEVENT_SIZE_CHANGED, 100, 100);
    // The 200 units now fill 100 pixels without borders, so pixel 0 is unit 0; by the old size it
    // would be -100.
    mouse(SDL_MOUSEBUTTONDOWN, 0, 0);
    stage().step(0);
    EXPECT_EQ(m_pTracker->takeLog(), "b0(0,200) ");
    window(SDL_WINDOWEVENT_MINIMIZED);
    stage().step(0);
    EXPECT_TRUE(stage().isInBackground());
    // Going into the background cancels the finger that is down, at its last place.
    EXPECT_EQ(m_pTracker->takeLog(), "c0(0,200) ");
    window(SDL_WINDOWEVENT_RESTORED);
    push({.type = SDL_QUIT});
    stage().step(0);
    EXPECT_FALSE(stage().isInBackground());
    EXPECT_TRUE(stage().hasQuit());
}

TEST_F(TouchInputTest, TextAndKeysGoToTheBoxThatIsEdited) {
    auto* box = m_pTracker->add(EditBox::create({.size = {100, 40}}));
    text("lost");
    stage().step(0);
    box->startEditing();
    text("Ånn");
    // Home and Delete take away the whole Å, which is more than one byte in UTF-8, and the A lands
    // in its place. This needs text and keys of one frame to be handled in the order they came.
    key(SDLK_HOME);
    key(SDLK_DELETE);
    text("A");
    stage().step(0);
    EXPECT_EQ(box->getText(), "Ann");
    // Return ends the editing at once, so the text queued behind it in the same frame is not
    // taken.
    key(SDLK_RETURN);
    text("lost");
    stage().step(0);
    EXPECT_EQ(box->getText(), "Ann");
}

namespace {

/// A box is edited with a keyboard and a clipboard.
class TypingTest : public TouchInputTest {
protected:
    void SetUp() override {
        TouchInputTest::SetUp();
        m_pBox = addBox({});
    }
    EditBox* addBox(EditBoxOptions options) {
        // The size is set here whatever the options say. Starting to edit takes the keyboard from
        // the box before, so shortcuts reach the newest one.
        options.size = {100, 40};
        auto* box = m_pTracker->add(EditBox::create(options));
        box->startEditing();
        return box;
    }

    // Holds the left Ctrl with a key that is given both as the letter it types and as its place on
    // the keyboard. It also steps the stage, so the shortcut has been handled on return.
    static void press(SDL_Keycode letter, SDL_Scancode place) {
        SDL_Event event{.type = SDL_KEYDOWN};
        event.key = {.type = SDL_KEYDOWN, .keysym = {.scancode = place, .sym = letter, .mod = KMOD_LCTRL}};
        push(event);
        stage().step(0);
    }
    static void selectAll() { press(SDLK_a, SDL_SCANCODE_A); }
    static void copy() { press(SDLK_c, SDL_SCANCODE_C); }
    static void cut() { press(SDLK_x, SDL_SCANCODE_X); }
    static void paste() { press(SDLK_v, SDL_SCANCODE_V); }

    EditBox* m_pBox = nullptr;
};

}  // namespace

TEST_F(TypingTest, TextsAreCopiedCutAndPastedAsAWhole) {
    m_pBox->type("Anna");
    copy();
    paste();
    EXPECT_EQ(m_pBox->getText(), "Anna") << "nothing was selected";
    selectAll();
    copy();
    // End drops the selection; otherwise the paste would put "Anna" in place of itself.
    m_pBox->press(Key::End);
    paste();
    EXPECT_EQ(m_pBox->getText(), "AnnaAnna");
    // As on an Arabic keyboard.
    press(0x634, SDL_SCANCODE_A);
    // The key typed no Latin letter, so it was its place that selected the text which is cut here.
    cut();
    EXPECT_EQ(m_pBox->getText(), "");
    m_pBox->type("Mary");
    selectAll();
    paste();
    EXPECT_EQ(m_pBox->getText(), "AnnaAnna");
    selectAll();
    m_pBox->press(Key::Backspace);
    EXPECT_EQ(m_pBox->getText(), "");
}

TEST_F(TypingTest, WhatCantBeTypedLeavesTheSelectedText) {
    auto* box = addBox({.maxLength = 4, .mode = InputMode::Number});
    box->startEditing();
    box->type("1234");
    selectAll();
    // The number box refuses the x and keeps the selection. The next text proves it: with 4 of 4
    // characters in the box, "5678" fits only by replacing them.
    box->type("x");
    EXPECT_EQ(box->getText(), "1234");
    box->type("5678");
    EXPECT_EQ(box->getText(), "5678");
}

TEST_F(TypingTest, APasswordIsNeverCopiedOrCut) {
    setClipboard("before");
    auto* box = addBox({.password = true});
    box->startEditing();
    box->type("secret");
    selectAll();
    copy();
    cut();
    EXPECT_EQ(getClipboard(), "before");
    EXPECT_EQ(box->getText(), "secret");
    // Pasting into a password is allowed. It replaces "secret", so the refused copy and cut have
    // left the selection as well.
    paste();
    EXPECT_EQ(box->getText(), "before");
}

TEST_F(TypingTest, ArrowsGoWhereTheyPointInArabic) {
    m_pBox->type("سلام");
    // After typing, the cursor stands behind the last letter, at the left end. Right therefore
    // goes back over that letter and the x comes before it; Left later crosses it again to the
    // end.
    m_pBox->press(Key::Right);
    m_pBox->type("x");
    EXPECT_EQ(m_pBox->getText(), "سلاxم");
    m_pBox->press(Key::Left);
    m_pBox->type("y");
    EXPECT_EQ(m_pBox->getText(), "سلاxمy");
}
