#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Scene.h"

class Renderer;
class Window;

struct StageOptions {
    /// The window, in pixels.
    Size frame{768, 1024};
    std::string title;
    /// Off screen there is no window: frames can still be drawn and looked at.
    bool offscreen = false;
    /// Draws without the graphics card, as where there is none.
    bool software = false;
};

/// The running scene, the frame loop and the units of the screen. One for the whole program.
class Stage {
public:
    Stage();
    ~Stage();

    void open(const StageOptions& options);
    /// The same but for the window: openWindow() brings it later, when something else can be done beside it.
    void prepare(const StageOptions& options);
    /// Does nothing where it is open, or none is wanted.
    void openWindow();
    /// Lets go of the scene, of all timers, observers, actions, touches and requests, and of the sound.
    void close();

    // Units. Everything is placed in design units; the whole design area is shown, with borders where it doesn't fit.

    Size frameSize() const { return m_oFrameSize; }
    void setFrameSize(Size pixels);
    void setDesignSize(Size units);
    /// The design size: as large as the window for everyone.
    Size size() const { return m_oSize; }
    float getContentScaleFactor() const { return m_fContentScaleFactor; }
    void setContentScaleFactor(float factor) { m_fContentScaleFactor = factor; }
    /// Pixels of the frame, counted from its top, to units and back.
    Point toUnits(Point pixels) const;
    Point toPixels(Point units) const;
    /// Pixels of the frame for one unit.
    float pixelsPerUnit() const;

    /// Covers what lies beside the design area with copies of a node, side by side; null leaves it black.
    void setBorder(const Ref<Node>& tile) { m_pBorder = tile; }

    // Scenes.

    /// Null while no scene runs.
    Scene* getScene() const { return m_pScene.get(); }
    /// The running scene's first child.
    Node* getRootLayer() const;
    /// Takes effect at the next frame; the last one asked for wins.
    void replaceScene(const Ref<Scene>& scene);
    bool isReplacing() const { return m_pNextScene != nullptr; }

    // Frames.

    /// One frame that lasts the seconds.
    void step(float seconds);
    /// Frames of 0.0167 s, the last one shorter.
    void pass(float seconds);
    /// One frame with the time that has passed since the last one; never more than 60 in a second. There are half as
    /// many while only decorations move and the player has done nothing for some seconds, and while another program has
    /// the focus.
    void frame();
    /// Frames until somebody quits. Gives the exit status.
    int run();
    void quit() { m_bQuit = true; }
    bool hasQuit() const { return m_bQuit; }

    /// In the background no frames run and all touches are cancelled. The time away doesn't count.
    void enterBackground();
    void enterForeground();
    bool isInBackground() const { return m_bBackground; }
    void setHasFocus(bool focused) { m_bFocused = focused; }
    /// Called with true when the program goes to the background, and with false when it comes back.
    void setPauseHandler(std::function<void(bool away)> handler) { m_oPauseHandler = std::move(handler); }
    /// The next frame lasts 0 seconds.
    void forgetTime() { m_lLastFrame = 0; }
    /// A clock of microseconds that never goes back, for the frame times; null for the machine's own.
    void setClock(std::function<int64_t()> clock);

    Renderer& renderer() { return *m_pRenderer; }
    Window& window() { return *m_pWindow; }
    void draw();
    /// All that the frame shows, for whoever takes a picture of it.
    void visit();

private:
    void visitBorder(const Rect& strip);
    void swapScene();
    void leaveScene();
    /// Waits until it is time for the next frame, and gives that time.
    int64_t awaitFrame() const;

    StageOptions m_oOptions;
    bool m_bWaitsForWindow = false;
    std::unique_ptr<Window> m_pWindow;
    std::unique_ptr<Renderer> m_pRenderer;
    Ref<Node> m_pBorder;
    Ref<Scene> m_pScene;
    Ref<Scene> m_pNextScene;
    std::function<int64_t()> m_oClock;
    std::function<void(bool away)> m_oPauseHandler;
    Size m_oFrameSize{768, 1024};
    Size m_oSize{768, 1024};
    float m_fContentScaleFactor = 1;
    int64_t m_lLastFrame = 0;
    /// Until the scene has loaded what it shows.
    int64_t m_lSettling = 0;
    /// When the player last did something.
    int64_t m_lLastInput = 0;
    bool m_bQuit = false;
    bool m_bBackground = false;
    bool m_bFocused = true;
};

Stage& stage();
