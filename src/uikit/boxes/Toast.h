#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "uikit/TextLook.h"

class Label;
class NineSlice;
class Toast;

/// In the middle of the window, at a fraction of its height.
Point getToastPlace(float height = 0.3f);

struct ToastOptions {
    std::string text = {};
    /// Shown on the panel: icons, for example.
    Ref<Layer> content = nullptr;
    /// How long it stays.
    int seconds = 1;
    Point at = getToastPlace();
    Color color = kOnBoard.good;
    /// Runs when it has gone by itself.
    Callback<Toast*> finished = {};
};

/// A short message that rises into view and goes by itself. It takes no touches. A new one pushes the others up; the
/// fourth pushes the first one out.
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
    /// Gives a long text more lines, and the panel the height for them.
    void layOut();
    /// Those that came before stand above it.
    void pushOthersUp();
    void finish();

    /// All that shows is on it.
    Node* m_pPanel = nullptr;
    NineSlice* m_pBackground = nullptr;
    Label* m_pText = nullptr;
    /// Where its middle comes to rest, but for the rise that all of them make.
    float m_fHeight = 0;
    int m_iSeconds = 0;
    Callback<Toast*> m_oFinished;
};

/// Tells for a second what has been done.
void showToast(std::string_view text);
/// Tells for a second why something was refused.
void showWarning(std::string_view text);
