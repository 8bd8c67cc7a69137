/*
 * Holds the one remembered account, both in storage and in the running DataModel, and applies the
 * answers of the passport server to it. Logging in and upgrading a guest write through the same
 * helper, but they treat the tokens differently. All reading goes through the DataModel, so
 * without one no account counts as kept.
 */
#include "login/KeptAccount.h"

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/SdkMgr.h"
#include "engine/scene/Node.h"
#include "localdb/Settings.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "model/guide/MissionManager.h"
#include "model/role/Account.h"
#include "net/Notices.h"

namespace {

// Writes a fresh Account over the stored one. Storage is updated even when no DataModel exists;
// then getKeptAccount still returns null.
void keep(const Passport& passport, bool isRegistered) {
    const auto account = Account::create();
    account->setUserName(passport.userId);
    account->setPassword(passport.password);
    account->setMillisLast(getMillisClient());
    account->setRegistered(isRegistered);
    account->replaceStored();
    // An answer can come late, when the session is over.
    if (DataModel* model = DataModel::sharedInstance()) model->setAccount(account);
    AccountValues::sm_bIsRegistered = isRegistered;
}

}  // namespace

const Account* getKeptAccount() {
    const DataModel* model = DataModel::sharedInstance();
    return model != nullptr ? model->getAccount() : nullptr;
}

bool isGuestKept() {
    const Account* account = getKeptAccount();
    return account != nullptr && !account->getRegistered();
}

void registerKeptAccount(const std::string& userId, const std::string& password,
                         const PassportServer::Answer<Passport>& answer) {
    if (!isGuestKept()) return PassportServer::registUserToSp(userId, password, answer);
    // The dereference relies on isGuestKept, which is false when there is no account.
    const Account& guest = *getKeptAccount();
    PassportServer::bindUserToSp(guest.getUserName(), guest.getPassword(), userId, password, answer);
}

void enterWith(const Passport& passport, bool isRegistered) {
    if (passport.userId.empty() || passport.password.empty()) return LOG_ERROR("The answer names no account");
    // He may have come through another platform before.
    jntSetupSdkMgr();
    SdkMgr::sharedInstance().setUsePlatformBm(true);
    keep(passport, isRegistered);
    // Both tokens become the same here, whereas upgradeTo changes just the new one and leaves the
    // running session its old token.
    AccountValues::sm_oStrTokenKey = AccountValues::sm_oStrNewTokenKey = passport.tokenKey;
    Settings::sharedInstance().setValueForKey("0", "isAppFresh");
}

bool isOvertaken(const Node& screen, const Passport& passport) {
    if (screen.isRunning()) return false;
    if (!AccountValues::sm_oStrTokenKey.empty()) return true;
    // With no token yet, a kept guest decides. If "g1" is kept, an answer whose userId or guestId
    // is "g1" still belongs to him, and one that names "g1" in neither is too late. Without a
    // guest nothing can be lost, so the result is false.
    const std::string guest = isGuestKept() ? getKeptAccount()->getUserName() : std::string();
    return !guest.empty() && guest != passport.userId && guest != passport.guestId;
}

void upgradeTo(const Passport& passport) {
    const Account* account = getKeptAccount();
    // Where no account is kept the upgrade goes on; a kept one must bear the name of the guest who
    // was bound.
    if (account != nullptr && account->getUserName() != passport.guestId) return LOG_WARN("The guest has gone");
    keep(passport, true);
    if (MissionManager* missions = MissionManager::sharedInstance()) missions->bindAccount();
    AccountValues::sm_oStrNewTokenKey = passport.tokenKey;
    AccountValues::sm_bFixTokenKey = true;
    post("event_upgrade_account_succeed");
}
