#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/heroes/Hero.h"
#include "model/heroes/Weapon.h"
#include "uikit/widgets/Buttons.h"

class Sprite;
class WeaponList;

/// What a hero wears in one slot, and all that he could wear there. Pieces are put on, taken off and sold here.
class WeaponListLayer final : public Layer {
public:
    /// Slots count from 1.
    static Ref<WeaponListLayer> create(const Ref<Hero>& hero, int slot) { return make<WeaponListLayer>(hero, slot); }
    bool init(const Ref<Hero>& hero, int slot);

private:
    void showSlot(int slot);
    void refresh();
    /// What the page is about: the hero, and before him what the slot holds.
    Node* addHero(const Ref<Sprite>& piece);
    void showEmptySlot();
    /// Fills what the list leaves free, and leads to where there are more pieces.
    void showSmithy();
    void showWorn(const Weapon& worn);
    MenuItem* addAct(Text caption, float x, const MenuItem::Call& act, ButtonRank rank = ButtonRank::Act);

    void callWeaponTakeoff();
    void callWeaponWear(const Ref<Weapon>& piece);
    /// Why he keeps on what he wears.
    std::string tellAway() const;
    /// As his card tells them.
    std::array<int64_t, 4> getValues() const;
    /// The new piece comes down on its slot, and what it has made of him is told.
    void showPutOn(const std::array<int64_t, 4>& before);
    void callWeaponSale(const Ref<Weapon>& piece);
    void callSellGuess(const Ref<Weapon>& piece);
    void reqSellEquipment(const Ref<Weapon>& piece);

    Ref<Hero> m_pHero;
    int m_iSlot = 0;
    Ref<Weapon> m_pWorn;
    /// In the slot, before the hero.
    Sprite* m_pPiece = nullptr;
    Node* m_pBoard = nullptr;
    Node* m_pInfoPanel = nullptr;
    /// At the foot of the page.
    Node* m_pSuit = nullptr;
    WeaponList* m_pList = nullptr;
    /// Below a few pieces.
    MenuItem* m_pSmithy = nullptr;
};
