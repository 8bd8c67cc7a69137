#pragma once

#include "model/Field.h"

/// A message of the chat or of the system.
class MessageInfo final : public Object {
public:
    static Ref<MessageInfo> create() { return Ref<MessageInfo>::adopt(new MessageInfo); }

    FIELD(int, Type)
    FIELD_AS(int64_t, RoleId, getRoleId, setRoleID)
    FIELD(std::string, RoleName)
    FIELD(std::string, HeroName)
    FIELD(int, HeroGrade)
    FIELD(std::string, CityName)
    FIELD_AS(int, VipLevel, getVipLeve, setVipLevel, -1)
    FIELD(std::string, MsgContent)
    FIELD(std::string, MsgTime)
    FIELD(std::string, MsgTitle)

    /// Where the bosses of the message stand.
    std::vector<int>& getVecBossNodeId() { return m_vecBossNodeId; }
    const std::vector<int>& getVecBossNodeId() const { return m_vecBossNodeId; }

private:
    std::vector<int> m_vecBossNodeId;
};
