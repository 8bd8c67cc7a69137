#pragma once

#include <cstdint>
#include <optional>

#include "localdb/TextConfig.h"

/// What the player's foes are about to do before a clash, as anybody can see.
enum class Threat : uint8_t { Charge, Volley, Catapults };

/// What he has his men do.
enum class Command : uint8_t { Shields, Spears, Forward };

/// Of the commands one answers what his foes do.
struct Dilemma {
    Threat threat;
    Command right;
    /// Said afterwards, whatever he has ordered.
    Text why;

    bool operator==(const Dilemma&) const = default;
};

/// Who bears a shield and a spear can do all of it.
bool hasSpear(int soldierType);
/// Whether anybody sees at once what they are about to do.
bool isMenacing(int soldierType);

/// What such foes are about to do: whoever neither rides nor shoots loads a catapult. Nothing where no command would
/// answer them.
std::optional<Dilemma> findMenace(int foes);
/// The same before soldiers who may not be able to answer it.
std::optional<Dilemma> findDilemma(int own, int foes);
/// Whether the last battle didn't ask for the same order.
bool isNew(const Dilemma& dilemma);
/// Whether the next battle asks for an order: wherever it is a new one. Everywhere else he beats the drum. It is
/// remembered.
bool takeTurn(const std::optional<Dilemma>& dilemma);
