#pragma once

#include <atomic>
#include <cstdint>
#include <span>

#include "engine/core/Color.h"
#include "engine/render/Bitmap.h"
#include "engine/render/Blend.h"
#include "engine/render/DrawList.h"
#include "engine/render/GraphicsMemory.h"
#include "engine/render/Stamps.h"

class Covers;
struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;
struct SDL_Window;
union SDL_Event;

/// The graphics library's end of the renderer, and the textures in its memory. It draws into a window or off screen;
/// through the graphics card where it can, otherwise in software.
class Device {
public:
    Device() = default;
    Device(const Device&) = delete;
    Device& operator=(const Device&) = delete;
    ~Device() { close(); }

    void openFor(SDL_Window* window, bool software);
    void openOffscreen(bool software);
    void close();
    /// Lets go of a device whose window was destroyed: nothing of it may be touched any more.
    void abandon();

    SDL_Renderer* get() const { return m_pRenderer; }
    bool isOffscreen() const { return m_bOffscreen; }
    /// Software mixes colours that are not multiplied with their alpha, the graphics card those that are.
    bool isSoftware() const { return m_bSoftware; }

    /// Brings the list's textures into graphics memory, as far as they or parts of them aren't there but can be seen.
    void upload(DrawList& list) { m_oMemory.upload(list, GraphicsMemory::Detail::OnceAtRest); }
    /// The same for a texture that the window will show soon, unless it is kept only as fine as it is shown.
    void prepare(Texture& texture);
    /// Textures come anew after the graphics context was lost. Whether it was.
    bool recover();
    /// The window shows what was uploaded, over a plain ground.
    void show(ColorAlpha background, const DrawList& list, const Covers& covers);
    /// The same where only these parts differ from what it shows.
    void show(ColorAlpha background, const DrawList& list, const Covers& covers, std::span<const Rect> changes);
    /// The list as a picture of so many pixels. Empty when it can't be painted.
    Bitmap paint(int width, int height, ColorAlpha background, DrawList& list);

private:
    bool createRenderer(SDL_Window* window, bool software);
    void setRenderer(SDL_Renderer* renderer);
    void draw(ColorAlpha background, const DrawList& list, const Covers& covers);
    /// Only within these parts.
    void draw(ColorAlpha background, const DrawList& list, const Covers& covers, std::span<const Rect> parts);
    /// Everything that can be seen in the end within these parts, which don't overlap.
    void drawSeen(const DrawList& list, const Covers& covers, std::span<const Rect> parts);
    /// What of a batch's sight has to be painted.
    std::vector<Rect> findOpen(const Covers& covers, size_t batch, const Rect& sight) const;
    /// Those of the batch's triangles that the indices name, and of them only what is in sight.
    void draw(const DrawList::Batch& batch, const Rect& sight, std::span<const int> indices);
    void drawInSoftware(const DrawList::Batch& batch, const Rect& sight, std::span<const int> indices);
    /// With the texture and the blending of a batch.
    void draw(const DrawList::Batch& batch, std::span<const Corner> corners, std::span<const int> indices) const;
    /// From now on the frame is kept, and drawn into.
    bool keepFrame(int width, int height);
    void dropFrame();
    /// From now on the canvas is drawn into, which has room for so many pixels.
    bool layCanvas(int width, int height);
    void dropCanvas();
    /// Shows the frame that was drawn.
    void present();
    void setBlend(SDL_Texture* texture, Blend blend) const;
    /// Without texture they are plain.
    void draw(std::span<const Corner> corners, std::span<const int> indices, SDL_Texture* texture, Blend blend) const;
    void forgetAll();
    static int watch(void* device, SDL_Event* event);

    SDL_Renderer* m_pRenderer = nullptr;
    // What the device draws into where there is no window of the program.
    SDL_Window* m_pHidden = nullptr;
    SDL_Surface* m_pSurface = nullptr;
    /// The graphics card's window forgets what it showed: while little changes, this is where it is kept.
    SDL_Texture* m_pFrame = nullptr;
    /// What pictures are painted on. The next ones need no new one, until a frame comes without any.
    SDL_Texture* m_pCanvas = nullptr;
    bool m_bCanvasRests = false;
    /// How many frames in a row have changed only a little.
    int m_iCalmFrames = 0;
    GraphicsMemory m_oMemory;
    Stamps m_oStamps;
    // The system may report the loss from a thread of its own.
    std::atomic<bool> m_bLost = false;
    bool m_bOffscreen = false;
    bool m_bSoftware = false;
};
