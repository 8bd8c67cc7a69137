/*
 * Tests the account server through its address, and the Accounts store by itself. A request goes
 * out as a form, and the JSON answer is mostly judged by its opStatus. What a test has registered
 * so far decides the later answers, so the order of its lines matters. The test of the file on
 * disk needs no requests: it builds one Accounts after another on the same path.
 */
#include "sandbox/accounts/AccountServer.h"

#include <gmock/gmock.h>
#include <json/json.h>

#include <fstream>
#include <future>
#include <sstream>

#include "engine/io/Form.h"
#include "engine/io/Json.h"
#include "engine/io/Transfer.h"
#include "tests/TestFolder.h"

using testing::HasSubstr;
using testing::Not;

namespace {

using Mood = AccountServer::Mood;

class AccountServerTest : public testing::Test {
protected:
    std::string postText(const std::string& path, const std::string& form) const {
        std::string answer;
        // Appends, so an answer that comes in several pieces is whole in the end.
        const auto collect = [&answer](std::string_view bytes, int64_t) {
            answer += bytes;
            return true;
        };
        EXPECT_EQ(carryOut({.address = m_oServer.getAddress() + path, .body = form}, collect, {}), "");
        return answer;
    }
    Json::Value post(const std::string& path, const std::string& form) const { return parseJson(postText(path, form)); }
    // An object without opStatus gives 0, as jsoncpp turns null into 0, so it passes neither for 1
    // nor for one of the 27xxx codes.
    int tell(const std::string& path, const std::string& form) const { return post(path, form)["opStatus"].asInt(); }

    // gtest builds a new fixture for each test, so each talks to a server object of its own.
    AccountServer m_oServer{makeDemoBulletin(8602)};
};

}  // namespace

TEST_F(AccountServerTest, KeepsNamedAccounts) {
    EXPECT_EQ(tell("loginToSp", "uid=ada&password=one"), 27001);
    // %26 is an escaped "&": the uuid is "a&b" and doesn't break the form apart.
    EXPECT_FALSE(post("registUserToSp", "uuid=a%26b&uid=ada&password=one")["tokenKey"].asString().empty());
    EXPECT_EQ(tell("registUserToSp", "uuid=a%26b&uid=ada&password=two"), 27003);
    // The refused second registration must not have replaced the password.
    EXPECT_EQ(tell("loginToSp", "uid=ada&password=two"), 27002);
    EXPECT_FALSE(post("loginToSp", "uid=ada&password=one")["tokenKey"].asString().empty());
}

TEST_F(AccountServerTest, BindsGuestsOnce) {
    ASSERT_EQ(tell("registUserToSp", "uuid=x&uid=taken&password=one"), 1);
    // A uuid alone makes a guest, whose uid and password come with the answer.
    const Json::Value guest = post("registUserToSp", "uuid=x");
    const auto bind = [&](const std::string& name) {
        return tell("bindUserToSp", encodeForm({{"uid", guest["uid"].asString()},
                                                {"newUid", name},
                                                {"password", guest["password"].asString()},
                                                {"newPassword", "mine"}}));
    };
    // A taken name costs the guest nothing, as the same uid and password still bind him to "ada".
    // After that his old uid is unknown.
    EXPECT_EQ(bind("taken"), 27003);
    EXPECT_EQ(bind("ada"), 1);
    EXPECT_EQ(bind("eve"), 27001);
    EXPECT_EQ(tell("loginToSp", "uid=ada&password=mine"), 1);
    EXPECT_EQ(tell("bindUserToSp", "uid=ada&newUid=eve&password=mine&newPassword=mine"), 27004);
}

TEST_F(AccountServerTest, KeepsAccountsButNoPasswords) {
    const TestFolder folder;
    // The folder "kept" doesn't exist yet, so the store has to create it.
    const std::string file = folder / "kept/accounts.json";
    Json::Value ada;
    Json::Value guest;
    {
        // The block ends this store before the file is read and before a second one opens it.
        Accounts accounts(file);
        ada = accounts.enroll("ada", "swordfish");
        guest = accounts.makeGuest();
        accounts.enroll("ada", "other");
    }
    EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms{0600});
    std::stringstream kept;
    kept << std::ifstream(file).rdbuf();
    EXPECT_THAT(kept.str(), HasSubstr("ada"));
    EXPECT_THAT(kept.str(), Not(HasSubstr("swordfish")));
    EXPECT_THAT(kept.str(), Not(HasSubstr(guest["password"].asString())));

    Accounts accounts(file);
    EXPECT_EQ(accounts.logIn("ada", "other")["opStatus"], 27002);
    // The whole answer is compared, so the token has to outlive the store as well.
    EXPECT_EQ(accounts.logIn("ada", "swordfish"), ada);
    EXPECT_NE(accounts.makeGuest()["uid"], guest["uid"]);
    const Json::Value bound = accounts.bind(guest["uid"].asString(), guest["password"].asString(), "eve", "mine");
    EXPECT_EQ(bound["tokenKey"], guest["tokenKey"]) << "the game servers know players by it";

    // JSON that breaks off after the colon. The store must throw, not start empty.
    std::ofstream(file) << "{\"ada\":";
    EXPECT_THROW(Accounts{file}, std::runtime_error);
}

TEST_F(AccountServerTest, TellsWhereTheGameServersAre) {
    const Json::Value answer = post("getServerInfo", "appId=1&spId=2&uuid=3");
    ASSERT_EQ(answer["servers"].size(), 3U);
    EXPECT_EQ(answer["servers"][2]["port"].asInt(), 8602);
    // The notice is JSON inside a JSON string, so it is parsed a second time.
    EXPECT_EQ(parseJson(answer["eventNotice"].asString())["messages"].size(), 2U);
}

TEST_F(AccountServerTest, HasBadDays) {
    m_oServer.setMood(Mood::Refusing);
    EXPECT_EQ(tell("registUserToSp", "uuid=x&uid=ada&password=one"), 27006);
    m_oServer.setMood(Mood::Babbling);
    EXPECT_TRUE(parseJson(postText("loginToSp", "uid=ada&password=one")).isNull());

    m_oServer.setMood(Mood::Silent);
    // The request blocks until it is answered, so it runs on a thread of its own while this one
    // changes the mood.
    auto late = std::async(std::launch::async, [this] { return tell("loginToSp", "uid=ada&password=one"); });
    EXPECT_EQ(late.wait_for(std::chrono::milliseconds(50)), std::future_status::timeout);
    m_oServer.setMood(Mood::Helpful);
    // The name is still unknown, so the registration refused above left no account behind.
    EXPECT_EQ(late.get(), 27001);
}
