/*
 * Moves a side's banner along with its node, and plays the banner's own gestures on top. Marches,
 * presses and retreats shift the whole node, with distances mirrored by its X scale, so the same
 * numbers serve both directions. Raising, hiding and falling act on the banner alone. The node's
 * origin is the resting place to which steps lead back.
 */
#include "replay/Followers.h"

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"

bool Followers::init(const Options& options) {
    const float scale = BMLayout::factor().value;
    // Behind all others, at their edge.
    constexpr Point kPlace{-152, 430};
    m_pBanner =
        add(createFlags("banner", options.colours, options.team), {.at = {kPlace.x, kPlace.y * options.ground.depth},
                                                                   .z = -toInt(kPlace.y),
                                                                   .anchor = {0.1f, 0},
                                                                   .scale = scale});
    return true;
}

void Followers::moveBy(float way, float seconds) {
    run(::moveBy(seconds, {way * getScaleX(), 0}));
}

void Followers::march(float way, float seconds) {
    // With a way of 300 and an X scale of -1 it starts at 300 and moves by -300, so it ends at 0.
    setPosition({-way * getScaleX(), 0});
    moveBy(way, seconds);
}

void Followers::pressForward(float seconds) {
    constexpr float kPress = 40;
    moveBy(kPress, seconds);
}

void Followers::stepBack(float seconds) {
    // An absolute target undoes any earlier press, however far it went.
    run(moveTo(seconds, {}));
}

void Followers::raiseBanner() {
    constexpr float kRises = 0.14f;
    constexpr float kWaves = 0.18f;
    constexpr float kLean = 9;
    if (m_pBanner == nullptr) return;
    const float scale = BMLayout::factor().value;
    // Scales are absolute, so both carry the layout's factor; the whole gesture lasts 1.09
    // seconds.
    m_pBanner->run(
        sequence(sineOut(scaleTo(kRises, 1.4f * scale)),
                 repeat(2, sequence(sineInOut(rotateTo(kWaves, kLean)), sineInOut(rotateTo(kWaves, -kLean)))),
                 rotateTo(kWaves / 2, 0), scaleTo(kRises, scale)));
}

void Followers::hideBanner(float seconds) {
    constexpr float kFade = 0.12f;
    // Both fades count towards the time, which must therefore be at least 0.24 seconds.
    if (m_pBanner == nullptr) return;
    // Whatever they do meanwhile.
    run(sequence(on(m_pBanner, fadeOut(kFade)), delay(seconds - 2 * kFade), on(m_pBanner, fadeIn(kFade))));
}

void Followers::yield(float way, float seconds) {
    constexpr float kWavers = 0.25f;
    constexpr float kFalls = 0.5f;
    constexpr float kLies = 84;
    if (m_pBanner == nullptr) return goHome(way, seconds);
    // A wave still running would turn the banner against its fall.
    m_pBanner->stopAllActions();
    // Beside a wall it would lie in the air.
    m_pBanner->run(sequence(sineInOut(rotateTo(kWavers, -8)), sineIn(rotateTo(kFalls, kLies)), fadeOut(kFalls)));
}

void Followers::goHome(float way, float seconds) {
    // Turning the parts and not the node keeps its X scale, on which the direction of the move
    // depends.
    for (const Ref<Node>& part : getChildren()) part->setScaleX(-part->getScaleX());
    moveBy(-way, seconds);
}
