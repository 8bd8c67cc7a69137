/*
 * Fights the gates of the zones with a given hero and hired soldiers, and compares how many fall
 * with what a zone should demand. The battles are built from table rows, so a changed row for a
 * hero, a soldier or a gate can fail these tests without any change of code. A last test fixes
 * what a gate pays.
 */
#include "copies/Forecast.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseLansquenet.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/activities/CopyRules.h"
#include "model/battle/GateBattle.h"
#include "protocol/VLProtocol.pb.h"
#include "sandbox/world/Battle.h"
#include "tests/PackageTest.h"

// How hard the zones are for whom.

namespace {

class CopyBalanceTest : public PackageTest {
protected:
    struct Leader {
        int variant;
        int level;
    };
    /// How many gates fall, one after the other.
    static int conquer(int zone, int difficulty, const Leader& leader, int hired) {
        const Ref<BaseHeroEx> hero = rowsOf<BaseHeroEx>().find(leader.variant);
        // Integer division: levels 1 and 10 give skill 1, level 18 gives 2 and level 120 gives 11.
        const int skill = 1 + leader.level / 12;
        Challenger challenger{.house = 1};
        challenger.leader = {
            leader.variant,
            leader.level,
            1,
            {{{hero->getInitSkill1(), skill}, {hero->getInitSkill2(), skill}, {hero->getInitSkill3(), skill}}}};
        const auto kinds = getMercenaries(*BaseLansquenet::createWithId(zone, difficulty));
        for (size_t kind = 0; kind < kinds.size(); ++kind) {
            if (Hiring(hired).has(kind)) challenger.teams.emplace_back(kinds[kind].soldierType, kinds[kind].count);
        }
        int gate = 1;
        // Ends at the first lost battle or when there is no row for a further gate. After three
        // victories gate is 4 and the result 3; a defeat at the first gate gives 0.
        while (const Ref<CopyDataCfg> row = CopyDataCfg::create(zone, difficulty, gate)) {
            battleEnd battle = makeGateBattle(challenger, *row);
            if (!decideBattle(battle)) break;
            ++gate;
        }
        // The player was told so before.
        EXPECT_EQ(countFalling(getGates(zone, difficulty), challenger), gate - 1);
        return gate - 1;
    }
    // Counted at difficulty 1 but also compared with difficulty 3, so a zone needs equally many
    // gates in both.
    static int countGates(int zone) { return static_cast<int>(getGates(zone, 1).size()); }
};

}  // namespace

TEST_F(CopyBalanceTest, ABeginnerNeedsTwoKindsOfSoldiersForTheFirstZone) {
    for (const int hero : {1100111, 1100211, 1100311}) {
        SCOPED_TRACE(hero);
        // Exact numbers, so the zone can become neither harder nor easier unnoticed: the third
        // gate falls to two kinds, not to one.
        EXPECT_EQ(conquer(1, 1, {hero, 1}, 1000), 2);
        EXPECT_EQ(conquer(1, 1, {hero, 1}, 1100), 3);
    }
}

TEST_F(CopyBalanceTest, EachZoneNeedsABetterHeroThanTheOneBefore) {
    constexpr Leader kLeaders[] = {{1100111, 3},  {1100113, 10}, {1100121, 18}, {1100123, 26}, {1100131, 34},
                                   {1100133, 42}, {1100141, 52}, {1100143, 62}, {1100151, 74}, {1100153, 86}};
    constexpr int kPaidInCoins = 1110;
    for (int zone = 1; zone <= 10; ++zone) {
        SCOPED_TRACE(zone);
        EXPECT_EQ(conquer(zone, 1, kLeaders[zone - 1], kPaidInCoins), countGates(zone));
        if (zone > 1) {
            // Zone 3, for example, falls to its own hero of level 18, while the hero of zone 2, at
            // level 10, must fail at some gate.
            EXPECT_LT(conquer(zone, 1, kLeaders[zone - 2], kPaidInCoins), countGates(zone));
        }
        // The last difficulty is for the best, who pay for everybody that there is.
        EXPECT_EQ(conquer(zone, 3, {1102255, 120}, 1111), countGates(zone));
    }
}

TEST_F(CopyBalanceTest, StarsRaiseTheRewardsExactly) {
    const Ref<CopyDataCfg> gate = CopyDataCfg::create(2, 1, 1);
    // The sums below are worked out from this value.
    ASSERT_EQ(gate->getCoin(), 2200);
    // 1.4 times as much is a little less in binary fractions.
    EXPECT_EQ(getGateGain(*gate, true, 3).coins, 3080);
    EXPECT_EQ(getGateGain(*gate, true, 1).coins, 2200);
    // With false the gate pays half of 2200, and three stars add nothing to that.
    EXPECT_EQ(getGateGain(*gate, false, 3).coins, 1100);
    EXPECT_EQ(getGateGain(*gate, false, 3).experience, 0);
}
