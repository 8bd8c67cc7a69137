/*
 * Opens the screens for buildings, places on the map, reports, the alliance and the copies.
 * Buildings find theirs in the table kDoors. A place is first asked about with a request, and its
 * screen opens with the answer or, failing that, with the little that is known locally. The copies
 * go on with the march that is stored, or start at the selection.
 */
#include "uikit/Openings.h"

#include <algorithm>

#include "localdb/NodeMgr.h"
#include "model/DataModel.h"
#include "model/activities/CopyRun.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/role/Role.h"
#include "model/social/MailStore.h"
#include "model/troops/TroopOrders.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"

namespace {

struct Door {
    int type;
    ScreenWith<Building> screen;
    /// Nothing of the city is seen beside its screen.
    bool covers = true;
    /// The novice guide and the badges look again when it has opened.
    bool tells = false;
};
// Values left out at the end of a row take the defaults of Door: the screen covers the city and
// tells nobody.
constexpr Door kDoors[] = {
    {iTYPE_TOWN_HALL, "HallMainLayer", true, true},
    {iTYPE_TOWN_STORAGE, "StorageMainLayer", true, true},
    {iTYPE_TOWN_HOUSE, "HouseMainLayer"},
    {iTYPE_TOWN_MARKET, "MarketMainLayer"},
    {iTYPE_TOWN_SEMINARY, "SeminaryMainLayer", false},
    {iTYPE_TOWN_INFIRMARIES, "InfirmaryMainLayer"},
    {iTYPE_TOWN_PLAZA, "RewardLayer", true, true},
    {iTYPE_TOWN_TAVERN, "TavernMainLayer", false, true},
    {iTYPE_MILITARY_WALL, "MilitaryWallLayer"},
    {iTYPE_MILITARY_CAMP, "MilitaryCampLayer"},
    {iTYPE_RES_FARM, "FarmInfoLayer"},
    {iTYPE_RES_SMELT, "SmeltInfoLayer"},
};

void showCopies(ExitDirection slide) {
    const ProfileData& last = CopyRun::sharedInstance()->getCopyData();
    // An id of 0 means that there is no run to go on with.
    if (last.id != 0) {
        openScreen("CopyMarchLayer", last, {.tag = iTAG_COPY_MARCH, .slide = slide, .covers = true});
    } else {
        openScreen("CopySelectLayer", {.tag = iTAG_COPIES, .slide = slide, .covers = true});
    }
}

}  // namespace

void openFromBelow(const char* screen, int tag) {
    openScreen(screen, {.tag = tag, .slide = ExitDirection::Down, .covers = true});
}

void openAlliance() {
    openFromBelow(getMyRole()->getAllianceId() == 0 ? "AllianceStartLayer" : "AllianceMainLayer");
}

Node* openBuilding(Building* building) {
    if (building == nullptr) return nullptr;
    const auto* door = std::find_if(std::begin(kDoors), std::end(kDoors),
                                    [=](const Door& one) { return one.type == building->getType(); });
    // A type without a row opens nothing, and the caller gets null.
    if (door == std::end(kDoors)) return nullptr;
    Node* screen = openScreen(door->screen, building, {.slide = ExitDirection::Down, .covers = door->covers});
    if (screen != nullptr && door->tells) post("event_click_event");
    return screen;
}

void openPlace(int nodeId) {
    const StaticNode* known = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    if (known == nullptr) return;
    // Stands in for the answer when none comes or when it doesn't contain the node. It holds just
    // the id and the type.
    getMapInfo_NodeInfo place;
    place.set_nodeid(nodeId);
    place.set_nodetype(static_cast<int>(known->nodeType));
    // Whoever has gone to another page meanwhile stays there.
    const auto open = [wasFree = isBarInFront()](const getMapInfo_NodeInfo& placeNow) {
        if (wasFree && !isBarInFront()) return;
        const bool isWonder = getBaseWonderLocByNodeId(placeNow.nodeid()) != nullptr;
        openScreen(isWonder ? ScreenWith<getMapInfo_NodeInfo>("WonderInfoLayer") : "NodeInfoLayer", placeNow);
    };
    // Who guards it is told with the land around it, and who holds the villages there.
    const auto respond = [=](const getMapInfo& land) {
        // All nodes of the answer are remembered, even if the place's own screen doesn't open
        // afterwards.
        std::ranges::for_each(land.nodeinfo(), rememberPlace);
        const auto seen = std::ranges::find(land.nodeinfo(), nodeId, &getMapInfo_NodeInfo::nodeid);
        open(seen != land.nodeinfo().end() ? *seen : place);
    };
    request(DataModel::sharedInstance(), "getMapInfo", {getMyRoleId(), 0, nodeId, ""}, respond,
            {.wait = false, .unanswered = [=] { open(place); }});
}

void visitPlace(int nodeId) {
    // The place opens only if showNode reports success for it.
    if (showNode(nodeId)) openPlace(nodeId);
}

void openReport(const Ref<Email>& report) {
    openScreen("ReportMainLayer", report, {.covers = true});
    markMailsRead({report});
    post("event_refresh_icon_count");
}

bool canEnterCopies() {
    // Three things must hold: the mission has come far enough, the count of attempts is free, and
    // some hero isn't under way. An empty hero list also gives false, because all_of is true for
    // it.
    return Mission::getMissionPrimary()->getId() >= kWinFirstZone &&
           CoolingManager::sharedInstance()->attCopyTimesIsFree() &&
           !std::ranges::all_of(DataModel::sharedInstance()->getHeroArray(),
                                [](const Ref<Hero>& hero) { return isUnderWay(*hero); });
}

void openCopies() {
    showCopies(ExitDirection::Right);
}

void goOnWithCopies(Node* open) {
    // The old screen goes before the next one comes, and neither slides, so the change looks like
    // one screen going on.
    closeScreen(open, ExitDirection::None);
    showCopies(ExitDirection::None);
}
