#pragma once

#include "replay/BattleField.h"

struct BattleVerdict;

/// In words. Rebels have no lord.
std::string tellWinner(const std::string& lord);

/// How many of a side have fallen in the whole battle.
struct FallenMen {
    std::string lord;
    Colours colours;
    int64_t count;
};

/// Unrolls over the field when a battle is over, and tells who has won, and why, and what it has cost
/// both: on blue when it is the player.
class EndRibbon final : public Node {
public:
    static Ref<EndRibbon> create(const BattleVerdict& verdict, bool isOwn, const OfBoth<FallenMen>& fallen,
                                 float roomForWords) {
        return make<EndRibbon>(verdict, isOwn, fallen, roomForWords);
    }
    bool init(const BattleVerdict& verdict, bool isOwn, const OfBoth<FallenMen>& fallen, float roomForWords);
};
