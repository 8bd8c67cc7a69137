/*
 * Plays the game through a robot and checks where a mission's guidance takes the player: by link
 * number, by the button on the mission page, by the banner, and back again from the place visited.
 * The tests bring up a root scene with showRoot(), give it time to settle, start the guidance and
 * then read the stage: the root's tag, the last screen opened, or the button being pointed at. The
 * waits belong to the checks, since scenes and screens need time to change.
 */
#include "missions/MissionLinks.h"

#include <functional>
#include <tuple>
#include <typeinfo>

#include "base/Format.h"
#include "base/NodeType.h"
#include "login/SysNoticeBoardLayer.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/world/WildNode.h"
#include "protocol/VLProtocol.pb.h"
#include "shell/AppLauncher.h"
#include "tests/DemoPlayer.h"
#include "tests/Guided.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"

namespace {

/// Follows the missions' links from wherever he is.
class MissionLinksTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        AppLauncher::registerScreens();
        readVarnsThreat();
    }
};

// The last link is included: the loop below runs from 1 to 32 on three roots, 96 walks in all.
constexpr int kLastLink = 32;
/// They only show a part of the land.
constexpr int kToLand[] = {15, 16, 17};

}  // namespace

TEST_F(MissionLinksTest, EachLeadsToItsPlace) {
    for (const char* root : {"InnerCityLayer", "OuterCityLayer", "BattleMapLayer"}) {
        for (int link = 1; link <= kLastLink; ++link) {
            SCOPED_TRACE(formatStr("link %d from %s", link, root));
            // Showing the root anew makes each walk start from the same scene, whatever the link
            // before has opened or wherever it has led.
            ASSERT_TRUE(showRoot(root));
            m_oRobot.wait(0.5f);
            followMissionLink(link);
            m_oRobot.wait(1);
            // Links 15, 16 and 17 pass once the outer city is the root, also when the walk began
            // there. For the others a root that takes no touches is the sign that something lies
            // over it; which screen that is does not matter here.
            if (std::ranges::find(kToLand, link) != std::end(kToLand)) {
                EXPECT_EQ(stage().getRootLayer()->getTag(), iTAG_LAYER_OUTER_CITY);
            } else {
                EXPECT_FALSE(stage().getRootLayer()->isTouchEnabled()) << "something is open\n"
                                                                       << m_oRobot.describeScreen();
            }
        }
    }
}

TEST_F(MissionLinksTest, WhoeverACardHasSentAwayComesBackToIt) {
    getMapInfo_NodeInfo home;
    home.set_nodeid(getNodeIdOfMyCity());
    home.set_nodetype(static_cast<int>(NodeType::City));
    home.set_rolename(getMyRole()->getName());
    // front() needs at least one wild node around the city. The lambda below keeps its own Ref to
    // it.
    const Ref<WildNode> wild = getMyCity()->getWildNodeArray().front();
    const std::tuple<const char*, int, std::function<Node*()>> cases[] = {
        {"OuterCityLayer", iTAG_LAYER_OUTER_CITY, [wild] { return openScreen("WildInfoLayer", wild); }},
        {"BattleMapLayer", iTAG_LAYER_BATTLE_MAP, [home] { return openScreen("NodeInfoLayer", home); }},
        {"InnerCityLayer", iTAG_LAYER_INNER_CITY, [] { return openScreen("MissionMainLayer"); }}};
    for (const auto& [root, tag, open] : cases) {
        SCOPED_TRACE(root);
        ASSERT_TRUE(showRoot(root));
        m_oRobot.wait(0.5f);
        const Node* card = open();
        ASSERT_NE(card, nullptr);
        // The card's real type is remembered, not its address, since the card may be gone by the
        // time he returns. A type_info lives as long as the program, so the reference stays good
        // without the card.
        const std::type_info& kind = typeid(*card);
        visitMissionPlace(1);
        m_oRobot.wait(1);
        ASSERT_TRUE(m_oRobot.sees("Military Camp")) << m_oRobot.describeScreen();
        tap("Back", 1.5f);
        EXPECT_EQ(stage().getRootLayer()->getTag(), tag);
        const Node* last = getLastScreen();
        ASSERT_NE(last, nullptr) << m_oRobot.describeScreen();
        // Comparing types lets a card pass that was made anew for his return.
        EXPECT_EQ(typeid(*last), kind);

        // Who is led on from there has another way.
        visitMissionPlace(1);
        m_oRobot.wait(1);
        // This time he leaves by uncovering the root instead of tapping Back. Then he has to stay
        // in the inner city with no screen open, even if a card on another map had sent him there.
        uncoverRoot();
        m_oRobot.wait(1);
        EXPECT_EQ(stage().getRootLayer()->getTag(), iTAG_LAYER_INNER_CITY);
        EXPECT_EQ(getLastScreen(), nullptr);
    }
}

TEST_F(MissionLinksTest, MissionsOnTheMapHaveTheirWayOnTheirPage) {
    // No case expects the outer city, where all of them start, so none can pass by staying where
    // it is.
    const std::pair<int, int> cases[] = {{kFindCastle, iTAG_LAYER_INNER_CITY},
                                         {kSeeFamousTown, iTAG_LAYER_BATTLE_MAP},
                                         {kScoutPeasant, iTAG_LAYER_BATTLE_MAP}};
    for (const auto& [mission, root] : cases) {
        SCOPED_TRACE(mission);
        ASSERT_TRUE(showRoot("OuterCityLayer"));
        Mission::setMissionPrimary({.id = mission});
        m_oRobot.wait(0.5f);
        openScreen("MissionMainLayer");
        m_oRobot.wait(0.5f);
        // The dereference counts on the page showing a link for the mission set above, which is
        // why the mission is set before the page opens.
        m_oRobot.tap(*findThing(Thing::MissionLink));
        m_oRobot.wait(1);
        EXPECT_EQ(stage().getRootLayer()->getTag(), root);
    }
}

TEST_F(MissionLinksTest, TheBannerLeadsToTheVeryButtonOfTheMission) {
    constexpr int kBuildWall = 17049;
    constexpr int kRaiseMarket = 17052;
    const std::pair<int, Thing> cases[] = {{kRaiseHallAgain, Thing::ConfirmUpgrade},
                                           {kRaiseHallForHealers, Thing::ConfirmUpgrade},
                                           {kBuildWall, Thing::ConfirmUpgrade},
                                           {kRaiseMarket, Thing::ConfirmUpgrade},
                                           {kRaiseFirstStar, Thing::RaiseStar},
                                           {kRaiseFirstSkill, Thing::RaiseSkill},
                                           {kFirstLevy, Thing::Levy},
                                           {kChooseName, Thing::ConfirmName},
                                           {kMakeFriend, Thing::AddFriends},
                                           {kFormScouts, Thing::BuildTroop}};
    getMyRole()->setLevel(20);
    for (const Ref<Building>& building : getMyCity()->getBuildingArray()) building->setLevel(4);
    // Has to follow the loop, which would put the hall back to 4 with all the other buildings.
    CityHelper::getBuildingByType(iTYPE_TOWN_HALL)->setLevel(5);
    // No mission id can be greater than this one.
    NoviceMissionMainLayer::sm_iNoviceGuideMissionID = INT_MAX;
    for (const auto& [mission, thing] : cases) {
        SCOPED_TRACE(mission);
        ASSERT_TRUE(showRoot("InnerCityLayer"));
        Mission::setMissionPrimary({.id = mission});
        post("event_local_mission_is_change");
        m_oRobot.wait(1);
        // The notice board may or may not have come up. If it has, it is confirmed first, so that
        // the tap on the banner is not caught by it.
        if (m_oRobot.sees(a<SysNoticeBoardLayer>())) tap("Confirm", 1);
        m_oRobot.tap(*findThing(Thing::Banner));
        m_oRobot.wait(3);
        const Node* button = findThing(thing);
        ASSERT_NE(button, nullptr) << m_oRobot.describeScreen();
        // Being on the screen is not enough: several missions end at the same kind of button, and
        // the guide has to point at the one found.
        EXPECT_TRUE(isPointedAt(m_oRobot, *button));
    }
}
