#pragma once

#include "model/Field.h"

/// A lord at war with the player.
class Enemy final : public Object {
public:
    static Ref<Enemy> create() { return Ref<Enemy>::adopt(new Enemy); }

    FIELD(int64_t, RoleId)
    FIELD(std::string, RoleName)
    /// When the hostility takes effect.
    FIELD(int64_t, MillisBegin)
    /// It is in force.
    FIELD(bool, IsValidated)
    /// A truce was asked for.
    FIELD(bool, IsRequested)
};
