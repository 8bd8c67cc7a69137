/*
 * Writes mails on the compose screen and compares what the player is told with what reached the
 * server. The fixture types into the boxes as a player would and reads the sent mails back from
 * the requests the server has recorded, the refused ones included. The tests cover faults found
 * before sending, refusals, bad connections, answers to a letter and mails to a whole alliance. A
 * screen that closes stands for a mail that was accepted, and one that stays open must have kept
 * its text.
 */
#include "social/EmailSendlayer.h"

#include "engine/controls/EditBox.h"
#include "model/social/Email.h"
#include "session/LoginTime.h"
#include "social/EmailContentLayer.h"
#include "social/SocialScreens.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/Addressee.h"

namespace {

class EmailSendlayerTest : public DemoPlayer {
protected:
    // The values are positions among the edit boxes in the order in which they are collected, so
    // they must follow the order of the boxes on the screen's node tree.
    enum Box : size_t { kTo, kTitle, kBody };

    void SetUp() override {
        DemoPlayer::SetUp();
        registerSocialScreens();
    }
    // Empties the box key by key before typing, so the new text replaces the old one. The screen
    // must be open. A box that cannot be edited ends in NotSeen, which the test of answers relies
    // on.
    void write(Box box, const std::string& text) {
        std::vector<EditBox*> boxes;
        for (Node* node : m_oRobot.find<EmailSendlayer>()->getChildren()) collect(*node, boxes);
        EditBox& edited = *boxes.at(box);
        m_oRobot.tap(edited.toWorld(edited.at(0.5f, 0.5f)));
        while (!edited.getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(text);
    }
    void send() {
        // The last one flies off first.
        m_oRobot.await("Send");
        tap("Send");
    }
    bool isOpen() const { return m_oRobot.find<EmailSendlayer>() != nullptr; }
    /// What the mails that were sent carry.
    std::vector<std::string> getSent() const {
        std::vector<std::string> mails;
        for (const args& request : m_oServer.getRequests()) {
            if (!request.has_sendemail()) continue;
            std::string mail;
            for (const std::string& operand : request.sendemail().inputmeta()) mail += operand + "/";
            mails.push_back(mail);
        }
        return mails;
    }

private:
    // A node comes before its children, and the children in their own order, which gives the boxes
    // their fixed positions.
    static void collect(Node& node, std::vector<EditBox*>& boxes) {
        if (auto* box = dynamic_cast<EditBox*>(&node)) boxes.push_back(box);
        for (const Ref<Node>& child : node.getChildren()) collect(*child, boxes);
    }
};

using Mails = std::vector<std::string>;

}  // namespace

TEST_F(EmailSendlayerTest, WhatIsWrongIsToldAndNothingIsSent) {
    struct Case {
        std::string to;
        std::string title;
        std::string body;
        const char* fault;
    };
    openScreen("EmailSendlayer");
    // Each case breaks a single rule, so the message can only come from that field. "Bob" with 3
    // letters is too short and "Tilda" with 5 is fine; a title of 16 characters is too long, while
    // the next test sends one of 14.
    for (const Case& c : {Case{"", "Apples", "Hello!", "Please enter a name."},
                          {"Bob", "Apples", "Hello!", "The name is too short."},
                          {"Tilda the Wise", "Apples", "Hello!", "The name is too long."},
                          {"Til.a", "Apples", "Hello!", "Please use letters and digits only."},
                          {"Tilda", "", "Hello!", "Please enter a title."},
                          {"Tilda", "Apples, pears, p", "Hello!", "The title is too long."},
                          {"Tilda", "Apples", "", "Please enter a text."}}) {
        write(kTo, c.to);
        write(kTitle, c.title);
        write(kBody, c.body);
        send();
        EXPECT_TRUE(m_oRobot.sees(c.fault)) << c.fault << "\n" << m_oRobot.describeScreen();
        // The message has to be gone before the next case, or it could be taken for the new one.
        m_oRobot.wait(3);
    }
    EXPECT_EQ(getSent(), Mails{});
}

TEST_F(EmailSendlayerTest, ARefusedMailCanBeCorrected) {
    openScreen("EmailSendlayer");
    write(kTo, "Tildo");
    write(kTitle, "Apples, pears!");
    write(kBody, "May I come by?");
    EXPECT_TRUE(m_oRobot.sees(containing("May I come by?"))) << "while it is written";
    send();
    // The refusal must leave the screen open, as the next line writes into it.
    ASSERT_TRUE(isOpen());
    // Only the name is written anew; the second mail below shows that title and text have stayed.
    write(kTo, "Tilda");
    send();
    EXPECT_FALSE(isOpen());
    m_oRobot.await("Mail sent.");
    EXPECT_EQ(getSent(), (Mails{"1001/Tildo/Apples, pears!/May I come by?/0/",  //
                                "1001/Tilda/Apples, pears!/May I come by?/0/"}));
}

TEST_F(EmailSendlayerTest, WhoeverIsThereCanBeWrittenTo) {
    openScreen("EmailSendlayer");
    // Nobody could take this name today.
    write(kTo, "moderator7");
    write(kTitle, "Apples");
    write(kBody, "May I come by?");
    send();
    EXPECT_EQ(getSent(), Mails{"1001/moderator7/Apples/May I come by?/0/"});
}

TEST_F(EmailSendlayerTest, ABadConnectionLosesNoMailAndSendsNoneTwice) {
    constexpr const char* kMessage = "sendEmail";
    // Stops right after the tap, so that a case can still act while the answer is on its way.
    const auto compose = [&] {
        openScreen("EmailSendlayer");
        write(kTo, "Tilda");
        write(kTitle, "Apples");
        write(kBody, "May I come by?");
        m_oRobot.tap(m_oRobot.await("Send"));
    };
    struct Case {
        const char* name;
        std::function<void()> fault;
        std::function<void()> meanwhile;
        bool isOpen;
    };
    // The last field tells whether the screen stays. A late answer is still an answer and closes
    // it, but without any answer the player has to decide whether to send again.
    const Case cases[] = {
        {"late", [&] { m_oServer.delay(kMessage, 3000); }, [] {}, false},
        {"late, and closed", [&] { m_oServer.delay(kMessage, 3000); },
         [&] { closeScreen(m_oRobot.find<EmailSendlayer>()); }, false},
        {"lost on the way back", [&] { m_oServer.hangUpAfter(kMessage); }, [] {}, true},
        {"lost on the way", [&] { m_oServer.lose(kMessage); },
         [&] {
             m_oRobot.wait(1);
             m_oServer.drop();
         },
         true},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        const size_t before = getSent().size();
        const int64_t login = LoginTime::sm_lMillisLogin;
        c.fault();
        compose();
        c.meanwhile();
        // If the screen is to stay, a changed login time shows that the connection was lost and a
        // new login has followed. The other cases go on at once.
        ASSERT_TRUE(m_oRobot.until([&] { return !c.isOpen || LoginTime::sm_lMillisLogin != login; }));
        m_oRobot.awaitReply();
        m_oRobot.wait(1);
        // The fault is taken away before the second attempt, which has to succeed.
        m_oServer.mend(kMessage);
        // Exactly one more: the new login must not repeat the mail by itself.
        EXPECT_EQ(getSent().size(), before + 1);
        ASSERT_EQ(isOpen(), c.isOpen);
        if (!c.isOpen) continue;
        send();
        EXPECT_EQ(getSent().size(), before + 2);
        // The cases send the same mail, so the latest must equal the very first.
        EXPECT_EQ(getSent().back(), getSent().front()) << "all that was written is still there";
        EXPECT_FALSE(isOpen());
    }
}

TEST_F(EmailSendlayerTest, AnAnswerGoesToTheSenderUnderHisTitle) {
    const auto mail = Email::create();
    // No player could write these.
    mail->setRoleName("Bo");
    mail->setEmailName("Apples, pears, plums");
    openScreen(EmailContentLayer::create(mail));
    m_oRobot.tap("Reply");
    // Addressee and title of an answer are fixed, so the robot finds nothing to write into.
    for (const Box fixed : {kTo, kTitle}) EXPECT_THROW(write(fixed, "Osric"), NotSeen);
    write(kBody, "Thanks!");
    // The answer is turned into a success, so the test needs no lord of that name.
    m_oServer.replace("sendEmail", [](args reply) {
        reply.mutable_sendemail()->set_operatestatus(iSUCCESS);
        return reply;
    });
    send();
    EXPECT_EQ(getSent(), Mails{"1001/Bo/Apples, pears, plums/Thanks!/0/"});
    EXPECT_FALSE(isOpen());
    EXPECT_TRUE(m_oRobot.sees("Reply")) << "the mail is still there";
}

TEST_F(EmailSendlayerTest, OthersOpenItWithANameOrForAllMembers) {
    // For an alliance the last operand of the mail is 2 instead of 0, and the words "All Members"
    // stand in the place of a name.
    for (const auto& [data, to] :
         {std::pair<Addressee, std::string>{{"Osric"}, "Osric"}, {{.isAlliance = true}, "All Members"}}) {
        openScreen("EmailSendlayer", data);
        EXPECT_TRUE(m_oRobot.sees(to)) << m_oRobot.describeScreen();
        write(kTitle, "Hi");
        write(kBody, "Hello!");
        send();
        EXPECT_FALSE(isOpen());
    }
    EXPECT_EQ(getSent(), (Mails{"1001/Osric/Hi/Hello!/0/", "1001/All Members/Hi/Hello!/2/"}));
}

TEST_F(EmailSendlayerTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "compose", [&] { return openScreen("EmailSendlayer"); });
    // Hides the method of the same name, which is why the calls inside go through this.
    const auto write = [&] {
        Node* screen = openScreen("EmailSendlayer", Addressee{.isAlliance = true});
        this->write(kTitle, "The old road");
        this->write(kBody, "The bridge holds, the inn is open, and nobody asks for a toll any more. Come by soon!");
        return screen;
    };
    // What is typed in one line lies behind the sheet that shows it in several.
    everywhere(m_oRobot, "compose-written", write, {.except = {picture("SecondUIBG/youjianwenzishurudi.png")}});
}
