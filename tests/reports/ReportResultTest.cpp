/*
 * Checks what judgeBattle() makes of one battle report for one reader: whether he has won, what he
 * has gained or lost and which note he gets. makeReport() turns a list of fighters into a report,
 * a test adds the fields it is about, and judgeBattle() then takes the report together with the
 * reader's role id. The verdict depends on that id, so two of the tests ask about the same report
 * once for either side.
 */
#include "uikit/outcomes/ReportResult.h"

#include "base/NodeType.h"
#include "protocol/VLProtocol.pb.h"
#include "tests/PackageTest.h"

namespace {

constexpr int kMeadow = 2'127'136;
constexpr int kWildLand = 5'012'014;

/// Who came for what.
enum Who { kNobody, kMe, kAda, kOsric };
// A fighter's place in the list matters, because the tests later reach his role by that index.
struct Combatant {
    Who who;
    int battleType;
};

// Adds one role with a single troop for each fighter, in the given order. A fighter who is listed
// twice becomes two roles with the same id, which is how one reader gets several fights.
battleEnd makeReport(int node, NodeType place, const std::vector<Combatant>& fighters) {
    // Indexed by Who, whose values are also the role ids, so both must keep the same order: kAda
    // is 2, and so are her id and the index of "Ada".
    static constexpr const char* kNames[] = {"", "Maren", "Ada", "Osric"};
    battleEnd report;
    report.set_dstnodeid(node);
    report.set_dstnodetype(static_cast<int>(place));
    for (const Combatant& fighter : fighters) {
        auto& role = *report.add_roleinfo();
        // Nobody's id stays unset instead of being written as 0. The rebels in the cases below are
        // made this way.
        if (fighter.who != kNobody) role.set_roleid(fighter.who);
        role.set_rolename(kNames[fighter.who]);
        role.add_troopinfo()->set_battletype(fighter.battleType);
    }
    return report;
}

}  // namespace

TEST_F(PackageTest, TheReaderLearnsWhetherHeHasWon) {
    struct Case {
        const char* name;
        std::vector<Combatant> fighters;
        bool hasWon;
        // Where a case says nothing else, the fight is for a city.
        int node = kMeadow;
        NodeType place = NodeType::City;
    };
    for (const Case& c : {
             // The type of the list is deduced from this element, as bare braces have no type of
             // their own. A new first case must name Case too.
             Case{"I rob", {{kMe, 11}, {kOsric, 1}}, true},
             {"I am robbed", {{kMe, 1}, {kOsric, 11}}, false},
             {"robbers leave my city empty-handed", {{kMe, 1}, {kOsric, 3}}, true},
             {"my siege fails", {{kMe, 5}, {kOsric, 0}}, false},
             {"I drive occupiers out", {{kMe, 17}, {kOsric, 0}}, true},
             {"my robbery fails while an ally takes the city", {{kMe, 3}, {kAda, 13}, {kOsric, 1}}, false},
             {"I attack, and robbers fail", {{kAda, 3}, {kMe, 12}, {kOsric, 1}}, true},
             {"robbers and attackers come, and only the attackers win", {{kMe, 1}, {kAda, 12}, {kOsric, 3}}, true},
             {"of three fights my worst one counts", {{kAda, 3}, {kMe, 4}, {kMe, 13}}, true},
             {"three fights, and none is mine", {{kMe, 1}, {kAda, 3}, {kAda, 4}, {kOsric, 5}}, false},
             {"I hold out against an attack", {{kMe, 1}, {kOsric, 4}}, true},
             {"so do I on wild land, but it is lost", {{kMe, 1}, {kOsric, 4}}, false, kWildLand, NodeType::Wild},
             {"rebels take my city", {{kNobody, 12}, {kMe, 1}}, false},
             {"rebels don't get in", {{kNobody, 4}, {kMe, 0}}, true},
             {"the trial's army falls", {{kNobody, 4}, {kMe, 0}}, true, kWildLand, NodeType::Other},
             {"nobody has attacked", {{kMe, 1}}, false},
         }) {
        EXPECT_EQ(judgeBattle(makeReport(c.node, c.place, c.fighters), kMe).hasWon, c.hasWon) << c.name;
    }
}

TEST_F(PackageTest, WhoHasWonLearnsThatTheOthersFled) {
    battleEnd report = makeReport(kMeadow, NodeType::City, {{kMe, 1}, {kOsric, 3}});
    // Index 1 is Osric, the second in the list above. A countex of 20 against a count of 60 brings
    // the note, while 60 against 60 doesn't.
    auto& robbers = *report.mutable_roleinfo(1)->mutable_troopinfo(0)->add_teaminfo();
    robbers.set_count(60);
    robbers.set_countex(20);
    EXPECT_EQ(judgeBattle(report, kMe).note, "The attackers have fled.");
    EXPECT_EQ(judgeBattle(report, kOsric).note, "");
    robbers.set_countex(60);
    EXPECT_EQ(judgeBattle(report, kMe).note, "");
}

TEST_F(PackageTest, TheLootIsTheRobbersGainAndTheOthersLoss) {
    battleEnd report = makeReport(kMeadow, NodeType::City, {{kMe, 11}, {kAda, 11}, {kOsric, 1}});
    for (const int robber : {0, 1}) {
        auto& troop = *report.mutable_roleinfo(robber)->mutable_troopinfo(0);
        troop.set_robgrain(1000 + robber);
        troop.set_robiron(300);
    }
    EXPECT_EQ(judgeBattle(report, kMe).grain, 1000);
    EXPECT_EQ(judgeBattle(report, kMe).iron, 300);
    EXPECT_EQ(judgeBattle(report, kOsric).grain, -2001);
    EXPECT_EQ(judgeBattle(report, kOsric).iron, -600);
}

TEST_F(PackageTest, ANoteTellsWhatElseHasHappened) {
    struct Case {
        Combatant attacker;
        NodeType place;
        // Compared as a whole, so a surplus piece of news fails as well. Two pieces are joined by
        // a comma, and the second then begins with a small letter.
        const char* note;
        int wildId = 0;
        int exploit = 0;
    };
    for (const Case& c : {
             Case{{kMe, 13}, NodeType::Village, "You have occupied the place"},
             {{kAda, 13}, NodeType::Village, "Ada has occupied the place"},
             {{kMe, 13}, NodeType::City, "You have gained 12 medals, you have occupied the city", 0, 12},
             {{kAda, 13}, NodeType::MiddleWonder, "Ada has occupied the wonder"},
             {{kMe, 13}, NodeType::Diamond, "You have occupied the diamond ore"},
             {{kAda, 17}, NodeType::Village, "The occupiers have been driven out"},
             {{kMe, 18}, NodeType::Village, "The occupier has been replaced"},
             {{kMe, 13}, NodeType::WorldBoss, ""},
             {{kMe, 5}, NodeType::Village, ""},
             {{kMe, 12}, NodeType::City, "The city has fallen into chaos"},
             {{kMe, 12}, NodeType::Wild, "You have occupied the wild land", 5'011'004},
             {{kMe, 12}, NodeType::Wild, "You have gained 3 medals", 22'004, 3},
         }) {
        const int node = c.place == NodeType::Wild ? kWildLand : kMeadow;
        battleEnd report = makeReport(node, c.place, {c.attacker, {kOsric, 1}});
        report.set_basewildid(c.wildId);
        // Role 0 is the one who came, not Osric. In both cases with medals he is the reader too.
        report.mutable_roleinfo(0)->mutable_troopinfo(0)->set_exploitnum(c.exploit);
        EXPECT_EQ(judgeBattle(report, kMe).note, c.note);
    }
}
