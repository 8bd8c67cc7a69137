/*
 * Turns an envelope into text for the log, with the secret strings replaced by a mask. It works on
 * a copy: forEachField() walks through all nested messages, isSecret() decides by name, and
 * maskText() overwrites the value.
 */
#include "net/EnvelopeLog.h"

#include <algorithm>

#include "net/Fields.h"
#include "protocol/VLProtocol.pb.h"

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

/// Messages whose operands hold a secret.
constexpr std::string_view kSecretOperands[] = {"loginToCp",       "createRole",        "paymentInfo", "sendEmail",
                                                "bindingMpMobile", "useActivationCode", "sendMessage"};
constexpr std::string_view kSecretFields[] = {"guid", "QHUid", "mpMobile", "content", "tokenKey", "trade_no"};
constexpr const char* kMask = "***";

template <size_t N>
bool isOneOf(const std::string_view (&names)[N], std::string_view name) {
    return std::find(std::begin(names), std::end(names), name) != std::end(names);
}

void maskText(Message& message, const FieldDescriptor& field) {
    const auto* reflection = message.GetReflection();
    // Reflection has separate calls for single and repeated fields, and using the wrong one is a
    // fatal error.
    if (!field.is_repeated()) return reflection->SetString(&message, &field, kMask);
    for (int i = 0; i < reflection->FieldSize(message, &field); ++i) {
        reflection->SetRepeatedString(&message, &field, i, kMask);
    }
}

bool isSecret(const Message& message, const FieldDescriptor& field) {
    // The listed names are masked wherever they occur, but inputMeta only directly inside one of
    // the listed messages; elsewhere it stays readable.
    return isOneOf(kSecretFields, field.name()) ||
           (field.name() == "inputMeta" && isOneOf(kSecretOperands, message.GetDescriptor()->name()));
}

}  // namespace

std::string toLogText(const args& envelope) {
    args shown = envelope;
    forEachField(shown, [](Message& message, const FieldDescriptor& field) {
        // Protobuf reports bytes fields under this type as well, so they are masked too.
        if (field.cpp_type() == FieldDescriptor::CPPTYPE_STRING && isSecret(message, field)) maskText(message, field);
    });
    return shown.DebugString();
}
