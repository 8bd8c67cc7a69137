/*
 * Carries out each request on a thread of its own and brings the answer back to the main thread.
 * post files the request under a number in m_mapPending; its thread collects the body and leaves
 * that map alone, passing only number and response on to answer. Taking an entry out of the map is
 * what makes a request forgotten.
 */
#include "engine/io/HttpClient.h"

#include "engine/core/FramePool.h"
#include "engine/core/Log.h"
#include "engine/io/Transfer.h"

namespace {

constexpr float kConnectSeconds = 10;
constexpr float kTotalSeconds = 30;
constexpr size_t kLongestAnswer = size_t{64} << 20;

}  // namespace

HttpClient& http() {
    // Threads that still wait when the program ends are stopped.
    static HttpClient client;
    return client;
}

void HttpClient::post(HttpRequest request, const Handler& handler) {
    // Numbers are not used twice, so a late answer can't reach a newer request.
    const int64_t number = ++m_lLastNumber;
    Transfer transfer{.address = request.address,
                      .body = request.body,
                      .connectSeconds = kConnectSeconds,
                      .totalSeconds = kTotalSeconds};
    auto work = [this, number, transfer = std::move(transfer), tag = request.tag](const std::stop_token& stop) {
        HttpResponse response;
        const auto collect = [&response](std::string_view bytes, int64_t) {
            response.body += bytes;
            return response.body.size() <= kLongestAnswer;
        };
        const std::string failure = carryOut(transfer, collect, stop);
        if (stop.stop_requested()) return;
        response.isSuccess = failure.empty();
        if (!response.isSuccess) engineWarning("The request {} failed: {}", tag, failure);
        runOnMainThread(
            [this, number, response = std::move(response)]() mutable { answer(number, std::move(response)); });
    };
    m_mapPending[number] = {handler, handler.owner(), std::move(request), std::jthread(std::move(work))};
}

void HttpClient::answer(int64_t number, HttpResponse response) {
    // Taken out before the handler runs, so the handler may post, forget or clear. Without an
    // entry the request was forgotten.
    auto found = m_mapPending.extract(number);
    if (found.empty()) return;
    response.request = std::move(found.mapped().request);
    found.mapped().handler(response);
}

void HttpClient::forget(const Object* owner) {
    // Destroyed after the loop, because letting go of owners may run code that changes the map.
    // Each jthread is asked to stop and waited for then.
    std::vector<Pending> forgotten;
    for (auto request = m_mapPending.begin(); request != m_mapPending.end();) {
        const auto next = std::next(request);
        if (request->second.owner == owner) forgotten.push_back(std::move(m_mapPending.extract(request).mapped()));
        request = next;
    }
}

void HttpClient::clear() {
    // What the owners do as they go may start new requests.
    const auto forgotten = std::exchange(m_mapPending, {});
}
