/*
 * Tests the settings screen: the two sound switches, the two switches for what others see of a
 * VIP, the account panel and logging out. The tests open the screen anew to learn what was kept,
 * and read its four switches as a string of signs with getMarks(). The sound switches live in the
 * shared AudioMgr, while the VIP switches come from the server and are remembered in a static
 * value of the screen.
 */
#include "login/SystemSettingLayer.h"

#include "engine/controls/MenuItem.h"
#include "engine/render/Sprite.h"
#include "login/AccountMgrLayer.h"
#include "login/LoginScreens.h"
#include "login/QuickLoginLayer.h"
#include "model/role/Role.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/AudioMgr.h"

namespace {

constexpr const char* kBox = "login/switch.png";
constexpr const char* kChoice = "login/switch_on.png";

class SystemSettingLayerTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerLoginScreens();
    }
    void TearDown() override {
        // AudioMgr is shared by the whole program, so a switch left off here would still be off in
        // the next test.
        AudioMgr::sharedInstance().switchBgMusic(true);
        AudioMgr::sharedInstance().switchFgEffect(true);
        DemoPlayer::TearDown();
    }
    void open() {
        openScreen("SystemSettingLayer");
        m_oRobot.wait(0.1f);
    }
    /// From the top to the foot: music, sounds, VIP in chat, announcement.
    enum Switch : size_t { Music, Sounds, Chat, Arrival };
    void tap(Switch which) {
        // The menu items are counted with Back and help in front: Chat is 2, so it is item 4.
        m_oRobot.tap(*m_oRobot.all(a<MenuItem>()).at(kBefore + which));
        m_oRobot.wait(0.1f);
    }
    void setVipStatus(int status) {
        lord().state.mutable_getsettinginfo()->set_vipstatus(status);
        // Forgets the answer of an earlier screen; otherwise the next one wouldn't ask the server
        // for the new status.
        SystemSettingLayer::sm_oVipVisibility = std::nullopt;
    }
    /// A sign for each mark, from Music to Arrival.
    std::string getMarks() const {
        std::string marks;
        for (const Node* box : m_oRobot.all(picture(kBox))) {
            // A box is on when a mark lies within the same parent. With only the sounds switched
            // off the result is "+-++".
            marks += std::ranges::any_of(m_oRobot.all(picture(kChoice)),
                                         [box](const Node* mark) { return mark->isInside(box->getParent()); })
                         ? '+'
                         : '-';
        }
        return marks;
    }
    size_t countAsked() const {
        return static_cast<size_t>(std::ranges::count_if(m_oServer.getRequests(), &args::has_getsettinginfo));
    }

private:
    /// Back and help.
    static constexpr size_t kBefore = 2;
};

}  // namespace

TEST_F(SystemSettingLayerTest, SoundsAreSwitchedAtOnceAndKept) {
    open();
    EXPECT_EQ(getMarks().substr(0, 2), "++");
    tap(Music);
    EXPECT_FALSE(AudioMgr::sharedInstance().getBgMusicOn());
    tap(Sounds);
    EXPECT_FALSE(AudioMgr::sharedInstance().getFgEffectOn());
    m_oRobot.tap("Back");
    open();
    EXPECT_EQ(getMarks().substr(0, 2), "--");
    tap(Music);
    EXPECT_TRUE(AudioMgr::sharedInstance().getBgMusicOn());
}

TEST_F(SystemSettingLayerTest, WhatOthersSeeIsForTheServerToSay) {
    // The value 2 stands for the chat and 1 for the arrival. 6 is 4 + 2, so it reads "+-" like 2:
    // higher bits change no mark.
    for (const auto& [status, marks] :
         std::map<int, std::string>{{0, "--"}, {1, "-+"}, {2, "+-"}, {3, "++"}, {6, "+-"}}) {
        SCOPED_TRACE(status);
        setVipStatus(status);
        open();
        EXPECT_EQ(getMarks().substr(2), marks);
        m_oRobot.tap("Back");
    }
    const size_t asked = countAsked();
    open();
    EXPECT_EQ(countAsked(), asked) << "it is known by now";
    // The last status of the loop was 6, so the chat was on and this tap switches it off.
    tap(Chat);
    EXPECT_EQ(getMarks().substr(2), "--");
    // A refused change must leave the mark as it was.
    m_oServer.refuse("changeVipStatus", 10005);
    tap(Arrival);
    EXPECT_EQ(getMarks().substr(2), "--");
    m_oServer.mend("changeVipStatus");
    tap(Arrival);
    EXPECT_EQ(getMarks().substr(2), "-+");
    // Only the two lowest bits are compared, since the status began as 6 and may still hold the 4.
    EXPECT_EQ(lord().state.getsettinginfo().vipstatus() & 3, 1);
}

TEST_F(SystemSettingLayerTest, ALateAnswerCountsWithoutTheScreen) {
    setVipStatus(1);
    // The screen is closed long before the answer. The second screen is read after 0.1 seconds,
    // too early for an answer of its own, so its marks can come only from the first request.
    m_oServer.delay("getSettingInfo", 5000);
    Node* settings = openScreen("SystemSettingLayer");
    m_oRobot.wait(0.1f);
    closeScreen(settings);
    m_oRobot.wait(6);
    open();
    EXPECT_EQ(getMarks().substr(2), "-+");
}

TEST_F(SystemSettingLayerTest, ARegisteredAccountIsShownAnew) {
    open();
    m_oRobot.see<SystemSettingLayer>().callManageAccount();
    const Node* before = m_oRobot.find<AccountMgrLayer>();
    ASSERT_NE(before, nullptr);
    post("event_upgrade_account_succeed");
    m_oRobot.wait(0.1f);
    ASSERT_NE(m_oRobot.find<AccountMgrLayer>(), nullptr);
    // The old panel may be gone by now, so its address is compared and nothing is read from it.
    EXPECT_NE(m_oRobot.find<AccountMgrLayer>(), before);
    EXPECT_TRUE(m_oRobot.sees("Your account is registered and bound."));
}

TEST_F(SystemSettingLayerTest, ThePlayerCanGoToAnotherServer) {
    open();
    m_oRobot.tap("Log out");
    m_oRobot.wait(0.1f);
    EXPECT_EQ(getMyRole(), nullptr);
    EXPECT_TRUE(m_oRobot.sees(a<QuickLoginLayer>()));
}

TEST_F(SystemSettingLayerTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "settings", [&] {
        open();
        EXPECT_EQ(getMarks().size(), 4) << m_oRobot.describeScreen();
        return m_oRobot.find<SystemSettingLayer>();
    });
}
