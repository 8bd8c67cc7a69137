/*
 * Collects textured triangles from one picture and draws them in a single call. Rectangles are cut
 * to the trimmed part of the picture, and their targets shrink in proportion; polygons are taken
 * as they are. Both then pass through addVertex, which finds the texels, and addFan, which must
 * come right after the vertices of its shape.
 */
#include "engine/visuals/PictureMesh.h"

namespace {

struct Stretch {
    float from;
    float to;
    float targetFrom;
    float targetTo;

    // A source without width is allowed, as one line of the picture can be stretched; a target
    // without width shows nothing.
    bool isEmpty() const { return from > to || targetFrom >= targetTo; }
    /// Leaves what lies between the limits.
    Stretch within(float low, float high) const {
        // Kept apart because the scale would divide by zero. Outside the limits, a reversed
        // stretch is returned, which counts as empty.
        if (from == to) return from < low || from > high ? Stretch{1, 0, 0, 0} : *this;
        const float scale = (targetTo - targetFrom) / (to - from);
        const float start = std::max(from, low);
        const float end = std::min(to, high);
        // A stretch from 0 to 10 onto 0 to 100, limited to 2 and 8, becomes 2 to 8 onto 20 to 80.
        return {start, end, targetFrom + (start - from) * scale, targetTo - (to - end) * scale};
    }
};

}  // namespace

PictureMesh::PictureMesh(const SpriteFrame& frame, const Affine& toWorld, ColorAlpha tint)
    : m_oFrame(frame), m_oToWorld(toWorld), m_oTint(tint), m_oTrimmed(frame.getTrimmedRect()) {}

void PictureMesh::add(const Rect& part, const Rect& target) {
    const auto x = Stretch{part.x, part.right(), target.x, target.right()}.within(m_oTrimmed.x, m_oTrimmed.right());
    const auto y = Stretch{part.y, part.top(), target.y, target.top()}.within(m_oTrimmed.y, m_oTrimmed.top());
    if (x.isEmpty() || y.isEmpty()) return;
    addVertex({x.from, y.from}, {x.targetFrom, y.targetFrom});
    addVertex({x.to, y.from}, {x.targetTo, y.targetFrom});
    addVertex({x.to, y.to}, {x.targetTo, y.targetTo});
    addVertex({x.from, y.to}, {x.targetFrom, y.targetTo});
    addFan(4);
}

void PictureMesh::add(std::span<const Point> shape) {
    if (shape.size() < 3) return;
    for (const Point& corner : shape) addVertex(corner, corner);
    addFan(shape.size());
}

void PictureMesh::addVertex(Point inPicture, Point inNode) {
    const Rect& texels = m_oFrame.getTexels();
    const float right = (inPicture.x - m_oTrimmed.x) / m_oTrimmed.width;
    // Texels count downwards while y in the picture grows upwards.
    const float down = (m_oTrimmed.top() - inPicture.y) / m_oTrimmed.height;
    // A rotated picture lies a quarter turn clockwise in the texture, so its top left corner is
    // found at the top right.
    const Point share = m_oFrame.isRotated() ? Point{1 - down, right} : Point{right, down};
    m_vecVertices.push_back(
        {m_oToWorld.apply(inNode), {texels.x + share.x * texels.width, texels.y + share.y * texels.height}, m_oTint});
}

void PictureMesh::addFan(size_t corners) {
    const int first = static_cast<int>(m_vecVertices.size() - corners);
    // Four corners give 0, 1, 2 and 0, 2, 3. All triangles share the first corner, which suits
    // convex shapes.
    for (int i = first + 1; i + 1 < static_cast<int>(m_vecVertices.size()); ++i) {
        m_vecIndices.insert(m_vecIndices.end(), {first, i, i + 1});
    }
}

void PictureMesh::draw(Renderer& renderer, Blend blend) {
    if (!m_vecIndices.empty()) renderer.triangles(m_oFrame.getTexture(), m_vecVertices, m_vecIndices, blend);
}
