#pragma once

#include "model/Field.h"

/// A technology of the player or of his alliance.
class Tech final : public Object {
public:
    static Ref<Tech> create() { return Ref<Tech>::adopt(new Tech); }

    FIELD(int, TechId)
    FIELD(int, TechLevel)
    /// Other than 0: the level is in force.
    FIELD(int, TechStatus, 1)
};
