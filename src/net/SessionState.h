#pragma once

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
    /// The model is complete: what was parked is delivered now, in the order of its arrival.
    void setReady();
    /// From now on messages are parked.
    void setNotReady();
    void dropParked();
    /// Queues a received message, or parks it. From any thread.
    void receive(std::shared_ptr<const args> message, bool early);

    /// The next login reply is the answer to a first login, not to a repeated one. Reading clears it.
    void expectFirstLogin() { m_bCtrlSyn = true; }
    bool takeFirstLogin() { return std::exchange(m_bCtrlSyn, false); }

private:
    // Under the queue's lock.
    bool m_bIsReady = false;
    std::vector<std::shared_ptr<const args>> m_vecParked;

    bool m_bCtrlSyn = false;
};
