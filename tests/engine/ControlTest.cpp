/*
 * Sends touches and keyboard notices to controls and checks what their callbacks report. The
 * fixture puts controls of known size on a layer that owns the callbacks; these append to a log or
 * a list of values. The take functions hand over what was gathered and empty it, so an expectation
 * covers just what happened since the one before. Coordinates in the tests follow from the sizes
 * used in addButton() and addSlider().
 */
#include "engine/actions/Actions.h"
#include "engine/controls/ControlButton.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/MenuItem.h"
#include "engine/controls/Slider.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/touch/Keyboard.h"
#include "tests/engine/TouchTest.h"

namespace {

class ControlTest : public TouchTest {
protected:
    void SetUp() override {
        TouchTest::SetUp();
        m_pScreen = scene()->add(Layer::create());
    }
    template <class T>
    Callback<T*> note(const std::string& what) {
        // The lambda takes no sender although the callback type passes one, so one body serves for
        // controls of different types.
        return {m_pScreen, [this, what] { m_oStrLog += what; }};
    }
    ControlButton* addButton() {
        // Centred on (100, 100), the button covers x from 50 to 150 and y from 75 to 125.
        const auto button = ControlButton::create({.size = {100, 50},
                                                   .down = note<ControlButton>("down "),
                                                   .upInside = note<ControlButton>("inside "),
                                                   .upOutside = note<ControlButton>("outside ")});
        return m_pScreen->add(button, {.at = {100, 100}});
    }
    /// A slider 100 units long whose left end lies at 100.
    Slider* addSlider(float minimum, float maximum) {
        // The track covers y from 95 to 105 but the thumb from 85 to 115, and at either end the
        // thumb stands out sideways by 10. Touches such as (95, 110) use this to hit the thumb
        // alone.
        const auto slider = Slider::create({.background = picture(100, 10),
                                            .thumb = picture(20, 30),
                                            .minimum = minimum,
                                            .maximum = maximum,
                                            .changed = {m_pScreen, [this](const Slider* sender) {
                                                            // The value is stored before m_oOnChange runs, since
                                                            // that function may set the slider again.
                                                            m_vecValues.push_back(sender->getValue());
                                                            if (m_oOnChange) m_oOnChange();
                                                        }}});
        return m_pScreen->add(slider, {.at = {150, 100}});
    }
    std::string takeLog() { return std::exchange(m_oStrLog, {}); }
    std::vector<float> takeValues() { return std::exchange(m_vecValues, {}); }

    Layer* m_pScreen = nullptr;
    std::string m_oStrLog;
    std::vector<float> m_vecValues;
    std::function<void()> m_oOnChange;
};

using Values = std::vector<float>;

}  // namespace

// The place of the release decides, not the way there: a finger that strays to (700, 900) and
// returns is inside, and one lifted at x = 155 is outside, 5 beyond the edge. Switching touch off
// during a press still ends it with "outside", so down has its counterpart. A button that is
// removed while pressed reports nothing more.
TEST_F(ControlTest, AButtonTellsWhereItWasReleasedHoweverFarTheFingerWent) {
    auto* button = addButton();
    tap({100, 100});
    EXPECT_EQ(takeLog(), "down inside ");
    down({100, 100});
    move({700, 900});
    move({120, 110});
    up({120, 110});
    EXPECT_EQ(takeLog(), "down inside ");
    down({100, 100});
    move({700, 900});
    up({155, 100});
    EXPECT_EQ(takeLog(), "down outside ");
    down({100, 100});
    button->setTouchEnabled(false);
    up({100, 100});
    EXPECT_EQ(takeLog(), "down outside ");
    button->setTouchEnabled(true);
    down({100, 100});
    button->removeFromParent();
    up({100, 100});
    EXPECT_EQ(takeLog(), "down ");
}

// Setting a value reports it even if it is the same as before, and 99 is reported as 10, after
// clamping. New limits report too: the maximum of 5 pulls 10 down to 5, and the minimum of 1
// leaves 5 as it is but reports it again.
TEST_F(ControlTest, ASliderClampsAndReportsEachSettingOnce) {
    auto* slider = addSlider(0, 10);
    EXPECT_EQ(takeValues(), Values{});
    slider->setValue(4);
    slider->setValue(4);
    slider->setValue(99);
    EXPECT_EQ(takeValues(), (Values{4, 4, 10}));
    slider->setMaximum(5);
    slider->setMinimum(1);
    EXPECT_EQ(takeValues(), (Values{5, 5}));
    // Setting the value from within the callback takes effect without a second report. Otherwise
    // this function would call itself without end.
    m_oOnChange = [&] { slider->setValue(2); };
    slider->setValue(3);
    EXPECT_EQ(takeValues(), Values{3});
    EXPECT_EQ(slider->getValue(), 2);
}

TEST_F(ControlTest, ASliderBeginsOnTheRightWhereItIsMirrored) {
    auto* slider = addSlider(0, 10);
    setMirrored(*slider, true);
    // Counted from the right end at 200, 175 is a quarter of the way and gives 2.5, and 100 is the
    // full 10.
    tap({175, 100});
    tap({100, 100});
    EXPECT_EQ(takeValues(), (Values{2.5f, 10}));
}

TEST_F(ControlTest, ASliderWhoseLimitsMeetOrCrossStaysAtItsMinimum) {
    // The maximum lies below the minimum. The value must settle on the minimum for settings and
    // touches alike, yet both are still reported.
    auto* slider = addSlider(0, -1);
    slider->setValue(7);
    tap({190, 100});
    EXPECT_EQ(takeValues(), (Values{0, 0}));
    slider->setMaximum(0);
    tap({190, 100});
    // The thumb stands at the left end.
    tap({95, 110});
    EXPECT_EQ(takeValues(), (Values{0, 0, 0}));
    // Drawing has to place the thumb as well, with no distance between the limits to divide by.
    stage().draw();
}

// The touch at 150 is half of the track: 1 + 0.5 * 6 = 4. Once held, the finger may leave the
// control; 500 and 20 lie beyond the ends and are clamped to 7 and 1. Lifting it where it already
// was adds no report.
TEST_F(ControlTest, AFingerMovesTheThumbToTheVeryEnds) {
    auto* slider = addSlider(1, 7);
    down({150, 100});
    move({500, 500});
    move({20, 100});
    up({20, 100});
    EXPECT_EQ(takeValues(), (Values{4, 7, 1}));
    // The thumb stands out from the track.
    tap({95, 110});
    EXPECT_EQ(takeValues(), Values{1});
    slider->setEnabled(false);
    tap({150, 100});
    EXPECT_EQ(takeValues(), Values{});
}

// Parts such as the title or the thumb come and go with their control but don't appear among its
// children, even after their order has been changed. They run while the control is on the stage
// and lose their actions with its removal.
TEST_F(ControlTest, WhatBelongsToAControlIsNoChildOfIt) {
    const Ref<Node> controls[] = {
        ControlButton::create({.background = picture(9, 9), .title = Label::create("Hold")}),
        Slider::create({.background = picture(9, 9), .progress = picture(9, 9), .thumb = picture(9, 9)}),
        EditBox::create({.background = picture(9, 9), .text = "text", .placeholder = "hint"}),
        MenuItem::create({.normal = picture(9, 9), .pressed = picture(9, 9), .disabled = picture(9, 9)}),
    };
    for (const Ref<Node>& control : controls) {
        m_pScreen->add(control);
        EXPECT_TRUE(control->getChildren().empty());
        // The cast to a reference throws if a control is no Composite, so the test can't pass by
        // skipping one.
        const std::vector<Ref<Node>> parts = dynamic_cast<Composite&>(*control).getParts();
        EXPECT_GT(parts.size(), 1U);
        for (const Ref<Node>& part : parts) {
            EXPECT_TRUE(part->isRunning());
            part->run(delay(1));
            part->setZOrder(1);
        }
        EXPECT_TRUE(control->getChildren().empty());
        control->removeFromParent();
        for (const Ref<Node>& part : parts) EXPECT_FALSE(part->isRunning() || part->hasActions());
    }
}

TEST_F(ControlTest, LayersHearTheOnScreenKeyboard) {
    class Room : public Layer {
    public:
        void keyboardWillShow(const KeyboardNotice& notice) override {
            m_fHeight = notice.height;
            // Children are removed while the notice is being handed around. The removed layer is
            // still alive, held by the test, but must not hear the notice any more: its height
            // stays 0.
            removeAll();
        }
        void keyboardWillHide(const KeyboardNotice& notice) override { m_fSeconds = notice.seconds; }
        void keyboardHasHidden(const KeyboardNotice&) override { m_fHeight = 0; }
        float m_fHeight = 0;
        float m_fSeconds = 0;
    };
    auto* room = m_pScreen->add(make<Room>());
    const auto removed = make<Room>();
    room->add(removed);
    notifyKeyboard(KeyboardPhase::WillShow, {.height = 300, .seconds = 0.25f});
    EXPECT_EQ(room->m_fHeight, 300);
    EXPECT_EQ(removed->m_fHeight, 0);
    notifyKeyboard(KeyboardPhase::WillHide, {.height = 300, .seconds = 0.5f});
    EXPECT_EQ(room->m_fSeconds, 0.5f);
    notifyKeyboard(KeyboardPhase::HasHidden);
    EXPECT_EQ(room->m_fHeight, 0);
}
