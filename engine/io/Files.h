#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// Packaged files, found through an ordered list of folders, and the folder where the program may write.
class Files {
public:
    /// Where packaged files lie; relative search paths lie under it.
    void setPackageRoot(std::string_view folder);
    /// Replaces the list as a whole; the first match wins. Until it is set, the package root is searched.
    void setSearchPaths(std::vector<std::string> folders);
    const std::vector<std::string>& getSearchPaths() const { return m_vecSearchPaths; }
    /// Another number after the search paths were set: the same name may mean another file.
    int getEdition() const { return m_iEdition; }

    /// Ends in "/".
    const std::string& getWritablePath() const { return m_oStrWritablePath; }
    void setWritablePath(std::string_view folder);

    /// The full path of a packaged file; empty when there is none. Absolute paths stay as they are.
    std::string find(std::string_view name) const;
    /// The bytes of a file, packaged or absolute; none when it can't be read.
    std::optional<std::string> read(std::string_view name) const;
    bool exists(std::string_view name) const { return !find(name).empty(); }
    /// Whether there is certainly nothing at an absolute path. A file that can't be looked at now is not missing.
    static bool isMissing(const std::string& path);
    /// A folder, packaged or absolute.
    bool folderExists(std::string_view path) const;
    /// Whether to wait until the disk has it. What can't be made again should be there even when the power fails.
    enum class Flush { No, Yes };
    /// Replaces a file whole: either the old or the new one is there at any time. Only this user can read it. Makes the
    /// folders that it needs. Relative paths lie under the writable folder.
    bool write(std::string_view path, std::string_view bytes, Flush flush = Flush::No) const;
    /// Whether there was such a file, or empty folder, and it is gone.
    bool remove(std::string_view path) const;

private:
    std::string writable(std::string_view path) const;

    std::string m_oStrPackageRoot = "./";
    std::string m_oStrWritablePath = "./";
    std::vector<std::string> m_vecSearchPaths;
    // The folders that are searched, each ending in "/".
    std::vector<std::string> m_vecFolders = {m_oStrPackageRoot};
    bool m_bHasSearchPaths = false;
    int m_iEdition = 0;
};

Files& files();
