#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

void cape(Sculpture& sculpture, const Bones& bones, const Ink& cloth) {
    Body& body = sculpture.add(bones.chest, {.kind = Stuff::Kind::Cloth, .colour = colour(cloth.middle)});
    Chisel(body).slab({0, -30, -14}, {24, 36, 1.2f}, 1.2f);
}

}  // namespace sculpture
