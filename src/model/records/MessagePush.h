/*
 * Carries one message as a set of fields; create() hands back a fresh entry to fill.
 */
#pragma once

#include "model/Field.h"

/// An entry of the message centre.
class MessagePush final : public Object {
public:
    static Ref<MessagePush> create() { return Ref<MessagePush>::adopt(new MessagePush); }

    FIELD(int, Id)
    FIELD(int, Type)
    FIELD(std::string, Name)
    FIELD(std::string, Content)
    FIELD(int64_t, Time)
};
