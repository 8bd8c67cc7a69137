#pragma once

#include "engine/scene/Layer.h"
#include "localdb/Texts.h"
#include "model/city/City.h"
#include "uikit/Missing.h"

class GroovedBar;
class Label;
class MenuItem;
class Sprite;
class Till;

/// The town hall: the city's name, two decisions on strangers, and the levy.
class HallMainLayer final : public Layer {
public:
    static Ref<HallMainLayer> create(const Ref<Building>& hall) { return make<HallMainLayer>(hall); }
    bool init(const Ref<Building>& hall);

private:
    void addName(Node* rest);
    /// Gives back what lies below it.
    Node* addLevy(Node* board);
    /// How many levies are left, or how long it is to the next one.
    void addStock(Node* band);
    void addOrder(Node* band);

    void refresh();
    void showName(const std::string& name);
    void refreshOrder(bool isFree);
    void refreshOptions();
    void respCityStatus(int status);
    void callCityRename();
    void callStatus(CityStatus option);
    void callTax();
    void callForceTax();
    /// Beside diamonds.
    Missing findMissingForForce();
    void reqForcedLevy();
    void respTax(int status, int coins);
    /// The guards greet what arrives.
    void salute();

    Ref<Building> m_pHall;
    Label* m_pName = nullptr;
    // Shown while the decision holds.
    Sprite* m_pRob = nullptr;
    Sprite* m_pWay = nullptr;
    // Of the free levies: one of both is in sight.
    Node* m_pStock = nullptr;
    Node* m_pWait = nullptr;
    Label* m_pCount = nullptr;
    GroovedBar* m_pBar = nullptr;
    Label* m_pNext = nullptr;
    Label* m_pLeft = nullptr;
    Node* m_pOrder = nullptr;
    Label* m_pYield = nullptr;
    Label* m_pNextYield = nullptr;
    Node* m_pOccupied = nullptr;
    Sprite* m_pTreasury = nullptr;
    Till* m_pTill = nullptr;
    /// What costs diamonds never comes where it was free a moment ago.
    bool m_bHasLevied = false;
    MenuItem* m_pLevy = nullptr;
    /// Whoever has such a level may force a levy.
    Sprite* m_pVip = nullptr;
};
