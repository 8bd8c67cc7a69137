#pragma once

#include <string>

#include "engine/controls/Composite.h"
#include "engine/core/Callback.h"

class Widget;

/// A touch that is lifted outside its widget, or drags the list that it is in, is cancelled.
enum class TouchPhase : uint8_t { Began, Moved, Ended, Cancelled };

/// A part of a screen that comes from a layout file. A plain one is a panel. Widgets hear touches through the layer
/// that they are in.
class Widget : public Composite {
public:
    static Ref<Widget> create();

    const std::string& getName() const { return m_oStrName; }
    void setName(std::string_view name) { m_oStrName = name; }
    /// The first widget of this name, from this one down; null when there is none, or it is of another kind.
    template <class T = Widget>
    T* find(std::string_view name) {
        return dynamic_cast<T*>(findBelow(*this, name));
    }
    static Widget* findBelow(Node& root, std::string_view name);

    /// Who hears of the touches; there is one at a time.
    void setListener(const Callback<Widget*, TouchPhase>& listener) { m_oListener = listener; }
    void tell(TouchPhase phase);
    bool isPressed() const { return m_bPressed; }
    /// The touch is over, and nobody is to hear of it.
    void forgetPress() { m_bPressed = false; }

    Rect getTouchedPart() const override { return isTouchEnabled() ? Rect{0, 0, getWidth(), getHeight()} : Rect{}; }
    /// Where children go.
    virtual Node* getContent() { return this; }
    /// The same looks and children, but no name and no listener.
    Ref<Widget> clone() const;
    /// The same with the name.
    Ref<Node> copy() const override;

protected:
    /// Another one of this kind, and the looks that it takes over.
    virtual Ref<Widget> makeSame() const { return create(); }
    virtual void copyLooks(const Widget& from);

private:
    std::string m_oStrName;
    Callback<Widget*, TouchPhase> m_oListener;
    bool m_bPressed = false;
};
