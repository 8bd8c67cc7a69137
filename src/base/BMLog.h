#pragma once

#include <atomic>
#include <functional>
#include <string>

#include "base/Format.h"

enum class BMLogType { Debug, Info, Warn, Error, History, Proto };

inline constexpr int iBMLogD = 0x02;
inline constexpr int iBMLogI = 0x04;
inline constexpr int iBMLogW = 0x08;
inline constexpr int iBMLogE = 0x10;
inline constexpr int iBMLogH = 0x20;
inline constexpr int iBMLogP = 0x40;

/// The program's log: each line has the server's date and its level, goes to the console and, when asked, to a file.
/// Write with LOG_DEBUG("width = %f", width) and its siblings, which add source, function and line.
class BMLog {
public:
    /// Which levels are written, as a mask of the bits above.
    static void setLogLevel(int mask);
    static int getLogLevel() { return sm_iLogLevel; }
    static bool isOn(BMLogType type) { return (sm_iLogLevel & (2 << static_cast<int>(type))) != 0; }
    /// The file that lines are appended to; until it is set they go to the console only.
    static void setWritePath(const std::string& path);
    static void setWriteToFile(bool write) { sm_bWriteToFile = write; }
    /// Where console lines go instead of standard error; null brings that back.
    static void setConsole(std::function<void(const std::string&)> console);

    template <class... Arguments>
    static void write(BMLogType type, std::string_view format, const Arguments&... arguments) {
        const std::initializer_list<FormatArgument> list{FormatArgument(arguments)...};
        printLog(type, fillFormat(format, {list.begin(), list.size()}, kLongestMessage));
    }
    static void printLog(BMLogType type, const std::string& message);

private:
    static constexpr size_t kLongestMessage = 10'239;

    static std::atomic<int> sm_iLogLevel;
    static std::atomic<bool> sm_bWriteToFile;
};

#define BM_LOG(type, format, ...)                                                                                  \
    (BMLog::isOn(type)                                                                                             \
         ? BMLog::write(type, "[%s::%s:%d] " format, __FILE_NAME__, __func__, __LINE__ __VA_OPT__(, ) __VA_ARGS__) \
         : void())
#define LOG_DEBUG(format, ...) BM_LOG(BMLogType::Debug, format __VA_OPT__(, ) __VA_ARGS__)
#define LOG_INFO(format, ...) BM_LOG(BMLogType::Info, format __VA_OPT__(, ) __VA_ARGS__)
#define LOG_WARN(format, ...) BM_LOG(BMLogType::Warn, format __VA_OPT__(, ) __VA_ARGS__)
#define LOG_ERROR(format, ...) BM_LOG(BMLogType::Error, format __VA_OPT__(, ) __VA_ARGS__)
#define LOG_HISTORY(format, ...) BM_LOG(BMLogType::History, format __VA_OPT__(, ) __VA_ARGS__)
#define LOG_PROTO(format, ...) BM_LOG(BMLogType::Proto, format __VA_OPT__(, ) __VA_ARGS__)
