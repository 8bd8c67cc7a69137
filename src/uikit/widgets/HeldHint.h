#pragma once

#include "engine/controls/Control.h"

class ScrollView;

/// Shows the hint above a node, or below it at the window's upper edge, and whole. It belongs to the holder: the node
/// itself, or an outer one that doesn't cut it off. The other one takes it away.
void showHint(Node& holder, const Node& above, const Ref<Node>& hint);
void hideHint(Node& holder);
/// After a tap it can be read until the next touch.
void keepHint(const Node& holder);
/// Whether one stays until then.
bool isHintKept();

/// Something that tells what it is while a finger rests on it, or after a tap.
class HeldHint : public Control {
public:
    /// What a touch does that is over before the hint shows: for one that lies on a button.
    void setTapped(const Callback<>& act) { m_oTapped = act; }
    /// What the hint lies on, over all that stands there; else it lies over the neighbours only, or in front of the
    /// list that would cut it off.
    void setHolder(Node* holder) { m_pHolder = holder; }
    /// It is held, not tapped.
    Rect getTouchedPart() const override { return {}; }
    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;
    void onExit() override;

protected:
    /// Null when there is nothing to tell.
    virtual Ref<Node> makeHint() const = 0;

private:
    void addHint();
    void count(float seconds) { m_fHeld += seconds; }
    void removeHint();
    Node& getHolder();

    Callback<> m_oTapped;
    /// The one around it, once the finger drags that.
    Weak<ScrollView> m_pDragged;
    Weak<Node> m_pHolder;
    /// How long the finger rests.
    float m_fHeld = 0;
};
