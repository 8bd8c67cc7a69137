/*
 * Plays through the mailbox and the single letter: reading, saving, deleting, choosing several
 * mails, paging through a long list, and turning the server's short texts into sentences. The
 * fixture empties the three mail stores first, so a test knows exactly which mails exist. Mails
 * are written straight into the store with falling dates, and the robot then taps the screen as a
 * player would. Results are checked twice where it matters, on the screen and in the store behind
 * it.
 */
#include "social/EmailMainLayer.h"

#include "engine/controls/MenuItem.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/city/City.h"
#include "model/social/MailStore.h"
#include "social/SocialScreens.h"
#include "tests/BareMap.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/lists/RowList.h"
#include "uikit/lists/TabPages.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

class EmailMainLayerTest : public DemoPlayer {
protected:
    using Titles = std::vector<std::string>;

    // The stores are emptied after the wait, so that what the login brought is gone as well and
    // the counts start from nothing.
    void SetUp() override {
        DemoPlayer::SetUp();
        registerSocialScreens();
        m_oRobot.wait(0.5f);
        eraseMails(getPersonalEmailArr());
        eraseMails(getBattleEmailArr());
        eraseMails(getCollectEmailArr());
    }

    /// Each one a minute older than the one before.
    Ref<Email> write(const std::string& title, EmailType type = EmailType::None, const std::string& text = "Hello!") {
        auto mail = Email::create();
        mail->setType(type);
        mail->setRoleName("Tilda");
        mail->setEmailName(title);
        mail->setEmailContent(text);
        // The counter rises before it is used: the first mail is one minute old, the second two.
        // As the newest comes first, the lists keep the order in which a test writes its mails.
        mail->setDate(m_oRobot.getMillis() - 60'000 * ++m_iWritten);
        mail->persist();
        return mail;
    }
    Node* open() {
        Node* screen = openScreen("EmailMainLayer");
        m_oRobot.wait(0.2f);
        return screen;
    }
    // Hides the tap of the base class, so that the taps in these tests share one pause of 0.4
    // seconds.
    void tap(const Sight& sight) { DemoPlayer::tap(sight, 0.4f); }
    void confirm() { tap("OK"); }
    /// The number on a tab's button; empty without one.
    std::string getUnread(int tab) {
        const Node* button = m_oRobot.see<TabPages>().getTab(tab);
        // The button holds its title as well as the number, so a label counts only if it lies
        // inside the button and begins with a digit. An empty label begins with the terminating
        // zero and is passed over.
        for (Node* text : m_oRobot.all(a<Label>())) {
            const std::string& words = dynamic_cast<Label*>(text)->getText();
            if (text->isInside(button) && isdigit(words[0]) != 0) return words;
        }
        return "";
    }
    // Keeps the order of the store, so comparing the result checks the order too.
    static Titles getTitles(const std::vector<Ref<Email>>& mails) {
        Titles titles;
        for (const auto& mail : mails) titles.push_back(mail->getEmailName());
        return titles;
    }

private:
    int m_iWritten = 0;
};

}  // namespace

TEST_F(EmailMainLayerTest, AMailIsReadSavedAndDeleted) {
    write("Apples");
    write("Pears", EmailType::BattleNotice);
    open();
    EXPECT_EQ(getUnread(0), "1");
    EXPECT_EQ(getUnread(1), "1");
    tap("Apples");
    EXPECT_TRUE(m_oRobot.sees("Hello!")) << m_oRobot.describeScreen();
    tap("Save");
    EXPECT_TRUE(m_oRobot.sees("No mail"));
    EXPECT_EQ(getUnread(0), "");
    EXPECT_EQ(getTitles(getCollectEmailArr()), Titles{"Apples"});

    // The saved list is opened once before the second mail is saved, so that its page exists
    // already and has to take in a newcomer.
    tap("Saved");
    tap("Reports");
    tap("Pears");
    tap("Save");
    tap("Saved");
    EXPECT_TRUE(m_oRobot.sees("Pears")) << "a list that is there already gets it too";
    tap("Apples");
    // Taking a mail out of the saved ones sends it back to the list it came from, here the
    // personal one.
    tap("Don't save");
    EXPECT_EQ(getTitles(getPersonalEmailArr()), Titles{"Apples"});
    tap("Pears");
    tap("Delete");
    EXPECT_TRUE(m_oRobot.sees("No mail"));
    EXPECT_TRUE(getCollectEmailArr().empty());
    tap("Personal");
    EXPECT_TRUE(m_oRobot.sees("Apples"));
}

TEST_F(EmailMainLayerTest, WhatComesWhileHeLooksIsInTheList) {
    write("Apples");
    write("Pears", EmailType::BattleNotice);
    open();
    tap("Reports");
    // One mail arrives in the list that is open and one in the list behind it, so both numbers
    // must rise from 1 to 2.
    write("Plums", EmailType::BattleNotice);
    write("Cherries");
    m_oRobot.wait(0.2f);
    EXPECT_TRUE(m_oRobot.sees("Plums") && m_oRobot.sees("Pears")) << m_oRobot.describeScreen();
    EXPECT_EQ(getUnread(0), "2");
    EXPECT_EQ(getUnread(1), "2");
}

TEST_F(EmailMainLayerTest, LettersWithoutATitleOfTheirOwnAreToldApart) {
    // The mails carry the very title that stands in for a missing one, so the rows must show the
    // text to differ.
    const std::string noTitle = TranslateUI(Text::LetterForYou);
    write(noTitle, EmailType::None, "My slippers!");
    write(noTitle, EmailType::None, "My hat!");
    open();
    EXPECT_TRUE(m_oRobot.sees("My slippers!") && m_oRobot.sees("My hat!")) << m_oRobot.describeScreen();
}

TEST_F(EmailMainLayerTest, TheChosenMailsAreDeletedOrMarked) {
    for (const char* title : {"One", "Two", "Three"}) write(title);
    open();
    tap("Edit");
    tap("Two");
    EXPECT_FALSE(m_oRobot.sees("Hello!")) << "a tap only chooses it";
    tap("Mark read");
    confirm();
    // Three were unread and one was marked. The second mail written is at index 1, since the lists
    // begin with the newest.
    EXPECT_EQ(getUnread(0), "2");
    EXPECT_TRUE(getPersonalEmailArr()[1]->getRead());

    tap("Edit");
    tap("Delete");
    confirm();
    EXPECT_EQ(getPersonalEmailArr().size(), 3) << "nothing was chosen";
    tap("Edit");
    tap("One");
    // The second tap takes the choice back, so only the first mail is deleted.
    tap("Three");
    tap("Three");
    tap("Delete");
    confirm();
    EXPECT_EQ(getTitles(getPersonalEmailArr()), (Titles{"Two", "Three"}));
    EXPECT_FALSE(m_oRobot.sees("One"));

    // Outside of editing the button means the whole list. Once nothing is unread, it answers with
    // a message and there is nothing to confirm.
    tap("Mark read");
    confirm();
    EXPECT_EQ(getUnread(0), "");
    tap("Mark read");
    EXPECT_TRUE(m_oRobot.sees("There are no unread mails here."));
    tap("Edit");
    tap("Select all");
    tap("Delete");
    confirm();
    EXPECT_TRUE(m_oRobot.sees("No mail"));
    EXPECT_TRUE(getPersonalEmailArr().empty());
}

// The list holds at most 100 rows at a time, and pulling beyond an end moves this window over the
// 130 mails.
TEST_F(EmailMainLayerTest, APullBeyondAnEndShowsOlderMails) {
    for (int i = 1; i <= 130; ++i) write("Report " + std::to_string(i), EmailType::BattleNotice);
    open();
    tap("Reports");
    auto& rows = m_oRobot.see<RowList>();
    EXPECT_EQ(rows.getCount(), 100);
    const auto pull = [&](bool up) {
        // Offset zero is the lower end of the list. The drag of 420 starts from the end itself, so
        // that it pulls beyond it instead of scrolling through the rows.
        rows.setOffset(up ? Point{0, 0} : rows.getTopOffset());
        m_oRobot.drag({300, up ? 200.0f : 300.0f}, {300, up ? 620.0f : -120.0f});
        m_oRobot.wait(1);
    };
    pull(true);
    EXPECT_TRUE(m_oRobot.sees("Report 100")) << "what was last stays there";
    pull(true);
    // Reports 41 to 130 are left in the window, which makes 90.
    EXPECT_EQ(rows.getCount(), 90);
    rows.setOffset({0, 0});
    m_oRobot.wait(0.1f);
    EXPECT_TRUE(m_oRobot.sees("Report 130"));
    pull(false);
    EXPECT_TRUE(m_oRobot.sees("Report 41")) << "what was first stays there";
    // The window has moved back towards the newer mails and is full again.
    EXPECT_EQ(rows.getCount(), 100);
}

TEST_F(EmailMainLayerTest, LettersFromTheServerBecomeSentences) {
    struct Case {
        int type;
        const char* text;
        const char* shown;
    };
    // A fire notice that names the id of one of my cities speaks of "your city"; the id 99 in the
    // other cases is a stranger's.
    const std::string cityId = std::to_string(DataModel::sharedInstance()->getCityArray()[0]->getId());
    const std::string myFire = "1:" + cityId + ":Rook:2121136:2122137:Osric";
    // The fields are parted by colons, but a plain letter of type 0 keeps its colon as text. A
    // place such as 2121136 is read as land 2 at (121,136). Missing fields count as empty or zero:
    // "Rook" alone lies at (0,0), and a ranking without further fields ends at place 0. In type 10
    // the leading 1 means burned down and 0 that the fire is out.
    for (const Case& c : {
             Case{0, "4:30 is fine.", "4:30 is fine."},
             {8, "Osric:Sun Temple", "Osric now holds the wonder Sun Temple."},
             {9, "Rook:2121136", "Rook is under attack at [Green Plains (121,136)]."},
             {9, "Rook", "Rook is under attack at [ (0,0)]."},
             {10, "1:99:Rook:2121136:0:Osric", "The city Rook (121,136) has burned down. Its people have fled."},
             {10, "0:99:Rook:2121136", "The fire you set in Rook (121,136) is out. The city stands."},
             {10, myFire.c_str(),
              "Your city Rook (121,136) has been burned down by Osric. Your people have fled and built it anew "
              "elsewhere."},
             {11, "Tilda:the tower:floor 9", "Tilda has sent you news of the tower: floor 9"},
             {11, "the tower:floor 9", "someone has sent you news of the tower: floor 9"},
             {12, "2:Riders:3", "The ranking \"Riders\" has ended. You have reached place 3."},
             {12, "2", "The ranking \"\" has ended. You have reached place 0."},
         }) {
        const Ref<Email> mail = write("Title", EmailType{c.type}, c.text);
        Node* screen = openScreen("EmailContentLayer", mail);
        EXPECT_TRUE(m_oRobot.sees(c.shown)) << c.text << "\n" << m_oRobot.describeScreen();
        // Of these types, only the plain letter can be saved.
        EXPECT_EQ(m_oRobot.sees("Save"), c.type == 0) << c.text;
        closeScreen(screen);
    }
}

TEST_F(EmailMainLayerTest, ACallForAidLeadsToItsPlace) {
    // A bare map takes the name of the battle map and remembers which place it was told to show.
    registerScreen<BareMap>("BattleMapLayer");
    write("Call for aid", EmailType{7}, "Rook:1121136");
    // The first round leaves the map as the root layer, so the second one starts from there.
    for (const char* from : {"the city", "the map"}) {
        open();
        tap("Call for aid");
        tap(containing("Rook is defending"));
        m_oRobot.wait(0.5f);
        auto* map = dynamic_cast<BareMap*>(stage().getRootLayer());
        ASSERT_NE(map, nullptr) << from;
        // The remembered place is set back to 0, so that the second round cannot pass on the value
        // of the first.
        EXPECT_EQ(std::exchange(map->m_lShown, 0), 1121136) << from;
        EXPECT_EQ(ShownLand::sm_eLandType, 1) << from;
        EXPECT_EQ(m_oRobot.find<EmailMainLayer>(), nullptr) << from;
    }
}

// The star becomes a multiplication sign with blanks around it, and the comma at the end is
// dropped.
TEST_F(EmailMainLayerTest, GiftsAreListedAsPeopleWrite) {
    openScreen("EmailContentLayer",
               write("You have received gifts", EmailType::System, "You have received: Drum *2,Rope *11,"));
    m_oRobot.wait(0.1f);
    EXPECT_TRUE(m_oRobot.sees("You have received: Drum × 2, Rope × 11")) << m_oRobot.describeScreen();
}

TEST_F(EmailMainLayerTest, WhatWasSentFliesIntoTheBagWhenItsLetterIsFirstRead) {
    // Of the three gifts, the last has a name that no table knows, so two icons are expected
    // below.
    const std::string text = formatStr("You have received: War Horn *2,%s *1,Nothing known *3,",
                                       rowsOf<BaseWeapon>().getRows()[0]->getName());
    const Ref<Email> mail = write("You have received gifts", EmailType::System, text);
    // The same mail is opened twice. It is unread the first time, so the gifts fly; the second
    // time it has been read and nothing may move.
    for (const bool isNew : {true, false}) {
        Node* letter = openScreen("EmailContentLayer", mail);
        // Marked while the letter is open, because the step from unread to read is what sets the
        // gifts flying.
        markMailsRead({mail});
        m_oRobot.wait(0.3f);
        EXPECT_EQ(m_oRobot.all(a<RewardIcon>()).size(), 2U) << m_oRobot.describeScreen();
        EXPECT_TRUE(m_oRobot.sees("War Horn"));
        // Waits up to 2 seconds for a flight to begin and tells whether one did.
        EXPECT_EQ(m_oRobot.until([] { return isInFlight(); }, 2), isNew);
        m_oRobot.until([] { return !isInFlight(); });
        closeScreen(letter);
    }
    openScreen("EmailContentLayer", write("You have received gifts", EmailType::None, text));
    EXPECT_FALSE(m_oRobot.sees(a<RewardIcon>())) << "a lord only says so";
}

TEST_F(EmailMainLayerTest, AllTextsHaveTheirPlace) {
    write("Apples");
    write("A letter with a title that is longer than any row of the list has room for", EmailType::System);
    write("Call for aid", EmailType{7}, "Rook:1121136");
    write("Pears");
    // The last mail is marked, so that the list shows read and unread rows together.
    markMailsRead({getPersonalEmailArr().back()});
    everywhere(m_oRobot, "mailbox", [&] { return open(); });
    std::string letter;
    for (int i = 0; i < 60; ++i) letter += "The orchard is full again. ";
    const Ref<Email> gift = write("You have received gifts", EmailType::System, "You have received: Drum *2,Rope *11,");
    // Read beforehand, so that no gifts fly across the letter when it is shown.
    markMailsRead({gift});
    for (const Ref<Email>& mail :
         {write("Apples", EmailType::None, letter), write("Help", EmailType{7}, "Rook:1121136"), gift}) {
        everywhere(m_oRobot, "mail-" + mail->getEmailName(), [&] {
            Node* screen = openScreen("EmailContentLayer", mail);
            m_oRobot.wait(0.1f);
            return screen;
        });
    }
}
