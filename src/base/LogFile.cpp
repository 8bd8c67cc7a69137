/*
 * Appends text to a log file that is opened on the first write and again after a failure, a new
 * path or a change of files.
 */
#include "base/LogFile.h"

#include <fcntl.h>
#include <sys/stat.h>

namespace {

// 4 * 1,048,576 = 4,194,304 bytes.
constexpr long kLongest = 4 << 20;

}  // namespace

void LogFile::setPath(const std::string& path) {
    m_oStrPath = path;
    m_pFile = nullptr;
}

void LogFile::open() {
    constexpr int kOwnerOnly = S_IRUSR | S_IWUSR;
    const int file = ::open(m_oStrPath.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, kOwnerOnly);
    if (file < 0) return;
    // One that was there already may be open to all.
    ::fchmod(file, kOwnerOnly);
    m_pFile.reset(::fdopen(file, "a"));
}

void LogFile::append(std::string_view text) {
    if (m_oStrPath.empty()) return;
    if (m_pFile == nullptr) open();
    std::FILE* file = m_pFile.get();
    if (file == nullptr || std::fwrite(text.data(), 1, text.size(), file) != text.size() || std::fflush(file) != 0) {
        std::printf("[Error] The log can't be written\n");
        // It may have become possible until the next line.
        m_pFile = nullptr;
        return;
    }
    // Measured after writing, so the last text may exceed the limit. The rename replaces an
    // earlier ".last", and the next append creates the file anew.
    if (std::ftell(file) <= kLongest) return;
    m_pFile = nullptr;
    std::rename(m_oStrPath.c_str(), (m_oStrPath + ".last").c_str());
}
