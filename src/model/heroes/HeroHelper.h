#pragma once

#include <cstdint>

class Hero;
class HeroTraining;

/// Questions about the player's heroes.
class HeroHelper {
public:
    static Hero* getHeroById(int64_t heroId);
    static HeroTraining* getTrainingById(int64_t slotId);
    /// He has learnt what his training had to teach, and only waits until somebody looks.
    static bool hasEndedTraining(const Hero& hero);
    static void removeTrainingById(int64_t slotId);
    /// Somebody has come or gone: counts them anew, and tells the screens.
    static void heroesChanged();
};
