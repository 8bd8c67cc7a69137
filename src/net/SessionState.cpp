#include "net/SessionState.h"

#include "base/BMLog.h"
#include "net/BMNotiQue.h"
#include "net/Dispatch.h"
#include "protocol/VLProtocol.pb.h"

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
    {
        const std::lock_guard lock(sharedNotificationQueueLock());
        m_bIsReady = true;
        parked.swap(m_vecParked);
    }
    begin();
    for (auto& message : parked) dispatch(std::move(message), Delivery::Replayed);
}

void SessionState::setNotReady() {
    const std::lock_guard lock(sharedNotificationQueueLock());
    m_bIsReady = false;
}

void SessionState::dropParked() {
    std::vector<std::shared_ptr<const args>> dropped;
    const std::lock_guard lock(sharedNotificationQueueLock());
    dropped.swap(m_vecParked);
}

void SessionState::end() {
    setNotReady();
    dropParked();
    m_bCtrlSyn = false;
    m_bIsFirst = true;
}

void SessionState::receive(std::shared_ptr<const args> message, bool early) {
    const std::lock_guard lock(sharedNotificationQueueLock());
    if (m_bIsReady || early) {
        BMNotiQue::sharedInstance().m_vecPending.push_back({{}, std::move(message)});
    } else {
        LOG_DEBUG("!sm_bIsReady");
        m_vecParked.push_back(std::move(message));
    }
}
