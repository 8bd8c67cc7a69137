/*
 * Drives text boxes with taps, keys and typed text and checks what they hold and what they report.
 * The callbacks of a box append a word to one log, and takeLog empties it as it reads, so an
 * expectation covers just what happened since the last reading. Which box is being edited is asked
 * of the class, not of a box: at most one has the focus, and giving it to another takes it from
 * the first.
 */
#include "engine/controls/EditBox.h"

#include <SDL.h>

#include "engine/controls/ControlButton.h"
#include "engine/controls/Menu.h"
#include "engine/controls/Slider.h"
#include "engine/scene/Layer.h"
#include "engine/views/TableView.h"
#include "tests/engine/TouchTest.h"

namespace {

class EditBoxTest : public TouchTest {
protected:
    void SetUp() override {
        TouchTest::SetUp();
        m_pScreen = scene()->add(Layer::create());
        m_pBox = addBox({});
    }
    // Size and the four callbacks are overwritten whatever the caller passed. The other options,
    // such as text, mode and length, stay as given.
    EditBox* addBox(EditBoxOptions options, Point at = {200, 100}) {
        options.size = {200, 40};
        options.began = note("began ");
        options.changed = note("changed ");
        options.ended = note("ended ");
        options.returned = note("returned ");
        return m_pScreen->add(EditBox::create(options), {.at = at});
    }
    Callback<EditBox*> note(const std::string& what) {
        return {m_pScreen, [this, what] { m_oStrLog += what; }};
    }
    // Returns the log and leaves it empty in one step.
    std::string takeLog() { return std::exchange(m_oStrLog, {}); }

    Layer* m_pScreen = nullptr;
    EditBox* m_pBox = nullptr;
    std::string m_oStrLog;
};

}  // namespace

// The tap logs "began", typing and Backspace log one "changed" each, and both calls of setText log
// nothing. Return ends the editing first and reports the return after that, when no box has the
// focus any more.
TEST_F(EditBoxTest, ReportsWhatThePlayerDoesButNotWhatCodeSets) {
    m_pBox->setText("Mary ");
    tap({200, 100});
    EXPECT_EQ(EditBox::getEdited(), m_pBox);
    m_pBox->type("Ann");
    m_pBox->press(Key::Backspace);
    m_pBox->setText("Anna");
    EXPECT_EQ(takeLog(), "began changed changed ");
    m_pBox->press(Key::Return);
    EXPECT_EQ(takeLog(), "ended returned ");
    EXPECT_EQ(EditBox::getEdited(), nullptr);
    EXPECT_EQ(m_pBox->getText(), "Anna");
}

// Text set by code is a proposal that the first typed characters replace: "Ro" drops "Perwin", and
// "bin" is then appended. A box made with proposes = false keeps its text and appends from the
// start.
TEST_F(EditBoxTest, WhatIsTypedTakesThePlaceOfWhatWasProposed) {
    EditBox* own = addBox({.text = "Dear Ann", .proposes = false}, {200, 300});
    m_pBox->setText("Perwin");
    tap({200, 100});
    m_pBox->type("Ro");
    m_pBox->type("bin");
    EXPECT_EQ(m_pBox->getText(), "Robin");
    // Now it is his own.
    tap({200, 300});
    own->type("!");
    EXPECT_EQ(own->getText(), "Dear Ann!");
    tap({200, 100});
    m_pBox->type("a");
    EXPECT_EQ(m_pBox->getText(), "Robina");
    // A second tap means to change it.
    m_pBox->setText("Perwin");
    // Takes the focus away first, so that of the next two taps one starts the editing and the
    // other is the second tap on a box already being edited.
    tap({200, 300});
    tap({200, 100});
    tap({200, 100});
    m_pBox->type("a");
    EXPECT_EQ(m_pBox->getText(), "Perwina");
}

// Letters here take two or three bytes, so a key that worked on bytes would leave broken text.
// Backspace takes the last character, Home and Delete the first, leaving "ại ". After "đ" is
// typed, Right and Left bring the caret back behind it. The line break is dropped and "-" goes in
// there, then "!" at the end.
TEST_F(EditBoxTest, KeysWorkOnWholeCharacters) {
    m_pBox->startEditing();
    m_pBox->type("Đại 王");
    m_pBox->press(Key::Backspace);
    m_pBox->press(Key::Home);
    m_pBox->press(Key::Delete);
    m_pBox->type("đ");
    m_pBox->press(Key::Right);
    m_pBox->press(Key::Left);
    m_pBox->type("\n-");
    m_pBox->press(Key::End);
    m_pBox->type("!");
    EXPECT_EQ(m_pBox->getText(), "đ-ại !");
    takeLog();
    // The caret stands at the end, so there is nothing to delete and no change to report.
    m_pBox->press(Key::Delete);
    EXPECT_EQ(takeLog(), "");
}

TEST_F(EditBoxTest, AcceptsWhatItsModeAndLengthAllow) {
    // A length of 0 sets no limit, and a length counts characters, not bytes. Number keeps only
    // digits, so "-1a2.5" gives "125". Decimal allows one point: "0.5.25" loses the second one,
    // and the limit of 4 then cuts "0.525" to "0.52". A mode of 7 lets everything typed through.
    const struct {
        InputMode mode;
        int length;
        const char* typed;
        const char* text;
    } cases[] = {
        {InputMode::Any, 0, "a1.王", "a1.王"},        {InputMode::Any, 3, "王王王王", "王王王"},
        {InputMode::Number, 0, "-1a2.5", "125"},      {InputMode::Decimal, 4, "0.5.25", "0.52"},
        {static_cast<InputMode>(7), 0, "x-1", "x-1"},
    };
    for (const auto& entry : cases) {
        auto* box = addBox({.maxLength = entry.length, .mode = entry.mode});
        box->startEditing();
        box->type(entry.typed);
        EXPECT_EQ(box->getText(), entry.text);
        // Code may set anything.
        box->setText("any length and letters");
        EXPECT_EQ(box->getText(), "any length and letters");
    }
}

// The old box must have reported its end before the other control acts, so that a callback which
// reads the text finds it finished. The log shows the order: "ended" stands before the word of the
// control.
TEST_F(EditBoxTest, FocusEndsBeforeTheCallbackOfTheControlThatTookIt) {
    auto* menu = m_pScreen->add(Menu::create());
    menu->add(MenuItem::create({.normal = picture(100, 50)}, {m_pScreen, [this] { m_oStrLog += "item "; }}),
              {.at = {500, 100}});
    // On top of the box itself.
    const auto button =
        ControlButton::create({.size = {50, 40}, .down = {m_pScreen, [this] { m_oStrLog += "button "; }}});
    m_pScreen->add(button, {.at = {250, 100}});
    const auto slider =
        Slider::create({.background = picture(100, 20), .changed = {m_pScreen, [this] { m_oStrLog += "slider "; }}});
    m_pScreen->add(slider, {.at = {500, 300}});
    const auto table = TableView::create(
        {.size = {100, 100}, .cellSize = {100, 50}, .highlighted = {m_pScreen, [this] { m_oStrLog += "table "; }}});
    // Two cells of 50 fill the height of 100, so the tap at (500, 500) meets a cell.
    m_pScreen->add(table, {.at = {450, 450}})->reload(2);
    auto* other = addBox({}, {200, 300});

    m_pBox->startEditing();
    tap({500, 100});
    EXPECT_EQ(takeLog(), "began ended item ");
    m_pBox->startEditing();
    tap({250, 100});
    EXPECT_EQ(takeLog(), "began ended button ");
    m_pBox->startEditing();
    tap({500, 300});
    EXPECT_EQ(takeLog(), "began ended slider ");
    m_pBox->startEditing();
    tap({500, 500});
    EXPECT_EQ(takeLog(), "began ended table ");
    m_pBox->startEditing();
    tap({200, 300});
    // The first box ends before the second begins.
    EXPECT_EQ(takeLog(), "began ended began ");
    EXPECT_TRUE(other->isEdited());
    // A touch on the box itself keeps it.
    tap({200, 300});
    EXPECT_TRUE(other->isEdited());
    // Hits no control. The log then holds a single "ended", which also shows that the tap on the
    // box itself neither ended its editing nor began it anew.
    tap({700, 900});
    EXPECT_EQ(takeLog(), "ended ");
}

TEST_F(EditBoxTest, FocusEndsWhenTheBoxGoes) {
    // Removing the box has to stay last, because the loop uses the box again at the start of a
    // round.
    const std::vector<std::function<void()>> cases = {
        [] { EditBox::endEditing(); },
        [this] { m_pBox->setVisible(false); },
        [this] { m_pBox->setTouchEnabled(false); },
        [this] { m_pBox->setEnabled(false); },
        [this] { m_pBox->setReadOnly(true); },
        [this] { m_pScreen->setVisible(false); },
        [this] { m_pBox->removeFromParent(); },
    };
    for (size_t i = 0; i < cases.size(); ++i) {
        // Undoes what the earlier cases switched off. Without it startEditing would meet a hidden
        // or disabled box.
        m_pBox->setVisible(true);
        m_pBox->setTouchEnabled(true);
        m_pBox->setEnabled(true);
        m_pBox->setReadOnly(false);
        m_pScreen->setVisible(true);
        m_pBox->startEditing();
        cases[i]();
        // The end is reported once, and without "returned", since Return wasn't pressed.
        EXPECT_EQ(takeLog(), "began ended ") << i;
        EXPECT_EQ(EditBox::getEdited(), nullptr) << i;
    }
}

// The tap that starts editing in an ordinary box leaves no box edited here.
TEST_F(EditBoxTest, AReadOnlyBoxLetsTouchesThrough) {
    m_pBox->setReadOnly(true);
    tap({200, 100});
    EXPECT_EQ(EditBox::getEdited(), nullptr);
}
