#pragma once

#include <cstdint>

#include "base/Lifetime.h"
#include "base/SessionSingleton.h"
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

/// Has the player's heroes trained. The functions hear the answer's status.
class HeroTrainingMgr : public Object, public SessionSingleton<HeroTrainingMgr> {
public:
    void reqTraining(const Ref<Hero>& hero, const BaseTraining& option, const Callback<int>& answered);
    /// The function also hears what the hero has learnt.
    void reqTrainingEnd(const Ref<Hero>& hero, const Callback<int, int>& answered);
    void reqSpeedTrain(const Ref<Hero>& hero, bool byDiamonds, const Callback<int>& answered);
    /// Buys all quick trainings back, at this price. Without an answer the status is 0.
    void reqRefill(int price, const Callback<int>& answered);

    /// The player pays quick trainings with diamonds without being asked.
    inline static bool& sm_bPaysUnasked = ofSession(false);
};
