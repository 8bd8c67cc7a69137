#pragma once

#include <cstdint>
#include <optional>

/// What the player's foes are about to do before a clash, as anybody can see.
enum class Threat : uint8_t { Charge, Volley, Catapults };

/// What he has his men do.
enum class Command : uint8_t { Shields, Spears, Forward };

/// Of the commands one answers what his foes do.
struct Dilemma {
    Threat threat;
    Command right;
    /// Who does it.
    int soldierType;
};

/// Who bears a shield and a spear can do all of it.
bool hasSpear(int soldierType);

/// What soldiers of this kind are about to do. Nothing for those who only run at their foe.
std::optional<Dilemma> findMenace(int soldierType);
