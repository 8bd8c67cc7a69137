/*
 * Opens the map of the whole world as a root screen and checks what stands on it, where it stands
 * and where a tap leads. Tests that need certain holders or battles call serve() first, because
 * the map asks for them when it opens; enter() then shows the map and gives it half a second.
 * Places are found by their node as the tag of a child of the map. Since a tap may replace the
 * root, tests look at the root's tag and the shown land afterwards and enter again for another
 * round.
 */
#include "map/WorldMapLayer.h"

#include "base/NodeId.h"
#include "chat/ChatScreens.h"
#include "city/BottomBarLayer.h"
#include "city/CityScreens.h"
#include "engine/io/UserDefaults.h"
#include "engine/render/Pictures.h"
#include "localdb/NodeMgr.h"
#include "map/MapScreens.h"
#include "model/city/City.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/troops/Troop.h"
#include "model/world/Marching.h"
#include "model/world/Wonders.h"
#include "net/Notices.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/NamesApart.h"
#include "tests/city/ScreenThere.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Roots.h"
#include "uikit/WindowArea.h"
#include "uikit/maps/MapView.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/TroopSprite.h"
#include "uikit/maps/WonderPicture.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/TouchSprite.h"

namespace {

constexpr const char* kMessage = "getWorldMapInfo";
constexpr int kOak = 2110109;
constexpr int kBridge = 2130209;
constexpr int kDawnTowerNode = 1190169;
/// Of a name below its wonder.
constexpr int kNameTag = 1;

/// Maren, whose castle stands near the Golden Oak, looks at the whole world.
class WorldMapTest : public DemoPlayer {
protected:
    // What was seen of the tower is kept in the user defaults and would outlive a test. With such
    // a key left over the map would stay at home and not move to the tower on the first visit.
    void SetUp() override {
        DemoPlayer::SetUp();
        forgetWorship();
        registerChatScreens();
        registerCityScreens();
        registerMapScreens();
        for (const std::string& seen : userDefaults().getKeys("tower_seen")) userDefaults().remove(seen);
    }
    // The assertion only ends this helper and not the test that calls it. Calling it again builds
    // the map anew, with whatever the model and the server say by then.
    void enter() {
        ASSERT_TRUE(showRoot("WorldMapLayer"));
        m_oRobot.wait(0.5f);
    }
    // The result is dereferenced at once, so the node has to be a place on the map that is shown
    // now.
    Node& place(int nodeId) { return *m_oRobot.find<MapView>()->getMap()->getChildByTag(nodeId); }
    // The list is copied into the handler, which answers long after the caller's temporary list
    // has gone. Must be called before the map is shown, or the map gets the demo server's usual
    // answer.
    void serve(const std::vector<getWorldMapInfo::WonderInfo>& wonders) {
        m_oServer.replace(kMessage, [wonders](args reply) {
            reply.mutable_getworldmapinfo()->set_operatestatus(iSUCCESS);
            for (const auto& wonder : wonders) *reply.mutable_getworldmapinfo()->add_wonderinfo() = wonder;
            return reply;
        });
    }
    /// A cell that belongs to the Golden Oak.
    static int findFootprint() {
        // The square from 100 to 119 both ways surrounds the Oak at 110,109. The first cell that
        // belongs to a wonder is taken, and 0 means that there was none.
        for (int x = 100; x < 120; ++x) {
            for (int y = 100; y < 120; ++y) {
                if (NodeMgr::sharedInstance().isInWonder(x, y)) return combine(2, x, y);
            }
        }
        return 0;
    }
    // An empty name stands for a wonder that nobody holds, and a battle is going on only while its
    // end is in the future.
    static getWorldMapInfo::WonderInfo tell(int nodeId, const char* alliance, int64_t endBattle) {
        getWorldMapInfo::WonderInfo wonder;
        wonder.set_nodeid(nodeId);
        wonder.set_alliancename(alliance);
        wonder.set_endbattletime(endBattle);
        return wonder;
    }
    /// They carry the time of their end.
    size_t countBattles() {
        // Nodes that aren't sprites, and sprites whose time is 0, are passed over.
        const Sight battle("a battle", [](const Node& node) {
            const auto* sprite = dynamic_cast<const Sprite*>(&node);
            return sprite != nullptr && sprite->getMillisProtectEnd() != 0;
        });
        return m_oRobot.all(battle).size();
    }
};

}  // namespace

TEST_F(WorldMapTest, LooksLikeAWorld) {
    // The map is a root and not a popup, so there is no node to hand back. Names are checked for
    // overlaps here because this runs again for each look that everywhere() takes.
    const auto look = [this]() -> Node* {
        enter();
        expectNamesApart(m_oRobot);
        return nullptr;
    };
    everywhere(m_oRobot, "world", look, {.except = {a<MapView>(), a<BottomBarLayer>()}});
}

// The marker stands in a direction from the Oak and not at a true distance. From 110,109 the city
// at 121,120 is 11 columns and 11 rows away and gets 53,-53, which is about 75 long; the one at
// 121,136 is 11 and 27 away and gets 0,-75, straight along the rows. A city on the wonder's own
// ground gets no offset.
TEST_F(WorldMapTest, TheCityIsSeenBesideItsWonder) {
    struct Case {
        int city;
        Point way;
    };
    for (const auto& [city, way] : {Case{2121120, {53, -53}},
                                    {2121136, {0, -75}},
                                    {2130109, {75, 0}},
                                    {2110089, {0, 75}},
                                    {findFootprint(), {0, 0}}}) {
        SCOPED_TRACE(city);
        getMyCity()->setNodeId(city);
        enter();
        Node* marker = m_oRobot.find(picture("AdrMain/dian.png"));
        ASSERT_NE(marker, nullptr);
        // Multiplied by the layout's factor, so that the expected offsets hold whatever size the
        // map is drawn in.
        const Point found = (marker->getPosition() - place(kOak).getPosition()) * BMLayout::factor().value;
        EXPECT_LT((found - way).length(), 1) << found.x << ", " << found.y;
        EXPECT_NEAR(marker->getParent()->toWorld(marker->getPosition()).x, stage().size().width / 2, 1);
        const Node& name = m_oRobot.see("The Golden Oak");
        // The name and the marker have different parents, so both are brought into world
        // coordinates before they are compared.
        const Rect letters = name.getWorldTransform().apply(Rect{0, 0, name.getWidth(), name.getHeight()});
        EXPECT_FALSE(letters.contains(marker->getParent()->toWorld(marker->getPosition())));
    }
}

TEST_F(WorldMapTest, ATapLeadsToThePlaceOnItsLand) {
    // The tap leaves the world map, so each round has to enter it again. Both nodes start with 2,
    // which is the land that must be shown afterwards.
    for (const int node : {kBridge, kHome}) {
        enter();
        m_oRobot.tap(place(node));
        m_oRobot.wait(0.5f);
        ASSERT_EQ(getTagOfRootLayer(), iTAG_LAYER_BATTLE_MAP);
        EXPECT_EQ(ShownLand::sm_eLandType, 2);
        EXPECT_TRUE(m_oRobot.sees(tagged({node})));
    }
}

// At this mission the map moves until the tower and her home are both within the width of the
// window. The tap first tells who holds the tower, and only after that is confirmed does the
// region map open, on land 1 as the tower's first digit says.
TEST_F(WorldMapTest, TheWayLeadsToTheTowerThatVarnHolds) {
    constexpr int kTower = 1190169;
    Mission::setMissionPrimary({kWinThirdBattle});
    enter();
    m_oRobot.await("Varn's Riders", 3);
    m_oRobot.wait(1.5f);
    for (const int node : {kTower, kHome}) {
        const Rect area = getAreaInWindow(place(node));
        EXPECT_TRUE(area.x >= 0 && area.right() <= stage().size().width) << node;
    }
    m_oRobot.tap(place(kTower));
    m_oRobot.await("Lord Varn holds it now.", 1);
    m_oRobot.wait(1);
    m_oRobot.tap("Tap to go on");
    ASSERT_TRUE(m_oRobot.until([] { return getTagOfRootLayer() == iTAG_LAYER_BATTLE_MAP; }));
    EXPECT_EQ(ShownLand::sm_eLandType, 1);
}

TEST_F(WorldMapTest, ATapOnTheWayToVarnTellsWhatItIs) {
    enter();
    m_oRobot.await("Varn's Riders", 3);
    m_oRobot.wait(2);
    const std::vector<Node*> steps = m_oRobot.all(picture("world/step.png"));
    ASSERT_FALSE(steps.empty());
    // A step from the middle of the list is tapped, away from both ends of it. It only explains
    // the way, so the world map must still be the root.
    m_oRobot.tap(middleOf(*steps[steps.size() / 2]));
    m_oRobot.await(TranslateUI(Text::WayToVarn), 1);
    EXPECT_EQ(getTagOfRootLayer(), iTAG_LAYER_WORLD_MAP);
}

// A way must be long enough to be seen from this height: 121,136 to 119,135 is two columns and one
// row and shows no rider, while the way to 60,160 does.
TEST_F(WorldMapTest, RidersOnLongWaysAreSeenAndATapOnTheirTimeLeadsToThem) {
    const auto send = [](const char* path) {
        const auto march = Marching::create();
        march->setTroopId(getMyCity()->getTroopArray().front()->getId());
        march->setLandId(2);
        march->setActionPath(path);
        march->setActionSpeed(5);
        march->setMillisBegin(getMillisServer());
        // 754 seconds are 12 minutes and 34 seconds. The time shown therefore begins with 00:12:
        // for the first 34 seconds, which is what the search below relies on.
        march->setMillisEnd(getMillisServer() + 754'000);
        march->setDestNodeName("Far Mill");
        DataModel::sharedInstance()->add(march);
        getMyCity()->getTroopArray().front()->setStatus(TroopStatus::Marching);
        return march;
    };
    const Ref<Marching> near = send("121136,119135");
    enter();
    EXPECT_FALSE(m_oRobot.sees(a<TroopSprite>())) << "from so high up he has not even left his castle";
    // Both marches use the same first troop, so the short one has to go before the long one is
    // added.
    DataModel::sharedInstance()->remove(near.get());
    const Ref<Marching> march = send("121136,60160");
    enter();
    m_oRobot.wait(2);
    const int64_t whole = getArrival({.path = {{121, 136}, {60, 160}}, .speed = march->getActionSpeed()});
    for (const int percent : {90, 60, 30, 5}) {
        SCOPED_TRACE(percent);
        // The start is moved back by a share of the whole way, so at 90 he has nine tenths behind
        // him. Multiplying before dividing keeps the integer division from losing that share.
        march->setMillisBegin(getMillisServer() - whole * percent / 100);
        post("event_refresh_marching_troop");
        m_oRobot.wait(0.5f);
        EXPECT_TRUE(m_oRobot.sees(a<TroopSprite>()));
        expectNamesApart(m_oRobot);
    }
    // Where nothing else is told his time is beside him.
    DataModel::sharedInstance()->remove(march.get());
    send("121136,60100");
    enter();
    m_oRobot.wait(2);
    const std::vector<Node*> times = m_oRobot.all(containing("00:12:"));
    // The same time may be shown outside the map as well. Only the one within the map view is the
    // rider's own.
    const auto isOnMap = [this](const Node* time) { return time->isInside(&m_oRobot.see<MapView>()); };
    const auto time = std::ranges::find_if(times, isOnMap);
    ASSERT_NE(time, times.end());
    m_oRobot.tap(middleOf(**time));
    ASSERT_TRUE(m_oRobot.until([] { return getTagOfRootLayer() == iTAG_LAYER_BATTLE_MAP; }));
    m_oRobot.await(containing("Far Mill"), 2);
    EXPECT_TRUE(m_oRobot.sees(a<TroopSprite>()));
}

// The first visit moves the map to the tower, so Varn is in sight and his face isn't needed at the
// edge. From the second visit on the map stays centred on her home, and a tap on the face brings
// the map to him.
TEST_F(WorldMapTest, WhoeverHasSeenTheTowerStaysAtHomeAndFindsVarnsFaceAtTheEdge) {
    const Sight face = picture("world/varn_left.png");
    enter();
    m_oRobot.await("Varn's Riders", 3);
    EXPECT_FALSE(m_oRobot.sees(face)) << "the first time the map has moved to it";
    enter();
    m_oRobot.wait(2);
    const float home = middleOf(*m_oRobot.find(picture("AdrMain/dian.png"))).x;
    EXPECT_NEAR(home, stage().size().width / 2, 1);
    m_oRobot.tap(face);
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(face));
    m_oRobot.see("Varn's Riders");
}

TEST_F(WorldMapTest, TheWonderWhereHeCanWorshipTellsWhatItBringsOncePerDay) {
    const ScreenThere page("WonderInfoLayer");
    enter();
    // The prayer brings 888,976 coins. The label cuts them to thousands and doesn't round them up
    // to 889K.
    m_oRobot.see("+888K");
    m_oRobot.tap(place(kOak));
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>()));
    closeScreen(m_oRobot.find<OpenedScreen>());
    // No new visit follows, so the label has to vanish from the map that is open.
    worshipWonder({});
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(m_oRobot.sees("+888K"));
}

TEST_F(WorldMapTest, TellsWhoHoldsAWonderAndWhereTheyFight) {
    const int64_t now = getMillisServer();
    // One battle lasts three more seconds, one ended a millisecond ago, and one is at a node that
    // isn't on the map. Only the first may be counted, and after the waits, 4.5 seconds in all, it
    // is over too.
    serve({tell(kOak, "Dawn Watch", now + 3000), tell(kBridge, "", now - 1), tell(9999999, "Nobody", now + 3000)});
    enter();
    EXPECT_TRUE(m_oRobot.sees("Dawn Watch"));
    EXPECT_FALSE(m_oRobot.sees("Nobody"));
    EXPECT_EQ(countBattles(), 1U);
    m_oRobot.wait(4);
    EXPECT_EQ(countBattles(), 0U) << "it is over";
}

TEST_F(WorldMapTest, TheDawnTowerStandsAgainOnceFriendsHoldIt) {
    for (const char* holder : {"Varn's Riders", "Dawn Watch"}) {
        serve({tell(kDawnTowerNode, holder, 0)});
        enter();
        const auto& tower = dynamic_cast<const Sprite&>(place(kDawnTowerNode));
        // Made a std::string so that the letters are compared and not two pointers.
        const bool isWon = holder == std::string("Dawn Watch");
        EXPECT_EQ(pictures().nameOf(*tower.getFrame()) == kTowerWonBack, isWon) << holder;
        const auto getLetters = [this](int nodeId) {
            // The world transform includes the scale of the wonder's picture, and its first value
            // is the horizontal one. It must be equal for both names, even if their pictures are
            // scaled differently.
            return place(nodeId).child<NamePlate>(kNameTag)->getWorldTransform().a;
        };
        EXPECT_NEAR(getLetters(kDawnTowerNode), getLetters(kOak), 0.001f) << "names have one size";
    }
}

TEST_F(WorldMapTest, VarnMayFleeWhileTheCityMoves) {
    serve({tell(kBridge, "Varn's Riders", 0)});
    // Shown without enter(), so that the city has moved before the map gets its first half second.
    // Varn's name must appear at the bridge all the same.
    ASSERT_TRUE(showRoot("WorldMapLayer"));
    getMyCity()->setNodeId(2130109);
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees("Varn's Riders")) << m_oRobot.describeScreen();
}

TEST_F(WorldMapTest, CanBeUsedWhateverTheServerDoes) {
    m_oServer.refuse(kMessage, 29001);
    enter();
    m_oRobot.await("You don't have enough for this.", 2);
    m_oServer.delay(kMessage, 2000);
    // The map is left after half a second, while its answer takes two. The answer arrives during
    // the three seconds of waiting and must find nobody, and the weak reference shows that nothing
    // has kept the old map alive.
    enter();
    const Weak<Node> left = stage().getRootLayer();
    ASSERT_TRUE(showRoot("QuickLoginLayer"));
    m_oRobot.wait(3);
    EXPECT_FALSE(left);
}

// Going from the region map to the world map isn't a farewell yet; it is sent on the way into the
// city. Coming back to the city from the world map alone must not send another, so the count stays
// at 1.
TEST_F(WorldMapTest, OnTheWayHomeTheServerHearsOnceThatThePlayerLeftTheRegionMap) {
    const auto countFarewells = [this] {
        return std::ranges::count_if(m_oServer.getRequests(),
                                     [](const args& request) { return request.has_leavethirdmap(); });
    };
    for (const char* root : {"BattleMapLayer", "WorldMapLayer"}) {
        ASSERT_TRUE(showRoot(root));
        m_oRobot.wait(0.5f);
    }
    EXPECT_EQ(countFarewells(), 0);
    for (const char* root : {"OuterCityLayer", "WorldMapLayer", "OuterCityLayer"}) {
        ASSERT_TRUE(showRoot(root));
        m_oRobot.wait(0.5f);
        EXPECT_EQ(countFarewells(), 1) << root;
    }
}

// The market is asked for by an event and not by a tap, so the world map has to be listening for
// it while it is the root.
TEST_F(WorldMapTest, TheMarketOpensOverIt) {
    const ScreenThere market("MarketMainLayer");
    enter();
    post("event_go_into_market");
    EXPECT_NE(m_oRobot.find<OpenedScreen>(), nullptr);
}
