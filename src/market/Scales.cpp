#include "market/Scales.h"

#include <algorithm>
#include <numbers>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"

namespace {

/// Of the beam's width, from its middle to its hooks.
constexpr float kArm = 0.475f;
/// Of the post's height, where the beam turns.
constexpr float kPivot = 0.887f;
/// Degrees, when one pan is empty.
constexpr float kMostTurn = 13;
constexpr float kSeconds = 0.5f;

}  // namespace

bool Scales::init(const char* left, const char* right) {
    // Whoever makes it as large as something needs a size, even without pictures.
    setContentSize({1, 1});
    const Ref<Sprite> post = Sprite::create("scales/post.png");
    const Ref<Sprite> beam = Sprite::create("scales/beam.png");
    const Ref<Sprite> given = Sprite::create(left);
    const Ref<Sprite> gained = Sprite::create(right);
    if (post == nullptr || beam == nullptr || given == nullptr || gained == nullptr) return true;
    m_fArm = kArm * beam->getWidth();
    m_fPivot = kPivot * post->getHeight();
    setContentSize({2 * m_fArm + given->getWidth(), post->getHeight()});
    add(post, {.at = at(0.5f, 0), .anchor = {0.5f, 0}});
    m_pLeft = add(given, {.at = getHook(-1, 0), .anchor = {0.5f, 1}});
    m_pRight = add(gained, {.at = getHook(1, 0), .anchor = {0.5f, 1}});
    m_pBeam = add(beam, {.at = {getWidth() / 2, m_fPivot}, .anchor = {0.5f, 0.5f}});
    return true;
}

Point Scales::getHook(float side, float turn) const {
    const float angle = turn * std::numbers::pi_v<float> / 180;
    return {getWidth() / 2 + side * m_fArm * std::cos(angle), m_fPivot - side * m_fArm * std::sin(angle)};
}

void Scales::weigh(double left, double right) {
    if (m_pBeam == nullptr) return;
    const float turn = kMostTurn * static_cast<float>((right - left) / std::max(left + right, 1.0));
    const auto settle = [](Node* part, const Ref<Action>& action) {
        part->stopAllActions();
        part->run(sineOut(action));
    };
    settle(m_pLeft, moveTo(kSeconds, getHook(-1, turn)));
    settle(m_pRight, moveTo(kSeconds, getHook(1, turn)));
    // Places show as in a mirror where one reads from the right, but turns don't.
    settle(m_pBeam, rotateTo(kSeconds, isMirrored(*this) ? -turn : turn));
}
