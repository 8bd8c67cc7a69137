#pragma once

#include "engine/scene/Layer.h"
#include "model/battle/BattlePiece.h"
#include "replay/Army.h"
#include "uikit/Siege.h"
#include "uikit/maps/BattleSides.h"

class Fray;
class DawnTower;
class ReplayRound;
class Sprite;
struct Survivors;

/// The battle for the Dawn Tower in the story before the game: archers draw their bows, and then riders come. The
/// player gives an order against each, and his men run at them: the right one beats them, the wrong one costs many men.
/// Whoever wins, a last stone breaks the tower. It closes by itself.
class SiegeLayer final : public Layer {
public:
    static Ref<SiegeLayer> create(const Siege& siege) { return make<SiegeLayer>(siege); }
    bool init(const Siege& siege);
    /// It needn't be seen to its end.
    void touchEnded(const Touch& touch) override;

private:
    void addField();
    /// Up in the sky, until something else happens.
    void announce(const std::string& headline, Colours colours);
    /// All who fight behind the first ranks.
    void muster(const BattlePiece& piece);
    /// Both armies wait for it.
    void askForOrder();
    void obey(Command command);
    /// One order stops it, and the other doesn't.
    void attack(const Dilemma& dilemma, bool isStopped);
    void withstand(const Dilemma& dilemma);
    void suffer(const Dilemma& dilemma);
    /// Who will fall in this round.
    void count();
    void charge();
    void awaitRiders();
    /// Until the tower breaks.
    void meetRiders();
    /// Nobody stops them.
    void overrun();
    void showRound();
    /// All who stand there run from there to their places in the round.
    Survivors findStanding() const;
    /// Those who await the order.
    Army* getWaiting(BattleSide side) const;
    /// What is asked lies below them. Those of them who stand somewhere run to their places.
    Army* addArmy(BattleSide side, const std::vector<Army::Survivor>& standing = {});
    Point placeAboveOrders() const;
    /// Of this round.
    BattleSide getWinners() const;
    /// Those who turn the battle: a dark line along the horizon, and then their banner.
    void showHorde();
    void showArrival();
    Point placeOfRiders(float x) const;
    /// Lord Varn's own, behind all his men.
    void addCatapult();
    /// It throws a stone.
    void hitTower();
    /// Stones of its wall.
    void breakOff(Point from);
    /// A last stone hits it, and all run, whoever's men they are.
    void breakTower();
    /// His men run, and whoever has not been stopped goes after them.
    void getAway();
    void end();

    Callback<> m_oStopped;
    /// His last order was right.
    bool m_bIsStopped = false;
    std::vector<BattlePiece> m_vecPieces;
    size_t m_iRound = 0;
    /// What lies behind all who fight.
    Node* m_pField = nullptr;
    DawnTower* m_pTower = nullptr;
    Sprite* m_pCatapult = nullptr;
    /// Where the men fight.
    Node* m_pStage = nullptr;
    Node* m_pArena = nullptr;
    /// What is seen before them.
    Node* m_pAbove = nullptr;
    Weak<ReplayRound> m_pRound;
    Ref<Fray> m_pFray;
    /// Behind those of them who fight; null unless they overrun his men.
    Sprite* m_pRiders = nullptr;
    /// Who stand there before a round.
    OfBoth<Weak<Army>> m_arrWaiting;
    /// The question, and its answers; null once he has decided.
    Weak<Node> m_pChoice;
    Weak<Node> m_pHeadline;
    Node* m_pDusk = nullptr;
};
