#pragma once

#include "engine/core/Callback.h"
#include "model/activities/Gift.h"
#include "model/shop/Reward.h"

/// A gift for which the player has to reach something: today's liveness, a level, or friends whom he invited.
struct GiftOffer {
    /// As the server calls it.
    int id;
    int demand;
    GiftStatus status;
    Rewards rewards;
};
/// Those of the pages Liveness, Level and Invitations; other pages have none.
std::vector<GiftOffer> getGiftOffers(GiftKind page, const Gift& progress);

/// The rewards are the player's when the function hears of it.
void claimGift(GiftKind page, int id, const Rewards& rewards, const Callback<int>& answered);
