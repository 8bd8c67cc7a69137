/*
 * Serves clients on the loopback with threads: one accepts, and one for each client reads frames
 * of a four-byte length and a payload. A request that parses is kept, and answered if the test has
 * set an answer for its message. m_oLock guards the lists, the answers and the stop flag;
 * m_oArrived wakes those who wait for clients or requests.
 */
#include "tests/ScriptedServer.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <stdexcept>

#include "base/Bytes.h"
#include "protocol/VLProtocol.pb.h"
#include "sandbox/envelopes/Loopback.h"

// Shared by the list, the reading thread and a push under way. The socket closes when the last of
// them lets go.
struct ScriptedServer::Client {
    explicit Client(int socket) : m_iSocket(socket) {}
    ~Client() { ::close(m_iSocket); }
    /// Neither side has hung up.
    bool isThere() const {
        char next = 0;
        // Peeking leaves the byte to the reading thread. A count of 0 means the other side hung
        // up; EAGAIN means the line is open but quiet.
        const ssize_t count = ::recv(m_iSocket, &next, 1, MSG_PEEK | MSG_DONTWAIT);
        return count > 0 || (count < 0 && errno == EAGAIN);
    }
    const int m_iSocket;
    // Keeps an answer and a push from mixing their bytes on one socket.
    std::mutex m_oSendLock;
};

namespace {

bool readAll(int socket, char* bytes, size_t count) {
    while (count > 0) {
        // A stream may deliver four bytes as one and three, so this goes on until the count is
        // reached.
        const ssize_t read = ::recv(socket, bytes, count, 0);
        if (read <= 0) return false;
        bytes += read;
        count -= static_cast<size_t>(read);
    }
    return true;
}

}  // namespace

// The port is declared before the socket, so it is initialized before listenOnLoopback() gets it.
// The thread starts once all members exist.
ScriptedServer::ScriptedServer() : m_iSocket(listenOnLoopback(m_iPort)) {
    m_oAcceptor = std::thread([this] { accept(); });
}

ScriptedServer::~ScriptedServer() {
    {
        const std::lock_guard lock(m_oLock);
        // Set before the shutdown wakes the acceptor, which then closes a late client instead of
        // keeping it.
        m_bStopping = true;
    }
    ::shutdown(m_iSocket, SHUT_RDWR);
    // After this join no client or thread is added, so drop() reaches all clients and the loop
    // needs no lock. Holding the lock here would block the threads that are to end.
    m_oAcceptor.join();
    drop();
    for (std::thread& thread : m_vecThreads) thread.join();
    ::close(m_iSocket);
}

void ScriptedServer::accept() {
    while (true) {
        const int socket = ::accept4(m_iSocket, nullptr, nullptr, SOCK_CLOEXEC);
        const std::lock_guard lock(m_oLock);
        if (m_bStopping || socket < 0) {
            if (socket >= 0) ::close(socket);
            return;
        }
        const int on = 1;
        ::setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof(on));
        const auto client = std::make_shared<Client>(socket);
        m_vecClients.push_back(client);
        m_oArrived.notify_all();
        m_vecThreads.emplace_back([this, client] { serve(client); });
    }
}

void ScriptedServer::serve(const std::shared_ptr<Client>& client) {
    std::array<uint8_t, 4> head{};
    while (readAll(client->m_iSocket, reinterpret_cast<char*>(head.data()), head.size())) {
        std::string payload(bytes2uint(head), '\0');
        if (!readAll(client->m_iSocket, payload.data(), payload.size())) break;
        handle(*client, payload);
    }
    const std::lock_guard lock(m_oLock);
    // Only the list forgets the client here; others may still hold it.
    std::erase(m_vecClients, client);
}

void ScriptedServer::handle(Client& client, std::string_view payload) {
    args request;
    if (!request.ParseFromArray(payload.data(), static_cast<int>(payload.size()))) return;
    const auto* payloadField = findPayload(request);
    const std::string message = payloadField != nullptr ? payloadField->name() : std::string();
    Answer answer;
    {
        const std::lock_guard lock(m_oLock);
        m_vecRequests.push_back(request);
        // The answer is copied and called after the lock is released, so it may itself use the
        // server, for instance getRequests().
        if (const auto found = m_mapAnswers.find(message); found != m_mapAnswers.end()) answer = found->second;
        m_oArrived.notify_all();
    }
    if (!answer) return;
    for (const args& reply : answer(request)) send(client, toFrame(reply));
}

void ScriptedServer::send(Client& client, const std::string& bytes) const {
    const std::lock_guard lock(client.m_oSendLock);
    for (size_t sent = 0; sent < bytes.size();) {
        // MSG_NOSIGNAL turns a broken connection into an error, where SIGPIPE would end the
        // program.
        const ssize_t count = ::send(client.m_iSocket, bytes.data() + sent, bytes.size() - sent, MSG_NOSIGNAL);
        if (count <= 0) return;
        sent += static_cast<size_t>(count);
    }
}

void ScriptedServer::answer(const std::string& message, Answer answer) {
    const std::lock_guard lock(m_oLock);
    m_mapAnswers[message] = std::move(answer);
}

void ScriptedServer::push(const std::vector<args>& messages) {
    std::string bytes;
    for (const args& message : messages) bytes += toFrame(message);
    pushBytes(bytes);
}

void ScriptedServer::pushBytes(const std::string& bytes) {
    // Takes the lock itself, so it must come before the lock below.
    waitForClient();
    std::vector<std::shared_ptr<Client>> clients;
    {
        const std::lock_guard lock(m_oLock);
        // Sending from a copy of the list keeps a slow client from holding up the server.
        clients = m_vecClients;
    }
    for (const auto& client : clients) send(*client, bytes);
}

void ScriptedServer::drop() {
    const std::lock_guard lock(m_oLock);
    // Shutdown, not close: it wakes the reading thread, which then takes its client off the list.
    for (const auto& client : m_vecClients) ::shutdown(client->m_iSocket, SHUT_RDWR);
}

std::vector<args> ScriptedServer::getRequests() const {
    const std::lock_guard lock(m_oLock);
    return m_vecRequests;
}

bool ScriptedServer::waitForClient(double seconds) const {
    std::unique_lock lock(m_oLock);
    return m_oArrived.wait_for(lock, std::chrono::duration<double>(seconds), [this] {
        // A client that hung up may still be listed for a moment, so each is asked.
        return std::any_of(m_vecClients.begin(), m_vecClients.end(),
                           [](const auto& client) { return client->isThere(); });
    });
}

bool ScriptedServer::waitForRequests(size_t count, double seconds) const {
    std::unique_lock lock(m_oLock);
    // Counts from the server's start: after three requests, waiting for three returns at once.
    return m_oArrived.wait_for(lock, std::chrono::duration<double>(seconds),
                               [this, count] { return m_vecRequests.size() >= count; });
}
