/*
 * Plays battle reports on the replay screen and compares what is seen with what the report says.
 * Most tests write a report as text, let decideBattle() fill in the losses, open the screen and
 * step time on, while counts are read from the two side panels and poses from the names of
 * pictures. A report stays open and can be paused and skipped through; any other battle closes by
 * itself and may ask for orders. Others look at the rounds without a screen, or line up both sides
 * to check that no face is hidden.
 */
#include "replay/BattleRepLayer.h"

#include <google/protobuf/text_format.h>

#include <set>

#include "base/ToInt.h"
#include "engine/controls/Slider.h"
#include "engine/render/Pictures.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Mirror.h"
#include "engine/scene/Stage.h"
#include "localdb/Settings.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/battle/BattleReplay.h"
#include "model/battle/BattleType.h"
#include "model/troops/Infirmary.h"
#include "model/troops/Troop.h"
#include "replay/Arms.h"
#include "replay/BattleLand.h"
#include "replay/Dilemma.h"
#include "replay/Fighter.h"
#include "replay/Fray.h"
#include "replay/GreatDeed.h"
#include "replay/LastStand.h"
#include "replay/OrderCall.h"
#include "replay/OrderCards.h"
#include "replay/ReplayRound.h"
#include "replay/ReplayScreens.h"
#include "replay/Shouts.h"
#include "replay/SidePanel.h"
#include "replay/StrengthBar.h"
#include "replay/Tactics.h"
#include "replay/TeamQueue.h"
#include "replay/Tide.h"
#include "robot/Glance.h"
#include "robot/NodeText.h"
#include "sandbox/world/Battle.h"
#include "session/results/TroopChanges.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/Skirmish.h"
#include "uikit/outcomes/Victory.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/people/LordParts.h"

namespace {

constexpr float kFrame = 0.1f;
constexpr const char* kPause = "SecondUIBtn/bfzantingn.png";
constexpr const char* kPlay = "SecondUIBtn/bfbofangn.png";
constexpr const char* kNext = "SecondUIBtn/kuaijinn.png";

/// Two teams on each side.
constexpr const char* kSkirmish = R"(
    roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 9 skillId1: 4
                                                                      skillLev1: 2 skillId2: 7 skillLev2: 1 }
                                             teamInfo { teamId: 1 soldierType: 120050 count: 60 }
                                             teamInfo { teamId: 2 soldierType: 120040 count: 50 } } }
    roleInfo { roleName: "Osric" raceType: 2 troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 55 }
                                                           teamInfo { teamId: 4 soldierType: 122030 count: 10 } } })";

/// The second one has a leader.
constexpr const char* kTwoTroops = R"(
    roleInfo { roleName: "Maren" troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 120050 count: 300 } } }
    roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 40 } }
               troopInfo { battleType: 0 heroInfo { baseHeroInfoId: 1106911 level: 3 }
                           teamInfo { teamId: 4 soldierType: 122050 count: 12 }
                           teamInfo { teamId: 5 soldierType: 122050 count: 9 } } })";

// A text that can't be read fails the test and is printed, but a report still comes back, as an
// assertion that returns isn't possible in a function with a result.
battleEnd parse(const std::string& text) {
    battleEnd report;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &report)) << text;
    return report;
}

class BattleRepLayerTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        // The screens have to be registered before open() can ask for one by its name.
        registerReplayScreens();
        // All wait longer for whoever learns to give orders.
        Settings::sharedInstance().setValueForKey("1", "hasCharged");
        // Tests about the lessons set one of the two keys back to 0 after this and before they
        // open a battle.
        Settings::sharedInstance().setValueForKey("1", "hasOrdered");
    }
    Node* open(const battleEnd& battle, bool isReport = true) {
        // Great deeds are shown only now and then, and this setting keeps the count from battle to
        // battle. Starting at 0 makes each replay behave the same, however many were opened before
        // it.
        Settings::sharedInstance().setValueForKey("0", "greatDeeds");
        // The world answers nothing while a replay is watched, and the client would think it lost.
        m_oRobot.awaitReply();
        return openScreen("BattleRepLayer", ReplayOrder{.battle = battle, .isReport = isReport});
    }
    bool isOpen() const { return m_oRobot.find<BattleRepLayer>() != nullptr; }

    /// Fewer frames than a player would see.
    void pass(float seconds) {
        // Stopping at half a frame keeps rounding errors from adding or losing a step: 0.3 seconds
        // are three steps, although what remains after them is hardly ever exactly 0. pass(0)
        // takes none.
        for (; seconds > kFrame / 2; seconds -= kFrame) stage().step(kFrame);
    }
    int getRound() const {
        // The number of the round is the last word of the title, so everything up to the last
        // blank is cut off. A title that ends in something else would make std::stoi throw.
        const std::string title = m_oRobot.find<BattleRepLayer>()->child<PanelTitle>(PanelTitle::kTag)->getText();
        return std::stoi(title.substr(title.rfind(' ') + 1));
    }
    // The panels are found in their order on the screen, left before right. The attackers are on
    // the left as long as the layer isn't turned, and on the right otherwise, so tests can ask for
    // a side and needn't know who the player is.
    std::string read(BattleSide side, SidePanel::Tag tag) const {
        const std::vector<Node*> panels = m_oRobot.all(a<SidePanel>());
        // Whoever defends sees the field from the other side.
        const BattleSide left =
            m_oRobot.find<BattleRepLayer>()->getTurn() == 0 ? BattleSide::Attack : BattleSide::Defence;
        return panels.at(side == left ? 0 : 1)->child<Label>(tag)->getText();
    }
    // Only for panels that show a number: std::stoi throws at "--", which stands where there is
    // nothing to tell.
    int countSoldiers(BattleSide side) const { return std::stoi(read(side, SidePanel::kSoldiers)); }

    /// Watches a battle to its end. Gives back how many soldiers each side lost in all.
    std::array<int, 2> watch() {
        // Looks at both panels in each frame until one of the two end pictures is there. The
        // numbers are what a player reads, not what the report says, and that is what makes the
        // sums worth comparing with it.
        std::array<int, 2> lost{};
        std::array<int, 2> before{};
        int round = 0;
        while (!m_oRobot.sees(picture("jieshu_01.png")) && !m_oRobot.sees(picture("jieshu_own_01.png"))) {
            const bool isNew = round != getRound();
            round = getRound();
            for (size_t i = 0; i < 2; ++i) {
                const int now = countSoldiers(kBothSides[i]);
                // Only what goes down within a round is a loss. From one round to the next the
                // number can change because another team steps forward: 60, 52 and then 50 in a
                // new round count as 8 lost, not 10.
                if (!isNew) lost[i] += before[i] - now;
                before[i] = now;
            }
            pass(kFrame);
        }
        return lost;
    }
};

// Adds up the fallen that the report names for one side. Only teams are counted, so traps, towers
// and walls are not among them.
int countLost(const battleEnd& report, bool attackers) {
    int lost = 0;
    for (const auto& role : report.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            if (isAttacker(static_cast<BattleType>(troop.battletype())) != attackers) continue;
            for (const auto& team : troop.teaminfo()) lost += team.countex();
        }
    }
    return lost;
}

}  // namespace

TEST_F(BattleRepLayerTest, AFriendWhoHelpsIsKnownByTheFaceOfHisLetters) {
    battleEnd report = parse(R"(
        roleInfo { roleName: "Tilda" raceType: 1 troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 121050 count: 60 } } }
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 teamInfo { teamId: 2 soldierType: 121050 count: 9 } } }
        roleInfo { roleName: "Osric" raceType: 2 troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 55 } } }
        dstNodeType: 1)");
    // Tilda comes first in the report and the player second, so the panel begins with her. Her
    // picture has to be the one that belongs to her name, not one made from her soldiers or her
    // house.
    decideBattle(report);
    open(report);
    ASSERT_EQ(read(BattleSide::Attack, SidePanel::kName), "Tilda");
    EXPECT_TRUE(m_oRobot.sees(picture(getFigure("Tilda")))) << m_oRobot.describeScreen();
}

TEST_F(BattleRepLayerTest, EndsWithTheLossesOfTheReport) {
    struct Case {
        int battleType;
        const char* place;
        /// Its traps, towers and walls fight beside the soldiers.
        bool isFortified;
    };
    const Case cases[] = {
        {3, "dstNodeType: 1", false},
        {4, "dstNodeType: 11", false},
        {4, "wallDefendInfo { wallLevel: 2 trapCount: 3 }", true},
        {5, "wallDefendInfo { wallLevel: 2 ArrowTowerCount: 2 }", true},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(formatStr("%d %s", c.battleType, c.place));
        battleEnd report = parse(std::string(kSkirmish) + c.place);
        auto& troop = *report.mutable_roleinfo(0)->mutable_troopinfo(0);
        troop.set_battletype(c.battleType);
        // Where there are walls the attackers bring 20 engines as a third team of their own, with
        // a number that none of the other four teams has.
        if (c.isFortified) {
            auto* engine = troop.add_teaminfo();
            engine->set_teamid(9);
            engine->set_soldiertype(120340);
            engine->set_count(20);
        }
        decideBattle(report);
        Node* screen = open(report);
        const std::array<int, 2> lost = watch();
        EXPECT_EQ(lost[0], countLost(report, true));
        EXPECT_GT(lost[0], 0);
        // Behind a wall the panel also counts what isn't a soldier, and countLost() knows only
        // teams. The two sums can be compared for the defenders only where nothing of that kind
        // fights along.
        if (!c.isFortified) {
            EXPECT_EQ(lost[1], countLost(report, false));
        }
        closeScreen(screen);
    }
}

TEST_F(BattleRepLayerTest, RoundsFollowOneAnother) {
    const battleEnd report = parse(kSkirmish);
    const std::vector<BattlePiece> pieces = getBattlePieces(nullptr, report);
    // The test goes through three rounds by hand and needs survivors on both sides in the first,
    // or the numbers below would say nothing about the change from before to after.
    ASSERT_GE(pieces.size(), 3);
    ASSERT_GT(std::min(pieces[0].attacker.countAfter, pieces[0].defender.countAfter), 0);
    open(report);
    EXPECT_EQ(read(BattleSide::Attack, SidePanel::kName), "Aldric");
    EXPECT_EQ(read(BattleSide::Attack, SidePanel::kLord), "Maren");
    EXPECT_EQ(countSoldiers(BattleSide::Attack), pieces[0].attacker.countBefore);
    EXPECT_EQ(read(BattleSide::Defence, SidePanel::kPower), std::to_string(pieces[0].defender.powerBefore));
    // The first one waits for the banner.
    pass(4.6f);
    EXPECT_EQ(getRound(), 1);
    EXPECT_EQ(countSoldiers(BattleSide::Attack), pieces[0].attacker.countAfter);
    EXPECT_EQ(read(BattleSide::Defence, SidePanel::kPower), std::to_string(pieces[0].defender.powerAfter));
    EXPECT_EQ(m_oRobot.findFaults(), "") << "losses are told beside those who wait";
    // The first round lasts between 4.6 and 4.8 seconds with the banner. Other tests rely on the
    // same length when they look just before and just after its end.
    pass(0.2f);
    EXPECT_EQ(getRound(), 2);

    // Ten seconds would be enough for more than a round, so a number that stays the same shows
    // that time stands still in the replay and not merely that the round is long.
    m_oRobot.tap(picture(kPause));
    pass(10);
    EXPECT_EQ(getRound(), 2);
    // Whoever stopped in a round has seen it.
    m_oRobot.tap(picture(kPlay));
    pass(0.5f);
    EXPECT_EQ(getRound(), 3);
    // More taps than there are rounds left: from round 3 of n, n taps would lead to n + 3. The
    // last round has to hold, and so it does when ten more seconds pass.
    for (size_t i = 0; i < pieces.size(); ++i) m_oRobot.tap(picture(kNext));
    EXPECT_EQ(getRound(), static_cast<int>(pieces.size()));
    pass(10);
    EXPECT_EQ(getRound(), static_cast<int>(pieces.size()));
}

TEST_F(BattleRepLayerTest, AfterItsEndItIsWatchedAgain) {
    const battleEnd report = parse(kSkirmish);
    open(report);
    // One tap fewer than there are rounds leads from the first to the last and not beyond it.
    for (size_t i = 1; i < getBattlePieces(nullptr, report).size(); ++i) m_oRobot.tap(picture(kNext));
    // Whoever stops then still sees the end.
    m_oRobot.tap(picture(kPause));
    m_oRobot.await("Watch again");
    m_oRobot.tap("Watch again");
    // The button has to disappear at once and the count start at 1. Round 2 must then come without
    // a tap, although the replay was paused when it ended: watching again also ends the pause.
    EXPECT_FALSE(m_oRobot.sees("Watch again"));
    EXPECT_EQ(getRound(), 1);
    EXPECT_TRUE(m_oRobot.until([this] { return getRound() == 2; }, 6)) << "it plays on";
    m_oRobot.tap("Back");
    EXPECT_FALSE(isOpen());
}

TEST_F(BattleRepLayerTest, TheSliderGoesToAndFro) {
    const battleEnd report = parse(kSkirmish);
    const std::vector<BattlePiece> pieces = getBattlePieces(nullptr, report);
    const auto rounds = static_cast<int>(pieces.size());
    open(report);
    const auto& slider = m_oRobot.see<Slider>();
    // Turns a share of the slider's length into a point on the screen, at half its height. The
    // slider is asked anew each time, so the drag starts where the bar really is.
    const auto place = [&slider](float share) { return slider.toWorld(slider.at(share, 0.5f)); };
    m_oRobot.drag(place(0), place(1), 0.5f);
    EXPECT_EQ(getRound(), rounds);
    // The slider leads to the beginning of a round, so the numbers are those before the blow, in
    // the last round as in the first.
    EXPECT_EQ(countSoldiers(BattleSide::Attack), pieces.back().attacker.countBefore);
    pass(5);
    m_oRobot.drag(place(1), place(0), 0.5f);
    EXPECT_EQ(getRound(), 1);
    EXPECT_EQ(countSoldiers(BattleSide::Attack), pieces.front().attacker.countBefore);
    // It plays on from there.
    pass(5.2f);
    EXPECT_EQ(getRound(), 2);
}

TEST_F(BattleRepLayerTest, ClosesAtAnyTime) {
    const battleEnd report = parse(kSkirmish);
    // The moments lie before the banner has gone, during the run, around the blow and in the
    // second round. The second that passes after closing gives anything that was still planned the
    // chance to touch a screen that is gone.
    for (const float seconds : {0.0f, 1.0f, 2.5f, 3.4f, 3.8f, 5.5f}) {
        open(report);
        pass(seconds);
        m_oRobot.tap("Back");
        EXPECT_FALSE(isOpen()) << seconds;
        pass(1);
    }
    // A battle that nobody fought.
    open(battleEnd());
    // Without any round there is still time to pass and a button for the next one, and neither may
    // stumble over the empty list.
    pass(6);
    m_oRobot.tap(picture(kNext));
    m_oRobot.tap("Back");
    EXPECT_FALSE(isOpen());
}

TEST_F(BattleRepLayerTest, TheEndTellsWhoHasWonAndWhy) {
    struct Case {
        BattleType attack;
        /// Of 60 attackers and 55 defenders.
        int attackersLost;
        int defendersLost;
        const char* winner;
        const char* reason;
    };
    // Winner and reason follow from the kind of battle and from who is left. With 55 of 55
    // defenders fallen nobody is left; with 30 fallen 25 still stand, and the robbers have won all
    // the same. Sixty of sixty attackers fallen is a defeat to the last man, while 20 of 60 leaves
    // 40 who flee.
    const Case cases[] = {
        {BattleType::AttackWon, 20, 55, "Maren", "Nobody is left to defend."},
        {BattleType::RobWon, 20, 30, "Maren", "They took what they came for."},
        {BattleType::Attack, 60, 30, "", "The attackers have fallen."},
        {BattleType::Rob, 20, 30, "", "The attackers have fled."},
    };
    // Declared outside of the loop, because the last report, a robbery that failed, is opened on
    // the screen further down and its words are looked for there.
    battleEnd report;
    for (const Case& c : cases) {
        report = parse(formatStr(R"(
            roleInfo { roleName: "Maren" troopInfo { battleType: %d teamInfo { teamId: 1 soldierType: 120050 count: 60
                                                                              countEx: %d } } }
            roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 55 countEx: %d } } })",
                                 static_cast<int>(c.attack), c.attackersLost, c.defendersLost));
        const BattleVerdict verdict(report);
        EXPECT_EQ(verdict.winner, c.winner) << c.reason;
        EXPECT_EQ(verdict.getReason(), c.reason);
    }
    // The same victory twice, with only the defender's name changed. Without a name the leader
    // belongs to the rebels and is caught; with one the verdict speaks of the soldiers instead.
    const auto tellOf = [](const char* lord) {
        return BattleVerdict(parse(formatStr(R"(
            roleInfo { roleName: "Maren" troopInfo { battleType: %d teamInfo { soldierType: 120050 count: 60 } } }
            roleInfo { roleName: "%s" troopInfo { battleType: 0 heroInfo { baseHeroInfoId: 1106901 }
                                                  teamInfo { soldierType: 122050 count: 55 countEx: 55 } } })",
                                             static_cast<int>(BattleType::AttackWon), lord)))
            .getReason();
    };
    EXPECT_EQ(tellOf(""), "Kell is caught!");
    EXPECT_EQ(tellOf("Tom"), "Nobody is left to defend.") << "a lord's heroes come home";
    open(report);
    m_oRobot.wait(8);
    m_oRobot.see("The rebels win!");
    m_oRobot.see("The attackers have fled.");
}

TEST_F(BattleRepLayerTest, ThoseWhoWaitGiveWayUntilAllIsSaid) {
    battleEnd report = parse(R"(
        roleInfo { roleName: "Maren" troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 120050 count: 60 }
                                                               teamInfo { teamId: 2 soldierType: 120040 count: 50 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 5 } } })");
    decideBattle(report);
    open(report);
    // They shout before the blow, and then they have won.
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("You win!"); }));
    // The words of victory have to wait until the panel has come down to 0, even if the blow
    // itself is over earlier.
    EXPECT_EQ(countSoldiers(BattleSide::Defence), 0) << "nobody wins while some are still there";
    pass(0.8f);
    EXPECT_TRUE(m_oRobot.sees("You win!"));
    // The second team of 50 waits in the queue on the player's side. Its card has to stay away
    // while the band with the words is there, as both want the same room.
    EXPECT_FALSE(m_oRobot.sees(Sight("50").in(a<TeamQueue>())));
}

TEST_F(BattleRepLayerTest, NobodyStrikesWhereNobodyStands) {
    // Fresh foes are on their way to the field when the player's spears frighten them.
    battleEnd report = parse(R"(
        roleInfo { roleName: "Maren" troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 9 }
                                                 teamInfo { teamId: 1 soldierType: 120050 count: 40 }
                                                 teamInfo { teamId: 2 soldierType: 120150 count: 38 } } }
        roleInfo { troopInfo { battleType: 0 heroInfo { baseHeroInfoId: 1106911 level: 1 }
                                             teamInfo { teamId: 5 soldierType: 122030 count: 13 }
                                                 teamInfo { teamId: 6 soldierType: 122030 count: 13 }
                                                 teamInfo { teamId: 7 soldierType: 122030 count: 18 } } })");
    decideBattle(report);
    // Opened as a battle and not as a report, so it runs to its end and the loop can wait for it
    // to close.
    open(report, false);
    while (isOpen()) {
        const int before = countSoldiers(BattleSide::Defence);
        const int round = getRound();
        m_oRobot.wait(kFrame);
        // Only the frame in which the defenders become fewer within a round is of interest. The
        // number of a new round may differ just because another team has come, and a closed screen
        // has no panels to read.
        if (!isOpen() || getRound() != round || countSoldiers(BattleSide::Defence) == before) continue;
        // The fighters of both sides are children of one field, together with other things, which
        // the cast leaves out. None of them may still be beyond the right edge when somebody
        // falls.
        for (const Ref<Node>& one : m_oRobot.find<Fighter>()->getParent()->getChildren()) {
            if (dynamic_cast<const Fighter*>(one.get()) == nullptr) continue;
            EXPECT_LT(one->toWorld({}).x, BMLayout::size().width) << "round " << round;
        }
        // Goes on to the next round, so each one is checked at its first loss only. Later losses
        // of the same round would find the men in flight.
        ASSERT_TRUE(m_oRobot.until([&] { return !isOpen() || getRound() != round; }, 12));
    }
}

TEST_F(BattleRepLayerTest, TheStrengthsKnobStaysOnItsBar) {
    open(parse(kSkirmish), false);
    StrengthBar& bar = *m_oRobot.find<StrengthBar>();
    const Node& knob = m_oRobot.see(picture("battle/front.png"));
    bar.showWon(BattleSide::Attack);
    pass(1);
    // The bar's middle is 0 and both ends are equally far from it. The place reached after a
    // victory of the attackers is taken as the end, so the test needs no width.
    const float end = knob.getPosition().x;
    bar.jerk(BattleSide::Attack);
    pass(kFrame);
    // A jerk towards the end where the knob already lies must not push it over the edge; one unit
    // is allowed for rounding.
    EXPECT_LE(knob.getPosition().x, end + 1);
    bar.showWon(BattleSide::Defence);
    pass(1);
    bar.jerk(BattleSide::Attack);
    pass(kFrame);
    // The defenders' end is at -end. A jerk to the other side has to move the knob from there by
    // more than one unit, so the check above isn't passed by a bar that ignores jerks at its ends.
    EXPECT_GT(knob.getPosition().x, 1 - end) << "it gives way where there is room";
}

TEST_F(BattleRepLayerTest, TheStrengthBeginsWithTheForecastAndGoesToWhoeverWins) {
    open(parse(R"(
        roleInfo { roleName: "Maren" troopInfo { battleType: 12 teamInfo { teamId: 1 soldierType: 120050 count: 70 } } }
        roleInfo { roleName: "Osric" troopInfo { battleType: 0 teamInfo { teamId: 2 soldierType: 122050 count: 45 }
                                                               teamInfo { teamId: 3 soldierType: 122050 count: 45 } } })"),
         false);
    EXPECT_TRUE(m_oRobot.sees(TranslateUI(Text::Strength)));
    StrengthBar& bar = *m_oRobot.find<StrengthBar>();
    const Node& knob = m_oRobot.see(picture("battle/front.png"));
    // Shows the bar as it is after so many rounds and gives it a second to get there. Places above
    // 0 are in favour of the attackers.
    const auto find = [&](size_t rounds) {
        bar.show(rounds);
        pass(1);
        return knob.getPosition().x;
    };
    const float first = find(0);
    const float second = find(1);
    // 70 attackers meet 45 and 45, so by heads alone the bar would begin on the defenders' side.
    // It starts from the expected outcome, and each round that is won moves it further.
    EXPECT_GT(first, 0) << "70 beat 90";
    EXPECT_GT(second, first);
    EXPECT_GT(find(2), second);
}

TEST_F(BattleRepLayerTest, TheEndTellsWhatItHasCost) {
    // Only traps await them.
    battleEnd report = parse(R"(
        roleInfo { roleName: "Maren" troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 120050 count: 60 } } }
        wallDefendInfo { trapCount: 2 raceType: 2 })");
    open(report);
    // The report carries no losses and nobody has decided it, so the number that the end has to
    // tell is taken from the panels while the replay runs.
    const int lost = watch()[0];
    pass(2);
    EXPECT_TRUE(m_oRobot.sees(formatStr("-%d", lost)));
    EXPECT_TRUE(m_oRobot.sees("0")) << "nobody has fallen";
}

TEST_F(BattleRepLayerTest, WhoeverIsLeftOfTheLosersRunsBelowAWhiteFlag) {
    // Robbers go home in any case, but as winners they don't run.
    for (const BattleType attack : {BattleType::Rob, BattleType::RobWon}) {
        const battleEnd report = parse(formatStr(R"(
            roleInfo { roleName: "Maren" troopInfo { battleType: %d teamInfo { teamId: 1 soldierType: 120050 count: 60 } } }
            roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 80 } } })",
                                                 static_cast<int>(attack)));
        const std::vector<BattlePiece> pieces = getBattlePieces(nullptr, report);
        ASSERT_EQ(pieces.size(), 1);
        // Only where somebody is left on both sides after the single round is there anyone to run,
        // and it is then the kind of battle alone that decides which side does.
        ASSERT_GT(std::min(pieces[0].attacker.countAfter, pieces[0].defender.countAfter), 0);
        Node* screen = open(report);
        pass(3.7f);
        // The flag appears between 3.7 and 4 seconds, after the blow. Looking just before keeps a
        // flag that waves from the beginning from passing.
        EXPECT_FALSE(m_oRobot.sees(picture("shot/whiteFlag.png")));
        pass(0.3f);
        const Node& flag = m_oRobot.see(picture("shot/whiteFlag.png"));
        const float before = flag.toWorld({}).x;
        const Node& knob = m_oRobot.see(picture("battle/front.png").in(a<StrengthBar>()));
        const float atFlight = std::abs(knob.getPosition().x);
        pass(0.3f);
        // Attackers run to the left and defenders to the right. A robbery that failed sends the
        // attackers home; one that succeeded makes the defenders run.
        const bool runsLeft = flag.toWorld({}).x < before;
        EXPECT_EQ(runsLeft, attack == BattleType::Rob);
        pass(0.5f);
        EXPECT_TRUE(m_oRobot.sees(picture("shot/whiteFlag.png"))) << "nobody is gone all at once";
        pass(1.3f);
        // Half a second later they are still in sight, and 2.1 seconds after the flag was found
        // they are gone.
        EXPECT_FALSE(m_oRobot.sees(picture("shot/whiteFlag.png")));
        // Compares how far the knob is from the middle, whichever side wins: when the flag rises
        // it has gone less than four fifths of the way it will have gone in the end.
        EXPECT_LT(atFlight, 0.8f * std::abs(knob.getPosition().x)) << "the bar is full only once they run";
        closeScreen(screen);
    }
}

TEST_F(BattleRepLayerTest, ACaptainYieldsOnceNobodyIsLeftOfHisMen) {
    // Robbers don't wait until everybody has fallen.
    for (const BattleType attack : {BattleType::Attack, BattleType::Rob}) {
        battleEnd report = parse(formatStr(R"(
            roleInfo { roleName: "Maren" troopInfo { battleType: %d heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                     teamInfo { teamId: 1 soldierType: 120050 count: 300 } } }
            roleInfo { troopInfo { battleType: 0 heroInfo { baseHeroInfoId: 1106911 level: 3 }
                                   teamInfo { teamId: 4 soldierType: 122050 count: 90 } } })",
                                           static_cast<int>(attack)));
        decideBattle(report);
        const bool areLeft = getBattlePieces(nullptr, report).back().defender.countAfter > 0;
        // An attack ends with the last defender, but a robbery stops earlier. The two reports
        // differ in nothing else, so they give both endings for the same armies.
        EXPECT_EQ(areLeft, attack == BattleType::Rob);
        Node* screen = open(report);
        for (size_t round = 1; round < getBattlePieces(nullptr, report).size(); ++round) m_oRobot.tap(picture(kNext));
        pass(8);
        // Exactly one of the two is seen: the beaten captain if none of his men is left, or the
        // white flag if some are.
        EXPECT_NE(m_oRobot.sees(picture("battle/beaten_8211069.png")), areLeft);
        EXPECT_EQ(m_oRobot.sees(picture("shot/whiteFlag.png")), areLeft);
        closeScreen(screen);
    }
}

TEST_F(BattleRepLayerTest, LeadersFightItOutOnceNobodyIsLeftOfOneSide) {
    struct Case {
        int own;
        /// None where nobody leads them.
        const char* foesLeader;
        int foes;
        const char* loser;
        BattleSide losers;
    };
    constexpr const char* kKell = "heroInfo { baseHeroInfoId: 1106911 level: 1 }";
    // The first two cases change who loses, and the loser's number is that of his hero's pictures.
    // In the third nobody leads the foes, yet the number stays, so that the test can look for a
    // duel that must not come.
    const Case cases[] = {{90, kKell, 20, "8211069", BattleSide::Defence},
                          {20, kKell, 90, "2111001", BattleSide::Attack},
                          {90, "", 20, "8211069", BattleSide::Defence}};
    for (const Case& c : cases) {
        SCOPED_TRACE(c.loser + std::string(c.foesLeader));
        battleEnd report = parse(formatStr(R"(
            roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                                 teamInfo { teamId: 1 soldierType: 120050 count: %d } } }
            roleInfo { troopInfo { battleType: 0 %s teamInfo { teamId: 4 soldierType: 122050 count: %d } } })",
                                           c.own, c.foesLeader, c.foes));
        decideBattle(report);
        const bool areBothLed = *c.foesLeader != '\0';
        for (const bool skips : {true, false}) {
            open(report, false);
            // The name of the picture is made of a pose and the loser, so the same question
            // follows him through the whole duel.
            const auto sees = [&](const char* pose) {
                return m_oRobot.sees(picture(formatStr("duel/%s_%s.png", pose, c.loser)));
            };
            if (areBothLed) {
                ASSERT_TRUE(m_oRobot.until([&] { return sees("crosses"); }, 30));
                // The crossing of blades has to come and to end while some of his men still stand.
                // The panel reaches 0 only after it.
                ASSERT_TRUE(m_oRobot.until([&] { return !sees("crosses"); }, 3));
                EXPECT_GT(countSoldiers(c.losers), 0) << "his men hold out as long as he does";
            }
            // Without a leader on one side this is the first thing to wait for, and none of the
            // poses may be seen then.
            ASSERT_TRUE(m_oRobot.until([&] { return countSoldiers(c.losers) == 0; }, 30));
            EXPECT_EQ(sees("sits"), areBothLed);
            if (skips) {
                m_oRobot.tap("Skip");
            } else {
                pass(0.5f);
                EXPECT_EQ(sees("beaten"), areBothLed) << "what he has lost comes down on him";
            }
            // Skipping closes the screen within a frame, even in the middle of the duel. Without
            // it the loser is first seen beaten, and the screen has four seconds to close.
            pass(skips ? kFrame : 4);
            EXPECT_FALSE(isOpen());
        }
    }
}

TEST_F(BattleRepLayerTest, AMammothThrowsMenAboutAndIsTheLastToFall) {
    constexpr const char* kHunt = R"(
        roleInfo { roleName: "Maren" troopInfo { battleType: 12 teamInfo { teamId: 1 soldierType: 120050 count: 900 countEx: 90 } } }
        roleInfo { troopInfo { battleType: 0 heroInfo { baseHeroInfoId: 1150651 level: 90 }
                               teamInfo { teamId: 3 soldierType: 124120 count: 50 countEx: 50 } } })";
    // The losses stand in the text, 90 of 900 hunters and 50 of 50 foes, so the outcome doesn't
    // depend on decideBattle().
    open(parse(kHunt), false);
    const auto does = [this](int pose) { return m_oRobot.sees(picture(formatStr("battle/mammoth_%d.png", pose))); };
    EXPECT_TRUE(m_oRobot.until([&] { return does(0); }, 2));
    EXPECT_FALSE(m_oRobot.sees(picture(HeroLook(1150651).getRider()))) << "he sits on the mammoth";
    // The poses have to come in this order: it stands, strikes and lies there. When it strikes the
    // panel must not be at 0 yet, or it would fight after its end.
    EXPECT_TRUE(m_oRobot.until([&] { return does(1); }, 30)) << "it strikes";
    EXPECT_NE(countSoldiers(BattleSide::Defence), 0);
    EXPECT_TRUE(m_oRobot.until([&] { return does(3); }, 9)) << "it lies there";
    m_oRobot.await("The mammoth is tame!", 1);
    m_oRobot.wait(1);
    EXPECT_EQ(countSoldiers(BattleSide::Defence), 0);
}

TEST_F(BattleRepLayerTest, EachCaptainOfLordVarnEndsInHisOwnWay) {
    struct Case {
        int leader;
        int camp;
        int soldiers;
        std::string end;
    };
    constexpr int kFoesOfHisPeople = 82;
    const HeroLook captain(1106923, kFoesOfHisPeople);
    // The leader of the first two cases is the same, and only the place differs: in the second his
    // pictures are those of a roused man. The third has another leader with other soldiers, who is
    // buried instead of beaten.
    for (const Case& c : {Case{1106923, 1'027'002, 122050, captain.getInDuel("beaten")},
                          {1106923, 1'027'001, 122050, captain.roused().getInDuel("beaten")},
                          {1110311, 1'027'001, 127140, HeroLook(1110311, kFoesOfHisPeople).getInDuel("buried")}}) {
        SCOPED_TRACE(c.end);
        battleEnd report = parse(formatStr(R"(
            roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                                 teamInfo { teamId: 1 soldierType: 120050 count: 90 } } }
            roleInfo { troopInfo { battleType: 0 heroInfo { baseHeroInfoId: %d level: 1 }
                                   teamInfo { teamId: 4 soldierType: %d count: 20 } } }
            baseWildId: %d)",
                                           c.leader, c.soldiers, c.camp));
        decideBattle(report);
        open(report, false);
        // The picture may be seen for a short time only, so each frame is looked at for up to 30
        // seconds. Four seconds after it the battle has to be over.
        EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(picture(c.end)); }, 30)) << m_oRobot.describeScreen();
        pass(4);
        EXPECT_FALSE(isOpen());
    }
}

TEST_F(BattleRepLayerTest, TheFallenLieThereInTheNextRound) {
    const battleEnd report = parse(kSkirmish);
    ASSERT_GE(getBattlePieces(nullptr, report).size(), 3);
    open(report);
    // Soldiers of a kind come in three looks, whose numbers lie a million apart: 200122050,
    // 201122050 and 202122050. All three are counted, as it isn't known who falls.
    const auto countFallen = [this] {
        size_t fallen = 0;
        for (int man = 0; man < 3; ++man)
            fallen += m_oRobot.all(picture(formatStr("battle/fallen_%d.png", 200'122'050 + 1'000'000 * man))).size();
        return fallen;
    };
    // They run at each other unharmed.
    pass(3);
    EXPECT_EQ(countFallen(), 0);
    for (const int round : {1, 2}) {
        // 3 and 1.5 seconds lead to 4.5, shortly before the end of the first round, and 0.3 more
        // to 4.8, shortly after the second has begun. The fallen of the first have to be there at
        // both moments.
        pass(round == 1 ? 1.5f : 0.3f);
        ASSERT_EQ(getRound(), round);
        EXPECT_GT(countFallen(), 0);
    }
    // Whoever goes back sees them alive.
    const auto& slider = m_oRobot.see<Slider>();
    m_oRobot.drag(slider.toWorld(slider.at(0.5f, 0.5f)), slider.toWorld(slider.at(0, 0.5f)), 0.3f);
    ASSERT_EQ(getRound(), 1);
    // The slider goes back to the beginning of round 1, when nobody has fallen. Bodies left from
    // the round that was shown before would be found here.
    EXPECT_EQ(countFallen(), 0);
}

/// Two armies who stand there as they do at the beginning of a round.
class LineUpTest : public DemoPlayer {
protected:
    /// The pictures of all who are there.
    std::vector<Node*> lineUp(const BattlePiece& piece, bool isFirst, FieldLook look, float depth) {
        // Fifteen steps of a tenth of a second: in the first round they have to walk to their
        // places. In later ones they stand there from the start, so no step is taken.
        constexpr int kUntilTheyStand = 15;
        stage().getRootLayer()->removeAll();
        Node* field = stage().getRootLayer()->add(Node::create());
        // A later round needs one before it. It is a copy of the same piece in which no defender
        // fell, so the field isn't covered with bodies that would confuse the search for faces.
        BattlePiece before = piece;
        before.defender.countAfter = before.defender.countBefore;
        // The round gets a field of its own, which was added before it and holds the fighters
        // afterwards. Everything of the line-up before has been removed from the root, so no
        // figure of another case is found.
        stage().getRootLayer()->add(ReplayRound::create({.piece = piece,
                                                         .before = isFirst ? nullptr : &before,
                                                         .field = field,
                                                         .look = look,
                                                         .ground = {.depth = depth, .closeness = Ground::kOfTroops},
                                                         .number = isFirst ? 0 : 1}));
        for (int i = 0; isFirst && i < kUntilTheyStand; ++i) stage().step(kFrame);
        return findFigures(*field);
    }
    static std::vector<Node*> findFigures(const Node& field) {
        std::vector<Node*> figures;
        for (const Ref<Node>& one : field.getChildren()) {
            const float x = one->getPosition().x;
            // Leaves out whatever isn't a fighter and whoever is still beyond the edges. Of the
            // parts of a fighter only those at height 0 count as figures.
            if (dynamic_cast<Fighter*>(one.get()) == nullptr || x < 0 || x > stage().size().width) continue;
            for (const Ref<Node>& part : one->getChildren()) {
                if (part->getZOrder() == 0) figures.push_back(part.get());
            }
        }
        return figures;
    }
    static Point findFace(const Node& figure) {
        const std::string looks = pictureOf(figure);
        // The face is given as a share of the picture, because each kind is drawn differently:
        // captains have it further to the left, and riders higher up than men on foot.
        if (looks.starts_with("battle/captain")) return figure.toWorld(figure.at(0.32f, 0.7f));
        // The number at the end of the name holds the colours in front and the kind in its last
        // six digits: 100121050 becomes 121050. std::stoi stops at the point before the ending.
        const bool rides = isOnHorse(std::stoi(looks.substr(looks.rfind('_') + 1)) % 1'000'000);
        return figure.toWorld(rides ? figure.at(0.47f, 0.81f) : figure.at(0.49f, 0.75f));
    }
};

TEST_F(LineUpTest, EachFaceIsSeenAndBothSidesAreApart) {
    std::vector<Ref<HeroX>> heroes;
    const std::vector<BattlePiece> led = getBattlePieces(&heroes, parse(R"(
        roleInfo { roleName: "Maren" troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                 teamInfo { teamId: 1 soldierType: 120050 count: 60 } } }
        roleInfo { troopInfo { battleType: 0 heroInfo { baseHeroInfoId: 1106911 level: 3 }
                               teamInfo { teamId: 4 soldierType: 122050 count: 90 } } })"));
    const auto check = [&](const BattlePiece& piece, bool isFirst, FieldLook look, float depth) {
        const std::vector<Node*> figures = lineUp(piece, isFirst, look, depth);
        const float middle = stage().size().width / 2;
        EXPECT_GE(figures.size(), 2);
        for (Node* one : figures) {
            const std::string who = pictureOf(*one);
            const Point face = findFace(*one);
            EXPECT_TRUE(face.x > 0 && face.x < 2 * middle) << who;
            // Each fighter keeps at least a tenth of half the screen's width away from the middle,
            // which leaves an open strip between the sides.
            EXPECT_GT(std::abs(one->getParent()->getPosition().x - middle), 0.1f * middle) << who;
            for (Node* other : figures) {
                // Only those who are drawn later can hide somebody, so men further back, or at the
                // same height, needn't be compared.
                if (other->getParent()->getZOrder() > one->getParent()->getZOrder())
                    EXPECT_FALSE(covers(*other, face)) << pictureOf(*other) << " hides " << who;
            }
        }
    };
    // With axes, spears, bows, and on horses; few, some and many.
    for (const int own : {50, 150, 40, 30}) {
        for (const int foe : {50, 40, 30}) {
            for (const int men : {1, 6, 60}) {
                BattlePiece piece = led.front();
                // The piece is reused, so both heroes are set in each round, also to none: 0
                // stands for no leader, 1 for the player's and 2 for both.
                for (const int leaders : {0, 1, 2}) {
                    SCOPED_TRACE(formatStr("%d against %d, %d men, %d leaders", own, foe, men, leaders));
                    piece.attacker.hero = leaders > 0 ? led.front().attacker.hero : nullptr;
                    piece.defender.hero = leaders > 1 ? led.front().defender.hero : nullptr;
                    piece.attacker.soldierType = 120'000 + own;
                    piece.defender.soldierType = 122'000 + foe;
                    piece.attacker.countBefore = piece.defender.countBefore = men;
                    // A third of the attackers fall, rounded down: none of 1, 2 of 6 and 20 of 60.
                    // No defender is left, so in the later round the two sides differ as much as
                    // they can.
                    piece.attacker.countAfter = men - men / 3;
                    piece.defender.countAfter = 0;
                    for (const FieldLook look :
                         {FieldLook::Meadow, FieldLook::Ruins, FieldLook::Storm, FieldLook::VarnsCamp}) {
                        check(piece, true, look, 0.78f);
                        check(piece, false, look, 1.15f);
                    }
                }
            }
        }
    }
}

TEST_F(LineUpTest, WhileHeIsAskedBothSidesStandInARowWithOpenGroundBetweenThem) {
    constexpr float kApart = 0.1f;
    std::vector<Ref<HeroX>> heroes;
    BattlePiece piece = getBattlePieces(&heroes, parse(kTwoTroops)).front();
    piece.attacker.hero = heroes.front();
    piece.attacker.soldierType = 121'150;
    piece.attacker.countBefore = 60;
    piece.attacker.countAfter = 50;
    piece.defender.countAfter = 0;
    // The last number is how many foes are seen for so many men: one man is one figure, while 30
    // archers are shown as 5, 30 riders as 3 and 900 of another kind again as 5.
    for (const auto& [foe, men, seen] : {std::tuple{40, 1, 1}, {40, 30, 5}, {30, 30, 3}, {120, 900, 5}}) {
        SCOPED_TRACE(formatStr("%d men of %d", men, foe));
        piece.defender.soldierType = 122'000 + foe;
        piece.defender.countBefore = men;
        stage().getRootLayer()->removeAll();
        Node* field = stage().getRootLayer()->add(Node::create());
        // The round only stops to ask if it is allowed to and knows what the foes threaten with,
        // so the dilemma is made from the same kind that stands there.
        stage().getRootLayer()->add(ReplayRound::create({.piece = piece,
                                                         .field = field,
                                                         .ground = {.closeness = Ground::kOfTroops},
                                                         .isOrdered = true,
                                                         .dilemma = findMenace(piece.defender.soldierType)}));
        ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.find<OrderCall>() != nullptr; }, 9));
        // A second after the question has come they have all reached the row in which they wait.
        m_oRobot.wait(1);
        std::vector<Node*> figures;
        for (const Ref<Node>& one : field->getChildren()) {
            if (dynamic_cast<Fighter*>(one.get()) == nullptr) continue;
            for (const Ref<Node>& part : one->getChildren()) {
                if (part->getZOrder() == 0) figures.push_back(part.get());
            }
        }
        const float middle = stage().size().width / 2;
        int foes = 0;
        for (const Node* one : figures) {
            // The point lies at the feet, a little left of the middle of the picture, because
            // weapons need room on its other side.
            const Point place = one->toWorld(one->at(0.46f, 0));
            const bool isFoe = place.x > middle;
            foes += isFoe ? 1 : 0;
            // Foes are mirrored, which makes their scale negative. A man on the wrong side, or one
            // who turns his back to the middle, fails here.
            EXPECT_EQ(isFoe, one->getParent()->getScaleX() < 0) << pictureOf(*one) << " looks at his foes";
            EXPECT_GT(std::abs(place.x - middle), kApart * middle) << pictureOf(*one);
            // Stricter than in the line-ups above: nobody may cover anybody's face, whoever is
            // drawn in front, because they are meant to stand side by side.
            for (Node* other : figures) {
                if (other != one) EXPECT_FALSE(covers(*other, findFace(*one))) << pictureOf(*other);
            }
        }
        EXPECT_EQ(foes, seen);
    }
}

TEST(FormationTest, HorsesStandBeforeRocksAndNotOnThem) {
    for (const FieldLook look : {FieldLook::Ruins, FieldLook::Rocks}) {
        const Formation formation({.look = look});
        // A smaller y is nearer to whoever watches. The place of a horse has to be below that of
        // the scenery, or it would seem to stand on the stones.
        for (const auto kind : {Formation::Kind::Led, Formation::Kind::Riders})
            EXPECT_LT(formation.getHome(BattleSide::Defence, 1, kind).y, formation.getScenery()->place.y);
    }
}

TEST_F(LineUpTest, WhoeverIsHitHidesNobody) {
    // 17 steps after the line-up the blow is about to fall, and the next four show whoever is hit
    // on his way back or down.
    constexpr int kUntilBlow = 17;
    constexpr int kFlight = 4;
    const auto isHit = [](const Node* one) {
        const std::string picture = pictureOf(*one);
        return picture.starts_with("battle/reel_") || picture.starts_with("battle/tumble_");
    };
    std::vector<Ref<HeroX>> heroes;
    BattlePiece piece = getBattlePieces(&heroes, parse(kTwoTroops)).front();
    piece.attacker.hero = heroes.front();
    piece.attacker.countBefore = piece.defender.countBefore = 60;
    piece.attacker.countAfter = 55;
    piece.defender.countAfter = 0;
    // Kept apart, because the defenders get the same hero in the last case and none in the others.
    const auto leader = piece.attacker.hero;
    for (const auto& [own, foe, areFoesLed] :
         {std::tuple{150, 40, false}, {50, 150, false}, {30, 50, false}, {150, 30, true}}) {
        SCOPED_TRACE(formatStr("%d against %d", own, foe));
        piece.attacker.soldierType = 120'000 + own;
        piece.defender.soldierType = 122'000 + foe;
        piece.defender.hero = areFoesLed ? leader : nullptr;
        lineUp(piece, false, FieldLook::Meadow, 1);
        const Node& field = *stage().getRootLayer()->getChildren().front();
        for (int i = 0; i < kUntilBlow; ++i) stage().step(kFrame);
        size_t hits = 0;
        for (int i = 0; i < kFlight; ++i) {
            stage().step(kFrame);
            const std::vector<Node*> figures = findFigures(field);
            const auto victim = std::ranges::find_if(figures, isHit);
            // Before the blow lands and after he has gone there is no victim to look at. The count
            // of hits below makes sure that this doesn't hold for all four frames.
            if (victim == figures.end()) continue;
            ++hits;
            // One man is hit at a time. His picture is wider than that of somebody who stands, so
            // it is checked against each other face, whatever is drawn in front.
            EXPECT_EQ(std::ranges::count_if(figures, isHit), 1);
            for (const Node* one : figures) {
                if (one != *victim) EXPECT_FALSE(covers(**victim, findFace(*one))) << pictureOf(*one);
            }
        }
        EXPECT_GT(hits, 0);
    }
}

/// Somebody in a battle, and the small squares of the window in which he is seen.
struct Figure {
    // Paints the body alone on an empty canvas, so that what lies in front of it in the scene
    // doesn't matter, and remembers which squares it fills.
    Figure(Node& body, int z) : who(pictureOf(body)), order(z) {
        constexpr float kSquares = 0.25f;
        const Size size = stage().size() * kSquares;
        // A quarter of the stage in each direction, with y turned round, as rows of a picture run
        // downwards. The canvas is the same size for each figure of a stage, so equal numbers mean
        // the same place on the screen.
        const Canvas canvas{toInt(size.width), toInt(size.height), {kSquares, 0, 0, -kSquares, 0, size.height}};
        const Affine toWorld = body.getParent()->getWorldTransform();
        const Bitmap seen = stage().renderer().paint(canvas, [&] { body.visit(stage().renderer(), toWorld, 1); });
        for (int y = 0; y < seen.height; ++y) {
            for (int x = 0; x < seen.width; ++x) {
                // A square counts if it is more than half opaque. Its number is the row times the
                // width plus the column, which is different for each square.
                if (seen.at(x, y)[3] > 127) squares.insert(y * seen.width + x);
            }
        }
    }
    /// Whoever runs or falls passes others.
    bool keepsHisPlace() const {
        // The poses in which somebody stays where he was put. A pose that isn't named here is left
        // out of the comparison by NobodyStandsInHisNeighbour.
        constexpr const char* kPoses[] = {"warrior_", "swing_", "strike_", "parry_", "cheer_", "tremble_", "captain_"};
        return std::ranges::any_of(kPoses,
                                   [this](const char* pose) { return who.starts_with("battle/" + std::string(pose)); });
    }
    /// A part of him.
    float getHiddenBy(const Figure& other) const {
        // Only a figure with a higher order can hide this one, so it isn't hidden by itself
        // either. A body without squares gives 0 instead of a division by zero.
        if (other.order <= order || squares.empty()) return 0;
        // With 200 squares of which the other one fills 50 the result is 0.25. Each neighbour is
        // measured by itself, so what several hide together isn't added up.
        const auto hidden = std::ranges::count_if(squares, [&](int one) { return other.squares.contains(one); });
        return static_cast<float>(hidden) / static_cast<float>(squares.size());
    }

    std::string who;
    int order;
    std::set<int> squares;
};

TEST_F(BattleRepLayerTest, NobodyStandsInHisNeighbour) {
    // Until somebody has won.
    constexpr float kSeconds = 3.5f;
    constexpr float kBetween = 0.5f;
    // Goes through all pairs of a row in both directions. The pair of a figure with itself gives 0
    // and passes.
    const auto check = [](const std::vector<Figure>& row, float most) {
        for (const Figure& one : row) {
            for (const Figure& other : row)
                EXPECT_LT(one.getHiddenBy(other), most) << other.who << " hides " << one.who;
        }
    };
    constexpr const char* kLed = "heroInfo { baseHeroInfoId: 1100111 level: 5 }";
    // Spears against bows, axes against riders with a leader, and riders against bows.
    for (const auto& [own, men, leader, foe, foes] :
         {std::tuple{150, 26, "", 40, 10}, {50, 50, kLed, 30, 112}, {30, 40, kLed, 40, 30}}) {
        SCOPED_TRACE(formatStr("%d against %d", own, foe));
        battleEnd report = parse(formatStr(R"(
            dstNodeId: 2113001
            roleInfo { roleName: "Maren" troopInfo { battleType: 4 %s teamInfo { teamId: 1 soldierType: %d count: %d } } }
            roleInfo { troopInfo { battleType: 0 %s teamInfo { teamId: 3 soldierType: %d count: %d } } })",
                                           kLed, 121'000 + own, men, leader, 122'000 + foe, foes));
        decideBattle(report);
        Node* screen = open(report, false);
        pass(ReplayRound::kBannerTime);
        size_t seen = 0;
        // Seven looks, half a second apart, from the end of the banner on. Time is moved in the
        // head of the loop, so the first look comes before any step.
        for (float time = 0; time < kSeconds; time += kBetween, pass(kBetween)) {
            const Node& fray = m_oRobot.see<Fray>();
            std::vector<Figure> far;
            std::vector<Figure> near;
            // The crowd far away consists of single pictures with an order of their own. Near
            // fighters have several parts, which all get the order of the man, so his own parts
            // don't count as hiding each other.
            for (const Ref<Node>& man : fray.getChildren()) far.emplace_back(*man, man->getZOrder());
            for (const Ref<Node>& one : fray.getParent()->getChildren()) {
                if (dynamic_cast<Fighter*>(one.get()) == nullptr) continue;
                for (const Ref<Node>& part : one->getChildren()) near.emplace_back(*part, one->getZOrder());
            }
            for (std::vector<Figure>* row : {&far, &near}) {
                std::erase_if(*row, [](const Figure& one) { return !one.keepsHisPlace(); });
                // Counted after the runners have been removed, so that the check of 40 figures
                // below proves that something was really compared.
                seen += row->size();
                // Far away is a crowd.
                check(*row, row == &far ? 0.8f : 0.4f);
            }
        }
        EXPECT_GT(seen, 40);
        closeScreen(screen);
    }
}

TEST_F(BattleRepLayerTest, ABlowLandsOnSomebody) {
    // Both sights go by the name of the picture: the flash is where the weapon lands, and the
    // struck are those who reel or ward it off.
    const Sight flash{"where a weapon lands", [](const Node& node) {
                          return pictureOf(node) == "shot/thrust.png" || pictureOf(node) == "shot/slash.png";
                      }};
    const Sight struck{"whoever is struck", [](const Node& node) {
                           const std::string picture = pictureOf(node);
                           return picture.starts_with("battle/reel_") || picture.starts_with("battle/parry_");
                       }};
    // On open ground, and below a wall on which archers stand.
    for (const auto& [weapon, foe, place] :
         {std::tuple{150, 50, 1'022'001}, {50, 50, 1'022'001}, {150, 40, 1'021'001}}) {
        SCOPED_TRACE(formatStr("%d against %d at %d", weapon, foe, place));
        battleEnd report = parse(formatStr(R"(
            roleInfo { roleName: "Maren" troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: %d count: 60 } } }
            roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: %d count: 30 } } }
            baseWildId: %d)",
                                           120'000 + weapon, 122'000 + foe, place));
        decideBattle(report);
        Node* screen = open(report, false);
        ASSERT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(flash); }, 18));
        const Node& blow = m_oRobot.see(flash);
        const Point lands = blow.toWorld(blow.at(0.5f, 0.5f));
        // Moves the point into the man's own picture, where a mirrored figure needs no special
        // case, and asks whether it lies in the middle three fifths of its width.
        const auto isHit = [lands](const Node* man) {
            const Point at = man->toNode(lands);
            // The room around him is for his weapon.
            return at.x > 0.2f * man->getWidth() && at.x < 0.8f * man->getWidth() && at.y > 0 &&
                   at.y < man->getHeight();
        };
        EXPECT_TRUE(std::ranges::any_of(m_oRobot.all(struck), isHit));
        closeScreen(screen);
    }
}

/// Lacks pictures of battles: all of them, or one part of three.
class PeacefulPainter final : public StandInPainter {
public:
    static constexpr size_t kParts = 3;
    // Wraps the painter of all the tests by reference, so that one has to live longer. What isn't
    // missing is passed on to it.
    PeacefulPainter(StandInPainter& all, size_t part) : m_rAll(all), m_uPart(part) {}
    Bitmap paint(std::string_view name) override { return isMissing(name) ? Bitmap() : m_rAll.paint(name); }
    float getFineness(std::string_view name) const override { return m_rAll.getFineness(name); }
    bool hasFrame(std::string_view name) override { return !isMissing(name) && m_rAll.hasFrame(name); }

private:
    // Only pictures from folders of battles can be missing. For part 0, 1 or 2 the hash of the
    // name decides, so each picture is missing in exactly one of these runs; with 3, the number of
    // parts, all are missing.
    bool isMissing(std::string_view name) const {
        constexpr std::string_view kOfBattles[] = {"battle/", "duel/",        "field/",   "shot/",      "vista/",
                                                   "emblem/", "CardSoldier/", "AdrMain/", "SecondUIBG/"};
        const auto isIn = [name](std::string_view folder) { return name.starts_with(folder); };
        return std::ranges::any_of(kOfBattles, isIn) &&
               (m_uPart == kParts || std::hash<std::string_view>()(name) % kParts == m_uPart);
    }
    StandInPainter& m_rAll;
    size_t m_uPart;
};

TEST_F(BattleRepLayerTest, GoesOnWithoutItsPictures) {
    // One ends with a ribbon, and the other with a duel.
    battleEnd siege = parse(std::string(kSkirmish) + "wallDefendInfo { wallLevel: 2 ArrowTowerCount: 2 }");
    battleEnd duel = parse(R"(
        roleInfo { roleName: "Maren" troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                 teamInfo { teamId: 1 soldierType: 120050 count: 90 } } }
        roleInfo { troopInfo { battleType: 0 heroInfo { baseHeroInfoId: 1106911 level: 1 }
                               teamInfo { teamId: 4 soldierType: 122050 count: 20 } } }
        baseWildId: 1024001)");
    decideBattle(siege);
    decideBattle(duel);
    // Runs up to and including kParts: three times with a third of the pictures gone, and once
    // with none at all.
    for (size_t part = 0; part <= PeacefulPainter::kParts; ++part) {
        PeacefulPainter painter(getPainter(), part);
        pictures().setStandIn(&painter);
        // Pictures that were made earlier would still be there, so they are dropped and the new
        // painter is asked for each one.
        pictures().dropAll();
        for (const battleEnd* report : {&siege, &duel}) {
            const bool isReport = report == &siege;
            Node* screen = open(*report, isReport);
            // Time enough for both battles to end. The report has to be still open then and is
            // closed by hand; the duel has closed itself.
            pass(25);
            EXPECT_EQ(isOpen(), isReport);
            if (isReport) closeScreen(screen);
        }
    }
    // The painters of the loop are gone by now, so the one that serves all tests is put back, and
    // what was made without it is dropped.
    pictures().setStandIn(&getPainter());
    pictures().dropAll();
}

TEST_F(BattleRepLayerTest, AttackersStandOnTheLeftOfAMirroredScreen) {
    // As a report does in Arabic.
    setMirrored(*stage().getRootLayer(), true);
    open(parse(kSkirmish));
    pass(2);
    const float middle = stage().size().width / 2;
    // Both look at their foe.
    for (const auto& [picture, side] : {std::pair("warrior_100121050.png", 1.0f), {"warrior_200122050.png", -1.0f}}) {
        const std::vector<Node*> soldiers = m_oRobot.all(::picture(formatStr("battle/%s", picture)));
        ASSERT_FALSE(soldiers.empty()) << picture;
        for (const Node* soldier : soldiers) {
            const Point feet = soldier->toWorld({});
            EXPECT_GT((middle - soldier->toWorld(soldier->at(0.46f, 0)).x) * side, 0);
            // Ten units to the right within the picture must also lead to the right on the screen
            // for attackers, and to the left for their foes. Mirroring the whole screen would turn
            // this round, although the places might still be right.
            EXPECT_GT((soldier->toWorld({10, 0}).x - feet.x) * side, 0);
        }
    }
    EXPECT_LT(m_oRobot.see("Maren").toWorld({}).x, middle);
}

TEST_F(BattleRepLayerTest, OutsideOfReportsItClosesByItself) {
    const battleEnd report = parse(kSkirmish);
    open(report, false);
    EXPECT_FALSE(m_oRobot.sees(picture(kPause)));
    EXPECT_FALSE(m_oRobot.sees(picture(kNext)));
    // The fight waits while his men's deeds are seen.
    const float longest = 2 + 3.6f * static_cast<float>(getBattlePieces(nullptr, report).size()) + 5.8f +
                          2 * GreatDeed::kSeconds +
                          // The drum waits for him.
                          9 * ChargeCall::kBeat;
    pass(longest);
    EXPECT_FALSE(isOpen());
    open(report, false);
    // The second battle is skipped before anything has happened and has to close at once.
    m_oRobot.tap("Skip");
    EXPECT_FALSE(isOpen());
}

TEST_F(BattleRepLayerTest, TellsWhoFights) {
    open(parse(R"(
        roleInfo { roleName: "Maren" troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 120050 count: 60 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 55 } } }
        wallDefendInfo { trapCount: 2 raceType: 2 })"));
    // Traps strike; soldiers only bear it.
    EXPECT_EQ(read(BattleSide::Attack, SidePanel::kPower), "--");
    EXPECT_EQ(countSoldiers(BattleSide::Defence), 2);
    EXPECT_EQ(read(BattleSide::Defence, SidePanel::kName), "--");
    // Nobody leads them.
    for (const char* soldier : {"CardSoldier/s_100121050.pvr.ccz", "CardSoldier/s_200122400.pvr.ccz"})
        EXPECT_TRUE(m_oRobot.sees(Sight(picture(soldier)).in(a<SidePanel>()))) << soldier;
    // Whoever comes after them doesn't stand among them.
    const Sight trap = Sight(picture("battle/warrior_200122400.png")).in(a<Fighter>());
    EXPECT_TRUE(m_oRobot.sees(trap));
    // Leaves the first round behind; the traps' figure must go with it. The number of the round
    // decides, because the soldiers who come next may look like anybody.
    m_oRobot.until([&] { return getRound() == 2; }, 8);
    EXPECT_FALSE(m_oRobot.sees(trap));
}

TEST_F(BattleRepLayerTest, ALongNameStandsInOneLine) {
    open(parse(R"(
        roleInfo { roleName: "Maren" troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 120050 count: 300 } } }
        roleInfo { roleName: "Osric of the Seven Green Valleys" troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 40 } } })"));
    pass(1);
    // The second panel is that of the defenders, as the player attacks. The name may be cut or
    // made smaller, but its beginning has to stay and no second line may appear.
    const auto* name = m_oRobot.all(a<SidePanel>()).at(1)->child<Label>(SidePanel::kName);
    EXPECT_EQ(name->getLines().size(), 1);
    EXPECT_TRUE(name->getText().starts_with("Osric of"));
    EXPECT_EQ(m_oRobot.findFaults(), "");
}

TEST_F(BattleRepLayerTest, ThePlayersOwnAreBlueOnTheLeftAndAllOthersRed) {
    // Whoever attacks, and of whatever house he is.
    for (const auto& [attacker, defender, house] :
         {std::tuple{"Maren", "Osric", 2}, {"Osric", "Maren", 1}, {"Maren", "", 2}}) {
        SCOPED_TRACE(std::string(attacker) + " attacks " + defender);
        open(parse(formatStr(R"(
            roleInfo { roleName: "%s" raceType: 1 troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 121050
                                                                                       count: 60 } } }
            roleInfo { roleName: "%s" raceType: %d troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050
                                                                                        count: 55 } } })",
                             attacker, defender, house)));
        pass(3);
        const float middle = stage().size().width / 2;
        // The flags also show each lord's house, and rebels carry the wolf. A foe of the player's own house has another
        // animal.
        constexpr int own = 21;
        // The number of the foes' banner depends on whether the defender has a name: 82 for rebels
        // and 32 for a lord.
        const int foes = defender[0] == 0 ? 82 : 32;
        for (const auto& [thing, blue, red] : {std::tuple{"banner", own, foes}, {"side", 1, 2}}) {
            const auto x = [&, name = thing](int looks) {
                return middleOf(m_oRobot.see(picture(formatStr("battle/%s_%d.png", name, looks)))).x;
            };
            // The player's things are left of the middle in all three cases, also when he defends,
            // so it isn't the attacker who is always on the left.
            EXPECT_LT(x(blue), middle) << thing;
            EXPECT_GT(x(red), middle) << thing;
        }
        m_oRobot.tap("Back");
        pass(1);
    }
}

TEST_F(BattleRepLayerTest, TheLeadersSkillDecidesTheBattleWhereItHelps) {
    // For infantry, for archers, and against cavalry. Where it doesn't, soldiers say what they see.
    for (const auto& [skill, helps] : {std::pair(101, true), {102, false}, {107, false}}) {
        open(parse(formatStr(R"(
            roleInfo { roleName: "Maren" troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 9 skillId1: %d
                                                                              skillLev1: 1 }
                                                     teamInfo { teamId: 1 soldierType: 120050 count: 60 } } }
            roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 6 } } })",
                             skill)));
        pass(2.8f);
        EXPECT_EQ(m_oRobot.sees("Sharp Blades!"), helps) << skill;
        EXPECT_EQ(m_oRobot.sees("Attack of infantry +6%"), helps) << skill;
        // The band itself is there in each case, and only its words differ. This keeps the two
        // checks above from passing or failing because nothing was said at all.
        EXPECT_TRUE(m_oRobot.sees(picture("battle/call_1.png"))) << "his men say something else";
        m_oRobot.tap("Back");
        pass(1);
    }
}

TEST_F(BattleRepLayerTest, AnotherLeaderIsAnnouncedWithHisMen) {
    const battleEnd report = parse(kTwoTroops);
    const std::vector<BattlePiece> pieces = getBattlePieces(nullptr, report);
    // The first troop of the foes has no leader, so he can only be announced in a later round.
    ASSERT_EQ(pieces.front().defender.hero, nullptr);
    open(report);
    int announced = 0;
    for (size_t round = 1; round < pieces.size(); ++round) {
        m_oRobot.tap(picture(kNext));
        pass(0.3f);
        if (!m_oRobot.sees("Kell is here!")) continue;
        // When he comes, his first 12 men are in the panel and his other 9 are told of beside
        // them.
        EXPECT_EQ(read(BattleSide::Defence, SidePanel::kSoldiers), "12");
        EXPECT_TRUE(m_oRobot.sees(Sight("9").in(a<SidePanel>())));
        ++announced;
    }
    // He leads two teams and so perhaps several rounds, but his arrival is told once.
    EXPECT_EQ(announced, 1);
}

/// A player's troop against those who guard Lord Varn, in a place where others live, too.
constexpr const char* kVarnsCamp = R"(
    roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                             teamInfo { teamId: 1 soldierType: 120030 count: 28 }
                                             teamInfo { teamId: 2 soldierType: 120150 count: 25 } } }
    roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: %d count: 18 }
                                         teamInfo { teamId: 4 soldierType: %d count: 13 } } }
    baseWildId: 1027001)";

TEST_F(BattleRepLayerTest, ABattleWithoutRoundsIsShown) {
    // A troop without any team gives no pair that could fight. The screen has to open all the same
    // and to close at a tap.
    open(parse(R"(roleInfo { roleName: "Maren" troopInfo { battleType: 4 } })"), false);
    pass(1);
    m_oRobot.tap("Skip");
    pass(1);
    EXPECT_FALSE(isOpen());
}

TEST_F(BattleRepLayerTest, ManySmallRoundsBecomeOneThatCostsAsMuch) {
    battleEnd camp = parse(formatStr(kVarnsCamp, 127'140, 127'120));
    // Fewer men than in the text, 17 instead of 28, so the first team isn't strong enough to end
    // the battle alone and there are more than two rounds to gather.
    camp.mutable_roleinfo(0)->mutable_troopinfo(0)->mutable_teaminfo(0)->set_count(17);
    const std::vector<BattlePiece> told = getBattlePieces(nullptr, camp);
    std::vector<BattlePiece> seen = told;
    gatherLastStand(seen);
    ASSERT_GT(told.size(), 2U);
    EXPECT_LT(seen.size(), told.size());
    // Adds up the losses of both sides over all rounds. Gathering may only change how they are
    // spread, so the sums before and after have to be equal.
    const auto countLost = [](const std::vector<BattlePiece>& battle) {
        std::pair<int, int> lost;
        for (const auto& [stage, attacker, defender] : battle) {
            lost.first += attacker.countBefore - attacker.countAfter;
            lost.second += defender.countBefore - defender.countAfter;
        }
        return lost;
    };
    EXPECT_EQ(countLost(seen), countLost(told));
    EXPECT_EQ(seen.back().defender.countAfter, 0);
    // The last round must have grown: it begins with more foes than it did in the report, and it
    // leaves none.
    EXPECT_GT(seen.back().defender.countBefore, told.back().defender.countBefore);
}

TEST_F(BattleRepLayerTest, NobodyIsCountedTwiceWhereManyRoundsBecomeOne) {
    for (const int rebels : {11, 60, 110}) {
        SCOPED_TRACE(rebels);
        std::vector<BattlePiece> battle = getBattlePieces(nullptr, parse(formatStr(R"(
            roleInfo { roleName: "Maren" troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 121150 count: 116 }
                                                                   teamInfo { teamId: 2 soldierType: 121050 count: 18 } } }
            roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122040 count: 3 }
                                                 teamInfo { teamId: 4 soldierType: 122050 count: %d } } })",
                                                                                   rebels)));
        gatherLastStand(battle);
        const ItemPiece& own = battle.front().attacker;
        // The player sent 116 and 18. Those who fight and those who wait have to give 134 in the
        // first round; a team that was gathered and still waits would be counted twice.
        EXPECT_EQ(own.countBefore + countWaiting(own), 134);
        EXPECT_EQ(countLeft(battle, BattleSide::Attack).front(), 134);
        // All foes are there at the beginning, so 11 rebels and the 3 of the first team make 14.
        EXPECT_EQ(countLeft(battle, BattleSide::Defence).front(), rebels + 3);
    }
}

TEST(LastStandTest, ArmiesOfAnySizeAreCounted) {
    constexpr int kMost = std::numeric_limits<int>::max();
    std::vector<BattlePiece> battle;
    for (const int men : {kMost, kMost, 5}) {
        BattlePiece& round = battle.emplace_back();
        round.attacker = {.soldierType = 120050, .countBefore = kMost, .countAfter = kMost, .teamId = 1};
        // The vector has already grown when its size is read, so the foes' teams are numbered 1, 2
        // and 3, while the attackers are one team throughout.
        round.defender = {.soldierType = 122050, .countBefore = men, .teamId = static_cast<int64_t>(battle.size())};
    }
    gatherLastStand(battle);
    ASSERT_EQ(battle.size(), 2);
    // The last two rounds become one. Its foes would be the greatest int plus 5, which an int
    // can't hold, so the sum has to stop at the greatest.
    EXPECT_EQ(battle[1].defender.countBefore, kMost);
}

TEST(LastStandTest, WhereManyMeetTheyFallInWavesAndLoseAsMany) {
    // 90 men on each side fight in a single round, and from 219 on the same loss is spread over
    // three. 3000 don't give more waves than that.
    for (const auto& [men, rounds] : {std::pair(90, 1U), {219, 3U}, {3000, 3U}}) {
        std::vector<BattlePiece> battle(1);
        battle[0].stage = BattleStage::Melee;
        battle[0].attacker = {.soldierType = 121050, .countBefore = men, .countAfter = men / 2, .teamId = 1};
        battle[0].defender = {
            .soldierType = 122050, .countBefore = men, .countAfter = men / 10, .flees = true, .teamId = 2};
        gatherLastStand(battle);
        ASSERT_EQ(battle.size(), rounds);
        EXPECT_EQ(battle.front().attacker.countBefore, men);
        // The end is that of the one round before it was divided. Of 219 men on each side 109
        // attackers and 21 defenders are left.
        EXPECT_EQ(battle.back().attacker.countAfter, men / 2);
        EXPECT_EQ(battle.back().defender.countAfter, men / 10);
        EXPECT_TRUE(battle.back().defender.flees);
        if (rounds == 1) continue;
        // Only the last wave runs. If the first carried the mark, too, they would flee and be back
        // in the next round.
        EXPECT_FALSE(battle.front().defender.flees);
        for (size_t i = 0; i < rounds; ++i) {
            const auto& [stage, attacker, defender] = battle[i];
            const int fallen = defender.countBefore - defender.countAfter;
            // Of 219 defenders 198 are lost in all, and each wave has to take between 54 and 109
            // of them, so none is a trifle and none decides it alone.
            EXPECT_GE(fallen, men / 4);
            EXPECT_LE(fallen, men / 2);
            // Each wave begins with those whom the one before has left, so nobody is lost or added
            // in between.
            if (i > 0) EXPECT_EQ(defender.countBefore, battle[i - 1].defender.countAfter);
        }
    }
}

TEST(LastStandTest, EachKindOfFoesFallsInItsOwnWay) {
    constexpr int kLost = 1000;
    std::set<int> left;
    // Many are left of the player's men, or hardly more than of his foes.
    for (const int men : {3500, 1300}) {
        for (const int foes : {122030, 122040, 122050}) {
            SCOPED_TRACE(formatStr("%d against %d", men, foes));
            std::vector<BattlePiece> battle(1);
            battle[0].stage = BattleStage::Melee;
            battle[0].attacker = {.soldierType = 121150, .countBefore = men, .countAfter = men - kLost, .teamId = 1};
            battle[0].defender = {.soldierType = foes, .countBefore = 1280, .teamId = 2};
            // Splits the single round in two and gives back the place of the first clash, here 0.
            ASSERT_EQ(meetAtOnce(battle, BattleSide::Attack, {}), 0U);
            ASSERT_EQ(battle.size(), 2U);
            // Whoever will lie in the infirmary has to fall in the first part already, because an
            // order given there can only save men who have fallen by then.
            EXPECT_GE(men - battle[0].attacker.countAfter, countInjured(kLost)) << "whoever lies in bed has fallen";
            EXPECT_LE(battle[0].defender.countAfter, battle[0].attacker.countAfter);
            // Moves losses of the defenders between the two parts. They must still fit together
            // afterwards: the second begins with what the first leaves.
            hastenLosses(battle, 0, BattleSide::Defence);
            EXPECT_EQ(battle[1].defender.countBefore, battle[0].defender.countAfter);
            if (men == 3500) left.insert(battle[0].defender.countAfter);
        }
    }
    // With 3500 men the three kinds of foes leave three different numbers after the first clash.
    // The smaller army isn't counted, as its own size may limit the losses there.
    EXPECT_EQ(left.size(), 3U);
}

TEST(TideTest, WhoeverIsSparedFightsOnInHisOwnTeam) {
    // A round in which ten of the team fall; the other side plays no part here.
    const auto fight = [](int64_t team, int before) {
        BattlePiece round;
        round.attacker = {.countBefore = before, .countAfter = before - 10, .teamId = team};
        return round;
    };
    std::vector<BattlePiece> battle;
    for (const auto& [team, before] : {std::pair{1, 100}, {2, 50}, {2, 40}, {1, 90}})
        battle.push_back(fight(team, before));
    spareMen(battle, 0, BattleSide::Attack, 15);
    std::vector<int> after;
    for (const BattlePiece& round : battle) after.push_back(round.attacker.countAfter);
    // Fifteen are spared from the first round on. Its ten fallen all live, and the other five are
    // taken from the second, which ends at 45. The survivors stay in their teams: the later round
    // of team 2 ends at 35 instead of 30, and that of team 1 at 90 instead of 80.
    EXPECT_EQ(after, std::vector({100, 45, 35, 90}));
}

TEST_F(BattleRepLayerTest, NobodyWaitsForTheLastFew) {
    // Also not behind a wall.
    for (const char* wall : {"", "wallDefendInfo { wallLevel: 2 ArrowTowerCount: 2 roleName: \"Osric\" }"}) {
        SCOPED_TRACE(wall);
        const std::vector<BattlePiece> told = getBattlePieces(nullptr, parse(std::string(R"(
            roleInfo { roleName: "Maren" troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 120050 count: 900 }
                                                                   teamInfo { teamId: 2 soldierType: 120040 count: 900 } } }
            roleInfo { roleName: "Osric" troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122030 count: 300 }
                                                                   teamInfo { teamId: 4 soldierType: 122040 count: 30 }
                                                                   teamInfo { teamId: 5 soldierType: 122050 count: 5 } } })") +
                                                                             wall));
        std::vector<BattlePiece> battle = told;
        gatherLastStand(battle);
        EXPECT_LT(battle.size(), told.size());
        // There is one number for the beginning of each round and one more for the end, so the
        // last round begins at size - 1 and back() is what is left of them.
        const auto left = countLeft(battle, BattleSide::Defence);
        // The last round starts with at least a third of all foes. Without the wall they are 335,
        // so it needs 112 or more, not the 5 axemen who would have come last.
        EXPECT_GE(3 * left[battle.size() - 1], left.front());
        EXPECT_EQ(left.back(), 0);
        // How the rounds are gathered must not change what the battle costs the player.
        EXPECT_EQ(countLeft(battle, BattleSide::Attack).back(), countLeft(told, BattleSide::Attack).back());
    }
}

TEST_F(BattleRepLayerTest, ALeaderWhoComesLaterFightsWithHisOwnMen) {
    // The captain's few riders come when the rebels have fallen.
    std::vector<BattlePiece> battle = getBattlePieces(nullptr, parse(R"(
        roleInfo { roleName: "Maren" troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                 teamInfo { teamId: 1 soldierType: 120030 count: 90 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 2 soldierType: 122050 count: 30 }
                                             teamInfo { teamId: 3 soldierType: 122040 count: 10 } }
                   troopInfo { battleType: 1 heroInfo { baseHeroInfoId: 1106911 level: 1 }
                               teamInfo { teamId: 4 soldierType: 122030 count: 12 } } }
        baseWildId: 1027001)"));
    // The last few are usually gathered into one round. Here the captain's 12 must not be put
    // together with the men who fought before he came, as the round would then show him with
    // strangers.
    gatherLastStand(battle);
    const auto isLed = [](const BattlePiece& round) { return round.defender.hero != nullptr; };
    const auto first = std::ranges::find_if(battle, isLed);
    ASSERT_NE(first, battle.end());
    EXPECT_EQ(first->defender.countBefore, 12);
    // Makes sure that there is a round before his, which the next check reads.
    ASSERT_NE(first, battle.begin());
    EXPECT_EQ(countWaiting((first - 1)->defender), 12) << "they are told of before";
}

TEST_F(BattleRepLayerTest, OnlyThoseWhomNobodyHasToldOfComeFromAnAmbush) {
    // The place alone changes what is known: both battles have the same armies, but at one camp
    // nobody has told of the second troop and at the other scouts have seen it.
    const auto fight = [this](int camp) {
        open(parse(R"(
            roleInfo { roleName: "Maren" troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                     teamInfo { teamId: 1 soldierType: 120150 count: 70 }
                                                     teamInfo { teamId: 7 soldierType: 120030 count: 20 } } }
            roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 2 soldierType: 122050 count: 30 }
                                                 teamInfo { teamId: 3 soldierType: 122040 count: 10 } }
                       troopInfo { battleType: 1 heroInfo { baseHeroInfoId: 1106911 level: 1 }
                                   teamInfo { teamId: 4 soldierType: 122030 count: 12 }
                                   teamInfo { teamId: 5 soldierType: 122040 count: 6 } } }
            baseWildId: )" +
                   std::to_string(camp)),
             false);
    };
    const auto countFoes = [this] { return std::stoi(read(BattleSide::Defence, SidePanel::kSoldiers)); };
    const auto hasCome = [this] { return m_oRobot.sees("Kell is here!"); };
    fight(1'027'002);
    // At first only the 30 and 10 who are known are counted, and the panel goes down to 0 as if
    // all were over.
    EXPECT_EQ(countFoes(), 40);
    EXPECT_TRUE(m_oRobot.until([&] { return countFoes() == 0; }, 40));
    EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees("You win!"); }, 1)) << "his men rejoice too early";
    const int own = countSoldiers(BattleSide::Attack);
    EXPECT_TRUE(m_oRobot.until(hasCome, 4));
    EXPECT_FALSE(m_oRobot.sees("You win!"));
    // The captain brings 12 and 6, and both are counted at once. The player's own number must not
    // change by their arrival.
    EXPECT_EQ(countFoes(), 18) << "all his men come with him";
    EXPECT_TRUE(m_oRobot.sees("Ambush! 18"));
    EXPECT_EQ(countSoldiers(BattleSide::Attack), own);
    m_oRobot.tap("Skip");
    pass(1);

    fight(1'027'001);
    // Here the 18 are counted from the beginning, which makes 58, and the battle goes on without a
    // word of victory in between.
    EXPECT_EQ(countFoes(), 58) << "scouts have seen where he sleeps";
    EXPECT_TRUE(m_oRobot.until([&] { return hasCome() || m_oRobot.sees("You win!"); }, 25));
    EXPECT_TRUE(m_oRobot.sees("Soldiers 18")) << "nobody thinks that he has won";
    EXPECT_EQ(countFoes(), 18);
}

TEST_F(BattleRepLayerTest, AWallIsNotCountedAmongThoseWhoComeOutFromBehindIt) {
    const auto panel = SidePanel::create(BattleSide::Defence, Colours::Foe, {300, 100}, true);
    // Feeds one team after another to the same panel and asks how many men it shows. The panel
    // remembers what it has shown, so the order of the calls matters.
    const auto meet = [&](int type, int count) {
        ItemPiece team;
        team.soldierType = type;
        team.countBefore = count;
        panel->show(team, 0);
        return panel->getMen();
    };
    constexpr int kFoot = 122150;
    constexpr int kWall = 1;
    EXPECT_EQ(meet(kFoot, 40), 40);
    EXPECT_EQ(meet(kWall, 900), 900);
    // After a wall of 900 the next team is counted afresh with its 25 men; neither the wall's
    // strength nor the 40 from before may be added.
    EXPECT_EQ(meet(kFoot, 25), 25);
}

TEST_F(BattleRepLayerTest, NobodyIsCountedOutWhoStillStands) {
    constexpr int kFoes = 9;
    open(parse(formatStr(R"(
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 120050
                                                                                      count: 60 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: %d } } })",
                         kFoes)),
         false);
    const auto countFoes = [this] { return countSoldiers(BattleSide::Defence); };
    // Tells in how many of the given poses and looks foes are seen. Each pair of pose and look
    // counts once, however many men share it, so it says whether anybody is there rather than how
    // many.
    const auto countIn = [this](std::initializer_list<const char*> poses) {
        int seen = 0;
        for (const int neighbour : {0, 1, 2}) {
            const int looks = inColours(129050, Colours::Foe) + kNeighbour * neighbour;
            for (const char* pose : poses) seen += m_oRobot.sees(picture(formatStr("battle/%s_%d.png", pose, looks)));
        }
        return seen;
    };
    const auto countStanding = [&] { return countIn({"warrior", "swing", "strike", "parry"}); };
    EXPECT_GT(countStanding(), 0);
    ASSERT_TRUE(m_oRobot.until([&] { return countFoes() < kFoes; }, 12));
    EXPECT_GT(countFoes(), 0) << "one after another falls, or runs";
    // The number reaches 0 within two seconds of the first loss. From then on nobody may stand or
    // fight, while some are still seen running.
    ASSERT_TRUE(m_oRobot.until([&] { return countFoes() == 0; }, 2));
    EXPECT_EQ(countStanding(), 0);
    EXPECT_GT(countIn({"run"}), 0);
    // The field is the winners' before all is over.
    EXPECT_TRUE(m_oRobot.until([&] { return countIn({"run", "reel", "tumble", "fallen"}) == 0; }, 2));
    EXPECT_TRUE(isOpen());
}

TEST_F(BattleRepLayerTest, TheFieldThinsOutAsSoldiersFall) {
    // Nobody waits until he has learned to order a charge.
    open(parse(R"(
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 120050
                                                                                      count: 120 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 100 }
                                             teamInfo { teamId: 4 soldierType: 122050 count: 40 } } })"),
         false);
    // Foes whose feet are on the ground, and those who lie there.
    const auto countFoes = [this](bool lie) {
        int foes = 0;
        for (const Ref<Node>& man : m_oRobot.see<Fray>().getChildren()) {
            const std::string name = pictureOf(*man);
            // The number of a foe's picture begins with a 2 and that of the player's with a 1. The
            // comparison is made before the two conditions are joined, so the same line counts
            // those who stand or those who lie.
            foes += name.find("_2") != std::string::npos && name.starts_with("battle/lies") == lie;
        }
        return foes;
    };
    const int before = countSoldiers(BattleSide::Defence);
    const int seen = countFoes(false);
    EXPECT_GE(seen, 5);
    EXPECT_EQ(countFoes(true), 0);
    ASSERT_TRUE(m_oRobot.until([&] { return countSoldiers(BattleSide::Defence) < before; }, 20));
    pass(1.2f);
    const int left = countSoldiers(BattleSide::Defence);
    ASSERT_GT(left, 0);
    // Figures stand for many soldiers, so their number has to shrink in proportion: if 7 stand for
    // 140 men, 100 men should be 5 figures. One more or less is allowed for rounding.
    EXPECT_NEAR(countFoes(false), seen * left / before, 1);
    EXPECT_GT(countFoes(true), 0);
    const Sight parries("somebody who wards off a blow",
                        [](const Node& node) { return pictureOf(node).starts_with("battle/parry"); });
    EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(Sight(parries).in(a<Fray>())); }, 3))
        << "whoever is left fights on";
}

TEST_F(BattleRepLayerTest, AGreatArmyStandsInRanksAndLosesWholeOnes) {
    // Counts the ranks of both sides together, by the names of their pictures.
    const auto countRanks = [this] {
        return m_oRobot
            .all(Sight("a rank", [](const Node& node) { return pictureOf(node).starts_with("battle/rank_"); }))
            .size();
    };
    size_t fewer = 0;
    for (const int men : {40, 150, 900, 9000}) {
        SCOPED_TRACE(men);
        battleEnd report = parse(formatStr(R"(
            roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 120050
                                                                                          count: %d } } }
            roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: %d } } })",
                                           men, men));
        decideBattle(report);
        open(report, false);
        pass(ReplayRound::kBannerTime);
        const size_t ranks = countRanks();
        // 40 men have no ranks, and from 150 on each greater army has more than the one before it,
        // whose number is kept for the next round.
        EXPECT_TRUE(men < 50 ? ranks == 0 : ranks > fewer) << ranks;
        fewer = ranks;
        ASSERT_TRUE(m_oRobot.until([&] { return countSoldiers(BattleSide::Defence) < men / 2; }, 40));
        pass(2);
        // After half of the defenders have fallen there are fewer ranks than at the start. Where
        // there were only two nothing can go, since each side keeps one.
        EXPECT_TRUE(ranks <= 2 || countRanks() < ranks) << "the last one of each side stays until the end";
        // The battle may have ended during the last two seconds, and then there is no button to
        // tap.
        if (isOpen()) m_oRobot.tap("Skip");
        pass(1);
    }
}

TEST_F(BattleRepLayerTest, ArchersShootFromBehindTheOthers) {
    open(parse(R"(
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4
            teamInfo { teamId: 1 soldierType: 121050 count: 60 } teamInfo { teamId: 2 soldierType: 121040 count: 60 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 150 } } })"),
         false);
    // Finds men by a part of their picture's name and gives back how far to the right they stand.
    // The kind is in the last digits, so archers and axemen of the player's colours can be told
    // apart.
    const auto findPlaces = [this](const char* kind) {
        std::vector<float> places;
        for (const Ref<Node>& man : m_oRobot.see<Fray>().getChildren()) {
            if (pictureOf(*man).find(kind) != std::string::npos) places.push_back(man->getPosition().x);
        }
        return places;
    };
    pass(4);
    const std::vector<float> archers = findPlaces("121040.png");
    const std::vector<float> axemen = findPlaces("121050.png");
    ASSERT_FALSE(archers.empty() || axemen.empty());
    // The foremost archer has to stay behind the foremost axeman, and on his own half of the field
    // as well.
    EXPECT_LT(std::ranges::max(archers), std::ranges::max(axemen));
    EXPECT_LT(std::ranges::max(archers), BMLayout::size().width / 2) << "one of them fights hand to hand";
}

TEST_F(BattleRepLayerTest, EachOfAMixedArmyIsSeen) {
    battleEnd report = parse(R"(
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 5 }
            teamInfo { teamId: 1 soldierType: 121050 count: 60 } teamInfo { teamId: 2 soldierType: 121040 count: 60 }
            teamInfo { teamId: 3 soldierType: 121030 count: 40 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 4 soldierType: 122050 count: 90 } } })");
    decideBattle(report);
    open(report, false);
    // All of them have come, and wait.
    pass(ReplayRound::kBannerTime);
    const Node& fray = m_oRobot.see<Fray>();
    std::vector<Node*> before = m_oRobot.all(a<Fighter>());
    std::map<int, int> kinds;
    const auto& men = fray.getChildren();
    // Goes from the last child to the first, that is from the front to the back. Each man only has
    // to be seen past those who are already in the list, which begins with the great figures
    // nearest to the viewer.
    for (auto man = men.rbegin(); man != men.rend(); ++man) {
        const std::string name = pictureOf(**man);
        if (!name.starts_with("battle/warrior_")) continue;
        const int kind = std::stoi(name.substr(name.rfind('_') + 1)) % 1000;
        ++kinds[kind];
        // The last three digits name the kind. Riders, with 30, have their faces elsewhere in the
        // picture than men on foot.
        const Point face = (*man)->toWorld(kind == 30 ? (*man)->at(0.47f, 0.81f) : (*man)->at(0.49f, 0.75f));
        for (Node* other : before) EXPECT_FALSE(covers(*other, face)) << pictureOf(*other) << " hides " << name;
        before.push_back(man->get());
    }
    // All three kinds have to be in the crowd, or the check of the faces would say nothing about a
    // mixed army.
    EXPECT_EQ(kinds.size(), 3);
}

TEST_F(BattleRepLayerTest, InACrowdAllHaveTheirOwnPlaceAndGreatRanksStandBehindThem) {
    open(parse(R"(
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4
            teamInfo { teamId: 1 soldierType: 121050 count: 2400 } teamInfo { teamId: 2 soldierType: 121030 count: 2400 }
            teamInfo { teamId: 3 soldierType: 121040 count: 1200 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 4 soldierType: 122030 count: 6000 } } })"),
         false);
    pass(ReplayRound::kBannerTime);
    std::vector<Point> men;
    float farthest = 0;
    for (const Ref<Node>& man : m_oRobot.see<Fray>().getChildren()) {
        if (!pictureOf(*man).starts_with("battle/warrior_")) continue;
        // Measured at the feet, because that is where somebody stands; the pictures themselves may
        // overlap in a crowd.
        const Point feet = man->toWorld(man->at(Fighter::kFeet.x, Fighter::kFeet.y));
        for (const Point other : men) EXPECT_GT((feet - other).length(), BMLayout::toUnits(24)) << pictureOf(*man);
        men.push_back(feet);
        farthest = std::max(farthest, feet.y);
    }
    EXPECT_GE(men.size(), 7);
    const auto ranks =
        m_oRobot.all(Sight("a rank", [](const Node& node) { return pictureOf(node).starts_with("battle/rank_"); }));
    EXPECT_GE(ranks.size(), 10);
    // A greater y is further away. Each rank has its feet beyond those of the hindmost single man,
    // so a rank isn't painted among them.
    for (const Node* rank : ranks) EXPECT_GT(rank->toWorld(rank->at(0.5f, 0.06f)).y, farthest);
}

TEST_F(BattleRepLayerTest, WhoeverIsTouchedShowsItAndFightsOn) {
    battleEnd report = parse(kSkirmish);
    // He would stand before them.
    report.mutable_roleinfo(0)->mutable_troopinfo(0)->clear_heroinfo();
    // Read after the leader has been removed, so it belongs to the same battle that is shown, and
    // compared at the end to prove that touching costs nobody.
    const int left = getBattlePieces(nullptr, report).front().attacker.countAfter;
    open(report);
    pass(2.4f);
    // The player's man runs or strikes when he is touched, and the foe laughs or wards it off.
    // Either answer will do.
    for (const auto& [man, answers] :
         {std::pair(100'121'050, std::array{"run", "strike"}), {200'122'050, std::array{"laugh", "parry"}}}) {
        // Whoever is nearest to him, or the next one.
        const auto isSeen = [&, looks = man](const char* pose) {
            return std::ranges::any_of(std::array{0, 1, 2}, [&](int next) {
                const std::string name = formatStr("battle/%s_%d.png", pose, looks + next * kNeighbour);
                return m_oRobot.sees(Sight(picture(name)).in(a<Fighter>()));
            });
        };
        const auto answer = [&, poses = answers] { return std::ranges::any_of(poses, isSeen); };
        // He must not answer before the tap, or the check after it would be passed by a man who
        // was in that pose anyway.
        EXPECT_FALSE(answer()) << man;
        m_oRobot.tap(middleOf(m_oRobot.see(Sight(picture(formatStr("battle/warrior_%d.png", man))).in(a<Fighter>()))));
        EXPECT_TRUE(answer()) << man;
    }
    ASSERT_EQ(getRound(), 1);
    pass(2);
    // The first round runs on to its blow, and as many are left as the report says.
    EXPECT_EQ(countSoldiers(BattleSide::Attack), left);
}

TEST_F(BattleRepLayerTest, TheMoreOftenHisMenAreTouchedTheMoreOfThemStrike) {
    battleEnd report = parse(R"(
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 121050
                                                                                      count: 60 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 9 } } })");
    decideBattle(report);
    open(report);
    pass(ReplayRound::kBannerTime);
    // The player's men have numbers that begin with 1, so those of the foes in the same poses
    // aren't counted.
    const Sight striking = Sight("one of his men who strikes", [](const Node& node) {
                               const std::string name = pictureOf(node);
                               return name.starts_with("battle/strike_1") || name.starts_with("battle/run_1");
                           }).in(a<Fighter>());
    const Point man = middleOf(m_oRobot.see(Sight(picture("battle/warrior_100121050.png")).in(a<Fighter>())));
    std::vector<size_t> men;
    for (int taps = 0; taps < 4; ++taps) {
        m_oRobot.tap(man);
        // Collects the men themselves and not the frames, so somebody who runs and then strikes
        // within the 0.3 seconds is one man.
        std::set<const Node*> seen;
        for (float seconds = 0; seconds < 0.3f; seconds += kFrame) {
            for (const Node* one : m_oRobot.all(striking)) seen.insert(one);
            pass(kFrame);
        }
        men.push_back(seen.size());
    }
    // The first touch sends one, and by the fourth there is more than one. The taps follow each
    // other so quickly that they belong together.
    EXPECT_EQ(men.front(), 1);
    EXPECT_GT(men.back(), 1);
}

TEST_F(BattleRepLayerTest, AChargeIsGreatWhenThePlayerOrdersItInTime) {
    battleEnd report = parse(R"(
        dstNodeId: 2113001
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                             teamInfo { teamId: 1 soldierType: 121050 count: 60 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 30 } } })");
    decideBattle(report);
    constexpr const char* kCall = "Tap when it turns green!";
    // The hero at a gallop is recognised by his picture. He is a sprite with a frame, so the name
    // is asked of the store of pictures.
    const auto leader = [this] {
        return m_oRobot.sees(Sight("his hero at a gallop", [](const Node& node) {
            const auto* one = dynamic_cast<const Sprite*>(&node);
            return one != nullptr && pictures().nameOf(*one->getFrame()).starts_with("deed/charge_");
        }));
    };
    struct Case {
        /// After the drum has come, in beats; 0 for no order.
        float beats;
        const char* answer;
        bool isGreat;
    };
    // The drum turns green at each full beat. 1.2 is still in time and 1.4 no longer is, 0.6 comes
    // too early, and the second beat at 2 is as good as the first.
    for (const auto& [beats, answer, isGreat] : {Case{0.6f, "Too early!", false},
                                                 {1, "Just in time!", true},
                                                 // By a hair.
                                                 {1.2f, "Just in time!", true},
                                                 {1.4f, "Too late!", false},
                                                 {2, "Just in time!", true},
                                                 {0, nullptr, false}}) {
        SCOPED_TRACE(beats);
        // Empties what earlier battles have left, so that the count at the end belongs to this one
        // alone.
        takeSaved();
        open(report, false);
        ASSERT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(kCall); }, 15));
        m_oRobot.wait(ChargeCall::kComes + beats * ChargeCall::kBeat);
        // Read before the tap and kept, because the charge is judged by the first moment at which
        // the panel shows fewer foes.
        const int foes = countSoldiers(BattleSide::Defence);
        if (answer != nullptr) {
            m_oRobot.tap(kCall);
            m_oRobot.wait(0.3f);
            EXPECT_TRUE(m_oRobot.sees(answer));
        }
        if (isGreat) EXPECT_TRUE(m_oRobot.until(leader, 5));
        EXPECT_EQ(leader(), isGreat);
        if (answer == nullptr) EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Missed!"); }, 15));
        ASSERT_TRUE(m_oRobot.until([&] { return countSoldiers(BattleSide::Defence) < foes; }, 9));
        const int left = countSoldiers(BattleSide::Defence);
        m_oRobot.wait(0.4f);
        // 0.4 seconds after the first loss the number is still the same if all fell in one blow.
        // Without a great charge they fall one after another, and it has gone on falling.
        EXPECT_EQ(countSoldiers(BattleSide::Defence) == left, isGreat) << "all in one blow, or one after the other";
        EXPECT_TRUE(m_oRobot.until([this] { return !isOpen(); }, 20)) << "it goes on by itself";
        EXPECT_EQ(takeSaved().count > 0, isGreat);
    }
    // Whoever still touches his men when the drum comes makes no mistake.
    open(report, false);
    ASSERT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(kCall); }, 15));
    const Point man = m_oRobot.find<BattleRepLayer>()->at(0.5f, 0.3f);
    m_oRobot.wait(0.5f);
    // Half a second after the call appears a touch on the field isn't taken as an order yet. The
    // second touch comes one beat after the drum, as the waits add up to the same moment as in the
    // case with 1.
    m_oRobot.tap(man);
    m_oRobot.wait(ChargeCall::kComes + ChargeCall::kBeat - 0.5f);
    EXPECT_FALSE(m_oRobot.sees("Too early!"));
    m_oRobot.tap(man);
    EXPECT_TRUE(m_oRobot.until(leader, 5));
    closeScreen(m_oRobot.find<BattleRepLayer>());
    open(report);
    pass(ReplayRound::kBannerTime + 1);
    // The same battle as a report has no call, although the moment for it has come and gone.
    EXPECT_FALSE(m_oRobot.sees(kCall)) << "a report tells what has been";
}

constexpr int kSpearmen = 121150;

/// The player's 60 meet soldiers of such a kind, who may have brought some catapults.
battleEnd meet(int own, int foes, int men = 30, int engines = 0) {
    // The number of catapults may be 0, which leaves an empty team in the report. The battle is
    // decided here, so callers who change an army afterwards have to decide it again.
    battleEnd report = parse(formatStr(R"(
        dstNodeId: 2113001
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                             teamInfo { teamId: 1 soldierType: %d count: 60 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: %d count: %d }
                                             teamInfo { teamId: 4 soldierType: 122340 count: %d } } })",
                                       own, foes, men, engines));
    decideBattle(report);
    return report;
}

TEST_F(BattleRepLayerTest, AnOrderTurnsTheFirstClashAndAWrongOneIsCarriedOut) {
    struct Case {
        int foes;
        int engines;
        const char* right;
        const char* wrong;
        const char* lesson;
    };
    // Each kind of foe has one right answer. The axemen threaten with nothing themselves, so the
    // eight catapults they bring are what makes them ask.
    for (const Case& c : {Case{122030, 0, "Spears out!", "Forward!", "Spears would have saved %d men!"},
                          {122040, 0, "Shields up!", "Spears out!", "Shields would have saved %d men!"},
                          {122050, 8, "Forward!", "Shields up!", "Forward would have saved %d men!"}}) {
        SCOPED_TRACE(c.foes);
        const battleEnd report = meet(kSpearmen, c.foes, 30, c.engines);
        const int saved = countSavable(countInjured(countLost(report, true)));
        // If nobody could be saved there would be no difference between a right order and a wrong
        // one.
        ASSERT_GT(saved, 0);
        /// Of both sides, after the clash: the right order comes first.
        std::vector<std::pair<int, int>> left;
        // The right order has to come first, because the later ones are compared with
        // left.front(). The empty text stands for a player who gives none.
        for (const char* given : {c.right, c.wrong, ""}) {
            SCOPED_TRACE(given);
            const std::string order = given;
            takeSaved();
            open(report, false);
            m_oRobot.await("What is your order?", 15);
            m_oRobot.wait(1);
            const int foes = countSoldiers(BattleSide::Defence);
            const int own = countSoldiers(BattleSide::Attack);
            EXPECT_EQ(own, 60) << "nobody has fallen yet";
            EXPECT_EQ(foes, 30 + c.engines);
            // Without an order the test waits until his patience is at an end, and it is then told
            // that he was too late.
            order.empty() ? void(m_oRobot.await("Too late!", OrderCall::kPatience)) : m_oRobot.tap(order);
            const bool isRight = order == c.right;
            m_oRobot.wait(0.1f);
            EXPECT_TRUE(m_oRobot.sees(order.empty() ? "Too late!" : order));
            m_oRobot.await(formatStr(isRight ? "Saved: %d men" : c.lesson, saved), 8);
            if (!isRight) {
                // After a wrong order or none his own men fall before the foes do, which shows the
                // cost at once. After the right one this isn't expected.
                EXPECT_TRUE(m_oRobot.until([&] { return countSoldiers(BattleSide::Attack) < own; }, 1))
                    << "it costs him men at once";
                EXPECT_EQ(countSoldiers(BattleSide::Defence), foes) << "they wait";
            }
            ASSERT_TRUE(m_oRobot.until([&] { return countSoldiers(BattleSide::Defence) < foes; }, 6));
            ASSERT_TRUE(m_oRobot.until([this] { return getRound() == 2; }, 6));
            left.emplace_back(countSoldiers(BattleSide::Attack), countSoldiers(BattleSide::Defence));
            EXPECT_GE(left.front().first, left.back().first);
            // The right order leaves fewer foes for the second round than either of the others.
            // For the right one itself both numbers are the same, so nothing is smaller.
            EXPECT_EQ(left.front().second < left.back().second, !isRight);
            // Waits for the end or for a drum, whichever comes first. If the screen is still open
            // then, the drum has come, and that would be wrong after any of the three orders.
            EXPECT_FALSE(m_oRobot.until([this] { return !isOpen() || m_oRobot.sees(a<ChargeCall>()); }, 20) && isOpen())
                << "no drum makes up for a wrong order";
            EXPECT_EQ(takeSaved().count, isRight ? saved : 0);
        }
    }
}

TEST_F(BattleRepLayerTest, AtAWonderEachKindOfItsGuardsAsksForAnOrder) {
    struct Case {
        const char* guards;
        std::array<const char*, 2> right;
    };
    // Two kinds of guards follow each other at each wonder, and each needs its own order: archers
    // and catapults in the first, mages and riders in the second.
    for (const Case& c : {Case{R"(
            roleName: "Osric" troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 120140 count: 360 } }
                              troopInfo { battleType: 1 teamInfo { teamId: 4 soldierType: 120340 count: 160 } })",
                               {"Shields up!", "Forward!"}},
                          {R"(
            roleName: "Lord Varn" raceType: 7
            troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 127120 count: 160 } }
            troopInfo { battleType: 1 heroInfo { baseHeroInfoId: 1110711 level: 70 }
                        teamInfo { teamId: 4 soldierType: 127130 count: 40 } })",
                           {"Shields up!", "Spears out!"}}}) {
        SCOPED_TRACE(c.right[1]);
        battleEnd report = parse(formatStr(R"(
            dstNodeId: 2110109 dstNodeType: 4
            roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 5 teamInfo { teamId: 1 soldierType: 121150 count: 900 }
                                                                 teamInfo { teamId: 2 soldierType: 121030 count: 90 } } }
            roleInfo { %s })",
                                           c.guards));
        ASSERT_TRUE(decideBattle(report));
        const int lost = countLost(report, true);
        // What can be saved is divided between the two questions, rounded down, so with an odd
        // number one man is saved by neither.
        const int half = countSavable(countInjured(lost)) / 2;
        ASSERT_GT(half, 1);
        takeSaved();
        open(report, false);
        // All the guards fall in a battle that is won, so the losses of the report are also the
        // number of those who were there.
        EXPECT_EQ(countSoldiers(BattleSide::Defence), countLost(report, false)) << "all who are there";
        for (const char* right : c.right) {
            m_oRobot.await("What is your order?", 20);
            m_oRobot.wait(1);
            m_oRobot.tap(right);
            m_oRobot.await(formatStr("Saved: %d men", half), 8);
        }
        int left = 0;
        EXPECT_TRUE(m_oRobot.until(
            [&] {
                // The screen closes by itself, so the number is written down as long as there is a
                // panel to read. The last one is that with which he goes home.
                if (isOpen()) left = countSoldiers(BattleSide::Attack);
                return !isOpen();
            },
            30));
        EXPECT_EQ(takeSaved().count, 2 * half);
        // He sent 900 and 90. His losses go off, and what both orders have saved is added again.
        EXPECT_EQ(left, 990 - lost + 2 * half);
    }
}

TEST_F(BattleRepLayerTest, NobodyStandsThereOfAKindThatIsBeaten) {
    struct Case {
        const char* guards;
        const char* beaten;
        const char* left;
    };
    // In the ranks, and before them.
    const auto count = [this](const char* kind) {
        // Looks for the last digits of the kind in the crowd and its ranks. Those who lie on the
        // ground are left out, as the beaten may well be seen there.
        const Sight one("one of them", [kind](const Node& node) {
            const std::string name = pictureOf(node);
            return name.starts_with("battle/") && !name.starts_with("battle/lies") && name.ends_with(kind);
        });
        return m_oRobot.all(Sight(one).in(a<Fray>())).size();
    };
    // Those who serve catapults fight as axemen.
    for (const Case& c : {Case{R"(
            roleName: "Lord Varn" raceType: 7
            troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 127120 count: 1900 } }
            troopInfo { battleType: 1 heroInfo { baseHeroInfoId: 1110711 level: 70 }
                        teamInfo { teamId: 4 soldierType: 127130 count: 470 } })",
                               "127120.png", "127130.png"},
                          {R"(
            roleName: "Osric" troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 120140 count: 1900 } }
                              troopInfo { battleType: 1 teamInfo { teamId: 4 soldierType: 120340 count: 470 } })",
                           "140.png", "050.png"}}) {
        SCOPED_TRACE(c.beaten);
        battleEnd report = parse(formatStr(R"(
            dstNodeId: 2110109 dstNodeType: 4
            roleInfo { roleName: "Maren" raceType: 1
                       troopInfo { battleType: 5 teamInfo { teamId: 1 soldierType: 121150 count: 6000 } } }
            roleInfo { %s })",
                                           c.guards));
        ASSERT_TRUE(decideBattle(report));
        open(report, false);
        m_oRobot.await("What is your order?", 20);
        m_oRobot.wait(1);
        EXPECT_GT(count(c.beaten), 0);
        m_oRobot.tap("Shields up!");
        // The first team has 1900 and the second 470, so the number 470 means that the first is
        // beaten and the second still whole.
        ASSERT_TRUE(m_oRobot.until([&] { return countSoldiers(BattleSide::Defence) == 470; }, 30));
        m_oRobot.await("What is your order?", 20);
        m_oRobot.wait(1);
        // At the second question nobody of the first kind may stand there, but some of the second
        // have to.
        EXPECT_EQ(count(c.beaten), 0);
        EXPECT_GT(count(c.left), 0);
        m_oRobot.tap("Skip");
        pass(1);
    }
}

TEST_F(BattleRepLayerTest, AllOfAMixedArmyAreCountedWhenHeIsAsked) {
    battleEnd report = parse(R"(
        dstNodeId: 2113001
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                             teamInfo { teamId: 1 soldierType: 121150 count: 66 }
                                                             teamInfo { teamId: 2 soldierType: 122050 count: 10 } } }
        roleInfo { troopInfo { battleType: 0 heroInfo { baseHeroInfoId: 1110511 level: 1 }
                               teamInfo { teamId: 3 soldierType: 122040 count: 38 }
                               teamInfo { teamId: 4 soldierType: 122050 count: 23 } } })");
    ASSERT_TRUE(decideBattle(report));
    open(report, false);
    m_oRobot.await(a<OrderCall>(), 15);
    // Both numbers are sums over two teams, 66 and 10 against 38 and 23. Only the spearmen are the
    // ones who are asked, yet the panel mustn't count them alone.
    EXPECT_EQ(countSoldiers(BattleSide::Attack), 76);
    EXPECT_EQ(countSoldiers(BattleSide::Defence), 61);
    int left = 0;
    EXPECT_TRUE(m_oRobot.until(
        [&] {
            if (isOpen()) left = countSoldiers(BattleSide::Attack);
            return !isOpen();
        },
        40));
    // No order is given here, so nobody is saved and he comes home with what the report leaves
    // him.
    EXPECT_EQ(left, 76 - countLost(report, true));
}

TEST_F(BattleRepLayerTest, HisSoldiersAddUpFromTheFirstToTheLastNumberWhateverHeOrders) {
    struct Battle {
        const char* what;
        std::string report;
    };
    constexpr const char* kOwn = R"(roleInfo { roleName: "Maren" raceType: 1
        troopInfo { battleType: %d heroInfo { baseHeroInfoId: 1100111 level: 1 } %s } })";
    const std::string spearmen = formatStr(kOwn, 4, "teamInfo { teamId: 1 soldierType: 121150 count: 66 }");
    constexpr const char* kMixed = R"(teamInfo { teamId: 1 soldierType: 121150 count: %d }
                                      teamInfo { teamId: 2 soldierType: 120050 count: %d }
                                      teamInfo { teamId: 6 soldierType: 121040 count: 21 }
                                      teamInfo { teamId: 7 soldierType: 121030 count: 5 })";
    const std::string mixed = formatStr(kOwn, 4, formatStr(kMixed, 33, 10));
    const std::string host = formatStr(kOwn, 5, formatStr(kMixed, 2300, 1500));
    constexpr const char* kFoes = R"(
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: %d count: %d } %s } })";
    constexpr const char* kMore = "teamInfo { teamId: 4 soldierType: 122050 count: 11 }";
    // Closes the first troop in the middle and begins a second one with its own leader. It is put
    // in the place of further teams, and the closing brackets of the frame then belong to it.
    constexpr const char* kReinforcement = R"(} troopInfo { battleType: 0 heroInfo { baseHeroInfoId: 1106911 level: 3 }
                                                            teamInfo { teamId: 4 soldierType: 122050 count: 12 })";
    constexpr const char* kWall = " dstNodeType: 2 wallDefendInfo { wallLevel: 2 trapCount: 1 ArrowTowerCount: 1 }";
    const std::string raid = formatStr(R"(
        dstNodeId: %d dstNodeType: 2
        roleInfo { roleName: "Lord Varn" troopInfo { battleType: 4 teamInfo { teamId: 3 soldierType: 120130 count: 40 } } })",
                                       getNodeIdOfMyCity());
    // Each battle is a text made of the parts above: his own army, the foes, and sometimes a wall.
    // Most have him attack, and the last makes him defend his gate.
    for (const auto& [what, text] :
         {Battle{"one team", spearmen + formatStr(kFoes, 122040, 28, "")},
          {"several teams", mixed + formatStr(kFoes, 122030, 17, "")},
          {"against several", mixed + formatStr(kFoes, 122040, 20, kMore)},
          {"reinforced", mixed + formatStr(kFoes, 122040, 12, kReinforcement)},
          {"a mammoth", host + formatStr(kFoes, 124152, 600, "teamInfo { teamId: 4 soldierType: 124141 count: 200 }")},
          {"a castle", mixed + formatStr(kFoes, 122040, 20, kMore) + kWall},
          {"catapults", mixed + formatStr(kFoes, 122050, 20, "teamInfo { teamId: 4 soldierType: 122340 count: 9 }")},
          {"axemen", mixed + formatStr(kFoes, 122050, 20, "")},
          {"a defeat", mixed + formatStr(kFoes, 122050, 400, "")},
          {"his gate", raid + formatStr(kOwn, 1, formatStr(kMixed, 33, 40))}}) {
        // The raid names its own place, so only texts that begin with a role get one.
        battleEnd report = parse((text.starts_with("roleInfo") ? "dstNodeId: 2113001 " : "") + text);
        decideBattle(report);
        const BattleSide side = text.starts_with(raid) ? BattleSide::Defence : BattleSide::Attack;
        int sent = 0;
        int foes = 0;
        for (const auto& role : report.roleinfo()) {
            // Only the first troop of each role is counted, so those who come later as a
            // reinforcement aren't expected in the panel at the beginning.
            for (const auto& team : role.troopinfo(0).teaminfo())
                (role.rolename() == "Maren" ? sent : foes) += team.count();
        }
        const std::string drum = "Tap when it turns green!";
        // One of them is right where he is asked; where he isn't nothing is done.
        for (const std::string& order : {std::string("Shields up!"), std::string("Spears out!"), drum, std::string()}) {
            SCOPED_TRACE(std::string(what) + ": " + order);
            takeSaved();
            open(report, false);
            // What stands on a wall is told first.
            if (report.walldefendinfo().empty()) EXPECT_EQ(countSoldiers(other(side)), foes);
            std::vector<int> told;
            // Watches up to 90 seconds, so a battle that doesn't end fails at the assertion after
            // the loop instead of running on.
            for (int frame = 0; isOpen() && frame < 900; ++frame) {
                // Keeps a number only when it differs from the last one. The list is thus the
                // story as the panel tells it, from the first number to the last.
                if (const int now = countSoldiers(side); told.empty() || told.back() != now) told.push_back(now);
                if (!order.empty() && m_oRobot.sees(order)) {
                    // The drum has to be met at its beat, while any other order can be given as
                    // soon as it is seen.
                    if (order == drum) pass(ChargeCall::kComes + ChargeCall::kBeat);
                    m_oRobot.tap(order);
                }
                pass(kFrame);
            }
            ASSERT_FALSE(isOpen());
            EXPECT_EQ(told.front(), sent) << "all who have marched";
            // He comes home with those he sent, less the fallen of the report, plus those whom
            // this order has saved. A wrong order or none adds 0, so the same line holds for all
            // four.
            EXPECT_EQ(told.back(), sent - countLost(report, side == BattleSide::Attack) + takeSaved().count)
                << "so many come home";
            // The numbers may only go down. A man who is saved must therefore not be taken off
            // first and added again later.
            EXPECT_TRUE(std::ranges::is_sorted(told, std::greater())) << "nobody gets up who has fallen";
        }
    }
}

TEST_F(BattleRepLayerTest, WhoeverLosesAllHisMenIsNotAskedAndLosesThemOnce) {
    battleEnd report = parse(R"(
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                             teamInfo { teamId: 1 soldierType: 121050 count: 20 } } }
        roleInfo { troopInfo { battleType: 0 heroInfo { baseHeroInfoId: 1106911 level: 1 }
                               teamInfo { teamId: 4 soldierType: 122050 count: 90 } } })");
    decideBattle(report);
    open(report, false);
    ASSERT_TRUE(m_oRobot.until(
        [this] {
            // Asked in each frame until nobody is left, because a question could come and go
            // between two looks.
            EXPECT_FALSE(m_oRobot.sees(a<OrderCall>())) << "no order would help";
            return countSoldiers(BattleSide::Attack) == 0;
        },
        25));
    // After the panel has reached 0 it has to stay there until the screen closes, or for 12
    // seconds. A second blow that started from the full number again would be noticed here.
    EXPECT_FALSE(m_oRobot.until([this] { return isOpen() && countSoldiers(BattleSide::Attack) > 0; }, 12));
}

TEST_F(BattleRepLayerTest, WhileHeIsAskedNothingHangsInTheAirAndNobodyStandsStill) {
    // Robbers hurl a boulder there.
    battleEnd report = meet(kSpearmen, 122040);
    report.set_basewildid(1'024'001);
    open(report, false);
    // A boulder is in the air within the first two seconds, so its absence at the question really
    // means that it was taken away.
    const auto flies = [this] { return m_oRobot.find(picture("field/boulder.png")) != nullptr; };
    EXPECT_TRUE(m_oRobot.until(flies, 2));
    m_oRobot.await("What is your order?", 4);
    EXPECT_FALSE(flies());
    m_oRobot.wait(1);
    // Of their bodies, above their shadows.
    const auto getLeans = [this] {
        std::vector<float> leans;
        for (const Ref<Node>& one : m_oRobot.find<Fighter>()->getParent()->getChildren()) {
            // The second child of a fighter is his body, as his shadow comes first. How far it
            // leans changes as long as he moves.
            if (dynamic_cast<const Fighter*>(one.get()) != nullptr)
                leans.push_back(one->getChildren()[1]->getRotation());
        }
        return leans;
    };
    const std::vector<float> before = getLeans();
    m_oRobot.wait(0.5f);
    const std::vector<float> after = getLeans();
    ASSERT_EQ(after.size(), before.size());
    // Each single man must have moved within half a second, not only some of them.
    for (size_t i = 0; i < after.size(); ++i) EXPECT_NE(after[i], before[i]) << i;
}

TEST_F(BattleRepLayerTest, TheRightOrderSavesAsManyAsTheInfirmaryTakes) {
    // Gives the treatment of spearmen a price, so that healing them costs coins that can be
    // counted. At the end of the test it is set back to 0.
    const auto setPrice = [](int each) {
        database().execute("UPDATE base_soldier SET TreatCosts=? WHERE Type=?;", {each, kSpearmen});
        database().beginEdition();
    };
    setPrice(6);
    constexpr const char* kTreatMessage = "treatSoldier";
    Settings::sharedInstance().setValueForKey("1", "hasOrdered");
    // The first battle, against riders, asks for an order, and the second, against axemen, for the
    // drum. Both ways must save the same men by the same rules.
    const std::array battles{meet(kSpearmen, 122030), meet(kSpearmen, 122050)};
    /// They lay there before.
    constexpr int kFromBefore = 7;
    struct Case {
        const char* what;
        bool isRefused;
        /// Or those of another battle, which he has watched first, have taken them along.
        bool areInBed;
    };
    // The infirmary can refuse, heal for coins, or be empty already. Only in the first case is
    // nobody saved, and only in the second is anything paid.
    for (const auto& [what, isRefused, areInBed] :
         {Case{"refused", true, true}, {"healed", false, true}, {"up before", false, false}}) {
        for (const bool hasDrum : {false, true}) {
            SCOPED_TRACE(formatStr("%s %d", what, hasDrum));
            const battleEnd& report = battles[hasDrum ? 1 : 0];
            const int lost = countLost(report, true);
            const int injured = countInjured(lost);
            const int saved = countSavable(injured);
            ASSERT_GT(saved, 0);
            // Both the client's infirmary and the world's are emptied, as they have to agree again
            // before each case.
            DataModel::sharedInstance()->getTroopInjured()->getTeamArray().clear();
            lord().getInfirmary().clear_teaminfo();
            if (areInBed) {
                // The same number is given to the soldiers on both sides, so the world heals the
                // team that the client names.
                const int64_t id = m_oWorld.makeId();
                addSoldiers(lord().getInfirmary(), kSpearmen, injured + kFromBefore, id);
                addInjuredSoldierByTypeAndQuantity(kSpearmen, injured + kFromBefore, id);
            }
            isRefused ? m_oServer.refuse(kTreatMessage, 11009) : m_oServer.mend(kTreatMessage);
            takeSaved();
            open(report, false);
            const char* call = !hasDrum ? "Spears out!" : "Tap when it turns green!";
            m_oRobot.await(call, 15);
            m_oRobot.wait(!hasDrum ? 1 : ChargeCall::kComes + ChargeCall::kBeat);
            m_oRobot.tap(call);
            bool isTold = false;
            int left = 0;
            EXPECT_TRUE(m_oRobot.until(
                [&] {
                    if (!isOpen()) return true;
                    isTold |= m_oRobot.sees(formatStr("Saved: %d men", saved));
                    left = countSoldiers(BattleSide::Attack);
                    return false;
                },
                40));
            EXPECT_EQ(isTold, !isRefused);
            // Saved men fight on in this battle, so they are in the panel at its end. If the
            // infirmary refuses, he ends with what the report says.
            EXPECT_EQ(left, 60 - lost + (isRefused ? 0 : saved)) << "they fight on";
            const SavedMen told = takeSaved();
            EXPECT_EQ(told.count, isRefused ? 0 : saved);
            EXPECT_EQ(told.coins > 0, !isRefused && areInBed) << "he is told what it has cost";
            const int inBed = ::countSoldiers(*DataModel::sharedInstance()->getTroopInjured());
            // If he had beds to empty, the injured and the 7 from before lay there. Healing takes
            // the saved ones out and leaves the 7; a refusal leaves all of them.
            EXPECT_EQ(inBed, !areInBed ? 0 : injured + kFromBefore - (isRefused ? 0 : saved));
            EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin()) << "the world counts the same coins";
        }
    }
    setPrice(0);
}

TEST_F(BattleRepLayerTest, AnEasyBattleIsShortAndAsksNothing) {
    battleEnd report = parse(R"(
        dstNodeId: 2113001
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 9 }
                                                             teamInfo { teamId: 1 soldierType: 121050 count: 900 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 60 }
                                             teamInfo { teamId: 4 soldierType: 122040 count: 40 }
                                             teamInfo { teamId: 5 soldierType: 122150 count: 20 } } })");
    decideBattle(report);
    // Some have to be injured, or there would be no question for another reason: nobody could be
    // saved.
    ASSERT_GT(report.roleinfo(0).troopinfo(0).teaminfo(0).countex(), 1) << "some are injured";
    // The report has more than two rounds, so the two that are seen at most show that they were
    // gathered.
    ASSERT_GT(getBattlePieces(nullptr, report).size(), 2U);
    open(report, false);
    int round = 0;
    EXPECT_TRUE(m_oRobot.until(
        [&] {
            if (!isOpen()) return true;
            round = getRound();
            EXPECT_FALSE(m_oRobot.sees(a<OrderCall>()) || m_oRobot.sees(a<ChargeCall>()));
            return false;
        },
        16));
    // The number of the last round that was seen, kept because there is no title to read once the
    // screen has closed.
    EXPECT_LE(round, 2);
}

TEST_F(BattleRepLayerTest, ANewcomersEasyFightAsksForHisOrderToo) {
    battleEnd report = meet(kSpearmen, 122040, 14);
    report.mutable_roleinfo(0)->mutable_troopinfo(0)->mutable_teaminfo(0)->set_count(83);
    // meet() has already decided the battle for 60 men. With 83 the losses are different, so it is
    // decided again.
    decideBattle(report);
    // Fewer than a tenth fall, that is at most 8 of 83. A battle as easy as that needn't ask, yet
    // for him it does.
    ASSERT_LT(10 * countLost(report, true), 83) << "he wins easily";
    open(report, false);
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Shields up!"); }, 12));
}

TEST_F(BattleRepLayerTest, AtACastleAnEasyFightAsksForAnOrderToo) {
    // The same armies at a castle and in the wild. Only the place changes, so the question at the
    // castle can't come from the strength of the foes.
    for (const NodeType place : {NodeType::City, NodeType::Wild}) {
        battleEnd report = parse(formatStr(R"(
            dstNodeId: 2113001 dstNodeType: %d
            roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 3 teamInfo { teamId: 1 soldierType: %d count: 130 } } }
            roleInfo { roleName: "Garmund" troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122140 count: 8 }
                                                                     teamInfo { teamId: 4 soldierType: 122150 count: 4 } } })",
                                           static_cast<int>(place), kSpearmen));
        decideBattle(report);
        ASSERT_LT(10 * countLost(report, true), 130) << "he wins easily";
        open(report, false);
        EXPECT_EQ(m_oRobot.until([this] { return m_oRobot.sees("Shields up!"); }, 12), place == NodeType::City);
        if (isOpen()) closeScreen(m_oRobot.find<BattleRepLayer>());
    }
}

TEST_F(BattleRepLayerTest, WhoeverIsSeenWhileHeIsAskedTellsTheRightOrder) {
    constexpr int kMammothsGuards = 124'152;
    constexpr int kMammothsHunters = 124'141;
    for (const std::vector<int>& foes : {std::vector{kMammothsHunters},
                                         {kMammothsGuards, kMammothsHunters},
                                         {122'030},
                                         {122'040},
                                         {122'020},
                                         {122'050, 122'040},
                                         {122'030, 122'040, 122'050}}) {
        SCOPED_TRACE(foes.front());
        const bool isBeastThere = foes.front() == kMammothsHunters || foes.front() == kMammothsGuards;
        battleEnd report = meet(kSpearmen, foes.front(), isBeastThere ? 50 : 20);
        // The first kind is already there by meet(). The others follow with 7 men each and get the
        // numbers 11 and 12, which don't collide with those of meet().
        for (size_t i = 1; i < foes.size(); ++i) {
            auto& team = *report.mutable_roleinfo(1)->mutable_troopinfo(0)->add_teaminfo();
            team.set_teamid(static_cast<int>(10 + i));
            team.set_soldiertype(foes[i]);
            team.set_count(7);
        }
        decideBattle(report);
        const Node* screen = open(report, false);
        ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(a<OrderCall>()); }, 20));
        pass(1);
        std::set<Command> answers;
        if (isBeastThere) answers.insert(Command::Spears);
        for (const Ref<Node>& one : m_oRobot.find<Fighter>()->getParent()->getChildren()) {
            const auto* man = dynamic_cast<const Fighter*>(one.get());
            // The place is taken as a share of the screen's width, so the right half holds the
            // foes and whoever is beyond the edge is left out.
            const float x = one->getPosition().x / screen->getWidth();
            if (man == nullptr || x < 0.5f || x > 1) continue;
            // The remainder takes away which of the neighbours he looks like and leaves the kind.
            // Each man who is seen must threaten with something, or he would make the question
            // unclear.
            const std::optional<Dilemma> menace = findMenace(man->getLooks() % kNeighbour);
            ASSERT_TRUE(menace) << man->getLooks() % kNeighbour << " threatens nobody";
            answers.insert(menace->right);
        }
        // All who are seen have to call for the same order. Where a mammoth is there spears are
        // expected from the start.
        ASSERT_EQ(answers.size(), 1U);
        takeSaved();
        m_oRobot.tap(std::string(TranslateUI(tellCommand(*answers.begin()))));
        EXPECT_TRUE(m_oRobot.until([this] { return !isOpen(); }, 30));
        // The order that was read from the figures is given and has to save somebody, so what is
        // seen agrees with what counts.
        EXPECT_GT(takeSaved().count, 0);
    }
}

TEST_F(BattleRepLayerTest, OnlySpellsAreSeenWhereMagesThreatenAndNoHorse) {
    battleEnd report = parse(R"(
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 5 teamInfo { teamId: 1 soldierType: 121150 count: 2800 } } }
        roleInfo { roleName: "Lord Varn" raceType: 7 troopInfo { battleType: 1 heroInfo { baseHeroInfoId: 1110711 level: 70 }
                                                                 teamInfo { teamId: 4 soldierType: 127120 count: 500 } } }
        dstNodeId: 1110109 dstNodeType: 4)");
    decideBattle(report);
    open(report, false);
    const Sight horse = picture("victory/rider_8211107.png");
    // His horse is seen at the beginning and has to be gone when the question comes. Without this
    // first look its absence would prove nothing.
    ASSERT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(horse); }, 10)) << "he leads them";
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(a<OrderCall>()); }, 20));
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees(picture("shot/spell.png"))) << "at the end of a staff";
    EXPECT_FALSE(m_oRobot.sees(horse));
}

TEST_F(BattleRepLayerTest, WhoeverGivesHisFirstOrderHasAllTheTimeInTheWorld) {
    Settings::sharedInstance().setValueForKey("0", "hasOrdered");
    open(meet(kSpearmen, 122040), false);
    m_oRobot.await("Shields up!", 6);
    // With the key at 0 it is his first order, and 30 seconds of silence must not end in a wrong
    // or a missed one.
    m_oRobot.wait(30);
    takeSaved();
    m_oRobot.tap("Shields up!");
    EXPECT_TRUE(m_oRobot.until([this] { return !isOpen(); }, 15));
    EXPECT_GT(takeSaved().count, 0);
}

TEST(DilemmaTest, WhatFoesAreAboutToDoFollowsFromWhoTheyAre) {
    constexpr int kAxemen = 120050;
    constexpr int kRiders = 120030;
    constexpr int kArchers = 120040;
    constexpr int kMages = 120020;
    constexpr int kCatapults = 120340;
    constexpr int kMammothsArchers = 124141;
    for (const auto& [foes, answer] : {std::pair<int, std::optional<Command>>{kRiders, Command::Spears},
                                       {kMammothsArchers, Command::Spears},
                                       {kArchers, Command::Shields},
                                       {kMages, Command::Shields},
                                       {kCatapults, Command::Forward},
                                       {kAxemen, {}},
                                       {kSpearmen, {}}}) {
        const std::optional<Dilemma> menace = findMenace(foes);
        // The menace is turned into its order before it is compared, so that none on both sides
        // counts as equal. The country in the number doesn't matter: 124141 threatens as riders
        // do.
        EXPECT_EQ(menace ? std::optional(menace->right) : std::nullopt, answer) << foes;
    }
}

TEST_F(BattleRepLayerTest, NoDrumIsBeatenThatWouldSaveNobody) {
    battleEnd report = parse(R"(
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 teamInfo { soldierType: 121040 count: 900 } } }
        roleInfo { raceType: 2 troopInfo { battleType: 0 teamInfo { teamId: 4 soldierType: 122050 count: 9 } } })");
    report.set_dstnodetype(static_cast<int>(NodeType::MiddleWonder));
    decideBattle(report);
    open(report, false);
    // Ends at a drum or with the battle, whatever comes first. The next line can tell them apart,
    // since a drum would find the screen still open.
    m_oRobot.until([this] { return !isOpen() || m_oRobot.sees(a<ChargeCall>()); }, 30);
    EXPECT_FALSE(isOpen()) << "it ends without any";
}

TEST_F(BattleRepLayerTest, RidersWhoComeAfterArchersAskForAnotherOrder) {
    battleEnd report = parse(R"(
        dstNodeId: 2113001
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                             teamInfo { teamId: 1 soldierType: 121150 count: 90 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122040 count: 20 }
                                             teamInfo { teamId: 4 soldierType: 122030 count: 12 }
                                             teamInfo { teamId: 5 soldierType: 122040 count: 20 } } })");
    decideBattle(report);
    takeSaved();
    open(report, false);
    // At first 20, 12 and 20 foes are there. The first order meets both teams of archers at once,
    // so 12 riders are left for the second, although they stood between them in the report.
    for (const auto& [order, foes] : {std::pair("Shields up!", 52), std::pair("Spears out!", 12)}) {
        m_oRobot.await("What is your order?", 20);
        m_oRobot.wait(1);
        EXPECT_EQ(countSoldiers(BattleSide::Defence), foes);
        m_oRobot.tap(order);
        m_oRobot.await(formatStr("Saved: %d men", countSavable(countInjured(countLost(report, true))) / 2), 8);
    }
    EXPECT_TRUE(m_oRobot.until([this] { return !isOpen(); }, 30));
    // Half for each order, rounded down: of 7 who could be saved 3 are saved each time and 6 in
    // all.
    EXPECT_EQ(takeSaved().count, countSavable(countInjured(countLost(report, true))) / 2 * 2);
}

TEST_F(BattleRepLayerTest, WhoeverIsAboutToWinIsNotFewerBeforeTheLastBlow) {
    open(meet(kSpearmen, 122030, 42), false);
    // The foes are riders, for whom spears would be right, so he gives a wrong order here and
    // loses men at once.
    m_oRobot.await("Shields up!", 25);
    m_oRobot.wait(1);
    m_oRobot.tap("Shields up!");
    ASSERT_TRUE(m_oRobot.until([this] { return getRound() == 2; }, 25));
    EXPECT_GT(countSoldiers(BattleSide::Defence), 0);
    // Even then the last round must not begin with more foes than he has men, because he wins it.
    EXPECT_LE(countSoldiers(BattleSide::Defence), countSoldiers(BattleSide::Attack));
}

TEST_F(BattleRepLayerTest, SoldiersWithoutAHeroChargeThemselves) {
    battleEnd report = parse(R"(
        dstNodeId: 2113001
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 121050
                                                                                      count: 60 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 30 } } })");
    decideBattle(report);
    open(report, false);
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Tap when it turns green!"); }, 15));
    m_oRobot.wait(ChargeCall::kComes + ChargeCall::kBeat);
    m_oRobot.tap("Tap when it turns green!");
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.find<GreatDeed>() != nullptr; }, 5));
    const auto isSoldier = [](const Ref<Node>& child) {
        const auto* one = dynamic_cast<const Sprite*>(child.get());
        return one != nullptr && pictures().nameOf(*one->getFrame()).starts_with("deed/");
    };
    // There is no hero to ride in front, so the deed is played by four soldiers, whose pictures
    // come from the same folder.
    EXPECT_EQ(std::ranges::count_if(m_oRobot.find<GreatDeed>()->getChildren(), isSoldier), 4) << "one before three";
}

TEST_F(BattleRepLayerTest, WhoeverLearnsToOrderAChargeTriesAgain) {
    battleEnd report = parse(R"(
        dstNodeId: 2113001
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 121050 count: 60 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 30 } } })");
    decideBattle(report);
    constexpr const char* kLesson = "Tap when it turns green!";
    Settings::sharedInstance().setValueForKey("0", "hasCharged");
    open(report, false);
    ASSERT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(kLesson); }, 15));
    // Half of the time before the first beat has gone, so the tap is too early by as much as it
    // can be mistaken.
    m_oRobot.wait(ChargeCall::kComes + 0.5f * ChargeCall::kFirstOfLesson);
    m_oRobot.tap(kLesson);
    constexpr float kUntilSeen = 0.3f;
    m_oRobot.wait(kUntilSeen);
    EXPECT_TRUE(m_oRobot.sees("Too early!"));
    // The waits add up to the first beat and four more after it. In a lesson the call must still
    // be there then, while otherwise it would have been missed.
    m_oRobot.wait(0.5f * ChargeCall::kFirstOfLesson - kUntilSeen + 4 * ChargeCall::kBeat);
    EXPECT_TRUE(m_oRobot.sees(kLesson)) << "he reads again what to do, and the drum waits for him";
    m_oRobot.tap(kLesson);
    m_oRobot.wait(0.3f);
    EXPECT_TRUE(m_oRobot.sees("Just in time!"));
}

TEST_F(BattleRepLayerTest, NothingThatIsReadLiesOnSomethingElse) {
    // With a skill, a banner that was bought, and the drum.
    constexpr int kBanner = 15018;
    battleEnd report = parse(R"(
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 9 skillId1: 101
                                                                          skillLev1: 1 }
                                                 teamInfo { teamId: 1 soldierType: 121050 count: 40 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 15 }
                                             teamInfo { teamId: 4 soldierType: 122040 count: 12 } } })");
    report.mutable_roleinfo(0)->mutable_troopinfo(0)->add_propids(kBanner);
    decideBattle(report);
    const Sight band("a band or a plate with words", [](const Node& node) {
        const std::string name = pictureOf(node);
        return name.starts_with("battle/call_") || name.starts_with("battle/lord_");
    });
    // Takes the corners of a node to the screen, so words with different parents can be compared.
    const auto getRoom = [](const Node& node) {
        const Point low = node.toWorld({});
        const Point high = node.toWorld({node.getWidth(), node.getHeight()});
        return Rect{low.x, low.y, high.x - low.x, high.y - low.y};
    };
    // Edges that touch are still apart; only a real overlap counts.
    const auto areApart = [](const Rect& one, const Rect& other) {
        return one.right() <= other.x || other.right() <= one.x || one.top() <= other.y || other.top() <= one.y;
    };
    // Once with the charge given and once without, since the two battles show different words at
    // different times.
    for (const bool isOrdered : {true, false}) {
        std::set<std::string> calls;
        open(report, false);
        while (isOpen()) {
            pass(kFrame);
            if (isOrdered && m_oRobot.sees("Tap when it turns green!")) m_oRobot.tap("Tap when it turns green!");
            const std::vector<Node*> words = m_oRobot.all(band);
            for (const Node* one : words) {
                // Collects all words that were seen, so that the check after the loop proves that
                // banner, skill and victory have really been among them.
                for (const Ref<Node>& part : one->getChildren()) calls.insert(textOf(*part));
                for (const Node* other : words)
                    EXPECT_TRUE(one == other || areApart(getRoom(*one), getRoom(*other))) << describe(*one);
            }
        }
        for (const char* call : {"For the eagle!", "Sharp Blades!", "You win!"})
            EXPECT_TRUE(calls.contains(call)) << call;
    }
}

TEST_F(BattleRepLayerTest, ALeadersBandMakesWayForATouch) {
    const battleEnd report = parse(kTwoTroops);
    open(report);
    // Goes on round by round until he is announced, and stops there, because a further tap would
    // pass his arrival.
    for (size_t round = 1; round < getBattlePieces(nullptr, report).size() && !m_oRobot.sees("Kell is here!");
         ++round) {
        m_oRobot.tap(picture(kNext));
        pass(0.3f);
    }
    m_oRobot.tap(middleOf(m_oRobot.see("Kell is here!")));
    pass(0.3f);
    EXPECT_FALSE(m_oRobot.sees("Kell is here!"));
    // The touch removes only the words. The 12 men are still whole, so the round hasn't been
    // hurried along with them.
    EXPECT_EQ(countSoldiers(BattleSide::Defence), 12) << "the blow falls when it would have fallen";
}

TEST_F(BattleRepLayerTest, ThePlayersSmallestManIsInEachBattleAndNeverHurt) {
    // On either side, whether it wins or not.
    constexpr int kHim = 150'121'050;
    for (const auto& [attacker, defender] : {std::pair("Maren", "Osric"), {"Osric", "Maren"}}) {
        open(parse(formatStr(R"(
            roleInfo { roleName: "%s" raceType: 1 troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 121050
                                                                                       count: 60 } } }
            roleInfo { roleName: "%s" raceType: 1 troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 121050
                                                                                       count: 9 } } })",
                             attacker, defender)));
        // He comes too late.
        EXPECT_TRUE(m_oRobot.until([&] { return m_oRobot.sees(picture(formatStr("battle/run_%d.png", kHim))); }, 8))
            << attacker;
        pass(1);
        EXPECT_FALSE(m_oRobot.sees(picture(formatStr("battle/tumble_%d.png", kHim)))) << attacker;
        m_oRobot.tap("Back");
        pass(1);
    }
}

TEST_F(BattleRepLayerTest, WhatThePlayerHasChosenTurnsOneRound) {
    constexpr int kHorn = 15017;
    battleEnd report = parse(kSkirmish);
    report.mutable_roleinfo(0)->mutable_troopinfo(0)->add_propids(kHorn);
    open(report);
    const auto sees = [this] { return m_oRobot.sees(picture("deed/horn_100121050.png")); };
    EXPECT_FALSE(sees());
    // The horn waits until the banner has gone. It is then seen for the time of a great deed, and
    // the round after it shows none.
    pass(ReplayRound::kBannerTime + 0.5f);
    EXPECT_TRUE(sees());
    pass(GreatDeed::kSeconds);
    EXPECT_FALSE(sees());
    m_oRobot.tap(picture(kNext));
    pass(0.5f);
    EXPECT_FALSE(sees());
}

TEST(GreatDeedTest, EachChoiceIsSeenOnceWhereItTurnsTheBattle) {
    using Deeds = std::vector<std::optional<Choice>>;
    constexpr int kSpearmen = 120150;
    constexpr int kRiders = 122030;
    constexpr int kAxemen = 122050;
    constexpr int kArchers = 122040;
    // Builds rounds that hold only the two kinds, which is all the plan needs here besides the
    // luggage. The answer has one entry for each round, empty where nothing is seen.
    const auto plan = [](std::initializer_list<std::pair<int, int>> rounds, const Luggage& luggage) {
        std::vector<BattlePiece> battle;
        for (const auto& [own, foe] : rounds) {
            battle.emplace_back().attacker.soldierType = own;
            battle.back().defender.soldierType = foe;
        }
        return planDeeds(battle, BattleSide::Attack, luggage);
    };
    EXPECT_EQ(plan({{kAxemen, kAxemen}, {kSpearmen, kAxemen}}, {}), (Deeds{std::nullopt, std::nullopt}));
    // Spears are shown against riders and not against axemen, and only the first time: of two
    // rounds against riders the second stays empty.
    EXPECT_EQ(plan({{kSpearmen, kAxemen}, {kSpearmen, kRiders}, {kSpearmen, kRiders}}, {}),
              (Deeds{std::nullopt, Choice::Spears, std::nullopt}));
    EXPECT_EQ(plan({{kArchers, kAxemen}, {kRiders, kArchers}}, {}), (Deeds{Choice::Bows, Choice::Riders}));
    // Those who ride with men on foot fall upon those who shoot.
    EXPECT_EQ(plan({{kAxemen, kAxemen}, {kAxemen, kArchers}}, {.riders = kRiders}),
              (Deeds{std::nullopt, Choice::Riders}));
    // What he has brought is put into rounds that are still free, the horn before the banner. The
    // first round already has its spears.
    EXPECT_EQ(
        plan({{kSpearmen, kRiders}, {kAxemen, kAxemen}, {kAxemen, kAxemen}}, {.hasBanner = true, .hasHorn = true}),
        (Deeds{Choice::Spears, Choice::Horn, Choice::Banner}));
    EXPECT_EQ(plan({}, {.hasHorn = true}), Deeds());
}

TEST_F(BattleRepLayerTest, SoldiersAreSeenAtTheirBestInOneOfThreeBattles) {
    Settings::sharedInstance().setValueForKey("0", "greatDeeds");
    const auto fight = [](Choice own) {
        // Each call stands for one battle. The horn goes along to show that only what soldiers do
        // by themselves is made rare.
        std::vector<std::optional<Choice>> deeds{own, Choice::Horn};
        keepRare(deeds);
        EXPECT_EQ(deeds[1], Choice::Horn) << "he has brought it for this battle";
        return deeds[0].has_value();
    };
    EXPECT_TRUE(fight(Choice::Riders));
    // The riders were seen in the battle before, so they aren't now. Spears are new and are seen
    // in the third, and in the fourth the riders may come again.
    EXPECT_FALSE(fight(Choice::Riders));
    EXPECT_TRUE(fight(Choice::Spears));
    EXPECT_TRUE(fight(Choice::Riders));
}

TEST_F(BattleRepLayerTest, ATapPassesWhatIsSeenLarge) {
    // So few that no drum comes first.
    constexpr int kFoes = 8;
    open(meet(120030, 122040, kFoes), false);
    const auto isSeen = [this] { return m_oRobot.find<GreatDeed>() != nullptr; };
    ASSERT_TRUE(m_oRobot.until(isSeen, 5));
    const Point field = m_oRobot.find<BattleRepLayer>()->at(0.5f, 0.3f);
    m_oRobot.tap(field);
    // A touch in the first moment was meant for the fight that was there before, so it is ignored.
    // Half a second later the same touch ends the deed.
    EXPECT_TRUE(isSeen()) << "he means what was there before";
    m_oRobot.wait(0.5f);
    m_oRobot.tap(field);
    EXPECT_FALSE(isSeen());
    EXPECT_TRUE(m_oRobot.until([this] { return countSoldiers(BattleSide::Defence) < kFoes; }, 9)) << "they fight on";
}

TEST_F(BattleRepLayerTest, WhoeverGivesUpRunsAndIsNotCountedAnyMore) {
    battleEnd report = parse(formatStr(R"(
        dstNodeId: 2113001 dstNodeType: 2
        roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 3 teamInfo { teamId: 1 soldierType: %d count: 90 } } }
        roleInfo { roleName: "Garmund" troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122140 count: 60 } } })",
                                       kSpearmen));
    ASSERT_TRUE(decideBattle(report));
    ASSERT_LT(countLost(report, false), 60) << "some are left";
    open(report, false);
    // Not all of the 60 fall, but those who are left run away. The panel has to reach 0 even so,
    // while the attackers keep the number of the report.
    EXPECT_TRUE(m_oRobot.until([this] { return countSoldiers(BattleSide::Defence) == 0; }, 40));
    EXPECT_EQ(countSoldiers(BattleSide::Attack), 90 - countLost(report, true));
}

TEST_F(BattleRepLayerTest, LordVarnsGuardIsMetInHisCamp) {
    for (const bool areHis : {true, false}) {
        // Only the two kinds of soldiers are changed, and the place stays the same. Name, rebels
        // and gate have to follow from who is there.
        open(parse(formatStr(kVarnsCamp, areHis ? 127'140 : 122'050, areHis ? 127'120 : 122'040)), false);
        EXPECT_EQ(m_oRobot.sees("Varn's Guard"), areHis);
        EXPECT_EQ(m_oRobot.sees("Rebels"), !areHis);
        EXPECT_EQ(m_oRobot.sees(picture("battle/varns_gate.png")), areHis);
        m_oRobot.tap("Skip");
        pass(1);
    }
}

TEST(ShoutsTest, NobodyRepeatsWhatWasShoutedLast) {
    ItemPiece winner;
    ItemPiece loser;
    winner.roleName = "Maren";
    loser.soldierType = 122050;
    std::set<Text> heard;
    // Starts with no shout, so the first one mustn't be empty either.
    Text last = Text::None;
    for (int i = 0; i < 120; ++i) {
        constexpr int kKinds[] = {120050, 120040, 120150, 120030};
        winner.soldierType = kKinds[i % 4];
        // The square gives an uneven mix from 20 to 109 men against 8 to 47, and the remainders by
        // 4, 3 and 5 go through kinds, rounds and fields at different speeds. Each call thus sees
        // another state of the battle.
        winner.countBefore = 20 + i * i % 90;
        loser.countBefore = 8 + i % 40;
        const Text shout = chooseShout({winner, loser, i % 3 == 0, FieldLook{i % 5}});
        EXPECT_NE(shout, last);
        last = shout;
        heard.insert(shout);
    }
    // Without this a choice between two shouts in turn would pass, too.
    EXPECT_GE(heard.size(), 12);
}

TEST_F(BattleRepLayerTest, WhatTheyFightForStandsOnTheField) {
    struct Case {
        NodeType type;
        int node;
        std::string place;
    };
    for (const Case& c : {Case{NodeType::MiddleWonder, 2'110'109, "battle/wonder_7.png"},
                          Case{NodeType::SmallWonder, 1'050'049, "battle/wonder_2.png"},
                          Case{NodeType::Village, 2'110'111, std::string("vista/") + getVillagePicture(2'110'111)},
                          Case{NodeType::RebelCamp, 2'127'139, "battle/outer_wild_panjunyingdi.png"}}) {
        battleEnd report = parse(kSkirmish);
        report.set_dstnodetype(static_cast<int>(c.type));
        // The kind of place and its number are both needed: two wonders can share a kind, and the
        // picture is that of the one place.
        report.set_dstnodeid(c.node);
        decideBattle(report);
        open(report);
        pass(kFrame);
        EXPECT_TRUE(m_oRobot.sees(picture(c.place))) << c.place;
    }
}

TEST_F(BattleRepLayerTest, OnlyCardsInSightAreMade) {
    battleEnd report = parse("roleInfo { troopInfo { battleType: 4 } } roleInfo { troopInfo { battleType: 0 } }");
    for (int i = 0; i < 400; ++i) {
        // The teams go to both sides in turn and get weaker by one each. The attackers have 1000,
        // 998, 996 and so on, and each side has 200.
        auto* team = report.mutable_roleinfo(i % 2)->mutable_troopinfo(0)->add_teaminfo();
        team->set_teamid(i + 1);
        team->set_soldiertype(i % 2 == 0 ? 120050 : 122050);
        team->set_count(1000 - i);
    }
    open(report);
    pass(3);
    const std::vector<Node*> queues = m_oRobot.all(a<TeamQueue>());
    ASSERT_EQ(queues.size(), 2);
    for (size_t i = 0; i < 2; ++i) {
        const auto& queue = dynamic_cast<TeamQueue&>(*queues[i]);
        EXPECT_EQ(queue.getCount(), 200);
        // The queue knows of all 200 but has made at most 5 cards, so a great report doesn't cost
        // 200 nodes for each side.
        EXPECT_LE(queue.getContainer()->getChildren().size(), 5);
    }
    // The strongest fights, and the next one stands in front.
    EXPECT_TRUE(m_oRobot.sees(Sight("998").in(a<TeamQueue>())));
    // The team of 1000 is on the field, so its card is gone and that of 998 is the first.
    EXPECT_FALSE(m_oRobot.sees(Sight("1000").in(a<TeamQueue>())));
}

TEST_F(BattleRepLayerTest, LooksRightEverywhere) {
    battleEnd report = parse(std::string(kSkirmish) +
                             "wallDefendInfo { wallLevel: 3 ArrowTowerCount: 4 raceType: 2 roleName: \"Osric\" }");
    // In the snow land.
    report.set_dstnodeid(1'127'136);
    decideBattle(report);
    const size_t rounds = getBattlePieces(nullptr, report).size();
    // No text belongs to what lies behind all who fight.
    const LayoutOptions onLand{{a<BattleLand>()}};
    // In the last round somebody wins.
    for (const auto& [name, seconds] : {std::pair("replay-clash", 1.6f), {"replay-end", 7}}) {
        everywhere(
            m_oRobot, name,
            [&, wait = seconds] {
                Node* screen = open(report);
                for (size_t i = 1; i < rounds; ++i) m_oRobot.tap(picture(kNext));
                pass(wait);
                return screen;
            },
            onLand);
    }
    everywhere(m_oRobot, "replay-drum", [&] {
        // everywhere() may build the screen many times, and the lesson is over once it was given,
        // so the key is set back each time.
        Settings::sharedInstance().setValueForKey("0", "hasCharged");
        battleEnd first = parse(R"(
            roleInfo { roleName: "Maren" troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                     teamInfo { teamId: 1 soldierType: 120050 count: 40 } } }
            roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 24 } } })");
        // At the Golden Oak.
        first.set_dstnodeid(2'110'109);
        first.set_dstnodetype(static_cast<int>(NodeType::MiddleWonder));
        decideBattle(first);
        Node* screen = open(first, false);
        m_oRobot.await(a<ChargeCall>(), 15);
        pass(1);
        return screen;
    });
    Settings::sharedInstance().setValueForKey("1", "hasOrdered");
    constexpr int kMammoths = 124'152;
    for (const int foes : {122'030, 122'040, 122'050, kMammoths}) {
        everywhere(m_oRobot, formatStr("replay-order-%d", foes), [&, foes = foes] {
            // Each kind is set up so that a question really comes: the mammoths are 80, and the
            // axemen need their 8 catapults.
            Node* screen = open(meet(kSpearmen, foes, foes == kMammoths ? 80 : 30, foes == 122'050 ? 8 : 0), false);
            m_oRobot.await(a<OrderCall>(), 20);
            pass(1.5f);
            return screen;
        });
    }
    everywhere(m_oRobot, "replay-arrival", [&] {
        battleEnd teams = parse(kTwoTroops);
        // At a river.
        teams.set_dstnodeid(2'127'139);
        decideBattle(teams);
        Node* screen = open(teams);
        // One tap for each round that nobody leads brings the replay to the first round with a
        // leader, where his arrival is announced.
        for (const BattlePiece& piece : getBattlePieces(nullptr, teams)) {
            if (piece.defender.hero != nullptr) break;
            m_oRobot.tap(picture(kNext));
        }
        pass(0.9f);
        return screen;
    });
    // What a newcomer sees: his hero strikes.
    everywhere(
        m_oRobot, "replay-varn",
        [&] {
            battleEnd camp = parse(formatStr(kVarnsCamp, 127'140, 127'120));
            decideBattle(camp);
            Node* screen = open(camp, false);
            pass(3.3f);
            return screen;
        },
        onLand);
    everywhere(m_oRobot, "replay-skill", [&] {
        battleEnd ruins = parse(R"(
            roleInfo { roleName: "Maren" raceType: 1 troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 skillId1: 101
                                                                              skillLev1: 1 }
                                                     teamInfo { teamId: 1 soldierType: 120050 count: 40 } } }
            roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 4 } } }
            baseWildId: 1022001)");
        decideBattle(ruins);
        Node* screen = open(ruins);
        // Its strip has stopped growing.
        pass(3.3f);
        EXPECT_TRUE(m_oRobot.sees(containing("+6%")));
        return screen;
    });
    everywhere(m_oRobot, "replay-own-gate", [&] {
        constexpr int kRiders = 30;
        constexpr int kFighters = 50;
        // Here the fight at the gate is shown by itself, without a report: the screen gets both
        // sides and the owner directly.
        Node* screen = openScreen("SkirmishLayer", Skirmish{.attacker = {FlagType::Red, kRiders, 60, 20},
                                                            .defender = {FlagType::Blue, kFighters, 48, 40},
                                                            .owner = FlagType::Blue});
        pass(2);
        return screen;
    });
    everywhere(m_oRobot, "replay-risen", [&] {
        battleEnd tomb = parse(R"(
            roleInfo { roleName: "Maren" troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                     teamInfo { teamId: 1 soldierType: 120050 count: 90 } } }
            roleInfo { troopInfo { battleType: 0 heroInfo { baseHeroInfoId: 1110511 level: 1 }
                                   teamInfo { teamId: 3 soldierType: 122050 count: 60 } } }
            baseWildId: 1022001)");
        decideBattle(tomb);
        Node* screen = open(tomb);
        pass(3.3f);
        return screen;
    });
    // Nobody shoots from its terraces.
    everywhere(m_oRobot, "replay-ruins", [&] {
        battleEnd ruins = parse(R"(
            roleInfo { roleName: "Maren" troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 1100111 level: 1 }
                                                     teamInfo { teamId: 1 soldierType: 120050 count: 300 } } }
            roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 60 } } }
            baseWildId: 1021001)");
        decideBattle(ruins);
        Node* screen = open(ruins);
        pass(2.5f);
        // The ruin is looked for in the scene itself, as those who fight in front of it may cover
        // it.
        EXPECT_NE(m_oRobot.find(picture("field/ruin.png")), nullptr)
            << "stone stays where it is, behind who fights there";
        return screen;
    });
}

TEST_F(BattleRepLayerTest, RidersRamThePlayersGateUntilHisMenRunOut) {
    battleEnd report = parse(formatStr(R"(
        dstNodeId: %d dstNodeType: 2
        roleInfo { roleName: "Lord Varn" raceType: 0 troopInfo { battleType: 4
            teamInfo { teamId: 1 soldierType: 120130 count: 21 }
            teamInfo { teamId: 2 soldierType: 120130 count: 21 }
            teamInfo { teamId: 3 soldierType: 120130 count: 28 } } }
        roleInfo { roleName: "%s" troopInfo { battleType: 1 teamInfo { teamId: 5 soldierType: 122150 count: 70 } } })",
                                       getNodeIdOfMyCity(), getMyRole()->getName()));
    // The riders don't win, so his men are the ones who run out in the end and the replay has to
    // lead up to that.
    ASSERT_FALSE(decideBattle(report));
    open(report, false);
    EXPECT_TRUE(m_oRobot.sees(Sight("his wolf", [](const Node& node) {
        return pictureOf(node).starts_with("siege/ram_") && pictureOf(node).ends_with("_200127150.png");
    }))) << "whatever house his soldiers are from, and nobody rams a gate with his horse";
    EXPECT_TRUE(m_oRobot.sees("Dagmar")) << "the strongest hero at home leads them";
    const SidePanel& panel = *m_oRobot.find<SidePanel>();
    // Going right within the panel must also go right on the screen; a mirrored panel would be the
    // other way round and its letters with it.
    EXPECT_GT(panel.toWorld({1, 0}).x, panel.toWorld({}).x) << "what is told of them is no mirror's picture";
    const auto areStonesSeen = [this] { return m_oRobot.sees(picture("field/boulder.png")); };
    EXPECT_FALSE(areStonesSeen());
    // The stones aren't there until he touches the wall, so both looks together show that they
    // come by his touch.
    m_oRobot.tap(Point{stage().size().width / 2, stage().size().height / 3});
    EXPECT_TRUE(areStonesSeen()) << "his people on the wall hear him";
    m_oRobot.await("They ram our gate!", 5);
    m_oRobot.await("Our gate is breaking!", 5);
    m_oRobot.await("What is your order?", 35);
    EXPECT_TRUE(areStonesSeen()) << "what they have thrown lies before the gate";
    const int foes = countSoldiers(BattleSide::Attack);
    // The three teams make 70, and the panel has to say so before anybody has fallen, though they
    // came to the gate one after another.
    EXPECT_EQ(foes, 21 + 21 + 28) << "each of them once";
    m_oRobot.await("Spears out!", 5);
    EXPECT_EQ(countSoldiers(BattleSide::Defence), 70) << "nobody has fallen before his order";
    EXPECT_EQ(countSoldiers(BattleSide::Attack), foes);
    m_oRobot.wait(1);
    m_oRobot.tap("Spears out!");
    // Only after his order do the riders become fewer; until then both numbers have to stay as
    // they were.
    EXPECT_TRUE(m_oRobot.until([&] { return countSoldiers(BattleSide::Attack) < foes; }, 9));
    EXPECT_TRUE(m_oRobot.until([&] { return !isOpen(); }, 15));
}

TEST_F(BattleRepLayerTest, WhoeverCanShootStandsOnThePlayersWall) {
    battleEnd report = parse(formatStr(R"(
        dstNodeId: %d dstNodeType: 2
        roleInfo { roleName: "Lord Varn" raceType: 0 troopInfo { battleType: 4
            teamInfo { teamId: 1 soldierType: 127130 count: 70 } } }
        roleInfo { roleName: "%s" troopInfo { battleType: 1 teamInfo { teamId: 5 soldierType: 122150 count: 65 }
                                                            teamInfo { teamId: 6 soldierType: 122140 count: 40 } } })",
                                       getNodeIdOfMyCity(), getMyRole()->getName()));
    ASSERT_FALSE(decideBattle(report));
    open(report, false);
    // The archers are told by the last digits of their pictures and by the pose in which they
    // shoot. They are on the wall from the first frame on.
    const Sight archer("an archer", [](const Node& node) {
        const std::string looks = pictureOf(node);
        return looks.starts_with("battle/strike_") && looks.ends_with("140.png");
    });
    EXPECT_TRUE(m_oRobot.sees(archer));
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(picture("shot/arrow.png")); }, 5));
}

TEST_F(BattleRepLayerTest, AGateThatIsHeldByManyStaysWhole) {
    // The same 105 men hold the gate against 12 riders and against 60, and only the greater number
    // breaks it.
    for (const auto& [riders, breaks] : {std::pair(12, false), {60, true}}) {
        battleEnd report = parse(formatStr(R"(
            dstNodeId: %d dstNodeType: 2
            roleInfo { roleName: "Osric" raceType: 2 troopInfo { battleType: 4
                teamInfo { teamId: 1 soldierType: 122130 count: %d } } }
            roleInfo { roleName: "%s" troopInfo { battleType: 1 teamInfo { teamId: 5 soldierType: 122150 count: 105 } } })",
                                           getNodeIdOfMyCity(), riders, getMyRole()->getName()));
        ASSERT_FALSE(decideBattle(report));
        open(report, false);
        bool hasBroken = false;
        ASSERT_TRUE(m_oRobot.until(
            [&] {
                // Collects the broken beam over all frames before the fight begins, as it may be
                // seen for a moment only. The round appears when the part at the gate is over.
                hasBroken |= m_oRobot.sees(picture("field/beam.png"));
                return m_oRobot.find<ReplayRound>() != nullptr;
            },
            12));
        EXPECT_EQ(hasBroken, breaks) << riders;
        closeScreen(m_oRobot.find<BattleRepLayer>());
    }
}

TEST_F(BattleRepLayerTest, CatapultsAreSeenAndCountedInAnyBattle) {
    battleEnd report = parse(R"(
        roleInfo { roleName: "Maren" troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 121050 count: 200 }
                                                 teamInfo { teamId: 2 soldierType: 121340 count: 40 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122050 count: 90 } } })");
    ASSERT_TRUE(decideBattle(report));
    open(report, false);
    EXPECT_TRUE(m_oRobot.sees(picture("battle/warrior_100121340.png")));
    // Both teams are in the number, 200 and 40. The machines must also be seen and throw
    // something, though no wall is there to be hit.
    EXPECT_EQ(countSoldiers(BattleSide::Attack), 240);
    EXPECT_TRUE(m_oRobot.until([this] { return m_oRobot.sees(picture("field/boulder.png")); }, 9));
}
