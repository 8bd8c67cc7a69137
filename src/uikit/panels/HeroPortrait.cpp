/*
 * Builds a hero's picture from his id in layers, a frame for his quality over the portrait and
 * then a row of stars, and gives null when the portrait can't be made.
 */
#include "uikit/panels/HeroPortrait.h"

#include "uikit/panels/HeroLook.h"

Ref<Sprite> createFramedHero(int heroId) {
    const HeroLook look(heroId);
    Ref<Sprite> card = Sprite::create(look.getPortrait());
    if (card == nullptr) return nullptr;
    card->add(Sprite::create("moment/hero0" + std::to_string(look.quality) + ".png"), {.at = card->at(0.5f, 0.5f)});
    return card;
}

Ref<Sprite> createHeroPortrait(int heroId) {
    const HeroLook look(heroId);
    Ref<Sprite> card = createFramedHero(heroId);
    if (card == nullptr) return nullptr;
    // The third star is the middle one, so the places run from 0.26 to 0.74 of the width.
    for (int i = 1; i <= HeroLook::kMostStars; ++i) {
        card->add(Sprite::create(look.getLargeStar(i)),
                  {.at = card->at(0.5f + 0.12f * static_cast<float>(i - 3), 0.09f), .scale = 1.6f});
    }
    return card;
}
