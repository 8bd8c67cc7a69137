#pragma once

#include "engine/scene/Layer.h"
#include "model/heroes/Weapon.h"

class ForgePrices;
class ForgeScene;
class TextPlate;

/// Reinforces a piece of equipment, level by level or as far as the purse goes, for coins or diamonds.
class WeaponStrengLayer final : public Layer {
public:
    static Ref<WeaponStrengLayer> create(const Ref<Weapon>& weapon) { return make<WeaponStrengLayer>(weapon); }
    bool init(const Ref<Weapon>& weapon);

private:
    /// At this height of the page.
    void addLevels(float height);
    void updateLabel();

    void callWeaponStreng(bool byDiamonds, bool toLimit);
    void respWeaponStreng(int status);

    Ref<Weapon> m_pWeapon;
    ForgeScene* m_pScene = nullptr;
    TextPlate* m_pLevel = nullptr;
    Node* m_pArrow = nullptr;
    TextPlate* m_pNextLevel = nullptr;
    ForgePrices* m_pPrices = nullptr;
    /// In the place of the prices when there is no next level.
    Node* m_pHighest = nullptr;
};
