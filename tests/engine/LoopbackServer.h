#pragma once

#include <atomic>
#include <map>
#include <memory>
#include <string>
#include <thread>

namespace httplib {
class Server;
}

/// An HTTP server on this machine that says what it was told to say.
class LoopbackServer {
public:
    struct Answer {
        std::string body;
        int status = 200;
        /// After so many bytes nothing more comes.
        size_t silentAfter = std::string::npos;
        /// Whether it hangs up then.
        bool hangsUp = false;
        /// What it claims the body to be long, when that isn't true.
        size_t claimedSize = 0;
    };

    /// A path that isn't among the answers gives back what was posted to it.
    explicit LoopbackServer(std::map<std::string, Answer> answers = {});
    ~LoopbackServer();
    LoopbackServer(const LoopbackServer&) = delete;
    LoopbackServer& operator=(const LoopbackServer&) = delete;

    std::string at(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(m_iPort) + path; }
    int getRequests() const { return m_iRequests; }

private:
    std::map<std::string, Answer> m_mapAnswers;
    std::atomic<int> m_iRequests = 0;
    std::atomic<bool> m_bCloses = false;
    std::unique_ptr<httplib::Server> m_pServer;
    int m_iPort = 0;
    std::thread m_oThread;
};
