#pragma once

#include <array>
#include <functional>
#include <span>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Geometry.h"
#include "engine/render/Blend.h"
#include "engine/render/Covers.h"
#include "engine/render/Device.h"
#include "engine/render/DrawList.h"
#include "engine/render/Texture.h"

class Window;
struct StageOptions;

struct Vertex {
    Point position;
    /// In pixels of the texture, from its upper left corner.
    Point texel;
    ColorAlpha color;
};

/// A picture to draw into: its size, and where the world's units lie in it.
struct Canvas {
    int width = 0;
    int height = 0;
    Affine toPixels;
    ColorAlpha background{0, 0, 0, 0};
};

/// Collects quads and triangles in world units, and paints them when the frame or picture is complete.
///
/// Frames reach the window, unless it shows the same already. Without a window they are gone through but not painted;
/// pictures can be taken all the same.
class Renderer {
public:
    void open(Window& window, const StageOptions& options);
    void close();

    /// False when no frame can be drawn now.
    bool begin();
    void end();
    /// The window may have lost what it showed: the next frames are painted, whatever they show.
    void repaint();
    /// Whether the processor paints: what only sets a mood all over the window costs more than it is worth.
    bool isSoftware() const { return m_oDevice.isSoftware(); }
    /// Brings a texture that the window will show into graphics memory.
    void prepare(Texture& texture) { m_oDevice.prepare(texture); }
    /// Whether the last frame showed nothing new in the window, decorations aside.
    bool isStill() const { return m_bStill; }
    /// Whether something of this size (the node's units) would be painted now. It is not where frames are only gone
    /// through, nor outside of what is shown.
    bool isInSight(const Rect& area, const Affine& toWorld) const;
    /// From a node's units to the pixels that are painted now, counted from the top.
    Affine toPixels(const Affine& toWorld) const { return m_oToPixels.around(toWorld); }
    /// As large as the frame, with the design area where the frame shows it.
    static Canvas frame();
    /// What the function draws, as a picture. May be called at any time, also while a frame or picture is drawn.
    Bitmap paint(const Canvas& canvas, const std::function<void()>& draw);
    /// The same without making the picture. What adapts to how it is shown has done so when it is painted next.
    DrawList rehearse(const Canvas& canvas, const std::function<void()>& draw);

    /// A part of a texture (in its pixels, from the upper left corner) into a rectangle of the node.
    void quad(Texture& texture, const Rect& texels, const Rect& target, const Affine& toWorld, ColorAlpha tint,
              Blend blend = Blend::Normal);
    /// The same with a part that may be turned or mirrored.
    void turnedQuad(Texture& texture, const Texels& texels, const Rect& target, const Affine& toWorld, ColorAlpha tint,
                    Blend blend = Blend::Normal);
    /// A plain rectangle.
    void fill(const Rect& target, const Affine& toWorld, ColorAlpha color, Blend blend = Blend::Normal);
    /// Triangles in world units, three indices each; without texture they are plain.
    void triangles(Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices,
                   Blend blend = Blend::Normal);

    /// Only what is inside the rectangle (world units) and inside those around it is drawn.
    void pushClip(const Rect& world);
    void popClip();
    /// What is drawn until the matching call with false only enlivens the picture.
    void decorate(bool begin) { m_iDecorations += begin ? 1 : -1; }

private:
    /// The lower left, lower right, upper right and upper left corner of a rectangle, in pixels.
    using Corners = std::array<Point, 4>;
    Corners cornersOf(const Rect& target, const Affine& toWorld) const;
    bool isInSight(const Corners& corners) const;
    /// Whether anything can be drawn now.
    bool canDraw() const;
    void checkWindow();
    void rectangle(Texture* texture, const Texels& texels, const Corners& corners, ColorAlpha color, Blend blend);
    ColorAlpha packed(ColorAlpha color) const;

    Device m_oDevice;
    bool m_bSoftware = false;
    Window* m_pWindow = nullptr;

    // What is being put together.
    Affine m_oToPixels;
    /// In pixels; the last one counts. There is one while something is painted.
    std::vector<Rect> m_vecClips;
    DrawList m_oList;
    int m_iDecorations = 0;
    bool m_bPainting = false;

    /// What the window shows.
    DrawList m_oShown;
    Covers m_oShownCovers;
    int m_iFramesToPaint = 0;
    bool m_bStill = false;
};
