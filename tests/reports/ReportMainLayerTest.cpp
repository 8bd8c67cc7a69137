/*
 * Plays through the battle and scout reports in Maren's mailbox: what a page tells, how a victory,
 * defeat or conquest is staged before it, and where the buttons lead. The fixture puts mails from
 * a text file into the world before the player starts and erases them afterwards. A test picks a
 * mail by its title, often rewrites its message, opens it and lets a robot tap and look. The read
 * flag matters throughout: an unread victory is celebrated first, a read one goes straight to its
 * page. Scenes unfold over time, so the waits between steps are part of what is tested.
 */
#include "localdb/Texts.h"
#include "reports/ReportMainLayer.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/text/Label.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/social/MailStore.h"
#include "model/troops/Troop.h"
#include "model/world/Neighbours.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/WildHelper.h"
#include "model/world/WildNode.h"
#include "replay/BattleRepLayer.h"
#include "replay/ReplayScreens.h"
#include "reports/ReportScreens.h"
#include "reports/ReportTroopScrollLayer.h"
#include "robot/NodeText.h"
#include "sandbox/envelopes/EnvelopeFile.h"
#include "social/SocialScreens.h"
#include "soldiers/ItemInfoLayer.h"
#include "soldiers/SoldierScreens.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/Memories.h"
#include "tests/city/ScreenThere.h"
#include "uikit/boxes/Counters.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/maps/OddsBar.h"
#include "uikit/maps/Opponent.h"
#include "uikit/outcomes/HomecomingScene.h"
#include "uikit/outcomes/Victory.h"
#include "uikit/outcomes/WonderScene.h"
#include "uikit/people/LordParts.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/prizes/ResourceIcons.h"

namespace {

/// What Maren has lived through, by the titles of her mails.
constexpr const char* kScouting = "Scout report";
// Shares its place with kAttack, so only the words after the comma tell the two apart. getReport()
// compares beginnings, and a shorter title would match whichever of them comes first in the
// mailbox.
constexpr const char* kRobbery = "Osric's Hold (127,136), plunder report";
constexpr const char* kDefence = "Maren's Rest (121,136), plunder report";
constexpr int kGoldenOak = 2'110'109;
constexpr const char* kOccupation = "Village (127,140), battle report";
constexpr const char* kTomb = "Old Tomb (12,14), battle report";
constexpr const char* kAttack = "Osric's Hold (127,136), battle report";

// In the mailbox, where long titles are cut.
const Sight kAttackRow = containing("(127,136), battle");
const Sight kRobberyRow = containing("(127,136), plunder");

const Sight kVictory = "Victory!";
/// Texts may lie anywhere in it.
const Sight kLight = picture("victory/beam.png");
// Stands on a scout report where a battle report has "Victory!".
const Sight kSeen = picture("SecondUIIcon/icon_zhencha.png");

// Gives the tests a Maren who has scouted, plundered, been plundered and conquered, together with
// helpers to open these reports and search them. Each test may change the mails as it likes,
// because TearDown() erases them and SetUp() reads them from the file again.
class ReportMainLayerTest : public DemoPlayer {
protected:
    void SetUp() override {
        // The result is dereferenced at once, so the demo world has to contain a lord named Maren.
        Lord& maren = *m_oWorld.findLord([](const Lord& lord) { return lord.getRole().name() == "Maren"; });
        // The mails are added as missed ones before the base's SetUp() runs; the tests find them
        // in the mailbox afterwards.
        for (args& battle : fillEnvelopes(sourceFile("tests/reports/files/battles.txt"), m_oWorld.now())) {
            // Has to come before the move below, which takes the contents out of battle. The check
            // keeps scout reports as they are: mutable_battleend() would create an empty battle in
            // a message that has none.
            if (battle.has_battleend()) remember(m_oWorld, *battle.mutable_battleend());
            maren.missed.push_back(std::move(battle));
        }
        DemoPlayer::SetUp();
        registerReportScreens();
        registerSocialScreens();
        registerSoldierScreens();
        registerReplayScreens();
        m_oRobot.wait(0.5f);
    }
    /// The next test's Maren gets them anew.
    void TearDown() override {
        // Erased while the player is still set up, so before the base's TearDown().
        eraseMails(getReports());
        DemoPlayer::TearDown();
    }
    static std::vector<Ref<Email>> getReports() { return getBattleEmailArr(); }
    // Returns the first mail whose name begins with the title. It throws instead of returning an
    // empty Ref, so callers can use the result unchecked, and the mailbox test recognizes a
    // deleted report by the exception.
    static Ref<Email> getReport(const std::string& title) {
        for (const Ref<Email>& mail : getReports()) {
            if (mail->getEmailName().starts_with(title)) return mail;
        }
        throw std::runtime_error("there is no " + title);
    }
    /// As much grain as iron.
    static std::string getPlunder() {
        int64_t grain = 0;
        // A copy of its own, so the loops below don't depend on how long the mail's message lives.
        const battleEnd report = getReport(kRobbery)->getArgs().battleend();
        for (const auto& role : report.roleinfo()) {
            for (const auto& troop : role.troopinfo()) grain += troop.robgrain();
        }
        return std::to_string(grain);
    }
    // Opens a report as one that was read before, so its page is there at once, without a
    // celebration over it. Tests about the celebration call openScreen() themselves after
    // setRead(false).
    Node* open(const Ref<Email>& mail) {
        mail->setRead(true);
        Node* screen = openScreen("ReportMainLayer", mail);
        m_oRobot.wait(0.1f);
        return screen;
    }
    // Hides the base's tap(), hence the qualified call. The 0.4 seconds leave a screen time to
    // react before the next look.
    void tap(const Sight& sight) { DemoPlayer::tap(sight, 0.4f); }
    /// Scrolls through the list of troops until it is seen.
    bool tells(const Sight& sight) {
        // The list stays where the sight was found, so a test can tap it right after a successful
        // call.
        auto& list = m_oRobot.see<ReportTroopScrollLayer>();
        const float step = list.getHeight() / 3;
        list.scrollToTop();
        // Offsets rise from a negative value at the top to 0 at the bottom. With a height of 300
        // and a start at -250, the looks happen at -250, -150, -50 and 0: the last step would
        // reach 50 and is clamped. Steps of a third let neighbouring views overlap, so a row cut
        // off in one is whole in another. A list that starts at 0 or above is looked at once.
        for (float up = list.getOffset().y;; up += step) {
            list.setOffset({0, std::min(up, 0.0f)});
            m_oRobot.wait(0.1f);
            if (m_oRobot.sees(sight)) return true;
            if (up >= 0) return false;
        }
    }
    /// From what a battle came to on to its report.
    void goOn() {
        // A tap that comes too early only hurries the scene on, as
        // WhoeverIsInAHurrySeesAllThatWasWonAtOnce shows. After this wait the tap leaves it.
        m_oRobot.wait(2.2f);
        m_oRobot.tap(Point{384, 800});
        m_oRobot.wait(0.5f);
    }
};

}  // namespace

// Opens each report once and looks for the words that belong to its kind of battle. The texts come
// from the mails in the file, so whoever changes a number there has to change it here too; only
// the plunder is summed up from the mail.
TEST_F(ReportMainLayerTest, EachReportTellsItsStory) {
    struct Case {
        const char* title;
        std::vector<std::string> texts;
    };
    for (const Case& c : {
             Case{kScouting, {"Scouted!", "Goods seen", "500000", "420000", "Losses: 7%", "-2", "Black Company"}},
             {kRobbery, {getPlunder(), "Plunder", "-40", "Osric"}},
             {kDefence, {"Plunder", "Losses: 100%", "Losses: 0%", "-150"}},
             {kOccupation,
              {"Occupation", "Defenders", "Nobody is left to defend.",
               "You have gained 150 medals, you have occupied the place"}},
             {kTomb, {"Rewards:", "Attack", "Size: 500"}},
             {kAttack, {"Losses: 100%", "Attack", "-40"}},
         }) {
        Node* screen = open(getReport(c.title));
        // Compares pointers, not letters. That works because the first case's title is a copy of
        // kScouting itself.
        EXPECT_TRUE(m_oRobot.sees(c.title == kScouting ? kSeen : kVictory)) << c.title;
        for (const std::string& text : c.texts) {
            // Goes through tells() because a text may lie further down in the list; the message
            // names the title and the text, since many are checked in one loop.
            EXPECT_TRUE(tells(text)) << c.title << ": " << text << "\n" << m_oRobot.describeScreen();
        }
        closeScreen(screen);
    }
    const Ref<Email> tomb = getReport(kTomb);
    open(tomb);
    // The number is taken from the mail, so this holds for whatever prize the file gives.
    EXPECT_TRUE(m_oRobot.sees(formatStr("×%d", tomb->getArgs().battleend().propinfo(0).count())));
    // Rebels wear rags instead of a house's colours, also where they are told more of.
    const Sight rebel = picture("CardSoldier/s_200129020.pvr.ccz");
    ASSERT_TRUE(tells(rebel));
    tap(rebel);
    // Limited to the card, so that a picture in the report behind it can't satisfy the check.
    EXPECT_TRUE(m_oRobot.sees(Sight(picture("raise/soldier_200129020.png")).in(a<ItemInfoLayer>())));
}

// Men who were saved after a battle are subtracted from the losses its report shows: 169 lost, 5
// saved under the same battle id, 164 shown. The report is closed and opened again in between,
// because the second look has to be at a newly built page.
TEST_F(ReportMainLayerTest, WhoeverHasGotUpInABattleIsNotLostInItsReport) {
    const Ref<Email> report = getReport(kRobbery);
    Node* before = open(report);
    EXPECT_TRUE(m_oRobot.sees("-169"));
    closeScreen(before);
    savedInBattles()[report->getArgs().battleend().battleid()] = 5;
    open(report);
    EXPECT_TRUE(m_oRobot.sees("-164"));
}

// The verdict on a scout report has to follow the strongest troop that could still go. Sending the
// best one away must change who is reckoned with, without any change to the mail.
TEST_F(ReportMainLayerTest, ScoutsReckonWithWhoeverWouldGoOnTheNextPage) {
    const scoutEnd seen = getReport(kScouting)->getArgs().scoutend();
    const Ref<Troop> best = getStrongestTroop();
    // Judges the troop with the same OddsBar::judge() and the same scouted message, then expects
    // that word behind the number of guards. It opens a new page for each call, so nothing
    // reckoned for an earlier troop can linger.
    const auto expectVerdictOf = [&](const Ref<Troop>& troop) {
        Node* screen = open(getReport(kScouting));
        const Text verdict = OddsBar::judge(*troop, {seen, ActionType::Rob}).word;
        EXPECT_TRUE(m_oRobot.sees(containing("Guards: 300. " + TranslateUI(verdict)))) << m_oRobot.describeScreen();
        closeScreen(screen);
    };
    expectVerdictOf(best);
    best->setStatus(TroopStatus::Marching);
    const Ref<Troop> next = getStrongestTroop();
    // Stops the test if the marching troop is still chosen, since the second verdict would then
    // only repeat the first.
    ASSERT_NE(next, best);
    expectVerdictOf(next);
}

// Follows one report through the mailbox: read, saved, taken back among the others and deleted.
// The steps build on each other, so their order can't be changed.
TEST_F(ReportMainLayerTest, AReportIsReadSavedAndDeletedInTheMailbox) {
    openScreen("EmailMainLayer");
    tap("Reports");
    tap(kAttackRow);
    EXPECT_TRUE(getReport(kAttack)->getRead());
    // The mail was unread when it was tapped, so its celebration has to be passed before the
    // buttons of the page can be reached. Later taps on the same row need no such step, as it has
    // been read by then.
    goOn();
    tap("Save");
    EXPECT_TRUE(m_oRobot.sees("Report saved."));
    EXPECT_FALSE(m_oRobot.sees(kAttackRow)) << "it lies among the saved ones";
    tap("Saved");
    tap(kAttackRow);
    tap("Don't save");
    tap("Reports");
    // It is the last one now.
    m_oRobot.drag({300, 300}, {300, 620});
    tap(kAttackRow);
    tap("Delete");
    // getReport() throws when no title matches, which shows that the mail itself is gone and not
    // just its row.
    EXPECT_THROW(getReport(kAttack), std::runtime_error);
    EXPECT_FALSE(m_oRobot.sees(kAttackRow));
    tap(kRobberyRow);
    // The robbery hasn't been opened before, so it is celebrated first, too.
    goOn();
    tap("Back");
    EXPECT_TRUE(m_oRobot.sees(kRobberyRow));
}

// The order of the cases matters: three battles among ruins in a row are expected to give "wall",
// "catchers" and "wall" again, and two on a meadow "catchers" and then "fire". Moving a case
// changes what comes before the next one.
TEST_F(ReportMainLayerTest, EachPlaceIsCelebratedInItsOwnWayAndNeverTwiceInARow) {
    int64_t battle = 0;
    for (const auto& [land, how] : {std::pair{FieldLook::Ruins, "wall"},
                                    {FieldLook::Ruins, "catchers"},
                                    {FieldLook::Ruins, "wall"},
                                    {FieldLook::Rocks, "chest"},
                                    {FieldLook::Tombs, "fire"},
                                    {FieldLook::Woods, "freed"},
                                    {FieldLook::Meadow, "catchers"},
                                    {FieldLook::Meadow, "fire"}}) {
        // Each outcome gets a number of its own, from 1 to 8, so it counts as a new battle.
        Node* outcome = showOutcome({.battle = ++battle, .hero = 1100111, .land = land, .men = {30, 0, 0}});
        m_oRobot.wait(0.5f);
        // Matches by the beginning of the picture's name, such as "victory/wall_", so it doesn't
        // matter which picture of that group is shown.
        const Sight company(
            how, [how](const Node& node) { return pictureOf(node).starts_with(formatStr("victory/%s_", how)); });
        EXPECT_TRUE(m_oRobot.sees(company)) << battle;
        outcome->removeFromParent();
    }
}

// Villages must not repeat the scene of the village before them, even though another battle came
// in between. The ruins are there only to separate them.
TEST_F(ReportMainLayerTest, TwoVillagesInARowCelebrateInDifferentWays) {
    const TakenLand village{.picture = getBattlePlace(NodeType::Village, 2'116'124)};
    std::string before;
    // A battle elsewhere lies between them.
    for (const int64_t battle : {1, 3, 5, 7}) {
        for (const bool isVillage : {false, true}) {
            // Ruins get the numbers 1, 3, 5 and 7, villages 2, 4, 6 and 8. As all villages are
            // even, a choice by odd and even numbers would give them the same scene each time and
            // fail here.
            Node* outcome = showOutcome({.battle = battle + (isVillage ? 1 : 0),
                                         .hero = 1100111,
                                         .land = isVillage ? FieldLook::Meadow : FieldLook::Ruins,
                                         .soldiers = {getLooks("", 121130, Colours::Own)},
                                         .men = {30, 0, 0},
                                         .conquest = isVillage ? std::optional(village) : std::nullopt});
            m_oRobot.wait(0.5f);
            const Node& company = m_oRobot.see(
                {"a feast", [](const Node& node) { return pictureOf(node).find("_2111001") != std::string::npos; }});
            // std::exchange() returns the picture of the village before and stores this one for
            // the next turn. At the first village, before is still empty, so the comparison begins
            // to count with the second.
            if (isVillage) EXPECT_NE(pictureOf(company), std::exchange(before, pictureOf(company))) << battle;
            outcome->removeFromParent();
        }
    }
}

// Goes through the cases in which the rays may or may not appear: the first reading, a second one,
// a scout report, a mail set back to unread, and a page that is closed while they still shine.
TEST_F(ReportMainLayerTest, AVictoryIsCelebratedOnce) {
    const Sight celebration = picture("moment/rays.png");
    openScreen("EmailMainLayer");
    tap("Reports");
    tap(kAttackRow);
    EXPECT_TRUE(m_oRobot.sees(celebration));
    EXPECT_TRUE(m_oRobot.sees("Victory!"));
    goOn();
    EXPECT_FALSE(m_oRobot.sees(celebration));
    tap("Back");
    tap(kAttackRow);
    EXPECT_FALSE(m_oRobot.sees(celebration)) << "he has read it";
    tap("Back");
    // Not opened through open(), which would mark the mail as read and give another reason for the
    // missing rays.
    openScreen("ReportMainLayer", getReport(kScouting));
    m_oRobot.wait(0.4f);
    EXPECT_FALSE(m_oRobot.sees(celebration)) << "nobody has fought";
    tap("Back");

    const Ref<Email> unread = getReport(kAttack);
    unread->setRead(false);
    Node* report = openScreen("ReportMainLayer", unread);
    m_oRobot.wait(0.4f);
    EXPECT_TRUE(m_oRobot.sees(celebration));
    // Closed in the middle of the celebration, without goOn(), so the celebration has to go along
    // with its page.
    closeScreen(report);
    m_oRobot.wait(0.1f);
    EXPECT_FALSE(m_oRobot.sees(celebration)) << "it would cover the next report";
}

// Checks that what lies over an unread report takes all the taps, first with a robbery and then
// with a battle turned into a defeat.
TEST_F(ReportMainLayerTest, WhatABattleCameToIsToldBeforeItsReport) {
    const Ref<Email> robbery = getReport(kRobbery);
    robbery->setRead(false);
    openScreen("ReportMainLayer", robbery);
    // The button is already there beneath the scene. Its position is kept so that the taps below
    // land exactly where it would be hit if the scene let them through.
    const Point save = middleOf(m_oRobot.see("Save"));
    m_oRobot.tap(save);
    m_oRobot.wait(2);
    // The first tap only skipped the battle. The same number has to stand there twice because the
    // robbery brought as much iron as grain.
    EXPECT_EQ(m_oRobot.all("+" + getPlunder()).size(), 2) << "grain and iron; he was still skipping the battle";
    // Nobody hits what he can't see.
    m_oRobot.tap(save);
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees("+" + getPlunder())) << "whoever taps what he has won still looks at it";
    // Had one of the taps reached "Save", the mail would now be marked as collected.
    EXPECT_FALSE(robbery->getCollect());
    tap("Go on");
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(m_oRobot.sees("+" + getPlunder()));

    const Ref<Email> attack = getReport(kAttack);
    // Works on a copy and hands it back with setArgs() below. Turning each won attack into a plain
    // one and removing its heroes makes a defeat whose cause is the missing hero.
    args lost = attack->getArgs();
    for (auto& role : *lost.mutable_battleend()->mutable_roleinfo()) {
        for (auto& troop : *role.mutable_troopinfo()) {
            if (troop.battletype() != static_cast<int>(BattleType::AttackWon)) continue;
            troop.set_battletype(static_cast<int>(BattleType::Attack));
            troop.clear_heroinfo();
        }
    }
    attack->setArgs(lost);
    attack->setRead(false);
    openScreen("ReportMainLayer", attack);
    m_oRobot.wait(0.5f);
    m_oRobot.see("Heal the injured, train more soldiers, and come back!");
    // That decided it, and one button mends it.
    m_oRobot.see("No hero led them!");
    m_oRobot.see("Form troop");
    // Only the advice that fits the cause may be given: a troop without a hero needs to be formed
    // anew, and training one wouldn't help it.
    EXPECT_FALSE(m_oRobot.sees("Train your hero"));
    // With the half second above, the advice has stood for about 9.5 seconds and must still be
    // readable. It may go by itself only during the long idling that follows.
    m_oRobot.wait(9);
    m_oRobot.see("Heal the injured, train more soldiers, and come back!");
    m_oRobot.idle(55);
    EXPECT_FALSE(m_oRobot.sees("Heal the injured, train more soldiers, and come back!")) << "also without a tap";
}

// After 1.3 seconds the beaten lord has to be in view together with his words and the number of
// foes, while the report still waits behind the scene.
TEST_F(ReportMainLayerTest, WhoeverLosesHisCityIsSeenBeforeIt) {
    const Ref<Email> attack = getReport(kAttack);
    attack->setRead(false);
    openScreen("ReportMainLayer", attack);
    m_oRobot.wait(1.3f);
    for (const Sight& sight :
         {Sight("315 foes beaten"), Sight("I had just swept the yard!"), Sight(picture(getBeaten("Osric").c_str()))})
        EXPECT_TRUE(m_oRobot.sees(sight)) << m_oRobot.describeScreen();
}

// The same battle as before, but with its won attack turned into an occupation. The scene then
// tells of the castle and its daily tribute in place of the beaten foes.
TEST_F(ReportMainLayerTest, WhoeverTakesACastleReadsThatItIsHisAndWhatItPays) {
    constexpr int kHall = 5;
    const Ref<Email> attack = getReport(kAttack);
    args taken = attack->getArgs();
    battleEnd& battle = *taken.mutable_battleend();
    for (auto& role : *battle.mutable_roleinfo()) {
        for (auto& troop : *role.mutable_troopinfo()) {
            if (troop.battletype() == static_cast<int>(BattleType::AttackWon))
                troop.set_battletype(static_cast<int>(BattleType::OccupyWon));
        }
    }
    // The hall's level isn't written into the battle; it is remembered for the battle's target.
    // This has to happen before the screen opens, so that the tribute for level 5 can be shown.
    getMapInfo_NodeInfo castle;
    castle.set_nodeid(battle.dstnodeid());
    castle.set_halllevel(kHall);
    rememberPlace(castle);
    attack->setArgs(taken);
    attack->setRead(false);
    openScreen("ReportMainLayer", attack);
    m_oRobot.wait(2.5f);
    // battle still refers into taken, which was handed over without being moved from, so the name
    // can be read here.
    EXPECT_TRUE(m_oRobot.sees(battle.dstcityname() + " is yours!")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("+" + num2str(getTribute(kHall)) + " a day")) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees("315 foes beaten"));
}

// A first tap brings all the loot at once but doesn't close the scene; only a second one does. The
// look at 0.8 seconds makes sure that the loot wasn't there anyway.
TEST_F(ReportMainLayerTest, WhoeverIsInAHurrySeesAllThatWasWonAtOnce) {
    const Ref<Email> robbery = getReport(kRobbery);
    robbery->setRead(false);
    openScreen("ReportMainLayer", robbery);
    m_oRobot.wait(0.8f);
    EXPECT_FALSE(m_oRobot.sees("+" + getPlunder()));
    m_oRobot.tap(Point{384, 800});
    m_oRobot.wait(0.1f);
    EXPECT_EQ(m_oRobot.all("+" + getPlunder()).size(), 2);
    m_oRobot.wait(1.5f);
    EXPECT_TRUE(m_oRobot.sees("Go on")) << "he can read it in peace";
    m_oRobot.tap(Point{384, 800});
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(m_oRobot.sees("Go on"));
}

// The way home is shown after one victory only: when the mission is to win the first battle, and
// not again once it was seen. Loot counts as in flight until that scene is over.
TEST_F(ReportMainLayerTest, TheFirstVictoryIsCelebratedAtHome) {
    const Sight homecoming = a<HomecomingScene>();
    const Ref<Email> victory = getReport(kTomb);
    // Opens the victory as unread under the given mission, passes it with "Go on" and returns a
    // weak reference to its layer. If that is empty afterwards, the layer has closed at once; if
    // not, it is still there for the way home.
    const auto goOnFrom = [&](int mission) {
        victory->setRead(false);
        Mission::setMissionPrimary({.id = mission});
        const Weak<Node> aftermath(openScreen("AftermathLayer", victory));
        m_oRobot.wait(2.5f);
        tap("Go on");
        m_oRobot.wait(0.3f);
        return aftermath;
    };
    // Belongs to no screen here, so this Ref keeps it alive until the test ends.
    const Ref<Node> counter = Node::create();
    nameCounter(*counter, RsType::Coin, {});
    EXPECT_FALSE(goOnFrom(kWinNextBattle)) << "it has happened too often";
    // The layer has to outlive the tap this time, because the homecoming is playing. The next tap
    // ends that scene, closes the layer and leaves no coins in flight.
    const Weak<Node> aftermath = goOnFrom(kWinFirstBattle);
    EXPECT_GT(getInFlight(RsType::Coin), 0) << "his loot isn't counted before it has flown home";
    EXPECT_TRUE(m_oRobot.sees(homecoming)) << m_oRobot.describeScreen();
    EXPECT_TRUE(aftermath) << "it isn't over yet";
    m_oRobot.tap(Point{384, 800});
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(aftermath);
    EXPECT_EQ(getInFlight(RsType::Coin), 0);
    EXPECT_FALSE(m_oRobot.sees(homecoming));
    EXPECT_FALSE(goOnFrom(kWinFirstBattle)) << "he has seen it";
}

// A hasty second tap on "Go on" must not skip the homecoming that the first one has started.
TEST_F(ReportMainLayerTest, WhoeverTapsTwiceStillSeesTheWayHome) {
    const Ref<Email> victory = getReport(kTomb);
    victory->setRead(false);
    Mission::setMissionPrimary({.id = kWinFirstBattle});
    openScreen("AftermathLayer", victory);
    m_oRobot.wait(2.5f);
    // Kept as a point because the button may no longer be found at the second tap, while the
    // finger would still land in the same place.
    const Point button = middleOf(m_oRobot.see("Go on"));
    for (int taps = 0; taps < 2; ++taps) {
        m_oRobot.tap(button);
        m_oRobot.wait(0.1f);
    }
    m_oRobot.wait(0.7f);
    EXPECT_TRUE(m_oRobot.sees(a<HomecomingScene>())) << m_oRobot.describeScreen();
}

// Builds two raids on Maren's own city, one beaten back and one that succeeds. After the first,
// the report that was open below must be gone, so that the player comes out in the city.
TEST_F(ReportMainLayerTest, WhoHoldsHisOwnGateStandsThereAndIsInHisCityAfterIt) {
    Mission::setMissionPrimary({.id = kStopRiders});
    const Ref<Email> report = getReport(kDefence);
    args raid = report->getArgs();
    // Refers into raid for the whole test. The second half changes the same message and hands it
    // over again with setArgs().
    battleEnd& battle = *raid.mutable_battleend();
    // Walls and lords of the recorded battle are removed, so that only the two troops added below
    // take part.
    battle.clear_walldefendinfo();
    battle.clear_roleinfo();
    battle.set_dstnodeid(getNodeIdOfMyCity());
    battle.set_dstnodetype(static_cast<int>(NodeType::City));
    // Adds a lord with one troop of one team of 60 men, of whom the given number is lost. It
    // returns the lord so that the caller can add more, as the defender's role id below.
    const auto send = [&battle](const std::string& lord, BattleType type, int soldier, int lost) {
        auto& role = *battle.add_roleinfo();
        role.set_rolename(lord);
        auto& troop = *role.add_troopinfo();
        troop.set_battletype(static_cast<int>(type));
        auto& team = *troop.add_teaminfo();
        team.set_soldiertype(soldier);
        team.set_count(60);
        team.set_countex(lost);
        return &role;
    };
    // All 60 attackers fall, while the defenders lose 20 of 60. This lord is added first, so he is
    // number 0 when the raid is changed later.
    send("Lord Varn", BattleType::Attack, 120'130, 60);
    send(getMyRole()->getName(), BattleType::Inside, 122'150, 20)->set_roleid(getMyRoleId());
    report->setArgs(raid);
    report->setRead(false);
    Node* page = openScreen("ReportMainLayer", getReport(kAttack));
    // A weak reference doesn't keep the page alive, so it becomes empty as soon as the page is
    // closed.
    const Weak<Node> below(page);
    openScreen("AftermathLayer", report);
    m_oRobot.wait(3.5f);
    EXPECT_TRUE(m_oRobot.sees(picture(getLordPicture(*getMyRole())))) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees(picture("siege/home_town.png")));
    EXPECT_TRUE(m_oRobot.sees("+2000")) << "what his people thank him with";
    EXPECT_EQ(getInFlight(RsType::Grain), 0) << "he hasn't taken it yet";
    EXPECT_TRUE(m_oRobot.sees(containing("stand"))) << m_oRobot.describeScreen();
    tap("Go on");
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(below) << "he isn't back on the page where they found him";

    // Now the raiders win and take different amounts of grain and iron, so a mix-up of the two
    // would show in the sentence expected below.
    auto& raiders = *battle.mutable_roleinfo(0)->mutable_troopinfo(0);
    raiders.set_battletype(static_cast<int>(BattleType::AttackWon));
    raiders.set_robgrain(420);
    raiders.set_robiron(310);
    report->setArgs(raid);
    report->setRead(false);
    openScreen("AftermathLayer", report);
    m_oRobot.wait(3);
    EXPECT_TRUE(m_oRobot.sees("They took 420 grain and 310 iron.")) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("50 spearmen or 90 archers hold the gate.")) << "they come again";
}

// A taken village is itself what was won: its feature is shown, and no homecoming follows, even
// under the mission that would otherwise bring one. The second half swaps the two sides and
// expects the same village as a loss.
TEST_F(ReportMainLayerTest, AVillageThatWasTakenIsThePrize) {
    Mission::setMissionPrimary({.id = kWinFirstBattle});
    openScreen("AftermathLayer", getReport(kOccupation));
    m_oRobot.wait(2.5f);
    EXPECT_TRUE(m_oRobot.sees(WildHelper::getFeatureDesc(2'127'140))) << m_oRobot.describeScreen();
    EXPECT_TRUE(m_oRobot.sees("are well")) << m_oRobot.describeScreen();
    tap("Go on");
    m_oRobot.wait(0.3f);
    EXPECT_FALSE(m_oRobot.sees(a<HomecomingScene>()));

    const Ref<Email> report = getReport(kOccupation);
    args retaken = report->getArgs();
    for (auto& role : *retaken.mutable_battleend()->mutable_roleinfo()) {
        // Has to be read before the id is overwritten, since the name in the line after next
        // depends on it as well. Roles that weren't Maren's, even those without an id, become
        // Maren's.
        const bool wasOwn = role.roleid() == getMyRoleId();
        role.set_roleid(wasOwn ? 1004 : getMyRoleId());
        role.set_rolename(wasOwn ? "Osric" : "Maren");
    }
    report->setArgs(retaken);
    openScreen("AftermathLayer", report);
    m_oRobot.wait(2.5f);
    EXPECT_TRUE(m_oRobot.sees("Lost: " + WildHelper::getFeatureDesc(2'127'140))) << m_oRobot.describeScreen();
}

// A conquered farm yields something only if it is really held. Both turns show the victory, but
// only the second, where the farm is occupied, may promise "+42".
TEST_F(ReportMainLayerTest, AFarmWorksOnlyForWhoHadRoomForIt) {
    const auto& lands = getMyCity()->getWildNodeArray();
    const auto farm = std::ranges::find(lands, 11, [](const Ref<WildNode>& wild) { return wild->getWildId(); });
    ASSERT_NE(farm, lands.end());
    const Ref<Email> mail = getReport(kTomb);
    args told = mail->getArgs();
    told.mutable_battleend()->set_dstnodeid((*farm)->getNodeId());
    // The last three digits are the level, as the test about the camp's choice writes them, so
    // 11'004 is kind 11, like the farm found above, at level 4.
    told.mutable_battleend()->set_basewildid(11'004);
    mail->setArgs(told);
    for (const bool isHeld : {false, true}) {
        (*farm)->setIsOccupied(isHeld);
        // Needed in each turn, because opening the report marks it as read and the next turn would
        // start without the scene.
        mail->setRead(false);
        Node* report = openScreen("ReportMainLayer", mail);
        m_oRobot.wait(3);
        EXPECT_TRUE(m_oRobot.sees("Victory!")) << m_oRobot.describeScreen();
        EXPECT_EQ(m_oRobot.sees(containing("+42")), isHeld) << m_oRobot.describeScreen();
        closeScreen(report);
        m_oRobot.wait(0.1f);
    }
}

// A wonder taken shows the same scene whether it is opened directly or lies over the unread
// report. Its name, its gain and the closing words have to be there both times.
TEST_F(ReportMainLayerTest, AWonderThatWasTakenIsAsGreatAScene) {
    const Ref<Email> report = getReport(kOccupation);
    args won = report->getArgs();
    battleEnd& battle = *won.mutable_battleend();
    battle.set_dstnodeid(kGoldenOak);
    battle.set_dstnodetype(static_cast<int>(NodeType::MiddleWonder));
    battle.set_dstcityname("The Golden Oak");
    for (auto& role : *battle.mutable_roleinfo()) {
        // Gives a name to those in the battle who have no role id, so that the wonder has somebody
        // it was taken from.
        if (!role.has_roleid()) role.set_rolename("Osric");
    }
    report->setArgs(won);
    for (const bool isAtOnce : {true, false}) {
        report->setRead(false);
        isAtOnce ? openScreen("AftermathLayer", report) : openScreen("ReportMainLayer", report);
        m_oRobot.wait(3.5f);
        for (const char* text : {"The Golden Oak", "are well", "Horned Helm", "+500", "Enjoy the view while it lasts!"})
            EXPECT_TRUE(m_oRobot.sees(text)) << text << "\n" << m_oRobot.describeScreen();
        tap("Go on");
        m_oRobot.wait(0.5f);
        EXPECT_FALSE(m_oRobot.sees(a<WonderScene>()));
    }
}

// The first tap brings up all that was won, the second ends the scene. A tenth of a second after
// that the battlefield must already be growing transparent, and 0.3 seconds later the loot must be
// gone.
TEST_F(ReportMainLayerTest, WhoTapsTwiceSeesTheFieldFadeAsWell) {
    const Node* outcome = showOutcome({.men = {27, 2, 1}, .areWelcomed = true});
    m_oRobot.wait(1);
    // Found before the taps and looked at again while it fades, so the picture has to live on
    // until then.
    const Node& field = m_oRobot.see(picture("victory/won_0.png"));
    m_oRobot.tap(middleOf(*outcome));
    m_oRobot.wait(0.7f);
    m_oRobot.tap(middleOf(*outcome));
    m_oRobot.wait(0.1f);
    EXPECT_LT(field.getParent()->getOpacity(), 255);
    m_oRobot.wait(0.3f);
    EXPECT_FALSE(isLootShown());
}

// No soldiers and no hero are named in this outcome, only losses and the men saved. The loot still
// has to appear within a second.
TEST_F(ReportMainLayerTest, WhoeverHasSentOnlyCatapultsSeesHisVictory) {
    showOutcome({.men = {27, 2, 1}, .saved = {2}});
    m_oRobot.wait(1);
    EXPECT_TRUE(isLootShown());
}

// Scouting is left out here on purpose; the next test checks that its report offers no replay.
// "Back" has to lead from the replay to the report it was opened from.
TEST_F(ReportMainLayerTest, OnlyBattlesAreReplayed) {
    for (const char* title : {kRobbery, kDefence, kOccupation, kTomb, kAttack}) {
        Node* screen = open(getReport(title));
        tap("Replay");
        EXPECT_TRUE(m_oRobot.sees(a<BattleRepLayer>())) << title;
        tap("Back");
        EXPECT_TRUE(m_oRobot.sees("Replay")) << title;
        closeScreen(screen);
    }
}

// Both orders on a scout report must lead to the choice of a troop, even if the scouted lord has
// become an ally since the page was opened.
TEST_F(ReportMainLayerTest, FromWhatScoutsSawTroopsSetOut) {
    for (const char* order : {"Rob", "Attack"}) {
        const ScreenThere troops("SelectTroopLayer");
        const Ref<Email> report = getReport(kScouting);
        Node* screen = open(report);
        EXPECT_FALSE(m_oRobot.sees("Replay"));
        // Both lords become allies while it is read.
        const std::string own = getMyRole()->getAllianceName();
        getMyRole()->setAllianceName(report->getArgs().scoutend().troopinfo(0).rolealiace());
        // The scouted lord must have an alliance, or taking its name would make nobody an ally and
        // the taps would prove nothing.
        EXPECT_NE(getMyRole()->getAllianceName(), "");
        tap(order);
        EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>())) << order;
        getMyRole()->setAllianceName(own);
        closeScreen(screen);
    }
}

// Where there are goods to rob, the page foretells the loot; once they are removed from the
// message, it tells how many men would return.
TEST_F(ReportMainLayerTest, ScoutsForetellWhatARobberyWouldBringAndElseHowManyComeHome) {
    open(getReport(kScouting));
    EXPECT_TRUE(m_oRobot.sees(containing("Loot"))) << m_oRobot.describeScreen();
    args report = getReport(kScouting)->getArgs();
    report.mutable_scoutend()->clear_resourceinfo();
    // A new mail, so the report in the mailbox keeps its goods.
    const Ref<Email> poor = Email::create();
    poor->setArgs(report);
    open(poor);
    EXPECT_TRUE(m_oRobot.sees(containing("come home"))) << m_oRobot.describeScreen();
}

// Maren's team has 100 men, so the limit is 1000: exactly ten times as many are still counted,
// 1001 are hidden. The third case has 5000 without a lord behind them, and those are always shown.
TEST_F(ReportMainLayerTest, StrangersTenTimesAsStrongCannotBeCounted) {
    struct Case {
        const char* name;
        int strangers;
        bool isHidden;
    };
    for (const Case& c : {Case{"Osric", 1001, true}, {"Osric", 1000, false}, {"", 5000, false}}) {
        const Ref<Email> mail = getReport(kAttack);
        args report = mail->getArgs();
        auto& mine = *report.mutable_battleend()->mutable_roleinfo(0);
        auto& team = *mine.mutable_troopinfo(0)->mutable_teaminfo(0);
        team.set_count(100);
        mine.mutable_troopinfo(0)->mutable_teaminfo()->DeleteSubrange(1, 1);
        auto& other = *report.mutable_battleend()->mutable_roleinfo(1);
        other.mutable_troopinfo()->DeleteSubrange(1, other.troopinfo_size() - 1);
        other.mutable_troopinfo(0)->mutable_teaminfo()->DeleteSubrange(1, 1);
        // The same kind of soldier on both sides, so only their numbers decide who is how much
        // stronger.
        other.mutable_troopinfo(0)->mutable_teaminfo(0)->set_soldiertype(team.soldiertype());
        other.mutable_troopinfo(0)->mutable_teaminfo(0)->set_count(c.strangers);
        other.set_rolename(c.name);
        // Without a name and an id, the troop belongs to no lord.
        if (other.rolename().empty()) other.clear_roleid();
        mail->setArgs(report);
        Node* screen = open(mail);
        EXPECT_EQ(tells("???"), c.isHidden) << c.name << c.strangers;
        EXPECT_EQ(tells("Size: ???"), c.isHidden);
        EXPECT_EQ(tells(std::to_string(c.strangers)), !c.isHidden);
        tap("Replay");
        // A replay would show the numbers the report hides, so it opens only when they are known.
        EXPECT_EQ(m_oRobot.sees(a<BattleRepLayer>()), !c.isHidden);
        closeScreen(screen);
    }
}

// A tap on a team opens the card of its soldiers, but only where the team can be seen. The part of
// the list that was scrolled out must not react through what covers it.
TEST_F(ReportMainLayerTest, ATapOnATeamTellsWhatItsSoldiersCouldDo) {
    const Sight card = a<ItemInfoLayer>();
    open(getReport(kDefence));
    ASSERT_TRUE(tells("900"));
    tap("900");
    ASSERT_TRUE(m_oRobot.sees(card));
    closeScreen(m_oRobot.find<ItemInfoLayer>());

    // Scrolled away, the team lies behind the upper part of the report, and can't be tapped there.
    const Node& team = m_oRobot.see("900");
    auto& list = m_oRobot.see<ReportTroopScrollLayer>();
    // How far the list has to move for the team to lie 20 above its upper edge. With that edge at
    // 600 and the team at 350 it is 270, which brings the team to 620.
    const float above = list.toWorld({0, list.getHeight()}).y + 20 - team.toWorld({}).y;
    list.setOffset(list.getOffset() + Point{0, above});
    m_oRobot.tap(team.toWorld({}));
    m_oRobot.wait(0.2f);
    EXPECT_FALSE(m_oRobot.sees(card));
}

// The level of the camp decides which words praise the victory, provided that its captain led the
// defenders.
TEST_F(ReportMainLayerTest, VictoryTellsWhatTheChoiceOfTheCampHasLedTo) {
    for (const auto& [level, words] : {std::pair{1, "Caught asleep"}, {2, "Ambush beaten"}}) {
        const Ref<Email> mail = getReport(kTomb);
        args told = mail->getArgs();
        battleEnd& battle = *told.mutable_battleend();
        // Replaces the last three digits by the level and keeps the kind: for level 2, 14'003
        // would become 14'002.
        battle.set_basewildid(battle.basewildid() / 1000 * 1000 + level);
        for (auto& role : *battle.mutable_roleinfo()) {
            // Only those without a name are changed; the attacking lord keeps his heroes. Removing
            // theirs first leaves the captain as the only one.
            if (!role.rolename().empty()) continue;
            role.mutable_troopinfo(0)->clear_heroinfo();
            role.mutable_troopinfo(0)->add_heroinfo()->set_baseheroinfoid(kVarnsCaptain);
        }
        mail->setArgs(told);
        mail->setRead(false);
        Node* report = openScreen("ReportMainLayer", mail);
        m_oRobot.wait(1);
        EXPECT_TRUE(m_oRobot.sees(containing(words))) << m_oRobot.describeScreen();
        closeScreen(report);
        m_oRobot.wait(0.1f);
    }
}

// A report has to open with whatever its message lacks or can't be looked up: nothing at all, an
// unknown hero and soldier, or a scouting without an attacker. "Delete" must remain in each case,
// so that the player can get rid of it.
TEST_F(ReportMainLayerTest, WhatIsMissingIsLeftOut) {
    args empty;
    args unknown = getReport(kAttack)->getArgs();
    auto& troop = *unknown.mutable_battleend()->mutable_roleinfo(0)->mutable_troopinfo(0);
    troop.mutable_heroinfo(0)->set_baseheroinfoid(9'999'999);
    troop.mutable_teaminfo(0)->set_soldiertype(999);
    // Losses are shown negated, and the smallest int has no positive counterpart, so this is the
    // value where a plain minus would overflow. The wall below gets it for the same reason.
    troop.mutable_teaminfo(1)->set_countex(INT_MIN);
    unknown.mutable_battleend()->mutable_walldefendinfo(0)->set_walllevelex(INT_MIN);
    args nobody = getReport(kScouting)->getArgs();
    nobody.mutable_scoutend()->clear_attackinfo();
    for (const auto& [report, hasPanel] : {std::pair(empty, false), {unknown, true}, {nobody, false}}) {
        const Ref<Email> mail = getReport(kAttack);
        mail->setArgs(report);
        Node* screen = open(mail);
        EXPECT_EQ(m_oRobot.sees("Attackers"), hasPanel);
        EXPECT_TRUE(m_oRobot.sees("Delete"));
        closeScreen(screen);
    }
    args nowhere = getReport(kScouting)->getArgs();
    // Without a place, the defenders are still listed, but the section about its defences is left
    // out.
    nowhere.mutable_scoutend()->clear_dstnodeid();
    const Ref<Email> mail = getReport(kScouting);
    mail->setArgs(nowhere);
    open(mail);
    EXPECT_TRUE(m_oRobot.sees("Defenders"));
    EXPECT_FALSE(m_oRobot.sees(TranslateUI(Text::ReportDefences)));
}

TEST_F(ReportMainLayerTest, AllIsToldWithoutPicturesToo) {
    pictures().setStandIn(nullptr);
    // Loaded pictures are dropped too, because they would still be shown although nothing stands
    // in for missing ones any more.
    pictures().dropAll();
    open(getReport(kAttack));
    EXPECT_TRUE(tells("Attackers"));
    EXPECT_TRUE(tells("-40"));
    // Put back for the tests that follow. A failed EXPECT doesn't end the test, so this is reached
    // even when a text is missing.
    pictures().setStandIn(&getPainter());
}

// In a language read from the right, a caption stands to the right of its value, and the first
// team to the right of the second.
TEST_F(ReportMainLayerTest, StandsAsInAMirrorWhereWordsAreReadFromTheRight) {
    speak(Language::Arabic);
    Node* screen = open(getReport(kAttack));
    const auto x = [this](const Sight& sight) { return middleOf(m_oRobot.see(sight)).x; };
    EXPECT_GT(x(TranslateUI(Text::ReportLord)), x("Maren")) << "a caption and its name";
    // A local copy, because teams refers into it until the end of the test.
    const battleEnd report = getReport(kAttack)->getArgs().battleend();
    const auto& teams = report.roleinfo(0).troopinfo(0).teaminfo();
    // The teams are told apart by their losses, shown as negative numbers: 40 lost is looked for
    // as "-40". The first two teams must therefore have lost different numbers of men.
    const auto tellLoss = [&](int team) { return std::to_string(-teams.Get(team).countex()); };
    EXPECT_GT(x(tellLoss(0)), x(tellLoss(1))) << "the first team and the second";
    closeScreen(screen);
    // Back to the language in which the other tests look for their words.
    speak(Language::English);
}

// The tap comes when the outcome is complete, and 0.8 seconds later the scene has moved on to the
// welcome at home. That is the moment handed to everywhere().
TEST_F(ReportMainLayerTest, TheHomecomingLooksRight) {
    everywhere(m_oRobot, "homecoming", [&] {
        Node* outcome = showOutcome({.hero = 1100111,
                                     .soldiers = {100'121'050, 100'121'040},
                                     .men = {27, 2, 1},
                                     .loot = {{15012, 17000}},
                                     .areWelcomed = true});
        m_oRobot.wait(2.5f);
        m_oRobot.tap(outcome->toWorld(outcome->at(0.5f, 0.97f)));
        m_oRobot.wait(0.8f);
        return outcome;
    });
}

TEST_F(ReportMainLayerTest, AllTextsHaveTheirPlace) {
    for (const char* title : {kScouting, kAttack, kTomb}) {
        const Ref<Email> mail = getReport(title);
        // The first five letters name the scene: "report-Scout", "report-Osric" and "report-Old
        // T". A title added here has to differ from the others within them.
        everywhere(m_oRobot, "report-" + mail->getEmailName().substr(0, 5), [&] { return open(mail); });
    }
    constexpr int kAldric = 1100111;
    constexpr int kAxemen = 100'121'050;
    constexpr int kKell = kVarnsCaptain;
    constexpr int kMonk = 1110511;
    constexpr int kGorm = 1110311;
    struct Victory {
        const char* name;
        FieldLook land;
        const char* place;
        Casualties men;
        int captive = 0;
        // What a scene shows if it doesn't say otherwise. An explicit {} in a row means no loot at
        // all.
        Rewards loot = {{15047}, {15010, 19}, {15012, 1800}, {RsType::Exploit}};
        // Must not be null: its first letter is read below to find out whether a lord was beaten.
        const char* lord = "";
        std::optional<TakenLand> conquest = {};
        std::optional<TakenWonder> wonder = {};
    };
    // Long names side by side.
    const Rewards pouch{{15047}, {15010, 33}, {15012, 3300}, {EquipmentReward{1}}, {RsType::Exploit, 4}};
    const Rewards bundle{{15014}, {15010, 30}, {15012, 17000}, {15023}, {RsType::Exploit, 13}};
    // Each is a scene of its own.
    for (const Victory& won :
         {Victory{"victory", FieldLook::VarnsCamp, "battle/varns_gate_broken.png", {59, 23, 7}, kGorm},
          {"victory-ruins", FieldLook::Ruins, "battle/outer_wild_yiji.png", {27, 2, 1}},
          {"victory-tomb", FieldLook::Tombs, "battle/outer_wild_gumu.png", {54, 10, 3}, kMonk, pouch},
          {"victory-captive",
           FieldLook::Rocks,
           "battle/outer_wild_qiangdaomishi.png",
           {11250, 1000, 250},
           kKell,
           bundle},
          {"victory-city",
           FieldLook::Meadow,
           "siege/castle_2.png",
           {2882, 144, 39},
           0,
           {{RsType::Exploit, 75}},
           "Osric"},
          {"victory-village",
           FieldLook::Meadow,
           "",
           {20, 8, 2},
           0,
           {{RsType::Exploit, 10}},
           "",
           TakenLand{getBattlePlace(NodeType::Village, 2'116'124), WildHelper::getFeatureDesc(2'116'124)}},
          {"victory-castle",
           FieldLook::Meadow,
           "",
           {125, 0, 1},
           0,
           {},
           "Osric",
           TakenLand{.picture = "siege/castle_2.png",
           .gain = "+18 565" + TranslateUI(Text::PerDay),
           .sign = "emblem/coin.png",
           .isCastle = true}},
          {"victory-farm",
           FieldLook::Corn,
           "battle/outer_wild_nongchang.png",
           {30, 1, 1},
           0,
           {},
           "",
           TakenLand{"battle/outer_wild_nongchang.png", "+42 per hour", getResourceIcon(RsType::Grain)}},
          {"victory-wonder",
           FieldLook::Meadow,
           "",
           {2817, 47, 15},
           0,
           {{RsType::Exploit, 150}},
           "",
           {},
           TakenWonder{kGoldenOak, "The Golden Oak", "Osric", RaceType{1}}}}) {
        everywhere(m_oRobot, won.name,
                   [&] {
                       // Medals depend on what was taken: 12'800 for the wonder, 250 for another
                       // conquest, otherwise none. The goal for merit appears only where a lord
                       // was beaten without a conquest, so for the city but not for the castle. In
                       // the feat, the castle is asked for before the lord, because its row names
                       // Osric too and would otherwise get the words about beaten foes.
                       Node* outcome =
                           showOutcome({.hero = kAldric,
                                        .name = "Aldric",
                                        .medals = won.wonder     ? 12'800
                                                  : won.conquest ? 250
                                                                 : 0,
                                        .captive = won.captive,
                                        .wasAsleep = won.captive == kKell,
                                        .lord = won.lord,
                                        .defender = 200'121'050,
                                        .land = won.land,
                                        .place = won.place,
                                        .soldiers = {kAxemen, 100'121'040},
                                        .men = won.men,
                                        .conquest = won.conquest,
                                        .wonder = won.wonder,
                                        .loot = won.loot,
                                        .merit = won.lord[0] != '\0' && !won.conquest
                                                     ? std::optional(MeritGoal{"Hard Steel 21", 240, 124, 75})
                                                     : std::nullopt,
                                        .feat = won.captive == kKell ? formatStr(TranslateUI(Text::CaughtAsleep), 10)
                                                : won.conquest && won.conquest->isCastle
                                                    ? formatStr(TranslateUI(Text::CastleIsYours), "Garmund's Hill")
                                                : won.lord[0] != '\0' ? formatStr(TranslateUI(Text::FoesBeaten), 315)
                                                                      : "",
                                        .report = {stage().getRootLayer(), [] {}}});
                       m_oRobot.wait(3);
                       return outcome;
                   },
                   {.except = {kLight}});
    }
    // The defeat with its longest lines. Its numbers fit together: 10000 and 2500 men make the
    // 12500 that are set against 19000 foes, and the same 10000 appear in the hint about the
    // injured.
    everywhere(m_oRobot, "victory-lost", [&] {
        Node* outcome = showOutcome({.hasWon = false,
                                     .cause = DefeatCause::FewSoldiers,
                                     .hero = kAldric,
                                     .name = "Aldric",
                                     .victor = kMonk,
                                     .soldiers = {kAxemen},
                                     .men = {0, 10000, 2500},
                                     .hint = formatStr(TranslateUI(Text::InjuredWaitForInfirmary), 10000, 5),
                                     .lines = {formatStr(TranslateUI(Text::FoesWereMore), 19000, 12500),
                                               formatStr(TranslateUI(Text::FewFoesLeft), 1200)},
                                     .report = {stage().getRootLayer(), [] {}}});
        m_oRobot.wait(3);
        return outcome;
    });
}
