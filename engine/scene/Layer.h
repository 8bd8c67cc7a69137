#pragma once

#include "engine/scene/Node.h"

struct KeyboardNotice;

/// A sheet as large as the window. It sits by its lower left corner and scales about its centre.
class Layer : public Node {
public:
    static Ref<Layer> create();
    bool init() override;

    // The on-screen keyboard; a desktop has none.

    virtual void keyboardWillShow(const KeyboardNotice&) {}
    virtual void keyboardWillHide(const KeyboardNotice&) {}
    virtual void keyboardHasHidden(const KeyboardNotice&) {}
};
