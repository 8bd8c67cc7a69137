/*
 * Puts a hero's picture and the frame of his quality together as one sprite, with the frame as a
 * child at the picture's centre.
 */
#include "uikit/people/HeroPortrait.h"

#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"

Ref<Sprite> createFramedHero(int heroId) {
    const HeroLook look(heroId);
    Ref<Sprite> card = Sprite::create(look.getPortrait());
    if (card == nullptr) return nullptr;
    card->add(Sprite::create("moment/hero0" + std::to_string(look.quality) + ".png"), {.at = card->at(0.5f, 0.5f)});
    return card;
}

Ref<Sprite> createOwnHero(const Hero& hero) {
    const HeroLook look = getOwnLook(hero);
    Ref<Sprite> card = Sprite::create(look.getCard());
    // The frame takes the card's width, so both grow together when a caller scales the card.
    if (card != nullptr)
        card->add(Sprite::create(look.getFrame()), {.at = card->at(0.5f, 0.5f), .width = card->getWidth()});
    return card;
}
