#include "session/KeptPayments.h"

#include <json/json.h>

#include <charconv>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/Bytes.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "base/TimeText.h"
#include "engine/io/Json.h"
#include "engine/io/UserDefaults.h"
#include "model/role/Protection.h"

namespace {

/// Each payment has a key of its own, which ends in its order.
constexpr std::string_view kPayment = "payment ";
/// So has each order that the platform was asked to take the money for: who has made it, and when.
constexpr std::string_view kBuyer = "buyer ";
/// In place of an order that the platform did not name, with the digest of its receipt behind it.
constexpr char kUnnamed = '#';
/// Earlier versions kept all of them in one text.
constexpr const char* kFormerKey = "payments";

std::string getKey(const KeptPayments::Payment& payment) {
    const std::string& order = payment.orderId;
    return std::string(kPayment) + (order.empty() ? kUnnamed + getStrMd5(payment.receipt) : order);
}

/// Who has paid, and the receipt behind it.
void write(const KeptPayments::Payment& payment) {
    const std::string text = std::to_string(payment.roleId) + " " + payment.receipt;
    const std::string stored = protect(text);
    if (stored.empty()) LOG_WARN("The receipt of a payment is kept as it is: there is no key to protect it");
    userDefaults().setText(getKey(payment), stored.empty() ? text : stored);
}

void takeOverFormer() {
    const std::string former = userDefaults().getText(kFormerKey);
    if (former.empty()) return;
    for (const Json::Value& entry : parseJson(former)) {
        if (!entry.isObject() || !entry["order"].isString() || !entry["receipt"].isString()) continue;
        write({entry["order"].asString(), entry["receipt"].asString()});
    }
    userDefaults().remove(kFormerKey);
}

/// No platform tells of them any more.
void forgetOldOrders(int64_t now) {
    constexpr int64_t kLongestOpen = 90 * kMillisOfDay;
    for (const std::string& key : userDefaults().getKeys(kBuyer)) {
        const int64_t ordered = string2int64(splitStr(userDefaults().getText(key), " ").back());
        if (ordered < now - kLongestOpen) userDefaults().remove(key);
    }
}

}  // namespace

void KeptPayments::keepBuyer(const std::string& orderId, int64_t roleId) {
    forgetOldOrders(getMillisServer());
    userDefaults().setText(std::string(kBuyer) + orderId, formatStr("%lld %lld", roleId, getMillisServer()));
}

int64_t KeptPayments::getBuyer(const std::string& orderId) {
    return string2int64(userDefaults().getText(std::string(kBuyer) + orderId));
}

std::vector<KeptPayments::Payment> KeptPayments::getAll() {
    takeOverFormer();
    std::vector<Payment> payments;
    for (const std::string& key : userDefaults().getKeys(kPayment)) {
        const std::string stored = userDefaults().getText(key);
        const std::optional<std::string> text = isProtected(stored) ? unprotect(stored) : stored;
        if (!text) continue;
        const std::string order = key.substr(kPayment.size());
        const size_t blank = std::min(text->find(' '), text->size());
        Payment payment{order.starts_with(kUnnamed) ? "" : order, text->substr(std::min(blank + 1, text->size()))};
        std::from_chars(text->data(), text->data() + blank, payment.roleId);
        payments.push_back(payment);
    }
    return payments;
}

void KeptPayments::keep(const Payment& payment) {
    takeOverFormer();
    write(payment);
}

bool KeptPayments::isKept(const Payment& payment) {
    return !userDefaults().getText(getKey(payment)).empty();
}

void KeptPayments::settle(const Payment& payment) {
    takeOverFormer();
    userDefaults().remove(getKey(payment));
}
