/*
 * Shows heroes as a row of cards and reports the one that is tapped. The base list gets two
 * callbacks in init, and both turn a card's index into a hero through the list that show has
 * stored. The highlight is likewise kept as an index, with -1 for no card.
 */
#include "uikit/people/HeroListLayer.h"

#include <algorithm>

#include "engine/controls/MenuItem.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "uikit/SortOrders.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/Livery.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Tag.h"

bool HeroListLayer::init(float width, const Callback<Hero*>& chosen) {
    m_oChosen = chosen;
    return CardList::init({.frame = kFrame,
                           .width = width,
                           .fill = {this, &HeroListLayer::fillCard},
                           .touched = {this, &HeroListLayer::callHero}});
}

void HeroListLayer::show(const std::vector<Ref<Hero>>& heroes, Thing first, bool isFirstFit) {
    // Must be stored before the reload, because fillCard reads these fields, and the indexes are
    // not checked against the list.
    m_vecHeroes = heroes;
    m_eFirst = first;
    m_bIsFirstFit = isFirstFit;
    reload(static_cast<int>(heroes.size()));
    setChosen(isFirstFit ? 0 : -1);
}

// Compares pointers, not ids: another object for the same hero is not found, and like null or a
// stranger it clears the highlight.
void HeroListLayer::choose(const Hero* hero) {
    const auto found = std::ranges::find(m_vecHeroes, hero, &Ref<Hero>::get);
    setChosen(found != m_vecHeroes.end() ? static_cast<int>(found - m_vecHeroes.begin()) : -1);
}

void HeroListLayer::fillCard(TableCell* frame, int index) {
    const Hero& hero = *m_vecHeroes[static_cast<size_t>(index)];
    frame->add(getHeroSprite(getOwnLook(hero), hero.getLevel()), {.at = frame->at(0.5f, 0.5f)});
    const BaseHero* kind = findHeroKind(hero.getNewId());
    // A variant without a row gets an empty name, since the kind may be null here.
    frame->add(NamePlate::create(kind != nullptr ? kind->getName() : "", {.size = 18}), {.at = frame->at(0.5f, 0.25f)})
        ->fit(0.96f * frame->getWidth());
    if (hero.getIsGroup()) {
        frame->add(Sprite::create("uiEffects/heroInfo/yingxiong_touxiang_yibianzu.png"),
                   {.at = frame->at(0.82f, 0.85f)});
    }
    if (isStrongest(hero))
        frame->add(Sprite::create(kStrongestSign),
                   {.at = frame->at(0.18f, 0.67f), .height = 0.2f * frame->getHeight()});
    if (index == 0 && m_bIsFirstFit) uiAddTag(frame, Text::SuitsThem, {0.5f, 0.41f});
    nameThing(*frame, index == 0 ? m_eFirst : Thing::None);
}

void HeroListLayer::callHero(int index) {
    // Holds its own reference, so the hero outlives the callback even if that calls show and
    // replaces the list.
    const Ref<Hero> hero = m_vecHeroes[static_cast<size_t>(index)];
    m_oChosen(hero.get());
    // The novice guide takes it for a button.
    MenuItem::setActviteCount(MenuItem::getActviteCount() + 1);
}
