/*
 * Tells how far a batch of places lies from one shape's surface, with less than 0 for those within
 * it. distance() asks solid(), which picks a formula by form; for all but limbs and straps,
 * within() first turns the places into the shape's own axes. Ellipses are estimated from a scaled
 * length and its slope, the others measured more directly. Lanes are told apart by least, most and
 * masks, since places of one batch may fall on different sides of an edge.
 */
#include "sandbox/painter/sculpture/Shapes.h"

namespace sculpture {

namespace {

Spots within(const Place& place, const Spots& at) {
    const Vector& origin = place.origin();
    const Lanes x = at.x - origin.x;
    const Lanes y = at.y - origin.y;
    const Lanes z = at.z - origin.z;
    const auto along = [&](const Vector& way) { return x * way.x + y * way.y + z * way.z; };
    return {along(place.right()), along(place.up()), along(place.front())};
}

// Scales the ellipsoid to a ball of 1, then uses the slope to turn the excess over 1 back into a
// length. With half sizes of 10 and a place 20 from the centre, far is 2 and slope 0.2, which
// gives 10.
Lanes ball(const Spots& at, const Vector& size) {
    const Vector by{1 / size.x, 1 / size.y, 1 / size.z};
    const Lanes x = at.x * by.x;
    const Lanes y = at.y * by.y;
    const Lanes z = at.z * by.z;
    const Lanes far = root(x * x + y * y + z * z);
    const Lanes slope = root(x * x * (by.x * by.x) + y * y * (by.y * by.y) + z * z * (by.z * by.z));
    return far * (far - 1) / most(slope, lanes(1e-6f));
}

/// Two balls of different sizes, and what lies between them.
Lanes limb(const Shape& shape, const Spots& at) {
    // Only the middle and one end are stored, so the start is mirrored: middle 0 and end 10 give
    // -10.
    const Vector way = shape.end - shape.middle;
    const Vector start = shape.middle - way;
    const Vector whole = way * 2;
    const float square = std::max(whole.dot(whole), 1e-6f);
    const float narrower = shape.radius - shape.endRadius;
    // The squared length of the cone's side. Its floor matters where one ball swallows the other
    // and the difference would be negative.
    const float slant = std::max(square - narrower * narrower, 1e-6f);
    const Lanes x = at.x - start.x;
    const Lanes y = at.y - start.y;
    const Lanes z = at.z - start.z;
    const Lanes along = (x * whole.x + y * whole.y + z * whole.z) / square;
    const Lanes aside = root(most(x * x + y * y + z * z - along * along * square, lanes(0)));
    // A cone is nearest to a place from somewhat further towards its thick end.
    const Lanes nearest = along - aside * (narrower / std::sqrt(square * slant));
    const Lanes share = shareOf(nearest);
    const Lanes off = (along - share) * std::sqrt(square);
    return root(off * off + aside * aside) - (shape.radius - share * narrower);
}

/// So many of its parts, each a bit further bent.
struct Bent {
    // A quadratic Bézier curve as start + share * (way + share * bend). From 0 over 5 to 0, way is
    // 10 and bend -10, which gives 2.5 at share 0.5.
    Bent(const Vector& from, const Vector& over, const Vector& to)
        : start(from), way((over - from) * 2), bend(from - over * 2 + to) {}

    Spots at(Lanes share) const {
        return {start.x + share * (way.x + share * bend.x), start.y + share * (way.y + share * bend.y),
                start.z + share * (way.z + share * bend.z)};
    }
    Spots wayAt(Lanes share) const {
        return {way.x + share * (2 * bend.x), way.y + share * (2 * bend.y), way.z + share * (2 * bend.z)};
    }

    Vector start;
    Vector way;
    Vector bend;
};

Lanes dot(const Spots& a, const Spots& b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}

Spots minus(const Spots& a, const Spots& b) {
    return {a.x - b.x, a.y - b.y, a.z - b.z};
}

Lanes bent(float from, float over, float to, Lanes share) {
    return from + share * (2 * (over - from) + share * (from - 2 * over + to));
}

/// A bent limb whose section is an ellipse.
Lanes strap(const Bow& bow, const Spots& at) {
    const Bent line(bow.from.at, bow.over.at, bow.to.at);
    const Vector chord = bow.to.at - bow.from.at;
    const Vector start = bow.from.at;
    Lanes share = shareOf(((at.x - start.x) * chord.x + (at.y - start.y) * chord.y + (at.z - start.z) * chord.z) /
                          std::max(chord.dot(chord), 1e-6f));
    for (int i = 0; i < 2; ++i) {
        const Spots off = minus(at, line.at(share));
        const Spots way = line.wayAt(share);
        const Lanes square = dot(way, way);
        const Lanes turning = 2 * (off.x * line.bend.x + off.y * line.bend.y + off.z * line.bend.z);
        // A Newton step towards the share where off stands at right angles to the curve. Within a
        // tight bend the divisor could reach 0 or change its sign; a quarter of square as its
        // floor limits the step and keeps its direction.
        share = shareOf(share + dot(off, way) / most(square - turning, 0.25f * square));
    }
    const Spots off = minus(at, line.at(share));
    const Spots front = Bent(bow.from.front, bow.over.front, bow.to.front).at(share);
    const Lanes over = dot(off, front);
    const Lanes overSquare = over * over / dot(front, front);
    // What reaches past an end of the line counts as sideways too, which closes the strap with a
    // rounded end.
    const Lanes aside = most(dot(off, off) - overSquare, lanes(0));
    const Lanes thin = 1 / most(bent(bow.from.thick, bow.over.thick, bow.to.thick, share), lanes(0.05f));
    const Lanes narrow = 1 / most(bent(bow.from.width, bow.over.width, bow.to.width, share), lanes(0.05f));
    const Lanes thinSquare = thin * thin;
    const Lanes narrowSquare = narrow * narrow;
    const Lanes far = root(overSquare * thinSquare + aside * narrowSquare);
    const Lanes slope = root(overSquare * thinSquare * thinSquare + aside * narrowSquare * narrowSquare);
    return far * (far - 1) / most(slope, lanes(1e-6f));
}

// Measures from a box that is smaller by round, then takes round off again, so rounding doesn't
// make it larger. With half 10 and round 1, a place at 12 on one axis is 3 - 1 = 2 outside.
Lanes slab(const Spots& at, const Vector& half, float round) {
    const Lanes x = size(at.x) - (half.x - round);
    const Lanes y = size(at.y) - (half.y - round);
    const Lanes z = size(at.z) - (half.z - round);
    const Lanes zero = lanes(0);
    const Lanes outX = most(x, zero);
    const Lanes outY = most(y, zero);
    const Lanes outZ = most(z, zero);
    return root(outX * outX + outY * outY + outZ * outZ) + least(most(x, most(y, z)), zero) - round;
}

/// Lies flat; its height is that of its section.
Lanes ring(const Spots& at, const Vector& half, float thick) {
    const float wide = 1 / half.x;
    const float deep = 1 / half.z;
    const Lanes x = at.x * wide;
    const Lanes z = at.z * deep;
    const Lanes far = root(x * x + z * z);
    const Lanes slope = root(x * x * (wide * wide) + z * z * (deep * deep));
    const Lanes out = far * (far - 1) / most(slope, lanes(1e-6f));
    // Scales heights so that half.y becomes thick: with 4 and 2.4, a place 4 above the ring's
    // middle line counts as 2.4, just on the surface.
    const Lanes up = at.y * (thick / half.y);
    return root(out * out + up * up) - thick;
}

/// Upright, with flat ends; its upper one is `top` times as wide as the lower one.
Lanes cone(const Spots& at, const Vector& half, float top, float round) {
    const Lanes share = shareOf((at.y * (1 / half.y) + 1) * 0.5f);
    // Brings the section at each height to the width of the lower end, so one ellipse serves them
    // all. top has to be above 0, or the upper end divides by 0.
    const Lanes wide = 1 / (1 + share * (top - 1));
    const Lanes x = at.x * wide * (1 / half.x);
    const Lanes z = at.z * wide * (1 / half.z);
    const Lanes far = root(x * x + z * z);
    const Lanes slope = root(x * x * (1 / (half.x * half.x)) + z * z * (1 / (half.z * half.z))) * wide;
    // A sloping side is nearer than it measures sideways. Half sizes of 10 across and 2 upwards
    // with top 0.8 give narrowing 0.5, so the distance shrinks to 0.89 of itself.
    const float narrowing = (1 - top) * std::min(half.x, half.z) / (2 * half.y);
    const float slant = 1 / std::sqrt(1 + narrowing * narrowing);
    const Lanes aside = far * (far - 1) / most(slope, lanes(1e-6f)) * slant + round;
    const Lanes over = size(at.y) - (half.y - round);
    const Lanes zero = lanes(0);
    const Lanes outwards = most(aside, zero);
    const Lanes upwards = most(over, zero);
    return root(outwards * outwards + upwards * upwards) + least(most(aside, over), zero) - round;
}

/// A flat thing of any outline, with rounded edges.
Lanes plate(const std::vector<Point>& outline, const Spots& at, float thick, float round) {
    Lanes nearest = lanes(1e9f);
    Lanes side = lanes(1);
    // Starting from the last point closes the outline, which must not be empty.
    Point from = outline.back();
    for (const Point to : outline) {
        const Point way = to - from;
        const Lanes x = at.x - from.x;
        const Lanes y = at.y - from.y;
        const float square = std::max(way.x * way.x + way.y * way.y, 1e-9f);
        const Lanes share = shareOf((x * way.x + y * way.y) / square);
        const Lanes offX = x - share * way.x;
        const Lanes offY = y - share * way.y;
        nearest = least(nearest, offX * offX + offY * offY);
        const Lanes left = x * way.y - y * way.x;
        // The sign flips at each edge to the right of the place, so an odd number of them means
        // inside, whichever way the outline runs. Only the lower end of an edge belongs to it, so
        // a corner isn't counted twice.
        const auto isPast = at.y >= from.y;
        const auto isBefore = at.y < to.y;
        const auto crosses = (isPast & isBefore & (left < 0)) | (~isPast & ~isBefore & (left > 0));
        side = crosses ? -side : side;
        from = to;
    }
    const Lanes out = root(nearest) * side + round;
    const Lanes over = size(at.z) - (thick - round);
    const Lanes zero = lanes(0);
    const Lanes outwards = most(out, zero);
    const Lanes upwards = most(over, zero);
    return root(outwards * outwards + upwards * upwards) + least(most(out, over), zero) - round;
}

// Limbs and straps ignore shape.place, as their points are in the same space as the places asked
// for. For a cone endRadius is a ratio, not a length. A plate needs its outline, and Other needs
// distances: calling an empty std::function throws.
Lanes solid(const Shape& shape, const Spots& at) {
    switch (shape.form) {
        case Shape::Form::Ball:
            return ball(within(shape.place, at), shape.size);
        case Shape::Form::Limb:
            return limb(shape, at);
        case Shape::Form::Slab:
            return slab(within(shape.place, at), shape.size, shape.radius);
        case Shape::Form::Ring:
            return ring(within(shape.place, at), shape.size, shape.radius);
        case Shape::Form::Cone:
            return cone(within(shape.place, at), shape.size, shape.endRadius, shape.radius);
        case Shape::Form::Plate:
            return plate(*shape.outline, within(shape.place, at), shape.size.z, shape.radius);
        case Shape::Form::Strap:
            return strap(shape.bow, at);
        case Shape::Form::Other:
            break;
    }
    return shape.distances(within(shape.place, at));
}

}  // namespace

Lanes distance(const Shape& shape, const Spots& at) {
    const Lanes far = solid(shape, at);
    // Half of the shell lies on each side of the surface. With a shell of 1, a depth of 0.3 gives
    // -0.2, within it, and a depth of 5 gives 4.5, in the hollow.
    return shape.shell > 0 ? size(far) - shape.shell / 2 : far;
}

}  // namespace sculpture
