#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/core/Callback.h"
#include "localdb/TextConfig.h"
#include "uikit/Detour.h"

class BMMessageBox;
enum class Text : int;

/// Whether the player has so many diamonds. If not, he is offered to recharge; the function runs when he returns.
bool checkDiamonds(int64_t price, const Callback<>& returned = {});

struct DiamondOffer {
    int64_t price;
    /// What follows "Spend 25 diamonds".
    std::string after;
    /// Why he is asked, in a line above the price.
    std::string reason = {};
    /// "Notice" when empty.
    std::string title = {};
    /// The price by now, where it can change while the player thinks. Then he doesn't pay: the second function runs.
    std::function<int64_t()> priceNow = {};
    Callback<> priceChanged = {};
    /// Where he gets what he lacks without diamonds.
    Detour instead = {};
};
/// Offers to pay in diamonds, for want of something else or to save time. The function runs when the player agrees and
/// has them.
///
///     offerDiamonds({.price = price, .after = TranslateUI(Text::ForForcedLevy), .reason =
///     TranslateUI(Text::NoFreeLeviesLeft)},
///                   {this, [this] { reqTax(true); }});
BMMessageBox* offerDiamonds(const DiamondOffer& offer, const Callback<>& pay);

/// The same for what may fail and be tried again: until he logs out, the player can choose not to be asked any more
/// about what follows "Spend 25 diamonds". The second function runs when he returns from recharging.
void tryForDiamonds(int64_t price, Text after, const Callback<>& pay, const Callback<>& returned = {});
