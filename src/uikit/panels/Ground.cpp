/*
 * Falls back to a bare sprite of the given size when the picture can't be had, so that places on
 * it still work.
 */
#include "uikit/panels/Ground.h"

Ref<Sprite> createGround(std::string_view picture, Size empty) {
    Ref<Sprite> ground = Sprite::create(picture);
    if (ground != nullptr) return ground;
    ground = Sprite::create();
    ground->setContentSize(empty);
    return ground;
}
