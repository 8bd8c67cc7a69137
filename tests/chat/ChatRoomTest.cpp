/*
 * Drives the chat room and the chat bar from the outside: messages go in as if the server had sent
 * them, a robot taps, types and drags, and the expectations read the texts, positions and requests
 * that come of it. hear() puts a message into the shared MessageSequenceMgr, from which the room
 * and the bar take it, so a test may speak before the room opens, while it is open or after it has
 * closed. What the player writes goes the other way, from the box through the send button to the
 * demo server, whose recorded requests getSent() reads. Screens are opened by name, so they are
 * registered before each test.
 */
#include <limits>
#include <set>

#include "chat/ChatBarLayer.h"
#include "chat/ChatMsgItemLayer.h"
#include "chat/ChatRoomLayer.h"
#include "chat/ChatScreens.h"
#include "city/CityScreens.h"
#include "engine/controls/EditBox.h"
#include "engine/text/RichText.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/social/MessageSequenceMgr.h"
#include "social/EmailSendlayer.h"
#include "social/SocialScreens.h"
#include "tests/BareMap.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/Heap.h"
#include "tests/city/ScreenThere.h"
#include "uikit/BMLayout.h"
#include "uikit/lists/RowMenu.h"
#include "uikit/panels/MessageText.h"

namespace {

// The two message types that carry a player's own words. The other types are announcements, whose
// sentence is put together from the fields and the content.
enum Type { kWorldChat = 4, kAllianceChat = 5 };
constexpr int64_t kAda = 7;

class ChatRoomTest : public DemoPlayer {
protected:
    // The base is set up first, then the screens are registered by name. BareMap takes the name of
    // the battle map, so a tap on a place opens it and leaves the node in m_lShown, where the
    // tests can read it.
    void SetUp() override {
        DemoPlayer::SetUp();
        registerChatScreens();
        registerSocialScreens();
        registerScreen<BareMap>("BattleMapLayer");
    }
    /// Somebody has said something, and the list has heard it.
    static void hear(int type, const std::string& content, int64_t roleId = kAda, int heroGrade = 0,
                     const char* name = "Ada") {
        // Every field is filled whatever the type, so a test sees which of them a sentence really
        // uses. The two boss nodes matter to type 13 alone: 2'130'140 is added first, yet the
        // expected sentence names (121, 136) before (130, 140).
        systemMessage message;
        message.set_msgtype(type);
        message.set_roleid(roleId);
        message.set_rolename(name);
        message.set_viplevel(2);
        message.set_heroname("Edrik");
        message.set_herograde(heroGrade);
        message.set_cityname("Thornvale");
        message.set_content(content);
        message.add_bossnodeid(2'130'140);
        message.add_bossnodeid(2'121'136);
        MessageSequenceMgr::sharedInstance().setMsgFromServer(message);
    }
    static void open() { openScreen("ChatRoomLayer"); }
    EditBox& box() { return m_oRobot.see<EditBox>(); }
    MessageScrollLayer& list() { return m_oRobot.see<MessageScrollLayer>(); }
    // The tap gives the box the focus before anything is typed, and Return ends the typing.
    // Nothing is sent by this: that takes send().
    void write(const std::string& text) {
        m_oRobot.tap(middleOf(box()));
        m_oRobot.type(text);
        m_oRobot.press(Key::Return);
    }
    void send() { tap(picture("SecondUIBtn/liaotianfasongn.png")); }
    // Picks the chat messages out of all the requests, oldest first, so back() is the latest. The
    // text is the entry at index 2 of inputmeta.
    std::vector<std::string> getSent() const {
        std::vector<std::string> sent;
        for (const args& request : m_oServer.getRequests()) {
            if (request.has_sendmessage()) sent.push_back(request.sendmessage().inputmeta(2));
        }
        return sent;
    }
    /// From the top of the screen to its bottom, each below the one before.
    void expectRowsApart() {
        // World y grows upwards, so a row's top must not lie above the bottom of the row before
        // it. Starting at the largest float lets the first row pass, and LE lets rows touch
        // without a gap.
        float edge = std::numeric_limits<float>::max();
        for (const Node* row : m_oRobot.all(a<ChatMsgItemLayer>())) {
            EXPECT_LE(row->toWorld(row->at(0, 1)).y, edge);
            edge = row->toWorld({}).y;
        }
    }
    /// Where the row of a message is seen.
    float getHeight(const std::string& text) { return middleOf(m_oRobot.see(text)).y; }
};

std::string repeated(const std::string& text, int times) {
    std::string all;
    for (int i = 0; i < times; ++i) all += text;
    return all;
}

}  // namespace

// Checks each type in two wordings: that of a row in the room, and the single line with the
// channel in front. Types 0 and 22 lie outside the known range and must give empty text, not an
// error.
TEST_F(ChatRoomTest, EachKindOfMessageIsTold) {
    // A node number holds a kind of land, then x and y in three digits each: 2121136 is kind 2 at
    // (121,136), the Green Plains. Kind 4 in the type 12 case has no name, so the brackets hold
    // the coordinates alone. Empty content for type 14 gives (0,0) and no name.
    struct Case {
        int type;
        const char* content;
        const char* words;
        const char* line;
        // For types 6 and 7 the role id picks the sentence, not just the speaker: type 7 says "at
        // VIP level 2" for kAda and "(VIP 2)" for 0.
        int64_t roleId = kAda;
        int heroGrade = 0;
    };
    constexpr int64_t kInviting = 5;
    // Some contents hold tags or %s and %d on purpose. They come from players, so they must be
    // shown letter by letter, neither read as markup nor filled in as a format.
    const Case cases[] = {
        {0, "x", "", ""},
        {1, "", "[Ada][Edrik]", "[System][Ada][Edrik]"},
        {2, "", "Congratulations to [Ada] on reaching a new VIP level!",
         "[System]Congratulations to [Ada] on reaching a new VIP level!"},
        {3, "5", "[Ada] has raised the city [Thornvale] to level 5.",
         "[System][Ada] has raised the city [Thornvale] to level 5."},
        {4, "<T fc='ff0000'>%s</T>", "<T fc='ff0000'>%s</T>", "[World][Ada]: <T fc='ff0000'>%s</T>"},
        {5, "psst", "psst", "[Alliance][Ada]: psst"},
        {6, "", "[Ada] has drawn the legendary hero [Edrik] in the treasure draw. What a rare sight!",
         "[System][Ada] has drawn the legendary hero [Edrik] in the treasure draw. What a rare sight!", kAda, 5},
        {6, "", "[Ada] has been joined by the hero [Edrik]. May they ride together for long!",
         "[System][Ada] has been joined by the hero [Edrik]. May they ride together for long!", kInviting},
        {7, "", "[Ada] has taken the city [Thornvale] from [Edrik] with a hero of grade 3 at VIP level 2.",
         "[System][Ada] has taken the city [Thornvale] from [Edrik] with a hero of grade 3 at VIP level 2.", kAda, 3},
        {7, "", "[Ada] has taken the city [Thornvale] from [Edrik] with a hero of grade 3 (VIP 2).",
         "[System][Ada] has taken the city [Thornvale] from [Edrik] with a hero of grade 3 (VIP 2).", 0, 3},
        {8, "Hello", "Hello", "[System]: Hello"},
        {9, "Bo:2121136", "Bo is attacking [Green Plains (121,136)]. To arms!",
         "[World][Ada] Bo is attacking [Green Plains (121,136)]. To arms!"},
        {10, "Bo:2121136", "Bo is attacking [Green Plains (121,136)]. To arms!",
         "[Alliance][Ada] Bo is attacking [Green Plains (121,136)]. To arms!"},
        {11, "Bo:2121136", "Bo is defending [Green Plains (121,136)] and calls for aid!",
         "[World][Ada] Bo is defending [Green Plains (121,136)] and calls for aid!"},
        {12, "Bo:4121136", "Bo is defending [ (121,136)] and calls for aid!",
         "[Alliance][Ada] Bo is defending [ (121,136)] and calls for aid!"},
        {13, "", "The mammoth has appeared: Green Plains(121, 136), (130, 140)",
         "[Mammoth]The mammoth has appeared: ..."},
        {14, "2121136:Bo", "The mammoth at (121,136) is tame! It follows Bo.",
         "[Mammoth]The mammoth at (121,136) is tame! It follows Bo."},
        {14, "", "The mammoth at (0,0) is tame! It follows .", "[Mammoth]The mammoth at (0,0) is tame! It follows ."},
        {15, "", "The mammoth has left the realm. He will be back.",
         "[Mammoth]The mammoth has left the realm. He will be back."},
        {16, "Rook:2121136", "Rook [Green Plains (121,136)] is under attack!",
         "[System]Rook [Green Plains (121,136)] is under attack!"},
        {17, "Rook:2121136", "Rook [Green Plains (121,136)] now belongs to another lord!",
         "[System]Rook [Green Plains (121,136)] now belongs to another lord!"},
        {18, "a chest:12 coins:more", "What luck! [Ada] has opened a chest and found 12 coins!",
         "[System]What luck! [Ada] has opened a chest and found 12 coins!"},
        {19, "<N></N>:%d", "The alliances <N></N> and %d fight for the lands!",
         "[System]The alliances <N></N> and %d fight for the lands!"},
        {20, "2:1:Iron <T>:9:Bo", "[Iron <T>] has won the Green Plains. Its leader [Bo] is now [Lord of the Plains]!",
         "[System][Iron <T>] has won the Green Plains. Its leader [Bo] is now [Lord of the Plains]!"},
        {21, "3", "The contest for the Wasteland has begun!", "[System]The contest for the Wasteland has begun!"},
        {22, "x", "", ""},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.type);
        hear(c.type, c.content, c.roleId, c.heroGrade);
        // The message just heard is the current one, so hear() has to come right before this in
        // each round.
        const MessageInfo& message = *MessageSequenceMgr::sharedInstance().getCurrentMsgInfo();
        // The words are parsed as rich text before they are compared, so the expectation is what a
        // reader sees, without the colours and links around it.
        EXPECT_EQ(RichText::create(getMessageText(message).words)->getText(), c.words);
        // The limit of 20 cuts only the list of places in type 13 down to "..."; the other
        // sentences stay whole although they are longer.
        EXPECT_EQ(RichText::create(getMessageLine(message, 20))->getText(), c.line);
    }
}

// The box is emptied only once the server has accepted the text. An empty box sends nothing but a
// hint, and a refusal leaves both the text and the use of the box to the player.
TEST_F(ChatRoomTest, OnlyWhatWasSaidLeavesTheBox) {
    open();
    send();
    EXPECT_TRUE(m_oRobot.sees("Please enter a text."));
    write("Hello!");
    m_oServer.refuse("sendMessage", 2);
    send();
    EXPECT_EQ(box().getText(), "Hello!");
    EXPECT_TRUE(box().isEnabled());
    m_oRobot.wait(3);
    m_oServer.mend("sendMessage");
    // Nothing is typed again: the text kept after the refusal is what goes out now.
    send();
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees(Sight("Hello!").in(a<ChatMsgItemLayer>())));
    EXPECT_EQ(box().getText(), "");
    // After a success the box is locked for a while. It is still locked one second later and open
    // again after six more.
    EXPECT_FALSE(box().isEnabled());
    m_oRobot.wait(6);
    EXPECT_TRUE(box().isEnabled());
}

TEST_F(ChatRoomTest, AnAnswerMayBeLostOrLate) {
    // Taps through the robot itself instead of the fixture's tap(), because here the test decides
    // when the answer is waited for.
    const auto sendOnly = [this] { m_oRobot.tap(picture("SecondUIBtn/liaotianfasongn.png")); };
    open();
    write("One");
    m_oServer.hangUpAfter("sendMessage");
    sendOnly();
    m_oRobot.wait(5);
    m_oServer.mend("sendMessage");
    ASSERT_TRUE(m_oRobot.awaitReply());
    EXPECT_EQ(box().getText(), "One");

    // The answer takes longer than the second waited below, so the text must still be in the box.
    // The room is then closed before the answer comes, and the reply has to cope with a screen
    // that is gone.
    m_oServer.delay("sendMessage", 3000);
    sendOnly();
    m_oRobot.wait(1);
    EXPECT_EQ(box().getText(), "One");
    closeScreen(m_oRobot.find<ChatRoomLayer>());
    m_oRobot.wait(4);
    open();
    EXPECT_TRUE(m_oRobot.sees(Sight("One").in(a<ChatMsgItemLayer>())));
}

// The limit is 132 bytes, not letters. 語 takes three bytes in UTF-8, so 44 of them fit; 130
// letters and one 語 would make 133, and the whole character is dropped, since half of one would be
// broken text.
TEST_F(ChatRoomTest, TheBoxTakesWhatTheServerTakes) {
    open();
    struct Case {
        std::string typed;
        std::string sent;
    };
    for (const Case& c : {Case{repeated("a", 140), repeated("a", 132)},
                          {repeated("語", 50), repeated("語", 44)},
                          {repeated("a", 130) + "語", repeated("a", 130)}}) {
        write(c.typed);
        EXPECT_EQ(box().getText(), c.sent);
        send();
        ASSERT_FALSE(getSent().empty());
        EXPECT_EQ(getSent().back(), c.sent);
        // Waits until the box is unlocked, or the next round could not type.
        m_oRobot.wait(6);
    }
}

// The list follows new messages only while nobody is busy with it. A finger, an open menu or a
// look at older messages must keep the rows where they are.
TEST_F(ChatRoomTest, ABusyEveningMovesNothingUnderTheReader) {
    int said = 0;
    const auto chat = [&](int count) {
        for (int i = 0; i < count; ++i) hear(kWorldChat, std::to_string(++said));
        m_oRobot.wait(1);
    };
    chat(30);
    open();
    EXPECT_TRUE(m_oRobot.sees("30"));
    chat(1);
    EXPECT_TRUE(m_oRobot.sees("31")) << "the list follows";

    const Point middle = middleOf(list());
    // The finger goes down and up in one place, which is a tap and opens the menu of the row. That
    // gives two reasons to hold still, one after the other.
    m_oRobot.down(middle);
    const float touched = getHeight("29");
    chat(3);
    EXPECT_EQ(getHeight("29"), touched) << "a finger is on the list";
    m_oRobot.up();
    chat(3);
    EXPECT_EQ(getHeight("29"), touched) << "it has opened a menu";
    // With the menu gone the list catches up with what it held back: 31 + 3 + 3 makes 37.
    RowMenu::closeOf(*m_oRobot.find<ChatRoomLayer>());
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("37"));

    // Dragging downwards brings older messages into view, so the reader has now left the newest
    // end.
    m_oRobot.drag(middle, middle + Point{0, -250});
    m_oRobot.wait(2);
    const float left = getHeight("29");
    const Node* row = m_oRobot.all(a<ChatMsgItemLayer>()).front();
    // The offset of the list plus the place of one row. The height on the screen could stay the
    // same while both change against each other, but this sum shows whether the rows themselves
    // are moved.
    const auto getPlace = [&] { return list().getOffset().y + row->getPosition().y; };
    chat(1);
    const float place = getPlace();
    for (int i = 0; i < 50; ++i) {
        chat(7);
        ASSERT_NEAR(getHeight("29"), left, 0.1f) << said;
        ASSERT_EQ(getPlace(), place) << "all of it would be drawn anew: " << said;
        // Message 29 stays in view while the count climbs to 388. All the rows from 29 on would be
        // 360, so the newest cannot all be in the list while the limit of 200 holds;
        // scrollToNewest() has to bring them in.
        ASSERT_LE(list().countRows(), 200U);
    }
    list().scrollToNewest();
    m_oRobot.wait(3);
    EXPECT_TRUE(m_oRobot.sees(std::to_string(said)));
    EXPECT_LE(list().countRows(), 200U);
    expectRowsApart();
}

// Looks for memory that grows with the number of messages, both those heard in an open room and
// those heard while it is closed. The rows are checked for overlap on the way, as their heights
// differ.
TEST_F(ChatRoomTest, AnEveningOfFiveThousandMessagesKeepsNothing) {
    int said = 0;
    const auto chat = [&](int count) {
        for (int i = 0; i < count; ++i) {
            ++said;
            // The text is repeated one to nine times, so rows of many heights follow each other.
            // The short wait after every fifth message lets the list work while more keep coming.
            hear(kWorldChat, repeated("Message " + std::to_string(said) + " ", 1 + said % 9));
            if (said % 5 == 0) m_oRobot.wait(0.1f);
        }
        m_oRobot.wait(1);
    };
    open();
    chat(500);
    size_t held = 0;
    for (int i = 0; i < 4; ++i) {
        chat(500);
        expectRowsApart();
        closeScreen(m_oRobot.find<ChatRoomLayer>());
        chat(1000);
        open();
        expectRowsApart();
        // From then on the caches are full.
        if (i == 1) held = getBytesHeld();
    }
    // Two more rounds bring 3,000 messages after the measurement, which leaves about 100 bytes for
    // each. A row kept alive for every message would go far beyond that.
    constexpr size_t kSome = 300'000;
    EXPECT_LT(getBytesHeld(), held + kSome);
}

TEST_F(ChatRoomTest, OlderMessagesComeWhenTheListIsPulled) {
    for (int i = 1; i <= 15; ++i) hear(kAllianceChat, std::to_string(i));
    open();
    tap("Alliance");
    const size_t shown = list().countRows();
    // The list opens at its newest end, so it is taken to the top first; only there does a pull
    // ask for more.
    list().scrollToTop();
    m_oRobot.wait(0.5f);
    const Point middle = middleOf(list());
    m_oRobot.drag(middle, middle + Point{0, -300});
    m_oRobot.wait(1);
    // One pull adds five rows at most and never more than there are: ten shown become 15, and so
    // do twelve.
    EXPECT_EQ(list().countRows(), std::min<size_t>(15, shown + 5));
}

// The role id decides who is answered, as both messages carry the name Ada. A tap on one's own
// message offers no friendship, and choosing an entry closes the menu.
TEST_F(ChatRoomTest, WhoSpeaksCanBeAnswered) {
    hear(kWorldChat, "My own", getMyRoleId());
    hear(kWorldChat, "Good evening");
    open();
    tap("My own");
    EXPECT_FALSE(m_oRobot.sees("Add friend"));
    tap("Good evening");
    tap("Add friend");
    EXPECT_TRUE(m_oServer.getRequests().back().has_applyaddfriend());
    EXPECT_FALSE(m_oRobot.sees("Add friend"));
    const Node& row = *m_oRobot.all(a<ChatMsgItemLayer>()).back();
    // A tap near the left edge of the row hits the face and asks for the player's details, while a
    // tap on the words opens the menu.
    m_oRobot.tap(row.toWorld({BMLayout::toUnits(60), row.getHeight() / 2}));
    EXPECT_EQ(m_oServer.getRequests().back().getroleinfo().inputmeta(1), std::to_string(kAda)) << "his face";
    m_oRobot.awaitReply();
    tap("Good evening");
    tap("Mail");
    EXPECT_EQ(m_oRobot.find<ChatRoomLayer>(), nullptr);
    EXPECT_NE(m_oRobot.find<EmailSendlayer>(), nullptr);
}

// Each type does one of three things when tapped: open the sender's menu, leave for the map, or
// nothing. Types 0 and 22 are left out because they have no words.
TEST_F(ChatRoomTest, EachKindIsTappedWhereverItCanBe) {
    constexpr int kPlace = 2'121'136;
    const std::set<int> senders{4, 5};
    const std::set<int> places{9, 10, 11, 12, 16, 17};
    const std::set<int> ofAlliance{5, 10, 12};
    for (int type = 1; type <= 21; ++type) {
        SCOPED_TRACE(type);
        hear(type, "Bo:" + std::to_string(kPlace));
        open();
        // These three types are looked for on the alliance tab, so the newest row is theirs only
        // after switching.
        if (ofAlliance.contains(type)) tap("Alliance", 0.3f);
        const Node& row = *m_oRobot.all(a<ChatMsgItemLayer>()).back();
        m_oRobot.tap(row.toWorld(row.at(0.3f, 0.3f)));
        m_oRobot.wait(0.5f);
        EXPECT_EQ(m_oRobot.sees("Add friend"), senders.contains(type)) << m_oRobot.describeScreen();
        EXPECT_EQ(m_oRobot.find<ChatRoomLayer>() == nullptr, places.contains(type));
        if (!places.contains(type)) {
            closeScreen(m_oRobot.find<ChatRoomLayer>());
        } else {
            // Taking the value and putting 0 in its place keeps the node of an earlier round from
            // passing for this one.
            EXPECT_EQ(std::exchange(m_oRobot.see<BareMap>().m_lShown, 0), kPlace);
        }
    }
}

TEST_F(ChatRoomTest, ALinkLeadsToItsPlace) {
    // 99 is no known kind of land, so the tap must leave the room open. It is tried first, because
    // the good link closes the room.
    hear(16, "Nowhere:99121136");
    hear(17, "Rook:2121136");
    open();
    tap(containing("Nowhere"));
    EXPECT_NE(m_oRobot.find<ChatRoomLayer>(), nullptr);
    tap(containing("Rook"));
    EXPECT_EQ(m_oRobot.see<BareMap>().m_lShown, 2'121'136);
    EXPECT_EQ(m_oRobot.find<ChatRoomLayer>(), nullptr);
}

// A line a little too long for the bar is made to fit and stands still; only a much longer one
// runs.
TEST_F(ChatRoomTest, TheBarTellsTheLastMessage) {
    registerCityScreens();
    stage().getRootLayer()->add(makeScreen("BottomBarLayer"));
    m_oRobot.see(Sight("Chat").in(a<ChatBarLayer>()));
    hear(kWorldChat, "Good evening");
    EXPECT_TRUE(m_oRobot.sees("[World][Ada]: Good evening"));
    if (const char* folder = std::getenv("PICTURES")) m_oRobot.save(std::string(folder) + "/chat-bar.png");
    const ChatBarLayer& bar = m_oRobot.see<ChatBarLayer>();
    // A reference to the bar's own children, so after each message it shows the line that is there
    // now.
    const auto& lines = bar.getChildren();
    const float letter = lines.front()->getWidth() / 30;
    // Aims at a line about 1.15 times as wide as the bar. The 14 taken off are the letters of
    // "[World][Ada]: ", which the bar puts in front.
    hear(kWorldChat, std::string(static_cast<size_t>(1.15f * bar.getWidth() / letter) - 14, 'e'));
    m_oRobot.wait(2);
    EXPECT_EQ(lines.front()->getPosition().x, 0) << "it is read at a glance";
    EXPECT_LE(lines.front()->getBoundingBox().right(), bar.getWidth() + 1);
    hear(kAllianceChat, repeated("long ", 60));
    ASSERT_EQ(lines.size(), 1U);
    m_oRobot.wait(2);
    EXPECT_LT(lines.front()->getPosition().x, 0) << "it runs through";
}

TEST_F(ChatRoomTest, TheKeyboardHidesNeitherTheBoxNorTheNewestMessage) {
    constexpr float kKeyboard = 400;
    for (int i = 1; i <= 20; ++i) hear(kWorldChat, std::to_string(i));
    open();
    const Point boxBefore = middleOf(box());
    const float newest = getHeight("20");
    m_oRobot.tap(boxBefore);
    m_oRobot.showKeyboard(kKeyboard);
    // The bottom of the box must clear the keyboard, and the newest message must stay above the
    // box. Hiding the keyboard has to bring both back to where they were.
    EXPECT_GT(box().toWorld({}).y, kKeyboard - 1);
    EXPECT_GT(getHeight("20"), middleOf(box()).y);
    m_oRobot.hideKeyboard();
    EXPECT_NEAR(middleOf(box()).y, boxBefore.y, 0.01f);
    EXPECT_NEAR(getHeight("20"), newest, 0.01f);
}

TEST_F(ChatRoomTest, AlliesAnswer) {
    open();
    tap("Alliance");
    EXPECT_TRUE(m_oRobot.sees("Nobody has said anything yet."));
    write("Good evening!");
    send();
    // Two rows are the player's own message and the reply from an ally, which comes a moment later
    // without another tap.
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.all(a<ChatMsgItemLayer>()).size() == 2; }, 5))
        << "somebody takes a moment to write";
    EXPECT_FALSE(m_oRobot.sees("Nobody has said anything yet."));
}

TEST_F(ChatRoomTest, WhoHasNoAllianceFindsOneThere) {
    const ScreenThere alliances("AllianceStartLayer");
    open();
    tap("Alliance", 0.5f);
    EXPECT_FALSE(m_oRobot.sees("Find alliance"));
    // The alliance is lost while the tab is open, and the button must appear without the room
    // being opened again.
    getMyRole()->setAllianceId(0);
    m_oRobot.wait(1);
    tap("Find alliance");
    EXPECT_NE(m_oRobot.find<OpenedScreen>(), nullptr);
}

TEST_F(ChatRoomTest, AMissionLeadsToTheAlliance) {
    // The mission and the level are changed in the lord's data before logIn(), so that the login
    // brings them to the player.
    auto& mission = *lord().getLogin().mutable_maintaskinfo(0);
    mission.set_taskid(kGreetOthers);
    mission.set_taskstatus(0);
    lord().getRole().set_level(kLastPointedLevel);
    logIn("demo");
    const Sight hand = picture("SecondUIIcon/finger_point.png");
    const auto isDone = [] { return Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished; };
    open();
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(hand));
    write("Good evening, world!");
    send();
    // A greeting to the world does not count; the mission is finished only by the one sent on the
    // alliance tab, where the text is already in the box.
    EXPECT_FALSE(isDone());
    tap("Alliance", 0.5f);
    EXPECT_TRUE(m_oRobot.sees(hand));
    EXPECT_TRUE(m_oRobot.sees("Hello, everybody!")) << "he needs to write nothing";
    send();
    m_oRobot.wait(1);
    EXPECT_TRUE(isDone());
    EXPECT_FALSE(m_oRobot.sees(hand));
}

// Shows the room once empty and once with texts that are hard to lay out: a word of 1000 letters
// without a break, Arabic, which runs from right to left, an emoji, own messages among those of
// others, and several announcements.
TEST_F(ChatRoomTest, ItLooksRightEverywhere) {
    everywhere(m_oRobot, "chat-silent", [] { return openScreen("ChatRoomLayer"); });
    hear(kWorldChat, repeated("x", 1000));
    hear(2, "");
    hear(kWorldChat, "Who sells iron? I pay well.", 8, 0, "Bo");
    hear(kWorldChat, "I have some left, but my wagons are slow today.", getMyRoleId(), 0, "Maren");
    hear(kWorldChat, "مساء الخير 😀");
    hear(9, "Bo:2121136", 9, 0, "Rook");
    hear(20, "2:1:Iron Oath:9:Bo");
    hear(6, "", kAda, 5);
    hear(17, "Rook:2121136");
    hear(kWorldChat, "I have iron for everybody who brings apples. My gate is open!", getMyRoleId(), 0, "Maren");
    everywhere(m_oRobot, "chat", [] { return openScreen("ChatRoomLayer"); });
}
