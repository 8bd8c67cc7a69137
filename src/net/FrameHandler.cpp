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

/// Long ids stay as they are.
void boundNumbers(args& message) {
    forEachField(message, [](google::protobuf::Message& part, const google::protobuf::FieldDescriptor& field) {
        if (field.is_repeated()) return;
        if (field.cpp_type() == field.CPPTYPE_INT32) {
            if (isPurse(field.name())) return;
            const int32_t count = part.GetReflection()->GetInt32(part, &field);
            const int32_t bounded = std::clamp(count, 1 - kBeyondCounting, kBeyondCounting - 1);
            if (count == bounded) return;
            LOG_WARN("%s can't be %d", field.name(), count);
            return part.GetReflection()->SetInt32(&part, &field, bounded);
        }
        if (field.cpp_type() != field.CPPTYPE_INT64) return;
        if (field.name().ends_with("Id") || field.name().ends_with("ID") || field.name() == "id") return;
        const int64_t number = part.GetReflection()->GetInt64(part, &field);
        const int64_t bounded = std::clamp(number, 1 - kBeyondReckoning, kBeyondReckoning - 1);
        if (number == bounded) return;
        LOG_WARN("%s can't be %lld", field.name(), number);
        part.GetReflection()->SetInt64(&part, &field, bounded);
    });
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
    if (mayHoldAbsurdNumbers(bytes)) boundNumbers(*message);
    const Route* route = findRoute(message->servicekey(), message->eventkey());
    SessionState::sharedInstance().receive({memory, message}, route != nullptr && route->is(Route::kEarly));
}
