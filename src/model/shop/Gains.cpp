/*
 * Spaces out gains that come together: each call raises a shared delay and schedules its flight
 * after it, and a second after a flight the delay goes back to 0.
 */
#include "model/shop/Gains.h"

#include "base/SessionSingleton.h"
#include "engine/core/Scheduler.h"
#include "model/Front.h"

namespace {

constexpr float kBetweenGains = 0.2f;
constexpr float kAfterGain = 1;

class Gains : public Object, public SessionSingleton<Gains> {
public:
    void show(int id, int count, int quality) {
        // Three gains in a row are timed at 0.2, 0.4 and 0.6 seconds.
        m_fDelay += kBetweenGains;
        const auto fly = [this, id, count, quality] {
            front().showRewardFlyIn(id, count, quality);
            timers().scheduleOnce({this, [this] { m_fDelay = 0; }}, kAfterGain);
        };
        timers().scheduleOnce({this, fly}, m_fDelay);
    }

private:
    /// Seconds until the last gain flies.
    float m_fDelay = 0;
};

}  // namespace

void showGain(int id, int count, int quality) {
    Gains::createInstance()->show(id, count, quality);
}
