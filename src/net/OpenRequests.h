#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Callback.h"

class args;
struct Route;

/// What the server has been asked and hasn't answered yet, the oldest first.
class OpenRequests : public Object {
public:
    struct Request {
        const Route* route = nullptr;
        Weak<Object> owner;
        Callback<const args&> handler;
        Callback<> unanswered;
        int64_t id = 0;
        /// It has been given up, but its answer still counts.
        bool isLate = false;
    };

    static OpenRequests& sharedInstance();

    /// Gives its id. It is given up with the connection, or after 30 s.
    int64_t add(Request request);
    /// No usable reply comes.
    void giveUp(int64_t id);
    void answer(int64_t id, const args& reply);

    /// Those that a message answers which has just arrived: the oldest of each owner.
    std::vector<int64_t> findAsked(const Route& route) const;
    /// Whether somebody waits for a reply.
    bool isAwaited() const;

private:
    OpenRequests();

    template <class Condition>
    void drop(const Condition& condition);
    /// The one with this id, or none.
    std::vector<Request> take(int64_t id);
    void giveUpAll();
    void waitNoLonger(int64_t id);

    std::vector<Request> m_vecOpen;
    int64_t m_lLast = 0;
};
