#include "base/Host.h"

#include <mutex>

#include "base/BMLog.h"

namespace {

std::unique_ptr<Host>& current() {
    static auto* host = new std::unique_ptr<Host>(std::make_unique<Host>());
    return *host;
}

std::mutex s_oLock;
std::string s_oStrSpName;

}  // namespace

Host& host() {
    return *current();
}

void setHost(std::unique_ptr<Host> host) {
    current() = host != nullptr ? std::move(host) : std::make_unique<Host>();
}

std::string jntGetSPName() {
    std::string name;
    {
        const std::lock_guard lock(s_oLock);
        name = s_oStrSpName;
    }
    LOG_DEBUG("jntGetSPName :%s", name);
    return name;
}

void setSpName(std::string name) {
    LOG_DEBUG("setSpName:%s", name);
    const std::lock_guard lock(s_oLock);
    s_oStrSpName = std::move(name);
}
