/*
 * Keeps the one channel that the running build uses. It is chosen from a table by area and
 * passport when the manager is first asked for, can be chosen anew by updateSpInfo, and is
 * replaced as a whole by jntSetupSdkMgr.
 */
#include "base/SdkMgr.h"

#include "base/GameConfigs.h"

namespace {

// Marks rows whose payment type comes from GameConfigs instead of the table.
constexpr int kPayIdOfTheBuild = -1;

struct Channel {
    GameAreaType area;
    PassPortType passport;
    bool usePlatformBm;
    int paymentType;
    const char* platformName;
    const char* spId;
    const char* spName;
};

// No pair of area and passport stands here twice, so the order of the rows doesn't matter.
constexpr Channel kChannels[] = {
    {GameAreaType::Cn, PassPortType::Bm, true, 500, "BM", "900", "BMADR"},
    {GameAreaType::Tw, PassPortType::Bm, true, 510, "BM", "510", "BMADR"},
    {GameAreaType::Tw, PassPortType::Fb, true, 510, "FB", "510", "BMADR"},
    {GameAreaType::Tw, PassPortType::Gp, false, 511, "GP", "511", "BMADR"},
    {GameAreaType::En, PassPortType::Bm, true, kPayIdOfTheBuild, "BM", "512", "BMADR"},
    {GameAreaType::En, PassPortType::GameCenter, false, 6, "GC", "007", "GameCenter"},
    {GameAreaType::En, PassPortType::Fb, true, kPayIdOfTheBuild, "FB", "512", "BMADR"},
    {GameAreaType::En, PassPortType::Gp, true, kPayIdOfTheBuild, "GP", "512", "BMADR"},
};

}  // namespace

SdkMgr& SdkMgr::sharedInstance() {
    static SdkMgr* manager = [] {
        auto* made = new SdkMgr;
        // Called on the new object itself: sharedInstance can't be entered again while its static
        // is being made.
        made->updateSpInfo(PassPortType::Bm, getGameArea());
        return made;
    }();
    return *manager;
}

GameAreaType SdkMgr::getGameArea() {
    const int language = GameConfigs::shareConfigs().getToArea();
    if (language == 2) return GameAreaType::Tw;
    return language == 1 ? GameAreaType::En : GameAreaType::Cn;
}

void SdkMgr::updateSpInfo(PassPortType passport, GameAreaType area) {
    for (const Channel& channel : kChannels) {
        // Without a fitting row, such as Cn with Fb, the former channel stays.
        if (channel.area != area || channel.passport != passport) continue;
        const int payment =
            channel.paymentType == kPayIdOfTheBuild ? GameConfigs::shareConfigs().getPayID() : channel.paymentType;
        m_oInfo = {payment, channel.platformName, channel.spId, channel.spName, channel.usePlatformBm};
    }
}

void jntSetupSdkMgr() {
    // sharedInstance fills in the table's row first, so this comes after it and wins until
    // updateSpInfo finds a row again.
    SdkMgr::sharedInstance().setSpInfo({900, "BM", "899", "BMADR", false});
}
