/*
 * Drives a robot through the demo player's game to check when a letter from Lord Varn opens, what
 * holds it back, what ends it and what stays behind. Most tests call showVarnsLetter with a
 * mission id, let time pass so that a waiting letter can open, then ask the robot what it sees and
 * isAnnounced whether anything is left. Others store mails or forget a read threat and then call
 * reachMap, which puts a fresh guide layer on the stage. Protection, levels and marches are
 * written straight into the data model before the step that depends on them.
 */
#include "guide/VarnsLetter.h"

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/io/UserDefaults.h"
#include "guide/GuideScreens.h"
#include "guide/GuideSteps.h"
#include "guide/NoviceMissionMainLayer.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/social/MailStore.h"
#include "model/world/ActionStart.h"
#include "model/world/Marching.h"
#include "net/Notices.h"
#include "robot/NodeText.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/Screens.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/LevelUpLayer.h"
#include "uikit/moments/Moment.h"
#include "uikit/moments/RidersScene.h"
#include "uikit/panels/Frames.h"

namespace {

class VarnsLetterTest : public DemoPlayer {
protected:
    // The guide's screens are registered first, as reachMap makes its layer by name. The mission
    // id is static and would carry over from one test to the next, so each test sets it to the
    // largest int.
    void SetUp() override {
        DemoPlayer::SetUp();
        registerGuideScreens();
        NoviceMissionMainLayer::sm_iNoviceGuideMissionID = INT_MAX;
    }
    /// He comes to a map, or to the next one.
    void reachMap() {
        // The old layer goes before the new one comes, so that only one guide layer bears the tag
        // and the next call finds the right one to remove.
        stage().getRootLayer()->removeByTag(iTAG_GUIDE_LAYER);
        stage().getRootLayer()->add(makeScreen("NoviceMissionMainLayer"),
                                    {.z = iZ_GUIDE_LAYER, .tag = iTAG_GUIDE_LAYER});
        m_oRobot.wait(1.5f);
    }
    static void forgetThreat() { userDefaults().remove(formatStr(kVarnsThreatRead, getMyRoleId())); }
};

}  // namespace

TEST_F(VarnsLetterTest, ALetterWaitsForATap) {
    showVarnsLetter(kWinFirstBattle);
    EXPECT_FALSE(isAnnounced()) << "nothing has happened yet";
    showVarnsLetter(kWinFirstBattle + 1);
    m_oRobot.idle(30);
    m_oRobot.tap("Nice little castle. I'll take it.");
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(isAnnounced());
}

// In both rounds the letter is ordered while its mission is still open and has to wait its turn.
// The second round finishes the mission meanwhile: the letter comes all the same, but without its
// advice. So the advice has to be weighed when the letter opens, not when it is ordered.
TEST_F(VarnsLetterTest, NobodyIsAdvisedToDoWhatHeDidBeforeItCame) {
    for (const bool isFinished : {false, true}) {
        // An empty node plays an announcement of the rank Letter. It holds the turn as long as it
        // hangs in the popup, and taking it out lets the letter follow.
        const Ref<Node> first = Node::create();
        announceOnMap(Rank::Letter, [first](Node& popup) -> Node* { return popup.add(first); });
        Mission::setMissionPrimary({.id = kRaiseFirstStar});
        showVarnsLetter(kRaiseFirstStar, Text::FirstStar);
        Mission::setMissionPrimary({.id = kRaiseFirstStar, .isFinished = isFinished});
        first->removeFromParent();
        m_oRobot.wait(2.5f);
        EXPECT_EQ(m_oRobot.sees(TranslateUI(Text::FirstStar)), !isFinished);
        m_oRobot.tap("Nice little castle. I'll take it.");
        m_oRobot.wait(2.5f);
    }
}

// A tap starts the quiet time anew. Two seconds after it was ordered the letter is still away,
// because the last tap is only one second old, and it has to come within the next two.
TEST_F(VarnsLetterTest, ItComesInAStillMoment) {
    m_oRobot.tap(middleOf(*stage().getRootLayer()));
    showVarnsLetter(kWinFirstBattle + 1);
    m_oRobot.wait(1);
    m_oRobot.tap(middleOf(*stage().getRootLayer()));
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees("Nice little castle. I'll take it.")) << "it would take the next tap";
    m_oRobot.await("Nice little castle. I'll take it.", 2);
}

TEST_F(VarnsLetterTest, ItCoversNoFightAndNoMarchToOne) {
    const Ref<Marching> march = Marching::create();
    // The march arrives after 5 seconds and the robot waits 8, so the letter stays away even when
    // the arrival time has passed.
    march->setMillisEnd(getMillisServer() + 5000);
    DataModel::sharedInstance()->getMarchingArray().push_back(march);
    showVarnsLetter(kWinFirstBattle + 1);
    m_oRobot.wait(8);
    EXPECT_FALSE(m_oRobot.sees("Nice little castle. I'll take it."));
    EXPECT_FALSE(isAnnounced()) << "the guide doesn't wait for it";
    // On its way home the march no longer holds the letter, which leaves the attack below as the
    // only reason to wait.
    march->setIsGoingHome(true);
    const Ref<ActionStart> attack = ActionStart::create();
    attack->setMillisEnd(getMillisServer() + 5000);
    DataModel::sharedInstance()->getActionStartArray().push_back(attack);
    m_oRobot.wait(8);
    EXPECT_FALSE(m_oRobot.sees("Nice little castle. I'll take it.")) << "one foe at a time";
    DataModel::sharedInstance()->getActionStartArray().clear();
    m_oRobot.await("Nice little castle. I'll take it.", 2);
}

TEST_F(VarnsLetterTest, ItLiesInTheMailboxAndCallsNobody) {
    showVarnsLetter(kWinFirstBattle + 1);
    m_oRobot.wait(1);
    const std::vector<Ref<Email>> mails = getPersonalEmailArr();
    const auto isHis = [](const Ref<Email>& mail) { return mail->getRoleName() == "Lord Varn"; };
    const auto his = std::ranges::find_if(mails, isHis);
    ASSERT_NE(his, mails.end());
    EXPECT_EQ((*his)->getEmailContent(), "Nice little castle. I'll take it.");
    EXPECT_FALSE((*his)->isUnread());
    EXPECT_TRUE(isVarnsLetterKept(kWinFirstBattle + 1)) << "he writes it once";
    EXPECT_FALSE(isVarnsLetterKept(kWinNextBattle + 1));
}

TEST_F(VarnsLetterTest, AFingerKeepsIt) {
    showVarnsLetter(kWinFirstBattle + 1);
    m_oRobot.wait(3);
    const Point place = middleOf(*stage().getRootLayer());
    m_oRobot.down(place);
    m_oRobot.wait(20);
    EXPECT_TRUE(m_oRobot.sees("Nice little castle. I'll take it."));
    m_oRobot.up();
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(isAnnounced());
}

TEST_F(VarnsLetterTest, WhoOnlyWatchesSeesHimComeAsWell) {
    getMyCity()->setNewbieProtectTime(getMillisServer() + 7'200'000);
    showVarnsLetter(kJoinAlliance + 1);
    // No tap turns the page here, so the letter has to give way to the next page by itself within
    // 63 seconds.
    m_oRobot.idle(63);
    EXPECT_TRUE(m_oRobot.sees("Varn is coming!"));
}

TEST_F(VarnsLetterTest, HeThreatensOnlyWhoIsProtected) {
    getMyCity()->setNewbieProtectTime(getMillisServer() - 1000);
    showVarnsLetter(kJoinAlliance + 1);
    EXPECT_FALSE(isAnnounced());
    getMyCity()->setNewbieProtectTime(getMillisServer() + 7'200'000);
    showVarnsLetter(kJoinAlliance + 1);
    m_oRobot.wait(1.5f);
    m_oRobot.tap("Tap to go on");
    m_oRobot.wait(2.2f);
    // About 4 of the 7,200 seconds are gone by now (1.5 and 2.2 waited), which leaves 1 h 59 min
    // 56 s. The seconds are dropped, not rounded up to 2 h.
    EXPECT_TRUE(m_oRobot.sees(containing("He is here in 1 h 59 min")));
    EXPECT_TRUE(m_oRobot.sees("Varn is coming!"));
}

TEST_F(VarnsLetterTest, NobodyKnocksOnceTheProtectionEndedWhileHeRead) {
    getMyCity()->setNewbieProtectTime(getMillisServer() + 7'200'000);
    showVarnsLetter(kJoinAlliance + 1);
    m_oRobot.wait(1.5f);
    // The protection ends between the letter and the page behind it. That page must look at the
    // time again when he taps, instead of relying on the check that let the letter in.
    getMyCity()->setNewbieProtectTime(getMillisServer() - 1000);
    m_oRobot.tap("Tap to go on");
    m_oRobot.wait(2.2f);
    EXPECT_FALSE(m_oRobot.sees("Varn is coming!"));
    EXPECT_FALSE(isAnnounced()) << "the guide goes on";
}

TEST_F(VarnsLetterTest, LooksRightEverywhere) {
    getMyCity()->setNewbieProtectTime(getMillisServer() + 200'000'000);
    // He writes to him by name, and the adviser answers young lords.
    getMyRole()->setName("WWWWWWWWWWWW");
    const int grown = getMyRole()->getLevel();
    getMyRole()->setLevel(kLastGuidedLevel);
    for (const int mission :
         {kWinFirstBattle, kWinNextBattle, kStopRiders, kWinThirdBattle, kWinWithRiders, kJoinAlliance, kChooseName}) {
        // The letter's own mission is made the current one and left unfinished, since a finished
        // one would cost the letter its advice.
        Mission::setMissionPrimary({.id = mission + 1});
        everywhere(m_oRobot, "letter" + std::to_string(mission), [&] {
            showVarnsLetter(mission + 1, getExplanation(mission + 1));
            m_oRobot.wait(2.5f);
            return &m_oRobot.see(
                {"the letter", [](const Node& node) { return classOf(node).ends_with("LetterLayer"); }});
        });
    }
    getMyRole()->setLevel(grown);
    everywhere(m_oRobot, "tomorrow", [&] {
        showVarnsLetter(kJoinAlliance + 1);
        m_oRobot.wait(1.5f);
        m_oRobot.tap(TranslateUI(Text::TapToGoOn));
        m_oRobot.wait(2.2f);
        return &m_oRobot.see({"what comes", [](const Node& node) { return classOf(node).ends_with("TomorrowLayer"); }});
    });
    Mission::setMissionPrimary({.id = kFoundFirstTroop + 1});
    for (const int level : {3, 4, 5, 6, 33}) {
        CityHelper::getBuildingByType(iTYPE_TOWN_HALL)->setLevel(level - 1);
        everywhere(m_oRobot, formatStr("level%d", level), [&] {
            LevelUpLayer::show(level);
            m_oRobot.wait(0.8f);
            return &m_oRobot.see<LevelUpLayer>();
        });
    }
}

TEST_F(VarnsLetterTest, ANewLevelFillsTheWindowOnlyForWhatItBringsItself) {
    CityHelper::getBuildingByType(iTYPE_TOWN_HALL)->setLevel(3);
    LevelUpLayer::show(4);
    m_oRobot.wait(4);
    EXPECT_TRUE(m_oRobot.sees("Room for 4 heroes")) << "he may still read it";
    EXPECT_TRUE(m_oRobot.sees("Town Hall 4"));
    m_oRobot.tap(Point{10, 10});
    m_oRobot.wait(0.5f);
    LevelUpLayer::show(5);
    m_oRobot.wait(0.8f);
    EXPECT_NE(m_oRobot.find<LevelUpLayer>(), nullptr);
    EXPECT_FALSE(m_oRobot.sees(containing("Room for"))) << "he had enough";
    EXPECT_FALSE(m_oRobot.sees("Tap to go on"));
    m_oRobot.wait(1.5f);
    EXPECT_EQ(m_oRobot.find<LevelUpLayer>(), nullptr) << "it goes by itself";
}

TEST_F(VarnsLetterTest, WhoComesToHimLooksRightEverywhere) {
    constexpr int kVarnsRider = 200'127'130;
    for (const bool doRide : {true, false}) {
        everywhere(m_oRobot, doRide ? "riders-come" : "recruits-join", [&] {
            showMoment({.text = formatStr(TranslateUI(Text::HeroLeadsNow), "Kell", 4),
                        .scene = doRide ? "" : "guide/recruits_4031.png",
                        .place = doRide ? RidersScene::create(kVarnsRider, 160) : nullptr});
            m_oRobot.wait(doRide ? RidersScene::kSeconds : 0.6f);
            return &m_oRobot.see({"a moment", [](const Node& node) { return classOf(node).ends_with("MomentLayer"); }});
        });
    }
}

TEST_F(VarnsLetterTest, WhereHeHasFledFillsTheWindowOnce) {
    // The threat is marked as read, or reachMap could bring it too and the letter seen might be
    // the wrong one.
    userDefaults().setInteger(formatStr(kVarnsThreatRead, getMyRoleId()), 1);
    const std::string last = TranslateUI(Text::VarnWearsHat);
    const auto send = [](Text words, int64_t date) {
        const Ref<Email> mail = Email::create();
        mail->setRoleName(TranslateUI(Text::LordVarn));
        mail->setEmailContent(TranslateUI(words));
        mail->setDate(date);
        return mail;
    };
    const Ref<Layer> page = Layer::create();
    openScreen(page);
    uiAddPage(page.get(), {.title = "Farm"});
    reachMap();
    // The two mails are one second apart. Only the later one may fill the window, and the older
    // must not follow after the tap.
    storeMails({send(Text::VarnLeftSlippers, getMillisServer() - 1000), send(Text::VarnWearsHat, getMillisServer())});
    m_oRobot.wait(1.5f);
    EXPECT_FALSE(m_oRobot.sees(last)) << "he reads something else";
    // Much else happens meanwhile.
    for (int i = 0; i < 50; ++i) {
        // Fifty events in 2.5 seconds, while the letter waits behind the page, must not order it
        // again. A second copy would show after the tap, where nothing may be announced.
        post("event_refresh_icon_count");
        m_oRobot.wait(0.05f);
    }
    closeScreen(page.get());
    m_oRobot.wait(2);
    EXPECT_TRUE(m_oRobot.sees(last));
    m_oRobot.tap("Tap to go on");
    m_oRobot.wait(2);
    EXPECT_FALSE(isAnnounced()) << "where he was before is no news";
    reachMap();
    EXPECT_FALSE(isAnnounced());
}

TEST_F(VarnsLetterTest, HisRefugesLookRightEverywhere) {
    for (const Text words : {Text::VarnHasView, Text::VarnLeftSlippers, Text::VarnWearsHat, Text::VarnInBucket,
                             Text::VarnBehindGate, Text::VarnHasNowhere}) {
        everywhere(m_oRobot, formatStr("refuge%d", static_cast<int>(words)), [&] {
            const Ref<Email> mail = Email::create();
            mail->setRoleName(TranslateUI(Text::LordVarn));
            mail->setEmailContent(TranslateUI(words));
            mail->setDate(getMillisServer());
            storeMails({mail});
            reachMap();
            m_oRobot.wait(2.5f);
            return &m_oRobot.see(
                {"the letter", [](const Node& node) { return classOf(node).ends_with("LetterLayer"); }});
        });
    }
}

TEST_F(VarnsLetterTest, AGrownLordReadsOnceWhoThreatensHim) {
    const char* threat = "I have the Dawn Tower. Your city is next!";
    forgetThreat();
    const Ref<Layer> page = Layer::create();
    openScreen(page);
    uiAddPage(page.get(), {.title = "Farm"});
    reachMap();
    EXPECT_FALSE(m_oRobot.sees(threat)) << "he reads something else";
    closeScreen(page.get());
    m_oRobot.wait(1.5f);
    EXPECT_TRUE(m_oRobot.sees(threat));
    m_oRobot.tap("Tap to go on");
    m_oRobot.wait(0.5f);
    loseConnection();
    reachMap();
    EXPECT_FALSE(isAnnounced()) << "he has only lost the connection";
    logIn("demo");
    reachMap();
    EXPECT_FALSE(isAnnounced()) << "he has read it";
}

TEST_F(VarnsLetterTest, AThreatLooksRightEverywhere) {
    everywhere(m_oRobot, "threat", [&] {
        // The mark is cleared before each login, so the map behind it meets a lord who has not
        // read the threat.
        forgetThreat();
        logIn("demo");
        reachMap();
        m_oRobot.wait(2.5f);
        return &m_oRobot.see({"the letter", [](const Node& node) { return classOf(node).ends_with("LetterLayer"); }});
    });
}

TEST_F(VarnsLetterTest, WhoGrowsUpWhileHePlaysIsNotInterrupted) {
    // With the mark gone, only his growth during play can be the reason for the silence. The first
    // map meets him at the last guided level, the second one level higher, and neither brings the
    // threat.
    forgetThreat();
    getMyRole()->setLevel(kLastGuidedLevel);
    reachMap();
    getMyRole()->setLevel(kLastGuidedLevel + 1);
    reachMap();
    EXPECT_FALSE(isAnnounced());
}
