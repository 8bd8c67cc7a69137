/*
 * Shows the time left until a moment of the server's clock. Each tick reckons anew from that
 * moment instead of counting down, so late or lost ticks add up to no error. While stopped, only
 * the seconds are kept, and starting makes a new end from them.
 */
#include "uikit/widgets/ReverseTimeLayer.h"

#include <algorithm>
#include <utility>

#include "base/BMClock.h"
#include "uikit/GameTerms.h"

namespace {

/// How late a tick may come and still show its own second.
constexpr int64_t kLate = 300;
/// In seconds; more than any lord lives to see.
constexpr int64_t kLongest = 1'000'000'000'000;
/// The last second is shown to its end.
constexpr int64_t kLastSecond = 1000;

}  // namespace

Ref<ReverseTimeLayer> ReverseTimeLayer::create(int64_t seconds, const TextStyle& style) {
    auto countdown = make<ReverseTimeLayer>("", style);
    countdown->show(seconds);
    return countdown;
}

Ref<ReverseTimeLayer> ReverseTimeLayer::createUntil(int64_t endMillis, const TextStyle& style) {
    auto countdown = create(0, style);
    countdown->setEndTime(endMillis);
    return countdown;
}

void ReverseTimeLayer::startRevrse() {
    if (!m_bCounts) setEndTime(getMillisServer() + m_lSeconds * 1000);
}

void ReverseTimeLayer::stopRevrse() {
    m_bCounts = false;
    unschedule({this, &ReverseTimeLayer::tick});
}

void ReverseTimeLayer::setTime(int64_t seconds) {
    show(seconds);
    if (m_bCounts) setEndTime(getMillisServer() + m_lSeconds * 1000);
}

// An end in the past shows 0 and leaves the callback to `tick`. A running countdown isn't
// scheduled twice.
void ReverseTimeLayer::setEndTime(int64_t endMillis) {
    m_lEndMillis = std::max<int64_t>(endMillis, 0);
    show((m_lEndMillis - getMillisServer()) / 1000);
    if (!std::exchange(m_bCounts, true)) schedule({this, &ReverseTimeLayer::tick}, {.every = 1});
}

void ReverseTimeLayer::tick() {
    const int64_t left = m_lEndMillis - getMillisServer();
    // A tick 120 late finds 8880 left and still shows 9.
    show((left + kLate) / 1000);
    if (m_lSeconds < m_lCallBelow) {
        // Cleared before the call, so that the callback may set another.
        m_lCallBelow = 0;
        m_oCallBelow();
    }
    if (left > -kLastSecond || !m_bCounts) return;
    // Stopped first, so that the callback can start it again.
    stopRevrse();
    m_oCall();
}

void ReverseTimeLayer::show(int64_t seconds) {
    m_lSeconds = std::clamp<int64_t>(seconds, 0, kLongest);
    setText(formatTimeLeft(m_lSeconds));
}
