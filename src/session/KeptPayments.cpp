#include "session/KeptPayments.h"

#include <json/json.h>

#include "engine/io/Json.h"
#include "engine/io/UserDefaults.h"

namespace {

constexpr const char* kKey = "payments";

void write(const std::vector<KeptPayments::Payment>& payments) {
    Json::Value list(Json::arrayValue);
    for (const KeptPayments::Payment& payment : payments) {
        Json::Value entry;
        entry["order"] = payment.orderId;
        entry["receipt"] = payment.receipt;
        list.append(entry);
    }
    userDefaults().setText(kKey, Json::FastWriter().write(list));
}

}  // namespace

std::vector<KeptPayments::Payment> KeptPayments::getAll() {
    std::vector<Payment> payments;
    for (const Json::Value& entry : parseJson(userDefaults().getText(kKey))) {
        if (!entry.isObject() || !entry["order"].isString() || !entry["receipt"].isString()) continue;
        payments.push_back({entry["order"].asString(), entry["receipt"].asString()});
    }
    return payments;
}

void KeptPayments::keep(const Payment& payment) {
    settle(payment.orderId);
    std::vector<Payment> payments = getAll();
    payments.push_back(payment);
    write(payments);
}

void KeptPayments::settle(const std::string& orderId) {
    std::vector<Payment> payments = getAll();
    if (std::erase_if(payments, [&](const Payment& payment) { return payment.orderId == orderId; }) > 0) {
        write(payments);
    }
}
