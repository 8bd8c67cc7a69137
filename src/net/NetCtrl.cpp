/*
 * Builds the base address of the account server from one of two configured hosts, as m_bInner
 * chooses. The constructor and each switch write the choice to the settings, but nothing here
 * reads it back.
 */
#include "net/NetCtrl.h"

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "localdb/Settings.h"

namespace {

std::string makeAddress(const std::string& host) {
    return "http://" + host + "/VLManager/";
}

}  // namespace

NetCtrl& NetCtrl::sharedInstance() {
    static auto* control = new NetCtrl;
    return *control;
}

NetCtrl::NetCtrl() {
    // m_bInner is still false here, so "0" replaces what an earlier run has stored.
    persistCurrState();
    LOG_DEBUG("%s", makeAddress(GameConfigs::shareConfigs().getAddrInner()));
    LOG_DEBUG("%s", makeAddress(GameConfigs::shareConfigs().getAddrOutNet()));
}

std::string NetCtrl::getPassServIp() const {
    const GameConfigs& configs = GameConfigs::shareConfigs();
    return makeAddress(m_bInner ? configs.getAddrInner() : configs.getAddrOutNet());
}

void NetCtrl::changePassServIp() {
    m_bInner = !m_bInner;
    LOG_DEBUG("The account server is now %s", getPassServIp());
    persistCurrState();
}

void NetCtrl::persistCurrState() const {
    Settings::sharedInstance().setValueForKey(m_bInner ? "1" : "0", "netInner");
}
