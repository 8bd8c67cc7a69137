#pragma once

#include <vector>

#include "replay/BattleField.h"

class ProgressBar;

/// How strong the soldiers are that each side still has: a bar that both share, and that the weaker one loses.
class StrengthBar final : public Node {
public:
    static Ref<StrengthBar> create(const std::vector<BattlePiece>& battle, BattleSide own, float width) {
        return make<StrengthBar>(battle, own, width);
    }
    bool init(const std::vector<BattlePiece>& battle, BattleSide own, float width);

    /// After so many rounds.
    void show(size_t rounds);

private:
    /// The attackers' part of all strength.
    float getPercent(size_t rounds) const;
    Point getFront(float percent) const;

    // What each side has left, after each round.
    std::vector<int64_t> m_vecAttackers;
    std::vector<int64_t> m_vecDefenders;
    /// How many defenders an attacker is worth.
    float m_fWorth = 1;
    BattleSide m_eOwn = BattleSide::Attack;
    ProgressBar* m_pAttackers = nullptr;
    /// Where both meet. It goes towards whoever loses.
    Node* m_pFront = nullptr;
};
