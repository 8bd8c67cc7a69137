#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "model/city/Building.h"
#include "uikit/panels/TabPages.h"
#include "uikit/panels/TabbedScreen.h"

class TableView;

/// The seminary: the technologies for the city and those for the army. It closes by itself when the building is gone.
class SeminaryMainLayer final : public Layer, public TabbedScreen {
public:
    void showTab(int tab) override { m_pTabs->choose(tab); }
    static Ref<SeminaryMainLayer> create(const Ref<Building>& seminary) { return make<SeminaryMainLayer>(seminary); }
    bool init(const Ref<Building>& seminary);

private:
    TabPages* m_pTabs = nullptr;
    void addTechs(Node* page, int kind);
    void callUpgradeTech(int techId);
    void refresh();

    Ref<Building> m_pSeminary;
    std::vector<TableView*> m_vecLists;
};
