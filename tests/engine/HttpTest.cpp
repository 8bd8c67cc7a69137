/*
 * Sends requests to a server on this machine and checks which answers come back, when, and to
 * whom. Answers end up in one list through Login::respond, and they are handed over while
 * waitUntil runs, not while a test merely sleeps. A request holds on to its owner until it is
 * answered, forgotten or the stage closes. The last test goes below the client and calls the
 * transfer directly, with a time limit and a stop signal.
 */
#include "engine/io/HttpClient.h"

#include "engine/core/Log.h"
#include "engine/io/Form.h"
#include "engine/io/Transfer.h"
#include "tests/engine/LoopbackServer.h"
#include "tests/engine/StageTest.h"
#include "tests/engine/WaitUntil.h"

namespace {

// Only collects answers. The list belongs to the test and has to outlive the object.
class Login : public Object {
public:
    explicit Login(std::vector<HttpResponse>* responses) : m_pResponses(responses) {}
    void respond(const HttpResponse& response) { m_pResponses->push_back(response); }

private:
    std::vector<HttpResponse>* m_pResponses;
};

class HttpTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        // Several tests provoke failures on purpose, and their messages would only clutter the
        // output. The log is given back after the base class has torn down, so that messages from
        // there are swallowed too.
        setEngineLog([](LogLevel, const std::string&) {});
    }
    void TearDown() override {
        StageTest::TearDown();
        setEngineLog(nullptr);
    }
    void post(const HttpRequest& request) { http().post(request, {&m_oLogin, &Login::respond}); }

    std::vector<HttpResponse> m_vecResponses;
    Login m_oLogin{&m_vecResponses};
};

}  // namespace

// Letters, digits and "-_.~" pass unchanged. A space becomes %20, not a plus, and the Chinese
// character becomes its three UTF-8 bytes. The last value has a zero byte, so its length of 2 is
// given.
TEST(FormTest, ValuesStayWhole) {
    EXPECT_EQ(encodeForm({{"uid", "Ada-7_.~"}, {"uuid", "a&b=c d+\u57ce"}, {"empty", ""}, {"last", {"\0%", 2}}}),
              "uid=Ada-7_.~&uuid=a%26b%3Dc%20d%2B%E5%9F%8E&empty=&last=%00%25");
}

TEST_F(HttpTest, BringsTheAnswerInALaterFrame) {
    const LoopbackServer server;
    post({.address = server.at("/loginToSp"), .body = std::string("uid=a%26b\0", 10), .tag = "loginToSp"});
    // Long enough for a local server to answer. The list must still be empty, because no frame has
    // run.
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_TRUE(m_vecResponses.empty());
    ASSERT_TRUE(waitUntil([this] { return !m_vecResponses.empty(); }));
    EXPECT_TRUE(m_vecResponses[0].isSuccess);
    EXPECT_EQ(m_vecResponses[0].body, std::string("uid=a%26b\0", 10));
    EXPECT_EQ(m_vecResponses[0].request.tag, "loginToSp");
}

// The silent request is posted first and stays open, yet the second one gets through. Its path is
// not among the answers, so the server echoes "now".
TEST_F(HttpTest, ASilentServerHoldsUpNobodyElse) {
    const LoopbackServer server({{"/silent", {.body = "later", .silentAfter = 0}}});
    post({.address = server.at("/silent")});
    post({.address = server.at("/echo"), .body = "now"});
    ASSERT_TRUE(waitUntil([this] { return !m_vecResponses.empty(); }));
    EXPECT_EQ(m_vecResponses[0].body, "now");
}

TEST_F(HttpTest, EveryFailureIsAnswered) {
    std::string closed;
    {
        const LoopbackServer server;
        // The server is gone at the end of this block, which leaves an address where nobody
        // listens.
        closed = server.at("/");
    }
    // The first sends 4 of its 14 bytes and hangs up, the second answers in full but with an error
    // status.
    const LoopbackServer server({{"/broken", {.body = "half an answer", .silentAfter = 4, .hangsUp = true}},
                                 {"/refused", {.body = "no", .status = 500}}});
    for (const std::string& address :
         {server.at("/broken"), server.at("/refused"), closed, std::string("file:///etc/passwd"), std::string()}) {
        SCOPED_TRACE(address);
        // Otherwise the answer to the previous address would end the wait at once.
        m_vecResponses.clear();
        post({.address = address, .tag = "getServerInfo"});
        ASSERT_TRUE(waitUntil([this] { return !m_vecResponses.empty(); }));
        EXPECT_FALSE(m_vecResponses[0].isSuccess);
        EXPECT_EQ(m_vecResponses[0].request.tag, "getServerInfo");
    }
}

TEST_F(HttpTest, ARequestHoldsItsOwnerUntilTheAnswer) {
    const LoopbackServer server({{"/silent", {.body = "never", .silentAfter = 0}}});
    auto login = Ref<Login>::adopt(new Login(&m_vecResponses));
    const Weak<Login> watched(login);
    http().post({.address = server.at("/")}, {login.get(), &Login::respond});
    // From here on only the request keeps the object alive, and it lets go once the answer has
    // been delivered.
    login = nullptr;
    EXPECT_NE(watched.get(), nullptr);
    ASSERT_TRUE(waitUntil([this] { return !m_vecResponses.empty(); }));
    EXPECT_EQ(watched.get(), nullptr);

    login = Ref<Login>::adopt(new Login(&m_vecResponses));
    const Weak<Login> forgotten(login);
    http().post({.address = server.at("/silent")}, {login.get(), &Login::respond});
    login = nullptr;
    // The server will send nothing, so closing has to release the owner. The list stays at one
    // answer: the dropped request isn't reported.
    stage().close();
    EXPECT_EQ(forgotten.get(), nullptr);
    EXPECT_EQ(m_vecResponses.size(), 1);
}

TEST_F(HttpTest, OnlyTheForgottenOwnerHearsNothing) {
    const LoopbackServer server;
    Login other(&m_vecResponses);
    post({.address = server.at("/"), .tag = "forgotten"});
    http().post({.address = server.at("/"), .tag = "kept"}, {&other, &Login::respond});
    http().forget(&m_oLogin);
    ASSERT_TRUE(waitUntil([this] { return !m_vecResponses.empty(); }));
    EXPECT_EQ(m_vecResponses[0].request.tag, "kept");
    // Both requests went to the same server, so a short further wait is enough to show that the
    // forgotten one stays silent.
    EXPECT_FALSE(waitUntil([this] { return m_vecResponses.size() > 1; }, 0.05));
}

TEST(TransferTest, EndsInTimeOrWhenToldToStop) {
    const LoopbackServer server({{"/silent", {.body = "never", .silentAfter = 2}}});
    std::string received;
    std::stop_source stop;
    const auto take = [&](std::string_view bytes, int64_t total) {
        received += bytes;
        EXPECT_EQ(total, 5);
        return true;
    };
    const auto start = std::chrono::steady_clock::now();
    // The server promises 5 bytes and sends 2, so only the time limit can end this. The text
    // returned is not empty, which means failure, and the two bytes have been passed on.
    EXPECT_NE(carryOut({.address = server.at("/silent"), .totalSeconds = 0.2f}, take, stop.get_token()), "");
    EXPECT_EQ(received, "ne");
    // Stops from another thread. It doesn't matter whether the request comes before or during the
    // transfer, as the token remembers it.
    std::thread stopper([&stop] { stop.request_stop(); });
    EXPECT_EQ(carryOut({.address = server.at("/silent")}, take, stop.get_token()), "stopped");
    stopper.join();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
}
