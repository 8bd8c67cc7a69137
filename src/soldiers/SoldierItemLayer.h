#pragma once

#include "engine/scene/Node.h"
#include "localdb/rows/Soldier.h"
#include "model/ModelTypes.h"
#include "model/city/Building.h"
#include "model/troops/Training.h"

class Label;
class MenuItem;

/// A kind of soldiers, and how it stands with the building that makes it.
struct SoldierItem {
    Ref<Soldier> soldier;
    Ref<Building> building;
    /// What keeps the building busy: this kind, or another one.
    Ref<Training> training;
    /// The part of a soldier's time that is left.
    float rate = 1;
    /// The best one to make now.
    bool isNext = false;
};

/// A cell of the camp or the wall: what one soldier of the kind costs, how many are at home, and a button that has more
/// of them made, or hurries those in the making.
class SoldierItemLayer final : public Node {
public:
    static Ref<SoldierItemLayer> create(const SoldierItem& item, Size size) {
        return make<SoldierItemLayer>(item, size);
    }
    bool init(const SoldierItem& item, Size size);

    MenuItem* getMisProduce() const { return m_pProduce; }

private:
    struct Places;

    /// Its building has still to grow.
    bool isLocked() const;
    /// He reads whom he trains, and for how much. A tap on the soldier tells the rest.
    bool isForYoung() const;
    bool isDefence() const { return m_oItem.building->getType() == iTYPE_MILITARY_WALL; }
    /// This kind is in the making.
    bool isTraining() const;
    /// The camp makes another kind: until when counts more than what this one costs.
    bool isCampBusy() const;
    /// Gives back what the texts are placed on.
    Node* addCard();
    void addSoldiers(Node* scene, Point foot, Size room);
    void addCosts(const Places& places);
    void addButton(const Places& places);
    void showLock(const Places& places);
    /// How many, or who.
    void showTraining(const Places& places, const std::string& what);
    /// How far it is, and how long it will take.
    void addProgress(const Places& places);
    /// Of the place that tells of it.
    float getTrainingEnd() const;

    void callSoldierInfo();
    void callSoldierProduce();
    void callSpeedUp();
    void callCannot();

    SoldierItem m_oItem;
    MenuItem* m_pProduce = nullptr;
    Node* m_pTexts = nullptr;
};
