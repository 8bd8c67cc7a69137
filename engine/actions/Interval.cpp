/*
 * Runs a change over a stretch of time, telling it at each advance which share of the way is done.
 */
#include "engine/actions/Interval.h"

#include <cmath>

namespace {

class Interval final : public Motion {
public:
    Interval(int64_t length, Change change) : m_lLength(length), m_oChange(std::move(change)) {}

    int64_t advance(int64_t microseconds, const Course&) override {
        m_lPassed += microseconds;
        // Also covers a length of 0, before the division below. With a length of 300000 and 330000
        // passed, 30000 are left for what comes next.
        if (m_lPassed >= m_lLength) {
            m_oChange(1);
            return m_lPassed - m_lLength;
        }
        m_oChange(static_cast<float>(static_cast<double>(m_lPassed) / static_cast<double>(m_lLength)));
        return kGoesOn;
    }

private:
    int64_t m_lLength;
    int64_t m_lPassed = 0;
    Change m_oChange;
};

}  // namespace

Ref<Action> over(float seconds, std::function<Change(Node&)> begin) {
    const int64_t length = seconds > 0 ? std::llround(static_cast<double>(seconds) * 1e6) : 0;
    return makeAction(length, [length, begin = std::move(begin)](Node& node) {
        return std::make_unique<Interval>(length, begin(node));
    });
}
