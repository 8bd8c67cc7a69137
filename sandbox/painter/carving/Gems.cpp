#include "sandbox/painter/carving/Gems.h"

#include <array>

namespace carving {

namespace {

using sculpture::rise;
using sculpture::Vector;

/// One side of a stone whose girdle has a radius of 1.
struct Facet {
    Vector out;
    float reach;
};

constexpr size_t kSides = 8;
using Cut = std::array<Facet, 2 * kSides + 1>;

/// Few large facets, which one sees in a small picture, too: a table, and as many sides above the girdle as below.
const Cut& cut() {
    static const Cut made = [] {
        Cut facets;
        facets[0] = {{0, 1, 0}, 0.36f};
        for (size_t i = 1; i < facets.size(); ++i) {
            const float way = 0.7854f * (static_cast<float>(i / 2) + 0.5f);
            const float up = i % 2 == 0 ? 0.74f : -0.64f;
            const float out = std::sqrt(1 - up * up);
            facets[i] = {{out * std::sin(way), up, out * std::cos(way)}, 0.94f * out};
        }
        return facets;
    }();
    return made;
}

/// The facet at this place, and how far the next one is.
std::pair<const Facet*, float> findFacet(const Vector& at) {
    const Facet* outer = nullptr;
    float best = -10;
    float next = -10;
    for (const Facet& one : cut()) {
        const float far = at.dot(one.out) - one.reach;
        next = std::max(next, std::min(far, best));
        if (far > best) outer = &one;
        best = std::max(best, far);
    }
    return {outer, best - next};
}

}  // namespace

void gem(sculpture::Sculpture& sculpture, const sculpture::Place& place, float radius, const Vector& tint) {
    using sculpture::Lanes;
    sculpture::Body& body = sculpture.add(place, {.kind = sculpture::Stuff::Kind::Glowing});
    sculpture::Chisel(body).shape({}, 1.1f * radius, [radius](const sculpture::Spots& at) {
        Lanes far = sculpture::lanes(-radius);
        for (const Facet& one : cut())
            far = sculpture::most(far, at.x * one.out.x + at.y * one.out.y + at.z * one.out.z - one.reach * radius);
        return far;
    });
    const Vector bright = tint * tint;
    const Vector dark = bright * tint * 0.4f;
    body.dye = [=](const Vector& at, sculpture::Stuff& own) {
        const auto [facet, edge] = findFacet(at * (1 / radius));
        if (facet == nullptr) return;
        // Each side has a light of its own.
        const float lit = std::max(place.way(facet->out).dot({-0.62f, 0.4f, 0.67f}), 0.0f);
        // More light gathers in its point.
        const float deep = facet->out.y < 0 ? 0.5f * rise(-0.08f, -1.04f, at.y / radius) : 0.0f;
        own.colour =
            dark.towards(bright, std::min(lit + deep, 1.0f)).towards({0.8f, 1.1f, 1.1f}, 0.6f * std::pow(lit, 7.0f));
        // Its edges are polished.
        const float line = std::max(0.03f, 0.7f * own.dot / radius);
        own.colour = own.colour.towards({1.1f, 1.2f, 1.2f}, 0.7f * rise(line, 0.27f * line, edge));
    };
}

}  // namespace carving
