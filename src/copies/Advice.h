#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "model/heroes/Hero.h"

class CopyDataCfg;
class MenuItem;
class Node;
struct Challenger;

/// What the player can do for a hero to come farther in the copies.
struct Advice {
    enum Kind : uint8_t { Star, Skill, Level };

    Kind kind;
    Ref<Hero> hero;
    /// What he would learn.
    std::string skill = {};
    /// How the fight would go after one step of it.
    float odds = 0;

    /// As in "A star for Dagmar".
    std::string describe() const;
    /// A button of this size that opens the hero's page where it can be done. It opens in front of the screen.
    MenuItem* addButton(Node* panel, Point middle, Size size, Node* screen) const;

private:
    void follow(Node* screen) const;
};

/// All that can be done for the hero who leads these men, what helps most first.
std::vector<Advice> findAdvice(const Ref<Hero>& hero, const Challenger& men, const CopyDataCfg& gate);
