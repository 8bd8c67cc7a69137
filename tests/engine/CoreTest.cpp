#include "engine/core/Notifications.h"
#include "tests/engine/StageTest.h"

namespace {

class Counter : public Object {
public:
    void tick(float seconds) {
        ++m_iCalls;
        m_fSeconds += seconds;
    }
    void hear(Object* object) { m_iHeard += static_cast<int>(unboxOr<int64_t>(object, 1)); }
    void hearNumber(const int64_t& number) { m_iHeard += static_cast<int>(number); }

    int m_iCalls = 0;
    int m_iHeard = 0;
    float m_fSeconds = 0;
};

Ref<Counter> makeCounter() {
    return Ref<Counter>::adopt(new Counter);
}

}  // namespace

TEST_F(StageTest, NodeTimersRunOnStageOnly) {
    auto node = Node::create();
    const auto counter = makeCounter();
    node->schedule({counter.get(), &Counter::tick}, {.every = 1});
    stage().pass(3);
    EXPECT_EQ(counter->m_iCalls, 0);
    scene()->add(node);
    stage().pass(3.05f);
    EXPECT_EQ(counter->m_iCalls, 3);
    node->removeFromParent();
    stage().pass(3);
    EXPECT_EQ(counter->m_iCalls, 3);
}

TEST_F(StageTest, PostedObjectsReachHandlersInTheFormTheyAskFor) {
    const auto counter = makeCounter();
    observe(counter.get(), "harvest", &Counter::hear);
    post("harvest");
    observe(counter.get(), "harvest", &Counter::hearNumber);
    post("harvest", box<int64_t>(5).get());
    post("harvest");
    EXPECT_EQ(counter->m_iHeard, 6);
}
