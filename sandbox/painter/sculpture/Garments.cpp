#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

void jerkin(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    Body& body = sculpture.add(bones.chest, leatherOf(ink::kLeather));
    trunk(body, bones, looks, 1);
    belt(sculpture, bones, looks, leatherOf(ink::kLeather));
}

void robe(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    Body& body = sculpture.add(bones.chest, clothOf(*looks.cloth));
    trunk(body, bones, looks, 1);
}

void apron(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    Body& body = sculpture.add(bones.chest, clothOf(*looks.cloth));
    trunk(body, bones, looks, 0.6f);
}

}  // namespace sculpture
