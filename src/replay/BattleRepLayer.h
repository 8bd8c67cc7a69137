#pragma once

#include <optional>

#include "engine/scene/Layer.h"
#include "model/battle/BattleVerdict.h"
#include "model/troops/TroopCounts.h"
#include "replay/OrderPlan.h"
#include "replay/ReplayRound.h"
#include "replay/RoundClock.h"
#include "replay/WallStrike.h"
#include "uikit/ReplayOrder.h"
#include "uikit/outcomes/Outcome.h"

class BattleLand;
class GateAssault;
class MenuItem;
class PanelTitle;
class ReplayControls;
class SidePanel;
class StrengthBar;
class TeamQueue;

/// Plays a reported battle, round by round. The player can stop it, or go to any round.
class BattleRepLayer final : public Layer {
public:
    static Ref<BattleRepLayer> create(const ReplayOrder& order) { return make<BattleRepLayer>(order); }
    bool init(const ReplayOrder& order);

private:
    /// What belongs to one side.
    struct Camp {
        SidePanel* panel = nullptr;
        TeamQueue* queue = nullptr;
        /// What they are who wait; null where nobody does.
        Weak<Node> caption;
    };

    /// All that is shown of it.
    void read(const battleEnd& battle);
    void addField(const ReplayOrder& order);
    Camp addCamp(BattleSide side);
    void addControls();

    BattleSide getWinners() const { return m_oVerdict.haveAttackersWon ? BattleSide::Attack : BattleSide::Defence; }
    int getLastRound() const { return static_cast<int>(m_vecPieces.size()) - 1; }
    /// Shows a round from its beginning.
    void refreshUI(int round);
    void showTeams(const BattlePiece& piece, const std::optional<Arrival>& arrival);
    /// Riders ram the player's own gate until it bursts and his men run out. That is the first round.
    void holdGate();
    void play(const BattlePiece& piece, const Survivors& survivors, const std::optional<Arrival>& arrival);
    /// More and more of it after each round, where it falls in the end.
    void burnTown(int rounds);
    /// Of those who were beaten, and of what they have lost: the first ones to come step over it.
    void clearField(bool atOnce);
    /// What a round needs makes room for the end.
    void showControls(bool areShown);
    /// Whose foes are all beaten in this round, while nobody knows who comes next.
    std::optional<BattleSide> findTooEarlyWinner(int round) const;
    /// As a round begins with it: whoever has been beaten before isn't there any more.
    OfBoth<Luggage> findLuggage(size_t round) const;
    /// Somebody on a horse is among those who defend the place.
    bool isHeldByRiders() const;
    /// Some of his men have fallen before the clash.
    void bleed(int men);
    void hearOrder(bool isRight);
    /// He has ordered the right thing: more of his foes fall now, and fewer later.
    void turnTide();
    /// The infirmary takes those at once who would lie there, and so they are counted among the others.
    void saveMen(int men);
    void spare(SavedMen men);
    /// Those whom another leader brings in this round.
    std::optional<Arrival> findComers(int round) const;
    /// Of both sides, where their numbers tell of all of them.
    std::optional<OfBoth<int64_t>> countMen() const;
    /// What the teams have left.
    void refreshLabels();
    void countFallen(BattleSide side, int lastMen);
    /// A duel is decided, and nobody is left of the loser's men.
    void countLast();
    /// After the last one it is over.
    void endRound();
    /// Those who wait give way to whoever speaks.
    void showQueues(bool areShown);
    /// Below the cards of those who wait.
    void refreshCaption(BattleSide side, const ItemPiece& team);
    /// Of all rounds. Traps and walls don't count.
    int64_t countLost(BattleSide side) const;

    void update(float seconds);
    void callPause();
    void callNext();
    void callRound(int round);
    void callAgain();
    void callBack();
    void callRepEnd();
    void close();
    void recoveryMusicBg() const;

    std::vector<BattlePiece> m_vecPieces;
    /// At his own gate.
    std::optional<WallStrike> m_oWallStrike;
    BattleVerdict m_oVerdict;
    bool m_bHasWon = false;
    int m_iRound = 0;
    RoundClock m_oClock;
    bool m_bIsReport = true;
    /// The player's who aren't saved yet.
    SoldierCounts m_mapInjured;
    SavedMen m_oSaved;
    /// In this round.
    bool m_bHaveStruck = false;
    /// The player didn't know of all who came.
    bool m_bIsAmbush = false;
    /// Those who fight.
    float m_fShownCloseness = Ground::kOfTroops;
    FieldLook m_eLook = FieldLook::Meadow;
    bool m_bIsGreat = false;
    /// Not all battles run alike: it takes two rounds, and nobody has to fear for its end.
    bool m_bIsBrief = false;
    /// All of it goes faster where hardly anybody fights on the other side.
    float m_fHaste = 1;
    /// Any number: battles for the same place differ by it.
    int m_iDay = 0;
    OrderPlan m_oPlan;
    OfBoth<Luggage> m_arrLuggage;
    /// The player's, by round.
    std::vector<std::optional<Choice>> m_vecDeeds;
    /// The player's side.
    BattleSide m_eOwn = BattleSide::Attack;
    void (AudioMgr::*m_pMusic)() = nullptr;

    PanelTitle* m_pTitle = nullptr;
    StrengthBar* m_pStrength = nullptr;
    OfBoth<Camp> m_arrCamps;
    MenuItem* m_pBack = nullptr;
    ReplayControls* m_pControls = nullptr;
    BattleLand* m_pLand = nullptr;
    /// Null in all other places.
    GateAssault* m_pGate = nullptr;
    /// What is behind all who fight: the land, or the gate.
    Node* m_pView = nullptr;
    /// What lies below all who fight.
    Node* m_pLitter = nullptr;
    /// Who fights, and who was beaten and hasn't got up yet.
    Node* m_pArena = nullptr;
    /// What is seen before them.
    Node* m_pAbove = nullptr;
    /// Null before the first one.
    ReplayRound* m_pRound = nullptr;
};
