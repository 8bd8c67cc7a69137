/*
 * Declares the technology page, whose rows are tied to techs by id alone, so that an upgrade can
 * outlast a reload of the list.
 */
#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/rows/BaseTechAlliance.h"

class GoodsList;
class TableCell;
class Tech;
struct Missing;

/// The technologies of the player's alliance. Its leaders raise them.
class AllianceTechLayer final : public Layer {
public:
    static Ref<AllianceTechLayer> create() { return make<AllianceTechLayer>(); }
    bool init() override;

private:
    void reload();
    void fillTech(TableCell* row, int index);
    void addUpgrade(TableCell* row, int techId);

    /// For the next level.
    Missing findMissingFor(const Tech& tech);
    void callUpgrade(int techId);
    void upgradeByMoney(int techId);
    void reqUpgradeTech(int techId);
    void respUpgradeTech(int status);

    // Without the techs that are never shown; its order is that of the rows.
    std::vector<Ref<BaseTechAlliance>> m_vecTechs;
    GoodsList* m_pList = nullptr;
};
