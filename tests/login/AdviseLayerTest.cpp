/*
 * Tests the screen that advises a player to rate the game, visit a page or bind an account, and
 * rewards him for it. open() puts the kind, 1 to 3, both into the demo world's login data and into
 * the screen, so that the two agree. A host that merely notes the address takes the place of the
 * platform's, and countProp() reads from the backpack whether the reward has arrived.
 */
#include "login/AdviseLayer.h"

#include "base/Host.h"
#include "localdb/Settings.h"
#include "login/LoginScreens.h"
#include "login/SystemSettingLayer.h"
#include "model/AccountValues.h"
#include "model/role/DueAdvice.h"
#include "model/shop/Backpack.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

struct AdvicePlatform : Host {
    void openUrl(const std::string& url) override { sm_oVisited = url; }
    // Static, because setHost() takes ownership of the object and the tests read the address
    // without it.
    inline static std::string sm_oVisited;
};

class AdviseLayerTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerLoginScreens();
        GameConfigs::sm_ScoreUrl = "https://stars.example";
        AccountValues::sm_bIsRegistered = true;
        Settings::sharedInstance().setValueForKey("0", "IsBindAward");
        setHost(std::make_unique<AdvicePlatform>());
    }
    void TearDown() override {
        setHost(nullptr);
        DemoPlayer::TearDown();
    }
    Node* open(int kind) {
        lord().getLogin().set_sysactstatus(kind);
        Node* screen = openScreen("AdviseLayer", kind);
        m_oRobot.wait(0.3f);
        return screen;
    }
    void tap(const char* caption) { DemoPlayer::tap(caption, 0.1f); }
    bool isOpen() const { return m_oRobot.sees(a<AdviseLayer>()); }
    static int countProp(int id) {
        for (const Ref<Property>& prop : Backpack::sharedInstance()->getMyAllProperty()) {
            if (prop->getId() == id) return prop->getCount();
        }
        return 0;
    }
};

}  // namespace

TEST_F(AdviseLayerTest, TheRewardComesAfterTheVisit) {
    const int before = countProp(15001);
    open(2);
    tap("Rate now");
    EXPECT_EQ(AdvicePlatform::sm_oVisited, "https://stars.example");
    EXPECT_FALSE(isOpen());
    // The visit alone earns nothing; the reward is added when the screen is opened again and
    // claimed.
    EXPECT_EQ(countProp(15001), before);
    open(2);
    tap("Claim");
    EXPECT_FALSE(isOpen());
    EXPECT_TRUE(m_oRobot.sees("The reward is yours!"));
    EXPECT_EQ(countProp(15001), before + 5);
    // Claiming moves the status from 2 on to 3, the kind that is opened next.
    EXPECT_EQ(DueAdvice::sm_iSysActStatus, 3);
    // What was gained flies over the screen.
    m_oRobot.wait(5);
    open(3);
    EXPECT_TRUE(m_oRobot.sees("Visit")) << "the next one begins anew";
}

TEST_F(AdviseLayerTest, EachAreaIsInvitedInItsOwnWords) {
    GameConfigs& configs = GameConfigs::shareConfigs();
    const int area = configs.getToArea();
    for (const auto& [where, line] : {std::pair(0, "Join our fan club\nand"), {1, "Meet other lords"}}) {
        configs.setToArea(where);
        open(3);
        EXPECT_TRUE(m_oRobot.sees(containing(line))) << where << "\n" << m_oRobot.describeScreen();
        closeScreen(m_oRobot.find<AdviseLayer>());
    }
    // The configs are shared, so the area that was set before is put back.
    configs.setToArea(area);
}

TEST_F(AdviseLayerTest, AGuestIsLedToHisAccount) {
    // Overrides what SetUp() set, before the screen is made, so that it offers Register and not
    // Claim.
    AccountValues::sm_bIsRegistered = false;
    open(1);
    tap("Register");
    EXPECT_FALSE(isOpen());
    EXPECT_TRUE(m_oRobot.sees(a<SystemSettingLayer>()));
}

TEST_F(AdviseLayerTest, ARefusalLeavesTheScreenUsable) {
    // The server refuses this message until mend() is called for it; in between the screen must
    // stay open with a button that still works.
    m_oServer.refuse("getBindAccountAward", 10005);
    open(1);
    tap("Claim");
    EXPECT_TRUE(isOpen());
    m_oServer.mend("getBindAccountAward");
    m_oRobot.wait(3);
    tap("Claim");
    EXPECT_FALSE(isOpen());
}

TEST_F(AdviseLayerTest, ARewardTellsWhatItIsWhileItIsHeldOrAfterATap) {
    open(1);
    const auto& icon = dynamic_cast<const RewardIcon&>(m_oRobot.see(a<RewardIcon>()));
    const std::string name = getRewardName(icon.getReward());
    // It stands below it anyway.
    const auto countNames = [&] { return m_oRobot.all(name).size(); };
    const Point middle = icon.toWorld(icon.at(0.5f, 0.5f));
    m_oRobot.down(middle);
    // The name below the icon is the one counted here. Holding adds the hint as a second within
    // half a second, and letting go removes it; after a tap it stays until the next touch.
    EXPECT_EQ(countNames(), 1);
    m_oRobot.wait(0.5f);
    EXPECT_EQ(countNames(), 2);
    m_oRobot.up();
    m_oRobot.wait(0.1f);
    EXPECT_EQ(countNames(), 1);
    m_oRobot.tap(middle);
    m_oRobot.wait(1);
    EXPECT_EQ(countNames(), 2);
    m_oRobot.tap({10, 10});
    EXPECT_EQ(countNames(), 1) << "the next touch takes it away";
}

TEST_F(AdviseLayerTest, AllTextsHaveTheirPlace) {
    int kind = 0;
    everywhere(m_oRobot, "advice", [&] {
        // Successive calls get the kinds 1, 2, 3, 1 and so on.
        Node* screen = open(kind++ % 3 + 1);
        EXPECT_EQ(m_oRobot.all(a<RewardIcon>()).size(), 3) << m_oRobot.describeScreen();
        return screen;
    });
}
