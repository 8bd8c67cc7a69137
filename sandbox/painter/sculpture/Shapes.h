#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Geometry.h"
#include "sandbox/painter/sculpture/Bow.h"
#include "sandbox/painter/sculpture/Lanes.h"

namespace sculpture {

/// One shape, and how it joins those before it.
struct Shape {
    enum class Form : uint8_t { Ball, Limb, Slab, Ring, Cone, Plate, Strap, Other };
    enum class Joining : uint8_t {
        Add,
        /// Takes away what lies within it.
        Carve,
        /// Takes away what lies outside of it.
        Keep
    };
    /// How far a place is from the surface; less than 0 within it.
    using Distance = std::function<float(const Vector&)>;
    /// The same for several places, which takes much less time.
    using Distances = std::function<Lanes(const Spots&)>;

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
    /// What a strap is.
    Bow bow = {};
    Distances distances = {};
    /// A box around it, and half of what it measures.
    Vector middle;
    Vector reach;

    /// The part of the picture that it may change, in centimetres upwards, where it melts so far into others.
    Rect seen(float far) const {
        return {middle.x - reach.x - far, middle.y - reach.y - far, 2 * (reach.x + far), 2 * (reach.y + far)};
    }
};

/// How far the places are from the shape, or a little less.
Lanes distance(const Shape& shape, const Spots& at);

}  // namespace sculpture
