#include "uikit/boxes/BMModalLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/scene/Stage.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/TouchDispatcher.h"
#include "net/BMNetMgr.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"

namespace {

constexpr float kLongestWait = 30;
// Quick answers show no flower: it comes after a moment, and then slowly.
constexpr float kFlowerDelay = 0.1f;
constexpr float kFlowerFade = 0.5f;
constexpr float kFlowerOpacity = 225;
/// On a button, in pixels of the widest device.
constexpr float kSmallFlower = 44;
/// While the connection is away, in the middle.
constexpr float kLargeFlower = 88;
/// What is larger than a button says nothing of where to look.
constexpr float kLargestButton = 200;

/// At the end of the tapped button, where it hides no word; or where the finger was.
Point findSmallPlace() {
    const Point finger = touches().getLastPlace();
    const Node* tapped = findTapped(finger);
    if (tapped == nullptr) return finger;
    const Rect button = tapped->getWorldTransform().apply(tapped->getTouchedPart());
    if (button.width > BMLayout::toUnits(kLargestButton)) return finger;
    const float edge = stage().size().width - BMLayout::toUnits(kSmallFlower) / 2;
    return {std::min(button.right(), edge), button.y + button.height / 2};
}

}  // namespace

void BMModalLayer::cover(int messageId) {
    Scene* scene = stage().getScene();
    if (scene == nullptr) return;
    // One that is there goes on turning its flower.
    auto* layer = scene->child<BMModalLayer>(kTag);
    if (layer == nullptr) {
        const Point place = findSmallPlace();
        layer = scene->add(create(), {.z = iZ_WAIT_LAYER, .tag = kTag});
        layer->placeFlower(place, kSmallFlower);
    }
    layer->await(messageId);
    LOG_DEBUG("The wait layer for the message %d has come", messageId);
}

bool BMModalLayer::init() {
    if (!Layer::init()) return false;
    // The flower stands at a place of the window.
    setMirrored(*this, false);
    takeTouches(iTOUCH_WAIT_LAYER);
    m_pFlower = add(Sprite::create("BattleMap/chrome.png"), {.at = at(0.5f, 0.5f)});
    if (m_pFlower != nullptr) m_pFlower->setOpacity(0);
    schedule({this, &BMModalLayer::check});
    return true;
}

void BMModalLayer::placeFlower(Point place, float size) {
    if (m_pFlower == nullptr) return;
    m_pFlower->setPosition(place);
    m_pFlower->setScale(BMLayout::toUnits(size) / m_pFlower->getWidth());
}

void BMModalLayer::await(int messageId) {
    m_iMsgId = messageId;
    m_fWaited = 0;
}

void BMModalLayer::onEnter() {
    Layer::onEnter();
    observe(this, "event_remove_modal_layer", &BMModalLayer::eventRmSelfOrNot);
}

void BMModalLayer::eventRmSelfOrNot(const int& messageId) {
    if (messageId != m_iMsgId) return;
    LOG_DEBUG("The wait layer for the message %d has gone", m_iMsgId);
    removeFromParent();
}

void BMModalLayer::check(float seconds) {
    turnFlower(seconds);
    // What was asked over a lost connection is never answered, but the login will be.
    if (BMNetMgr::sharedInstance().isConnecting()) {
        await(MessageName("loginToCp").getRoute()->getMessageId());
        placeFlower(at(0.5f, 0.5f), kLargeFlower);
    }
    m_fWaited += seconds;
    if (m_fWaited <= kLongestWait) return;
    post("event_toast_time_out");
    removeFromParent();
}

void BMModalLayer::turnFlower(float seconds) {
    m_fShown += seconds;
    if (m_pFlower == nullptr) return;
    const float faded = std::clamp((m_fShown - kFlowerDelay) / kFlowerFade, 0.0f, 1.0f);
    m_pFlower->setOpacity(static_cast<uint8_t>(faded * kFlowerOpacity));
    m_pFlower->setRotation(std::max(m_fShown - kFlowerDelay, 0.0f) * 360);
}
