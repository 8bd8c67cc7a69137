/*
 * Fills a body with shapes. Each method takes measurements in the chisel's own place, moves them
 * out of it and hands a shape to put(), which stamps on the chisel's joining, melt and shell and
 * appends it to the body's list. With every shape goes a box, as a middle and half sizes along the
 * outer axes. Settings are changed on copies that still write to the same body, so a setting
 * counts only for shapes made through the chisel that was returned.
 */
#include <algorithm>
#include <utility>

#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

namespace {

Vector all(float reach) {
    return {reach, reach, reach};
}

/// Half of the box around something of these half sizes, however it is turned. A ball has no corners.
Vector boxAround(const Place& place, const Vector& half, bool isBall = false) {
    // Takes what the place's three directions contribute to one outer axis. The corners of a box
    // can all add up, hence the sum, while a ball needs only the root of the squares. Half sizes
    // {3, 4, 0} turned by 45 degrees about z reach 2.12 + 2.83 = 4.95 along x as a box, but 3.54
    // as a ball.
    const auto along = [&](float x, float y, float z) {
        const Vector by = Vector{x, y, z} * half;
        return isBall ? by.length() : std::abs(by.x) + std::abs(by.y) + std::abs(by.z);
    };
    return {along(place.right().x, place.up().x, place.front().x),
            along(place.right().y, place.up().y, place.front().y),
            along(place.right().z, place.up().z, place.front().z)};
}

}  // namespace

// The chisel it is called on keeps its own settings, so a result that is thrown away changes
// nothing.
Chisel Chisel::joining(Shape::Joining joining, float melt) const {
    Chisel other = *this;
    other.m_eJoining = joining;
    other.m_fMelt = melt;
    return other;
}

Chisel Chisel::hollow(float thickness) const {
    Chisel other = *this;
    other.m_fShell = thickness;
    return other;
}

// The new place is reckoned from this chisel's place and not from the body's, so calls can be
// nested.
Chisel Chisel::at(const Vector& origin, const Turn& turn) const {
    Chisel other = *this;
    other.m_oPlace = m_oPlace.at(origin, turn);
    return other;
}

// Whatever the caller set for joining, melt or shell is overwritten here. Half the shell is added
// to the box on all sides, as a wall may stand out that far beyond the surface. It returns this
// same chisel, so that chained shapes share their settings.
const Chisel& Chisel::put(Shape shape) const {
    shape.joining = m_eJoining;
    shape.melt = m_fMelt;
    shape.shell = m_fShell;
    shape.reach = shape.reach + all(m_fShell / 2);
    m_pBody->shapes.push_back(std::move(shape));
    return *this;
}

const Chisel& Chisel::ball(const Vector& middle, const Vector& size, const Turn& turn) const {
    const Place place = m_oPlace.at(middle, turn);
    return put({.form = Shape::Form::Ball,
                .place = place,
                .size = size,
                .middle = place.origin(),
                .reach = boxAround(place, size, true)});
}

const Chisel& Chisel::limb(const Vector& from, const Vector& to, float radius, float endRadius) const {
    const Vector start = m_oPlace.out(from);
    const Vector end = m_oPlace.out(to);
    // Both ends are already moved out, so no place is given. From {0, 0, 0} to {0, -10, 0} with
    // radii 2 and 1, in an unturned place at the origin, the middle is {0, -5, 0} and the box {2,
    // 7, 2}: the larger radius counts at both ends.
    return put({.form = Shape::Form::Limb,
                .end = end,
                .radius = radius,
                .endRadius = endRadius,
                .middle = (start + end) * 0.5f,
                .reach = boxAround(Place(), (end - start) * 0.5f) + all(std::max(radius, endRadius))});
}

// Lays limbs end to end along the way. Each starts at the place and the radius where the last one
// ended, so no step shows: from 2 to 1 in 4 pieces, the first goes from 2 to 1.75. The way must
// not be empty; with less than one piece nothing is added.
const Chisel& Chisel::lock(const std::vector<Vector>& through, float radius, float endRadius, int pieces) const {
    Vector from = through.front();
    for (int i = 1; i <= pieces; ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(pieces);
        const float before = static_cast<float>(i - 1) / static_cast<float>(pieces);
        const Vector to = onWay(through, share);
        limb(from, to, between(radius, endRadius, before), between(radius, endRadius, share));
        from = to;
    }
    return *this;
}

const Chisel& Chisel::strap(const std::vector<Section>& through) const {
    const auto out = [this](Section section) {
        section.at = m_oPlace.out(section.at);
        // A direction is only turned, where a place is moved as well.
        section.front = m_oPlace.way(section.front);
        return section;
    };
    for (const Bow& bow : bowsThrough(through)) {
        const Bow moved{out(bow.from), out(bow.over), out(bow.to)};
        const Vector middle = (moved.from.at + moved.to.at) * 0.5f;
        // Half a box's size along one axis, measured from the middle between the ends. The place
        // between them may lie farther out than both: with ends at 0 and 10 and 12 between them,
        // the middle is 5 and the result 7 instead of 5.
        const auto farther = [&](float from, float over, float to) {
            return std::max(std::abs(from - to) / 2, std::abs(over - (from + to) / 2));
        };
        const auto& [from, over, to] = moved;
        // The largest width or thickness is added along every axis, since a section may be turned
        // any way.
        put({.form = Shape::Form::Strap,
             .bow = moved,
             .middle = middle,
             .reach = Vector{farther(from.at.x, over.at.x, to.at.x), farther(from.at.y, over.at.y, to.at.y),
                             farther(from.at.z, over.at.z, to.at.z)} +
                      all(std::max({from.width, over.width, to.width, from.thick, over.thick, to.thick}))});
    }
    return *this;
}

const Chisel& Chisel::slab(const Vector& middle, const Vector& size, float round, const Turn& turn) const {
    const Place place = m_oPlace.at(middle, turn);
    return put({.form = Shape::Form::Slab,
                .place = place,
                .size = size,
                .radius = round,
                .middle = place.origin(),
                .reach = boxAround(place, size)});
}

const Chisel& Chisel::ring(const Vector& middle, const Vector& size, float thick, const Turn& turn) const {
    const Place place = m_oPlace.at(middle, turn);
    // The ring lies around its own y axis, so its thickness widens the box along x and z only.
    return put({.form = Shape::Form::Ring,
                .place = place,
                .size = size,
                .radius = thick,
                .middle = place.origin(),
                .reach = boxAround(place, {size.x + thick, size.y, size.z + thick})});
}

const Chisel& Chisel::cone(const Vector& middle, const Vector& size, float top, float round, const Turn& turn) const {
    const Place place = m_oPlace.at(middle, turn);
    // The top is a share of the size and may be wider than the foot: 1.3 widens the box by that
    // much, while 0.86 leaves it at the full size.
    const float widest = std::max(top, 1.0f);
    return put({.form = Shape::Form::Cone,
                .place = place,
                .size = size,
                .radius = round,
                .endRadius = top,
                .middle = place.origin(),
                .reach = boxAround(place, {widest * size.x, size.y, widest * size.z})});
}

const Chisel& Chisel::plate(const Vector& middle, std::vector<Point> outline, float thick, float round,
                            const Turn& turn) const {
    const Place place = m_oPlace.at(middle, turn);
    // The box lies evenly about the middle, so the farthest corner counts for both sides: {-2, 1}
    // and {5, 3} give 5 by 3. This has to be read before the outline is moved away below.
    Vector reach{0, 0, thick};
    for (const Point corner : outline)
        reach = {std::max(reach.x, std::abs(corner.x)), std::max(reach.y, std::abs(corner.y)), thick};
    return put({.form = Shape::Form::Plate,
                .place = place,
                .size = {0, 0, thick},
                .radius = round,
                .outline = std::make_shared<const std::vector<Point>>(std::move(outline)),
                .middle = place.origin(),
                .reach = boxAround(place, reach)});
}

const Chisel& Chisel::shape(const Vector& middle, float reach, Shape::Distance distance, const Turn& turn) const {
    // Asks the function for one place after another and gathers the answers in lanes. The declared
    // type matters: it is what picks the overload below.
    const Shape::Distances each = [distance = std::move(distance)](const Spots& at) {
        Lanes far{};
        for (int i = 0; i < kLanes; ++i) far[i] = distance(at[i]);
        return far;
    };
    return shape(middle, reach, each, turn);
}

// The extent can't be found from a function, so the caller has to give half sizes that enclose it,
// along the axes of the turned place.
const Chisel& Chisel::shape(const Vector& middle, const Vector& reach, Shape::Distances distances,
                            const Turn& turn) const {
    const Place place = m_oPlace.at(middle, turn);
    return put({.form = Shape::Form::Other,
                .place = place,
                .distances = std::move(distances),
                .middle = place.origin(),
                .reach = boxAround(place, reach)});
}

}  // namespace sculpture
