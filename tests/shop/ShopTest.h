#pragma once

#include "base/Host.h"
#include "engine/controls/MenuItem.h"
#include "engine/io/UserDefaults.h"
#include "engine/views/TableCell.h"
#include "localdb/RowTable.h"
#include "session/KeptPayments.h"
#include "shop/ShopScreens.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/ModelText.h"

/// The demo player, who buys and uses what the shop has.
class ShopTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerShopScreens();
        setHost(std::make_unique<Platform>());
        Platform::sm_vecOrders.clear();
    }
    void TearDown() override {
        setHost(nullptr);
        for (const KeptPayments::Payment& payment : KeptPayments::getAll()) KeptPayments::settle(payment);
        DemoPlayer::TearDown();
    }

    /// Takes the money, and tells of it when the test says so.
    class Platform : public Host {
    public:
        void submitPayment(const RoleTexts& /*role*/, const std::string& /*price*/, const std::string& orderId,
                           const std::string& /*goodsId*/) override {
            sm_vecOrders.push_back(orderId);
        }
        static inline std::vector<std::string> sm_vecOrders;
    };

    Node* open(const char* screen) {
        Node* opened = openScreen(screen);
        m_oRobot.awaitReply();
        m_oRobot.wait(0.5f);
        return opened;
    }
    /// In the backpack there is nothing else.
    void carryOnly(int prop, int count) {
        constexpr int kBeforeBuyersLevel = 19;
        lord().getRole().set_level(kBeforeBuyersLevel);
        lord().getLogin().clear_knapsackinfo();
        if (count > 0) lord().addProps(prop, count);
        logIn("demo");
    }
    /// The next login has no news. Full stores keep time from showing.
    void expectNoNews() {
        m_oRobot.wait(1.1f);
        const ModelText played = ModelText::describe();
        logIn("demo");
        m_oRobot.wait(1.1f);
        EXPECT_EQ(compare(played, ModelText::describe()), "");
    }
    void fillStores() {
        constexpr int kMore = 1'000'000'000;
        lord().earn({.grain = kMore, .iron = kMore});
    }
};
