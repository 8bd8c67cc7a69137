/*
 * Holds the table of what the bottom bar offers, with the picture, name, unlock number and opening
 * function of each entry. An entry is earned when its number is among the mission unlocks; the
 * functions for the market and the heroes check further conditions on a tap and may answer with a
 * warning instead.
 */
#include "city/BottomEntries.h"

#include "city/MissionUnlocks.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"

namespace {

/// Why a button leads nowhere.
void refuse(Text text) {
    showWarning(TranslateUI(text));
}

void openMarket() {
    if (CityHelper::getBuildingByType(iTYPE_TOWN_MARKET) == nullptr) return refuse(Text::NoMarketYet);
    post("event_go_into_market");
}

void openHeroes() {
    // The tavern is asked for first, so a player who has neither it nor heroes hears about the
    // building.
    if (CityHelper::getBuildingByType(iTYPE_TOWN_TAVERN) == nullptr) return refuse(Text::NoTavernYet);
    if (DataModel::sharedInstance()->getHeroArray().empty()) return refuse(Text::NoHeroesYet);
    openFromBelow("HeroMainLayer", iTAG_HEROES);
}

// The order here is the order on the screen, whatever the ids are: the market has id 1 and stands
// last.
constexpr BottomEntry kEntries[] = {
    {kMailEntry, "thornvale/zjmyoujian", Text::Mail, 1, [] { openFromBelow("EmailMainLayer"); }},
    {kPackageEntry, "thornvale/zjmbeibao", Text::Bag, 1, [] { openFromBelow("PropertyMainLayer", iTAG_BACKPACK); }},
    {kTroopEntry, "thornvale/zjmbudui", Text::Troops, 6, [] { openFromBelow("TroopMainLayer"); }},
    {kHeroEntry, "thornvale/zjmyingxiong", Text::Heroes, 5, openHeroes},
    {kAllianceEntry, "thornvale/zjmlianmeng", Text::AllianceColumn, 8, openAlliance},
    {kFriendsEntry, "thornvale/zjmhaoyou", Text::Friends, 9, [] { openFromBelow("FriendLayer"); }},
    {kMarketEntry, "thornvale/zjmshichang", Text::Market, 4, openMarket},
};

}  // namespace

std::span<const BottomEntry> getBottomEntries() {
    return kEntries;
}

bool isEarned(const BottomEntry& entry) {
    // Whoever found his way into an alliance earlier finds back to it.
    const bool isMember = entry.id == kAllianceEntry && getMyRole() != nullptr && getMyRole()->getAllianceId() != 0;
    return isMember || getMissionUnlocks().contains(entry.unlock);
}
