#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <initializer_list>
#include <string_view>
#include <vector>

class args;
namespace google::protobuf {
class FieldDescriptor;
class Message;
}  // namespace google::protobuf

/// Decides whether a received message goes out under a name, by one of its fields.
struct RouteTest {
    enum Kind : uint8_t { Always, Has, NotEmpty, NotZero };
    Kind kind = Always;
    std::string_view field = {};
};

/// A name under which a message reaches its observers.
struct RouteName {
    std::string_view name = {};
    RouteTest test = {};
};

/// One message of the protocol: how it is sent, and where it goes when it arrives.
struct Route {
    enum Marks : uint8_t {
        /// Delivered also while the model is not complete.
        kEarly = 1,
        /// Its arrival ends nobody's waiting.
        kKeepsWaitLayer = 2,
        /// Dropped when the envelope lacks the message.
        kNeedsPayload = 4,
        /// Goes out under each of its names, not just under the first that fits.
        kAllNames = 8,
    };

    constexpr Route(int service, int event, std::string_view message, int marks, std::initializer_list<RouteName> names)
        : service(service), event(event), message(message), marks(marks) {
        std::copy(names.begin(), names.end(), this->names.begin());
    }

    int service;
    int event;
    /// Empty where only the pair is known.
    std::string_view message;
    int marks;
    /// Those that it has, and empty ones.
    std::array<RouteName, 3> names;

    bool is(Marks mark) const { return (marks & mark) != 0; }
    constexpr bool isNamed(std::string_view name) const {
        return !name.empty() && std::ranges::any_of(names, [name](const RouteName& one) { return one.name == name; });
    }
    int getMessageId() const { return service * 1000 + event; }
    /// The name under which the player's own reply arrives; others are copies of what other players did.
    std::string_view getReplyName() const;
    /// The message's field in the envelope; null where only the pair is known.
    const google::protobuf::FieldDescriptor* getField() const;
    /// The names of a received message; none when it is dropped.
    std::vector<std::string_view> getNames(const args& message) const;
    bool isDropped(const args& message) const { return getNames(message).empty(); }
    bool hasPayload(const args& message) const;
    /// The message inside the envelope; its default when it is missing.
    const google::protobuf::Message& getPayload(const args& envelope) const;
    /// Whether the message came with all that an answer needs: itself, and its status where it has one.
    bool isAnswer(const args& message) const;
    /// Of a reply; 0 where the message has none.
    int getStatus(const args& message) const;
};
