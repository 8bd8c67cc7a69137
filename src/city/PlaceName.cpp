/*
 * Offers its drawing to the ground two levels up, and draws itself at once where that takes
 * nothing.
 */
#include "city/PlaceName.h"

#include "city/CityGround.h"

void PlaceName::visit(Renderer& renderer, const Affine& parentToWorld, float passedOpacity) {
    auto* ground = dynamic_cast<CityGround*>(getParent()->getParent());
    if (ground == nullptr || !ground->keepForLast(*this, parentToWorld, passedOpacity))
        NamePlate::visit(renderer, parentToWorld, passedOpacity);
}
