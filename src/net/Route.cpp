/*
 * Reads received envelopes through protobuf reflection, so that one table of routes can serve all
 * message types. getNames decides under which names a message goes out, using holds for the test
 * of each name; isAnswer and getStatus look at the payload as a reply. All of them reach the
 * payload through getField, and a route without a message falls back to the envelope itself.
 */
#include "net/Route.h"

#include <google/protobuf/descriptor.h>

#include "protocol/VLProtocol.pb.h"

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

const FieldDescriptor* findField(const Message& message, std::string_view name) {
    return message.GetDescriptor()->FindFieldByName(std::string(name));
}

bool holds(const RouteTest& test, const Message& message) {
    const FieldDescriptor* field = findField(message, test.field);
    const auto* reflection = message.GetReflection();
    // Must come first: FieldSize is for repeated fields, and HasField accepts only singular ones.
    if (test.kind == RouteTest::NotEmpty) return reflection->FieldSize(message, field) > 0;
    if (!reflection->HasField(message, field)) return false;
    if (test.kind == RouteTest::Has) return true;
    // A NotZero test may only name an int64 or int32 field, as reflection doesn't convert between
    // types.
    return field->cpp_type() == FieldDescriptor::CPPTYPE_INT64 ? reflection->GetInt64(message, field) != 0
                                                               : reflection->GetInt32(message, field) != 0;
}

}  // namespace

std::string_view Route::getReplyName() const {
    std::string_view last;
    for (const RouteName& name : names) {
        // The last name that isn't empty wins: "a", "b" and an empty one give "b".
        if (!name.name.empty()) last = name.name;
    }
    return last;
}

const FieldDescriptor* Route::getField() const {
    return args::descriptor()->FindFieldByName(std::string(message));
}

bool Route::hasPayload(const args& envelope) const {
    const FieldDescriptor* field = getField();
    // Without a field of its own the envelope counts as the payload, so it can't be missing.
    return field == nullptr || envelope.GetReflection()->HasField(envelope, field);
}

const Message& Route::getPayload(const args& envelope) const {
    const FieldDescriptor* field = getField();
    return field != nullptr ? envelope.GetReflection()->GetMessage(envelope, field) : envelope;
}

bool Route::isAnswer(const args& envelope) const {
    if (!hasPayload(envelope)) return false;
    const Message& payload = getPayload(envelope);
    const FieldDescriptor* status = findField(payload, "operateStatus");
    // A status that is absent differs here from one that was sent as 0; getStatus alone can't tell
    // them apart.
    return status == nullptr || payload.GetReflection()->HasField(payload, status);
}

int Route::getStatus(const args& envelope) const {
    const Message& payload = getPayload(envelope);
    const FieldDescriptor* status = findField(payload, "operateStatus");
    return status != nullptr ? payload.GetReflection()->GetInt32(payload, status) : 0;
}

std::vector<std::string_view> Route::getNames(const args& envelope) const {
    std::vector<std::string_view> fitting;
    if (is(kNeedsPayload) && !hasPayload(envelope)) return fitting;
    for (const RouteName& name : names) {
        // Names fill the array from the front, so the first empty one ends the list.
        if (name.name.empty()) break;
        if (name.test.kind != RouteTest::Always && !holds(name.test, getPayload(envelope))) continue;
        fitting.push_back(name.name);
        // Order matters: if "a" needs a field and "b" fits always, a message with that field goes
        // out as "a" alone, or as both with kAllNames.
        if (!is(kAllNames)) break;
    }
    return fitting;
}
