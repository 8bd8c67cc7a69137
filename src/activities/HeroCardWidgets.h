#pragma once

#include "activities/Widgets.h"

/// The word for a hero's quality.
std::string getQualityWord(int quality);
/// Fills a card of the layout "cstudioui/parts/hero_card.json" with a hero as he begins with the player. False, and the
/// card is hidden, when there is no such hero.
bool showHeroCard(Widget& card, const HeroReward& hero);
/// The back of a card, "cstudioui/parts/hero_story.json": his story and his first skills.
void showHeroStory(Widget& back, const HeroReward& hero);
