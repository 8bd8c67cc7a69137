/*
 * Fights reported battles over again and compares their steps with losses worked out by hand. A
 * report written as protobuf text becomes a battleEnd, and replay sends it through getBattlePieces
 * and turns each step into one line of stage, kinds and counts; tests that look at items, power or
 * names take the pieces themselves. The numbers rest on the rows that the fixture adds first, so
 * 100 soldiers of attack 10 have a strength of 1000. The stages come as defence, siege, melee and
 * breakthrough, and one in which nobody acts gives no line.
 */
#include <gmock/gmock.h>

#include "model/battle/Castle.h"
#include "tests/model/BattleTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

// Where strengths are as 1 : q, the stronger side loses 1 part of 1 + q^1.5 of its soldiers, and the weaker one the
// others. Losses are rounded up.

TEST_F(BattleTest, RobbersFleeWhenTheyLoseTooMuch) {
    const battleEnd report = read(R"(
        roleInfo { troopInfo { battleType: 3 teamInfo { teamId: 1 soldierType: 120150 count: 100 }
                                             teamInfo { teamId: 2 soldierType: 120150 count: 60 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122150 count: 200 }
                                             teamInfo { teamId: 4 soldierType: 122150 count: 200 } } })");
    // Both teams leave after one melee, with 74 of 100 and 52 of 60 lost, so the list ends while
    // 34 attackers and 318 defenders still live. They meet different teams, which is why the
    // second line starts from 200 and not from 147.
    EXPECT_THAT(replay(report),
                ElementsAre("melee: 120150 100>26, 122150 200>147",  // 1 : 2, q^1.5 = 2.83: 73.9 of 100, 52.2 of 200
                            "melee: 120150 60>8, 122150 200>171"));  // 3 : 10, q^1.5 = 6.09: 51.5 of 60, 28.2 of 200
}

TEST_F(BattleTest, RobbersLeaveWithTheirLootAndOthersFightOn) {
    // The quarter of the defence has fallen after the first exchange.
    const battleEnd report = read(R"(
        roleInfo { troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 120150 count: 90 } }
                   troopInfo { battleType: 11 teamInfo { teamId: 2 soldierType: 120150 count: 500 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122150 count: 90 } } })");
    // At equal strength q is 1 and both sides lose half. Of 45 that is 22.5, rounded up to 23, so
    // 22 are left. Rounding up also ends the fight, as 1 against 1 costs both their last soldier.
    // The 500 of battleType 11 appear in no step: they are gone before it is their turn.
    EXPECT_THAT(replay(report), ElementsAre("melee: 120150 90>45, 122150 90>45", "melee: 120150 45>22, 122150 45>22",
                                            "melee: 120150 22>11, 122150 22>11", "melee: 120150 11>5, 122150 11>5",
                                            "melee: 120150 5>2, 122150 5>2", "melee: 120150 2>1, 122150 2>1",
                                            "melee: 120150 1>0, 122150 1>0"));
}

TEST_F(BattleTest, AttackersRunIntoTrapsTowersAndAWall) {
    const battleEnd report = read(R"(
        roleInfo { troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 120150 count: 100 }
                                             teamInfo { teamId: 2 soldierType: 120150 count: 20 } } }
        roleInfo { troopInfo { battleType: 1 teamInfo { teamId: 3 soldierType: 122150 count: 60 } } }
        wallDefendInfo { raceType: 2 wallLevel: 2 trapCount: 10 ArrowTowerCount: 2 })");
    // The 20 use up 7 traps, as 20 / 3 is rounded up, and the last of these is spent on just 2
    // soldiers. Towers shoot once and keep their number. The attackers bring no engines, so there
    // is no siege, and the wall stands and adds its quarter in each melee.
    EXPECT_THAT(replay(report),
                ElementsAre("defence: 120150 20>0, 122400 10>3",   // 10 traps could kill 30; 10 are left for 3 of them
                            "defence: 120150 100>91, 122400 3>0",  // 3 × 3
                            "defence: 120150 91>75, 122410 2>2",   // 2 × 8
                            "melee: 120150 75>37, 122150 60>30",   // 750 : 600 × 1.25, half of each side
                            "melee: 120150 37>18, 122150 30>15",   // 370 : 375, 18.7 and 14.8
                            "melee: 120150 18>8, 122150 15>7",     // 180 : 187.5, 9.3 and 7.3
                            "melee: 120150 8>3, 122150 7>3",       // 80 : 87.5, 4.3 and 3.3
                            "melee: 120150 3>1, 122150 3>1",       // 30 : 37.5, 1.7 and 1.3
                            "melee: 120150 1>0, 122150 1>0"));
}

TEST_F(BattleTest, WallsStrengthenOneHouseMore) {
    // The rate multiplies the wall's own bonus for race 1, 0.25 × 1.5 = 0.375, while race 2 keeps
    // 0.25. Race 1 therefore still gets 0 at level 1, whose row has no increase, and at level 500,
    // which has no row.
    VarMgr::sm_fRaceAdditionDfdWall = 0.5f;
    const std::tuple<int, int, float> walls[] = {{2, 2, 0.25f}, {1, 2, 0.375f}, {1, 1, 0}, {1, 0, 0}, {1, 500, 0}};
    for (const auto& [race, level, bonus] : walls) {
        const battleEnd report = read(formatStr("wallDefendInfo { raceType: %d wallLevel: %d }", race, level));
        EXPECT_EQ(Castle(report).getWallBonus(), bonus) << race << " " << level;
    }
    // The rate is static and would change the walls of later tests. An ASSERT in the loop could
    // return early and skip this reset.
    VarMgr::sm_fRaceAdditionDfdWall = 0;
}

TEST_F(BattleTest, OccupiersBreakThroughTheLastTowers) {
    const battleEnd report = read(R"(
        roleInfo { troopInfo { battleType: 13 teamInfo { teamId: 1 soldierType: 120150 count: 200 } } }
        roleInfo { troopInfo { battleType: 12 teamInfo { teamId: 2 soldierType: 120340 count: 20 }
                                              teamInfo { teamId: 3 soldierType: 120340 count: 1 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 4 soldierType: 122150 count: 30 } } }
        wallDefendInfo { wallLevel: 2 ArrowTowerCount: 10 })");
    // What a count means depends on the stage: in the siege it is the level of the wall and the
    // endurance of the towers, in the breakthrough the number of towers. The 375 left of 900 make
    // 3 whole towers and the other 75 are dropped, so the last strike has 300 to break. With the
    // wall razed, the first melee is 1200 to 300, not to 375.
    EXPECT_THAT(replay(report),
                ElementsAre("defence: 120150 200>120, 122410 10>10",     // 10 × 8
                            "siege: 120340 20>20, 10008 2>0",            // 20 × 100 raze a wall of 2000
                            "siege: 120340 1>1, 122410 1000>900",        // 10 towers endure 1000; 9 are left
                            "melee: 120150 120>106, 122150 30>3",        // 4 : 1, q^1.5 = 8: 13.3 of 120, 26.7 of 30
                            "melee: 120150 106>105, 122150 3>0",         // 35 : 1
                            "breakthrough: 120150 105>105, 122410 9>3",  // 105 × 5 of 900 leave 375
                            "breakthrough: 120150 105>81, 122410 3>3",   // 3 × 8
                            "breakthrough: 120150 81>81, 122410 3>0"));  // 81 × 5 of 300
    const std::vector<BattlePiece> pieces = getBattlePieces(nullptr, report);
    // The second engine stands behind the first one.
    std::string first;
    // Plus means that the attackers' items begin with the team that fights now. The one minus is
    // the step of the single engine, behind the 20.
    for (const BattlePiece& piece : pieces) first += piece.attacker.items.startsWithFighter() ? '+' : '-';
    EXPECT_EQ(first, "++-+++++");
    // The razed wall is gone.
    const std::vector<ItemSimple> behindTheWall = {{10008, 1}, {122410, 10}, {122150, 30}};
    // The wall shows as one item, not as its level 2, even in the step that razes it. The towers
    // show as 10 in both steps, though the second leaves 9.
    EXPECT_TRUE(pieces[1].defender.items.getItems() == behindTheWall);
    EXPECT_TRUE(pieces[2].defender.items.getItems() == std::vector(behindTheWall.begin() + 1, behindTheWall.end()));
}

TEST_F(BattleTest, SpiesAndEnginesFightLast) {
    // Outside stand soldiers and crossbows; the defenders' own spies wait inside with the city's troops.
    const battleEnd report = read(R"(
        roleInfo { troopInfo { battleType: 5 teamInfo { teamId: 1 soldierType: 120230 count: 1000 }
                                             teamInfo { teamId: 2 soldierType: 120150 count: 1 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122230 count: 8 }
                                             teamInfo { teamId: 4 soldierType: 122150 count: 1 } }
                   troopInfo { battleType: 6 teamInfo { teamId: 5 soldierType: 122150 count: 4 } }
                   troopInfo { battleType: 6 teamInfo { teamId: 6 soldierType: 122150 count: 500 } } }
        wallDefendInfo { crossbowCount: 2 })");
    // The one soldier goes before the 1000 spies. Outside, crossbows and soldier take turns until
    // both are gone, and then the 8 spies and the 4 soldiers follow. The troop of 500 takes no
    // part, although it has the battleType of the 4. Even 1000 against 1 lose a spy, because
    // losses are rounded up.
    EXPECT_THAT(replay(report), ElementsAre("melee: 120150 1>0, 122460 2>1", "melee: 120230 1000>999, 122150 1>0",
                                            "melee: 120230 999>998, 122460 1>0", "melee: 120230 998>997, 122230 8>0",
                                            "melee: 120230 997>996, 122150 4>0"));
}

TEST_F(BattleTest, OnWildLandEveryAttackerFlees) {
    const std::string text = R"(
        roleInfo { troopInfo { battleType: 4 teamInfo { teamId: 1 soldierType: 120150 count: 90 }
                                             teamInfo { teamId: 2 soldierType: 120230 count: 10 } } }
        roleInfo { troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122150 count: 90 } } } dstNodeType: )";
    // The soldiers leave after one melee with 45 of 90 alive, and the spies step in against the 45
    // defenders that remain.
    EXPECT_THAT(replay(read(text + "11")), ElementsAre("melee: 120150 90>45, 122150 90>45",
                                                       "melee: 120230 10>0, 122150 45>40"));  // 2 : 9, 9.1 and 4.3
    // Seven steps are what 90 against 90 take until both are gone, with 45, 22, 11, 5, 2, 1 and 0
    // left.
    EXPECT_EQ(replay(read(text + "12")).size(), 7);
}

TEST_F(BattleTest, AStepTellsWhoFoughtAndWhoIsLeft) {
    const battleEnd report = read(R"(
        roleInfo { roleName: "Ann" troopInfo { battleType: 4 heroInfo { baseHeroInfoId: 100111 level: 3 }
                                               teamInfo { teamId: 1 soldierType: 120150 count: 9 }
                                               teamInfo { teamId: 2 soldierType: 120230 count: 20 } } }
        roleInfo { roleName: "Bob" troopInfo { battleType: 0 teamInfo { teamId: 3 soldierType: 122150 count: 4 } } }
        wallDefendInfo { roleName: "Cid" wallLevel: 1 trapCount: 1 ArrowTowerCount: 1 crossbowCount: 4 })");
    std::vector<Ref<HeroX>> heroes;
    const std::vector<BattlePiece> pieces = getBattlePieces(&heroes, report);
    // Both checks must stop the test, because heroes[0] and pieces[3] are read below.
    ASSERT_EQ(heroes.size(), 1);
    ASSERT_GE(pieces.size(), 4);

    const auto expectSide = [](const ItemPiece& side, int before, int after, int64_t team, const std::string& name) {
        EXPECT_EQ(std::tuple(side.powerBefore, side.powerAfter, side.teamId, side.roleName),
                  std::tuple(before, after, team, name));
    };
    const auto expectItems = [](const ItemPiece& side, const std::vector<ItemSimple>& items) {
        EXPECT_TRUE(side.items.getItems() == items) << testing::PrintToString(side.items.getItems());
    };
    // The trap kills 3 of 9. A wall of level 1 shows only in the melee.
    expectSide(pieces[0].attacker, -1, -1, 1, "Ann");
    // A trap belongs to no team, hence 0, and bears the name given with the wall. Its power is the
    // number it can kill, 1 × 3, and is 0 once spent. The attackers' power is -1 in this stage.
    expectSide(pieces[0].defender, 3, 0, 0, "Cid");
    expectItems(pieces[0].attacker, {{120150, 6}, {120230, 20}});
    expectItems(pieces[0].defender, {{122400, 1}, {122410, 1}, {122150, 4}, {122460, 4}});
    // The tower kills the others, who no longer show.
    expectSide(pieces[1].defender, 8, 0, 0, "Cid");
    expectItems(pieces[1].attacker, {{120230, 20}});
    EXPECT_EQ(pieces[1].attacker.hero, heroes[0]);
    // 200 : 40, q^1.5 = 11.2: 1.6 of 20 spies and 3.7 of 4 defenders, who show once more.
    expectSide(pieces[2].attacker, 200, 180, 2, "Ann");
    // In the melee power is count times strength: 4 × 10 here, to which a wall of level 1 adds
    // nothing, and 20 × 10 for the spies.
    expectSide(pieces[2].defender, 40, 0, 3, "Bob");
    expectItems(pieces[2].attacker, {{120230, 18}});
    expectItems(pieces[2].defender, {{122150, 0}, {122460, 4}, {122410, 1}, {10008, 1}});
    // Nobody owns the crossbows of an empty city.
    expectSide(pieces[3].defender, 40, 0, 0, "--");
}

TEST_F(BattleTest, TheSameTeamsFightTheSameBattleInWhateverOrderTheyAreReported) {
    battleEnd report = read(R"(
        roleInfo { troopInfo { battleType: 5 } } roleInfo { troopInfo { battleType: 0 } }
        wallDefendInfo { wallLevel: 2 trapCount: 30 ArrowTowerCount: 5 crossbowCount: 40 })");
    constexpr int kKinds[2][3] = {{120150, 120130, 120340}, {122150, 122050, 122230}};
    for (int side = 0; side < 2; ++side) {
        for (int i = 0; i < 12; ++i) {
            // Kind follows i % 3 and count i % 2, so team i + 6 is like team i in both, and these
            // two alone can't put the teams in order. The ids, 1 to 12 and 21 to 32, differ for
            // all teams.
            auto* team = report.mutable_roleinfo(side)->mutable_troopinfo(0)->add_teaminfo();
            team->set_teamid(20 * side + i + 1);
            team->set_soldiertype(kKinds[side][i % 3]);
            team->set_count(i % 2 == 0 ? 40 : 80);
        }
    }
    const std::vector<std::string> steps = replay(report);
    EXPECT_GT(steps.size(), 50);
    EXPECT_EQ(replay(report), steps);
    for (auto& role : *report.mutable_roleinfo()) {
        auto& teams = *role.mutable_troopinfo(0)->mutable_teaminfo();
        std::reverse(teams.begin(), teams.end());
        // The swap makes the new order more than a plain reversal, so reading the teams backwards
        // wouldn't restore the first one.
        std::swap(teams[3], teams[8]);
    }
    EXPECT_EQ(replay(report), steps);
}

TEST_F(BattleTest, OddReportsEnd) {
    // The zeros end up where strengths are compared. With 121150, 2'000'000'000 soldiers of equal
    // attack make 4 × 10^18, near the 9.2 × 10^18 that a signed 64-bit number holds, and the
    // population as a further factor would go far beyond it.
    addRows("base_soldier(Type,AttackDamage,DefendInfantry,Population)",
            "(120050,0,0,1),(122051,10,0,0),(121150,2000000000,2000000000,2000000000)");
    const auto fight = [](const std::string& attackers, const std::string& defenders, const std::string& rest = "") {
        return replay(read("roleInfo { troopInfo { battleType: 5 " + attackers +
                           " } } roleInfo { troopInfo { battleType: 0 " + defenders + " } } " + rest));
    };
    // The type is the team's id as well, so the two teams of 120050 below share one and still make
    // two steps.
    const auto team = [](int type, int count) {
        return formatStr("teamInfo { teamId: %d soldierType: %d count: %d } ", type, type, count);
    };
    const std::string soldiers = team(120150, 100);

    // Without attackers there is no step, even where defenders, traps and towers wait.
    EXPECT_THAT(replay(battleEnd()), IsEmpty());
    EXPECT_THAT(fight("", ""), IsEmpty());
    EXPECT_THAT(fight("", team(122150, 5), "wallDefendInfo { trapCount: 5 ArrowTowerCount: 5 }"), IsEmpty());
    // Unknown kinds, empty teams, unknown parts in the battle.
    EXPECT_THAT(fight(team(129999, 5) + team(120150, 0) + team(120340, -7), team(122150, 5)), IsEmpty());
    EXPECT_THAT(replay(read("roleInfo { troopInfo { battleType: 19 " + soldiers + "} }")), IsEmpty());
    // Who can't strike meets everybody once; who can't withstand loses nothing either.
    EXPECT_EQ(fight(team(120050, 3) + team(120050, 4), team(122150, 5)).size(), 2);
    EXPECT_EQ(fight(soldiers, team(122051, 3)).size(), 1);
    // Numbers beyond all measure.
    EXPECT_FALSE(fight(team(121150, 2'000'000'000), team(121150, 2'000'000'000)).empty());
    // Walls and towers that the tables lack, in houses that nobody knows.
    EXPECT_THAT(fight(soldiers, "", "wallDefendInfo { raceType: 1 wallLevel: 500 trapCount: 7 ArrowTowerCount: 7 }"),
                ElementsAre("defence: 120150 100>100, 121400 7>0"));
    EXPECT_THAT(fight(soldiers, "", "wallDefendInfo { raceType: 2000000000 trapCount: -7 crossbowCount: -7 }"),
                IsEmpty());
    // Nobody ever gets through so many towers.
    EXPECT_LT(fight(soldiers, "", "wallDefendInfo { ArrowTowerCount: 2000000000 }").size(), 10);
}

TEST_F(BattleTest, ThousandsOfTeamsFightToTheEnd) {
    battleEnd report = read("roleInfo { troopInfo { battleType: 4 } } roleInfo { troopInfo { battleType: 0 } }");
    constexpr int kTeams = 2000;
    for (int i = 0; i < 2 * kTeams; ++i) {
        auto* team = report.mutable_roleinfo(i % 2)->mutable_troopinfo(0)->add_teaminfo();
        team->set_teamid(i);
        team->set_soldiertype(i % 2 == 0 ? 120150 : 122150);
        team->set_count(1 + i % 100);
    }
    const int logLevel = BMLog::getLogLevel();
    // The level is a static setting, so it is put back before the first ASSERT, which could leave
    // the test early.
    BMLog::setLogLevel(0);
    const std::vector<BattlePiece> pieces = getBattlePieces(nullptr, report);
    BMLog::setLogLevel(logLevel);
    ASSERT_FALSE(pieces.empty());
    EXPECT_EQ(pieces.front().attacker.items.getItems().size(), kTeams);
    // A side without items counts as beaten too, since all_of is true for an empty range.
    const auto isBeaten = [](const ItemPiece& side) {
        const std::vector<ItemSimple> items = side.items.getItems();
        return std::all_of(items.begin(), items.end(), [](const ItemSimple& item) { return item.count == 0; });
    };
    EXPECT_TRUE(isBeaten(pieces.back().attacker) || isBeaten(pieces.back().defender));
}

TEST_F(BattleTest, ABattleNeedsTwoSides) {
    // The types alone decide, so troops without teams will do. 3 and 4 are on the same side, as
    // are 0 and 6, and 7 is no opponent for 3.
    const std::tuple<int, int, bool> sides[] = {{3, 0, true},  {12, 1, true}, {18, 6, true},
                                                {3, 4, false}, {0, 6, false}, {3, 7, false}};
    for (const auto& [first, second, happened] : sides) {
        battleEnd report;
        report.add_roleinfo()->add_troopinfo()->set_battletype(first);
        report.add_roleinfo()->add_troopinfo()->set_battletype(second);
        EXPECT_EQ(isBattleHappened(report), happened) << first << " " << second;
    }
}
