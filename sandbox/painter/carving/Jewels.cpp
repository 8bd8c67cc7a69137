/*
 * Builds cut stones from planes and colours them by following light through them. A list of facets
 * serves twice: their largest distance gives the solid its shape, and a Stone kept by the dye uses
 * them as walls that mirror or bend the view. Each ray ends in an imagined room instead of the
 * painted scene, so a stone doesn't show its neighbours. Shape and Stone need the same facets in
 * the same place, which is why both are made in add.
 */
#include "sandbox/painter/carving/Jewels.h"

#include <algorithm>
#include <cmath>
#include <memory>

namespace carving {

using sculpture::between;
using sculpture::colour;
using sculpture::Lanes;
using sculpture::lanes;
using sculpture::most;
using sculpture::rise;
using sculpture::Spots;

namespace {

struct Facet {
    Vector out;
    // How far the plane is from 0 along `out`. That has to have length 1, or distances and bends
    // come out wrong.
    float reach;
};

/// All that isn't beyond any of its facets.
using Cut = std::vector<Facet>;

Vector mirrored(const Vector& way, const Vector& out) {
    return way - out * (2 * way.dot(out));
}

/// A room with a window and a few candles, which a stone shows in pieces.
Vector surroundings(const Vector& way) {
    // Measured in the directions of the picture, not of the stone, so that a turned stone sparkles
    // elsewhere. Both lights are brighter than 1.
    const float window = rise(0.45f, 0.8f, way.dot(Vector{-0.5f, 0.7f, 0.5f}.unit()));
    const float candle = rise(0.93f, 0.99f, way.dot(Vector{0.7f, -0.2f, 0.68f}.unit()));
    const float sky = rise(-0.6f, 0.9f, way.y);
    return Vector{0.1f, 0.1f, 0.12f}.towards({0.75f, 0.8f, 0.9f}, sky) + Vector{2.6f, 2.5f, 2.3f} * (window + candle);
}

/// Where light goes that comes to a surface; false where all of it is thrown back.
bool bend(const Vector& way, const Vector& out, float ratio, Vector& bent) {
    const float facing = -way.dot(out);
    // The squared cosine behind the surface. From inside with a ratio of 1.7, a facing of 0.8
    // gives 1 - 2.89 * 0.36 = -0.04 and is thrown back, while 0.9 gives 0.45 and gets out. When it
    // returns false, `bent` is left as it was.
    const float rest = 1 - ratio * ratio * (1 - facing * facing);
    if (rest < 0) return false;
    bent = (way * ratio + out * (ratio * facing - std::sqrt(rest))).unit();
    return true;
}

class Stone {
public:
    Stone(Cut cut, const Place& place, float size, uint32_t color)
        : m_vCut(std::move(cut)), m_oPlace(place), m_fSize(size), m_oColour(colour(color)) {}

    /// What is seen at a place of its surface.
    Vector look(const Vector& at) const {
        // On the surface the facet it belongs to is at about 0 and the others are below, so the
        // largest is the one seen. The cut must not be empty.
        const Facet& front = *std::max_element(m_vCut.begin(), m_vCut.end(), [&](const Facet& a, const Facet& b) {
            return a.out.dot(at) - a.reach < b.out.dot(at) - b.reach;
        });
        const Vector view = m_oPlace.wayIn({0, 0, -1});
        const float open = 1 + view.dot(front.out);
        // Schlick's rule for mirroring: 6 percent when seen straight on, all of it at a grazing
        // view.
        const float gloss = 0.06f + 0.94f * open * open * open * open * open;
        const Vector shine = surroundings(m_oPlace.way(mirrored(view, front.out))) * gloss;
        Vector way;
        // No check is needed: going in, the ratio is below 1 and the root is at least 0.65.
        bend(view, front.out, 1 / kDense, way);
        return within(at, way) * (1 - gloss) + shine;
    }

private:
    static constexpr float kDense = 1.7f;

    /// Light that comes from there, through the stone.
    Vector within(Vector at, Vector way) const {
        float length = 0;
        Vector left{1, 1, 1};
        constexpr int kTimes = 4;
        for (int i = 0; i < kTimes; ++i) {
            const Facet* wall = nullptr;
            float next = 1e9f;
            for (const Facet& facet : m_vCut) {
                const float speed = facet.out.dot(way);
                // Walls it runs along or away from can't be hit. That also leaves out the one it
                // has just bounced off.
                if (speed < 1e-4f) continue;
                const float far = (facet.reach - facet.out.dot(at)) / speed;
                // A place may lie a little beyond its wall through rounding, so slightly negative
                // ways count too.
                if (far < next && far > -0.01f) {
                    next = far;
                    wall = &facet;
                }
            }
            if (wall == nullptr) break;
            at = at + way * next;
            length += next;
            Vector outside;
            // The normal is turned round, since the ray comes from inside. At the fourth wall the
            // light goes straight out, whether it could leave or not, which ends the loop.
            if (bend(way, -wall->out, kDense, outside) || i + 1 == kTimes) {
                if (i + 1 == kTimes) outside = way;
                const float thick = length / m_fSize;
                // Colour deepens with the way relative to the size, so small and large stones look
                // alike. At a thickness of 2 a part of 0.5 becomes 0.47; the lower limit keeps a
                // missing colour from turning quite black.
                const auto through = [thick](float part) { return std::pow(std::max(part, 0.02f), 0.55f * thick); };
                left = {through(m_oColour.x), through(m_oColour.y), through(m_oColour.z)};
                return (surroundings(m_oPlace.way(outside)) * 0.9f + Vector{0.25f, 0.25f, 0.25f}) * left;
            }
            way = mirrored(way, wall->out);
        }
        return m_oColour * 0.3f;
    }

    Cut m_vCut;
    Place m_oPlace;
    float m_fSize;
    Vector m_oColour;
};

void add(Sculpture& things, const Place& place, Cut cut, float size, float reach, uint32_t color) {
    Body& body = things.add(place, Stuff{Stuff::Kind::Glowing, {}});
    // It has to copy the facets here, before they are moved into the shape below. Being shared, it
    // isn't copied along with the dye.
    const auto stone = std::make_shared<const Stone>(cut, place, size, color);
    body.dye = [stone](const Vector& at, Stuff& stuff) { stuff.colour = stone->look(at); };
    const Shape::Distances distances = [cut = std::move(cut)](const Spots& at) {
        Lanes out = lanes(-1e9f);
        for (const Facet& facet : cut)
            out = most(out, at.x * facet.out.x + at.y * facet.out.y + at.z * facet.out.z - facet.reach);
        return out;
    };
    Chisel(body).shape({}, reach, distances);
}

/// Facets all around, which lean so far from upright (degrees) and pass so far from the axis at a height.
void facets(Cut& cut, int count, float start, float lean, float far, float height) {
    constexpr float kRadians = kCircle / 360;
    for (int i = 0; i < count; ++i) {
        const float turn = (start + 360 * static_cast<float>(i) / static_cast<float>(count)) * kRadians;
        const Vector out{std::cos(lean * kRadians) * std::sin(turn), std::sin(lean * kRadians),
                         std::cos(lean * kRadians) * std::cos(turn)};
        // The plane passes through that point, so its reach is far * cos(lean) + height *
        // sin(lean); a negative lean looks down.
        cut.push_back({out, out.dot({far * std::sin(turn), height, far * std::cos(turn)})});
    }
}

}  // namespace

void putBrilliant(Sculpture& things, const Place& place, float size, uint32_t color) {
    Cut cut{{{0, 1, 0}, 0.36f * size}};
    facets(cut, 8, 0, 48, size, 0);
    facets(cut, 8, 22.5f, 36, 0.985f * size, 0);
    facets(cut, 8, 22.5f, 62, 0.8f * size, 0.22f * size);
    facets(cut, 8, 0, -46, size, -0.03f * size);
    facets(cut, 8, 22.5f, -41, 0.985f * size, -0.03f * size);
    // The lower facets meet at about -1.0 * size and the top is at 0.36, which 1.1 encloses.
    add(things, place, std::move(cut), size, 1.1f * size, color);
}

void putCrystal(Sculpture& things, const Place& place, float wide, float high, uint32_t color) {
    Cut cut;
    facets(cut, 6, 0, 0, wide, 0);
    facets(cut, 6, 0, 28, wide, 0.5f * high);
    facets(cut, 6, 30, -40, wide, -0.72f * high);
    // The upper tip is at 0.5 * high + 1.88 * wide, so it stays within this reach while `wide` is
    // below about 0.42 of `high`.
    add(things, place, std::move(cut), wide, 1.3f * high, color);
}

}  // namespace carving
