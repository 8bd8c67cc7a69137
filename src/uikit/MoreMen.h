#pragma once

#include "localdb/rows/Soldier.h"
#include "model/troops/Training.h"
#include "uikit/Detour.h"

class MissionPrimaryCfg;

// More men for a fight.

/// Soldiers for a hero who are in the making; null without any.
Ref<Training> findRecruits();
/// To so many more soldiers, or as many of them as can be had now; nowhere when none can be trained now.
Detour trainMore(int count = 0);
/// To the infirmary while somebody is there who can be up again at once; nowhere else.
Detour healAll();
/// Those in the infirmary come first, then new ones; where too few can be had it leads to what they lack.
Detour gatherMen(int count = 0);
/// What a button says that leads there.
std::string nameHelp(const Detour& help);
/// When those who are trained there are ready; empty for all other help.
std::string tellTime(const Detour& help);
/// So many can get up without a way to the infirmary.
int countHealedAtOnce();
/// They do, and belong to their troops again.
void healAtOnce(const Callback<>& done);
/// To the infirmary where more are injured than could fight; nowhere else.
Detour healMost();
/// The player goes to train more men for his mission's battle: he is shown how until some have come.
void awaitMoreMen(int count = 0);
/// Whom the camp offers to whoever has been sent there for a number of men, once; else null.
Ref<Soldier> takeOrder();
/// So many of those whom he was told to train still lack.
int countAwaitedMen();
/// What he does before a mission's battle; nowhere where he is strong enough to fight it.
Detour findBeforeBattle(const MissionPrimaryCfg& mission);
