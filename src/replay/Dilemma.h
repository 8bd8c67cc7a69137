#pragma once

#include <cstdint>
#include <optional>

#include "localdb/TextConfig.h"

/// What the player's foes are about to do before a clash, as anybody can see.
enum class Threat : uint8_t { Charge, Volley };

/// What he has his men do.
enum class Command : uint8_t { Shields, Spears };

/// Of the two commands one answers what his foes do.
struct Dilemma {
    Threat threat;
    Command right;
    /// Said afterwards, whatever he has ordered.
    Text why;

    bool operator==(const Dilemma&) const = default;
};

/// Who bears a shield and a spear can do both.
bool hasSpear(int soldierType);
/// Whether anybody sees at once what they are about to do.
bool isMenacing(int soldierType);

/// What such foes are about to do. Nothing where neither command would answer them.
std::optional<Dilemma> findMenace(int foes);
/// The same before soldiers who may be able to do neither.
std::optional<Dilemma> findDilemma(int own, int foes);
/// The same order isn't right three times running; and in a battle like others it wasn't in the last one.
bool isNew(const Dilemma& dilemma, bool isGreat);
/// The player is asked it, or nothing in this battle.
void noteDilemma(const std::optional<Dilemma>& dilemma);

/// The first order of all is the drum's. Later it is beaten in one of three battles at most, where he isn't asked.
bool isDrumsTurn(bool isAsked);
void passTurn(bool hadDrum);
