#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <functional>
#include <initializer_list>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "net/Notices.h"

class args;

/// The one connection to the chosen game server. It is opened by the login, opened again by itself when it is lost, and
/// closed for good by whoever ends the session.
///
/// A thread of its own opens it, reads it, and opens it again. Whatever happens there reaches the main thread through
/// the notification queue: "event_re_login" whenever a connection stands, "event_netbroken_relogin" when none could be
/// opened.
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

    /// Connects beside the main thread, with up to five attempts. Nothing changes when this connection stands already
    /// or is being opened. Without host or port it fails at once.
    void setServerIpAndPort(const std::string& host, int port);
    /// Closes for good: a connection under way is given up too, and nothing more is queued.
    void closeConn();
    /// Closes when the program ends, and gives the threads the time to end as well. Whether they did.
    bool end();
    /// No attempts are made while the program rests.
    void setResting(bool rests);

    bool getIsConnected() const;
    /// It is being opened, for the first time or again.
    bool isConnecting() const;
    /// Tells one connection from the next.
    int getSeries() const;

    /// How often the server was heard, whatever it said.
    size_t getSignsOfLife() const { return m_iSignsOfLife; }
    /// Where there was none since that count, the connection is dead, though nothing tells: another one is opened.
    void giveUpSilent(size_t signsOfLife);

    /// Sends one frame. False when the connection is broken, or breaks now. Only one that doesn't come back by itself
    /// is reported.
    bool msgSend(std::string_view payload);
    /// The same, and covers the screen until the answer comes, or until a connection that is away has come back.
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

    struct Attempt {
        LinkRef link;
        /// Without a network nobody can tell whether the server is there.
        bool hasNetwork = true;
    };

    BMNetMgr();

    // On the connection's own thread.

    void run(int series);
    /// Tries to connect until it works, or the series is over, or five attempts have brought nothing from the server:
    /// then there is no link. One that was accepted and then hung up on counts as well.
    LinkRef connect(int series);
    Attempt doConnect(const std::string& host, int port, int series);
    void receive(const LinkRef& link);
    /// Whether what the connection brings still counts. The server is there then.
    bool takeFrame(const LinkRef& link);
    /// Begins the next series, unless somebody closed the connection, or opened another one.
    std::optional<int> lose(const LinkRef& link);

    // With the lock held.

    /// There is no connection, and no attempt at one.
    void close();
    /// Queued before the lock is given back, so that whoever closes the connection can discard it.
    static void queue(std::initializer_list<Notice> notices);

    std::function<void(int)> m_oWaitCover;
    std::atomic<size_t> m_iSignsOfLife = 0;

    // Guards everything below; never held while sending, connecting or reading.
    mutable std::mutex m_oLock;
    std::condition_variable m_oChanged;
    FrameHandler m_oFrameHandler;
    std::string m_oStrHost;
    int m_iPort = 0;
    LinkRef m_pLink;
    /// Not connected yet.
    LinkRef m_pOpening;
    bool m_bConnecting = false;
    bool m_bResting = false;
    int m_iThreads = 0;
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
