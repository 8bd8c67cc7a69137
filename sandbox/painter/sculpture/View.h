#pragma once

#include <vector>

#include "sandbox/painter/sculpture/Near.h"

namespace sculpture {

/// What is seen at one place of a picture.
struct Sight {
    Vector colour;
    float near = -kFar;
    const Body* body = nullptr;
    float sunshine = 0;
    float openness = 0;

    /// Whether no edge is seen between both: they belong to one smooth surface, or look the same.
    bool goesOn(const Sight& other, float reach) const;
    bool belongsTo(const Body* other, float otherNear, float reach) const {
        return body == other && std::abs(near - otherNear) < reach;
    }
};

/// Where a picture is looked at, in its pixels.
struct Pixel {
    float x;
    float y;
};

/// What is seen at each pixel of a picture, and at some more around it, which tell where its edges are.
class View {
public:
    static constexpr int kMore = 2;

    /// A pixel measures so many centimetres.
    View(int width, int height, float pixel);

    int right() const { return m_iWidth + kMore; }
    int bottom() const { return m_iHeight + kMore; }
    Sight& at(int x, int y) { return m_vSights[index(x, y)]; }
    const Sight& at(int x, int y) const { return m_vSights[index(x, y)]; }

    bool isEdge(int x, int y) const;
    /// As if drawn by a fine pen, things are parted from what lies behind them.
    Vector inked(int x, int y, const Sight& sight) const;

    /// A sight of the same surface whose light is good enough for a place nearby, or null: of the row above, as every
    /// other one takes its light from there, or of all around.
    const Sight* lightAbove(Pixel pixel, const Body* body, float near) const;
    const Sight* lightAround(Pixel pixel, const Body* body, float near) const;
    /// What a pixel shows is hardly nearer than all that is seen around it.
    float nearestAround(int x, int y) const;

private:
    size_t index(int x, int y) const {
        return static_cast<size_t>(y + kMore) * static_cast<size_t>(m_iWidth + 2 * kMore) +
               static_cast<size_t>(x + kMore);
    }

    int m_iWidth;
    int m_iHeight;
    float m_fPixel;
    /// Places so far apart may belong to one surface.
    float m_fSmooth;
    std::vector<Sight> m_vSights;
};

}  // namespace sculpture
