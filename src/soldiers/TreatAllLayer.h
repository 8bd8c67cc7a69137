#pragma once

#include "engine/scene/Layer.h"
#include "model/city/Building.h"

class Label;
class TreatPrices;
class Ward;

/// The page that treats all injured soldiers at once.
class TreatAllLayer final : public Layer {
public:
    static Ref<TreatAllLayer> create(const Ref<Building>& infirmary) { return make<TreatAllLayer>(infirmary); }
    bool init(const Ref<Building>& infirmary);

private:
    void refresh();
    void reqTreatAll(bool byDiamonds);
    void respTreatAll(int status);

    Ref<Building> m_pInfirmary;
    Ward* m_pWard = nullptr;
    Label* m_pCount = nullptr;
    int m_iCount = 0;
    TreatPrices* m_pPrices = nullptr;
    /// The answer is awaited, or they get up.
    bool m_bHeals = false;
};
