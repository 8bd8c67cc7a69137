#pragma once

#include <cstdint>

#include "base/Lifetime.h"
#include "engine/core/Callback.h"
#include "model/heroes/Hero.h"

class BaseTraining;

/// How far a hero is: his level, and the experience that he has gathered in it.
struct HeroProgress {
    int level;
    int experience;
    friend bool operator==(const HeroProgress&, const HeroProgress&) = default;
};
/// Where he is with more experience. He can't outgrow his lord: his level fills up, and the rest is lost.
HeroProgress learn(HeroProgress hero, int64_t experience, int lordLevel);

// Quick trainings. A higher lord pays more, and his hero learns more.

inline constexpr int kMostQuickTrainings = 12;
struct QuickTrainingPrice {
    int exploit;
    /// In place of it.
    int diamonds;
};
QuickTrainingPrice getQuickTrainingPrice(int lordLevel);
int getQuickExperience(int lordLevel);
/// What it costs, in diamonds, to have all of them back after so many such purchases on one day.
int getRefillPrice(int bought);

/// So many of them help a hero, and can be had for the player's medals now.
int countUsefulTrainings(const Hero& hero);
/// Whether these bring him a new level.
bool canGainLevel(const Hero& hero);
/// Whether his training calls the player: it has ended, or his medals are worth a new level. A young lord is led to it.
bool callsToTraining(const Hero& hero);

/// What a hero learns in so many minutes of a timed training.
int getTrainingExperience(int lordLevel, int minutes);

// What the player has his heroes taught.

void trainHero(const Ref<Hero>& hero, const BaseTraining& option, const Callback<int>& answered);
/// The function hears what the hero has learnt, too.
void endHeroTraining(const Ref<Hero>& hero, const Callback<int, int>& answered);
/// The status of a quick training when none is left.
inline constexpr int kNoQuickTrainingLeft = 11001;
void trainHeroQuickly(const Ref<Hero>& hero, bool byDiamonds, const Callback<int>& answered);
/// Buys all quick trainings back, at this price.
void buyQuickTrainings(int price, const Callback<int>& answered);

struct HeroLessons {
    /// The player pays quick trainings with diamonds without being asked.
    inline static bool& sm_bPaysUnasked = ofSession(false);
};
