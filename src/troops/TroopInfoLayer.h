#pragma once

#include <string>

#include "engine/scene/Layer.h"
#include "model/troops/Troop.h"

class Label;
class MenuItem;
class TroopScene;

/// All about a formed troop, and what the player can tell it to do where it stands.
class TroopInfoLayer final : public Layer {
public:
    static Ref<TroopInfoLayer> create(const Ref<Troop>& troop) { return make<TroopInfoLayer>(troop); }
    bool init(const Ref<Troop>& troop);

private:
    void addOrders();
    void refresh();
    void refreshOrders();
    void showTroop();
    void addValues();
    /// The place is that of the middle of its left side, and its size, by fractions of the window. Gives its value.
    Label* addFact(const char* sign, const std::string& caption, const std::string& value, Point place);
    void callSoldiers(int soldierType);

    void callTroopDissolve();
    void callConfirmDissolve();
    void respDisBandTroop(int status);
    void callTroopRegroup();
    void callTroopEnterCity();
    void callTroopRecall();
    void refreshTroopCallBack();

    Ref<Troop> m_pTroop;
    TroopScene* m_pScene = nullptr;
    bool m_bIsHigh = false;
    Label* m_pName = nullptr;
    /// What is written anew when the troop changes.
    Node* m_pFacts = nullptr;
    MenuItem* m_pDissolve = nullptr;
    MenuItem* m_pRegroup = nullptr;
    MenuItem* m_pEnter = nullptr;
    MenuItem* m_pRecall = nullptr;
};
