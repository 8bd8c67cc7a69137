#include "uikit/maps/WonderPicture.h"

#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"

void showWonder(Sprite& place, int wonderId, bool isOnRegion) {
    const Ref<SpriteFrame> own =
        pictures().frame(formatStr(isOnRegion ? "battle_wonder_%d.png" : "wonder_%d.png", wonderId));
    if (own != nullptr) place.setFrame(own);
}
