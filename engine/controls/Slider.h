#pragma once

#include "engine/controls/Control.h"
#include "engine/controls/Look.h"
#include "engine/core/Callback.h"

class Slider;

struct SliderOptions {
    Look background;
    /// Shown from the left end to the thumb.
    Look progress;
    Look thumb;
    float minimum = 0;
    float maximum = 1;
    float value = 0;
    Callback<Slider*> changed;
    int priority = Control::kPriority;
};

/// A value between two limits, set by a thumb that slides from left to right.
///
/// Setting the value or a limit clamps the value and reports once, also when nothing changed; what is set from within
/// the report isn't reported again. When the limits meet or cross, the value is the minimum.
class Slider : public Control {
public:
    static Ref<Slider> create(const SliderOptions& options);
    bool init(const SliderOptions& options);

    float getValue() const { return m_fValue; }
    void setValue(float value);
    void setMinimum(float minimum);
    float getMaximum() const { return m_fMaximum; }
    void setMaximum(float maximum);
    void setChanged(const Callback<Slider*>& changed) { m_oChanged = changed; }

    void setContentSize(Size size) override;
    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;
    void onExit() override;

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    void follow(const Touch& touch);
    /// Where the value lies between the limits, from 0 to 1.
    float getShare() const;
    /// Where the thumb stands, from the left.
    float getThumbShare() const;
    bool isHit(const Touch& touch) const;

    Node* m_pBackground = nullptr;
    Node* m_pProgress = nullptr;
    Node* m_pThumb = nullptr;
    Callback<Slider*> m_oChanged;
    float m_fMinimum = 0;
    float m_fMaximum = 1;
    float m_fValue = 0;
    bool m_bHeld = false;
    bool m_bReporting = false;
};
