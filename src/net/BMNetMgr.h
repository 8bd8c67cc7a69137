#pragma once

#include <condition_variable>
#include <functional>
#include <initializer_list>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>

#include "net/Notices.h"

class args;

/// The one connection to the chosen game server. It is opened by the login, opened again by itself when it is lost, and
/// closed for good by whoever ends the session.
///
/// A thread of its own reads each connection. Whatever happens there reaches the main thread through the notification
/// queue: "event_re_login" when a lost connection stands again, "event_netbroken_relogin" when it could not be opened.
class BMNetMgr {
public:
    using FrameHandler = std::function<void(std::string_view payload)>;

    static BMNetMgr& sharedInstance();

    /// Who gets each payload, on the reading thread; the dispatch until somebody else is set.
    void setFrameHandler(FrameHandler handler);

    /// Connects, with up to five attempts of which each failed one costs a second. Nothing changes when this connection
    /// stands already, or when host or port are missing.
    void setServerIpAndPort(const std::string& host, int port);
    /// Closes for good: a connection under way is given up too, and nothing more is queued.
    void closeConn();
    bool getIsConnected() const;
    /// Tells one connection from the next.
    int getSeries() const;

    /// Sends one frame. False when the connection is broken, or breaks now.
    bool msgSend(std::string_view payload);
    /// The same, and covers the screen until the answer comes.
    bool msgSend(std::string_view payload, int messageId, bool showWait);

private:
    /// One socket; closed when the last one lets go of it.
    struct Link {
        explicit Link(int socket) : m_iSocket(socket) {}
        ~Link();
        Link(const Link&) = delete;
        Link& operator=(const Link&) = delete;
        void shutDown() const;
        const int m_iSocket;
    };
    using LinkRef = std::shared_ptr<Link>;

    BMNetMgr();
    /// Tries to connect until it works, five attempts failed, or the series is over.
    void connect(int series, bool isReconnect);
    LinkRef doConnect() const;
    void reConnect(const LinkRef& lost);
    void receive(const LinkRef& link);
    /// With the lock held: there is no connection, and no attempt at one.
    void end();
    /// Tells the main thread's observers at once. What the reading thread tells is queued before it gives the lock
    /// back, so that whoever closes the connection can discard it.
    void notify(std::unique_lock<std::mutex> lock, std::initializer_list<Notice> notices) const;

    const std::thread::id m_oMainThread = std::this_thread::get_id();

    // Guards everything below; never held while sending, connecting or reading.
    mutable std::mutex m_oLock;
    std::condition_variable m_oClosed;
    FrameHandler m_oFrameHandler;
    std::string m_oStrHost;
    int m_iPort = 0;
    LinkRef m_pLink;
    /// Each attempt to get connected has a number; closing begins a new one, and whoever has an old one gives up.
    int m_iSeries = 0;

    // Held by a reader while it hands on a payload.
    std::mutex m_oHandOnLock;
    // Frames go out one at a time.
    std::mutex m_oSendLock;
};

/// Sends an envelope to the game server, and covers the screen until its answer comes where that is asked for.
bool msgSendEx(const args& envelope, bool showWait);
