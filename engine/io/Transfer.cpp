/*
 * Carries out one HTTP transfer with libcurl while the calling thread waits. carryOut sets up an
 * easy handle, drives it through a multi handle, and receive passes on to the sink what arrives.
 * The multi handle is needed because its poll can be woken from another thread, which lets a stop
 * request cut the wait short.
 */
#include "engine/io/Transfer.h"

#include <curl/curl.h>

#include <cmath>
#include <memory>

#include "engine/core/Closer.h"

namespace {

// A transfer without an end of its own is given up when nothing has come for so long.
constexpr long kSilenceSeconds = 30;

using Easy = std::unique_ptr<CURL, Closer<curl_easy_cleanup>>;
using Multi = std::unique_ptr<CURLM, Closer<curl_multi_cleanup>>;

struct Receiver {
    CURL* handle;
    const TransferSink& sink;
};

// libcurl gives -1 for an unknown total, which the sink sees as 0. When the sink returns false,
// the error code makes libcurl give up the transfer as a failed write.
size_t receive(const char* bytes, size_t, size_t count, void* data) {
    const auto& receiver = *static_cast<const Receiver*>(data);
    curl_off_t total = 0;
    curl_easy_getinfo(receiver.handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
    return receiver.sink({bytes, count}, std::max<int64_t>(total, 0)) ? count : CURL_WRITEFUNC_ERROR;
}

long milliseconds(float seconds) {
    return std::lround(seconds * 1000);
}

void setUp(CURL* handle, const Transfer& transfer, Receiver& receiver) {
    curl_easy_setopt(handle, CURLOPT_URL, transfer.address.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    // Transfers may run on threads of their own, where libcurl must not use signals for its
    // timeouts.
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    // Not to wait for the name server when told to stop.
    curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);
    // A status of 400 or more counts as a failure.
    curl_easy_setopt(handle, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT_MS, milliseconds(transfer.connectSeconds));
    if (transfer.totalSeconds > 0) {
        curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, milliseconds(transfer.totalSeconds));
    } else {
        curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
        curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, kSilenceSeconds);
    }
    if (transfer.body) {
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(transfer.body->size()));
        // libcurl doesn't copy the body: it has to stay unchanged until carryOut returns.
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, transfer.body->data());
    } else {
        curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    }
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, &receiver);
}

}  // namespace

std::string carryOut(const Transfer& transfer, const TransferSink& sink, const std::stop_token& stop) {
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    const Easy easy(ready == CURLE_OK ? curl_easy_init() : nullptr);
    const Multi multi(curl_multi_init());
    if (easy == nullptr || multi == nullptr) return "out of memory";
    Receiver receiver{easy.get(), sink};
    setUp(easy.get(), transfer, receiver);
    curl_multi_add_handle(multi.get(), easy.get());

    std::string failure = "stopped";
    {
        // The block ends before the handles are freed. The destructor waits for a wake-up that is
        // just running, so that none reaches a freed multi handle.
        const std::stop_callback wake(stop, [&multi] { curl_multi_wakeup(multi.get()); });
        int running = 1;
        while (running > 0 && !stop.stop_requested()) {
            curl_multi_perform(multi.get(), &running);
            if (running > 0) curl_multi_poll(multi.get(), nullptr, 0, 1000, nullptr);
        }
        int left = 0;
        // A message comes only when the transfer has ended by itself; without one the failure
        // stays "stopped".
        if (const CURLMsg* message = curl_multi_info_read(multi.get(), &left)) {
            const CURLcode result = message->data.result;
            failure = result == CURLE_OK ? "" : curl_easy_strerror(result);
        }
    }
    curl_multi_remove_handle(multi.get(), easy.get());
    return failure;
}
