/*
 * Collects notices and received messages under one shared lock, and lets the frame timer hand them
 * on. Each run takes the whole list at once and works through it unlocked, so observers may queue
 * more without blocking or changing the list being read.
 */
#include "net/BMNotiQue.h"

#include "engine/core/Scheduler.h"
#include "net/Dispatch.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

std::mutex& sharedNotificationQueueLock() {
    static auto* lock = new std::mutex;
    return *lock;
}

BMNotiQue& BMNotiQue::sharedInstance() {
    static auto* queue = new BMNotiQue;
    return *queue;
}

void BMNotiQue::start() {
    timers().schedule({this, &BMNotiQue::postNotifications});
}

void BMNotiQue::postNotification(Notice notice) {
    const std::lock_guard lock(sharedNotificationQueueLock());
    // The null message marks an entry that goes out by name.
    m_vecPending.push_back({std::string(notice.getName()), nullptr});
}

void BMNotiQue::postNotifications() {
    std::vector<NotiArgs> entries;
    {
        const std::lock_guard lock(sharedNotificationQueueLock());
        entries.swap(m_vecPending);
    }
    for (NotiArgs& entry : entries) {
        if (entry.m_pMessage != nullptr) {
            dispatch(std::move(entry.m_pMessage), Delivery::Live);
        } else {
            notifications().post(entry.m_oStrName);
        }
        // Frees what the entry still holds before the next one is handled.
        entry = {};
    }
}

void BMNotiQue::removeAllNotifications() {
    // Declared before the lock, so the entries are destroyed after it is released.
    std::vector<NotiArgs> discarded;
    const std::lock_guard lock(sharedNotificationQueueLock());
    discarded.swap(m_vecPending);
}

size_t BMNotiQue::getPendingCount() const {
    const std::lock_guard lock(sharedNotificationQueueLock());
    return m_vecPending.size();
}
