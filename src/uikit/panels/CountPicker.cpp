/*
 * Keeps one whole number in step between a text box, a slider and, once there is a choice, buttons
 * for the most and for single steps. Each way of changing it ends in m_lCount, held by
 * withinLimits except where strict typing makes it 0, and is then reported through the changed
 * option. m_lAccepted remembers the last settled number for the time of typing, and m_bIsInRange
 * whether the typed one fitted. Code that moves the slider itself first takes its callback off, so
 * that callSlide answers to the player alone.
 */
#include "uikit/panels/CountPicker.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "base/NumberText.h"
#include "engine/controls/EditBox.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Reading.h"
#include "uikit/widgets/Sliders.h"

namespace {

constexpr float kCaptionX = 0.12f;
constexpr float kBoxX = 0.35f;
constexpr float kMostX = 0.72f;
/// Of the panel's height; on a low panel the slider keeps its distance to the box.
constexpr float kSliderBelow = 0.068f;
// This length and the other distances below pass through BMLayout::toUnits before use, unlike the
// fractions above.
constexpr float kLeastBelow = 54;
constexpr float kBehindBox = 10;
/// More than half of the knob.
constexpr float kBehindSlider = 33;
constexpr float kStep = 58;
/// Clear of the knob at either end.
constexpr float kBesideKnob = 25;
constexpr float kStepLetters = 44;
/// Of the slider.
constexpr float kStopsNear = 0.045f;
/// More than anybody has of anything.
constexpr int kDigits = 12;

}  // namespace

CountPicker* CountPicker::addTo(Node* panel, const CountPickerOptions& options) {
    return panel->add(make<CountPicker>(options, panel->getContentSize()));
}

bool CountPicker::init(const CountPickerOptions& options, Size size) {
    setContentSize(size);
    followReading(this);
    m_oOptions = options;
    // Both start from the same valid number, so typing that fails at once already has something to
    // fall back on.
    m_lCount = m_lAccepted = withinLimits(options.count);
    Label* caption = uiAddLbl(this, options.caption, kCaptionX, options.height, options.look.caption);
    caption->setMaxWidth((kBoxX - kCaptionX) * getWidth());
    m_pBox = add(EditBox::create({.background = "SecondUIBG/shurukuang02.png",
                                  .font = "Title",
                                  .fontSize = 34,
                                  .color = kOnPanel.value,
                                  .maxLength = kDigits,
                                  .mode = InputMode::Number,
                                  .readOnly = true,
                                  .changed = {this, &CountPicker::typed},
                                  .ended = {this, &CountPicker::ended}}),
                 {.at = at(kBoxX, options.height), .anchor = {0, 0.5f}});
    // The box's right edge plus a gap, as a fraction of the width. On a panel 600 wide with the
    // edge at 440 and a gap of 10 it is 0.75, which wins over kMostX, so the limit doesn't run
    // into the box.
    const float behindBox = (m_pBox->getBoundingBox().right() + BMLayout::toUnits(kBehindBox)) / getWidth();
    m_pMost =
        uiAddLbl(this, "/ " + num2str(options.most), std::max(kMostX, behindBox), options.height, options.look.value);
    m_pSlider =
        add(makeSlider({.minimum = static_cast<float>(options.least), .maximum = static_cast<float>(options.most)}),
            {.at = at(0.5f, options.height) -
                   Point{0, std::max(kSliderBelow * getHeight(), BMLayout::toUnits(kLeastBelow))}});
    // Has to come before openChoice, which takes an enabled slider as the sign that the choice is
    // already open.
    m_pSlider->setEnabled(false);
    openChoice();
    showCount();
    moveSlider();
    return true;
}

void CountPicker::openChoice() {
    // The slider's state keeps a second call from adding the buttons twice. While most isn't above
    // least the box stays read-only, until setMost brings a real choice. Once opened, nothing here
    // closes it again.
    if (m_pSlider->isEnabled() || m_oOptions.most <= m_oOptions.least) return;
    m_pBox->setReadOnly(false);
    m_pSlider->setEnabled(true);
    // Goes before addSteps: it may push the slider to the left, and the step buttons take their
    // places from where the slider then is.
    addMost();
    if (!m_oOptions.isSliderCentred) addSteps();
}

void CountPicker::addMost() {
    const auto chooseMost = [this] { choose(m_oOptions.most); };
    MenuItem* most =
        uiAddButton(this, TranslateUI(Text::MostThereIs), 0, 0, {this, chooseMost}, ButtonSize::S, ButtonRank::Quiet);
    float gap = BMLayout::toUnits(kBehindSlider);
    if (!m_oOptions.isSliderCentred) {
        // Slider, gap and button are centred together. With a button 100 wide and a gap of 33 the
        // slider moves left by 66.5. The gap grows only afterwards, to leave room for the plus
        // button.
        m_pSlider->setPosition(m_pSlider->getPosition() - Point{(most->getWidth() + gap) / 2, 0});
        gap += BMLayout::toUnits(kStep);
    }
    most->setPosition(m_pSlider->getPosition() + Point{(m_pSlider->getWidth() + most->getWidth()) / 2 + gap, 0});
}

void CountPicker::addSteps() {
    const float size = BMLayout::toUnits(kStep);
    // From the slider's middle to that of a step button. For a slider of 300 and a step of 58 it
    // is 179 + 25 = 204, so the plus ends at 233, and the button for the most begins at 150 + 33 +
    // 58 = 241.
    const float aside = (m_pSlider->getWidth() + size) / 2 + BMLayout::toUnits(kBesideKnob);
    for (const int step : {-1, 1}) {
        const Ref<Sprite> medal = Sprite::create("growth/level.png");
        if (medal == nullptr) return;
        // The sign is enlarged by the inverse of the button's scale below, so it keeps its font
        // size however large the picture is: on a medal 116 high it is doubled here and halved
        // there.
        medal->add(Label::create(step < 0 ? "–" : "+", {.font = "Title", .size = kStepLetters}),
                   {.at = medal->at(0.5f, 0.5f), .scale = medal->getHeight() / size});
        const auto change = [this, step] { choose(m_lCount + step); };
        MenuItem* button = uiAddButton(this, makeButton({.normal = medal}, {this, change}), 0, 0);
        button->setScale(size / medal->getHeight());
        button->setPosition(m_pSlider->getPosition() + Point{static_cast<float>(step) * aside, 0});
    }
}

void CountPicker::choose(int64_t count) {
    // Also catches steps past an end: one less than the least stays at the least, and changed is
    // still called.
    m_lCount = m_lAccepted = withinLimits(count);
    m_bIsInRange = true;
    showCount();
    moveSlider();
    m_oOptions.changed(m_lCount);
}

void CountPicker::setMost(int64_t most) {
    m_oOptions.most = most;
    m_pMost->setText("/ " + num2str(most));
    // Without this a new maximum that makes the slider change its value could run callSlide and
    // count as the player's doing. moveSlider puts the callback back at the end.
    m_pSlider->setChanged({});
    m_pSlider->setMaximum(static_cast<float>(most));
    openChoice();
    const int64_t count = withinLimits(m_lCount);
    // The box is rewritten only if the number had to give way, so a text being typed is otherwise
    // left alone. From 80, a new most of 50 gives 50, while 120 leaves 80. The changed option
    // isn't called, so the caller has to refresh what depends on the count.
    if (count != m_lCount) {
        m_lCount = m_lAccepted = count;
        showCount();
    }
    moveSlider();
}

int64_t CountPicker::withinLimits(int64_t count) const {
    // Not std::clamp: there may be less than the least.
    return std::max(std::min(count, m_oOptions.most), m_oOptions.least);
}

void CountPicker::callSlide() {
    // A large number is less exact on the slider, but its ends are the limits.
    const float value = m_pSlider->getValue();
    // A float holds whole numbers exactly up to 16777216, so a most of 16777217 would come back
    // one too low. At the end of the slider the exact limit is taken instead.
    const bool isMost = value >= m_pSlider->getMaximum();
    m_lCount = m_lAccepted = isMost ? m_oOptions.most : withinLimits(static_cast<int64_t>(value));
    // With limits of 0 and 1000 the reach is 45, so an asked number of 300 catches everything from
    // 255 to 345. The upper end is exempt below, or an asked number close to it would make the
    // most unreachable.
    const auto reach = static_cast<int64_t>(kStopsNear * static_cast<float>(m_oOptions.most - m_oOptions.least));
    if (!isMost && m_oOptions.asked > 0 && std::abs(m_lCount - m_oOptions.asked) <= reach)
        m_lCount = m_lAccepted = withinLimits(m_oOptions.asked);
    m_bIsInRange = true;
    showCount();
    m_oOptions.changed(m_lCount);
}

void CountPicker::typed() {
    // No number begins with a 0.
    if (m_pBox->getText().starts_with('0')) m_pBox->setText(rmZeros(m_pBox->getText()));
    const int64_t typed = string2int64(m_pBox->getText());
    // m_lAccepted stays as it was during typing, since ended may still need it. The box keeps the
    // player's own digits, too.
    m_lCount = withinLimits(typed);
    m_bIsInRange = m_lCount == typed;
    if (!m_bIsInRange && m_oOptions.isStrict) {
        m_lCount = 0;
        if (!m_pBox->getText().empty()) showWarning(TranslateUI(Text::EnterValidNumber));
    }
    // Overrides both outcomes above. With a most of 100, an accepted 40 and a typed 250, the count
    // is 40 if there is an ended function, else 0 when strict and 100 when not.
    if (!m_bIsInRange && m_oOptions.ended) m_lCount = m_lAccepted;
    moveSlider();
    m_oOptions.changed(m_lCount);
}

void CountPicker::ended() {
    m_lAccepted = m_lCount;
    if (m_oOptions.ended) {
        showCount();
        // The flag is reset before the function runs, so whatever that does starts from a valid
        // state, and the next typing isn't judged by this one.
        return void(m_oOptions.ended(std::exchange(m_bIsInRange, true)));
    }
    // The player sees what he was told of.
    const bool isRefused = m_oOptions.isStrict && !m_bIsInRange && !m_pBox->getText().empty();
    if (!isRefused) showCount();
}

void CountPicker::showCount() {
    m_pBox->setText(num2str(m_lCount));
}

void CountPicker::moveSlider() {
    // With the callback in place, setting the value could lead into callSlide, which would pass a
    // large count through a float and report a change that the player didn't make.
    m_pSlider->setChanged({});
    m_pSlider->setValue(static_cast<float>(m_lCount));
    m_pSlider->setChanged({this, &CountPicker::callSlide});
}
