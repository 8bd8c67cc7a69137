#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "localdb/TextConfig.h"

/// What the player's foes are about to do before a clash.
enum class Menace : uint8_t { Charge, Volley, Weariness, Shields, Crowd, Handful };

/// What he has his men do.
enum class Command : uint8_t { Shields, Spears, Shoot, Wait, Charge };

/// How long the player's foes have fought: they are out of breath after a round, and out of arrows in the last one.
enum class Vigour : uint8_t { Fresh, Weary, Spent };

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
    Vigour vigour = Vigour::Fresh;
    int64_t ownMen = 0;
    int64_t foesMen = 0;
};

/// Every question that fits. None where no command would.
std::vector<Dilemma> findDilemmas(const Situation& situation);

/// What the foes' cry is called.
Text tellMenace(Menace menace, int foesType);

/// One that he hasn't been asked in his last battle, and if possible with another answer than last time.
std::optional<Dilemma> chooseDilemma(const Situation& situation);
/// He is asked it, or nothing in this battle.
void noteDilemma(const std::optional<Dilemma>& dilemma, int foesType);

/// Every second battle brings a question, and the others the drum.
bool isDrumsTurn();
void passTurn();
