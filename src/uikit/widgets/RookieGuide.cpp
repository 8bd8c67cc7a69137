#include "uikit/widgets/RookieGuide.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "uikit/Things.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/widgets/GuideSigns.h"

namespace {

constexpr float kFoot = 0.15f;

}  // namespace

Rect getPointedArea(const Node& control) {
    const auto* building = dynamic_cast<const BuildSprite*>(&control);
    if (building == nullptr) return getTapArea(control);
    // On maps its name lies over its foot.
    Rect seen = building->getSeenPart();
    seen.y += kFoot * seen.height;
    seen.height *= 1 - kFoot;
    return building->getWorldTransform().apply(seen);
}

bool RookieGuide::init() {
    setVisible(false);
    m_pFrame = add(Node::create());
    addHand();
    schedule({this, &RookieGuide::follow});
    return true;
}

void RookieGuide::addHand() {
    m_pHand = add(Node::create(), {.z = 1});
    Sprite* finger = m_pHand->add(Sprite::create("SecondUIIcon/finger_point.png"), {.at = {0, 0}, .anchor = {0, 0}});
    if (finger == nullptr) return;
    // Its tip is the lower left corner of the picture.
    finger->run(forever(sequence(sineInOut(moveTo(0.4f, finger->at(0.5f, 0.5f))), sineInOut(moveTo(0.4f, {0, 0})))));
    m_oReach = finger->at(1.5f, 1.5f);
}

void RookieGuide::pointAt(const Node* control) {
    if (m_pControl == control) return;
    m_pControl = control;
    m_pFrame->setContentSize({});
    follow();
}

void RookieGuide::follow() {
    const Node* control = m_pControl.get();
    setVisible(control != nullptr && control->isRunning());
    if (!isVisible() || getParent() == nullptr) return;
    const Rect area = getPointedArea(*control);
    const Point middle{area.x + area.width / 2, area.y + area.height / 2};
    setPosition(getParent()->toNode(middle));
    if (m_pFrame->getContentSize() != area.size()) surround(area.size());
    // At the edge of the window the hand comes from the other side, so that it is whole.
    const Size window = stage().size();
    m_pHand->setScale(middle.x + m_oReach.x > window.width ? -1 : 1, middle.y + m_oReach.y > window.height ? -1 : 1);
}

void RookieGuide::surround(Size size) {
    m_pFrame->removeAll();
    m_pFrame->setContentSize(size);
    m_pFrame->add(createGuideFrame(size));
    m_pFrame->add(createGuideRing(size));
}
