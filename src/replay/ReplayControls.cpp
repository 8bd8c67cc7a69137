/*
 * Builds one bar of buttons and a slider that serves two states: while the battle runs, and once
 * it is over. init() makes all the controls and hands them the calls from its options; later the
 * owner only tells the bar of the round, the pause and the end, and it changes what is seen.
 */
#include "replay/ReplayControls.h"

#include "base/ToInt.h"
#include "engine/controls/Slider.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// In the pixels of pictures.
constexpr float kHeight = 60;
constexpr float kSliderX = 0.587f;
/// Of the window: at the end it stands below the leader who cheers.
constexpr float kAgainUp = 0.06f;
constexpr int kSliderTouch = -256;

constexpr const char* kPausePicture = "SecondUIBtn/bfzantingn.png";
constexpr const char* kPlayPicture = "SecondUIBtn/bfbofangn.png";

}  // namespace

bool ReplayControls::init(const Options& options) {
    setContentSize({BMLayout::size().width, BMLayout::toUnits(kHeight)});
    setAnchor({0.5f, 0.5f});
    add(NineSlice::create("SecondUIBG/zhandouanniudi.png", getContentSize()), {.at = at(0.5f, 0.5f), .z = -1});
    m_pPause = addButton({.normal = kPausePicture, .pressed = "SecondUIBtn/bfzantingp.png"}, 0.23f, options.pause);
    m_pNext =
        addButton({.normal = "SecondUIBtn/kuaijinn.png", .pressed = "SecondUIBtn/kuaijinp.png"}, 0.944f, options.next);
    // options needn't live until the slider moves, so the callback is copied into the lambda.
    const auto choose = [chosen = options.chosen](Slider* slider) { chosen(toInt(double{slider->getValue()})); };
    m_pSlider = add(Slider::create({.background = "SecondUIBG/jinduditu.png",
                                    .progress = "SecondUIBG/jindugezou.png",
                                    .thumb = "SecondUIBG/jindutiaozhizhen.png",
                                    .changed = {this, choose},
                                    .priority = kSliderTouch}));
    m_pSlider->setMaximum(static_cast<float>(options.lastRound));
    m_pSlider->setEnabled(options.isReport);
    // kAgainUp is a share of the window but the place is one of the bar, so it is converted: a
    // window 1000 high and a bar of 60 give 0.5 + 0.06 * 1000 / 60 = 1.5.
    m_pAgain = uiAddButton(this, TranslateUI(Text::WatchAgain), 0.5f,
                           0.5f + kAgainUp * BMLayout::size().height / getHeight(), options.again, ButtonSize::L);
    setVisible(options.isReport);
    // Comes after all the controls exist, as it touches the slider and each button.
    showEnd(false);
    return true;
}

MenuItem* ReplayControls::addButton(const MenuItemLooks& looks, float x, const MenuItem::Call& act) {
    return uiAddButton(this, makeButton(looks, act), x, 0.5f);
}

void ReplayControls::showRound(int round) {
    m_pSlider->setValue(static_cast<float>(round));
}

void ReplayControls::showPaused(bool isPaused) {
    // The picture shows what a touch would do next, not the present state.
    m_pPause->setNormal(isPaused ? kPlayPicture : kPausePicture);
}

void ReplayControls::showEnd(bool isOver) {
    m_pSlider->setPosition(at(isOver ? 0.5f : kSliderX, 0.5f));
    m_pPause->setVisible(!isOver);
    m_pNext->setVisible(!isOver);
    m_pAgain->setVisible(isOver);
}
