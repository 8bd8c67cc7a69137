#include "net/FrameHandler.h"

#include <google/protobuf/arena.h>

#include <algorithm>
#include <cctype>

#include "base/BMLog.h"
#include "net/Fields.h"
#include "net/Routes.h"
#include "net/SessionState.h"
#include "protocol/VLProtocol.pb.h"

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

/// Times and amounts that no one could reckon with: a time has to be multiplied by 1000, and two counts to be added.
constexpr int64_t kBeyondReckoning = int64_t{1} << 53;
constexpr int32_t kBeyondCounting = int32_t{1} << 30;

/// Few messages have to be searched for them. Of a number's bytes each but the last has its highest bit set: seven and
/// more of these belong to a long number, and four to a short one whose last byte tells how large it is.
bool mayHoldAbsurdNumbers(std::string_view bytes) {
    int continued = 0;
    for (const char byte : bytes) {
        if (static_cast<signed char>(byte) < 0) {
            ++continued;
            continue;
        }
        if (continued >= 7 || (continued == 4 && byte >= kBeyondCounting >> 28)) return true;
        continued = 0;
    }
    return false;
}

/// Purses and storages may be as full as a number can tell.
bool isPurse(std::string_view field) {
    constexpr std::string_view kGoods[] = {"coin", "money", "diamond", "grain", "iron"};
    std::string name(field);
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return std::ranges::any_of(kGoods, [&name](std::string_view goods) { return name.find(goods) != name.npos; });
}

/// Ids may be as long as they like.
bool isId(std::string_view field) {
    return field.ends_with("Id") || field.ends_with("ID") || field == "id";
}

template <class Number>
Number bound(const FieldDescriptor& field, Number number, Number beyond) {
    const Number bounded = std::clamp<Number>(number, 1 - beyond, beyond - 1);
    if (number != bounded) LOG_WARN("%s can't be %lld", field.name(), number);
    return bounded;
}

void boundNumber(Message& message, const FieldDescriptor& field) {
    if (field.is_repeated()) return;
    const auto* fields = message.GetReflection();
    if (field.cpp_type() == field.CPPTYPE_INT32 && !isPurse(field.name()))
        fields->SetInt32(&message, &field, bound(field, fields->GetInt32(message, &field), kBeyondCounting));
    if (field.cpp_type() == field.CPPTYPE_INT64 && !isId(field.name()))
        fields->SetInt64(&message, &field, bound(field, fields->GetInt64(message, &field), kBeyondReckoning));
}

}  // namespace

void handleByteArray(std::string_view bytes) {
    // All that a message holds is taken from one piece of memory, and goes with it.
    google::protobuf::ArenaOptions options;
    options.start_block_size = sizeof(args) + 256 + 2 * bytes.size();
    const auto memory = std::make_shared<google::protobuf::Arena>(options);
    args* message = google::protobuf::Arena::CreateMessage<args>(memory.get());
    if (!message->ParseFromArray(bytes.data(), static_cast<int>(bytes.size()))) {
        LOG_WARN("A message can't be read");
        return;
    }
    if (!message->has_servicekey() || !message->has_eventkey()) {
        LOG_WARN("A message doesn't say what it is");
        return;
    }
    LOG_DEBUG("[%d][%d]", message->servicekey(), message->eventkey());
    if (mayHoldAbsurdNumbers(bytes)) forEachField(*message, boundNumber);
    const Route* route = findRoute(message->servicekey(), message->eventkey());
    SessionState::sharedInstance().receive({memory, message}, route != nullptr && route->is(Route::kEarly));
}
