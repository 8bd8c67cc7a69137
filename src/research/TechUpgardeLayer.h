#pragma once

#include "engine/scene/Layer.h"
#include "model/city/Building.h"
#include "research/ResearchFlow.h"
#include "uikit/Missing.h"

class CrewSign;
class MenuItem;
class PriceRow;
struct ResearchCost;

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
    void addTexts();
    void refreshTechUpgradeInfo();
    void showGain(int level);
    /// Beside one another in the middle, at a height of the gain's.
    void addLine(const std::vector<Ref<Node>>& parts, float height);
    void showPrices(const ResearchCost& cost);
    Missing findMissing(const ResearchCost& cost, int level) const;

    int m_iTechId = 0;
    Ref<Building> m_pSeminary;
    Ref<ResearchFlow> m_pFlow;
    Node* m_pPanel = nullptr;
    /// What the next level is and brings.
    Node* m_pGain = nullptr;
    PriceRow* m_pPrices = nullptr;
    MenuItem* m_pResearch = nullptr;
    CrewSign* m_pCrew = nullptr;
};
