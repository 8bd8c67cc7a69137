/*
 * Plays a young lord on a demo stage and checks when the guide points, lets a thing glow, has his
 * adviser speak, presses a button for the player or keeps out of the way. A test sets the primary
 * mission, calls the guide and lets seconds pass, while a robot taps and looks at the screen. What
 * the guide finds depends on the names that nameThing gives to nodes, so naming, renaming and
 * removing nodes stands for opening and closing pages. Presses of the two buttons add letters to
 * one string, whether they come from the robot or from the guide.
 */
#include <gmock/gmock.h>

#include "base/NodeType.h"
#include "engine/visuals/DimSheet.h"
#include "guide/GuideSteps.h"
#include "localdb/Texts.h"
#include "login/SysNoticeBoardLayer.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/social/Email.h"
#include "model/troops/Training.h"
#include "model/troops/Troop.h"
#include "model/world/Marching.h"
#include "model/world/RebelFight.h"
#include "model/world/WildNode.h"
#include "protocol/VLProtocol.pb.h"
#include "session/results/BattleNews.h"
#include "session/results/TroopChanges.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/Guided.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/boxes/Toast.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// She has a word for it.
constexpr int kExplained = 17050;

/// The town has three buttons: one that the guide knows, one that leads back from elsewhere, and one of no interest.
class NoviceGuideTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        // At this level the guide still points unasked; one level more and he waits until he is
        // asked, as AGrownLordIsShownTheWayOnlyWhenHeAsks shows.
        becomeYoung(kLastPointedLevel);
        // All could be raised further.
        for (const Ref<Building>& building : getMyCity()->getBuildingArray())
            building->setLevel(std::min(building->getLevel(), kLastPointedLevel - 1));
        build();
    }
    // Stands apart from SetUp because a test that shows another root layer needs the buttons once
    // more. Both pointers then lead to the new buttons.
    void build() {
        m_pBanner = addButton("Banner", 0.3f);
        m_pOther = addButton("Other", 0.7f);
        nameThing(*m_pBanner, Thing::Banner);
    }
    MenuItem* addButton(const char* caption, float x) {
        Node* root = stage().getRootLayer();
        // Notes the first letter of the caption for each press, so "BO" means the banner and then
        // the other. Captions must therefore begin with different letters. The lambda keeps the
        // pointer and not the text, which suits string literals but not a temporary string.
        return uiAddButton(root, caption, x, 0.6f, {root, [this, caption] { m_oStrPressed += caption[0]; }});
    }
    // Sets the mission before the guide is called, so that he starts with it. With isFulfilled the
    // mission is finished already, and the guide turns to its reward.
    void begin(int mission, bool isFulfilled = false) {
        Mission::setMissionPrimary({.id = mission, .isFinished = isFulfilled});
        callGuide();
        m_oRobot.wait(0.3f);
    }
    /// She tells of a new mission.
    void explain(int mission) {
        begin(0);
        // Zero lets her speak. If the mission's own number stood here, she would keep silent about
        // it, as the second case of 17035 in SomeMissionsAreExplainedOnce shows.
        NoviceMissionMainLayer::sm_iNoviceGuideMissionID = 0;
        Mission::setMissionPrimary({.id = mission});
        post("event_open_novice_mission");
        m_oRobot.wait(0.3f);
        EXPECT_TRUE(m_oRobot.sees("Merisse"));
    }
    /// For a fight in ten seconds.
    static Ref<Marching> setOut() {
        const Ref<Marching> march = Marching::create();
        march->setActionType(ActionType::Rob);
        march->setMillisEnd(getMillisServer() + 10'000);
        march->setIsAlive(false);
        // Takes the place of whatever marches there were, so this one alone decides. The caller
        // holds the same march and can send it home later with setIsGoingHome.
        DataModel::sharedInstance()->getMarchingArray() = {march};
        return march;
    }
    /// What hears a tap on each of the buttons.
    std::string pressAll() {
        m_oStrPressed.clear();
        for (const MenuItem* button : {m_pBanner, m_pOther}) {
            m_oRobot.tap(middleOf(*button));
            m_oRobot.wait(0.2f);
        }
        return m_oStrPressed;
    }

    // Both belong to the root layer and are gone with it; build() sets them anew.
    MenuItem* m_pBanner = nullptr;
    MenuItem* m_pOther = nullptr;
    std::string m_oStrPressed;
};

}  // namespace

TEST_F(NoviceGuideTest, EachTouchIsAnsweredWhileHePointsSomewhere) {
    begin(kFindCastle, true);
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pBanner));
    // Relies on the adviser being the first child of the speech.
    const Node& adviser = *findOnStage(Thing::Speech)->getChildren().front();
    const float height = middleOf(adviser).y;
    m_oRobot.tap(Point{10, 500});
    m_oRobot.wait(0.1f);
    // The one unit on top keeps a rounding error from passing for a nod.
    EXPECT_GT(middleOf(adviser).y, height + 1) << "nothing is there: she nods towards what he shows";
    m_oRobot.wait(1);
    EXPECT_FLOAT_EQ(middleOf(adviser).y, height);
    EXPECT_EQ(pressAll(), "BO");
    // The guide isn't called again here: he has to notice by himself, within a tenth of a second,
    // that his target can't be pressed and later that it can.
    m_pBanner->setEnabled(false);
    m_oRobot.wait(0.1f);
    EXPECT_EQ(pressAll(), "O") << "nothing is left to point at";
    m_pBanner->setEnabled(true);
    m_oRobot.wait(0.1f);
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pBanner)) << "it looks again";

    // The box lies over everything, so the hand must leave the banner and the tap on "OK" must
    // reach the box. Once it is closed, both buttons work as before.
    BMMessageBox::show({.text = "No!"});
    m_oRobot.wait(0.1f);
    EXPECT_FALSE(isPointedAt(m_oRobot, *m_pBanner));
    m_oRobot.tap("OK");
    m_oRobot.wait(0.1f);
    EXPECT_FALSE(m_oRobot.sees("No!")) << "a box can be answered";
    EXPECT_EQ(pressAll(), "BO");
}

TEST_F(NoviceGuideTest, WhoComesNoFurtherIsSetFree) {
    begin(kFindCastle, true);
    // A claim that the server refuses again and again, for example.
    for (int i = 0; i < 10; ++i) m_oRobot.tap(*m_pBanner);
    // Short enough to fall into the time in which the hand stays away after the taps. The four
    // seconds further down outlast it.
    m_oRobot.wait(0.2f);
    EXPECT_FALSE(isPointedAt(m_oRobot, *m_pBanner)) << "an answer may be on its way";
    // It is pressed for him once more, in vain.
    m_oRobot.wait(4);
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pBanner)) << "the hand comes back";
    EXPECT_EQ(pressAll(), "BO");
}

TEST_F(NoviceGuideTest, WhatHeHasDoneOnceGlowsUntilHeHesitates) {
    const Sight hand = picture("SecondUIIcon/finger_point.png");
    // The banner loses its name in the same step, so that the other button is the one thing left
    // to point at.
    nameThing(*m_pOther, Thing::Upgrade);
    nameThing(*m_pBanner, Thing::None);
    begin(kRaiseHallForAlliance);
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pOther));
    m_oRobot.tap(*m_pOther);
    m_oRobot.wait(2);
    Mission::setMissionPrimary({.id = kRaiseHallAgain});
    // Without its name for a moment, the button is gone for the guide and then comes back like one
    // on a page newly opened. That makes him choose anew between glow and hand.
    nameThing(*m_pOther, Thing::None);
    m_oRobot.wait(0.2f);
    nameThing(*m_pOther, Thing::Upgrade);
    m_oRobot.wait(3);
    // This holds for a glow as well as for a hand, which is why the picture of the hand is looked
    // for separately.
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pOther));
    EXPECT_FALSE(m_oRobot.sees(hand)) << "he knows how it goes";
    // A tap on an empty spot starts the time of hesitation again. No hand shows 3 and 13 seconds
    // after it, but one does after 21.
    m_oRobot.tap(Point{10, 10});
    m_oRobot.wait(3);
    EXPECT_FALSE(m_oRobot.sees(hand)) << "he looks around";
    m_oRobot.wait(10);
    EXPECT_FALSE(m_oRobot.sees(hand)) << "he has something else to do";
    m_oRobot.wait(8);
    EXPECT_TRUE(m_oRobot.sees(hand));
    // The other button still bears its name, so both could be pointed at; the banner on a page
    // goes first.
    nameThing(*m_pBanner, Thing::BannerOnPage);
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pBanner)) << "which leads on, whatever else is there";
}

TEST_F(NoviceGuideTest, WhatIsRefusedAgainAndAgainHasTime) {
    nameThing(*m_pOther, Thing::ConfirmUpgrade);
    begin(kRaiseCamp);
    for (int i = 0; i < 3; ++i) {
        // After a tap in vain the hand takes its time to return, so each round waits until it is
        // there, at most twelve seconds, and not for a fixed time.
        EXPECT_TRUE(m_oRobot.until([this] { return isPointedAt(m_oRobot, *m_pOther); }, 12));
        m_oRobot.tap(*m_pOther);
        m_oRobot.wait(1);
    }
    // Eleven seconds after the third tap nothing is pointed at, the banner included; after
    // thirty-one the hand is back.
    m_oRobot.wait(10);
    EXPECT_FALSE(isPointedAt(m_oRobot, *m_pOther)) << "he may do something else meanwhile";
    EXPECT_FALSE(isPointedAt(m_oRobot, *m_pBanner));
    m_oRobot.wait(20);
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pOther));
}

TEST_F(NoviceGuideTest, WhatNeedsNoThoughtIsPressedForHimOnceOnThePageThatHeHasOpened) {
    begin(kRaiseHallForAlliance);
    nameThing(*m_pOther, Thing::Upgrade);
    m_oStrPressed.clear();
    // The button has its name but no page is open, and so even twenty seconds bring no press by
    // the guide.
    m_oRobot.wait(20);
    EXPECT_EQ(m_oStrPressed, "") << "no page opens by itself";
    nameThing(*m_pOther, Thing::None);
    m_oRobot.wait(0.2f);
    m_oRobot.tap(*m_pBanner);
    // A node named Back is what tells the guide that a page is open. It does so in the tests below
    // too, and removing it closes the page.
    const Ref<Node> back = stage().getRootLayer()->add(Node::create());
    nameThing(*back, Thing::Back);
    nameThing(*m_pOther, Thing::Upgrade);
    m_oRobot.wait(1);
    // The B is the robot's own tap on the banner, the O comes from the guide.
    EXPECT_EQ(m_oStrPressed, "BO");
    m_oRobot.wait(4);
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pOther)) << "it had no effect";
    // Still one O: a press without effect isn't repeated, and the player is shown the button
    // instead.
    EXPECT_EQ(m_oStrPressed, "BO");
}

TEST_F(NoviceGuideTest, WhoeverHasTrainedMenAgainstTheRidersIsLedToNoFurtherTraining) {
    const Ref<Training> training = Training::create();
    // Ten minutes are far more than the test takes, so the men are surely still in training while
    // the drum is tried.
    training->setMillisEnd(getMillisServer() + 600'000);
    auto& trainings = getMyCity()->getTrainingArray();
    trainings = {training};
    begin(kStopRiders);
    const Ref<Node> back = stage().getRootLayer()->add(Node::create());
    nameThing(*back, Thing::Back);
    // Opens the camp anew and returns what the guide has pressed by himself. The string is cleared
    // after the tap on the banner, so that its B doesn't count.
    const auto openCamp = [this] {
        nameThing(*m_pOther, Thing::None);
        m_oRobot.wait(0.2f);
        m_oRobot.tap(*m_pBanner);
        nameThing(*m_pOther, Thing::FirstArchers);
        m_oStrPressed.clear();
        m_oRobot.wait(2);
        return m_oStrPressed;
    };
    EXPECT_EQ(openCamp(), "O") << "a drum makes them hurry";
    EXPECT_TRUE(m_oRobot.sees("Drum them ready!"));
    // With no training left there is nothing to hurry. The guide now points at the archers but
    // leaves the press to the player.
    trainings.clear();
    EXPECT_EQ(openCamp(), "") << "they are ready";
    EXPECT_FALSE(m_oRobot.sees("Drum them ready!"));
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pOther)) << "there may be too few of them";
    args raid;
    // A battle at his own city is what the guide takes for the riders' attack. One empty entry for
    // a role is enough here.
    raid.mutable_battleend()->set_dstnodeid(getNodeIdOfMyCity());
    raid.mutable_battleend()->set_dstnodetype(static_cast<int>(NodeType::City));
    raid.mutable_battleend()->add_roleinfo();
    const Ref<Email> report = Email::create();
    report->setType(EmailType::Report);
    report->setArgs(raid);
    report->persist();
    tellOfBattle(report);
    // No wait comes before this: the report takes the hand away at once.
    EXPECT_FALSE(isPointedAt(m_oRobot, *m_pOther)) << "the riders are there";
}

TEST_F(NoviceGuideTest, WhereNoBannerIsHeIsLedHome) {
    nameThing(*m_pBanner, Thing::None);
    nameThing(*m_pOther, Thing::MyTown);
    // The tag makes the stage pass for the world map, where the way home is the thing to show.
    stage().getRootLayer()->setTag(iTAG_LAYER_WORLD_MAP);
    begin(kRaiseHallForHealers);
    m_oRobot.wait(3);
    // The tap starts the waiting again. Three seconds later nothing is pointed at yet, after six
    // the town is.
    m_oRobot.tap(Point{400, 500});
    m_oRobot.wait(3);
    EXPECT_FALSE(isPointedAt(m_oRobot, *m_pOther)) << "he looks around";
    m_oRobot.wait(3);
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pOther));
    EXPECT_TRUE(m_oRobot.sees("Merisse")) << "no hand comes without a word";
    m_oRobot.tap(Point{400, 900});
    m_oRobot.wait(0.1f);
    EXPECT_FALSE(m_oRobot.sees("Merisse")) << "he goes on looking";
}

TEST_F(NoviceGuideTest, AGrownLordIsShownTheWayOnlyWhenHeAsks) {
    nameThing(*m_pOther, Thing::Upgrade);
    // One level above the last at which the guide points by himself.
    getMyRole()->setLevel(kLastPointedLevel + 1);
    begin(kRaiseHallForAlliance);
    m_oRobot.wait(20);
    EXPECT_FALSE(isPointedAt(m_oRobot, *m_pBanner) || isPointedAt(m_oRobot, *m_pOther));
    // A tap on the banner counts as asking, and two seconds later the way is shown.
    m_oRobot.tap(*m_pBanner);
    m_oRobot.wait(2);
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pOther));
}

TEST_F(NoviceGuideTest, WhatSheSaysOfCampsAgreesWithTheirSigns) {
    Mission::setMissionPrimary({.id = kWinNextBattle});
    const Ref<WildNode> camp = WildNode::create();
    camp->setWildId(21);
    getMyCity()->getWildNodeArray() = {camp};
    // Looks the mission up afresh at each call, because its steps depend on the camp and the bag,
    // which change from case to case.
    const auto advises = [](Text line) {
        const auto& steps = findGuidedMission(kWinNextBattle)->steps;
        return std::ranges::count(steps, line, getLine) > 0;
    };
    Backpack& bag = *Backpack::sharedInstance();
    struct Case {
        const char* sign;
        int level;
        int banners;
        Text line;
    };
    // At level 68 the banner decides: with one in the bag she leaves it to him whether to dare,
    // without one she advises against it in favour of other camps or more strength. At level 71
    // even a banner doesn't change that. Camps at level 1 and 90 get neither line.
    for (const Case& c : {Case{"Easy win", 1, 1, Text::None},
                          {"Costly win", 56, 1, Text::GuideStrongOrEasy},
                          {"Close defeat", 68, 1, Text::GuideDareOrNot},
                          {"Close defeat", 68, 0, Text::GuideStrongOrEasy},
                          {"Close defeat, also with a banner", 71, 1, Text::GuideStrongOrEasy},
                          {"Sure defeat", 90, 1, Text::None}}) {
        SCOPED_TRACE(c.sign);
        camp->setLevel(c.level);
        // Takes the difference and not the new count: with three banners in the bag and one
        // wanted, it is given -2.
        bag.saveProperty(kBattleBanner, c.banners - bag.getPropertyCount(kBattleBanner));
        // Both lines are looked for in each case, so Text::None demands that neither is there, and
        // no case passes with both.
        for (const Text line : {Text::GuideDareOrNot, Text::GuideStrongOrEasy})
            EXPECT_EQ(advises(line), line == c.line) << TranslateUI(line);
    }
}

TEST_F(NoviceGuideTest, SomeMissionsAreExplainedOnce) {
    struct Case {
        int mission;
        /// An entry of the string pool.
        int text;
        bool isFulfilled = false;
        int level = kLastGuidedLevel;
    };
    // Whoever has come far knows what others learn by then.
    for (const Case& one : {Case{17035, 114},
                            {kRaiseHallForHealers, 0},
                            {17035, 0},
                            {kTrainFirstRiders, 0, false, 66},
                            {17211, 138, true, 66}}) {
        SCOPED_TRACE(one.mission);
        getMyRole()->setLevel(one.level);
        Mission::setMissionPrimary({.id = one.mission, .isFinished = one.isFulfilled});
        callGuide();
        // For the silent cases 17035 is noted as explained, for the others nothing is.
        NoviceMissionMainLayer::sm_iNoviceGuideMissionID = one.text == 0 ? 17035 : 0;
        post("event_open_novice_mission");
        const bool isExplained = m_oRobot.until([this] { return m_oRobot.sees("Merisse"); }, 0.5f);
        EXPECT_EQ(isExplained, one.text != 0);
        if (isExplained) {
            // Between these two events she steps back, and taps reach both buttons as if she
            // weren't there.
            post("event_del_click_event_listenter");
            EXPECT_EQ(pressAll(), "BO") << "she rests";
            post("event_add_click_event_listenter");
            // Long enough to show that words about a finished mission don't vanish by themselves.
            m_oRobot.wait(20);
            if (one.isFulfilled) {
                EXPECT_TRUE(m_oRobot.sees("Merisse")) << "she waits for him";
                EXPECT_EQ(pressAll(), "BO") << "he gets what he presses";
            }
            // She may have several things to say, and each tap takes her one further. Five rounds
            // are the limit, so that words which never end fail the test and don't hang it.
            for (int i = 0; i < 5 && m_oRobot.sees("Merisse"); ++i) {
                m_oRobot.tap(Point{400, 500});
                m_oRobot.wait(10);
            }
        }
        EXPECT_FALSE(m_oRobot.sees("Merisse"));
        EXPECT_EQ(pressAll(), "BO");
        // Removes the guide of this case, so that the next call starts with a new one.
        stage().getRootLayer()->removeByTag(iTAG_GUIDE_LAYER);
    }
}

TEST_F(NoviceGuideTest, HeWatchesHisMenOnTheirWayBeforeAHandPointsElsewhere) {
    const Sight hand = picture("SecondUIIcon/finger_point.png");
    const Ref<Marching> march = setOut();
    begin(kRaiseHallForHealers);
    m_oRobot.wait(8);
    EXPECT_FALSE(m_oRobot.sees(hand));
    // Changes the march that the model holds, without calling the guide: he has to see by himself
    // that the fight is over.
    march->setIsGoingHome(true);
    m_oRobot.wait(8);
    EXPECT_TRUE(m_oRobot.sees(hand));
}

TEST_F(NoviceGuideTest, WhoeverOpensAPageWhileHisMenSetOutIsLedThere) {
    begin(kRaiseHallForHealers);
    const Ref<Node> men = stage().getRootLayer()->add(Node::create());
    // The men stay on the stage to the end of the test. It is the page opened later that brings
    // the hand, not their leaving.
    nameThing(*men, Thing::SettingOut);
    m_oRobot.wait(8);
    EXPECT_FALSE(m_oRobot.sees(picture("SecondUIIcon/finger_point.png")));
    const Ref<Node> back = stage().getRootLayer()->add(Node::create());
    nameThing(*back, Thing::Back);
    m_oRobot.wait(8);
    EXPECT_TRUE(m_oRobot.sees(picture("SecondUIIcon/finger_point.png")));
}

TEST_F(NoviceGuideTest, WhoIsQuickerThanSheIsLedOnThePageThatHeHasOpened) {
    begin(0);
    NoviceMissionMainLayer::sm_iNoviceGuideMissionID = 0;
    Mission::setMissionPrimary({.id = kRaiseFirstSkill});
    // What he has just gained comes first.
    showToast("+30 soldiers");
    post("event_open_novice_mission");
    m_oRobot.wait(0.3f);
    // He taps while the toast still holds her words back.
    m_oRobot.tap(*m_pBanner);
    const Ref<Node> back = stage().getRootLayer()->add(Node::create());
    nameThing(*back, Thing::Back);
    nameThing(*m_pOther, Thing::FirstSkill);
    // Drops the B of his own tap, so that the O below can come from the guide alone.
    m_oStrPressed.clear();
    m_oRobot.wait(3);
    EXPECT_EQ(m_oStrPressed, "O") << "his skill opens";
}

TEST_F(NoviceGuideTest, SheTellsOfNothingElseBeforeHisFight) {
    begin(0);
    const Ref<Marching> march = setOut();
    NoviceMissionMainLayer::sm_iNoviceGuideMissionID = 0;
    Mission::setMissionPrimary({.id = kExplained});
    post("event_open_novice_mission");
    // Two seconds longer than the march takes. That its time has run out isn't enough; she waits
    // until the men turn home.
    m_oRobot.wait(12);
    EXPECT_FALSE(m_oRobot.sees("Merisse")) << "it isn't decided yet";
    march->setIsGoingHome(true);
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Merisse"));
}

TEST_F(NoviceGuideTest, NobodyPressesWhatLiesBehindHerWords) {
    explain(kExplained);
    const Node* words = findOnStage(Thing::Speech);
    ASSERT_NE(words, nullptr);
    // Puts the button under the middle of her words. The point goes from the speech to the stage
    // and from there into the button's parent, since the two nodes needn't share coordinates.
    m_pOther->setPosition(m_pOther->getParent()->toNode(words->toWorld(words->at(0.5f, 0.5f))));
    m_oStrPressed.clear();
    m_oRobot.tap(middleOf(*m_pOther));
    EXPECT_EQ(m_oStrPressed, "");
}

TEST_F(NoviceGuideTest, HerAdviceLeadsWhereItSays) {
    // More of his men lie in bed than can fight.
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) troop->getTeamArray().clear();
    // With the teams emptied above, these wounded outnumber those who can fight, which is what
    // makes her give this advice.
    addInjuredSoldierByTypeAndQuantity(120050, 20, 1);
    begin(kWinNextBattle);
    m_oRobot.wait(3);
    ASSERT_TRUE(m_oRobot.sees("them!")) << m_oRobot.describeScreen();
    m_oStrPressed.clear();
    // The words themselves can be tapped and press the banner for him.
    m_oRobot.tap("them!");
    EXPECT_EQ(m_oStrPressed, "B");
}

TEST_F(NoviceGuideTest, HerAdviceLeavesTheFootFreeAndEndsForGoodWithATapBesideIt) {
    for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) troop->getTeamArray().clear();
    addInjuredSoldierByTypeAndQuantity(120050, 20, 1);
    begin(kWinNextBattle);
    m_oRobot.wait(3);
    ASSERT_TRUE(m_oRobot.sees("them!")) << m_oRobot.describeScreen();
    // Half its own height above the foot of the stage: a button 80 high is put at 40. Taps there
    // must pass by her advice.
    m_pOther->setPosition(m_pOther->getParent()->toNode({stage().size().width / 2, m_pOther->getHeight() / 2}));
    m_oStrPressed.clear();
    m_oRobot.tap(middleOf(*m_pOther));
    EXPECT_EQ(m_oStrPressed, "O");
    m_oRobot.wait(30);
    EXPECT_FALSE(m_oRobot.sees("them!"));
    // Stands for arriving on another map, where the guide is called anew. He must remember that
    // the advice is done with and go back to pointing.
    callGuide();
    m_oRobot.wait(3);
    EXPECT_FALSE(m_oRobot.sees("them!")) << "nor does she begin again on another map";
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pBanner));
}

TEST_F(NoviceGuideTest, WhoDoesWhatSheExplainsHasUnderstood) {
    explain(kExplained);
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pBanner));
    // The first tap does what she asks for, so her words go and don't stand in the way of the
    // second.
    EXPECT_EQ(pressAll(), "BO");
    EXPECT_FALSE(m_oRobot.sees("Merisse"));
}

TEST_F(NoviceGuideTest, WhoeverComesBackFromElsewhereHearsOnceMoreWhatThereIsToDo) {
    explain(kExplained);
    // Comes right after her first words, too early for him to have read them, and so she repeats
    // them later. WhatHeHasReadIsNotSaidTwice waits three seconds before the same tap.
    m_oRobot.tap(*m_pOther);
    const Ref<Node> back = stage().getRootLayer()->add(Node::create());
    nameThing(*back, Thing::Back);
    m_oRobot.wait(10);
    EXPECT_FALSE(m_oRobot.sees("Merisse")) << "he looks at another page";
    back->removeFromParent();
    // One second after the page is closed she is still silent; after three she speaks again.
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees("Merisse")) << "he may have more to look at";
    m_oRobot.wait(2);
    EXPECT_TRUE(m_oRobot.sees("Merisse"));
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pBanner));
    EXPECT_TRUE(m_oRobot.sees(picture("SecondUIIcon/finger_point.png")));
}

TEST_F(NoviceGuideTest, WhatHeHasReadIsNotSaidTwice) {
    explain(kExplained);
    // Time enough to read. This wait alone makes the difference: later the hand returns without
    // the words.
    m_oRobot.wait(3);
    m_oRobot.tap(*m_pOther);
    const Ref<Node> back = stage().getRootLayer()->add(Node::create());
    nameThing(*back, Thing::Back);
    m_oRobot.wait(10);
    back->removeFromParent();
    m_oRobot.wait(3);
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pBanner));
    EXPECT_FALSE(m_oRobot.sees("Merisse"));
}

TEST_F(NoviceGuideTest, SheSpeaksBesideWhatAPageIsFor) {
    Node* root = stage().getRootLayer();
    // Must be there before she speaks, because she chooses her place by what stands on the page.
    // Its rank marks it as what the page is for.
    const MenuItem* main = uiAddButton(root, "Attack", 0.5f, 0.06f, {}, ButtonSize::LL, ButtonRank::Main);
    explain(kExplained);
    EXPECT_FALSE(overlap(getAreaInWindow(*findOnStage(Thing::Speech)), getAreaInWindow(*main)));
}

TEST_F(NoviceGuideTest, NewMissionsWaitUntilAPageIsRead) {
    begin(0);
    const Ref<Node> back = stage().getRootLayer()->add(Node::create());
    nameThing(*back, Thing::Back);
    NoviceMissionMainLayer::sm_iNoviceGuideMissionID = 0;
    Mission::setMissionPrimary({.id = 17035});
    // Comes while a page is open. The event must not be lost: she speaks within a second after the
    // page is closed.
    post("event_open_novice_mission");
    m_oRobot.wait(3);
    EXPECT_FALSE(m_oRobot.sees("Merisse"));
    back->removeFromParent();
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Merisse"));
}

TEST_F(NoviceGuideTest, HeWaitsUntilTheNewsAreRead) {
    begin(0);
    NoviceMissionMainLayer::sm_iNoviceGuideMissionID = 0;
    Mission::setMissionPrimary({.id = 17035});
    post("event_open_novice_mission");
    lord().state.mutable_getnoticeinfo()->set_title("The Harvest Days");
    // Opened without a wait after the event, and one step above the guide's layer, so that the
    // news lie over him.
    openScreen(SysNoticeBoardLayer::create(), {.in = stage().getRootLayer(), .z = iZ_GUIDE_LAYER + 1});
    m_oRobot.wait(20);
    EXPECT_TRUE(m_oRobot.sees("Confirm"));
    EXPECT_FALSE(m_oRobot.sees("Merisse"));
    tap("Confirm");
    EXPECT_TRUE(m_oRobot.sees("Merisse"));
}

TEST_F(NoviceGuideTest, VeteransNeverSeeHim) {
    begin(0);
    // The guide's layer exists even for mission 0, but it isn't visible and lets taps through.
    EXPECT_FALSE(m_oRobot.find<RookieGuide>()->isVisible());
    EXPECT_EQ(pressAll(), "BO");
    EXPECT_EQ(Mission::getMissionPrimary()->getId(), 1'000'000) << "and get no mission from him";
}

TEST_F(NoviceGuideTest, WhatOnlyHeCanJudgeOutlastsALostConnection) {
    lord().getRole().set_level(kLastPointedLevel);
    for (const int mission : {kFindCastle, kSeeFamousTown}) {
        SCOPED_TRACE(mission);
        auto& known = *lord().getLogin().mutable_maintaskinfo(0);
        known.set_taskid(mission);
        known.set_taskstatus(0);
        loseConnection();
        // After the first loss the server's word counts, which is 0, not yet fulfilled.
        EXPECT_EQ(Mission::getMissionPrimary()->getStatus(), MissionStatus::Open);
        // This is noted on the player's side, while the test leaves the server's record at 0. The
        // second loss must not bring that back.
        Mission::setMissionPrimary({.id = mission, .isFinished = true});
        loseConnection();
        EXPECT_EQ(Mission::getMissionPrimary()->getStatus(), MissionStatus::Finished);
    }
    // He stands in his town already.
    Mission::setMissionPrimary({.id = kFindCastle});
    // The call itself fulfils the mission; no tap is needed.
    callGuide();
    m_oRobot.wait(0.3f);
    EXPECT_EQ(Mission::getMissionPrimary()->getStatus(), MissionStatus::Finished);
}

TEST_F(NoviceGuideTest, WhoComesBackWithARaisedHallGoesOnWithHisReward) {
    begin(kRaiseHall, true);
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_pBanner));
}

TEST_F(NoviceGuideTest, WhatTheAdviserExplainsIsNotVeiled) {
    begin(kRaiseHall, true);
    EXPECT_TRUE(m_oRobot.sees(a<DimSheet>()));
    // The sheet that dims the rest of the stage while the hand points has to go, or it would lie
    // over the help.
    HelpLayer::show(stage().getRootLayer(), "Read this!");
    m_oRobot.wait(3);
    EXPECT_TRUE(m_oRobot.sees("Read this!"));
    EXPECT_FALSE(m_oRobot.sees(a<DimSheet>()));
}

TEST_F(NoviceGuideTest, EachTextIsThere) {
    for (int mission = kFindCastle; mission < 17300; ++mission) {
        const auto isThere = [](Text text) {
            const auto [file, line] = std::div(static_cast<int>(text), in(TextFile{1}, 0));
            return text == Text::None || TextConfig::hasText(static_cast<TextFile>(file), line);
        };
        EXPECT_TRUE(isThere(getExplanation(mission))) << mission;
        const GuidedMission* guided = findGuidedMission(mission);
        if (guided == nullptr) continue;
        // An index into the steps of the reward: with three steps it may be 0 to 2, and without
        // any it must be 0.
        EXPECT_LT(guided->resumes, std::max<size_t>(guided->reward.size(), 1)) << mission;
        for (const auto& steps : {guided->steps, guided->reward}) {
            for (const GuideStep& step : steps) EXPECT_TRUE(isThere(step.line)) << mission;
        }
    }
}

TEST_F(NoviceGuideTest, HeLooksRightEverywhere) {
    // Starts from a fresh root layer each time, which has none of the buttons, hence build(). The
    // return type is spelled out because a bare nullptr would give the lambda std::nullptr_t.
    const auto enter = [this](int mission, bool isFulfilled) -> Node* {
        showRoot("InnerCityLayer");
        m_oRobot.wait(0.1f);
        build();
        Mission::setMissionPrimary({.id = mission, .isFinished = isFulfilled});
        callGuide();
        NoviceMissionMainLayer::sm_iNoviceGuideMissionID = 0;
        post("event_open_novice_mission");
        m_oRobot.wait(5);
        return nullptr;
    };
    everywhere(m_oRobot, "guide-hand", [&] { return enter(kFindCastle, true); }, {.except = {"Other"}});
    everywhere(m_oRobot, "guide-speech", [&] { return enter(17035, false); });
}
