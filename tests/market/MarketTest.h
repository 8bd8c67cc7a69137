#pragma once

#include "base/TimeText.h"
#include "engine/controls/EditBox.h"
#include "market/MarketScreens.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/shop/ResourceTradeMgr.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/Toolkit.h"

/// The demo player, and the offers that a test lets the other lords make.
class MarketTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        setUpToolkit();
        registerMarketScreens();
    }
    Node* open() {
        Node* market = openScreen("MarketMainLayer", CityHelper::getBuildingByType(iTYPE_TOWN_MARKET));
        m_oRobot.awaitReply();
        return market;
    }

    /// From now on nobody offers anything of a resource but so many times this.
    void offerOnly(RsType type, int amount, float unitPrice, int times = 1) {
        for (const auto& lord : m_oWorld.getLords()) {
            if (!lord->getAccount().empty()) continue;
            auto* orders = lord->state.mutable_getmyorders()->mutable_myordersinfo();
            eraseFrom(orders, [type](const auto& order) { return order.resourcetype() == static_cast<int>(type); });
            // An old order keeps him from making new ones.
            for (int i = std::exchange(times, 0); i >= 0; --i) {
                auto* order = orders->Add();
                order->set_tradeid(m_oWorld.makeId());
                order->set_resourcetype(static_cast<int>(type));
                order->set_count(amount);
                order->set_unitprice(unitPrice);
                order->set_endtime(i > 0 ? m_oWorld.now() + kMillisOfDay : 0);
            }
        }
    }
    /// The model and the world agree. Fields and mines go on meanwhile.
    void expectOwned(int grain, int iron, int64_t coins) {
        constexpr int kGrown = 300;
        EXPECT_EQ(getMyRole()->getCoin(), coins);
        EXPECT_NEAR(getMyCity()->getTotalGrain(), grain, kGrown);
        EXPECT_NEAR(getMyCity()->getTotalIron(), iron, kGrown);
        EXPECT_EQ(lord().getRole().coin(), coins);
        EXPECT_NEAR(lord().getCity().totalgrain(), grain, kGrown);
        EXPECT_NEAR(lord().getCity().totaliron(), iron, kGrown);
    }
    auto countRequests(bool (args::*has)() const) const { return std::ranges::count_if(m_oServer.getRequests(), has); }
};
