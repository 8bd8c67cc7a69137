/*
 * Opens the diamond shop in the running root's popup layer and turns an offer's count of diamonds
 * into its price text.
 */
#include "uikit/Recharge.h"

#include <algorithm>

#include "base/Format.h"
#include "base/GameConfigs.h"
#include "localdb/RowTable.h"
#include "localdb/rows/GoodsCfg.h"
#include "uikit/Screens.h"

Node* openRecharge(const Callback<>& returned) {
    Node* popup = getPopupLayer();
    if (popup == nullptr) return nullptr;
    return openScreen("RechargeLayer", {.in = popup, .slide = ExitDirection::Down, .closed = returned});
}

std::string getOfferPrice(int diamonds) {
    const auto& offers = rowsOf<GoodsCfg>().getRows();
    // Only an exact count matches, and the first such row wins: asked for 450, an offer of 500
    // doesn't count.
    const auto offer = std::ranges::find_if(offers, [=](const auto& one) { return one->getCount() == diamonds; });
    if (offer == offers.end()) return "";
    const float price = (*offer)->getPrice();
    return GameConfigs::shareConfigs().isEnglish() ? formatStr("$%0.2f", price) : formatStr("%0.f元", price);
}
