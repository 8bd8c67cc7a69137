#pragma once

#include <optional>
#include <vector>

#include "replay/Dilemma.h"
#include "replay/LastStand.h"

/// With so many of the player's men for each foe it is over in a moment.
inline constexpr int64_t kForOne = 20;

/// In which rounds of a battle the player gives an order, and which one would be right.
class OrderPlan {
public:
    struct Occasion {
        BattleSide own;
        BattleSide winners;
        /// Nobody forgets it: there is something to do also where it is easy, and again when others come.
        bool isGreat;
        /// So there is for a castle or a village.
        bool isForPeople;
        /// The kind of catapults that his foes have brought along; 0 for none.
        int engines;
        /// So many of his men orders can save in the whole battle.
        int savable;
    };
    OrderPlan() = default;
    /// Where he gives an order all meet at once, as they were reported, or one kind of his foes after the other where
    /// each asks for an order of its own. An ordinary fight that is easy asks for none, and neither does one that he
    /// loses. He beats no drum that would save nobody.
    OrderPlan(std::vector<BattlePiece>& battle, std::vector<BattlePiece> reported, const Occasion& occasion,
              const StandsOut& standsOut);

    bool isOrdered(size_t round) const { return find(round) != nullptr; }
    /// What he is asked in a round; nothing where he beats the drum.
    std::optional<Dilemma> findDilemma(size_t round) const;
    bool isAbout(Threat threat) const;
    /// Each right order saves as many.
    int countSaved(size_t round) const { return isOrdered(round) ? countSavedByEach() : 0; }

private:
    struct Order {
        size_t round;
        std::optional<Dilemma> dilemma;
    };
    /// Null where he gives none.
    const Order* find(size_t round) const;
    int countSavedByEach() const;
    /// Another one is right each time.
    bool areUnlike() const;
    void dropIdleOnes();

    std::vector<Order> m_vecOrders;
    int m_iSavable = 0;
};
