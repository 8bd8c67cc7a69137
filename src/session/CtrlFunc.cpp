/*
 * Ends a session in one fixed order, whichever way it was left, and shows the login scene last.
 * The public functions differ in what goes before: whether the stored account is deleted, which
 * platform logout is called, and whether the account ends with the session.
 */
#include "session/CtrlFunc.h"

#include "base/BMLog.h"
#include "base/Host.h"
#include "base/Lifetime.h"
#include "base/SdkMgr.h"
#include "engine/actions/ActionManager.h"
#include "engine/core/Scheduler.h"
#include "localdb/DBConnector.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Account.h"
#include "model/role/RoleReport.h"
#include "net/BMNetMgr.h"
#include "net/BMNotiQue.h"
#include "net/Notices.h"
#include "net/SessionState.h"
#include "uikit/AudioMgr.h"
#include "uikit/Screens.h"

namespace {

/// Ends the session: nobody hears, does or holds anything of it any more.
void optCore(bool leavesAccount) {
    // Silenced first, so that nothing taken down below can still call an observer.
    notifications().removeAllObserverBM();
    actions().stopAll();
    endSession();
    if (leavesAccount) endAccount();
    AudioMgr::sharedInstance().stopPlayingBgMusic(true);
    // Nothing arrives any more when what has arrived is dropped.
    BMNetMgr::sharedInstance().closeConn();
    SessionState::sharedInstance().end();
    BMNotiQue::sharedInstance().removeAllNotifications();
    showLoginScene();
}

void forgetAccount() {
    const DataModel* model = DataModel::sharedInstance();
    const Account* account = model != nullptr ? model->getAccount() : nullptr;
    // The stored row is deleted only for a registered account on the game's own platform;
    // otherwise the wish is passed over.
    if (account == nullptr || !account->getRegistered() || !SdkMgr::sharedInstance().getUsePlatformBm()) return;
    if (database().execute("DELETE FROM account;") != 0) LOG_ERROR("The account can't be forgotten");
}

}  // namespace

void change() {
    LOG_DEBUG("");
    optCore(false);
}

void logout(bool deleteLocalAccount) {
    LOG_DEBUG("");
    // Has to come before optCore, as it reads the account from the model that is then ended.
    if (deleteLocalAccount) forgetAccount();
    jntLogout();
    optCore(true);
}

void logoutFor(int status) {
    logout(false);
    // This scene goes with the frame, and its toasts with it.
    timers().scheduleOnce({&BMNotiQue::sharedInstance(), [status] { alertRespInfo(status); }}, 0.1f);
}

void logout1(bool deleteLocalAccount) {
    LOG_DEBUG("");
    if (deleteLocalAccount) forgetAccount();
    jntLogoutAndShowLoginUI();
    optCore(true);
}
