#pragma once

#include <vector>

#include "replay/BattleField.h"

class Label;
class ProgressBar;

/// How strong both sides are: a bar that they share. It begins as in the forecast, and follows both sides' numbers: as
/// soldiers fall, their side of it shrinks.
class StrengthBar final : public Node {
public:
    /// After so many rounds a side has won, or seems to: nobody knows who comes then.
    struct End {
        size_t rounds;
        BattleSide winners;
    };
    static Ref<StrengthBar> create(const std::vector<BattlePiece>& battle, const std::vector<End>& ends, BattleSide own,
                                   float width) {
        return make<StrengthBar>(battle, ends, own, width);
    }
    bool init(const std::vector<BattlePiece>& battle, const std::vector<End>& ends, BattleSide own, float width);

    /// So many of a side have fallen before the round's blow.
    void lose(BattleSide side, int men);
    /// Others fall from now on than it was told.
    void foresee(const std::vector<BattlePiece>& battle);
    /// After so many rounds.
    void show(size_t rounds);
    /// The last ones hold out, or are about to run: as many as are left.
    void showAlmost(size_t rounds);
    /// As if nobody were left on the other side.
    void showWon(BattleSide winners);
    /// For a moment one side gains ground.
    void jerk(BattleSide side);

private:
    /// Up to an end.
    struct Stage {
        End end;
        /// Of the losers, who come only after it.
        int64_t hidden;
        /// How many times as much one of the winners' men counts as one of the others.
        float worth;
    };
    Stage planStage(size_t start, End end, bool isLast) const;
    void count(size_t rounds);
    /// The attackers' part of the bar.
    float getPercent() const;
    /// The same while nobody has won yet.
    float getPercentBefore(const Stage& stage) const;
    Point getFront(float percent) const;
    /// Into the longer part, where the front doesn't cover it.
    void placeCaption(float percent);
    void moveTo(float percent);

    /// What each side has left, after each round.
    OfBoth<std::vector<int64_t>> m_arrLeft;
    /// The same now.
    OfBoth<int64_t> m_arrNow{};
    std::vector<Stage> m_vecStages;
    size_t m_iRounds = 0;
    ProgressBar* m_pAttackers = nullptr;
    Label* m_pCaption = nullptr;
    /// Where both meet. It goes towards whoever loses.
    Node* m_pFront = nullptr;
};
