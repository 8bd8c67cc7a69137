/*
 * Hides part of a face behind an eye patch, a cloth or a visor, depending on the one mark that the
 * looks hold; other marks add nothing. Each is a body of its own in the place it is given, built
 * from the face's measurements so that it follows nose, chin and jaw.
 */
#include "sandbox/painter/sculpture/Face.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using ink::kGold;

namespace sculpture {

namespace {

void patch(Sculpture& sculpture, const Place& place, const Face& face) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(0x2c2622)});
    const Chisel chisel(body);
    const Vector eye = face.eyeOn(face.nearSide);
    // Flatter than the eye below it.
    const Vector behind{0, 0, -3};
    // Moved back by 3 and made larger by 3, the ball still ends 0.45 before the eyeball, but with
    // a flatter curve: for an eyeball of 2 the radius is 5.45.
    chisel.ball(eye + behind, face.ball + 0.45f - behind.z);
    chisel.keep(0.2f).ball(eye + Vector{0, 0, 2}, {2.5f, 2.2f, 3});
    // The band follows the cut, which would otherwise take most of it away.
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
    // Comes last, to cut all the balls at once: the first one reaches up to 2.5, and the slab
    // starts near -1.6.
    chisel.carve(0.3f).slab({0, 3.4f, 4}, {12, 5, 12}, 0.5f, {.nod = -6});
    body.relief = [](const Vector& at) { return 0.16f * std::sin(2.1f * at.y + 0.11f * at.x * at.x); };
}

/// Of steel, from the helmet's rim to the chin, with a slit to look through: nobody knows who is behind it.
void visor(Sculpture& sculpture, const Place& place, const Face& face, const Ink& metal) {
    Body& body = sculpture.add(place, metalOf(metal));
    const Chisel chisel(body);
    chisel.ball({0, -2.5f, 1.6f}, {8.6f + 0.4f * face.own.jaw, 11, 11.2f});
    chisel.add(2).ball(face.nose + Vector{0, -1, 0}, {2.6f, 5, 3.2f});
    chisel.carve(0.3f).slab({0, 12, 0}, {14, 6.5f, 16}, 0.5f, {.nod = -12});
    // Takes away everything behind z = 0, where the ball would close around the head.
    chisel.carve(0.3f).slab({0, 0, -11}, {14, 20, 11}, 0.5f);
    const auto ridge = [](const Vector& at) { return smooth(1.1f, 0.8f, std::abs(at.x)); };
    body.relief = [ridge](const Vector& at) { return 0.5f * ridge(at); };
    body.dye = [ridge, eye = face.eye](const Vector& at, Stuff& own) {
        own.colour = own.colour.towards(colour(kGold.middle), ridge(at));
        const float aside = std::abs(at.x);
        // It falls towards the ears, as the eyes of somebody who worries.
        const float up = at.y - eye.y + 0.22f * (aside - eye.x);
        const bool isSlit = std::abs(up) < 0.95f && aside > 1.6f && aside < 6.4f;
        // Air comes in below it.
        const float column = aside / 1.5f;
        // Columns stand 1.5 apart, so within these bounds each side has two, at 3 and 4.5, about
        // half a unit wide.
        const bool isHole =
            up < -4.5f && up > -8.5f && aside > 2 && aside < 5.4f && std::abs(column - std::round(column)) < 0.17f;
        if (!isSlit && !isHole) return;
        // Slit and holes are only painted: dark and without gloss, they look like openings.
        own.gloss = 0;
        own.colour = colour(0x0a0c14);
    };
}

}  // namespace

// The metal must be set for a mask too, as the cloth takes its colour from it.
void cover(Sculpture& sculpture, const Place& place, const Face& face, const Looks& looks) {
    if (looks.mark == Looks::Mark::Patch) patch(sculpture, place, face);
    if (looks.mark == Looks::Mark::Mask) scarf(sculpture, place, face, *looks.metal);
    if (looks.mark == Looks::Mark::Visor) visor(sculpture, place, face, *looks.metal);
}

}  // namespace sculpture
