#pragma once

#include <optional>
#include <utility>

#include "engine/controls/MenuItem.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "model/troops/Troop.h"
#include "model/world/MarchPlan.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Missing.h"

struct WorshipGain;
class BaseWonderDat;
class Label;
class Marching;
class Soldier;
class OddsBar;
class OpenStage;

/// Tells of a wonder: who holds it, and what he has from it. The player sends troops there, and prays once a day.
class WonderInfoLayer final : public Layer {
public:
    using NodeInfo = getMapInfo_NodeInfo;

    static Ref<WonderInfoLayer> create(const NodeInfo& node) { return make<WonderInfoLayer>(node); }
    bool init(const NodeInfo& node);

private:
    void addButtons();
    void addWorshipGain();
    void addReward(const BaseWonderDat& wonder);
    void addSoldiers(const Soldier& soldiers);
    void addCount(int count, size_t column);
    void addName(const std::string& name, size_t column);
    void addExplained(const Ref<Sprite>& shown, const std::string& name, const std::string& about, size_t column);

    /// How the fight would go for whoever would go there, where the player's scouts have seen the guards.
    void showOdds();
    /// Men may join him, or he comes home, while the page is open.
    void refreshOdds();
    int getHolderLines() const;
    MarchPlan makePlan() const;
    /// One tap sends him there.
    bool canAttack() const;
    /// So many more he should have before he sets out, so that he wins, and then so that most come home.
    int countMissingMen() const;
    std::string describeHelp(const Detour& help) const;
    /// He would win there, but too many of his men would not come back.
    bool isDear() const;
    /// Many wait at home for the troop that stands elsewhere.
    bool isMissedAtHome() const;
    /// He would win, but has to stand in the player's village beside it first.
    std::optional<MarchPlan> findWayToVillage() const;
    /// One whose hero leads nobody yet is formed first.
    void lead(const Callback<Ref<Troop>>& goOn);
    /// Somebody else shall go.
    void reopen();

    void reqGetWonderInfo();
    void respGetAllianceInfo(const getWonderInfo& holder);
    void showHolder(const getWonderInfo& holder);
    /// What keeps each of his troops from it.
    Missing missAllWays() const;
    Missing missGoer() const;
    /// A battle for the wonder leaves no room for a garrison. Only what can be done is seen.
    void refreshButtons();
    /// What it costs to bring his city there, and why he would.
    void refreshMove();
    /// Side by side, those that are seen.
    void placeButtons();

    /// Of whoever is on his way there, or to a village beside it. Null without one.
    const Marching* findMarch() const;

    /// To its foot.
    void callMove();
    /// Opens the one from where troops can enter it.
    void callVillage();
    void callToVillage();
    void callMore();
    void callMilitary();
    void callWorship();
    void respWorship(int status, const WorshipGain& gain);
    void callBattleGround();
    void callGarrison();

    NodeInfo m_oNode;
    Node* m_pPanel = nullptr;
    OpenStage* m_pStage = nullptr;
    /// Null where nobody knows who waits there.
    Node* m_pOdds = nullptr;
    OddsBar* m_pBar = nullptr;
    Ref<Troop> m_pGoer;
    /// His men as they are shown, and whether he could set out.
    std::pair<int, bool> m_oCounted = {-1, false};
    /// What is told of who holds it; null above the odds where nobody does.
    Node* m_pHolder = nullptr;
    MenuItem* m_pMove = nullptr;
    MenuItem* m_pVillage = nullptr;
    MenuItem* m_pToVillage = nullptr;
    MenuItem* m_pMore = nullptr;
    /// Above it: when the one is back of whom the page tells, or his new men are ready.
    Label* m_pReturn = nullptr;
    /// The same beside the way to a victory that costs most of his men.
    MenuItem* m_pMoreFirst = nullptr;
    MenuItem* m_pMilitary = nullptr;
    MenuItem* m_pWorship = nullptr;
    Node* m_pWorshipGain = nullptr;
    MenuItem* m_pBattleGround = nullptr;
    MenuItem* m_pGarrison = nullptr;
    MenuItem* m_pScout = nullptr;
    bool m_bIsHeldByPlayer = false;
};
