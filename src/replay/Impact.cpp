#include "replay/Impact.h"

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "replay/Ground.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Effects.h"

namespace {

constexpr const char* kHalfShield = "shot/half_shield.png";

/// What flashes there; null for horses.
constexpr const char* getFlash(Hit hit) {
    constexpr const char* kFlashes[] = {nullptr, "shot/thrust.png", "shot/slash.png", nullptr};
    return kFlashes[static_cast<size_t>(hit)];
}

/// Its halves part, whirl up to both sides and lie there for a moment.
void splitShield(Node& field, const Impact& impact, int order) {
    constexpr float kUp = 0.34f;
    constexpr float kDown = 0.36f;
    constexpr float kLies = 0.5f;
    constexpr float kFades = 0.2f;
    constexpr float kQuarter = 90;
    const float unit = Ground::toUnits(0.9f * impact.size);
    for (const float way : {-1.0f, 1.0f}) {
        Sprite* half = field.add(Sprite::create(kHalfShield), {.at = impact.at + Point{way * 8 * unit, 0},
                                                               .z = order,
                                                               .anchor = {0.5f, 0.1f},
                                                               .scale = unit * BMLayout::factor().value});
        if (half == nullptr) return;
        half->setRotation(way * kQuarter);
        const Point up = Point{way * 60, 210} * unit;
        const Point down{way * 34 * unit, impact.feet.y - impact.at.y - up.y};
        half->run(sequence(delay(Impact::kHolds), together(sineOut(moveBy(kUp, up)), rotateBy(kUp, way * kQuarter)),
                           together(sineIn(moveBy(kDown, down)), rotateBy(kDown, way * 2 * kQuarter)), delay(kLies),
                           fadeOut(kFades), removeSelf()));
    }
}

}  // namespace

void prepareImpact(Hit hit) {
    if (getFlash(hit) != nullptr) pictures().readAhead(getFlash(hit));
    if (hit == Hit::Cut) pictures().readAhead(kHalfShield);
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
    field.add(makeEffect({.animation = ground.dust, .secondsPerFrame = 0.14f}),
              {.at = impact.feet,
               .z = order,
               .anchor = {0.5f, 0.16f},
               .scale = impact.hit == Hit::Ride ? kWallOfDust : kCloud});
    if (impact.hit == Hit::Cut && impact.isFirst) splitShield(field, impact, order);
    if (getFlash(impact.hit) == nullptr) return;
    Sprite* flash = field.add(Sprite::create(getFlash(impact.hit)), {.at = impact.at, .z = order, .scale = kSize});
    if (flash == nullptr) return;
    flash->setFlipX(side == BattleSide::Defence);
    flash->run(
        sequence(delay(Impact::kHolds), together(sineOut(scaleBy(kBursts, kGrows)), fadeOut(kBursts)), removeSelf()));
}
