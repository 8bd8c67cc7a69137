#pragma once

#include <array>
#include <string>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "model/heroes/Forge.h"

class MenuItem;

/// The two ways to a better piece: for coins or exploit, and for diamonds. Each tells how likely an attempt succeeds
/// and what the player has to pay it with, beside the button that tries it.
class ForgePrices final : public Node {
public:
    /// Whether for diamonds.
    using Attempt = Callback<bool>;
    static float getNeededHeight();
    /// As wide as the board, from this height of it on.
    static ForgePrices* addTo(Node* board, float foot, std::string_view caption, const Attempt& attempt);
    bool init(float width, std::string_view caption, const Attempt& attempt);

    void show(const AttemptPrices& prices);
    /// One way alone, above, where the other one has a page of its own.
    void showOnly(bool byDiamonds);
    /// Whether he has enough; the player is told when he hasn't.
    bool checkPurse(bool byDiamonds);
    /// Runs when the player agrees to pay in diamonds, and at once where he doesn't.
    void pay(bool byDiamonds, const Callback<>& attempt);
    /// Pales the buttons while something else than money is missing.
    void setMissing(bool isMissing);

private:
    struct Way {
        Node* facts = nullptr;
        MenuItem* button = nullptr;
    };
    void showWay(const Way& way, const AttemptPrice& price);

    AttemptPrices m_oPrices;
    std::string m_strCaption;
    Way m_oUsual;
    Way m_oDiamonds;
};

/// How likely an attempt succeeds.
Ref<Node> createChance(const AttemptPrice& price);
/// Two smaller buttons side by side for the same two ways, in the middle of a panel's height.
std::array<MenuItem*, 2> uiAddForgeButtons(Node* panel, float y, const ForgePrices::Attempt& attempt);
