#pragma once

#include <cstdint>

#include "engine/core/Color.h"
#include "engine/scene/Node.h"

class GroovedBar;
class Label;

/// How many diamonds an ore has given since the last ones were collected, and how many it can give.
class OreBar final : public Node {
public:
    /// After so many seconds it gives no more.
    static constexpr int64_t kHour = 3600;
    static constexpr int64_t kFull = 6 * kHour;

    static Ref<OreBar> create(float width, int rate, int64_t begin, Color color) {
        return make<OreBar>(width, rate, begin, color);
    }
    /// The numbers stand above the bar, and both are as wide as there is room.
    static Ref<OreBar> createHigh(float width, int rate, int64_t begin, Color color) {
        return make<OreBar>(width, rate, begin, color, true);
    }
    bool init(float width, int rate, int64_t begin, Color color, bool isHigh = false);

    /// The seconds that an ore has been giving diamonds.
    static int64_t getWorkTime(int64_t begin);

private:
    void refresh();

    int m_iRate = 0;
    int64_t m_iBegin = 0;
    GroovedBar* m_pMined = nullptr;
    Label* m_pYield = nullptr;
};
