#include "session/CtrlFunc.h"

#include "base/BMLog.h"
#include "base/Host.h"
#include "base/SdkMgr.h"
#include "engine/actions/ActionManager.h"
#include "engine/core/Notifications.h"
#include "localdb/DBConnector.h"
#include "model/DataModel.h"
#include "model/activities/WelfareMgr.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/MissionManager.h"
#include "model/role/Account.h"
#include "model/role/RoleInfoMgr.h"
#include "model/role/RoleReport.h"
#include "model/shop/ResourceTradeMgr.h"
#include "model/troops/BattleBuffMgr.h"
#include "net/BMNetMgr.h"
#include "net/SessionState.h"
#include "uikit/AudioMgr.h"
#include "uikit/Screens.h"
#include "uikit/boxes/MessageManager.h"

namespace {

void purgeSession() {
    BattleBuffMgr::purge();
    ResourceMgr::purge();
    ResourceTradeMgr::purge();
    RoleInfoMgr::purge();
    MessageManager::purge();
    MissionManager::purge();
    CoolingManager::purge();
    WelfareMgr::purge();
    DataModel::purge();
}

/// Ends the session: nobody hears, does or holds anything of it any more.
void optCore(bool clearToken) {
    notifications().removeAllObserverBM();
    actions().stopAll();
    purgeSession();
    if (clearToken) DataModel::sm_oStrTokenKey.clear();
    DataModel::sm_oStrGuid.clear();
    DataModel::sm_iStairPrev = -1;
    SessionState::sharedInstance().setNotReady();
    SessionState::sharedInstance().dropParked();
    AudioMgr::sharedInstance().stopPlayingBgMusic(true);
    BMNetMgr::sharedInstance().closeConn();
    showLoginScene();
}

void forgetAccount() {
    const DataModel* model = DataModel::sharedInstance();
    const Account* account = model != nullptr ? model->getAccount() : nullptr;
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
    if (deleteLocalAccount) forgetAccount();
    jntLogout();
    optCore(true);
}

void logout1(bool deleteLocalAccount) {
    LOG_DEBUG("");
    if (deleteLocalAccount) forgetAccount();
    jntLogoutAndShowLoginUI();
    optCore(true);
}
