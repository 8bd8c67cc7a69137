#pragma once

#include "engine/scene/Layer.h"
#include "model/battle/BattlePiece.h"

class ReplayRound;
class Sprite;

/// The battle for the Dawn Tower in the story before the game: the player's men run at those who besiege it, the tower
/// breaks, and nobody is left but a few who flee. It closes by itself.
class SiegeLayer final : public Layer {
public:
    static Ref<SiegeLayer> create() { return make<SiegeLayer>(); }
    bool init() override;

private:
    void addField();
    void showRound(size_t round);
    /// What the player fights for.
    void showOrder();
    /// Of those who turn the battle.
    void showArrival();
    /// From the besiegers' camp.
    void throwStone(Point end, float wait);
    /// Stones hit it, and its sun falls.
    void breakTower();
    void end();

    std::vector<BattlePiece> m_vecPieces;
    Node* m_pTower = nullptr;
    Node* m_pTop = nullptr;
    /// Where the men fight.
    Node* m_pStage = nullptr;
    Node* m_pFallen = nullptr;
    Node* m_pReserve = nullptr;
    Weak<ReplayRound> m_pRound;
    /// Who turn the battle, from their arrival on.
    Weak<Node> m_pRiders;
};
