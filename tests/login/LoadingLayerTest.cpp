/*
 * Takes a logged-out demo player through the loading screen and compares what it shows with what
 * is expected. SetUp ends the session, so that each way into the game starts when a test shows the
 * LoadingLayer. The load helper watches the bar until the session is ready. The server's address
 * is read from the user defaults, which outlive the screen, so a test that changes them has to put
 * them back.
 */
#include "login/LoadingLayer.h"

#include <gmock/gmock.h>

#include "engine/io/UserDefaults.h"
#include "engine/visuals/AnimationCache.h"
#include "login/LoginScreens.h"
#include "model/AccountValues.h"
#include "model/role/Role.h"
#include "robot/NodeText.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/Toolkit.h"
#include "uikit/boxes/Toast.h"

namespace {

class LoadingLayerTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        setUpToolkit();
        registerLoginScreens();
        registerScreen<BareRoot>("LoadingPicLayer");
        logout(false);
        m_oRobot.wait(0.1f);
        AccountValues::sm_oStrTokenKey = "demo";
    }
    /// All that the bar has shown on the way into the game.
    std::vector<std::string> load() {
        std::vector<std::string> shown;
        showRoot("LoadingLayer");
        // The robot asks this again and again while it waits. Moments without a percentage are
        // skipped and a standing text counts once, so "", 0%, 0%, 3% becomes 0%, 3%.
        const auto watch = [&] {
            const std::string percent = m_oRobot.sees(containing("%")) ? textOf(m_oRobot.see(containing("%"))) : "";
            if (!percent.empty() && (shown.empty() || shown.back() != percent)) shown.push_back(percent);
            return SessionState::sharedInstance().isReady();
        };
        EXPECT_TRUE(m_oRobot.until(watch)) << m_oRobot.describeScreen();
        return shown;
    }
};

}  // namespace

TEST_F(LoadingLayerTest, ThePlayerSeesHowFarItIsAndComesIntoTheGame) {
    // Emptied first, so that finding anim_hero_ld below proves that loading has put it there.
    animations().clear();
    const std::vector<std::string> shown = load();
    EXPECT_THAT(shown, testing::ElementsAre("0%", "3%", "6%", "9%", "12%", "15%", "18%", "21%", "24%", "27%", "30%",
                                            "33%", "36%", "39%", "42%", "45%", "48%", "51%", "54%", "57%", "60%", "63%",
                                            "66%", "70%", "90%", "95%"));
    EXPECT_EQ(getMyRole()->getName(), "Maren");
    EXPECT_TRUE(animations().contains("anim_hero_ld"));
    // The same again on the way to another server.
    change();
    m_oRobot.wait(0.1f);
    // The cache isn't emptied by the test this time, and the bar has to take the same steps
    // nonetheless.
    EXPECT_EQ(load(), shown);
}

TEST_F(LoadingLayerTest, AServerWithoutAnAddressCannotBeReached) {
    const std::string host = userDefaults().getText("server_ip");
    const int64_t port = userDefaults().getInteger("server_port");
    // Each place lacks one half of an address: first the host, then the port.
    const std::pair<const char*, int> places[] = {{"", 8602}, {"127.0.0.1", 0}};
    for (const auto& [itsHost, itsPort] : places) {
        userDefaults().setText("server_ip", itsHost);
        userDefaults().setInteger("server_port", itsPort);
        showRoot("LoadingLayer");
        const std::string lost = TextConfig::getText(TextFile::Gift, 30);
        EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(lost); }, 5)) << m_oRobot.describeScreen();
        m_oRobot.tap(TextConfig::getText(TextFile::Gift, 31));
        m_oRobot.wait(0.5f);
    }
    // Put back for whoever reads the defaults next.
    userDefaults().setText("server_ip", host);
    userDefaults().setInteger("server_port", port);
}

TEST_F(LoadingLayerTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "loading", [this] {
        // Of the screen before, in its language.
        m_oRobot.until([this] { return !m_oRobot.sees(a<Toast>()); });
        Node* screen = openScreen(LoadingLayer::create());
        m_oRobot.wait(0.05f);
        return screen;
    });
}
