#pragma once

#include "activities/Widgets.h"
#include "engine/scene/Layer.h"

class WidgetLayer;

/// What the screens of the activity centre have in common: a layout file in the middle of a darkened screen. Its
/// widgets, their places and their pictures stand in the file; the screen only says what depends on the game.
class ActivityCSUILayer : public Layer {
public:
    /// A reward was claimed here: others may be waiting no more.
    bool getHasGetReward() const { return m_bHasGetReward; }
    /// The player goes on elsewhere, and doesn't want to see the list again.
    bool isLeft() const { return m_bLeft; }

protected:
    /// False when there is no such layout. The title is a text of the activities' file.
    bool init(std::string_view layout, int title);
    void setHasGetReward() { m_bHasGetReward = true; }
    /// Closes the panel, and the activity centre with it.
    void leave();

    /// What holds all widgets of the file.
    Widget& getRootLayout() const { return *m_pRootLayout; }

private:
    Widget* m_pRootLayout = nullptr;
    bool m_bHasGetReward = false;
    bool m_bLeft = false;
};

/// A text of the activities' file.
std::string getActivityText(int id);
