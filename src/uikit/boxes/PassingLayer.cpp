/*
 * Puts a scene over a darkened window, lets it grow into view and takes it away again. The first
 * touch and the timer set in init both end in leave, whose flag lets it act once: it fades dusk
 * and scene together, then removes the layer. The loose functions below delay the keeping of
 * touches, lift a node from below, and make lights.
 */
#include "uikit/boxes/PassingLayer.h"

#include <climits>
#include <string>
#include <utility>
#include <vector>

#include "engine/actions/Actions.h"
#include "engine/touch/Touch.h"
#include "engine/touch/TouchDispatcher.h"
#include "engine/visuals/Animation.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"

namespace {

constexpr float kGrow = 0.25f;
constexpr float kSettle = 0.1f;

}  // namespace

bool PassingLayer::init(Point place, float seconds, uint8_t dusk) {
    if (!Layer::init()) return false;
    m_pDusk = add(ColorLayer::create({0, 0, 0, 0}));
    m_pDusk->run(fadeTo(kGrow, dusk));
    m_pScene = add(Node::create(), {.at = at(place.x, place.y), .scale = 0.3f});
    m_pScene->setPassesOpacity(true);
    m_pScene->run(sequence(scaleTo(kGrow, 1.1f), scaleTo(kSettle, 1)));
    m_pGroup = m_pScene->add(Node::create());
    m_pGroup->setPassesOpacity(true);
    scheduleOnce({this, &PassingLayer::passBy}, seconds);
    // It hears each touch first.
    setTouchPriority(INT_MIN);
    setTouchEnabled(true);
    keepTouchesOnceSeen(*this);
    return true;
}

void PassingLayer::addGround(const Ref<Node>& ground) {
    m_bHasGround = true;
    // The scene may still be growing since init, and a ground covers the window only at full
    // scale.
    m_pScene->stopAllActions();
    m_pScene->setScale(1);
    if (m_pScene->add(ground, {.z = -1, .anchor = {0.5f, 0.5f}}) == nullptr) return;
    ground->setPassesOpacity(true);
    ground->setOpacity(0);
    ground->run(fadeIn(kGroundThere));
}

bool PassingLayer::touchBegan(const Touch& touch) {
    // He sees already what lies below.
    if (m_bLeaves) return false;
    // Comes before the tests below, so a tap that is let through also sends the layer away.
    leave();
    // Whoever taps where the page's way out shows through means that.
    const Node* wayOut = m_bHasGround ? nullptr : findWayOut();
    if (wayOut != nullptr && getTapArea(*wayOut).contains(touch.location)) return false;
    // For the first 0.4 seconds nothing is swallowed and the tap also reaches what lies below.
    // After that it is kept, with a cover only inside that part.
    return swallowsTouches() && (m_pCover == nullptr || getAreaInWindow(*m_pCover).contains(touch.location));
}

void PassingLayer::passBy() {
    // Has to be set before leave, which reads it for its fades: 0.5 seconds here, 0.2 after a
    // touch.
    m_fFade = kPassesBy;
    leave();
    if (m_bLeaves && m_bHasGround && m_pCover == nullptr) touches().rest(kPassesBy / 2);
}

void PassingLayer::leave() {
    if (std::exchange(m_bLeaves, true)) return;
    if (m_bHasGround && m_pCover == nullptr) touches().rest(kPageUnseen);
    fade();
    m_pDusk->stopAllActions();
    m_pDusk->run(sineIn(fadeTo(m_fFade, 0)));
    m_pScene->stopAllActions();
    m_pScene->run(sineIn(together(scaleTo(m_fFade, m_bHasGround ? 1 : 0.8f), fadeOut(m_fFade))));
    run(sequence(delay(m_fFade), removeSelf()));
}

void keepTouchesOnceSeen(Node& shown) {
    constexpr float kUntilSeen = 0.4f;
    shown.setSwallowsTouches(false);
    shown.run(sequence(delay(kUntilSeen), call({&shown, [&shown] { shown.setSwallowsTouches(true); }})));
}

// The node must already stand at its goal, which is read here. With the default wait it starts at
// 0.2 seconds, moves for 0.35 and arrives at 0.55.
void riseFromBelow(Node& cast, float wait) {
    const Point place = cast.getPosition();
    cast.setPositionY(place.y - BMLayout::size().height);
    cast.run(sequence(delay(wait), powerOut(moveTo(kCastThere - kGroundThere, place), 2.5f)));
}

// Six pictures of 0.07 seconds take 0.42, then it fades for 0.3. The first picture is there during
// the wait, too, unless the caller hides it.
Ref<Sprite> makeLightBurst(float width, float wait) {
    constexpr int kPictures = 6;
    std::vector<std::string> names;
    for (int i = 1; i <= kPictures; ++i) names.push_back("moment/burst" + std::to_string(i) + ".png");
    const Ref<Sprite> burst = Sprite::create(names.front());
    if (burst == nullptr) return nullptr;
    burst->setScale(BMLayout::toUnits(width) / burst->getWidth());
    burst->run(sequence(delay(wait), animate(Animation::create(names, 0.07f)), fadeOut(0.3f)));
    return burst;
}

Ref<Sprite> makeRays(float width, float seconds) {
    constexpr Color kSunlight{255, 208, 120};
    const Ref<Sprite> rays = Sprite::create("moment/rays.png");
    if (rays == nullptr) return nullptr;
    rays->setScale(BMLayout::toUnits(width) / rays->getWidth());
    rays->setColor(kSunlight);
    rays->setOpacity(150);
    rays->run(rotateBy(seconds, 10 * seconds));
    return rays;
}
