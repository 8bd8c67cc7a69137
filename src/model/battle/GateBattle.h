#pragma once

#include <array>
#include <optional>
#include <string>
#include <utility>
#include <vector>

class CopyDataCfg;
class battleEnd;

/// Who fights for a gate, and with whom.
struct Challenger {
    struct Leader {
        /// The variant.
        int newId = 0;
        int level = 0;
        float growth = 0;
        /// Each with its level; id 0 is an empty slot.
        std::array<std::pair<int, int>, 3> skills{};
    };

    std::string name;
    int house = 0;
    /// Those in force, also his alliance's, each with its level.
    std::vector<std::pair<int, int>> techs;
    /// What he wears doesn't count.
    std::optional<Leader> leader;
    /// Kinds of soldiers, and how many.
    std::vector<std::pair<int, int>> teams;
};

/// The battle for a gate, as a report would tell of it before it is fought. Teams are numbered in their order.
battleEnd makeGateBattle(const Challenger& challenger, const CopyDataCfg& gate);
/// Writes into it who has won. Nobody flees from a gate.
void decideGateBattle(battleEnd& battle, bool hasWon);
