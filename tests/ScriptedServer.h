#pragma once

#include <condition_variable>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

class args;

/// A game server that says what the test tells it to, and can misbehave as networks do.
class ScriptedServer {
public:
    ScriptedServer();
    ~ScriptedServer();
    ScriptedServer(const ScriptedServer&) = delete;
    ScriptedServer& operator=(const ScriptedServer&) = delete;

    int getPort() const { return m_iPort; }

    using Answer = std::function<std::vector<args>(const args& request)>;
    /// Answers this message. All others stay without an answer.
    void answer(const std::string& message, Answer answer);

    /// Sends to every client, in one piece. A client is connected a moment before the server knows it: waits for one.
    void push(const std::vector<args>& messages);
    void pushBytes(const std::string& bytes);

    /// Hangs up on every client.
    void drop();

    /// Whether a client is there, or came within the seconds.
    bool waitForClient(double seconds = 5) const;
    std::vector<args> getRequests() const;
    /// Whether that many requests came within the seconds.
    bool waitForRequests(size_t count, double seconds = 5) const;

private:
    struct Client;

    void accept();
    void serve(const std::shared_ptr<Client>& client);
    void handle(Client& client, std::string_view payload);
    void send(Client& client, const std::string& bytes) const;

    int m_iPort = 0;
    const int m_iSocket;

    mutable std::mutex m_oLock;
    mutable std::condition_variable m_oArrived;
    bool m_bStopping = false;
    std::map<std::string, Answer> m_mapAnswers;
    std::vector<std::shared_ptr<Client>> m_vecClients;
    std::vector<args> m_vecRequests;
    std::vector<std::thread> m_vecThreads;
    std::thread m_oAcceptor;
};
