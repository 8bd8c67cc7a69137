#include "uikit/boxes/DiamondOffer.h"

#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/boxes/BMMessageBox.h"

bool checkDiamonds(int64_t price, const Callback<>& returned) {
    const Role* role = getMyRole();
    if (role != nullptr && role->getMoney() >= price) return true;
    BMMessageBox::offerRecharge(returned);
    return false;
}

BMMessageBox* offerDiamonds(const DiamondOffer& offer, const Callback<>& pay) {
    const auto agreed = [offer, pay] {
        if (!checkDiamonds(offer.price)) return;
        const bool isChanged = offer.priceNow && offer.priceNow() != offer.price;
        (isChanged ? offer.priceChanged : pay)();
    };
    return BMMessageBox::show({.title = offer.title,
                               .price = PriceText{.first = offer.reason,
                                                  .before = TranslateUI(Text::Spend),
                                                  .amount = offer.price,
                                                  .after = offer.after},
                               .ok = {pay.owner(), agreed}});
}
