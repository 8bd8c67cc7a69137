#pragma once

#include "model/Field.h"

/// What the next level of a building takes.
class NeedResource final : public Object {
public:
    static Ref<NeedResource> create() { return Ref<NeedResource>::adopt(new NeedResource); }

    FIELD(int, Type)
    FIELD(int64_t, BuildingId)
    FIELD(int, Level)
    FIELD(int, Grain)
    FIELD(int, Iron)
    FIELD(std::string, Name)
};
