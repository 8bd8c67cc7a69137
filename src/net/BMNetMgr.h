#pragma once

#include <chrono>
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

    /// Covers the screen until the answer to a message comes; set at launch.
    void setWaitCover(std::function<void(int messageId)> cover) { m_oWaitCover = std::move(cover); }

    /// How long the second attempt to connect waits; each further one waits as much longer.
    void setPause(std::chrono::milliseconds pause);

    /// Connects, with up to five attempts; the caller waits for them. Nothing changes when this connection stands
    /// already, or when host or port are missing.
    void setServerIpAndPort(const std::string& host, int port);
    /// Closes for good: a connection under way is given up too, and nothing more is queued.
    void closeConn();
    bool getIsConnected() const;
    /// A lost connection is being opened again.
    bool isConnecting() const;
    /// Tells one connection from the next.
    int getSeries() const;

    /// Sends one frame. False when the connection is broken, or breaks now. Only one that doesn't come back by itself
    /// is reported.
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
    /// Tries to connect until it works, the series is over, or five attempts have brought nothing from the server. One
    /// that was accepted and then hung up on counts as well.
    void connect(int series, bool isReconnect);
    LinkRef doConnect() const;
    void reConnect(const LinkRef& lost);
    /// Whether what the connection brings still counts. The server is there then.
    bool takeFrame(const LinkRef& link);
    void receive(const LinkRef& link);
    /// With the lock held: there is no connection, and no attempt at one.
    void end();
    /// Tells the main thread's observers at once. What the reading thread tells is queued before it gives the lock
    /// back, so that whoever closes the connection can discard it.
    void notify(std::unique_lock<std::mutex> lock, std::initializer_list<Notice> notices) const;

    const std::thread::id m_oMainThread = std::this_thread::get_id();
    std::function<void(int)> m_oWaitCover;

    // Guards everything below; never held while sending, connecting or reading.
    mutable std::mutex m_oLock;
    std::condition_variable m_oClosed;
    FrameHandler m_oFrameHandler;
    std::string m_oStrHost;
    int m_iPort = 0;
    LinkRef m_pLink;
    bool m_bConnecting = false;
    /// Since the server was last heard.
    int m_iAttempts = 0;
    std::chrono::milliseconds m_oPause{500};
    /// Each attempt to get connected has a number; closing begins a new one, and whoever has an old one gives up.
    int m_iSeries = 0;

    // Held by a reader while it hands on a payload.
    std::mutex m_oHandOnLock;
    // Frames go out one at a time.
    std::mutex m_oSendLock;
};

/// Sends an envelope to the game server, and covers the screen until its answer comes where that is asked for.
bool msgSendEx(const args& envelope, bool showWait);
