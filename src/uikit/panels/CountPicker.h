#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"

class EditBox;
class Slider;

struct CountPickerOptions {
    std::string caption;
    /// Of the line on the panel, as a fraction; the slider lies below it.
    float height;
    int most;
    int least = 0;
    /// What it shows at first.
    int count = 0;
    /// Hears each change that the player makes.
    Callback<int> changed;
};

/// A whole number between two limits, which the player types or sets with a slider.
///
///     m_pCount = CountPicker::addTo(panel, {.caption = TranslateUI(154001), .height = 0.53f, .most = 120,
///                                           .changed = {this, &TrainLayer::showCosts}});
class CountPicker final : public Node {
public:
    static CountPicker* addTo(Node* panel, const CountPickerOptions& options);
    bool init(const CountPickerOptions& options, Size size);

    int getCount() const { return m_iCount; }

private:
    void callSlide(Slider* slider);
    void typed();
    void setCount(int count);

    CountPickerOptions m_oOptions;
    int m_iCount = 0;
    EditBox* m_pBox = nullptr;
    Slider* m_pSlider = nullptr;
};
