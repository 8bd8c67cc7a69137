/*
 * Goes through the game's places and checks that none is missing and that nothing which appears by
 * itself covers what the player needs. Two tests take their list of screens from the sources
 * themselves: readScreenNames() cuts out quoted strings and namesScreen() decides which of them
 * are screens, so a new screen is tested without being listed here. The other two walk the root
 * scenes, following the numbers on the bar or laying news and toasts over the buttons. Several
 * tests also demand a least number of findings, because a loop over nothing would pass.
 */
#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <set>
#include <string_view>

#include "city/CityLayer.h"
#include "engine/controls/MenuItem.h"
#include "model/DataModel.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "robot/NodeText.h"
#include "shell/AppLauncher.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/Guided.h"
#include "tests/Places.h"
#include "tests/journeys/BarNumbers.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/News.h"

namespace {

class OpenPlacesTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        AppLauncher::registerScreens();
        readVarnsThreat();
    }
};

/// What stands between quotes here is a screen's name: it is opened, or ends as most of them do.
bool namesScreen(std::string_view before, std::string_view quoted) {
    // The cast is needed because isalnum() is undefined for negative values, which a plain char
    // can have.
    const auto isOdd = [](char letter) {
        return std::isalnum(static_cast<unsigned char>(letter)) == 0 && letter != '_';
    };
    // Has to come first, since front() below must not be called on an empty view. Texts with
    // blanks, dots or slashes, such as "emblem/trophy.png", are dropped here.
    if (quoted.empty() || std::ranges::any_of(quoted, isOdd)) return false;
    // Cuts blanks and line breaks before the quote, so that a name on the line after "openScreen("
    // is found, too. If there is nothing but blanks, find_last_not_of() gives npos, and npos + 1
    // is 0, which leaves an empty view.
    before = before.substr(0, before.find_last_not_of(" \n") + 1);
    for (const char* opener : {"openScreen(", "openFromBelow(", "makeScreen(", "showRoot("}) {
        if (before.ends_with(opener)) return true;
    }
    // For names that stand in tables, with no opener before them: "WildInfoLayer" is taken for its
    // capital and its ending, "trophy" is not.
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
        // Each closing quote is taken as the next opening one, so the code between two strings is
        // looked at as well. From ("A", "B") come A, then a comma with a blank, then B;
        // namesScreen() drops the middle one as odd. This way a lone quote, as in a character
        // literal, cannot shift the pairs and lose all names after it.
        for (size_t end = 0, start = text.find('"'); start != text.npos; start = end) {
            end = text.find('"', start + 1);
            if (end == text.npos) break;
            const std::string_view quoted = rest.substr(start + 1, end - start - 1);
            // The view points into text, which ends with this round, so the set stores a copy. A
            // name met twice is kept once.
            if (namesScreen(rest.substr(0, start), quoted)) names.emplace(quoted);
        }
    }
    return names;
}

}  // namespace

TEST_F(OpenPlacesTest, NoButtonLeadsToAPlaceThatIsStillClosed) {
    const std::set<std::string> names = readScreenNames();
    // Were the sources not found or read wrongly, the loop below would have little or nothing to
    // try.
    EXPECT_GT(names.size(), 100U);
    const std::string closed = "This place is still closed.";
    // A name that leads nowhere shows first that the robot can recognise the message. Were its
    // words changed, the loop below would otherwise pass without seeing it.
    openScreen("NowhereLayer");
    m_oRobot.wait(0.1f);
    ASSERT_TRUE(m_oRobot.sees(closed));
    // The message has to be gone, or the first name would be blamed for it.
    ASSERT_TRUE(m_oRobot.until([&] { return !m_oRobot.sees(closed); }));
    for (const std::string& name : names) {
        SCOPED_TRACE(name);
        // Without what it shows a screen may refuse to open, but it is there.
        const Weak<Node> screen = openScreen(name);
        m_oRobot.wait(0.03f);
        // Ends the test at the first closed place, as a message still showing would be blamed on
        // the names after it.
        ASSERT_FALSE(m_oRobot.sees(closed));
        // An answer that one of them has asked for can lead elsewhere.
        closeScreen(screen.get());
    }
}

TEST_F(OpenPlacesTest, AMissionsRewardHidesNothingWhereverItWaits) {
    const Sight used("a text or a button", [](const Node& node) {
        return !textOf(node).empty() || dynamic_cast<const MenuItem*>(&node) != nullptr;
    });
    // A node's own box, brought into the coordinates all nodes share, so that nodes with different
    // parents can be compared.
    const auto getPlace = [](const Node& node) {
        return node.getWorldTransform().apply(Rect{0, 0, node.getWidth(), node.getHeight()});
    };
    size_t rewards = 0;
    for (const std::string& name : readScreenNames()) {
        SCOPED_TRACE(name);
        // Set again for each name, because every round ends with the mission finished, and the
        // reward has to arrive while the screen is already open.
        getMyRole()->setLevel(5);
        Mission::setMissionPrimary({.id = kRaiseFirstSkill});
        // The last one may have left something, or led elsewhere.
        if (findThing(Thing::Banner) == nullptr) showRoot("InnerCityLayer");
        const Weak<Node> screen = openScreen(name);
        m_oRobot.idle(0.5f);
        // Weak, because nodes may be removed when the reward comes in; those are passed over
        // below.
        std::vector<Weak<Node>> seen;
        const Node* banner =
            m_oRobot.find({"its own words", [](const Node& node) { return classOf(node) == "PageBannerLayer"; }});
        // What lies inside the page banner is not held against the reward. Without such a banner
        // everything counts.
        for (Node* node : m_oRobot.all(used)) {
            if (banner == nullptr || !node->isInside(banner)) seen.emplace_back(node);
        }
        Mission::setMissionPrimary({.id = kRaiseFirstSkill, .isFinished = true});
        post("event_local_mission_is_change");
        m_oRobot.idle(1);
        for (const Node* reward : findThings(Thing::BannerOnPage)) {
            ++rewards;
            if (const char* folder = std::getenv("PICTURES")) m_oRobot.save(std::string(folder) + "/" + name + ".png");
            for (const Weak<Node>& node : seen) {
                if (node == nullptr || !node->isRunning() || !node->isVisibleWithAncestors()) continue;
                const Rect place = getPlace(*node.get());
                // Three points at half height stand for the whole node: for one 200 wide they lie
                // at 20, 100 and 180. A reward that merely touches its edge is let through.
                for (const float share : {0.1f, 0.5f, 0.9f}) {
                    const Point point = place.origin() + Point{share * place.width, place.height / 2};
                    EXPECT_FALSE(getPlace(*reward).contains(point)) << describe(*node.get());
                }
            }
        }
        closeScreen(screen.get());
    }
    // Counts rewards found, not screens tried, since a screen without one checks nothing.
    EXPECT_GT(rewards, 25U);
}

TEST_F(OpenPlacesTest, EachNumberLeadsToWhatItCounts) {
    CityLayer::sm_bAnnouncement = true;
    ASSERT_TRUE(showRoot("InnerCityLayer"));
    m_oRobot.wait(2);
    while (isStoryTold()) m_oRobot.tap(*findOnStage(Thing::Speech));
    EXPECT_GT(BarNumbers(m_oRobot).expectToLead(), 3);
}

TEST_F(OpenPlacesTest, NewsLieOnNoButtonOfAnyMap) {
    const std::string achievement = "Achievement: Lord of the Land 1!";
    // No reward waits, which would come first.
    Mission::setMissionPrimary({.id = kMayMoveCity});
    for (const Reader& reader : getReaders()) {
        // Language and device are chosen before the root is shown, so that it is laid out for this
        // reader.
        speak(reader.language);
        useDevice(reader.device);
        CityLayer::sm_bAnnouncement = true;
        for (const char* root : {"InnerCityLayer", "OuterCityLayer", "BattleMapLayer", "WorldMapLayer"}) {
            SCOPED_TRACE(root + reader.name);
            ASSERT_TRUE(showRoot(root));
            m_oRobot.wait(1);
            while (!Toast::getShown().empty()) m_oRobot.wait(0.5f);
            // Measured before any news arrive, and in the window's coordinates, as are the news
            // later.
            std::vector<Rect> buttons;
            for (const Node* button : m_oRobot.all(a<MenuItem>())) buttons.push_back(getAreaInWindow(*button));
            const auto expectFree = [&buttons](const Node& news) {
                for (const Rect& button : buttons) EXPECT_FALSE(overlap(getAreaInWindow(news), button));
            };
            // The map of the whole world has no bar below which they could pass.
            if (std::string_view(root) != "WorldMapLayer") {
                showNews({achievement, "emblem/trophy.png"});
                // The adviser speaks first.
                while (isStoryTold()) m_oRobot.tap(*findOnStage(Thing::Speech));
                m_oRobot.await(achievement);
                m_oRobot.wait(0.4f);
                if (const char* folder = std::getenv("PICTURES"))
                    m_oRobot.save(std::string(folder) + "/" + root + "-" + reader.name + ".png");
                expectFree(m_oRobot.see(achievement));
                // Lets the news pass, so that the toast is judged by itself.
                m_oRobot.wait(4);
            }
            showToast("Rebels are back: Robbers' Den");
            m_oRobot.wait(0.5f);
            EXPECT_FALSE(Toast::getShown().empty());
            // The toast's first child is measured, not the toast node itself.
            for (const Ref<Toast>& toast : Toast::getShown()) expectFree(*toast->getChildren().front());
            // The list of shown toasts is shared by all rounds; the next one would wait for this
            // toast to go.
            Toast::forgetShown();
        }
    }
}
