#pragma once

#include "engine/scene/Layer.h"
#include "model/heroes/Hero.h"

class Troop;

/// The first riders of a troop have come, and somebody at home knows more of horses than its hero: the player sees both
/// side by side, and says who leads. Whoever closes the window keeps his hero.
class LeaderChoice final : public Layer {
public:
    /// Asks him, if there is a choice.
    static void offer(const Ref<Troop>& troop);

    static Ref<LeaderChoice> create(const Ref<Troop>& troop, const Ref<Hero>& captain) {
        return make<LeaderChoice>(troop, captain);
    }
    bool init(const Ref<Troop>& troop, const Ref<Hero>& captain);

private:
    void addHero(Node& panel, const Ref<Hero>& hero, const Hero& other, float x);
    void callChoose(const Ref<Hero>& hero);

    Ref<Troop> m_pTroop;
};
