#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

void headgear(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    if (looks.headgear == Looks::Headgear::Bare) return;
    Body& body = sculpture.add(bones.head, {.kind = Stuff::Kind::Metal, .colour = colour(looks.gear->middle)});
    Chisel(body).ring({0, 6, -1}, {8.6f, 1.6f, 9.8f}, 0.5f, {.nod = -8});
}

}  // namespace sculpture
