#pragma once

#include "engine/scene/Layer.h"
#include "model/heroes/Hero.h"
#include "uikit/people/HeroPage.h"

/// What a hero wears, in six slots on both sides of him. Some of them open at higher levels.
class HeroWeapon_Layer final : public Layer, public HeroPage {
public:
    static Ref<HeroWeapon_Layer> create() { return make<HeroWeapon_Layer>(); }
    bool init() override;

    void showHero(Hero* hero) override;

private:
    void refresh();
    void addSlot(Node* card, int slot, Point place);
    void callClickWeapon(int slot);

    Ref<Hero> m_pHero;
    Node* m_pContent = nullptr;
};
