/*
 * Builds a row of prop pictures from left to right, and builds it anew whenever the list differs
 * from the one shown last. A prop missing from that last list flies in through holdUp(), unless
 * this is the first showing, and meanwhile the whole node stands in front of the men.
 */
#include "actions/TakenAlong.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"

namespace {

// By fractions of the picture: those who march carry it above their heads.
constexpr Point kFirst{0.34f, 0.73f};
constexpr float kHeight = 0.34f;
/// Of a thing's width, to the next one.
constexpr float kStep = 1.1f;
constexpr Point kHeldUp{0.5f, 0.52f};
constexpr float kLarger = 2.4f;
// The sum of holdUp()'s first three steps, 0.18 + 0.1 + 0.45 seconds: then the thing sets off for
// its place, so change both together.
constexpr float kUntilCarried = 0.73f;
constexpr int kBeforeMen = 1;

void holdUp(Sprite& thing, Point from) {
    const Point place = thing.getPosition();
    const float size = thing.getScaleX();
    thing.setPosition(from);
    thing.setScale(0.2f * size);
    thing.run(sequence(sineOut(scaleTo(0.18f, 1.15f * kLarger * size)), scaleTo(0.1f, kLarger * size), delay(0.45f),
                       together(sineInOut(moveTo(0.3f, place)), sineInOut(scaleTo(0.3f, size)))));
}

}  // namespace

void TakenAlong::show(const std::vector<int>& props, bool isFirst) {
    if (props == m_vecShown) return;
    removeAll();
    float left = kFirst.x * getWidth();
    for (const int prop : props) {
        Sprite* thing = add(Sprite::create(formatStr("medal/P_%d.png", prop)),
                            {.at = {left, kFirst.y * getHeight()}, .height = kHeight * getHeight()});
        if (thing == nullptr) continue;
        // Measured before holdUp() shrinks the thing, or the next one would stand too close.
        left += kStep * thing->getBoundingBox().width;
        const bool isNew = std::ranges::find(m_vecShown, prop) == m_vecShown.end();
        if (!isNew || isFirst) continue;
        holdUp(*thing, at(kHeldUp.x, kHeldUp.y));
        setZOrder(kBeforeMen);
        run(sequence(delay(kUntilCarried), call({this, [this] { setZOrder(kBehindMen); }})));
    }
    m_vecShown = props;
}
