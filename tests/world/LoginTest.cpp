/*
 * Plays logins against a clock, a server and a world that the test holds in its hands, and
 * compares the client's model with the world's record of the lord. Tests on DemoPlayer start with
 * the player logged in and send requests by name, reading the reply from the field of the same
 * name. Tests on PackageTest build World objects themselves, over a fresh folder and a clock they
 * hand in. There a second World with the same options stands for the next start, and what it knows
 * of the first has to come through save(). Time is moved by hand, so hours and days cost nothing.
 */
#include "base/NumberText.h"
#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseRegress.h"
#include "model/AccountValues.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/social/MailStore.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "sandbox/world/Marches.h"
#include "sandbox/world/subjects.h"
#include "tests/DemoPlayer.h"
#include "tests/TestFolder.h"

TEST_F(DemoPlayer, IsInTheGameWithAllHeHas) {
    EXPECT_EQ(getMyRole()->getName(), "Maren");
    EXPECT_EQ(getMyCity()->getBuildingArray().size(), lord().getLogin().buildinginfo_size() + 1) << "and a plaza";
    EXPECT_EQ(TroopHelper::getTroopUngrouped(getMyCity())->getTeamArray().size(), 5);
    EXPECT_NEAR(getMillisServer(), m_oRobot.getMillis(), 50);
}

TEST_F(DemoPlayer, MeetsWhateverTheServerDoes) {
    // misbehave runs before the request. statusAtOnce is compared 0.1 seconds after it and
    // statusLater 3.1 seconds after it. A status of 0 is what the variable starts with, so here it
    // means that no reply has come.
    struct Case {
        const char* name;
        std::function<void()> misbehave;
        int statusAtOnce;
        int statusLater;
    };
    // The delay of 2000 ms lies between the two looks, so "late" goes from 0 to 1. Below 100 ms it
    // would look like "fine", and above 3100 ms like "lost".
    const Case cases[] = {
        {"fine", [] {}, 1, 1},
        {"refused", [this] { m_oServer.refuse("backGame", 11008); }, 11008, 11008},
        {"late", [this] { m_oServer.delay("backGame", 2000); }, 0, 1},
        {"lost", [this] { m_oServer.lose("backGame"); }, 0, 0},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        c.misbehave();
        // The callback holds a reference to this variable, so a reply must not arrive after the
        // round has ended. The waits of 3.1 seconds together outlast the longest delay in the
        // table.
        int status = 0;
        Object owner;
        request(&owner, "backGame", {getMyRoleId()},
                [&status](const args& reply) { status = reply.backgame().operatestatus(); });
        m_oRobot.wait(0.1f);
        EXPECT_EQ(status, c.statusAtOnce);
        m_oRobot.wait(3);
        EXPECT_EQ(status, c.statusLater);
        // The server is the same for all rounds, so what misbehave has set up is taken back before
        // the next one begins.
        m_oServer.mend("backGame");
    }
}

TEST_F(DemoPlayer, ComesBackAfterTheConnectionBroke) {
    loseConnection();
    // No logIn() stands before this request: the player is answered after the break without
    // entering again.
    EXPECT_EQ(ask("backGame", {getMyRoleId()}).backgame().operatestatus(), 1);
}

TEST_F(DemoPlayer, CanMakeRoomForANewLord) {
    // This has to come before the login. With it a new account has no role yet; without it, as in
    // BecomesWhoLeadsHisHouse, a newcomer has one at once.
    m_oWorld.letPlayersCreateLords();
    logIn("somebody");
    EXPECT_EQ(getMyRole(), nullptr);
    // The next call differs from this one in the name alone, so 11009 is due to "Maren", whom the
    // demo player's lord is called already. The refusal leaves the account free to try another
    // name.
    EXPECT_EQ(ask("createRole", {2, "Maren", "0", "somebody", AccountValues::sm_oStrGuid}).createrole().operatestatus(),
              11009);
    const int64_t id = ask("createRole", {2, "Ida", "0", "somebody", AccountValues::sm_oStrGuid}).createrole().roleid();
    EXPECT_EQ(ask("chooseRace", {id, 2}).chooserace().operatestatus(), 1);
    // The client had no role after the first login. This one brings the new lord into its model,
    // which the checks below read.
    logIn("somebody");
    ASSERT_NE(getMyRole(), nullptr);
    EXPECT_EQ(getMyRole()->getName(), "Ida");
    // House 2 makes a newcomer male in BecomesWhoLeadsHisHouse. A lord made with createRole keeps
    // her sex when she chooses the same house.
    EXPECT_EQ(getMyRole()->getSexType(), SexType::Female) << "she has said so herself";
    EXPECT_EQ(getLandIdOfMyCity(), 2);
}

TEST_F(DemoPlayer, BecomesWhoLeadsHisHouse) {
    for (const auto& [house, sex] : {std::pair{0, SexType::Male}, {1, SexType::Female}, {2, SexType::Male}}) {
        SCOPED_TRACE(house);
        // Each house gets an account of its own, "newcomer 0" to "newcomer 2", so no round starts
        // with a lord who has chosen before.
        logIn("newcomer " + std::to_string(house));
        ASSERT_NE(getMyRole(), nullptr);
        const std::string name = getMyRole()->getName();
        EXPECT_EQ(ask("chooseRace", {getMyRoleId(), house}).chooserace().operatestatus(), 1);
        EXPECT_EQ(lord().getRole().sextype(), static_cast<int>(sex));
        // This checks both directions: the name must have changed for house 1, and must be the
        // same as at login for houses 0 and 2.
        EXPECT_EQ(lord().getRole().name() != name, sex == SexType::Female) << "his name fits him";
        ask("chooseRace", {getMyRoleId(), 0});
        EXPECT_EQ(lord().getRole().sextype(), static_cast<int>(SexType::Male)) << "he has thought again";
    }
}

TEST_F(DemoPlayer, MeetsWhoeverHasJustCome) {
    Lord& ann = addLord("Ann");
    logIn("Ann");
    ASSERT_NE(getMyRole(), nullptr);
    EXPECT_EQ(getMyRole()->getId(), ann.getId());
    EXPECT_EQ(getLandIdOfMyCity(), 2);

    // ann is used again below, so addLord() has to leave references to earlier lords valid.
    Lord& bo = addLord("Bo");
    const auto countMails = [] { return getPersonalEmailArr().size(); };
    const size_t before = countMails();
    // Bo writes while Ann is the one logged in, so her client's mails must grow by one without her
    // asking for them. The answer to her own letter goes the other way: Bo has no client, and it
    // waits in missed.
    EXPECT_EQ(ask(bo, "sendEmail", {bo.getId(), "Ann", "Hello", "How are you?", 1}).sendemail().operatestatus(), 1);
    EXPECT_EQ(countMails(), before + 1);
    ask("sendEmail", {ann.getId(), "Bo", "Hello, too", "Fine!", 1});
    ASSERT_EQ(bo.missed.size(), 1U);
    EXPECT_EQ(bo.missed[0].sendemail().emailinfo(0).sendrolename(), "Ann");
}

TEST_F(DemoPlayer, LivesAmongOthers) {
    const getMapInfo map = ask("getMapInfo", {getMyRoleId(), 0, getNodeIdOfMyCity(), ""}).getmapinfo();
    std::set<std::string> cities;
    for (const auto& node : map.nodeinfo()) cities.insert(node.cityname());
    EXPECT_TRUE(cities.contains("Maren's Rest") && cities.contains("Osric's Hold"));
    EXPECT_GT(map.nodeinfo_size(), 50);

    constexpr int64_t kIronOath = 9002;
    // The same application is made twice. It fails while the player still belongs to an alliance
    // and succeeds after quitAlliance, so the order of these three requests is the test.
    EXPECT_NE(ask("applyAddAlliance", {getMyRoleId(), kIronOath}).applyaddalliance().operatestatus(), 1);
    EXPECT_EQ(ask("quitAlliance", {getMyRoleId()}).quitalliance().operatestatus(), 1);
    EXPECT_EQ(ask("applyAddAlliance", {getMyRoleId(), kIronOath}).applyaddalliance().alliancename(), "Iron Oath");
}

TEST_F(DemoPlayer, FindsWhatWasKeptAfterDaysOfAbsence) {
    const int diamonds = getMyRole()->getMoney();
    logout(false);
    // Four days pass, but three count as days of absence, and the gift is that of the third row,
    // at index 2. The login after it, at the same time, must count 0.
    m_oRobot.setMillis(m_oRobot.getMillis() + 4 * kMillisOfDay);
    logIn("demo");
    EXPECT_EQ(getMyRole()->getBackGameDays(), 3);
    EXPECT_EQ(getMyRole()->getMoney(), diamonds + string2int(rowsOf<BaseRegress>().getRows()[2]->getMoney()));
    logIn("demo");
    EXPECT_EQ(getMyRole()->getBackGameDays(), 0);
}

TEST_F(PackageTest, TheWorldIsThereTomorrow) {
    const TestFolder home;
    // The clock captures this variable by reference, so adding to it moves the time for both
    // worlds, and it has to outlive them.
    int64_t now = m_oRobot.getMillis();
    const World::Options options{
        .beginning = sourceFile("sandbox/world"), .home = home / "lords", .clock = [&now] { return now; }};
    args request;
    request.set_servicekey(1);
    request.set_eventkey(0);
    request.mutable_logintocp()->add_inputmeta("demo");
    World today(options);
    // This is a copy, so what is done to the lord below leaves it as it was, to be compared with
    // tomorrow's login.
    loginToCp before = today.answer(request).at(0).logintocp();
    Lord& maren = *today.findLord(before.roleinfo(0).id());
    maren.getCity().set_name("Ännchen's \"Rest\" @now");
    // A lord saved without this part of his state stands for one from an older world. Loading him
    // has to fill it in again.
    maren.state.clear_getlotteryinfo();
    today.save();
    // The broken file is written after save(), which could otherwise write over it. The lord it
    // belongs to must not be missing tomorrow, nor keep the world from starting.
    ASSERT_TRUE(files().write(home / "lords/1004.txt", "loginToCp { half a"));

    now += 3'600'000;
    World tomorrow(options);
    loginToCp after = tomorrow.answer(request).at(0).logintocp();
    EXPECT_EQ(after.cityinfo(0).name(), "Ännchen's \"Rest\" @now");
    EXPECT_GT(after.cityinfo(0).totalgrain(), before.cityinfo(0).totalgrain() + 5000) << "it has grown overnight";
    EXPECT_EQ(after.buildinginfo_size(), before.buildinginfo_size());
    EXPECT_EQ(tomorrow.getLords().size(), today.getLords().size()) << "whoever is lost begins anew";
    EXPECT_TRUE(tomorrow.findLord(before.roleinfo(0).id())->state.has_getlotteryinfo()) << "the world has learnt more";
}

TEST_F(PackageTest, RobbersWhoWereBeatenStayAwayWhenTheWorldComesBack) {
    constexpr int64_t kMaren = 1001;
    const TestFolder home;
    const World::Options options{.beginning = sourceFile("sandbox/world"), .home = home / "lords", .clock = [this] {
                                     return m_oRobot.getMillis();
                                 }};
    const auto listPlaces = [](World& world) {
        Lord& maren = *world.findLord(kMaren);
        // What was found earlier is dropped first, so the set shows what findWild() offers now.
        maren.getLogin().clear_wildinfo();
        findWild(world, maren);
        std::set<int> places;
        for (const auto& one : maren.getLogin().wildinfo()) places.insert(one.nodeid());
        return places;
    };
    World today(options);
    std::set<int> places = listPlaces(today);
    // This needs at least one place in the set. The last one is the greatest node id; tomorrow's
    // list must lack just this one, with no other in its stead.
    const int beaten = *places.rbegin();
    today.findLord(kMaren)->noteVictory(beaten, m_oRobot.getMillis());
    today.save();
    World tomorrow(options);
    places.erase(beaten);
    EXPECT_EQ(listPlaces(tomorrow), places);
}

TEST_F(PackageTest, WhoeverHasLostHisGuardsFindsOthersWithinAnHour) {
    constexpr int64_t kMaren = 1001;
    constexpr int64_t kOldGuard = 4005;
    const TestFolder home;
    int64_t now = m_oRobot.getMillis();
    const World::Options options{
        .beginning = sourceFile("sandbox/world"), .home = home / "lords", .clock = [&now] { return now; }};
    {
        World world(options);
        populate(world);
        Lord& maren = *world.findLord(kMaren);
        const Goal castle = findGoal(world, maren, findNeighbour(world, "Berga")->getCity().nodeid());
        // The clock is set to one minute after the arrival: a march of 30,000 ms moves it by
        // 90,000. pass() then lets the world catch up with all that has happened by then.
        now += sendTroop(world, maren, *maren.findTroop(kOldGuard), castle, Order::Attack).needtime() + 60'000;
        world.pass();
        // Robbers leave some.
        Lord& valda = *findNeighbour(world, "Valda");
        valda.getGarrison().mutable_teaminfo(0)->set_quantity(1);
        maren.noteVictory(valda.getCity().nodeid(), now);
        world.save();
    }
    const auto countGuards = [&options](const char* lord) {
        // Each count starts a new World from the saved files and saves nothing, so guards who have
        // come since are owed to the clock alone.
        World world(options);
        return countMen(findNeighbour(world, lord)->getGarrison());
    };
    EXPECT_EQ(countGuards("Berga"), 0);
    EXPECT_EQ(countGuards("Valda"), 1);
    now += kHour;
    EXPECT_GT(countGuards("Berga"), 0);
    EXPECT_GT(countGuards("Valda"), 1);
}

TEST_F(PackageTest, WhatAnOldWorldHasLearntIsWorthTheSameToday) {
    constexpr int kSharpAxes = 14006;
    constexpr int64_t kMaren = 1001;
    const TestFolder home;
    const World::Options options{.beginning = sourceFile("sandbox/world"), .home = home / "lords", .clock = [this] {
                                     return m_oRobot.getMillis();
                                 }};
    const auto keep = [&](int level, bool isOld) {
        World world(options);
        Lord& maren = *world.findLord(kMaren);
        std::ranges::find(*maren.getLogin().mutable_techinfo(), kSharpAxes, &loginToCp::TechInfo::techid)
            ->set_techlevel(level);
        if (isOld) maren.state.clear_upgradetech();
        world.save();
    };
    const auto getLevel = [&] { return World(options).findLord(kMaren)->getTechLevel(kSharpAxes); };
    // The pairs fit 1 + level / 10 in whole numbers, with 0 staying 0: 9 gives 1 + 0 and 10 gives
    // 1 + 1.
    for (const auto& [before, now] : {std::pair{0, 0}, {1, 1}, {9, 1}, {10, 2}}) {
        keep(before, true);
        EXPECT_EQ(getLevel(), now) << "of " << before;
    }
    // Here upgradetech stays in the state, and the same 9 is left alone. Without that mark a level
    // would shrink again with every start.
    keep(9, false);
    EXPECT_EQ(getLevel(), 9) << "he has earned it since";
}
