#pragma once

#include <optional>
#include <string>
#include <vector>

#include "replay/BattleField.h"

/// Another leader comes into the fight with all his men, whom nobody has seen fight before.
struct Arrival {
    BattleSide side;
    /// How many. Those who wait behind the others may be told apart.
    std::string men;
    int64_t count;
    /// Nobody knew of them.
    bool isAmbush = false;
};
std::optional<Arrival> findArrival(const std::vector<BattlePiece>& battle, size_t round, bool areTheyApart);

/// Whoever leads the last of the defenders leads all of them, unless somebody has to wake him.
void bringLeader(std::vector<BattlePiece>& battle);
/// At the player's own gate the strongest of his heroes who are at home leads all who defend it.
void leadGuards(std::vector<BattlePiece>& battle);

/// For those who only look on: nobody tells them of men who hide with such a leader until he comes.
void hideAmbushes(std::vector<BattlePiece>& battle);
