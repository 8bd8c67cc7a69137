#pragma once

#include <string_view>

#include "model/ModelTypes.h"
#include "model/shop/Reward.h"

class MenuItem;

/// Of the price on such a button.
inline constexpr int kButtonPriceTag = 998'803;
/// Writes on a button what it does and, behind it, what that costs. The price is red where the player has less; without
/// one only the words stand there.
void setPricedCaption(MenuItem* button, std::string_view text, RsType resource, int64_t price, bool isEnough = true);
/// The same for a price of several resources; what costs nothing isn't named.
void setPricedCaption(MenuItem* button, std::string_view text, const Rewards& prices);
/// The same for what is no resource of the player: the funds of his alliance, or what he has done for it.
void setPricedCaption(MenuItem* button, std::string_view text, std::string_view icon, int64_t price,
                      bool isEnough = true);
