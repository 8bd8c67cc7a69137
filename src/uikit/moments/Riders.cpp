/*
 * Uses up all props of kind kFreeRiders in the bag at once and celebrates the soldiers that come
 * of it. The return value tells only whether the use was asked for; soldiers and scene follow in
 * the callback, and only on success.
 */
#include "uikit/moments/Riders.h"

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "model/PropUse.h"
#include "model/shop/Backpack.h"
#include "model/world/RebelFight.h"
#include "net/Request.h"
#include "uikit/AudioMgr.h"
#include "uikit/moments/Moment.h"
#include "uikit/moments/RidersScene.h"
#include "uikit/people/NewSoldiers.h"
#include "uikit/people/SoldierLooks.h"

bool welcomeRiders(Node* owner, Text news, bool areAllies) {
    const int count = Backpack::sharedInstance()->getPropertyCount(kFreeRiders);
    // The count is taken before the use. The news later names this number of props, while the
    // scene shows the number of soldiers gained.
    const PropUse use{rowsOf<BaseProperty>().find(kFreeRiders), count};
    if (count == 0 || use.prop == nullptr || !findObstacle(use).empty()) return false;
    // Captures by copy, as the answer may come after this function has returned.
    useProps(use, {owner, [=](int status, const PropGain& gain) {
                       if (status != iSUCCESS) return;
                       welcomeSoldiers(gain.soldierType, gain.soldiers, areAllies ? 0 : kVarnsCaptain);
                       const int looks =
                           areAllies ? inColours(gain.soldierType, Colours::Friend) : getUsualLooks(gain.soldierType);
                       showMoment({.text = formatStr(TranslateUI(news), count),
                                   .sound = &AudioMgr::musicHeroJoins,
                                   .place = RidersScene::create(looks, gain.soldiers)});
                   }});
    return true;
}
