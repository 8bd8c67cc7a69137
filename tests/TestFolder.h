#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

/// A new, empty folder that is gone with this object. Several runs of the tests never meet in it.
class TestFolder {
public:
    TestFolder() {
        std::string path = std::filesystem::temp_directory_path() / "testXXXXXX";
        m_oStrPath = std::string(mkdtemp(path.data())) + "/";
    }
    ~TestFolder() { std::filesystem::remove_all(m_oStrPath); }
    TestFolder(const TestFolder&) = delete;
    TestFolder& operator=(const TestFolder&) = delete;

    /// Ends in "/".
    const std::string& path() const { return m_oStrPath; }
    std::string operator/(std::string_view name) const { return m_oStrPath + std::string(name); }

private:
    std::string m_oStrPath;
};
