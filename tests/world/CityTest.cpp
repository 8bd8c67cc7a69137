/*
 * Plays the city of the demo lord with the requests a client sends, and compares two records of
 * it: the one of the server behind lord() and the model of the client behind getMyCity(). Time
 * moves in two ways: wait lets the robot run on, while setMillis jumps ahead and needs a short
 * wait afterwards so that the jump takes effect.
 */
#include "model/ModelTypes.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/role/Role.h"
#include "model/troops/Training.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "net/Notices.h"
#include "tests/DemoPlayer.h"

namespace {

class CityTest : public DemoPlayer {
protected:
    int64_t getId(int type) { return CityHelper::getBuildingByType(type)->getId(); }
    // Sums over all troops of the client's model; a troop without a team of this type yields null
    // and adds nothing.
    int countSoldiers(int type) {
        int count = 0;
        for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
            const Team* team = TroopHelper::getTeamBySoldierType(*troop, type);
            count += team != nullptr ? team->getQuantity() : 0;
        }
        return count;
    }
};

}  // namespace

TEST_F(CityTest, PaysForALevelAndFillsTheQueues) {
    const int64_t hall = getId(iTYPE_TOWN_HALL);
    const int grain = lord().getCity().totalgrain();
    const upgrade first = ask("upgrade", {getMyRoleId(), hall, 0}).upgrade();
    EXPECT_EQ(first.operatestatus(), 1);
    EXPECT_EQ(first.index(), 1);
    EXPECT_EQ(lord().findBuilding(hall)->level(), 26);
    // Grain goes on growing meanwhile, so the price is checked with a margin.
    EXPECT_NEAR(lord().getCity().totalgrain(), grain - 241'679, 1000);
    // Starting at 1 makes the loop ask at least once; it ends with the first refusal, whose reason
    // is checked next.
    int status = 1;
    while (status == 1) status = ask("upgrade", {getMyRoleId(), hall, 1}).upgrade().operatestatus();
    EXPECT_EQ(status, kTooBusy);
    EXPECT_EQ(lord().getLogin().upgradequeueinfo_size(), 3) << "as many as the VIP level opens";
    EXPECT_EQ(ask("upgrade", {getMyRoleId(), 1, 0}).upgrade().operatestatus(), kRefused);
}

TEST_F(CityTest, TrainsSoldiersWhoJoinTheModelWhenTheyAreReady) {
    constexpr int kArcher = 121140;
    const int before = countSoldiers(kArcher);
    const auto start = [&](int count) {
        return ask("produceStart", {getMyRoleId(), getId(iTYPE_MILITARY_CAMP), kArcher, count}).producestart();
    };
    // A refused order must not occupy the camp, or the order for 20 after it would find it busy.
    EXPECT_EQ(start(1'000'000).operatestatus(), kNoRoom);
    const produceStart training = start(20);
    ASSERT_EQ(training.operatestatus(), 1);
    EXPECT_EQ(start(20).operatestatus(), kTooBusy);
    EXPECT_EQ(ask("produceEnd", {getMyRoleId(), training.producingid()}).produceend().operatestatus(), kNotYet);
    // The client learns of it with its next login, and asks by itself.
    m_oServer.drop();
    ASSERT_TRUE(m_oRobot.until([] { return getMyCity()->getTrainingArray().size() == 1; }));
    m_oRobot.wait(600);
    EXPECT_TRUE(getMyCity()->getTrainingArray().empty());
    EXPECT_EQ(countSoldiers(kArcher), before + 20);
}

TEST_F(CityTest, StoresGrowAsInTheModel) {
    const int grain = lord().getCity().totalgrain();
    m_oRobot.wait(1800);
    ask("backGame", {getMyRoleId()});
    EXPECT_GT(lord().getCity().totalgrain(), grain + 5000);
    // One of them may be a second ahead.
    EXPECT_NEAR(getMyCity()->getTotalGrain(), lord().getCity().totalgrain(), 20);
    EXPECT_NEAR(getMyCity()->getTotalIron(), lord().getCity().totaliron(), 20);
}

TEST_F(CityTest, EachOrderIsPaidOnce) {
    const int before = lord().getRole().money();
    const createOrderForm order = ask("createOrderForm", {getMyRoleId(), 600, 1}).createorderform();
    EXPECT_FLOAT_EQ(order.price(), 9.99f);
    // Both payments name the same trade number, so the second one repeats an order that is already
    // paid.
    const auto pay = [&] { return ask("paymentInfo", {getMyRoleId(), order.trade_no(), 1, "NULL"}).paymentinfo(); };
    EXPECT_EQ(pay().addmoney(), 1280) << "the first purchase brings twice the diamonds";
    EXPECT_EQ(pay().operatestatus(), 24006);
    EXPECT_EQ(lord().getRole().money(), before + 1280);
}

TEST_F(CityTest, TimeHealsSoldiersAndHungerDrivesThemAway) {
    disbandOldGuard();
    std::string heard;
    Object listener;
    for (const char* name : {"event_refresh_injured_soldier", "event_troop_desertion"}) {
        // The name is captured by value because the loop variable is gone when the event comes.
        observe(&listener, name, [&heard, name] { heard += std::string(name) + " "; });
    }
    const auto count = [](const TroopInfo& troop) {
        int sum = 0;
        for (const TeamInfo& team : troop.teaminfo()) sum += team.quantity();
        return sum;
    };
    const int injured = count(lord().getInfirmary());
    const int healthy = count(lord().getGarrison());
    // In the first infirmary it takes six hours.
    m_oRobot.setMillis(m_oRobot.getMillis() + 11 * 1'800'000);
    // Eleven half hours have passed and one man gets up in each, so 11 move from the infirmary to
    // the garrison.
    m_oRobot.wait(0.1f);
    EXPECT_NE(heard.find("event_refresh_injured_soldier"), heard.npos);
    EXPECT_EQ(count(lord().getInfirmary()), injured - 11);
    EXPECT_EQ(count(lord().getGarrison()), healthy + 11);

    lord().getCity().set_totalgrain(0);
    m_oRobot.setMillis(m_oRobot.getMillis() + 3'600'000);
    m_oRobot.wait(0.1f);
    EXPECT_NE(heard.find("event_troop_desertion"), heard.npos);
    // The garrison stood at healthy + 11, so at least 12 men must have left.
    EXPECT_LT(count(lord().getGarrison()), healthy);
}
