#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

void beard(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    if (looks.beard == Looks::Beard::Shaven) return;
    Body& body = sculpture.add(
        bones.head, {.kind = Stuff::Kind::Hair, .colour = colour(looks.hairInk->middle), .grain = {0, 1, 0}});
    Chisel(body).ball({0, -9, 5}, {5, 4, 4.5f});
}

}  // namespace sculpture
