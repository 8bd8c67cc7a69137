#pragma once

#include "base/Format.h"
#include "engine/controls/MenuItem.h"
#include "model/city/CoolingManager.h"
#include "model/heroes/Weapon.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/shop/Backpack.h"
#include "tests/DemoPlayer.h"
#include "welfare/WelfareScreens.h"

/// The demo player before the screens of welfare, the draw and wishes.
class WelfareScreenTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerWelfareScreens();
    }

    static Sight button(const std::string& caption) { return Sight(caption).in(a<MenuItem>()); }
    template <class Screen>
    void close() {
        closeScreen(m_oRobot.find<Screen>());
    }
    /// The model and the world agree on all that can be won.
    void expectSameLord() {
        const auto& role = lord().getRole();
        EXPECT_EQ(getMyRole()->getCoin(), role.coin());
        EXPECT_EQ(getMyRole()->getMoney(), role.money());
        EXPECT_EQ(getMyRole()->getExploit(), role.exploit());
        EXPECT_EQ(getMyRole()->getExploitAnd(), role.totalexploit());
        EXPECT_EQ(getMyRole()->getSoulCount(), role.soulcount());
        EXPECT_EQ(getMyRole()->getLevel(), role.level());
        EXPECT_EQ(getMyRole()->getExperience(), role.experience());
        EXPECT_EQ(getMyRole()->getCurrFolkLotCosts(), role.currfolklotcosts());
        EXPECT_EQ(getMyRole()->getCurrKindomLotCosts(), role.currkindomlotcosts());
        for (const auto& held : lord().getLogin().knapsackinfo()) {
            EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(held.propid()), held.count()) << held.propid();
        }
        EXPECT_EQ(DataModel::sharedInstance()->getWeaponArray().size(), lord().getEquipment()->size());
    }
    /// The next day of the game begins while the player looks on.
    void passMidnight() {
        m_oRobot.setMillis(getStartOfGameDay(m_oRobot.getMillis() + kMillisOfDay) - 1000);
        m_oRobot.wait(4);
        m_oRobot.awaitReply();
    }
};
