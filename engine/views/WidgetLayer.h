#pragma once

#include <map>
#include <vector>

#include "engine/scene/Layer.h"
#include "engine/views/Widget.h"

class ScrollWidget;

/// Holds widgets and hands them their touches. It switches itself on when it enters the stage, and its switch covers
/// all of them.
class WidgetLayer : public Layer {
public:
    static Ref<WidgetLayer> create();
    bool init() override;

    /// The first widget of this name; null when there is none, or it is of another kind.
    template <class T = Widget>
    T* find(std::string_view name) {
        return dynamic_cast<T*>(Widget::findBelow(*this, name));
    }

    bool hearsTouchesWhileHidden() const override { return false; }
    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;
    void onEnter() override;
    void onExit() override;

private:
    struct Press {
        Weak<Widget> widget;
        /// The scroll views that the widget lies in; each follows its own axis.
        std::vector<Weak<ScrollWidget>> scrolls;
    };

    /// The widget in front that takes touches here.
    static Widget* findAt(Node& node, const Touch& touch);
    bool isReachable(const Widget& widget) const;
    void tell(const Press& press, TouchPhase phase) const;
    void letGo(const Press& press) const;

    std::map<int, Press> m_mapPresses;
};
