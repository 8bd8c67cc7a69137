/*
 * Checks what follows when the lord's experience, recharges, protection times, missions and gifts
 * change: levels, city status, glowing menu buttons and stored gift progress. The first tests set
 * the shared role, city or missions directly and, where time matters, let pass() drive
 * RoleInfoMgr. GiftTest needs no fixture and covers only the reading of the progress text. The
 * last tests add a server whose replies the manager has to take over, refuse or survive. Callbacks
 * in front() and counting listeners show what the player would be told, and how often.
 */
#include "base/BMLog.h"
#include "base/Host.h"
#include "model/Front.h"
#include "model/Rooms.h"
#include "model/activities/Achievements.h"
#include "model/guide/DailyMissions.h"
#include "model/guide/MissionManager.h"
#include "model/role/DueAdvice.h"
#include "model/role/RoleInfoMgr.h"
#include "model/shop/DailyRecharge.h"
#include "tests/model/ModelTest.h"
#include "tests/net/ServedClient.h"

#include <limits>

namespace {

// Records the third of the role's texts, which holds the level. It only refers to the test's
// vector, so the host must be removed before that vector goes out of scope.
struct Platform : Host {
    explicit Platform(std::vector<std::string>& levels) : m_vecLevels(levels) {}
    void reportRoleUpdate(const RoleTexts& role) override { m_vecLevels.push_back(role[2]); }
    std::vector<std::string>& m_vecLevels;
};

// Builds a successful reply. The pages are those for which the server itself reports an award; a
// test of refusals overwrites the status afterwards.
args makeGiftProgress(const std::string& progress, std::initializer_list<int> pages = {}) {
    args reply = makeReply(6, 15);
    reply.mutable_getgiftprogress()->set_operatestatus(1);
    reply.mutable_getgiftprogress()->set_progress(progress);
    for (const int page : pages) reply.mutable_getgiftprogress()->add_awardscanget(page);
    return reply;
}

}  // namespace

class RoleInfoTest : public ModelTest {
protected:
    void SetUp() override {
        ModelTest::SetUp();
        createRooms();
    }
    void TearDown() override {
        // Tests store lambdas here that refer to their own locals, and a later test must not be
        // able to call them.
        front() = {};
        ModelTest::TearDown();
    }
};

TEST_F(RoleInfoTest, TwoLevelsAtOnceAreCelebratedOnce) {
    addRows("base_role_cfg(Level,Experience)", "(118,10),(119,100),(120,200)");
    // The mission asks for level 119, which the lord merely passes on his way to 120. It must be
    // finished all the same.
    addRows("base_mission_primary(Id,Type,FinishType,Judge1value2,ServiceKey,EventKey)", "(5,0,9,119,6,9)");
    m_pRole->setLevel(118);
    std::vector<int> banners;
    front().showLevelUp = [&banners](int level) { banners.push_back(level); };
    std::vector<std::string> reported;
    setHost(std::make_unique<Platform>(reported));
    MissionManager::createInstance()->changeMission(5);
    RoleInfoMgr::createInstance();
    const Listener changes("event_refresh_role_info");
    addRoleExperience(99);
    EXPECT_EQ(getExperiencePercentage(), 99);
    EXPECT_FALSE(isMissionFinished());
    // 99 + 208 = 307. Level 119 takes 100 and level 120 takes 200, so 7 are left. As there is no
    // row for level 121, the percentage is 0 and later experience is not kept.
    addRoleExperience(208);
    EXPECT_EQ(m_pRole->getLevel(), 120);
    EXPECT_EQ(m_pRole->getExperience(), 7);
    EXPECT_EQ(getExperiencePercentage(), 0);
    // One event for each call of addRoleExperience, not for each level gained.
    EXPECT_EQ(changes.m_iHeard, 2);
    EXPECT_EQ(banners, std::vector{120});
    EXPECT_EQ(reported, std::vector<std::string>{"120"});
    setHost(nullptr);
    EXPECT_TRUE(isMissionFinished());
    addRoleExperience(1000);
    EXPECT_EQ(m_pRole->getExperience(), 7);
}

TEST_F(RoleInfoTest, RechargingLeadsToVipNine) {
    // Levels 4, 6 and 7 have no row, and level 5 asks for 0 diamonds.
    addRows("base_vip(VipLevel,Diamond)", "(1,100),(2,500),(3,1000),(5,0),(8,5000),(9,10000),(10,20000)");
    const RoleInfoMgr* manager = RoleInfoMgr::createInstance();
    struct Case {
        int level, recharged;
        int newLevel, remaining, percentage;
        const char* text;
    };
    // 5000 diamonds lift level 0 only to 3, since the missing row 4 ends the climb and leaves no
    // next goal to show. Level 9 is the last one reached by recharging: 50000 would pay for row
    // 10, but the text keeps to the 10000 of level 9. A higher level such as 12 is not lowered. In
    // the last case the next goal is 0, so the percentage must come out as 0 without a division by
    // it.
    constexpr Case kCases[] = {
        {0, 99, 0, 1, 99, "99 / 100"},
        {0, 499, 1, 1, 99, "499 / 500"},
        {0, 5000, 3, 0, 0, ""},
        {8, 9999, 8, 1, 99, "9999 / 10000"},
        {8, 50000, 9, 0, 0, "50000 / 10000"},
        {9, 50000, 9, 0, 0, "50000 / 10000"},
        {12, 50000, 12, 0, 0, "50000 / 10000"},
        {4, -1, 4, 1, 0, "-1 / 0"},
    };
    for (const Case& one : kCases) {
        m_pRole->setVipLevel(one.level);
        m_pRole->setRechargedDiamond(one.recharged);
        RoleInfoMgr::sharedInstance()->updateVipLevel();
        EXPECT_EQ(m_pRole->getVipLevel(), one.newLevel);
        EXPECT_EQ(manager->getRechargeDiamondRemainingToNextVipLevel(), one.remaining);
        EXPECT_EQ(manager->getVipProgressBarPercentage(), one.percentage);
        EXPECT_EQ(manager->getVipProgressBarInfo(), one.text) << one.level << ", " << one.recharged;
    }
}

TEST_F(RoleInfoTest, TheCitysProtectionEndsOnTime) {
    m_pCity->setStatus(kCityBurning);
    m_pCity->setNewbieProtectTime(now() + 3 * kSecond);
    m_pCity->setMoveProtectTime(now() + 2 * kSecond);
    const RoleInfoMgr* manager = RoleInfoMgr::createInstance();
    // The city starts with the burning bit alone; the manager adds the protection bits while their
    // times run. Move protection is gone after exactly 2 seconds and newbie protection after 3,
    // and burning must survive both changes.
    const int statuses[] = {kCityBurning | kCityNewbieProtected | kCityMoveProtected,
                            kCityBurning | kCityNewbieProtected, kCityBurning};
    for (const int status : statuses) {
        pass(1);
        EXPECT_EQ(m_pCity->getStatus(), status);
        EXPECT_EQ(manager->isNewbieProtectTimeOut(), (status & kCityNewbieProtected) == 0);
        EXPECT_EQ(manager->isMoveCityProtectTimeOut(), (status & kCityMoveProtected) == 0);
    }
}

TEST_F(RoleInfoTest, ButtonsGlowWhenSomethingWaits) {
    Mission::setMissionPrimary({17001, 0, true});
    const RoleInfoMgr* manager = RoleInfoMgr::createInstance();
    // A reference to the manager's own map, so it follows each later change.
    const auto& buttons = manager->getMenuEffects();
    const Listener changes("event_refresh_menu_effects");
    pass(1);
    // Nothing is entered while the primary mission is 17001, not even for one that is done. From
    // 17002 on the six buttons below appear.
    EXPECT_TRUE(buttons.empty());
    Mission::setMissionPrimary({17002, 0, false});
    pass(2);
    EXPECT_EQ(buttons, (std::map<int, int>{{13, 0}, {17, 0}, {19, 0}, {20, 0}, {21, 0}, {22, 0}}));
    // Two seconds have passed, but the event is sent only when the map changes.
    EXPECT_EQ(changes.m_iHeard, 1);
    // Status 1 concerns button 20 from level 15, status 2 button 22 from level 20, and status 3
    // button 21 from level 25. The cases for 22 and 21 glow with mode 1, whereas 20 does so with
    // mode 0.
    const auto advise = [this](int status, int mode, int level) {
        DueAdvice::sm_iSysActStatus = status;
        DueAdvice::sm_iVersionMode = mode;
        m_pRole->setLevel(level);
    };
    struct Case {
        const char* name;
        std::function<void()> change;
        int button;
        bool glows;
    };
    const Case cases[] = {
        {"the main line",
         [&] {
             Mission::setMissionPrimary({17002, 0, true});
         },
         13, true},
        {"nothing",
         [&] {
             Mission::setMissionPrimary({0, 0, false});
         },
         13, false},
        {"a daily mission",
         [&] {
             auto mission = Mission::create();
             mission->setStatus(MissionStatus::Finished);
             DailyMissions::sharedInstance()->saveMissionDaliy(mission);
         },
         13, true},
        {"an activity", [] { MenuEffects::sm_iActivityRewards = 1; }, 17, true},
        {"a recharge event", [&] { DailyRecharge::sharedInstance()->setDailyRechargeEventExpireTime(1); }, 19, true},
        {"too low to bind", [&] { advise(1, 0, 14); }, 20, false},
        {"bind", [&] { advise(1, 0, 15); }, 20, true},
        {"too low to rate", [&] { advise(2, 1, 19); }, 22, false},
        {"rate", [&] { advise(2, 1, 20); }, 22, true},
        {"not in this version", [&] { advise(2, 0, 20); }, 22, false},
        {"too low for fans", [&] { advise(3, 1, 24); }, 21, false},
        {"fans", [&] { advise(3, 1, 25); }, 21, true},
        {"war training", [] {}, 15, true},
        {"war training, visited", [] { Settings::sharedInstance().setValueForKey("1", "NewBeginnerComes"); }, 15,
         false},
    };
    // The cases run in order and keep what earlier ones set. "War training" changes nothing itself
    // and finds the lord at level 25 from the case before.
    for (const Case& one : cases) {
        one.change();
        pass(1);
        // The map holds numbers, so a glowing button must be exactly 1. at() throws if the button
        // was never entered.
        EXPECT_EQ(buttons.at(one.button), one.glows) << one.name;
    }
    // No gift progress was set in this test, so the welfare button has no entry.
    EXPECT_FALSE(buttons.contains(16));
}

TEST_F(RoleInfoTest, TheWelfareButtonGlowsForEachPage) {
    addRows("base_gift_activity(Id,Demand)", "(1,20),(2,40)");
    addRows("base_gift_level(Level)", "(10),(20)");
    addRows("base_gift_invite(count)", "(1),(5)");
    RoleInfoMgr* manager = RoleInfoMgr::createInstance();
    m_pRole->setLevel(15);
    struct Case {
        const char* progress;
        std::initializer_list<int> pages;
        bool isAchieved;
        /// The pages that are noted.
        std::vector<int> noted;
    };
    // Page 3 needs an activity of 40 and an award still open: 39 is too little, and the digit 2
    // bars the first award although 20 is reached. Page 4 opens at level 15 if the award for level
    // 10 isn't listed as taken. Page 5 follows the achievement, and page 6 needs 5 invitations
    // with that award not yet taken. Pages 0 and 2 come from the server's own list.
    const Case cases[] = {
        {"1,1:39,21:0,0:0:10:4:1", {0}, false, {0}},   {"1,1:39,21:0,0:0:10:4:1", {0, 2}, false, {0, 2}},
        {"1,1:40,21:0,0:0:10:4:1", {}, false, {3}},    {"1,1:99,2:0,0:0:20:5:1", {}, true, {4, 5, 6}},
        {"1,1:99,2:0,0:0:10:5:1", {}, true, {5, 6}},   {"1,1:99,2:0,0:0:10:5:1", {}, false, {6}},
        {"1,1:99,2:0,0:0:10,20:5:1,5", {}, false, {}},
    };
    for (const Case& one : cases) {
        const auto gift = Gift::createWithString(makeGiftProgress(one.progress, one.pages).getgiftprogress());
        ASSERT_NE(gift, nullptr);
        manager->setGiftInfo(gift);
        // Removes the achievement of the previous round, which could otherwise still open page 5.
        Achievements::sharedInstance()->getFruition().clear();
        Achievements::sharedInstance()->saveFruition(1, 1, one.isAchieved ? GiftStatus::CanGet : GiftStatus::Got, 0);
        pass(2);
        // The manager notes the pages in the very gift object it was given, so the test can read
        // them there.
        EXPECT_EQ(gift->getCangetAwVec(), one.noted) << one.progress;
        // The button shows how many pages wait, leaving out page 0: {0, 2} counts as 1.
        EXPECT_EQ(manager->getMenuEffects().at(16),
                  std::ranges::count_if(one.noted, [](int page) { return page != 0; }));
    }
}

TEST(GiftTest, ProgressIsReadFromOneText) {
    // Seven parts are divided by colons: signing in, activity, VIP, level, level awards,
    // invitations and invitation awards. Empty entries between commas are read as 0, and activity
    // awards are single digits without commas.
    const auto gift =
        Gift::createWithString(makeGiftProgress("3,1:40,1100:2,5,,0:12:1,,0:4:1,0", {2, 0}).getgiftprogress());
    ASSERT_NE(gift, nullptr);
    using Numbers = std::vector<int>;
    EXPECT_EQ((Numbers{gift->getSginDate(), gift->getSginProcess(), gift->getActivity(), gift->getVipLevel(),
                       gift->getLevel(), gift->getInvite()}),
              (Numbers{3, 1, 40, 2, 12, 4}));
    EXPECT_EQ(gift->getActivityProcess(), (Numbers{1, 1, 0, 0}));
    EXPECT_EQ(gift->getVipProcess(), (Numbers{0, 0, 5, 0}));
    EXPECT_EQ(gift->getLevelProcess(), (Numbers{0, 0, 1, 0, 0}));
    EXPECT_EQ(gift->getInviteProcess(), (Numbers{1, 0}));
    EXPECT_EQ(gift->getCangetAwVec(), (Numbers{2, 0}));
    // In turn: no text, six parts instead of seven, a first part without its second number, and an
    // activity without its awards. Each must give null rather than a half-filled gift.
    for (const char* broken : {"", "3,1:40,1100:2,5:12:1:4", "3:40,1100:2,5:12:1:4:1", "3,1:40:2,5:12:1:4:1"}) {
        EXPECT_EQ(Gift::createWithString(makeGiftProgress(broken).getgiftprogress()), nullptr) << broken;
    }
}

/// With a server that tells of gifts and daily missions.
class RoleInfoReplyTest : public RoleInfoTest, protected ServedClient {
protected:
    void SetUp() override {
        RoleInfoTest::SetUp();
        startClient();
        // Takes the status and ignores whatever else the alert is called with.
        front().alertRespInfo = [this](int status, auto...) { m_vecAlerts.push_back(status); };
    }
    void TearDown() override {
        // The client stops first, so that no reply can reach the callbacks while the base class
        // clears them.
        stopClient();
        RoleInfoTest::TearDown();
    }
    std::vector<int> m_vecAlerts;
};

TEST_F(RoleInfoReplyTest, GiftsAndDailyMissionsComeWithTheSession) {
    m_oServer.answer("getGiftProgress",
                     [](const args&) { return std::vector{makeGiftProgress("1,1:5,0:0,0:0:0:0:0")}; });
    m_oServer.answer("getDailyTaskList", [](const args&) {
        args reply = makeReply(6, 5);
        reply.mutable_getdailytasklist()->set_operatestatus(1);
        for (const int status : {0, 1, 2}) {
            auto* task = reply.mutable_getdailytasklist()->add_dailytaskinfo();
            task->set_taskid(10 + status);
            task->set_taskstatus(status);
            task->set_gcoin(100);
        }
        return std::vector{reply};
    });
    // The reply must not simply be appended: this mission and the three from the server would make
    // four, but two are expected.
    DailyMissions::sharedInstance()->saveMissionDaliy(Mission::create());
    RoleInfoMgr* manager = RoleInfoMgr::createInstance();
    // The gift progress may not have arrived yet, and this call must be harmless then. Its 3 are
    // not made up for later: the server's 5 and the second call make 8.
    manager->addActivity(3);
    ASSERT_TRUE(waitUntil([&] {
        return manager->getGiftInfo() != nullptr && DailyMissions::sharedInstance()->getDaliyMission().size() == 2;
    }));
    manager->addActivity(3);
    EXPECT_EQ(manager->getGiftInfo()->getActivity(), 8);
    const Mission& mission = *DailyMissions::sharedInstance()->getDaliyMission()[1];
    EXPECT_EQ(mission.getId(), 11);
    EXPECT_EQ(mission.getStatus(), MissionStatus::Finished);
    EXPECT_EQ(mission.getCoin(), 100);
    EXPECT_EQ(mission.getLastTime(), getMillisServer());

    // A refusal changes nothing.
    const Listener replies("event_get_mission_list");
    m_oServer.answer("getGiftProgress", [](const args&) {
        args reply = makeGiftProgress("");
        reply.mutable_getgiftprogress()->set_operatestatus(14000);
        return std::vector{reply};
    });
    m_oServer.answer("getDailyTaskList", [](const args&) {
        args reply = makeReply(6, 5);
        reply.mutable_getdailytasklist()->set_operatestatus(14000);
        return std::vector{reply};
    });
    manager->reqGetGiftInfo();
    manager->reqDailyMission();
    ASSERT_TRUE(waitUntil([&] { return replies.m_iHeard == 1 && !m_vecAlerts.empty(); }));
    // Both requests are refused, yet only one alert may appear. The mission event is sent even for
    // a refusal, which is what the wait above relies on.
    EXPECT_EQ(m_vecAlerts, std::vector{14000});
    EXPECT_EQ(manager->getGiftInfo()->getActivity(), 8);
    EXPECT_EQ(DailyMissions::sharedInstance()->getDaliyMission().size(), 2);

    // Nor does a text that isn't complete.
    const Listener gifts("event_get_gift_process");
    // Only two of the seven parts, so reading it yields null. The manager must keep the gift it
    // has and still send the event, or whoever waits for the reply would hear nothing.
    m_oServer.answer("getGiftProgress", [](const args&) { return std::vector{makeGiftProgress("1,1:5")}; });
    manager->reqGetGiftInfo();
    ASSERT_TRUE(waitUntil([&] { return gifts.m_iHeard == 1; }));
    ASSERT_NE(manager->getGiftInfo(), nullptr);
    EXPECT_EQ(manager->getGiftInfo()->getActivity(), 8);
}

TEST_F(RoleInfoReplyTest, AllMissionsAreFinishedForWhateverTheServerTakes) {
    constexpr int kHeld = 100;
    constexpr int kLeast = std::numeric_limits<int>::min();
    RoleInfoMgr* manager = RoleInfoMgr::createInstance();
    DailyMissions::sharedInstance()->saveMissionDaliy(Mission::create());
    // This reference is used in all rounds, so the mission must stay in the list and not be
    // replaced by another.
    const Mission& mission = *DailyMissions::sharedInstance()->getDaliyMission().front();
    // A price of 101 takes the 100 held down to 0, not below. The lowest int as a price adds
    // money: 100 + 2,147,483,648 fits only into 64 bits, and negating the price as an int would
    // overflow.
    const std::pair<int, int64_t> cases[] = {{30, kHeld - 30}, {kHeld + 1, 0}, {kLeast, kHeld - int64_t{kLeast}}};
    for (const auto& [price, left] : cases) {
        m_oServer.answer("autoAccomplishDailyTask", [price](const args&) {
            args reply = makeReply(6, 26);
            reply.mutable_autoaccomplishdailytask()->set_operatestatus(iSUCCESS);
            reply.mutable_autoaccomplishdailytask()->set_needmoney(price);
            return std::vector{reply};
        });
        m_pRole->setMoney(kHeld);
        // Starts anew in each round, so that the success of the round before can't end the wait
        // early.
        int heard = 0;
        manager->reqFinishAll({manager, [&heard](int status) { heard = status; }});
        ASSERT_TRUE(waitUntil([&heard] { return heard == iSUCCESS; })) << price;
        EXPECT_EQ(m_pRole->getMoney(), left) << price;
        EXPECT_EQ(mission.getStatus(), MissionStatus::Finished);
    }
}
