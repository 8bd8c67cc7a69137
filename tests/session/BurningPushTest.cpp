/*
 * Hears what is done to burning cities and how their fires end, and checks the mails, the status
 * of the player's city, its place and its buildings. The wording of a mail depends on whose city
 * burns and on who acts: its owner, the one who lit the fire or somebody else. In endBurnCity,
 * status 0 means that the fire is out and status 1 that the city has burned down and moves to
 * newNodeId. The player is called Ann here.
 */
#include "model/city/CityHelper.h"
#include "model/troops/TroopHelper.h"
#include "tests/DemoPlaces.h"
#include "tests/session/PushTest.h"

using testing::ElementsAre;

namespace {

// Bo is always the one who lit the fire, while the actor may be anybody. The owner follows from
// the node: Ann at kHome, Cy elsewhere. Without a count in more, the push tells of a new fire.
std::string burn(int node, const std::string& actor, const std::string& more = "") {
    return "nodeId: " + std::to_string(node) + " roleName: '" + actor + "' burnRoleName: 'Bo' burnedRoleName: '" +
           (node == kHome ? "Ann" : "Cy") + "' cityName: 'Fort' burnTime: 1700000000000 surplusTime: 9 " + more;
}

}  // namespace

TEST_F(PushTest, AMailTellsWhatIsDoneToAFire) {
    struct Case {
        std::string push;
        const char* mail;
    };
    constexpr int kElsewhere = 2100100;
    // A node holds its coordinates in its last six digits: 2100100 is (100,100). Bo, who lit the
    // fire, is told to be at work in "your city"; Cy at kElsewhere saves his own; Di is neither
    // owner nor fire-raiser, so the mail names the city instead.
    const Case cases[] = {
        {burn(kHome, "Bo"), "A city has been set on fire: The city Fort (121,136) has been set on fire by Bo."},
        {burn(kHome, "Bo", "kerosenePorCount: 3"), "More fire pots: Bo has thrown 3 more fire pots into your city."},
        {burn(kHome, "Cy", "kerosenePorCount: 3"),
         "More fire pots: Cy has thrown fire pots into Fort (121,136). Number: 3"},
        {burn(kHome, "Bo", "extinguisherCount: 2"), "Water buckets at work: Bo has used 2 water buckets in your city."},
        {burn(kElsewhere, "Cy", "extinguisherCount: 2"),
         "Water buckets at work: Cy has used 2 water buckets to save their own city."},
        {burn(kElsewhere, "Di", "extinguisherCount: 2"),
         "Water buckets at work: Di has fought the fire in Fort (100,100). Water buckets: 2"},
    };
    for (const Case& c : cases) {
        hear("burnCity", c.push);
        EXPECT_THAT(takeMails(), ElementsAre(c.mail));
        // The status isn't set back between the cases. The first one has to leave the city
        // burning, and none of the others may clear that, not even those about another city.
        EXPECT_NE(getMyCity()->getStatus() & kCityBurning, 0);
    }
}

TEST_F(PushTest, AFireHarmsTheCity) {
    getMyCity()->setStatus(kCityBurning | kCityRobOption);
    hear("endBurnCity", "status: 0 oldNodeId: 2121136 roleName: 'Bo' cityName: 'Home' downGradeLevel: 9");
    // Only the flag of the fire goes; the other one set above has to stay.
    EXPECT_EQ(getMyCity()->getStatus(), kCityRobOption);
    // Nine levels are more than the farm can lose, so it stops at 1 instead of falling to zero or
    // below.
    EXPECT_EQ(CityHelper::getBuildingByType(iTYPE_RES_FARM)->getLevel(), 1);
    EXPECT_EQ(CityHelper::getBuildingByType(iTYPE_TOWN_HALL)->getLevel(), 5);
    EXPECT_THAT(takeMails(),
                ElementsAre("The fire in your city is out: The fire in Home (121,136) is out. Some of your "
                            "buildings have lost 9 levels."));
}

TEST_F(PushTest, AFireEndsWithNothingButItsStatus) {
    getMyCity()->setStatus(kCityBurning);
    hear("endBurnCity", "status: 0");
    EXPECT_EQ(getMyCity()->getStatus(), 0);
    EXPECT_EQ(takeMails().size(), 1U);
    // Without an oldNodeId the push still counts as one about the player's own city, and newNodeId
    // alone is enough to move it.
    hear("endBurnCity", "status: 1 newNodeId: 2100100 moveProtectTime: 1700000900000");
    EXPECT_EQ(getNodeIdOfMyCity(), 2100100);
}

TEST_F(PushTest, ACityThatBurnsDownIsBuiltAnewElsewhere) {
    const char* push =
        "status: 1 oldNodeId: 2121136 newNodeId: 2100100 roleName: 'Bo' cityName: 'Home' "
        "moveProtectTime: 1700000900000 downGradeLevel: 1";
    const char* mail =
        "Your city has burned down: Your city Home (121,136) has been burned down by Bo. Your people have "
        "fled and built it anew elsewhere.";
    // The offline push has to come first, while the city still stands at kHome: it brings the mail
    // but moves nothing. The same push online then brings the mail again and moves the city.
    hear("endBurnCity", push, When::Offline);
    EXPECT_THAT(takeMails(), ElementsAre(mail));
    EXPECT_EQ(getNodeIdOfMyCity(), kHome) << "the login has told where it stands";
    hear("endBurnCity", push);
    EXPECT_THAT(takeMails(), ElementsAre(mail));
    EXPECT_EQ(getNodeIdOfMyCity(), 2100100);
    EXPECT_EQ(getMyCity()->getMoveProtectEndTime(), 1700000900000);
    // Troop 11 moves along with the city; otherwise it would stay behind at the old node.
    EXPECT_EQ(TroopHelper::getTroopById(11)->getNodeId(), 2100100);
    EXPECT_EQ(CityHelper::getBuildingByType(iTYPE_RES_FARM)->getLevel(), 7);
}

TEST_F(PushTest, TheOneWhoLitAFireHearsOfItsEnd) {
    // The old node isn't the player's and roleName is his own, so these mails are for the one who
    // lit the fire.
    hear("endBurnCity", "status: 1 oldNodeId: 2100100 newNodeId: 2100101 roleName: 'Ann' cityName: 'Fort'");
    hear("endBurnCity", "status: 0 oldNodeId: 2100100 roleName: 'Ann' cityName: 'Fort'");
    EXPECT_THAT(
        takeMails(),
        testing::UnorderedElementsAre(
            "The city you set on fire has burned down: The city Fort (100,100) has burned down. Its people have "
            "fled.",
            "The city you set on fire was saved: The fire you set in Fort (100,100) is out. The city stands."));
    // The newNodeId above is where the other city went, and must not move the player's.
    EXPECT_EQ(getNodeIdOfMyCity(), kHome);
}
