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
    void addAttempts(Node* plate);
    void addRankLink(Node* plate);
    /// Below this height of the board.
    void addStages(float top);
    void refreshView();
    void refreshStairButtons();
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
    Node* m_pPanel = nullptr;
    PanelTitle* m_pTitle = nullptr;
    Label* m_pAttempts = nullptr;
    std::array<TrialStage*, 2> m_arrStages{};
    MenuItem* m_pStairPrev = nullptr;
    MenuItem* m_pStairNext = nullptr;
};
