#include "engine/core/Log.h"

#include <cstdio>
#include <mutex>

namespace {

// Worker threads report too, so the function is copied under a lock and called without it.
std::mutex s_oLogLock;
LogFunction s_oFunction;

}  // namespace

void setEngineLog(LogFunction function) {
    const std::lock_guard lock(s_oLogLock);
    s_oFunction = std::move(function);
}

void writeEngineLog(LogLevel level, const std::string& line) {
    LogFunction function;
    {
        const std::lock_guard lock(s_oLogLock);
        function = s_oFunction;
    }
    if (function) return function(level, line);
    static constexpr const char* kNames[] = {"debug", "info", "warning", "error"};
    std::fprintf(stderr, "%s: %s\n", kNames[static_cast<int>(level)], line.c_str());
}
