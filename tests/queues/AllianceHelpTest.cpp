/*
 * Plays the alliance's help screen through a robot that taps and reads it, against a server and a
 * world that the tests can change. Each test opens the screen, acts as a player would, and then
 * compares what is shown with the client's model and often with the server's own state. Replies
 * can be refused, delayed, replaced or cut off to see that neither side loses or invents anything.
 * Messages stay on the screen for a while, so tests wait for them to go before they look for the
 * next one.
 */
#include "localdb/Texts.h"
#include "queues/AllianceHelpLayer.h"

#include "engine/controls/EditBox.h"
#include "model/alliance/WaitingRequests.h"
#include "model/city/City.h"
#include "net/Notices.h"
#include "queues/PostHelpLayer.h"
#include "tests/Everywhere.h"
#include "tests/queues/QueuesTest.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

constexpr const char* kAsk = "Ask for resources";
/// Until it has gone.
constexpr float kToast = 4;
constexpr const char* kHelped = "You have helped a member.";

class AllianceHelpTest : public QueuesTest {
protected:
    Node* open() {
        Node* hub = openScreen("AllianceHelpLayer");
        m_oRobot.wait(0.3f);
        return hub;
    }
    Node* openResources() {
        Node* hub = open();
        m_oRobot.tap("Resources");
        m_oRobot.wait(0.3f);
        return hub;
    }
    void tap(const Sight& button) { DemoPlayer::tap(button, 0.3f); }
    size_t count(const char* text) const { return m_oRobot.all(text).size(); }
    static int getWaiting() { return WaitingRequests::sharedInstance()->getAllianceCoolingHelpCount(); }
    /// The model and the world agree. What has grown meanwhile doesn't count.
    void expectStock(int grain, int iron) {
        const City& city = *getMyCity();
        // The server is asked first, and only then are its stocks compared with the client's.
        ask("backGame", {getMyRoleId()});
        EXPECT_NEAR(lord().getCity().totalgrain(), city.getTotalGrain(), 40);
        EXPECT_NEAR(lord().getCity().totaliron(), city.getTotalIron(), 40);
        // Division of whole numbers gives 0 for any difference below 5000 either way: 904,999
        // passes for 900,000, but 905,000 doesn't. This leaves room for what the city produces
        // during the test.
        EXPECT_EQ((city.getTotalGrain() - grain) / 5000, 0) << city.getTotalGrain();
        EXPECT_EQ((city.getTotalIron() - iron) / 3000, 0) << city.getTotalIron();
    }
    void typeAmounts(const char* grain, const char* iron) {
        // Expects the box for grain before the one for iron. Each is emptied first, because
        // amounts of an earlier call may still be in it.
        const std::vector<Node*> boxes = m_oRobot.all(a<EditBox>());
        for (size_t i = 0; i < 2; ++i) {
            m_oRobot.tap(*boxes[i]);
            while (!dynamic_cast<EditBox*>(boxes[i])->getText().empty()) m_oRobot.press(Key::Backspace);
            m_oRobot.type(i == 0 ? grain : iron);
            m_oRobot.press(Key::Return);
        }
    }
};

}  // namespace

TEST_F(AllianceHelpTest, MembersWaitForHelpWithTheirBuildings) {
    EXPECT_EQ(getWaiting(), 3) << "the login tells of them";
    open();
    EXPECT_EQ(count("Edda"), 2);
    EXPECT_EQ(count("Help"), 3);
    const auto readTime = [this] { return m_oRobot.see<ReverseTimeLayer>().getSeconds(); };
    const int64_t before = readTime();
    tap("Help");
    EXPECT_TRUE(m_oRobot.sees(kHelped));
    // The clock runs on between both readings, hence the 3 seconds of tolerance.
    EXPECT_NEAR(before - readTime(), 300, 3) << "five minutes less at once";
    EXPECT_EQ(count("Help"), 2);
    EXPECT_EQ(getWaiting(), 2);
    tap("Help all");
    EXPECT_EQ(getWaiting(), 0);
    // The message about the help just given has to go before the next one can be read.
    m_oRobot.wait(kToast);
    EXPECT_TRUE(m_oRobot.sees("Nobody needs help now."));
    // What the help has achieved is announced over the buttons.
    ASSERT_TRUE(m_oRobot.until([this] { return !m_oRobot.sees(picture("emblem/trophy.png")); }));
    tap("Help all");
    EXPECT_TRUE(m_oRobot.sees("There is nobody to help."));
}

TEST_F(AllianceHelpTest, ThePlayerAsksForOneQueueAfterTheOther) {
    // Three queues run, but only two can be asked for. The second has just ten minutes left, the
    // others more than four hours.
    work({{kBuild, 1, 4 * kHour + 30}, {kBuild, 2, 600}, {kBuild, 3, 6 * kHour}});
    open();
    m_oRobot.wait(1);
    // Each request adds one entry under the player's own name, and the button then stands for the
    // next queue.
    for (size_t own : {1, 2}) {
        tap("Ask for help");
        m_oRobot.wait(kToast);
        EXPECT_EQ(count("Maren"), own);
    }
    EXPECT_EQ(count("Help"), 3) << "not for the player's own";
    EXPECT_FALSE(m_oRobot.sees("Ask for help")) << "her builders need no help now";
    tap("Help all");
    m_oRobot.wait(kToast);
    EXPECT_EQ(count("Maren"), 2);
}

TEST_F(AllianceHelpTest, WhatHasEndedLeavesTheList) {
    auto& queue = *m_oWorld.findLord(1005)->getLogin().mutable_upgradequeueinfo(0);
    // The queue starts now and takes 20,000 milliseconds, so it ends while the robot waits for 21
    // seconds with the screen open.
    queue.set_lasttime(m_oRobot.getMillis());
    queue.set_usedtime(20'000);
    open();
    EXPECT_TRUE(m_oRobot.sees("Tilda"));
    m_oRobot.wait(21);
    EXPECT_FALSE(m_oRobot.sees("Tilda"));
    EXPECT_EQ(count("Help"), 2);
}

TEST_F(AllianceHelpTest, ARefusalChangesNothing) {
    work({{kBuild, 1, 5 * kHour + 60}});
    struct Case {
        const char* message;
        const char* button;
        bool isInResources;
    };
    // Without a button, the refused message is the one that the screen sends as it opens, so
    // opening is enough to see the refusal.
    const Case cases[] = {{"getCoolingClearInfo", nullptr, false},     {"helpCoolingClear", "Help", false},
                          {"helpAllCoolingClear", "Help all", false},  {"postCoolingClear", "Ask for help", false},
                          {"getResourceTransportInfo", nullptr, true}, {"helpResourceTransport", "Help", true}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.message);
        m_oServer.refuse(c.message, 29002);
        Node* hub = c.isInResources ? openResources() : open();
        // Counted after opening, since a refused list may have no entries at all; only the tap
        // must not change it.
        const size_t before = count("Help");
        if (c.button != nullptr) tap(c.button);
        EXPECT_TRUE(m_oRobot.sees(containing("There is more than enough")));
        EXPECT_EQ(count("Help"), before);
        EXPECT_EQ(getWaiting(), 3);
        m_oServer.mend(c.message);
        closeScreen(hub);
        // All cases expect the same text, so a message left over from one would let the next pass
        // wrongly.
        m_oRobot.wait(kToast);
    }
    // Checked once after all the cases, as none of them may have moved any resources.
    expectStock(900'000, 700'000);
}

TEST_F(AllianceHelpTest, HelpCountsWithoutTheScreen) {
    // Two seconds are long enough for the screen to be closed before the reply arrives. The model
    // has to take it in all the same.
    for (const char* message : {"helpCoolingClear", "helpResourceTransport"}) m_oServer.delay(message, 2'000);
    Node* hub = open();
    tap("Help");
    closeScreen(hub);
    EXPECT_TRUE(m_oRobot.awaitReply());
    EXPECT_EQ(getWaiting(), 2);
    hub = openResources();
    tap("Help");
    closeScreen(hub);
    EXPECT_TRUE(m_oRobot.awaitReply());
    // The first request for resources asks for 35,000 iron and no grain: 700,000 - 35,000 =
    // 665,000.
    expectStock(900'000, 665'000);
}

TEST_F(AllianceHelpTest, ALostConnectionLosesNothing) {
    m_oServer.hangUpAfter("helpResourceTransport");
    openResources();
    tap("Help");
    // A fall below 690,000 can't come from anything but the 35,000 sent, so it shows that the
    // client has learnt of the help despite the lost connection.
    ASSERT_TRUE(m_oRobot.until([] { return getMyCity()->getTotalIron() < 690'000; }));
    // Takes the server's own stocks as the measure, so a client that had paid twice or not at all
    // would fail.
    expectStock(lord().getCity().totalgrain(), lord().getCity().totaliron());
    m_oServer.mend("helpResourceTransport");

    m_oServer.hangUpAfter("postResourceTransport");
    tap(kAsk);
    typeAmounts("1", "");
    m_oRobot.tap("Ask for help");
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Maren"); })) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees(a<PostHelpLayer>())) << "it would ask a second time";
    m_oServer.mend("postResourceTransport");
}

TEST_F(AllianceHelpTest, ResourcesAreSentAsAskedFor) {
    openResources();
    EXPECT_TRUE(m_oRobot.sees(" 12000"));
    tap("Help");
    expectStock(900'000, 665'000);
    tap("Help");
    // The second request takes both: 12,000 grain, from 900,000 to 888,000, and 40,000 iron, from
    // 665,000 to 625,000.
    expectStock(888'000, 625'000);
    m_oRobot.wait(kToast);
    EXPECT_TRUE(m_oRobot.sees("Nobody needs resources now."));
    EXPECT_EQ(m_oWorld.findLord(1005)->getCity().totaliron(), 130'000);
}

TEST_F(AllianceHelpTest, AbsurdRequestsTakeNothing) {
    auto& need = *m_oWorld.findLord(1005)->state.mutable_getresourcetransportinfo()->mutable_transportrequestinfo(0);
    need.set_grain(-50'000);
    // The server's answer is replaced by plain success, so that the client alone decides what the
    // odd amount does to its stock.
    m_oServer.replace("helpResourceTransport", [](args reply) {
        reply.mutable_helpresourcetransport()->set_operatestatus(iSUCCESS);
        return reply;
    });
    openResources();
    EXPECT_FALSE(m_oRobot.sees(containing("-5")));
    tap("Help");
    // Subtracting -50,000 would raise the grain to 950,000. The limit allows 1000 for what grows
    // meanwhile.
    EXPECT_LT(getMyCity()->getTotalGrain(), 901'000);
}

TEST_F(AllianceHelpTest, TheAllianceSendsWhatThePlayerAsksFor) {
    openResources();
    tap(kAsk);
    EXPECT_TRUE(m_oRobot.sees("(5/5)"));
    // Amounts are entered in thousands, so 1.5 is shown as 1500 below and arrives as 1500 grain.
    typeAmounts("1.5", "");
    tap("Ask for help");
    EXPECT_TRUE(m_oRobot.sees("Your alliance has been asked for resources."));
    EXPECT_FALSE(m_oRobot.sees(a<PostHelpLayer>()));
    EXPECT_TRUE(m_oRobot.sees(" 1500"));
    m_oRobot.wait(120);
    expectStock(901'500, 700'000);

    tap(kAsk);
    EXPECT_TRUE(m_oRobot.sees("(4/5)"));
    // One of the two amounts may be zero as long as the other isn't.
    typeAmounts("0", "600");
    tap("Ask for help");
    EXPECT_EQ(CoolingManager::sharedInstance()->getResourceTransHelpCount(), 2);
    tap("Cancel");
    EXPECT_FALSE(m_oRobot.sees("Maren"));
    // Cancelling takes back the second request only; the first one still counts.
    EXPECT_EQ(CoolingManager::sharedInstance()->getResourceTransHelpCount(), 1);
    EXPECT_EQ(lord().getCounter(14).remaincount(), 1);
}

TEST_F(AllianceHelpTest, RequestsThatCannotBeAreNotSent) {
    openResources();
    tap(kAsk);
    struct Case {
        const char* grain;
        const char* iron;
        const char* told;
    };
    // The limit itself is allowed: 660.001 means 660,001 and is one too many, while 660 passes and
    // the complaint moves on to the iron. Grain is checked first, as the third case has too much
    // of both.
    const Case cases[] = {{"", "", "Please enter how much you need."},
                          {"-", "abc", "Please enter how much you need."},
                          {"660.001", "661", "You can ask for 660000 grain at most."},
                          {"660", "661", "You can ask for 660000 iron at most."}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.told);
        typeAmounts(c.grain, c.iron);
        tap("Ask for help");
        EXPECT_TRUE(m_oRobot.sees(c.told)) << m_oRobot.describeScreen();
        m_oRobot.wait(kToast);
    }
    auto& buildings = getMyCity()->getBuildingArray();
    // Only the client's model loses its markets. The amount that follows is valid, so the missing
    // building is the one reason left to refuse.
    std::erase_if(buildings, [](const auto& one) { return one->getType() == iTYPE_TOWN_MARKET; });
    typeAmounts("660", "");
    tap("Ask for help");
    EXPECT_TRUE(m_oRobot.sees("You need a market to receive resources."));
    // Covers all attempts above: each has to be stopped before anything is sent.
    EXPECT_EQ(countRequests(&args::has_postresourcetransport), 0);
}

TEST_F(AllianceHelpTest, EachTabHasItsExplanation) {
    open();
    // Both tabs share the buttons that open and close the explanation, so only its text tells
    // which one is shown.
    for (const auto& [tab, text] : {std::pair{"Speed-up", "Members who wait"}, {"Resources", "Members who need"}}) {
        tap(tab);
        tap(picture("SecondUIBtn/yuananniun.png"));
        m_oRobot.wait(1);
        EXPECT_TRUE(m_oRobot.sees(containing(text))) << m_oRobot.describeScreen();
        m_oRobot.tap(picture("SecondUIBtn/guanbin.png"));
        m_oRobot.wait(1);
    }
}

TEST_F(AllianceHelpTest, AllTextsHaveTheirPlace) {
    work({{kBuild, 1, 5 * kHour + 60}});
    constexpr const char* kNeedy[] = {"Edwin", "Fenna", "Garmund", "Halrada", "Ingram", "Perrin"};
    for (int i = 0; i < 12; ++i) {
        // The first request of this lord is the pattern for the others, so he must have one
        // already.
        auto& needs = *m_oWorld.findLord(1007)->state.mutable_getresourcetransportinfo();
        auto& more = *needs.add_transportrequestinfo();
        more = needs.transportrequestinfo(0);
        more.set_transportrequestid(needs.transportrequestinfo(0).transportrequestid() + 1 + i);
        more.set_requestername(kNeedy[i % 6]);
        // Grain is missing in every third request and iron in the one after it, so rows with one
        // and with two amounts occur. The largest is 12,000 + 7000 * 11 = 89,000.
        more.set_grain(i % 3 == 0 ? 0 : 12000 + 7000 * i);
        if (i % 3 == 1) more.set_iron(0);
    }
    everywhere(m_oRobot, "help", [this] { return open(); });
    everywhere(m_oRobot, "resources", [this] {
        Node* hub = open();
        // The tab is found by its translated label. openResources taps the English one and would
        // miss it in another language.
        m_oRobot.tap(TranslateUI(Text::ResourceHelp));
        m_oRobot.wait(0.3f);
        return hub;
    });
    everywhere(m_oRobot, "post", [this] {
        Node* hub = open();
        m_oRobot.tap(TranslateUI(Text::ResourceHelp));
        // The form is put into the open screen directly, without a tap on the button that leads to
        // it.
        openScreen(PostHelpLayer::create({}), {.in = hub});
        m_oRobot.wait(0.3f);
        return hub;
    });
}
