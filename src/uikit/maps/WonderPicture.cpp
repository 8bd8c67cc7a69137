/*
 * Chooses and fits the pictures by which maps show wonders. A wonder begins as the marker of its
 * node type and takes its own picture where there is one, so a missing picture still leaves
 * something to see. The tower won back takes the place of the fallen one in the same sprite, which
 * keeps what hangs on it.
 */
#include "uikit/maps/WonderPicture.h"

#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "localdb/rows/BaseWonderLoc.h"
#include "model/world/Wonders.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/GameTerms.h"
#include "uikit/maps/Sides.h"

void showWonder(Sprite& place, int wonderId, bool isOnRegion) {
    const Ref<SpriteFrame> own =
        pictures().frame(formatStr(isOnRegion ? "battle_wonder_%d.png" : "wonder_%d.png", wonderId));
    if (own != nullptr) place.setFrame(own);
}

bool isTowerWonBack(const getMapInfo_NodeInfo& node) {
    const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(node.nodeid());
    if (wonder == nullptr || wonder->getWonderId() != kDawnTower || node.occupyname().empty()) return false;
    const FlagType side = getHoldersSide(node);
    return side == FlagType::Blue || side == FlagType::Green;
}

void raiseTower(Sprite& fallen) {
    // It has to be read before the picture changes: everything below is scaled by the ratio of
    // both widths.
    const float before = fallen.getWidth();
    if (!fallen.setPicture(kTowerWonBack)) return;
    const float finer = fallen.getWidth() / before;
    // A picture twice as wide gives 2: a scale of 1 becomes 0.5, while a part at 10 moves to 20
    // and doubles its own scale.
    fallen.setScale(fallen.getScaleX() / finer);
    // What hangs on it stays as large as it was, and where.
    for (const Ref<Node>& part : fallen.getChildren()) {
        part->setScale(finer * part->getScaleX(), finer * part->getScaleY());
        part->setPosition(part->getPosition() * finer);
    }
}

Ref<Sprite> createWonder(int nodeId, NodeType type) {
    const char* marker = getWonderMarker(type);
    const Ref<Sprite> picture = marker != nullptr ? Sprite::create(marker) : nullptr;
    const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(nodeId);
    // Without a row for the wonder the bare marker is given back, and without a marker null.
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
