#pragma once

#include "replay/BattleField.h"

class Label;

/// Tells whose an army is, and how many they are.
class ArmySign final : public Node {
public:
    static Ref<ArmySign> create(const ItemPiece& team, Colours colours) { return make<ArmySign>(team, colours); }
    bool init(const ItemPiece& team, Colours colours);

    /// More and more of them are there.
    void countUp(float seconds);
    /// Those who fall in this round.
    void countOut();

private:
    /// Before the round, and after it.
    int m_iMen = 0;
    int m_iLeft = 0;
    Label* m_pCount = nullptr;
};
