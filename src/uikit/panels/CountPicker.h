#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "uikit/TextLook.h"

class EditBox;
class Label;
class Slider;

struct CountPickerOptions {
    std::string caption;
    /// Of the line on the panel, as a fraction; the slider lies below it.
    float height;
    int64_t most;
    int64_t least = 0;
    /// What it shows at first.
    int64_t count = 0;
    /// Who slides past this number stops there, as a mission asks for it. 0 for none.
    int64_t asked = 0;
    /// What it stands on.
    ValueLook look = kOnPanel;
    /// The slider stands in line with others on the panel. Otherwise it shares the middle with its button.
    bool isSliderCentred = false;
    /// The player is told of a typed number out of range, which counts as 0. Otherwise the nearest limit takes its
    /// place.
    bool isStrict = false;
    /// Hears each change that the player makes, and so each digit that he types.
    Callback<int64_t> changed;
    /// He has done typing: hears whether the number was within the limits. One that wasn't gives way to the last that
    /// was; without this function the nearest limit takes its place.
    Callback<bool> ended = {};
};

/// A whole number between two limits, which the player types or sets with a slider, and then one by one.
///
///     m_pCount = CountPicker::addTo(panel, {.caption = TranslateUI(Text::SoldiersNumber), .height = 0.53f, .most =
///     120,
///                                           .changed = {this, &TrainLayer::showCosts}});
class CountPicker final : public Node {
public:
    static CountPicker* addTo(Node* panel, const CountPickerOptions& options);
    bool init(const CountPickerOptions& options, Size size);

    int64_t getCount() const { return m_lCount; }
    /// As if the player had set it.
    void choose(int64_t count);
    /// There is more by now, or less.
    void setMost(int64_t most);

private:
    /// As soon as there is more than one number.
    void openChoice();
    /// Beside the slider: one less, one more, and the most.
    void addSteps();
    void addMost();
    int64_t withinLimits(int64_t count) const;
    void callSlide();
    void typed();
    void ended();
    void showCount();
    void moveSlider();

    CountPickerOptions m_oOptions;
    int64_t m_lCount = 0;
    /// Before the player began to type.
    int64_t m_lAccepted = 0;
    bool m_bIsInRange = true;
    EditBox* m_pBox = nullptr;
    Label* m_pMost = nullptr;
    Slider* m_pSlider = nullptr;
};
