#pragma once

#include "engine/scene/Layer.h"
#include "model/city/Building.h"
#include "model/troops/Team.h"

class Label;
class OpenStage;
class TreatPrices;

/// The dialog that treats all injured soldiers at once.
class TreatAllLayer final : public Layer {
public:
    static Ref<TreatAllLayer> create(const Ref<Building>& infirmary) { return make<TreatAllLayer>(infirmary); }
    bool init(const Ref<Building>& infirmary);

private:
    void refresh();
    /// One for each kind, side by side.
    void showBeds(const std::vector<Ref<Team>>& teams);
    void reqTreatAll(bool byDiamonds);
    void respTreatAll(int status);

    Ref<Building> m_pInfirmary;
    OpenStage* m_pBeds = nullptr;
    Label* m_pCount = nullptr;
    TreatPrices* m_pPrices = nullptr;
};
