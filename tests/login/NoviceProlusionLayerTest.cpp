/*
 * Takes a newcomer through the two screens that make a lord: CreateRoleLayer for name, sex and
 * code, then CreateFamilyLayer for the house. The tests act through the robot, while the demo
 * server refuses, delays, loses or cuts off single answers. What counts is then read in three
 * places: the requests the server received, the client's model and the world's lords. A step has
 * to be mended before it can succeed again, and comeAgain plays a fresh start of the program.
 */
#include "login/NoviceProlusionLayer.h"

#include <gmock/gmock.h>

#include "base/InputCheck.h"
#include "engine/controls/EditBox.h"
#include "engine/io/UserDefaults.h"
#include "engine/visuals/ColorLayer.h"
#include "login/CreateFamilyLayer.h"
#include "login/CreateRoleLayer.h"
#include "login/LoginScreens.h"
#include "model/AccountValues.h"
#include "model/role/Role.h"
#include "model/role/ServerInfo.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"

namespace {

constexpr const char* kMan = "AdrMain/xuanzeyouxiangnan02.pvr.ccz";
constexpr const char* kWoman = "AdrMain/xuanzeyouxiangnv02.pvr.ccz";
constexpr const char* kAmbrel = "SpecialUI/jiazuambrel02.png";
constexpr const char* kCorvane = "SpecialUI/jiazucorvane02.png";
constexpr const char* kSidrath = "SpecialUI/jiazusidrath02.png";

/// Somebody who has no lord on this server yet, nor gets one.
class NoviceProlusionLayerTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerLoginScreens();
        registerScreen<BareRoot>("QuickLoginLayer");
        registerScreen<BareRoot>("BattleMapLayer");
        // The names of the English tables are without the mark that stands before them.
        GameConfigs::shareConfigs().setToArea(1);
        // Before the login, so that the newcomer already meets a world in which he makes his own
        // lord.
        m_oWorld.letPlayersCreateLords();
        comeAgain();
    }
    /// The program was ended, and starts again.
    void comeAgain() { logIn("newcomer"); }
    EditBox& nameBox() const { return m_oRobot.see<EditBox>(); }
    // The last edit box on the screen, so it is only the code's while the screen that asks for a
    // code is open.
    EditBox& codeBox() const { return dynamic_cast<EditBox&>(*m_oRobot.all(a<EditBox>()).back()); }
    // Replaces what the box holds: typing alone would add to the proposed name. An empty text just
    // clears the box, and Return ends the entry, which is when the box may fill itself again.
    void write(EditBox& box, const std::string& text) {
        m_oRobot.tap(box);
        while (!box.getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(text);
        m_oRobot.press(Key::Return);
    }
    void create() {
        m_oRobot.tap("Create");
        m_oRobot.wait(0.1f);
    }
    // Doesn't expect success, since the tests of refused names come through here too.
    void createLord(const std::string& name) {
        write(nameBox(), name);
        create();
    }
    void choose(const char* house) {
        // The chosen one looks different.
        if (m_oRobot.sees(picture(house))) m_oRobot.tap(picture(house));
    }
    void joinHouse(const char* house) {
        // Has no effect when the house is chosen already, because its picture is then another one
        // and isn't found.
        choose(house);
        join();
    }
    /// A tap ends the ceremony, but not one that was meant for the button before.
    void join() {
        m_oRobot.tap("Join this house");
        m_oRobot.wait(0.1f);
        if (!m_oRobot.sees(a<ColorLayer>())) return;
        // The first tap falls 0.1 seconds after the button and must not end the ceremony, which
        // the check at the start of the second round proves. By then 0.5 seconds have passed, and
        // the second tap counts. Without a ceremony, as after a refusal, the method has returned
        // before.
        for (int i = 0; i < 2; ++i) {
            EXPECT_TRUE(choosesHouse());
            m_oRobot.tap(middleOf(*stage().getRootLayer()));
            m_oRobot.wait(0.4f);
        }
    }
    /// Until the client has found its way back.
    void loseConnection() {
        // Counted before the drop, so that one login more can only be the client's return.
        const size_t logins = countLogins();
        m_oServer.drop();
        ASSERT_TRUE(m_oRobot.until([&] { return countLogins() > logins; }));
        m_oRobot.wait(0.5f);
    }
    size_t countLogins() const {
        // The generated has_ method serves as the predicate: it is called on each recorded
        // request.
        return static_cast<size_t>(std::ranges::count_if(m_oServer.getRequests(), &args::has_logintocp));
    }
    bool choosesHouse() const { return m_oRobot.sees(a<CreateFamilyLayer>()); }
    static bool isInGame() { return SessionState::sharedInstance().isReady(); }
    /// He is in the game, and the model and the world agree.
    void expectLord(const std::string& name, RaceType house) {
        // A failed ASSERT leaves this method at once, so the role is not looked at without a
        // session.
        ASSERT_TRUE(isInGame()) << m_oRobot.describeScreen();
        EXPECT_EQ(getMyRole()->getName(), name);
        EXPECT_EQ(getMyRole()->getRaceType(), house);
        EXPECT_EQ(lord().getRole().name(), name);
        EXPECT_EQ(lord().getRole().racetype(), static_cast<int>(house));
        const auto isHis = [](const std::unique_ptr<Lord>& one) { return one->getAccount() == "newcomer"; };
        // Exactly one, because a request that is sent again after a lost answer must not make a
        // second lord.
        EXPECT_EQ(std::ranges::count_if(m_oWorld.getLords(), isHis), 1);
    }
    /// What the latest request of this kind carried.
    std::string getSent(bool (args::*isIt)() const) const {
        std::string sent;
        for (const args& request : m_oServer.getRequests()) {
            // Only has_createrole and has_chooserace make sense here, since whatever isn't a
            // createRole is read as a chooseRace below.
            if (!(request.*isIt)()) continue;
            // Starting anew at each match leaves the texts of the last one, joined by spaces.
            // Without a match the result stays empty, and that is how a test sees that nothing was
            // sent.
            sent.clear();
            const auto& texts =
                request.has_createrole() ? request.createrole().inputmeta() : request.chooserace().inputmeta();
            for (const std::string& text : texts) sent += (sent.empty() ? "" : " ") + text;
        }
        return sent;
    }
};

}  // namespace

TEST_F(NoviceProlusionLayerTest, ANewPlayerComesIntoTheGame) {
    m_oRobot.tap(picture(kMan));
    write(codeBox(), "ab12");
    createLord("Godric");
    // The leading 1 follows from the tap on the man's picture. Where nobody taps it, as in
    // NewServersAskForNoCode, a 2 stands there.
    EXPECT_EQ(getSent(&args::has_createrole), "1 Godric ab12 newcomer " + AccountValues::sm_oStrGuid);
    const std::string id = std::to_string(getMyRoleId());
    joinHouse(kAmbrel);
    // Ambrel travels as 0, so a house of 0 is a real choice and not a missing one.
    EXPECT_EQ(getSent(&args::has_chooserace), id + " 0");
    expectLord("Godric", RaceType::Ambrel);
    comeAgain();
    EXPECT_TRUE(isInGame()) << "he is asked only once";
}

TEST_F(NoviceProlusionLayerTest, TheNameGoesWithTheSexUntilOneIsTyped) {
    const std::string drawn = nameBox().getText();
    EXPECT_EQ(checkInputText(drawn, 12, 4), InputCheck::Valid) << drawn;
    m_oRobot.tap(picture(kMan));
    const std::string his = nameBox().getText();
    EXPECT_NE(his, drawn);
    // Clearing the box counts as not having typed a name, so the proposal for the chosen sex
    // returns. After Mary has been typed, a change of sex leaves the box alone, and only Random
    // replaces her.
    write(nameBox(), "");
    EXPECT_EQ(nameBox().getText(), his);
    write(nameBox(), "Mary");
    m_oRobot.tap(picture(kWoman));
    EXPECT_EQ(nameBox().getText(), "Mary");
    m_oRobot.tap("Random");
    EXPECT_NE(nameBox().getText(), "Mary");
}

TEST_F(NoviceProlusionLayerTest, NamesAndCodesThatCannotBeAreNotSent) {
    struct Case {
        const char* name;
        const char* code;
        const char* seen;
    };
    // Each row breaks one rule. Ann has three letters, and Marigold Rose has 13 characters with
    // the space. The third name has just seven characters, fewer than the eight of Marigold, which
    // is accepted elsewhere, so these weigh more than a letter: at two each they make 14.
    const Case cases[] = {
        {"Ann", "", "The name is too short."},
        {"Marigold Rose", "", "The name is too long."},
        {"\u738b\u5c0f\u660e\u738b\u5c0f\u660e\u738b", "", "The name is too long."},
        {"Mari-gold", "", "Please use letters and digits only."},
        {"moderator", "", "This text contains a forbidden word."},
        {"Marigold", "abc", "An invitation code has 4 to 8 characters."},
        {"Marigold", "ab-cd", "An invitation code has letters and digits only."},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.seen);
        // The code goes first, because createLord already presses the button.
        write(codeBox(), c.code);
        createLord(c.name);
        EXPECT_TRUE(m_oRobot.sees(c.seen)) << m_oRobot.describeScreen();
        // The message has to be gone before the next case. Two cases in a row expect the same
        // words, and a leftover would pass for the second.
        m_oRobot.wait(3);
    }
    EXPECT_EQ(getSent(&args::has_createrole), "");
}

TEST_F(NoviceProlusionLayerTest, ARefusalLeavesTheScreensUsable) {
    createLord("Osric");
    EXPECT_TRUE(m_oRobot.sees("This name is taken. Please choose another."));
    EXPECT_EQ(nameBox().getText(), "Osric");
    m_oRobot.wait(3);
    createLord("Marigold");
    m_oServer.refuse("chooseRace", 10005);
    joinHouse(kSidrath);
    EXPECT_TRUE(m_oRobot.sees("The servers are under maintenance. Please come back a little later."));
    m_oServer.mend("chooseRace");
    m_oRobot.wait(3);
    // Another house than the refused one, so that expectLord also shows that nothing of the first
    // choice has stuck.
    joinHouse(kCorvane);
    expectLord("Marigold", RaceType::Corvane);
}

TEST_F(NoviceProlusionLayerTest, ALostConnectionKeepsWhatWasChosen) {
    write(nameBox(), "Marigold");
    loseConnection();
    EXPECT_EQ(nameBox().getText(), "Marigold");
    create();
    ASSERT_TRUE(choosesHouse());
    choose(kSidrath);
    loseConnection();
    // Joins without choosing again: the house picked before the connection was lost has to be
    // still the chosen one.
    join();
    expectLord("Marigold", RaceType::Sidrath);
}

TEST_F(NoviceProlusionLayerTest, WhatTheServerHasDoneCountsWithoutItsAnswer) {
    // The server carries the request out and hangs up instead of answering. The client has to
    // learn after its return that the lord exists, and go on to the house.
    m_oServer.hangUpAfter("createRole");
    createLord("Marigold");
    ASSERT_TRUE(m_oRobot.until([this] { return choosesHouse(); }));
    m_oRobot.wait(0.5f);
    m_oServer.hangUpAfter("chooseRace");
    joinHouse(kSidrath);
    ASSERT_TRUE(m_oRobot.until(isInGame));
    expectLord("Marigold", RaceType::Sidrath);
}

TEST_F(NoviceProlusionLayerTest, ALateAnswerIsAwaitedAndALostOneLeadsBackToTheLogin) {
    // As long as the 20 seconds waited below, on top of the 0.1 that create has waited.
    m_oServer.delay("createRole", 20'000);
    createLord("Marigold");
    m_oRobot.wait(20);
    ASSERT_TRUE(choosesHouse());
    m_oServer.lose("chooseRace");
    joinHouse(kSidrath);
    // Longer than the client is willing to wait, so that its message with the button stands on the
    // screen.
    m_oRobot.wait(31);
    m_oRobot.tap(TextConfig::getText(TextFile::Gift, 31));
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(choosesHouse());
    m_oServer.mend("chooseRace");
    comeAgain();
    // The login leads back to the choice of a house, because the lord exists but still has none.
    joinHouse(kSidrath);
    expectLord("Marigold", RaceType::Sidrath);
}

TEST_F(NoviceProlusionLayerTest, WhoHasChosenAmbrelIsNotAskedAgainWhateverBecomesOfTheReport) {
    createLord("Marigold");
    // As if an earlier answer had been lost.
    m_oServer.refuse("chooseRace", 10036);
    // Both the choice and the report that follows it fail now, and he must get into the game all
    // the same.
    m_oServer.refuse("informUserGuideStep", 10005);
    joinHouse(kAmbrel);
    EXPECT_TRUE(isInGame()) << m_oRobot.describeScreen();
    m_oServer.lose("informUserGuideStep");
    comeAgain();
    EXPECT_TRUE(isInGame()) << m_oRobot.describeScreen();
    // Still below 14, so the world doesn't know yet that he is through, although the client has
    // let him in twice.
    EXPECT_LT(lord().getRole().guidestep(), 14);
    m_oServer.mend("informUserGuideStep");
    // Coming back after the lost connection is enough to deliver the report; he needn't do a
    // thing.
    loseConnection();
    EXPECT_EQ(lord().getRole().guidestep(), 14);
    comeAgain();
    // Once the report has arrived, no key of this kind may stay behind in the user defaults.
    EXPECT_THAT(userDefaults().getKeys("house of "), testing::IsEmpty());
}

TEST_F(NoviceProlusionLayerTest, NewServersAskForNoCode) {
    // Set before the screen is made, since the one that SetUp led to was built without it.
    ServerInfo::sm_iIsnew = 1;
    openScreen(CreateRoleLayer::create({}));
    m_oRobot.wait(0.1f);
    EXPECT_FALSE(m_oRobot.sees("Code:"));
    createLord("Marigold");
    // The first 12 characters are the sex, the name and a 0 where the code would stand. The
    // account and the id behind them don't matter here.
    EXPECT_EQ(getSent(&args::has_createrole).substr(0, 12), "2 Marigold 0");
}

TEST_F(NoviceProlusionLayerTest, AllTextsHaveTheirPlace) {
    const auto look = [this](const Ref<Layer>& made) {
        Node* screen = openScreen(made);
        m_oRobot.wait(0.1f);
        return screen;
    };
    everywhere(m_oRobot, "lord", [&] { return look(CreateRoleLayer::create({})); });
    everywhere(m_oRobot, "choose-house", [&] { return look(CreateFamilyLayer::create({})); });
    everywhere(m_oRobot, "name", [&] {
        Node* screen = look(CreateFamilyLayer::create({}));
        m_oRobot.tap(TranslateUI(Text::JoinHouse));
        m_oRobot.wait(0.5f);
        return screen;
    });
    // The helper finds its button by the English word Create, so the language has to be set back
    // first.
    speak(Language::English);
    createLord("Marigold");
    everywhere(m_oRobot, "crowned", [&] {
        Node* screen = look(CreateFamilyLayer::create({.name = "Marigold"}));
        m_oRobot.tap(TranslateUI(Text::JoinHouse));
        // Later in the same ceremony than the 0.5 seconds above, and with a name handed to the
        // screen.
        m_oRobot.wait(1.7f);
        return screen;
    });
}
