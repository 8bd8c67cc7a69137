#pragma once

#include <string>
#include <vector>

#include "model/heroes/Hero.h"
#include "model/troops/Recruits.h"
#include "model/troops/TroopCounts.h"
#include "uikit/moments/Moment.h"

class Troop;

// Soldiers whom nobody leads hold the gate, until they follow a hero.

/// Each soldier at home belongs to a hero: so it is with a young lord. A grown one has thousands, and forms his troops
/// himself.
bool areAllLed();
/// The class of most of them.
int getMainClass(const SoldierCounts& soldiers);
/// So many of the player's march on the road from his castle, as large as the window.
std::string getMarchScene(const SoldierCounts& soldiers);
/// They march past the player, on foot or on horses, in a great moment about whoever leads them.
void showMarchPast(Moment moment, const SoldierCounts& soldiers);
/// Who can lead all of these now, the strongest first, and those who lead a troop before others: they fight next. Only
/// a young lord's riders are for whoever is good at it, and before others for a hero without soldiers.
std::vector<Ref<Hero>> findLeaders(const SoldierCounts& newcomers);
/// The troop that he leads. Where he leads none, one at home that nobody leads is his; null without any.
Ref<Troop> getTroopOf(const Hero& hero);
/// They join his troop as far as he can lead them, or are his first one. The player hears of it, unless he has been
/// told before that they will. Gives back who they are.
SoldierCounts follow(const Ref<Hero>& hero, const SoldierCounts& newcomers, bool isTold = false,
                     const Callback<int>& answered = {});
/// A hero of this variant has been hired. Soldiers without a hero may have waited for him, if he is the only one who is
/// free.
void giveWaitingTroop(int variant);
/// As long as some are on their way to a hero, others are better counted later.
bool isAnybodyJoining();
