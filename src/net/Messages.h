#pragma once

#include <type_traits>
#include <utility>

#include "base/Names.h"
#include "engine/core/Callback.h"
#include "net/Routes.h"

class args;

// Handlers of messages, whether they were asked for, as in Request.h, or observed, as in Notices.h. A handler takes the
// message itself:
//
//     void respLevy(const levy& reply);
//
// The compiler compares it with the name that it stands beside. A handler takes the whole envelope, const args&, when
// it asks for more than the message (isOffline), serves several messages, or one whose route names none, or when the
// name is computed.

namespace messages {

/// How the program writes a type; a message has the name that it has in the protocol.
template <class T>
consteval std::string_view getTypeName() {
    const std::string_view text = __PRETTY_FUNCTION__;
    const size_t begin = text.find("T = ") + 4;
    return text.substr(begin, text.find_first_of(";]", begin) - begin);
}

consteval const Route* find(std::string_view message) {
    for (const Route& route : routes::kAll) {
        if (route.message == message) return &route;
    }
    return nullptr;
}

/// The route of a message; null for all other types.
template <class T>
inline constexpr const Route* kRouteOf = find(getTypeName<T>());

/// The type of the one thing that a function takes; void when it takes none.
template <class Function>
struct Parameter {
    using Type = void;
};
template <class R, class P>
struct Parameter<R (*)(P)> {
    using Type = std::remove_cvref_t<P>;
};
template <class R, class C, class P>
struct Parameter<R (C::*)(P)> : Parameter<R (*)(P)> {};
template <class R, class C, class P>
struct Parameter<R (C::*)(P) const> : Parameter<R (*)(P)> {};
template <class Function>
requires requires {
    &Function::operator();
}
struct Parameter<Function> : Parameter<decltype(&Function::operator())> {};

template <class Function>
using ParameterOf = typename Parameter<Function>::Type;

/// What must come with the name beside a handler. One that takes the envelope may tell by its type Message what it
/// reads there.
template <class Handler>
struct Expected {
    using Type = ParameterOf<Handler>;
};
template <class Handler>
requires requires {
    typename Handler::Message;
}
struct Expected<Handler> {
    using Type = typename Handler::Message;
};
template <class Handler>
using ExpectedBy = typename Expected<Handler>::Type;

}  // namespace messages

/// The message of this kind in the envelope; its default when there is none.
template <class Message>
const Message& getMessage(const args& envelope) {
    return static_cast<const Message&>(messages::kRouteOf<Message>->getPayload(envelope));
}

/// The same function for an envelope: it is given the message there, the envelope, or nothing, whichever it takes.
template <class Function>
auto readingEnvelope(Function function) {
    return [function = std::move(function)](const args& envelope) {
        using Wanted = messages::ParameterOf<Function>;
        if constexpr (messages::kRouteOf<Wanted> != nullptr) {
            return function(getMessage<Wanted>(envelope));
        } else if constexpr (std::is_invocable_v<const Function&, const args&>) {
            return function(envelope);
        } else {
            return function();
        }
    };
}

/// A callback for an observer: a function that takes a message gets it from its envelope.
template <class Call, class Owner, class Handler>
Call makeHearer(Owner* owner, Handler handler) {
    using Wanted = messages::ParameterOf<Handler>;
    if constexpr (messages::kRouteOf<Wanted> == nullptr) {
        return Call(owner, std::move(handler));
    } else if constexpr (std::is_member_function_pointer_v<Handler>) {
        return Call(owner, [owner, handler](const args& envelope) { (owner->*handler)(getMessage<Wanted>(envelope)); });
    } else {
        return Call(owner, [handler = std::move(handler)](const args& envelope) mutable {
            handler(getMessage<Wanted>(envelope));
        });
    }
}
