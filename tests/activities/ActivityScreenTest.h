#pragma once

#include "activities/ActivityScreens.h"
#include "base/TimeText.h"
#include "engine/views/ButtonWidget.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/ModelText.h"

/// He pays, and all that counts what he pays knows of it.
inline void recharge(World& world, Lord& lord, int diamonds) {
    const args order = world.ask(lord, "createOrderForm", {lord.getId(), diamonds, 510});
    world.ask(lord, "paymentInfo", {lord.getId(), order.createorderform().trade_no(), 510, "receipt"});
}

/// The demo player before the activity centre.
class ActivityScreenTest : public DemoPlayer {
protected:
    static constexpr const char* kStamp = "SecondUIBG/yinzhangyilingqu.png";
    /// So long the screen is covered by what flies to the backpack.
    static constexpr float kFlight = 4;

    void SetUp() override {
        registerActivityScreens();
        DemoPlayer::SetUp();
    }

    static Sight button(const char* title) { return Sight(title).in(a<ButtonWidget>()); }
    Node* open(const char* screen) {
        Node* opened = openScreen(screen);
        m_oRobot.awaitReply();
        m_oRobot.wait(0.5f);
        return opened;
    }
    /// They keep time from showing in the model.
    void logInWithFullStores() {
        constexpr int kMore = 1'000'000'000;
        lord().earn({.grain = kMore, .iron = kMore});
        logIn("demo");
    }
    /// The model knows all that the next login would tell.
    void expectNoNews() {
        m_oRobot.wait(1.1f);
        const ModelText played = ModelText::describe();
        logIn("demo");
        m_oRobot.wait(1.1f);
        EXPECT_EQ(compare(played, ModelText::describe()), "");
    }
    auto countRequests(bool (args::*has)() const) const { return std::ranges::count_if(m_oServer.getRequests(), has); }
};
