#pragma once

#include "model/city/Tavern.h"

/// One of the heroes that the tavern offers.
struct TavernOffer {
    /// The hero's variant.
    int heroId = 0;
    float growth = 0;
    bool isRecruited = false;
    friend bool operator==(const TavernOffer& one, const TavernOffer& other) = default;
};

inline constexpr int kTavernOffers = 3;

TavernOffer getOffer(const Tavern& tavern, int index);
void setOffer(Tavern& tavern, int index, const TavernOffer& offer);
