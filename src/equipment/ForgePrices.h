#pragma once

#include "engine/scene/Node.h"
#include "model/heroes/Forge.h"

class TextPlate;

/// What an attempt at a better piece takes, what the player has of it, and how likely it succeeds: for coins or exploit
/// on the left, for diamonds on the right.
class ForgePrices final : public Node {
public:
    /// Centred at this height of the page, a fraction.
    static ForgePrices* addTo(Node* page, float height);
    bool init(Size page);

    void show(const AttemptPrices& prices);
    /// Whether he has enough; the player is told when he hasn't.
    bool checkPurse(bool byDiamonds);

private:
    AttemptPrices m_oPrices;
    TextPlate* m_pUsual = nullptr;
    TextPlate* m_pDiamonds = nullptr;
};
