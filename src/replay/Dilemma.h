#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "localdb/TextConfig.h"

/// What the player's foes are about to do before a clash.
enum class Menace : uint8_t { Charge, Volley, Weariness, Shields, Crowd, Handful };

/// What he has his men do.
enum class Command : uint8_t { Shields, Spears, Shoot, Wait, Charge };

/// Two commands, of which one answers what his foes do, as anybody can see.
struct Dilemma {
    Menace menace;
    Command right;
    Command wrong;
    /// Said afterwards, whatever he has ordered.
    Text why;

    bool operator==(const Dilemma&) const = default;
};

/// All that the player sees when he has to decide.
struct Situation {
    /// Of soldiers.
    int own;
    int foes;
    /// They have fought before, and are out of breath.
    bool areWeary = false;
    int64_t ownMen = 0;
    int64_t foesMen = 0;
};

/// Every question that fits. None where no command would.
std::vector<Dilemma> findDilemmas(const Situation& situation);

/// One that he hasn't been asked in his last battle, and if possible with another answer than last time.
std::optional<Dilemma> chooseDilemma(const Situation& situation);
/// He is asked it, or nothing in this battle.
void noteDilemma(const std::optional<Dilemma>& dilemma);

/// The first order of all is the drum's. Later it is beaten only where much is at stake, and not in one battle after
/// the other.
bool isDrumsTurn(bool isMuchAtStake);
void passTurn(bool hadDrum);
