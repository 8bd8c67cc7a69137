/*
 * Builds a faceted stone as a body and finds its colour by following light through it. One table
 * of facets serves both: the shape is the space behind all their planes, while the dye sends a ray
 * from the viewer into the stone, mirrors it from facet to facet until it gets out, and looks up
 * the room's light in that direction. The table is made for a radius of 1, so the shape scales it
 * up and the dye scales its points down.
 */
#include "sandbox/painter/carving/Gems.h"

#include <array>
#include <optional>

namespace carving {

namespace {

using sculpture::Vector;

/// One side of a stone whose girdle has a radius of 1.
struct Facet {
    Vector out;
    float reach;
};

constexpr size_t kSides = 8;
using Cut = std::array<Facet, 3 * kSides + 1>;

/// A table, two rings of sides above the girdle, and one below.
const Cut& cut() {
    static const Cut made = [] {
        struct Ring {
            float up;
            float reach;
            float turn;
        };
        constexpr std::array<Ring, 3> kRings{{{0.8f, 0.59f, 0}, {0.58f, 0.795f, 0.5f}, {-0.66f, 0.72f, 0}}};
        Cut facets;
        facets[0] = {{0, 1, 0}, 0.36f};
        for (size_t i = 0; i + 1 < facets.size(); ++i) {
            const Ring& ring = kRings[i / kSides];
            // 0.7854 is an eighth of a full turn, and a ring's turn of 0.5 sets its sides half a
            // step further round than those of the other rings. With up at 0.8, out becomes 0.6,
            // so the normal has length 1.
            const float way = 0.7854f * (static_cast<float>(i % kSides) + ring.turn);
            const float out = std::sqrt(1 - ring.up * ring.up);
            facets[i + 1] = {{out * std::sin(way), ring.up, out * std::cos(way)}, ring.reach};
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
        // This has to come before best changes: with best at 0.3, a far of 0.5 moves 0.3 into
        // next, and the result is 0.2. Where two facets meet they tie, and it is 0.
        next = std::max(next, std::min(far, best));
        if (far > best) outer = &one;
        best = std::max(best, far);
    }
    return {outer, best - next};
}

/// Two bright windows in the room around a stone.
float windowsFrom(const Vector& way) {
    return 2.6f * smooth(0.8f, 0.88f, way.dot({-0.5f, 0.62f, 0.6f})) +
           1.2f * smooth(0.9f, 0.95f, way.dot({0.75f, 0.3f, 0.58f}));
}

float lightFrom(const Vector& way) {
    return 0.22f + 0.6f * smooth(-0.6f, 0.9f, way.y) + windowsFrom(way);
}

Vector mirrored(const Vector& way, const Vector& out) {
    return way - out * (2 * way.dot(out));
}

/// How light goes on from glass into air or back, so many times as slow there; nothing where it is mirrored.
std::optional<Vector> bent(const Vector& way, const Vector& out, float slower) {
    // The normal has to face against way. With slower at 1.7, rest falls below 0 once the sine
    // passes 1 / 1.7, about 36 degrees off the normal.
    const float cosine = -way.dot(out);
    const float rest = 1 - slower * slower * (1 - cosine * cosine);
    if (rest < 0) return {};
    return way * slower + out * (slower * cosine - std::sqrt(rest));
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
    const Vector toUs = place.wayIn({0, 0, 1});
    // Radius, place, tint and toUs are held by value, as the body keeps this dye after gem() has
    // returned.
    body.dye = [=](const Vector& at, sculpture::Stuff& own) {
        const auto [facet, edge] = findFacet(at * (1 / radius));
        if (facet == nullptr) return;
        constexpr float kSlow = 1.7f;
        constexpr int kTimes = 5;
        Vector spot = at * (1 / radius);
        Vector way = bent(-toUs, facet->out, 1 / kSlow).value_or(-toUs);
        float light = 0;
        float gone = 0;
        for (int i = 0; i < kTimes; ++i) {
            const Facet* next = nullptr;
            float far = 10;
            for (const Facet& one : cut()) {
                const float towards = way.dot(one.out);
                // Facets that the ray leaves or runs along cannot stop it. This also keeps it from
                // meeting at once the one that has just mirrored it.
                if (towards < 0.001f) continue;
                const float length = (one.reach - spot.dot(one.out)) / towards;
                if (length < far) next = &one;
                far = std::min(far, length);
            }
            if (next == nullptr) break;
            spot = spot + way * far;
            // A spot slightly outside a plane gives a negative length, which must not shorten the
            // way gone.
            gone += std::max(far, 0.0f);
            if (const auto out = bent(way, -next->out, kSlow)) {
                light = lightFrom(place.way(*out));
                break;
            }
            way = mirrored(way, next->out);
        }
        // The longer the way, the deeper the colour: a share of 0.12 gives 0.35 for no way at all
        // and 0.05 after 2 radii, while a share of 1 stays 1.
        const auto coloured = [gone](float share) { return std::pow(share, 0.45f * gone + 0.5f); };
        const Vector inside{coloured(tint.x), coloured(tint.y), coloured(tint.z)};
        const float shine = windowsFrom(place.way(mirrored(-toUs, facet->out)));
        const float steep = 1 - std::max(toUs.dot(facet->out), 0.0f);
        own.colour = inside * (0.16f + 1.25f * light) + Vector{1, 1, 1} * (shine * (0.12f + 0.5f * steep * steep));
        // Its edges are polished.
        const float line = std::max(0.014f, 0.6f * own.dot / radius);
        own.colour = own.colour.towards({0.9f, 1.2f, 1.3f}, 0.3f * smooth(line, 0.27f * line, edge));
    };
}

}  // namespace carving
