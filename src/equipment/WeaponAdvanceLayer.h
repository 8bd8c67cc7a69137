#pragma once

#include <array>
#include <vector>

#include "engine/scene/Layer.h"
#include "model/heroes/Weapon.h"

class ForgePrices;
class GroovedBar;
class Label;
class MenuItem;
class PieceChange;
class WeaponList;
struct AttemptPrices;

/// Advances a piece of equipment to the next quality, for exploit or diamonds and three others of its kind. The weakest
/// ones lie ready at first; the player can take them out and put others in.
class WeaponAdvanceLayer final : public Layer {
public:
    static Ref<WeaponAdvanceLayer> create(const Ref<Weapon>& weapon) { return make<WeaponAdvanceLayer>(weapon); }
    bool init(const Ref<Weapon>& weapon);

private:
    struct Place {
        MenuItem* button = nullptr;
        Ref<Weapon> material;
    };

    // Each at a height of the board.
    void addNotes(Node* board, float middle);
    /// What is used up.
    void addPlaces(Node* board, float foot);
    /// How near the piece is to the level that it needs. Until it is there, this stands in the place of the prices.
    void addWayOn(Node* board);
    void showLater(const AttemptPrices& prices);
    void addLists(Node* board, float foot);
    void autoLoad();

    void refresh();
    /// What it has just become or will be, or what could be put in.
    void showChange();
    void showPlace(const Place& place, bool isAddable);
    void hideLists();

    bool isMaterial(const Weapon& other) const;
    /// What could be put in, the weakest first.
    std::vector<Ref<Weapon>> getCandidates() const;
    bool isFull() const;
    bool isReady(bool byDiamonds);

    void callAddWeapon(size_t place);
    void callWeaponWear(const Ref<Weapon>& material);
    void callWeaponAdv(bool byDiamonds);
    void advance(bool byDiamonds);
    void respUpgradeEquipment(int status, const Ref<Weapon>& before);

    Ref<Weapon> m_pWeapon;
    std::array<Place, 3> m_arrPlaces;
    /// The one that the player has tapped.
    Place* m_pChosen = nullptr;

    Label* m_pLevel = nullptr;
    GroovedBar* m_pLevelBar = nullptr;
    /// How it goes, until the player begins.
    Label* m_pHint = nullptr;
    bool m_bNeedsHint = false;
    Label* m_pAboutFailure = nullptr;
    Node* m_pMark = nullptr;
    ForgePrices* m_pPrices = nullptr;
    Node* m_pWayOn = nullptr;
    Label* m_pNeeded = nullptr;
    std::array<MenuItem*, 2> m_arrLater{};
    Node* m_pLaterChances = nullptr;
    /// What could be put in, and what lies in the chosen place.
    WeaponList* m_pCandidates = nullptr;
    WeaponList* m_pOccupant = nullptr;
    PieceChange* m_pChange = nullptr;
    /// As it was before it has advanced.
    Ref<Weapon> m_pBefore;
};
