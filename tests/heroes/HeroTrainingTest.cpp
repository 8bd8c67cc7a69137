/*
 * Tests how heroes gain experience by trainings that take hours and by quick ones that take
 * exploit or diamonds. The rules are tested first as plain functions. Then the robot works the
 * training window, while sleep() moves the clock and waits for the answer that ends a training.
 * Worked numbers start from the novice, who has level 5 and 120 of 600 experience, under a lord of
 * level 66. The test server delays, refuses or drops answers to show that model and world still
 * agree.
 */
#include "engine/controls/MenuItem.h"
#include "heroes/HeroTrainingLayer.h"
#include "model/DataModel.h"
#include "model/Experience.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/HeroLessons.h"
#include "tests/Guided.h"
#include "tests/heroes/HeroTest.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DialogBoxLayer.h"

namespace {

constexpr int kSecondsOfAnHour = 3600;
const Sight kOpenList = picture("SecondUIBtn/xiajiantoun.png");
// Only the beginning of the message, so it is looked for with containing().
constexpr const char* kAskForDiamonds = "You don't have enough medals.";

class HeroTrainingTest : public HeroTest {
protected:
    static Node* open(int64_t id = kNovice) { return openScreen("HeroTrainingLayer", hero(id)); }
    void trainQuickly() {
        // What was told of the last one goes first.
        m_oRobot.wait(4);
        tap("Train now");
    }
    /// Time passes for everybody, but nothing happens meanwhile.
    void sleep(int64_t seconds) {
        // The jump itself triggers nothing. The short wait afterwards lets timers notice the new
        // time, and the last line waits for what they asked the server. With zero seconds only
        // this waiting remains.
        m_oRobot.setMillis(m_oRobot.getMillis() + 1000 * seconds);
        m_oRobot.wait(2.5f);
        m_oRobot.awaitReply();
    }
    // Reads the hero anew, because a login may have replaced him.
    static HeroProgress getProgress(int64_t id = kNovice) { return {hero(id)->getLevel(), hero(id)->getExperience()}; }
    // Twelve is the full number, from which the tests count down.
    static int countQuick() { return CoolingManager::sharedInstance()->getTrainingCoolingCount().count; }
    // Changes the model alone, so expectSameAsWorld() would fail after it.
    static void useUpQuick() {
        while (countQuick() > 0) CoolingManager::sharedInstance()->reduceTrainingCount();
    }
};

}  // namespace

// Lets a failed comparison print the level and experience instead of raw bytes.
std::ostream& operator<<(std::ostream& out, const HeroProgress& hero) {
    return out << "level " << hero.level << " + " << hero.experience;
}

TEST_F(HeroTrainingTest, ExperienceRaisesAHeroUpToHisLord) {
    struct Case {
        const char* name;
        HeroProgress before;
        int64_t experience;
        int lordLevel;
        HeroProgress after;
    };
    // Level 5 takes 600 experience, level 6 takes 820 and level 7 takes 1080. So 120 + 2385 = 2505
    // uses up 2500 for three levels and leaves 5 at level 8. At his lord's level a hero fills up
    // to the full amount but doesn't rise, and level 120 keeps nothing. In the last case the sum
    // exceeds a 32-bit number and must still end at 600.
    const Case cases[] = {
        {"not enough", {5, 120}, 479, 66, {5, 599}},
        {"just enough", {5, 120}, 480, 66, {6, 0}},
        {"several levels", {5, 120}, 2385, 66, {8, 5}},
        {"his lord's level fills up", {5, 120}, 90'000, 6, {6, 820}},
        {"and stays full", {6, 820}, 1, 6, {6, 820}},
        {"the highest level needs none", {119, 283'319}, 100, 120, {120, 0}},
        {"and takes none", {120, 0}, 100, 120, {120, 0}},
        {"nothing is unlearnt", {5, 120}, -100, 66, {5, 120}},
        {"more than fits into a number", {5, 2'000'000'000}, 2'000'000'000, 5, {5, 600}},
    };
    for (const Case& c : cases) EXPECT_EQ(learn(c.before, c.experience, c.lordLevel), c.after) << c.name;
}

TEST_F(HeroTrainingTest, AQuickTrainingCostsAHighLordMore) {
    struct Case {
        int lordLevel;
        int exploit;
        int diamonds;
    };
    // In these rows the diamonds are a tenth of the exploit, rounded up: 31 exploit make 4
    // diamonds, 2055 make 206.
    for (const auto& [level, exploit, diamonds] : {Case{1, 1, 1}, {10, 31, 4}, {50, 464, 47}, {120, 2055, 206}}) {
        EXPECT_EQ(getQuickTrainingPrice(level).exploit, exploit) << level;
        EXPECT_EQ(getQuickTrainingPrice(level).diamonds, diamonds) << level;
    }
    // The first number counts the refills already bought. From the twentieth on the price stays at
    // 300.
    const std::pair<int, int> refills[] = {{0, 8},   {1, 10},   {2, 12},   {5, 20},
                                           {10, 50}, {19, 256}, {20, 300}, {9999, 300}};
    for (const auto& [bought, price] : refills) EXPECT_EQ(getRefillPrice(bought), price) << bought;
}

TEST_F(HeroTrainingTest, ATrainingIsPaidAndEndsByItself) {
    setPurse(2000, 0);
    open();
    EXPECT_TRUE(m_oRobot.sees("120/600")) << m_oRobot.describeScreen();
    m_oRobot.tap(kOpenList);
    // Picks two hours, which cost exactly the 2000 coins in the purse.
    m_oRobot.tap("2");
    tap("Train");
    EXPECT_TRUE(m_oRobot.sees("The training has begun."));
    EXPECT_TRUE(m_oRobot.sees("Stop"));
    expectPurse(0, 0);

    // The login inside expectPurse() came in between, so the running training shown here was
    // loaded from the world.
    open();
    EXPECT_TRUE(m_oRobot.sees("Stop"));
    m_oRobot.wait(30);
    // Thirty seconds and a little more have passed, which leaves a bit less than 01:59:30. The
    // last digit is left open.
    EXPECT_TRUE(m_oRobot.sees(containing("01:59:2"))) << m_oRobot.describeScreen();
    sleep(2 * kSecondsOfAnHour);
    EXPECT_TRUE(m_oRobot.sees("Training finished. Experience: 15840")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("Train"));
    // 120 + 15840 makes 15960. Levels 5 to 12 take 13200 of it, and 2760 remain at level 13.
    EXPECT_EQ(getProgress(), (HeroProgress{13, 2760}));
    EXPECT_TRUE(m_oRobot.sees("2760/3480")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("13"));
    expectSameAsWorld();
}

TEST_F(HeroTrainingTest, ATrainingThatIsOverEndsWhenThePlayerLooks) {
    closeScreen(open());
    open();
    // The list of hours stays untouched, and the preset training lasts one hour.
    tap("Train");
    closeScreen(m_oRobot.find<HeroTrainingLayer>());
    sleep(5 * kSecondsOfAnHour);
    // With no hero screen open nobody has noticed the end, so nothing is learnt yet.
    EXPECT_EQ(getProgress(), (HeroProgress{5, 120}));
    open();
    EXPECT_TRUE(m_oRobot.sees("00:00:00"));
    sleep(0);
    // One hour brings 7920, half of what two hours bring. With the 120 that is 8040, of which
    // levels 5 to 10 take 7700. The four hours slept beyond the end add nothing.
    EXPECT_EQ(getProgress(), (HeroProgress{11, 340}));
    expectSameAsWorld();
}

TEST_F(HeroTrainingTest, AHerosPageTellsHowLongHeTrainsUntilItIsOver) {
    const Sight hourglass = picture("emblem/hourglass.png");
    openScreen("HeroMainLayer");
    m_oRobot.wait(0.5f);
    m_oRobot.tap(*findThing(Thing::HeroTraining));
    m_oRobot.wait(0.5f);
    tap("Train");
    closeScreen(m_oRobot.find<HeroTrainingLayer>());
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(hourglass)) << m_oRobot.describeScreen();
    // The training window is closed, so the hero's page has to notice the end by itself.
    sleep(5 * kSecondsOfAnHour);
    EXPECT_FALSE(m_oRobot.sees(hourglass));
}

TEST_F(HeroTrainingTest, TheEndOfATrainingIsToldOnce) {
    constexpr const char* kEnd = "trainEnd";
    // Counts over the whole test, since the list of requests isn't emptied between the two parts.
    const auto countTold = [this] { return std::ranges::count_if(m_oServer.getRequests(), &args::has_trainend); };
    open();
    tap("Train");
    m_oServer.delay(kEnd, 8000);
    // Five hours in milliseconds. sleep() would wait for the answer, but here it must still be out
    // while the events are posted.
    m_oRobot.setMillis(m_oRobot.getMillis() + 5'000 * kSecondsOfAnHour);
    for (int i = 0; i < 3; ++i) {
        m_oRobot.wait(2);
        // Each event is an occasion to report the end again, which must not happen while the first
        // report is unanswered.
        post("event_refresh_event_hint");
    }
    EXPECT_EQ(countTold(), 1);
    m_oRobot.awaitReply();
    EXPECT_EQ(getProgress(), (HeroProgress{11, 340}));

    m_oServer.mend(kEnd);
    m_oServer.refuse(kEnd, 11009);
    tap("Train");
    sleep(5 * kSecondsOfAnHour);
    m_oServer.mend(kEnd);
    post("event_refresh_event_hint");
    sleep(0);
    // One report from the first part, the refused one, and its repetition after the event.
    EXPECT_EQ(countTold(), 3) << "a refusal isn't the last word";
    expectSameAsWorld();
}

TEST_F(HeroTrainingTest, AHeroWhoCannotOutgrowHisLordCanStillStop) {
    setPurse(0, 10);
    open();
    m_oRobot.tap(kOpenList);
    // Twelve hours are paid with the ten diamonds, not with coins.
    m_oRobot.tap("12");
    tap("Train");
    EXPECT_EQ(getMyRole()->getMoney(), 0);
    sleep(kSecondsOfAnHour);
    // The lord sinks to the hero's own level, in the world and in the model, while the training
    // runs.
    lord().getRole().set_level(5);
    lord().getRole().set_experience(0);
    getMyRole()->setLevel(5);
    tap("Stop");
    tap("OK");
    // An hour would bring more, but the hero can only fill his level: 480 of it count, up to 600.
    EXPECT_EQ(getProgress(), (HeroProgress{5, 600}));
    EXPECT_FALSE(m_oRobot.sees("Experience: 250")) << "nobody promises what he can't learn";
    // With his level full a new training is refused with advice, and neither the purse nor the
    // quick trainings are touched.
    tap("Train");
    EXPECT_TRUE(m_oRobot.sees(containing("Missions and victories raise your lord level.")));
    tap("Close");
    EXPECT_EQ(countQuick(), 12);
    expectPurse(0, 0);
}

TEST_F(HeroTrainingTest, AQuickTrainingTakesExploitOrElseDiamonds) {
    // A lord of level 66 pays 744 exploit or 75 diamonds.
    setPurse(0, 150, 744);
    open();
    trainQuickly();
    EXPECT_TRUE(m_oRobot.sees("Quick training finished."));
    // The gain is 3300: with the 120 that makes 3420, less 2500 for levels 5 to 7.
    EXPECT_EQ(getProgress(), (HeroProgress{8, 920}));
    EXPECT_EQ(getMyRole()->getExploit(), 0);
    trainQuickly();
    EXPECT_TRUE(m_oRobot.sees(containing(kAskForDiamonds))) << m_oRobot.describeScreen();
    // Ticks the box that spares him the question next time, so the following training takes its 75
    // diamonds at once.
    m_oRobot.tap(picture("SecondUIBtn/duoxuananniun02.png"));
    tap("Confirm");
    EXPECT_EQ(getMyRole()->getMoney(), 75);
    trainQuickly();
    EXPECT_FALSE(m_oRobot.sees(a<DialogBoxLayer>()));
    EXPECT_EQ(getMyRole()->getMoney(), 0);
    trainQuickly();
    EXPECT_TRUE(m_oRobot.sees(kRecharge));
    // Three of twelve are used. The fourth attempt could not be paid and doesn't count.
    EXPECT_EQ(countQuick(), 9);
    expectPurse(0, 0, 0);
    // The consent to pay unasked must be gone by now, after the new login in expectPurse().
    EXPECT_FALSE(HeroLessons::sm_bPaysUnasked);
}

TEST_F(HeroTrainingTest, OneTapUsesAllQuickTrainingsThatHelp) {
    struct Case {
        const char* name;
        int exploit;
        int lordLevel;
        int trainings;
    };
    // The order matters, because the hero keeps what he learns from case to case. The first one
    // needs him at level 5, where 480 + 820 = 1300 experience bring him to his lord's level 7. In
    // the third, 743 exploit remain, one short of a fourth training. In the last, 1487 is one
    // short of two.
    const Case cases[] = {{"until the hero is as high as his lord", 100'000, 7, 4},
                          {"all there are", 100'000, 66, 12},
                          {"what he can pay", 3 * 744 + 743, 66, 3},
                          {"a single one", 2 * 744 - 1, 66, 1}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        logIn("demo");
        setPurse(0, 0, c.exploit);
        lord().getRole().set_level(c.lordLevel);
        lord().getRole().set_experience(0);
        getMyRole()->setLevel(c.lordLevel);
        open();
        // The number is shown only when one tap would use more than one.
        EXPECT_EQ(m_oRobot.sees(formatStr("%d trainings at once", c.trainings)), c.trainings > 1)
            << m_oRobot.describeScreen();
        // Taken after the earlier rounds, so that learn() can work out the expected end from where
        // he stands now.
        const HeroProgress before = getProgress();
        const int learnt = c.trainings * getQuickExperience(c.lordLevel);
        tap("Train now");
        const std::string end =
            c.trainings > 1 ? "Training finished. Experience: " + std::to_string(learnt) : "Quick training finished.";
        EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(end); })) << m_oRobot.describeScreen();
        EXPECT_EQ(getProgress(), learn(before, learnt, c.lordLevel));
        EXPECT_EQ(getMyRole()->getExploit(), c.exploit - c.trainings * getQuickTrainingPrice(c.lordLevel).exploit);
        EXPECT_EQ(countQuick(), 12 - c.trainings);
        expectSameAsWorld();
        // All of them come back.
        sleep(2 * kSecondsOfAnHour);
    }
}

TEST_F(HeroTrainingTest, NothingHelpsBeforeTheLordsLevelHasCome) {
    logIn("demo");
    // Level 0 stands for a lord whose data hasn't arrived. The count must then be zero although
    // heroes are there.
    getMyRole()->setLevel(0);
    EXPECT_EQ(countUsefulTrainings(*DataModel::sharedInstance()->getHeroArray().front()), 0);
}

TEST_F(HeroTrainingTest, WhoWantsOneQuickTrainingGetsOne) {
    logIn("demo");
    setPurse(0, 0, 100'000);
    open();
    // Here the box limits a tap to a single training, and the price shown is that of one. The
    // exploit would have paid for all twelve.
    m_oRobot.tap(picture("SecondUIBtn/duoxuananniun02.png"));
    EXPECT_TRUE(m_oRobot.sees(" 744")) << m_oRobot.describeScreen();
    trainQuickly();
    EXPECT_EQ(countQuick(), 11);
    expectPurse(0, 0, 100'000 - 744);
}

TEST_F(HeroTrainingTest, AHigherLordSeesWhatAQuickTrainingCostsHimNow) {
    open();
    EXPECT_TRUE(m_oRobot.sees(" 744"));
    addRoleExperience(50'000'000);
    // Without a higher level the old price would still be right, and the test would prove nothing.
    ASSERT_GT(getMyRole()->getLevel(), 66);
    const int price = getQuickTrainingPrice(getMyRole()->getLevel()).exploit;
    // His new level is announced first.
    m_oRobot.await(" " + std::to_string(price));
}

TEST_F(HeroTrainingTest, QuickTrainingsComeBackWithTimeOrForDiamonds) {
    setPurse(0, 17, 100'000);
    open();
    for (int i = 0; i < 12; ++i) trainQuickly();
    EXPECT_EQ(countQuick(), 0);
    // With none left, the same button offers a refill instead of training.
    trainQuickly();
    EXPECT_TRUE(m_oRobot.sees(containing("You have no quick trainings left."))) << m_oRobot.describeScreen();
    tap("OK");
    EXPECT_TRUE(m_oRobot.sees("Your quick trainings are refilled."));
    EXPECT_EQ(countQuick(), 12);
    // The first refill costs 8 of the 17 diamonds. The second costs 10, one more than the 9 that
    // remain, so the next attempt leads to the purchase of diamonds.
    EXPECT_EQ(getMyRole()->getMoney(), 9);
    for (int i = 0; i < 12; ++i) trainQuickly();
    trainQuickly();
    tap("Buy diamonds");
    EXPECT_TRUE(m_oRobot.sees(kRecharge));
    m_oRobot.find<BMMessageBox>()->callClose();
    // Three hundred seconds bring back one quick training.
    sleep(300);
    EXPECT_EQ(countQuick(), 1);
    expectSameAsWorld();
}

TEST_F(HeroTrainingTest, ARefusalChangesNothing) {
    open();
    m_oServer.refuse("train", 29001);
    tap("Train");
    EXPECT_TRUE(m_oRobot.sees("Train"));
    m_oServer.mend("train");
    tap("Train");
    m_oServer.refuse("trainEnd", 29001);
    tap("Stop");
    tap("OK");
    // The end was refused, so the training goes on and the button stays as it was.
    EXPECT_TRUE(m_oRobot.sees("Stop"));
    m_oServer.refuse("quicklyTrain", 29001);
    trainQuickly();
    // A refused quick training uses up no attempt, and the running training has brought nothing
    // yet.
    EXPECT_EQ(countQuick(), 12);
    EXPECT_EQ(getProgress(), (HeroProgress{5, 120}));

    expectPurse(2'399'000, 5200, 68'000);

    // The server has counted better.
    open();
    // Unlike 29001, this refusal corrects the model: the count drops to zero, and the next tap
    // offers the refill.
    m_oServer.refuse("quicklyTrain", 11001);
    trainQuickly();
    EXPECT_TRUE(m_oRobot.sees("No attempts left today."));
    EXPECT_EQ(countQuick(), 0);
    m_oServer.refuse("erasureQucikTrainTimes", 29001);
    trainQuickly();
    tap("OK");
    EXPECT_EQ(countQuick(), 0);
    // The refused refill costs nothing.
    EXPECT_EQ(getMyRole()->getMoney(), 5200);
}

TEST_F(HeroTrainingTest, AnswersCountHoweverTheyCome) {
    for (const char* message : {"train", "trainEnd", "quicklyTrain"}) m_oServer.delay(message, 3000);
    // The window closes before the answer is awaited, so the result has to reach the model without
    // it. The second tap is only for buttons that ask first.
    const auto askAndLeave = [this](const Sight& button, const char* confirm = nullptr) {
        Node* screen = open();
        m_oRobot.tap(button);
        if (confirm != nullptr) m_oRobot.tap(confirm);
        closeScreen(screen);
        m_oRobot.awaitReply();
    };
    askAndLeave("Train");
    EXPECT_NE(HeroHelper::getTrainingById(kNovice), nullptr);
    sleep(600);
    askAndLeave("Stop", "OK");
    // Ten minutes bring 1320, a sixth of an hour's 7920. With the 120 that is 1440, less 600 and
    // 820 for two levels.
    EXPECT_EQ(getProgress(), (HeroProgress{7, 20}));
    askAndLeave("Train now");
    EXPECT_EQ(countQuick(), 11);
    expectSameAsWorld();

    // The training began, but its answer got lost with the connection.
    m_oServer.mend("train");
    m_oServer.hangUpAfter("train");
    open();
    m_oRobot.tap("Train");
    // The model has to learn of the training without the lost answer. Only then can the window be
    // expected to show it.
    ASSERT_TRUE(m_oRobot.until([] { return HeroHelper::getTrainingById(kNovice) != nullptr; }));
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Stop")) << m_oRobot.describeScreen();
    expectSameAsWorld();
}

TEST_F(HeroTrainingTest, TheWindowClosesWhenTheHeroIsGone) {
    // A newly created hero isn't among the player's own, so the window doesn't open for him.
    EXPECT_EQ(openScreen("HeroTrainingLayer", Hero::create()), nullptr);
    open();
    // hero() returns a reference of its own, so the value compared stays put while the elements
    // move up.
    std::erase(DataModel::sharedInstance()->getHeroArray(), hero(kNovice));
    post("event_refresh_heroes");
    m_oRobot.wait(0.1f);
    EXPECT_EQ(m_oRobot.find<HeroTrainingLayer>(), nullptr);
}

TEST_F(HeroTrainingTest, TheFirstMissionsLeadThroughBothTrainings) {
    becomeYoung(kLastPointedLevel);
    // A hero as high as his lord learns nothing, so they all start below the young lord's level.
    for (const Ref<Hero>& pupil : DataModel::sharedInstance()->getHeroArray()) pupil->setLevel(1);
    callGuide();
    const std::pair<int, Sight> lessons[] = {{kTrainFirstHero, "Train"}, {kFirstQuickTraining, "Train now"}};
    for (const auto& [mission, button] : lessons) {
        SCOPED_TRACE(mission);
        Mission::setMissionPrimary({.id = mission});
        MissionManager::sharedInstance()->changeMission(mission);
        open();
        EXPECT_TRUE(isPointedAt(m_oRobot, *m_oRobot.see(button).getParent()));
        tap(button);
        // The node belongs to this round's window, which must stay open until the guide has
        // pointed at it.
        const Node& close = *m_oRobot.see(picture("SecondUIBtn/guanbin.png")).getParent();
        EXPECT_TRUE(m_oRobot.until([&] { return isPointedAt(m_oRobot, close); }, 4)) << "once he has seen what it did";
        closeScreen(m_oRobot.find<HeroTrainingLayer>());
    }
}

TEST_F(HeroTrainingTest, AllTextsHaveTheirPlace) {
    const LayoutOptions meant{.except = {kOpenList}};
    // He may use all quick trainings at once.
    Mission::setMissionPrimary({.id = kFirstQuickTraining + 1});
    everywhere(
        m_oRobot, "training", [] { return open(kVeteran); }, meant);
    Node* screen = open();
    tap("Train");
    closeScreen(screen);
    // The second picture shows a running training and no quick ones left. This comes last because
    // the model no longer matches the world.
    useUpQuick();
    everywhere(
        m_oRobot, "training-on", [] { return open(); }, meant);
}
