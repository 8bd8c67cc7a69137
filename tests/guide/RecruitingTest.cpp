#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/Supply.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroCommand.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "tests/DemoPlayer.h"
#include "uikit/people/Joining.h"

class RecruitingTest : public DemoPlayer {};

TEST_F(RecruitingTest, WhoKnowsHorsesTakesOnlyATroopOverThatHeCanLead) {
    constexpr int kKnowsHorses = 103;
    constexpr int64_t kBeginner = 6003;
    const Ref<Troop> troop = findTroopToFill();
    const Ref<Hero> leader(HeroHelper::getHeroById(troop->getHeroId()));
    HeroHelper::getHeroById(kBeginner)->setSkillId1(kKnowsHorses);
    int answer = 0;
    takeRecruitsAlong(troop, {leader.get(), [&answer](int status) { answer = status; }});
    m_oRobot.wait(0.2f);
    EXPECT_EQ(answer, iSUCCESS);
    EXPECT_EQ(troop->getHeroId(), leader->getId());
    EXPECT_EQ(getPopulationOfTroop(*troop), getPopulationLed(*leader));
}
