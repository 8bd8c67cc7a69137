/*
 * Checks the pieces that battle and scout reports are made of: the orders in which teams stand,
 * the troops parsed from a report, the sums for each side, the scouts lost, and whether a city may
 * move. Most cases build their input from the protocol's text format or from small tables, and
 * their numbers are chosen so that a wrong result shows which part was miscounted.
 */
#include <gmock/gmock.h>

#include "model/battle/ReportCounts.h"
#include "model/battle/TeamOrder.h"
#include "model/battle/TroopX.h"
#include "model/city/CityMove.h"
#include "model/troops/TroopCounts.h"
#include "tests/model/BattleTest.h"

TEST_F(BattleTest, TeamsStandInOrder) {
    struct Place {
        BattleType type;
        int soldierType;
        // The orders don't agree on its direction: among equal types cmpAtk11 puts 3 before 5,
        // while cmpAtk2 puts 9 before 5.
        int count;
        // The table has an id of 5'000'000'000, which does not fit into 32 bits.
        int64_t id;
    };
    using enum BattleType;
    // Each order as it should be; every line tells the next key.
    const std::pair<TeamOrder*, std::vector<Place>> orders[] = {
        {cmpAtk11,
         {{Occupy, 120150, 9, 9},
          {Attack, 120150, 3, 9},
          {Attack, 122130, 5, 9},
          {Attack, 120150, 5, -1},
          {Attack, 120150, 5, 5'000'000'000},
          {Rob, 120150, 1, 1}}},
        {cmpAtk12, {{Occupy, 120230, 9, 9}, {Attack, 120230, 3, 9}, {Attack, 122231, 5, 1}, {Attack, 120230, 5, 2}}},
        {cmpAtk2, {{Occupy, 120340, 1, 9}, {Attack, 120340, 9, 9}, {Attack, 120341, 5, 1}, {Attack, 120340, 5, 2}}},
        {cmpAtk31,
         {{Occupy, 120150, 1, 9},
          {Attack, 120150, 9, 9},
          {Attack, 122130, 5, 9},
          {Attack, 120150, 5, 1},
          {Attack, 120150, 5, 2}}},
        {cmpAtk4, {{Rob, 120150, 9, 9}, {Occupy, 122130, 5, 9}, {Rob, 120150, 5, 1}, {Occupy, 120150, 5, 2}}},
        {cmpDfd31,
         {{Outside, 122460, 9, 9},
          {Outside, 122150, 5, 9},
          {Outside, 122050, 5, 1},
          {Outside, 122050, 5, 2},
          {Outside, 122460, 5, 0}}},
        {cmpDfd32,
         {{Outside, 122230, 9, 9},
          {Inside, 122150, 5, 9},
          {Inside, 122050, 5, 9},
          {Inside, 122340, 5, 9},
          {Inside, 122230, 5, 1},
          {Inside, 122230, 5, 2}}},
    };
    for (size_t i = 0; i < std::size(orders); ++i) {
        const auto& [order, places] = orders[i];
        // Made in full size at once, because the lists below point into it and growing would move
        // the teams.
        std::vector<TeamX> teams(places.size());
        TeamList inOrder;
        for (size_t k = 0; k < places.size(); ++k) {
            teams[k].setBattleType(places[k].type);
            teams[k].setSoldierType(places[k].soldierType);
            teams[k].setResultCount(places[k].count);
            // With a population of 1 the number of soldiers and that of people are the same, so
            // the count in the table serves for both.
            teams[k].setPopulation(1);
            teams[k].setTeamId(places[k].id);
            inOrder.push_back(&teams[k]);
        }
        // Starting from the reverse, each pair of neighbours is in the wrong place and has to be
        // put right by the key that tells them apart.
        TeamList sorted(inOrder.rbegin(), inOrder.rend());
        sortTeams(sorted, order);
        EXPECT_EQ(sorted, inOrder) << "order " << i;
    }
}

TEST_F(BattleTest, ReportsShowLossesAndReplaysStartBeforeThem) {
    const battleEnd report = read(R"(roleInfo { roleId: 7 roleName: "Ann" troopInfo { battleType: 17
        teamInfo { teamId: 1 soldierType: 120150 count: 100 countEx: 30 } teamInfo { soldierType: 129999 count: 1 }
        heroInfo { baseHeroInfoId: 100111 skillId1: 4 skillLev1: 2 skillId2: 5 skillId3: 6 skillLev3: 1 } } })");
    const auto parse = [&report](bool forReplay) {
        return TroopX::parseFromTroopInfo(report.roleinfo(0), report.roleinfo(0).troopinfo(0), 0, {}, forReplay);
    };
    const Ref<TroopX> shown = parse(false);
    const Ref<TroopX> replayed = parse(true);
    // The same battleType 17 is read in two ways: a report shows the outcome, a replay goes back
    // to the plain Occupy from which the fight starts.
    EXPECT_EQ(shown->getBattleType(), BattleType::OccupyWon2);
    EXPECT_EQ(replayed->getBattleType(), BattleType::Occupy);
    // The team of type 129999 is left out, since its soldier type is unknown.
    ASSERT_EQ(shown->getTeamArray().size(), 1);
    // The report shows countEx, 30, while the replay begins with the full count of 100.
    EXPECT_EQ(shown->getTeamArray()[0].getResultCount(), 30);
    EXPECT_EQ(replayed->getTeamArray()[0].getResultCount(), 100);
    // A skill without its level is none.
    EXPECT_EQ(shown->getHero()->getSkillId0(), 4);
    // The getters count from 0 and the report from 1, so this is skillId2, the 5 that came without
    // a level.
    EXPECT_EQ(shown->getHero()->getSkillId1(), 0);
    EXPECT_EQ(shown->getHero()->getSkillId2(), 6);
}

TEST_F(BattleTest, SidesOfAReportAreCounted) {
    const auto troop = [](BattleType type, int soldierType, int before, int lost) {
        auto made = TroopX::create();
        made->setBattleType(type);
        TeamX team;
        team.setSoldierType(soldierType);
        team.setPopulation(2);
        team.setOriginCount(before);
        team.setResultCount(lost);
        made->getTeamArray().push_back(team);
        return made;
    };
    // The numbers before the fight are mostly different powers of ten, so a sum tells which troops
    // are in it. The last type belongs to neither side and must not appear anywhere.
    const TroopList troops = {
        troop(BattleType::RobWon, 120150, 1, 1),    troop(BattleType::OccupyWon3, 120150, 10, 1),
        troop(BattleType::Scout, 120230, 100, 50),  troop(BattleType::Inside, 120230, 1000, 100),
        troop(BattleType::ToRob, 120150, 10000, 9), troop(static_cast<BattleType>(2), 120150, 1, 1)};
    // (1 + 10 + 100) × 2 = 222, as each soldier counts with a population of 2.
    EXPECT_EQ(getSoldierCountFromTroopXArr(troops, BattleSide::Attack), 222);
    // (1000 + 10000) × 2: the troop with ToRob counts among the defenders here.
    EXPECT_EQ(getSoldierCountFromTroopXArr(troops, BattleSide::Defence), 22000);
    EXPECT_EQ(getSoldierLostCountFromTroopXArr(troops, BattleSide::Attack), 104);
    // Only the 100 from inside × 2. The 9 of the troop with ToRob are left out, although its
    // soldiers were counted above.
    EXPECT_EQ(getSoldierLostCountFromTroopXArr(troops, BattleSide::Defence), 200);
    // Both numbers of scouts come from the troops with soldier type 120230: 100 × 2 here and 1000
    // × 2 for the defence.
    EXPECT_EQ(getScoutSoldierByTroopType(troops, BattleSide::Attack), 200);
    EXPECT_EQ(getScoutSoldierByTroopType(troops, BattleSide::Defence), 2000);
}

TEST_F(BattleTest, ScoutsAreLostByTheirNumbers) {
    // Against 100 defenders, 29 attackers are all lost, but 30 lose only 9. From 100 attackers on,
    // the loss falls by 3 for each further hundred, 27, 24 and so on, down to none at 1000.
    // Without defenders nobody is lost, and 0 against 0 has to give 0 too.
    const std::tuple<int, int, int> fights[] = {{30, 100, 9},  {29, 100, 29},  {100, 100, 27}, {200, 100, 24},
                                                {900, 100, 3}, {1000, 100, 0}, {5, 0, 0},      {0, 0, 0}};
    for (const auto& [attackers, defenders, lost] : fights) {
        EXPECT_EQ(getScoutLost(attackers, defenders), lost) << attackers << " " << defenders;
    }
}

TEST_F(BattleTest, ScoutsReportWhatTheySaw) {
    scoutEnd report;
    ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(R"(
        troopInfo { roleName: "Ann" troopStatus: 0 level: 3 baseHeroInfoId: 100111
                    teamInfo { soldierType: 120130 count: 5 } teamInfo { soldierType: 129999 count: 5 } }
        troopInfo { troopStatus: 5 level: 3 } troopInfo { troopStatus: 2 })",
                                                              &report));
    // A scout report has no roles around its troops, so this overload takes the troop alone. Its
    // troopStatus decides the type: 0 is Inside, 5 ToOccupy and 2 Outside.
    const Ref<TroopX> inside = TroopX::parseFromTroopInfo(report.troopinfo(0));
    EXPECT_EQ(inside->getBattleType(), BattleType::Inside);
    EXPECT_EQ(inside->getHero()->getLevel(), 3);
    ASSERT_EQ(inside->getTeamArray().size(), 1);
    EXPECT_EQ(inside->getTeamArray()[0].getOriginCount(), 5);
    EXPECT_EQ(inside->getTeamArray()[0].getPopulation(), 2);
    const Ref<TroopX> onItsWay = TroopX::parseFromTroopInfo(report.troopinfo(1));
    EXPECT_EQ(onItsWay->getBattleType(), BattleType::ToOccupy);
    // A level without baseHeroInfoId makes no hero.
    EXPECT_EQ(onItsWay->getHero(), nullptr);
    EXPECT_EQ(TroopX::parseFromTroopInfo(report.troopinfo(2))->getBattleType(), BattleType::Outside);
}

TEST_F(BattleTest, ACityMovesWhenItsTroopsAreHome) {
    m_pCity->setNodeId(1'003'004);
    EXPECT_TRUE(checkTroopAtMoveCity(*m_pCity));
    // An ungrouped troop never holds the city back: the check succeeds below while this one is
    // still there.
    addTroop(1, TroopType::Ungrouped, {makeTeam(120150, 5)});
    Troop* troop = addTroop(2, TroopType::Formed, {makeTeam(120150, 300), makeTeam(120130, 50), makeTeam(129999, 9)});
    EXPECT_FALSE(checkTroopAtMoveCity(*m_pCity));
    troop->setNodeId(1'003'004);
    EXPECT_TRUE(checkTroopAtMoveCity(*m_pCity));
    // Being at the city's node is not enough, since a troop that is fighting there blocks the move
    // as well.
    troop->setStatus(TroopStatus::Battling);
    EXPECT_FALSE(checkTroopAtMoveCity(*m_pCity));

    // 300 × 1 + 50 × 2 = 400; the nine soldiers of unknown type add nothing.
    EXPECT_EQ(getPopulationOfTroop(*troop), 400);
    troop->getTeamArray().pop_back();
    troop->getTeamArray()[0]->setId(11);
    troop->getTeamArray()[1]->setId(5'000'000'000);
    // Id and count of each team follow one another, all joined by colons, and the large id has to
    // come out whole.
    EXPECT_EQ(teamArrayToString(troop->getTeamArray()), "11:300:5000000000:50");
    EXPECT_EQ(teamArrayToString({}), "");
}
