#include "sandbox/painter/carving/Gems.h"

#include <array>
#include <limits>
#include <numbers>

namespace carving {

namespace {

using sculpture::Place;
using sculpture::rise;
using sculpture::Vector;

/// One side of a stone whose girdle has a radius of 1.
struct Facet {
    Vector out;
    float reach;
};

constexpr int kSides = 8;
constexpr float kGirdle = 0.03f;

/// So many degrees from upright, turned by a share of a side; it ends a little below or above the girdle.
Facet facet(float side, float lean, float beyond = 0) {
    const float way = 2 * std::numbers::pi_v<float> * side / kSides;
    const float tilt = lean * std::numbers::pi_v<float> / 180;
    const Vector out{std::sin(way) * std::sin(tilt), std::cos(tilt), std::cos(way) * std::sin(tilt)};
    return {out, std::sin(tilt) + kGirdle * std::abs(std::cos(tilt)) + beyond};
}

using Cut = std::array<Facet, 4 * kSides + 1>;

const Cut& cut() {
    static const Cut made = [] {
        Cut facets;
        facets[0] = {{0, 1, 0}, 0.34f};
        for (size_t i = 0; i < kSides; ++i) {
            const auto side = static_cast<float>(i);
            facets[1 + 4 * i] = facet(side, 37);
            facets[2 + 4 * i] = facet(side + 0.5f, 29, 0.035f);
            facets[3 + 4 * i] = facet(side, 180 - 43);
            facets[4 + 4 * i] = facet(side + 0.5f, 180 - 46, 0.012f);
        }
        return facets;
    }();
    return made;
}

/// What light there is in a room full of lamps, for a look this way.
Vector lampsAt(const Vector& way) {
    struct Lamp {
        Vector at;
        float narrow;
        Vector light;
    };
    static const std::array kLamps{Lamp{Vector{-0.45f, 0.7f, 0.55f}.unit(), 7, {9, 9, 9}},
                                   Lamp{Vector{0.7f, 0.55f, 0.3f}.unit(), 22, {6, 6.4f, 7}},
                                   Lamp{Vector{0.1f, 0.9f, -0.4f}.unit(), 10, {3, 3.4f, 4}},
                                   Lamp{Vector{-0.8f, -0.1f, 0.4f}.unit(), 40, {9, 3, 6}},
                                   Lamp{Vector{0.5f, -0.4f, 0.7f}.unit(), 40, {8, 6, 2}}};
    Vector sum = Vector{0.2f, 0.22f, 0.3f}.towards({1.5f, 1.6f, 1.7f}, rise(-0.4f, 0.9f, way.y));
    for (const Lamp& lamp : kLamps) {
        const float facing = way.dot(lamp.at);
        if (facing > 0.5f) sum = sum + lamp.light * std::pow(facing, lamp.narrow);
    }
    return sum;
}

/// How light that comes from there goes on behind a surface, or nowhere if that throws it back.
bool bend(const Vector& way, const Vector& out, float ratio, Vector& bent) {
    const float facing = -way.dot(out);
    const float left = 1 - ratio * ratio * (1 - facing * facing);
    if (left < 0) return false;
    bent = (way * ratio + out * (ratio * facing - std::sqrt(left))).unit();
    return true;
}

struct Meeting {
    const Facet* facet = nullptr;
    float far = std::numeric_limits<float>::max();
};

Meeting leave(const Vector& from, const Vector& way) {
    Meeting first;
    for (const Facet& one : cut()) {
        const float speed = one.out.dot(way);
        if (speed < 1e-4f) continue;
        const float far = (one.reach - one.out.dot(from)) / speed;
        if (far < first.far) first = {&one, far};
    }
    return first;
}

/// What is seen of a stone at a place on its surface, where one looks this way. Both are its own.
Vector look(const Place& place, const Vector& at, const Vector& way, const Vector& tint) {
    constexpr float kDensity = 2.2f;
    constexpr int kBounces = 5;
    const Facet* outer = cut().data();
    float best = -1;
    float next = -1;
    for (const Facet& one : cut()) {
        const float near = one.out.dot(at) - one.reach;
        if (near > best || outer == nullptr) {
            next = best;
            best = near;
            outer = &one;
        } else if (near > next) {
            next = near;
        }
    }
    const Vector mirrored = way - outer->out * (2 * way.dot(outer->out));
    const float edge = 1 + way.dot(outer->out);
    Vector sum = lampsAt(place.way(mirrored)) * tint * (0.02f + 0.05f * edge * edge);
    Vector ray;
    bend(way, outer->out, 1 / kDensity, ray);
    Vector from = at;
    float far = 0;
    for (int i = 0; i < kBounces; ++i) {
        const Meeting end = leave(from, ray);
        if (end.facet == nullptr) break;
        from = from + ray * end.far;
        far += std::max(end.far, 0.0f);
        Vector outside;
        if (bend(ray, -end.facet->out, kDensity, outside) || i == kBounces - 1) {
            const Vector seen = i == kBounces - 1 ? ray : outside;
            // The longer its way, the deeper its colour.
            const Vector left{std::pow(tint.x, 0.85f * far), std::pow(tint.y, 0.85f * far),
                              std::pow(tint.z, 0.85f * far)};
            sum = sum + lampsAt(place.way(seen)) * left;
            break;
        }
        ray = ray - end.facet->out * (2 * ray.dot(end.facet->out));
    }
    // Each facet has a light of its own, so that one sees the form of a stone.
    constexpr Vector kSun{-0.42f, 0.62f, 0.66f};
    const float lit = std::max(place.way(outer->out).dot(kSun), 0.0f);
    const float bright = 0.1f + 1.5f * lit * lit;
    const Vector plain = tint * tint * bright;
    sum = plain * 0.6f + sum * (0.55f * bright * std::clamp(sum.y, 0.4f, 2.2f));
    // Its edges are polished.
    return sum + tint.towards({1, 1, 1}, 0.5f) * (0.2f + lit) * rise(0.008f, 0.001f, best - next);
}

}  // namespace

void gem(sculpture::Sculpture& sculpture, const Place& place, float radius, const Vector& tint) {
    using sculpture::Lanes;
    sculpture::Body& body = sculpture.add(place, {.kind = sculpture::Stuff::Kind::Glowing});
    sculpture::Chisel(body).shape({}, 1.05f * radius, [radius](const sculpture::Spots& at) {
        Lanes far = sculpture::lanes(-radius);
        for (const Facet& one : cut())
            far = sculpture::most(far, at.x * one.out.x + at.y * one.out.y + at.z * one.out.z - one.reach * radius);
        return far;
    });
    body.dye = [=](const Vector& at, sculpture::Stuff& stuff) {
        const Vector way = place.wayIn({0, 0, -1});
        const float dot = 0.25f * stuff.dot;
        Vector sum;
        for (const Vector& by :
             {Vector{-dot, 0.5f * dot, 0}, {0.5f * dot, dot, 0}, {dot, -0.5f * dot, 0}, {-0.5f * dot, -dot, 0}})
            sum = sum + look(place, (at + place.wayIn(by)) * (1 / radius), way, tint);
        stuff.colour = sum * 0.25f;
    };
}

}  // namespace carving
