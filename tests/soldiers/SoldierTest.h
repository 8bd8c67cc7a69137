#pragma once

#include "engine/controls/EditBox.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/troops/Training.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "soldiers/SoldierScreens.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/moments/Announcement.h"

// Kinds of soldiers and of the wall\'s defences.
inline constexpr int kPikeman = 121150;
inline constexpr int kTrap = 121400;

/// The demo player among his soldiers. None of them may get lost or be there twice, in the model or in the world.
class SoldierTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        becomeRich();
        registerSoldierScreens();
    }
    static Node* open(ScreenWith<Building> screen, int buildingType) {
        return openScreen(screen, CityHelper::getBuildingByType(buildingType));
    }
    void type(const std::string& text) {
        EditBox& box = m_oRobot.see<EditBox>();
        m_oRobot.tap(box);
        while (!box.getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(text);
        m_oRobot.press(Key::Return);
    }
    /// Time passes for everybody, but nothing happens meanwhile.
    void sleep(int64_t seconds) {
        m_oRobot.setMillis(m_oRobot.getMillis() + 1000 * seconds);
        m_oRobot.wait(2);
        m_oRobot.awaitReply();
        greetRecruits();
    }
    /// Those who are ready show themselves for a moment.
    void greetRecruits() {
        EXPECT_TRUE(m_oRobot.until([] { return !isMomentShown(); }));
    }

    /// Those of a kind who are at home, in training, and injured.
    struct Count {
        int home = 0;
        int training = 0;
        int injured = 0;
        friend bool operator==(const Count&, const Count&) = default;
        friend std::ostream& operator<<(std::ostream& out, const Count& count) {
            return out << count.home << " at home, " << count.training << " in training, " << count.injured
                       << " injured";
        }
    };
    static Count countInModel(int soldierType) {
        const auto count = [soldierType](const auto& records) {
            int sum = 0;
            for (const auto& record : records)
                sum += record->getSoldierType() == soldierType ? record->getQuantity() : 0;
            return sum;
        };
        const Troop* injured = DataModel::sharedInstance()->getTroopInjured();
        return {count(TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray()),
                count(getMyCity()->getTrainingArray()), injured != nullptr ? count(injured->getTeamArray()) : 0};
    }
    Count countInWorld(int soldierType) {
        const auto count = [soldierType](const auto& records) {
            int sum = 0;
            for (const auto& record : records) sum += record.soldiertype() == soldierType ? record.quantity() : 0;
            return sum;
        };
        return {count(lord().getGarrison().teaminfo()), count(lord().getLogin().traininginfo()),
                count(lord().getInfirmary().teaminfo())};
    }
    void expectSoldiers(int soldierType, const Count& count) {
        EXPECT_EQ(countInModel(soldierType), count);
        EXPECT_EQ(countInWorld(soldierType), count);
    }
    /// The client and the world have taken the same price. Fields and mines go on meanwhile.
    void expectSamePurse() {
        constexpr int kGrown = 2000;
        EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin());
        EXPECT_EQ(getMyRole()->getMoney(), lord().getRole().money());
        EXPECT_NEAR(getMyCity()->getTotalGrain(), lord().getCity().totalgrain(), kGrown);
        EXPECT_NEAR(getMyCity()->getTotalIron(), lord().getCity().totaliron(), kGrown);
    }
};
