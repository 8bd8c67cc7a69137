/*
 * Checks the screens around a run: the map of zones, the preparation, the march, the talks and the
 * reports, and the rules that the server keeps behind them. The robot taps and reads the screen,
 * while the tests change or read the lord's record in the world directly. Such a change stays
 * unknown to the client until it logs in again, which is why many tests call logIn or
 * loseConnection after one. Tests that go through several cases on one lord clear his run in the
 * world and log in before the next case, as a run left over would lead past the preparation.
 */
#include <gmock/gmock.h>

#include "copies/ChallengeReport.h"
#include "copies/CopyHintLayer.h"
#include "copies/CopyMainLayer.h"
#include "copies/CopyMarchLayer.h"
#include "copies/CopySelectLayer.h"
#include "copies/Forecast.h"
#include "copies/LeaderLayer.h"
#include "copies/RoadAhead.h"
#include "localdb/RowTable.h"
#include "model/Records.h"
#include "model/city/CoolingManager.h"
#include "sandbox/painter/chapters/Chapters.h"
#include "tests/Everywhere.h"
#include "tests/copies/CopyTest.h"
#include "uikit/boxes/DialogBoxLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/MapView.h"

namespace {

// The client's own count, so a test sees a change here when the model has taken it in.
int getAttemptsLeft() {
    return CoolingManager::sharedInstance()->getAttCopyCount();
}

}  // namespace

TEST_F(CopyTest, ALockedZoneNamesTheOneBefore) {
    openMap();
    enterZone(4);
    EXPECT_TRUE(m_oRobot.sees("Finish Giant's Pass first.")) << m_oRobot.describeScreen();
}

TEST_F(CopyTest, ADifficultyOpensWithTheNextLogin) {
    openMap();
    enterZone(1);
    // The text lies inside the menu item that can be enabled, hence the step to the parent; the
    // cast gives null if that is something else.
    const auto* choice = dynamic_cast<const MenuItem*>(m_oRobot.see("Normal").getParent());
    ASSERT_NE(choice, nullptr);
    EXPECT_FALSE(choice->isEnabled());
    // Progress 2 in the first entry opens the second difficulty of zone 1. The screen stays as it
    // was until the login after the lost connection brings the new number.
    lord().getLogin().mutable_copyinfo(0)->set_copyzoneprogress(0, 2);
    loseConnection();
    m_oRobot.awaitReply();
    m_oRobot.wait(0.5f);
    // This is the pointer from before the login: the open screen has to be brought up to date in
    // place, not built anew.
    EXPECT_TRUE(choice->isEnabled());
}

TEST_F(CopyTest, TheForecastReckonsWithWhatALoginTells) {
    openMap();
    enterZone(1);
    EXPECT_TRUE(m_oRobot.sees(containing("They stop you here"))) << m_oRobot.describeScreen();
    // From level 5 to 90, with the same men, the forecast turns from a stop on the way to a
    // victory at all gates.
    lord().state.mutable_getheroesinfo()->mutable_heroinfo(0)->set_level(90);
    loseConnection();
    m_oRobot.awaitReply();
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("All gates will fall")) << m_oRobot.describeScreen();
}

TEST_F(CopyTest, WhoeverWillWinWithSpearmenAloneIsNotWarned) {
    // Without this progress Normal would be locked, and the tap on it further down would choose
    // nothing.
    lord().getLogin().mutable_copyinfo(0)->set_copyzoneprogress(0, 2);
    for (const int level : {20, 200}) {
        SCOPED_TRACE(level);
        lord().state.mutable_getheroesinfo()->mutable_heroinfo(0)->set_level(level);
        logIn("Ann");
        openMap();
        enterZone(1);
        m_oRobot.tap("Normal");
        const bool isSure = m_oRobot.sees("All gates will fall");
        EXPECT_EQ(isSure, level == 200) << m_oRobot.describeScreen();
        m_oRobot.tap("Challenge");
        // Forecast and question have to be opposites: at level 20 victory isn't sure and he is
        // asked, at level 200 it is sure and he isn't.
        EXPECT_NE(m_oRobot.sees("You have too few soldiers to win here. Start anyway?"), isSure);
    }
}

TEST_F(CopyTest, WhoHiresNobodyStaysAtHome) {
    openMap();
    enterZone(1);
    // A tap on a kind that is already chosen sends it away again. Here that leaves nobody, so
    // Challenge begins no run; the second tap brings the men back.
    hire(122150);
    setOut();
    EXPECT_FALSE(run().hasBegun());
    hire(122150);
    setOut();
    EXPECT_TRUE(run().hasBegun());
}

TEST_F(CopyTest, WhoeverIsChosenLeads) {
    addSecondHero();
    openMap();
    enterZone(1);
    m_oRobot.tap("Aldric");
    // Looked for inside the window alone, so that the same name elsewhere on the screen can't be
    // tapped by mistake.
    m_oRobot.tap(Sight("Brenna").in(a<LeaderLayer>()));
    EXPECT_EQ(m_oRobot.find<LeaderLayer>(), nullptr);
    setOut();
    EXPECT_EQ(run().getCopyData().heroid, kHero + 1);
}

TEST_F(CopyTest, MercenariesTakeDiamondsForWantOfCoins) {
    // One diamond for the coins, and five for the last kind. Exactly that many are not enough.
    struct Case {
        int64_t coins;
        int diamonds;
        bool isOffered;
    };
    // With 380 coins the usual men are paid for, and six diamonds are enough for the last kind.
    // With one coin less, seven diamonds don't do, but eight do.
    for (const Case& c : {Case{379, 7, false}, {379, 8, true}, {380, 6, true}}) {
        SCOPED_TRACE(c.diamonds);
        own({.coins = c.coins, .diamonds = c.diamonds});
        openMap();
        enterZone(1);
        hire(123050);
        setOut();
        // Diamonds in place of coins are taken after he has agreed; with enough coins no such box
        // has to be closed.
        if (c.coins < 380 && c.isOffered) tap("OK", 0.5f);
        EXPECT_EQ(run().hasBegun(), c.isOffered) << m_oRobot.describeScreen();
        expectSamePurses();
        if (c.isOffered) {
            // Where diamonds step in, the coins aren't touched: 379 stay 379. Otherwise the 380
            // are spent to the last one.
            EXPECT_EQ(getMyRole()->getCoin(), c.coins < 380 ? 379 : 0);
        }
        logIn("Ann");
        // Takes the begun run out of the world's record; the login after it makes the client
        // forget it too, so the next case starts at the preparation.
        lord().getLogin().mutable_copyinfo(0)->clear_profile();
        logIn("Ann");
    }
}

TEST_F(CopyTest, ASweepTakesItsTimeAndOpensTheNextDifficulty) {
    own({.coins = 5000});
    openMap();
    enterZone(1);
    hire(122140);
    const int attempts = getAttemptsLeft();
    sweep();
    EXPECT_TRUE(m_oRobot.sees(a<CopyDialogLayer>())) << "He should meet the master of the zone";
    listen();
    EXPECT_TRUE(m_oRobot.sees("5 s")) << m_oRobot.describeScreen();
    expectSamePurses();
    EXPECT_EQ(getAttemptsLeft(), attempts - 1);
    // The sweep holds the zone until its time is over, so a run can't be started beside it.
    m_oRobot.tap("Challenge");
    EXPECT_TRUE(m_oRobot.sees("The sweep is still going on."));
    m_oRobot.tap("Back");
    // A little longer than the five seconds shown, so that the end has surely been reached and
    // reported.
    m_oRobot.wait(5.2f);
    ASSERT_TRUE(m_oRobot.sees("Victory!")) << m_oRobot.describeScreen();
    m_oRobot.tap("OK");
    m_oRobot.tap("Normal");
    m_oRobot.tap("Challenge");
    // Challenge now gets as far as this question, where it was turned away while the sweep lasted.
    EXPECT_TRUE(m_oRobot.sees("You have too few soldiers to win here. Start anyway?"));
}

TEST_F(CopyTest, AttemptsAreBoughtUpToTheDaysLimit) {
    own({.diamonds = 45});
    openMap();
    enterZone(1);
    const int attempts = getAttemptsLeft();
    m_oRobot.tap("Buy");
    // Ticks the box that stops the question. The tick counts although he cancels, and the
    // cancelled purchase costs nothing.
    m_oRobot.tap(picture("SecondUIBtn/duoxuananniun02.png").in(a<DialogBoxLayer>()));
    m_oRobot.tap("Cancel");
    EXPECT_EQ(getMyRole()->getMoney(), 45);
    // From now on he isn't asked any more.
    for (int bought = 1; bought <= 3; ++bought) {
        tap("Buy");
        EXPECT_EQ(getAttemptsLeft(), attempts + bought);
    }
    tap("Buy");
    EXPECT_TRUE(m_oRobot.sees("You can't buy more attempts today at your VIP level. Raise it now?"))
        << m_oRobot.describeScreen();
    EXPECT_EQ(getAttemptsLeft(), attempts + 3);
    // Three purchases at 10 diamonds each: 45 - 30 = 15. As 15 would pay for a fourth, it is the
    // day's limit that stops him, not the purse.
    EXPECT_EQ(getMyRole()->getMoney(), 15);
    expectSamePurses();
}

/// Each request of the preparation and the march, refused, late, never heard and without anything in its answer.
TEST_F(CopyTest, NothingIsPaidWithoutAnAnswerAndNothingIsLostWithALateOne) {
    const auto prepare = [this] {
        own({.coins = 5000, .diamonds = 100});
        openMap();
        enterZone(1);
    };
    const auto buy = [this] {
        // Without this the purchase would first ask in a box, and no request would go out.
        run().setCopyAutoBuy(true);
        tap("Buy");
    };
    const auto go = [this] {
        setOut();
        attack("Broken cart");
    };
    struct Case {
        const char* message;
        std::function<void()> act;
    };
    // Each message goes through the same two rounds: refused, when the purses must still agree,
    // and then answered three seconds late, when the price or the gain must arrive after all.
    for (const Case& c : {Case{"readyCopy", [this] { setOut(); }},
                          {"autoChallengeCopy", [this] { sweep(); }},
                          {"buyCopyTimes", buy},
                          {"startCopy", go}}) {
        SCOPED_TRACE(c.message);
        const bool isGate = std::string_view(c.message) == "startCopy";
        prepare();
        // The refusal code decides the text, so all four requests show the same sentence.
        m_oServer.refuse(c.message, 11001);
        c.act();
        EXPECT_TRUE(m_oRobot.sees("No attempts left today.")) << m_oRobot.describeScreen();
        expectSamePurses();
        if (isGate) {
            EXPECT_TRUE(run().hasBegun());
            // A refused attack closes the march but keeps the run, so the map has to be opened
            // again before the next try. The other three requests leave him at the preparation,
            // where he can simply repeat them.
            EXPECT_EQ(m_oRobot.find<CopyMarchLayer>(), nullptr);
            m_oRobot.wait(1);
            openMap();
        }
        const ProfileData before = run().getCopyData();
        m_oServer.mend(c.message);
        m_oServer.delay(c.message, 3000);
        const auto [purse, same] = getPurses();
        // The run has already begun in the first round, so the gate is attacked directly; calling
        // go again would look for the Challenge button of the preparation.
        if (isGate) {
            attack("Broken cart");
        } else {
            c.act();
        }
        m_oRobot.awaitReply();
        EXPECT_NE(getPurses().player, purse) << "the late answer counts";
        if (isGate) {
            EXPECT_NE(run().getCopyData(), before);
        }
        expectSamePurses();
        m_oServer.mend(c.message);
        lord().getLogin().mutable_copyinfo(0)->clear_profile();
        logIn("Ann");
    }
}

TEST_F(CopyTest, AnAnswerThatTellsNothingEndsTheMarchAndKeepsTheRun) {
    openMap();
    enterZone(1);
    setOut();
    startCopy nothing;
    m_oServer.replace("startCopy", [nothing](const args&) { return World::wrap(nothing); });
    attack("Broken cart");
    m_oRobot.wait(0.5f);
    EXPECT_EQ(m_oRobot.find<CopyMarchLayer>(), nullptr);
    EXPECT_EQ(Toast::getShown().size(), 1U);
    EXPECT_TRUE(run().hasBegun());
}

TEST_F(CopyTest, ARunThatTheServerKnowsBetterIsLookedUp) {
    openMap();
    enterZone(1);
    setOut();
    // The answers got lost, and nobody logged in again.
    lord().getLogin().mutable_copyinfo(0)->mutable_profile(0)->set_index(1);
    // The client asks for a gate that has already fallen. It has to fetch the run again and arrive
    // at gate 1, rather than stay behind.
    attack("Broken cart");
    m_oRobot.wait(1);
    EXPECT_EQ(run().getCopyData().gate, 1);
    // Now the client knows of no run while the world still has one: opening the map must find it
    // and lead to the march.
    run().setProfileData({});
    openMap();
    EXPECT_NE(m_oRobot.find<CopyMarchLayer>(), nullptr) << m_oRobot.describeScreen();
    // The reverse case: the run is gone in the world, so the login after the loss has to close the
    // march that is still open.
    lord().getLogin().mutable_copyinfo(0)->clear_profile();
    loseConnection();
    m_oRobot.wait(0.5f);
    EXPECT_EQ(m_oRobot.find<CopyMarchLayer>(), nullptr);
}

TEST_F(CopyTest, HisHeroSetsOutWhenHeTapsTheGateAndIsAskedOnce) {
    const Sight order = Sight("Attack").in(a<MenuItem>());
    openMap();
    enterZone(1);
    setOut();
    // Three seconds without a tap: neither the order nor a fallen gate may appear, for he doesn't
    // set out by himself.
    EXPECT_FALSE(m_oRobot.until([&] { return m_oRobot.sees(order) || run().getCopyData().gate > 0; }, 3));
    marchTo("Rask's camp");
    for (int taps = 0; taps < 2; ++taps) tapNextGate();
    ASSERT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(order); }, 2));
    // The answer takes 3 seconds and the loop below looks for 20 times 0.1, which is 2 seconds.
    // All looks thus fall into the wait, when the order must not be offered again.
    m_oServer.delay("startCopy", 3000);
    m_oRobot.tap(order);
    for (int look = 0; look < 20; ++look) {
        m_oRobot.wait(0.1f);
        ASSERT_FALSE(m_oRobot.sees(order)) << look;
    }
}

TEST_F(CopyTest, OneTapTakesAllGatesBeforeTheNextLeader) {
    openMap();
    enterZone(1);
    setOut();
    const int before = run().getCopyData().gate;
    tapNextGate();
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(Sight("Attack").in(a<MenuItem>())); }, 30));
    // More than one gate has to fall after a single tap. The march halts where the order appears,
    // which is the first gate with a leader.
    EXPECT_GT(run().getCopyData().gate, before + 1);
}

TEST_F(CopyTest, WhatIsRefusedCostsNothing) {
    own({.coins = 5000, .diamonds = 100});
    // Asks the world directly, past the screens, which would not let most of these plans through.
    // Status 1 means accepted.
    const auto getStatus = [this](const Operands& plan) { return ask("readyCopy", plan).readycopy().operatestatus(); };
    const auto [purse, same] = getPurses();
    EXPECT_EQ(getStatus({getMyRoleId(), kHero, 2, 1, 1000, 0}), 10022) << "the zone before comes first";
    EXPECT_EQ(getStatus({getMyRoleId(), kHero, 1, 2, 1000, 0}), 10022) << "so does the easier difficulty";
    EXPECT_NE(getStatus({getMyRoleId(), kHero, 1, 1, 0, 0}), 1) << "nobody is hired";
    EXPECT_NE(getStatus({getMyRoleId(), kHero + 1, 1, 1, 1000, 0}), 1) << "nobody leads";
    EXPECT_EQ(ask("startCopy", {getMyRoleId(), 1}).startcopy().operatestatus(), 10024);
    // The world's purse is compared with the one from before the refusals, since these requests
    // bypass the client and its model could not show a wrong payment.
    EXPECT_EQ(getPurses().world, purse);
    EXPECT_EQ(getStatus({getMyRoleId(), kHero, 1, 1, 1000, 0}), 1);
    const auto [player, paid] = getPurses();
    EXPECT_EQ(getStatus({getMyRoleId(), kHero, 1, 1, 1000, 0}), 10024) << "one run at a time";
    // The run stands before gate 1, so gate 2 is out of turn and gets the same code as a gate
    // without any run.
    EXPECT_EQ(ask("startCopy", {getMyRoleId(), 2}).startcopy().operatestatus(), 10024) << "gate by gate";
    EXPECT_EQ(getPurses().world, paid);
}

TEST_F(CopyTest, ARunToNowhereIsForgotten) {
    auto& copies = lord().getLogin().copyinfo_size() > 0 ? *lord().getLogin().mutable_copyinfo(0)
                                                         : *lord().getLogin().add_copyinfo();
    // Three places that don't exist: difficulty 0, a zone after the tenth, and zone 1 with all
    // three gates taken, where no next gate is left.
    for (const auto& [zone, difficulty, gate] : {std::array{3, 0, 0}, {11, 1, 0}, {1, 1, 3}}) {
        SCOPED_TRACE(zone);
        // The case before ended with a fresh run, which would otherwise stand ahead of the bad
        // one.
        copies.clear_profile();
        auto& profile = *copies.add_profile();
        profile.set_copyid(zone);
        profile.set_grade(difficulty);
        profile.set_index(gate);
        logIn("Ann");
        EXPECT_FALSE(run().hasBegun());
        openMap();
        EXPECT_NE(m_oRobot.find<CopySelectLayer>(), nullptr);
        enterZone(1);
        setOut();
        EXPECT_TRUE(run().hasBegun());
    }
}

TEST_F(CopyTest, ATalkHasAsManyPagesAsTheTableTells) {
    struct Case {
        int zone;
        int gate;
        int pages;
    };
    for (const Case& c : {Case{1, 1, 2}, {1, 3, 4}}) {
        int pages = 0;
        openScreen(CopyDialogLayer::create(CopyDataCfg::create(c.zone, 1, c.gate), HeroHelper::getHeroById(kHero), {}));
        // Counts a page whenever the talk is still there, then taps it on. When it has closed, the
        // second half isn't evaluated and the count stays; a talk that never closes ends at 9 and
        // fails the comparison.
        while (m_oRobot.find<CopyDialogLayer>() != nullptr && ++pages < 9) {
            m_oRobot.wait(0.1f);
            m_oRobot.tap(Point{300, 500});
        }
        EXPECT_EQ(pages, c.pages);
    }
}

TEST_F(CopyTest, TheAdviceAfterADefeatCanBeFollowed) {
    static Ref<Layer> heroes;
    // An empty layer takes the place of the heroes' screen, so the test can tell whether an advice
    // opened it without building the real one. The variable is static, so the function can reach
    // it without a capture.
    registerScreen("HeroMainLayer", [](const Ref<Object>&) { return heroes = Layer::create(); });
    const Ref<Hero> hero(HeroHelper::getHeroById(kHero));
    const auto advise = [&] {
        return findAdvice(hero, describeMyself(hero.get(), {{122150, 20}}), *getGates(3, 1).front());
    };
    const std::vector<Advice> advice = advise();
    ASSERT_EQ(advice.size(), 2U);
    openScreen(ChallengeReport::create({.end = ChallengeResult::Failed, .place = "Old mill", .advice = advice}));
    for (const Advice& step : advice) {
        tap(step.describe());
        ASSERT_TRUE(heroes != nullptr && heroes->isRunning()) << step.describe();
        // The screen has to go before the next advice is tapped, as it would lie over the report.
        closeScreen(heroes.get());
        m_oRobot.wait(0.5f);
    }
    // Nobody is sent for what he has.
    hero->setNewId(hero->getNewId() / 100 * 100 + 55);
    hero->setLevel(getMyRole()->getLevel());
    const std::vector<Advice> rest = advise();
    ASSERT_EQ(rest.size(), 1U);
    EXPECT_EQ(rest.front().kind, Advice::Skill);
    tap("OK");
    EXPECT_EQ(m_oRobot.find<ChallengeReport>(), nullptr);
    // A static outlives the test, so the layer is let go here, and the screen's name is freed for
    // the tests that follow.
    heroes = nullptr;
    registerScreen("HeroMainLayer", nullptr);
}

TEST_F(CopyTest, AllTextsHaveTheirPlace) {
    const auto openZone = [](int zone) { return openScreen(CopyMainLayer::create(rowsOf<BaseCopy>().find(zone), 2)); };
    for (const bool isEast : {false, true}) {
        everywhere(m_oRobot, isEast ? "copies-east" : "copies", [&] {
            Node* map = openScreen("CopySelectLayer");
            m_oRobot.awaitReply();
            // Far beyond the right edge, to bring the eastern end of the map into view.
            if (isEast) m_oRobot.find<MapView>()->showPoint({10'000, 0});
            return map;
        });
    }
    everywhere(m_oRobot, "copy-preparation", [&] { return openZone(1); });
    for (const int zone : {6, 10})
        everywhere(m_oRobot, formatStr("copy-preparation-%02d", zone), [&] { return openZone(zone); });
    for (int zone = 1; zone <= 10; ++zone) {
        everywhere(
            m_oRobot, formatStr("copy-zone-%02d", zone),
            [zone] { return openScreen(CopyMarchLayer::create({.id = zone, .level = 1, .heroid = kHero, .gate = 1})); },
            {.except = {picture("SpecialUI/pinzhikuang01.png"), picture("AdrMain/zhiyinjiantouzuo01.png")}});
    }
    const auto boss = [] { return CopyDataCfg::create(10, 1, 9); };
    // Until it has grown dark behind it.
    const auto look = [this](Node* window) {
        m_oRobot.wait(0.3f);
        return window;
    };
    everywhere(m_oRobot, "copy-hint", [&] {
        return look(openScreen(CopyHintLayer::create(boss(), 0, Forecast{.sent = 400, .back = 390}, {})));
    });
    // Added this late on purpose: the preparations before it are seen with a single hero, the next
    // ones with a choice between two.
    addSecondHero();
    // With him comes an achievement.
    m_oRobot.wait(8);
    everywhere(m_oRobot, "copy-preparation-two", [&] { return openZone(2); });
    everywhere(m_oRobot, "copy-leader", [&] {
        return look(openScreen(
            LeaderLayer::create(all<Hero>(&DataModel::getHeroArray), nullptr, {getGates(1, 1), {{122150, 64}}}, {})));
    });
}

TEST_F(CopyTest, TalksAndResultsAreSeenEverywhere) {
    everywhere(m_oRobot, "copy-talk", [&] {
        Node* talk = openScreen(
            CopyDialogLayer::create(CopyDataCfg::create(10, 1, 9), HeroHelper::getHeroById(kHero), {120'150, 64}));
        m_oRobot.wait(3);
        return talk;
    });
    const Ref<Hero> hero(HeroHelper::getHeroById(kHero));
    // One result for each way a run can end here, each with the fields that its report shows:
    // stars for a passed zone, losses for a won battle, advice for a defeat.
    const ChallengeResult results[] = {
        {.end = ChallengeResult::Passed,
         .place = "Robbers' Forest",
         .coins = 123456,
         .souls = 30,
         .experience = 234567,
         .stars = 3,
         .nextStar = 24691,
         .hero = 1100111,
         .land = FieldLook::Woods},
        {.end = ChallengeResult::Won,
         .place = "Old mill",
         .coins = 123456,
         .souls = 30,
         .experience = 234567,
         .hero = 1100111,
         .land = FieldLook::Snow,
         .men = {.sent = 704, .back = 612}},
        {.end = ChallengeResult::Failed,
         .place = "Old mill",
         .coins = 61728,
         .hero = 1100111,
         .advice = findAdvice(hero, describeMyself(hero.get(), {{122150, 20}}), *getGates(3, 1).front())}};
    for (const ChallengeResult& result : results) {
        // The end is part of the name, so the three reports don't share one.
        everywhere(m_oRobot, formatStr("copy-report-%d", result.end), [&] {
            Node* report = openScreen(ChallengeReport::create(result));
            m_oRobot.wait(2.5f);
            return report;
        });
    }
}

TEST_F(CopyTest, TheGatesLieOnThePaintedWay) {
    for (int zone = 1; zone <= 10; ++zone) {
        SCOPED_TRACE(zone);
        std::vector<Point> gates;
        for (const Ref<CopyDataCfg>& gate : CopyDataCfg::createAll(zone, 1))
            gates.emplace_back(static_cast<float>(gate->getX()), static_cast<float>(gate->getY()));
        // Compares number, order and place of the gates at once: a gate moved in the table but not
        // in the painting fails here.
        EXPECT_EQ(gates, chapters::getGates(zone));
        for (size_t stop = 0; stop < gates.size(); ++stop) {
            const Point painted = chapters::getStopAhead(stop, gates.size());
            const Point shown = RoadAhead::getStop(stop, gates.size());
            EXPECT_FLOAT_EQ(shown.x, painted.x);
            // The painting counts its height from the top and the screen from the bottom, so a
            // stop painted at 0.3 is shown at 0.7.
            EXPECT_FLOAT_EQ(shown.y, 1 - painted.y);
        }
    }
}
