#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "net/Notices.h"

class args;

/// Guards what the receive thread and the main thread share: the queue below, and the state of the session. It is held
/// to append, to test and to take out, never while observers run.
std::mutex& sharedNotificationQueueLock();

/// The only way by which anything that happens on the receive thread reaches the rest of the program. The main thread
/// posts what was queued, in order, once a frame.
class BMNotiQue : public Object {
public:
    static BMNotiQue& sharedInstance();

    /// Runs the pump in every frame.
    void start();

    // From any thread.
    void postNotification(Notice notice);

    /// The pump. What is queued meanwhile waits for its next run.
    void postNotifications();
    /// Discards what is pending.
    void removeAllNotifications();
    size_t getPendingCount() const;

private:
    friend class SessionState;

    /// A notification without object, or a received message.
    struct NotiArgs {
        std::string m_oStrName;
        std::shared_ptr<const args> m_pMessage;
    };

    std::vector<NotiArgs> m_vecPending;
};
