/*
 * Leads the player through moving his city to another node. If his troops stand in the way, he is
 * offered to call them home, and the move itself has to be asked for again later. Otherwise the
 * move is checked, and he confirms a payment by card or by diamonds before the request goes out.
 */
#include "map/CityMoveOffer.h"

#include <functional>
#include <vector>

#include "base/Format.h"
#include "base/NodeId.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityMove.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "net/Request.h"
#include "session/Responser.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/CityMoveCheck.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/Sending.h"

namespace {

bool hasCard() {
    return Backpack::sharedInstance()->getPropertyCount(kMoveCard) > 0;
}

// A card is used before diamonds are offered, and with neither the player is led to recharge. In
// that last case, or if he declines, asked is not called.
void choosePayment(int nodeId, const Callback<>& asked) {
    // asked runs as soon as the request has been sent; it doesn't wait for the server and says
    // nothing of success.
    const auto move = [nodeId, asked](bool inDiamonds) {
        reqMoveCity(nodeId, inDiamonds);
        asked();
    };
    // Empty unless the check of the troops fails; then a line is put first that tells what becomes
    // of those outside.
    const std::string outside =
        checkTroopAtMoveCity(*getMyCity()) ? "" : TranslateUI(Text::TroopsCarryOnAfterMove) + "\n";
    const bool isFar = !isSameLandNodeID(getNodeIdOfMyCity(), nodeId);
    const std::string why = isFar ? TranslateUI(Text::CityKeepsAll) + "\n" : std::string();
    if (hasCard()) {
        BMMessageBox::show({.title = TranslateUI(Text::MoveCity),
                            .emblem = "emblem/tower.png",
                            .text = outside + why + TranslateUI(Text::AskUseMoveCard),
                            .ok = {asked.owner(), [move] { move(false); }}});
    } else if (getMyRole()->getMoney() >= kMovePrice) {
        offerDiamonds({.price = kMovePrice,
                       .after = TranslateUI(Text::ToBringCityHere),
                       .reason = outside + TranslateUI(isFar ? Text::CityKeepsAll : Text::NoMoveCard),
                       .title = TranslateUI(Text::MoveCity)},
                      {asked.owner(), [move] { move(true); }});
    } else {
        BMMessageBox::offerRecharge({}, TranslateUI(Text::NeitherMoveCardNorDiamonds));
    }
}

/// Those who stand somewhere, and those who are still on their way there.
std::vector<std::function<void()>> listRecalls() {
    // Each entry is a call still to be made, so the same list tells whether anybody can be
    // recalled and later does it.
    std::vector<std::function<void()>> recalls;
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
        if (troop->getType() != TroopType::Formed) continue;
        // A troop that rests away from home is recalled by its own id, one on its way by the id of
        // its march. Whoever is already going home or is fighting gets no entry.
        const Marching* march = MarchHelper::getMarchingByTroopId(troop->getId());
        if (isAtRest(*troop) && !TroopHelper::isTroopAtHome(*troop))
            recalls.emplace_back([id = troop->getId()] { Responser::sharedInstance()->reqGarrisonManager(id, {}); });
        if (march != nullptr && !march->getIsGoingHome() && !march->getIsBattling())
            recalls.emplace_back([id = march->getId()] {
                request(DataModel::sharedInstance(), "actionWithdraw", {getMyRoleId(), id});
            });
    }
    return recalls;
}

void offerToCallHome() {
    const auto recalls = listRecalls();
    // Troops are missing, yet none can be recalled, so all that is left is to tell when the last
    // one returns.
    if (recalls.empty()) return showWarning(findLastReturn().describe());
    const std::string price = hasCard() ? TranslateUI(Text::CityMovesWithCard)
                                        : formatStr(TranslateUI(Text::CityMovesForDiamonds), kMovePrice);
    BMMessageBox::show({.title = TranslateUI(Text::MoveCity),
                        .emblem = "emblem/tower.png",
                        .text = TranslateUI(Text::TroopsMustBeHomeToMove) + "\n" + price,
                        .button = TranslateUI(Text::CallThemHome),
                        .ok = {getMyCity(), [recalls] {
                                   // The list is copied into the box and holds whoever could be
                                   // recalled when it opened; the troops are not looked through
                                   // again.
                                   for (const auto& recall : recalls) recall();
                               }}});
}

}  // namespace

void offerCityMove(int nodeId, const Callback<>& asked) {
    // This obstacle is taken out first because the player can remove it himself. Anything else is
    // left to checkCityMove, and unless that agrees no payment is offered.
    if (findMoveObstacle(nodeId) == Text::TroopsMustBeHomeToMove) return offerToCallHome();
    if (checkCityMove(nodeId)) choosePayment(nodeId, asked);
}
