#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "model/heroes/Forge.h"

class MenuItem;
class TextPlate;

/// The two ways to a better piece: for coins or exploit on the left, for diamonds on the right. Each tells what an
/// attempt takes, what the player has of it, and how likely it succeeds, above the buttons that try it.
class ForgePrices final : public Node {
public:
    struct Attempt {
        std::string caption;
        /// Whether for diamonds.
        Callback<bool> call;
    };
    /// How much of the page's height it takes.
    static float getShare(size_t attempts);
    /// Centred at this height of the page, a fraction.
    static ForgePrices* addTo(Node* page, float height, const std::vector<Attempt>& attempts);
    bool init(Size page, const std::vector<Attempt>& attempts);

    void show(const AttemptPrices& prices);
    /// Names one of the further attempts anew.
    void setAttempt(size_t attempt, std::string_view caption);
    /// Pales the buttons while something else than money is missing.
    void setMissing(bool isMissing, std::string_view what = {});
    /// Whether he has enough; the player is told when he hasn't.
    bool checkPurse(bool byDiamonds);

private:
    AttemptPrices m_oPrices;
    /// What the first attempt is called; its price follows.
    std::string m_strOnce;
    TextPlate* m_pUsual = nullptr;
    TextPlate* m_pDiamonds = nullptr;
    std::vector<MenuItem*> m_vecButtons;
};
