#include "uikit/boxes/PassingLayer.h"

#include <climits>
#include <string>
#include <utility>
#include <vector>

#include "engine/actions/Actions.h"
#include "engine/visuals/Animation.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/BMLayout.h"

namespace {

constexpr float kGrow = 0.25f;
constexpr float kSettle = 0.1f;

}  // namespace

bool PassingLayer::init(Point place, float seconds, uint8_t dusk) {
    if (!Layer::init()) return false;
    m_pDusk = add(ColorLayer::create({0, 0, 0, 0}));
    m_pDusk->run(fadeTo(kGrow, dusk));
    m_pGroup = add(Node::create(), {.at = at(place.x, place.y), .scale = 0.3f});
    m_pGroup->setPassesOpacity(true);
    m_pGroup->run(sequence(scaleTo(kGrow, 1.1f), scaleTo(kSettle, 1)));
    scheduleOnce({this, &PassingLayer::leave}, seconds);
    // It hears each touch first, and keeps none.
    setTouchPriority(INT_MIN);
    setTouchEnabled(true);
    return true;
}

bool PassingLayer::touchBegan(const Touch& /*touch*/) {
    leave();
    return false;
}

void PassingLayer::leave() {
    if (std::exchange(m_bLeaves, true)) return;
    fade();
    m_pDusk->stopAllActions();
    m_pDusk->run(fadeTo(kFade, 0));
    m_pGroup->stopAllActions();
    m_pGroup->run(together(scaleTo(kFade, 0.8f), fadeOut(kFade)));
    run(sequence(delay(kFade), removeSelf()));
}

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
