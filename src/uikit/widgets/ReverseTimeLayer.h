#pragma once

#include "engine/core/Callback.h"
#include "engine/text/Label.h"
#include "uikit/TextLook.h"

/// A remaining time that counts down every second, as "01:05:09"; days are told in words. It runs to a time of the
/// server's clock, so that it is right again after the program has slept.
///
///     panel->add(ReverseTimeLayer::createUntil(march->getMillisArrive()), {.at = panel->at(0.5f, 0.2f)})
///         ->setCallBack({this, &MarchLayer::callArrived});
class ReverseTimeLayer final : public Label {
public:
    inline static const TextStyle kStyle{.font = "Helvetica-Bold", .size = 23, .color = kOnPanel.value};

    /// Counts from the moment it is started.
    static Ref<ReverseTimeLayer> create(int64_t seconds, const TextStyle& style = kStyle);
    /// Counts at once.
    static Ref<ReverseTimeLayer> createUntil(int64_t endMillis, const TextStyle& style = kStyle);

    void startRevrse();
    void stopRevrse();
    bool isRunning() const { return m_bCounts; }

    int64_t getSeconds() const { return m_lSeconds; }
    void setTime(int64_t seconds);
    void setAddTime(int64_t seconds) { setTime(m_lSeconds + seconds); }
    void setEndTime(int64_t endMillis);

    /// Runs when the time is over.
    void setCallBack(const Callback<>& call) { m_oCall = call; }
    /// Runs once, when less than so many seconds are left.
    void setCallTime(int64_t seconds, const Callback<>& call) {
        m_lCallBelow = seconds;
        m_oCallBelow = call;
    }

private:
    void tick();
    void show(int64_t seconds);

    Callback<> m_oCall;
    Callback<> m_oCallBelow;
    int64_t m_lSeconds = 0;
    int64_t m_lEndMillis = 0;
    int64_t m_lCallBelow = 0;
    bool m_bCounts = false;
};
