/*
 * Gathers the player's id, name, level and server as texts and hands them to the host, with one
 * function for each event. Each report goes through getRoleTexts first, and when that gives
 * nullopt the host is not called. The texts are read at the moment of the call, so a logout has to
 * be reported while the role still exists.
 */
#include "model/role/RoleReport.h"

#include <cmath>

#include "base/BMLog.h"
#include "engine/io/UserDefaults.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/role/ServerInfo.h"

namespace {

/// The platform numbers the houses in a way of its own.
const char* getHouseText() {
    // Reads the role without a null check, so a caller must have got a value from getRoleTexts
    // first.
    switch (static_cast<int>(getMyRole()->getRaceType())) {
        case 1:
            return "Corvane家族";
        case 2:
            return "Ambrel家族";
        default:
            return "Sidrath家族";
    }
}

}  // namespace

std::optional<Host::RoleTexts> getRoleTexts() {
    if (DataModel::sharedInstance() == nullptr) {
        LOG_DEBUG("There is no session");
        return std::nullopt;
    }
    const Role* role = getMyRole();
    if (role == nullptr) {
        LOG_DEBUG("There is no lord");
        return std::nullopt;
    }
    return Host::RoleTexts{std::to_string(role->getId()),    role->getName(),
                           std::to_string(role->getLevel()), userDefaults().getText("server_id"),
                           ServerInfo::sm_serverName,        "1"};
}

void jntInGame() {
    LOG_DEBUG("");
    if (const auto role = getRoleTexts()) host().reportRoleInGame(*role, getHouseText());
}

void googleAwardsRoleSelected() {
    LOG_DEBUG("");
    if (const auto role = getRoleTexts()) host().reportRoleCreated(*role, getHouseText());
}

void jntRoleUpdate() {
    LOG_DEBUG("");
    if (const auto role = getRoleTexts()) host().reportRoleUpdate(*role);
}

void jntLogoutAndShowLoginUI() {
    LOG_DEBUG("");
    if (const auto role = getRoleTexts()) host().userCallLogout(*role);
}

void jntSubmitPayment(const std::string& orderId, int goodsId, float price) {
    LOG_DEBUG("");
    const auto role = getRoleTexts();
    if (!role) return;
    // The price goes out as whole cents. A float of 4.99 is slightly less than that, and times 100
    // it gives about 498.99998; rounding makes this 499, where cutting off would make it 498.
    const std::string cents = std::to_string(std::llround(static_cast<double>(price) * 100));
    host().submitPayment(*role, cents, orderId, std::to_string(goodsId));
    LOG_DEBUG("The platform was asked for the payment");
}

void jntSetLastButtonName(std::string& name) {
    name = TranslateUI(Text::LogOut);
}
