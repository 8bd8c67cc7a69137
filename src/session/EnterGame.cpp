/*
 * Takes a player whose model is filled into the game. The managers are created first, since the
 * first scene and the calls after it may ask for them; MissionManager and Responser are used
 * through sharedInstance() further down. Only when the scene stands do the notices, the lists and
 * the open reports to the server follow.
 */
#include "session/EnterGame.h"

#include "base/Analytics.h"
#include "base/Host.h"
#include "base/SdkMgr.h"
#include "model/DataModel.h"
#include "model/activities/DailyOffer.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/role/RoleReport.h"
#include "model/shop/ResourceTradeMgr.h"
#include "net/Notices.h"
#include "session/AutoRequester.h"
#include "session/HouseChoice.h"
#include "session/Lists.h"
#include "session/Responser.h"
#include "uikit/Screens.h"

namespace {

/// The first mission is fought on the region map.
void showFirstScene() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    if (mission->getId() == kFindCastle) {
        jntFBLogEvent("generate_castle");
        jntAFLogEvent("generate_castle");
        DailyOffer::sm_bNeedOpenMeiRiCZ = false;
        // If the map can't be opened, control falls through to the city, so the player isn't left
        // without a scene.
        if (showRoot("BattleMapLayer")) return;
    }
    showRoot("InnerCityLayer");
}

}  // namespace

void enterGame() {
    ResourceMgr::createInstance();
    MissionManager::createInstance();
    Responser::createInstance();
    RoleInfoMgr::createInstance();
    ResourceTradeMgr::createInstance();
    showFirstScene();
    // Comes after the scene, so that what the scene has brought along can hear it.
    post("event_locate_city_major");
    const Role& role = *getMyRole();
    // The sex goes out as 2 for female and as 1 for anything else.
    Analytics::sharedInstance().setPlayer({role.getLevel(), role.getId(), role.getSexType() == SexType::Female ? 2 : 1,
                                           SdkMgr::sharedInstance().getPlatformName()});
    MissionManager::sharedInstance()->changeCity(0);
    MissionManager::sharedInstance()->bindAccount();
    reqLists();
    reportHouseChoice();
    Responser::sharedInstance()->reqPaymentSuccess();
    AutoRequester::createInstance();
    jntInGame();
}
