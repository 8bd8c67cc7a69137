#pragma once

#include "model/Field.h"

/// Props of one kind that the player holds.
class Property final : public Object {
public:
    static Ref<Property> create() { return Ref<Property>::adopt(new Property); }

    FIELD(int, Id)
    FIELD(int, Count)
};
