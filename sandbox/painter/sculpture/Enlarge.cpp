#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

namespace {

/// Makes things so many times as large along the axes of a place, which keeps still. What is round stays so: turned
/// shapes take the size that their own axes have there.
struct Stretch {
    Place about;
    Vector by;
    /// What has no direction grows so much.
    float evenly = std::cbrt(by.x * by.y * by.z);

    Vector moved(const Vector& at) const { return about.out(about.in(at)*by); }
    Place moved(const Place& place) const { return place.at(place.in(moved(place.origin()))); }
    /// How much longer its axes are.
    Vector along(const Place& place) const {
        const auto longer = [this](const Vector& axis) { return (about.wayIn(axis) * by).length(); };
        return {longer(place.right()), longer(place.up()), longer(place.front())};
    }
    /// Of a box that stays upright, however the place is turned.
    Vector around(const Vector& reach) const {
        const auto part = [&](const Vector& side) {
            const Vector longer = about.way(about.wayIn(side) * by);
            // Thickness grows evenly.
            const float straight = std::max(side.dot(longer), evenly);
            return Vector{std::abs(longer.x), std::abs(longer.y), std::abs(longer.z)} * (Vector{1, 1, 1} - side) +
                   side * straight;
        };
        return part({1, 0, 0}) * reach.x + part({0, 1, 0}) * reach.y + part({0, 0, 1}) * reach.z;
    }
    Section moved(Section section) const {
        section.at = moved(section.at);
        section.width *= evenly;
        section.thick *= evenly;
        return section;
    }

    void apply(Shape& shape) const {
        const Vector longer = along(shape.place);
        shape.melt *= evenly;
        shape.place = moved(shape.place);
        shape.size = shape.size * longer;
        shape.end = moved(shape.end);
        shape.radius *= evenly;
        // A cone has a share there.
        if (shape.form == Shape::Form::Limb) shape.endRadius *= evenly;
        shape.shell *= evenly;
        shape.bow = {moved(shape.bow.from), moved(shape.bow.over), moved(shape.bow.to)};
        shape.middle = moved(shape.middle);
        shape.reach = around(shape.reach);
        if (shape.outline != nullptr) {
            std::vector<Point> outline = *shape.outline;
            for (Point& corner : outline) corner = {corner.x * longer.x, corner.y * longer.y};
            shape.outline = std::make_shared<const std::vector<Point>>(std::move(outline));
        }
        if (!shape.distances) return;
        const float least = std::min({longer.x, longer.y, longer.z});
        shape.distances = [distances = std::move(shape.distances), longer, least](const Spots& at) {
            return distances({at.x / longer.x, at.y / longer.y, at.z / longer.z}) * least;
        };
    }

    void apply(Body& body) const {
        const Vector longer = along(body.place);
        const Vector shorter{1 / longer.x, 1 / longer.y, 1 / longer.z};
        body.place = moved(body.place);
        for (Shape& shape : body.shapes) apply(shape);
        for (Moving& part : body.parts)
            for (Vector& at : part.places) at = moved(at);
        if (body.dye)
            body.dye = [dye = std::move(body.dye), shorter, by = evenly](const Vector& at, Stuff& stuff) {
                // It sees the picture's dots as small as itself is large.
                stuff.dot /= by;
                dye(at * shorter, stuff);
                stuff.dot *= by;
            };
        if (body.relief)
            body.relief = [relief = std::move(body.relief), shorter, by = evenly](const Vector& at) {
                return relief(at * shorter) * by;
            };
    }
};

}  // namespace

void Sculpture::stretch(size_t first, const Place& about, const Vector& by) {
    const Stretch stretch{about, by};
    for (size_t i = first; i < m_vBodies.size(); ++i) stretch.apply(m_vBodies[i]);
}

void Sculpture::enlarge(size_t first, const Vector& about, float by) {
    stretch(first, Place(about), {by, by, by});
}

void Sculpture::cast(size_t first, const Stuff& stuff) {
    for (size_t i = first; i < m_vBodies.size(); ++i) {
        m_vBodies[i].stuff = stuff;
        m_vBodies[i].dye = {};
    }
}

}  // namespace sculpture
