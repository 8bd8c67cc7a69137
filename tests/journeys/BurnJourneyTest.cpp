/*
 * Burns a city in which the player's troop stands: a refused order leaves the model as it was, the
 * accepted one uses up all 500 fire pots, and 30 minutes later the city is gone from its place and
 * one letter tells of it.
 */
#include "engine/controls/EditBox.h"
#include "model/world/Fires.h"
#include "tests/journeys/MarchJourney.h"

TEST_F(MarchJourney, ACityThatIsHeldIsBurntDown) {
    TroopInfo& riders = *lord().findTroop(kRiders);
    riders.set_nodeid(kOsric);
    riders.set_nodename("Osric's Hold");
    riders.set_status(0);
    lord().addProps(kFirePot, 500);
    comeBack("BattleMapLayer");
    tapNode(kOsric);
    tap("Burn");
    dynamic_cast<EditBox&>(*m_oRobot.all(a<EditBox>()).at(0)).setText("500");
    // Taken when the window is already filled in, so a difference can only come from the refused
    // order.
    const ModelText before = describe();
    m_oServer.refuse("burnCity", 0);
    tap("Confirm");
    EXPECT_EQ(compare(before, describe()), "");
    m_oServer.mend("burnCity");
    m_oRobot.wait(3);
    tap("Confirm");
    EXPECT_EQ(lord().countProps(kFirePot), 0) << m_oRobot.describeScreen();

    const size_t mails = getPersonalEmailArr().size();
    const Lord& osric = *m_oWorld.findLord(1004);
    m_oRobot.setMillis(m_oRobot.getMillis() + 1'800'000);
    m_oRobot.wait(1);
    EXPECT_NE(osric.getCity().nodeid(), kOsric) << "his people have built it anew elsewhere";
    EXPECT_EQ(TroopHelper::getTroopById(kRiders)->getNodeName(), "Village") << "where the city stood";
    ASSERT_EQ(getPersonalEmailArr().size(), mails + 1);
    EXPECT_NE(getPersonalEmailArr()[0]->getEmailContent().find("Osric's Hold"), std::string::npos);
    expectSameAsWorld();
}
