/*
 * Follows a launch on the screen and on the disk: from the logo to the list of servers, the
 * folders searched for files, a data folder that can't be used, and the return from a pause. Each
 * test starts the client through the fixture and lets the robot move time on, so the waits just
 * before and just after a moment pin down when something happens.
 */
#include "shell/LaunchTest.h"

#include <gmock/gmock.h>

#include "engine/visuals/ColorLayer.h"
#include "model/AccountValues.h"
#include "net/Notices.h"
#include "uikit/Screens.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

const Sight kLogo = picture("Loading/secLogo.png");
const Sight kEnter = picture("Loading/youxidengluanniu.png");

// An empty layer, registered under the name of the real screen, which the robot can recognize by
// its type.
class ServerList : public ColorLayer {
public:
    static Ref<ServerList> create() { return make<ServerList>(ColorAlpha{}); }
};

class Listener : public Object {
public:
    explicit Listener(std::string_view name) {
        observe(this, name, [this] { ++m_iHeard; });
    }
    int m_iHeard = 0;
};

}  // namespace

TEST_F(LaunchTest, GoesFromTheLogoThroughThePlatformsLoginToTheServerList) {
    start();
    EXPECT_TRUE(files().exists(path("data/test.log")));
    EXPECT_TRUE(files().exists(path("data/vlm.log")));
    // The logo stays for three seconds: it is still there after 2.9 and has given way after 3.1.
    m_oRobot.wait(2.9f);
    m_oRobot.see(kLogo);
    m_oRobot.wait(0.2f);
    m_oRobot.see(kEnter);

    registerScreen<ServerList>("QuickLoginLayer");
    m_oRobot.wait(5);
    m_oRobot.tap(kEnter);
    EXPECT_EQ(Device::sm_iLoginViews, 1);
    AccountValues::sm_oStrTokenKey = "token";
    m_oRobot.await(a<ServerList>(), 0.6f);

    // A token that is there already makes the wait short.
    start();
    registerScreen<ServerList>("QuickLoginLayer");
    // With a token the list opens by itself, without a tap, between 4.4 and 4.6 seconds after the
    // start.
    m_oRobot.wait(4.4f);
    m_oRobot.see(kEnter);
    m_oRobot.await(a<ServerList>(), 0.2f);
    AccountValues::sm_oStrTokenKey.clear();
}

TEST_F(LaunchTest, SearchesTheFoldersOfTheDeviceInTheirOrder) {
    // The tall frame puts "iphone5" ahead of the other folders; the fixture's usual 768 by 1024
    // does without it.
    start({720, 1280});
    const std::string data = path("data") + "/";
    EXPECT_THAT(files().getSearchPaths(),
                ElementsAre("./", "iphone5", "audio", data, data + "audio", "ipad", "/shared", "/shared/audio"));

    configure("<downRes>true</downRes>");
    start();
    const std::string loaded = data + "resources/";
    EXPECT_THAT(files().getSearchPaths(), ElementsAre("./", "audio", data, data + "audio", "ipad", loaded,
                                                      loaded + "audio", loaded + "ipad", "/shared", "/shared/audio"));
}

TEST_F(LaunchTest, GoesOnWhereNothingCanBeWritten) {
    std::filesystem::remove_all(m_oFolder / "data");
    // With a file of that name in the way, neither the folder nor anything in it can be created.
    // The message is therefore looked for in the console's output.
    ASSERT_TRUE(files().write(path("data"), "a file in the folder's place"));
    start();
    m_oRobot.see(kLogo);
    EXPECT_THAT(m_oStrLog, HasSubstr("The game can't open its data in " + path("data")));
}

TEST_F(LaunchTest, RefreshesHalfASecondAfterAPause) {
    start();
    const Listener refreshed("event_refresh_event_hint");
    stage().enterBackground();
    stage().enterForeground();
    stage().enterForeground();
    m_oRobot.wait(0.4f);
    EXPECT_EQ(refreshed.m_iHeard, 0);
    // The refresh must not depend on the scene that was shown when the game came back. Two returns
    // after one pause still give a single refresh, between 0.4 and 0.6 seconds later.
    stage().replaceScene(Scene::create());
    m_oRobot.wait(0.2f);
    EXPECT_EQ(refreshed.m_iHeard, 1);
}
