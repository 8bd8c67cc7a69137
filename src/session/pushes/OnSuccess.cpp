/*
 * Checks by reflection whether a message brings all the named fields.
 */
#include "session/pushes/OnSuccess.h"

bool hasFields(const google::protobuf::Message& message, const FieldNames& names) {
    const auto* reflection = message.GetReflection();
    for (const std::string_view name : names) {
        const auto* field = message.GetDescriptor()->FindFieldByName(std::string(name));
        // A name that the message type doesn't know counts as missing. Protobuf doesn't allow
        // HasField on repeated fields, hence the count.
        const bool isThere = field != nullptr && (field->is_repeated() ? reflection->FieldSize(message, field) > 0
                                                                       : reflection->HasField(message, field));
        if (isThere) continue;
        LOG_WARN("%s lacks %s", message.GetDescriptor()->name(), name);
        return false;
    }
    return true;
}
