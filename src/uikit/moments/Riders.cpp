#include "uikit/moments/Riders.h"

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "model/DataModel.h"
#include "model/PropUse.h"
#include "model/shop/Backpack.h"
#include "model/world/RebelFight.h"
#include "net/Request.h"
#include "uikit/AudioMgr.h"
#include "uikit/moments/Moment.h"
#include "uikit/people/NewSoldiers.h"

namespace {

constexpr int kFreeRiders = 15025;

/// In the player's colours, or those of the house after his.
std::string getRidersScene(bool areAllies) {
    constexpr int kHouses = 3;
    return formatStr("guide/riders_%d.png", (static_cast<int>(getMyHouse()) + int{areAllies}) % kHouses);
}

}  // namespace

bool welcomeRiders(Node* owner, Text news, bool areAllies) {
    const int count = Backpack::sharedInstance()->getPropertyCount(kFreeRiders);
    const PropUse use{rowsOf<BaseProperty>().find(kFreeRiders), count};
    if (count == 0 || use.prop == nullptr || !findObstacle(use).empty()) return false;
    useProps(use, {owner, [=](int status, const PropGain& gain) {
                       if (status != iSUCCESS) return;
                       welcomeSoldiers(gain.soldierType, gain.soldiers, areAllies ? 0 : kVarnsCaptain);
                       showMoment({.text = formatStr(TranslateUI(news), count),
                                   .sound = &AudioMgr::musicHeroJoins,
                                   .scene = getRidersScene(areAllies)});
                   }});
    return true;
}
