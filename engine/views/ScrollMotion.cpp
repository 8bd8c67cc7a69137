#include "engine/views/ScrollMotion.h"

#include <cmath>
#include <utility>

namespace {

// Shares of speed or distance that are lost in a second, as exponents.
constexpr float kFriction = 3;
constexpr float kFrictionBeyond = 25;
constexpr float kSpring = 14;
constexpr float kSlowest = 12;
constexpr float kNearest = 0.5f;
/// How much the latest frame counts in the speed of the finger.
constexpr float kLatest = 0.6f;

}  // namespace

void ScrollMotion::hold() {
    m_fDragged = 0;
    m_fSpeed = 0;
    m_bHeld = true;
    m_bMoving = true;
}

void ScrollMotion::stop() {
    m_fSpeed = 0;
    m_bHeld = false;
    m_bMoving = false;
}

float ScrollMotion::step(float at, float seconds, const ScrollRange& range, bool bounces) {
    if (!m_bMoving || seconds <= 0) return at;
    if (m_bHeld) {
        m_fSpeed += kLatest * (std::exchange(m_fDragged, 0) / seconds - m_fSpeed);
        return at;
    }
    const float next = at + m_fSpeed * seconds;
    const float end = range.clamp(next);
    if (next != end && bounces) return springBack(next, end, seconds);
    m_fSpeed *= std::exp(-kFriction * seconds);
    if (next != end || std::abs(m_fSpeed) < kSlowest) stop();
    return end;
}

float ScrollMotion::springBack(float at, float end, float seconds) {
    m_fSpeed *= std::exp(-kFrictionBeyond * seconds);
    const float left = (at - end) * std::exp(-kSpring * seconds);
    if (std::abs(left) >= kNearest) return end + left;
    stop();
    return end;
}
