/*
 * Serves HTTP on the loopback address, either files or the answers of a form handler. Each
 * constructor sets its route before it calls listen, which binds at once, so the port is known
 * when the constructor returns, and then serves on a thread of its own. The counter and the byte
 * limit are atomic, since the server's threads and the owner share them.
 */
#include "sandbox/web/WebServer.h"

#include <httplib.h>

#include <filesystem>
#include <fstream>
#include <stdexcept>

namespace {

std::shared_ptr<const std::string> readFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file || path.string().find("..") != std::string::npos) return nullptr;
    return std::make_shared<std::string>(std::istreambuf_iterator<char>(file), std::istreambuf_iterator<char>());
}

}  // namespace

WebServer::WebServer(const std::string& folder, int port) : m_pServer(std::make_unique<httplib::Server>()) {
    m_pServer->Get("/(.+)", [this, folder](const httplib::Request& request, httplib::Response& response) {
        ++m_iRequests;
        const auto content = readFile(folder + "/" + request.matches[1].str());
        if (content == nullptr) {
            response.status = 404;
            return;
        }
        // Runs after the handler has returned, so it holds the content itself. The limit is read
        // once and stays the same for the whole response.
        const auto write = [content, longest = m_iLongest.load()](size_t offset, size_t length,
                                                                  httplib::DataSink& sink) {
            // The full size has been announced already: of 5,000 bytes with a limit of 1,000 the
            // client gets 1,000, then false breaks off the connection.
            if (offset >= longest) return false;
            return sink.write(content->data() + offset, std::min(length, longest - offset));
        };
        response.set_content_provider(content->size(), "application/octet-stream", write);
    });
    listen(port);
}

WebServer::WebServer(const FormHandler& handler, int port) : m_pServer(std::make_unique<httplib::Server>()) {
    m_pServer->Post("/(.+)", [this, handler](const httplib::Request& request, httplib::Response& response) {
        ++m_iRequests;
        const WebForm form(request.params.begin(), request.params.end());
        response.set_content(handler(request.matches[1].str(), form), "application/json");
    });
    listen(port);
}

void WebServer::listen(int port) {
    if (port == 0) {
        m_iPort = m_pServer->bind_to_any_port("127.0.0.1");
    } else if (m_pServer->bind_to_port("127.0.0.1", port)) {
        m_iPort = port;
    }
    // Thrown before the thread starts, so none is left to join.
    if (m_iPort <= 0) throw std::runtime_error("Can't listen on port " + std::to_string(port));
    m_oThread = std::thread([this] { m_pServer->listen_after_bind(); });
}

WebServer::~WebServer() {
    // One that has yet to start listening would miss the call.
    while (!m_pServer->is_running()) std::this_thread::yield();
    m_pServer->stop();
    m_oThread.join();
}
