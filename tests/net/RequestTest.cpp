/*
 * Checks how requests find their replies and how they end otherwise: by time, by a lost connection
 * or with their owner. The replies carry no mark of the request they belong to, so they are
 * matched by message, owner and age. Most tests send through request, let the scripted server
 * answer or stay silent, and then look at what a Shop has counted. The last ones check the table
 * of routes, which gives a message its notifications, and what reaches the log.
 */
#include "net/Request.h"

#include <google/protobuf/descriptor.h>

#include "base/BMLog.h"
#include "net/EnvelopeLog.h"
#include "net/Routes.h"
#include "tests/net/NetTest.h"

namespace {

// An owner of requests. An answer adds to m_vecStatus and a request that ends without one to
// m_iUnanswered, so a test can tell the two ends apart.
class Shop : public Node {
public:
    void respUpgrade(const upgrade& reply) { m_vecStatus.push_back(reply.operatestatus()); }
    std::vector<int> m_vecStatus;
    int m_iUnanswered = 0;
    // The callback holds a bare pointer to the shop, which therefore has to live as long as its
    // requests. Each test keeps a Ref to it.
    RequestOptions options() {
        return {.wait = false, .unanswered = [this] { ++m_iUnanswered; }};
    }
};

Ref<Shop> makeShop() {
    return Ref<Shop>::adopt(new Shop);
}

/// Answers each upgrade with the number that it asks for.
std::vector<args> answerUpgrade(const args& request) {
    // The first operand has to be the text of a number, for std::stoi throws on other text.
    return {makeUpgrade(std::stoi(request.upgrade().inputmeta(0)))};
}

}  // namespace

TEST_F(NetTest, RepliesAnswerTheOldestRequestOfEachOwner) {
    m_oServer.answer("upgrade", answerUpgrade);
    const auto shop = makeShop();
    const auto other = makeShop();
    // Operands of different types travel as text: true becomes "1" and 2.5f becomes "2.5".
    EXPECT_TRUE(request(shop.get(), "upgrade", {1, "x", true, 2.5f}, &Shop::respUpgrade, shop->options()));
    ASSERT_TRUE(waitUntil([&] { return shop->m_vecStatus.size() == 1; }));
    const args sent = m_oServer.getRequests().at(0);
    // Service 2 and event 1 give 2 * 1000 + 1 = 2001, which checks both keys at once.
    EXPECT_EQ(sent.servicekey() * 1000 + sent.eventkey(), 2001);
    const auto& operands = sent.upgrade().inputmeta();
    EXPECT_EQ(std::vector<std::string>(operands.begin(), operands.end()),
              (std::vector<std::string>{"1", "x", "1", "2.5"}));

    // Two requests of one owner: each reply answers one, and the other owner's is answered by the first.
    m_oServer.answer("upgrade", [](const args&) { return std::vector<args>(); });
    // Three requests are open: "a" and "b" of the shop and one of the other owner. Reply 7 ends
    // "a" and the other owner's request, while "b" is left for reply 8.
    std::vector<std::string> heard;
    for (const char* name : {"a", "b"}) {
        request(
            shop.get(), "upgrade", {1}, [&heard, name](const args&) { heard.emplace_back(name); }, shop->options());
    }
    request(other.get(), "upgrade", {1}, &Shop::respUpgrade, other->options());
    m_oServer.push({makeUpgrade(7)});
    ASSERT_TRUE(waitUntil([&] { return !other->m_vecStatus.empty(); }));
    EXPECT_EQ(heard, (std::vector<std::string>{"a"}));
    m_oServer.push({makeUpgrade(8)});
    ASSERT_TRUE(waitUntil([&] { return heard.size() == 2; }));
    // Reply 8 adds nothing here, since the request of this owner was used up by 7.
    EXPECT_EQ(other->m_vecStatus, (std::vector<int>{7}));
}

TEST_F(NetTest, OtherPlayersActionsAnswerNobody) {
    const auto shop = makeShop();
    m_oServer.answer("resourceBuy", [](const args&) { return std::vector<args>(); });
    int answers = 0;
    request(
        shop.get(), "resourceBuy", {1}, [&answers](const args&) { ++answers; }, shop->options());
    args copy = makeReply(5, 0);
    copy.mutable_resourcebuy()->set_operatestatus(1);
    copy.mutable_resourcebuy()->set_buyername("Bo");
    args own = copy;
    own.mutable_resourcebuy()->clear_buyername();
    // The upgrade is a marker. Replies are delivered in order, so once it is heard the copy has
    // been dealt with, and a count of zero is more than a look taken too early.
    m_oServer.push({copy, makeUpgrade(1)});
    int upgrades = 0;
    // It is early enough to observe after the push, because notifications are delivered on this
    // thread while it waits.
    observe(shop.get(), "event_upgrade", [&upgrades] { ++upgrades; });
    ASSERT_TRUE(waitUntil([&] { return upgrades == 1; }));
    EXPECT_EQ(answers, 0);
    m_oServer.push({own});
    EXPECT_TRUE(waitUntil([&] { return answers == 1; }));
}

TEST_F(NetTest, EveryRequestEnds) {
    const auto shop = makeShop();
    // The reply has the keys of an upgrade but no upgrade in it. There is nothing to hand to
    // respUpgrade, so the request ends as unanswered.
    m_oServer.answer("upgrade", [](const args&) { return std::vector<args>{makeReply(2, 1)}; });
    request(shop.get(), "upgrade", {1}, &Shop::respUpgrade, shop->options());
    EXPECT_TRUE(waitUntil([&] { return shop->m_iUnanswered == 1; })) << "a reply without payload";

    m_oServer.answer("upgrade", [](const args&) { return std::vector<args>(); });
    request(shop.get(), "upgrade", {1}, &Shop::respUpgrade, shop->options());
    // Moves the time of the stage without a real wait. At 29.9 the request is still open, and 0.2
    // later, at 30.1, it has ended: the limit lies in between.
    stage().pass(29.9f);
    EXPECT_EQ(shop->m_iUnanswered, 1);
    stage().pass(0.2f);
    EXPECT_EQ(shop->m_iUnanswered, 2) << "no reply";

    BMNetMgr::sharedInstance().closeConn();
    // The request fails on the spot: its callback has run by the time it returns false.
    EXPECT_FALSE(request(shop.get(), "upgrade", {1}, &Shop::respUpgrade, shop->options()));
    EXPECT_EQ(shop->m_iUnanswered, 3) << "no connection";
    EXPECT_TRUE(shop->m_vecStatus.empty());
}

// Running out of time reports a request as unanswered but leaves it able to take a late reply. A
// new request of the same owner takes this from it.
TEST_F(NetTest, ALateAnswerCountsUntilItsOwnerAsksAgain) {
    m_oServer.answer("upgrade", [](const args&) { return std::vector<args>(); });
    const auto shop = makeShop();
    std::string heard;
    const auto ask = [&](const char* name) {
        request(
            shop.get(), "upgrade", {1}, [&heard, name](const args&) { heard += name; }, shop->options());
    };
    ask("a");
    stage().pass(31);
    EXPECT_EQ(shop->m_iUnanswered, 1);
    m_oServer.push({makeUpgrade(1)});
    EXPECT_TRUE(waitUntil([&] { return heard == "a"; }));
    ask("b");
    stage().pass(31);
    // Asking for "c" gives up "b", whose time is over. The first of the two replies goes to "c"
    // and the second finds nobody, which makes "ac". The two unanswered ones are "a" and "b".
    ask("c");
    m_oServer.push({makeUpgrade(1), makeUpgrade(1)});
    int replies = 0;
    observe(shop.get(), "event_upgrade", [&replies] { ++replies; });
    ASSERT_TRUE(waitUntil([&] { return replies == 2; }));
    EXPECT_EQ(heard, "ac");
    EXPECT_EQ(shop->m_iUnanswered, 2);
}

TEST_F(NetTest, RequestsEndWithTheirConnection) {
    m_oServer.answer("upgrade", [](const args&) { return std::vector<args>(); });
    const auto shop = makeShop();
    request(shop.get(), "upgrade", {1}, &Shop::respUpgrade, shop->options());
    // The line is cut once the request has arrived, so that it is lost while it waits for a reply
    // and not while it is sent.
    ASSERT_TRUE(m_oServer.waitForRequests(1));
    bool isBack = false;
    observe(shop.get(), "event_re_login", [&isBack] { isBack = true; });
    m_oServer.drop();
    ASSERT_TRUE(waitUntil([&] { return isBack; }));
    EXPECT_EQ(shop->m_iUnanswered, 1);
    // The first reply is for who asks now.
    int answers = 0;
    request(
        shop.get(), "upgrade", {1}, [&answers](const args&) { ++answers; }, shop->options());
    m_oServer.push({makeUpgrade(1)});
    EXPECT_TRUE(waitUntil([&] { return answers == 1; }));
    // An entry here would mean that the reply went to the request of the lost connection, for that
    // one alone was bound to respUpgrade.
    EXPECT_TRUE(shop->m_vecStatus.empty());
}

TEST_F(NetTest, WhatIsAskedBeforeTheLoginEndsWithIt) {
    m_oServer.answer("upgrade", [](const args&) { return std::vector<args>(); });
    BMNetMgr& connection = BMNetMgr::sharedInstance();
    const auto shop = makeShop();
    bool isLost = false;
    bool isBack = false;
    observe(shop.get(), "event_stop_auto_requester", [&isLost] { isLost = true; });
    observe(shop.get(), "event_re_login", [&isBack] { isBack = true; });
    // Keeps the client from coming back until the loss has been heard. The test then decides when
    // the new connection begins.
    connection.setResting(true);
    m_oServer.drop();
    ASSERT_TRUE(waitUntil([&] { return isLost; }));
    connection.setResting(false);
    // The connection stands, and the main thread hasn't heard of it.
    while (!connection.getIsConnected()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // The login notification is still queued at this point: the loop above sleeps instead of
    // calling waitUntil, which would have delivered it. The request is sent over the new
    // connection and yet has to end when the login is heard.
    request(shop.get(), "upgrade", {1}, &Shop::respUpgrade, shop->options());
    ASSERT_TRUE(waitUntil([&] { return isBack; }));
    EXPECT_EQ(shop->m_iUnanswered, 1);
}

TEST_F(NetTest, AnsweredRequestsLetGoOfWhatTheyCarried) {
    m_oServer.answer("upgrade", answerUpgrade);
    const auto shop = makeShop();
    // A probe for the lifetime of the callback. The lambda holds a copy of the pointer, so the use
    // count falls back to 1 only when the last copy of the lambda is destroyed.
    const auto carried = std::make_shared<int>(0);
    request(
        shop.get(), "upgrade", {1}, [carried](const args&) { ++*carried; }, shop->options());
    ASSERT_TRUE(waitUntil([&] { return *carried == 1; }));
    // Gives the stage one step to clear away the request before the count is taken.
    stage().step(0.01f);
    EXPECT_EQ(carried.use_count(), 1);
}

TEST_F(NetTest, RequestsEndWhenTheirScreenLeaves) {
    m_oServer.answer("upgrade", answerUpgrade);
    const auto shop = makeShop();
    request(shop.get(), "upgrade", {1}, &Shop::respUpgrade, shop->options());
    ASSERT_TRUE(waitUntil([&] { return shop->m_vecStatus.size() == 1; })) << "a node that has yet to enter is answered";
    scene()->add(shop);
    request(shop.get(), "upgrade", {1}, &Shop::respUpgrade, shop->options());
    // Nothing waits between the request and this line, so its reply can't have been delivered yet.
    shop->removeFromParent();
    EXPECT_FALSE(waitUntil([&] { return shop->m_vecStatus.size() == 2; }, 0.3));
    // Goes past the limit of 30 as well: a request whose owner has left the scene is neither
    // answered nor reported as unanswered.
    stage().pass(31);
    EXPECT_EQ(shop->m_iUnanswered, 0);
}

TEST_F(NetTest, TheScreenIsCoveredForThoseWhoWait) {
    std::vector<int> covered;
    BMNetMgr::sharedInstance().setWaitCover([&covered](int messageId) { covered.push_back(messageId); });
    const auto shop = makeShop();
    request(shop.get(), "upgrade", {1}, {.wait = false});
    // Without options a request waits, so this one calls the cover. The upgrade before it has
    // turned that off and must leave no entry.
    request(shop.get(), "levy", {1});
    BMNetMgr::sharedInstance().setWaitCover(nullptr);
    EXPECT_EQ(covered, std::vector<int>{findRoute(2, 23)->getMessageId()});
}

TEST_F(NetTest, SecretsStayOutOfTheLog) {
    std::string log;
    BMLog::setConsole([&log](const std::string& line) { log += line; });
    const auto shop = makeShop();
    for (const char* message :
         {"loginToCp", "createRole", "paymentInfo", "useActivationCode", "bindingMpMobile", "sendEmail"}) {
        request(shop.get(), message, {"hush-hush"}, {.wait = false});
    }
    // The counterpart: an ordinary operand does show up in the log. Without it, the test would
    // also pass if operands were not logged at all.
    request(shop.get(), "upgrade", {"in the open"}, {.wait = false});
    BMLog::setConsole(nullptr);
    EXPECT_EQ(log.find("hush-hush"), std::string::npos);
    EXPECT_NE(log.find("in the open"), std::string::npos);
    // Replies are turned into text by a function of their own, which has to hide such fields too.
    args reply = makeReply(6, 45);
    reply.mutable_getmpmobile()->set_mpmobile("hush-hush");
    EXPECT_EQ(toLogText(reply).find("hush-hush"), std::string::npos);
}

TEST(RoutesTest, NamesFollowWhatAMessageCarries) {
    // The result of findRoute is used without a check, so the lambda is meant for keys that have a
    // route.
    const auto names = [](const args& message) {
        return findRoute(message.servicekey(), message.eventkey())->getNames(message);
    };
    using Names = std::vector<std::string_view>;
    args action = makeReply(3, 1);
    EXPECT_EQ(names(action), Names{});
    // Calling the mutable accessor is enough to make the payload present, though it is empty. From
    // here the name follows the content: empty gives req, a repatriate entry gives rep, and a
    // defender entry goes before that one.
    action.mutable_actionstart();
    EXPECT_EQ(names(action), Names{"event_action_start_req"});
    action.mutable_actionstart()->add_repatriateretinfo();
    EXPECT_EQ(names(action), Names{"event_action_start_rep"});
    action.mutable_actionstart()->add_defenderretinfo();
    EXPECT_EQ(names(action), Names{"event_action_start_dfd"});

    args friends = makeReply(4, 11);
    // The id tells two uses of one message apart: 0 stands for an agreement and 5 for an
    // application.
    friends.mutable_applyaddfriend()->set_requesterid(0);
    EXPECT_EQ(names(friends), Names{"event_agree_friend_add"});
    friends.mutable_applyaddfriend()->set_requesterid(5);
    EXPECT_EQ(names(friends), Names{"event_apply_add_friend"});

    args scout = makeReply(3, 5);
    scout.mutable_scoutend();
    EXPECT_EQ(names(scout), Names{});
    EXPECT_EQ(names(makeReply(4, 20)), (Names{"event_get_zhuhou_info", "event_get_zhuhou_act_info"}));
    EXPECT_EQ(findRoute(8, 1), nullptr);
    EXPECT_EQ(findRoute(6, 57), nullptr);
    // The sanitizers end the test where its number overflows.
    EXPECT_EQ(findRoute(2'147'483'647, 1), nullptr);
}

TEST(RoutesTest, EveryRouteFitsTheProtocol) {
    for (const Route& route : routes::kAll) {
        const auto* field = route.getField();
        ASSERT_EQ(field == nullptr, route.message.empty()) << route.message;
        if (field != nullptr) {
            EXPECT_EQ(field->message_type()->name(), route.message) << "handlers are told by types";
        }
        // Compares addresses, not contents. Two routes with the same keys would fail here, since
        // findRoute can return just one of them.
        EXPECT_EQ(findRoute(route.service, route.event), &route) << route.getMessageId();
        for (const RouteName& name : route.names) {
            // Such a name asks for no field, and its route may have no message to look one up in.
            if (name.test.kind == RouteTest::Always) continue;
            EXPECT_NE(field->message_type()->FindFieldByName(std::string(name.test.field)), nullptr) << name.name;
        }
    }
}

TEST_F(NetTest, NamesThatNobodyKnowsAreReported) {
    std::string log;
    BMLog::setConsole([&log](const std::string& line) { log += line; });
    const auto shop = makeShop();
    const std::string_view misspelt = "upgarde";
    EXPECT_FALSE(request(shop.get(), misspelt, {}));
    EXPECT_NE(log.find("There is no message upgarde"), std::string::npos);
    // The correct name has to come before the misspelt one: the log keeps growing, and after a
    // complaint the search for its absence would fail.
    post(std::string_view("event_upgrade"));
    EXPECT_EQ(log.find("There is no notification"), std::string::npos);
    post(std::string_view("event_upgarde"));
    EXPECT_NE(log.find("There is no notification event_upgarde"), std::string::npos);
    BMLog::setConsole(nullptr);
}
