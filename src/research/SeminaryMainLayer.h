#pragma once

#include <map>
#include <vector>

#include "engine/scene/Layer.h"
#include "model/city/Building.h"
#include "research/ResearchFlow.h"
#include "uikit/lists/TabPages.h"
#include "uikit/lists/TabbedScreen.h"

class TableView;

/// The seminary: the technologies for the city and those for the army. It closes by itself when the building is gone.
class SeminaryMainLayer final : public Layer, public TabbedScreen {
public:
    void showTab(int tab) override { m_pTabs->choose(tab); }
    static Ref<SeminaryMainLayer> create(const Ref<Building>& seminary) { return make<SeminaryMainLayer>(seminary); }
    bool init(const Ref<Building>& seminary);
    /// When the player comes, or comes back, what is new shines before him.
    void setTouchEnabled(bool enabled) override;

private:
    TabPages* m_pTabs = nullptr;
    void addTechs(Node* page, int kind);
    /// Another one, for another price, isn't paid where he has just pressed: its page opens.
    void research(int techId);
    void callUpgradeTech(int techId);
    void refresh();
    /// The scholars get tired, and rest.
    void followScholars();

    void turnToNews();

    Ref<Building> m_pSeminary;
    Ref<ResearchFlow> m_pFlow;
    bool m_bRested = true;
    bool m_bHasResearched = false;
    /// The technologies of a tab.
    struct Shelf {
        std::vector<int> techs;
        /// The best one to research when he came; 0 for none.
        int next = 0;
        TableView* list = nullptr;
    };
    void show(Shelf& shelf);
    std::vector<int64_t> m_vecNew;
    std::map<int, Shelf> m_mapShelves;
};
