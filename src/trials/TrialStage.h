#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "model/battle/SoldierCard.h"
#include "model/shop/Reward.h"
#include "model/world/RebelFight.h"

class BaseTrial;
class Label;
class ProgressBar;
class VerdictSign;

/// Whether the player marches on the trial's army, or awaits it.
enum class TrialMode : int { Defend = 0, Attack = 1 };

/// One of the two trials of a floor: who has to be fought, how strong they are, and what for.
class TrialStage final : public Node {
public:
    /// The function runs when the player wants to fight.
    static Ref<TrialStage> create(TrialMode mode, const MenuItem::Call& fight) { return make<TrialStage>(mode, fight); }
    bool init(TrialMode mode, const MenuItem::Call& fight);

    void setStair(int stair);
    /// How a fight of the player's strongest troop would go there; it is lost without one.
    static Forecast foresee(int stair, TrialMode mode);
    /// Most of his men come home.
    static bool isGood(const Forecast& forecast) { return forecast.isGood(); }
    bool isGood() const { return isGood(m_oForecast); }
    float getChance() const;
    /// Who guards a place, and is called home from there before anybody can fight here; 0 for nobody.
    int64_t getGuard() const { return m_lGuard; }
    /// It is the one to fight first.
    void advise(bool on);

private:
    void addTexts();
    Node* addArmy(const BaseTrial& trial);
    Node* addReward(const Reward& reward);
    /// How a fight of the best troop that can go would end.
    void showOdds(const BaseTrial& trial);
    /// Nobody can go: who is home first.
    void showReturn();
    void setGuard(int64_t troop);
    void callSoldierInfo();

    TrialMode m_eMode = TrialMode::Attack;
    /// Nothing where the tables lack the trial.
    SoldierCard m_oArmy;
    /// Who stands there.
    Node* m_pArmy = nullptr;
    Label* m_pOwnStrength = nullptr;
    Label* m_pStrength = nullptr;
    ProgressBar* m_pOdds = nullptr;
    VerdictSign* m_pVerdict = nullptr;
    Label* m_pHomecoming = nullptr;
    Node* m_pReward = nullptr;
    MenuItem* m_pFight = nullptr;
    Forecast m_oForecast;
    int64_t m_lGuard = 0;
    /// By the best troop that can go.
    bool m_bIsLost = false;
    bool m_bCanGo = false;
};
