#include "uikit/boxes/BMModalLayer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "net/Notices.h"

namespace {

constexpr int64_t kLongestWait = 30'000;
// Quick answers show no flower: it comes after a moment, and then slowly.
constexpr float kFlowerDelay = 0.1f;
constexpr float kFlowerFade = 0.5f;
constexpr float kFlowerOpacity = 225;

}  // namespace

void BMModalLayer::cover(int messageId) {
    Scene* scene = stage().getScene();
    if (scene == nullptr) return;
    scene->removeByTag(kTag);
    scene->add(create(messageId), {.z = iZ_WAIT_LAYER, .tag = kTag});
    LOG_DEBUG("ModalLayer(msgId = %d) has been added", messageId);
}

Ref<BMModalLayer> BMModalLayer::create(int messageId) {
    return make<BMModalLayer>(messageId);
}

bool BMModalLayer::init(int messageId) {
    if (!Layer::init()) return false;
    m_iMsgId = messageId;
    m_lDeadline = getMillisServer() + kLongestWait;
    takeTouches(iTOUCH_WAIT_LAYER);
    m_pFlower = add(Sprite::create("BattleMap/chrome.png"), {.at = at(0.5f, 0.5f)});
    if (m_pFlower != nullptr) m_pFlower->setOpacity(0);
    schedule({this, &BMModalLayer::check});
    return true;
}

void BMModalLayer::onEnter() {
    Layer::onEnter();
    observe(this, "event_remove_modal_layer", &BMModalLayer::eventRmSelfOrNot);
}

void BMModalLayer::eventRmSelfOrNot(const int& messageId) {
    if (messageId != m_iMsgId) return;
    LOG_DEBUG("ModalLayer(msgId = %d) has been removed", m_iMsgId);
    removeFromParent();
}

void BMModalLayer::check(float seconds) {
    turnFlower(seconds);
    if (getMillisServer() <= m_lDeadline) return;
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
