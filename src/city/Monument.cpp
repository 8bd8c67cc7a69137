/*
 * Sets up a picture of the player's strongest hero in the town. A look every second finds him anew
 * and changes the picture only when its name differs from the one kept in m_strPicture. openHero
 * finds him again at the time of the call and shows his page in the heroes' window.
 */
#include "city/Monument.h"

#include <algorithm>
#include <utility>

#include "base/SceneTable.h"
#include "model/DataModel.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/people/HeroBook.h"
#include "uikit/people/Livery.h"
#include "uikit/widgets/TouchSprite.h"

namespace {

/// On the picture of the town when it is 1024 high, from its upper left corner.
constexpr float kTownHeight = 1024;
constexpr Point kFoot{517, 449};
constexpr float kHigh = 122;
constexpr int kMonumentZ = 1;
constexpr float kLooks = 1;
/// Of the picture: no finger means him there.
constexpr float kBeside = 0.18f;

Ref<Hero> findStrongest() {
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    // The smallest in the order of strongerLess is the hero who comes first in it; an empty list
    // must be caught before, since there is nothing to dereference.
    return heroes.empty() ? nullptr : *std::ranges::min_element(heroes, strongerLess);
}

}  // namespace

void Monument::addTo(Node& map) {
    // Asked once, when the map is furnished: a battle won later shows no monument until addTo is
    // called again.
    if (Mission::getMissionPrimary()->getId() > kWinFirstBattle) map.add(make<Monument>(map), {.z = kMonumentZ});
}

bool Monument::init(const Node& map) {
    const float scale = map.getHeight() / kTownHeight;
    // The node itself is not scaled, so place and height are. On a map 2048 high the foot is at
    // (517, 1024 - 449) * 2 = (1034, 1150).
    setPosition(Point{kFoot.x, kTownHeight - kFoot.y} * scale);
    m_fHeight = kHigh * scale;
    schedule({this, &Monument::look}, {.every = kLooks, .delay = 0});
    look();
    return true;
}

void Monument::look() {
    const Ref<Hero> hero = findStrongest();
    const std::string picture = hero != nullptr ? getOwnLook(*hero).getMonument() : "";
    // An empty name stands for no hero or no picture, so losing him also counts as a change and
    // clears the place.
    if (std::exchange(m_strPicture, picture) == picture) return;
    removeAll();
    if (picture.empty()) return;
    const Ref<TouchSprite> image = TouchSprite::create(picture);
    if (add(image, {.anchor = {0.46f, 0.1f}, .height = m_fHeight}) == nullptr) return;
    image->setPadding(kBeside);
    image->getFrame()->getTexture()->keepAsShown();
}

void Monument::openHero() {
    openFromBelow("HeroMainLayer", iTAG_HEROES);
    const Ref<Hero> hero = findStrongest();
    // The book can be looked up only after the window has been opened; without a book or a hero
    // the window stays as it opened.
    auto* book = findScreen<HeroBook>(iTAG_HEROES);
    if (book != nullptr && hero != nullptr) book->showHero(*hero, HeroBook::Information);
}
