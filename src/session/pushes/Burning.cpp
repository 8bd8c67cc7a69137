/*
 * Follows a burning city from the first flame to its end and tells the player by letter. While it
 * burns, respBurnCity sorts each push by whose city it is and whether the fire is already known,
 * which the kCityBurning bit of the city's status tells. At the end, respEndBurnCity fills in what
 * the message leaves out and goes one of three ways: a fire the player lit, his own city lost, or
 * his own city kept. City, troops and buildings change for online pushes; offline ones go on to
 * the letters without touching them.
 */
#include <algorithm>

#include "base/Format.h"
#include "base/NodeId.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/ResourceMgr.h"
#include "model/role/Role.h"
#include "model/social/Email.h"
#include "model/troops/Troop.h"
#include "model/world/PlaceNames.h"
#include "net/Notices.h"
#include "session/Responser.h"
#include "session/pushes/CityMoves.h"
#include "session/pushes/OnSuccess.h"
#include "session/pushes/Subjects.h"
#include "session/results/Occupiers.h"

namespace {

// The status is a set of bits, so this one is masked out and the others don't matter. For the same
// reason respBurnCity adds it with an or.
bool isBurning(const City& city) {
    return (city.getStatus() & kCityBurning) != 0;
}

// A fire that goes on.

/// What was thrown into a fire, or used against it, and the texts that tell of it.
struct Deed {
    int count;
    Text title;
    /// By who lit the fire, by the city's own lord, and by anybody else.
    Text byBurner;
    Text byOwner;
    Text byOther;
};

// Fire pots win if a push carries both counts. The caller has made sure that at least one is
// there, or the extinguishers would be told of with no count.
Deed getDeed(const burnCity& push) {
    if (push.has_keroseneporcount())
        return {push.keroseneporcount(), Text::MoreFirePots, Text::FirePotsIntoYourCity, Text::FirePotsIntoOwnCity,
                Text::FirePotsIntoCity};
    return {push.extinguishercount(), Text::ExtinguishersAtWork, Text::ExtinguishersInYourCity,
            Text::ExtinguishersInOwnCity, Text::ExtinguishersInCity};
}

// The short text fits when the two sides of the fire face each other: in the player's city the
// actor is the one who lit it, in another's city the actor is its lord. If an ally throws
// extinguishers into the player's city, his name matches neither case, and the longer text names
// city and place as well.
void storeDeed(const burnCity& push, bool isMyCity) {
    const Deed deed = getDeed(push);
    const std::string& actor = push.rolename();
    const std::string title = TranslateUI(deed.title);
    const Text brief = isMyCity ? deed.byBurner : deed.byOwner;
    if (actor == (isMyCity ? push.burnrolename() : push.burnedrolename())) {
        return Email::storeNotice(title, formatStr(TranslateUI(brief), actor, deed.count), push.burntime());
    }
    const std::string place = getXYFromTroopNodeId(push.nodeid());
    Email::storeNotice(title, formatStr(TranslateUI(deed.byOther), actor, push.cityname(), place, deed.count),
                       push.burntime());
}

void storeFire(const burnCity& push) {
    const std::string place = getXYFromTroopNodeId(push.nodeid());
    Email::storeNotice(TranslateUI(Text::CitySetOnFireTitle),
                       formatStr(TranslateUI(Text::CitySetOnFireBy), push.cityname(), place, push.rolename()),
                       push.burntime());
}

void refreshFire(const burnCity& push) {
    // A surplustime of 3 still refreshes the screen; 2 or less does not.
    constexpr int64_t kOver = 2;
    // The screen that shows this fire asks how it stands.
    if (push.surplustime() > kOver) post("event_refresh_fire", push.nodeid());
}

// Letters are chosen in this order. A known fire, or one in another's city, that brings a count
// gets the letter of the deed. A fire new to the player's own city gets the letter of the
// outbreak, even if a count came with it, and so does a push without counts in which the actor is
// the one who lit it. For another's city without counts nothing is written.
void respBurnCity(const burnCity& push, bool isOnline) {
    City& city = *getMyCity();
    const bool isMyCity = city.getNodeId() == push.nodeid();
    // Settled before the bit is set below, because the choice of the letter still needs to know
    // that the fire was new.
    const bool isNew = isMyCity && !isBurning(city);
    if (isNew && isOnline) {
        city.setStatus(city.getStatus() | kCityBurning);
        post("event_add_burning", push.nodeid());
    }
    if (!isNew && (push.has_keroseneporcount() || push.has_extinguishercount())) {
        storeDeed(push, isMyCity);
    } else if (isNew || (isMyCity && push.rolename() == push.burnrolename())) {
        storeFire(push);
    }
    refreshFire(push);
}

// Its end.

/// What a fire can harm.
constexpr int kHarmed[] = {iTYPE_RES_FARM, iTYPE_RES_SMELT, iTYPE_MILITARY_CAMP, iTYPE_TOWN_INFIRMARIES,
                           iTYPE_TOWN_MARKET};

// Lowers the level of the buildings listed in kHarmed, but never below 1: with 5 levels to lose,
// one of level 3 ends at 1 and one of level 8 at 3. With nothing to lose it returns at once,
// without the event.
void harm(const City& city, int levels) {
    if (levels <= 0) return;
    for (const Ref<Building>& building : city.getBuildingArray()) {
        const int type = building->getType();
        if (std::find(std::begin(kHarmed), std::end(kHarmed), type) == std::end(kHarmed)) continue;
        building->setLevel(std::max(building->getLevel() - levels, 1));
        // These two have values that hang on their level, so they are read anew after the level is
        // set.
        if (type == iTYPE_RES_FARM || type == iTYPE_RES_SMELT) {
            ResourceMgr::sharedInstance()->refreshResourceFacCfg(*building);
        }
        // Tells the levels asked for, which can be more than the building had to lose.
        LOG_HISTORY("The building [%d] has dropped %d levels", type, levels);
    }
    // Posted once after the loop, when the levels are final.
    post("event_refresh_building_level");
}

void loseCity(const endBurnCity& push, bool isOnline) {
    // Asked for here and not when the observer is bound, because a message about a city that was
    // saved can do without them.
    if (!hasFields(push, {"newNodeId", "moveProtectTime"})) return;
    City& city = *getMyCity();
    if (isOnline) {
        // The move comes first. If the node doesn't exist, the fire, the buildings and the letter
        // are left alone too.
        if (!moveTo(city, push.newnodeid(), push.moveprotecttime())) return;
        // The city stands on the new node by now, so its fire is ended there, while the event
        // below names the node where it burned.
        endBurning(push.newnodeid());
        harm(city, push.downgradelevel());
        post("event_rm_burning", push.oldnodeid());
    }
    Email::storeNotice(
        TranslateUI(Text::YourCityBurnedDown),
        formatStr(TranslateUI(Text::YourCityLost), push.cityname(), getXYFromTroopNodeId(push.oldnodeid()),
                  push.rolename(), push.downgradelevel(), getXYFromTroopNodeId(push.newnodeid())));
}

// The city stays where it is, so one node id serves for the fire, the event and the letter.
void saveCity(const endBurnCity& push, bool isOnline) {
    if (isOnline) {
        endBurning(push.oldnodeid());
        harm(*getMyCity(), push.downgradelevel());
        post("event_rm_burning", push.oldnodeid());
    }
    // The same arguments go into either text. A loss of 2 levels picks the damaged one, a loss of
    // 0 the one that says the city stands.
    const std::string text = TranslateUI(push.downgradelevel() > 0 ? Text::YourCityDamaged : Text::FireIsOutCityStands);
    Email::storeNotice(TranslateUI(Text::FireInYourCityIsOut),
                       formatStr(text, push.cityname(), getXYFromTroopNodeId(push.oldnodeid()), push.downgradelevel()));
}

/// The player's troops there stay in the village that is left.
void nameVillage(int nodeId) {
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
        if (troop->getNodeId() == nodeId) troop->setNodeName(getPlaceName(nodeId, NodeType::Village));
    }
}

/// What has become of a fire that the player lit.
void respOwnFire(const endBurnCity& push, bool isOnline) {
    const bool isBurnedDown = push.status() != 0;
    if (isOnline) {
        post("event_rm_burning", push.oldnodeid());
        // The troops have their new place name before the event below is posted.
        if (isBurnedDown) nameVillage(push.oldnodeid());
        if (isBurnedDown) post("event_refresh_finish_brun_city", push.oldnodeid());
    }
    const bool isHarmed = push.downgradelevel() > 0;
    // Being burned down outweighs the damage: status 1 with 2 levels lost gives OthersCityLost,
    // status 0 with 2 levels OthersCityDamaged, and status 0 with none FireYouSetIsOut.
    const Text text = isBurnedDown ? Text::OthersCityLost : isHarmed ? Text::OthersCityDamaged : Text::FireYouSetIsOut;
    Email::storeNotice(
        TranslateUI(isBurnedDown ? Text::CityYouSetOnFireBurnedDown : Text::CityYouSetOnFireWasSaved),
        formatStr(TranslateUI(text), push.cityname(), getXYFromTroopNodeId(push.oldnodeid()), push.downgradelevel()));
}

/// What the message leaves out is as the player knows it of his own city.
endBurnCity complete(endBurnCity push) {
    // The message was taken by value, so filling the gaps leaves the received one as it was.
    const City& city = *getMyCity();
    if (!push.has_oldnodeid()) push.set_oldnodeid(city.getNodeId());
    if (!push.has_cityname()) push.set_cityname(city.getName());
    return push;
}

// The player's own fire is sorted out first, since the city in it is another lord's and would fail
// the check of the node below. That check is for online pushes: in an older one the city may
// rightly have stood elsewhere. A message without oldNodeId passes it, because complete has put in
// the present node.
void respEndBurnCity(const endBurnCity& told, bool isOnline) {
    const endBurnCity push = complete(told);
    LOG_DEBUG("brun down level %d isOnline %d", push.downgradelevel(), isOnline);
    if (push.rolename() == getMyRole()->getName()) return respOwnFire(push, isOnline);
    if (isOnline && getMyCity()->getNodeId() != push.oldnodeid()) {
        return LOG_WARN("The city doesn't stand at %d", push.oldnodeid());
    }
    if (push.status() != 0) return loseCity(push, isOnline);
    saveCity(push, isOnline);
}

}  // namespace

void observeBurning(Responser* session) {
    // The two counts are not among these names, because their presence is what tells a deed from a
    // plain report of the fire.
    observe(session, "event_burn_city_x",
            onSuccess(&respBurnCity,
                      {"nodeId", "roleName", "cityName", "burnRoleName", "burnedRoleName", "burnTime", "surplusTime"}));
    observe(session, "event_end_burn_city", onSuccess(&respEndBurnCity));
}
