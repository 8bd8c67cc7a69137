/*
 * Drives the bottom bar through a simulated player and checks which entries the missions earn,
 * where they stand on each map, what a tap opens and which numbers they carry. The fixture
 * registers empty screens, empties the weapon bag and hangs a bar on the current root layer. A
 * test then changes the mission, the role, the goods or the mails in the shared model, lets the
 * robot wait and looks at the result. The bar belongs to its root, so tests that change the map or
 * begin from an earlier mission take it away and add a new one.
 */
#include <algorithm>
#include <tuple>

#include "city/BottomBarLayer.h"
#include "city/BottomEntries.h"
#include "city/BottomMenuItemLayer.h"
#include "city/CityMenuLayer.h"
#include "model/Grant.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroTraining.h"
#include "model/role/Role.h"
#include "model/social/Email.h"
#include "model/social/MailLimits.h"
#include "net/Notices.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/Roots.h"
#include "uikit/Things.h"
#include "uikit/boxes/RewardFlight.h"

namespace {

// An empty layer is enough, because the tests ask only whether a layer of this type is on show and
// not what it contains.
class AnyScreen final : public Layer {
public:
    static Ref<AnyScreen> create() { return make<AnyScreen>(); }
};

class BottomBarTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerScreen<AnyScreen>("EmailMainLayer");
        registerScreen<AnyScreen>("OuterCityLayer");
        // While this flag is false a tap on "My land" leaves the player in the city, so the tests
        // that change maps need it set beforehand.
        RegionSwitch::sm_bIsReady = true;
        // m_vecPieces is still empty here, so the swap takes all weapons out of the model and
        // leaves an empty bag. A second swap gives them back, as ATrainedHeroWaitsForALook does.
        m_vecPieces.swap(DataModel::sharedInstance()->getWeaponArray());
        m_pBar = stage().getRootLayer()->add(BottomBarLayer::create());
        m_oRobot.wait(0.1f);
    }
    // Sets the primary mission for good, not just for the question. The ids come back in the order
    // of getBottomEntries, so a comparison with a vector checks the order as well as the
    // selection.
    static std::vector<int> getEntriesAt(int mission) {
        Mission::setMissionPrimary({.id = mission});
        std::vector<int> ids;
        for (const BottomEntry& entry : getBottomEntries()) {
            if (isEarned(entry)) ids.push_back(entry.id);
        }
        return ids;
    }
    /// The bar of another map.
    void openOn(int root) {
        m_pBar->removeFromParent();
        // The root layer stays the same and only its tag changes. The tag is set before the new
        // bar is created, because the buttons to the other maps depend on it.
        stage().getRootLayer()->setTag(root);
        m_pBar = stage().getRootLayer()->add(BottomBarLayer::create());
        m_oRobot.wait(0.1f);
    }
    // Gives the middle of an entry in window coordinates, so places can be compared between bars.
    // The name lacks the ending: "zjmyoujian" looks for "thornvale/zjmyoujiann.png".
    float getX(const char* name) const {
        const Node& entry = m_oRobot.see(::picture(std::string("thornvale/") + name + "n.png"));
        return entry.toWorld(entry.at(0.5f, 0.5f)).x;
    }
    void tapEntry(const char* picture) {
        // The parameter hides the function of the same name, so the call needs the leading colons.
        m_oRobot.tap(::picture(std::string("thornvale/") + picture + "n.png"));
        m_oRobot.wait(0.5f);
    }

    /// None of them lies in the bag until a test puts it there.
    std::vector<Ref<Weapon>> m_vecPieces;
    // Doesn't own the bar, which lives among the children of its root. When the root is replaced
    // it must be set anew before openOn uses it again.
    BottomBarLayer* m_pBar = nullptr;
};

}  // namespace

TEST_F(BottomBarTest, MissionsEarnItsEntries) {
    EXPECT_EQ(getEntriesAt(17000), (std::vector<int>{kMailEntry, kPackageEntry, kAllianceEntry}))
        << "a member finds back to his alliance";
    // An alliance id of 0 means that he is in none. The same mission 17000 that gave a member
    // three entries now gives two.
    getMyRole()->setAllianceId(0);
    const std::vector<int> first{kMailEntry, kPackageEntry};
    EXPECT_EQ(getEntriesAt(17000), first);
    EXPECT_EQ(getEntriesAt(17001), first);
    EXPECT_EQ(getEntriesAt(kJoinAlliance),
              (std::vector<int>{kMailEntry, kPackageEntry, kTroopEntry, kHeroEntry, kAllianceEntry}))
        << "whoever is to join one finds them";
    EXPECT_EQ(getEntriesAt(17100), (std::vector<int>{kMailEntry, kPackageEntry, kTroopEntry, kHeroEntry, kAllianceEntry,
                                                     kFriendsEntry, kMarketEntry}));
}

// The places in the inner city are the measure for the three other maps. Only the buttons that
// lead to other maps may differ.
TEST_F(BottomBarTest, ItIsTheSameOnAllMaps) {
    Mission::setMissionPrimary({.id = 17100});
    constexpr const char* kEntries[] = {"zjmyoujian",  "zjmbeibao", "zjmbudui",   "zjmyingxiong",
                                        "zjmlianmeng", "zjmhaoyou", "zjmshichang"};
    openOn(iTAG_LAYER_INNER_CITY);
    std::vector<float> places;
    for (const char* entry : kEntries) places.push_back(getX(entry));
    EXPECT_TRUE(std::ranges::is_sorted(places));
    EXPECT_FALSE(m_oRobot.sees("My city"));
    for (const int root : {iTAG_LAYER_OUTER_CITY, iTAG_LAYER_BATTLE_MAP, iTAG_LAYER_WORLD_MAP}) {
        openOn(root);
        // The coordinates are compared exactly, so even a shift by a fraction of a unit on another
        // map fails.
        for (size_t i = 0; i < std::size(kEntries); ++i) EXPECT_EQ(getX(kEntries[i]), places[i]) << root;
        EXPECT_EQ(m_oRobot.sees("My city"), root != iTAG_LAYER_OUTER_CITY);
        EXPECT_EQ(m_oRobot.sees("Go to"), root == iTAG_LAYER_BATTLE_MAP);
    }
}

// Goes through all 16 pairs of a start and a goal. In the four pairs where both are the same map
// the root has to stay.
TEST_F(BottomBarTest, FromEachMapAllOthersAreATapAway) {
    const std::tuple<int, const char*, const char*> maps[] = {{iTAG_LAYER_INNER_CITY, "City", "InnerCityLayer"},
                                                              {iTAG_LAYER_OUTER_CITY, "My land", "OuterCityLayer"},
                                                              {iTAG_LAYER_BATTLE_MAP, "Region", "BattleMapLayer"},
                                                              {iTAG_LAYER_WORLD_MAP, "World", "WorldMapLayer"}};
    for (const auto& [from, here, own] : maps) {
        for (const auto& [root, name, screen] : maps) {
            SCOPED_TRACE(testing::Message() << here << " to " << name);
            // Only the goal of this pair is registered here, and it is withdrawn again after the
            // tap, so the passes don't depend on what an earlier one registered for its own goal.
            registerScreen<AnyScreen>(screen);
            openOn(from);
            // The reference keeps the old root alive. Without it a new root could get the same
            // address, and the comparison below would take it for the old one.
            const Ref<Node> before(stage().getRootLayer());
            m_oRobot.tap(name);
            m_oRobot.wait(0.1f);
            const bool hasLeft = stage().getRootLayer() != before.get();
            EXPECT_EQ(hasLeft, root != from) << "nothing leads to where he is";
            registerScreen(screen, nullptr);
            // The former bar went with its root. Without a new one the next openOn would remove a
            // bar that may no longer exist.
            if (hasLeft) m_pBar = stage().getRootLayer()->add(BottomBarLayer::create());
        }
    }
}

// SetUp registers a screen for the mails but none for the bag, so one tap opens a layer and the
// other one brings the message.
TEST_F(BottomBarTest, AnEntryOpensItsScreenOrSaysThatThereIsNone) {
    tapEntry("zjmyoujian");
    ASSERT_TRUE(m_oRobot.sees(a<AnyScreen>()));
    closeScreen(m_oRobot.find<AnyScreen>());
    m_oRobot.wait(0.5f);
    tapEntry("zjmbeibao");
    EXPECT_TRUE(m_oRobot.sees("This place is still closed.")) << m_oRobot.describeScreen();
    m_oRobot.tap("Mail");
    m_oRobot.wait(0.5f);
    EXPECT_TRUE(m_oRobot.sees(a<AnyScreen>())) << "the bar is still usable, and its names are, too";
}

TEST_F(BottomBarTest, ATrainedHeroWaitsForALook) {
    const Sight heroes{"the heroes' entry", [](const Node& node) {
                           return dynamic_cast<const BottomMenuItemLayer*>(&node) && node.getTag() == kHeroEntry;
                       }};
    // The number is sought within the heroes' entry alone, since other entries can show a 1 as
    // well.
    const Sight badge = Sight("1").in(heroes);
    own({.exploit = 0});
    const Ref<HeroTraining> training = HeroTraining::create();
    training->setId(DataModel::sharedInstance()->getHeroArray()[0]->getId());
    training->setTimeType(1);
    // Of an hour's 3'600 seconds 3'595 are over, so 5 remain. After 1.5 seconds there must be no
    // badge yet, and after 6.5 seconds there must be one.
    training->setBeganTime(m_oRobot.getMillis() - 3'595'000);
    DataModel::sharedInstance()->add(training);
    m_oRobot.wait(1.5f);
    EXPECT_FALSE(m_oRobot.sees(badge));
    m_oRobot.wait(5);
    EXPECT_TRUE(m_oRobot.sees(badge)) << m_oRobot.describeScreen();
    DataModel::sharedInstance()->remove(training.get());
    m_oRobot.wait(1.5f);
    EXPECT_FALSE(m_oRobot.sees(badge));
    // The second swap puts the weapons back into the model, and the badge now counts what can be
    // worn.
    m_vecPieces.swap(DataModel::sharedInstance()->getWeaponArray());
    m_oRobot.wait(1.5f);
    EXPECT_TRUE(m_oRobot.sees(Sight("5").in(heroes)))
        << "the strongest can wear so many: " << m_oRobot.describeScreen();
    own({.exploit = 10'000});
    m_oRobot.wait(1.5f);
    EXPECT_TRUE(m_oRobot.sees(Sight("6").in(heroes))) << "medals are worth a level: " << m_oRobot.describeScreen();
}

TEST_F(BottomBarTest, TheHeroesCallAYoungLordWhoCanRaiseAStar) {
    const Sight badge = Sight("1").in({"the heroes", [](const Node& node) { return node.getTag() == kHeroEntry; }});
    // At this level a star that can be raised has to show as a 1. The souls alone decide it: none
    // give no badge, 10'000 give one.
    getMyRole()->setLevel(kLastGuidedLevel);
    for (const int souls : {0, 10'000}) {
        own({.souls = souls});
        m_oRobot.wait(1.1f);
        EXPECT_EQ(m_oRobot.sees(badge), souls > 0) << m_oRobot.describeScreen();
    }
}

TEST_F(BottomBarTest, ARedNumberStandsExactlyWhereThereIsSomethingToTake) {
    const Sight red = picture("vista/count.png");
    // Waits 1.1 seconds before each look so that the entry can catch up with the model. The inner
    // function copies the id, because it is kept in a Sight.
    const auto isRed = [&](int entry) {
        m_oRobot.wait(1.1f);
        return m_oRobot.sees(Sight(red).in({"the entry", [=](const Node& node) { return node.getTag() == entry; }}));
    };
    getMyRole()->setLevel(kLastGuidedLevel);
    Email::storeAdvice("News", "There are some.");
    own({.souls = 0});
    // All three have to be false. Each call waits on its own, so a pass takes 3.3 seconds here.
    EXPECT_FALSE(isRed(kAllianceEntry) || isRed(kMailEntry) || isRed(kHeroEntry));
    EXPECT_TRUE(m_oRobot.sees(std::to_string(getUnreadEmailCount()))) << "a letter is counted in grey";
    own({.souls = 10'000});
    EXPECT_TRUE(isRed(kHeroEntry)) << "a star can be raised";
    constexpr int kCaptainsChest = 15015;
    grant({{kCaptainsChest, 1}}, Gain::Quiet);
    EXPECT_TRUE(isRed(kPackageEntry)) << "he has never seen what he has just won";
    EXPECT_TRUE(isRed(kHeroEntry)) << "and the star is still there";
}

TEST_F(BottomBarTest, MailsAreCountedAtOnceWhileARewardFlies) {
    const Sight mails{"the mails' entry", [](const Node& node) {
                          return dynamic_cast<const BottomMenuItemLayer*>(&node) && node.getTag() == kMailEntry;
                      }};
    // The flight starts before the letter arrives, so the count has to change while the reward is
    // still on its way.
    showFlight({{RsType::Coin, 5}});
    Email::storeAdvice("News", "There are some.");
    post("event_refresh_icon_count");
    // Far shorter than the 1.1 seconds other tests allow for a number, so it has to follow from
    // the event that was just posted.
    m_oRobot.wait(0.1f);
    EXPECT_TRUE(m_oRobot.sees(Sight(std::to_string(getUnreadEmailCount())).in(mails))) << m_oRobot.describeScreen();
    // Makes sure that the flight wasn't already over, since the check above would then prove
    // nothing.
    EXPECT_TRUE(isInFlight());
}

TEST_F(BottomBarTest, ADragOverTheMenuOpensNothing) {
    const Node& entry = m_oRobot.see(picture("thornvale/zjmyoujiann.png"));
    const Point place = entry.toWorld(entry.at(0.5f, 0.5f));
    // Begins on the mail entry, whose screen is registered, so a press wrongly taken for a tap
    // would open a layer.
    m_oRobot.drag(place, place + Point{60, 0});
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(m_oRobot.sees(a<AnyScreen>()));
}

TEST_F(BottomBarTest, TheWayOutRestsUntilTheActivitiesAreKnown) {
    const Ref<Node> city(stage().getRootLayer());
    // Undoes what SetUp has set. The same tap is tried twice, and only the flag differs between
    // the two.
    RegionSwitch::sm_bIsReady = false;
    m_oRobot.tap("My land");
    m_oRobot.wait(0.1f);
    EXPECT_EQ(stage().getRootLayer(), city.get());
    RegionSwitch::sm_bIsReady = true;
    m_oRobot.tap("My land");
    m_oRobot.wait(0.1f);
    EXPECT_NE(dynamic_cast<AnyScreen*>(stage().getRootLayer()), nullptr);
}

TEST_F(BottomBarTest, AnUnlockedEntryFliesToItsPlace) {
    m_pBar->removeFromParent();
    Mission::setMissionPrimary({.id = 17001});
    m_pBar = stage().getRootLayer()->add(BottomBarLayer::create());
    m_oRobot.wait(0.1f);
    // All have been earned.
    Mission::setMissionPrimary({.id = 17100});
    // The bar was created at mission 17001. This event tells it of the new mission, and the market
    // can be found only after its flight, not in the same moment.
    post("refresh_main_task_finish");
    EXPECT_EQ(findThing(Thing::Market), nullptr);
    m_oRobot.wait(4);
    EXPECT_NE(findThing(Thing::Market), nullptr) << "the guide finds it";
    EXPECT_LT(getX("zjmyoujian"), getX("zjmyingxiong")) << "the first ones haven't moved";
}

TEST_F(BottomBarTest, WithoutPicturesTheCityStillTellsOfItsLord) {
    m_pBar->removeFromParent();
    // With no painter to fall back on and the loaded pictures dropped, the lord's city has to be
    // told by text alone.
    pictures().setStandIn(nullptr);
    pictures().dropAll();
    Node* root = stage().getRootLayer();
    root->add(BottomBarLayer::create());
    root->add(CityMenuLayer::create());
    m_oRobot.wait(1.5f);
    EXPECT_TRUE(m_oRobot.sees("Maren's Rest")) << m_oRobot.describeScreen();
    // The pictures are shared beyond this test, so the painter has to be put back. The check above
    // is an EXPECT, which lets the test go on to this line even when it fails.
    pictures().setStandIn(&getPainter());
}

TEST_F(BottomBarTest, ItLooksRightEverywhere) {
    // The bar from SetUp goes first, so that it doesn't lie under the one that look adds.
    m_pBar->removeFromParent();
    Mission::setMissionPrimary({.id = 17100});
    const auto look = [&]() -> Node* {
        Node* bar = stage().getRootLayer()->add(BottomBarLayer::create());
        m_oRobot.wait(0.1f);
        EXPECT_TRUE(m_oRobot.sees(picture("thornvale/zjmyoujiann.png")));
        return bar;
    };
    everywhere(m_oRobot, "bottom", look);
}
