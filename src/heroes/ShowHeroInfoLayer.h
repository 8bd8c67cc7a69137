#pragma once

#include "engine/scene/Layer.h"
#include "model/heroes/DressedHero.h"

/// A hero of another player: himself with his equipment, and his skills.
class ShowHeroInfoLayer final : public Layer {
public:
    static Ref<ShowHeroInfoLayer> create(const DressedHero& subject) { return make<ShowHeroInfoLayer>(subject); }
    bool init(const DressedHero& subject);

private:
    void addSkills(const Hero& hero);
};
