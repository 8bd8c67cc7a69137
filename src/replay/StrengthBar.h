#pragma once

#include <array>
#include <vector>

#include "replay/BattleField.h"

class Label;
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
    Point getFront(float percent) const;
    void showLead(float percent);

    /// Of the attackers, after each round.
    std::vector<float> m_vecPercents;
    ProgressBar* m_pAttackers = nullptr;
    /// What it says of each side while that one is stronger.
    std::array<Label*, 2> m_arrLeads{};
    /// Where both meet. It goes towards whoever loses.
    Node* m_pFront = nullptr;
};
