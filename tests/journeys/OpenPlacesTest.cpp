#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "shell/AppLauncher.h"
#include "tests/DemoPlayer.h"
#include "tests/Places.h"
#include "uikit/Screens.h"

namespace {

class OpenPlacesTest : public DemoPlayer {};

/// Every screen that the sources open, or name in a table of what buttons open.
std::set<std::string> readScreenNames() {
    static const std::regex name(
        R"re((?:\b(?:openScreen|openFromBelow|makeScreen|showRoot)\(\s*"(\w+)")|"([A-Z]\w+[Ll]ayer|Activity[A-Z]\w+)")re");
    std::set<std::string> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(sourceFile("src"))) {
        if (entry.path().extension() != ".cpp") continue;
        std::ifstream file(entry.path());
        const std::string text{std::istreambuf_iterator<char>(file), {}};
        for (std::sregex_iterator match(text.begin(), text.end(), name), end; match != end; ++match)
            names.insert((*match)[1].matched ? (*match)[1] : (*match)[2]);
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
