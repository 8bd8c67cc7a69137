#pragma once

#include "engine/controls/Control.h"
#include "engine/controls/Look.h"
#include "engine/core/Callback.h"

class ControlButton;

struct ControlButtonOptions {
    /// The background's size when not given.
    Size size;
    /// A picture stretches to the size.
    Look background;
    Look title;
    Callback<ControlButton*> down;
    Callback<ControlButton*> upInside;
    /// Also when the touch is cancelled, so that what was shown on the way down can go again.
    Callback<ControlButton*> upOutside;
    int priority = Control::kPriority;
};

/// Tells when it is pressed and released, however far the finger went in between.
class ControlButton : public Control {
public:
    static Ref<ControlButton> create(const ControlButtonOptions& options);
    bool init(const ControlButtonOptions& options);

    bool isPressed() const { return m_bPressed; }
    void setContentSize(Size size) override;

    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;
    void onExit() override;

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    void letGo(const Callback<ControlButton*>& call);

    Node* m_pBackground = nullptr;
    Node* m_pTitle = nullptr;
    Callback<ControlButton*> m_oDown;
    Callback<ControlButton*> m_oUpInside;
    Callback<ControlButton*> m_oUpOutside;
    bool m_bPressed = false;
};
