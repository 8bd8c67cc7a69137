#include "uikit/widgets/ReverseTimeLayer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/TimeText.h"
#include "engine/text/Label.h"
#include "uikit/BMLayout.h"

Ref<ReverseTimeLayer> ReverseTimeLayer::create(int64_t seconds) {
    auto countdown = make<ReverseTimeLayer>();
    if (countdown != nullptr) countdown->setTime(seconds);
    return countdown;
}

Ref<ReverseTimeLayer> ReverseTimeLayer::createUntil(int64_t endMillis) {
    auto countdown = make<ReverseTimeLayer>();
    if (countdown == nullptr) return nullptr;
    countdown->m_lEndMillis = std::max<int64_t>(endMillis, 0);
    countdown->m_bCounts = true;
    countdown->m_lSeconds = std::max<int64_t>(0, (countdown->m_lEndMillis - getMillisServer()) / 1000);
    countdown->show();
    countdown->schedule({countdown.get(), &ReverseTimeLayer::followClock}, {.every = 1});
    return countdown;
}

bool ReverseTimeLayer::init() {
    if (!Layer::init()) return false;
    m_pLabel = add(Label::create("", {.font = "Helvetica-Bold", .size = 20, .color = kBlack}));
    show();
    return true;
}

void ReverseTimeLayer::startRevrse() {
    if (m_bCounts) return;
    m_bCounts = true;
    schedule({this, &ReverseTimeLayer::countDown}, {.every = 1});
}

void ReverseTimeLayer::stopRevrse() {
    m_bCounts = false;
    unschedule({this, &ReverseTimeLayer::countDown});
}

void ReverseTimeLayer::countDown() {
    if (m_lSeconds == 0) return finish();
    setTime(m_lSeconds - 1);
    if (m_lSeconds >= m_lCallBelow) return;
    m_lCallBelow = 0;
    m_oCall();
}

void ReverseTimeLayer::followClock() {
    const int64_t left = m_lEndMillis - getMillisServer();
    // The last second is shown to its end.
    if (left <= -1000) return finish();
    setTime(left / 1000);
}

void ReverseTimeLayer::finish() {
    stopRevrse();
    unschedule({this, &ReverseTimeLayer::followClock});
    m_oCall();
}

void ReverseTimeLayer::setTime(int64_t seconds) {
    m_lSeconds = std::max<int64_t>(0, seconds);
    show();
}

void ReverseTimeLayer::setFont(std::string_view font, float size) {
    m_pLabel->setFont(font, size);
    show();
}

void ReverseTimeLayer::setTimeColor(Color color) {
    m_pLabel->setColor(color);
}

void ReverseTimeLayer::show() {
    m_pLabel->setText(formatSecondEx(m_lSeconds));
    setContentSize(m_pLabel->getContentSize());
}
