/*
 * Moves a city to another node and settles what comes with it: troops, protection, the bonus of
 * the ground, and payment. A push goes through onMove, which shows a worded refusal, and then to
 * its handler. There movesOwnCity decides whether the city is the player's and calls moveTo, and
 * payment follows only when that has succeeded. Another lord's move ends as a letter. moveTo is
 * also open to other code, which then gets the move without any payment.
 */
#include "session/pushes/CityMoves.h"

#include "base/Format.h"
#include "base/NodeId.h"
#include "base/NumberText.h"
#include "base/Search.h"
#include "engine/render/Pictures.h"
#include "localdb/NodeMgr.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/DialogCfg.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CityMove.h"
#include "model/city/ResourceChange.h"
#include "model/city/ResourceMgr.h"
#include "model/shop/Backpack.h"
#include "model/social/Email.h"
#include "net/Notices.h"
#include "session/Responser.h"
#include "session/pushes/OnSuccess.h"
#include "session/pushes/Subjects.h"
#include "session/results/TroopChanges.h"
#include "uikit/AudioMgr.h"
#include "uikit/BuildingStage.h"
#include "uikit/boxes/Toast.h"
#include "uikit/moments/Moment.h"
#include "uikit/moments/MovingCity.h"

namespace {

// Takes the id apart and puts it together again. An id that doesn't come back the same has parts
// out of range and belongs to no place on the map.
bool isPlace(int nodeId) {
    const NodePlace place = resolve(nodeId);
    return nodeId > 0 && combine(place.land, place.x, place.y) == nodeId;
}

void settleOn(int nodeId) {
    const StaticNode* node = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    if (node == nullptr) LOG_WARN("There is no node %d", nodeId);
    // What the old ground gave stays behind, also where the new one is not described.
    const StaticNode ground = node != nullptr ? *node : StaticNode{};
    // The rate is kept in ten-thousandths: 2500 becomes 0.25.
    ResourceMgr::sharedInstance()->updateNodeFeatureIncrease(ground.additionType,
                                                             static_cast<float>(ground.additionRate) / 10000);
}

// The price is given as a positive number and taken off here.
void payInDiamonds(int price) {
    changeResoure(RsType::Diamond, -int64_t{price});
}

// A payType of 0 uses up one move card; any other value costs kMovePrice diamonds.
void payForChosenPlace(int payType) {
    if (payType != 0) return payInDiamonds(kMovePrice);
    Backpack::sharedInstance()->saveProperty(kMoveCard, -1);
}

// A map in the backpack is used up first. Without one, the price of a map is paid in diamonds, and
// if the table has no such row nothing is charged.
void payForRandomPlace() {
    constexpr int kMap = 15006;
    Backpack& backpack = *Backpack::sharedInstance();
    if (backpack.getPropertyCount(kMap) > 0) {
        backpack.saveProperty(kMap, -1);
    } else if (const BaseProperty* map = rowsOf<BaseProperty>().find(kMap)) {
        payInDiamonds(map->getMoney());
    }
}

/// Another lord has gone elsewhere.
template <class Push>
void tellOfNeighbour(const Push& push) {
    // Only this letter needs the names, so a move of the player's own city goes on without them.
    if (!hasFields(push, {"roleName", "cityName"})) return;
    Email::storeNotice(TranslateUI(Text::CityMovedTitle),
                       formatStr(TranslateUI(Text::CityMovedTo), push.cityname(), getXYFromTroopNodeId(push.nodeid())));
}

/// Whether the player's own city has moved now.
template <class Push>
bool movesOwnCity(const Push& push, bool isOnline) {
    // True means that the city has just been moved and must be paid for. False covers three cases:
    // the city is another lord's, the push is from before the login, or moveTo found no such node.
    const auto isMeant = [&push](const City& city) { return city.getId() == push.cityid(); };
    City* city = findFirst(DataModel::sharedInstance()->getCityArray(), isMeant);
    if (city == nullptr) {
        tellOfNeighbour(push);
        return false;
    }
    // The login has told where it stands, and what is left of the player's treasures.
    if (!isOnline) return false;
    // When the message is silent about protection, the city keeps the end time it had.
    return moveTo(*city, push.nodeid(),
                  push.has_moveprotecttime() ? push.moveprotecttime() : city->getMoveProtectEndTime());
}

/// It may be winter there: his city and his land are ready before he comes home.
void readHomeAhead() {
    // Without a town hall there is no level to pick the picture by, and nothing is read.
    const Building* hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    if (hall == nullptr) return;
    pictures().readAhead(getBackgroundFile(inSeason(getStageOf("AdrMain/inner_bg_left", hall->getLevel()))));
    pictures().readAhead(getBackgroundFile(inSeason("AdrMain/outer_map_left")));
}

// Payment stands behind the check, so a move that was refused, or counted by the login, costs
// nothing here. The pictures are asked for before the moment is shown, to use the time it takes.
void respMoveCity(const moveCity& push, bool isOnline) {
    if (!movesOwnCity(push, isOnline)) return;
    payForChosenPlace(push.paytype());
    readHomeAhead();
    post("event_refresh_property");
    showMoment({.text = TranslateUI(Text::YourCityMovedTitle),
                .sound = &AudioMgr::musicTroopReady,
                .place = MovingCity::create({.house = static_cast<int>(getMyHouse()),
                                             .level = CityHelper::getHallLevel(),
                                             .land = getLandIdOfMyCity()})});
}

void respMoveCityRandom(const moveCityByRandom& push, bool isOnline) {
    if (!movesOwnCity(push, isOnline)) return;
    payForRandomPlace();
    post("event_refresh_property");
    // The toast shows x and y taken out of the node id, not the id itself.
    const NodePlace place = resolve(push.nodeid());
    showToast(formatStr(TranslateUI(Text::YourCityMovedTo), place.x, place.y));
}

/// The player hears why his city can't move, in the words of the refusal itself.
template <class Push>
auto onMove(void (*apply)(const Push&, bool isOnline)) {
    // The wrapped handler is built once and kept in the lambda, which looks at the status before
    // handing the envelope on.
    const auto run = [carryOut = onSuccess(apply, {"cityId", "nodeId"})](const args& envelope) {
        const Push& push = getMessage<Push>(envelope);
        const bool isRefused = push.has_operatestatus() && push.operatestatus() != iSUCCESS;
        const std::string reason = isRefused ? getDialogInfoByStatusCode(push.operatestatus()) : "";
        // A refusal for which no text is found goes to carryOut as well, so onSuccess has the last
        // word on it.
        reason.empty() ? carryOut(envelope) : showWarning(reason);
    };
    return ObserverOf<Push, std::remove_const_t<decltype(run)>>{run};
}

}  // namespace

// Order matters here. The troops are compared with the city's old node, so they must follow before
// setNodeId; afterwards none of them would match. If the city moves from 100 to 300, a troop at
// 100 goes along and one at 205 stays. The event comes last, when city, troops and ground agree.
bool moveTo(City& city, int nodeId, int64_t protectedUntil) {
    if (!isPlace(nodeId)) {
        LOG_WARN("There is no node %d", nodeId);
        return false;
    }
    const auto follow = [&city, nodeId](Troop* troop) {
        // The injured troop may be missing, hence the null check. Troops that are away from the
        // city keep their node.
        if (troop == nullptr || troop->getNodeId() != city.getNodeId()) return;
        troop->setNodeId(nodeId);
        // Those who fought for the old place are out of the battle.
        if (troop->getStatus() != TroopStatus::Battling) return;
        troop->setStatus(troop->getInitStatus());
        refreshTroop(*troop);
    };
    for (const Ref<Troop>& troop : city.getTroopArray()) follow(troop.get());
    // The injured are kept apart from the city's troops and have to be moved on their own.
    follow(DataModel::sharedInstance()->getTroopInjured());
    city.setNodeId(nodeId);
    city.setMoveProtectTime(protectedUntil);
    settleOn(nodeId);
    post("event_refresh_move_my_city", nodeId);
    return true;
}

void observeCityMoves(Responser* session) {
    observe(session, "event_move_city", onMove(&respMoveCity));
    observe(session, "event_move_city_random", onMove(&respMoveCityRandom));
}
