/*
 * Plays a lord who reads his alliance's event log and battle list and writes on message boards,
 * and compares the screens with what the test server holds. Entries are put straight into the
 * league's state; then a screen is opened and m_oRobot taps, drags and types in it. Some tests
 * also count or inspect the requests in m_oServer, or make it refuse one. How events are worded is
 * checked without a screen, through describeEvent and readBattle.
 */
#include <numeric>

#include "alliance/AllianceEventLayer.h"
#include "alliance/AllianceMessageLayer.h"
#include "alliance/AllianceMilitaryInfoLayer.h"
#include "alliance/EventText.h"
#include "alliance/MessageEditLayer.h"
#include "base/TimeText.h"
#include "engine/controls/EditBox.h"
#include "localdb/DateText.h"
#include "model/city/City.h"
#include "model/troops/Troop.h"
#include "tests/BareMap.h"
#include "tests/Everywhere.h"
#include "tests/alliance/AllianceTest.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/TextArea.h"

namespace {

/// What the alliance remembers.
class LogTest : public AllianceTest {
protected:
    // Clears the log first, so that cases run one after another don't add up. The highest number
    // is noted last and so is the newest, which a freshly opened log shows.
    void fillLog(int entries) {
        league().state.mutable_getallianceevent()->clear_allianceeventinfo();
        for (int i = 1; i <= entries; ++i) {
            note(m_oWorld, league(), League::Deed::Left, {"Lord " + std::to_string(i)});
        }
        m_oRobot.wait(1);
    }
    /// Drags the rows beyond an end of the list.
    void pull(ListEnd end) {
        auto& rows = m_oRobot.see<RowList>();
        const bool isLast = end == ListEnd::Last;
        // The list is first put at the chosen end, so that the drag goes past it. For the last row
        // that is offset 0, unless the top offset is above 0: then both ends start from the same
        // place.
        rows.setOffset(isLast ? Point{0, std::max(rows.getTopOffset().y, 0.0f)} : rows.getTopOffset());
        m_oRobot.drag({300, isLast ? 200.0f : 520.0f}, {300, isLast ? 520.0f : 200.0f});
        m_oRobot.awaitReply();
        m_oRobot.wait(1);
    }
    /// And once more, where nothing is left to be shown.
    void pullUntil(ListEnd end, const std::string& entry) {
        // The limit ends the loop if the entry never appears; 500 entries in pages of 20 need far
        // fewer than 60 pulls. The pull after the loop starts with the entry in sight and must not
        // lose it.
        for (int pulls = 0; pulls < 60 && !m_oRobot.sees(entry); ++pulls) pull(end);
        pull(end);
        EXPECT_TRUE(m_oRobot.sees(entry));
    }
    size_t countRequests() const {
        return static_cast<size_t>(
            std::ranges::count_if(m_oServer.getRequests(), [](const args& one) { return one.has_getallianceevent(); }));
    }
    static std::string tellOfLeaving(int lord) { return "Lord " + std::to_string(lord) + " has left the alliance."; }
    void write(const std::string& text) {
        const auto& area = m_oRobot.see<TextArea>();
        // The area may still hold a text that was turned down, so it is emptied before anything is
        // typed.
        m_oRobot.tap(area);
        while (!area.getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(text);
        m_oRobot.press(Key::Return);
        tap("Send");
    }
};

}  // namespace

TEST_F(LogTest, ALogIsReadToItsEndAndBack) {
    struct Case {
        int entries;
        size_t requests;
    };
    // A page holds 20 entries, and one that isn't full marks the end. So 5 entries take 1 request.
    // 20 take 2, as only an empty second page tells that nothing follows. 65 take 20 + 20 + 20 +
    // 5, thus 4, and 500 take 25 full pages and an empty one, thus 26.
    for (const Case& c : {Case{5, 1}, {20, 2}, {65, 4}, {500, 26}}) {
        SCOPED_TRACE(c.entries);
        fillLog(c.entries);
        const size_t before = countRequests();
        Node* screen = open("AllianceEventLayer");
        EXPECT_TRUE(m_oRobot.sees(tellOfLeaving(c.entries)));
        pullUntil(ListEnd::Last, tellOfLeaving(1));
        EXPECT_EQ(countRequests() - before, c.requests);
        // At most 60 rows are kept at a time, so of 500 entries the newest have left the list by
        // now. They must come back without a new request.
        EXPECT_LE(m_oRobot.see<RowList>().getCount(), 60);
        pullUntil(ListEnd::First, tellOfLeaving(c.entries));
        EXPECT_EQ(countRequests() - before, c.requests) << "what was loaded is known";
        closeScreen(screen);
    }
}

TEST_F(LogTest, EachEventTellsItsDay) {
    fillLog(4);
    auto& events = *league().state.mutable_getallianceevent()->mutable_allianceeventinfo();
    const int64_t now = m_oRobot.getMillis();
    // The first two events lie three days back, the other two are from just now. Adding i keeps
    // the times distinct and rising with the index.
    for (int i = 0; i < events.size(); ++i) events[i].set_eventtime(now - (i < 2 ? 3 * kMillisOfDay : 0) - 100 + i);
    open("AllianceEventLayer");
    for (const int64_t time : {now, now - 3 * kMillisOfDay}) {
        EXPECT_EQ(m_oRobot.all(describeDate(time - 100)).size(), 2) << m_oRobot.describeScreen();
    }
}

TEST_F(LogTest, ARefusedPageChangesNothing) {
    fillLog(30);
    open("AllianceEventLayer");
    // The first page is there already, so the refusal hits the second one. It must not pass for
    // the end of the log: the same pull brings the other 10 rows later.
    m_oServer.refuse("getAllianceEvent", 29002);
    pull(ListEnd::Last);
    EXPECT_EQ(m_oRobot.see<RowList>().getCount(), 20);
    m_oServer.mend("getAllianceEvent");
    pull(ListEnd::Last);
    EXPECT_EQ(m_oRobot.see<RowList>().getCount(), 30);
}

TEST_F(LogTest, EachEventHasItsSentence) {
    // A content is the kind of event and its values, split by colons. A missing value leaves a
    // gap, hence the two spaces after "accepted". Kind 16 is a battle, which readBattle words
    // instead; an unknown kind or an empty content gives no sentence either.
    const std::pair<const char*, const char*> cases[] = {
        {"1:Tilda:Maren", "Tilda has accepted Maren into the alliance."},
        {"8:Maren:20003:5", "Maren raised Common Granary to level 5."},
        {"10:Tilda:Edda:4", "Tilda promoted Edda to Officer."},
        {"12", "The alliance has been founded."},
        {"19:Maren:1:15000", "Maren bought 1 × Sack of Grain for us."},
        {"20:Maren:1:77", "Maren took 1 × 77 from the market."},
        {"1:Tilda", "Tilda has accepted  into the alliance."},
        {"16:Maren:Osric:2127136", ""},
        {"77:Maren", ""},
        {"", ""}};
    for (const auto& [content, sentence] : cases) {
        const std::vector<std::string> parts = describeEvent(content).parts;
        EXPECT_EQ(std::accumulate(parts.begin(), parts.end(), std::string()), sentence) << content;
    }
    EXPECT_EQ(describeEvent("9:Edda:12000").parts,
              (std::vector<std::string>{"", "Edda", " earned 12000 contribution."}));
    EXPECT_EQ(describeEvent("9:Edda:12000").lord, "Edda");
    EXPECT_EQ(describeEvent("14:Iron Oath:3").lord, "") << "all have won it";
    EXPECT_EQ(readBattle("16:Maren:Osric:2127136").text, "Maren is attacking Osric at (127,136).");
    EXPECT_EQ(readBattle("17:Edda:2129133").nodeId, 2'129'133);
    EXPECT_EQ(readBattle("12").text, "");
}

TEST_F(LogTest, WhoFightsCallsTheOthers) {
    const auto isCallable = [this] { return m_oRobot.sees("Ask for help"); };
    Troop& troop = *getMyCity()->getTroopArray()[1];
    ASSERT_EQ(troop.getType(), TroopType::Formed);
    troop.setStatus(TroopStatus::Battling);
    // The log gets two attacks by Maren, but his troop fights at Osric's only, so just one of them
    // may offer to ask for help.
    troop.setNodeId(kOsric);
    league().state.mutable_getallianceevent()->clear_allianceeventinfo();
    note(m_oWorld, league(), League::Deed::Attacks, {"Maren", "Osric", kOsric});
    note(m_oWorld, league(), League::Deed::Attacks, {"Maren", "Tilda", kTilda});
    m_oRobot.wait(1);
    Node* screen = open("AllianceMilitaryInfoLayer");
    EXPECT_EQ(m_oRobot.all("Ask for help").size(), 1) << m_oRobot.describeScreen();
    m_oServer.replace("battleCalling", [](args reply) {
        reply.mutable_battlecalling()->set_operatestatus(iSUCCESS);
        return reply;
    });
    tap("Ask for help");
    tap("Friends");
    EXPECT_TRUE(m_oRobot.sees("Sent."));
    waitForToast();
    EXPECT_FALSE(m_oRobot.sees("Friends")) << "whoever wants to call again chooses anew";
    tap("Ask for help");
    tap("Friends");
    EXPECT_TRUE(m_oRobot.sees("Sent."));
    const auto& asked = m_oServer.getRequests().back().battlecalling().inputmeta();
    EXPECT_EQ(asked[1] + " " + asked[2] + " " + asked[3], "2127136 1 3");
    closeScreen(screen);

    // One second past 8 hours. The change is made in the league's state, so the screen has to be
    // opened anew to show it.
    league().state.mutable_getallianceevent()->mutable_allianceeventinfo(0)->set_eventtime(m_oRobot.getMillis() -
                                                                                           8 * kHour - 1000);
    open("AllianceMilitaryInfoLayer");
    EXPECT_FALSE(isCallable()) << "long ago";
}

TEST_F(LogTest, ABattleIsFoundOnTheMap) {
    registerScreen<BareMap>("BattleMapLayer");
    // The first pass starts in the city and leaves the map as the root layer, so the second one
    // starts from there.
    for (const char* from : {"the city", "the map"}) {
        Node* home = open("AllianceMainLayer");
        openScreen("AllianceMilitaryInfoLayer", {.in = home, .covers = true});
        m_oRobot.awaitReply();
        tap("Maren has attacked Osric at (127,136).");
        auto* map = dynamic_cast<BareMap*>(stage().getRootLayer());
        ASSERT_NE(map, nullptr) << from;
        EXPECT_EQ(std::exchange(map->m_lShown, 0), kOsric) << from;
        EXPECT_EQ(m_oRobot.find<AllianceMilitaryInfoLayer>(), nullptr) << from;
        EXPECT_EQ(map->getChildByTag(iTAG_ALLIANCE), nullptr) << from;
    }
    registerScreen("BattleMapLayer", nullptr);
}

TEST_F(LogTest, TheBoardShowsWhatIsWritten) {
    open("AllianceMessageLayer");
    const int before = m_oRobot.see<RowList>().getCount();
    struct Case {
        const char* text;
        const char* told;
    };
    for (const Case& c :
         {Case{"", "Please enter a text."}, {"abc", "The text is too short."}, {"Hey, you!", "Message sent."}}) {
        SCOPED_TRACE(c.text);
        if (!m_oRobot.sees(a<TextArea>())) tap("Write");
        write(c.text);
        EXPECT_TRUE(m_oRobot.sees(c.told)) << m_oRobot.describeScreen();
        waitForToast();
    }
    EXPECT_FALSE(m_oRobot.sees(a<TextArea>()));
    // The count was taken before all three attempts, so one row more also shows that the two
    // refused texts left nothing.
    EXPECT_EQ(m_oRobot.see<RowList>().getCount(), before + 1);
    EXPECT_TRUE(m_oRobot.sees("Hey, you!"));
    EXPECT_EQ(league().state.getalliancecomments().alliancecomment().rbegin()->content(), "Hey, you!");

    m_oServer.refuse("commentAlliance", 29002);
    tap("Write");
    write("Once more");
    EXPECT_TRUE(m_oRobot.sees(a<TextArea>())) << "what was typed isn't lost";
    EXPECT_EQ(m_oRobot.see<TextArea>().getText(), "Once more");
}

TEST_F(LogTest, StrangersWriteAsTheyLike) {
    constexpr int64_t kIronOath = 9002;
    const auto alliance = Alliance::create();
    alliance->setId(kIronOath);
    open("MessageEditLayer", alliance);
    // A single character will do on another alliance's board, while "abc" is too short on his own.
    write("!");
    EXPECT_TRUE(m_oRobot.sees("Message sent."));
    EXPECT_FALSE(m_oRobot.sees(a<MessageEditLayer>()));
    const auto& board = m_oWorld.findLeague(kIronOath)->state.getalliancecomments().alliancecomment();
    ASSERT_EQ(board.size(), 1);
    EXPECT_EQ(board[0].content(), "!");
    EXPECT_EQ(board[0].alliancename(), "Dawn Watch");
}

TEST_F(LogTest, AllTextsHaveTheirPlace) {
    for (const auto& [name, screen] : {std::pair{"alliance-events", "AllianceEventLayer"},
                                       {"alliance-battles", "AllianceMilitaryInfoLayer"},
                                       {"alliance-board", "AllianceMessageLayer"}}) {
        everywhere(m_oRobot, name, [&] { return open(screen); });
    }
    const auto ironOath = Alliance::create();
    ironOath->setName("Iron Oath");
    everywhere(m_oRobot, "alliance-write", [&] { return open("MessageEditLayer", ironOath); });
}
