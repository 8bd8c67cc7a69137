#pragma once

class Hero;

/// A tab of the hero screen, which makes it by its name.
class HeroPage {
public:
    virtual ~HeroPage() = default;
    /// Null when the player has no hero.
    virtual void showHero(Hero* hero) = 0;
};
