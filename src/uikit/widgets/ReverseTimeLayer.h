#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Layer.h"

class Label;

/// A remaining time that counts down every second, as "01:05:09". It is as large as its text.
class ReverseTimeLayer final : public Layer {
public:
    /// Counts on its own from the moment it is started.
    static Ref<ReverseTimeLayer> create(int64_t seconds);
    /// Follows the server's clock to an end.
    static Ref<ReverseTimeLayer> createUntil(int64_t endMillis);
    bool init() override;

    void startRevrse();
    void stopRevrse();
    bool isRunning() const { return m_bCounts; }

    int64_t getSeconds() const { return m_lSeconds; }
    void setTime(int64_t seconds);
    void setAddTime(int64_t seconds) { setTime(m_lSeconds + seconds); }
    void setEndTime(int64_t endMillis) { m_lEndMillis = endMillis; }

    /// Runs when the time is over, and once when it falls below the call time.
    void setCallBack(const Callback<>& call) { m_oCall = call; }
    void setCallTime(int64_t seconds) { m_lCallBelow = seconds; }

    void setFont(std::string_view font, float size);
    void setTimeColor(Color color);

private:
    void countDown();
    void followClock();
    void finish();
    void show();

    Label* m_pLabel = nullptr;
    Callback<> m_oCall;
    int64_t m_lSeconds = 0;
    int64_t m_lEndMillis = 0;
    int64_t m_lCallBelow = 0;
    bool m_bCounts = false;
};
