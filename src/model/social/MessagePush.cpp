/*
 * Loads the stored entries of the message centre, in whatever order the database returns them.
 */
#include "model/social/MessagePush.h"

#include "localdb/DBConnector.h"

std::vector<Ref<MessagePush>> MessagePush::readAll() {
    std::vector<Ref<MessagePush>> messages;
    Statement rows = database().query("SELECT id,type,name,content,time FROM message_push;");
    while (rows.next()) {
        auto message = MessagePush::create();
        message->setId(rows.getInt64(0));
        message->setType(rows.getInt(1));
        message->setName(std::string(rows.getText(2)));
        message->setContent(std::string(rows.getText(3)));
        // Replaces the current time that create() has set, or old entries would look new after
        // each login.
        message->setTime(rows.getInt64(4));
        messages.push_back(message);
    }
    return messages;
}
