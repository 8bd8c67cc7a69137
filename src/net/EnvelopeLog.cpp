#include "net/EnvelopeLog.h"

#include <google/protobuf/descriptor.h>

#include <algorithm>

#include "protocol/VLProtocol.pb.h"

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

/// Messages whose operands hold a secret.
constexpr std::string_view kSecretOperands[] = {"loginToCp", "createRole",      "paymentInfo",
                                                "sendEmail", "bindingMpMobile", "useActivationCode"};
constexpr std::string_view kSecretFields[] = {"guid", "QHUid", "mpMobile", "content", "tokenKey", "trade_no"};
constexpr const char* kMask = "***";

template <size_t N>
bool isOneOf(const std::string_view (&names)[N], std::string_view name) {
    return std::find(std::begin(names), std::end(names), name) != std::end(names);
}

void maskText(Message& message, const FieldDescriptor& field) {
    const auto* reflection = message.GetReflection();
    if (!field.is_repeated()) return reflection->SetString(&message, &field, kMask);
    for (int i = 0; i < reflection->FieldSize(message, &field); ++i) {
        reflection->SetRepeatedString(&message, &field, i, kMask);
    }
}

void mask(Message& message) {
    const auto* reflection = message.GetReflection();
    const bool secretOperands = isOneOf(kSecretOperands, message.GetDescriptor()->name());
    std::vector<const FieldDescriptor*> fields;
    reflection->ListFields(message, &fields);
    for (const FieldDescriptor* field : fields) {
        if (field->cpp_type() == FieldDescriptor::CPPTYPE_STRING) {
            if (isOneOf(kSecretFields, field->name()) || (secretOperands && field->name() == "inputMeta")) {
                maskText(message, *field);
            }
        } else if (field->cpp_type() == FieldDescriptor::CPPTYPE_MESSAGE && field->is_repeated()) {
            for (int i = 0; i < reflection->FieldSize(message, field); ++i) {
                mask(*reflection->MutableRepeatedMessage(&message, field, i));
            }
        } else if (field->cpp_type() == FieldDescriptor::CPPTYPE_MESSAGE) {
            mask(*reflection->MutableMessage(&message, field));
        }
    }
}

}  // namespace

std::string toLogText(const args& envelope) {
    args shown = envelope;
    mask(shown);
    return shown.DebugString();
}
