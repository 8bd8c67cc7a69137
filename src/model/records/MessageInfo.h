/*
 * Carries the contents of one message as plain fields, without logic of its own. VipLevel starts
 * at -1, so an unset level differs from level 0.
 */
#pragma once

#include "model/Field.h"

/// A message of the chat or of the system.
class MessageInfo final : public Object {
public:
    static Ref<MessageInfo> create() { return Ref<MessageInfo>::adopt(new MessageInfo); }

    FIELD(int, Type)
    FIELD(int64_t, RoleID)
    FIELD(std::string, RoleName)
    FIELD(std::string, HeroName)
    FIELD(int, HeroGrade)
    FIELD(std::string, CityName)
    FIELD(int, VipLevel, -1)
    FIELD(std::string, MsgContent)
    FIELD(std::string, MsgTime)
    FIELD(std::string, MsgTitle)
    FIELD(std::vector<int>, VecBossNodeId)
};
