#pragma once

#include "engine/scene/Node.h"
#include "model/ModelTypes.h"
#include "model/heroes/Hero.h"

class Sprite;

/// A hero's stars at night, and he himself in what the next one brings him.
class StarSky final : public Node {
public:
    static Ref<StarSky> create(Size size) { return make<StarSky>(size); }
    bool init(Size size);

    /// Down to where the texts begin.
    void show(const Hero& hero, float foot);
    /// The star that he reached for trembles and breaks, and he sighs until the next attempt. What it has cost stands
    /// beside him.
    void showFailure(const Hero& hero, RsType paid, int price);

private:
    /// Behind the texts.
    void addDusk();
    /// With the stars that he has.
    void addStars(Node& sky, const Hero& hero, float middle);
    void breakStar(Node& sky);

    float m_fFoot = 0;
    /// The one that he reaches for.
    Sprite* m_pNextStar = nullptr;
};
