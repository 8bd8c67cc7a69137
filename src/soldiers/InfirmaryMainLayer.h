#pragma once

#include "engine/scene/Layer.h"
#include "model/city/Building.h"
#include "model/troops/Team.h"

class Label;
class MenuItem;
class Sprite;
class TableCell;
class TableView;

/// The infirmary: the injured soldiers lie side by side, to be treated kind by kind or all at once.
class InfirmaryMainLayer final : public Layer {
public:
    static Ref<InfirmaryMainLayer> create(const Ref<Building>& infirmary) {
        return make<InfirmaryMainLayer>(infirmary);
    }
    bool init(const Ref<Building>& infirmary);

private:
    /// How many are injured, and below it the room where they lie. Gives back how much is free for it.
    float addHead(Node* board);
    void addRoom(Node* board, float top);
    void addBeds(Node* board, float top);
    /// They stand there while nobody is injured.
    void makeBeds(size_t count);
    /// How wide it is where so many stand.
    float getPlaceOfBed(size_t count) const;
    void refreshInjuredTeamTable();
    /// One for each kind, and for each of a few men.
    void fillBeds();
    void fillCell(TableCell* cell, int index);
    void choose(int index);
    void callHurtSoldierTreat();
    void callHurtSoldierAllTreat();
    void respTreatAll(int status);

    /// So many men of a kind.
    struct Bed {
        Ref<Team> team;
        int men;
    };

    Ref<Building> m_pInfirmary;
    std::vector<Bed> m_vecBeds;
    /// Null until the player has tapped one.
    Ref<Team> m_pChosen;
    Sprite* m_pRoom = nullptr;
    TableView* m_pList = nullptr;
    Node* m_pMadeBeds = nullptr;
    size_t m_uMadeBeds = 0;
    Label* m_pCaption = nullptr;
    Label* m_pWhy = nullptr;
    Label* m_pNobody = nullptr;
    Label* m_pCount = nullptr;
    int m_iCount = 0;
    /// The answer is awaited, or they get up.
    bool m_bHeals = false;
    MenuItem* m_pTreat = nullptr;
    MenuItem* m_pTreatAll = nullptr;
};
