#include "sandbox/painter/sculpture/Face.h"

namespace sculpture {

namespace {

void patch(Sculpture& sculpture, const Place& place, const Face& face) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(0x2c2622)});
    const Chisel chisel(body);
    const Vector eye = face.eyeOn(face.nearSide);
    // Flatter than the eye below it.
    const Vector behind{0, 0, -3};
    chisel.ball(eye + behind, face.ball + 0.45f - behind.z);
    chisel.keep(0.2f).ball(eye + Vector{0, 0, 2}, {2.5f, 2.2f, 3});
    chisel.add().ring({0, 2.4f, -0.9f}, {8.2f, 0.35f, 10.1f + 0.6f * face.own.ridge}, 0.14f,
                      {.lean = face.nearSide * 24});
}

void scarf(Sculpture& sculpture, const Place& place, const Face& face, const Ink& cloth) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(cloth.middle)});
    const Chisel chisel(body);
    chisel.ball({0, -5.5f, 1}, {7.7f + 0.5f * face.own.jaw, 8, 9.4f});
    chisel.add(2.5f).ball(face.chin, {2.8f, 2.2f, 2.2f});
    chisel.add(2).ball(face.nose + Vector{0, 0.2f, -1.4f}, {2, 2.4f, 2.4f});
    for (const float side : {-1.0f, 1.0f}) chisel.add(2).ball({side * 4.2f, -3.2f, 4.4f}, {3.4f, 2.6f, 3.4f});
    chisel.carve(0.3f).slab({0, 3.4f, 4}, {12, 5, 12}, 0.5f, {.nod = -6});
    body.relief = [](const Vector& at) { return 0.16f * std::sin(2.1f * at.y + 0.11f * at.x * at.x); };
}

}  // namespace

void cover(Sculpture& sculpture, const Place& place, const Face& face, const Looks& looks) {
    if (looks.mark == Looks::Mark::Patch) patch(sculpture, place, face);
    if (looks.mark == Looks::Mark::Mask) scarf(sculpture, place, face, *looks.metal);
}

}  // namespace sculpture
