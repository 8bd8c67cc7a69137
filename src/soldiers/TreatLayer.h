#pragma once

#include "engine/scene/Layer.h"
#include "model/city/Building.h"
#include "model/troops/Team.h"

class CountPicker;
class TreatPrices;
class Ward;

/// The page that treats some or all of one kind of injured soldiers.
class TreatLayer final : public Layer {
public:
    static Ref<TreatLayer> create(const Ref<Building>& infirmary, const Ref<Team>& injured) {
        return make<TreatLayer>(infirmary, injured);
    }
    bool init(const Ref<Building>& infirmary, const Ref<Team>& injured);

private:
    void refresh();
    void addCount(int64_t count);
    void callSlide(int64_t count);
    void reqTreat(bool byDiamonds);
    void respTreat(int status);

    Ref<Building> m_pInfirmary;
    Ref<Team> m_pInjured;
    Ward* m_pWard = nullptr;
    CountPicker* m_pCount = nullptr;
    /// So many there were to choose from.
    int m_iMost = 0;
    TreatPrices* m_pPrices = nullptr;
    /// The answer is awaited, or they get up.
    bool m_bHeals = false;
};
