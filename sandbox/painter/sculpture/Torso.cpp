#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

void torso(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const Frame& frame = bones.frame;
    Body& body = sculpture.add(
        bones.chest,
        {.kind = looks.chest == Looks::Chest::Plate ? Stuff::Kind::Metal : Stuff::Kind::Cloth,
         .colour = colour(looks.chest == Looks::Chest::Plate ? looks.metal->middle : looks.cloth->middle)});
    const Chisel chisel(body);
    chisel.ball({0, -12, 0}, {frame.chest, 18, 11.5f});
    chisel.add(6).ball({0, -34, 0}, {frame.waist, 16, 10});
}

}  // namespace sculpture
