/*
 * Reads packaged files whole, writes text below the writable path and deletes files by their full
 * path. Failures are logged and come back as an empty text or -1; a failed deletion is also shown
 * to the player.
 */
#include "base/TextFiles.h"

#include <cstdio>
#include <memory>

#include "base/BMLog.h"
#include "engine/io/Files.h"
#include "engine/io/MessageBox.h"

namespace {

constexpr const char* kCannotSave = "save file error[svn ignored?]";

struct CloseFile {
    void operator()(std::FILE* file) const { std::fclose(file); }
};
using File = std::unique_ptr<std::FILE, CloseFile>;

// Takes the file over and closes it on every path. A null file, from an fopen that failed, counts
// as not written.
bool writeAll(File file, std::string_view text) {
    if (file == nullptr) return false;
    const bool written = std::fwrite(text.data(), 1, text.size(), file.get()) == text.size();
    // A full disk may show only when the last bytes leave the buffer.
    return std::fclose(file.release()) == 0 && written;
}

}  // namespace

std::string file2str(std::string_view name) {
    const std::string path = files().find(name);
    if (path.empty()) {
        LOG_ERROR("没找到文件: %s", name);
        return {};
    }
    auto content = files().read(path);
    if (!content) LOG_ERROR("读取文件内容失败（目标文件的绝对路径为：%s）", path);
    return std::move(content).value_or(std::string());
}

int str2file(std::string_view content, const std::string& mode, std::string_view name) {
    const std::string path = files().getWritablePath() + std::string(name);
    if (writeAll(File(std::fopen(path.c_str(), mode.c_str())), content)) return 0;
    LOG_WARN("%s", kCannotSave);
    return -1;
}

void rmFileByAbsPath(std::string_view displayName, const std::string& path, std::string_view failure) {
    LOG_DEBUG("[%s] the path：%s", displayName, path);
    // A file that is already gone is no failure, and the player hears nothing of it.
    if (!files().exists(path)) {
        LOG_DEBUG("[%s] not exist!", displayName);
        return;
    }
    if (files().remove(path)) return;
    const std::string text = "[" + std::string(displayName) + std::string(failure);
    LOG_ERROR("%s", text);
    showNativeMessage("Error", text);
}
