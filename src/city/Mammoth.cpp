#include "city/Mammoth.h"

#include "city/CityGround.h"
#include "city/Menace.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "model/world/WorldBoss.h"
#include "uikit/maps/BuildSprite.h"

namespace {

constexpr int kMammothZ = -1;
constexpr float kMammothLooks = 5;

/// On the picture of the town when it is 1024 high, from its lower left corner.
constexpr float kPictureOfTown = 1024;
/// Between two towers of the wall.
constexpr float kWayFrom = 672;
constexpr float kWayTo = 584;
constexpr float kBehindStakes = 890;
constexpr float kBehindStones = 915;
constexpr float kMammothHeight = 40;
/// Of what is seen of it, as it looks to the left.
constexpr float kFeet = 0.66f;

constexpr float kWaySeconds = 22;
constexpr float kStepSeconds = 0.9f;

}  // namespace

void Mammoth::addTo(Node& map) {
    map.add(make<Mammoth>(map), {.z = kMammothZ});
}

bool Mammoth::init(const Node& map) {
    setScale(map.getHeight() / kPictureOfTown);
    setDecoration(true);
    schedule({this, &Mammoth::look}, {.every = kMammothLooks});
    look();
    return true;
}

void Mammoth::look() {
    const bool walks = WorldBoss::isThere() && !Menace::isNear();
    if (walks == (m_pBeast != nullptr)) return;
    if (m_pBeast == nullptr) return walk();
    m_pBeast->removeFromParent();
    m_pBeast = nullptr;
}

void Mammoth::walk() {
    const Point from{kWayFrom, hasStoneWall() ? kBehindStones : kBehindStakes};
    m_pBeast =
        add(Sprite::create("battle_boss_mammoth.png"), {.at = from, .anchor = {0.5f, 0.12f}, .height = kMammothHeight});
    if (m_pBeast == nullptr) return;
    const Rect seen = getSeenPart(*m_pBeast);
    m_pBeast->add(Sprite::create("battle/shadow.png"),
                  {.at = {seen.x + kFeet * seen.width, seen.y}, .z = -1, .width = 0.8f * seen.width});
    // Its shadow turns with it.
    const float scale = m_pBeast->getScale();
    const auto look = [scale](bool isLeft) { return scaleTo(0, isLeft ? scale : -scale, scale); };
    const Point way{kWayTo - kWayFrom, 0};
    m_pBeast->run(forever(sequence(look(true), moveBy(kWaySeconds, way), look(false), moveBy(kWaySeconds, way * -1))));
    m_pBeast->run(forever(sequence(sineInOut(rotateTo(kStepSeconds, 2.5f)), sineInOut(rotateTo(kStepSeconds, -2.5f)))));
}
