#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <optional>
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

/// The subjects of the model, in the order in which they may use one another. What lies directly in the model's folder
/// belongs to none of them.
constexpr std::string_view kSubjects[] = {"social",   "guide",  "city",   "shop",   "activities", "role",
                                          "alliance", "heroes", "troops", "battle", "world"};
/// Where the subject of a file of the model stands in their order; nothing for other files.
std::optional<size_t> getSubject(const std::string& file) {
    static const std::regex place("model/([^/]+)/.+");
    std::smatch match;
    if (!std::regex_match(file, match, place)) return std::nullopt;
    const auto* subject = std::find(std::begin(kSubjects), std::end(kSubjects), match[1].str());
    EXPECT_NE(subject, std::end(kSubjects)) << file << " has no place in the order";
    return subject - std::begin(kSubjects);
}

using Files = std::set<std::string>;

/// What each file includes of the tree: a header and its source are one file, named without an ending.
using Includes = std::map<std::string, Files>;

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

const Includes& getIncludes() {
    static const Includes includes = readIncludes();
    return includes;
}

/// Everything that a file needs, by way of others or not.
Files findNeeded(const std::string& file, const Includes& includes) {
    Files needed;
    std::vector<std::string> open{file};
    while (!open.empty()) {
        const auto entry = includes.find(open.back());
        open.pop_back();
        if (entry == includes.end()) continue;
        for (const std::string& used : entry->second) {
            if (used != entry->first && needed.insert(used).second) open.push_back(used);
        }
    }
    return needed;
}

/// The groups of files of which each one needs all others.
std::set<Files> findCircles(const Includes& includes) {
    std::map<std::string, Files> needed;
    for (const auto& [file, used] : includes) needed[file] = findNeeded(file, includes);
    std::set<Files> circles;
    for (const auto& [file, others] : needed) {
        if (!others.contains(file)) continue;
        Files circle;
        for (const std::string& other : others) {
            const auto back = needed.find(other);
            if (back != needed.end() && back->second.contains(file)) circle.insert(other);
        }
        circles.insert(circle);
    }
    return circles;
}

const std::regex kWord(R"([A-Za-z_]\w+)");

std::set<std::string> getNamesInHeaders() {
    std::set<std::string> names;
    for (const char* folder : {"src", "engine", "robot", "sandbox/painter", "tests"}) {
        for (const auto& entry : fs::recursive_directory_iterator(sourceFile(folder))) {
            if (entry.path().extension() != ".h") continue;
            std::ifstream file(entry.path());
            const std::string text{std::istreambuf_iterator<char>(file), {}};
            std::copy(std::sregex_token_iterator(text.begin(), text.end(), kWord), {},
                      std::inserter(names, names.end()));
        }
    }
    return names;
}

/// `Each` of `these`.
std::vector<std::string> getQuoted(const std::string& text) {
    static const std::regex quoted("`([^`]+)`");
    return {std::sregex_token_iterator(text.begin(), text.end(), quoted, 1), {}};
}

}  // namespace

TEST(StructureTest, AFileUsesNothingAboveIt) {
    size_t count = 0;
    for (const auto& [file, includes] : getIncludes()) {
        const std::string folder = getFolder(file);
        for (const std::string& used : includes) {
            const std::string other = getFolder(used);
            ++count;
            EXPECT_TRUE(other == folder || getFloor(other) < getFloor(folder)) << file << " uses " << used;
        }
    }
    EXPECT_GT(count, 1000);
}

TEST(StructureTest, ASubjectOfTheModelUsesOnlyEarlierOnes) {
    size_t count = 0;
    for (const auto& [file, includes] : getIncludes()) {
        const std::optional<size_t> subject = getSubject(file);
        for (const std::string& used : includes) {
            if (getFolder(file) != "model" || getFolder(used) != "model" || used == file) continue;
            if (!subject) continue;
            const std::optional<size_t> other = getSubject(used);
            ++count;
            EXPECT_TRUE(!other || *other <= *subject) << file << " uses " << used;
        }
    }
    EXPECT_GT(count, 200);
}

TEST(StructureTest, NoTwoFilesNeedEachOther) {
    EXPECT_THAT(findCircles(getIncludes()), testing::IsEmpty());
}

TEST(StructureTest, NothingOfAPlayerIsLeftForTheNextOne) {
    // What a class keeps for all its objects begins anew with each session or account, but for these.
    const std::set<std::string> forEveryPlayer{"model/activities/DailyOffer.h", "uikit/BMLayout.h"};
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

TEST(StructureTest, TheDocumentsNameWhatIsThere) {
    const std::set<std::string> names = getNamesInHeaders();
    // For, use, and headers.
    static const std::regex row(R"(\| .+ \| (.+) \| (`.+\.h`) \|)");
    size_t count = 0;
    for (const char* document : {"docs/pieces.md", "sandbox/painter/README.md"}) {
        std::ifstream lines(sourceFile(document));
        std::smatch cells;
        for (std::string line; std::getline(lines, line);) {
            if (!std::regex_match(line, cells, row)) continue;
            ++count;
            for (const std::string& use : getQuoted(cells[1]))
                EXPECT_TRUE(!std::regex_match(use, kWord) || names.contains(use)) << use << " in: " << line;
            // Each stands in the folder of the one before unless it names its own.
            fs::path folder;
            for (const fs::path header : getQuoted(cells[2])) {
                if (header.has_parent_path()) folder = header.parent_path();
                const std::string path = (folder / header.filename()).string();
                EXPECT_TRUE(fs::exists(sourceFile("src/" + path)) || fs::exists(sourceFile(path))) << path;
            }
        }
    }
    EXPECT_GT(count, 150);
}
