/*
 * Collects the role's texts and passes them to the host when the player logs out. Without a role
 * getRoleTexts gives nullopt and the host is not called, so the role must still exist then.
 */
#include "model/services/RoleReport.h"

#include "base/BMLog.h"
#include "engine/io/UserDefaults.h"
#include "model/DataModel.h"

std::optional<Host::RoleTexts> getRoleTexts() {
    const Role* role = getMyRole();
    if (role == nullptr) {
        LOG_DEBUG("role is null>>>>>>>>");
        return std::nullopt;
    }
    return Host::RoleTexts{std::to_string(role->getId()),    role->getName(),
                           std::to_string(role->getLevel()), userDefaults().getText("server_id"),
                           DataModel::sm_serverName,         "1"};
}

void jntLogoutAndShowLoginUI() {
    LOG_DEBUG("");
    if (const auto role = getRoleTexts()) host().userCallLogout(*role);
}
