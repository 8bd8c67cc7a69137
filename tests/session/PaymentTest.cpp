/*
 * Follows a purchase of diamonds from the order to the delivery, with a platform that only takes
 * notes and a server that can be made to fail. buy() asks for an order and gives the platform time
 * to receive its id; the test then hands over a receipt with submitPaymentOrderId(). The payment
 * stays in KeptPayments until an answer settles it, and a later login of the same player sends it
 * again. Gains are counted from the balance at SetUp, on the client and on the server.
 */
#include <gmock/gmock.h>

#include "base/Host.h"
#include "localdb/RowTable.h"
#include "localdb/rows/GoodsCfg.h"
#include "model/role/RoleInfoMgr.h"
#include "net/FrameHandler.h"
#include "session/KeptPayments.h"
#include "session/Responser.h"
#include "tests/DemoPlayer.h"
#include "tests/ModelText.h"

namespace {

/// Takes the money at once, and tells of it when the test says so.
class Platform : public Host {
public:
    void submitPayment(const RoleTexts& /*role*/, const std::string& /*price*/, const std::string& orderId,
                       const std::string& /*goodsId*/) override {
        sm_oOrder = orderId;
    }
    void paySuccess(const std::string& orderId, const std::string& /*price*/) override {
        sm_vecPaid.push_back(orderId);
    }

    // Static because setHost() takes the object over, so the tests have no pointer to it; SetUp()
    // clears both records.
    static inline std::string sm_oOrder;
    static inline std::vector<std::string> sm_vecPaid;
};

class PaymentTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        setHost(std::make_unique<Platform>());
        Platform::sm_vecPaid.clear();
        Platform::sm_oOrder.clear();
        m_lDiamonds = getMyRole()->getMoney();
    }
    void TearDown() override {
        // Done before the demo player is torn down, so that no kept payment passes into the next
        // test.
        userDefaults().setText("payments", "");
        setHost(nullptr);
        DemoPlayer::TearDown();
    }

    /// A package of 60 diamonds.
    void buy() {
        const Ref<GoodsCfg> goods = rowsOf<GoodsCfg>().getRows().front();
        // The tests watch when this flag is cleared: a refused order or a settled payment does it,
        // an accepted order doesn't.
        RoleInfoMgr::sharedInstance()->setIsPurchasing(true);
        Responser::sharedInstance()->reqCreateOrderForm(510, *goods);
        m_oRobot.wait(0.2f);
    }
    int64_t getGain() const { return getMyRole()->getMoney() - m_lDiamonds; }
    int64_t getServersGain() { return lord().getRole().money() - m_lDiamonds; }

private:
    int64_t m_lDiamonds = 0;
};

}  // namespace

TEST_F(PaymentTest, WhatIsPaidForIsDeliveredOnce) {
    buy();
    ASSERT_FALSE(Platform::sm_oOrder.empty());
    EXPECT_TRUE(RoleInfoMgr::sharedInstance()->getIsPurchasing()) << "the platform takes the money";
    // The second round hands in the same order again: the gain stays 60, and the platform hears of
    // one success.
    for (int i = 0; i < 2; ++i) {
        Responser::submitPaymentOrderId(Platform::sm_oOrder, "receipt");
        m_oRobot.wait(0.2f);
        EXPECT_EQ(getGain(), 60);
        EXPECT_FALSE(RoleInfoMgr::sharedInstance()->getIsPurchasing());
        EXPECT_TRUE(KeptPayments::getAll().empty());
    }
    EXPECT_THAT(Platform::sm_vecPaid, testing::ElementsAre(Platform::sm_oOrder));
}

TEST_F(PaymentTest, AnOrderThatIsRefusedLetsThePlayerTryAgain) {
    m_oServer.refuse("createOrderForm", 10066);
    buy();
    EXPECT_FALSE(RoleInfoMgr::sharedInstance()->getIsPurchasing());
    EXPECT_TRUE(m_oRobot.sees("You have a supreme card already."));
}

/// The money is taken, but the server doesn't hear of it, or can't say so.
TEST_F(PaymentTest, NoPaymentIsLostWithTheConnection) {
    // Both rounds count from the same balance, so the totals are 60 and then 120; a second payment
    // credited again on the retry would show as 180.
    for (const bool isHeard : {false, true}) {
        SCOPED_TRACE(isHeard);
        buy();
        if (isHeard) {
            m_oServer.hangUpAfter("paymentInfo");
        } else {
            m_oServer.lose("paymentInfo");
        }
        Responser::submitPaymentOrderId(Platform::sm_oOrder, "receipt");
        m_oRobot.wait(0.2f);
        EXPECT_EQ(KeptPayments::getAll().size(), 1U);
        m_oServer.mend("paymentInfo");
        // hangUpAfter() has already broken the connection. A lost request leaves it up, so it is
        // dropped here to bring on the login that sends the payment again. The server is mended
        // first, or the retry would fail too.
        if (!isHeard) m_oServer.drop();
        EXPECT_TRUE(m_oRobot.until([] { return KeptPayments::getAll().empty(); }));
        EXPECT_EQ(getGain(), isHeard ? 120 : 60);
        EXPECT_EQ(getServersGain(), getGain());
    }
}

TEST_F(PaymentTest, APaymentWaitsForTheOneWhoPaid) {
    buy();
    m_oServer.lose("paymentInfo");
    Responser::submitPaymentOrderId(Platform::sm_oOrder, "receipt");
    m_oRobot.wait(0.2f);
    // Mended before the other player logs in, so that the payment stays kept because he isn't the
    // payer, and not because the server fails.
    m_oServer.mend("paymentInfo");
    logIn("somebody else");
    EXPECT_EQ(KeptPayments::getAll().size(), 1U);
    logIn("demo");
    EXPECT_TRUE(KeptPayments::getAll().empty());
    EXPECT_EQ(getGain(), 60);
    EXPECT_EQ(getServersGain(), 60);
}

TEST_F(PaymentTest, AReceiptWithoutAnOrderIsSettledToo) {
    // Echoes the request as paid. inputmeta(1) is the order id; when there is none, the reply
    // names the order "found", so it can't be matched by an id that was sent.
    m_oServer.replace("paymentInfo", [](const args& request) {
        args reply = request;
        paymentInfo& payment = *reply.mutable_paymentinfo();
        payment.set_operatestatus(1);
        payment.set_trade_no(payment.inputmeta(1).empty() ? "found" : payment.inputmeta(1));
        payment.set_addmoney(60);
        return reply;
    });
    Responser::submitPaymentOrderId("", "receipt");
    m_oRobot.wait(0.2f);
    EXPECT_TRUE(KeptPayments::getAll().empty());
    EXPECT_EQ(getGain(), 60);

    // What is said of another order doesn't settle it.
    m_oServer.lose("paymentInfo");
    Responser::submitPaymentOrderId("named", "other receipt");
    Responser::submitPaymentOrderId("", "receipt");
    // The first reply settles "named". The second finds no such payment any more, and must not
    // fall back on the receipt without an order.
    for (int i = 0; i < 2; ++i) {
        args reply;
        reply.set_servicekey(6);
        reply.set_eventkey(17);
        reply.mutable_paymentinfo()->set_operatestatus(1);
        reply.mutable_paymentinfo()->set_trade_no("named");
        handleByteArray(reply.SerializeAsString());
    }
    m_oRobot.wait(0.2f);
    ASSERT_EQ(KeptPayments::getAll().size(), 1U);
    EXPECT_EQ(KeptPayments::getAll().front().orderId, "");
    KeptPayments::settle(KeptPayments::getAll().front());
}

/// The city moves, a mission brings its reward, and diamonds are bought: then the next login has no news.
TEST_F(PaymentTest, TheModelEqualsAFreshSnapshot) {
    // Full stores keep time from showing.
    constexpr int64_t kMore = 1'000'000'000;
    constexpr int kMap = 15006;
    lord().earn({.grain = kMore, .iron = kMore});
    lord().addProps(kMap, 2);
    // The server's record was changed directly, so it takes a login to bring the goods to the
    // client.
    logIn("demo");
    ask("moveCityByRandom", {getMyRoleId(), getMyCity()->getId(), false});
    ask("getMainTaskAward", {getMyRoleId(), Mission::getMissionPrimary()->getId()});
    buy();
    Responser::submitPaymentOrderId(Platform::sm_oOrder, "receipt");
    m_oRobot.wait(1.1f);
    const ModelText played = ModelText::describe();
    logIn("demo");
    m_oRobot.wait(1.1f);
    EXPECT_EQ(compare(played, ModelText::describe()), "");
}
