/*
 * Launches the client against a web server on this machine that offers the sounds as a package,
 * and checks what the player sees and which files end up in the data folder. The offer is written
 * into the configuration, so it counts from the next start on. Within a test the data folder is
 * kept from one start to the next, which lets a launch meet what an earlier one left behind.
 */
#include "sandbox/web/WebServer.h"
#include "shell/LaunchTest.h"

namespace {

const Sight kSecondLogo = picture("Loading/secLogo.png");
const Sight kRetry = "Try again";
/// Seconds of the robot's: downloads take their own time, more of it on a busy machine.
constexpr float kPatience = 100;

/// A build that comes without its sounds.
class DownloadTest : public LaunchTest {
protected:
    void SetUp() override {
        LaunchTest::SetUp();
        offer("res.zip");
    }
    void offer(const std::string& package) const {
        configure("<downRes>true</downRes><dResDataPath>" + m_oServer.getAddress() + package + "</dResDataPath>" +
                  "<dResVerPath>" + m_oServer.getAddress() + "version</dResVerPath>");
    }
    // One file stands for the whole package.
    bool hasSounds() const { return files().exists(path("data/resources/audio/bg_map_1st.mp3")); }

    WebServer m_oServer{RESOURCE_PACK};
};

}  // namespace

TEST_F(DownloadTest, BringsTheSoundsOnceAndGoesOnToTheLogo) {
    start();
    EXPECT_FALSE(m_oRobot.sees(kSecondLogo));
    m_oRobot.await(containing("Download: 4."), kPatience);
    m_oRobot.await(kSecondLogo, kPatience);
    EXPECT_TRUE(hasSounds());

    const int requests = m_oServer.getRequestCount();
    start();
    m_oRobot.see(kSecondLogo);
    // Once the sounds are there, a start asks the server for nothing at all, not even the version.
    EXPECT_EQ(m_oServer.getRequestCount(), requests);
}

TEST_F(DownloadTest, StartsAnewWheneverItWasInterrupted) {
    // Breaks off before the first byte, near the beginning and further in. Each start also meets
    // the remains of the rounds before it.
    for (const size_t bytes : {0, 100, 100'000, 3'000'000}) {
        SCOPED_TRACE(bytes);
        m_oServer.breakAfter(bytes);
        start();
        m_oRobot.await(kRetry, kPatience);
        EXPECT_FALSE(hasSounds());
    }
    m_oServer.heal();
    m_oRobot.tap(kRetry);
    m_oRobot.await(kSecondLogo, kPatience);
    EXPECT_TRUE(hasSounds());

    // The program was killed while it put the files into their place.
    std::filesystem::remove(path("data/resources/audio/bg_map_1st.mp3"));
    ASSERT_TRUE(files().write(path("data/resources/package.unfinished"), ""));
    m_oServer.breakAfter(100);
    // Twice, because the first failed attempt must not make the second start believe that the
    // package is complete.
    for (int times = 0; times < 2; ++times) {
        start();
        m_oRobot.await(kRetry, kPatience);
    }
    m_oServer.heal();
    m_oRobot.tap(kRetry);
    m_oRobot.await(kSecondLogo, kPatience);
    EXPECT_TRUE(hasSounds());
}

TEST_F(DownloadTest, AsksThePlayerWhenAPackageStaysBroken) {
    // The package's address now leads to the version, which arrives but can't be unpacked.
    offer("version");
    start();
    m_oRobot.await(kRetry, kPatience);
    const int requests = m_oServer.getRequestCount();
    EXPECT_EQ(requests, 6);
    m_oRobot.wait(1);
    // After six requests the client stops by itself and sends no more until the player taps.
    EXPECT_EQ(m_oServer.getRequestCount(), requests);
}
