#pragma once

#include <string>

#include "engine/render/Sprite.h"

/// What a hero's variant shows: picture × 100 + quality × 10 + stars.
struct HeroLook {
    static constexpr int kMostStars = 5;

    explicit HeroLook(int heroId) : picture(heroId / 100), quality(heroId / 10 % 10), stars(heroId % 10) {}
    std::string getCard() const { return "CardHero/s_" + std::to_string(picture) + ".pvr.ccz"; }
    std::string getFrame() const { return "SpecialUI/pinzhikuang0" + std::to_string(quality) + ".png"; }
    /// A golden one for each star that he has, and silver ones up to the fifth. Places count from 1.
    const char* getStar(int place) const { return place <= stars ? "SpecialUI/jinxing.png" : "SpecialUI/yinxing.png"; }

    int picture;
    int quality;
    int stars;
};
