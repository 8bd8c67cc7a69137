#pragma once

#include <span>
#include <vector>

#include "engine/render/Renderer.h"
#include "engine/render/SpriteFrame.h"

/// Draws parts of one picture. They are given in units from the lower left corner of the untrimmed picture; what was
/// trimmed away stays empty.
class PictureMesh {
public:
    PictureMesh(const SpriteFrame& frame, const Affine& toWorld, ColorAlpha tint);

    /// Stretches an upright part over a rectangle of the node. A part without width or height gives a plain stripe.
    void add(const Rect& part, const Rect& target);
    /// A convex shape within the trimmed picture, at its place in the picture.
    void add(std::span<const Point> shape);
    void draw(Renderer& renderer, Blend blend);

private:
    void addVertex(Point inPicture, Point inNode);
    void addFan(size_t corners);

    const SpriteFrame& m_oFrame;
    Affine m_oToWorld;
    ColorAlpha m_oTint;
    Rect m_oTrimmed;
    std::vector<Vertex> m_vecVertices;
    std::vector<int> m_vecIndices;
};
