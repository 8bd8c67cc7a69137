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
    /// How long it stays; else as long as it takes to read it.
    float seconds = 0;
    /// It goes as soon as something else is told, and comes within a moment or never.
    bool isPassing = false;
    /// Runs when it has gone by itself.
    Callback<Toast*> finished = {};
};

/// A short message, as wide as its words. It lies on the names in the bar of a city or a map, or below a page's title
/// where it covers neither a text nor a button. It takes no touches. One at a time is in sight: a new one takes its
/// place, unless both came at the same moment. Then it follows after a glance. On the next page, tab or window only one
/// stays that has just come, and only where it finds room. While something is gained or celebrated it waits, and goes
/// when it has become old.
class Toast final : public Layer {
public:
    /// Made, but not seen before show() is called.
    static Toast* MakeText(const ToastOptions& options);
    bool init(const ToastOptions& options);

    /// The one in sight, and those that wait.
    static const std::vector<Ref<Toast>>& getShown();
    static void forgetShown();
    /// The player has turned to another tab: what he has read there goes.
    static void turnPage();
    /// Something greater comes: whatever he has had time to read goes.
    static void makeRoom();

    /// Makes it a warning: white on red.
    void setIsWarning();
    void show();
    /// Takes it away at once, and shows the next one.
    void finish();
    /// Only the toast itself shows what is on it: whatever the value is, this hides it.
    void setVisible(bool visible) override;

private:
    /// Gives a long text more lines, and the panel the size for them.
    void layOut();
    float getRoom() const;
    static void passTime(float seconds);
    void pass(float seconds);
    void await(float seconds);
    void appear();
    /// It hasn't been read, and comes again.
    void hide();
    void leave();
    /// False where it lies on something else.
    bool takePlace();
    /// A page may open or close meanwhile.
    void follow();

    /// All that shows is on it.
    Node* m_pPanel = nullptr;
    NineSlice* m_pBackground = nullptr;
    Label* m_pText = nullptr;
    float m_fSeconds = 0;
    float m_fWaited = 0;
    float m_fSeen = 0;
    float m_fLeaves = 0;
    /// Where it hangs at most, from the window's edge.
    float m_fTop = 0;
    /// What led out of the page on which it hangs; null in a city.
    Weak<const Node> m_pScreen;
    bool m_bIsOnPage = false;
    bool m_bLeaves = false;
    bool m_bIsPassing = false;
    Callback<Toast*> m_oFinished;
};

/// Tells what has been done.
void showToast(std::string_view text);
/// Answers a tap on something that only is there to look at.
void showRemark(std::string_view text);
/// Tells why something was refused.
void showWarning(std::string_view text);
/// How long it takes to read this.
float getReadingSeconds(std::string_view text);
/// Where news pass in a city or on a map: over the names in its bar, so that they hide nothing of the land.
Rect getRoomForNews();
/// Whether the bar of a city or a map is in sight.
bool isBarSeen();
/// And no window in front of it: toasts lie on it then.
bool isBarInFront();
