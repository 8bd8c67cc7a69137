#pragma once

#include <cstdio>
#include <memory>
#include <string>
#include <string_view>

/// The file that log lines are appended to; only its owner can read it. One of some megabytes becomes the last one, and
/// a new one begins.
class LogFile {
public:
    /// An empty path: nothing is written.
    void setPath(const std::string& path);
    /// The system has the text when this returns, so that it survives a crash.
    void append(std::string_view text);

private:
    struct Close {
        void operator()(std::FILE* file) const { std::fclose(file); }
    };
    void open();

    std::string m_oStrPath;
    std::unique_ptr<std::FILE, Close> m_pFile;
};
