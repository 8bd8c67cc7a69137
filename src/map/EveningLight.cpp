#include "map/EveningLight.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Stage.h"

namespace {

constexpr int kPointsAcross = 12;
constexpr int kPointsUp = 16;

/// How far a point lies from a middle, where 1 is the edge; all in shares of the window.
float distanceTo(Point middle, Size reach, Point at) {
    return std::hypot((at.x - middle.x) / reach.width, (at.y - middle.y) / reach.height);
}

/// The shine of the sun over the blue of the dusk.
ColorAlpha getLight(Point at) {
    constexpr Color kShine{255, 222, 132};
    constexpr Color kDusk{14, 36, 70};
    const float shine = 0.12f * std::max(0.0f, 1 - distanceTo({0.46f, 0.54f}, {0.5f, 0.36f}, at));
    const float dusk = 0.15f * (1 - shine) * distanceTo({0.5f, 0.5f}, {0.8f, 0.7f}, at);
    const float both = shine + dusk;
    const auto mix = [&](uint8_t one, uint8_t other) {
        return static_cast<uint8_t>(std::lround((one * shine + other * dusk) / both));
    };
    return {mix(kShine.red, kDusk.red), mix(kShine.green, kDusk.green), mix(kShine.blue, kDusk.blue),
            static_cast<uint8_t>(std::lround(255 * both))};
}

}  // namespace

bool EveningLight::init() {
    setAnchor({0.5f, 0.5f});
    setContentSize(stage().size());
    for (int row = 0; row <= kPointsUp; ++row) {
        for (int column = 0; column <= kPointsAcross; ++column) {
            const Point share{static_cast<float>(column) / kPointsAcross, static_cast<float>(row) / kPointsUp};
            m_vecPoints.push_back({at(share.x, share.y), {}, getLight(share)});
            if (row == kPointsUp || column == kPointsAcross) continue;
            const int low = static_cast<int>(m_vecPoints.size()) - 1;
            const int high = low + kPointsAcross + 1;
            m_vecTriangles.insert(m_vecTriangles.end(), {low, low + 1, high + 1, high + 1, high, low});
        }
    }
    return Node::init();
}

// Colours alone take half as long as a picture would.
void EveningLight::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    // It would take the processor as long as half of the map.
    if (renderer.isSoftware()) return;
    std::vector<Vertex> points = m_vecPoints;
    for (Vertex& point : points) {
        point.position = toWorld.apply(point.position);
        point.color = faded(point.color, opacity);
    }
    renderer.triangles(nullptr, points, m_vecTriangles);
}
