#include "sandbox/painter/sculpture/Sculpture.h"

namespace sculpture {

namespace {

struct Enlarger {
    Vector about;
    float by;

    Vector moved(const Vector& at) const { return about + (at - about) * by; }
    Place moved(const Place& place) const { return place.at(place.in(moved(place.origin()))); }
    Section moved(Section section) const {
        section.at = moved(section.at);
        section.width *= by;
        section.thick *= by;
        return section;
    }

    void enlarge(Shape& shape) const {
        shape.melt *= by;
        shape.place = moved(shape.place);
        shape.size = shape.size * by;
        shape.end = moved(shape.end);
        shape.radius *= by;
        // A cone has a share there.
        if (shape.form == Shape::Form::Limb) shape.endRadius *= by;
        shape.shell *= by;
        shape.bow = {moved(shape.bow.from), moved(shape.bow.over), moved(shape.bow.to)};
        shape.middle = moved(shape.middle);
        shape.reach = shape.reach * by;
        if (shape.outline != nullptr) {
            std::vector<Point> outline = *shape.outline;
            for (Point& corner : outline) corner = corner * by;
            shape.outline = std::make_shared<const std::vector<Point>>(std::move(outline));
        }
        if (!shape.distances) return;
        shape.distances = [distances = std::move(shape.distances), by = by](const Spots& at) {
            return distances({at.x / by, at.y / by, at.z / by}) * by;
        };
    }

    void enlarge(Body& body) const {
        body.place = moved(body.place);
        for (Shape& shape : body.shapes) enlarge(shape);
        if (body.dye)
            body.dye = [dye = std::move(body.dye), by = by](const Vector& at, Stuff& stuff) {
                // It sees the picture's dots as small as itself is large.
                stuff.dot /= by;
                dye(at * (1 / by), stuff);
                stuff.dot *= by;
            };
        if (body.relief)
            body.relief = [relief = std::move(body.relief), by = by](const Vector& at) {
                return relief(at * (1 / by)) * by;
            };
    }
};

}  // namespace

void Sculpture::enlarge(size_t first, const Vector& about, float by) {
    const Enlarger enlarger{about, by};
    for (size_t i = first; i < m_vBodies.size(); ++i) enlarger.enlarge(m_vBodies[i]);
}

}  // namespace sculpture
