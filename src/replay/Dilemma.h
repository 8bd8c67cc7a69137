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

/// Of such soldiers, who meet those foes. Nothing where neither command would answer them.
std::optional<Dilemma> findDilemma(int own, int foes);
/// The player wasn't asked the same in his last battle.
bool isNew(const Dilemma& dilemma);
/// He is asked it, or nothing in this battle.
void noteDilemma(const std::optional<Dilemma>& dilemma);

/// The first order of all is the drum's. Later it is beaten only where much is at stake, and not in one battle after
/// the other.
bool isDrumsTurn(bool isMuchAtStake);
void passTurn(bool hadDrum);
