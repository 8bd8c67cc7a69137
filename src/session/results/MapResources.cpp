/*
 * Takes in two server replies about what the map yields: the wild land around the main city, and
 * diamonds collected at a place. New wild land replaces the old list, the hourly produce is moved
 * over to it, and then the player hears of rebels who have returned. Both handlers are hung on the
 * session by observeMapResources and end with an event for the views.
 */
#include "base/BMClock.h"
#include "base/Format.h"
#include "base/Search.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/city/ResourceMgr.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/world/RebelFight.h"
#include "model/world/WildHelper.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "net/Notices.h"
#include "session/Responser.h"
#include "session/pushes/OnSuccess.h"
#include "session/results/Subjects.h"
#include "session/snapshot/CityRecords.h"
#include "session/snapshot/ReadList.h"
#include "uikit/Roots.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/News.h"

namespace {

/// Where he had freed the land somebody camps again.
void tellOfRebels(const City& city) {
    // Whoever is sent against them is told where they are, and a new lord always is.
    const bool isSent = getRebelMission() != 0 || getMyRole()->getLevel() <= kLastGuidedLevel;
    for (const Ref<WildNode>& wild : city.getWildNodeArray()) {
        // loseFreedPlace has to stand first: it is called for every wild node, even when the
        // player is sent there anyway and gets no news.
        if (!loseFreedPlace(wild->getNodeId()) || isSent) continue;
        showNews({formatStr(TranslateUI(Text::RebelsReturn), getWildName(wild->getWildId())), "emblem/swords.png",
                  [] { showOuterCity(); }});
    }
    // They may have left before he saw them come.
    std::erase_if(getFreedPlaces(), [&city](const FreedPlace& freed) {
        const auto isHere = [&freed](const WildNode& wild) { return wild.getNodeId() == freed.nodeId; };
        // Only places already lost again are forgotten, and only when the new list has nobody
        // there. A place that is still free stays.
        return freed.isLost && findFirst(city.getWildNodeArray(), isHere) == nullptr;
    });
}

/// The wild land around the main city is dealt anew every few hours.
void respGetWildMapInfo(const getWildMapInfo& reply) {
    City& city = *getMyCity();
    ResourceMgr& resources = *ResourceMgr::sharedInstance();
    // The produce is taken off while the old list still stands, for afterwards nobody could tell
    // which land had been counted. The same call on the new list adds it again below.
    for (const Ref<WildNode>& wild : WildHelper::getOccupyWild(city)) resources.removeWildProduce(wild->getId());
    std::vector<getWildMapInfo_WildInfo> entries;
    for (const auto& entry : reply.wildinfo()) {
        // An entry that lacks one of these fields is dropped whole, and the rest are still read.
        if (hasFields(entry, {"wildId", "lifePeriod", "baseWildId", "nodeId", "generateTime"}))
            entries.push_back(entry);
    }
    readList(city.getWildNodeArray(), entries);
    for (const Ref<WildNode>& wild : WildHelper::getOccupyWild(city)) resources.addWildProducePerHour(wild->getId());
    // This compares the freed places with the city's wild nodes, so the new list must be in place
    // by now.
    tellOfRebels(city);
    DataModel::sharedInstance()->getMapRef()[getWildPeriod()] = true;
    post("event_refresh_wild");
}

void respCollectDiamond(const collectDiamond& reply) {
    // Refused before the clock or the stock is touched. A count of 0 passes.
    if (reply.diamondcount() < 0) return LOG_WARN("Nobody collects %d diamonds", reply.diamondcount());
    BMClock::sharedInstance().setMillisServer(reply.collecttime());
    changeResoure(RsType::Diamond, reply.diamondcount());
    showToast(formatStr(TranslateUI(Text::YouReceivedDiamonds), reply.diamondcount()));
    post("event_refresh_diamond_occupied", reply.nodeid());
}

}  // namespace

void observeMapResources(Responser* session) {
    observe(session, "event_get_wild_map_info", onSuccess(&respGetWildMapInfo));
    observe(session, "event_collect_diamond",
            onSuccess(&respCollectDiamond, {"collectTime", "diamondCount", "nodeId"}));
}
