#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "model/city/Building.h"

class TableView;

/// The seminary: the technologies for the city and those for the army. It closes by itself when the building is gone.
class SeminaryMainLayer final : public Layer {
public:
    static Ref<SeminaryMainLayer> create(const Ref<Building>& seminary) { return make<SeminaryMainLayer>(seminary); }
    bool init(const Ref<Building>& seminary);

private:
    void addTechs(Node* page, int kind);
    void callUpgradeTech(int techId);
    void refresh();

    Ref<Building> m_pSeminary;
    std::vector<TableView*> m_vecLists;
};
