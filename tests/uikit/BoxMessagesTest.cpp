/*
 * Tests the message centre, with a test server giving the replies and with rows put straight into
 * the database. Friend requests arrive through the network and pushed messages from a table or by
 * insertion; both tell their listeners by events that the tests record as words. The centre is a
 * shared instance, so a purge is what makes it start anew.
 */
#include "net/Notices.h"
#include "net/Request.h"
#include "tests/net/ServedClient.h"
#include "tests/uikit/PopupTest.h"

namespace {

class MessagesTest : public PopupTest, protected ServedClient {
protected:
    void SetUp() override {
        PopupTest::SetUp();
        startClient();
        observe(m_pRoot, "refresh_MESSAGE_PUSH", says("refresh"));
    }
    void TearDown() override {
        stopClient();
        PopupTest::TearDown();
    }
    static MessageCentre& messages() { return MessageCentre::sharedInstance(); }
    // The reply is the request itself with a status and role ids filled in. The handler copies
    // both arguments, as it runs after this method has returned, and it is set before the request
    // goes out.
    void answer(int status, const std::vector<int64_t>& roleIds) {
        m_oServer.answer("getFriendRequestInfo", [=](const args& request) {
            args reply = request;
            reply.mutable_getfriendrequestinfo()->set_operatestatus(status);
            for (const int64_t id : roleIds) reply.mutable_getfriendrequestinfo()->add_requestinfo()->set_roleid(id);
            return std::vector{reply};
        });
        messages().reqGetFriendRequestInfo();
    }
};

}  // namespace

TEST_F(MessagesTest, KeepsWhoAsksToBeAFriendOnce) {
    messages().addFriendApply(3);
    // Status 2 is no success: the reply event comes without a refresh, and lord 3 stays the only
    // applicant.
    answer(2, {4});
    observe(m_pRoot, "event_get_friend_request_info", says("reply"));
    EXPECT_TRUE(waitUntil([this] { return takeCalled() == "reply "; }));
    EXPECT_EQ(messages().getFriendApplyCount(), 1);
    unobserve(m_pRoot, "event_get_friend_request_info");
    // A success replaces the old list, so 3 is gone, and 6 counts once though sent twice: two
    // remain. The first id needs more than 32 bits, which shows that none are cut off.
    answer(iSUCCESS, {int64_t{5} << 40, 6, 6});
    EXPECT_TRUE(waitUntil([this] { return takeCalled() == "refresh "; }));
    EXPECT_EQ(messages().getFriendApplyCount(), 2);
    // Nobody has the id 7, so this changes nothing.
    MessageCentre::sharedInstance().removeFriendApply(7);
    MessageCentre::sharedInstance().removeFriendApply(int64_t{5} << 40);
    EXPECT_EQ(messages().getFriendApplyCount(), 1);
    MessageCentre::purge();
    Toast::forgetShown();
    EXPECT_EQ(messages().getFriendApplyCount(), 0);
}

TEST_F(MessagesTest, BeginsWithWhatTheTableHolds) {
    // The table has to be filled before the purge, since the next centre reads it as it begins.
    database().execute("CREATE TABLE message_push(id, type, name, content, time);");
    database().execute("INSERT INTO message_push VALUES(1099511627776,0,'Ann','truce',5);");
    MessageCentre::purge();
    Toast::forgetShown();
    ASSERT_EQ(messages().getPushArray().size(), 1);
    const Ref<MessagePush> kept = messages().getPushArray().front();
    EXPECT_EQ(kept->getId(), int64_t{1} << 40);
    // Null is ignored and causes no refresh.
    messages().insertPushArray(nullptr);
    EXPECT_EQ(takeCalled(), "");
    messages().insertPushArray(MessagePush::create());
    EXPECT_EQ(takeCalled(), "refresh ");
    messages().removeFormPushArray(kept);
    // Removing the same message again must not take the other one with it.
    messages().removeFormPushArray(kept);
    EXPECT_EQ(messages().getPushArray().size(), 1);
}
