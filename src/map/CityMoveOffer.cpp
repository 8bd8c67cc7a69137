#include "map/CityMoveOffer.h"

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/CityMove.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/CityMoveCheck.h"
#include "uikit/boxes/DiamondOffer.h"

namespace {

void choosePayment(int nodeId, const Callback<>& asked) {
    const auto move = [nodeId, asked](bool inDiamonds) {
        reqMoveCity(nodeId, inDiamonds);
        asked();
    };
    if (Backpack::sharedInstance()->getPropertyCount(kMoveCard) > 0) {
        BMMessageBox::show({.text = TranslateUI(Text::AskUseMoveCard), .ok = {asked.owner(), [move] { move(false); }}});
    } else if (getMyRole()->getMoney() >= kMovePrice) {
        offerDiamonds(
            {.price = kMovePrice, .after = TranslateUI(Text::ToBringCityHere), .reason = TranslateUI(Text::NoMoveCard)},
            {asked.owner(), [move] { move(true); }});
    } else {
        BMMessageBox::offerRecharge({}, TranslateUI(Text::NeitherMoveCardNorDiamonds));
    }
}

}  // namespace

void offerCityMove(int nodeId, const Callback<>& asked) {
    if (!checkCityMove(nodeId)) return;
    leaveTroops({asked.owner(), [=] { choosePayment(nodeId, asked); }});
}
