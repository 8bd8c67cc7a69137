#pragma once

#include "engine/scene/Layer.h"
#include "model/city/Building.h"

class Label;
class TreatPrices;

/// The dialog that treats all injured soldiers at once.
class TreatAllLayer final : public Layer {
public:
    static Ref<TreatAllLayer> create(const Ref<Building>& infirmary) { return make<TreatAllLayer>(infirmary); }
    bool init(const Ref<Building>& infirmary);

private:
    void refresh();
    /// As many cards as there are kinds, below the count.
    void showKinds(const Troop& injured);
    void reqTreatAll(bool byDiamonds);
    void respTreatAll(int status);

    Ref<Building> m_pInfirmary;
    Node* m_pPanel = nullptr;
    Node* m_pKinds = nullptr;
    Label* m_pCount = nullptr;
    TreatPrices* m_pPrices = nullptr;
};
