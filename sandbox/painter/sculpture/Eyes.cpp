#include "sandbox/painter/sculpture/Face.h"

namespace sculpture {

namespace {

/// By how light the skin is, and then by the cast.
uint32_t irisOf(const Looks& looks) {
    constexpr std::array kLight{0x4c7ca6u, 0x5f8450u, 0x84592fu, 0x6c8290u, 0x45878au};
    constexpr std::array kDark{0x8a4c1cu, 0xa8701eu, 0x5f3418u};
    const auto cast = static_cast<size_t>(looks.cast) + static_cast<size_t>(looks.hair);
    const bool isDark = colour(looks.skin->middle).y < 0.35f;
    return isDark ? kDark[cast % kDark.size()] : kLight[cast % kLight.size()];
}

/// One that looks at us has a gleam where the sun stands.
Body::Dye iris(const Face& face, uint32_t ink) {
    const Place towards = Place::along({}, {0, 1, 0}, face.gaze);
    const float size = 1.2f * face.ball / 2.35f;
    return [face, towards, size, iris = colour(ink)](const Vector& at, Stuff& stuff) {
        const float side = at.x > 0 ? 1.0f : -1.0f;
        const Vector out = at - Vector{side * face.eye.x, face.eye.y, face.eye.z};
        const float x = out.dot(towards.right()) / size;
        const float y = out.dot(towards.up()) / size;
        const float far = std::sqrt(x * x + y * y);
        const float spoke = 0.12f * std::sin(23 * std::atan2(y, x)) * rise(0.4f, 0.7f, far);
        Vector colour = (iris * (1.7f + spoke)).towards(iris * 0.5f, rise(0.45f, 0.95f, far));
        colour = colour * between(1.25f, 0.5f, rise(-0.5f, 0.8f, y));
        colour = colour.towards(iris * 0.06f, rise(0.82f, 0.97f, far));
        colour = colour.towards({0.006f, 0.004f, 0.004f}, rise(0.5f, 0.42f, far));
        const Vector white = stuff.colour * between(1, 0.62f, rise(0.1f, 1.3f, out.y));
        stuff.colour = colour.towards(white, rise(0.96f, 1.07f, far));
        const auto gleam = [&](float right, float up, float wide) {
            return rise(wide, 0.7f * wide, std::hypot(x - right, y - up));
        };
        stuff.colour = stuff.colour.towards({3, 3, 3}, gleam(-0.34f, 0.4f, 0.31f));
        stuff.colour = stuff.colour.towards({1.2f, 1.3f, 1.4f}, 0.7f * gleam(0.4f, -0.42f, 0.17f));
    };
}

/// They run along the upper lid, and beyond it.
void lashes(const Chisel& chisel, const Face& face, float side) {
    const float over = face.ball + 0.2f;
    const auto on = [&](float share) {
        const float x = share * face.slit;
        const float y = face.upperLid(x) + 0.03f;
        const float z = std::sqrt(std::max(over * over - x * x - y * y, 0.0f));
        return Vector{side * (face.eye.x + x), face.eye.y + y, face.eye.z + z};
    };
    const float thick = 0.07f + 0.05f * face.woman;
    std::vector<Vector> through{on(-0.8f), on(-0.3f), on(0.3f), on(0.85f)};
    if (face.woman > 0) through.push_back(on(0.98f) + Vector{side * 0.45f, 0.35f, 0.1f});
    chisel.lock(through, 0.6f * thick, 1.2f * thick, 7);
}

}  // namespace

void lids(const Chisel& chisel, const Face& face) {
    const float thick = 0.2f;
    for (const float side : {-1.0f, 1.0f})
        chisel.add(0.5f).ball({side * face.eye.x, face.eye.y, face.eye.z}, face.ball + thick);
    for (const float side : {-1.0f, 1.0f}) {
        const auto opening = [side, face](const Vector& at) {
            const float x = at.x * side;
            return std::max({at.y - face.upperLid(x), face.lowerLid(x) - at.y, -at.z});
        };
        chisel.carve(0.12f).shape({side * face.eye.x, face.eye.y, face.eye.z}, face.ball + 0.5f, opening);
    }
}

void eyes(Sculpture& sculpture, const Place& place, const Face& face, const Looks& looks) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Eye, .colour = colour(0xf1e6de)});
    Body& lash = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(0x24140f)});
    for (const float side : {-1.0f, 1.0f}) {
        Chisel(body).ball({side * face.eye.x, face.eye.y, face.eye.z}, face.ball);
        lashes(Chisel(lash), face, side);
    }
    body.dye = iris(face, irisOf(looks));
}

}  // namespace sculpture
