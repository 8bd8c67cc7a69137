#include "city/BottomEntries.h"

#include <algorithm>
#include <set>

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "city/MissionUnlocks.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/Hero.h"
#include "model/world/Wonders.h"
#include "net/Notices.h"
#include "uikit/Openings.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"

namespace {

constexpr BottomEntry kEntries[] = {
    {kMailEntry, "thornvale/zjmyoujian", Text::Mail, 1},
    {kMarketEntry, "thornvale/zjmshichang", Text::Market, 4},
    {kHeroEntry, "thornvale/zjmyingxiong", Text::Heroes, 5},
    {kTroopEntry, "thornvale/zjmbudui", Text::Troops, 6},
    {kPackageEntry, "thornvale/zjmbeibao", Text::Bag, 1},
    {kAllianceEntry, "thornvale/zjmlianmeng", Text::AllianceColumn, 8},
    {kFriendsEntry, "thornvale/zjmhaoyou", Text::Friends, 9},
    {kRankEntry, "thornvale/zjmpaihang", Text::Rankings, 10},
    {kSettingsEntry, "thornvale/zjmshezhi", Text::Settings, 1},
    {kMyTownEntry, "thornvale/zjmzhucheng", Text::EntryMyTown, 1},
    {kFamousTownEntry, "thornvale/zjmmingcheng", Text::EntryFamousTown, 1},
    {kSearchEntry, "thornvale/zjmsousuo", Text::GoTo, 1},
};

struct RootEntries {
    int tag;
    /// From left to right: what several maps have stands in the same order everywhere.
    std::vector<BottomEntryId> entries;
};

const std::vector<BottomEntryId>& getEntriesOf(int rootTag) {
    static const std::vector<BottomEntryId> city{kMailEntry,    kMarketEntry,  kHeroEntry,
                                                 kTroopEntry,   kPackageEntry, kAllianceEntry,
                                                 kFriendsEntry, kRankEntry,    kSettingsEntry};
    static const std::vector<RootEntries> roots{
        {iTAG_LAYER_INNER_CITY, city},
        {iTAG_LAYER_OUTER_CITY, city},
        {iTAG_LAYER_BATTLE_MAP,
         {kMailEntry, kTroopEntry, kAllianceEntry, kFriendsEntry, kMyTownEntry, kFamousTownEntry, kSearchEntry}},
        {iTAG_LAYER_WORLD_MAP, {kMyTownEntry, kFamousTownEntry}},
        {0, {}},
    };
    const auto found =
        std::find_if(roots.begin(), roots.end() - 1, [=](const auto& root) { return root.tag == rootTag; });
    if (found->tag == 0) LOG_DEBUG("unexpect 'Tag' branch [%d], please examination", rootTag);
    return found->entries;
}

/// Why a button leads nowhere.
void refuse(Text text) {
    showWarning(TranslateUI(text));
}

void openMarket() {
    if (CityHelper::getBuildingByType(iTYPE_TOWN_MARKET) == nullptr) return refuse(Text::NoMarketYet);
    post("event_go_into_market");
}

void openHeroes() {
    if (CityHelper::getBuildingByType(iTYPE_TOWN_TAVERN) == nullptr) return refuse(Text::NoTavernYet);
    if (DataModel::sharedInstance()->getHeroArray().empty()) return refuse(Text::NoHeroesYet);
    openFromBelow("HeroMainLayer", iTAG_HEROES);
}

void locateMyTown() {
    if (showLand(getLandIdOfMyCity())) post("event_locate_city_major");
}

void locateFamousTown() {
    if (!showLand(getLandIdOfMyCity())) return;
    if (MissionManager* missions = MissionManager::sharedInstance()) missions->getSuperCity();
    const Ref<BaseWonderLoc> wonder = findNearestWonder(getNodeIdOfMyCity(), WonderTie::Last);
    const int place = wonder != nullptr ? combine(wonder->getThirdX(), wonder->getThirdY()) : 0;
    post("event_locate_coord", int64_t{place});
}

}  // namespace

const BottomEntry* findBottomEntry(int id) {
    const auto* found =
        std::find_if(std::begin(kEntries), std::end(kEntries), [=](const auto& e) { return e.id == id; });
    return found != std::end(kEntries) ? found : nullptr;
}

std::vector<const BottomEntry*> getBottomEntries(int rootTag) {
    const std::set<int> unlocks = getMissionUnlocks();
    std::vector<const BottomEntry*> entries;
    for (const BottomEntryId id : getEntriesOf(rootTag)) {
        const BottomEntry* entry = findBottomEntry(id);
        if (unlocks.contains(entry->unlock)) entries.push_back(entry);
    }
    return entries;
}

void openBottomEntry(BottomEntryId id) {
    switch (id) {
        case kMailEntry:
            return openFromBelow("EmailMainLayer");
        case kMarketEntry:
            return openMarket();
        case kHeroEntry:
            return openHeroes();
        case kTroopEntry:
            return openFromBelow("TroopMainLayer");
        case kPackageEntry:
            return openFromBelow("PropertyMainLayer", iTAG_BACKPACK);
        case kAllianceEntry:
            return openAlliance();
        case kFriendsEntry:
            return openFromBelow("FriendLayer");
        case kRankEntry:
            return openFromBelow("RankMainLayer");
        case kSettingsEntry:
            return openFromBelow("SystemSettingLayer");
        case kMyTownEntry:
            return locateMyTown();
        case kFamousTownEntry:
            return locateFamousTown();
        case kSearchEntry:
            return post("event_alert_locate_layer");
    }
}
