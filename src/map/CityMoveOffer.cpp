#include "map/CityMoveOffer.h"

#include "localdb/TextConfig.h"
#include "model/DataModel.h"
#include "model/city/CityMove.h"
#include "model/shop/Backpack.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/CityMoveCheck.h"
#include "uikit/boxes/DiamondOffer.h"

namespace {

// Texts of the interface.
constexpr int kUseCard = 103032;
constexpr int kNoCard = 103033;
constexpr int kPay = 103034;
constexpr int kTooPoor = 103035;

void choosePayment(int nodeId, const Callback<>& asked) {
    const auto move = [nodeId, asked](bool inDiamonds) {
        reqMoveCity(nodeId, inDiamonds);
        asked();
    };
    if (Backpack::sharedInstance()->getPropertyCount(kMoveCard) > 0) {
        BMMessageBox::show({.text = TranslateUI(kUseCard), .ok = {asked.owner(), [move] { move(false); }}});
    } else if (getMyRole()->getMoney() >= kMovePrice) {
        offerDiamonds({.price = kMovePrice, .after = TranslateUI(kPay), .reason = TranslateUI(kNoCard)},
                      {asked.owner(), [move] { move(true); }});
    } else if (BMMessageBox* box = BMMessageBox::show({.text = TranslateUI(kTooPoor)})) {
        box->setOpenRecharge();
    }
}

}  // namespace

void offerCityMove(int nodeId, const Callback<>& asked) {
    if (!checkCityMove(nodeId)) return;
    leaveTroops({asked.owner(), [=] { choosePayment(nodeId, asked); }});
}
