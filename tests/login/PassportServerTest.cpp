/*
 * Sends requests through PassportServer to an account server and checks what comes back. The await
 * helper turns the callback into a return value by running the robot until the answer is there,
 * and an empty result means that the request was refused. The first test uses the server that
 * FrontDoor has set up, the second starts its own to give malformed replies.
 */
#include "login/PassportServer.h"

#include "tests/login/FrontDoor.h"

namespace {

class PassportServerTest : public FrontDoor {
protected:
    /// Waits for the answer to a request.
    template <class Reply, class Request>
    std::optional<Reply> await(const Request& request) {
        std::optional<Reply> received;
        // Kept apart from received, because a refusal is an answer too and leaves received empty.
        bool isAnswered = false;
        request(PassportServer::Answer<Reply>{&m_oAsker, [&](const std::optional<Reply>& reply) {
                                                  received = reply;
                                                  isAnswered = true;
                                              }});
        // The server may share its processors with many others.
        constexpr float kSeconds = 60;
        EXPECT_TRUE(m_oRobot.until([&] { return isAnswered; }, kSeconds));
        return received;
    }
    std::optional<Passport> logIn(const std::string& userId, const std::string& password) {
        return await<Passport>([&](const auto& answer) { PassportServer::loginToSp(userId, password, answer); });
    }

    Object m_oAsker;
};

}  // namespace

TEST_F(PassportServerTest, AGuestGetsANameOfHisOwn) {
    // Takes nothing but the answer, so it can be passed as it is. Requests with arguments need a
    // lambda around them.
    const auto guest = await<Passport>(PassportServer::registGuestToSp);
    ASSERT_TRUE(guest);
    EXPECT_TRUE(logIn(guest->userId, guest->password));

    const auto bound = await<Passport>([&](const auto& answer) {
        PassportServer::bindUserToSp(guest->userId, guest->password, "ada1", "digest", answer);
    });
    ASSERT_TRUE(bound);
    EXPECT_EQ(bound->userId, "ada1");
    EXPECT_EQ(bound->password, "digest");
    EXPECT_FALSE(bound->tokenKey.empty());
    // Binding moves the account instead of adding one: the guest's old name is no longer let in.
    EXPECT_FALSE(logIn(guest->userId, guest->password));
    EXPECT_TRUE(logIn("ada1", "digest"));

    const auto enroll = [](const auto& answer) { PassportServer::registUserToSp("ada1", "other", answer); };
    EXPECT_FALSE(await<Passport>(enroll));
    // The failed attempt to enroll must not have changed the password of the account that holds
    // the name.
    EXPECT_FALSE(logIn("ada1", "other"));
}

TEST_F(PassportServerTest, OnlyWhatMakesSenseIsNews) {
    struct Case {
        const char* reply;
        size_t servers, notices;
        std::optional<int> isWhiteUser;
        size_t addresses;
    };
    // In the first reply one entry of each kind is good, and its neighbour, such as the 7 or the
    // empty list, is dropped alone. In the others the whole value has the wrong shape, which
    // counts as nothing. isWhiteUser then stays unset instead of becoming false.
    const Case cases[] = {
        {R"({"opStatus":1,"servers":[{"status":1},7],"isWhiteUser":1,"systemParams":{"FansUrl":"a","ScoreUrl":[]},
             "eventNotice":"{\"messages\":[{\"title\":\"A\",\"content\":\"B\"},5]}"})",
         1, 1, 1, 1},
        {R"({"opStatus":1,"servers":{"status":1},"isWhiteUser":"yes","systemParams":[1],"eventNotice":"[[["})",
         0,
         0,
         {},
         0},
        {R"({"opStatus":1,"eventNotice":{"messages":3},"isWhiteUser":{}})", 0, 0, {}, 0},
        {R"({"opStatus":1,"eventNotice":"{\"messages\":3}"})", 0, 0, {}, 0},
    };
    // Both are declared before the server, whose handler refers to them, so they outlive it.
    std::string reply;
    std::string asked;
    const WebServer server([&](const std::string& path, const WebForm& form) {
        asked = path + " " + form.at("appId") + " " + form.at("spId") + " " + form.at("uuid");
        return reply;
    });
    // Replaces the address that SetUp has given to the client.
    ask(server.getAddress());
    for (const Case& c : cases) {
        SCOPED_TRACE(c.reply);
        reply = c.reply;
        const auto news = await<ServerNews>(PassportServer::getServerInfo);
        ASSERT_TRUE(news);
        EXPECT_EQ(news->servers.getListed().size(), c.servers);
        EXPECT_EQ(news->notices.size(), c.notices);
        EXPECT_EQ(news->isWhiteUser, c.isWhiteUser);
        EXPECT_EQ(news->addresses.size(), c.addresses);
    }
    EXPECT_EQ(asked, "VLManager/getServerInfo 01 512 ");
}
