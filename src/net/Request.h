#pragma once

#include <concepts>
#include <functional>
#include <string>
#include <vector>

#include "base/NumberText.h"
#include "engine/core/Callback.h"
#include "net/Messages.h"

class args;

/// The operateStatus of a reply that did what was asked.
inline constexpr int iSUCCESS = 1;
/// Stands for it where no usable reply came. The player is told nothing: the connection speaks for itself.
inline constexpr int kUnanswered = -1;

/// The name of a message that can be sent. One that has no route does not compile; one that is computed is logged as an
/// error, and not sent.
class MessageName {
public:
    template <size_t N>
    consteval MessageName(const char (&name)[N]) {
        find({name, N - 1});
    }
    template <std::convertible_to<std::string_view> Text>
    MessageName(const Text& name) {
        find(name);
    }

    constexpr const Route* getRoute() const { return m_pRoute; }

private:
    constexpr void find(std::string_view name) {
        for (const Route& route : routes::kAll) {
            if (route.message != name || name.empty()) continue;
            m_pRoute = &route;
            return;
        }
        noSuchName(name);
    }
    static void noSuchName(std::string_view name);

    const Route* m_pRoute = nullptr;
};

/// The name of a message whose reply the handler takes. Another one does not compile.
template <class Message>
class NameOfMessage : public MessageName {
public:
    template <size_t N>
    consteval NameOfMessage(const char (&name)[N]) : MessageName(name) {
        if (getRoute() != messages::kRouteOf<Message>) theNameStandsForAnotherType();
    }
};
template <class Handler>
using MessageNameFor = std::conditional_t<messages::kRouteOf<messages::ExpectedBy<Handler>> != nullptr,
                                          NameOfMessage<messages::ExpectedBy<Handler>>, MessageName>;

/// What a request carries, in its order, each value as text: flags "1" or "0", numbers in decimal.
class Operands {
public:
    /// One of them.
    struct Operand {
        template <std::integral T>
        Operand(T number) : text(std::to_string(number)) {}
        Operand(bool flag) : text(flag ? "1" : "0") {}
        Operand(float number) : text(float2string(number)) {}
        template <class T>
        requires std::is_enum_v<T> Operand(T code) : text(std::to_string(static_cast<int64_t>(code))) {}
        Operand(std::string text) : text(std::move(text)) {}
        Operand(const char* text) : text(text) {}
        std::string text;
    };

    Operands(std::initializer_list<Operand> operands) {
        for (const Operand& operand : operands) m_vecTexts.push_back(operand.text);
    }
    Operands(std::vector<std::string> texts) : m_vecTexts(std::move(texts)) {}
    const std::vector<std::string>& getTexts() const { return m_vecTexts; }

private:
    std::vector<std::string> m_vecTexts;
};

struct RequestOptions {
    /// The wait layer covers the screen until the reply comes.
    bool wait = true;
    /// Runs when no usable answer comes: the send failed, the connection was lost, the reply was dropped or lacks its
    /// payload, or 30 s passed. An answer that comes later still reaches the handler, unless the owner has asked again.
    std::function<void()> unanswered = {};
};

/// What the templates below become.
bool sendRequest(Object* owner, MessageName message, const Operands& operands, const Callback<const args&>& handler,
                 const RequestOptions& options);

/// Asks the server: the route of the message tells where it goes, and the handler gets the reply. Tells whether the
/// request went out.
///
///     request(this, "levy", {getMyRoleId(), cityId}, &Hall::respLevy);
///     void Hall::respLevy(const levy& reply) { ... }
///
/// Messages.h tells when a handler takes const args& instead.
///
/// Of several requests of one message a reply answers the oldest of each owner, when all observers have heard it. A
/// node's requests end when it leaves the stage.
template <class Owner, class Handler>
bool request(Owner* owner, MessageNameFor<Handler> message, const Operands& operands, Handler handler,
             const RequestOptions& options = {}) {
    return sendRequest(owner, message, operands, makeHearer<Callback<const args&>>(owner, std::move(handler)), options);
}
/// Without handler: somebody else observes the reply.
inline bool request(Object* owner, MessageName message, const Operands& operands, const RequestOptions& options = {}) {
    return sendRequest(owner, message, operands, {}, options);
}

/// Whether somebody waits for a reply.
bool hasRequests();
