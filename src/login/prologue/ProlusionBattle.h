#pragma once

#include <string>

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "login/prologue/GateCompany.h"

class RamAtGate;
class Sprite;

/// The land around the Dawn Tower, and the battle that the player loses there.
class ProlusionBattle final : public Layer {
public:
    struct Listener {
        /// The player has come to a step that the server counts.
        Callback<int> reached = {};
        Callback<> over = {};
    };

    static Ref<ProlusionBattle> create(const Listener& listener) { return make<ProlusionBattle>(listener); }
    bool init(const Listener& listener);
    void touchEnded(const Touch& touch) override;

private:
    void addLand();
    void addBattle();

    // What stands on the land, by its cells.

    /// The way to the tower leads through it.
    void addGate();
    /// A ram strikes it.
    void shakeGate();
    void addSpMiracle();
    /// Whoever is touched answers.
    void say(Text words, Point ofWindow);
    Text findAnswer(Point ofWindow) const;
    bool isAtTower(Point ofWindow) const;
    void addAnimBattling(Point cell);
    void addAnimBurning(Point cell);

    /// A button that tells what to do next.
    void addMenuCircle(Text text, Point cell, Point shift, const Callback<>& act);
    /// It hangs below the ring, and points at it.
    static void addSignpost(Node& ring, const std::string& text);
    void callGarrison();
    void callAttack();
    void callAlertFailed();
    void callContinue();
    /// From the towers of the gate.
    void shootAtRam();
    void fight();

    Listener m_oListener;
    Node* m_pLand = nullptr;
    Node* m_pTowersName = nullptr;
    Sprite* m_pTower = nullptr;
    Sprite* m_pGate = nullptr;
    RamAtGate* m_pRam = nullptr;
    /// His men have stopped the riders.
    bool m_bAreSaved = false;
    /// Then there is only one way on, and each touch takes it.
    bool m_bIsLost = false;
    GateCompany m_oCompany;
    Weak<Node> m_pButton;
    Weak<Node> m_pWords;
};
