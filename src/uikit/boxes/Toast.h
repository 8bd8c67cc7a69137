#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/scene/Layer.h"
#include "uikit/TextLook.h"

class Label;
class NineSlice;
class Toast;

struct ToastOptions {
    std::string text = {};
    /// Shown in place of a text, side by side: icons, for example.
    std::vector<Ref<Node>> contents = {};
    /// How long it stays.
    int seconds = 1;
    Color color = kOnBoard.good;
    /// Runs when it has gone by itself.
    Callback<Toast*> finished = {};
};

/// A short message in a slim line where nothing is read: below a page's title, or below the bar of a city or a map. It
/// takes no touches. A new one stands below the others, which rise when the first has gone; the fourth pushes the first
/// one out. On the next page or window only those stay that have just come.
class Toast final : public Layer {
public:
    /// Made, but not seen before show() is called.
    static Toast* MakeText(const ToastOptions& options);
    bool init(const ToastOptions& options);

    /// Those on screen, the oldest first.
    static const std::vector<Ref<Toast>>& getShown();
    static void forgetShown();

    /// Makes it a warning: white on red.
    void setIsWarning();
    void show();
    /// Only the toast itself shows what is on it: whatever the value is, this hides it.
    void setVisible(bool visible) override;

private:
    /// Gives a long text more lines, and the panel the size for them.
    void layOut();
    float getRoom() const;
    void addContents(const std::vector<Ref<Node>>& contents);
    void later(void (Toast::*act)(), float seconds);
    void leave();
    void finish();
    /// Moves those that stay up to the window's edge, one below the other.
    static void closeRanks();
    /// A page may open or close meanwhile.
    void follow(float seconds);

    /// All that shows is on it.
    Node* m_pPanel = nullptr;
    NineSlice* m_pBackground = nullptr;
    Label* m_pText = nullptr;
    int m_iSeconds = 0;
    float m_fSeen = 0;
    const Node* m_pScreen = nullptr;
    bool m_bLeaves = false;
    Callback<Toast*> m_oFinished;
};

/// Tells for a second what has been done.
void showToast(std::string_view text);
/// Tells for a second why something was refused.
void showWarning(std::string_view text);
/// Whether the bar of a city or a map is in sight, below which toasts hang there.
bool isBarSeen();
