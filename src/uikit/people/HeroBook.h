#pragma once

#include <cstdint>

class Hero;

/// The page of all heroes, for whoever leads the player to one of them.
class HeroBook {
public:
    enum Tab : uint8_t { Information, Equipment, Stars };

    virtual ~HeroBook() = default;
    virtual void showHero(Hero& hero, Tab tab) = 0;
};
