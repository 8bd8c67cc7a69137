#pragma once

#include "engine/scene/Node.h"

struct KeyboardNotice;

/// A sheet as large as the window. It sits by its lower left corner and scales about its centre.
class Layer : public Node {
public:
    static Ref<Layer> create();
    bool init() override;

    /// From now on every touch that gets as far as this layer ends here: nothing behind it hears one.
    void takeTouches(int priority = 0);
    bool touchBegan(const Touch&) override { return m_bTakesTouches; }

    // The on-screen keyboard; a desktop has none.

    virtual void keyboardWillShow(const KeyboardNotice&) {}
    virtual void keyboardWillHide(const KeyboardNotice&) {}
    virtual void keyboardHasHidden(const KeyboardNotice&) {}

private:
    bool m_bTakesTouches = false;
};
