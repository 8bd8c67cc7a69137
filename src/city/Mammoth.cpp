#include "city/Mammoth.h"

#include "city/CityGround.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "model/world/WorldBoss.h"

namespace {

constexpr int kMammothZ = -1;
constexpr float kMammothLooks = 5;

/// On the picture of the town when it is 1024 high, from its lower left corner.
constexpr float kPictureOfTown = 1024;
/// Between two towers of the wall.
constexpr float kWayFrom = 672;
constexpr float kWayTo = 584;
constexpr float kBehindStakes = 878;
constexpr float kBehindStones = 906;
constexpr float kMammothHeight = 82;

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
    if (WorldBoss::isThere() == (m_pBeast != nullptr)) return;
    if (m_pBeast == nullptr) return walk();
    m_pBeast->removeFromParent();
    m_pBeast = nullptr;
}

void Mammoth::walk() {
    const Point from{kWayFrom, hasStoneWall() ? kBehindStones : kBehindStakes};
    m_pBeast =
        add(Sprite::create("battle_boss_mammoth.png"), {.at = from, .anchor = {0.5f, 0.12f}, .height = kMammothHeight});
    if (m_pBeast == nullptr) return;
    const auto look = [this](bool isLeft) { return call({this, [this, isLeft] { m_pBeast->setFlipX(!isLeft); }}); };
    const Point way{kWayTo - kWayFrom, 0};
    m_pBeast->run(forever(sequence(look(true), moveBy(kWaySeconds, way), look(false), moveBy(kWaySeconds, way * -1))));
    m_pBeast->run(forever(sequence(sineInOut(rotateTo(kStepSeconds, 2.5f)), sineInOut(rotateTo(kStepSeconds, -2.5f)))));
}
