#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <set>
#include <string_view>

#include "shell/AppLauncher.h"
#include "tests/DemoPlayer.h"
#include "tests/Places.h"
#include "uikit/Screens.h"

namespace {

class OpenPlacesTest : public DemoPlayer {};

/// What stands between quotes here is a screen's name: it is opened, or ends as most of them do.
bool namesScreen(std::string_view before, std::string_view quoted) {
    const auto isOdd = [](char letter) {
        return std::isalnum(static_cast<unsigned char>(letter)) == 0 && letter != '_';
    };
    if (quoted.empty() || std::ranges::any_of(quoted, isOdd)) return false;
    before = before.substr(0, before.find_last_not_of(" \n") + 1);
    for (const char* opener : {"openScreen(", "openFromBelow(", "makeScreen(", "showRoot("}) {
        if (before.ends_with(opener)) return true;
    }
    const bool isClass = std::isupper(static_cast<unsigned char>(quoted.front())) != 0;
    return isClass && (quoted.ends_with("ayer") || quoted.starts_with("Activity"));
}

/// Every screen that the sources open, or name in a table of what buttons open.
std::set<std::string> readScreenNames() {
    std::set<std::string> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(sourceFile("src"))) {
        if (entry.path().extension() != ".cpp") continue;
        std::ifstream file(entry.path());
        const std::string text{std::istreambuf_iterator<char>(file), {}};
        const std::string_view rest = text;
        for (size_t end = 0, start = text.find('"'); start != text.npos; start = end) {
            end = text.find('"', start + 1);
            if (end == text.npos) break;
            const std::string_view quoted = rest.substr(start + 1, end - start - 1);
            if (namesScreen(rest.substr(0, start), quoted)) names.emplace(quoted);
        }
    }
    return names;
}

}  // namespace

TEST_F(OpenPlacesTest, NoButtonLeadsToAPlaceThatIsStillClosed) {
    AppLauncher::registerScreens();
    const std::set<std::string> names = readScreenNames();
    EXPECT_GT(names.size(), 100U);
    const std::string closed = "This place is still closed.";
    openScreen("NowhereLayer");
    m_oRobot.wait(0.1f);
    ASSERT_TRUE(m_oRobot.sees(closed));
    ASSERT_TRUE(m_oRobot.until([&] { return !m_oRobot.sees(closed); }));
    for (const std::string& name : names) {
        SCOPED_TRACE(name);
        // Without what it shows a screen may refuse to open, but it is there.
        const Weak<Node> screen = openScreen(name);
        m_oRobot.wait(0.03f);
        ASSERT_FALSE(m_oRobot.sees(closed));
        // An answer that one of them has asked for can lead elsewhere.
        closeScreen(screen.get());
    }
}
