/*
 * Lets the mammoth's picture plod to and fro behind the upper edge of the town's wall while the
 * world boss is there and Menace is not near. A look every five seconds compares that with
 * m_pBeast, which is null while nothing walks, and builds or removes the scene only on a change.
 * isAt measures a tap against the picture wherever it has got to.
 */
#include "city/Mammoth.h"

#include "city/CityGround.h"
#include "city/Menace.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "model/world/WorldBoss.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/BuildSprite.h"

namespace {

constexpr float kMammothLooks = 5;

/// On the picture of the town when it is 1024 high, from its lower left corner.
constexpr float kPictureOfTown = 1024;
/// Between two towers of the wall.
constexpr float kWayFrom = 672;
constexpr float kWayTo = 584;
/// The wall's upper edge there, which hides its feet.
constexpr float kTopOfStakes = 884;
constexpr float kTopOfStones = 908;
constexpr float kMammothHeight = 44;
constexpr float kHidden = 12;

constexpr float kWaySeconds = 22;
constexpr float kStepSeconds = 0.9f;

}  // namespace

bool Mammoth::init(const Node& map) {
    setScale(map.getHeight() / kPictureOfTown);
    setDecoration(true);
    schedule({this, &Mammoth::look}, {.every = kMammothLooks});
    look();
    return true;
}

bool Mammoth::isAt(Point ofWindow) const {
    constexpr float kFinger = 30;
    if (m_pBeast == nullptr) return false;
    const Point way = ofWindow - m_pBeast->toWorld(m_pBeast->at(0.5f, 0.5f));
    return way.length() < BMLayout::toUnits(kFinger);
}

void Mammoth::look() {
    const bool walks = WorldBoss::isThere() && !Menace::isNear();
    if (walks == (m_pBeast != nullptr)) return;
    if (walks) return walk();
    // The parent is the clipping node made in walk; the beast goes with it, so the pointer must be
    // cleared.
    m_pBeast->getParent()->removeFromParent();
    m_pBeast = nullptr;
}

void Mammoth::walk() {
    // The way is 584 - 672 = -88, to the left. The clipping node begins at 584 - 44 = 540 and is
    // 176 wide, which leaves 44 beside the feet at both ends.
    const Point way{kWayTo - kWayFrom, 0};
    Node* land = add(Node::create(), {.at = {kWayTo - kMammothHeight, hasStoneWall() ? kTopOfStones : kTopOfStakes}});
    land->setContentSize({2 * kMammothHeight - way.x, 2 * kMammothHeight});
    land->setClipping(true);
    m_pBeast = land->add(Sprite::create("battle_boss_mammoth.png"),
                         {.at = {kMammothHeight - way.x, -kHidden}, .anchor = {0.5f, 0.12f}, .height = kMammothHeight});
    // Without the picture m_pBeast stays null, so the next look tries again.
    if (m_pBeast == nullptr) return remove(land);
    const float scale = m_pBeast->getScale();
    // A negative x scale mirrors the picture for the way back.
    const auto look = [scale](bool isLeft) { return scaleTo(0, isLeft ? scale : -scale, scale); };
    m_pBeast->run(forever(sequence(look(true), moveBy(kWaySeconds, way), look(false), moveBy(kWaySeconds, way * -1))));
    m_pBeast->run(forever(sequence(sineInOut(rotateTo(kStepSeconds, 2.5f)), sineInOut(rotateTo(kStepSeconds, -2.5f)))));
}
