#pragma once

#include <concepts>
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "base/NumberText.h"
#include "engine/core/Callback.h"
#include "net/RouteTable.h"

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

    const Route* getRoute() const { return m_pRoute; }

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
bool sendRequest(Object* owner, MessageName message, const Operands& operands, const Callback<Object*>& handler,
                 const RequestOptions& options);

/// Asks the server: the route of the message tells where it goes, and the handler gets the reply as const args&. Tells
/// whether the request went out.
///
///     request(this, "upgrade", {getMyRoleId(), building->getId(), payDiamonds}, &UpgradeLayer::respUpgrade);
///
/// Of several requests of one message a reply answers the oldest of each owner. A node's requests end when it leaves
/// the stage.
template <class Owner, class Handler>
bool request(Owner* owner, MessageName message, const Operands& operands, Handler handler,
             const RequestOptions& options = {}) {
    return sendRequest(owner, message, operands, Callback<Object*>(owner, std::move(handler)), options);
}
/// Without handler: somebody else observes the reply.
inline bool request(Object* owner, MessageName message, const Operands& operands, const RequestOptions& options = {}) {
    return sendRequest(owner, message, operands, {}, options);
}

/// Whether somebody waits for a reply.
bool hasRequests();

/// While it lives, one reply is being delivered: it answers each owner once.
class ReplyDelivery {
public:
    ReplyDelivery();
    ~ReplyDelivery();
    ReplyDelivery(const ReplyDelivery&) = delete;
    ReplyDelivery& operator=(const ReplyDelivery&) = delete;

    /// Tells those who asked that no usable reply came.
    static void leaveUnanswered(const Route& route);

private:
    std::set<const Object*> m_setOuter;
};
