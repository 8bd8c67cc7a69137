#pragma once

#include <optional>
#include <vector>

#include "replay/Dilemma.h"
#include "replay/LastStand.h"

/// With so many of the player's men for each foe it is over in a moment.
inline constexpr int64_t kForOne = 20;

/// In which round of a battle the player gives an order, and which one would be right.
class OrderPlan {
public:
    struct Occasion {
        BattleSide own;
        BattleSide winners;
        /// Nobody forgets it: there is something to do also where it is easy.
        bool isGreat;
        /// So there is for a castle or a village.
        bool isForPeople;
    };
    OrderPlan() = default;
    /// Where his foes are about to do something that he can answer, all meet at once, as they were reported.
    OrderPlan(std::vector<BattlePiece>& battle, std::vector<BattlePiece> reported, const Occasion& occasion,
              const StandsOut& standsOut);

    bool hasOrder() const { return m_bHasDrum || m_oDilemma; }
    /// His men wait for his order, or for the drum.
    bool isOrdered(size_t round) const { return round == m_iOrdered && hasOrder(); }
    /// Those who are injured get up, or sleep on, before the last clash.
    bool hasBeds(size_t round) const { return round == m_iBeds && hasOrder(); }
    /// What he is asked in a round.
    std::optional<Dilemma> findDilemma(size_t round) const { return isOrdered(round) ? m_oDilemma : std::nullopt; }

private:
    /// Before the last clash. Nothing where an ordinary fight is easy.
    void planVictory(std::vector<BattlePiece>& battle, std::vector<BattlePiece> reported, const Occasion& occasion,
                     const StandsOut& standsOut);
    /// Where he loses his men strike one great blow before that.
    void planLastCharge(const std::vector<BattlePiece>& battle, BattleSide own);

    std::optional<Dilemma> m_oDilemma;
    bool m_bHasDrum = false;
    size_t m_iOrdered = 0;
    size_t m_iBeds = 0;
};
