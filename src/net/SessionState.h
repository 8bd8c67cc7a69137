#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

class args;

/// Where the login stands. While the model is not complete, received messages are parked, but for those that complete
/// it.
class SessionState {
public:
    static SessionState& sharedInstance();

    bool isReady() const;
    /// The model is complete: the session begins, and then what was parked is delivered, in the order of its arrival.
    void setReady(const std::function<void()>& begin = [] {});
    /// From now on messages are parked. A login follows.
    void setNotReady();
    void dropParked();
    /// The next login is a first one again.
    void end();
    /// Queues a received message, or parks it. From any thread.
    void receive(std::shared_ptr<const args> message, bool early);

    /// The login that is asked for now is a first one, not a repeated one.
    void beginFirstLogin();

    /// Whether nobody has logged in since the start of the program, or the end of the last session. Reading clears it.
    bool takeIsFirst() { return std::exchange(m_bIsFirst, false); }

private:
    // Under the queue's lock.
    bool m_bIsReady = false;
    std::vector<std::shared_ptr<const args>> m_vecParked;
    /// So many of them came before the login was asked for, maybe over a connection that is lost: its reply has counted
    /// what they bring.
    size_t m_iCounted = 0;

    bool m_bIsFirst = true;
};
