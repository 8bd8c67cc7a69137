#pragma once

#include <array>
#include <vector>

#include "engine/scene/Layer.h"
#include "model/heroes/Weapon.h"

class ForgePrices;
class ForgeScene;
class Label;
class MenuItem;
class WeaponList;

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

    void addPlaces(Node* plate);
    /// Below this height of the page.
    void addLists(float top);
    void autoLoad();

    void refresh();
    /// What it will be, while nothing is chosen.
    void showBetter();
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
    void respUpgradeEquipment(int status);

    Ref<Weapon> m_pWeapon;
    std::array<Place, 3> m_arrPlaces;
    /// The one that the player has tapped.
    Place* m_pChosen = nullptr;

    ForgeScene* m_pScene = nullptr;
    Label* m_pNeededLevel = nullptr;
    Label* m_pHint = nullptr;
    Node* m_pMark = nullptr;
    ForgePrices* m_pPrices = nullptr;
    /// What could be put in, and what lies in the chosen place.
    WeaponList* m_pCandidates = nullptr;
    WeaponList* m_pOccupant = nullptr;
    WeaponList* m_pBetter = nullptr;
    Label* m_pBetterCaption = nullptr;
};
