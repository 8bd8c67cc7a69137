#pragma once

#include "engine/scene/Layer.h"
#include "model/city/Building.h"

class GainLines;
class MenuItem;
class PriceRow;
struct ResearchCost;
struct TechGain;

/// The dialog that researches a technology: what the next level brings, what it costs, and which queue would take it.
/// It stays open for the level after that, and closes by itself when there is none, or no seminary any more.
class TechUpgardeLayer final : public Layer {
public:
    /// Null for a technology that nobody can research.
    static Ref<TechUpgardeLayer> create(int techId, const Ref<Building>& seminary) {
        return make<TechUpgardeLayer>(techId, seminary);
    }
    bool init(int techId, const Ref<Building>& seminary);

private:
    void addTexts(Node* panel);
    void refreshTechUpgradeInfo();
    void showGain(const TechGain& now, const TechGain& next);
    void showPrices(const ResearchCost& cost);

    void callUpgrade();
    void reqUpgradeTech(bool byDiamonds);
    void respUpgradeTech(int status);

    void offerQueue();
    void clearTechCoolQueue(int status);

    int m_iTechId = 0;
    Ref<Building> m_pSeminary;
    Node* m_pPanel = nullptr;
    GainLines* m_pLevel = nullptr;
    /// What the next level brings.
    Node* m_pGain = nullptr;
    PriceRow* m_pPrices = nullptr;
    MenuItem* m_pResearch = nullptr;
};
