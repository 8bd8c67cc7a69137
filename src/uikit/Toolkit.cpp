#include "uikit/Toolkit.h"

#include "model/Front.h"
#include "net/BMNetMgr.h"
#include "uikit/alerts/StatusAlerts.h"
#include "uikit/boxes/BMModalLayer.h"
#include "uikit/boxes/LevelUpLayer.h"
#include "uikit/widgets/EffectsLayer.h"

void setUpToolkit() {
    front().alertRespInfo = showStatus;
    front().showLevelUp = [](int) { LevelUpLayer::show(LevelUpLayer::LordLevel); };
    front().showRewardFlyIn = EffectsLayer::showFlyIn;
    BMNetMgr::sharedInstance().setWaitCover(BMModalLayer::cover);
}
