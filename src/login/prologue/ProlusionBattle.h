#pragma once

#include <string>
#include <vector>

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/ModelTypes.h"

class RamAtGate;
enum class FlagType : int;

/// The land around the Dawn Tower: the battle that the player loses there, his retreat, and what is left of the land.
class ProlusionBattle final : public Layer {
public:
    enum Scene { Attack, Retreat, Ruins };
    struct Listener {
        /// The player has come to a step that the server counts.
        Callback<int> reached = {};
        Callback<> over = {};
    };

    static Ref<ProlusionBattle> create(Scene scene, const Listener& listener) {
        return make<ProlusionBattle>(scene, listener);
    }
    bool init(Scene scene, const Listener& listener);

private:
    void addLand(Scene scene);
    void addBattle();
    void addRuins();

    // What stands on the land, by its cells.

    void addSpVillage(Point cell);
    void addSpCastle(Point cell, FlagType side);
    void addSpRuins(Point cell);
    /// The way to the tower leads through it.
    void addGate();
    /// A ram strikes it.
    void shakeGate();
    void addSpMiracle();
    /// What Lord Varn has left of it.
    void addFallenTower();
    void addAnimBattling(Point cell);
    void addAnimBurning(Point cell);
    void addTroopIcon(Point cell);
    void addMarchingTroop(const std::vector<Point>& path, int speed, Color flag, const Callback<>& arrived);

    /// A button that tells what to do next.
    void addMenuCircle(Text text, Point cell, Point shift, const Callback<>& act);
    /// It hangs below the ring, and points at it.
    static void addSignpost(Node& ring, const std::string& text);
    void callGarrison();
    void callAttack();
    void callAlertFailed();
    void callContinue();
    /// All who hold the gate.
    void runToTower();
    void withdraw();

    Listener m_oListener;
    Node* m_pLand = nullptr;
    Node* m_pTowersName = nullptr;
    Node* m_pGate = nullptr;
    RamAtGate* m_pRam = nullptr;
    /// How the battle was lost, after what he had ordered.
    Text m_eDefeat{};
    Weak<Node> m_pTroop;
    Weak<Node> m_pButton;
};
