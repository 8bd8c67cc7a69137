/*
 * Plays the town hall's screen as a player would: levies, forced levies for diamonds, the two city
 * options and the new name. The robot taps and reads the screen, the test server delays, refuses
 * or breaks off answers, and the tests then compare the client's model with the lord kept by the
 * simulated world. Counts, prices and purses are read before a tap, because the tap changes them.
 */
#include "buildings/BuildingScreens.h"
#include "buildings/HallMainLayer.h"
#include "buildings/HallRenameLayer.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/MenuItem.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/HallOrders.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/boxes/BMMessageBox.h"

namespace {

/// Its panel has the same name.
const Sight kLevy = Sight("Collect").in(a<MenuItem>());

/// The first of the two decisions.
const Sight kFightRobbers = picture("SecondUIBtn/duoxuananniun02.png");

class HallTest : public DemoPlayer {
protected:
    // The screens must be registered before one can be opened by its name.
    void SetUp() override {
        DemoPlayer::SetUp();
        registerBuildingScreens();
        open();
    }
    static Node* open() { return openScreen("HallMainLayer", CityHelper::getBuildingByType(iTYPE_TOWN_HALL)); }
    // The screen on which the free levies were taken doesn't offer the extra tax yet; a newly
    // opened one does. Hence the closing and opening in between.
    void useUpFreeLevies() {
        collect();
        m_oRobot.wait(1.1f);
        EXPECT_FALSE(m_oRobot.sees("Extra tax")) << "it was free in this place";
        closeScreen(m_oRobot.find<HallMainLayer>());
        open();
        m_oRobot.wait(1.1f);
    }
    /// All of them, with one tap.
    void collect() {
        tap(kLevy);
        // An ASSERT in a helper leaves only the helper, not the test that called it.
        ASSERT_TRUE(m_oRobot.until([] { return !CoolingManager::sharedInstance()->levyIsFree(); }));
        m_oRobot.wait(0.2f);
    }
    // What the client shows must be what the world has booked, for coins and diamonds alike.
    void expectSamePurse() {
        EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin());
        EXPECT_EQ(getMyRole()->getMoney(), lord().getRole().money());
    }
};

}  // namespace

TEST_F(HallTest, ALevyBringsWhatTheHallSays) {
    const int64_t before = getMyRole()->getCoin();
    const int levies = CoolingManager::sharedInstance()->getLevyCount().count;
    const int yield = getLevyYield(false);
    for (const char* title : {"City name", "Fight robbers", "Close the road"}) EXPECT_TRUE(m_oRobot.sees(title));
    // With a single levy the sum would equal the yield, and nothing would show that one tap takes
    // them together.
    ASSERT_GT(levies, 1);
    EXPECT_TRUE(m_oRobot.sees(formatStr("+%d", levies * yield))) << m_oRobot.describeScreen();
    collect();
    EXPECT_EQ(getMyRole()->getCoin(), before + levies * yield);
    EXPECT_TRUE(m_oRobot.sees(containing(std::to_string(levies * yield)))) << m_oRobot.describeScreen();
    expectSamePurse();
}

TEST_F(HallTest, WhoStillLearnsToLevyKeepsTheOthersForLater) {
    const int levies = CoolingManager::sharedInstance()->getLevyCount().count;
    // While this mission is the current one, a tap takes one levy instead of the whole lot.
    Mission::setMissionPrimary({.id = kFirstLevy});
    tap(kLevy);
    EXPECT_EQ(CoolingManager::sharedInstance()->getLevyCount().count, levies - 1);
    expectSamePurse();
}

TEST_F(HallTest, ARefusalEndsTheLeviesAndLosesNoCoin) {
    const int64_t before = getMyRole()->getCoin();
    const int levies = CoolingManager::sharedInstance()->getLevyCount().count;
    const int yield = getLevyYield(false);
    // Even after one is lost elsewhere, at least two must be left, so that the sum differs from a
    // single yield.
    ASSERT_GT(levies, 2);
    // He has used one elsewhere.
    m_oWorld.ask(lord(), "levy", {getMyRoleId(), 1, 0});
    // The client still believes in the old count, and its last request is refused. With 3 levies,
    // 2 are paid, and the sum shown has to be that of the 2.
    tap(kLevy);
    const Sight sum = containing(std::to_string((levies - 1) * yield));
    EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(sum); })) << m_oRobot.describeScreen();
    EXPECT_EQ(getMyRole()->getCoin(), before + (levies - 1) * yield);
}

TEST_F(HallTest, ForcedLeviesCostMoreEachTime) {
    useUpFreeLevies();
    const int64_t diamonds = getMyRole()->getMoney();
    // Spent so far, not the single price: 4, then 4 + 5, then 4 + 5 + 6.
    for (const int spent : {4, 9, 15}) {
        tap("Extra tax");
        tap(Sight("OK").in(a<BMMessageBox>()));
        EXPECT_EQ(getMyRole()->getMoney(), diamonds - spent);
        expectSamePurse();
    }
    struct Case {
        int done;
        int price;
    };
    // The price depends on how many were forced before and stays at 300 from the 25th on.
    for (const Case& c : {Case{0, 4}, {1, 5}, {2, 6}, {23, 265}, {24, 300}, {1000, 300}}) {
        CoolingManager::sharedInstance()->setForceLevyTime(c.done, getMillisServer());
        EXPECT_EQ(getForceLevyPrice(), c.price);
    }
    closeScreen(m_oRobot.find<HallMainLayer>());
    // The last case left 1000 forced levies behind, so the day's share is used up and no question
    // about the price may appear.
    open();
    tap("Extra tax");
    EXPECT_TRUE(m_oRobot.sees("You have used up today's extra taxes."));
    EXPECT_FALSE(m_oRobot.sees(a<BMMessageBox>()));
}

TEST_F(HallTest, WhoIsNewHearsOnlyWhenTheNextLevyIsFree) {
    // At this level he sees only the time left; from level 20 on the button is there, but tells
    // him what he lacks.
    getMyRole()->setLevel(3);
    getMyRole()->setVipLevel(0);
    getMyRole()->setExpVipLevel(0);
    useUpFreeLevies();
    EXPECT_TRUE(m_oRobot.sees(containing("00:49:"))) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees("Extra tax"));
    getMyRole()->setLevel(20);
    m_oRobot.wait(1.1f);
    tap("Extra tax");
    EXPECT_TRUE(m_oRobot.sees("Extra taxes need a VIP level."));
}

TEST_F(HallTest, AnAgreedLevyStaysForcedWhenAFreeOneComesBack) {
    useUpFreeLevies();
    const int64_t before = getMyRole()->getCoin();
    // The yield of a forced levy, which is what he agreed to pay for.
    const int yield = getLevyYield(true);
    tap("Extra tax");
    // A little more than an hour, with the question still open: a free levy comes back before he
    // says yes.
    m_oRobot.setMillis(m_oRobot.getMillis() + 3'700'000);
    m_oRobot.wait(2);
    EXPECT_TRUE(CoolingManager::sharedInstance()->levyIsFree());
    tap(Sight("OK").in(a<BMMessageBox>()));
    EXPECT_EQ(getMyRole()->getCoin(), before + yield);
    expectSamePurse();
}

TEST_F(HallTest, AnOptionChangesOnlyItsOwnBit) {
    // The request leaves while the city burns and is answered when it no longer does. If the
    // answer wrote back the whole status, the fire would return.
    getMyCity()->setStatus(kCityBurning);
    m_oServer.delay("changeCityStatus", 500);
    m_oRobot.tap(kFightRobbers);
    // The fire is out before the answer comes.
    getMyCity()->setStatus(0);
    m_oRobot.awaitReply();
    EXPECT_EQ(getMyCity()->getStatus(), kCityRobOption);
    // Only the two option bits are compared, as the world may keep others in the same number.
    EXPECT_EQ(lord().getCity().status() & (kCityRobOption | kCityWayOption), kCityRobOption);

    m_oServer.refuse("changeCityStatus", 11009);
    // This tap would switch the option off again; refused, it leaves the bit set.
    tap(kFightRobbers);
    EXPECT_EQ(getMyCity()->getStatus(), kCityRobOption);
}

TEST_F(HallTest, TheCityAndItsTroopsTakeTheNewName) {
    // A troop standing elsewhere must keep the name of its place, while the one at home takes the
    // city's new name.
    getMyCity()->getTroopArray().back()->setNodeName("Elsewhere");
    tap("Rename");
    EditBox& box = m_oRobot.see<EditBox>();
    m_oRobot.tap(box);
    while (!box.getText().empty()) m_oRobot.press(Key::Backspace);
    m_oRobot.type("Harbour");
    m_oRobot.press(Key::Return);
    // Long enough to close the window first: the answer has to do its work without it.
    m_oServer.delay("renameCity", 2000);
    m_oRobot.tap(Sight("Rename").in(a<HallRenameLayer>()));
    closeScreen(m_oRobot.find<HallRenameLayer>());
    m_oRobot.awaitReply();
    m_oRobot.wait(1.1f);
    EXPECT_TRUE(m_oRobot.sees("Harbour"));
    EXPECT_EQ(lord().getCity().name(), "Harbour");
    EXPECT_EQ(getMyCity()->getTroopArray().front()->getNodeName(), "Harbour");
    EXPECT_EQ(getMyCity()->getTroopArray().back()->getNodeName(), "Elsewhere");
}

TEST_F(HallTest, TheScreenSurvivesWhateverAnswerComes) {
    const int64_t before = getMyRole()->getCoin();
    m_oServer.refuse("levy", 11009);
    tap(kLevy);
    EXPECT_EQ(getMyRole()->getCoin(), before);
    m_oServer.mend("levy");
    // The connection breaks after the levy, so the coins must still arrive, and just as many as
    // the world has booked.
    m_oServer.hangUpAfter("levy");
    m_oRobot.tap(kLevy);
    ASSERT_TRUE(m_oRobot.until([before] { return getMyRole()->getCoin() > before; }));
    expectSamePurse();
    m_oServer.mend("levy");
    // A screen whose building is gone has to close by itself.
    getMyCity()->getBuildingArray().clear();
    m_oRobot.wait(1.1f);
    EXPECT_FALSE(m_oRobot.sees(a<HallMainLayer>()));
}

TEST_F(HallTest, AllTextsHaveTheirPlace) {
    closeScreen(m_oRobot.find<HallMainLayer>());
    getMyCity()->setOccupyRoleId(7);
    everywhere(m_oRobot, "hall", [] { return open(); });
    while (CoolingManager::sharedInstance()->levyIsFree()) CoolingManager::sharedInstance()->reduceLevyCount();
    // With no free levy left, the same screen shows its waiting texts, which need room too.
    everywhere(m_oRobot, "hall-waits", [] { return open(); });
    everywhere(m_oRobot, "rename-city", [] { return openScreen("HallRenameLayer", getMyCity()); });
}
