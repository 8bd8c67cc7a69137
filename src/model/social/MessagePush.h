#pragma once

#include <vector>

#include "base/BMClock.h"
#include "model/Field.h"

/// An entry of the message centre.
class MessagePush final : public Object {
public:
    /// It begins now.
    static Ref<MessagePush> create() {
        auto message = Ref<MessagePush>::adopt(new MessagePush);
        message->setTime(getMillisServer());
        return message;
    }
    /// Those that the database keeps.
    static std::vector<Ref<MessagePush>> readAll();

    FIELD(int64_t, Id)
    FIELD(int, Type)
    FIELD(std::string, Name)
    FIELD(std::string, Content)
    FIELD(int64_t, Time)
};
