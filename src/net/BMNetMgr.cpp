/*
 * Keeps one TCP connection alive from a detached thread, and sends length-prefixed frames over it
 * on the caller's thread. setServerIpAndPort() starts run(), which goes round connect(), receive()
 * and lose() until its series number is outdated or the attempts are used up. Closing raises that
 * number under m_oLock and shuts the sockets down, so that a blocked read returns and the thread
 * sees that it is no longer wanted. Events go through the notification queue, while payloads go
 * straight to the frame handler on the reading thread.
 */
#include "net/BMNetMgr.h"

#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <thread>
#include <vector>

#include "base/BMLog.h"
#include "base/Bytes.h"
#include "base/NodeId.h"
#include "net/BMNotiQue.h"
#include "net/FrameHandler.h"
#include "net/FrameReader.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int kMaxTimes = 5;
constexpr size_t kReadSize = size_t{64} * 1024;

/// A server that never answers is given up before the system would.
constexpr int kLongestConnect = 5;
/// A name that is being looked up can't be called off.
constexpr std::chrono::seconds kLongestEnd{1};

/// Connecting keeps to it as well. 0 waits without end.
void setLongestSend(int socket, int seconds) {
    const timeval longest{.tv_sec = seconds, .tv_usec = 0};
    ::setsockopt(socket, SOL_SOCKET, SO_SNDTIMEO, &longest, sizeof(longest));
}

/// Why a call came to nothing: there was no way out at all.
bool isOffline(int fault) {
    return fault == ENETUNREACH || fault == ENETDOWN || fault == EAFNOSUPPORT;
}

struct FreeAddresses {
    void operator()(addrinfo* addresses) const { freeaddrinfo(addresses); }
};

}  // namespace

BMNetMgr& BMNetMgr::sharedInstance() {
    // Never destroyed, because detached threads may still use its locks while the program exits.
    static auto* manager = new BMNetMgr;
    return *manager;
}

BMNetMgr::BMNetMgr() : m_oFrameHandler(handleByteArray) {}

BMNetMgr::Link::~Link() {
    ::close(m_iSocket);
}
void BMNetMgr::Link::shutDown() const {
    ::shutdown(m_iSocket, SHUT_RDWR);
}

void BMNetMgr::setFrameHandler(FrameHandler handler) {
    const std::lock_guard lock(m_oLock);
    m_oFrameHandler = std::move(handler);
}

bool BMNetMgr::getIsConnected() const {
    const std::lock_guard lock(m_oLock);
    return m_pLink != nullptr;
}

void BMNetMgr::setPause(std::chrono::milliseconds pause) {
    const std::lock_guard lock(m_oLock);
    m_oPause = pause;
}

bool BMNetMgr::isConnecting() const {
    const std::lock_guard lock(m_oLock);
    return m_bConnecting;
}

int BMNetMgr::getSeries() const {
    const std::lock_guard lock(m_oLock);
    return m_iSeries;
}

void BMNetMgr::setResting(bool rests) {
    const std::lock_guard lock(m_oLock);
    m_bResting = rests;
    // connect() may be waiting for the rest to end; without this it would sleep on.
    m_oChanged.notify_all();
}

void BMNetMgr::giveUpSilent(size_t signsOfLife) {
    const std::lock_guard lock(m_oLock);
    // The caller passes a count that it read earlier. Bytes received since then, or a new
    // connection, have raised it, and then the link is left alone.
    if (m_pLink == nullptr || m_iSignsOfLife != signsOfLife) return;
    LOG_WARN("The server has fallen silent");
    // The reader finds the connection broken and opens another.
    m_pLink->shutDown();
}

void BMNetMgr::queue(std::initializer_list<Notice> notices) {
    // Often runs with m_oLock held, so the queue's lock is taken inside that one; code that holds
    // the queue's lock must not ask for m_oLock.
    for (const Notice notice : notices) BMNotiQue::sharedInstance().postNotification(notice);
}

void BMNetMgr::setServerIpAndPort(const std::string& host, int port) {
    if (host.empty() || port <= 0) {
        LOG_ERROR("Invalid args(%s:%d)", host, port);
        closeConn();
        return queue({"event_netbroken_relogin"});
    }
    {
        const std::lock_guard lock(m_oLock);
        if ((m_pLink != nullptr || m_bConnecting) && m_oStrHost == host && m_iPort == port) {
            LOG_WARN("Connection has already established!");
            return;
        }
    }
    // Takes m_oLock itself, which is why the check above has to release it first: the mutex isn't
    // recursive.
    closeConn();
    const std::lock_guard lock(m_oLock);
    m_oStrHost = host;
    m_iPort = port;
    m_iAttempts = 0;
    m_bConnecting = true;
    // Counted before the thread starts, so that end() can't miss one that hasn't run yet.
    ++m_iThreads;
    // The number is copied here, under the lock. Read later by the thread, it could already belong
    // to a newer connection.
    std::thread([this, series = m_iSeries] { run(series); }).detach();
}

void BMNetMgr::close() {
    // Outdates the thread at work: connect() compares its own number with this one each time it
    // has the lock again.
    ++m_iSeries;
    m_bConnecting = false;
    // The thread wakes up and lets go; only then is the descriptor free for others.
    for (LinkRef* link : {&m_pLink, &m_pOpening}) {
        if (*link != nullptr) (*link)->shutDown();
        *link = nullptr;
    }
    m_oChanged.notify_all();
}

void BMNetMgr::closeConn() {
    post("event_stop_auto_requester");
    {
        const std::lock_guard lock(m_oLock);
        close();
    }
    // A payload that is being handed on is queued now, and not after its session has ended.
    const std::lock_guard handedOn(m_oHandOnLock);
}

bool BMNetMgr::end() {
    closeConn();
    std::unique_lock lock(m_oLock);
    // False when a thread is still busy after that time, for instance in a name lookup, which a
    // shutdown can't interrupt.
    return m_oChanged.wait_for(lock, kLongestEnd, [this] { return m_iThreads == 0; });
}

void BMNetMgr::run(int series) {
    for (std::optional<int> next = series; next;) {
        const LinkRef link = connect(*next);
        if (link == nullptr) break;
        receive(link);
        // A lost connection yields the number for the next round; one that was closed on purpose
        // yields none, and the thread ends.
        next = lose(link);
    }
    const std::lock_guard lock(m_oLock);
    --m_iThreads;
    m_oChanged.notify_all();
}

BMNetMgr::LinkRef BMNetMgr::connect(int series) {
    // Reads m_iSeries, so it may only be called with the lock held; the waits below hold it
    // whenever they call this.
    const auto isOver = [this, series] { return m_iSeries != series; };
    std::unique_lock lock(m_oLock);
    // Zero for a fresh start. After a connection that brought no payload the count is still above
    // zero, so the next attempt is delayed. With the default of 500 ms, five counted failures are
    // preceded by waits of 0, 500, 1000, 1500 and 2000 ms.
    std::chrono::milliseconds pause = m_oPause * m_iAttempts;
    while (m_iAttempts < kMaxTimes) {
        // Closing ends this wait early, since close() notifies after raising the series.
        m_oChanged.wait_for(lock, pause, isOver);
        m_oChanged.wait(lock, [&] { return isOver() || !m_bResting; });
        if (isOver()) return nullptr;
        const std::string host = m_oStrHost;
        const int port = m_iPort;
        // Lookup and connect can block for seconds; other threads must be able to close or query
        // meanwhile. Host and port were copied for that reason.
        lock.unlock();
        const Attempt attempt = doConnect(host, port, series);
        lock.lock();
        if (isOver()) return nullptr;
        m_pOpening = nullptr;
        // Without a network the attempt isn't counted, so the loop goes on until there is one or
        // the series is over.
        if (attempt.hasNetwork) ++m_iAttempts;
        if (attempt.link != nullptr) {
            m_pLink = attempt.link;
            m_bConnecting = false;
            // A new connection counts as a sign of life, so a count taken before it can't make
            // giveUpSilent() break it.
            ++m_iSignsOfLife;
            // Nobody answers what was asked since, before the login.
            queue({"event_stop_auto_requester", "event_re_login"});
            return attempt.link;
        }
        LOG_WARN("Failed to connect to server(times = %d)", m_iAttempts);
        // At least one full pause, even when no attempt has counted yet; otherwise the loop would
        // spin while offline.
        pause = m_oPause * std::max(m_iAttempts, 1);
    }
    LOG_ERROR("Failed to connect to the server too often");
    // Clears m_bConnecting too, so that setServerIpAndPort() with the same address starts anew
    // instead of returning early.
    close();
    queue({"event_stop_auto_requester", "event_netbroken_relogin"});
    return nullptr;
}

BMNetMgr::Attempt BMNetMgr::doConnect(const std::string& host, int port, int series) {
    LOG_DEBUG("ServerIp: %s, ServerPort: %d", host, port);
    addrinfo hints{};
    hints.ai_socktype = SOCK_STREAM;
    addrinfo* found = nullptr;
    const int fault = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &hints, &found);
    // A lookup that fails for the time being is taken for a missing network; other lookup faults
    // count as attempts.
    if (fault != 0) return {.hasNetwork = fault != EAI_AGAIN};
    const std::unique_ptr<addrinfo, FreeAddresses> addresses(found);
    // Becomes true as soon as one address fails for a reason other than a missing way out, and
    // stays so for the rest.
    bool hasNetwork = false;
    for (const addrinfo* address = found; address != nullptr; address = address->ai_next) {
        const int socket = ::socket(address->ai_family, address->ai_socktype | SOCK_CLOEXEC, address->ai_protocol);
        if (socket < 0) {
            hasNetwork = hasNetwork || !isOffline(errno);
            continue;
        }
        // From here the link owns the descriptor, so each way out of the loop closes it once the
        // last reference is gone.
        auto link = std::make_shared<Link>(socket);
        {
            const std::lock_guard lock(m_oLock);
            // Checked under the same lock that publishes the link: whoever closes has either
            // raised the series before this, or finds the socket in m_pOpening and shuts it down.
            if (m_iSeries != series) return {};
            m_pOpening = link;
        }
        setLongestSend(socket, kLongestConnect);
        if (::connect(socket, address->ai_addr, address->ai_addrlen) != 0) {
            hasNetwork = hasNetwork || !isOffline(errno);
            continue;
        }
        // The limit was meant for connecting; left in place, it would also cut off slow sends.
        setLongestSend(socket, 0);
        // Requests are small and wait for their answer: none is held back to fill a packet.
        const int on = 1;
        ::setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof(on));
        return {link};
    }
    return {.hasNetwork = hasNetwork};
}

std::optional<int> BMNetMgr::lose(const LinkRef& link) {
    const std::lock_guard lock(m_oLock);
    // A sender may still hold this link; its next send fails instead of writing to a connection
    // that nobody reads.
    link->shutDown();
    // Somebody has closed or replaced it already and raised the series, so this thread has nothing
    // to reopen.
    if (m_pLink != link) return std::nullopt;
    LOG_WARN("Connection broken!");
    m_pLink = nullptr;
    m_bConnecting = true;
    queue({"event_stop_auto_requester"});
    return ++m_iSeries;
}

bool BMNetMgr::takeFrame(const LinkRef& link) {
    const std::lock_guard lock(m_oLock);
    if (m_pLink != link) return false;
    // Reset by a payload and not by the connect itself, so a server that accepts and hangs up five
    // times in a row still uses up the attempts.
    m_iAttempts = 0;
    return true;
}

void BMNetMgr::receive(const LinkRef& link) {
    FrameHandler handler;
    {
        const std::lock_guard lock(m_oLock);
        // Copied once for each connection: a handler set later takes effect with the next one.
        handler = m_oFrameHandler;
    }
    const auto isCurrent = [this, &link] {
        const std::lock_guard lock(m_oLock);
        return m_pLink == link;
    };
    FrameReader frames([&](std::string_view payload) {
        // Held until the handler returns, which lets closeConn() wait for it. The link is checked
        // again inside, because one read can bring several payloads and the connection may be
        // closed between them.
        const std::lock_guard handOn(m_oHandOnLock);
        if (takeFrame(link)) handler(payload);
    });
    std::vector<char> buffer(kReadSize);
    while (isCurrent()) {
        const ssize_t count = ::recv(link->m_iSocket, buffer.data(), buffer.size(), 0);
        if (count < 0 && errno == EINTR) continue;
        // 0 means that the server hung up or that the socket was shut down here; both lead to
        // lose().
        if (count <= 0) break;
        ++m_iSignsOfLife;
        if (!frames.read({buffer.data(), static_cast<size_t>(count)})) break;
    }
}

bool BMNetMgr::msgSend(std::string_view payload) {
    LinkRef link;
    bool isComingBack = false;
    {
        const std::lock_guard lock(m_oLock);
        if (m_oStrHost.empty()) {
            LOG_ERROR("The connection isn't set up");
            return false;
        }
        // This reference keeps the descriptor open during the send, even if the connection is
        // closed meanwhile; its number can't be reused for another socket.
        link = m_pLink;
        isComingBack = m_bConnecting;
    }
    if (link == nullptr) {
        LOG_WARN("Failed to send msg since connection is broken!");
        if (!isComingBack) post("event_toast_conn_broken");
        return false;
    }
    // The length counts the payload alone, without the prefix.
    const auto length = uint2bytes(static_cast<uint32_t>(payload.size()));
    std::string frame(length.begin(), length.end());
    frame += payload;
    // Held over the whole loop: a frame may need several sends, and another one in between would
    // garble both.
    const std::lock_guard lock(m_oSendLock);
    for (size_t sent = 0; sent < frame.size();) {
        // May take only a part of the rest. MSG_NOSIGNAL turns a broken connection into an error
        // instead of a SIGPIPE, which would end the process by default.
        const ssize_t count = ::send(link->m_iSocket, frame.data() + sent, frame.size() - sent, MSG_NOSIGNAL);
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) {
            LOG_ERROR("Failed to send msg(::send() returns %d)", count);
            // The server can make nothing of half a frame: the reader finds the connection broken and opens another.
            link->shutDown();
            return false;
        }
        sent += static_cast<size_t>(count);
    }
    return true;
}

bool BMNetMgr::msgSend(std::string_view payload, int messageId, bool showWait) {
    const bool isSent = msgSend(payload);
    // Where one can't be sent but the connection comes back by itself, the player sees that he has to wait.
    const bool comesBack = getIsConnected() || isConnecting();
    if (showWait && (isSent || comesBack) && m_oWaitCover) m_oWaitCover(messageId);
    return isSent;
}

bool msgSendEx(const args& envelope, bool showWait) {
    std::string payload;
    if (!envelope.SerializeToString(&payload)) {
        LOG_ERROR("Failed to serialize msg data!");
        return false;
    }
    // The cover is given the id combined from both keys, as dispatch() combines them when it
    // removes the layer.
    return BMNetMgr::sharedInstance().msgSend(payload, combine(envelope.servicekey(), envelope.eventkey()), showWait);
}
