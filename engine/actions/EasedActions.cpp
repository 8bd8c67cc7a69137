/*
 * Lets an action run at another pace over the same length. ease() wraps the action, and Eased
 * turns the time that has passed into a share, bends it with the pace and hands the inner motion
 * only what it has not been given yet.
 */
#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/actions/Actions.h"

namespace {

/// From 0 to 1, without ever going back.
using Pace = std::function<double(double)>;

/// Hands an action its time at another pace.
class Eased final : public Motion {
public:
    Eased(std::unique_ptr<Motion> motion, int64_t length, const Pace& pace)
        : m_pMotion(std::move(motion)), m_lLength(length), m_oPace(pace) {}

    int64_t advance(int64_t microseconds, const Course& course) override {
        m_lPassed += microseconds;
        const double share = std::min(static_cast<double>(m_lPassed) / static_cast<double>(m_lLength), 1.0);
        // Halfway through a sineIn() of one second the pace gives about 0.2929, so the inner
        // motion has had 292893 microseconds by then. At share 1 it has had its full length and
        // reaches its end.
        const int64_t given = std::llround(m_oPace(share) * static_cast<double>(m_lLength));
        m_pMotion->advance(given - std::exchange(m_lGiven, given), course);
        return m_lPassed < m_lLength ? kGoesOn : m_lPassed - m_lLength;
    }

private:
    std::unique_ptr<Motion> m_pMotion;
    int64_t m_lLength;
    int64_t m_lPassed = 0;
    int64_t m_lGiven = 0;
    // Belongs to the action's start function, so the motion must not outlive its action.
    const Pace& m_oPace;
};

Ref<Action> ease(const Ref<Action>& action, Pace pace) {
    // A length of 0 would divide by zero in Eased, and an endless action has no end to take a
    // share of.
    if (action == nullptr || action->length() == 0 || action->length() == Action::kEndless) return action;
    return makeAction(action->length(), [action, pace = std::move(pace)](Node& node) {
        return std::make_unique<Eased>(action->start(node), action->length(), pace);
    });
}

constexpr double kQuarter = std::numbers::pi / 2;

}  // namespace

Ref<Action> sineIn(const Ref<Action>& action) {
    return ease(action, [](double share) { return 1 - std::cos(share * kQuarter); });
}

Ref<Action> sineOut(const Ref<Action>& action) {
    return ease(action, [](double share) { return std::sin(share * kQuarter); });
}

Ref<Action> sineInOut(const Ref<Action>& action) {
    return ease(action, [](double share) { return (1 - std::cos(share * 2 * kQuarter)) / 2; });
}

Ref<Action> powerIn(const Ref<Action>& action, float power) {
    return ease(action, [power](double share) { return std::pow(share, power); });
}

Ref<Action> powerOut(const Ref<Action>& action, float power) {
    return ease(action, [power](double share) { return 1 - std::pow(1 - share, power); });
}

Ref<Action> powerInOut(const Ref<Action>& action, float power) {
    // With a power of 2, a share of 0.25 gives 0.125 and 0.75 gives 0.875. Both halves meet at
    // 0.5.
    return ease(action, [power](double share) {
        return share < 0.5 ? std::pow(2 * share, power) / 2 : 1 - std::pow(2 - 2 * share, power) / 2;
    });
}
