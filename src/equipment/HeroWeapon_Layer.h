#pragma once

#include <string>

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
    /// It is no higher than that, above its name.
    void addSlot(Node* card, int slot, Point place, float height);
    /// Below him: the way to something better, or what comes with a higher level. The next slot to open is 0 for none.
    void addFoot(int next);
    void callClickWeapon(int slot);
    void callWearBest();

    Ref<Hero> m_pHero;
    Node* m_pContent = nullptr;
    /// What the best pieces have brought him, until he tries others.
    std::string m_oStrGains;
};
