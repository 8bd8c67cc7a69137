#pragma once

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "troops/TroopDraft.h"

class EditBox;
class GroovedBar;
class HeroListLayer;
class Label;
class MenuItem;
class TroopScene;
class UngroupTeamListLayer;

/// Forms a troop of a hero and soldiers of a city, or forms one anew: above what the player has chosen, below the
/// heroes and soldiers who are there to choose.
class BuildTroopLayer final : public Node {
public:
    /// Null for a new troop.
    static Ref<BuildTroopLayer> create(const Ref<City>& city, const Ref<Troop>& troop, Size size) {
        return make<BuildTroopLayer>(city, troop, size);
    }
    bool init(const Ref<City>& city, const Ref<Troop>& troop, Size size);

    /// Runs when the troop is formed, or when the one to be formed anew is gone.
    void setFinished(const Callback<>& finished) { m_oFinished = finished; }

private:
    void propose();
    /// The mission asks for a troop of them: they stand there already.
    void callScouts();
    Node* addTroop();
    /// How many people the hero leads already.
    void addPlaces(Node* line);
    void refresh();
    void refreshHeroes();
    void showButtons();
    bool needsHeroes() const;
    bool needsSoldiers() const;

    void addHeroToEdit(Hero* hero);
    /// Sends him back; where nobody leads, the first one who is free takes the place, or somebody from the tavern.
    void callLeader();
    void callTeam(int soldierType);
    void addUngroupTeamToTable(int soldierType, int quantity);
    /// Where none stand yet, all come.
    void removeUngroupTeamToTable(int soldierType);
    void callSelectAll();

    void callBuildTroop();
    /// Nobody forgets the hero of a new troop.
    void askForLeader();
    /// The player is told why not.
    bool canBuild() const;
    /// Why it can't be formed, whatever its name is; none when it can.
    Text findObstacle() const;
    std::string getName() const;
    /// The new troop is there, or the one to be formed anew is gone.
    bool isFinished() const;
    void reqTroop();
    void respTroop(int status);
    void finish();

    TroopDraft m_oDraft;
    Callback<> m_oFinished;
    /// The new troop that the server was asked for; empty before.
    std::string m_strAsked;
    /// The player has gone to train soldiers for him: they make a troop as soon as they are ready.
    Ref<Hero> m_pTrainee;
    /// Others could go with them, and he lets them stay at home.
    bool m_bLeavesSome = false;
    TroopScene* m_pTroop = nullptr;
    Label* m_pHint = nullptr;
    /// Says that all are with the troop. Null where there is no room.
    Node* m_pReady = nullptr;
    /// Of the height, below the chosen troop.
    float m_fRest = 0;
    EditBox* m_pName = nullptr;
    Node* m_pPlaces = nullptr;
    Label* m_pPopulation = nullptr;
    /// Of the places that the hero offers.
    GroovedBar* m_pTaken = nullptr;
    HeroListLayer* m_pHeroes = nullptr;
    UngroupTeamListLayer* m_pUngrouped = nullptr;
    MenuItem* m_pSelectAll = nullptr;
    MenuItem* m_pBuild = nullptr;
};
