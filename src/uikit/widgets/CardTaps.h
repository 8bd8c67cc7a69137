#pragma once

#include <vector>

#include "engine/scene/Node.h"

class MenuItem;
class ScrollView;

/// The whole card is the button: a tap on a card of a list, beside its only button, does what that one does. Where
/// there are several, or one that spends or ends something (see setAimed), they leap instead, to be seen. So do those
/// of a panel that is no list: whoever taps its picture sees what can be done.
class CardTaps final : public Node {
public:
    static void addTo(Node& panel);

    bool hearsTouchesWhileHidden() const override { return false; }
    bool touchBegan(const Touch& touch) override;
    void touchMoved(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;

private:
    /// The list, if it is one.
    const ScrollView* getList() const;
    /// What lies there of a list or a panel; null where that is nothing.
    const Node* findCard(Point place) const;
    /// The one that the card stands for; null where there are several.
    MenuItem* getOnly() const;
    void letGo();

    /// The buttons of the card under the finger.
    std::vector<Weak<MenuItem>> m_vecMeant;
};
