#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Geometry.h"
#include "sandbox/painter/sculpture/Space.h"

namespace sculpture {

/// So many places are asked for at once.
inline constexpr int kLanes = 8;
using Lanes = float __attribute__((vector_size(kLanes * sizeof(float))));

/// As many places in space.
struct Spots {
    Lanes x;
    Lanes y;
    Lanes z;

    Vector operator[](int lane) const { return {x[lane], y[lane], z[lane]}; }
};

/// One shape, and how it joins those before it.
struct Shape {
    enum class Form : uint8_t { Ball, Limb, Slab, Ring, Plate, Other };
    enum class Joining : uint8_t {
        Add,
        /// Takes away what lies within it.
        Carve,
        /// Takes away what lies outside of it.
        Keep
    };
    /// How far a place is from the surface; less than 0 within it.
    using Distance = std::function<float(const Vector&)>;

    Form form = Form::Ball;
    Joining joining = Joining::Add;
    /// How softly it melts into the others.
    float melt = 0;
    Place place;
    /// Half as large as it is; or where a limb ends.
    Vector size;
    Vector end;
    float radius = 0;
    float endRadius = 0;
    /// Above 0 only a shell of this thickness is there.
    float shell = 0;
    std::shared_ptr<const std::vector<Point>> outline = {};
    Distance distance = {};
    /// A ball around it.
    Vector middle;
    float reach = 0;
};

/// How far the places are from the shape, or a little less.
Lanes distance(const Shape& shape, const Spots& at);

}  // namespace sculpture
