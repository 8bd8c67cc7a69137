#pragma once

#include "engine/scene/Layer.h"
#include "model/heroes/Weapon.h"

class ForgePrices;
class Label;
class MenuItem;
class PieceChange;

/// Reinforces a piece of equipment, level by level or as far as the purse goes, for coins or diamonds.
class WeaponStrengLayer final : public Layer {
public:
    static Ref<WeaponStrengLayer> create(const Ref<Weapon>& weapon) { return make<WeaponStrengLayer>(weapon); }
    bool init(const Ref<Weapon>& weapon);

private:
    void addWayToLimit();
    void updateLabel();
    void showHighest();

    void callOnce(bool byDiamonds);
    /// Tells first how far it may lead, and what will be left.
    void callToLimit();
    void callOtherPurse();
    bool isReady(bool byDiamonds);
    void reinforceToLimit(bool byDiamonds);
    void respWeaponStreng(int status);

    Ref<Weapon> m_pWeapon;
    PieceChange* m_pLevels = nullptr;
    ForgePrices* m_pPrices = nullptr;
    /// Coins come first.
    bool m_bByDiamonds = false;
    /// The same as far as the purse goes, and the way to what else can pay it.
    Node* m_pFurther = nullptr;
    MenuItem* m_pToLimit = nullptr;
    MenuItem* m_pOtherPurse = nullptr;
    /// Empty unless the lord's own level forbids the next one.
    Label* m_pNeedsLord = nullptr;
    Label* m_pAboutFailure = nullptr;
    /// In the place of all that when there is no next level.
    Node* m_pHighest = nullptr;
};
