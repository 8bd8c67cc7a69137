/*
 * Stands between a wish to spend diamonds and the function that pays. checkDiamonds() compares the
 * price with what the player has and offers a recharge; the other two build on it. offerDiamonds()
 * asks first and checks after OK, while tryForDiamonds() checks first and then asks, unless that
 * question was silenced. Nothing is deducted here: that is left to the callback.
 */
#include "uikit/boxes/DiamondOffer.h"

#include <set>

#include "base/SessionSingleton.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DialogBoxLayer.h"

namespace {

/// What the player doesn't want to be asked about.
struct Unasked final : Object, SessionSingleton<Unasked> {
    // Kept by the words after the price, not by the price: silencing a question at 25 diamonds
    // silences it at 50 too.
    std::set<Text> questions;
};

}  // namespace

bool checkDiamonds(int64_t price, const Callback<>& returned) {
    const Role* role = getMyRole();
    // Having exactly the price is enough. An unknown role counts as having too little.
    if (role != nullptr && role->getMoney() >= price) return true;
    BMMessageBox::offerRecharge(returned);
    return false;
}

BMMessageBox* offerDiamonds(const DiamondOffer& offer, const Callback<>& pay) {
    // Holds copies of the offer and the callback, since it runs long after this function has
    // returned.
    const auto agreed = [offer, pay] {
        // No callback is passed for the return, so a recharge from here doesn't resume the
        // payment: the player has to ask again.
        if (!checkDiamonds(offer.price)) return;
        // Any difference counts, a lower price too: shown 25 and now 20, priceChanged runs instead
        // of pay.
        const bool isChanged = offer.priceNow && offer.priceNow() != offer.price;
        (isChanged ? offer.priceChanged : pay)();
    };
    BMMessageBox* box = BMMessageBox::show({.title = offer.title,
                                            .price = PriceText{.first = offer.reason,
                                                               .before = TranslateUI(Text::Spend),
                                                               .amount = offer.price,
                                                               .after = offer.after},
                                            .ok = {pay.owner(), agreed}});
    if (const Callback<> way = getWay(offer.instead); way && box != nullptr) box->addWay(describe(offer.instead), way);
    return box;
}

void tryForDiamonds(int64_t price, Text after, const Callback<>& pay, const Callback<>& returned) {
    if (!checkDiamonds(price, returned)) return;
    // The dialog's callback refers to this set itself, which is why the object that holds it is
    // named as that callback's owner.
    std::set<Text>& unasked = Unasked::createInstance()->questions;
    if (unasked.contains(after)) return void(pay());
    DialogBoxLayer::ask({.before = TranslateUI(Text::Spend), .amount = price, .after = TranslateUI(after)},
                        {pay.owner(), [pay] { pay(); }}, {Unasked::sharedInstance(), [&unasked, after](bool isSilent) {
                                                              // Both branches are cast to void because insert and
                                                              // erase return different types.
                                                              isSilent ? void(unasked.insert(after))
                                                                       : void(unasked.erase(after));
                                                          }});
}
