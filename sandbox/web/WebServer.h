#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <thread>

namespace httplib {
class Server;
}

/// Gives out the files of a folder on this machine, and can hang up as networks do.
class WebServer {
public:
    /// Port 0 takes any that is free.
    explicit WebServer(const std::string& folder, int port = 0);
    ~WebServer();
    WebServer(const WebServer&) = delete;
    WebServer& operator=(const WebServer&) = delete;

    /// Ends in "/".
    std::string getAddress() const { return "http://127.0.0.1:" + std::to_string(m_iPort) + "/"; }
    /// Hangs up after so many bytes of a file.
    void breakAfter(size_t bytes) { m_iLongest = bytes; }
    void heal() { m_iLongest = std::string::npos; }
    int getRequestCount() const { return m_iRequests; }

private:
    std::atomic<size_t> m_iLongest{std::string::npos};
    std::atomic<int> m_iRequests{0};
    std::unique_ptr<httplib::Server> m_pServer;
    int m_iPort = 0;
    std::thread m_oThread;
};
