#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <vector>

#include "tests/Places.h"

// How the sources hang together: a file uses only what lies on its own floor or below, and no two files need each
// other.

namespace {

namespace fs = std::filesystem;

/// From the ground up. Folders that are not listed hold screens, which know nothing of one another's folders.
constexpr std::string_view kFloors[] = {"engine", "base", "protocol", "localdb", "net", "model", "uikit", "session"};
constexpr std::string_view kRoof = "shell";
constexpr size_t kScreens = std::size(kFloors);

size_t getFloor(std::string_view folder) {
    const auto* floor = std::find(std::begin(kFloors), std::end(kFloors), folder);
    return floor != std::end(kFloors) ? static_cast<size_t>(floor - kFloors) : kScreens + (folder == kRoof ? 1 : 0);
}

std::string getFolder(const std::string& file) {
    return file.substr(0, file.find('/'));
}

/// Files that still stand in circles. None comes to them.
constexpr const char* kOldCircles[] = {"base/BMLog",   "localdb/Database",      "net/RouteTable",
                                       "net/Dispatch", "session/AutoRequester", "uikit/boxes/Toast"};

/// What each file includes of the tree: a header and its source are one file, named without an ending.
using Includes = std::map<std::string, std::set<std::string>>;

Includes readIncludes() {
    static const std::regex include(R"re(#include "([^"]+)\.h")re");
    Includes includes;
    const fs::path sources = sourceFile("src");
    for (const auto& entry : fs::recursive_directory_iterator(sources)) {
        if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp") continue;
        auto& used = includes[fs::relative(entry.path(), sources).replace_extension().string()];
        std::ifstream lines(entry.path());
        std::smatch match;
        for (std::string line; std::getline(lines, line);) {
            if (std::regex_search(line, match, include)) used.insert(match[1]);
        }
    }
    return includes;
}

/// Finds files that need each other, by way of others or not.
class Circles {
public:
    explicit Circles(const Includes& includes) : m_oIncludes(includes) {
        for (const auto& [file, used] : includes) walk(file);
    }
    const std::set<std::string>& get() const { return m_setFound; }

private:
    void walk(const std::string& file) {
        const auto entry = m_oIncludes.find(file);
        if (entry == m_oIncludes.end() || m_setDone.contains(file)) return;
        const auto start = std::find(m_vecPath.begin(), m_vecPath.end(), file);
        if (start != m_vecPath.end()) {
            std::string circle;
            for (auto step = start; step != m_vecPath.end(); ++step) circle += *step + " -> ";
            m_setFound.insert(circle + file);
            return;
        }
        m_vecPath.push_back(file);
        for (const std::string& used : entry->second) {
            if (used != file) walk(used);
        }
        m_vecPath.pop_back();
        m_setDone.insert(file);
    }

    const Includes& m_oIncludes;
    std::vector<std::string> m_vecPath;
    std::set<std::string> m_setDone;
    std::set<std::string> m_setFound;
};

}  // namespace

TEST(StructureTest, AFileUsesNothingAboveIt) {
    size_t count = 0;
    for (const auto& [file, includes] : readIncludes()) {
        const std::string folder = getFolder(file);
        for (const std::string& used : includes) {
            const std::string other = getFolder(used);
            ++count;
            EXPECT_TRUE(other == folder || getFloor(other) < getFloor(folder)) << file << " uses " << used;
        }
    }
    EXPECT_GT(count, 1000);
}

TEST(StructureTest, NoTwoFilesNeedEachOther) {
    const Includes includes = readIncludes();
    const Circles circles(includes);
    for (const std::string& circle : circles.get()) {
        const bool isOld = std::any_of(std::begin(kOldCircles), std::end(kOldCircles),
                                       [&circle](const char* file) { return circle.find(file) != circle.npos; });
        EXPECT_TRUE(isOld) << circle;
    }
}

TEST(StructureTest, NothingOfAPlayerIsLeftForTheNextOne) {
    // What a class keeps for all its objects begins anew with each session or account, but for these.
    const std::set<std::string> forEveryPlayer{"model/ProgramValues.h", "uikit/BMLayout.h"};
    static const std::regex lasting(R"(\bstatic (?!const)[^(=;]*[^&] sm_\w+)");
    for (const auto& entry : fs::recursive_directory_iterator(sourceFile("src"))) {
        const std::string file = fs::relative(entry.path(), sourceFile("src")).string();
        if (entry.path().extension() != ".h" || getFloor(getFolder(file)) < getFloor("model")) continue;
        std::ifstream lines(entry.path());
        for (std::string line; std::getline(lines, line);) {
            EXPECT_FALSE(std::regex_search(line, lasting) && !forEveryPlayer.contains(file)) << file << ": " << line;
        }
    }
}
