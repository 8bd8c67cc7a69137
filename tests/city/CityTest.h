#pragma once

#include <functional>

#include "city/CityScreens.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/maps/MapView.h"

/// The demo player in one of his cities.
class CityTest : public DemoPlayer {
protected:
    explicit CityTest(std::string city) : m_oStrCity(std::move(city)) {}
    void SetUp() override {
        DemoPlayer::SetUp();
        registerCityScreens();
        enter();
    }

    void enter() {
        ASSERT_TRUE(showRoot(m_oStrCity));
        m_oRobot.wait(1);
    }
    Node& map() { return *m_oRobot.see<MapView>().getMap(); }
    void expectCovered() {
        const Rect box = map().getBoundingBox();
        EXPECT_LE(box.x, 0.5f);
        EXPECT_LE(box.y, 0.5f);
        EXPECT_GE(box.right(), stage().size().width - 0.5f);
        EXPECT_GE(box.y + box.height, stage().size().height - 0.5f);
    }
    /// How often the server was asked: countRequests(&args::has_leavethirdmap).
    template <class Has>
    auto countRequests(Has has) {
        const auto& requests = m_oServer.getRequests();
        return std::count_if(requests.begin(), requests.end(), std::mem_fn(has));
    }

private:
    std::string m_oStrCity;
};
