/*
 * Writes log lines to the console and, if switched on, to a file. printLog drops types that are
 * off, puts date and tag before the message, and holds one lock for both outputs, so that lines of
 * different threads don't mix.
 */
#include "base/BMLog.h"

#include <cstdio>
#include <mutex>

#include "base/BMClock.h"
#include "base/LogFile.h"
#include "base/TimeText.h"

std::atomic<int> BMLog::sm_iLogLevel{iBMLogD | iBMLogI | iBMLogW | iBMLogE | iBMLogH | iBMLogP};
std::atomic<bool> BMLog::sm_bWriteToFile{true};

namespace {

// Indexed by the BMLogType's number, so the order must match it.
constexpr std::string_view kTags[] = {" [Debug] ", " [Info_] ", " [Warn_] ", " [Error] ", " [Histo] ", " [Proto] "};

// The receive thread of the connection writes lines too.
std::mutex s_oLogLock;
std::function<void(const std::string&)> s_oConsole;

/// It stays to the end: other threads may still write.
LogFile& logFile() {
    static auto* file = new LogFile;
    return *file;
}

void toConsole(const std::string& line) {
    // Called with s_oLogLock held: a console that logs itself would wait for its own lock.
    if (s_oConsole) return s_oConsole(line);
    std::fprintf(stderr, "%s\n", line.c_str());
}

}  // namespace

void BMLog::setConsole(std::function<void(const std::string&)> console) {
    const std::lock_guard lock(s_oLogLock);
    s_oConsole = std::move(console);
}

void BMLog::printLog(BMLogType type, const std::string& message) {
    if (!isOn(type)) return;
    std::string line = getFormatDate(getMillisServer());
    line += kTags[static_cast<int>(type)];
    line += message;
    const std::lock_guard lock(s_oLogLock);
    toConsole(line);
    if (sm_bWriteToFile) logFile().append(line + "\n");
}

void BMLog::setLogLevel(int mask) {
    // Set first, so the line below already obeys the new mask.
    sm_iLogLevel = mask;
    static constexpr std::pair<int, std::string_view> kNames[] = {{iBMLogD, "iBMLogD"},   {iBMLogI, " |iBMLogI"},
                                                                  {iBMLogW, " |iBMLogW"}, {iBMLogE, " |iBMLogE"},
                                                                  {iBMLogH, " |iBMLogH"}, {iBMLogP, " |iBMLogP"}};
    std::string names;
    for (const auto& [bit, name] : kNames) {
        if ((mask & bit) != 0) names += name;
    }
    LOG_DEBUG("%s", names);
}

void BMLog::setWritePath(const std::string& path) {
    {
        // The inner block frees the lock before the next line is logged, since printLog takes the
        // same one.
        const std::lock_guard lock(s_oLogLock);
        logFile().setPath(path);
    }
    LOG_DEBUG("*==========*==========* logger initialized  *==========*==========*");
}
