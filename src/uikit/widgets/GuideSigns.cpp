#include "uikit/widgets/GuideSigns.h"

#include <algorithm>

#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "engine/visuals/NineSlice.h"

namespace {

constexpr const char* kPointedFrame = "AdrMain/yindaokuang.png";
constexpr float kAppears = 0.4f;
constexpr float kVanishes = 0.5f;

/// From small to nearly its size as it appears, and on as it fades.
struct Swell {
    float small;
    float full;
    float large;
};

Ref<NineSlice> createFrame(Size around) {
    auto frame = NineSlice::create(kPointedFrame);
    if (frame == nullptr || around == Size{}) return frame;
    frame->setContentSize(around);
    return frame;
}

Ref<Action> pulse(const Swell& swell) {
    const auto appear =
        together(fadeIn(kAppears), sequence(scaleTo(0.1f, swell.small), scaleTo(kAppears - 0.1f, swell.full)));
    const auto vanish = together(fadeOut(kVanishes), scaleTo(kVanishes, swell.large));
    return forever(sequence(appear, vanish, scaleTo(0, 1)));
}

/// Whether a node shields what lies behind it, itself or by a screen or box in it.
bool shields(const Node& node, int depth) {
    if (!node.isVisible()) return false;
    if (node.isModal() && node.isTouchEnabled()) return true;
    return depth > 0 && std::ranges::any_of(node.getChildren(),
                                            [depth](const Ref<Node>& child) { return shields(*child, depth - 1); });
}

/// Whether a screen or a box has opened in front of a node.
bool isCovered(const Node& place) {
    constexpr int kBoxesDepth = 1;
    for (const Node* node = &place; node->getParent() != nullptr; node = node->getParent()) {
        const auto& siblings = node->getParent()->getChildren();
        const auto own = std::ranges::find_if(siblings, [node](const Ref<Node>& one) { return one.get() == node; });
        if (std::any_of(own + 1, siblings.end(), [](const Ref<Node>& one) { return shields(*one, kBoxesDepth); }))
            return true;
    }
    return false;
}

/// Whether no list has scrolled it out of sight.
bool isInView(const Node& place) {
    const Point point = place.toWorld({});
    for (const Node* node = place.getParent(); node != nullptr; node = node->getParent()) {
        if (node->isClipping() && !node->containsWorldPoint(point)) return false;
    }
    return true;
}

/// The pointing hand itself, above all that the scene has. It goes with its place.
class Hand final : public Node {
public:
    bool init(const Node& place, FingerSide side);

private:
    void follow();

    Weak<const Node> m_pPlace;
    /// From its tip to its far corner, when it is drawn back.
    Point m_oReach;
};

bool Hand::init(const Node& place, FingerSide side) {
    const auto finger = Sprite::create("SecondUIIcon/finger_point.png");
    if (finger == nullptr) return false;
    m_pPlace = &place;
    finger->setAnchor({0, 0});
    const bool fromLeft = side == FingerSide::LowerLeft || side == FingerSide::UpperLeft;
    const bool fromBelow = side == FingerSide::LowerLeft;
    finger->setFlipX(fromLeft);
    finger->setFlipY(fromBelow);
    // Its tip is the lower left corner of the picture.
    const Point touching = finger->at(fromLeft ? -1 : 0, fromBelow ? -1 : 0);
    const Point away = touching + finger->at(fromLeft ? -0.5f : 0.5f, fromBelow ? -0.5f : 0.5f);
    m_oReach = {(fromLeft ? -1.5f : 1.5f) * finger->getWidth(), (fromBelow ? -1.5f : 1.5f) * finger->getHeight()};
    add(finger, {.at = touching});
    if (side != FingerSide::Still) {
        finger->run(forever(sequence(sineInOut(moveTo(0.4f, away)), sineInOut(moveTo(0.4f, touching)))));
    }
    schedule({this, &Hand::follow});
    return true;
}

void Hand::follow() {
    const Node* place = m_pPlace.get();
    if (place == nullptr || !place->isRunning()) return removeFromParent();
    const Point tip = place->toWorld({});
    const Rect window{0, 0, stage().size().width, stage().size().height};
    setPosition(getParent()->toNode(tip));
    // At the edge of the window it comes from the other side, so that it is whole.
    setScaleX(window.contains({tip.x + m_oReach.x, tip.y}) ? 1 : -1);
    setScaleY(window.contains({tip.x, tip.y + m_oReach.y}) ? 1 : -1);
    setVisible(place->isVisibleWithAncestors() && isInView(*place) && !isCovered(*place));
}

/// Where the hand points. It puts one into each scene that it comes to.
class FingerPlace final : public Node {
public:
    bool init(FingerSide side) {
        m_eSide = side;
        schedule({this, &FingerPlace::showHand});
        return true;
    }

private:
    void showHand() {
        if (m_pHand) return;
        Node* scene = this;
        while (scene->getParent() != nullptr) scene = scene->getParent();
        const auto hand = make<Hand>(*this, m_eSide);
        if (hand == nullptr) return unscheduleAll();
        hand->setVisible(false);
        m_pHand = scene->add(hand, {.z = iZ_GUIDE_LAYER});
    }

    FingerSide m_eSide = FingerSide::UpperRight;
    Weak<Node> m_pHand;
};

}  // namespace

Ref<Node> createGuideFrame(Size around, float delaySeconds) {
    const Ref<NineSlice> frame = createFrame(around);
    if (frame != nullptr) frame->run(sequence(delay(delaySeconds), pulse({0.9f, 1, 1.15f})));
    return frame;
}

Ref<Node> createGuideRing(Size around) {
    const Ref<NineSlice> ring = createFrame(around);
    if (ring == nullptr) return nullptr;
    ring->setOpacity(0);
    ring->run(sequence(delay(kAppears), pulse({0.7f, 0.918f, 1.239f})));
    return ring;
}

Ref<Node> createGuideFinger(FingerSide side) {
    return make<FingerPlace>(side);
}
