#include "uikit/panels/CountPicker.h"

#include <algorithm>

#include "base/NumberText.h"
#include "base/ToInt.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/Slider.h"
#include "uikit/panels/PanelParts.h"

namespace {

constexpr float kCaptionX = 0.12f;
constexpr float kBoxX = 0.35f;
constexpr float kMostX = 0.72f;
/// Of the panel's height.
constexpr float kSliderBelow = 0.08f;

/// No number begins with a 0 while it is typed.
void dropZeros(EditBox* box) {
    if (box->getText().starts_with('0')) box->setText(rmZeros(box->getText()));
}

}  // namespace

CountPicker* CountPicker::addTo(Node* panel, const CountPickerOptions& options) {
    return panel->add(make<CountPicker>(options, panel->getContentSize()));
}

bool CountPicker::init(const CountPickerOptions& options, Size size) {
    setContentSize(size);
    m_oOptions = options;
    Label* caption = uiAddLblDarkRed(this, options.caption, kCaptionX, options.height);
    caption->setMaxWidth((kBoxX - kCaptionX) * getWidth());
    m_pBox = add(EditBox::create({.background = "SecondUIBG/shurukuang02.png",
                                  .maxLength = static_cast<int>(num2str(options.most).size()),
                                  .mode = InputMode::Number,
                                  .readOnly = options.most <= options.least,
                                  .changed = {this, dropZeros},
                                  .ended = {this, &CountPicker::typed}}),
                 {.at = at(kBoxX, options.height), .anchor = {0, 0.5f}});
    uiAddLblBrown(this, "/ " + num2str(options.most), kMostX, options.height);
    m_pSlider = add(Slider::create({.background = "SecondUIBG/huadongdi.png",
                                    .thumb = "SecondUIBtn/huadongn.png",
                                    .minimum = static_cast<float>(options.least),
                                    .maximum = static_cast<float>(options.most)}),
                    {.at = at(0.5f, options.height - kSliderBelow)});
    m_pSlider->setEnabled(options.most > options.least);
    m_pSlider->setValue(static_cast<float>(options.count));
    m_pSlider->setChanged({this, &CountPicker::callSlide});
    setCount(options.count);
    return true;
}

void CountPicker::callSlide(Slider* slider) {
    setCount(toInt(double{slider->getValue()}));
    m_oOptions.changed(m_iCount);
}

void CountPicker::typed() {
    const int count = string2int(m_pBox->getText());
    m_pSlider->setValue(static_cast<float>(count));
    // The slider is less exact than a large number.
    setCount(count);
    m_oOptions.changed(m_iCount);
}

void CountPicker::setCount(int count) {
    m_iCount = std::max(std::min(count, m_oOptions.most), m_oOptions.least);
    m_pBox->setText(num2str(m_iCount));
}
