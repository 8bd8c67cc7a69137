/*
 * Sends the requests for the lists that a login leaves out, and reads heroes and equipment into
 * the model when the replies come. The replies may arrive in any order, as each handler fills its
 * own array and posts its own event.
 */
#include "session/Lists.h"

#include "model/DataModel.h"
#include "model/alliance/WaitingRequests.h"
#include "model/social/MessageCentre.h"
#include "net/BMNotiQue.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "session/snapshot/HeroRecords.h"
#include "session/snapshot/ReadList.h"

namespace {

void respGetHerosList(const getHeroesInfo& result) {
    // A failed reply leaves the heroes as they were, and no screen is told to refresh.
    if (result.operatestatus() != iSUCCESS) return;
    readList(DataModel::sharedInstance()->getHeroArray(), result.heroinfo());
    post("event_refresh_heroes");
}

void respGetWeaponsList(const getEquipmentsInfo& result) {
    if (result.operatestatus() != iSUCCESS) return;
    // The array is filled before the event, since observers read the model.
    readList(DataModel::sharedInstance()->getWeaponArray(), result.equipinfo());
    post("event_refresh_equipment");
}

}  // namespace

void reqLists() {
    WaitingRequests::sharedInstance()->reqGetAllianceRequestInfo();
    MessageCentre::sharedInstance().reqGetFriendRequestInfo();
    BMNotiQue* session = &BMNotiQue::sharedInstance();
    // What was missed comes as messages of its own.
    request(session, "getOfflineMsg", {getMyRoleId()}, [] {});
    request(session, "getHeroesInfo", {getMyRoleId()}, respGetHerosList, {.wait = false});
    request(session, "getEquipmentsInfo", {getMyRoleId()}, respGetWeaponsList, {.wait = false});
}
