#include "net/BMNetMgr.h"

#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <vector>

#include "base/BMLog.h"
#include "base/Bytes.h"
#include "base/NodeId.h"
#include "net/BMNotiQue.h"
#include "net/Dispatch.h"
#include "net/FrameReader.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int kMaxTimes = 5;
constexpr size_t kReadSize = size_t{64} * 1024;

/// A server that never answers must not hold the caller for minutes.
constexpr int kLongestConnect = 5;

/// Connecting keeps to it as well. 0 waits without end.
void setLongestSend(int socket, int seconds) {
    const timeval longest{.tv_sec = seconds, .tv_usec = 0};
    ::setsockopt(socket, SOL_SOCKET, SO_SNDTIMEO, &longest, sizeof(longest));
}

struct FreeAddresses {
    void operator()(addrinfo* addresses) const { freeaddrinfo(addresses); }
};

}  // namespace

BMNetMgr& BMNetMgr::sharedInstance() {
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

void BMNetMgr::notify(std::unique_lock<std::mutex> lock, std::initializer_list<Notice> notices) const {
    const bool isMainThread = std::this_thread::get_id() == m_oMainThread;
    if (isMainThread) lock.unlock();
    for (const Notice notice : notices) {
        if (isMainThread) {
            post(notice);
        } else {
            BMNotiQue::sharedInstance().postNotification(notice);
        }
    }
}

void BMNetMgr::setServerIpAndPort(const std::string& host, int port) {
    if (host.empty() || port <= 0) {
        LOG_ERROR("Invalid args(%s:%d)", host, port);
        return;
    }
    {
        const std::lock_guard lock(m_oLock);
        if (m_pLink != nullptr && m_oStrHost == host && m_iPort == port) {
            LOG_WARN("Connection has already established!");
            return;
        }
    }
    closeConn();
    int series = 0;
    {
        const std::lock_guard lock(m_oLock);
        m_oStrHost = host;
        m_iPort = port;
        m_iAttempts = 0;
        series = m_iSeries;
    }
    connect(series, false);
}

void BMNetMgr::end() {
    ++m_iSeries;
    m_bConnecting = false;
    // The reader wakes up and lets go; only then is the descriptor free for others.
    if (m_pLink != nullptr) m_pLink->shutDown();
    m_pLink = nullptr;
    m_oClosed.notify_all();
}

void BMNetMgr::closeConn() {
    post("event_stop_auto_requester");
    {
        const std::lock_guard lock(m_oLock);
        end();
    }
    // A payload that is being handed on is queued now, and not after its session has ended.
    const std::lock_guard handedOn(m_oHandOnLock);
}

BMNetMgr::LinkRef BMNetMgr::doConnect() const {
    std::string host;
    int port = 0;
    {
        const std::lock_guard lock(m_oLock);
        host = m_oStrHost;
        port = m_iPort;
    }
    LOG_DEBUG("ServerIp: %s, ServerPort: %d", host, port);
    addrinfo hints{};
    hints.ai_socktype = SOCK_STREAM;
    addrinfo* found = nullptr;
    if (getaddrinfo(host.c_str(), std::to_string(port).c_str(), &hints, &found) != 0) {
        LOG_WARN("Get host by name failed!");
        return nullptr;
    }
    const std::unique_ptr<addrinfo, FreeAddresses> addresses(found);
    for (const addrinfo* address = found; address != nullptr; address = address->ai_next) {
        const int socket = ::socket(address->ai_family, address->ai_socktype | SOCK_CLOEXEC, address->ai_protocol);
        if (socket < 0) continue;
        auto link = std::make_shared<Link>(socket);
        setLongestSend(socket, kLongestConnect);
        if (::connect(socket, address->ai_addr, address->ai_addrlen) != 0) continue;
        setLongestSend(socket, 0);
        // Requests are small and wait for their answer: none is held back to fill a packet.
        const int on = 1;
        ::setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof(on));
        LOG_DEBUG("Client connect ok! server ip: %s, server port: %d", host, port);
        return link;
    }
    LOG_WARN("Failed to connect to server!");
    return nullptr;
}

void BMNetMgr::connect(int series, bool isReconnect) {
    LOG_DEBUG("in_bIsReco = %s", isReconnect ? "true" : "false");
    const auto isOver = [this, series] { return m_iSeries != series; };
    std::unique_lock lock(m_oLock);
    while (m_iAttempts < kMaxTimes) {
        if (m_oClosed.wait_for(lock, m_oPause * m_iAttempts, isOver)) return;
        ++m_iAttempts;
        lock.unlock();
        const LinkRef link = doConnect();
        lock.lock();
        if (isOver()) return;
        if (link != nullptr) {
            m_pLink = link;
            m_bConnecting = false;
            std::thread([this, link] { receive(link); }).detach();
            if (isReconnect) notify(std::move(lock), {"event_re_login"});
            return;
        }
        LOG_WARN("Failed to connect to server(times = %d)", m_iAttempts);
    }
    LOG_ERROR("Failed to connect to server(times > maxTimes), exit immediately");
    end();
    notify(std::move(lock), {"event_stop_auto_requester", "event_netbroken_relogin"});
}

void BMNetMgr::reConnect(const LinkRef& lost) {
    std::unique_lock lock(m_oLock);
    const bool isCurrent = m_pLink == lost;
    if (isCurrent) {
        m_pLink = nullptr;
        m_bConnecting = true;
    }
    lost->shutDown();
    // Somebody closed it, or opened another one meanwhile.
    if (!isCurrent) {
        LOG_DEBUG("Reco is not allowed!");
        return;
    }
    const int series = ++m_iSeries;
    notify(std::move(lock), {"event_stop_auto_requester"});
    connect(series, true);
}

bool BMNetMgr::takeFrame(const LinkRef& link) {
    const std::lock_guard lock(m_oLock);
    if (m_pLink != link) return false;
    m_iAttempts = 0;
    return true;
}

void BMNetMgr::receive(const LinkRef& link) {
    FrameHandler handler;
    {
        const std::lock_guard lock(m_oLock);
        handler = m_oFrameHandler;
    }
    const auto isCurrent = [this, &link] {
        const std::lock_guard lock(m_oLock);
        return m_pLink == link;
    };
    FrameReader frames([&](std::string_view payload) {
        const std::lock_guard handOn(m_oHandOnLock);
        if (takeFrame(link)) handler(payload);
    });
    std::vector<char> buffer(kReadSize);
    while (isCurrent()) {
        const ssize_t count = ::recv(link->m_iSocket, buffer.data(), buffer.size(), 0);
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) break;
        if (!frames.read({buffer.data(), static_cast<size_t>(count)})) break;
    }
    LOG_WARN("Connection broken!");
    reConnect(link);
}

bool BMNetMgr::msgSend(std::string_view payload) {
    LinkRef link;
    bool isComingBack = false;
    {
        const std::lock_guard lock(m_oLock);
        if (m_oStrHost.empty()) {
            LOG_ERROR("!sm_bSetup");
            return false;
        }
        link = m_pLink;
        isComingBack = m_bConnecting;
    }
    if (link == nullptr) {
        LOG_WARN("Failed to send msg since connection is broken!");
        if (!isComingBack) post("event_toast_conn_broken");
        return false;
    }
    const auto length = uint2bytes(static_cast<uint32_t>(payload.size()));
    std::string frame(length.begin(), length.end());
    frame += payload;
    const std::lock_guard lock(m_oSendLock);
    for (size_t sent = 0; sent < frame.size();) {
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
    if (!msgSend(payload)) return false;
    if (showWait && m_oWaitCover) m_oWaitCover(messageId);
    return true;
}

bool msgSendEx(const args& envelope, bool showWait) {
    std::string payload;
    if (!envelope.SerializeToString(&payload)) {
        LOG_ERROR("Failed to serialize msg data!");
        return false;
    }
    return BMNetMgr::sharedInstance().msgSend(payload, combine(envelope.servicekey(), envelope.eventkey()), showWait);
}
