#pragma once

#include "city/CityGround.h"

/// A sign on the land, in front of whoever walks or flies by.
template <class Sign>
class InFront : public Sign {
public:
    void visit(Renderer& renderer, const Affine& parentToWorld, float passedOpacity) override {
        if (!CityGround::drawsLater(*this, parentToWorld, passedOpacity))
            Sign::visit(renderer, parentToWorld, passedOpacity);
    }
};
