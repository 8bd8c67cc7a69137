#include "uikit/maps/WonderPicture.h"

#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "localdb/rows/BaseWonderLoc.h"
#include "model/world/Wonders.h"
#include "uikit/GameTerms.h"

void showWonder(Sprite& place, int wonderId, bool isOnRegion) {
    const Ref<SpriteFrame> own =
        pictures().frame(formatStr(isOnRegion ? "battle_wonder_%d.png" : "wonder_%d.png", wonderId));
    if (own != nullptr) place.setFrame(own);
}

Ref<Sprite> createWonder(int nodeId, NodeType type) {
    const char* marker = getWonderMarker(type);
    const Ref<Sprite> picture = marker != nullptr ? Sprite::create(marker) : nullptr;
    const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(nodeId);
    if (picture == nullptr || wonder == nullptr) return picture;
    showWonder(*picture, wonder->getWonderId());
    // Plates show it much smaller than it is painted.
    picture->getFrame()->getTexture()->keepAsShown();
    return picture;
}

Ref<Sprite> createGiftCard(const Ref<Sprite>& picture) {
    constexpr float kWithin = 0.9f;
    const Ref<Sprite> card = Sprite::create("BattleMap/spec_bg.png");
    if (card != nullptr) card->add(picture, {.at = card->at(0.5f, 0.5f), .width = kWithin * card->getWidth()});
    return card;
}
