#pragma once

#include "engine/scene/Layer.h"
#include "model/city/Building.h"
#include "uikit/lists/TabbedScreen.h"

class RadioMenu;
class SoldierList;

/// The tabs of the camp, from top to bottom.
enum class CampType : int { Infantry = 0, Archers = 1, Spies = 2, Cavalry = 3, Mages = 4, Siege = 5, None = 6 };

/// The military camp: all kinds of soldiers that the player's house trains there.
class MilitaryCampLayer final : public Layer, public TabbedScreen {
public:
    static Ref<MilitaryCampLayer> create(const Ref<Building>& camp) { return make<MilitaryCampLayer>(camp); }
    bool init(const Ref<Building>& camp);

    /// When the player comes, or comes back, he sees whom he can train now.
    void setTouchEnabled(bool enabled) override;
    void onExit() override;
    void refreshUIForCampType(CampType type);
    void showTab(int tab) override { refreshUIForCampType(CampType{tab}); }

private:
    Node* addTabs(Node* board);
    void eventRefreshUI();
    /// Whoever was sent for men finds the window that brings them open.
    void offerMen();

    Ref<Building> m_pCamp;
    CampType m_eType = CampType::Infantry;
    RadioMenu* m_pTabs = nullptr;
    SoldierList* m_pSoldiers = nullptr;
};
