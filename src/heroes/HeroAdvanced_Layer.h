#pragma once

#include <string>

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "model/heroes/Hero.h"
#include "uikit/panels/HeroPage.h"

/// The tab of the hero screen that tells what the next star takes, and leads to it. Two more arts are closed to all.
class HeroAdvanced_Layer final : public Layer, public HeroPage {
public:
    static Ref<HeroAdvanced_Layer> create() { return make<HeroAdvanced_Layer>(); }
    void showHero(Hero* hero) override;

private:
    struct Art;
    MenuItem* addArt(const Art& art, const std::string& text, const MenuItem::Call& act = {});
    void callHeroStarUp();

    Ref<Hero> m_pHero;
};
