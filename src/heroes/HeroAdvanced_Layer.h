#pragma once

#include "engine/scene/Layer.h"
#include "model/heroes/Hero.h"
#include "uikit/people/HeroPage.h"

class MenuItem;

/// The tab of the hero screen that tells what the next star brings and takes, and leads to it.
class HeroAdvanced_Layer final : public Layer, public HeroPage {
public:
    static Ref<HeroAdvanced_Layer> create() { return make<HeroAdvanced_Layer>(); }
    void showHero(Hero* hero) override;

private:
    void addHighest();
    /// What one more star makes of him, and how likely it is.
    void addNextStar(MenuItem* raise);
    void callHeroStarUp();

    Ref<Hero> m_pHero;
    /// Below him.
    Node* m_pPlate = nullptr;
};
