#pragma once

#include "model/Field.h"
#include "model/role/Role.h"

class getAllianceMemberList_RoleList;
class getAllianceRoleInfo_AllianceRoleInfo;

/// A member with his standing.
class AllianceMember final : public Role {
public:
    static Ref<AllianceMember> create() { return Ref<AllianceMember>::adopt(new AllianceMember); }
    /// One of the list of members, which tells little of each.
    static Ref<AllianceMember> create(const getAllianceMemberList_RoleList& entry);
    static Ref<AllianceMember> create(const getAllianceRoleInfo_AllianceRoleInfo& info);

    /// Given to the alliance in all.
    FIELD(int64_t, Contribution)
    FIELD(std::string, GradeName)
    FIELD(std::string, ExCityCountDesc)
    FIELD(std::string, HeroCountDesc)
    FIELD(int64_t, JoinTime)
    /// Of the last login.
    FIELD(int64_t, AfterTime)
};
