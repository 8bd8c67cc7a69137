/*
 * Shows a blow as it lands: dust from the ground at the feet of whoever is hit and, for some kinds
 * of hit, a short flash at the place itself. prepareImpact() reads the flash ahead, and
 * showImpact() puts both among the fighters.
 */
#include "replay/Impact.h"

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "replay/Ground.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Effects.h"

namespace {

/// What flashes there; null for horses.
constexpr const char* getFlash(Hit hit) {
    // The entries follow the values of Hit, so a new kind needs its own here; without one the
    // index would run past the end.
    constexpr const char* kFlashes[] = {nullptr, "shot/thrust.png", "shot/slash.png", nullptr, nullptr};
    return kFlashes[static_cast<size_t>(hit)];
}

}  // namespace

void prepareImpact(Hit hit) {
    if (getFlash(hit) != nullptr) pictures().readAhead(getFlash(hit));
}

void showImpact(Node& field, const Ground& ground, const Impact& impact, BattleSide side) {
    constexpr float kSize = 0.7f;
    constexpr float kBursts = 0.16f;
    constexpr float kGrows = 1.2f;
    constexpr float kCloud = 1.6f;
    /// Where horses throw men aside.
    constexpr float kWallOfDust = 2.7f;
    // Before whoever is hit, and behind those who are nearer.
    const int order = -toInt(impact.feet.y) + 1;
    // Lower feet are nearer and get a higher order: at 200 it is -199, at 150 it is -149.
    field.add(makeEffect({.animation = ground.dust, .secondsPerFrame = 0.14f}),
              {.at = impact.feet,
               .z = order,
               .anchor = {0.5f, 0.16f},
               .scale = impact.hit == Hit::Ride ? kWallOfDust : kCloud});
    if (getFlash(impact.hit) == nullptr) return;
    Sprite* flash = field.add(Sprite::create(getFlash(impact.hit)), {.at = impact.at, .z = order, .scale = kSize});
    if (flash == nullptr) return;
    flash->setFlipX(side == BattleSide::Defence);
    // The flash stands still for the 0.08 seconds of the halt, then grows from 0.7 to 0.84 while
    // it fades, and is gone after 0.24.
    flash->run(
        sequence(delay(Impact::kHolds), together(sineOut(scaleBy(kBursts, kGrows)), fadeOut(kBursts)), removeSelf()));
}
