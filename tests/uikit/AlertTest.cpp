/*
 * Checks what players get to see when something goes wrong: status codes of the game, replies of
 * the account server, and names and passwords they type in. SetUp() fills a small table of status
 * codes, and each test feeds in a value and reads the outcome with takeToast(). That call also
 * clears the stage, so one test can run through many cases in a row. The log is checked too, for
 * what it must contain and what it must not.
 */
#include <gmock/gmock.h>
#include <json/json.h>

#include "engine/io/HttpClient.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "tests/uikit/PopupTest.h"
#include "uikit/Toolkit.h"
#include "uikit/alerts/AccountInput.h"
#include "uikit/alerts/HttpReply.h"
#include "uikit/alerts/StatusAlerts.h"
#include "uikit/boxes/Toast.h"

using testing::HasSubstr;
using testing::Not;

namespace {

const Sight kWarning = picture("SecondUIBG/tanchukuang07.png");

class AlertTest : public PopupTest {
protected:
    // One row for each message type from 0 to 3. Code 11 is left out on purpose: a test below uses
    // it as an unknown code. The log is emptied because the tests search it.
    void SetUp() override {
        PopupTest::SetUp();
        database().execute("CREATE TABLE dialog(statusCode INTEGER PRIMARY KEY, msgInfo TEXT, msgType INTEGER);");
        database().execute("INSERT INTO dialog VALUES(7,'broken',0),(8,'refused',1),(9,'quiet',2),(10,'fatal',3);");
        database().beginEdition();
        m_oStrLog.clear();
        setUpToolkit();
    }
    void TearDown() override {
        // The front is global, so it is reset here lest the next test find what this one left in
        // it.
        front() = {};
        PopupTest::TearDown();
    }
    /// The toast that came up; empty when there is none.
    std::string takeToast() {
        m_oRobot.wait(0.2f);
        const auto toasts = Toast::getShown();
        if (toasts.empty()) return {};
        // Joins the texts of all labels on the stage, not just those of the toast, so nothing else
        // with a label may be open. The new stage and the two calls after it remove the toast, so
        // that the next call sees only its own.
        EXPECT_EQ(toasts.size(), 1);
        std::string text;
        for (const Node* node : m_oRobot.all(a<Label>())) text += dynamic_cast<const Label*>(node)->getText();
        start({768, 1024});
        MessageCentre::purge();
        Toast::forgetShown();
        return text;
    }
};

}  // namespace

TEST_F(AlertTest, TheTableOfStatusCodesDecidesWhatThePlayerSees) {
    // Type 0 hides the text of the table: the player reads a general message, and "broken" goes to
    // the log with its code.
    alertRespInfo(7);
    m_oRobot.wait(0.2f);
    m_oRobot.see(kWarning);
    EXPECT_EQ(takeToast(), TranslateUI(Text::SomethingWentWrong));
    EXPECT_THAT(m_oStrLog, HasSubstr("Error Info:[broken],Code:[7]"));
    alertRespInfo(8);
    EXPECT_EQ(takeToast(), "refused");
    // Neither the quiet type nor a code without a row may raise a toast, and quietRespInfo() holds
    // back even one that alertRespInfo() has just shown.
    for (const int status : {9, 11}) alertRespInfo(status);
    quietRespInfo(8);
    EXPECT_EQ(takeToast(), "");
    EXPECT_THAT(m_oStrLog, Not(HasSubstr("[refused]")));

    alertRespInfo(10);
    m_oRobot.wait(0.2f);
    m_oRobot.see(TranslateUI(Text::DataDontMatchServer));
    // A fatal message has no button to close it. The game goes on until "OK" is tapped, which
    // quits it.
    EXPECT_FALSE(m_oRobot.sees(picture("SecondUIBtn/guanbin.png")));
    EXPECT_FALSE(stage().hasQuit());
    m_oRobot.tap("OK");
    EXPECT_TRUE(stage().hasQuit());
}

TEST_F(AlertTest, AnswersOfTheAccountServerAreReadOrExplained) {
    struct Case {
        HttpResponse response;
        std::string toast;
    };
    const std::string unreadable = TranslateUI(Text::AnswerUnreadable);
    // An empty toast marks the one good reply. A status that is a string, or too large for 32
    // bits, counts as unreadable, and so do 5000 nested brackets, while an object without a status
    // counts as a failed request.
    const Case cases[] = {
        {{true, R"({"opStatus":1,"name":"Ann"})", {}}, ""},
        {{false, R"({"opStatus":1})", {}}, TranslateUI(Text::NoConnection)},
        {{true, "<html>", {}}, unreadable},
        {{true, "[1]", {}}, unreadable},
        {{true, "7", {}}, unreadable},
        {{true, R"({"opStatus":"1"})", {}}, unreadable},
        {{true, R"({"opStatus":99999999999})", {}}, unreadable},
        {{true, std::string(5000, '['), {}}, unreadable},
        {{true, "{}", {}}, TranslateUI(Text::RequestFailed)},
        {{true, R"({"opStatus":2})", {}}, TranslateUI(Text::RequestIncomplete)},
        {{true, R"({"opStatus":27009})", {}}, TranslateUI(Text::UpdateGame)},
        {{true, R"({"opStatus":27010})", {}}, TranslateUI(Text::SomethingWentWrong)},
    };
    for (const Case& c : cases) {
        // Cut to 50 characters, or the case with 5000 brackets would flood the output.
        SCOPED_TRACE(c.response.body.substr(0, 50));
        Json::Value reply;
        EXPECT_EQ(parseRespHttp(reply, c.response), c.toast.empty());
        EXPECT_EQ(takeToast(), c.toast);
        // isObject() has to come first, since JsonCpp allows access by name only on objects and
        // null. Only the good reply carries a name.
        EXPECT_EQ(reply.isObject() && reply["name"] == "Ann", c.toast.empty());
    }
    Json::Value reply;
    m_oStrLog.clear();
    // The log names the request by its tag, but must not repeat the body, which holds a token.
    EXPECT_FALSE(parseRespHttp(reply, {true, R"({"opStatus":27010,"tokenKey":"secret"})", {.tag = "login"}}));
    EXPECT_THAT(m_oStrLog, HasSubstr("login completed"));
    EXPECT_THAT(m_oStrLog, Not(HasSubstr("secret")));
}

TEST_F(AlertTest, PlayersAreToldWhatIsWrongWithTheirInput) {
    // Names of 4 to 20 characters pass, with 3 and 21 just outside. "änn" has three letters but
    // takes four bytes in UTF-8, and must be refused for its characters, not its length.
    const std::pair<std::string, Text> names[] = {
        {"ann", Text::UserNameTooShort},    {"Ann7", Text::None},
        {std::string(20, 'a'), Text::None}, {std::string(21, 'a'), Text::UserNameTooLong},
        {"ann_", Text::UserNameCharacters}, {"änn", Text::UserNameCharacters}};
    for (const auto& [name, text] : names) {
        EXPECT_EQ(isUidValid(name), text == Text::None) << name;
        EXPECT_EQ(takeToast(), text != Text::None ? TranslateUI(text) : "");
    }
    // The field picks the wording: the same "12345" gives a different text at login than for a new
    // password. "12345 " has the six characters that suffice, so only the space can be at fault.
    const std::tuple<std::string, PasswordField, Text> passwords[] = {
        {"12345", PasswordField::Login, Text::PasswordTooShort},
        {"12345", PasswordField::New, Text::NewPasswordTooShort},
        {std::string(21, '1'), PasswordField::Current, Text::OldPasswordTooLong},
        {"12345 ", PasswordField::Login, Text::PasswordCharacters},
        {"123456", PasswordField::New, Text::None},
    };
    for (const auto& [password, field, text] : passwords) {
        EXPECT_EQ(isPwdValid(password, field), text == Text::None) << password;
        EXPECT_EQ(takeToast(), text != Text::None ? TranslateUI(text) : "");
    }
}
