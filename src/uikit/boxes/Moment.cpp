/*
 * Shows moments one after another: a thing with rays, a burst and words over a darkened popup
 * layer. showMoment() puts a moment into a queue, and a timer looks every 0.1 seconds whether the
 * next may come. It may not while another is seen, while a story given to holdMoments() is running
 * and visible, or while there is no root or popup layer. Each one leaves by itself or at a touch,
 * whichever comes first.
 */
#include "uikit/boxes/Moment.h"

#include <algorithm>
#include <climits>
#include <deque>
#include <vector>

#include "base/SceneTable.h"
#include "base/SessionSingleton.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Stage.h"
#include "engine/visuals/Animation.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/PanelTitle.h"

namespace {

// Seconds: a moment grows for 0.25, settles for 0.1 and stays for 1.3, so it begins to leave after
// 1.65 and is gone after 1.95.
constexpr float kGrow = 0.25f;
constexpr float kSettle = 0.1f;
constexpr float kStay = 1.3f;
constexpr float kFade = 0.3f;
constexpr uint8_t kDusk = 191;

constexpr float kRaysWidth = 570;
constexpr uint8_t kRaysOpacity = 150;
constexpr float kBurstWidth = 504;
constexpr int kBurstPictures = 6;
constexpr float kThingSize = 230;
constexpr float kTextY = 189;
constexpr float kNameY = -156;
/// Of the window.
constexpr float kWordsWidth = 0.9f;

Ref<Sprite> makeRays() {
    const Ref<Sprite> rays = Sprite::create("moment/rays.png");
    if (rays == nullptr) return nullptr;
    rays->setScale(BMLayout::toUnits(kRaysWidth) / rays->getWidth());
    rays->setOpacity(kRaysOpacity);
    // The turn of 20 degrees lasts the full 1.95 seconds, so the rays never stand still while they
    // are seen.
    rays->run(rotateBy(kGrow + kSettle + kStay + kFade, 20));
    return rays;
}

// Six pictures of 0.07 seconds play for 0.42 seconds, then the last one fades. Without the first
// picture there is no burst, as its width is needed for the scale.
Ref<Sprite> makeBurst() {
    std::vector<std::string> names;
    for (int i = 1; i <= kBurstPictures; ++i) names.push_back("moment/burst" + std::to_string(i) + ".png");
    const Ref<Sprite> burst = Sprite::create(names.front());
    if (burst == nullptr) return nullptr;
    burst->setScale(BMLayout::toUnits(kBurstWidth) / burst->getWidth());
    burst->run(sequence(animate(Animation::create(names, 0.07f)), fadeOut(kFade)));
    return burst;
}

/// What is seen of a moment.
class MomentLayer final : public Layer {
public:
    static Ref<MomentLayer> create(const Moment& moment) { return make<MomentLayer>(moment); }
    bool init(const Moment& moment);
    // A touch sends the moment away, but false lets the same touch go on to what lies below.
    bool touchBegan(const Touch&) override {
        leave();
        return false;
    }

private:
    void leave();

    ColorLayer* m_pDusk = nullptr;
    Node* m_pGroup = nullptr;
    bool m_bLeaves = false;
};

bool MomentLayer::init(const Moment& moment) {
    if (!Layer::init()) return false;
    m_pDusk = add(ColorLayer::create({0, 0, 0, 0}));
    m_pDusk->run(fadeTo(kGrow, kDusk));
    m_pGroup = add(Node::create(), {.at = at(0.5f, 0.5f), .scale = 0.3f});
    m_pGroup->setPassesOpacity(true);
    m_pGroup->add(makeRays());
    m_pGroup->add(makeBurst());
    // The longer side is brought to kThingSize, so a wide thing and a tall one take up equal room.
    // The 1.0f keeps a thing without size from dividing by zero.
    if (Node* thing = m_pGroup->add(moment.thing, {.at = {0, 0}, .anchor = {0.5f, 0.5f}}))
        thing->setScale(BMLayout::toUnits(kThingSize) / std::max({thing->getWidth(), thing->getHeight(), 1.0f}));
    const float room = kWordsWidth * getWidth();
    m_pGroup->add(PanelTitle::create(moment.text, {.font = "Helvetica-Bold", .size = 60, .maxWidth = room}),
                  {.at = {0, BMLayout::toUnits(kTextY)}});
    if (!moment.name.empty()) {
        m_pGroup->add(NamePlate::create(moment.name, {.font = "Helvetica-Bold", .size = 32, .maxWidth = room}),
                      {.at = {0, BMLayout::toUnits(kNameY)}});
    }
    // Grows from 0.3 past its full size to 1.1, then falls back to 1.
    m_pGroup->run(sequence(scaleTo(kGrow, 1.1f), scaleTo(kSettle, 1)));
    scheduleOnce({this, &MomentLayer::leave}, kGrow + kSettle + kStay);
    // It hears each touch first, and keeps none.
    setTouchPriority(INT_MIN);
    setTouchEnabled(true);
    return true;
}

// Both the timer and any number of touches may call this, so only the first call counts. What
// still runs is stopped before the fade, or a touch during the growing would leave two scalings at
// work on the same group. The layer removes itself once the fade is over.
void MomentLayer::leave() {
    if (std::exchange(m_bLeaves, true)) return;
    m_pDusk->stopAllActions();
    m_pDusk->run(fadeTo(kFade, 0));
    m_pGroup->stopAllActions();
    m_pGroup->run(together(scaleTo(kFade, 0.8f), fadeOut(kFade)));
    run(sequence(delay(kFade), removeSelf()));
}

/// Those that wait go with the session, and so does the one that is seen.
class Moments final : public Object, public SessionSingleton<Moments> {
public:
    // The layer belongs to the popup layer, not to this queue, so it has to be taken away here.
    ~Moments() override {
        if (const Ref<Node> shown = m_pShown.lock()) shown->removeFromParent();
    }
    bool isBusy() const { return m_pShown != nullptr && m_pShown->isRunning(); }
    void add(const Moment& moment) {
        m_vecWaiting.push_back(moment);
        timers().schedule({this, &Moments::showNext}, {.every = 0.1f});
        // Tried at once, so that a moment with nothing in its way need not wait for the timer.
        showNext();
    }

private:
    void showNext();

    std::deque<Moment> m_vecWaiting;
    Weak<Node> m_pShown;
};

// Made once and never deleted, so it can still be used while other static objects are being
// destroyed.
std::vector<Weak<const Node>>& stories() {
    static auto* nodes = new std::vector<Weak<const Node>>;
    return *nodes;
}

// Stories that no longer exist are dropped first; the check after it follows each pointer without
// asking again.
bool isHeld() {
    std::erase_if(stories(), [](const Weak<const Node>& story) { return story == nullptr; });
    return std::ranges::any_of(
        stories(), [](const Weak<const Node>& story) { return story->isRunning() && story->isVisibleWithAncestors(); });
}

// With an empty queue the timer is switched off, and the next add() starts it again. When
// something is in the way the moment stays in the queue for the next try.
void Moments::showNext() {
    if (m_vecWaiting.empty()) return timers().unschedule({this, &Moments::showNext});
    Node* popup = isBusy() || isHeld() || stage().getRootLayer() == nullptr ? nullptr : getPopupLayer();
    if (popup == nullptr) return;
    const Moment moment = m_vecWaiting.front();
    m_vecWaiting.pop_front();
    m_pShown = popup->add(MomentLayer::create(moment), {.z = iZ_BOX + 1});
    if (moment.sound != nullptr) (AudioMgr::sharedInstance().*moment.sound)();
}

}  // namespace

void showMoment(const Moment& moment) {
    Moments::createInstance()->add(moment);
}

void holdMoments(const Node* story) {
    stories().emplace_back(story);
}
