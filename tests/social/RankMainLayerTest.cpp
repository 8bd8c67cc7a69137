/*
 * Plays the ranking screen as a player would, against a simulated world, and checks which pages it
 * asks for and which rows it then shows. Lords go into the world before the screen opens; the
 * robot then chooses tabs, drags the list beyond its ends or taps "My rank". The server keeps the
 * requests it got, and getAsked turns them into short strings such as "1 20" for comparison. Some
 * tests replace, refuse, delay or break off the answer and look at what is left on the screen.
 */
#include "social/RankMainLayer.h"

#include "model/role/Role.h"
#include "social/SocialScreens.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/lists/RowList.h"
#include "uikit/lists/TabPages.h"

namespace {

constexpr const char* kMessage = "getRankInfo";

class RankMainLayerTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerSocialScreens();
    }
    Node* open() {
        Node* screen = openScreen("RankMainLayer");
        m_oRobot.awaitReply();
        m_oRobot.wait(0.1f);
        return screen;
    }
    void tap(const std::string& text) { DemoPlayer::tap(text, 0.1f); }
    /// Weaker lords than those who are there, from the strongest down: Lord 1, Lord 2 and so on.
    void addLords(int count) {
        for (int i = 1; i <= count; ++i) {
            loginToCp::RoleInfo& role = m_oWorld.addLord().getRole();
            role.set_name("Lord " + std::to_string(i));
            role.set_currstrength(800 - i);
        }
    }
    // Puts the list at one of its ends first, so that the drag goes beyond it and not merely
    // through the rows. Where the top offset is above 0, max makes both directions start from the
    // same place.
    void pull(bool up) {
        auto& rows = m_oRobot.see<RowList>();
        rows.setOffset(up ? Point{0, std::max(rows.getTopOffset().y, 0.0f)} : rows.getTopOffset());
        m_oRobot.drag({300, up ? 200.0f : 520.0f}, {300, up ? 420.0f : 300.0f});
        m_oRobot.awaitReply();
        m_oRobot.wait(1);
    }
    /// The ranking and the rank behind which more was asked for, request by request.
    std::vector<std::string> getAsked() const {
        std::vector<std::string> asked;
        for (const args& one : m_oServer.getRequests()) {
            if (!one.has_getrankinfo()) continue;
            asked.push_back(one.getrankinfo().inputmeta(1) + " " + one.getrankinfo().inputmeta(2));
        }
        return asked;
    }
};

}  // namespace

// "1 0" comes from opening the screen and "9 0" from the first look at Wealth. The two later taps
// add no request, so the rows of a tab are kept while another is shown.
TEST_F(RankMainLayerTest, EachTabAsksOnceAndShowsItsBest) {
    open();
    EXPECT_TRUE(m_oRobot.sees("Bertram"));
    EXPECT_TRUE(m_oRobot.sees("[Crown of the Realm]"));
    tap("Wealth");
    EXPECT_TRUE(m_oRobot.sees("4000000")) << m_oRobot.describeScreen();
    tap("Power");
    tap("Wealth");
    EXPECT_EQ(getAsked(), (std::vector<std::string>{"1 0", "9 0"}));
}

TEST_F(RankMainLayerTest, APullBeyondAnEndLoadsMore) {
    constexpr bool kUp = true;
    addLords(40);
    open();
    pull(!kUp);
    EXPECT_EQ(getAsked().size(), 1) << "nobody is better than the first";
    for (const char* asked : {"1 20", "1 40", "1 60"}) {
        pull(kUp);
        EXPECT_EQ(getAsked().back(), asked);
    }
    // Three pages of 20 and a last one of 7. After that short page the next pull sends nothing,
    // and the requests stay at four: one from opening, three from pulls.
    EXPECT_EQ(m_oRobot.see<RowList>().getCount(), 67);
    pull(kUp);
    EXPECT_EQ(getAsked().size(), 4) << "nobody comes behind the last";
}

TEST_F(RankMainLayerTest, ThePlayerFindsHisPlaceAndReadsOnInBothDirections) {
    constexpr bool kUp = true;
    addLords(40);
    // Lords 1 to 29 are stronger than 770, so the first page of 20 can't hold him.
    lord().getRole().set_currstrength(770);
    open();
    EXPECT_FALSE(m_oRobot.sees("Maren"));
    tap("My rank");
    EXPECT_EQ(getAsked().back(), "5 20") << "the last one whom he has seen";
    EXPECT_TRUE(m_oRobot.sees("Maren"));
    EXPECT_TRUE(m_oRobot.sees(picture("SecondUIBG/liebiaoxuanzhongkuang.png")));
    // His page, ranks 21 to 40, stands alone now, so the first page has to be asked for again.
    // Three pages of 20 make the 60 rows counted below.
    pull(!kUp);
    EXPECT_EQ(getAsked().back(), "1 0");
    pull(kUp);
    EXPECT_EQ(getAsked().back(), "1 40");
    EXPECT_EQ(m_oRobot.see<RowList>().getCount(), 60);
}

TEST_F(RankMainLayerTest, AllSevenAreReadToTheEndAndBack) {
    constexpr bool kUp = true;
    constexpr int kAlliances = 6;
    const Sight best = picture("SecondUIIcon/icon_paiming01.png");
    const Sight frame = picture("SecondUIBG/liebiaoxuanzhongkuang.png");
    addLords(30);
    open();
    // Pulls until a pull adds no row, and returns the count. An empty list ends the loop before
    // the first pull.
    const auto readOn = [this](bool up) {
        auto& rows = m_oRobot.see<RowList>();
        for (int count = 0; count != rows.getCount();) {
            count = rows.getCount();
            pull(up);
        }
        return rows.getCount();
    };
    for (int tab = 0; tab <= kAlliances; ++tab) {
        SCOPED_TRACE(tab);
        m_oRobot.find<TabPages>()->choose(tab);
        m_oRobot.awaitReply();
        m_oRobot.wait(0.1f);
        const int all = readOn(kUp);
        EXPECT_FALSE(tab != kAlliances && m_oRobot.sees(best));
        if (tab != kAlliances) {
            tap("My rank");
            EXPECT_TRUE(m_oRobot.sees(frame)) << m_oRobot.describeScreen();
            readOn(!kUp);
            // After "My rank" the list is read to its top and then to its end, and must come to
            // the same number as in the first reading.
            EXPECT_EQ(readOn(kUp), all) << "nobody is left out, and nobody told twice";
        }
        m_oRobot.see<RowList>().scrollToTop();
        m_oRobot.wait(1);
        EXPECT_TRUE(m_oRobot.sees(best));
    }
}

TEST_F(RankMainLayerTest, WhoHasNoPlaceYetReadsOn) {
    constexpr bool kUp = true;
    addLords(40);
    open();
    // The answer succeeds for ranking 5 but holds no row, which is how a player without a place
    // looks. The rows already shown must stay, and the next pull goes on behind rank 20.
    m_oServer.replace(kMessage, [](args reply) {
        reply.mutable_getrankinfo()->set_operatestatus(iSUCCESS);
        reply.mutable_getrankinfo()->set_ranktype(5);
        return reply;
    });
    tap("My rank");
    m_oServer.mend(kMessage);
    EXPECT_TRUE(m_oRobot.sees("Bertram"));
    pull(kUp);
    EXPECT_EQ(getAsked().back(), "1 20");
}

TEST_F(RankMainLayerTest, AHeroWhomNobodyKnowsIsLeftOut) {
    constexpr bool kUp = true;
    int unknown = 5;
    m_oServer.replace(kMessage, [&unknown](args reply) {
        getRankInfo& info = *reply.mutable_getrankinfo();
        info.set_operatestatus(iSUCCESS);
        info.set_ranktype(std::stoi(info.inputmeta(1)));
        for (int i = 1; i <= 20; ++i) {
            auto& row = *info.add_userranklist();
            row.set_rank(std::stoi(info.inputmeta(2)) + i);
            row.set_heroname(i == unknown ? "99" : "11001");
        }
        return reply;
    });
    for (const auto& [hero, asked] : {std::pair(5, "3 20"), {20, "3 19"}}) {
        unknown = hero;
        Node* screen = open();
        for (const int tab : {5, 0, 5}) {
            m_oRobot.find<TabPages>()->choose(tab);
            m_oRobot.awaitReply();
        }
        // Of 20 rows one has an unknown hero, so 19 remain, also after leaving the tab and coming
        // back. The next page is asked for behind the last row shown: 20 when the fifth is
        // missing, 19 when the twentieth is.
        EXPECT_EQ(m_oRobot.see<RowList>().getCount(), 19);
        pull(kUp);
        EXPECT_EQ(getAsked().back(), asked) << "there are more all the same";
        closeScreen(screen);
    }
}

TEST_F(RankMainLayerTest, OnlyLordsWearTheCrown) {
    m_oServer.replace(kMessage, [](args reply) {
        getRankInfo& info = *reply.mutable_getrankinfo();
        info.set_operatestatus(iSUCCESS);
        info.set_ranktype(std::stoi(info.inputmeta(1)));
        auto& row = *info.add_userranklist();
        row.set_rank(1);
        row.set_rolename("Bertram");
        row.set_alliancename("Iron Oath");
        row.set_isguardian(true);
        row.set_zhuhoutype(1);
        return reply;
    });
    open();
    EXPECT_TRUE(m_oRobot.sees(picture("uiEffects/wangguan.png")));
    const Node& name = m_oRobot.see("Bertram");
    // at(1, 0) is the right end of the name and toWorld({}) the left end of the crown, so the
    // crown must stand behind the name.
    EXPECT_LE(name.toWorld(name.at(1, 0)).x, m_oRobot.see(picture("uiEffects/wangguan.png")).toWorld({}).x);
    const Node& land = m_oRobot.see(picture("uiEffects/zhuhou_xuejing.png"));
    EXPECT_LE(land.toWorld(land.at(1, 0)).x, m_oRobot.see("Iron Oath").toWorld({}).x);
    m_oRobot.find<TabPages>()->choose(6);
    m_oRobot.awaitReply();
    m_oRobot.wait(0.1f);
    EXPECT_TRUE(m_oRobot.sees("Iron Oath")) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees(picture("uiEffects/wangguan.png")));
}

TEST_F(RankMainLayerTest, ABadConnectionLosesNothing) {
    m_oServer.refuse(kMessage, 29001);
    open();
    EXPECT_EQ(m_oRobot.see<RowList>().getCount(), 0);
    m_oServer.mend(kMessage);
    // The failed page isn't kept as an empty one: leaving the tab and returning asks again.
    tap("Wealth");
    tap("Power");
    EXPECT_TRUE(m_oRobot.sees("Bertram")) << "whoever comes back asks again";

    m_oServer.hangUpAfter(kMessage);
    m_oRobot.tap("My rank");
    m_oRobot.until([] { return SessionState::sharedInstance().isReady() && !hasRequests(); });
    EXPECT_TRUE(m_oRobot.sees("Bertram"));

    m_oServer.mend(kMessage);
    m_oRobot.wait(1);
    m_oServer.delay(kMessage, 3'000);
    m_oRobot.tap("My rank");
    closeScreen(m_oRobot.find<RankMainLayer>());
    // The wait outlasts the delay, so the answer arrives when the screen is already closed.
    m_oRobot.wait(5);
    EXPECT_FALSE(m_oRobot.sees("Bertram"));
}

TEST_F(RankMainLayerTest, AllTextsHaveTheirPlace) {
    struct Case {
        const char* name;
        int tab;
    };
    addLords(20);
    for (const Case& c : {Case{"ranked-lords", 0}, {"ranked-heroes", 5}, {"ranked-alliances", 6}}) {
        everywhere(m_oRobot, c.name, [&] {
            Node* screen = open();
            m_oRobot.find<TabPages>()->choose(c.tab);
            m_oRobot.awaitReply();
            m_oRobot.wait(0.1f);
            return screen;
        });
    }
}
