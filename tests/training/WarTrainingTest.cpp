/*
 * Plays the war lessons on the screen as a player would, then checks what the screen shows and
 * what the world has recorded. A test opens the menu, taps a lesson's title and lets the robot
 * follow the hand and the adviser step by step until the guide's layer is gone. What was learnt is
 * read from the world's state, so pending answers have to be awaited before it is checked. Some
 * tests disturb the server, the connection or the device's clock on the way, and the last ones
 * look at single screens without playing a lesson.
 */
#include "base/BMClock.h"
#include "engine/controls/EditBox.h"
#include "localdb/Texts.h"
#include "model/city/City.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/shop/Backpack.h"
#include "replay/ReplayScreens.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "training/FakeBurnLayer.h"
#include "training/FakeInfoLayer.h"
#include "training/FakeMiliLayer.h"
#include "training/FakeSelectLayer.h"
#include "training/GridFiveLayer.h"
#include "training/TrainingScreens.h"
#include "training/WarGuideLayer.h"
#include "training/WgAlertLayer.h"
#include "uikit/Skirmish.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/TipsLayer.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/widgets/RookieGuide.h"

namespace {

// The request by which an award is taken. The server is told by this name which answer to refuse,
// delay or cut off, and later to mend.
constexpr const char* kAward = "getTrainingAward";
// What the award for lesson 0 brings, two at a time.
constexpr int kDrum = 15026;
const Sight kGoldBox = picture("SecondUIIcon/box_gold.png");
const Sight kHand = picture("SecondUIIcon/finger_point.png");
/// Around what it points at.
const Sight kFrame = picture("AdrMain/yindaokuang.png");

class WarTrainingTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerWarTrainingScreens();
        registerReplayScreens();
    }

    /// Reads what the adviser says, and taps where the hand points. False when nobody tells what to do.
    bool obey() {
        // One call makes one move at most. Buttons and the adviser's words come before the hand,
        // so the hand is followed only when none of them is on the screen.
        if (m_oRobot.sees("Show me")) {
            m_oRobot.tap("Show me");
            return true;
        }
        // Who has seen a battle needs no other.
        if (m_oRobot.sees("Skip")) {
            m_oRobot.tap("Skip");
            return true;
        }
        if (m_oRobot.sees(a<TipsLayer>())) {
            m_oRobot.tap(Point{400, 200});
            return true;
        }
        Node* hand = findHand();
        if (hand == nullptr) return false;
        // A box for text needs a number typed into it; a mere tap would not bring the lesson
        // further.
        if (auto* box = dynamic_cast<EditBox*>(hand)) {
            type(*box);
        } else {
            m_oRobot.tap(middleOf(*hand));
        }
        return true;
    }
    /// What the guide points at.
    static Node* findHand() { return findThing(Thing::Lesson); }
    /// Tries one, and is told the right number.
    void type(EditBox& box) {
        m_oRobot.tap(box);
        m_oRobot.type("1");
        m_oRobot.press(Key::Return);
        // The adviser's answer to the 1 tells which number is wanted. If neither sentence shows,
        // the 1 stands.
        for (const char* count : {"9", "100"}) {
            if (!m_oRobot.sees(containing(std::string("enter ") + count + " here"))) continue;
            // What is left of the first try is deleted before typing, or 1 and 9 would make 19.
            m_oRobot.tap(box);
            while (!box.getText().empty()) m_oRobot.press(Key::Backspace);
            m_oRobot.type(count);
            m_oRobot.press(Key::Return);
        }
    }
    /// Taps everything else first. Nothing of it may change the way or block it.
    void stray() {
        const Node* hand = findHand();
        // Without a hand there is no right place to keep away from, and while the adviser speaks a
        // tap would belong to her.
        if (hand == nullptr || m_oRobot.sees(a<TipsLayer>())) return;
        const Point right = middleOf(*hand);
        const bool isOnMap = !m_oRobot.sees(a<FakeInfoLayer>());
        // What can be tapped wrongly depends on the screen: buildings on the map, the button
        // "Confirm" while troops are chosen, and menu items in the other windows.
        const Sight wrong = isOnMap                               ? a<BuildSprite>()
                            : m_oRobot.sees(a<FakeSelectLayer>()) ? Sight("Confirm")
                                                                  : a<MenuItem>();
        // The first thing that qualifies is tapped and the search ends there, for that tap may
        // have removed the other nodes in the list.
        for (const Node* other : m_oRobot.all(wrong)) {
            const Point place = middleOf(*other);
            // Who closes a window is where he was.
            const bool isClose = place.x > 600 && place.y > 700;
            // Too near counts as right. With the hand at (400, 300), a thing at (480, 400) is 128
            // away and is passed over, while one at (500, 400) is 141 away and is tapped.
            if ((place - right).length() < 130 || isClose) continue;
            m_oRobot.tap(place);
            m_oRobot.wait(0.1f);
            // A wrong tap may bring up this button. It is pressed here so that the way is free for
            // the next move.
            if (m_oRobot.sees("Show me")) m_oRobot.tap("Show me");
            return;
        }
    }
    void goThrough(bool straysFirst) {
        // The limit of 150 rounds turns a lesson that hangs into a failure with a description of
        // the screen, instead of a test that runs forever.
        for (int deeds = 0; deeds < 150 && m_oRobot.find<WarGuideLayer>() != nullptr; ++deeds) {
            if (straysFirst) stray();
            // The layer is looked for again because the stray tap may have closed it. When nobody
            // tells what to do, the result of obey() is ignored and the round just lets time pass.
            if (m_oRobot.find<WarGuideLayer>() != nullptr) obey();
            m_oRobot.wait(0.3f);
        }
        EXPECT_EQ(m_oRobot.find<WarGuideLayer>(), nullptr) << "The lesson never ends:\n" << m_oRobot.describeScreen();
    }
    void learn(WgType type, bool straysFirst) {
        goThrough(straysFirst);
        // The world knows of the lesson only once the report has arrived, so the check has to wait
        // for it.
        m_oRobot.awaitReply();
        EXPECT_TRUE(hasLearnt(type));
    }
    // Asks the world, not the client. A lesson is recorded under the number of its type, whether
    // or not its award has been taken.
    bool hasLearnt(WgType type) {
        const auto& known = lord().state.getnewertraininginfo().traininginfo();
        return std::ranges::any_of(
            known, [type](const auto& lesson) { return lesson.trainingstep() == static_cast<int>(type); });
    }
    void open() {
        openScreen("GridFiveLayer");
        m_oRobot.awaitReply();
    }
};

// In the order of WgType, since the index of a title is also turned into the type: kTitles[1],
// "Plunder", is WgType::Rob.
constexpr const char* kTitles[] = {"Defence", "Plunder", "Occupation", "Burning", "Guard"};

}  // namespace

TEST_F(WarTrainingTest, EachLessonIsLearntByWhoDoesWhatHeIsShown) {
    open();
    for (int lesson = 0; lesson < kTrainings; ++lesson) {
        SCOPED_TRACE(kTitles[lesson]);
        m_oRobot.tap(kTitles[lesson]);
        learn(WgType{lesson}, false);
    }
    // The exact number also shows that no lesson was recorded twice.
    EXPECT_EQ(lord().state.getnewertraininginfo().traininginfo_size(), kTrainings);
}

TEST_F(WarTrainingTest, ALessonGoesOnWhileTheDevicesClockStandsStill) {
    open();
    // The time is taken once, when the lambda is made, so the device's clock gives the same value
    // from then on while the robot's own time moves on.
    BMClock::sharedInstance().setDeviceClock([now = m_oRobot.getMillis()] { return now; });
    m_oRobot.tap(kTitles[0]);
    learn(WgType::Defence, false);
}

TEST_F(WarTrainingTest, WhoLeavesAfterTheLastBattleNeedNotFightItAgain) {
    open();
    m_oRobot.tap(kTitles[0]);
    // Looks for "Skip" before each move, because obey() would press it by itself and the test
    // would miss the moment.
    for (int i = 0; i < 100 && !m_oRobot.sees("Skip"); ++i) {
        obey();
        m_oRobot.wait(0.2f);
    }
    m_oRobot.tap("Skip");
    m_oRobot.wait(0.2f);
    // Skipping the battle does not report the lesson yet; leaving by "Back" does.
    EXPECT_FALSE(hasLearnt(WgType::Defence));
    m_oRobot.tap("Back");
    m_oRobot.awaitReply();
    EXPECT_TRUE(hasLearnt(WgType::Defence));
}

TEST_F(WarTrainingTest, WhoTapsElsewhereFirstIsLedBack) {
    open();
    for (int lesson = 0; lesson < kTrainings; ++lesson) {
        SCOPED_TRACE(kTitles[lesson]);
        m_oRobot.tap(kTitles[lesson]);
        learn(WgType{lesson}, true);
    }
}

TEST_F(WarTrainingTest, WhoTapsThePlaceWhileSheSpeaksOfItHasDoneWhatSheAsks) {
    open();
    m_oRobot.tap(kTitles[0]);
    // Stops as soon as she has begun to speak of the place, before obey() can tap her words away.
    for (int i = 0; i < 60 && !m_oRobot.sees(containing("Lady Edda asks")); ++i) {
        m_oRobot.wait(0.2f);
        obey();
    }
    const auto* land = m_oRobot.find<WarLand>();
    // The cell becomes a point on the land and then a point on the screen, so the tap hits the
    // city wherever the map has been moved to.
    m_oRobot.tap(land->toWorld(land->toPoint(kAllysCity)));
    m_oRobot.wait(0.2f);
    EXPECT_TRUE(m_oRobot.sees(a<FakeInfoLayer>()));
    EXPECT_FALSE(m_oRobot.sees(a<TipsLayer>()));
}

TEST_F(WarTrainingTest, WhoSendsAllScoutsAtOnceLosesNone) {
    open();
    m_oRobot.tap(kTitles[1]);
    for (int i = 0; i < 60 && !m_oRobot.sees("Scout troop"); ++i) {
        m_oRobot.wait(0.2f);
        obey();
    }
    m_oRobot.tap("Scout troop");
    EXPECT_TRUE(m_oRobot.sees(containing("Good thinking!"))) << m_oRobot.describeScreen();
    // Nobody obeys here: the lesson has to go on by itself to the raiders, without the adviser
    // complaining about the scouts on the way.
    for (int i = 0; i < 100 && !m_oRobot.sees(containing("Send the raiders")); ++i) {
        EXPECT_FALSE(m_oRobot.sees(containing("whole scout troop")));
        m_oRobot.wait(0.2f);
    }
    learn(WgType::Rob, false);
}

TEST_F(WarTrainingTest, EachLessonCanBeLeftAtAnyMoment) {
    open();
    for (int lesson = 0; lesson < kTrainings; ++lesson) {
        // Leaves at once and after one, three and six moves, so that the map, the adviser's words
        // and opened windows get their turn.
        for (const int deeds : {0, 1, 3, 6}) {
            SCOPED_TRACE(std::string(kTitles[lesson]) + " " + std::to_string(deeds));
            m_oRobot.tap(kTitles[lesson]);
            m_oRobot.wait(0.2f);
            for (int i = 0; i < deeds; ++i) {
                obey();
                m_oRobot.wait(0.2f);
            }
            // What a window in front covers is closed first.
            while (auto* window = m_oRobot.find<FakeInfoLayer>()) closeScreen(window);
            m_oRobot.tap("Back");
            m_oRobot.wait(0.5f);
            // These two stop the test at once, since the next round taps a title in this same
            // menu.
            ASSERT_EQ(m_oRobot.find<WarGuideLayer>(), nullptr);
            ASSERT_TRUE(m_oRobot.sees(kTitles[lesson]));
        }
    }
}

TEST_F(WarTrainingTest, AnAwardIsTakenOnceHoweverItsAnswerComes) {
    struct Case {
        const char* name;
        std::function<void()> disturb;
    };
    // In the first case nothing has been given; in the others the award may have been given
    // although the client has not heard of it yet.
    const Case cases[] = {{"refused", [this] { m_oServer.refuse(kAward, 0); }},
                          {"late", [this] { m_oServer.delay(kAward, 3000); }},
                          {"lost with the connection", [this] { m_oServer.hangUpAfter(kAward); }}};
    const int before = Backpack::sharedInstance()->getPropertyCount(kDrum);
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        // Each round starts with lesson 0 learnt and its award not taken, whatever the round
        // before has left.
        lord().state.clear_getnewertraininginfo();
        lord().state.mutable_getnewertraininginfo()->add_traininginfo()->set_trainingstep(0);
        const int held = lord().countProps(kDrum);
        open();
        one.disturb();
        m_oRobot.tap(*m_oRobot.all(kGoldBox).front());
        m_oRobot.awaitReply();
        // Mended before the second try, which would otherwise meet the same trouble.
        m_oServer.mend(kAward);
        // After a lost connection the session has to be ready again before anything can be tapped
        // with effect.
        m_oRobot.until([] { return SessionState::sharedInstance().isReady(); });
        m_oRobot.wait(2);
        m_oRobot.awaitReply();
        // Whoever was refused tries again; whoever has it already can't.
        for (const Node* box : m_oRobot.all(kGoldBox)) m_oRobot.tap(*box);
        m_oRobot.awaitReply();
        // Exactly one award, whether the first or the second tap brought it: 2 more than before,
        // not 0 and not 4.
        EXPECT_EQ(lord().countProps(kDrum), held + 2);
        EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kDrum), lord().countProps(kDrum));
        m_oRobot.wait(3);
        m_oRobot.tap("Back");
    }
    // Three rounds of two drums each.
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kDrum), before + 6);
}

TEST_F(WarTrainingTest, ALessonThatEndsWithoutAnAnswerIsReportedAfterTheNextLogin) {
    for (const bool stays : {true, false}) {
        SCOPED_TRACE(stays);
        lord().state.clear_getnewertraininginfo();
        open();
        EXPECT_TRUE(m_oRobot.sees(kHand)) << "whoever is new is shown where to begin";
        // The report is lost, so the lesson ends on the screen while the world knows nothing of
        // it.
        m_oServer.lose("commitTraining");
        m_oRobot.tap(kTitles[0]);
        goThrough(false);
        EXPECT_FALSE(hasLearnt(WgType::Defence));
        m_oServer.mend("commitTraining");
        if (!stays) closeScreen(m_oRobot.find<GridFiveLayer>());
        // The new login brings the report again, even when the menu has been closed meanwhile.
        m_oServer.drop();
        EXPECT_TRUE(m_oRobot.until([this] { return hasLearnt(WgType::Defence); }));
        m_oRobot.awaitReply();
        // The award is pointed out only to a player who still has the menu open.
        EXPECT_EQ(findThing(Thing::LessonAward) != nullptr, stays) << "and then what he has earned";
        closeScreen(m_oRobot.find<GridFiveLayer>());
    }
}

TEST_F(WarTrainingTest, ALessonFulfilsTheMissionThatAsksForIt) {
    lord().getRole().set_level(kLastGuidedLevel);
    // A reference into the world's own data, so later changes by the world can be read from it and
    // it can be set back below.
    auto& mission = *lord().getLogin().mutable_maintaskinfo(0);
    mission.set_taskid(kLearnWar);
    mission.set_taskstatus(0);
    // The client learns of the changed mission by logging in anew.
    logout(false);
    logIn("demo");
    open();
    EXPECT_TRUE(isMissionOpen(kLearnWar));
    m_oRobot.tap(kTitles[0]);
    learn(WgType::Defence, false);
    m_oRobot.awaitReply();
    EXPECT_FALSE(isMissionOpen(kLearnWar));
    EXPECT_EQ(mission.taskstatus(), 1);

    // Whoever knew it before the mission came has fulfilled it, too.
    mission.set_taskstatus(0);
    logout(false);
    logIn("demo");
    open();
    EXPECT_FALSE(isMissionOpen(kLearnWar));
    // The world must agree as well: it grants the award although the status was set back to 0
    // above.
    EXPECT_EQ(
        ask("getMainTaskAward", {getMyRoleId(), kLearnWar, getMyCity()->getId()}).getmaintaskaward().operatestatus(),
        iSUCCESS);
}

TEST_F(WarTrainingTest, WhoRelievesHisOwnCityHasRobbedNobody) {
    // The same fight twice, with Blue attacking Red; only the owner of the city differs. If it is
    // Blue's own, the words must not speak of loot.
    for (const auto& [owner, reason] :
         {std::pair{FlagType::Blue, "The attackers have fled."}, {FlagType::Red, "They took what they came for."}}) {
        openScreen("SkirmishLayer", Skirmish{.attacker = {FlagType::Blue, kSpearmen, 40, 34},
                                             .defender = {FlagType::Red, kRiders, 30, 11},
                                             .owner = owner});
        // The words are copied into the lambda under a new name, as a structured binding could not
        // be captured directly before C++20.
        EXPECT_TRUE(m_oRobot.until([&, words = reason] { return m_oRobot.sees(words); }, 20)) << reason;
        // It is over: nothing is left to skip.
        EXPECT_FALSE(m_oRobot.sees("Skip"));
        m_oRobot.wait(1);
        m_oRobot.tap("Go on");
        EXPECT_TRUE(m_oRobot.until([&, words = reason] { return !m_oRobot.sees(words); }, 20));
    }
}

TEST_F(WarTrainingTest, EverythingHasItsPlace) {
    // Takes a function that makes the screen rather than a finished one, so that each opening gets
    // a fresh node.
    const auto look = [this](const char* name, const auto& make) {
        const auto open = [&] {
            Node* shown = openScreen(make());
            // As in a lesson, where the hand shows what to press.
            const Node* asked = findThing(Thing::Lesson);
            if (asked != nullptr) shown->add(RookieGuide::create(), {.z = 9})->pointAt(asked);
            m_oRobot.wait(1);
            return shown;
        };
        // The hand and the adviser stand in front of what they speak of, and fights rage over the cities.
        everywhere(m_oRobot, name, open, {.except = {kFrame, kHand, a<TipsLayer>(), containing("+10%"), a<WarLand>()}});
    };
    // Starts from what the map holds for the cell and sets only the lesson, its stage and the
    // holder.
    const auto node = [](WgType type, int stage, Point cell, FlagType holder = FlagType::Yellow) {
        tNodeData data = getWarNode(cell);
        data.eWgType = type;
        data.eWgStage = stage;
        data.eHolder = holder;
        return data;
    };
    // Lesson 0 is learnt with its award still waiting, lesson 1 with its award taken, so the menu
    // shows both states beside lessons not yet learnt.
    for (const int taken : {0, 1}) {
        auto& lesson = *lord().state.mutable_getnewertraininginfo()->add_traininginfo();
        lesson.set_trainingstep(taken);
        lesson.set_awardstatus(taken);
    }
    look("training-menu", [] { return makeScreen("GridFiveLayer"); });
    look("training-map", [] { return WarGuideLayer::create(WgType::Defence, WgAwardStatus::NotCompleted); });
    look("training-battle", [] {
        return makeScreen("SkirmishLayer", Skirmish{.attacker = {FlagType::Blue, kSpearmen, 40, 34},
                                                    .defender = {FlagType::Red, kRiders, 30, 11},
                                                    .owner = FlagType::Blue});
    });
    look("training-alert", [] { return WgAlertLayer::create(); });
    look("training-city", [&] { return FakeInfoLayer::create(node(WgType::Rob, 2, kFoesCity)); });
    look("training-home", [&] { return FakeInfoLayer::create(node(WgType::Garrison, 5, kOwnCity, FlagType::Red)); });
    look("training-village", [&] { return FakeInfoLayer::create(node(WgType::Garrison, 9, kVillage)); });
    look("training-march", [&] { return FakeMiliLayer::create(node(WgType::Occupation, 5, kLakeCity), {}); });
    look("training-help", [&] { return FakeMiliLayer::create(node(WgType::Defence, 4, kAllysCity), {}); });
    look("training-troops", [&] { return FakeSelectLayer::create(node(WgType::Rob, 2, kFoesCity), {}); });
    look("training-fire", [&] { return FakeBurnLayer::create(5, {}); });
}
