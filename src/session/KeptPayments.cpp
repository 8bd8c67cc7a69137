#include "session/KeptPayments.h"

#include <json/json.h>

#include <cstdlib>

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
        entry["role"] = std::to_string(payment.roleId);
        list.append(entry);
    }
    userDefaults().setText(kKey, Json::FastWriter().write(list));
}

}  // namespace

std::vector<KeptPayments::Payment> KeptPayments::getAll() {
    std::vector<Payment> payments;
    for (const Json::Value& entry : parseJson(userDefaults().getText(kKey))) {
        if (!entry.isObject() || !entry["order"].isString() || !entry["receipt"].isString()) continue;
        const std::string role = entry["role"].isString() ? entry["role"].asString() : "";
        payments.push_back({entry["order"].asString(), entry["receipt"].asString(), std::atoll(role.c_str())});
    }
    return payments;
}

void KeptPayments::keep(const Payment& payment) {
    std::vector<Payment> payments = getAll();
    std::erase_if(payments,
                  [&](const Payment& one) { return one.orderId == payment.orderId && one.receipt == payment.receipt; });
    payments.push_back(payment);
    write(payments);
}

void KeptPayments::settle(const std::string& orderId) {
    std::vector<Payment> payments = getAll();
    if (std::erase_if(payments, [&](const Payment& payment) { return payment.orderId == orderId; }) > 0) {
        write(payments);
    }
}
