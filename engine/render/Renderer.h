#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Geometry.h"
#include "engine/render/Texture.h"

struct SDL_Renderer;
class Window;

/// How drawn pixels mix with what is there.
enum class Blend : uint8_t { Normal, Add, Multiply, None };

struct Vertex {
    Point position;
    /// In pixels of the texture, from its upper left corner.
    Point texel;
    ColorAlpha color;
};

/// Collects quads and triangles in world units and hands those of one texture to the graphics library in one call.
class Renderer {
public:
    void open(Window& window);
    void close();

    /// False when nothing can be drawn now.
    bool begin();
    void end();

    /// A part of a texture (in its pixels, from the upper left corner) into a rectangle of the node.
    void quad(Texture& texture, const Rect& texels, const Rect& target, const Affine& toWorld, ColorAlpha tint,
              Blend blend = Blend::Normal);
    /// A plain rectangle.
    void fill(const Rect& target, const Affine& toWorld, ColorAlpha color, Blend blend = Blend::Normal);
    /// Triangles in world units, three indices each; without texture they are plain.
    void triangles(Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices,
                   Blend blend = Blend::Normal);

    /// Only what is inside the rectangle (world units) and inside those around it is drawn.
    void pushClip(const Rect& world);
    void popClip();
};
