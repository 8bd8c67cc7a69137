/*
 * Lets decideBattle() fight battles written as protobuf text and checks the result it writes into
 * the same report: the outcome in battletype and the losses in countex. The outcome is compared
 * with foreseeVictory() and the survivors with the replay, so that report, forecast and pictures
 * tell the same story. Other tests check the bounds of losses, the strengths of soldier kinds
 * against each other, and that larger armies bring more soldiers home.
 */
#include "sandbox/world/Battle.h"

#include <google/protobuf/text_format.h>

#include "model/ModelTypes.h"
#include "model/battle/BattleReplay.h"
#include "model/battle/BattleType.h"
#include "model/battle/Foresight.h"
#include "model/world/Scouted.h"
#include "protocol/VLProtocol.pb.h"
#include "tests/PackageTest.h"

namespace {

// A text that can't be parsed fails the test, but the report is still returned; ASSERT_TRUE can't
// be used in a function that returns a value.
battleEnd makeReport(const std::string& text) {
    battleEnd report;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &report));
    return report;
}

/// The defending soldiers that the last step of the replay still shows.
int countShown(const battleEnd& report) {
    int count = 0;
    // The defender's items hold more than soldiers, so towers and types up to 120000 are left out
    // of the sum.
    for (const ItemSimple& item : getBattlePieces(nullptr, report).back().defender.items.getItems()) {
        if (item.soldierType > 120'000 && !SoldierKind{item.soldierType}.isTower()) count += item.count;
    }
    return count;
}

}  // namespace

TEST_F(PackageTest, AReportSaysWhatItsReplayShows) {
    struct Case {
        // The purpose is the battleType the attackers set out with, and the outcome is what stands
        // there afterwards. In these cases a victory adds 8, as 4 becomes 12, 3 becomes 11 and 5
        // becomes 13, while a defeat leaves the purpose as it was.
        const char* name;
        int purpose;
        const char* attackers;
        const char* defenders;
        const char* place;
        int outcome;
        bool areDefendersLeft;
    };
    const Case cases[] = {
        {"the stronger wins", 4, "teamInfo { teamId: 1 soldierType: 121030 count: 900 }",
         "teamInfo { teamId: 9 soldierType: 120150 count: 100 }", "trapCount: 40", 12, false},
        {"the weaker loses", 4, "teamInfo { teamId: 1 soldierType: 121030 count: 60 }",
         "teamInfo { teamId: 9 soldierType: 120150 count: 800 }", "wallLevel: 20", 4, true},
        {"robbers leave when they have what they want", 3, "teamInfo { teamId: 1 soldierType: 121030 count: 700 }",
         "teamInfo { teamId: 9 soldierType: 120150 count: 60 } teamInfo { teamId: 8 soldierType: 120140 count: 900 }",
         "", 11, true},
        {"robbers who lose more than they beat have nothing", 3, "teamInfo { teamId: 1 soldierType: 121150 count: 30 }",
         "teamInfo { teamId: 9 soldierType: 120140 count: 48 }", "", 3, true},
        {"engines break the wall", 4,
         "teamInfo { teamId: 1 soldierType: 121340 count: 60 } teamInfo { teamId: 2 soldierType: 121050 count: 900 }",
         "teamInfo { teamId: 9 soldierType: 120150 count: 100 }", "wallLevel: 5", 12, false},
        {"occupiers silence the towers", 5, "teamInfo { teamId: 1 soldierType: 121050 count: 3000 }",
         "teamInfo { teamId: 9 soldierType: 120150 count: 100 }", "ArrowTowerCount: 5", 13, false},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        battleEnd report = makeReport(
            "dstNodeId: 2127136 dstNodeType: 2 roleInfo { roleName: 'A' roleId: 1 raceType: 1 troopInfo { "
            "battleType: " +
            std::to_string(c.purpose) + " " + c.attackers +
            " } } roleInfo { roleName: 'B' roleId: 2 troopInfo { battleType: 1 " + c.defenders +
            " } } wallDefendInfo { roleName: 'B' raceType: 0 " + c.place + " }");
        // Asked before the battle, while battletype still holds the purpose and no losses are
        // written; decideBattle() changes the report.
        const bool isForeseen = foreseeVictory(report);
        EXPECT_EQ(decideBattle(report), isForeseen);
        EXPECT_EQ(report.roleinfo(0).troopinfo(0).battletype(), c.outcome);
        int left = 0;
        // The countex of a team is its losses, so the difference is who still stands.
        for (const auto& team : report.roleinfo(1).troopinfo(0).teaminfo()) left += team.count() - team.countex();
        EXPECT_EQ(left > 0, c.areDefendersLeft);
        EXPECT_EQ(left, countShown(report));
        const auto& place = report.walldefendinfo(0);
        // A wall of level 5 must end at 4 or lower, having lost at least one level; for the other
        // cases 20 is merely an upper bound.
        EXPECT_LE(place.walllevelex(), place.walllevel() == 5 ? 4 : 20);
        // Only the last case has arrow towers, and all 5 must be counted as silenced; elsewhere
        // both sides are 0.
        EXPECT_EQ(place.arrowtowercountex(), place.arrowtowercount());
    }
}

TEST_F(PackageTest, NobodyComesOutOfABattleWhoHasntGoneIn) {
    battleEnd report = makeReport(R"(
        dstNodeId: 2127136 dstNodeType: 2
        roleInfo { roleName: 'A' roleId: 1 raceType: 1
            troopInfo { battleType: 5 teamInfo { teamId: 1 soldierType: 121050 count: 900 } }
            troopInfo { battleType: 5 teamInfo { teamId: 2 soldierType: 121050 count: 400 } } }
        roleInfo { roleName: 'B' roleId: 2 troopInfo { battleType: 1
            teamInfo { teamId: 9 soldierType: 120150 count: 10 } } }
        wallDefendInfo { roleName: 'B' raceType: 0 ArrowTowerCount: 40 })");
    decideBattle(report);
    for (const auto& role : report.roleinfo()) {
        for (const auto& troop : role.troopinfo()) {
            for (const auto& team : troop.teaminfo()) {
                EXPECT_GE(team.countex(), 0) << team.teamid();
                EXPECT_LE(team.countex(), team.count()) << team.teamid();
            }
        }
    }
    // Only the sum is checked, as it is left open which of the two troops the towers hit.
    const int first = report.roleinfo(0).troopinfo(0).teaminfo(0).countex();
    const int second = report.roleinfo(0).troopinfo(1).teaminfo(0).countex();
    EXPECT_GT(first + second, 0) << "the towers have shot";
}

TEST_F(PackageTest, SpearsStopRidersWhoRideArchersDown) {
    // Returns how many of 40 attackers fall against the same 12 defenders. The attackers must win
    // each time, so the numbers compare the price of a victory.
    const auto countLosses = [](const std::string& soldiers) {
        battleEnd report = makeReport(
            "dstNodeId: 5011008 dstNodeType: 101 roleInfo { roleId: 1 troopInfo { battleType: 3 "
            "teamInfo { teamId: 1 count: 40 soldierType: " +
            soldiers +
            " } } } roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 9 soldierType: "
            "120130 count: 12 } } }");
        EXPECT_TRUE(decideBattle(report));
        return report.roleinfo(0).troopinfo(0).teaminfo(0).countex();
    };
    const int spearmen = countLosses("120150");
    // At most a fifth of the 40 spearmen may fall, and type 120140 must lose more than they do.
    EXPECT_LE(spearmen, 8);
    EXPECT_GT(countLosses("120140"), spearmen);
}

TEST_F(PackageTest, WithMoreSoldiersMoreComeHomeFromEachWonder) {
    using Army = std::map<int, int>;
    const Army usual{{121150, 900}, {121140, 700}, {121050, 500}, {121040, 500}, {121030, 300}};
    constexpr int kWonders[] = {2110109, 2110110};
    constexpr int kVarnsWonders[] = {1190169, 1110109};
    /// Others stand in front then, and some more fall.
    constexpr double kNearly = 0.98;
    /// Of so many guards.
    constexpr int kLevels[] = {100, 160, 256};
    // Fights one battle and returns the attackers who survive, or 0 if it is lost. A defeat after
    // a victory with survivors thus fails the comparison below.
    const auto countBack = [](const Army& army, const std::vector<WildGuard>& guards) {
        battleEnd report = makeReport(
            "dstNodeId: 2110109 dstNodeType: 4 roleInfo { roleId: 1 troopInfo { battleType: 5 } } roleInfo {}");
        int64_t id = 0;
        const auto add = [&](auto& troop, int type, int count) {
            auto& team = *troop.add_teaminfo();
            // The numbers run on through both sides, so no two teams in a report share an id.
            team.set_teamid(++id);
            team.set_soldiertype(type);
            team.set_count(count);
        };
        for (const auto& [type, count] : army) add(*report.mutable_roleinfo(0)->mutable_troopinfo(0), type, count);
        for (size_t i = 0; i < guards.size(); ++i) {
            // Whether guards stand outside or inside is told by the battletype of a troop, so each
            // group of guards gets a troop of its own.
            const bool isOutside = standsOutside(NodeType::MiddleWonder, i, guards.size());
            auto& troop = *report.mutable_roleinfo(1)->add_troopinfo();
            troop.set_battletype(static_cast<int>(isOutside ? BattleType::Outside : BattleType::Inside));
            add(troop, guards[i].soldierType, guards[i].count);
        }
        if (!decideBattle(report)) return 0;
        int back = 0;
        for (const auto& team : report.roleinfo(0).troopinfo(0).teaminfo()) back += team.count() - team.countex();
        return back;
    };
    for (const int level : kLevels) {
        std::vector<std::vector<WildGuard>> garrisons;
        for (const int wonder : kWonders) garrisons.push_back(getMilitia(wonder, level));
        for (const int wonder : kVarnsWonders) garrisons.push_back(getVarnsArmy(wonder, level));
        for (const std::vector<WildGuard>& guards : garrisons) {
            // One kind of soldier grows at a time, from 0 to 2000 more in steps of 100, while the
            // others keep their usual count.
            for (const auto& [trained, count] : usual) {
                SCOPED_TRACE(formatStr("Level %d, guards %d, more of %d", level, guards.back().soldierType, trained));
                int back = 0;
                for (int more = 0; more <= 2000; more += 100) {
                    Army army = usual;
                    army[trained] += more;
                    // The battle is fought first; then back takes its result and before gets that
                    // of the army with 100 fewer. In the first round before is 0, so there is
                    // nothing to fall short of.
                    const int before = std::exchange(back, countBack(army, guards));
                    // If 1000 came back before, at least 980 must come back now.
                    EXPECT_GE(back, kNearly * before) << more;
                }
            }
        }
    }
}
