#pragma once

#include "model/Field.h"
#include "model/role/Role.h"

/// A member with his standing.
class AllianceMember final : public Role {
public:
    static Ref<AllianceMember> create() { return Ref<AllianceMember>::adopt(new AllianceMember); }

    FIELD(int64_t, Contribution)
    FIELD(std::string, GradeName)
    FIELD(std::string, ExCityCountDesc)
    FIELD(std::string, HeroCountDesc)
    FIELD(int64_t, JoinTime)
    /// Of the last login.
    FIELD(int64_t, AfterTime)
};
