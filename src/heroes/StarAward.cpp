#include "heroes/StarAward.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"

namespace {

constexpr float kWaits = 0.15f;
constexpr float kFalls = 0.25f;
constexpr float kTouches = kWaits + kFalls;
/// What he has won is seen from close by before all of him.
constexpr float kLooksClose = 0.35f;
constexpr float kStepsBack = 0.3f;
constexpr float kCloser = 1.45f;
/// In the pixels of pictures.
constexpr float kBurst = 760;
constexpr float kGlint = 230;
// Of the window. A ribbon hides his belt.
constexpr float kHeroFoot = 0.255f;
constexpr float kHeroHeight = 0.67f;
constexpr float kStarY = 0.91f;
constexpr float kFallingStar = 0.12f;
// Of his picture.
constexpr float kShoulders = 0.37f;
constexpr float kBetweenShoulders = 0.43f;

/// Down to his belt, held by his shoulders.
Sprite* addHero(Node& place, int heroId) {
    return place.add(Sprite::create(HeroLook(heroId, getOwnLivery()).getVictor()),
                     {.at = place.at(0.5f, kHeroFoot + kShoulders * kHeroHeight),
                      .anchor = {0.5f, kShoulders},
                      .height = kHeroHeight * place.getHeight()});
}

void addBurst(Node& place, Point middle, float width) {
    Sprite* burst = place.add(makeLightBurst(width, kTouches), {.at = middle});
    if (burst == nullptr) return;
    burst->setVisible(false);
    burst->run(sequence(delay(kTouches), show()));
}

/// It goes back to where it shone.
void addStar(Node& place) {
    Sprite* star = place.add(Sprite::create("emblem/star.png"),
                             {.at = place.at(0.5f, kStarY), .height = kFallingStar * place.getHeight()});
    if (star == nullptr) return;
    const float size = star->getScale();
    star->run(sequence(delay(kWaits), powerIn(moveTo(kFalls, place.at(0.5f, kHeroFoot + kShoulders * kHeroHeight)), 2),
                       powerOut(moveTo(kFalls, place.at(0.5f, kStarY)), 2), scaleTo(0.12f, 1.3f * size),
                       scaleTo(0.2f, size)));
}

}  // namespace

Ref<Node> createStarAward(int heroId) {
    Ref<Node> place = Node::create();
    place->setContentSize(BMLayout::size());
    uiAddWholePicture(*place, "moment/starlight.png");
    const Point chest = place->at(0.5f, kHeroFoot + kShoulders * kHeroHeight);
    addBurst(*place, chest, kBurst);
    if (Sprite* before = addHero(*place, heroId - 1)) before->run(sequence(delay(kTouches), hide()));
    if (Sprite* after = addHero(*place, heroId)) {
        const float size = after->getScale();
        after->setVisible(false);
        after->setScale(kCloser * size);
        after->run(sequence(delay(kTouches), show(), delay(kLooksClose), sineInOut(scaleTo(kStepsBack, size))));
    }
    const Point aside{kCloser * kBetweenShoulders / 2 * kHeroHeight * place->getHeight(), 0};
    for (const Point& shoulder : {chest - aside, chest + aside}) addBurst(*place, shoulder, kGlint);
    addStar(*place);
    return place;
}
