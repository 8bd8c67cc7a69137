#pragma once

#include "model/Field.h"

/// An alliance as its screens show it.
class Alliance final : public Object {
public:
    static Ref<Alliance> create() { return Ref<Alliance>::adopt(new Alliance); }

    /// Lord of a land.
    FIELD(bool, RoleIsShouHu)
    /// Which one; 0 for none.
    FIELD(int, ZhuHouType)
    FIELD(int64_t, Id)
    FIELD(std::string, Name)
    FIELD(int, Level)
    FIELD(std::string, LeaderName)
    FIELD(int, MemberCount)
    /// Holders of the second grade; the third and the fourth follow.
    FIELD(int, ViceLeaderCount)
    FIELD(int, OldLeaderCount)
    FIELD(int, EliteCount)
    /// Wonders.
    FIELD(int, MiracleCount)
    FIELD(int, Rank)
    FIELD(int64_t, Power)
    FIELD(int, Coin)
    FIELD(int, Diamond)
    FIELD(int64_t, Contribute)
    FIELD(std::string, Notice)
    /// 1 while a disband is pending.
    FIELD(int, Status)
    /// Join requests need no officer.
    FIELD(bool, IsAutoApplyAlliance)
    FIELD(int64_t, DisbandTime)
};
