/*
 * Looks up packaged files in a list of folders and replaces written files whole. The setters turn
 * package root and search paths into m_vecFolders, whose entries are ready to have a name
 * appended; find, read and folderExists go through it in order. Writing uses the writable folder
 * instead, and goes through a second file that is renamed at the end.
 */
#include "engine/io/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/core/Log.h"

namespace fs = std::filesystem;

namespace {

std::string asFolder(std::string_view path) {
    // An empty path becomes "./", so back() has a character to look at; "res" becomes "res/".
    std::string folder(path.empty() ? "." : path);
    if (folder.back() != '/') folder += '/';
    return folder;
}

bool isAbsolute(std::string_view path) {
    return path.starts_with('/');
}

bool isFile(const std::string& path) {
    std::error_code error;
    return fs::is_regular_file(path, error);
}

bool isFolder(const std::string& path) {
    std::error_code error;
    return fs::is_directory(path, error);
}

/// The first place where there is such a thing; empty when there is none.
std::string findIn(const std::vector<std::string>& folders, std::string_view name, bool (*exists)(const std::string&)) {
    // An empty name would otherwise match the first folder itself when folders are looked for.
    if (name.empty()) return {};
    if (isAbsolute(name)) return exists(std::string(name)) ? std::string(name) : std::string();
    for (const std::string& folder : folders) {
        std::string path = folder + std::string(name);
        if (exists(path)) return path;
    }
    return {};
}

bool writeNew(const std::string& path, std::string_view bytes, Files::Flush flush) {
    // Empties what an earlier attempt may have left under this name.
    const int file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0) return false;
    while (!bytes.empty()) {
        const ssize_t count = ::write(file, bytes.data(), bytes.size());
        if (count <= 0) break;
        // One call may take only a part: of 100 bytes it may write 60, and the next turn offers
        // the other 40.
        bytes.remove_prefix(static_cast<size_t>(count));
    }
    const bool isWhole = bytes.empty() && (flush == Files::Flush::No || ::fsync(file) == 0);
    // close comes first in the condition, so that the file is closed even when it isn't whole.
    return ::close(file) == 0 && isWhole;
}

}  // namespace

Files& files() {
    static auto* files = new Files;
    return *files;
}

void Files::setPackageRoot(std::string_view folder) {
    m_oStrPackageRoot = asFolder(folder);
    ++m_iEdition;
    if (m_bHasSearchPaths) {
        // Relative paths must be joined to the new root. The list is passed as a copy, so it can
        // be moved back into its own member. The edition rises twice here, which is harmless,
        // since it only has to differ.
        setSearchPaths(m_vecSearchPaths);
    } else {
        m_vecFolders = {m_oStrPackageRoot};
    }
}

void Files::setSearchPaths(std::vector<std::string> folders) {
    // Tells a list that was set empty from one that was never set: the first searches no folder,
    // the second the package root.
    m_bHasSearchPaths = true;
    ++m_iEdition;
    m_vecSearchPaths = std::move(folders);
    m_vecFolders.clear();
    for (const std::string& folder : m_vecSearchPaths) {
        // With the root "res/", "hd" becomes "res/hd/", while "/data" becomes "/data/".
        m_vecFolders.push_back(isAbsolute(folder) ? asFolder(folder) : m_oStrPackageRoot + asFolder(folder));
    }
}

void Files::setWritablePath(std::string_view folder) {
    m_oStrWritablePath = asFolder(folder);
}

bool Files::isMissing(const std::string& path) {
    std::error_code error;
    return fs::status(path, error).type() == fs::file_type::not_found;
}

std::string Files::find(std::string_view name) const {
    return findIn(m_vecFolders, name, isFile);
}

bool Files::folderExists(std::string_view path) const {
    return !findIn(m_vecFolders, path, isFolder).empty();
}

std::optional<std::string> Files::read(std::string_view name) const {
    const std::string path = find(name);
    if (path.empty()) return std::nullopt;
    // Opened at its end, so that the position is the size; it is negative when opening failed.
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    const std::streamoff size = file.tellg();
    if (size < 0) {
        engineWarning("Can't open {}", path);
        return std::nullopt;
    }
    std::string bytes(static_cast<size_t>(size), '\0');
    file.seekg(0);
    if (!file.read(bytes.data(), size)) {
        engineWarning("Can't read {}", path);
        return std::nullopt;
    }
    return bytes;
}

std::string Files::writable(std::string_view path) const {
    return isAbsolute(path) ? std::string(path) : m_oStrWritablePath + std::string(path);
}

bool Files::write(std::string_view path, std::string_view bytes, Flush flush) const {
    const std::string target = writable(path);
    const std::string fresh = target + ".new";
    std::error_code error;
    // The error is not looked at, because without the folder writeNew fails as well.
    fs::create_directories(fs::path(target).parent_path(), error);
    if (writeNew(fresh, bytes, flush)) {
        // The new file lies beside the old one, so the rename stays in one file system and
        // replaces it in one step.
        fs::rename(fresh, target, error);
        if (!error) return true;
    }
    engineWarning("Can't write {}", target);
    fs::remove(fresh, error);
    return false;
}

bool Files::remove(std::string_view path) const {
    std::error_code error;
    // An empty path would mean the writable folder itself.
    return !path.empty() && fs::remove(writable(path), error);
}
