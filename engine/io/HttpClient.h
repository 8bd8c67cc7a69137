#pragma once

#include <map>
#include <string>
#include <thread>

#include "engine/core/Callback.h"

/// What is posted, and where to. The tag is for whoever reads the answer.
struct HttpRequest {
    std::string address;
    std::string body;
    std::string tag;
};

struct HttpResponse {
    /// Whether the server took the request and its whole answer came.
    bool isSuccess = false;
    std::string body;
    HttpRequest request;
};

/// Posts requests and brings their answers. Every request is answered: after 10 s without a connection or 30 s in all,
/// with a failure.
///
///     http().post({.address = server + "loginToSp", .body = form, .tag = "loginToSp"}, {this, &Login::respond});
class HttpClient {
public:
    using Handler = Callback<const HttpResponse&>;

    /// The handler is called on the main thread, in a later frame. Until then its owner is held.
    void post(HttpRequest request, const Handler& handler);
    /// Forgets what an owner has asked, for one to whom the answers mean nothing any more.
    void forget(const Object* owner);
    /// Forgets all requests; none of them is answered.
    void clear();

private:
    struct Pending {
        Handler handler;
        Ref<Object> owner;
        HttpRequest request;
        std::jthread thread;
    };

    void answer(int64_t number, HttpResponse response);

    std::map<int64_t, Pending> m_mapPending;
    int64_t m_lLastNumber = 0;
};

HttpClient& http();
