#pragma once

#include "model/shop/Reward.h"

/// Tells for a second what the player has gained: sendToToast({15000, 5}, {RsType::Coin, 200}). The second and the
/// third are left out where there is nothing of them.
void sendToToast(const Reward& first, const Reward& second = {}, const Reward& third = {});
/// The same for a whole list, up to four in each toast; a hero has one of his own.
void tellOfRewards(const Rewards& rewards);
