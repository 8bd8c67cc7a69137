/*
 * Covers a layer with one colour except for a polygon, by cutting what remains into four-cornered
 * pieces. A new size or a new hole goes through cutUp, which slices the sheet into level bands and
 * keeps the stretches outside the hole. draw only turns these stored pieces into triangles and
 * adds the soft rim between the outer and the inner corners.
 */
#include "engine/visuals/DimSheet.h"

#include "engine/render/Renderer.h"

namespace {

// A side of the hole, its lower end first. xAt divides by the height, so the ends must differ in
// y.
struct Edge {
    Point low;
    Point high;

    float xAt(float y) const { return low.x + (high.x - low.x) * (y - low.y) / (high.y - low.y); }
};

std::vector<Edge> edgesOf(const std::vector<Point>& corners) {
    std::vector<Edge> edges;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Point a = corners[i];
        const Point b = corners[(i + 1) % corners.size()];
        // Level sides would divide by zero in xAt. Their height still counts through the sloping
        // sides that end there.
        if (a.y != b.y) edges.push_back(a.y < b.y ? Edge{a, b} : Edge{b, a});
    }
    return edges;
}

/// Where the two are at the same x; out of reach when they never are.
float crossing(const Edge& edge, const Edge& other) {
    const float low = std::max(edge.low.y, other.low.y);
    const float high = std::min(edge.high.y, other.high.y);
    if (low >= high) return -1;
    const float atLow = edge.xAt(low) - other.xAt(low);
    const float atHigh = edge.xAt(high) - other.xAt(high);
    // The gap in x changes evenly with the height. Gaps of 2 at height 0 and -6 at height 8 meet
    // at 0 + 8 * 2 / 8 = 2. Equal signs mean no crossing, and heightsOf throws the -1 out.
    return (atLow < 0) == (atHigh < 0) ? -1 : low + (high - low) * atLow / (atLow - atHigh);
}

/// The heights between which no edge begins, ends, or crosses another one or a side of the sheet.
std::vector<float> heightsOf(const std::vector<Edge>& edges, Size size) {
    std::vector<float> heights{0, size.height};
    // Edges are also split where they leave the sheet; otherwise clamping their ends in cutUp
    // would bend them within a band.
    const Edge sides[] = {{{0, 0}, {0, size.height}}, {{size.width, 0}, {size.width, size.height}}};
    for (size_t i = 0; i < edges.size(); ++i) {
        heights.insert(heights.end(), {edges[i].low.y, edges[i].high.y});
        for (const Edge& side : sides) heights.push_back(crossing(edges[i], side));
        for (size_t k = 0; k < i; ++k) heights.push_back(crossing(edges[i], edges[k]));
    }
    std::erase_if(heights, [&size](float y) { return y < 0 || y > size.height; });
    std::sort(heights.begin(), heights.end());
    heights.erase(std::unique(heights.begin(), heights.end()), heights.end());
    return heights;
}

}  // namespace

Ref<DimSheet> DimSheet::create(ColorAlpha color) {
    return make<DimSheet>(color);
}

bool DimSheet::init(ColorAlpha color) {
    setColor(color.color());
    setOpacity(color.alpha);
    return Layer::init();
}

void DimSheet::setContentSize(Size size) {
    // The new size has to be in place first, because cutUp reads it.
    Layer::setContentSize(size);
    cutUp();
}

void DimSheet::setHole(std::vector<Point> corners, std::vector<Point> inner) {
    m_vecHole = std::move(corners);
    m_vecInner = std::move(inner);
    cutUp();
}

void DimSheet::cutUp() {
    m_vecPieces.clear();
    const float width = getWidth();
    const std::vector<Edge> edges = edgesOf(m_vecHole);
    const std::vector<float> heights = heightsOf(edges, getContentSize());
    for (size_t i = 1; i < heights.size(); ++i) {
        const float low = heights[i - 1];
        const float high = heights[i];
        const float middle = (low + high) / 2;
        std::vector<const Edge*> met;
        for (const Edge& edge : edges) {
            // No edge begins or ends inside a band, so those met at its middle run through all of
            // it, and their order from left to right holds from low to high.
            if (edge.low.y < middle && edge.high.y > middle) met.push_back(&edge);
        }
        std::sort(met.begin(), met.end(),
                  [middle](const Edge* a, const Edge* b) { return a->xAt(middle) < b->xAt(middle); });
        // The sheet lies left of the first edge, between the second and the third, and so on.
        Point lowLeft{0, low};
        Point highLeft{0, high};
        // One round more than there are edges, to reach the right side. With edges at 30 and 70 on
        // a width of 100, the rounds give 0 to 30, the hole, and 70 to 100. Without edges the
        // whole band is one piece.
        for (size_t k = 0; k <= met.size(); ++k) {
            const Point lowHere{k < met.size() ? std::clamp(met[k]->xAt(low), 0.0f, width) : width, low};
            const Point highHere{k < met.size() ? std::clamp(met[k]->xAt(high), 0.0f, width) : width, high};
            // Odd stretches are hole, so where the polygon covers a place twice the sheet shows
            // again. Pieces without any width are skipped.
            if (k % 2 == 0 && (lowHere.x > lowLeft.x || highHere.x > highLeft.x)) {
                m_vecPieces.push_back({lowLeft, lowHere, highHere, highLeft});
            }
            lowLeft = lowHere;
            highLeft = highHere;
        }
    }
}

void DimSheet::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    const ColorAlpha color = faded(getColor(), opacity);
    std::vector<Vertex> vertices;
    std::vector<int> indices;
    const auto addPiece = [&](const std::array<Point, 4>& piece, ColorAlpha highColor) {
        const int first = static_cast<int>(vertices.size());
        for (size_t i = 0; i < piece.size(); ++i)
            vertices.push_back({toWorld.apply(piece[i]), {}, i < 2 ? color : highColor});
        indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    };
    for (const auto& piece : m_vecPieces) addPiece(piece, color);
    const ColorAlpha gone = faded(getColor(), 0);
    // Corners are paired by index, so both lists have to run round the hole in the same order.
    for (size_t i = 0; i < std::min(m_vecInner.size(), m_vecHole.size()); ++i) {
        const size_t next = (i + 1) % m_vecInner.size();
        addPiece({m_vecHole[i], m_vecHole[next], m_vecInner[next], m_vecInner[i]}, gone);
    }
    if (!indices.empty()) renderer.triangles(nullptr, vertices, indices, getBlend());
}
