#include "map/ProtectionCover.h"

namespace {

/// The castle below it keeps its colours.
constexpr uint8_t kCoverOpacity = 90;
/// By shares of what is seen of the castle.
constexpr Size kCoverReach{1.14f, 1.24f};
constexpr float kCoverFoot = 0.1f;

}  // namespace

Ref<Sprite> createCover() {
    return Sprite::create("BattleMap/protect.png");
}

void spanCover(Sprite& cover, const Rect& castle) {
    cover.setAnchor({0.5f, 0});
    cover.setPosition({castle.x + castle.width / 2, castle.y - kCoverFoot * castle.height});
    cover.setScale(kCoverReach.width * castle.width / cover.getWidth(),
                   kCoverReach.height * castle.height / cover.getHeight());
    cover.setOpacity(kCoverOpacity);
}
