#pragma once

#include <vector>

#include "engine/core/Color.h"
#include "engine/scene/Node.h"

/// Lines with a width, in the node's own space.
class Lines : public Node {
public:
    static Ref<Lines> create();

    void add(Point from, Point to, float width, ColorAlpha color) { add(std::vector{from, to}, width, color); }
    /// One line through all points, without gaps at its corners; back at its first point it closes.
    void add(std::vector<Point> points, float width, ColorAlpha color);
    void clear() { m_vecLines.clear(); }

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    struct Line {
        /// The left and the right edge beside each point.
        std::vector<Point> edges;
        ColorAlpha color;
    };

    std::vector<Line> m_vecLines;
};
