/*
 * Runs an HTTP server on a thread of its own and answers from a fixed table, or echoes the body
 * for a path the table lacks. An answer may stop partway, and then the connection is held open or
 * dropped. Requests are handled on the server's threads, so the counter and the closing flag are
 * atomic, while the table isn't changed after construction.
 */
#include "tests/engine/LoopbackServer.h"

#include <httplib.h>

LoopbackServer::LoopbackServer(std::map<std::string, Answer> answers)
    : m_mapAnswers(std::move(answers)), m_pServer(std::make_unique<httplib::Server>()) {
    const auto respond = [this](const httplib::Request& request, httplib::Response& response) {
        ++m_iRequests;
        const auto found = m_mapAnswers.find(request.path);
        if (found == m_mapAnswers.end()) return response.set_content(request.body, "text/plain");
        const Answer& answer = found->second;
        response.status = answer.status;
        if (answer.body.empty()) return response.set_content("", "text/plain");
        // Called after the handler has returned, so it refers to the answer in the table, which
        // lives as long as the server, and copies the offset values.
        const auto write = [this, &answer](size_t offset, size_t length, httplib::DataSink& sink) {
            // With 14 bytes and silence after 4, the first call sends 4. The next one comes with
            // offset 4 and goes on to the wait below.
            const size_t end = std::min(answer.body.size(), answer.silentAfter);
            if (offset < end) return sink.write(answer.body.data() + offset, std::min(length, end - offset));
            while (!answer.hangsUp && !m_bCloses && sink.is_writable()) {
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
            }
            return false;
        };
        // Claiming more than there is makes the client wait for bytes that don't come. A claim
        // below the true size changes nothing.
        response.set_content_provider(std::max(answer.body.size(), answer.claimedSize), "text/plain", write);
    };
    m_pServer->Get(".*", respond);
    m_pServer->Post(".*", respond);
    // The port is bound before the thread starts, so at() gives a usable address as soon as the
    // constructor is done.
    m_iPort = m_pServer->bind_to_any_port("127.0.0.1");
    m_oThread = std::thread([this] { m_pServer->listen_after_bind(); });
}

LoopbackServer::~LoopbackServer() {
    // Comes before stop(), since answers that have gone silent wait for this flag and would hold
    // up the join.
    m_bCloses = true;
    // One that has yet to start listening would miss the call.
    while (!m_pServer->is_running()) std::this_thread::yield();
    m_pServer->stop();
    m_oThread.join();
}
