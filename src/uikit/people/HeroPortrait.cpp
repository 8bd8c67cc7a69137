#include "uikit/people/HeroPortrait.h"

#include "uikit/people/HeroLook.h"

Ref<Sprite> createFramedHero(int heroId) {
    const HeroLook look(heroId);
    Ref<Sprite> card = Sprite::create(look.getPortrait());
    if (card == nullptr) return nullptr;
    card->add(Sprite::create("moment/hero0" + std::to_string(look.quality) + ".png"), {.at = card->at(0.5f, 0.5f)});
    return card;
}
