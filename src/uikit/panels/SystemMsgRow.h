#pragma once

#include "engine/scene/Node.h"
#include "model/social/MessageInfo.h"
#include "uikit/widgets/MenuEx.h"

/// A message of the system in the chat room: who has gained, taken or reached what. It is as wide as the window, and as
/// high as its text.
class SystemMsgRow final : public Node {
public:
    /// The function runs when the row is tapped.
    static Ref<SystemMsgRow> create(const MessageInfo& message, const MenuItem::Call& tapped) {
        return make<SystemMsgRow>(message, tapped);
    }
    bool init(const MessageInfo& message, const MenuItem::Call& tapped);

    /// Holds the background, which the player taps.
    MenuEx* getMenu() const { return m_pMenu; }
    MenuItem* getBackground() const { return m_pBackground; }

private:
    void addBackground(Size size, const MenuItem::Call& tapped);

    MenuEx* m_pMenu = nullptr;
    MenuItem* m_pBackground = nullptr;
};
