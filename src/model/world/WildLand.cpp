/*
 * Holds the rules of the wild land around the player's cities: when it changes, who guards it,
 * where he has freed a place and how he gives land up. The list of freed places belongs to one
 * role and one period, and getFreedPlaces reads it anew from the settings when either changes.
 * rememberBeaten and loseFreedPlace write the list back after changing it. abandonWild asks the
 * server first, and removeWild then takes the land from its city.
 */
#include "model/world/WildLand.h"

#include <algorithm>
#include <cmath>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/NumberText.h"
#include "base/TimeText.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/Settings.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseWildEx.h"
#include "model/Change.h"
#include "model/Records.h"
#include "model/city/ResourceMgr.h"
#include "model/world/WildHelper.h"
#include "model/world/WildNode.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

/// How the number of guards grows with the level.
struct Growth {
    float power;
    float factor;
    float least;

    // For the first kind on common land at level 10 this is 10^2.2 * 0.125 + 1, about 20.8 before
    // toInt.
    int at(int level) const { return toInt(std::pow(static_cast<float>(level), power) * factor + least); }
};
/// For both kinds of soldiers, by the land's grade.
constexpr Growth kGuards[][2] = {{{2.2f, 0.125f, 1}, {2.2f, 0.03125f, 2}},
                                 {{3.1f, 0.0045454544f, 2}, {3.1f, 0.002f, 8}},
                                 {{3.6f, 0.0025f, 3}, {3.7f, 0.00015625f, 2}}};

// Places that are still free outlast a restart: whose they are, of which day, and each with its kind.

constexpr const char* kFreedPlaces = "freedPlaces";

// The text is the role, the period and then pairs of node and kind, all parted by colons. In
// "7:3600:501:25" the pair at indexes 2 and 3 is node 501 with kind 25; a last number without a
// partner is dropped. Places of another role or period are not taken over.
std::vector<FreedPlace> readFreedPlaces(int64_t role, int period) {
    const std::vector<std::string> kept = splitStr(Settings::sharedInstance().getStringForKey(kFreedPlaces), ":");
    if (kept.size() < 2 || kept[0] != std::to_string(role) || kept[1] != std::to_string(period)) return {};
    std::vector<FreedPlace> places;
    for (size_t i = 3; i < kept.size(); i += 2)
        places.push_back({.nodeId = string2int(kept[i - 1]), .wildId = string2int(kept[i]), .isSeen = true});
    return places;
}

// Lost places are left out, so a loss that nobody has taken yet doesn't outlast a restart.
void keepFreedPlaces() {
    std::string kept = std::to_string(getMyRoleId()) + ":" + std::to_string(getWildPeriod());
    for (const FreedPlace& freed : getFreedPlaces())
        if (!freed.isLost) kept += ":" + std::to_string(freed.nodeId) + ":" + std::to_string(freed.wildId);
    Settings::sharedInstance().setValueForKey(kept, kFreedPlaces);
}

}  // namespace

int getWildPeriod() {
    constexpr int kHour = 3600;
    constexpr int kDay = 24;
    const int hours = VarMgr::sm_iMaxHoursOfOneOffWild;
    const int64_t now = getMillisServer();
    // Hours outside 1 to 24 count as a whole day. With 4 hours the length is 14'400; at 10:00,
    // second 36'000, the remainder is 7'200, so the period began at 8:00. Counting starts anew at
    // midnight, so a length that doesn't divide the day has a shorter last period.
    const int length = (hours < 1 || hours > kDay ? kDay : hours) * kHour;
    return static_cast<int>(now / 1000 - getSecondOfDay(now) % length);
}

WildGrade getWildGradeById(int wildId) {
    if (wildId >= 25 && wildId <= 28) return WildGrade::Rare;
    return wildId >= 29 && wildId <= 32 ? WildGrade::Precious : WildGrade::Common;
}

bool isChestCamp(int wildId) {
    return wildId == 28;
}

const BaseWildEx* getWildVariant(int wildId, int level) {
    // Bands share the row of the first level of their ten: levels 21 to 30 all give 21, so kind 25
    // at level 27 has the id 25021. Farms and mines use 1 at every level.
    const int step = WildHelper::getWildKindByWildType(wildId) == 1 ? 1 : (level - 1) / 10 * 10 + 1;
    const int id = wildId * 1000 + step;
    const BaseWildEx* variant = rowsOf<BaseWildEx>().find(id);
    if (variant == nullptr) LOG_ERROR("There is no variant %d of wild land", id);
    return variant;
}

std::vector<WildGuard> getWildGuards(const WildNode& wild) {
    constexpr int kAll = 1000;
    const BaseWildEx* variant = getWildVariant(wild.getWildId(), wild.getLevel());
    if (variant == nullptr) return {};
    // The grade's value is the index of the row, so the rows of kGuards must keep the order of
    // WildGrade.
    const auto& [first, second] = kGuards[static_cast<int>(getWildGradeById(wild.getWildId()))];
    // Somebody is always left.
    const int64_t left = std::clamp(kAll - wild.getFallen(), 1, kAll);
    // Rounds up, so that a kind with at least one guard never falls to none: 10 guards with 750
    // thousandths left are (7500 + 999) / 1000 = 8.
    const auto count = [&](const Growth& kind) { return toInt((kind.at(wild.getLevel()) * left + kAll - 1) / kAll); };
    return {{variant->getSoldierId1(), count(first)}, {variant->getSoldierId2(), count(second)}};
}

void rememberBeaten(const WildNode& band) {
    // Clears an untaken loss at this node first, or takeLoss would later report it for a place
    // that he has just freed again.
    takeLoss(band.getNodeId());
    getFreedPlaces().push_back({band.getNodeId(), band.getWildId()});
    keepFreedPlaces();
}

std::vector<FreedPlace>& getFreedPlaces() {
    struct Known {
        int64_t role = 0;
        int period = 0;
        std::vector<FreedPlace> places = {};
    };
    static Known known;
    const int64_t role = getMyRoleId();
    const int period = getWildPeriod();
    // The reference that callers get stays valid, but its contents are replaced here when the role
    // or the period changes, so iterators must not be kept across calls.
    if (known.role != role || known.period != period) known = {role, period, readFreedPlaces(role, period)};
    return known.places;
}

bool loseFreedPlace(int nodeId) {
    for (FreedPlace& freed : getFreedPlaces()) {
        // A place that is lost already is passed over, so a second report of the same loss returns
        // false.
        if (freed.nodeId != nodeId || freed.isLost) continue;
        freed.isLost = true;
        freed.isSeen = false;
        keepFreedPlaces();
        return true;
    }
    return false;
}

int takeLoss(int nodeId) {
    auto& places = getFreedPlaces();
    const auto lost = std::ranges::find_if(
        places, [nodeId](const FreedPlace& freed) { return freed.nodeId == nodeId && freed.isLost; });
    if (lost == places.end()) return 0;
    const int wildId = lost->wildId;
    // Erasing makes a second call return 0. Nothing needs to be saved, since the settings hold no
    // lost places.
    places.erase(lost);
    return wildId;
}

bool removeWild(int wildId) {
    for (const Ref<City>& city : cities()) {
        const auto isIt = [wildId](const Ref<WildNode>& wild) { return wild->getId() == wildId; };
        // Goes on to the next city until one has had the land; the produce and the notice follow
        // only then.
        if (std::erase_if(city->getWildNodeArray(), isIt) == 0) continue;
        if (ResourceMgr* resources = ResourceMgr::sharedInstance()) resources->removeWildProduce(wildId);
        post("event_refresh_wild");
        return true;
    }
    return false;
}

void abandonWild(int wildId, const Callback<int>& answered) {
    const auto apply = [](const abandonWildOccupy& result) {
        if (!result.has_wildid() || !result.has_settleaccounttime()) {
            LOG_ERROR("Field is missing:%s", "wildId or settleAccountTime");
            return kUnanswered;
        }
        // Comes before the removal, so that whatever reads this clock meanwhile finds the moment
        // at which the server settled the account.
        BMClock::sharedInstance().setMillisServer(result.settleaccounttime());
        // Its time may have run out meanwhile.
        return removeWild(result.wildid()) ? iSUCCESS : kUnanswered;
    };
    requestChange("abandonWildOccupy", {getMyRoleId(), wildId}, answered, apply);
}
