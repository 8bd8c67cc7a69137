/*
 * Plays the story that a first-time player sees, from the opening talk over battle and retreat to
 * the choice of a house and the crown, and then the single scenes by themselves. The guide step of
 * the world's lord ties it together: the client reports it as the story advances, and after a
 * login it decides which scene opens. Tests therefore set the step and come again to begin in the
 * middle. The fixture's goOn finds the way through the scenes by what is on the screen.
 */
#include <numbers>

#include "base/Format.h"
#include "engine/controls/EditBox.h"
#include "login/CreateFamilyLayer.h"
#include "login/LoginScreens.h"
#include "login/prologue/ProlusionBattle.h"
#include "login/prologue/ProlusionTalk.h"
#include "login/prologue/ProlusionWorld.h"
#include "login/prologue/WayHome.h"
#include "model/role/Role.h"
#include "replay/ReplayScreens.h"
#include "robot/NodeText.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/Siege.h"

namespace {

const Sight kTellingRing = picture("guide/ring.png");
/// Of his foes, whoever they are.
const Sight kFallenRider{"a fallen rider",
                         [](const Node& node) { return pictureOf(node).starts_with("battle/fallen_2"); }};

/// Beside the player's name: the one that isn't lit.
const Sight kOther{"the other one's head", [](const Node& node) {
                       // The name of the picture is checked first, so that the walk up to the
                       // grandparent is only made from a head. The dimming lies on that
                       // grandparent, not on the head itself.
                       return pictureOf(node).starts_with("lord/head_") &&
                              node.getParent()->getParent()->getOpacity() < 255;
                   }};

/// Somebody who comes for the first time, and hears the story.
class PrologueTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerLoginScreens();
        registerReplayScreens();
        registerScreen<BareRoot>("QuickLoginLayer");
        registerScreen<BareRoot>("BattleMapLayer");
        comeAgain();
    }
    void comeAgain() {
        // The old session ends first, and the short wait lets that happen before the newcomer logs
        // in.
        logout(false);
        m_oRobot.wait(0.1f);
        logIn("newcomer");
    }
    /// One scene further, as the screen tells him.
    void goOn() {
        // The order matters: a ring or a question asks for one certain tap, so they come before
        // the taps that only move a scene along. If nothing asks for a tap, the scene gets a
        // second to run by itself.
        if (m_oRobot.sees(kTellingRing)) return m_oRobot.tap(kTellingRing);
        if (m_oRobot.sees("What is your order?")) return m_oRobot.tap("Spears out!");
        // Where there is only one way on, a tap anywhere takes it.
        if (m_oRobot.sees("Go on")) return m_oRobot.tap(Point{stage().size().width, stage().size().height} * 0.3f);
        if (m_oRobot.sees(a<ProlusionTalk>())) return m_oRobot.tap(m_oRobot.see(a<ProlusionTalk>()));
        m_oRobot.wait(1);
    }
    bool choosesHouse() const { return m_oRobot.sees(a<CreateFamilyLayer>()); }
    /// The story is over, and he has said which house he leads.
    void joinHouse() {
        // Step 12 opens the last talk before the choice, so a few taps are enough. It is set
        // before the login, because that is when the client learns it. Afterwards the crown and
        // the name box are on the screen, and the crown isn't taken yet.
        lord().getRole().set_guidestep(12);
        comeAgain();
        for (int i = 0; i < 5 && !choosesHouse(); ++i) goOn();
        m_oRobot.tap("Join this house");
        m_oRobot.wait(0.5f);
    }
    // Leaves the outcome open, as some tests have the name refused. Clearing the box first keeps
    // the proposed name from staying in front of the new one.
    void takeCrownAs(const std::string& name) {
        auto& box = m_oRobot.see<EditBox>();
        m_oRobot.tap(box);
        while (!box.getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(name);
        m_oRobot.press(Key::Return);
        m_oRobot.tap("Take the crown!");
        m_oRobot.wait(0.1f);
    }
    /// Who leads the house, crowned or not.
    bool isLady() {
        // Read from the name of the picture: it has to lie under house/ and contain _lady. No such
        // picture means that a man is shown.
        return m_oRobot.sees({"a lady before her house", [](const Node& node) {
                                  return pictureOf(node).starts_with("house/") &&
                                         pictureOf(node).find("_lady") != std::string::npos;
                              }});
    }
    bool comesIntoGame() {
        return m_oRobot.until([] { return SessionState::sharedInstance().isReady(); });
    }
    // Comes from the world and not from the client's model, so it tells what the server has heard.
    int getStep() { return lord().getRole().guidestep(); }
};

}  // namespace

TEST_F(PrologueTest, TheStoryLeadsToAHouseAndIntoTheGame) {
    std::vector<int> steps;
    // The limit of 60 ends the loop if the story gets stuck, and the comparison of the steps then
    // shows where.
    for (int i = 0; i < 60 && !choosesHouse(); ++i) {
        // Only changes are noted, so a step that lasts for several taps appears once.
        if (steps.empty() || steps.back() != getStep()) steps.push_back(getStep());
        goOn();
        m_oRobot.wait(0.2f);
    }
    // The first step seen is 4, and 8 is followed by 11 directly. A new step in the story has to
    // be added here.
    EXPECT_EQ(steps, (std::vector<int>{4, 5, 6, 7, 8, 11, 12}));
    ASSERT_TRUE(choosesHouse()) << m_oRobot.describeScreen();
    m_oRobot.tap("Join this house");
    m_oRobot.wait(0.5f);
    const std::string proposed = m_oRobot.see<EditBox>().getText();
    m_oRobot.tap("Take the crown!");
    ASSERT_TRUE(comesIntoGame());
    EXPECT_EQ(getStep(), 14);
    EXPECT_EQ(getMyRole()->getName(), proposed);
}

TEST_F(PrologueTest, HisPeopleCallHimAsHeWants) {
    joinHouse();
    const std::string proposed = m_oRobot.see<EditBox>().getText();
    m_oRobot.tap(kOther);
    EXPECT_NE(m_oRobot.see<EditBox>().getText(), proposed);
    takeCrownAs("Osric");
    // The refusal leaves him at the crown with his box, so that he can try another name.
    m_oRobot.see("This name is taken. Please choose another.");
    // The server has done it, but he doesn't hear of it.
    m_oServer.hangUpAfter("createRole");
    takeCrownAs("Marigold");
    m_oRobot.wait(5);
    EXPECT_EQ(m_oRobot.see<EditBox>().getText(), "Marigold");
    m_oServer.mend("createRole");
    // The lord bears this name since the request whose answer was lost. Asking for it again must
    // count as done, not as a name that is taken.
    m_oRobot.tap("Take the crown!");
    m_oRobot.await("Long live Marigold!", 2);
    ASSERT_TRUE(comesIntoGame());
    EXPECT_EQ(getMyRole()->getName(), "Marigold");
    EXPECT_EQ(getMyRole()->getMoney(), 100) << "it costs nothing";
}

TEST_F(PrologueTest, AShortNameBearsHisTitleAndHeIsAManOrAWomanAsHeLikes) {
    joinHouse();
    const bool wasLady = isLady();
    m_oRobot.tap(kOther);
    EXPECT_NE(isLady(), wasLady);
    // Which head is lit at the start isn't fixed here, so after the first change a second tap
    // follows only if a man is shown.
    if (!isLady()) m_oRobot.tap(kOther);
    takeCrownAs("Ann");
    EXPECT_TRUE(m_oRobot.sees("You are Lady Ann")) << m_oRobot.describeScreen();
    m_oRobot.await("Long live Lady Ann!", 2);
    ASSERT_TRUE(comesIntoGame());
    // Three letters are too few for a name, so the title becomes part of it: Ann is stored as Lady
    // Ann, in the model as well as in the world.
    EXPECT_EQ(getMyRole()->getName(), "Lady Ann");
    EXPECT_EQ(lord().getRole().name(), "Lady Ann");
    EXPECT_EQ(getMyRole()->getSexType(), SexType::Female);
}

TEST_F(PrologueTest, NobodyLosesHisCrownBecauseOfAName) {
    joinHouse();
    // Taken from the model, which knows what the server knows, and not from the picture.
    const bool wasLady = getMyRole()->getSexType() == SexType::Female;
    // Makes the screen differ from the model, so that the refused request would have changed the
    // sex as well. Otherwise the check after the greeting could not fail.
    if (isLady() == wasLady) m_oRobot.tap(kOther);
    m_oServer.refuse("createRole", 10005);
    takeCrownAs("Marigold");
    // The greeting does without a name, because the one he asked for was refused. He still goes on
    // into the game under the name he had.
    m_oRobot.await("Your people greet you!", 2);
    EXPECT_EQ(isLady(), wasLady) << "the server hasn't heard of another";
    ASSERT_TRUE(comesIntoGame());
    EXPECT_EQ(getMyRole()->getName(), lord().getRole().name());
    EXPECT_NE(getMyRole()->getName(), "Marigold");
}

TEST_F(PrologueTest, WhoeverLeavesGoesOnWhereHeWas) {
    struct Case {
        int step;
        Sight seen;
    };
    // Several steps share a scene: 1 and 4 open a talk, 6 and 8 the battle from its beginning, and
    // 3 and 13 the choice of a house.
    const Case cases[] = {{1, "Tap to go on"},      {4, "Tap to go on"},         {5, a<ProlusionWorld>()},
                          {6, "Hold the gate!"},    {8, "Hold the gate!"},       {11, a<WayHome>()},
                          {12, a<ProlusionTalk>()}, {3, a<CreateFamilyLayer>()}, {13, a<CreateFamilyLayer>()}};
    for (const Case& one : cases) {
        SCOPED_TRACE(one.step);
        // Changed in the world while he is still logged in; it takes effect with the login that
        // follows.
        m_oWorld.findLord(getMyRoleId())->getRole().set_guidestep(one.step);
        comeAgain();
        EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(one.seen); }, 2)) << m_oRobot.describeScreen();
    }
}

TEST_F(PrologueTest, ALostConnectionLeavesTheSceneAlone) {
    // Plays on until the battle asks for its first order, for at most 20 taps or waits.
    for (int i = 0; i < 20 && !m_oRobot.sees("Hold the gate!"); ++i) goOn();
    m_oRobot.tap(kTellingRing);
    m_oServer.drop();
    m_oRobot.wait(5);
    // The battle has gone on to its next order. Had the client opened the scene anew after its
    // return, the first order would stand there again.
    EXPECT_TRUE(m_oRobot.sees("Free the tower!")) << m_oRobot.describeScreen();
}

TEST_F(PrologueTest, TheArcLeadsFromOnePointToTheOther) {
    constexpr float kRadius = 154;
    // The points lie about 250, 204, 300 and 42 away, each within the diameter of 308, so a circle
    // through both ends exists.
    for (const Point to : {Point{150, 200}, Point{-200, 40}, Point{10, -300}, Point{-30, -30}}) {
        const auto arc = findArc({0, 0}, to, kRadius);
        ASSERT_TRUE(arc);
        // Of the two arcs between the points the shorter one is wanted, at most half a circle. The
        // half degree leaves room for rounding.
        EXPECT_LE(arc->length, 180.5f);
        const float end = (arc->start + arc->length) * std::numbers::pi_v<float> / 180;
        // Angles are in degrees and count from straight up towards the right, hence the sine for x
        // and the cosine for y: 0 lies above the centre, 90 to its right.
        const Point reached = arc->centre + Point{std::sin(end), std::cos(end)} * kRadius;
        EXPECT_LT((reached - to).length(), 0.1f);
    }
    // A distance of 309 is more than twice the radius, so no circle reaches both points. Two equal
    // points give no arc either.
    EXPECT_FALSE(findArc({0, 0}, {309, 0}, kRadius));
    EXPECT_FALSE(findArc({5, 5}, {5, 5}, kRadius));
}

TEST_F(PrologueTest, EachSceneHasItsPlace) {
    const auto look = [this](const char* name, const auto& make, float seconds) {
        // Builds the scene anew at each call, so that it has always run for the same number of
        // seconds when it is looked at.
        const auto open = [&] {
            Node* shown = openScreen(make());
            m_oRobot.wait(seconds);
            return shown;
        };
        everywhere(m_oRobot, name, open, {.except = {a<ProlusionWorld>(), a<ProlusionBattle>()}});
    };
    look(
        "story-answer", [] { return ProlusionTalk::createPlayers(); }, 5);
    look(
        "story-hope", [] { return ProlusionTalk::createAdvisers(); }, 9);
    look(
        "story-world", [] { return ProlusionWorld::create({}); }, 1.9f);
    look(
        "story-battle", [] { return ProlusionBattle::create({}); }, 2.5f);
    look(
        "story-retreat", [] { return WayHome::create({}); }, 2.5f);
}

TEST_F(PrologueTest, TheAttackOnTheTowerIsSeenAndLost) {
    // Finds the orders by their translated texts, because everywhere may call it in another
    // language than English.
    const auto fight = [this] {
        Node* shown = openScreen(ProlusionBattle::create({}));
        for (int order = 0; order < 2; ++order) {
            EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(kTellingRing); }, 9));
            m_oRobot.tap(kTellingRing);
        }
        m_oRobot.await(TranslateUI(Text::ShieldsUp), 9);
        // He hesitates for six seconds, and the order must still be there to be tapped.
        m_oRobot.wait(6);
        m_oRobot.tap(TranslateUI(Text::ShieldsUp));
        m_oRobot.await(TranslateUI(Text::SpearsOut), 16);
        m_oRobot.tap(TranslateUI(Text::SpearsOut));
        EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(kFallenRider); }, 9)) << "he sees them fall";
        // Checked while the riders are falling: the words about the rescue belong to the end,
        // which the defeat below waits for.
        EXPECT_FALSE(m_oRobot.sees(TranslateUI(Text::MenAreSafe)));
        return shown;
    };
    everywhere(m_oRobot, "story-fight", fight, {.except = {a<ProlusionBattle>()}});
    const auto lose = [&] {
        // The defeat is the same fight watched further, so both pictures come from one course of
        // events.
        Node* shown = fight();
        EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(TranslateUI(Text::MenAreSafe)); }, 12));
        m_oRobot.see(TranslateUI(Text::TowerIsLost));
        return shown;
    };
    everywhere(m_oRobot, "story-defeat", lose, {.except = {a<ProlusionWorld>()}});
}

TEST_F(PrologueTest, ThePlayerGivesAnOrderAgainstEachWhoComesInTheSiege) {
    everywhere(m_oRobot, "story-order", [this] {
        Node* siege = openScreen("SiegeLayer", Siege{});
        m_oRobot.wait(1.2f);
        return siege;
    });
    struct Case {
        const char* first;
        const char* heard;
        const char* men;
        const char* second;
        const char* heardThen;
        const char* menThen;
        bool areSaved;
    };
    Node* siege = nullptr;
    // The first player gives both orders the wrong way round: his men shrink to 14 and then to 11,
    // and the siege isn't reported as stopped. The second is right twice and keeps 31. The
    // expected button of the second order differs with each row too.
    for (const Case& c :
         {Case{"Spears out!", "Better: Shields up!", "14", "Shields up!", "Better: Spears out!", "11", false},
          {"Shields up!", "Shields stop arrows!", "31", "Spears out!", "Spears stop riders!", "31", true}}) {
        // Closed before the next one opens, or the texts of two sieges would be on the screen
        // together.
        if (siege != nullptr) closeScreen(siege);
        bool areSaved = false;
        // The callback sets the flag of this round, which starts as false, so a siege that is lost
        // has to leave it alone.
        siege = openScreen("SiegeLayer", Siege{.stopped = {stage().getRootLayer(), [&] { areSaved = true; }}});
        m_oRobot.wait(1);
        m_oRobot.tap(c.first);
        m_oRobot.await(c.heard, 3);
        EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees("Lord Varn's riders!"); }, 12)) << "who comes then";
        m_oRobot.await(c.second, 4);
        m_oRobot.see(c.men);
        m_oRobot.tap(c.second);
        m_oRobot.await(c.heardThen, 3);
        // Gives the losses time to show before the men are counted.
        m_oRobot.wait(2.2f);
        m_oRobot.see(c.menThen);
        EXPECT_EQ(areSaved, c.areSaved);
    }
    // Goes on with the siege from the last round, which was left open for this.
    EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(picture("siege/crack.png")); }, 7)) << "the tower breaks";
    m_oRobot.see("Catapults break the Dawn Tower!");
    m_oRobot.wait(1.3f);
    m_oRobot.tap(middleOf(*stage().getRootLayer()));
    m_oRobot.wait(0.1f);
    EXPECT_FALSE(m_oRobot.sees(picture("siege/foot.png"))) << "nobody has to watch it to its end";
}
