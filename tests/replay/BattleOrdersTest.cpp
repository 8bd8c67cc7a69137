/*
 * Asks which order beats the foes of a place, for camps, castles and wonders, in a world of its
 * own whose newcomer logs in and chooses a race during SetUp. The soldiers of a place are
 * collected in their order and handed to answer(), which finds the first that threatens with
 * something. The last test compares losses instead: it fights the same army against the guards of
 * two wonders at several levels.
 */
#include <algorithm>
#include <limits>
#include <map>

#include "localdb/RowTable.h"
#include "localdb/rows/BaseWonderLoc.h"
#include "model/battle/BattleType.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/WildLand.h"
#include "model/world/WildNode.h"
#include "model/world/Wonders.h"
#include "replay/Dilemma.h"
#include "sandbox/world/Battle.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/subjects.h"
#include "tests/DemoPlayer.h"

namespace {

/// What beats the foes of a place, as whoever marches there sees them.
class BattleOrdersTest : public PackageTest {
protected:
    void SetUp() override {
        PackageTest::SetUp();
        args login;
        login.mutable_logintocp()->add_inputmeta("somebody");
        m_oWorld.answer(login);
        m_pLord = m_oWorld.findLord([](const Lord& lord) { return lord.getAccount() == "somebody"; });
        m_oWorld.ask(*m_pLord, "chooseRace", {m_pLord->getId(), 0});
    }

    static std::optional<Command> answer(const std::vector<int>& foes) {
        // The first kind that is a menace decides, and kinds without one are passed over. If
        // nobody threatens, the result is empty.
        for (const int type : foes) {
            if (const std::optional<Dilemma> menace = findMenace(type)) return menace->right;
        }
        return std::nullopt;
    }
    static std::optional<Command> answerCamp(int kind, int level) {
        std::vector<int> foes;
        // A camp's number is a thousand times its kind plus its level, so kind 26 at level 60 is
        // 26060.
        for (const WildGuard& guard : getWildGuards(*WildNode::create(1000 * kind + level)))
            foes.push_back(guard.soldierType);
        return answer(foes);
    }
    static int findWonder(int id) {
        const auto& wonders = getBaseWonderLocArray();
        // The result of the search is dereferenced at once, so the number has to be that of a
        // wonder in the table.
        return getNodeId(**std::ranges::find_if(wonders, [id](const auto& one) { return one->getWonderId() == id; }));
    }
    std::optional<Command> answerWonder(int id) {
        std::vector<int> foes;
        for (const TeamInfo& team : findGoal(m_oWorld, *m_pLord, findWonder(id)).getGuards(m_oWorld))
            foes.push_back(team.soldiertype());
        return answer(foes);
    }

    // The world's clock reads this member, so it is declared before the world and lives as long.
    int64_t m_lNow = m_oRobot.getMillis();
    World m_oWorld{{.beginning = sourceFile("sandbox/world"), .clock = [this] { return m_lNow; }}};
    Lord* m_pLord = nullptr;
};

TEST_F(BattleOrdersTest, ANewcomersFoesAskForOneOrderAfterTheOther) {
    EXPECT_EQ(answerCamp(kVarnsOwnCamp, 10), Command::Shields);
    EXPECT_EQ(answer({kVarnsRider}), Command::Spears);
    // The castles around him, from the weakest on.
    std::map<int, std::optional<Command>> castles;
    for (const auto& lord : m_oWorld.getLords()) {
        const int hall = lord->getLevel(iTYPE_TOWN_HALL);
        const bool isNear = getLevelNear(*m_pLord, lord->getCity().nodeid()) < std::numeric_limits<int>::max();
        // Keeps the castles without an account that are no peasants', near enough to have a level
        // for him, and with halls from 2 to 9. Of several with the same hall the last one stays.
        if (!lord->getAccount().empty() || isPeasant(*lord) || !isNear || hall < 2 || hall > 9) continue;
        castles[hall] = answer({lord->getGarrison().teaminfo(0).soldiertype()});
    }
    EXPECT_EQ(castles.size(), 8U);
    // Eight levels of halls take turns: 2, 4, 6 and 8 ask for spears, and 3, 5, 7 and 9 for
    // shields.
    for (const auto& [hall, order] : castles)
        EXPECT_EQ(order, hall % 2 == 0 ? Command::Spears : Command::Shields) << "hall " << hall;
}

TEST_F(BattleOrdersTest, LordVarnsSecondWonderAsksForAnotherOrderThanHisFirst) {
    constexpr int kCrownOfIce = 1;
    constexpr int kGoldenOak = 7;
    constexpr int kOldTomb = 26;
    EXPECT_EQ(answerWonder(kGoldenOak), Command::Shields);
    EXPECT_EQ(answerWonder(kDawnTower), Command::Spears);
    EXPECT_EQ(answerCamp(kOldTomb, 60), Command::Shields);
    // Taking his first wonder moves his home to the second one, which the assertion makes sure of
    // before its guards are asked about.
    takePlace(m_oWorld, *m_pLord, findWonder(kDawnTower));
    ASSERT_EQ(findVarnsHome(m_oWorld), findWonder(kCrownOfIce));
    EXPECT_EQ(answerWonder(kCrownOfIce), Command::Shields);
}

TEST_F(BattleOrdersTest, LordVarnIsAsStrongWithMagesAsWithRiders) {
    constexpr double kAlike = 0.05;
    // Gives back the share of the player's soldiers who fall, between 0 and 1. His army is the
    // same in each call, so only the wonder's guards make the difference.
    const auto getLosses = [](int wonder, int level) {
        battleEnd report;
        report.set_dstnodeid(wonder);
        report.set_dstnodetype(static_cast<int>(NodeType::SmallWonder));
        int64_t id = 0;
        const auto add = [&](battleEnd_RoleInfo& role, BattleType side, const std::vector<WildGuard>& army) {
            auto& troop = *role.add_troopinfo();
            troop.set_battletype(static_cast<int>(side));
            for (const WildGuard& one : army) {
                auto& team = *troop.add_teaminfo();
                team.set_teamid(++id);
                team.set_soldiertype(one.soldierType);
                team.set_count(one.count);
            }
        };
        add(*report.add_roleinfo(), BattleType::Occupy,
            {{121150, 900}, {121140, 700}, {121050, 500}, {121040, 500}, {121030, 300}});
        auto& varns = *report.add_roleinfo();
        const std::vector<WildGuard> army = getVarnsArmy(wonder, level);
        // Each team of the guards gets a troop of its own, because it depends on its place in the
        // army whether it stands outside or inside.
        for (size_t i = 0; i < army.size(); ++i)
            add(varns, standsOutside(NodeType::SmallWonder, i, army.size()) ? BattleType::Outside : BattleType::Inside,
                {army[i]});
        // The leader joins the last troop, so the troops have to be there already.
        addVarn(*varns.mutable_troopinfo()->rbegin());
        decideBattle(report);
        double sent = 0;
        double lost = 0;
        for (const auto& team : report.roleinfo(0).troopinfo(0).teaminfo()) {
            sent += team.count();
            lost += team.countex();
        }
        return lost / sent;
    };
    for (const int level : {50, 100, 160, 400})
        EXPECT_NEAR(getLosses(findWonder(1), level), getLosses(findWonder(kDawnTower), level), kAlike) << level;
}

}  // namespace
