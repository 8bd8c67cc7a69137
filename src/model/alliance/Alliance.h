#pragma once

#include "model/Field.h"

class getAllianceInfo_AllianceInfo;

/// An alliance as its screens show it.
class Alliance final : public Object {
public:
    static Ref<Alliance> create() { return Ref<Alliance>::adopt(new Alliance); }
    /// What the server says of it. The id isn't part of that.
    void read(const getAllianceInfo_AllianceInfo& info);

    /// Lord of a land.
    FIELD(bool, RoleIsShouHu)
    /// Which one; 0 for none.
    FIELD(int, ZhuHouType)
    FIELD(int64_t, Id)
    FIELD(std::string, Name)
    FIELD(int, Level)
    FIELD(std::string, LeaderName)
    FIELD(int, MemberCount)
    FIELD(int, MemberMax)
    /// Holders of the second grade; the third and the fourth follow.
    FIELD(int, ViceLeaderCount)
    FIELD(int, OldLeaderCount)
    FIELD(int, EliteCount)
    /// Wonders.
    FIELD(int, MiracleCount)
    FIELD(int, Rank)
    FIELD(int64_t, Power)
    /// What it can spend.
    FIELD(int, Coin)
    FIELD(int, Diamond)
    /// What the player who asks can spend in its market.
    FIELD(int64_t, Contribute)
    FIELD(std::string, Notice)
    /// 1 while a disband is pending.
    FIELD(int, Status)
    /// Join requests need no officer.
    FIELD(bool, IsAutoApplyAlliance)
};
