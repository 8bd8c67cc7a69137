/*
 * Cuts a hero's picture to the shape of a given part of a panel and scales it until it fills that
 * part; without a picture the scene is still returned, but empty.
 */
#include "uikit/panels/HeroScene.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "model/heroes/Hero.h"
#include "uikit/panels/HeroLook.h"

Node* addHeroScene(Node* panel, const Hero& hero, const Rect& place, const char* deed) {
    Node* scene = panel->add(Node::create(), {.at = panel->at(place.x, place.y)});
    scene->setContentSize({place.width * panel->getWidth(), place.height * panel->getHeight()});
    const Ref<Sprite> portrait =
        Sprite::create(formatStr("hero/aside_%d%s.png", HeroLook(hero.getNewId()).picture, deed));
    if (portrait == nullptr) return scene;
    const Size whole = portrait->getContentSize();
    // The larger ratio covers both sides: a 400 × 600 picture in a 200 × 200 scene gets 0.5, so
    // 400 × 400 of it is shown.
    const float scale = std::max(scene->getWidth() / whole.width, scene->getHeight() / whole.height);
    const Size part{scene->getWidth() / scale, scene->getHeight() / scale};
    // A low scene shows less of his hat and of his chest.
    portrait->setTextureRect({whole.width - part.width, 0.4f * (whole.height - part.height), part.width, part.height});
    scene->add(portrait, {.at = scene->at(0.5f, 0.5f), .scale = scale});
    return scene;
}
