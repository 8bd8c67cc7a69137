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

/// A game server for one machine. It answers each request from a text file, or from a function where the answer depends
/// on what was asked, and can misbehave as networks do.
class SandboxServer {
public:
    /// Answers come from the files in the folder. Port 0 takes any that is free.
    explicit SandboxServer(std::string folder, int port = 0);
    ~SandboxServer();
    SandboxServer(const SandboxServer&) = delete;
    SandboxServer& operator=(const SandboxServer&) = delete;

    int getPort() const { return m_iPort; }

    using Answer = std::function<std::vector<args>(const args& request)>;
    /// Answers this message in place of its file.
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

    const std::string m_oStrFolder;
    int m_iPort;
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
