/*
 * Feeds the model the extreme values of int and int64_t, as a server might send them, and checks
 * that results stay within range. Each test builds on the fixture's table rows and rooms, writes
 * extremes into the role, city or shared managers, and then calls the ordinary model functions.
 * Many calls have no expectation of their own: they only have to run without a signed overflow.
 * Where a result is checked, it is a limit such as 0 or the largest int, or a plain case worked
 * out by hand.
 */
#include <limits>

#include "model/Rooms.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceChange.h"
#include "model/city/ResourceMgr.h"
#include "model/city/Storage.h"
#include "model/city/Tech.h"
#include "model/city/WorkTime.h"
#include "model/role/RoleInfoMgr.h"
#include "model/role/ServerInfo.h"
#include "model/shop/ResourceTradeOrder.h"
#include "model/world/WildNode.h"
#include "tests/model/ModelTest.h"

/// A server that says anything. The sanitizers end the test where a number overflows.
class AbsurdValuesTest : public ModelTest {
protected:
    static constexpr int kMost = std::numeric_limits<int>::max();
    static constexpr int kLeast = std::numeric_limits<int>::min();
    static constexpr int64_t kLatest = std::numeric_limits<int64_t>::max();
    static constexpr int64_t kEarliest = std::numeric_limits<int64_t>::min();

    // The base SetUp runs first, and the rows common to these tests are in the tables before
    // createRooms(). The experience table is filled by the one test that needs it.
    void SetUp() override {
        ModelTest::SetUp();
        addRows("base_vip(VipLevel,Diamond)", "(1,100),(9,1000)");
        addRows("base_tech(techId,LevelEffect)", "(14000,100)");
        addRows("base_soldier(Type,PreBuildingID,Population)", "(120150,10009,2)");
        createRooms();
    }
};

TEST_F(AbsurdValuesTest, ExperienceAndTreasuresStayWithinTheirRange) {
    addRows("base_role_cfg(Level,Experience)", "(2,2147483647)");
    RoleInfoMgr::createInstance();
    // The int limits are widened explicitly because a braced list in a range-for must have a
    // single element type.
    for (const int64_t amount : {kEarliest, int64_t{kLeast}, int64_t{kMost}, kLatest}) {
        for (const int held : {kLeast, -1, 0, kMost - 1}) {
            m_pRole->setLevel(1);
            m_pRole->setExperience(held);
            m_pRole->setCoin(held < 0 ? kEarliest : kLatest);
            m_pCity->setTotalGrain(held);
            for (const RsType type : {RsType::Experience, RsType::Coin, RsType::Grain}) changeResoure(type, amount);
            EXPECT_EQ(checkStorageOverbrim(RsType::Grain, amount), amount > kStorageWithoutLimit);
            // Above zero only the storage check applies. Skipping here also keeps the kLatest +
            // amount below from overflowing in the test itself.
            if (amount > 0) continue;
            // Debts end at 0: kLatest + kEarliest is -1, which becomes 0, while kLatest + kLeast
            // remains a large positive balance.
            EXPECT_EQ(m_pRole->getCoin(), held < 0 ? 0 : std::max<int64_t>(kLatest + amount, 0));
            EXPECT_EQ(m_pCity->getTotalGrain(), 0);
        }
    }
    // 2147483646 + 2147483647 does not fit in an int, yet the sum must still count as reaching the
    // 2147483647 needed for level 2.
    m_pRole->setLevel(1);
    m_pRole->setExperience(kMost - 1);
    addRoleExperience(kMost);
    EXPECT_EQ(m_pRole->getLevel(), 2);
}

TEST_F(AbsurdValuesTest, TheVipLevelCanBeShown) {
    const RoleInfoMgr* lord = RoleInfoMgr::createInstance();
    for (const int level : {kLeast, 0, 8, kMost}) {
        for (const int diamonds : {kLeast, kMost}) {
            m_pRole->setVipLevel(level);
            m_pRole->setRechargedDiamond(diamonds);
            const int percent = lord->getVipProgressBarPercentage();
            const int left = lord->getRechargeDiamondRemainingToNextVipLevel();
            // The table has rows for levels 1 and 9 only, so just 0 and 8 have a next level to
            // rise to. For kMost, level + 1 would itself overflow.
            const bool canRise = level == 0 || level == 8;
            EXPECT_EQ(percent < 0, canRise && diamonds < 0) << level;
            EXPECT_EQ(left > 0, canRise && diamonds < 0) << level;
        }
    }
    // The loops leave both level and diamonds at kMost. With no next level, the text shows the
    // 1000 of the highest row.
    EXPECT_EQ(lord->getVipProgressBarInfo(), "2147483647 / 1000");
}

TEST_F(AbsurdValuesTest, HarvestsAndPricesAreTheHighestThereAre) {
    for (int node = 1; node <= 3; ++node) {
        auto wild = WildNode::create();
        wild->setId(node);
        wild->setWildId(11);
        wild->setLevel(node == 1 ? kLeast : kMost);
        m_pCity->getWildNodeArray().push_back(wild);
    }
    // At a population of 2, each team alone needs twice kMost, so both the product and the sum
    // over teams exceed an int.
    addTroop(1, TroopType::Ungrouped, {makeTeam(120150, kMost), makeTeam(120150, kMost)});
    auto tech = Tech::create();
    tech->setTechId(14000);
    tech->setTechLevel(kMost);
    DataModel::sharedInstance()->getTechArray().push_back(tech);
    ResourceMgr* resources = ResourceMgr::createInstance();
    // Nodes, troops and tech are all in place before this, so the totals read after pass(2)
    // include every extreme.
    for (int node = 1; node <= 3; ++node) resources->addWildProducePerHour(node);
    pass(2);
    EXPECT_EQ(resources->getGrainWildProduceTotalPerHour(), kMost);
    EXPECT_EQ(resources->getTroopConsumeTotalPerHour(), kMost);

    // 999'999'986'991'104 is 1e15 rounded to single precision, the highest price expected. Zero
    // times infinity is not a number and must give 0, as must a negative price.
    const std::tuple<int, float, int64_t> prices[] = {
        {1000, 0.15f, 150},
        {kMost, 1e30f, 999'999'986'991'104},
        {kMost, std::numeric_limits<float>::infinity(), 999'999'986'991'104},
        {0, std::numeric_limits<float>::infinity(), 0},
        {5, -3, 0}};
    for (const auto& [amount, unitPrice, price] : prices) {
        EXPECT_EQ(getTradePrice(amount, unitPrice), price) << amount << " at " << unitPrice;
    }
}

TEST_F(AbsurdValuesTest, WorkThatBeganAtAnyTimeHasAnEnd) {
    const int sinceZero = static_cast<int>(now() / 1000);
    // A start in the far future leaves the full duration, and one in the far past counts as 1970,
    // leaving kMost - sinceZero. A negative duration leaves 0; 60 seconds begun 20 seconds ago
    // leave 40.
    const std::tuple<int, int64_t, int> works[] = {{kMost, kLatest, kMost},
                                                   {kMost, kEarliest, kMost - sinceZero},
                                                   {kLeast, kLatest, 0},
                                                   {kLeast, kEarliest, 0},
                                                   {60, now() - 20'000, 40}};
    for (const auto& [seconds, began, left] : works) {
        // Seconds since 1970 are single precision there.
        EXPECT_NEAR(getWorkLeft(seconds, began), left, 128) << seconds << " from " << began;
    }
}

TEST_F(AbsurdValuesTest, CountsAndTimesGoOn) {
    CoolingManager* cooling = CoolingManager::createInstance();
    for (const int count : {kLeast, kMost}) {
        for (const int64_t time : {kEarliest, kLatest}) {
            const CoolingCounters::Free free{count, count};
            const CoolingCounters::Counted counted{count, time};
            cooling->syncServerCoolCountInfo(
                {free, free, free, free, counted, counted, counted, counted, counted, counted, counted, counted});
            cooling->syncServerCoolQueneTime({count, count, count}, {count, count, count});
            // Adding one to kMost or taking one from kLeast would overflow, so these calls must
            // cope with counters already at the limit.
            cooling->addingMoneyFlokUsedCount();
            cooling->reduceFreeWishCount();
            cooling->reduceFreeRewardCount();
            cooling->getShownQueue(QueueKind::Build);
            pass(2);
            ServerInfo::sm_lServiceOpenDate = time;
            EXPECT_EQ(getServiceOpenDays() > 0, time < 0);

            BMClock::sharedInstance().setMillisServer(time);
            // Dates beyond the calendar's range are expected to stop at the years 1970 and 9999.
            EXPECT_EQ(getFormatDate(getMillisServer()).substr(0, 4), time < 0 ? "1970" : "9999");
            EXPECT_EQ(getFormatDate(time).find("9999") != std::string::npos, time > 0);
            // The clock goes back to the present so that the next round's pass(2) does not start
            // from an extreme time.
            BMClock::sharedInstance().setMillisServer(now());
        }
    }
    // This value outlives the test, so it is reset for whichever test runs next.
    ServerInfo::sm_lServiceOpenDate = 0;
}
