/*
 * Cuts a part out of the hero's picture that fills its room without distortion, and hangs it in a
 * new node on the panel.
 */
#include "uikit/people/HeroScene.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "uikit/people/Livery.h"

Node* addHeroScene(Node* panel, const Hero& hero, const Rect& place) {
    return addHeroScene(panel, hero, place, "", place.y);
}

Node* addHeroScene(Node* panel, const Hero& hero, const Rect& place, const char* deed, float foot) {
    Node* scene = panel->add(Node::create(), {.at = panel->at(place.x, place.y)});
    scene->setContentSize({place.width * panel->getWidth(), place.height * panel->getHeight()});
    const Ref<Sprite> portrait = Sprite::create(getOwnLook(hero).getAside(deed));
    if (portrait == nullptr) return scene;
    const Size whole = portrait->getContentSize();
    const Size room{scene->getWidth(), (place.y + place.height - foot) * panel->getHeight()};
    // The larger ratio wins, so the picture covers the room both ways. A room of 600 by 300 and a
    // picture of 1000 by 1000 give 0.6, which cuts out 1000 by 500.
    const float scale = std::max(room.width / whole.width, room.height / whole.height);
    const Size part{room.width / scale, room.height / scale};
    // A low scene shows less of his hat and of his chest.
    portrait->setTextureRect({whole.width - part.width, 0.4f * (whole.height - part.height), part.width, part.height});
    // It hangs from the scene's top edge, so a foot below the place lengthens it downwards only.
    scene->add(portrait, {.at = {room.width / 2, scene->getHeight() - room.height / 2}, .scale = scale});
    return scene;
}
