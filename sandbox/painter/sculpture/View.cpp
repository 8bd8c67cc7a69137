#include "sandbox/painter/sculpture/View.h"

#include <array>

namespace sculpture {

namespace {

constexpr std::array<std::pair<int, int>, 5> kAround{{{0, 0}, {0, -1}, {-1, 0}, {1, 0}, {0, 1}}};

/// Whether two colours differ by less than so many times their own light.
bool isAlike(const Vector& colour, const Vector& other, float least) {
    const Vector off = colour - other;
    return off.dot(off) < least * least * (std::max(colour.dot(colour), other.dot(other)) + 0.01f);
}

bool isHair(const Body* body) {
    return body != nullptr && body->stuff.kind == Stuff::Kind::Hair;
}

}  // namespace

bool Sight::goesOn(const Sight& other, float reach) const {
    if (body == nullptr || other.body == nullptr) return body == other.body;
    constexpr float kSeen = 0.12f;
    // What is dyed on one surface, or a ridge that parts its light from its shade.
    constexpr float kPattern = 0.45f;
    return (belongsTo(other.body, other.near, reach) && isAlike(colour, other.colour, kPattern)) ||
           isAlike(colour, other.colour, kSeen);
}

View::View(int width, int height, float pixel)
    : m_iWidth(width),
      m_iHeight(height),
      m_fPixel(pixel),
      m_fSmooth(5 * pixel),
      m_vSights(static_cast<size_t>(width + 2 * kMore) * static_cast<size_t>(height + 2 * kMore)) {}

bool View::isEdge(int x, int y) const {
    // Whoever is far away has patterns as fine as dots.
    constexpr float kFine = 0.7f;
    const float joined = m_fPixel > kFine ? 0 : m_fSmooth;
    const Sight& sight = at(x, y);
    return std::ranges::any_of(
        kAround, [&](std::pair<int, int> by) { return !sight.goesOn(at(x + by.first, y + by.second), joined); });
}

Vector View::inked(int x, int y, const Sight& sight) const {
    // Light has no edge.
    if (sight.body == nullptr || sight.body->stuff.kind == Stuff::Kind::Glowing) return sight.colour;
    constexpr float kClose = 0.45f;
    constexpr float kBefore = 0.9f;
    constexpr float kDarkest = 0.8f;
    const int thick = m_fPixel < kClose ? 2 : 1;
    // The more of what is around it lies behind, the darker; so the line is as smooth as the edge.
    float behind = 0;
    int all = 0;
    for (int dy = -thick; dy <= thick; ++dy) {
        for (int dx = -thick; dx <= thick; ++dx) {
            if (dx * dx + dy * dy > thick * thick + 1) continue;
            ++all;
            const Sight& other = at(x + dx, y + dy);
            const bool isBehind =
                other.body != sight.body && (other.body == nullptr || other.near > sight.near + kBefore);
            // Hair has no hard outline, and one lock barely parts from another.
            if (isBehind) behind += !isHair(sight.body) ? 1 : isHair(other.body) ? 0.3f : 0.5f;
        }
    }
    const float line = std::min(2 * behind / static_cast<float>(all), kDarkest);
    return sight.colour.towards(sight.colour * Vector{0.3f, 0.19f, 0.22f}, line);
}

const Sight* View::lightAbove(Pixel pixel, const Body* body, float near) const {
    const int y = static_cast<int>(std::floor(pixel.y));
    const int x = static_cast<int>(std::floor(pixel.x));
    if (y % 2 == 0 || y < 0 || x >= right()) return nullptr;
    const Sight& sight = at(x, y - 1);
    return sight.belongsTo(body, near, m_fSmooth) ? &sight : nullptr;
}

const Sight* View::lightAround(Pixel pixel, const Body* body, float near) const {
    for (const auto& [x, y] : kAround) {
        const Sight& sight = at(static_cast<int>(pixel.x) + x, static_cast<int>(pixel.y) + y);
        if (sight.belongsTo(body, near, m_fSmooth)) return &sight;
    }
    return nullptr;
}

float View::nearestAround(int x, int y) const {
    float nearest = -kFar;
    for (int dy = -1; dy <= 1; ++dy)
        for (int dx = -1; dx <= 1; ++dx) nearest = std::max(nearest, at(x + dx, y + dy).near);
    return nearest + 4 * m_fPixel;
}

}  // namespace sculpture
