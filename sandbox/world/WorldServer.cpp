/*
 * Serves a World over loopback TCP from a single thread, driven by step(). Each step reads the
 * clients' bytes, cuts them into frames, passes each request to the world or to a fault set for
 * its message, sends what is due, and hangs up on clients marked as gone. A client ends in three
 * stages: isGone stops his requests from counting, isTold means our side is shut, and hasNoticed
 * means his end has come and the socket can be closed.
 */
#include "sandbox/world/WorldServer.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <array>

#include "sandbox/envelopes/Loopback.h"
#include "sandbox/world/World.h"

namespace {

// When this many are kept, the older half goes before the next is added: 1000 become 500, then
// 501. m_iHeard goes on counting all of them.
constexpr size_t kRequestsKept = 1000;

// The request must have a payload. handle() has checked that before it calls a replacement.
args makeReply(const args& request, int status) {
    const auto* field = findPayload(request);
    args reply;
    reply.set_servicekey(request.servicekey());
    reply.set_eventkey(request.eventkey());
    google::protobuf::Message& payload = *reply.GetReflection()->MutableMessage(&reply, field);
    payload.GetReflection()->SetInt32(&payload, payload.GetDescriptor()->FindFieldByName("operateStatus"), status);
    return reply;
}

}  // namespace

// m_iPort is declared before m_iSocket, so it already has its value when listenOnLoopback gets it.
WorldServer::WorldServer(World& world, int port)
    : m_rWorld(world), m_iPort(port), m_iSocket(listenOnLoopback(m_iPort)) {}

WorldServer::~WorldServer() {
    for (const auto& client : m_vecClients) ::close(client->socket);
    ::close(m_iSocket);
}

void WorldServer::step(int millisToWait) {
    // Entry 0 is the listening socket, and entry i belongs to client i - 1. That holds through the
    // loop, because clients are removed only at the end of the step.
    std::vector<pollfd> sockets = {{m_iSocket, POLLIN, 0}};
    for (const auto& client : m_vecClients) sockets.push_back({client->socket, POLLIN, 0});
    if (::poll(sockets.data(), sockets.size(), millisToWait) > 0) {
        for (size_t i = 1; i < sockets.size(); ++i) {
            // Any event counts, not just POLLIN: a hangup or an error must reach read() as well,
            // where recv shows it.
            if (sockets[i].revents != 0) read(*m_vecClients[i - 1]);
        }
        if (sockets[0].revents != 0) accept();
    }
    // Comes before the hanging up, so a client whose connection fails while being told is dealt
    // with in the same step.
    tellWhatIsDue();
    for (const auto& client : m_vecClients) {
        if (client->isGone && !client->isTold) hangUp(*client);
    }
    // read() sets hasNoticed together with isGone, so hangUp() has already run for such a client,
    // and m_pPlayer doesn't point to him any more when he is destroyed.
    std::erase_if(m_vecClients, [](const std::unique_ptr<Client>& client) {
        if (client->hasNoticed) ::close(client->socket);
        return client->hasNoticed;
    });
}

/// What was sent before still arrives: the socket is kept until the client lets go too.
void WorldServer::hangUp(Client& client) {
    // Late answers go to whoever plays when they fall due. They are cleared here, or the next
    // player would hear those of the last.
    if (&client == m_pPlayer) {
        m_pPlayer = nullptr;
        m_vecLate.clear();
        m_rWorld.leave();
    }
    ::shutdown(client.socket, SHUT_WR);
    client.isTold = true;
}

bool WorldServer::haveAllNoticed() const {
    // A client who is gone stays in the list until he notices, so it is enough that no such client
    // is left. Only further steps can change the result.
    return std::ranges::none_of(m_vecClients, [](const auto& client) { return client->isGone; });
}

void WorldServer::accept() {
    // Takes one connection a step; others stay queued, and the next poll reports them.
    const int socket = ::accept4(m_iSocket, nullptr, nullptr, SOCK_CLOEXEC);
    if (socket < 0) return;
    const int on = 1;
    ::setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &on, sizeof(on));
    auto client = std::make_unique<Client>(socket);
    // The reader keeps a plain pointer to its client. The client lives on the heap, so the pointer
    // holds when the vector grows, and the reader dies with him.
    client->frames = std::make_unique<FrameReader>(
        [this, client = client.get()](std::string_view payload) { handle(*client, payload); });
    m_vecClients.push_back(std::move(client));
    // Requests that came along with the connection are answered in this same step.
    read(*m_vecClients.back());
}

void WorldServer::read(Client& client) {
    std::array<char, 65536> buffer{};
    // Reads until nothing is left to read. Bytes of a client who is gone are still taken and
    // thrown away, because only behind them can his end of the connection be seen.
    while (!client.hasNoticed) {
        const ssize_t count = ::recv(client.socket, buffer.data(), buffer.size(), MSG_DONTWAIT);
        if (count < 0 && (errno == EAGAIN || errno == EINTR)) return;
        if (count <= 0) {
            client.isGone = true;
            client.hasNoticed = true;
        } else if (!client.isGone && !client.frames->read({buffer.data(), static_cast<size_t>(count)})) {
            client.isGone = true;
        }
    }
}

void WorldServer::handle(Client& client, std::string_view payload) {
    args request;
    // One read may bring several frames. Once an earlier one has ended the connection, the rest
    // are ignored.
    if (client.isGone || !request.ParseFromArray(payload.data(), static_cast<int>(payload.size()))) return;
    const auto* field = findPayload(request);
    if (field == nullptr) return;
    ++m_iHeard;
    if (m_vecRequests.size() == kRequestsKept)
        m_vecRequests.erase(m_vecRequests.begin(), m_vecRequests.begin() + kRequestsKept / 2);
    m_vecRequests.push_back(request);
    // The request is counted and kept before its fault is looked up, so lost ones show up in
    // getRequests() too.
    const auto found = m_mapFaults.find(field->name());
    const Fault fault = found != m_mapFaults.end() ? found->second : Fault();
    if (fault.isLost) return;
    const std::vector<args> replies =
        fault.replacement ? std::vector{fault.replacement(request)} : m_rWorld.answer(request);
    // By now the world has done what was asked; only the answer is withheld.
    if (fault.breaks) {
        client.isGone = true;
        return;
    }
    // Whoever logs in is the one who plays.
    if (request.has_logintocp() || request.has_createrole()) m_pPlayer = &client;
    for (const args& reply : replies) {
        if (fault.delay > 0) {
            m_vecLate.push_back({m_rWorld.now() + fault.delay, reply});
        } else {
            send(client, reply);
        }
    }
}

void WorldServer::tellWhatIsDue() {
    // The world moves on even while nobody plays; what it has to say is then dropped.
    const std::vector<args> pushes = m_rWorld.pass();
    if (m_pPlayer == nullptr) return;
    // Moves what is due to the back and keeps the order within both parts. An answer delayed by
    // 500 at time 10000 is due from 10500 on.
    const auto due = std::stable_partition(m_vecLate.begin(), m_vecLate.end(),
                                           [now = m_rWorld.now()](const Late& late) { return late.time > now; });
    for (auto late = due; late != m_vecLate.end(); ++late) send(*m_pPlayer, late->message);
    m_vecLate.erase(due, m_vecLate.end());
    for (const args& push : pushes) send(*m_pPlayer, push);
}

void WorldServer::send(Client& client, const args& message) {
    const std::string bytes = toFrame(message);
    // The socket may take only part of the bytes, so the loop sends the rest. MSG_NOSIGNAL turns a
    // broken connection into an error, where a signal would end the process.
    for (size_t sent = 0; sent < bytes.size();) {
        const ssize_t count = ::send(client.socket, bytes.data() + sent, bytes.size() - sent, MSG_NOSIGNAL);
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) {
            client.isGone = true;
            return;
        }
        sent += static_cast<size_t>(count);
    }
    ++m_iSent;
}

void WorldServer::drop() {
    for (const auto& client : m_vecClients) client->isGone = true;
    step();
}

void WorldServer::replace(const std::string& message, std::function<args(const args&)> answer) {
    // Takes the place of any earlier fault of that message, as the other setters do: faults don't
    // add up.
    m_mapFaults[message] = {.replacement = std::move(answer)};
}

void WorldServer::refuse(const std::string& message, int status) {
    replace(message, [status](const args& request) { return makeReply(request, status); });
}

void WorldServer::delay(const std::string& message, int64_t millis) {
    m_mapFaults[message] = {.delay = millis};
}

void WorldServer::lose(const std::string& message) {
    m_mapFaults[message] = {.isLost = true};
}

void WorldServer::hangUpAfter(const std::string& message) {
    m_mapFaults[message] = {.breaks = true};
}
