#include "heroes/StarAward.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"

namespace {

constexpr float kWaits = 0.25f;
constexpr float kFalls = 0.25f;
constexpr float kTouches = kWaits + kFalls;
/// In pixels of the widest device.
constexpr float kBurst = 560;
// Of the window.
constexpr float kHeroFoot = 0.345f;
constexpr float kHeroHeight = 0.585f;
constexpr float kChest = 0.6f;
constexpr float kStarY = 0.92f;
constexpr float kFallingStar = 0.11f;
constexpr float kNightBelow = 0.345f;
// He as he was steps back beside him as he is now.
constexpr float kPartsIn = 0.25f;
constexpr float kBeforeX = 0.19f;
constexpr float kBeforeSize = 0.74f;
constexpr float kAfterX = 0.62f;
constexpr Point kArrow{0.36f, 0.5f};
constexpr float kArrowHeight = 0.06f;
/// Of his picture, down to his knees.
constexpr float kSeen = 0.77f;

Sprite* addHero(Node& place, int heroId) {
    const Ref<Sprite> hero = Sprite::create(HeroLook(heroId, getOwnLivery()).getWhole());
    if (hero == nullptr) return nullptr;
    hero->setTextureRect({0, 0, hero->getWidth(), kSeen * hero->getHeight()});
    return place.add(hero,
                     {.at = place.at(0.5f, kHeroFoot), .anchor = {0.5f, 0}, .height = kHeroHeight * place.getHeight()});
}

void addBurst(Node& place) {
    Sprite* burst = place.add(makeLightBurst(kBurst, kTouches), {.at = place.at(0.5f, kChest)});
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
    star->run(sequence(delay(kWaits), powerIn(moveTo(kFalls, place.at(0.5f, kChest)), 2),
                       powerOut(moveTo(kFalls, place.at(0.5f, kStarY)), 2), scaleTo(0.12f, 1.3f * size),
                       scaleTo(0.2f, size)));
}

/// From him as he was to him as he is.
void addArrow(Node& place) {
    Sprite* arrow = place.add(Sprite::create("vista/forge_arrow.png"),
                              {.at = place.at(kArrow.x, kArrow.y), .height = kArrowHeight * place.getHeight()});
    if (arrow == nullptr) return;
    const float size = arrow->getScale();
    arrow->setScale(0);
    arrow->run(sequence(delay(kTouches + kPartsIn), scaleTo(0.12f, 1.2f * size), scaleTo(0.12f, size)));
}

}  // namespace

Ref<Node> createStarAward(int heroId) {
    Ref<Node> place = Node::create();
    place->setContentSize(BMLayout::size());
    uiAddWholePicture(*place, "moment/starlight.png");
    if (Sprite* before = addHero(*place, heroId - 1)) {
        const Point aside{kBeforeX * place->getWidth(), before->getPosition().y};
        before->run(sequence(
            delay(kTouches), call({before, [before] { before->setGrey(true); }}),
            together(powerOut(moveTo(kPartsIn, aside), 2), scaleTo(kPartsIn, kBeforeSize * before->getScale()))));
    }
    addBurst(*place);
    if (Sprite* after = addHero(*place, heroId)) {
        const float size = after->getScale();
        const Point aside{kAfterX * place->getWidth(), after->getPosition().y};
        after->setVisible(false);
        after->run(sequence(delay(kTouches), show(),
                            together(powerOut(moveTo(kPartsIn, aside), 2),
                                     sequence(scaleTo(0.1f, 1.06f * size), scaleTo(0.15f, size)))));
    }
    addArrow(*place);
    uiAddNightBelow(*place, kNightBelow);
    addStar(*place);
    return place;
}
