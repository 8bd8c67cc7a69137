#include "guide/LeaderChoice.h"
#include "guide/RidersStopped.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/Supply.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "replay/ReplayScreens.h"
#include "tests/DemoPlayer.h"
#include "uikit/Screens.h"
#include "uikit/people/Joining.h"

class RecruitingTest : public DemoPlayer {
protected:
    static constexpr int kKnowsHorses = 103;
    static constexpr int64_t kAtHome = 6003;

    void SetUp() override {
        DemoPlayer::SetUp();
        m_pCaptain = Ref<Hero>(HeroHelper::getHeroById(kAtHome));
        m_pCaptain->setSkillId1(kKnowsHorses);
        m_pCaptain->setLevel(90);
    }
    /// As his card calls him.
    static std::string nameOf(const Hero& hero) { return findHeroKind(hero.getNewId())->getName(); }

    Ref<Troop> m_pTroop;
    Ref<Hero> m_pCaptain;
};

TEST_F(RecruitingTest, WhoeverIsAtHomeTakesNobodysTroop) {
    m_pTroop = findTroopToFill();
    const Ref<Hero> leader(HeroHelper::getHeroById(m_pTroop->getHeroId()));
    int answer = 0;
    takeRecruitsAlong(m_pTroop, {leader.get(), [&answer](int status) { answer = status; }});
    m_oRobot.wait(0.2f);
    EXPECT_EQ(answer, iSUCCESS);
    EXPECT_EQ(m_pTroop->getHeroId(), leader->getId());
    EXPECT_EQ(getPopulationOfTroop(*m_pTroop), getPopulationLed(*leader));
}

TEST_F(RecruitingTest, ThePlayerSaysWhoLeadsHisRiders) {
    m_pTroop = findTroopToFill();
    const int64_t leader = m_pTroop->getHeroId();
    const auto ask = [this] { return openScreen(LeaderChoice::create(m_pTroop, m_pCaptain)); };
    everywhere(m_oRobot, "who-leads", ask);
    ask();
    m_oRobot.wait(1);
    m_oRobot.tap(Point{stage().size().width / 2, 2});
    EXPECT_TRUE(m_oRobot.sees(a<LeaderChoice>())) << "a tap beside it is no answer";
    m_oRobot.tap(nameOf(*HeroHelper::getHeroById(leader)));
    m_oRobot.wait(0.2f);
    EXPECT_FALSE(m_oRobot.sees(a<LeaderChoice>()));
    EXPECT_EQ(m_pTroop->getHeroId(), leader);
    ask();
    m_oRobot.tap(nameOf(*m_pCaptain));
    m_oRobot.awaitReply();
    EXPECT_EQ(m_pTroop->getHeroId(), kAtHome);
    EXPECT_FALSE(m_oRobot.sees(a<LeaderChoice>()));
}

TEST_F(RecruitingTest, WhoeverHasTrainedGuardsSeesThemHoldTheGate) {
    registerReplayScreens();
    showRidersStopped();
    m_oRobot.await("They ram our gate!", 9);
    m_oRobot.await("Lord Varn", 20);
    m_oRobot.await("Go on", 40);
    EXPECT_FALSE(m_oRobot.sees(containing("come home"))) << "they have never left";
    m_oRobot.wait(1);
    m_oRobot.tap("Go on");
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees("Victory!"));
}
