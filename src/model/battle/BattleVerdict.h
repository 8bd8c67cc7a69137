#pragma once

#include <string>

class battleEnd;

/// Who won a reported battle, as the server has decided it, and what became of those who lost.
struct BattleVerdict {
    BattleVerdict() = default;
    explicit BattleVerdict(const battleEnd& report);

    bool haveAttackersWon = false;
    /// Whether some of them are left: attackers who have fled, defenders who have paid.
    bool areLosersLeft = false;
    /// The winners have driven besiegers from a city of their own.
    bool isRelief = false;
    /// The winner's lord, empty where he has none.
    std::string winner;

    /// Who led defenders that serve no lord: the winners have caught him.
    std::string captive;

    /// In a sentence.
    std::string getReason() const;
};
