#pragma once

#include <array>

#include "engine/scene/Node.h"
#include "model/city/CoolingQueues.h"

class Sprite;

/// The builders sleep beside the town hall, one for each queue that rests. They jump up as soon as it is over.
class Builders final : public Node {
public:
    static Ref<Builders> create() { return make<Builders>(); }
    bool init() override;

private:
    void look();
    void fallAsleep(int queue);
    void wakeUp(int queue);

    std::array<Node*, CoolingQueues::kCount> m_arrSleepers{};
};
