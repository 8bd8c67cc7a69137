/*
 * Keeps a flag in the user defaults for the lord's choice, and at each report either sends the
 * step to the server or drops the flag.
 */
#include "session/HouseChoice.h"

#include "engine/io/UserDefaults.h"
#include "model/DataModel.h"
#include "net/BMNotiQue.h"
#include "net/Request.h"

namespace {

// Role 42 on server 3 gives "house of 42 on 3", so lords and servers don't mix.
std::string getKey(int64_t roleId) {
    return "house of " + std::to_string(roleId) + " on " + userDefaults().getText("server_id");
}

}  // namespace

void keepHouseChoice() {
    userDefaults().setInteger(getKey(getMyRoleId()), 1);
}

bool isHouseChoiceKept() {
    return userDefaults().getInteger(getKey(getMyRoleId())) != 0;
}

void reportHouseChoice() {
    if (!isHouseChoiceKept()) return;
    // Sending doesn't clear the flag; a guide step of 14 or more does, so a lost report is
    // repeated.
    if (DataModel::sharedInstance()->getGuideStep() >= kHouseChosen)
        return userDefaults().remove(getKey(getMyRoleId()));
    // It goes on when the prologue has closed.
    request(&BMNotiQue::sharedInstance(), "informUserGuideStep", {getMyRoleId(), kHouseChosen}, {.wait = false});
}
