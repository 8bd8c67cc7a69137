#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

void hair(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    if (looks.hair == Looks::Hair::Bald) return;
    Body& body = sculpture.add(
        bones.head, {.kind = Stuff::Kind::Hair, .colour = colour(looks.hairInk->middle), .grain = {0, 1, 0}});
    const Chisel chisel(body);
    chisel.ball({0, 4.4f, -1.6f}, {8.2f, 8.5f, 9.7f});
    chisel.carve(0.8f).ball({0, -2.6f, 8.5f}, {6.4f, 8.6f, 7.5f}).ball({0, -9.5f, 1}, {12, 8.5f, 9});
}

}  // namespace sculpture
