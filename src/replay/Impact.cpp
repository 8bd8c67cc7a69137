#include "replay/Impact.h"

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/widgets/Effects.h"

void showImpact(Node& field, const Impact& impact, BattleSide side) {
    constexpr float kSize = 0.9f;
    constexpr float kBursts = 0.22f;
    constexpr float kGrows = 1.35f;
    constexpr float kCloud = 1.6f;
    /// Where horses throw men aside.
    constexpr float kWallOfDust = 2.7f;
    // Before whoever is hit, and behind those who are nearer.
    const int order = -toInt(impact.feet.y) + 1;
    const bool isWall = impact.picture == nullptr;
    field.add(makeEffect({.animation = "chuchang", .secondsPerFrame = 0.14f}),
              {.at = impact.feet, .z = order, .anchor = {0.5f, 0.16f}, .scale = isWall ? kWallOfDust : kCloud});
    if (isWall) return;
    Sprite* flash = field.add(Sprite::create(impact.picture), {.at = impact.at, .z = order, .scale = kSize});
    if (flash == nullptr) return;
    flash->setFlipX(side == BattleSide::Defence);
    flash->run(
        sequence(delay(Impact::kHolds), together(sineOut(scaleBy(kBursts, kGrows)), fadeOut(kBursts)), removeSelf()));
}
