#pragma once

#include <optional>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"
#include "model/ModelTypes.h"
#include "model/troops/Infirmary.h"

class MenuItem;
class ResTagLayer;

/// The two ways to pay for a treatment, side by side: what the player owns of each, and below a button with its price.
class TreatPrices final : public Node {
public:
    /// Hears whether diamonds pay, when the player has enough.
    using Pay = Callback<bool>;
    /// The height is that of the buttons on the panel, as a fraction.
    static TreatPrices* addTo(Node* panel, float height, const Pay& pay);
    bool init(Size size, float height, const Pay& pay);

    /// Without a price nobody is treated; one of 0 is no hindrance.
    void show(int count, const std::optional<TreatPrice>& price);

private:
    struct Way {
        RsType type;
        ResTagLayer* owned;
        MenuItem* button;

        void show(std::string_view caption, int64_t needed, int64_t held) const;
    };
    Way addWay(RsType type, float height, void (TreatPrices::*call)());
    void callCoins();
    void callDiamonds();

    Way m_oCoins{};
    Way m_oDiamonds{};
    /// In the place of the diamonds where nothing has to be paid.
    Node* m_pFree = nullptr;
    TreatPrice m_oPrice;
    Pay m_oPay;
};
