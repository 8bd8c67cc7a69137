/*
 * Takes a purchase from the order to the diamonds. An order the server accepts is handed to the
 * platform with its buyer noted; submitPaymentOrderId keeps the payment and then reports it to the
 * server. respPaymentSuccess settles and delivers what the server confirms, while the answer
 * inside report cares for payments without an order id and for those to be tried again. Until a
 * payment is settled it stays in KeptPayments, from where reqPaymentSuccess reports it anew.
 */
#include <algorithm>
#include <set>

#include "base/Analytics.h"
#include "base/BMClock.h"
#include "base/Format.h"
#include "base/GameConfigs.h"
#include "base/Host.h"
#include "base/SdkMgr.h"
#include "base/ToInt.h"
#include "engine/core/Scheduler.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/VLPayment.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/GoodsCfg.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/role/RoleReport.h"
#include "model/shop/CardCounts.h"
#include "model/shop/DailyRecharge.h"
#include "model/shop/RechargeEvent.h"
#include "net/BMNetMgr.h"
#include "net/Notices.h"
#include "session/KeptPayments.h"
#include "session/Responser.h"
#include "session/pushes/OnSuccess.h"
#include "session/pushes/Subjects.h"
#include "uikit/boxes/Toast.h"

namespace {

/// The way to pay whose receipts the server checks itself.
constexpr int kPaidWithReceipt = 6;

/// What the server says of a payment beside success.
enum PaymentStatus { kPaymentSettled = 24006, kPaymentNotConfirmed = 24010 };

// Also given to the requests as their unanswered handler, so that a missing reply doesn't leave
// the flag set.
void endPurchase() {
    RoleInfoMgr::sharedInstance()->setIsPurchasing(false);
}

// An order.

/// Whole cents.
int toCents(float price) {
    // 4.99 becomes 4990 and then 499. Prices are compared in these whole numbers, because two
    // floats for one price may differ in their last digits.
    return toInt(price * 1000 / 10);
}

// Of several goods with the same price the first row wins; null when nothing costs that much.
Ref<GoodsCfg> findGoods(float price) {
    for (const Ref<GoodsCfg>& goods : rowsOf<GoodsCfg>().getRows()) {
        if (toCents(goods->getPrice()) == toCents(price)) return goods;
    }
    return nullptr;
}

void refuseOrder(int status) {
    // Texts of the shop tell why some goods can't be had now.
    constexpr int kFirst = 10065;
    constexpr int kLast = 10067;
    if (status < kFirst || status > kLast) return alertRespInfo(status);
    // The texts have to stand in the order of the statuses: 10065 takes the first, 10066 the one
    // after it.
    showWarning(TranslateUI(Text::FirstPaymentRefusal + (status - kFirst)));
}

void respCreateOrderForm(const createOrderForm& reply) {
    LOG_DEBUG("respCreateOrderForm, status %d", reply.operatestatus());
    if (reply.operatestatus() != iSUCCESS) {
        refuseOrder(reply.operatestatus());
        return endPurchase();
    }
    // Missing fields and an unknown price both end as null and share the way out below.
    const Ref<GoodsCfg> goods = hasFields(reply, {"trade_no", "price"}) ? findGoods(reply.price()) : nullptr;
    if (goods != nullptr) {
        // Noted before the platform takes over, so that submitPaymentOrderId can find out later
        // who has ordered, even if another role is playing by then. The purchase stays open here;
        // respPaymentSuccess ends it.
        KeptPayments::keepBuyer(reply.trade_no(), getMyRoleId());
        return jntSubmitPayment(reply.trade_no(), goods->getId(), goods->getPrice());
    }
    LOG_WARN("Nothing costs %.2f", reply.price());
    endPurchase();
}

// A payment.

/// What the diamonds were paid for; of several goods the last one.
Ref<GoodsCfg> findPaidGoods(int diamonds) {
    Ref<GoodsCfg> found;
    for (const Ref<GoodsCfg>& goods : rowsOf<GoodsCfg>().getRows()) {
        const int64_t count = goods->getCount();
        const int64_t addition = goods->getAddition();
        // Goods with a count of 100 and an addition of 10 match 110, 210 and 100: with the
        // addition, doubled with it, and plain. The 64 bits keep the doubling from overflowing.
        if (diamonds == count + addition || diamonds == 2 * count + addition || diamonds == count) found = goods;
    }
    return found;
}

void credit(const paymentInfo& reply, const GoodsCfg& goods) {
    changeResoure(RsType::Diamond, reply.addmoney());
    if (reply.addcoin() > 0) changeResoure(RsType::Coin, reply.addcoin());
    DailyRecharge& recharge = *DailyRecharge::sharedInstance();
    // The sum of the day grows by all that was given, the role's recharged diamonds below by the
    // count of the goods: 210 given for a count of 100 add 210 here and 100 there. Both are added
    // in 64 bits before toInt narrows them.
    recharge.setDailyRechargedSum(toInt(int64_t{recharge.getDailyRechargedSum()} + reply.addmoney()));
    Role& role = *getMyRole();
    role.setRechargedDiamond(toInt(int64_t{role.getRechargedDiamond()} + goods.getCount()));
    RoleInfoMgr::sharedInstance()->updateVipLevel();
    LOG_DEBUG("Recharged %d, VIP level %d", role.getRechargedDiamond(), role.getVipLevel());
}

/// The server has counted what was paid while the player was away: in the login, and in what it says of the day.
void deliver(const paymentInfo& reply, bool isOnline) {
    const int diamonds = reply.addmoney();
    const Ref<GoodsCfg> goods = findPaidGoods(diamonds);
    if (goods == nullptr) return LOG_WARN("Nothing gives %d diamonds", diamonds);
    jntPaymentSuccess(reply.trade_no(), goods->getPrice());
    // What came while he was away skips just this step; cards, analytics, events and the toast
    // follow for both.
    if (isOnline) credit(reply, *goods);
    if (getCardCounts().isSupreme(diamonds)) getMyRole()->setHasZhiZunCard(true);
    DailyRecharge::sharedInstance()->setLastPack(goods->getCount());
    Analytics::sharedInstance().pay({goods->getPrice(), SdkMgr::sharedInstance().getSpId(), goods->getCount()});
    post("event_refresh_role_info");
    post("event_recharge_refresh");
    showToast(formatStr(TranslateUI(Text::YouReceivedDiamondsAfter), "", diamonds));
}

// Clears the order from both places that remember it. After that neither the next login nor a
// waiting timer reports it again.
void settle(const std::string& orderId) {
    KeptPayments::settle({orderId});
    VLPayment(orderId).erase();
}

/// Delivers each order once.
void respPaymentSuccess(const args& envelope, std::set<std::string>& delivered) {
    const paymentInfo& reply = envelope.paymentinfo();
    const std::string& orderId = reply.trade_no();
    // Comes before all checks, so that even an incomplete message ends the purchase.
    endPurchase();
    if (!hasFields(reply, {"operateStatus"})) return;
    LOG_DEBUG("The order [%s] has the status %d", orderId, reply.operatestatus());
    switch (reply.operatestatus()) {
        case kPaymentNotConfirmed:
            // The payment stays kept; the answer inside report arranges the next try.
            return;
        case kPaymentSettled:
            return settle(orderId);
        case iSUCCESS:
            break;
        default:
            return alertRespInfo(reply.operatestatus());
    }
    // The insertion fails for an order that was delivered before, and so a repeated message gives
    // nothing twice. The id is demanded first, or all messages without one would count as the same
    // order.
    if (!hasFields(reply, {"trade_no"}) || !delivered.insert(orderId).second) return;
    settle(orderId);
    deliver(reply, !envelope.isoffline());
}

/// Where the platform named no order, the server tells which one it was: none that was named here.
void settleUnnamed(const KeptPayments::Payment& payment, const paymentInfo& reply) {
    // An id that report has noted belongs to a payment that was sent with its name, so such an
    // answer says nothing of this one, which stays kept.
    const bool isSettled = reply.operatestatus() == iSUCCESS || reply.operatestatus() == kPaymentSettled;
    if (isSettled && !RoleInfoMgr::sharedInstance()->isOrderIdExsit(reply.trade_no())) KeptPayments::settle(payment);
}

/// What nobody is known to have ordered is for whoever plays.
bool isFor(const KeptPayments::Payment& payment, int64_t roleId) {
    return payment.roleId == 0 || payment.roleId == roleId;
}

// Declared ahead because report and reportLater call each other. The default for the number of
// earlier tries stands here alone.
void report(Responser* session, const KeptPayments::Payment& payment, size_t before = 0);

/// The platform may need a while to confirm a payment to the server. The next login reports all of them anew.
void reportLater(Responser* session, const KeptPayments::Payment& payment, size_t before) {
    constexpr float kSeconds[] = {10, 30, 60, 120, 300};
    // The payment is copied, since the caller's may be gone when the timer fires. The login's
    // number is taken now and compared then; a payment settled in the meantime isn't sent again.
    const auto again = [=, login = BMNetMgr::sharedInstance().getSeries()] {
        const bool isSameLogin = BMNetMgr::sharedInstance().getSeries() == login;
        if (isSameLogin && KeptPayments::isKept(payment)) report(session, payment, before + 1);
    };
    // The first try waits 10 seconds, the second 30, the fifth 300. From there on the index stays
    // at the last entry, so it goes on every 300 seconds.
    timers().scheduleOnce({session, again}, kSeconds[std::min(before, std::size(kSeconds) - 1)]);
}

void report(Responser* session, const KeptPayments::Payment& payment, size_t before) {
    const int type = SdkMgr::sharedInstance().getPaymentType();
    const bool sendsReceipt = type == kPaidWithReceipt || type == GameConfigs::shareConfigs().getPayID();
    LOG_DEBUG("sendsReceipt = %s", sendsReceipt ? "true" : "false");
    // Where no receipt is wanted the server gets the word NULL in its place, not an empty field.
    const std::string receipt = sendsReceipt ? payment.receipt : "NULL";
    const auto respond = [=](const paymentInfo& reply) {
        if (payment.orderId.empty()) settleUnnamed(payment, reply);
        if (reply.operatestatus() == kPaymentNotConfirmed) reportLater(session, payment, before);
    };
    // If the request can't be sent, the order isn't noted as finished and the payment stays kept
    // for a later report.
    if (!request(session, "paymentInfo", {getMyRoleId(), payment.orderId, type, receipt}, respond,
                 {.wait = false, .unanswered = endPurchase})) {
        return;
    }
    LOG_DEBUG("ID[%s] to server Success!", payment.orderId);
    // Noted once it is sent, not once it is confirmed. settleUnnamed relies on this list to tell
    // named orders from others.
    if (!payment.orderId.empty()) RoleInfoMgr::sharedInstance()->addFinishedOrderId(payment.orderId);
}

// What recharging brings.

void respUpdateVIPLevel(const updateVipLevel& push) {
    const int level = push.viplevel();
    // Level 0 needs no row. Any other level without one is dropped, and the role keeps the level
    // it has.
    if (level != 0 && rowsOf<BaseVip>().find(level) == nullptr) {
        return LOG_WARN("There is no VIP level %d", level);
    }
    getMyRole()->setVipLevel(level);
    getMyRole()->setExpVipLevel(0);
    post("event_refresh_role_info");
}

void respUpdateRechargeEvent(const updateRechargeActivities& push) {
    // The type 0 ends the event, and nothing else of the push is read.
    if (push.updatetype() == 0) return endRechargeEvent();
    DailyRecharge& recharge = *DailyRecharge::sharedInstance();
    recharge.setDailyRechargeEventExpireTime(push.limittime());
    recharge.setDailyEventRechargeMoney(push.buycount());
    // The awards are replaced, not added to, so a repeated push doesn't double them.
    recharge.getPropsArrForRecharge().clear();
    for (const auto& award : push.awardprop()) {
        const auto prop = Property::create();
        prop->setId(award.propid());
        prop->setCount(award.count());
        recharge.getPropsArrForRecharge().push_back(prop);
    }
    reqDailyRechargedSum();
    post("refresh_MESSAGE_PUSH");
}

}  // namespace

void Responser::reqCreateOrderForm(int payType, const GoodsCfg& goods) {
    LOG_DEBUG("reqCreateOrderForm  %d", payType);
    // The order names the goods by their count; the reply brings a price, by which findGoods finds
    // them again.
    request(this, "createOrderForm", {getMyRoleId(), goods.getCount(), payType}, respCreateOrderForm,
            {.unanswered = endPurchase});
}

void Responser::submitPaymentOrderId(const std::string& orderId, const std::string& receipt) {
    // One of the two is enough to go on, except where the server checks receipts itself: there the
    // receipt is a must.
    if (orderId.empty() && receipt.empty()) return LOG_DEBUG("Null order id and null receipt data!");
    if (SdkMgr::sharedInstance().getPaymentType() == kPaidWithReceipt && receipt.empty()) {
        return LOG_WARN("Null payment receipt data!");
    }
    KeptPayments::Payment payment{orderId, receipt, KeptPayments::getBuyer(orderId)};
    // An order without a known buyer goes to the role now playing. Without a role it stays 0,
    // which isFor accepts for anyone.
    if (payment.roleId == 0 && getMyRole() != nullptr) payment.roleId = getMyRoleId();
    // Kept before it is reported, so that it isn't lost when there is no session, another role is
    // playing or the request fails.
    KeptPayments::keep(payment);
    Responser* session = sharedInstance();
    if (session != nullptr && isFor(payment, getMyRoleId())) report(session, payment);
}

void Responser::reqPaymentSuccess() {
    for (const KeptPayments::Payment& payment : KeptPayments::getAll()) {
        // Payments of other roles stay kept until their buyer plays again.
        if (isFor(payment, getMyRoleId())) report(this, payment);
    }
}

void observePayments(Responser* session) {
    // The set of delivered orders lives in the observer itself, hence mutable, and starts empty
    // with a new one. onSuccess isn't used, because a settled payment has a status of its own that
    // it would treat as a refusal.
    observe(session, "event_payment_info",
            [delivered = std::set<std::string>()](const args& reply) mutable { respPaymentSuccess(reply, delivered); });
    observe(session, "event_update_vip_level", onSuccess(&respUpdateVIPLevel, {"vipLevel"}));
    observe(session, "event_update_recharge_event", onSuccess(&respUpdateRechargeEvent, {"updateType"}));
}
