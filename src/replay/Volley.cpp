/*
 * Lets shots fly in arcs from one group to another, each one a hidden picture that appears after
 * its wait, flies and removes itself. A volley spreads its shots over a fixed time and takes their
 * places and waits from the number of the shot, so that the same options give the same picture.
 * Shadows and spent shots go to the litter node instead, and so don't depend on the volley's own
 * life. The rain over a window shares the flight, but spreads its shots by shares of two areas.
 */
#include "replay/Volley.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/actions/Actions.h"
#include "engine/visuals/ColorLayer.h"
#include "replay/Arms.h"
#include "replay/Ground.h"

namespace {

constexpr float kShotFlies = 0.5f;
/// How far before his feet somebody holds his bow.
constexpr float kHeldOut = 80;
/// Of those who stand there, to the others.
constexpr float kBehind = 190;
/// Only some of them are seen again.
constexpr int kBetweenSpent = 4;

/// From 0 to 1, without a pattern that one sees.
float strew(int i) {
    // For numbers from 0 on it stays below 1, which the timing in shoot relies on: 1 gives 14/23,
    // 2 gives 5/23. It repeats after 23.
    return static_cast<float>(i * 37 % 23) / 23;
}

/// The air behind what flies.
void addTrail(Sprite& shot, BattleSide side) {
    constexpr Size kTrail{44, 2};
    // Behind the tail: left of a shot that flies to the right, and right of one that flies to the
    // left.
    const float x = side == BattleSide::Attack ? -kTrail.width : shot.getWidth();
    shot.add(ColorLayer::create({255, 250, 226, 70}, kTrail), {.at = {x, shot.getHeight() / 2}, .z = -1});
}

/// On a high arc, with its head before it all the way.
Ref<Action> fly(Sprite& shot, BattleSide side, float height, Point end, float seconds) {
    // The shot must already be at its start, as the curve is reckoned from where it is now.
    const Point from = shot.getPosition();
    const Point third = (end - from) / 3;
    const Point up{0, height};
    const auto getAngle = [side](Point way) {
        constexpr float kHalfCircle = 180;
        // Reckoned as if both sides shot to the right, then given the sign of the side, since the
        // picture is flipped and not turned by half a circle.
        return forward(side, -kHalfCircle / std::numbers::pi_v<float> * std::atan2(way.y, forward(side, way.x)));
    };
    shot.setFlipX(side == BattleSide::Defence);
    // A curve leaves towards its first control point and arrives from its second. These are the
    // same two directions, so the head follows the arc.
    shot.setRotation(getAngle(third + up));
    return together(curveTo(seconds, {from + third + up, end - third + up, end}),
                    rotateTo(seconds, getAngle(third - up)));
}

}  // namespace

bool Volley::init(const Options& options) {
    // Without places there is nothing to shoot from or at; shoot divides by both sizes, and
    // castShadow takes the first of each.
    if (options.from.empty() || options.to.empty()) return true;
    constexpr int kMany = 16;
    constexpr int kTimes = 3;
    // With a volley of 10, the last one has 30 shots, but four men shoot no more than 8.
    const int shots =
        std::min(options.isLast ? kTimes * options.arms.volley : options.arms.volley, 2 * std::max(options.men, 1));
    for (int i = 0; i < shots; ++i) shoot(options, i, shots);
    // The additional shots of a last volley don't count here: a small one casts no shadow even
    // when it is tripled.
    if (std::min(shots, options.arms.volley) >= kMany) castShadow(options);
    return true;
}

void Volley::castShadow(const Options& options) {
    constexpr float kBelow = 90;
    const Point down{0, -Ground::toUnits(kBelow)};
    Sprite* shadow = options.litter->add(Sprite::create("battle/shadow.png"), {.at = options.from.front() + down});
    if (shadow == nullptr) return;
    shadow->setScale(2.6f, 6);
    shadow->setVisible(false);
    shadow->run(sequence(delay(options.wait + 0.1f), ::show(), moveTo(kShotFlies + 0.2f, options.to.front() + down),
                         fadeOut(0.25f), removeSelf()));
}

void Volley::shoot(const Options& options, int shot, int shots) {
    const BattleSide side = options.side;
    // Changes where and when a shot comes down from volley to volley, while its start depends on
    // the shot alone.
    const int dice = shot + 3 * options.number;
    const auto which = static_cast<size_t>(shot);
    constexpr int kMany = 9;
    const bool areMany = options.arms.volley > kMany;
    const float spread = Ground::toUnits(areMany ? 66 : 16);
    // From before his bow.
    const Point bow{forward(side, Ground::toUnits(kHeldOut)), 0};
    Point from =
        options.from[which % options.from.size()] + bow + Point{scatter(shot), scatter(shot + 4)} * spread * 0.5f;
    // Most of them shoot from behind those who are seen.
    if (shot >= options.arms.volley || (areMany && shot % 3 != 0))
        from = from + Point{forward(side, -Ground::toUnits(kBehind * strew(shot))), spread};
    const Point end =
        options.to[which % options.to.size()] + Point{scatter(dice + 3) * 1.5f, scatter(dice + 7)} * spread;
    Sprite* picture = add(Sprite::create(options.arms.shot), {.at = from, .scale = kShotsSize});
    if (picture == nullptr) return;
    picture->setVisible(false);
    addTrail(*picture, side);
    // Ten shots begin 0.035 seconds apart on average. Even the last begins before 0.35, flies for
    // 0.5 and so lands within kSeconds.
    const float interval = (kSeconds - kShotFlies) / static_cast<float>(shots);
    // No two fly on the same way.
    const float wait = options.wait + interval * (static_cast<float>(shot) + strew(dice));
    const float height = Ground::toUnits(options.arms.height * (0.5f + strew(dice + 1)));
    picture->run(sequence(delay(wait), ::show(), fly(*picture, side, height, end, kShotFlies), removeSelf()));
    // Appears in the moment in which its shot lands and is removed, a little below that place.
    if (options.arms.spent != nullptr && shot % kBetweenSpent == 0)
        leaveSpent(options, end - Point{0, Ground::toUnits(60)}, wait + kShotFlies);
}

void Volley::leaveSpent(const Options& options, Point place, float wait) {
    Sprite* spent = options.litter->add(Sprite::create(options.arms.spent), {.at = place, .anchor = {0.5f, 0}});
    if (spent == nullptr) return;
    spent->setFlipX(options.side == BattleSide::Defence);
    spent->setVisible(false);
    spent->run(sequence(delay(wait), ::show()));
}

void rainShots(Node& window, const Rain& rain) {
    constexpr int kShots = 60;
    constexpr float kBetween = 0.01f;
    constexpr float kSeconds = 0.65f;
    const auto place = [&](const Rect& area, Point share) {
        return window.at(mirror(rain.side, area.x + share.x * area.width), area.y + share.y * area.height);
    };
    for (int i = 0; i < kShots; ++i) {
        // Scattered, but the same each time.
        const auto share = [i](int factor) { return static_cast<float>(i * factor % kShots) / kShots; };
        // None of the factors shares a divisor with 60, so each share takes all 60 values once:
        // the areas are covered evenly, without two shots in one column or row.
        const Point start = place(rain.from, {share(37), share(11)});
        const Point end = place(rain.to, {share(53), share(29)});
        Sprite* shot = window.add(Sprite::create(rain.shot), {.at = start, .scale = rain.size});
        if (shot == nullptr) return;
        shot->setVisible(false);
        const float high = rain.high * window.getHeight() * (0.6f + 0.8f * share(17));
        shot->run(sequence(delay(rain.wait + kBetween * static_cast<float>(i)), ::show(),
                           fly(*shot, rain.side, high, end, kSeconds), removeSelf()));
    }
}
