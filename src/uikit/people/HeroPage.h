#pragma once

#include <algorithm>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"
#include "model/DataModel.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroRules.h"
#include "uikit/BMLayout.h"

/// A tab of the hero screen, which makes it by its name.
class HeroPage {
public:
    virtual ~HeroPage() = default;
    /// Null when the player has no hero.
    virtual void showHero(Hero* hero) = 0;
    /// What leads from him to what he wears.
    virtual void setWayToPieces(const Callback<>& /*way*/) {}
};

/// Where things stand on such a tab, by fractions of the window: the hero fills it from edge to edge, and what can be
/// done for him lies below.
namespace heroPage {

inline constexpr float kTop = 0.852f;
inline constexpr float kCardWidth = 0.98f;
/// A place on each hero's card.
inline constexpr Point kCard{0.5f, 0.64f};
/// In pixels: what lies between the strip of all heroes and the card.
inline constexpr float kTraining = 58;
inline constexpr float kSkills = 100;

/// In pixels. Who can have a single hero has nobody to choose from.
inline bool hasStrip() {
    return std::max<size_t>(getMostHeroes(), DataModel::sharedInstance()->getHeroArray().size()) > 1;
}
inline float getStripHeight() {
    return hasStrip() ? 246 : 16;
}

/// So many pixels, as a share of the page's height.
inline float share(const Node& page, float pixels) {
    return BMLayout::toUnits(pixels) / page.getHeight();
}
/// How high a card can be that leaves so many pixels below it.
inline float getCardHeight(const Node& page, float below = kTraining + kSkills) {
    return kTop - share(page, getStripHeight() + below);
}

}  // namespace heroPage
