#pragma once

#include "engine/scene/Layer.h"
#include "model/battle/BattlePiece.h"
#include "uikit/Siege.h"
#include "uikit/maps/BattleSides.h"

class Army;
enum class Command : uint8_t;
class Fray;
class DawnTower;
class ReplayRound;
class Sprite;
struct Survivors;

/// The battle for the Dawn Tower in the story before the game: archers draw their bows, the player gives the first
/// order, and his men run at those who besiege it; the tower breaks, and nobody is left but a few who flee. It closes
/// by itself.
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
    /// Both armies wait for it.
    void askForOrder(const Siege& siege);
    void obey(const Siege& siege, Command command);
    /// The arrows fall: shields catch them, and nothing else does.
    void shoot(bool areCaught);
    void fight();
    void showRound(size_t round);
    /// All who stand there run from there to their places in the first round.
    Survivors findStanding() const;
    /// Those who await the first order.
    Army* getWaiting(BattleSide side) const;
    /// What is asked lies below them.
    Army* addArmy(BattleSide side, const BattlePiece& piece, float depth, bool areAsked);
    /// Those who turn the battle: a dark line along the horizon, and then their banner.
    void showHorde();
    void showArrival();
    Point placeOfRiders(float x) const;
    void meetRiders();
    /// With a stone from the besiegers' camp.
    void hitTower();
    /// Stones of its wall.
    void breakOff(Point from);
    /// A last stone hits it, and all run, whoever's men they are.
    void breakTower();
    void end();

    std::vector<BattlePiece> m_vecPieces;
    /// What lies behind all who fight.
    Node* m_pField = nullptr;
    DawnTower* m_pTower = nullptr;
    /// Where the men fight.
    Node* m_pStage = nullptr;
    Node* m_pArena = nullptr;
    /// What is seen before them.
    Node* m_pAbove = nullptr;
    Weak<ReplayRound> m_pRound;
    Ref<Fray> m_pFray;
    /// Behind those of them who fight; null until they come.
    Sprite* m_pRiders = nullptr;
    /// Who stand there between the rounds.
    std::vector<Weak<Army>> m_vecWaiting;
    /// The question, and its answers; null once he has decided.
    Weak<Node> m_pChoice;
    Weak<Node> m_pHeadline;
    Node* m_pDusk = nullptr;
};
