#pragma once

#include <array>

#include "base/Lifetime.h"
#include "engine/scene/Layer.h"
#include "trials/TrialStage.h"

class PanelTitle;
class prepareTryBattle;

/// The trial tower. Each floor holds two armies, one to attack and one to withstand, and higher lords reach higher
/// floors.
class TempleInfoLayer final : public Layer {
public:
    static Ref<TempleInfoLayer> create() { return make<TempleInfoLayer>(); }
    bool init() override;

    /// The floor that he looked at last; −1 before any.
    inline static int& sm_iStairPrev = ofSession(-1);

private:
    /// A part of the tower without a storey.
    Node* addStrip(float top, float height);
    void addHead(Node* wall);
    void addStairs(Node* wall);
    /// The storeys between this height and the stairs.
    void addStages(float top);
    void refreshView();
    void refreshStairButtons();
    /// Straight to this floor, unless it is here or has a button of its own.
    void showShortcut(int stair);
    void eventRefreshTryBattleCount();

    void callStairPrev();
    void callStairNext();
    void moveTo(int stair);
    void callMode(TrialMode mode);
    void reqPrepareTryBattle();
    void respPrepareTryBattle(const prepareTryBattle& reply);
    void checkNoTeam();
    void chooseTroop();
    void callRankList();

    int m_iStair = 1;
    TrialMode m_eMode = TrialMode::Attack;
    PanelTitle* m_pTitle = nullptr;
    Label* m_pAttempts = nullptr;
    std::array<TrialStage*, 2> m_arrStages{};
    MenuItem* m_pStairPrev = nullptr;
    MenuItem* m_pStairNext = nullptr;
    MenuItem* m_pShortcut = nullptr;
};
