#pragma once

#include "engine/controls/Control.h"

/// Something that tells what it is while a finger rests on it.
class HeldHint : public Control {
public:
    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;

protected:
    /// Null when there is nothing to tell.
    virtual Ref<Node> makeHint() const = 0;

private:
    void addHint();
    void removeHint();
};
