/*
 * Has the server hang up after a levy, an offer of truce, a move of the city and the giving up of
 * land. The next login has to bring the client level with the world, which did what was asked
 * without its answer arriving.
 */
#include "localdb/VarMgr.h"
#include "tests/journeys/WildJourney.h"
#include "uikit/boxes/BMMessageBox.h"

namespace {

/// The connection breaks when the world has done what the player asked for, before it could say so.
class LostAnswerTest : public WildJourney {
protected:
    void loseAnswer(const char* message, const Sight& button) {
        m_oServer.hangUpAfter(message);
        m_oRobot.tap(button);
        ASSERT_TRUE(m_oRobot.until([] { return !SessionState::sharedInstance().isReady(); })) << message;
        // Mended only when the session is down, and before the next login, so that the break
        // happens once. Waiting for open requests as well keeps the tests from comparing a model
        // that is half filled.
        m_oServer.mend(message);
        ASSERT_TRUE(m_oRobot.until([] { return SessionState::sharedInstance().isReady() && !hasRequests(); }));
    }
};

}  // namespace

TEST_F(LostAnswerTest, ALevyIsInThePurse) {
    TroopInfo& riders = *lord().findTroop(kRiders);
    riders.set_nodeid(kOsric);
    riders.set_status(0);
    comeBack("BattleMapLayer");
    const int64_t coins = lord().getRole().coin();
    tapNode(kOsric);
    loseAnswer("levyOccupyCity", "Collect");
    EXPECT_GT(lord().getRole().coin(), coins);
    expectSameAsWorld();
}

TEST_F(LostAnswerTest, AnOfferOfTruceIsMade) {
    enter("BattleMapLayer");
    tapNode(kOsric);
    loseAnswer("truceRequest", "Truce");
    expectSameAsWorld();
}

TEST_F(LostAnswerTest, TheCityStandsElsewhere) {
    constexpr int kCard = 15007;
    lord().getLogin().mutable_maintaskinfo(0)->set_taskid(17164);
    lord().addProps(kCard, 1);
    comeBack("BattleMapLayer");
    const int village = findVillage(2);
    tapNode(village);
    tap("Move city");
    loseAnswer("moveCity", Sight("OK").in(a<BMMessageBox>()));
    // The world and the client are asked separately, since the move could have reached just one of
    // them.
    EXPECT_EQ(lord().getCity().nodeid(), village);
    EXPECT_EQ(getNodeIdOfMyCity(), village);
    expectSameAsWorld();
}

TEST_F(LostAnswerTest, WildLandIsGivenUp) {
    // The kind is in the thousands of the id: 2'011'003 leaves 11'003 and then 11. There has to be
    // such a farm, as the result is dereferenced at once.
    auto& farm = *findIn(lord().getLogin().mutable_wildinfo(),
                         [](const auto& one) { return one.basewildid() % 1'000'000 / 1000 == 11; });
    farm.set_isoccupied(true);
    // Born now and with the longest life, the holding can't run out by itself before it is given
    // up.
    farm.set_millisborn(m_oWorld.now());
    farm.set_lifeperiod(VarMgr::sm_iMaxMillisOfOccupiedWild);
    comeBack("OuterCityLayer");
    tapFarm();
    loseAnswer("abandonWildOccupy", "Give up");
    EXPECT_EQ(findFarm(), nullptr);
    expectSameAsWorld();
}
