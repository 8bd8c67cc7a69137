#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <thread>

namespace httplib {
class Server;
}

/// What was posted, by the names of its fields.
using WebForm = std::map<std::string, std::string>;
/// Answers the form that was posted to a path, on a thread of the server.
using FormHandler = std::function<std::string(const std::string& path, const WebForm& form)>;

/// Gives out the files of a folder on this machine, and can hang up as networks do.
class WebServer {
public:
    /// Port 0 takes any that is free.
    explicit WebServer(const std::string& folder, int port = 0);
    /// One that answers forms and has no files.
    explicit WebServer(const FormHandler& handler, int port = 0);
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
    void listen(int port);

    std::atomic<size_t> m_iLongest{std::string::npos};
    std::atomic<int> m_iRequests{0};
    std::unique_ptr<httplib::Server> m_pServer;
    int m_iPort = 0;
    std::thread m_oThread;
};
