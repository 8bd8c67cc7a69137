/*
 * Checks the gift centre and its six pages: daily reward, login calendar, chests, level gifts,
 * achievements and invitations. The lord's progress is one line of text with seven fields parted
 * by colons; the tests write it into the server's record or let tell() answer with it, and the
 * client parses it into a Gift. Pages are opened from the centre or made directly, claimed from by
 * tapping, and then compared with what the server says. The parameterized tests at the end put a
 * claim from each page through refusal, delay and a lost connection.
 */
#include "base/SceneTable.h"
#include "engine/scene/Stage.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "model/activities/Achievements.h"
#include "model/activities/SignIn.h"
#include "tests/Everywhere.h"
#include "tests/welfare/WelfareScreenTest.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/RewardFlight.h"
#include "welfare/GiftAchivement.h"
#include "welfare/GiftAchivementItem.h"
#include "welfare/GiftActivity.h"
#include "welfare/GiftFriends.h"
#include "welfare/GiftLevel.h"
#include "welfare/GiftLogin.h"
#include "welfare/GiftMainLayer.h"
#include "welfare/GiftSign.h"

namespace {

class GiftTest : public WelfareScreenTest {
protected:
    /// Something waits for her on each page.
    void SetUp() override {
        WelfareScreenTest::SetUp();
        // The fields are the sign-in, the day's activity with its chests, the logins of the month,
        // the level, the level gifts taken, the friends invited and the friend gifts taken. Level
        // 66 with 10 to 50 taken leaves the gift for level 60, and 6 friends with the first gift
        // taken leave the one for 5.
        lord().state.mutable_getgiftprogress()->set_progress("2,2:35,0000:4,0:66:10,20,30,40,50:6:1");
        auto& achievements = *lord().state.mutable_getrolefinishachievement()->mutable_achievementinfo();
        for (const auto& [line, id] : {std::pair(1, 16'014), {3, 16'033}}) {
            achievements[line].set_achievementid(id);
            achievements[line].set_status(static_cast<int>(GiftStatus::CanGet));
        }
        // Comes after the record is filled, because this login is itself counted: sign-in day 2
        // becomes 3, and 4 logins become 5.
        logIn("demo");
    }
    /// The centre, and one of its pages where that is given.
    Node* open(const char* page = nullptr) {
        Node* centre = openScreen("GiftMainLayer");
        m_oRobot.awaitReply();
        if (page != nullptr) tap(page);
        return centre;
    }
    // Asks the server afresh and parses its text the same way as the client does, so a difference
    // lies in the state and not in the reading. Sign-in and activity are compared, but not logins,
    // level gifts or friends.
    void expectSameGifts() {
        const Ref<Gift> told = Gift::createWithString(ask("getGiftProgress", {getMyRoleId()}).getgiftprogress());
        EXPECT_EQ(progress().getSginDate(), told->getSginDate());
        EXPECT_EQ(progress().getSginProcess(), told->getSginProcess());
        EXPECT_EQ(progress().getActivity(), told->getActivity());
        EXPECT_EQ(progress().getActivityProcess(), told->getActivityProcess());
    }
    static const Gift& progress() { return *RoleInfoMgr::sharedInstance()->getGiftInfo(); }
    /// As if the server had told it.
    void tell(const std::string& text, const std::vector<int>& pages = {}) {
        getGiftProgress told;
        told.set_progress(text);
        for (const int page : pages) told.add_awardscanget(page);
        m_oServer.replace("getGiftProgress", [told](const args&) { return World::wrap(told); });
        RoleInfoMgr::sharedInstance()->reqGetGiftInfo();
        m_oRobot.awaitReply();
        m_oRobot.wait(0.2f);
    }
};

}  // namespace

TEST_F(GiftTest, AMonthOfDaysWithEachPageOpenAtMidnight) {
    // And what it shows when a day begins.
    const std::pair<const char*, Sight> pages[] = {
        {"Daily reward", button("Claim")},    {"Login calendar", button("Claim")},
        {"Daily chests", "Done today: 0%"},   {"Level gifts", "Gift ready: level 60"},
        {"Achievements", "Master Builder 5"}, {"Invite friends", "Friends invited: 6"}};
    own({.diamonds = 5000});
    const Node* centre = open();
    // Maren signed in yesterday for the second time. It is the sixth day of her month, and she has missed one.
    int signInDay = 3;
    int dayOfMonth = 6;
    int logins = 5;
    bool hasMissedOne = true;
    for (int i = 0; i < 32; ++i) {
        SCOPED_TRACE(i);
        EXPECT_EQ(progress().getSginDate(), signInDay);
        // Rounds 8, 17 and 26 leave the daily reward unclaimed, which breaks the row of days.
        const bool signsIn = i % 9 != 8;
        if (signsIn) {
            tap("Daily reward");
            EXPECT_TRUE(m_oRobot.sees(formatStr("Days in a row: %d", signInDay)));
            tap(button("Claim"));
            EXPECT_TRUE(m_oRobot.sees(formatStr("Days in a row: %d", signInDay))) << m_oRobot.describeScreen();
            EXPECT_FALSE(m_oRobot.sees(button("Claim")));
            // What he has gained is told for a while.
            m_oRobot.wait(4);
            close<GiftSign>();
        }
        tap("Login calendar");
        EXPECT_TRUE(m_oRobot.sees(formatStr("Days this month: %d", logins))) << m_oRobot.describeScreen();
        tap(button("Claim"));
        // Catching up adds the missed day to the count. There is one such day at most, so
        // afterwards no offer to catch up may remain.
        if (hasMissedOne) {
            tap(containing("Catch up: Day").in(a<MenuItem>()));
            tap("OK");
            ++logins;
        }
        EXPECT_TRUE(m_oRobot.sees(formatStr("Days this month: %d", logins)));
        EXPECT_FALSE(m_oRobot.sees(button("Claim")));
        EXPECT_FALSE(m_oRobot.sees(containing("Catch up: Day")));
        m_oRobot.wait(4);
        close<GiftLogin>();
        expectSameLord();

        // In rounds 10 and 21 two midnights pass while the player is away, so one whole day goes
        // by without a login.
        hasMissedOne = i % 11 == 10;
        if (hasMissedOne) {
            setAway(true);
            passMidnight();
            passMidnight();
            setAway(false);
            m_oRobot.wait(3);
            m_oRobot.awaitReply();
            ++dayOfMonth;
        } else {
            // In the other rounds the page stays open over midnight and must show the new day by
            // itself, without being opened again.
            const auto& [page, sign] = pages[i % 6];
            tap(page);
            passMidnight();
            EXPECT_TRUE(m_oRobot.sees(sign)) << page << "\n" << m_oRobot.describeScreen();
            // The page was opened last, so it is the last child of the centre.
            closeScreen(centre->getChildren().back().get());
        }
        expectSameGifts();
        // The row runs from 1 to 7 and begins again, so 7 % 7 + 1 = 1. An unclaimed reward or a
        // missed day also sends it back to 1.
        signInDay = signsIn && !hasMissedOne ? signInDay % 7 + 1 : 1;
        ++logins;
        // A month has 28 days. Round 21 starts on day 28 and misses one: 28 + 1 + 1 = 30 is past
        // the end, so the count returns to 1 and the missed day isn't carried over.
        if (++dayOfMonth <= 28) continue;
        dayOfMonth = logins = 1;
        hasMissedOne = false;
    }
}

TEST_F(GiftTest, WhatANewLordIsPromisedForHisSecondDayComesAlsoIfHeLeftTheFirstGift) {
    addLord("Ann");
    logIn("Ann");
    const Node* centre = open();
    // Worked out before midnight, while the first gift is still unclaimed; the centre then stays
    // open into the second day.
    const Rewards promised = getTomorrowsRewards(progress());
    ASSERT_FALSE(promised.empty());
    passMidnight();
    ASSERT_TRUE(centre->isRunning());
    const BaseGiftSgin* today = rowsOf<BaseGiftSgin>().find(progress().getSginDate());
    ASSERT_NE(today, nullptr);
    const Rewards comes = getSignInRewards(*today);
    // Exactly once: a promised reward may neither be absent nor be given twice.
    for (const Reward& one : promised) EXPECT_EQ(std::ranges::count(comes, one), 1);
}

TEST_F(GiftTest, SigningInIsPartOfALevel) {
    // Where a lord who likes to play stands on a day.
    const std::pair<int, int> lords[] = {{1, 1}, {2, 5}, {3, 10}, {7, 20}, {30, 40}, {370, 66}};
    for (const auto& [day, level] : lords) {
        // The row of the next level holds the experience needed to reach it, hence level + 1.
        const int needed = rowsOf<BaseRoleCfg>().find(level + 1)->getExperience();
        EXPECT_LT(getSignInExperience(day), needed) << "on day " << day;
    }
}

TEST_F(GiftTest, ExactlyThePriceIsTooLittleForAMissedDay) {
    open("Login calendar");
    // The price is 10, but 10 diamonds are refused. With 11 the day is made up, the count goes
    // from 5 to 6, and 1 diamond is left.
    for (const int diamonds : {10, 11}) {
        own({.diamonds = diamonds});
        tap(containing("Catch up: Day").in(a<MenuItem>()));
        tap("OK");
        EXPECT_EQ(m_oRobot.sees("You don't have enough diamonds. Buy some now?"), diamonds == 10);
        EXPECT_EQ(m_oRobot.sees("Days this month: 6"), diamonds == 11) << m_oRobot.describeScreen();
        // The first round ends with a dialog, which has to go before the page can be tapped again.
        if (diamonds == 10) tap("Close");
    }
    expectSameLord();
    EXPECT_EQ(getMyRole()->getMoney(), 1);
}

TEST_F(GiftTest, PagesGlowThatHaveSomething) {
    open();
    const auto countGlowing = [this] { return m_oRobot.all(tagged({1001})).size(); };
    // Three numbers light up a single page, so a number that belongs to no page must be passed
    // over.
    tell("1,1:0,0000:0,0:1::0:", {3, 0, 9});
    EXPECT_EQ(countGlowing(), 1);
    tell("1,1:0,0000:0,0:1::0:", {1, 4});
    EXPECT_EQ(countGlowing(), 2);
    // What is not complete changes nothing.
    tell("1,1:0,0000:0,0:1:", {});
    EXPECT_EQ(countGlowing(), 2);
}

TEST_F(GiftTest, GiftsComeFirstAndStayWhereTheyAreWhenTheyAreTaken) {
    constexpr const char* kNone = "1,1:0,0000:0,0:1::0:";
    // With these two pages told, the login calendar and the level gifts take the first places.
    tell(kNone, {2, 4});
    open();
    // The label's parent is the tile, and the tile's area is what gets measured.
    const auto tile = [this](const char* page) { return getAreaInWindow(*m_oRobot.see(page).getParent()); };
    const auto getPlace = [&](const char* page) { return std::pair(tile(page).x, tile(page).y); };
    const char* pages[] = {"Login calendar", "Level gifts", "Daily chests", "Invite friends", "Daily reward"};
    std::vector<std::pair<float, float>> places;
    for (const char* page : pages) {
        if (page != pages[0]) EXPECT_GT(tile(pages[0]).width, 1.5f * tile(page).width) << page;
        places.push_back(getPlace(page));
    }
    EXPECT_EQ(m_oRobot.all(picture("uiEffects/huodonggou.png")).size(), 1U) << "taken for today";
    // Now nothing is waiting: the login calendar gets its mark as well, but the tiles keep the
    // places noted above until the centre is opened again.
    tell(kNone, {});
    EXPECT_EQ(m_oRobot.all(picture("uiEffects/huodonggou.png")).size(), 2U);
    for (size_t i = 0; i < std::size(pages); ++i) EXPECT_EQ(getPlace(pages[i]), places[i]) << pages[i];
}

TEST_F(GiftTest, GiftsAreClaimedWhenTheirGoalIsReached) {
    struct Case {
        const char* page;
        const char* progress;
        const char* reached;
        /// Which of the gifts is chosen first, and how it stands.
        const char* goal;
        bool canClaim;
    };
    // At level 35 with 10 and 20 taken, 30 is chosen and can be claimed; at level 9 the gift for
    // 10 is chosen but out of reach. When all is taken, as with 20 friends, the last gift stays
    // chosen without a button.
    constexpr Case kCases[] = {
        {"Daily chests", "1,1:45,2111:0,0:1::0:", "Done today: 45%", "50%", false},
        {"Daily chests", "1,1:80,2101:0,0:1::0:", "Done today: 80%", "50%", true},
        {"Daily chests", "1,1:100,2222:0,0:1::0:", "Done today: 100%", "100%", false},
        {"Level gifts", "1,1:0,0000:0,0:35:10,20:0:", "", "Lv 30", true},
        {"Level gifts", "1,1:0,0000:0,0:9::0:", "", "Lv 10", false},
        {"Invite friends", "1,1:0,0000:0,0:1::7:1", "Friends invited: 7", "5", true},
        {"Invite friends", "1,1:0,0000:0,0:1::20:1,5,10,20", "Friends invited: 20", "20", false}};
    open();
    for (const Case& c : kCases) {
        SCOPED_TRACE(std::string(c.page) + ": " + c.progress);
        tell(c.progress);
        tap(c.page);
        EXPECT_TRUE(*c.reached == '\0' || m_oRobot.sees(c.reached)) << m_oRobot.describeScreen();
        const Node& chosen = *m_oRobot.see(picture("uiEffects/huodongselect.png")).getParent();
        // The goal is looked for only inside the chosen gift, because the other gifts on the page
        // show goals too.
        const auto isOfChosen = [&chosen](const Node& node) { return node.isInside(&chosen); };
        EXPECT_TRUE(m_oRobot.sees(Sight(c.goal).in({"the chosen gift", isOfChosen}))) << m_oRobot.describeScreen();
        EXPECT_EQ(m_oRobot.sees(button("Claim")), c.canClaim);
        // A case names its page by text and not by type, so the three possible types are closed in
        // turn.
        close<GiftActivity>();
        close<GiftLevel>();
        close<GiftFriends>();
    }
}

TEST_F(GiftTest, EachLineOfAchievementsFromItsFirstToItsLastLevel) {
    lord().state.clear_getrolefinishachievement();
    auto* lines = lord().state.mutable_getrolefinishachievement()->mutable_achievementinfo();
    // Eleven lines, each at its first level: 16,000, 16,010 and so on to 16,100.
    for (int type = 0; type < 11; ++type) lines->Add()->set_achievementid(16'000 + 10 * type);
    open("Achievements");
    int64_t diamonds = getMyRole()->getMoney();
    for (int level = 1; level <= 10; ++level) {
        SCOPED_TRACE(level);
        for (int type = 0; type < 11; ++type) {
            auto* line = findIn(lines, [type](const auto& one) { return (one.achievementid() - 16'000) / 10 == type; });
            ASSERT_NE(line, nullptr);
            line->set_status(1);
            // Level 1 pays 5, level 2 pays 15 and level 3 pays 30, and this is added once for each
            // of the eleven lines.
            diamonds += 5 * level * (level + 1) / 2;
        }
        // The page looks again.
        RoleInfoMgr::sharedInstance()->reqGetGiftInfo();
        m_oRobot.wait(0.3f);
        // Goes through a copy, because the claims change the list while the loop runs.
        for (const Ref<Fruition>& one : std::vector(Achievements::sharedInstance()->getFruition())) {
            Achievements::sharedInstance()->claim(one->getId(), {});
            m_oRobot.awaitReply();
        }
        EXPECT_EQ(getMyRole()->getMoney(), diamonds);
    }
    expectSameLord();
    EXPECT_TRUE(Achievements::sharedInstance()->getFruition().empty());
    RoleInfoMgr::sharedInstance()->reqGetGiftInfo();
    m_oRobot.wait(0.3f);
    EXPECT_GE(m_oRobot.all("All achieved").size(), 2) << m_oRobot.describeScreen();
    // Eleven lines of ten levels.
    EXPECT_TRUE(m_oRobot.sees("110 / 110"));
}

TEST_F(GiftTest, WhatALordDoesIsCounted) {
    // Asks the server itself, so the points don't depend on when the client last heard of them.
    const auto getPoints = [this] {
        return Gift::createWithString(ask("getGiftProgress", {getMyRoleId()}).getgiftprogress())->getActivity();
    };
    const int before = getPoints();
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(ask("levy", {getMyRoleId(), true, 3001}).levy().operatestatus(), 1);
        // Both rounds compare with the same starting value: the first levy brings 5 points and the
        // second none.
        EXPECT_EQ(getPoints(), before + 5) << "the same deed counts once a day";
    }
    // The lord reaches what he strove for, and hears of it.
    lord().findBuilding(3001)->set_level(30);
    lord().state.mutable_getrolefinishachievement()->mutable_achievementinfo(1)->set_achievementid(16'015);
    lord().state.mutable_getrolefinishachievement()->mutable_achievementinfo(1)->set_status(0);
    ask("levy", {getMyRoleId(), true, 3001});
    // His medal comes when all else has been told, in the bar of his city.
    stage().getRootLayer()->add(Node::create(), {.tag = iTAG_TOP_BAR});
    m_oRobot.wait(6);
    EXPECT_TRUE(m_oRobot.sees("Achievement: Master Builder 6!")) << m_oRobot.describeScreen();
}

TEST_F(GiftTest, WhoBringsAFriendIsThanked) {
    args asked;
    for (const char* operand : {"1", "Newt", "MAREN1", "newt", ""}) asked.mutable_createrole()->add_inputmeta(operand);
    const int before = progress().getInvite();
    m_oWorld.answer(asked, nullptr);
    m_oWorld.enter(lord());
    // The new count is taken from the server's answer, since progress() may still hold the old
    // one.
    EXPECT_EQ(Gift::createWithString(ask("getGiftProgress", {getMyRoleId()}).getgiftprogress())->getInvite(),
              before + 1);
}

TEST_F(GiftTest, AnUnknownNextAchievementEndsItsLine) {
    open("Achievements");
    getAchievementAward strange;
    // This id lies beyond the last line, which ends at 16,109, so no further level can be shown.
    strange.set_nextachievementid(17'000);
    strange.set_nextachievementstatus(0);
    m_oServer.replace("getAchievementAward", [strange](const args&) { return World::wrap(strange); });
    // Without this the client could fetch the real list and put the strange answer right; now the
    // page must cope with that answer alone.
    m_oServer.lose("getRoleFinishAchievement");
    tap(button("Claim"));
    EXPECT_TRUE(m_oRobot.sees("All achieved")) << m_oRobot.describeScreen();
}

TEST_F(GiftTest, TheNameOfALineHasNoLevel) {
    // The number at the end is dropped together with the space before it. Chinese text must come
    // through whole, and a name that is just a number leaves nothing.
    const std::pair<const char*, const char*> names[] = {{"Master Builder 3", "Master Builder"},
                                                         {"Victor 10", "Victor"},
                                                         {"建筑大师 3", "建筑大师"},
                                                         {"7", ""},
                                                         {"", ""}};
    for (const auto& [achievement, line] : names) EXPECT_EQ(getNameOfLine(achievement), line);
}

TEST_F(GiftTest, InArabicTheFirstDayOfAWeekStandsOnTheRight) {
    speak(Language::Arabic);
    const Node* page = openScreen(GiftLogin::create());
    m_oRobot.awaitReply();
    m_oRobot.wait(0.3f);
    const auto x = [this](const char* day) { return middleOf(m_oRobot.see(day)).x; };
    const float middle = page->getWidth() / 2;
    EXPECT_GT(x("اليوم 1"), x("اليوم 2"));
    // Day 1 must lie as far to the right of the middle as day 4 lies to the left, give or take a
    // tenth of half the page's width.
    EXPECT_NEAR(x("اليوم 1") - middle, middle - x("اليوم 4"), 0.1f * middle) << "the week fills its ground";
    // The other tests look for English texts. The checks above are EXPECTs, so a failed one still
    // lets the run get here.
    speak(Language::English);
}

TEST_F(GiftTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "welfare", [this] { return open(); });
    // Lambdas that capture nothing turn into plain function pointers, so one array can hold the
    // makers of all six pages. A new page is made each time everywhere() asks for one.
    const std::pair<const char*, Ref<Layer> (*)()> pages[] = {
        {"sign-in", [] { return Ref<Layer>(GiftSign::create()); }},
        {"logins", [] { return Ref<Layer>(GiftLogin::create()); }},
        {"chests", [] { return Ref<Layer>(GiftActivity::create()); }},
        {"level-gifts", [] { return Ref<Layer>(GiftLevel::create()); }},
        {"achievements", [] { return Ref<Layer>(GiftAchivement::create()); }},
        {"invitations", [] { return Ref<Layer>(GiftFriends::create()); }}};
    for (const auto& [name, make] : pages) {
        everywhere(m_oRobot, name, [this, make = make] {
            Node* page = openScreen(make());
            m_oRobot.awaitReply();
            m_oRobot.wait(0.3f);
            return page;
        });
    }
}

TEST_F(GiftTest, OneClaimLeadsToTheNextButNotToAnotherCalendar) {
    // At level 66 with no level gift taken, the level page has something waiting after the daily
    // reward is claimed.
    lord().state.mutable_getgiftprogress()->set_progress("1,1:0,0000:0,0:66::0:");
    open("Daily reward");
    EXPECT_FALSE(m_oRobot.sees(button("Next")));
    tap(button("Claim"));
    m_oRobot.tap(m_oRobot.await(button("Next")));
    m_oRobot.wait(0.5f);
    // The button must close the page it stands on and pass over the login calendar on its way to
    // the level gifts.
    EXPECT_EQ(m_oRobot.find<GiftSign>(), nullptr);
    EXPECT_NE(m_oRobot.find<GiftLevel>(), nullptr) << m_oRobot.describeScreen();
}

TEST_F(GiftTest, AllThatWaitsOnAPageIsTakenWithOneTap) {
    lord().state.mutable_getgiftprogress()->set_progress("1,1:0,0000:0,0:66::0:");
    open("Level gifts");
    const auto countWaiting = [this] {
        return m_oRobot.all(picture("uiEffects/huodongquan.png").in(a<GiftLevel>())).size();
    };
    // No level gift has been taken, so several must be waiting; with just one, the test couldn't
    // tell one claim from all.
    ASSERT_GT(countWaiting(), 1);
    if (const char* folder = std::getenv("PICTURES")) m_oRobot.save(std::string(folder) + "/take-all.png");
    tap(button("Take all"));
    EXPECT_TRUE(m_oRobot.until([&] { return countWaiting() == 0; }));
    EXPECT_FALSE(m_oRobot.sees(button("Take all")));
    // The rewards still fly across the screen after the marks are gone, so the comparison waits
    // for them to land.
    m_oRobot.until([] { return !isInFlight(); });
    expectSameLord();
}

/// A claim of each page, and how its answer comes.
struct Claim {
    const char* page;
    // The message is what the server is told to refuse, delay or cut off, so it has to be the one
    // this button sends.
    const char* button;
    const char* message;
};
class GiftClaimTest : public GiftTest, public testing::WithParamInterface<Claim> {
protected:
    // Taps through the robot directly, so each test decides for itself what happens between the
    // tap and the answer.
    void claim() { m_oRobot.tap(button(GetParam().button)); }
    // The pages give different things, so coins, diamonds, weapons and one kind of item are added
    // into a single number. It has no meaning of its own and serves to show whether anything was
    // gained.
    int64_t getWealth() {
        return getMyRole()->getCoin() + getMyRole()->getMoney() + DataModel::sharedInstance()->getWeaponArray().size() +
               Backpack::sharedInstance()->getPropertyCount(15017);
    }
};

TEST_P(GiftClaimTest, CountsOnceHoweverTheAnswerComes) {
    open(GetParam().page);
    const int64_t wealth = getWealth();
    // A refused claim must show its reason and leave the wealth as it was, with the button still
    // usable.
    m_oServer.refuse(GetParam().message, 11001);
    claim();
    m_oRobot.awaitReply();
    EXPECT_TRUE(m_oRobot.sees("No attempts left today.")) << m_oRobot.describeScreen();
    EXPECT_EQ(getWealth(), wealth);
    m_oServer.mend(GetParam().message);

    // It can be tried again, and counts also when the page is closed by then.
    m_oServer.delay(GetParam().message, 3000);
    claim();
    // The whole centre is closed during the three seconds of delay, so the gain has to be booked
    // without any page to receive the answer.
    closeScreen(m_oRobot.find<GiftMainLayer>());
    m_oRobot.awaitReply();
    m_oRobot.wait(0.5f);
    EXPECT_GT(getWealth(), wealth);
    expectSameLord();
}

TEST_P(GiftClaimTest, CountsWhenTheConnectionIsLostWithTheAnswer) {
    open(GetParam().page);
    const int64_t wealth = getWealth();
    m_oServer.hangUpAfter(GetParam().message);
    claim();
    // The gain must arrive while the server still hangs up after this message, so the client can't
    // depend on a plain second answer.
    ASSERT_TRUE(m_oRobot.until([&] { return getWealth() > wealth; }));
    m_oServer.mend(GetParam().message);
    m_oRobot.awaitReply();
    m_oRobot.wait(1);
    expectSameLord();
}

INSTANTIATE_TEST_SUITE_P(Pages, GiftClaimTest,
                         testing::Values(Claim{"Daily reward", "Claim", "roleSignInGame"},
                                         Claim{"Login calendar", "Claim", "getLoginAward"},
                                         Claim{"Daily chests", "Claim", "getLivenessAward"},
                                         Claim{"Level gifts", "Claim", "getRoleLevelAward"},
                                         Claim{"Achievements", "Claim", "getAchievementAward"},
                                         Claim{"Invite friends", "Claim", "getInviteRoleAward"}),
                         [](const auto& info) { return std::string(info.param.message); });
