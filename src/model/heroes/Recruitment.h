#pragma once

#include "engine/core/Callback.h"

class BaseHeroEx;
class drunkery;
struct TavernOffer;

/// What a hero of the tavern costs: coins, or diamonds in their place. No coins when he only takes diamonds.
struct RecruitPrice {
    int coins;
    int diamonds;
};
RecruitPrice getRecruitPrice(const BaseHeroEx& hero);
/// Diamonds can stand in for coins.
bool canPay(const RecruitPrice& price);
/// Whether he still sits there, and the player can pay for him.
bool isAffordable(const TavernOffer& offer);
/// So many of them together can be had for the player's coins.
int countAffordableGuests();

/// What it costs to have other heroes come, in diamonds, when no free refresh is left.
inline constexpr int kTavernRefreshPrice = 5;

/// They sit in the tavern from now on. Some come unasked.
void seatGuests(const drunkery& guests);
void refreshTavern(bool byDiamonds, const Callback<int>& answered);
/// Recruits one of the heroes that the tavern offers. They count from 0.
void recruitHero(int offer, bool byDiamonds, const Callback<int>& answered);
