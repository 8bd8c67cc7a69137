/*
 * Plays through the inner city as its lord sees it: moving the map, buildings that grow, sites
 * that wait for a tap, people and animals, threats beyond the wall and the screens that taps open.
 * Most tests change the shared model or the server's answers, then post an event, enter the city
 * again or let it come back from behind a screen, and look at the map after a wait. The waits are
 * often sums of the constants in Growth, so a change of those moves the moments at which these
 * tests look. Tests that expect a screen keep a ScreenThere for it, and tests without one may rely
 * on the message for a closed place.
 */
#include <cmath>
#include <set>

#include "base/Format.h"
#include "base/NodeId.h"
#include "base/Search.h"
#include "buildings/BuildingScreens.h"
#include "city/BottomBarLayer.h"
#include "city/CityLayer.h"
#include "city/CityLife.h"
#include "city/CityMenuLayer.h"
#include "city/FeatureMenu.h"
#include "engine/controls/MenuItem.h"
#include "engine/render/Pictures.h"
#include "engine/render/Snapshot.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseBuildLoc.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/BuildingSites.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/HallOrders.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/troops/Troop.h"
#include "model/world/WorldBoss.h"
#include "net/Notices.h"
#include "tests/city/CityTest.h"
#include "tests/city/ScreenThere.h"
#include "uikit/BMLayout.h"
#include "uikit/Novelties.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/Turns.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/GuidedTown.h"
#include "uikit/maps/MapLife.h"
#include "uikit/people/Livery.h"

namespace {

class InnerCityTest : public CityTest {
protected:
    InnerCityTest() : CityTest("InnerCityLayer") {}
    // The cast to a reference throws if the root is no guided town, so this may be called only
    // while the city is the root.
    static GuidedTown& town() { return dynamic_cast<GuidedTown&>(*stage().getRootLayer()); }
    /// Any one whose name begins like this.
    static Sight pictureLike(const std::string& name) {
        // The name is copied into the function, because the Sight is used after this call has
        // ended.
        return {"a picture like " + name, [name](const Node& node) {
                    const auto* sprite = dynamic_cast<const Sprite*>(&node);
                    return sprite != nullptr && pictures().nameOf(*sprite->getFrame()).starts_with(name);
                }};
    }
    /// As a higher town hall does.
    static Ref<Building> bring(int type) {
        Ref<Building> building = Building::create();
        auto& buildings = getMyCity()->getBuildingArray();
        // Counts down from the largest number by the present size, so buildings brought one after
        // the other get different ids. With 20 buildings there the next two get the largest number
        // less 20 and less 21.
        building->setId(INT64_MAX - static_cast<int64_t>(buildings.size()));
        building->setType(type);
        building->setLevel(1);
        buildings.push_back(building);
        // Posted last, when the building is complete and in the array, so whoever hears of it can
        // find it there.
        post("event_add_new_building", building.get());
        return building;
    }
};

}  // namespace

TEST_F(InnerCityTest, LooksRightAtFirstSight) {
    // Returns no node, because the city is the root itself and nothing has been added to it.
    const auto look = [this]() -> Node* {
        enter();
        expectCovered();
        return nullptr;
    };
    // The bars lie over the map.
    everywhere(m_oRobot, "inner", look, {.except = {a<CityMenuLayer>(), a<BottomBarLayer>()}});
}

TEST_F(InnerCityTest, FingersOfAllKindsNeverMoveItBeyondItsEdges) {
    // The rounds alternate: with an even one the fingers move apart from 100 to 400, with an odd
    // one together from 100 to 20. So both ends of the zoom are pushed against the edges.
    for (int round = 0; round < 4; ++round) {
        m_oRobot.drag({600, 500}, {100, 300}, 0.1f);
        expectCovered();
        m_oRobot.pinch({384, 500}, 100, round % 2 == 0 ? 400 : 20);
        expectCovered();
        // The first finger goes up while the second one stays, moves on and is then cancelled
        // instead of lifted. The map has to keep its edges through this change of fingers, too.
        m_oRobot.down({300, 500}, 0);
        m_oRobot.down({400, 500}, 1);
        m_oRobot.up(0);
        m_oRobot.move({700, 600}, 1);
        m_oRobot.cancel(1);
        m_oRobot.wait(0.5f);
        expectCovered();
    }
    const Point before = map().getPosition();
    // A plain drag at the end shows that no finger is still counted as down and that the map isn't
    // stuck.
    m_oRobot.drag({200, 500}, {500, 500}, 0.5f);
    EXPECT_NE(map().getPosition().x, before.x);
}

TEST_F(InnerCityTest, WhoeverIsTouchedWavesForAMomentAndNothingOpens) {
    Node& recruits = m_oRobot.see(pictureLike("life/drill"));
    m_oRobot.see<MapView>().showPoint(recruits.getPosition());
    const Point middle = recruits.toWorld(recruits.at(0.5f, 0.5f));
    // A press that turns into a drag must not count as a touch of the recruits.
    m_oRobot.drag(middle, middle + Point{60, 0}, 0.5f);
    EXPECT_FALSE(m_oRobot.sees(pictureLike("life/drill_2"))) << "he drags the map, not them";
    const auto before = stage().getRootLayer()->getChildren().size();
    // The drag has moved the map, so the place is worked out anew instead of using middle again.
    m_oRobot.tap(recruits.toWorld(recruits.at(0.5f, 0.5f)));
    EXPECT_TRUE(m_oRobot.sees(pictureLike("life/drill_2")) || m_oRobot.sees(pictureLike("life/drill_3")));
    EXPECT_EQ(recruits.getOpacity(), 0) << "only those who wave are seen";
    m_oRobot.wait(1.5f);
    EXPECT_EQ(recruits.getOpacity(), 255);
    // Their own picture is back and nothing that belonged to the wave is left below them. The
    // count of the root's children shows that no screen was opened either.
    EXPECT_TRUE(recruits.getChildren().empty());
    EXPECT_EQ(stage().getRootLayer()->getChildren().size(), before);
}

TEST_F(InnerCityTest, TheStrongestHeroStandsInGoldOnceSomethingIsWon) {
    const Sight image = pictureLike("life/monument");
    // Looks for the picture anew at each call, because entering the city replaces the node.
    const auto getImage = [&] { return pictures().nameOf(*dynamic_cast<Sprite&>(m_oRobot.see(image)).getFrame()); };
    m_oRobot.wait(1);
    const std::string before = getImage();
    // All heroes go down to level 1 before the last one rises to 60, so there is no doubt who is
    // the strongest.
    for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray()) hero->setLevel(1);
    Hero& risen = *DataModel::sharedInstance()->getHeroArray().back();
    risen.setLevel(60);
    m_oRobot.wait(1.1f);
    EXPECT_NE(getImage(), before);
    EXPECT_EQ(getImage(), getOwnLook(risen).getMonument());

    // At this mission nothing has been won yet, and the monument has to be missing altogether.
    Mission::setMissionPrimary({.id = kWinFirstBattle});
    enter();
    EXPECT_FALSE(m_oRobot.sees(image));
}

TEST_F(InnerCityTest, NothingIsBuiltWherePeopleHaveTheirGardens) {
    const std::vector<Node*> gardens = m_oRobot.all(pictureLike("growth/pasture"));
    EXPECT_GE(gardens.size(), 3U);
    for (const Node* garden : gardens) {
        for (const Ref<BaseBuildLoc>& place : rowsOf<BaseBuildLoc>().getRows()) {
            // Only types up to the military camp are measured against the gardens.
            if (place->getType() > iTYPE_MILITARY_CAMP) continue;
            // The table holds a place in its own steps, and each of them is toUnits(100) on the
            // map.
            const Point plot = Point{place->getX(), place->getY()} * BMLayout::toUnits(100);
            const Point way = plot - garden->getPosition();
            // The distance has to exceed one and a half times half the garden's visible width. A
            // garden that shows 100 units needs more than 75 from its middle to the plot.
            EXPECT_GT(std::hypot(way.x, way.y), 1.5f * getSeenPart(dynamic_cast<const Sprite&>(*garden)).width / 2)
                << place->getType();
        }
    }
}

TEST_F(InnerCityTest, AGardenThatWasTouchedStillBloomsWhenThePlayerComesBack) {
    const Sight inBloom = picture("growth/harvest_2.png");
    const Node& lavender = m_oRobot.see(picture("growth/pasture_2.png"));
    m_oRobot.see<MapView>().showPoint(lavender.getPosition());
    EXPECT_FALSE(m_oRobot.sees(inBloom));
    m_oRobot.tap(lavender.toWorld(lavender.at(0.5f, 0.24f)));
    m_oRobot.wait(2);
    EXPECT_TRUE(m_oRobot.sees(inBloom));
    // The city is shown anew, so the bloom must be remembered somewhere other than in the node
    // that was tapped.
    enter();
    EXPECT_EQ(m_oRobot.all(inBloom).size(), 1U) << "the other one is as before";
}

TEST_F(InnerCityTest, GeeseComeWhereTheGroundIsTouchedNearThem) {
    // A meadow of its own with a single flock keeps the city's other animals out of the result.
    Node* meadow = stage().getRootLayer()->add(Node::create(), {.z = 999});
    Node* flock = meadow->add(Sprite::create("life/geese.png"), {.at = {300, 500}});
    startle(*meadow, meadow->toWorld({420, 540}));
    m_oRobot.wait(3);
    EXPECT_NEAR(flock->getPosition().x, 420, 2);
    EXPECT_NEAR(flock->getPosition().y, 540, 2);
    // The second touch is far above the flock, which must stay at a height of 540 where the first
    // one brought it.
    startle(*meadow, meadow->toWorld({420, 5000}));
    m_oRobot.wait(1);
    EXPECT_NEAR(flock->getPosition().y, 540, 2) << "they don't hear what is far away";
}

TEST_F(InnerCityTest, NoLetterComesBeforeThePlayerHasSeenWhatHeHasBuilt) {
    dynamic_cast<Building&>(*map().getChildByTag(iTYPE_TOWN_HALL)->getUserData()).setLevel(26);
    post("event_refresh_building_level");
    // Looks every 0.02 seconds, so even a short turn for a letter during the growth would be
    // caught.
    while (isGrowing()) {
        EXPECT_FALSE(isTurnOf(Rank::Letter));
        m_oRobot.wait(0.02f);
    }
    // For another 20 times 0.1 seconds, 2 in all, the letters still have to wait. Three seconds
    // later their turn must have come.
    for (int i = 0; i < 20; ++i) {
        EXPECT_FALSE(isTurnOf(Rank::Letter)) << i;
        m_oRobot.wait(0.1f);
    }
    m_oRobot.wait(3);
    EXPECT_TRUE(isTurnOf(Rank::Letter));
}

// No ScreenThere is made here, so the tap on the hall ends in the message. The drag afterwards
// shows that the city still takes touches.
TEST_F(InnerCityTest, ABuildingWithoutAScreenLeavesTheCityUsable) {
    const Node* hall = map().getChildByTag(iTYPE_TOWN_HALL);
    ASSERT_NE(hall, nullptr);
    m_oRobot.tap(hall->toWorld(hall->at(0.5f, 0.5f)));
    EXPECT_TRUE(m_oRobot.sees("This place is still closed.")) << m_oRobot.describeScreen();
    const float before = map().getPosition().x;
    m_oRobot.drag({200, 500}, {500, 500}, 0.5f);
    EXPECT_NE(map().getPosition().x, before);
}

TEST_F(InnerCityTest, TheMarketOpensFromElsewhere) {
    post("event_go_into_market");
    EXPECT_TRUE(m_oRobot.sees("This place is still closed."));
}

TEST_F(InnerCityTest, ShowsWhatWasBuiltBeforeTheConnectionBroke) {
    // Changes only what the server tells at a login. The client learns of it when the lost
    // connection leads to a new one, and then it has to show the levels and the house it didn't
    // know.
    for (auto& building : *lord().getLogin().mutable_buildinginfo()) building.set_level(76);
    auto& house = *lord().getLogin().add_buildinginfo();
    house.set_id(999'999);
    house.set_type(iTYPE_TOWN_HOUSE);
    house.set_level(77);
    loseConnection();
    // Long enough for one full growth and a short one after it.
    m_oRobot.wait(Growth::kSeconds + Growth::kShortSeconds + 0.1f);
    EXPECT_NE(m_oRobot.find("76"), nullptr) << m_oRobot.describeScreen();
    EXPECT_NE(m_oRobot.find("77"), nullptr) << m_oRobot.describeScreen();
}

TEST_F(InnerCityTest, WhatANewLevelBringsTheTownHallGleamsForAWhile) {
    const Sight gleam = picture("gain/map/inner_hall_25.png");
    const Ref<Building> hall(dynamic_cast<Building*>(map().getChildByTag(iTYPE_TOWN_HALL)->getUserData()));
    // The hall first settles at level 24, so that the step to 25 is the only one that can make
    // something gleam.
    hall->setLevel(24);
    comeBack();
    m_oRobot.wait(1);
    hall->setLevel(25);
    post("event_refresh_building_level");
    m_oRobot.wait(Growth::kSeconds + 0.5f);
    EXPECT_TRUE(m_oRobot.sees(gleam));
    m_oRobot.wait(4);
    EXPECT_FALSE(m_oRobot.sees(gleam));
}

TEST_F(InnerCityTest, ANewLevelGrowsBeforeThePlayersEyesAndThenHeSeesWhereHisBuildersWait) {
    const ScreenThere there("HallMainLayer");
    auto& hall = dynamic_cast<BuildSprite&>(*map().getChildByTag(iTYPE_TOWN_HALL));
    const Ref<Building> building(dynamic_cast<Building*>(hall.getUserData()));
    building->setLevel(1);
    comeBack();
    pictures().awaitAhead();
    m_oRobot.wait(1);
    const float scale = map().getScale();
    // The hall's page covers the city from here on. The level rises and the house arrives while
    // nobody can see the map.
    Node* page = town().callOpenBuildForSpriteTag(iTYPE_TOWN_HALL);
    building->setLevel(2);
    const Ref<Building> house = bring(iTYPE_TOWN_HOUSE);
    post("event_refresh_building_level");
    m_oRobot.wait(3);
    // Three seconds after the event the old picture is still there: the growth waits until the
    // page is closed.
    EXPECT_EQ(pictures().nameOf(*hall.getFrame()), "inner_hall_1.png") << "nobody would see it";
    closeScreen(page);
    m_oRobot.wait(0.3f);
    EXPECT_EQ(pictures().nameOf(*hall.getFrame()), "inner_hall_1.png");
    EXPECT_TRUE(m_oRobot.sees(picture("works/1/inner_hall_1.png"))) << "first comes the scaffold";
    EXPECT_GT(map().getScale(), scale) << "he sees it from near by";
    // Finds the map's child that carries the new house as its user data. The first star gives the
    // reference that the list holds, the second one the node.
    const Node& newest = **std::ranges::find(map().getChildren(), house.get(), &Node::getUserData);
    EXPECT_FALSE(newest.isVisible());
    leavePicture("growth-work");
    m_oRobot.wait(0.55f);
    leavePicture("growth-roof");
    // Since the page was closed 0.3 and 0.55 seconds have passed, so this ends 0.15 seconds before
    // the words. The level must not be there yet, and half a second later it must.
    m_oRobot.wait(Growth::kWordsSeconds - 1);
    leavePicture("growth-change");
    EXPECT_FALSE(m_oRobot.sees("Level 2")) << "first he looks at it";
    m_oRobot.wait(0.5f);
    leavePicture("growth-level");
    EXPECT_EQ(pictures().nameOf(*hall.getFrame()), "inner_hall_2.png");
    EXPECT_FALSE(m_oRobot.sees(picture("works/3/inner_hall_2.png")));
    EXPECT_TRUE(m_oRobot.sees("Level 2"));
    EXPECT_FALSE(newest.isVisible());
    EXPECT_FALSE(m_oRobot.sees(a<BottomBarLayer>())) << "nothing lies before it";
    // Ends 0.65 seconds after the whole growth. The extra second below leaves time for the view to
    // turn to the site and for the bars to come back.
    m_oRobot.wait(Growth::kSeconds - Growth::kWordsSeconds + 0.3f);
    m_oRobot.wait(1);
    leavePicture("growth-plot");
    EXPECT_TRUE(m_oRobot.sees(picture("growth/site.png")));
    EXPECT_FALSE(isGrowing());
    EXPECT_TRUE(m_oRobot.sees(a<BottomBarLayer>()));
    pictures().awaitAhead();
    m_oRobot.wait(1);
    EXPECT_TRUE(m_oRobot.sees(picture("AdrMain/inner_bg_left_1.pkm"))) << "the town grows with its hall";
    EXPECT_FALSE(m_oRobot.sees(picture("AdrMain/inner_bg_left.pkm")));
    EXPECT_EQ(hall.getScale(), 1);
    // The map was brought nearer for the growth and has to return to the scale the player had
    // chosen.
    EXPECT_FLOAT_EQ(map().getScale(), scale);
}

TEST_F(InnerCityTest, AnArmyComesNearerWithEachDefeatAndDayAsLongAsANewPlayerIsProtected) {
    constexpr int64_t kHour = 3'600'000;
    dynamic_cast<Building&>(*map().getChildByTag(iTYPE_TOWN_HALL)->getUserData()).setLevel(4);
    struct Case {
        int hours;
        int mission;
        /// 0 is none.
        int camp;
    };
    // With 71 hours left the mission brings the camp from 1 to 2 and 5. With 25 hours left it is
    // at 4 even for the first battle, and in the last hour at 6. Without time left there is none.
    for (const auto& [hours, mission, camp] : {Case{71, kWinFirstBattle, 1},
                                               {71, kWinNextBattle, 2},
                                               {71, kJoinAlliance, 5},
                                               {25, kWinFirstBattle, 4},
                                               {25, kJoinAlliance, 5},
                                               {1, kWinFirstBattle, 6},
                                               {0, kWinFirstBattle, 0}}) {
        SCOPED_TRACE(testing::Message() << hours << " hours, mission " << mission);
        Mission::setMissionPrimary({mission});
        // The protection ends this many hours from now on the server's clock, so 0 hours means
        // that it is over at once.
        getMyCity()->setNewbieProtectTime(getMillisServer() + hours * kHour);
        m_oRobot.wait(6);
        if (camp > 0) leavePicture(formatStr("menace-%d", camp));
        // All six are looked for, so the camp of the case before must have gone as well as the new
        // one come.
        for (int other = 1; other <= 6; ++other)
            EXPECT_EQ(m_oRobot.sees(picture(formatStr("menace/camp_%d.png", other))), other == camp) << other;
        EXPECT_EQ(m_oRobot.sees(picture("menace/smoke.png")), camp > 0);
    }
}

TEST_F(InnerCityTest, WhoeverTapsTheTentsBeyondHisWallIsAnswered) {
    dynamic_cast<Building&>(*map().getChildByTag(iTYPE_TOWN_HALL)->getUserData()).setLevel(4);
    Mission::setMissionPrimary({kWinNextBattle});
    // The same state as the second case of the test above, which puts up camp 2.
    getMyCity()->setNewbieProtectTime(getMillisServer() + 71 * 3'600'000);
    m_oRobot.wait(6);
    const Sight tents = picture("menace/camp_2.png");
    m_oRobot.tap(tents);
    m_oRobot.wait(0.3f);
    leavePicture("menace-answers");
    EXPECT_TRUE(m_oRobot.sees("Shh! We are hiding!")) << m_oRobot.describeScreen();
    // The first answer would still be there after so short a time, so the second tap has to take
    // it away at once.
    m_oRobot.tap(tents);
    m_oRobot.wait(0.3f);
    EXPECT_FALSE(m_oRobot.sees("Shh! We are hiding!")) << "one shouts at a time";
    EXPECT_TRUE(m_oRobot.sees("That smells good! Is it supper?"));
    m_oRobot.wait(4);
    EXPECT_FALSE(m_oRobot.sees("That smells good! Is it supper?"));
}

TEST_F(InnerCityTest, WhoeverComesForTheFirstTimeTakesTheCastleOver) {
    Mission::setMissionPrimary({kFindCastle});
    enter();
    EXPECT_TRUE(map().getChildByTag(iTYPE_TOWN_HALL)->isVisible()) << "it has his colours from the first sight on";
    // Entering has already taken one second, so this looks half a second after the words were due.
    m_oRobot.wait(Growth::kWordsSeconds - 0.5f);
    EXPECT_TRUE(m_oRobot.sees(Sight(getMyCity()->getName()).in(a<Growth>())));
    m_oRobot.wait(Growth::kSeconds - Growth::kWordsSeconds);
    EXPECT_FALSE(isGrowing());
    // The mission is still the same, so only the memory of the first time can keep the growth from
    // starting again.
    enter();
    EXPECT_FALSE(isGrowing()) << "once is enough";
}

TEST_F(InnerCityTest, ABuilderSleepsForEachQueueThatRests) {
    const Sight sleeper = pictureLike("growth/sleeper_");
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    // Ends all building queues first, so that the sleepers counted later come only from the two
    // that are filled below.
    for (const int queue : {1, 2, 3}) cooling.finishQueue(QueueKind::Build, queue);
    m_oRobot.wait(1);
    EXPECT_EQ(m_oRobot.all(sleeper).size(), 0U);
    cooling.insertCoolingToBuildQueue(1, 3);
    cooling.insertCoolingToBuildQueue(2, 600);
    m_oRobot.wait(1);
    EXPECT_EQ(m_oRobot.all(sleeper).size(), 2U);
    // Four seconds have passed since the queues were filled. The one of 3 seconds is over and its
    // sleeper gets up, while the one of 600 keeps its sleeper.
    m_oRobot.wait(3);
    EXPECT_EQ(m_oRobot.all(sleeper).size(), 1U);
    EXPECT_TRUE(m_oRobot.sees(picture("growth/cheer_8.png"))) << "he jumps up";
    m_oRobot.wait(3);
    EXPECT_FALSE(m_oRobot.sees(picture("growth/cheer_8.png")));
}

TEST_F(InnerCityTest, ACoinAboveTheHallTakesWhatThePeopleHavePaid) {
    const Sight coin = picture("emblem/coin.png");
    const int mission = Mission::getMissionPrimary()->getId();
    // The coin is held back at this mission. The former one is set again below, because the rest
    // of the test needs the coin.
    Mission::setMissionPrimary({.id = kWinFirstBattle});
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(coin)) << "his first fight comes first";
    Mission::setMissionPrimary({.id = mission});
    m_oRobot.wait(1);
    const int64_t before = getMyRole()->getCoin();
    // One tap takes all levies that are free at once, so the sum is their number times what one
    // yields: three levies of 200 each would bring 600.
    const int64_t paid = int64_t{getLeviesAtOnce()} * getLevyYield(false);
    ASSERT_GT(paid, 0);
    // The refusal must leave the coins as they are and the coin on the map, since the second tap
    // needs it.
    m_oServer.refuse("levy", 11009);
    m_oRobot.tap(coin);
    m_oRobot.wait(2);
    EXPECT_EQ(getMyRole()->getCoin(), before);
    m_oServer.mend("levy");
    m_oRobot.tap(coin);
    ASSERT_TRUE(m_oRobot.until([&] { return getMyRole()->getCoin() == before + paid; }));
    // The client's sum and the server's have to agree, so the coins weren't just added on the
    // screen.
    EXPECT_EQ(lord().getRole().coin(), before + paid);
    m_oRobot.wait(2);
    EXPECT_FALSE(m_oRobot.sees(coin));
}

TEST_F(InnerCityTest, VarnsClockHangsBesideTheCoinsAboveTheHall) {
    dynamic_cast<Building&>(*map().getChildByTag(iTYPE_TOWN_HALL)->getUserData()).setLevel(4);
    Mission::setMissionPrimary({kGreetOthers});
    // 71 hours are 2 days and 23 hours. After the wait a few seconds are missing from that, so the
    // clock reads 2 d 22 h.
    getMyCity()->setNewbieProtectTime(getMillisServer() + 71 * 3'600'000);
    m_oRobot.wait(6);
    const Rect coin = getAreaInWindow(m_oRobot.see(picture("emblem/coin.png")));
    EXPECT_FALSE(overlap(getAreaInWindow(m_oRobot.see("Lord Varn: 2 d 22 h")), coin));
    leavePicture("menace-beside-coins");
}

TEST_F(InnerCityTest, TheMammothWalksPastTheTownAsLongAsItIsInTheLand) {
    const Sight mammoth = picture("battle_boss_mammoth.png");
    EXPECT_FALSE(m_oRobot.sees(mammoth));
    // The mammoth is in the land from now on for 20 seconds, and the waits below are measured
    // against that time.
    WorldBoss::sm_bIsBossTime = true;
    WorldBoss::sm_llBossTime = getMillisServer();
    WorldBoss::sm_llBossDuration = 20'000;
    m_oRobot.wait(6);
    leavePicture("mammoth");
    EXPECT_TRUE(m_oRobot.sees(mammoth));
    // An army camps on its meadow.
    dynamic_cast<Building&>(*map().getChildByTag(iTYPE_TOWN_HALL)->getUserData()).setLevel(4);
    // The protection lasts for 8 more seconds, so an army stands on the meadow and the mammoth has
    // to make way, although its own time isn't over.
    getMyCity()->setNewbieProtectTime(getMillisServer() + 8000);
    m_oRobot.wait(6);
    EXPECT_FALSE(m_oRobot.sees(mammoth));
    // Now 13 seconds have passed since the army came, so it has left. The mammoth has been in the
    // land for 19 of its 20 seconds and has to be seen once more.
    m_oRobot.wait(7);
    EXPECT_TRUE(m_oRobot.sees(mammoth));
    // With 26 seconds gone its time is over, and this time it stays away without any army.
    m_oRobot.wait(7);
    EXPECT_FALSE(m_oRobot.sees(mammoth));
}

TEST_F(InnerCityTest, ATapOnTheMammothLeadsToHim) {
    // No coins hang before him.
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    while (cooling.levyIsFree()) cooling.reduceLevyCount();
    WorldBoss::sm_bIsBossTime = true;
    WorldBoss::sm_llBossTime = getMillisServer();
    WorldBoss::sm_llBossDuration = 20'000;
    m_oRobot.wait(6);
    const Node& mammoth = m_oRobot.see(picture("battle_boss_mammoth.png"));
    // It walks, so its place is worked out right before the tap.
    m_oRobot.tap(mammoth.toWorld(mammoth.at(0.5f, 0.5f)));
    m_oRobot.wait(0.2f);
    // The tap shows itself in what the server is asked, namely where the nearest boss is.
    EXPECT_TRUE(std::ranges::any_of(m_oServer.getRequests(), &args::has_getnearestboss));
}

TEST_F(InnerCityTest, BuildersWaitUntilThePlayerTapsWhatANewTownHallHasBrought) {
    // A new lord begins without any waiting sites, so the two below can only come from the
    // buildings brought here.
    addLord("Ann");
    logIn("Ann");
    enter();
    leavePicture("newcomer");
    const Sight wood = picture("growth/site.png");
    EXPECT_FALSE(m_oRobot.sees(wood));
    for (const int type : {iTYPE_TOWN_MARKET, iTYPE_TOWN_TAVERN}) bring(type);
    enter();
    m_oRobot.see<MapView>().showPoint(map().getChildByTag(iTYPE_TOWN_MARKET)->getPosition());
    EXPECT_EQ(m_oRobot.all(wood).size(), 2U) << "he may go away and come back";
    const ScreenThere there("TavernMainLayer");
    const auto look = [this]() -> Node* {
        enter();
        // A screen for the tavern is registered, so nothing but the unbuilt site can keep it from
        // opening.
        EXPECT_EQ(town().callOpenBuildForSpriteTag(iTYPE_TOWN_TAVERN), nullptr);
        m_oRobot.wait(1);
        return nullptr;
    };
    everywhere(m_oRobot, "plots", look, {.except = {a<CityMenuLayer>(), a<BottomBarLayer>()}});
    for (const int type : {iTYPE_TOWN_MARKET, iTYPE_TOWN_TAVERN}) {
        town().callOpenBuildForSpriteTag(type);
        m_oRobot.wait(1);
        // The guide's call for an unbuilt place names its plot instead of opening a screen. The
        // name has to move on from the market to the tavern, so only one plot carries it at a
        // time.
        const Node* sought = findThing(Thing::Plot);
        ASSERT_NE(sought, nullptr) << type;
        EXPECT_EQ(sought->getParent()->getPosition(), map().getChildByTag(type)->getPosition());
        EXPECT_EQ(findThings(Thing::Plot).size(), 1U) << "the hand shows just one";
    }
    EXPECT_FALSE(map().getChildByTag(iTYPE_TOWN_TAVERN)->isVisible());
    m_oRobot.tap("Tavern");
    // The tap on the site starts the growth, and this looks shortly after its words appear.
    m_oRobot.wait(Growth::kWordsSeconds + 0.3f);
    EXPECT_TRUE(m_oRobot.sees(Sight("Tavern").in(a<Growth>())));
    m_oRobot.wait(Growth::kSeconds);
    EXPECT_TRUE(map().getChildByTag(iTYPE_TOWN_TAVERN)->isVisible());
    EXPECT_EQ(m_oRobot.all(wood).size(), 1U) << "the market waits, and is in sight";
    // The same call that gave nothing before now opens the screen, because the tavern has been
    // built.
    EXPECT_NE(town().callOpenBuildForSpriteTag(iTYPE_TOWN_TAVERN), nullptr);
}

TEST_F(InnerCityTest, NobodyWaitsInTheTownToBuildWhatLiesOutside) {
    // A farm belongs to the land outside, so it must not be offered as the next site in the town.
    // The market brought after it is offered although the farm came first.
    bring(iTYPE_RES_FARM);
    EXPECT_EQ(getNextSite(), nullptr);
    const Ref<Building> market = bring(iTYPE_TOWN_MARKET);
    EXPECT_EQ(getNextSite(), market.get());
}

TEST_F(InnerCityTest, AnEmptyFieldTellsWhatWillStandThere) {
    addLord("Ann");
    logIn("Ann");
    enter();
    std::set<std::string> told;
    for (const Ref<BaseBuildLoc>& place : rowsOf<BaseBuildLoc>().getRows()) {
        // Only the market and the houses are asked, which is enough for one fixed text and several
        // that differ.
        if (place->getType() != iTYPE_TOWN_MARKET && place->getType() != iTYPE_TOWN_HOUSE) continue;
        const Point field = Point{place->getX(), place->getY()} * BMLayout::toUnits(100);
        const auto isThere = [field](const Ref<Node>& node) { return node->getPosition() == field; };
        // Where a building already stands exactly on the field there is nothing to tell.
        if (dynamic_cast<BuildSprite*>(std::ranges::find_if(map().getChildren(), isThere)->get()) != nullptr) continue;
        m_oRobot.see<MapView>().showPoint(field);
        m_oRobot.tap(map().toWorld(field));
        const auto& words = dynamic_cast<const Label&>(m_oRobot.see(containing(": Town Hall ")));
        EXPECT_NEAR(words.toWorld(words.at(0.5f, 0.5f)).y, map().toWorld(field).y, 100) << "where he has tapped";
        // Collects the texts in a set, so fields that say the same count once. Three different
        // ones are the market's and at least two for houses.
        told.insert(words.getText());
        // Waits until the words are gone, so that the next look can't find those of the field
        // before.
        m_oRobot.until([this] { return !m_oRobot.sees(containing(": Town Hall ")); });
    }
    EXPECT_TRUE(told.contains("Market: Town Hall " + std::to_string(CityHelper::getHallThatBrings(iTYPE_TOWN_MARKET))));
    EXPECT_GE(told.size(), 3U) << "houses come one after the other";
}

TEST_F(InnerCityTest, WhoeverHasBuiltHisSchoolIsInIt) {
    const ScreenThere there("SeminaryMainLayer");
    addLord("Ann");
    logIn("Ann");
    enter();
    bring(iTYPE_TOWN_SEMINARY);
    enter();
    m_oRobot.see<MapView>().showPoint(map().getChildByTag(iTYPE_TOWN_SEMINARY)->getPosition());
    // This one tap on the site starts the work. The school's screen must open by itself once the
    // growth is over, without a second tap.
    m_oRobot.tap("School");
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees(a<OpenedScreen>())) << "first he sees it";
    m_oRobot.wait(Growth::kSeconds);
    EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>())) << m_oRobot.describeScreen();
}

TEST_F(InnerCityTest, ATouchFinishesTheWorkAndTheNextOneDoesWhatItDoes) {
    const ScreenThere there("HallMainLayer");
    const Node& hall = *map().getChildByTag(iTYPE_TOWN_HALL);
    const Point before = hall.getPosition();
    dynamic_cast<Building&>(*hall.getUserData()).setLevel(26);
    post("event_refresh_building_level");
    // Just past the work, when the hall itself is hidden and its parts are drawn in its place.
    m_oRobot.wait(Growth::kWorkSeconds + 0.1f);
    EXPECT_FALSE(hall.isVisible()) << "its parts are being put up";
    const auto tapHall = [&] { m_oRobot.tap(hall.toWorld(hall.at(0.5f, 0.5f))); };
    // The first touch only cuts the work short: the hall is back, the level is named and no screen
    // opens. The second one ends the growth and opens the hall.
    tapHall();
    EXPECT_TRUE(hall.isVisible());
    EXPECT_TRUE(m_oRobot.sees("Level 26")) << "he sees what he has paid for";
    EXPECT_FALSE(m_oRobot.sees(a<OpenedScreen>()));
    tapHall();
    EXPECT_FALSE(isGrowing());
    // The growth must leave the hall exactly where it stood, even when it is ended early.
    EXPECT_EQ(hall.getPosition(), before);
    EXPECT_NE(m_oRobot.find("26"), nullptr);
    EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>()));
}

TEST_F(InnerCityTest, NobodyPressesAButtonThatHasMadeRoom) {
    const ScreenThere there("EmailMainLayer");
    const Node* letters = m_oRobot.find(picture("thornvale/zjmyoujiann.png"));
    ASSERT_NE(letters, nullptr);
    // Remembered before the growth starts, because the button isn't there while the city shows it.
    const Point place = letters->toWorld(letters->at(0.5f, 0.5f));
    dynamic_cast<Building&>(*map().getChildByTag(iTYPE_TOWN_HALL)->getUserData()).setLevel(26);
    post("event_refresh_building_level");
    m_oRobot.wait(Growth::kWorkSeconds + 0.1f);
    // One tap finishes the work and one ends the growth. The mail button comes back to this very
    // place, and neither of the two may reach it.
    for (int i = 0; i < 2; ++i) m_oRobot.tap(place);
    EXPECT_FALSE(isGrowing());
    EXPECT_FALSE(m_oRobot.sees(a<OpenedScreen>()));
    // After half a second the button is usable again, so the same tap now opens the mails.
    m_oRobot.wait(0.5f);
    m_oRobot.tap(place);
    EXPECT_TRUE(m_oRobot.sees(a<OpenedScreen>()));
}

TEST_F(InnerCityTest, BuildingsGrowWithTheirLevels) {
    Sprite& storage = dynamic_cast<Sprite&>(*map().getChildByTag(iTYPE_TOWN_STORAGE));
    auto& building = dynamic_cast<Building&>(*storage.getUserData());
    struct Case {
        int level;
        const char* picture;
    };
    // Levels 12 and 99 share the last picture, so there is an upper end. The final case goes from
    // 99 back to 1, which shows that the picture follows the level downwards, too.
    for (const auto& [level, look] : {Case{2, "inner_storage_1.png"},
                                      {3, "inner_storage_2.png"},
                                      {4, "inner_storage_3.png"},
                                      {12, "inner_storage_4.png"},
                                      {99, "inner_storage_4.png"},
                                      {1, "inner_storage.png"}}) {
        building.setLevel(level);
        comeBack();
        EXPECT_EQ(pictures().nameOf(*storage.getFrame()), look) << level;
    }
}

TEST_F(InnerCityTest, ACityInTheSnowLandLiesInTheSnow) {
    constexpr int kSnowLand = 1;
    const Sight snowyHall = pictureLike("inner_hall_25~winter");
    EXPECT_FALSE(m_oRobot.sees(snowyHall));
    // Moves the city into land 1 at the place 30, 30. The pictures change only after entering
    // again.
    getMyCity()->setNodeId(combine(kSnowLand, 30, 30));
    enter();
    EXPECT_TRUE(m_oRobot.sees(snowyHall));
    EXPECT_TRUE(m_oRobot.sees(pictureLike("AdrMain/inner_bg_left_4~winter")));
    Node* country = stage().getRootLayer()->add(Node::create(), {.z = 999});
    const Sprite* lavender = country->add(Sprite::create("growth/pasture_2~winter.png"), {.at = {384, 512}});
    const Rect seen = getSeenPart(*lavender);
    // Touches the middle of what can be seen of the lavender and not of its whole frame, which may
    // have an empty border.
    startle(*country, lavender->toWorld({seen.x + seen.width / 2, seen.y + seen.height / 2}));
    // The lavender itself is one child, so anything above that has flown up because of the touch.
    EXPECT_GT(country->getChildren().size(), 1U) << "birds fly up";
    EXPECT_EQ(m_oRobot.find(picture("growth/sheep.png")), nullptr);
    EXPECT_FALSE(m_oRobot.sees(TranslateUI(Text::BeesInLavender))) << "no bee flies in the snow";
}

TEST_F(InnerCityTest, NamesCoverNoRoofs) {
    /// What can be seen of it, without its yard.
    const auto getHouse = [](const Node& place) {
        const auto& building = dynamic_cast<const BuildSprite&>(place);
        const Rect seen = building.getSeenPart();
        // Takes the middle 60 of 100 parts in width and the parts from 35 to 95 in height. A
        // visible part of 100 by 100 thus leaves a house from 20 to 80 and from 35 to 95.
        const Rect house{seen.x + 0.2f * seen.width, seen.y + 0.35f * seen.height, 0.6f * seen.width,
                         0.6f * seen.height};
        return building.getTransform().apply(house);
    };
    for (const Ref<Node>& named : map().getChildren()) {
        for (const Ref<Node>& part : named->getChildren()) {
            if (dynamic_cast<const NamePlate*>(part.get()) == nullptr) continue;
            // The box of a name is given within its building, so the building's transform brings
            // it into the map's units, in which the houses are measured as well.
            const Rect name = named->getTransform().apply(part->getBoundingBox());
            for (const Ref<Node>& place : map().getChildren()) {
                if (dynamic_cast<const BuildSprite*>(place.get()) == nullptr) continue;
                const Rect shared = name.intersection(getHouse(*place));
                // Edges that merely touch are allowed, since both the width and the height have to
                // be above zero.
                EXPECT_FALSE(shared.width > 0 && shared.height > 0) << named->getTag() << " on " << place->getTag();
            }
        }
    }
}

TEST_F(InnerCityTest, NobodyWalksOrFliesInFrontOfAName) {
    const Node& storage = *map().getChildByTag(iTYPE_TOWN_STORAGE);
    m_oRobot.see<MapView>().showPoint(storage.getPosition());
    const Node& name = m_oRobot.see(containing("Storage"));
    const Point middle = name.toWorld(name.at(0.5f, 0.5f));
    // A red square in front of the map's other children takes the part of someone who flies by. It
    // is then moved by half its size so that its middle lies on the name.
    Node* bird = map().add(ColorLayer::create({255, 0, 0, 255}), {.at = map().toNode(middle), .z = 999});
    bird->setContentSize({400, 400});
    bird->setPosition(bird->getPosition() - Point{200, 200});
    const auto countRed = [&] {
        const Bitmap window = takePicture();
        const Point at = stage().toPixels(middle);
        int red = 0;
        // Looks at 41 pixels in one row, from 20 left of the middle to 20 right of it.
        for (int x = -20; x <= 20; ++x) {
            const uint8_t* pixel = window.at(static_cast<int>(at.x) + x, static_cast<int>(at.y));
            red += pixel[0] > 250 && pixel[1] < 5 ? 1 : 0;
        }
        return red;
    };
    EXPECT_EQ(countRed(), 0);
    // Without the storage its name is gone, too. All 41 pixels are then red, which proves that the
    // square was there all the time and the name had been drawn over it.
    map().getChildByTag(iTYPE_TOWN_STORAGE)->setVisible(false);
    EXPECT_EQ(countRed(), 41);
}

TEST_F(InnerCityTest, ANameThatIsCutOffIsHidden) {
    const Node& storage = *map().getChildByTag(iTYPE_TOWN_STORAGE);
    const Sight name(containing("Storage"));
    auto& view = m_oRobot.see<MapView>();
    view.showPoint(storage.getPosition());
    EXPECT_TRUE(m_oRobot.sees(name));
    // Its middle lies at the window's left edge.
    const float half = stage().size().width / 2 / map().getScale();
    // Half the window's width divided by the scale is the same way in the map's units: 768 wide at
    // a scale of 2 gives 192. Showing a point that far to the right brings the name's middle to
    // the left edge.
    view.showPoint(storage.getPosition() + Point{half, 0});
    EXPECT_FALSE(m_oRobot.sees(name));
    view.showPoint(storage.getPosition());
    EXPECT_TRUE(m_oRobot.sees(name));
}

TEST_F(InnerCityTest, ANewLordReadsTheNamesAsLongAsHeLooks) {
    const Sight name(containing("Storage"));
    auto& view = m_oRobot.see<MapView>();
    // Both levels wait for the same 6 seconds after the view has moved. The names have gone for
    // level 40 by then and are still there for level 4.
    for (const int level : {4, 40}) {
        getMyRole()->setLevel(level);
        view.showPoint(map().getChildByTag(iTYPE_TOWN_STORAGE)->getPosition());
        m_oRobot.wait(6);
        EXPECT_EQ(m_oRobot.sees(name), level == 4) << level;
    }
}

TEST_F(InnerCityTest, MissionsOfALostConnectionEarnTheirButtonsToo) {
    const char* const earned[] = {"thornvale/zjmpaihangn.png", "thornvale/zjmjuqingfubenn.png"};
    Mission::setMissionPrimary({17001});
    enter();
    for (const char* button : earned) EXPECT_FALSE(m_oRobot.sees(picture(button))) << button;
    // Changes the mission only in the server's answer to a login, so the buttons can come from
    // nothing but the new connection.
    lord().getLogin().mutable_maintaskinfo(0)->set_taskid(17100);
    loseConnection();
    m_oRobot.wait(4);
    // The menu is folded after the connection, so it has to be opened before its buttons can be
    // seen.
    m_oRobot.tap(picture("uiEffects/menuUp.png"));
    m_oRobot.wait(0.5f);
    leavePicture("unfolded");
    for (const char* button : earned) EXPECT_TRUE(m_oRobot.sees(picture(button))) << button;
}

TEST_F(InnerCityTest, TheServerHearsOnceThatThePlayerLeftTheRegionMap) {
    EXPECT_EQ(countRequests(&args::has_leavethirdmap), 0);
    // Makes the model believe that he comes from the region map. Entering once tells the server,
    // and the second entry must find nothing left to tell.
    DataModel::sharedInstance()->setSceneType(SceneType::RegionMap);
    enter();
    enter();
    EXPECT_EQ(countRequests(&args::has_leavethirdmap), 1);
}

TEST_F(InnerCityTest, ATapOpensTheBuildingAndTheGuideHearsOfIt) {
    const ScreenThere there("StorageMainLayer");
    int told = 0;
    observe(stage().getRootLayer(), "event_click_event", [&told] { ++told; });
    // This is a running total, so the test compares it with the count from before the tap.
    const int presses = MenuItem::getActviteCount();
    const Node* storage = map().getChildByTag(iTYPE_TOWN_STORAGE);
    m_oRobot.tap(storage->toWorld(storage->at(0.5f, 0.4f)));
    ASSERT_NE(m_oRobot.find<OpenedScreen>(), nullptr);
    EXPECT_EQ(m_oRobot.find<OpenedScreen>()->getUserData(), storage->getUserData());
    EXPECT_EQ(MenuItem::getActviteCount(), presses + 1);
    EXPECT_EQ(told, 1);
}

TEST_F(InnerCityTest, ATapOnANameOpensItsBuilding) {
    // Ten screens serve more than ten plates, because several buildings, such as the houses, open
    // the same one.
    expectNamesToOpen({"HallMainLayer", "StorageMainLayer", "HouseMainLayer", "MarketMainLayer", "SeminaryMainLayer",
                       "InfirmaryMainLayer", "RewardLayer", "TavernMainLayer", "MilitaryWallLayer",
                       "MilitaryCampLayer"});
}

TEST_F(InnerCityTest, TheGuideLeadsToTheLowestHouse) {
    const ScreenThere there("HouseMainLayer");
    const Node* screen = town().callOpenLowLevelBuild();
    ASSERT_NE(screen, nullptr);
    // The demo player's lowest house has level 12, so the screen of any higher one would fail
    // here.
    EXPECT_EQ(dynamic_cast<const Building&>(*screen->getUserData()).getLevel(), 12);
}

TEST_F(InnerCityTest, TheGuideFindsTheTownHall) {
    // The map is brought near and then dragged to the right four times, until the hall has left
    // the window.
    m_oRobot.pinch({384, 500}, 60, 700);
    for (int i = 0; i < 4; ++i) m_oRobot.drag({50, 500}, {700, 500}, 0.5f);
    EXPECT_EQ(findThing(Thing::TownHall), nullptr) << "it lies beyond the edge";
    // A search finds the hall only while it is in sight, so showing it has to move the map there
    // first.
    ASSERT_TRUE(showThing(Thing::TownHall));
    m_oRobot.wait(1);
    EXPECT_EQ(findThing(Thing::TownHall), map().getChildByTag(iTYPE_TOWN_HALL));
}

TEST_F(InnerCityTest, ACardOfWhatTheTownHallHasBroughtLeadsThere) {
    registerBuildingScreens();
    const Ref<Building> hall(CityHelper::getBuildingByType(iTYPE_TOWN_HALL));
    hall->setLevel(25);
    // The hall's level is set on both sides, so that the server grants the same upgrade that the
    // client asks for.
    lord().findBuilding(hall->getId())->set_level(25);
    comeBack();
    openScreen("BuildUpgradeLayer", hall);
    m_oRobot.wait(0.5f);
    m_oRobot.tap("Upgrade");
    m_oRobot.awaitReply();
    ASSERT_TRUE(m_oRobot.until([this] { return m_oRobot.sees("Farm"); })) << m_oRobot.describeScreen();
    m_oRobot.wait(1);
    EXPECT_FALSE(m_oRobot.sees("Smelter")) << "one card leads to both";
    m_oRobot.tap("Farm");
    m_oRobot.wait(1);
    EXPECT_EQ(stage().getRootLayer()->getTag(), iTAG_LAYER_OUTER_CITY);
    EXPECT_TRUE(m_oRobot.sees(containing("New building"))) << m_oRobot.describeScreen();
    m_oRobot.wait(3);
    // Once he has seen both new buildings in the outer city they no longer count as new.
    EXPECT_TRUE(getNovelties(iTYPE_RES_FARM).empty() && getNovelties(iTYPE_RES_SMELT).empty());
}

TEST_F(InnerCityTest, BuildingsLightUpWhileSomethingWaitsInThem) {
    // A building that is lit carries a child with its own type as the tag, so the same number is
    // asked for twice.
    const auto isLit = [this](int type) { return map().getChildByTag(type)->getChildByTag(type) != nullptr; };
    const Ref<Troop> injured = Troop::create();
    injured->getTeamArray().push_back(Team::create());
    injured->getTeamArray().back()->setQuantity(37);
    DataModel::sharedInstance()->setTroopInjured(injured);
    comeBack();
    EXPECT_TRUE(isLit(iTYPE_TOWN_INFIRMARIES));
    {
        // Lives for this block only, as the infirmary's screen is needed for no more than the one
        // tap on the words about the injured.
        const ScreenThere there("InfirmaryMainLayer");
        m_oRobot.tap("37 injured");
        const auto* screen = m_oRobot.find<OpenedScreen>();
        ASSERT_NE(screen, nullptr) << m_oRobot.describeScreen();
        EXPECT_EQ(screen->getUserData(), map().getChildByTag(iTYPE_TOWN_INFIRMARIES)->getUserData());
        closeScreen(m_oRobot.find<OpenedScreen>());
        m_oRobot.wait(0.5f);
    }
    EXPECT_EQ(isLit(iTYPE_TOWN_TAVERN), CoolingManager::sharedInstance()->getTaverCoolingConfig().count > 0);
    DataModel::sharedInstance()->removeTroopInjured();
    // Each call uses up one refresh and gives what is left, so the loop ends with none and the
    // tavern must go dark.
    while (CoolingManager::sharedInstance()->reduceTavernRefreshOnce() > 0) {
    }
    comeBack();
    EXPECT_FALSE(isLit(iTYPE_TOWN_INFIRMARIES));
    EXPECT_FALSE(isLit(iTYPE_TOWN_TAVERN));
}

TEST_F(InnerCityTest, WelcomesThePlayerBackAndShowsTheNoticesOnce) {
    const ScreenThere hint("RegressHintlayer");
    const ScreenThere board("SysNoticeBoardLayer");
    struct Case {
        int mission;
        int daysAway;
        size_t screens;
    };
    // At 17002 nothing opens even after three days away. At 17003 there is one screen without an
    // absence and there are two with it, and at 17028 just one again.
    for (const Case& entry : {Case{17002, 3, 0}, {17003, 0, 1}, {17003, 3, 2}, {17028, 3, 1}}) {
        SCOPED_TRACE(entry.mission);
        Mission::setMissionPrimary({entry.mission});
        getMyRole()->setBackGameDays(entry.daysAway);
        // Both marks are put back for each case, because otherwise the case before would have used
        // up its screens.
        RoleInfoMgr::sharedInstance()->setBackAwardIsOpened(false);
        CityLayer::sm_bAnnouncement = false;
        enter();
        EXPECT_EQ(m_oRobot.all(a<OpenedScreen>()).size(), entry.screens);
    }
    // The marks aren't put back from here on. One screen is still due at the first entry, and none
    // may come at the second.
    Mission::setMissionPrimary({17003});
    enter();
    EXPECT_EQ(m_oRobot.all(a<OpenedScreen>()).size(), 1U);
    enter();
    EXPECT_FALSE(m_oRobot.sees(a<OpenedScreen>()));
}

TEST_F(InnerCityTest, ANewcomerReadsTheNoticesWhenHeComesBack) {
    const ScreenThere board("SysNoticeBoardLayer");
    Mission::setMissionPrimary({kFirstHero});
    enter();
    Mission::setMissionPrimary({kFoundFirstTroop});
    post("refresh_main_task_finish");
    enter();
    EXPECT_FALSE(m_oRobot.sees(a<OpenedScreen>())) << "he is in the middle of something";
}

TEST_F(InnerCityTest, WalkersTurnBackAtTheEndsOfTheirPaths) {
    Node* street = stage().getRootLayer()->add(Node::create());
    street->setContentSize(map().getContentSize());
    // A step of 24 in the path is expected to take the walker toUnits(48) down the map, and the
    // end of the path to turn him round.
    addWalker(*street, std::array{Point{0, 0}, Point{0, 24}});
    const Node& walker = *street->getChildren().front();
    const float start = walker.getPosition().y;
    float lowest = start;
    float end = start;
    // Looks 80 times in steps of 0.05 seconds, 4 seconds in all. The lowest place shows that he
    // got there, and the last one that he is back where he started.
    for (int i = 0; i < 80; ++i) {
        m_oRobot.wait(0.05f);
        end = walker.getPosition().y;
        lowest = std::min(lowest, end);
    }
    EXPECT_NEAR(lowest, start - BMLayout::toUnits(48), 3);
    EXPECT_NEAR(end, start, 3);
}

TEST_F(InnerCityTest, WhoeverWalksBelowTheFountainIsBeforeItsPaving) {
    const Node& plaza = *map().getChildByTag(iTYPE_TOWN_PLAZA);
    // A larger second number means further down the map. At 650 the walker stands before the
    // plaza, at 480 behind it.
    for (const auto& [place, isBefore] : {std::pair{Point{560, 650}, true}, {{560, 480}, false}}) {
        // The copy from before is what tells the new walker from the others on the map.
        const std::vector<Ref<Node>> others = map().getChildren();
        addWalker(map(), std::array{place, place + Point{20, 0}});
        m_oRobot.wait(0.1f);
        const auto walker = std::ranges::find_if(map().getChildren(), [&others](const Ref<Node>& part) {
            return std::ranges::find(others, part) == others.end();
        });
        ASSERT_NE(walker, map().getChildren().end());
        EXPECT_EQ((*walker)->getZOrder() > plaza.getZOrder(), isBefore) << place.y;
    }
}

TEST_F(InnerCityTest, SoldiersLookWhereTheyRun) {
    Node* street = stage().getRootLayer()->add(Node::create());
    street->setContentSize(map().getContentSize());
    // The path leads 60 to the side and then 120 towards the viewer. Looks at 0.5 and 1.5 seconds
    // have to meet one leg each, with a picture of its own.
    addRunner(*street, std::array{Point{300, 500}, Point{360, 500}, Point{360, 620}}, 111010, 0);
    const auto& man = dynamic_cast<const Sprite&>(*street->getChildren().front()->getChildren().front());
    for (const char* looks : {"battle/run_111010.png", "battle/come_111010.png"}) {
        m_oRobot.wait(0.5f);
        EXPECT_EQ(pictures().nameOf(*man.getFrame()), looks);
        m_oRobot.wait(0.5f);
    }
}

TEST_F(InnerCityTest, ButtonsLetTheCityBeSeenWhileItIsDrawn) {
    const auto& menu = m_oRobot.see<FeatureMenu>();
    m_oRobot.down({300, 500});
    m_oRobot.move({260, 500});
    // The finger stays down during this wait, so the menu fades although the map isn't moving any
    // more. It comes back fully within 0.2 seconds after the finger is lifted.
    m_oRobot.wait(0.6f);
    EXPECT_LT(menu.getOpacity(), 100);
    m_oRobot.up();
    m_oRobot.wait(0.2f);
    EXPECT_EQ(menu.getOpacity(), 255);
}

TEST_F(InnerCityTest, ThePlayerSeesHisVictoriesInTheTown) {
    const std::string banner = formatStr("life/banner_%d.png", getOwnLivery());
    const Sight captain = pictureLike("life/captain_");
    // The banners follow the missions in order: none before the second victory, one after it and
    // four once he is to join an alliance.
    for (const auto& [mission, banners] :
         {std::pair{kWinFirstBattle, 0U}, {kFoundFirstTroop, 0U}, {kWinNextBattle, 1U}, {kJoinAlliance, 4U}}) {
        Mission::setMissionPrimary({mission});
        enter();
        EXPECT_EQ(m_oRobot.all(picture(banner)).size(), banners) << mission;
    }
    EXPECT_FALSE(m_oRobot.sees(captain));
    const Ref<Hero> hero = Hero::create();
    // Only now does he own a hero who can appear as a captain in the town, and entering again is
    // what shows him.
    hero->setNewId(1106911);
    DataModel::sharedInstance()->add(hero);
    enter();
    EXPECT_TRUE(m_oRobot.sees(captain));
}
