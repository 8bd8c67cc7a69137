/*
 * Holds received messages back until the login is complete, then replays them in the order of
 * their arrival. receive either queues a message or parks it; setReady opens the way and hands on
 * what was parked. The flag, the parked messages and their count change only under the lock that
 * also covers the queue in receive, so no message can slip between the two states.
 */
#include "net/SessionState.h"

#include "base/BMLog.h"
#include "net/BMNotiQue.h"
#include "net/Dispatch.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// The message as the server sends it to a player who was away.
std::shared_ptr<const args> asMissed(const args& message) {
    // A copy, because the received message is shared and const.
    auto missed = std::make_shared<args>(message);
    missed->set_isoffline(true);
    return missed;
}

}  // namespace

SessionState& SessionState::sharedInstance() {
    static auto* state = new SessionState;
    return *state;
}

bool SessionState::isReady() const {
    const std::lock_guard lock(sharedNotificationQueueLock());
    return m_bIsReady;
}

void SessionState::setReady(const std::function<void()>& begin) {
    std::vector<std::shared_ptr<const args>> parked;
    size_t counted = 0;
    {
        const std::lock_guard lock(sharedNotificationQueueLock());
        m_bIsReady = true;
        parked.swap(m_vecParked);
        counted = std::exchange(m_iCounted, 0);
    }
    // begin runs before any parked message is dispatched. The lock is free again by now, as both
    // may lead back to methods that take it.
    begin();
    for (size_t i = 0; i < parked.size(); ++i) {
        // With m_iCounted 3 and five parked, the first three go out marked as offline and the last
        // two as they came.
        dispatch(i < counted ? asMissed(*parked[i]) : std::move(parked[i]), Delivery::Replayed);
    }
}

void SessionState::setNotReady() {
    const std::lock_guard lock(sharedNotificationQueueLock());
    m_bIsReady = false;
    // What is parked up to now will be replayed as missed; what arrives later won't.
    m_iCounted = m_vecParked.size();
}

void SessionState::beginFirstLogin() {
    expectFirstLogin(true);
    const std::lock_guard lock(sharedNotificationQueueLock());
    m_iCounted = m_vecParked.size();
}

void SessionState::dropParked() {
    // Declared before the lock, so the messages are destroyed after it is released.
    std::vector<std::shared_ptr<const args>> dropped;
    const std::lock_guard lock(sharedNotificationQueueLock());
    dropped.swap(m_vecParked);
    m_iCounted = 0;
}

void SessionState::end() {
    // In this order a message that arrives between the two calls is parked and then dropped with
    // the rest.
    setNotReady();
    dropParked();
    expectFirstLogin(false);
    m_bIsFirst = true;
}

void SessionState::receive(std::shared_ptr<const args> message, bool early) {
    const std::lock_guard lock(sharedNotificationQueueLock());
    // An early message doesn't wait for those already parked and so may overtake them.
    if (m_bIsReady || early) {
        BMNotiQue::sharedInstance().m_vecPending.push_back({{}, std::move(message)});
    } else {
        LOG_DEBUG("Parked until the login is complete");
        m_vecParked.push_back(std::move(message));
    }
}
